namespace Shell;

/// <summary>
/// Stands the game upright in the middle of the window. Its width is always that of the design; a tall window makes it taller.
/// </summary>
[Needs(typeof(Canvas))]
public sealed class ScreenFit : Component
{
    public UiRect GameArea = null!;

    /// <summary>The greatest height; beyond it the backdrop shows above and below as well.</summary>
    public float Tall;

    protected override void OnEnable()
    {
        Node.Rect!.Resized += Resize;
        Resize();
    }

    protected override void OnDisable() => Node.Rect!.Resized -= Resize;

    void Resize() => GameArea.Size = new(Get<Canvas>()!.DesignSize.X, Math.Min(Node.Rect!.Size.Y, Tall));
}
