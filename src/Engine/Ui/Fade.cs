namespace Engine;

/// <summary>Fades everything below its node together, and can take it from the pointer.</summary>
public sealed class Fade : UiGroup, IHasOpacity
{
    const float GreyShade = 0.55f; // dark instead of see-through, or scenery would run across it

    /// <summary>How much is seen, from 0 to 1.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Whether the pointer can hit anything below.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>Whether all is shown in shades of grey, and so dull that nothing on it shines.</summary>
    public bool Grey { get; set; }

    /// <summary>Whether it takes no notice of the fades above it.</summary>
    public bool Alone { get; set; }

    protected internal override void Apply(ref UiScope scope)
    {
        if (Alone)
        {
            scope.Opacity = 1;
            scope.Touchable = true;
        }
        scope.Opacity *= Opacity;
        scope.Touchable &= Touchable;
        if (Grey && !scope.Grey) scope.Shade *= GreyShade;
        scope.Grey |= Grey;
    }
}
