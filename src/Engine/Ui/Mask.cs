namespace Engine;

/// <summary>Shows and lets touch only what lies inside its node's rectangle.</summary>
public class Mask : UiGroup
{
    protected internal override void Apply(ref UiScope scope) => scope.Clip = scope.Clip.Cut(scope.Around(Node.Rect!.Bounds));
}
