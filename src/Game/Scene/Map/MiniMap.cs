/*
 * Follows the avatar with a small square cut from the region's map. Each late frame picks the
 * region, cuts the part and then places arrow and marks; the marks are rebuilt only when the
 * region changes.
 */
using System.Numerics;
using Game;

namespace GameUI;

/// <summary>The corner of the main screen that shows what lies round the avatar, and opens the big map.</summary>
public sealed class MiniMap : Component
{
    const float Shown = 56, Rim = 7;

    readonly List<(Node Mark, Vector3 Place)> marks = [];

    public MapView view = null!;
    public Node arrow = null!;
    public Label txtRegion = null!;
    public Template npcMark = null!, portalMark = null!;

    public void ShowMapBoard() => MapBoard.Show(false);

    protected override void OnLateFrame()
    {
        if (!Client.IsInited) return;
        var region = Client.Scene.IsMainScene() ? Client.Scene.CurrentScene : Client.Scene.CurrentStayScene;
        if (view.Map?.Region.ID != region) ShowRegion(RegionMap.Of(region));
        var avatar = MainMenuGameCamera.Ins?.Target;
        var place = avatar?.Position ?? view.Map!.Region.Start;
        // Has to precede the calls of MarkPos, which reckon from Part. The square stops at the
        // map's edge, and there the arrow leaves the middle.
        view.Part = view.Map!.SquareAround(place, Shown);
        arrow.Rect!.AnchoredPosition = view.MarkPos(place);
        // The map's axes run against the world's X and Z, so a yaw of 180 leaves the arrow
        // unturned.
        arrow.Angles = new(0, 0, 180 - (avatar?.Node.Angles.Y ?? 0));
        foreach (var (mark, at) in marks)
        {
            mark.Rect!.AnchoredPosition = view.MarkPos(at);
            // Cuts the marks off in a circle: a view 120 wide shows those less than 53 from its
            // middle.
            mark.Active = mark.Rect.AnchoredPosition.Length() < view.Node.Rect!.Size.X / 2 - Rim;
        }
    }

    void ShowRegion(RegionMap map)
    {
        view.Map = map;
        txtRegion.Text = map.Region.Name;
        view.Node.DestroyChildren();
        marks.Clear();
        foreach (var portal in map.Region.Portals) marks.Add((portalMark.Build(view.Node), portal.Position));
        foreach (var npc in Client.Scene.Npcs.Values)
            if (npc.SceneID == map.Region.ID) marks.Add((npcMark.Build(view.Node), npc.Position));
    }
}
