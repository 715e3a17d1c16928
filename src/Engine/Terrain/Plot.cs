using System.Numerics;

namespace Engine;

/// <summary>
/// A piece of ground, seen from above: a rectangle (<c>size=8,4</c>), an ellipse (<c>size=8 round</c>), what a smooth line
/// through some points encloses (<c>points="0,0 9,2 4,8"</c>), or a road along them (<c>points="0,0 9,2" wide=3</c>).
/// </summary>
public abstract class Plot : Component
{
    const float Step = 2, Thick = 0.16f;

    public Vector2 Size;
    public bool Round;

    /// <summary>Right and forward from its node.</summary>
    public Vector2[] Points = [];

    /// <summary>Above 0 the points are the middle of a road that is so wide.</summary>
    public float Wide;

    /// <summary>Another number gives what is left to chance another look.</summary>
    public int Seed = 1;

    internal bool HasShape => Size != default || Points.Length > 0;

    internal Outline Border => field ??= new(Wide > 0 ? RoadSides() : Points.Length > 0 ? Loop() : Round ? Ellipse(Step) : Rectangle());

    /// <summary>The middle of the road, in points about a step apart.</summary>
    private protected Vector2[] RoadLine(float step) => Outline.Evenly(Curve(Points, 0, Points.Length - 1), step);

    private protected static Vector2 RoadRight(Vector2[] line, int index) =>
        Outline.RightOf(line[Math.Min(index + 1, line.Length - 1)] - line[Math.Max(index - 1, 0)]);

    /// <summary>All of a kind that the scene in which it lies has switched on.</summary>
    private protected List<T> InScene<T>() where T : Component
    {
        var top = Node;
        while (top.Parent?.Parent is not null) top = top.Parent;
        List<T> found = [];
        top.GetAllBelow(found, withInactive: false);
        return found;
    }

    /// <summary>How high its surface lies, seen from its node.</summary>
    private protected virtual float Height => 0;

    /// <summary>Tells of places on it whether paving lies just above them.</summary>
    private protected Func<Vector2, bool> FindPaved()
    {
        var own = Border.InWorld(Node);
        var above = InScene<Paving>().Where(LiesOnThis)
            .Select(static paving => paving.Border.InWorld(paving.Node)).Where(own.MayMeet).ToList();
        return place =>
        {
            if (above.Count == 0) return false;
            var inWorld = Outline.Flat(Node.ToWorld(new(place.X, 0, place.Y)));
            return above.Exists(outline => outline.Contains(inWorld));
        };

        bool LiesOnThis(Paving paving) =>
            paving.Node.WorldPosition.Y + paving.Height - Node.WorldPosition.Y - Height is > 0.001f and < Thick;
    }

    private protected MeshDrawer Draw(string name, Mesh mesh, Color low, Color high, bool standsUp)
    {
        var drawer = new MeshDrawer { Mesh = mesh, Outline = standsUp, CastsShadow = standsUp };
        drawer.Paint(low, high);
        new Node(name, Node).Attach(drawer);
        return drawer;
    }

    IEnumerable<Vector2> RoadSides()
    {
        var line = RoadLine(Step);
        Vector2 Side(int i, float side) => line[i] + RoadRight(line, i) * side * Wide / 2;
        return [.. line.Select((_, i) => Side(i, 1)), .. line.Select((_, i) => Side(i, -1)).Reverse()];
    }

    IEnumerable<Vector2> Loop() =>
        Outline.Evenly(Curve([Points[^1], .. Points, Points[0], Points[1]], 1, Points.Length + 1), Step).SkipLast(1);

    private protected IEnumerable<Vector2> Ellipse(float step)
    {
        int count = Math.Max(12, (int)(MathF.PI * (Size.X + Size.Y) / 2 / step));
        return Enumerable.Range(0, count).Select(i =>
            Size / 2 * new Vector2(MathF.Cos(i * MathF.Tau / count), MathF.Sin(i * MathF.Tau / count)));
    }

    IEnumerable<Vector2> Rectangle() => [-Size / 2, new(Size.X / 2, -Size.Y / 2), Size / 2, new(-Size.X / 2, Size.Y / 2)];

    static IEnumerable<Vector2> Curve(Vector2[] points, int first, int last)
    {
        const int Parts = 8;
        var knots = Array.ConvertAll(points, static point => new Vector3(point, 0));
        for (int i = first; i < last; i++)
            for (int part = 0; part < Parts; part++) yield return Spline.At(knots, i, (float)part / Parts).AsVector2();
        yield return points[last];
    }
}

/// <summary>Ground on which no <see cref="Scatter"/> puts anything.</summary>
public sealed class Clearing : Plot;
