/*
 * Shows one section of the mall at a time. The static Show methods fetch what they need and end in
 * Open, which stores the section and the kind in Memory before it shows the screen; SetData then
 * reads them from there. ShowSection keeps lanterns, pages, title and wall colour in step, and
 * every switch of section goes through it. MallLantern draws the sign of one section, and MallName
 * is the entry that leads here.
 */
using System.Numerics;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The mall: a lantern under its eaves for each section that is open.</summary>
public sealed class MallBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MallBoard, [BackGround, "UI/Dialog/Mall/MallBoard"]);

    public MallLantern Latern1 = null!, Latern2 = null!, Latern3 = null!;
    public MallLuckyCatPage CatPage = null!;
    public MallOne OnePage = null!;
    public MallSpecialPackage specialPage = null!;
    public Label txtTitle = null!;
    public Picture imgWall = null!;
    public Color luckColor, packageColor;

    static ModMall Mall => Client.Mall;
    /// <summary>
    /// Open writes this before there need be a screen, so it can't live in the screen's own fields.
    /// </summary>
    static Memory Kept => UI.Dialog.Remember<Memory>();

    /// <summary>Opens it at the first section that is open.</summary>
    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Mall.GetFunc())) return;
        // The order is the priority: the cat, then the snatch, then the packages. The snatch opens
        // only after a successful fetch.
        if (Mall.MallLuckyCat.IsShow) Open(MallType.LuckyCat);
        else if (Mall.MallLuckyOne.IsBegin) Mall.MallLuckyOne.InitLuckyOneShop(static isDone => { if (isDone) Open(MallType.One); });
        else Show(GiftPackageType.Asset);
    }

    /// <summary>Opens it at the packages of a kind.</summary>
    public static void Show(GiftPackageType kind)
    {
        if (!FeatureDoor.IsOpen(Mall.GetFunc())) return;
        // Nothing waits for this answer; the package request alone decides when the screen opens.
        Mall.MallLuckyOne.InitLuckyOneShop(null);
        // The result is ignored, so after a failed fetch the screen shows the catalogue already
        // held.
        Mall.MallPackage.GetPackageInfo(_ => Open(MallType.Package, kind));
    }

    public override void SetData()
    {
        Latern1.SetData(Mall.MallLuckyCat.IsShow, Mall.MallLuckyCat.NotifyMark);
        Latern2.SetData(Mall.MallLuckyOne.IsBegin, Mall.MallLuckyOne.NotifyMark);
        Latern3.SetData(true, Mall.MallPackage.NotifyMark);
        // The remembered section may have closed since; the packages are the fallback because
        // GetOpenMall lists them unconditionally.
        ShowSection(Mall.GetOpenMall().Contains(Kept.Section) ? Kept.Section : MallType.Package);
    }

    // What lay over it may have sold something.
    public override void Renew()
    {
        if (Kept.Section == MallType.Package) specialPage.RefreshListData();
        else if (Kept.Section == MallType.One) OnePage.SetData();
        else CatPage.UpdateInfo();
    }

    public void ShowCat() => ShowSection(MallType.LuckyCat);
    public void ShowOneYuan() => Mall.MallLuckyOne.InitLuckyOneShop(_ => ShowSection(MallType.One));
    public void ShowShopMall() => Mall.MallPackage.GetPackageInfo(_ => ShowSection(MallType.Package));

    /// <summary>The tab behind the kinds has all packages.</summary>
    public void ShowSpecialPackage(int tab)
    {
        // Tabs 0 to 3 are the kinds Asset to Artifact. Tab 4 gives null, which stands for all
        // kinds, although NightPackage has the same number: the order of the enum and of the tabs
        // must stay matched.
        GiftPackageType? kind = tab <= (int)GiftPackageType.Artifact ? (GiftPackageType)tab : null;
        if (kind == Kept.curMallType) return;
        Kept.curMallType = kind;
        specialPage.ShowPackage(kind);
    }

    public void Close()
    {
        // A roll has to end before the player can close the screen this way.
        if (!CatPage.IsRolling) CloseScreen();
    }

    static void Open(MallType section, GiftPackageType kind = GiftPackageType.Asset)
    {
        // The callers' requests take time, and the client may no longer be initialised when the
        // answer comes.
        if (!Client.IsInited) return;
        Kept.Section = section;
        Kept.curMallType = kind;
        UI.Dialog.ShowUI<MallBoard>(ThisInfo);
    }

    void ShowSection(MallType section)
    {
        // ShowOneYuan and ShowShopMall get here from a reply, by which time the screen may be
        // gone.
        if (IsDestroyed) return;
        Kept.Section = section;
        // One comparison drives both the page and its lantern. Hiding the cat's page also ends a
        // running roll, through its OnDisable.
        CatPage.Node.Active = Latern1.IsLit = section == MallType.LuckyCat;
        OnePage.Node.Active = Latern2.IsLit = section == MallType.One;
        specialPage.Node.Active = Latern3.IsLit = section == MallType.Package;
        txtTitle.Text = section switch
        {
            MallType.LuckyCat => MallLuckyCatPage.Title,
            MallType.One => MallOne.Title,
            _ => Mall.GetFunc().DisplayName
        };
        imgWall.Color = section == MallType.Package ? packageColor : luckColor;
        // The cat's page has no branch here, since it fills itself in OnEnable.
        if (section == MallType.Package) specialPage.ShowPackage(Kept.curMallType);
        else if (section == MallType.One) OnePage.SetData();
    }

    sealed class Memory
    {
        public MallType Section = MallType.Package;
        public GiftPackageType? curMallType = GiftPackageType.Asset;
    }
}

/// <summary>The lantern of a section; the chosen one is larger and shines.</summary>
public sealed class MallLantern : Component
{
    public CommonRedPoint redPoint = null!;
    public Node body = null!, light = null!;
    public float litScale = 1.2f;

    [NotASetting]
    public bool IsLit
    {
        // The light's own state is the only record, so there is no second flag to keep in step.
        get => light.Active;
        set
        {
            light.Active = value;
            Node.GetOrAdd<FocusItem>().IsChosen = value;
            body.Scale = new Vector3(value ? litScale : 1);
        }
    }

    public void SetData(bool isOpen, NotifyMark mark)
    {
        Node.Active = isOpen;
        if (isOpen) redPoint.SetData(mark);
    }
}

/// <summary>The way to the mall.</summary>
public sealed class MallName : MainEntry
{
    protected override NotifyMark Notify => Client.Mall.NotifyMark;

    public override SystemFunc GetSystemFunc() => Client.Mall.GetFunc();
    /// <summary>
    /// The pool is fetched first because MallBoard.Show chooses the section by IsBegin. A failed
    /// fetch doesn't keep the mall shut.
    /// </summary>
    public override void Show() => Client.Mall.MallLuckyOne.InitLuckyOneShop(static _ => { if (Client.IsInited) MallBoard.Show(); });
}
