namespace Game;

/// <summary>While it is on, the camera on its node shows how often each pixel is drawn: the brighter, the dearer.</summary>
[Needs(typeof(Camera))]
public sealed class MoxShowOverdraw : Component
{
    /// <summary>Whether what is hidden behind nearer things counts too.</summary>
    public bool fullOverdraw;

    protected override void OnFrame() => Get<Camera>()!.Overdraw = fullOverdraw ? Overdraw.All : Overdraw.Unhidden;
    protected override void OnDisable() => Get<Camera>()?.Overdraw = Overdraw.Off;
}
