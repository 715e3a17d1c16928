namespace GameUI;

/// <summary>The mall's packages, of one kind or of all.</summary>
public sealed class MallSpecialPackage : Component
{
    public LoopListContent loopListGo = null!;
    public Node goEmpty = null!;
    public TabBar tabs = null!;
    public CommonRedPoint[] redPoints = [];

    GiftPackageType? curMallType;
    List<MallPackageItemInfo> listed = [];

    static MallPackage Packages => Client.Mall.MallPackage;

    /// <param name="kind">Null for all.</param>
    public void ShowPackage(GiftPackageType? kind)
    {
        if (kind != curMallType) loopListGo.ClearData(); // another list begins at its top
        curMallType = kind;
        tabs.Current = (int?)kind ?? redPoints.Length - 1;
        for (int tab = 0; tab < redPoints.Length; tab++)
            redPoints[tab].SetData(tab < redPoints.Length - 1 ? Packages.MarkOf((GiftPackageType)tab) : Packages.NotifyMark);
        listed = Current();
        goEmpty.Active = listed.Count == 0;
        loopListGo.Refill(listed, popsUp: true);
    }

    /// <summary>Keeps the list where it is scrolled to, also when something has sold out.</summary>
    public void RefreshListData()
    {
        if (listed.SequenceEqual(Current())) loopListGo.RefreshItemData();
        else ShowPackage(curMallType);
    }

    // Every answer about the catalogue sends it, also that of a new day.
    protected override void OnCreate() => this.Hear(RefreshListData, EventEnum.System_NightPackage);

    protected override void OnEnable() =>
        Packages.Road.Claim(static (_, isCredited) => { if (isCredited) GetItemDialog.Show("商城礼包", Packages.LastRewards); }, isQuiet: true);

    List<MallPackageItemInfo> Current() => curMallType is { } kind ? Packages.GetPackageByType(kind, isPopup: false) : Packages.SortList();
}
