using OrvPlugin.Focus;

namespace GameUI;

/// <summary>All heroes there are, by career: those who can be summoned, the player's own, and those still to be met.</summary>
public sealed class HeroListBoard : DialogUI
{
    const int Columns = 2, AllCareers = 0;

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_HeroList, [MenuBackground, "UI/Dialog/Character/HeroListBoard"]) { SortIndex = 0 };

    List<HeroData?> myItemList = [];

    public Label txtTitle = null!, labOwned = null!, labName = null!, labSaying = null!;
    public RunningNumber totalPower = null!;
    public LoopListContent scrollContent = null!;
    public CharacterRotate characterRotate = null!;

    /// <summary>Lies over the words of the hero on show.</summary>
    public WardrobeOffer wardrobe = null!;

    /// <summary>The tab of all careers, and then those that take the careers in their order.</summary>
    public TabBar tabs = null!;
    public HeroListTag[] heroListTag = [];

    public static HeroListBoard? instance => UI.Dialog.GetBaseUI<HeroListBoard>(ThisInfo.Type);

    /// <summary>The player's heroes. Their order stays until another joins, so that paging doesn't jump while they grow.</summary>
    public static List<HeroData> GetOwnHeroList => Kept.myOwnHero.Count == Client.Me.MyHerosCount ? Kept.myOwnHero
        : Kept.myOwnHero = Client.Me.GetMyHeros().ConvertAll(static hero => hero.Data);

    public static List<HeroData> GetNotownHeroList => Client.Me.GetAllHeros(AllCareers).FindAll(static hero => hero.MyInfo is null);

    /// <summary>The career that is listed.</summary>
    public int RaceIndex => Kept.ShowHeroClass;

    /// <summary>With keys, whoever has gone on to this hero from the one that they opened here comes back to this one.</summary>
    [NotASetting] public HeroData? GoneOnTo { get; private set; }

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show()
    {
        Kept.Place = new();
        Show(AllCareers);
    }

    public static void Show(int ShowHeroClass)
    {
        Kept.ShowHeroClass = ShowHeroClass;
        UI.Dialog.ShowUI<HeroListBoard>(ThisInfo);
    }

    public override void SetData()
    {
        txtTitle.Text = Client.Hero.GetFunc()!.DisplayName;
        heroListTag.ShowEach(Client.Hero.GetAllCareers(), static (tag, career) => tag.SetTagData(career));
        var last = CharacterBoard.ShowHeroInfo.Data;
        GoneOnTo = FocusManager.Ins.Enable && Kept.Opened is { } opened && opened != last ? last : null;
        Kept.Opened = null;
        UpdateListData();
        if (GoneOnTo is null || !myItemList.Contains(last)) return; // another career's list still has the one that they opened
        scrollContent.KeepInSight(last);
        FocusManager.Ins.ForgetScreen(Node);
    }

    public void Open(HeroData hero)
    {
        Kept.Opened = hero;
        CharacterBoard.Show(hero.MyInfo ?? hero.CreateHeroInfo());
    }

    public override void Renew() => UpdateListData();

    public void ChooseTab(int tab) => SetRaceData(tab == 0 ? AllCareers : heroListTag[tab - 1].heroClass);

    public void SetRaceData(int index)
    {
        if (index == RaceIndex) return;
        Kept.ShowHeroClass = index;
        Kept.Place = new();
        UpdateListData();
    }

    /// <summary>Lists the heroes anew, where the player has scrolled to.</summary>
    public void UpdateListData()
    {
        tabs.Current = Array.FindIndex(heroListTag, tag => tag.Node.Active && tag.heroClass == RaceIndex) + 1;
        myItemList = [.. Client.Me.GetAllHeros(RaceIndex)];
        SetStrangersApart();
        scrollContent.Refill(myItemList, Kept.Place);
        ShowCompany();
        wardrobe.Refresh();
    }

    public void RefreshData() => scrollContent.RefreshItemData();

    /// <summary>Scrolls to the hero of this number.</summary>
    public void ShowHero(int index)
    {
        int place = myItemList.FindIndex(hero => hero?.ID == index);
        if (place >= 0) scrollContent.Index = place;
    }

    /// <summary>Those who are neither owned nor can be summoned begin a new line, below a caption.</summary>
    void SetStrangersApart()
    {
        int first = myItemList.FindIndex(static hero => hero is { MyInfo: null, CanBeUnlocked: false });
        scrollContent.splitLines[0].isShow = first >= 0;
        if (first < 0) return;
        if (first % Columns != 0) myItemList.Insert(first++, null);
        scrollContent.PlaceSplitLine(0, first / Columns);
    }

    void ShowCompany()
    {
        var hero = CharacterBoard.ShowHeroInfo.Data;
        characterRotate.ShowSingleHero(hero);
        labName.Text = hero.Name;
        labSaying.Text = hero.Description;
        labOwned.Text = $"已拥有 {Client.Me.MyHerosCount}/{Client.Hero.GetAllHeros(AllCareers, true).Count}";
        totalPower.Show(Client.Me.GetHeroEnumerator().Sum(static mine => mine.BattlePoint));
    }

    sealed class Memory
    {
        public List<HeroData> myOwnHero = [];
        public int ShowHeroClass;
        public HeroData? Opened;
        public ListPlace Place = new();
    }
}

/// <summary>The tab of a career.</summary>
public sealed class HeroListTag : Component
{
    public Label[] labTagText = [];

    [NotASetting] public int heroClass { get; private set; }

    public void SetTagData(CareerData data)
    {
        heroClass = data.ID;
        foreach (var label in labTagText) label.Text = data.Name;
    }
}

/// <summary>The main screen's way to the heroes.</summary>
public sealed class HeroListName : MainEntry
{
    protected override NotifyMark? Notify => Client.Hero.NotifyMark;

    public override SystemFunc? GetSystemFunc() => Client.Hero.GetFunc();
    public override void Show() => HeroListBoard.Show();
}
