/*
 * Draws one region's map with marks for portals, characters and chests, and the avatar's way on
 * it. MapBoard calls SetData with its SelectedLocation, which rebuilds marks and list; events then
 * renew just the chests, and each late frame moves the avatar's mark and passes its agent to
 * RevealPath. Marks, flag and dots all get their places from MapView.MarkPos, so ImgMap.Map has to
 * be set before they are laid.
 */
using System.Numerics;
using Game;

namespace GameUI;

/// <summary>One region with its characters and portals, the avatar and its way. A click sends the avatar there.</summary>
public sealed class LocalMap : Component, IClickable
{
    public MapView ImgMap = null!;
    public Node Marks = null!, ObjMark = null!;
    public Picture ImgMark = null!;
    public LoopListContent Content = null!;
    public RevealPath RevealPath = null!;
    public Template npcButton = null!, chestMark = null!;

    /// <summary>What stays free between two names, so that they don't read as one.</summary>
    static readonly Vector2 gap = new(10, 0);

    /// <summary>
    /// These nodes are children of Marks too, so whoever empties Marks must also clear this list,
    /// or ShowChests would destroy them a second time.
    /// </summary>
    readonly List<Node> chests = [];

    MapBoard Board => Node.GetAbove<MapBoard>()!;

    public void SetData(PortalEnum region)
    {
        var items = Client.Scene.BigMapItems[region];
        // Compared before the map is replaced below; a refresh of the same region keeps the list's
        // data until the refill.
        if (ImgMap.Map?.Region.ID != region) Content.ClearData();
        ImgMap.Map = RegionMap.Of(region);
        ImgMark.Show(Client.Me.Avatar.Content);
        Marks.DestroyChildren();
        chests.Clear();
        // Items are matched by the scene that the portal leads to, and each portal needs one,
        // since its mark reads name and icon from it.
        foreach (var portal in ImgMap.Map.Region.Portals) AddMark(items.Find(item => item.Portal?.SceneId == portal.To)!, portal.Position);
        foreach (var item in items)
            if (item.Npc is { } npc) AddMark(item, npc.Position);
        // Runs before the chests are added, as it expects an NPCButton on each child of Marks.
        KeepNamesApart();
        ShowChests();
        var listed = items.FindAll(static item => item.Chapter is null or { Unlocked: true, CampaignType: CampaignType.Normal });
        Content.Refill(listed, popsUp: true);
    }

    public void OnClick(Pointer pointer)
    {
        var rect = ImgMap.Node.Rect!;
        if (!rect.OnScreen.Contains(pointer.Position)) return;
        // The click becomes a fraction of the picture, from its lower left: one in the very middle
        // gives (0.5, 0.5) and so the region's Middle.
        var target = ImgMap.Map!.ImageToWorldPos((rect.FromScreen(pointer.Position) - rect.Bounds.Min) / rect.Size);
        var region = Board.SelectedLocation;
        Board.Travel(useShoes => Client.Scene.MoveToPos(region, target, useShoes, false, null));
    }

    protected override void OnCreate() => this.Hear(ShowChests,
        EventEnum.BoxEventStart, EventEnum.BoxEventEnd, EventEnum.OpenBox, EventEnum.System_OverDay, EventEnum.Player_LevelUp);

    protected override void OnLateFrame()
    {
        // Null while another region is shown, which hides both the avatar's mark and its way.
        var avatar = Client.IsInited && ImgMap.Map?.Region.ID == Client.Scene.CurrentScene ? MainMenuGameCamera.Ins?.Target : null;
        ObjMark.Active = avatar != null;
        if (avatar != null) ObjMark.Rect!.AnchoredPosition = ImgMap.MarkPos(avatar.Position);
        RevealPath.Show(avatar?.characterControl is { move: true } control ? control.agent : null, ImgMap);
    }

    void ShowChests()
    {
        foreach (var mark in chests) mark.Destroy();
        chests.Clear();
        foreach (var chest in Client.Treasure.ChestsIn(Board.SelectedLocation))
        {
            chests.Add(Mark(chestMark, chest.Position));
            chests[^1].Get<TreasureBoxMapItem>()!.RewardPos = chest;
        }
    }

    // A name stands below its mark, or above it where it would run into another.
    void KeepNamesApart()
    {
        var taken = new List<Bounds>();
        // Goes from left to right and turns a name over at most once; a name counts as taken where
        // it finally stands.
        foreach (var mark in Marks.Children.OrderBy(static mark => mark.Rect!.AnchoredPosition.X))
        {
            var name = mark.Get<NPCButton>()!.txtName;
            var place = PlaceOf(name);
            if (taken.Exists(other => other.Touches(place)))
            {
                name.Node.Rect!.AnchoredPosition *= new Vector2(1, -1);
                place = PlaceOf(name);
            }
            taken.Add(place);
        }

        static Bounds PlaceOf(Label name)
        {
            // The mark's own position is added so that names of different marks can be compared.
            var middle = name.Node.Parent!.Rect!.AnchoredPosition + name.Node.Rect!.AnchoredPosition;
            // Each name carries half the gap on either side: two names 60 wide touch once their
            // middles are less than 70 apart.
            var half = (name.Measure(float.MaxValue) + gap) / 2;
            return new(middle - half, middle + half);
        }
    }

    void AddMark(BigMapItem item, Vector3 place) => Mark(npcButton, place).Get<NPCButton>()!.SetData(item);

    Node Mark(Template look, Vector3 place)
    {
        var mark = look.Build(Marks);
        mark.Rect!.AnchoredPosition = ImgMap.MarkPos(place);
        return mark;
    }
}

/// <summary>The avatar's way on the map, as a row of dots with a flag at its end.</summary>
public sealed class RevealPath : Component
{
    const float Shortest = 3, Spacing = 11;

    public Node ImgDesMark = null!, Dots = null!;
    public Template dot = null!;

    /// <summary>Shows where somebody walks; with null, nothing.</summary>
    public void Show(Agent? agent, MapView map)
    {
        // Without an agent the comparison with null is false, so the flag hides and no dots are
        // laid.
        ImgDesMark.Active = agent?.RemainingDistance > Shortest;
        int used = ImgDesMark.Active ? LayDots(agent!, map) : 0;
        for (int i = 0; i < Dots.Children.Count; i++) Dots.Children[i].Active = i < used;
    }

    /// <summary>From the end backwards, so that they lie still while the avatar eats them up. Gives their number.</summary>
    int LayDots(Agent agent, MapView map)
    {
        var from = ImgDesMark.Rect!.AnchoredPosition = map.MarkPos(agent.Corners[^1]);
        int used = 0;
        float next = Spacing;
        // Index -1 stands for the avatar itself: three corners give legs to corner 1, corner 0 and
        // then the avatar.
        for (int i = agent.Corners.Count - 2; i >= -1; i--)
        {
            var to = map.MarkPos(i < 0 ? agent.Node.WorldPosition : agent.Corners[i]);
            float length = Vector2.Distance(from, to);
            for (; next < length; next += Spacing, used++)
                (used < Dots.Children.Count ? Dots.Children[used] : dot.Build(Dots)).Rect!.AnchoredPosition =
                    Vector2.Lerp(from, to, next / length);
            from = to;
            // Carries the rest over the bend: a leg of 30 gets dots at 11 and 22, and the next leg
            // starts with one at 3.
            next -= length;
        }
        return used;
    }
}
