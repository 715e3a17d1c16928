using System.Numerics;

namespace GameUI;

/// <summary>The gold counter of a battle, which jumps when gold comes in.</summary>
public sealed class CoinIcon : Component
{
    float timer;

    /// <summary>The newest one, and where it stands in the world.</summary>
    public static CoinIcon? ins { get; private set; }
    public static Vector3 pos { get; private set; }

    /// <summary>How long a jump takes, and its size on the way.</summary>
    public float time { get; set; } = 0.25f;
    public Curve scaleCurve { get; set; } = new(CurveStyle.Smooth, new(0, 1), new(0.35f, 1.3f), new(1, 1));

    public void Collect() => timer = 0;

    protected override void OnCreate() => (ins, timer) = (this, time);
    protected override void OnStart() => pos = Node.WorldPosition;
    protected override void OnDestroy() { if (ins == this) ins = null; }

    protected override void OnFrame()
    {
        if (timer >= time) return;
        timer += Time.Delta;
        Node.Scale = new(scaleCurve.Evaluate(Math.Min(timer / time, 1)));
    }
}

/// <summary>A part of a screen that shows an item.</summary>
public class CommonItem : BaseItem;
