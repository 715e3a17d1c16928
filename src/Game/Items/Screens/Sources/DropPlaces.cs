namespace GameUI;

/// <summary>The first few levels in which an item is found; for equipment that can be made, the smithy before them.</summary>
public sealed class DropPlaces : Component
{
    static readonly SpriteData smithy = new() { AtlasName = "icons/feature", SpriteName = "forge" };

    public DropPlaceInfo[] dropPlaces = [];
    public Node getNoPlace = null!;
    public Label labNoPlaceTip = null!;

    public void Show(ItemData item)
    {
        var equip = (item as RewardEquip)?.Equip; // trials drop it in other qualities than this item's
        List<object> places = [.. DropLevel.Among(item.DroppedCampaigns.Union(equip?.DropThisMaps ?? []), item)];
        if (equip is { CanBuild: true }) places.Insert(0, equip);
        dropPlaces.ShowEach(places, static (row, place) =>
        {
            if (place is EquipData made)
                row.SetData(smithy, "铁匠铺", Client.Equip.GetUpgradeFunc()?.WhyLocked ?? "备齐材料就能打造", () => EquipBoard.Show(made));
            else row.SetData((DropLevel)place);
        });
        getNoPlace.Active = places.Count == 0;
        labNoPlaceTip.Text = item.GetWay switch
        {
            ItemGetWay.Altar => $"可以从{NameOf("Altar")}中召唤获得",
            ItemGetWay.ArenaShop => $"可以从{NameOf("Arena")}商店兑换获得",
            _ => "该物品暂不由关卡掉落",
        };

        static string NameOf(string feature) => Client.FuncMgr.GetFunc(feature)!.DisplayName;
    }
}

/// <summary>A row that leads to a source of goods: a level, or a screen.</summary>
public sealed class DropPlaceInfo : Component
{
    Action open = null!;

    public Picture mapIcon = null!, mapBall = null!;
    public Label sectionInfo = null!, levelName = null!;

    public void SetData(DropLevel level)
    {
        SetData(level.Icon, level.Name + level.Remark, level.Chapter, level.Open);
        mapBall.Path = level.Unlocked ? "ui/growth/lamp-free" : "ui/growth/lamp-closed";
    }

    public void SetData(SpriteData? icon, string name, string note, Action open)
    {
        mapIcon.Show(icon);
        levelName.Text = name;
        sectionInfo.Text = note;
        mapBall.Path = "ui/glyph/arrow-right";
        this.open = open;
        sectionInfo.SetShown(note != "");
    }

    public void Open() => open();
}
