using System.Numerics;

namespace GameUI;

/// <summary>Has two lights run clockwise round a button, from opposite corners.</summary>
public sealed class UIEffect_ButtonLight : Component
{
    public MoveByPolygon topLeft = null!, bottomRight = null!;
    public UiRect target = null!;

    protected override void OnStart()
    {
        Vector3[] corners = [new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0), new(-1, -1, 0)];
        topLeft.Polygon = corners;
        bottomRight.Polygon = [.. corners[2..], .. corners[..2]];
        topLeft.RunRound(target.Size / 2);
        bottomRight.RunRound(target.Size / 2);
    }
}

static class BorderPath
{
    /// <summary>Moves each point of its path to the nearest corner of a rectangle, given by half its size, and begins there anew.</summary>
    public static void RunRound(this MoveByPolygon move, Vector2 half)
    {
        static float Side(float coordinate) => coordinate > 0 ? 1 : -1;
        move.Polygon = [.. move.Polygon.Select(point => new Vector3(half.X * Side(point.X), half.Y * Side(point.Y), 0))];
        move.iOnEnable();
        foreach (var part in move.Node.AllBelow<IPlayable>()) part.Clear();
    }
}
