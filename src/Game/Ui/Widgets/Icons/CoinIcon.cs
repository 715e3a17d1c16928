using System.Numerics;

namespace GameUI;

/// <summary>The picture beside a counter of a battle, to which things fly; it jumps when they come in.</summary>
public abstract class CounterIcon<T> : Singleton<T> where T : CounterIcon<T>
{
    float timer = float.PositiveInfinity;

    /// <summary>The newest one, unless its counter is off, and where it stands on the screen.</summary>
    public static T? ins => Ins is { IsWorking: true } icon ? icon : null;
    public static Vector2? pos => ins?.Node.Rect!.ToScreen(default);

    /// <summary>How long a jump takes, and its size on the way.</summary>
    public float time { get; set; } = 0.25f;
    public Curve scaleCurve { get; set; } = new(CurveStyle.Smooth, new(0, 1), new(0.35f, 1.3f), new(1, 1));

    public void Collect() => timer = 0;

    protected override void OnFrame()
    {
        if (timer >= time) return;
        timer += Time.Delta;
        Node.Scale = new(scaleCurve.Evaluate(Math.Min(timer / time, 1)));
    }
}

public sealed class CoinIcon : CounterIcon<CoinIcon>;
public sealed class PackageIcon : CounterIcon<PackageIcon>;

/// <summary>A part of a screen that shows an item.</summary>
public class CommonItem : BaseItem;
