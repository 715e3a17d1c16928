using System.Numerics;

namespace GameUI;

/// <summary>The map of a region, filmed from the place itself and slantwise from above, so that it always fits.</summary>
public sealed class RegionMap
{
    const int Width = 1024, Height = 768, LandmarkSide = 384; // pixels
    const float LandmarkWidth = 40; // in the world
    const float Tilt = 52, Distance = 150;
    const int Rows = 4; // of parts, of which one is filmed at a time
    const int MostPlaces = 2; // that stand at once

    static readonly TimeSpan restAfter = TimeSpan.FromSeconds(15);
    static readonly Dictionary<PortalEnum, RegionMap> made = [];
    static readonly List<RegionMap> underWay = []; // whose places are built or filmed, also of those that are outdated

    readonly RegionData region;
    readonly Vector2 reach; // of the ground that it shows, across and up
    Task<Camera>? building;
    int partsFilmed;
    long lastShown;
    bool hasFailed;

    static RegionMap() => Resources.Refreshed += Forget;

    RegionMap(RegionData region)
    {
        this.region = region;
        reach = new(region.MapWidth, region.MapWidth * Height / Width / MathF.Sin(float.DegreesToRadians(Tilt)));
    }

    /// <summary>Null until it is filmed.</summary>
    public PictureTarget? Picture { get; private set; }

    /// <summary>What the map of the world shows of the region, so that the whole may rest; null until it is filmed.</summary>
    public PictureTarget? Landmark { get; private set; }

    /// <summary>Whether it is still to be filmed, and can be.</summary>
    public bool IsAwaited => Landmark is null && !hasFailed && Window.CanDraw; // what is filmed last

    public RegionData Region => region;

    public static RegionMap Of(PortalEnum region) =>
        made.TryGetValue(region, out var map) ? map : made[region] = new(Client.Scene.Regions[region]);

    /// <summary>Has all of them made anew, since the content or the game data have changed.</summary>
    public static void Forget() => made.Clear();

    /// <summary>Where a place is on the map, from (0, 0) at the lower left to (1, 1). It looks the way that the town camera does.</summary>
    public Vector2 WorldToImagePos(Vector3 worldPos) =>
        new Vector2(0.5f) + new Vector2(region.Middle.X - worldPos.X, region.Middle.Z - worldPos.Z) / reach;

    public Vector3 ImageToWorldPos(Vector2 imagePos)
    {
        var away = (imagePos - new Vector2(0.5f)) * reach;
        return region.Middle - new Vector3(away.X, 0, away.Y);
    }

    /// <summary>The part of the picture, from its upper left, that a square round a place takes up; it is so many units wide.</summary>
    public Bounds SquareAround(Vector3 place, float width)
    {
        var half = new Vector2(1, (float)Width / Height) * width / reach.X / 2;
        var middle = WorldToImagePos(place);
        middle = Vector2.Clamp(middle with { Y = 1 - middle.Y }, half, Vector2.One - half);
        return new(middle - half, middle + half);
    }

    /// <summary>
    /// Has the place built on another thread, in a world of its own, and films it part by part once it stands. Called in each frame that
    /// shows it. One is built while another is filmed, and the others wait: the world map would have five places in memory at once.
    /// </summary>
    /// <param name="isWhole">Whether more of it is shown than its landmark.</param>
    public void Develop(bool isWhole = true)
    {
        long now = Background.Clock.GetTimestamp();
        if (isWhole) lastShown = now;
        if (IsAwaited && building is null && underWay.Count < MostPlaces)
        {
            building = Background.Run(Build, TaskCreationOptions.LongRunning);
            underWay.Add(this);
        }
        foreach (var map in underWay.ToArray())
            if (map.building!.IsCompleted) map.Film(); // though the player may have left it: the place would stay in memory
        foreach (var map in made.Values)
            if (map.IsUnseenSince(now) && map.Picture?.Rest() == true) break; // one at a time: it takes some milliseconds
    }

    /// <summary>Has the whole at hand, which takes some frames if it rests; for when it is about to be shown.</summary>
    public void Awaken()
    {
        lastShown = Background.Clock.GetTimestamp();
        _ = Picture?.IsAwake;
    }

    bool IsUnseenSince(long now) => Background.Clock.GetElapsedTime(lastShown, now) > restAfter;

    void Film()
    {
        var built = building!;
        hasFailed = built.IsFaulted;
        if (hasFailed) Log.Exception($"[Map] The map of {region.ID} can't be made", built.Exception!);
        else if (!FilmNextPart(built.Result)) return;
        building = null;
        underWay.Remove(this);
        if (underWay.Count == 0) Tidying.Run();
    }

    /// <summary>Whether that was the last one.</summary>
    bool FilmNextPart(Camera camera)
    {
        if (partsFilmed == Rows * Rows)
        {
            FilmLandmark(camera);
            camera.World.Dispose();
            return true;
        }
        camera.Target ??= new(Width, Height, fineness: 1);
        camera.FilmPart(partsFilmed++, Rows);
        if (partsFilmed == Rows * Rows) Picture = camera.Target;
        return false;
    }

    void FilmLandmark(Camera camera)
    {
        camera.Node.Position += region.Landmark - region.Middle;
        camera.FlatHeight = LandmarkWidth;
        camera.Target = Landmark = new(LandmarkSide, LandmarkSide, fineness: 1);
        camera.FilmOnce();
    }

    Camera Build()
    {
        _ = new World { IsBrief = true };
        Template.Build(region.Place);
        var camera = Template.Build("scenes/MapStudio")!.GetBelow<Camera>()!;
        camera.Node.Angles = new(Tilt, 180, 0);
        camera.Node.Position = region.Middle - camera.Node.Forward * Distance;
        camera.FlatHeight = region.MapWidth * Height / Width;
        return camera;
    }
}

/// <summary>Shows a region's map, a part of it, or its landmark in the picture beside it.</summary>
public sealed class MapView : Component
{
    /// <summary>Whether it shows the landmark.</summary>
    public bool IsLandmark;

    [NotASetting] public RegionMap? Map { get; set; }
    [NotASetting] public Bounds Part { get; set; } = new(Vector2.Zero, Vector2.One);

    /// <summary>What it shows; null until it is filmed.</summary>
    public PictureTarget? Film => IsLandmark ? Map?.Landmark : Map?.Picture;

    /// <summary>Where a place of the region is, from the middle of the picture.</summary>
    public Vector2 MarkPos(Vector3 place)
    {
        var onMap = Map!.WorldToImagePos(place);
        return (onMap - Part.Center with { Y = 1 - Part.Center.Y }) / Part.Size * Node.Rect!.Size;
    }

    protected override void OnCreate() => Get<Picture>()!.Image = new Cutting(this);
    protected override void OnLateFrame() => Map?.Develop(isWhole: !IsLandmark);

    sealed class Cutting(MapView view) : TextureImage
    {
        public override Vector2 Size => new(100);

        protected override (PictureTarget Film, Bounds Part)? Look(Vector2 size) =>
            view.Film is { IsAwake: true } film ? (film, view.Part) : null;
    }
}
