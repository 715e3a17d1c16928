namespace GameUI;

/// <summary>Keeps a black bar at the edge of a film that doesn't fill the screen; the other edge has a bar of its own.</summary>
public sealed class ScreenBlackLine : Component
{
    const float Overlap = 5; // so that no gap shows between bar and film
    float pixelY = float.NaN;

    public Camera? camera { get; set; }
    public UiRect line { get; set; } = null!;

    /// <summary>1 for the upper edge, -1 for the lower.</summary>
    public int pos { get; set; } = 1;

    protected override void OnLateFrame()
    {
        if (camera == null || camera!.Area.Y == pixelY) return;
        pixelY = camera.Area.Y;
        float screen = line.Node.Parent!.Rect!.Size.Y;
        line.Node.Position = line.Node.Position with { Y = (screen * (0.5f - pixelY) + line.Size.Y / 2 - Overlap) * pos };
    }
}
