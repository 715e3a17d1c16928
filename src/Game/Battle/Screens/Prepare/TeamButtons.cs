namespace GameUI;

/// <summary>
/// A place of the team: a click sends its member away or shows who could stand there, dragging moves them where the team allows it.
/// </summary>
public sealed class TeamMemberButton : Component, IDraggable
{
    /// <summary>The pet's is the last; -1 stands for the first that is free.</summary>
    public int index;

    public TimedMotion light = null!;

    TeamEditor Board => Node.GetAbove<TeamEditor>()!;

    public void Dismiss()
    {
        World.Get<UiSystem>().ForgetPress(); // the others close up, and the second press of two would send the next one away
        if (Board.TeamInfo.GetHero(index) is null) Board.ShowWhoFits(index);
        else Board.RemoveTeamMember(index);
    }

    public void ShowTeamLight() => light.Restart();

    public bool OnDragStart(Pointer pointer)
    {
        if (Board.TeamInfo.GetHero(index) is not { } member) return false;
        if (Board.CheckDragging()) Board.Lift(member);
        return true;
    }

    public void OnDrag(Pointer pointer) { }

    public void OnDragEnd(Pointer pointer) { }
}

/// <summary>Confirms the team.</summary>
public sealed class SaveTeamButton : Component
{
    public Label labButton = null!;

    public void Press(bool isGuiding) => FightPrepareBoard.instance!.SaveTeam(isGuiding);

    protected override void OnEnable() => labButton.Text = FightPrepareBoard.ConfirmText;
}

/// <summary>Opens the preparation for the campaign's team.</summary>
public sealed class ChangeTeamButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => FightPrepareBoard.Show(FightPrepareClass.Adventure);
}

/// <summary>Shows who stands at a place of the campaign's team, and opens their page.</summary>
public sealed class TeamBoardButton : Component, IClickable
{
    public int index;
    public HeroFace face = null!;

    public void Refresh()
    {
        Node.Active = index < Client.Game.OpenTeamPlaces;
        var hero = Client.Campaign.Team.GetHero(index);
        face.SetShown(hero is not null);
        if (hero is not null) face.SetData(hero.Data);
    }

    public void OnClick(Pointer pointer)
    {
        if (Client.Campaign.Team.GetHero(index) is { } hero) CharacterBoard.Show(hero);
        else TextTip.Show("请先设置上阵英雄");
    }
}

/// <summary>Stands on the button of something that isn't open.</summary>
public sealed class FightPrepareButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => TextTip.Show("该功能暂未开放");
}
