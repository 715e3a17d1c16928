namespace GameUI;

/// <summary>A hero or a pet who is offered for a team.</summary>
public sealed class FightHeroData(HeroInfo hero)
{
    public HeroInfo heroInfo { get; } = hero;

    /// <summary>Their icon, while they are in the team or held by the pointer.</summary>
    public HeroIconFlyItem? flyIcon { get; set; }

    /// <summary>The entry of the list that showed them last.</summary>
    public FightHeroItem? listGO { get; set; }

    public bool isSelect => flyIcon != null;

    /// <summary>Where they are seen in the list now; null when they aren't.</summary>
    public Node? ListPlace => listGO is { IsWorking: true } row && row.Info == this ? row.Node : null;
}

/// <summary>An entry of the preparation's list: a click takes it into the team or out of it, holding it lifts its icon.</summary>
public class FightHeroItem : ListItem<FightHeroData>
{
    public CommonHeroIcon card = null!;
    public Node selected = null!, goDied = null!;

    protected override string KnownAs => $"{Info.heroInfo.Data.ID}";
    protected TeamEditor Board => Node.GetAbove<TeamEditor>()!;

    /// <summary>Draws a card as the kind of fight wants it: with the life that is left, with the career where that counts.</summary>
    public static void Draw(CommonHeroIcon card, HeroInfo hero, FightPrepareClass fight)
    {
        card.showHP = fight == FightPrepareClass.Conquest;
        card.SetData(hero);
        card.sprCareer.SetShown(Client.Game.FrontHeroLimit(fight) != 0);
    }

    public override void OnSetItemData(int index, object obj)
    {
        base.OnSetItemData(index, obj);
        Info.listGO = this;
    }

    public override void RefreshData()
    {
        Draw(card, Info.heroInfo, Board.Class);
        selected.Active = Board.IsChosen(Info);
        goDied.Active = card is { showHP: true, barHP.Value: <= 0 };
    }

    public void Choose()
    {
        World.Get<UiSystem>().ForgetPress(); // the second press of two would undo the first
        if (CheckFit()) Board.Choose(Info);
    }

    public void Lift()
    {
        if (!World.Get<UiSystem>().Pointer.IsDown) Choose(); // a key is held, and there is no pointer to follow
        else if (!Board.IsChosen(Info) && CheckFit()) Board.Lift(Info.heroInfo);
    }

    bool CheckFit()
    {
        if (goDied.Active) TextTip.Show("该英雄已阵亡，请选择其他英雄！");
        else if (Info.heroInfo.IsWorking) TextTip.Show(Preparation.AwayText);
        else return true;
        return false;
    }
}

public enum FightPrepareTagType { Merrcenary = -1, All, Career, Pet }

/// <summary>A tab over the preparation's list.</summary>
public sealed class FightPrepareTagButton : Component
{
    public FightPrepareTagType tagType = FightPrepareTagType.Career;
    public Label[] labels = [];

    [NotASetting] public CareerData? data { get; private set; }

    public void SetData(CareerData career)
    {
        data = career;
        foreach (var label in labels) label.Text = career.Name;
    }

    /// <summary>False while its feature is closed, after saying so.</summary>
    public bool CheckOpen()
    {
        if (tagType == FightPrepareTagType.Merrcenary) TextTip.Show("功能尚未开放");
        else if (tagType == FightPrepareTagType.Pet && Client.Pet.GetFunc() is { Unlocked: false }) TextTip.Show("宠物功能尚未开放");
        else return true;
        return false;
    }
}
