using System.Numerics;

namespace Game.Tests.Scene;

/// <summary>Where the avatar could stand in a region and not be seen, since something that doesn't fade stands before it.</summary>
sealed class HiddenPlaces
{
    // What is to be seen of a body: right or left of its middle and above the ground.
    static readonly Vector2[] body =
        [new(-0.3f, 0.6f), new(0.3f, 0.6f), new(-0.3f, 1.2f), new(0.3f, 1.2f), new(-0.3f, 1.8f), new(0.3f, 1.8f)];

    // For each place, a metre from the next, what stands before each point of the body.
    readonly Dictionary<(int X, int Z), HashSet<Node>[]> covered = [];
    readonly float ground;
    readonly Vector3 eye = MainMenuGameCamera.Ins!.PosOffset;

    HiddenPlaces(IEnumerable<Part> things, float ground)
    {
        this.ground = ground;
        foreach (var part in things)
            foreach (var corners in Solids.TrianglesOf(part))
                for (int point = 0; point < body.Length; point++) Cover(part.Node, corners, point);
    }

    public static List<Vector3> Among(IEnumerable<Part> things, Vector3 start)
    {
        var (hidden, ways) = (new HiddenPlaces(things, start.Y), World.Current.Get<Navigation>());
        return
        [
            .. hidden.covered.Keys.Select(at => new Vector3(at.X, start.Y, at.Z)).Where(hidden.IsHidden)
                .Where(place => Solids.IsOpen(place) && ways.FindPath(start, place, []) == PathState.Complete)
        ];
    }

    bool IsHidden(Vector3 place)
    {
        List<RayHit> screens = [];
        var way = ClearView.Legs * Vector3.UnitY - eye;
        World.Current.Get<Physics>().RayCastAll(place + eye, way, screens, way.Length(), LayerManager.throughWall);
        var faded = screens.Select(static screen => screen.Collider.Get<SeeThrough>()!.RendererMatPairs[0].Renderer.Node).ToHashSet();
        return covered[((int)place.X, (int)place.Z)].All(things => things?.Any(thing => !IsWithin(thing, faded)) == true);
    }

    static bool IsWithin(Node? thing, HashSet<Node> faded) => thing is not null && (faded.Contains(thing) || IsWithin(thing.Parent, faded));

    // The camera keeps its distance, so a triangle hides one point of the body wherever its shadow falls, cast from the camera's side.
    void Cover(Node thing, Vector3[] corners, int point)
    {
        var (aside, height) = (body[point].X, body[point].Y);
        var way = eye - new Vector3(aside, height, 0);
        float[] far = Array.ConvertAll(corners, corner => (corner.Y - ground - height) / way.Y); // 1 is at the camera
        if (far.Max() <= 0) return;
        var shadow = corners.Zip(far, (corner, share) => new Vector2(corner.X - aside - way.X * share, corner.Z - way.Z * share)).ToArray();
        var (low, high) = (shadow.Aggregate(Vector2.Min), shadow.Aggregate(Vector2.Max));
        float area = Vector2.Cross(shadow[1] - shadow[0], shadow[2] - shadow[0]);
        for (int z = (int)MathF.Ceiling(low.Y); z <= high.Y; z++)
            for (int x = (int)MathF.Ceiling(low.X); x <= high.X; x++)
            {
                var place = new Vector2(x, z);
                float a = Vector2.Cross(shadow[1] - place, shadow[2] - place) / area;
                float b = Vector2.Cross(shadow[2] - place, shadow[0] - place) / area;
                if (!(a >= 0 && b >= 0 && a + b <= 1) || a * far[0] + b * far[1] + (1 - a - b) * far[2] is <= 0 or >= 1) continue;
                if (!covered.TryGetValue((x, z), out var things)) things = covered[(x, z)] = new HashSet<Node>[body.Length];
                (things[point] ??= []).Add(thing);
            }
    }
}
