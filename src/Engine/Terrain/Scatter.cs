using System.Numerics;

namespace Engine;

/// <summary>
/// Strews copies of the things below it over a plot, its own or the one it lies in: a wood, a meadow's flowers, a railing along a quay.
/// They keep off paving, clearings, higher land and all that stands in a walker's way, also what earlier scatters have put there.
/// </summary>
public sealed class Scatter : Plot
{
    Dice dice;
    bool isDone;

    /// <summary>How far apart they stand.</summary>
    public float Spacing = 5;

    /// <summary>Below 1 they grow in patches that cover about this part of the plot.</summary>
    public float Cover = 1;

    /// <summary>Sets them along the border, looking inwards, instead of all over the plot.</summary>
    public bool Along;

    /// <summary>How far inside the border they stand, at least; below 0 outside.</summary>
    public float Inset = 1;

    /// <summary>How far they keep from what they avoid.</summary>
    public float Clear = 1;

    /// <summary>How much ground they would hide behind them, towards -Z, which mustn't be paved.</summary>
    public float Hides;

    /// <summary>Whether they are so low that they may lie on paving and clearings too: leaves, puddles, grass.</summary>
    public bool Litter;

    /// <summary>
    /// The smallest and the largest, beside their own size. Things of one size along a border aren't turned by chance either.
    /// </summary>
    public Vector2 Sizes = Vector2.One;

    protected internal override void OnCreate()
    {
        dice = new(Seed + 3);
        Node[] samples = [.. Node.Children];
        foreach (var sample in samples) sample.Active = false;
        var own = HasShape ? this : Node.Parent!.GetAbove<Plot>() ?? throw new InvalidOperationException($"{this} has no plot to strew");
        var (open, taken) = FindAvoided(own);
        var border = own.Border.InWorld(own.Node);
        foreach (var (place, facing) in Along ? PlacesAlong(border) : PlacesWithin(border))
        {
            if (Cover < 1 && Mottle.At(place / Spacing / 3, Seed) > Cover) continue;
            if (taken.Exists(outline => outline.Reaches(place, Clear)) || open.Exists(outline => Spoils(outline, place))) continue;
            Put(samples[(int)(dice.Next() * samples.Length)], place, facing);
        }
        foreach (var sample in samples) sample.Destroy();
        isDone = true;
    }

    bool Spoils(Outline open, Vector2 place) =>
        open.Reaches(place, Clear) || Hides > 0 && open.Reaches(place - new Vector2(0, Hides / 2), Hides / 2);

    void Put(Node sample, Vector2 place, Vector2 facing)
    {
        var copy = sample.Copy(Node, active: false);
        copy.WorldPosition = new(place.X, sample.WorldPosition.Y, place.Y);
        copy.Scale *= dice.Between(Sizes);
        if (Along && Sizes.X == Sizes.Y) copy.LookAlong(new(facing.X, 0, facing.Y));
        else copy.Angles += new Vector3(0, dice.Next() * 360, 0);
        copy.Active = true;
    }

    IEnumerable<(Vector2 Place, Vector2 Facing)> PlacesAlong(Outline border)
    {
        var inner = border.Grown(-Inset);
        var line = Outline.Evenly([.. inner, inner[0]], Spacing);
        for (int i = 0; i + 1 < line.Length; i++) yield return ((line[i] + line[i + 1]) / 2, Outline.RightOf(line[i] - line[i + 1]));
    }

    IEnumerable<(Vector2 Place, Vector2 Facing)> PlacesWithin(Outline border)
    {
        for (float z = border.Min.Y + Spacing / 2; z < border.Max.Y; z += Spacing)
            for (float x = border.Min.X + Spacing / 2; x < border.Max.X; x += Spacing)
            {
                var place = new Vector2(x, z) + new Vector2(dice.Either(), dice.Either()) * Spacing * 0.4f;
                if (border.Contains(place) && Vector2.Distance(place, border.Nearest(place)) >= Inset) yield return (place, default);
            }
    }

    /// <summary>The ground that is to stay open, and the ground that something stands on.</summary>
    (List<Outline> Open, List<Outline> Taken) FindAvoided(Plot own)
    {
        var plots = InScene<Plot>();
        var obstacles = InScene<WalkObstacle>();
        plots.RemoveAll(plot => plot == own || IsSample(plot));
        obstacles.RemoveAll(IsSample);
        var higher = plots.Where(plot => plot is Land && plot.Node.WorldPosition.Y > Node.WorldPosition.Y + 0.5f);
        return ([.. plots.Where(plot => !Litter && plot is (Paving or Clearing)).Select(InWorld)],
            [.. higher.Select(InWorld),
                .. obstacles.Where(IsAtOwnHeight).Select(static o => new Outline(o.Outline().ToArray()).InWorld(o.Node))]);

        static Outline InWorld(Plot plot) => plot.Border.InWorld(plot.Node);
        static bool IsSample(Component component) => component.Node.GetAbove<Scatter>() is { isDone: false };
        bool IsAtOwnHeight(WalkObstacle obstacle) => MathF.Abs(obstacle.Node.WorldPosition.Y - Node.WorldPosition.Y) < 1;
    }
}
