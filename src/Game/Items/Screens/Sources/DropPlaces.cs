namespace GameUI;

/// <summary>The first few levels in which an item is found.</summary>
public sealed class DropPlaces : Component
{
    public DropPlaceInfo[] dropPlaces = [];
    public Node getNoPlace = null!;
    public Label labNoPlaceTip = null!;

    public void Show(ItemData item)
    {
        var places = DropLevel.Among(item.DroppedCampaigns);
        dropPlaces.ShowEach(places, static (row, level) => row.SetData(level));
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
        SetData(level.Boss, level.Name + level.Remark, level.Open);
        sectionInfo.Text = level.Chapter;
        mapBall.Path = level.Unlocked ? "ui/growth/lamp-free" : "ui/growth/lamp-closed";
    }

    public void SetData(SpriteData? icon, string name, Action open)
    {
        mapIcon.Show(icon);
        (levelName.Text, sectionInfo.Text, mapBall.Path, this.open) = (name, "", "ui/glyph/arrow-right", open);
    }

    public void Open() => open();
}
