namespace GameUI;

/// <summary>Tells on the main screen that the avatar finds its way by itself.</summary>
public sealed class AutoPathingTip : Component
{
    public Node tip = null!;

    protected override void OnLateFrame() => tip.Active = Client.IsInited && Client.Scene.AutoPathing;
}
