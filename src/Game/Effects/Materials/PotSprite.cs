using System.Numerics;

namespace GameClient;

/// <summary>One drawing or picture on a flat rectangle in the world, centered on its node and lying along its X and Y.</summary>
public sealed class PotSprite : SpriteShape, IHasColor, IHasOpacity
{
    public Vector2 Size = new(100);

    /// <summary>Whether the opacity of its color counts.</summary>
    public bool Transparent;

    public Color Color { get; set; } = Color.White;

    /// <summary>Its picture, which may be changed at any time.</summary>
    [NotASetting]
    public ImagePath Texture
    {
        get => Picture;
        set
        {
            Picture = value;
            Material = null;
            if (!IsWorking) return;
            OnDisable();
            OnEnable();
        }
    }

    [NotASetting]
    public float Opacity
    {
        get => Color.A;
        set
        {
            Color = Color.WithAlpha(value);
            Transparent = true;
        }
    }

    public override float Radius => (new Vector3(Size, 0) * Node.WorldScale).Length() / 2;

    protected override void Build(QuadWriter quads)
    {
        Vector3 Corner(float x, float y) => Node.ToWorld(new(x * Size.X / 2, y * Size.Y / 2, 0));
        quads.Mark = new((float)Sprite, 0.5f, 0.3f);
        quads.Quad(Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1), Transparent ? Color : Color.WithAlpha(1),
            InFrame(new(0, 0, 1, 1)));
    }
}

/// <summary>Fades the <see cref="PotSprite"/> on its node or below it.</summary>
public sealed class TweenPotSprite : TimedMotion
{
    public float from = 1, to = 1;

    /// <summary>Whether the sprite is switched off while nothing of it can be seen.</summary>
    public bool AutoDisableByAlpha = true;

    public PotSprite CachedPotSprite => field ??= Node.GetBelow<PotSprite>() ?? throw new InvalidOperationException("There is no sprite");

    [NotASetting]
    public float alpha
    {
        get => CachedPotSprite.Opacity;
        set
        {
            CachedPotSprite.Opacity = value;
            if (AutoDisableByAlpha) CachedPotSprite.Enabled = value > 0;
        }
    }

    /// <summary>Fades the sprite of a node from the opacity that it has to another.</summary>
    public static TweenPotSprite Begin(Node node, float duration, float alpha)
    {
        var tween = node.Get<TweenPotSprite>() ?? node.Add<TweenPotSprite>(static made => made.Start = MotionStart.Manual);
        tween.SetStartToCurrentValue();
        tween.to = alpha;
        tween.Seconds = duration;
        tween.Enabled = duration > 0;
        tween.Progress = 0;
        tween.PlayForward();
        if (duration <= 0) tween.Finish();
        return tween;
    }

    public void SetStartToCurrentValue() => from = alpha;

    public void SetEndToCurrentValue() => to = alpha;

    protected override void Apply(float way) => alpha = float.Lerp(from, to, way);
}
