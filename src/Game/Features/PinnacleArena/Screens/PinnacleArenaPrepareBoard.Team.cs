namespace GameUI;

// Nobody stands in two teams. Marks and waits are read from the teams and the icons each time, so none can be left behind.
public sealed partial class PinnacleArenaPrepareBoard
{
    /// <summary>Whether an icon is on its way; the list and the other teams wait for it.</summary>
    public bool inMove => moveParent.Children.Any(static icon =>
        icon.Get<HeroIconFlyItem>() is { IsDestroyed: false, iconState: not HeroIconFlyItem.IconState.Resting });

    /// <summary>The index of the team in which somebody stands, or -1.</summary>
    public int TeamOf(HeroInfo member) => Draft.Teams.FindIndex(team => team.Heros.Contains(member));

    public override bool IsChosen(FightHeroData entry) => TeamOf(entry.heroInfo) >= 0;

    public override void Choose(FightHeroData entry)
    {
        var member = entry.heroInfo;
        int team = TeamOf(member);
        if (inMove) TextTip.Show("你点的太快啦，英雄还没站稳呢！");
        else if (team < 0) AutoAddTeamMember(member);
        else if (member.IsPet && team != curIndex) Refuse("该宠物已上阵，请勿重复添加！");
        else if (!member.IsPet && team == curIndex) MemberButton(member);
    }
}

/// <summary>An entry of that board's list, which tells in which team it stands.</summary>
public sealed class PinnacleArenaHeroItem : FightHeroItem
{
    public Label labTeam = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        if (selected.Active) labTeam.Text = $"{((PinnacleArenaPrepareBoard)Board).TeamOf(Info.heroInfo) + 1}队";
    }
}

/// <summary>The pennant of one team, with how many of its places are taken.</summary>
public sealed class PinnacleArenaTeamListTag : Component
{
    public Label[] labTagText = [];

    /// <param name="team">Null where the match has fewer.</param>
    public void SetData(int index, TeamInfo? team)
    {
        Node.Active = team is not null;
        foreach (var label in labTagText) label.Text = $"{index + 1}队\n{team?.ActualCount}/{team?.HerosLimit}";
    }
}
