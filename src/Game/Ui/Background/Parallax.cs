namespace GameUI;

/// <summary>A layer of a background, and how far it moves beside the others.</summary>
[TemplateRecord]
public sealed class ParallaxLayerDef
{
    public ParallaxLayer Layer = null!;
    public float Speed = 1;
}

/// <summary>The top of one layer of a background that can be dragged.</summary>
public sealed class ParallaxLayer : Component
{
    /// <summary>Set by what moves the background.</summary>
    [NotASetting] public ParallaxLayerDef? Def;

    /// <summary>Places it for a view that stands somewhere, from 0 to 1, between the background's bounds.</summary>
    public void SetPosition(float left, float right, float down, float top, float positionX, float positionY, float speed) =>
        Node.Position = Node.Position with { X = Shift(left, right, positionX, speed), Y = Shift(down, top, positionY, speed) };

    public void SetPosition(float left, float right, float position, float speed) =>
        Node.SetLocalPositionX(Shift(left, right, position, speed));

    static float Shift(float from, float to, float position, float speed) => -float.Lerp(from, to, Math.Clamp(position, 0, 1)) * speed;
}
