namespace GameUI;

// The pages behind the tabs, and the panels that take their place for a while.
public sealed partial class CharacterBoard
{
    const string Folder = "UI/Dialog/Character/Character/";
    const int Introduction = 0;

    /// <summary>The page on which the stones for the next rank are given.</summary>
    public const int Meridian = 3;

    /// <summary>In the order of the tabs.</summary>
    static readonly Page[] pages =
    [
        new("Introduction", IsForStrangers: true),
        new("Skill", IsForStrangers: true),
        new("Talent", Feature: "Hero.UpgradeTalent"),
        new("Meridian", Feature: "Hero.UpgradeMeridian"),
        new("History"),
        new("Primordial", Feature: "HeroRating"),
        new("Badge", Feature: "HeroBadge"),
    ];

    readonly HeroPage?[] loaded = new HeroPage?[pages.Length];
    HeroPage? page;
    HeroProduce? getHeroPlace;

    /// <summary>The pages lie below it; the panels lie beside it.</summary>
    public Node Context = null!;

    public TabBar infoToggle = null!;
    public Label labPage = null!;

    /// <summary>The number of the page that is open.</summary>
    public static int ShowCharacterToggle => Kept.ShowCharacterToggle;

    public void ShowTogglePage(int toggle)
    {
        LeavePanels();
        if (toggle < 0 || toggle >= pages.Length) toggle = Introduction;
        if (WhyClosed(pages[toggle]) is { } reason)
        {
            TextTip.Show(reason);
            page?.SetData(ShowHeroInfo); // who may have been chosen beside a panel
        }
        else Open(toggle);
    }

    /// <summary>Leaves a panel for the page below it, which shows the hero who was chosen meanwhile.</summary>
    public void BackToHeroAttr() => ShowPageAgain();

    /// <summary>Tells where the soul stones of a hero are found that the player hasn't yet.</summary>
    public void ShowHeroSoulStoneDrop()
    {
        if (!ShowHeroInfo.IsUnlocked) ShowPanel(ref getHeroPlace, HeroProduce.ITEM_NAME, "精魄").SetData();
    }

    /// <summary>Sends what the open page has done ahead of the server.</summary>
    public void Commit() => page?.Commit();

    void LeavePanels()
    {
        Context.Active = true;
        labPage.Text = page?.title ?? "";
        Kept.EquipPlace = null;
        EquipList.SetShown(false);
        EquipDetail.SetShown(false);
        getHeroPlace.SetShown(false);
    }

    // The next hero may be a stranger, for whom the page is closed.
    void ShowPageAgain()
    {
        bool isOpen = pages.ElementAtOrDefault(ShowCharacterToggle) is { } wanted && WhyClosed(wanted) is null;
        ShowTogglePage(isOpen ? ShowCharacterToggle : Introduction);
        for (int i = 0; i < pages.Length; i++) infoToggle[i].Node.Find("Lock")!.Active = WhyClosed(pages[i]) is not null;
    }

    static string? WhyClosed(Page wanted) =>
        !ShowHeroInfo.IsUnlocked && !wanted.IsForStrangers ? "请解锁该英雄"
        : wanted.Feature is null ? null : Client.FuncMgr.GetFunc(wanted.Feature)?.WhyLocked;

    void Open(int toggle)
    {
        var next = loaded[toggle] ??= UI.LoadSceneObject(Context, pages[toggle].Layout)!.Get<HeroPage>()!;
        if (page != next)
        {
            page?.Commit();
            page.SetShown(false);
            if (pages[toggle].Feature is { } feature) FeatureDoor.Enter(Client.FuncMgr.GetFunc(feature));
        }
        page = next;
        page.SetShown(true);
        infoToggle.Current = Kept.ShowCharacterToggle = toggle;
        labPage.Text = page.title;
        page.SetData(ShowHeroInfo);
    }

    T ShowPanel<T>(ref T? panel, string layout, string title) where T : Component
    {
        Commit();
        LeavePanels();
        Context.Active = false;
        labPage.Text = title;
        panel ??= UI.LoadSceneObject(Context.Parent!, layout)!.Get<T>()!;
        panel.SetShown(true);
        return panel;
    }

    sealed record Page(string Name, string? Feature = null, bool IsForStrangers = false)
    {
        public string Layout => Folder + Name;
    }
}

/// <summary>A page of the character board: the top of a layout in ui/Dialog/Character/Character, 470 by 540.</summary>
public abstract class HeroPage : Component
{
    /// <summary>What the board's plaque says while it is open.</summary>
    public string title = "";

    protected HeroInfo Hero { get; private set; } = null!;

    /// <summary>The figure beside the pages.</summary>
    protected static CharacterRotate Figure => CharacterBoard.instance!.characterRotate;

    /// <summary>Runs when it is opened and after every change of the hero.</summary>
    public void SetData(HeroInfo info)
    {
        bool isSameHero = info == Hero;
        Hero = info;
        Show(isSameHero);
    }

    /// <summary>Sends what it has done ahead of the server; runs before it is left or covered.</summary>
    public virtual void Commit() { }

    /// <summary>For the same hero, choices stay and numbers run up.</summary>
    protected abstract void Show(bool isSameHero);
}
