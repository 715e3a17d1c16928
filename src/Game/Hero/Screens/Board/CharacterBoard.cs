using OrvPlugin.UI;

namespace GameUI;

/// <summary>One hero, large beside the pages on which it grows. Whatever changes the hero calls <see cref="Refresh"/>.</summary>
public sealed partial class CharacterBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_Character, [MenuBackground, "UI/Dialog/Character/CharacterBoard"]) { SortIndex = 0 };

    HeroInfo? info; // the one that is displayed

    public HeroInfoState state = null!;
    public CharacterRotate characterRotate = null!;
    public CharacterBoardRedPointMng redPointScript = null!;
    public HeroDevelopButton butDevelop = null!;

    /// <summary>The player's heroes at the side, to change between them.</summary>
    public LoopListContent company = null!;

    /// <summary>Lead to the hero before and to the next one.</summary>
    public Button[] arrows = [];

    /// <summary>What is there only for the player's own heroes.</summary>
    public Node[] noHeroHide = [];

    public static CharacterBoard? instance => UI.Dialog.GetBaseUI<CharacterBoard>(ThisInfo.Type);

    /// <summary>The hero that all pages and their dialogs work on; at first the player's strongest.</summary>
    public static HeroInfo ShowHeroInfo { get => Kept.showHeroInfo ??= Client.Me.GetMyHeros()[0]; set => Kept.showHeroInfo = value; }

    static Memory Kept => UI.Dialog.Remember<Memory>();

    /// <summary>Opens it with the hero as whom the player has set out.</summary>
    public static void Show() => Show(Client.Me.Role?.MyInfo ?? Client.Me.GetMyHeros()[0]);

    public static void Show(HeroInfo ShowHeroInfo, int ShowCharacterToggle = 0) => Show(ShowHeroInfo, ShowCharacterToggle, null);

    /// <summary>Opens it where the hero is dressed.</summary>
    public static void ShowEquip(HeroInfo hero, int eqIndex) => Show(hero, Introduction, eqIndex);

    /// <summary>Shows what has changed, if the board is open.</summary>
    public static void Refresh() => instance?.DataUpdate(false);

    /// <summary>The same as the answer to a request; one that failed may have taken a step back.</summary>
    public static void Refresh(bool isDone) => Refresh();

    public override void SetData()
    {
        int? place = Kept.EquipPlace;
        LeavePanels(); // they may still cover the page that is wanted now
        company.Refill(HeroListBoard.GetOwnHeroList, ShowHeroInfo.Data);
        SetInfo(ShowHeroInfo, false);
        if (place is { } eqIndex && ShowHeroInfo.IsUnlocked) ShowEqupInfo(eqIndex);
    }

    public override void PauseUI()
    {
        page?.Commit();
        base.PauseUI();
    }

    public override void Renew()
    {
        if (company.GetDataLength() != Client.Me.GetMyHeros().Count) SetData(); // somebody has joined
        else DataUpdate(false);
    }

    public override void HideUI()
    {
        page?.Commit();
        base.HideUI();
        Client.DataPack.AddAllWait();
        Client.Me.SyncTotalBattlePower(null);
    }

    /// <summary>Shows the hero anew; without the badge, the open page stays as it is.</summary>
    public void DataUpdate(bool withoutBadge) => SetInfo(ShowHeroInfo, withoutBadge);

    /// <summary>Displays a hero. One to look at gives way to the player's own of its kind.</summary>
    public void SetInfo(HeroInfo hero, bool withoutBadge)
    {
        hero = hero.Data.MyInfo ?? hero;
        bool isAnother = hero != info;
        info = ShowHeroInfo = hero;
        if (isAnother) BringOn(hero);
        state.Show(hero);
        foreach (var arrow in arrows) arrow.SetGrey(Neighbour(1) == hero.Data);
        butDevelop.SetGrey(HeroDevelopButton.IsClosedTo(hero));
        redPointScript.UpdateRedPointInfo(hero);
        company.RefreshItemData();
        if (isAnother) CharacterLvUpDialog.instance?.SetData();
        if (hero.IsUnlocked && EquipList is { Node.Active: true }) EquipList.SwitchEquipData(hero);
        else if (hero.IsUnlocked && EquipDetail is { Node.Active: true }) ShowEqupInfo(EquipDetail.info.Data.EqIndex);
        else if (!isAnother && !hero.IsUnlocked && getHeroPlace is { Node.Active: true }) getHeroPlace.SetData();
        else if (!withoutBadge) ShowPageAgain();
    }

    /// <summary>Goes on to a neighbour among the player's heroes, or among the others; 1 is the next, -1 the one before.</summary>
    public void ShowNext(int direction)
    {
        var next = Neighbour(direction);
        if (next == ShowHeroInfo.Data) TextTip.Show("没有别的英雄了");
        else SetInfo(next.MyInfo ?? next.CreateHeroInfo(), false);
    }

    // A program that is put aside may never come back.
    protected override void OnEnable()
    {
        World.Get<AppEvents>().Paused += Commit;
        World.Get<AppEvents>().Quitting += Commit;
    }

    protected override void OnDisable()
    {
        World.Get<AppEvents>().Paused -= Commit;
        World.Get<AppEvents>().Quitting -= Commit;
    }

    static HeroData Neighbour(int direction)
    {
        var heroes = ShowHeroInfo.IsUnlocked ? HeroListBoard.GetOwnHeroList : HeroListBoard.GetNotownHeroList;
        if (heroes.Count == 0) return ShowHeroInfo.Data;
        return heroes[(heroes.IndexOf(ShowHeroInfo.Data) + direction + heroes.Count) % heroes.Count];
    }

    void BringOn(HeroInfo hero)
    {
        foreach (var part in noHeroHide) part.Active = hero.IsUnlocked;
        characterRotate.ShowSingleHero(hero.Data);
        Portrait.Of(Neighbour(1).Model).Prepare();
        Portrait.Of(Neighbour(-1).Model).Prepare();
        butDevelop.SetRedPiont(hero);
        ExclusiveBtn.SetGrey(hero.ExclusiveEquipID == 0);
        MantraBtn.SetGrey(Client.Mantra.GetFunc() is { Unlocked: false });
        company.KeepInSight(hero.Data);
    }

    static void Show(HeroInfo hero, int toggle, int? equipPlace)
    {
        Kept.showHeroInfo = hero;
        Kept.ShowCharacterToggle = toggle;
        Kept.EquipPlace = equipPlace;
        UI.Dialog.ShowUI<CharacterBoard>(ThisInfo);
    }

    sealed class Memory
    {
        public HeroInfo? showHeroInfo;
        public int ShowCharacterToggle;

        /// <summary>The place whose equipment is shown instead of the page.</summary>
        public int? EquipPlace;
    }
}
