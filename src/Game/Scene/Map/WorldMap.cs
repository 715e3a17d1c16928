namespace GameUI;

/// <summary>All regions along their roads, with the player's face on the one where they are.</summary>
public sealed class WorldMap : Component
{
    public WorldMapRegion[] Regions = [];
    public Node RetPlayerMark = null!;
    public Picture ImgMark = null!;

    public void SetData(PortalEnum curRegion)
    {
        ImgMark.Show(Client.Me.Avatar.Content);
        foreach (var button in Regions) button.SetData();
        RetPlayerMark.Rect!.AnchoredPosition = Array.Find(Regions, button => button.Region == curRegion)!.Node.Rect!.AnchoredPosition;
    }
}

/// <summary>A round window onto a region's landmark, which opens its map.</summary>
public sealed class WorldMapRegion : Component
{
    public PortalEnum Region;
    public MapView view = null!;
    public Label txtName = null!, txtLands = null!;

    public void SetData()
    {
        var map = view.Map = RegionMap.Of(Region);
        txtName.Text = map.Region.Name;
        txtLands.Text = map.Region.Lands;
    }

    /// <summary>The click follows soon; until then the region's map can wake.</summary>
    public void OnRegionBtnPressed() => view.Map!.Awaken();

    public void OnRegionBtnClicked() => Node.GetAbove<MapBoard>()!.SelectMap(Region);
}
