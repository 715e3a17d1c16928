namespace Shell;

/// <summary>
/// Coins or gems that burst from its middle and fly to where they are counted. They are its children, which the layout switches off.
/// </summary>
public sealed class Swarm : Component
{
    const float GoldenAngle = 2.39996f;

    /// <summary>How far they spread, what they keep clear in the middle, and how far their ways bulge.</summary>
    public float radius = 80, hollow, bend = 120;

    /// <summary>How long one piece takes, and how much later the next one starts.</summary>
    public float spreadSeconds = 0.4f, spreadApart = 0.05f, flySeconds = 0.5f, flyApart = 0.05f;

    /// <summary>What each sounds like when it arrives; each is a little higher than the one before.</summary>
    public string sound = "ui/coin";

    int spread;

    public int Size => Node.Children.Count;

    /// <summary>Brings out pieces until there are so many.</summary>
    public void Spread(int count, Action onDone)
    {
        float wait = 0;
        for (; spread < count; spread++, wait += spreadApart)
        {
            var piece = Node.Children[spread];
            var (sin, cos) = MathF.SinCos(spread * GoldenAngle);
            piece.Active = true;
            piece.Scale = Vector3.Zero;
            piece.Position = Vector3.Zero;
            piece.ScaleTo(1, spreadSeconds).Ease(Easing.OutBack).Delay(wait);
            float far = float.Lerp(hollow, radius, MathF.Sqrt((spread + 1f) / Size));
            piece.MoveTo(new Vector3(cos, sin, 0) * far, spreadSeconds).Delay(wait);
        }
        After(wait + spreadSeconds, onDone);
    }

    /// <summary>Sends off all that are out. Each tells of its arrival, counted from 0.</summary>
    public void FlyTo(Node goal, Action<int>? onArrival, Action? onDone)
    {
        int count = spread;
        spread = 0;
        foreach (var (i, piece) in Node.Children.Take(count).Index())
            piece.FlyTo(goal.WorldPosition, flySeconds, piece.Position.X < 0 ? bend : -bend).Delay(i * flyApart).Then(() =>
            {
                piece.Active = false;
                AudioManager.Play(sound, 1 + i * 0.03f);
                onArrival?.Invoke(i);
                if (i == count - 1) onDone?.Invoke();
            });
    }
}

public static class Flights
{
    /// <summary>Flies from where it is now to a place of the window, on a way that bulges to its left, or below 0 to its right.</summary>
    public static Tween FlyTo(this Node node, Vector3 goal, float seconds, float bend = 0)
    {
        var start = node.Position;
        var end = node.Parent!.ToLocal(goal);
        var way = end - start;
        var over = start + way / 2 + new Vector3(-way.Y, way.X, 0) * bend / Math.Max(way.Length(), 1);
        return Tween.Number(node.Rect!, 0, 1, seconds, part => node.Position = Utils.GetBezierPoint(part, start, over, end))
            .Ease(Easing.InSine);
    }

    /// <summary>Lets it swell for a moment, as something lands in it.</summary>
    public static void Bounce(this Node node, float swell = 1.2f)
    {
        node.Scale = new(swell, swell, 1);
        node.ScaleTo(1, 0.18f);
    }
}
