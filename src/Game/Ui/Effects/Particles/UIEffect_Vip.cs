namespace GameUI;

/// <summary>Fits the sparkle round a player's picture to the size of that picture, each time that it appears.</summary>
public sealed class UIEffect_Vip : Component
{
    public Particles par = null!;

    /// <summary>The width of the picture for which the sparkle is made.</summary>
    public float iconWidth = 100;

    float initSize;

    protected override void OnCreate() => initSize = par.Node.Scale.X;

    protected override void OnEnable()
    {
        if (Node.GetAbove<CommonPlayerIcon>()?.Node.Rect is { } icon) par.Node.Scale = new(initSize * icon.Size.X / iconWidth);
    }
}
