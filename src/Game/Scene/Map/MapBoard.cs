namespace GameUI;

public enum MapType { None, Local, World }

/// <summary>The map of a region or of the whole city, and the means of travelling quickly.</summary>
public sealed class MapBoard : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Map/MapBoard";
    const float RefreshSeconds = 0.25f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MapBoard, [BackGroundNoClick, ITEM_NAME]);

    int shownCharges = int.MaxValue;

    public LocalMap Local = null!;
    public WorldMap Whole = null!;
    public Label TxtTitle = null!, TxtSwitch = null!, TxtAmount = null!, TxtQuickShoeTimes = null!, TxtTime = null!;
    public Toggle useShoe = null!;

    public static MapBoard? instance { get => field.OrNull(); private set; }
    public static MapType MapType { get; private set; }

    /// <summary>The region in which the avatar is, and the one that is shown.</summary>
    public PortalEnum RoleLocation => Client.Scene.CurrentStayScene;
    [NotASetting] public PortalEnum SelectedLocation { get; private set; } = PortalEnum.None;

    static ItemData Shoes => Client.Item.FindItemByType(ItemType.QuickShoe)!;

    public static void Show(bool isWorld)
    {
        MapType = isWorld ? MapType.World : MapType.Local;
        UI.Dialog.ShowUI<MapBoard>(ThisInfo);
    }

    public override void SetData()
    {
        if (SelectedLocation == PortalEnum.None) SelectedLocation = RoleLocation;
        bool isWorld = MapType == MapType.World;
        Whole.Node.Active = isWorld;
        Local.Node.Active = !isWorld;
        (TxtTitle.Text, TxtSwitch.Text) = isWorld ? ("世界地图", "当前地图") : (Client.Scene.PortalNames[SelectedLocation], "世界地图");
        if (isWorld) Whole.SetData(RoleLocation);
        else Local.SetData(SelectedLocation);
        ShowMeans();
    }

    public void SelectMap(PortalEnum portalEnum)
    {
        SelectedLocation = portalEnum;
        MapType = MapType.Local;
        SetData();
    }

    public void OnSwitchBtnClicked()
    {
        SelectedLocation = RoleLocation;
        MapType = MapType == MapType.World ? MapType.Local : MapType.World;
        SetData();
    }

    /// <summary>The player's choice ends the journey that is under way; what the board shows by itself doesn't.</summary>
    public void OnUseShoesChanged(bool isOn)
    {
        if (isOn == Client.Scene.UseShoes) return;
        Client.Scene.UseShoes = isOn;
        Client.Scene.StopMoving();
    }

    public void BuyShoe() => GetPlaceDialog.Show(Shoes);

    /// <summary>Begins a journey. The board stays to show the way, unless that leads through a region that it doesn't show.</summary>
    public void Travel(Action<bool> begin)
    {
        bool isElsewhere = SelectedLocation != RoleLocation;
        begin(Client.Scene.UseShoes);
        if (isElsewhere) CloseScreen();
    }

    protected override void OnCreate()
    {
        Every(RefreshSeconds, ShowMeans);
        this.Hear(OnSceneChanged, EventEnum.SceneChanged);
    }

    protected override void OnEnable() => instance = this;

    protected override void OnDisable()
    {
        if (ReferenceEquals(instance, this)) instance = null;
    }

    void OnSceneChanged()
    {
        SelectedLocation = RoleLocation;
        SetData();
    }

    void ShowMeans()
    {
        if (!Client.IsInited) return;
        var charges = Client.Me.FollowMount?.FreeShoesInfo;
        int rested = charges?.NowValue ?? 0;
        if (rested > shownCharges) Client.Scene.UseShoes = true; // the mount has got its breath back
        shownCharges = rested;
        useShoe.On = Client.Scene.UseShoes;
        TxtAmount.Write(Shoes.NowAmount);
        TxtQuickShoeTimes.Text = $"坐骑神行:{rested}/{charges?.MaxValue ?? 0}";
        TxtTime.Text = charges is { IsReachMax: false, RestoreNextTime: var left } ? CommonUtil.GetSimpleFormatTimeNoHour(left) : "";
    }
}
