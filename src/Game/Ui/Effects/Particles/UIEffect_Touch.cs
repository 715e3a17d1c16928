namespace GameUI;

/// <summary>Answers each press on the interface with a few sparks, on devices that have power to spare.</summary>
public sealed class UIEffect_Touch : Component
{
    const int WeakScore = 60;

    /// <summary>What is moved to the pointer and played.</summary>
    public Effect particle = null!;

    bool isShow;

    protected override void OnStart() => isShow = DeviceLevel.Score > WeakScore;

    protected override void OnFrame()
    {
        var input = World.Get<Input>();
        if (!isShow || !input.WasPressed(PointerButton.Left) || !MainUICamera.instance.IfTouchUI()) return;
        particle.Node.Active = false;
        particle.Node.Position = new(Node.Rect!.FromScreen(input.PointerPosition), 0);
        particle.Node.Active = true;
    }

    // By now the frame has opened whatever it opens. Over a loading screen a spark would stand still while the scene is read.
    protected override void OnLateFrame()
    {
        if (LoadingBar.IsShowing) particle.Node.Active = false;
    }
}
