namespace Shell;

/// <summary>Swings over a scale from ×2 at the ends to ×5 in the middle: so many times a video pays a reward.</summary>
public sealed class SwingingMarker : Component
{
    float swung = 0.5f;

    /// <summary>What it points at.</summary>
    public int Times => TimesAt(Place);

    /// <summary>From 0 at the left to 1 at the right, and back.</summary>
    float Place => 1 - Math.Abs(swung % 2 - 1);

    public static int TimesAt(float place) => (Math.Abs(place - 0.5f) * 12) switch { <= 1 => 5, <= 3 => 4, <= 5 => 3, _ => 2 };

    /// <summary>Lets it swing on for a frame, unless a video runs, and gives what it points at then.</summary>
    public int Swing()
    {
        if (!Host.Ads.IsVideoRunning) swung += Time.Delta;
        Node.Position = Node.Position with { X = (Place - 0.5f) * Node.Parent!.Rect!.Size.X };
        return Times;
    }
}
