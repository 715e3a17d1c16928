using System.Numerics;

namespace Game;

/// <summary>
/// What one sees of a gate. It keeps nobody out: the gate's ground does (<see cref="DoorNavMeshLayer"/>). It fades while it hides the hero
/// whom the player steers.
/// </summary>
public class Door : Component
{
    /// <summary>The room of what closes a gate, such as flowers that hang over on both sides.</summary>
    static readonly Vector3 Opening = new(2.2f, 3, 6.4f);

    [NotASetting] public bool Opened { get; set; }

    public virtual void Open(bool immediately) => Opened = true;
    public virtual void Close() => Opened = false;

    protected override void OnStart()
    {
        // Its parts fade, and not itself, since some doors fade to open.
        RendererMatPair[] parts = [.. Node.Children.Select(static part => new RendererMatPair { Renderer = Skin.Of(part) })];
        var screen = new Node("Screen", Node) { Position = Vector3.UnitY * (Opening.Y / 2), Layer = (int)GameLayer.throughWall };
        screen.Add<BoxCollider>(static box => box.Size = Opening);
        screen.Add<SeeThrough>(fading => fading.RendererMatPairs = parts);
    }
}

/// <summary>A door that fades away.</summary>
public sealed class Door_Air : Door
{
    /// <summary>The share of its way that it makes in a fiftieth of a second.</summary>
    const float Fade = 0.1f;

    Skin skin = null!;
    float originAlpha, targetAlpha;

    public override void Open(bool immediately)
    {
        base.Open(immediately);
        targetAlpha = 0;
        if (immediately) Show(0);
    }

    public override void Close()
    {
        base.Close();
        targetAlpha = originAlpha;
    }

    protected override void OnCreate() => originAlpha = targetAlpha = (skin = Skin.Of(Node)).Opacity;

    protected override void OnFrame()
    {
        if (skin.Opacity == targetAlpha) return;
        float left = (skin.Opacity - targetAlpha) * MathF.Pow(1 - Fade, Time.Delta * 50);
        Show(MathF.Abs(left) < 0.01f ? targetAlpha : targetAlpha + left);
    }

    void Show(float alpha)
    {
        skin.Opacity = alpha;
        skin.Visible = alpha > 0;
    }
}

/// <summary>A door that sinks or rises.</summary>
public sealed class Door_Fence : Door
{
    /// <summary>How much higher it is than where it set out, over the share of its time.</summary>
    public Curve openYCurve = Curve.Parse("0,0 1,-3"), closeYCurve = Curve.Parse("0,0 1,3");

    public float time = 0.6f;

    Curve? current;
    float timer, originPosY;

    public override void Open(bool immediately)
    {
        base.Open(immediately);
        Play(openYCurve);
    }

    public override void Close()
    {
        base.Close();
        Play(closeYCurve);
    }

    protected override void OnFrame()
    {
        if (current is null) return;
        timer += Time.Delta;
        MoveTo(Math.Min(timer / time, 1));
        if (timer >= time) current = null;
    }

    // A way that isn't finished is finished first, or the fence would creep off.
    void Play(Curve way)
    {
        if (current is not null) MoveTo(1);
        current = way;
        timer = 0;
        originPosY = Node.Position.Y;
    }

    void MoveTo(float share) => Node.Position = Node.Position with { Y = originPosY + current!.Evaluate(share) };
}
