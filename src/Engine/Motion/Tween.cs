using System.Numerics;

namespace Engine;

/// <summary>
/// A change that runs by itself: <c>node.MoveTo(place, 0.3f).Ease(Easing.OutBack).Then(Close)</c>.
/// It ends with its owner, and when a newer tween takes over the same value.
/// </summary>
public class Tween
{
    internal enum Kind { Nothing, Number, Position, Turn, Scale, Place, Size, Color, Opacity, Fill }

    internal readonly Thing Owner;
    internal readonly Kind Changes;
    internal readonly object Target;
    readonly float seconds;
    Vector4 from, to;
    Easing easing = Easing.OutQuad;
    Action? finished;
    float delay, waited, elapsed;
    int passes = 1, pass;
    bool backAndForth, begun;

    internal Tween(Thing owner, Kind changes, object target, Vector4 to, float seconds)
    {
        Owner = owner;
        Changes = changes;
        Target = target;
        this.to = to;
        this.seconds = seconds;
    }

    /// <summary>Hands a number to a callback, frame by frame, on its way from one value to another.</summary>
    public static Tween Number(Component owner, float from, float to, float seconds, Action<float> set) =>
        Tweens.Start(new(owner, Kind.Number, set, new(to), seconds) { from = new(from) });

    /// <summary>Starts an empty sequence, to which steps are added.</summary>
    public static Sequence Sequence(Component owner) => (Sequence)Tweens.Start(new Sequence(owner));

    /// <summary>Whether it is over, or was stopped.</summary>
    public bool IsDone { get; private protected set; }

    /// <summary>Holds it where it is for as long as this is set.</summary>
    public bool Paused { get; set; }

    internal bool UsesRealTime { get; private set; }

    /// <summary>Sets how it moves; without it, it arrives gently.</summary>
    public Tween Ease(Easing easing) { this.easing = easing; return this; }

    /// <summary>Lets it wait first. Where it starts from is read after the wait.</summary>
    public Tween Delay(float seconds) { delay = seconds; return this; }

    /// <summary>Repeats it some times, or for ever.</summary>
    public Tween Loop(int times = int.MaxValue) { passes = times; return this; }

    /// <summary>Lets every other pass run back, so that a single run goes there and back.</summary>
    public Tween BackAndForth() { backAndForth = true; passes = Math.Max(passes, 2); return this; }

    /// <summary>Lets it run on real time, also while the game is slowed or stopped.</summary>
    public Tween RealTime() { UsesRealTime = true; return this; }

    /// <summary>Has something called when it is over, but not when it is killed.</summary>
    public Tween Then(Action finished) { this.finished += finished; return this; }

    /// <summary>Stops it where it is.</summary>
    public void Kill() => IsDone = true;

    /// <summary>Jumps to its end.</summary>
    public void Complete()
    {
        if (IsDone) return;
        if (!begun) Begin();
        JumpToEnd();
        if (!IsDone) End();
    }

    /// <summary>Lets time pass. Gives the time left over once it is done, and less than 0 while it runs.</summary>
    internal float Advance(float time)
    {
        waited += time;
        if (waited < delay) return -1;
        if (!begun)
        {
            time = waited - delay;
            Begin();
        }
        while (true)
        {
            float rest = RunPass(time);
            if (rest < 0 || IsDone) return rest; // what it calls may kill it
            bool endless = rest >= time; // a pass that takes no time can't be repeated
            if (++pass >= passes || endless)
            {
                End();
                return rest;
            }
            time = rest;
        }
    }

    /// <summary>Makes it ready to run again from where its target is by then.</summary>
    internal void Rewind()
    {
        waited = 0;
        elapsed = 0;
        pass = 0;
        begun = false;
        IsDone = false;
    }

    private protected virtual float RunPass(float time)
    {
        elapsed += time;
        if (elapsed < seconds)
        {
            Show(IsBackPass ? 1 - elapsed / seconds : elapsed / seconds);
            return -1;
        }
        float rest = elapsed - seconds;
        elapsed = 0;
        Show(IsBackPass ? 0 : 1);
        return rest;
    }

    private protected virtual void JumpToEnd() => Show(backAndForth && passes % 2 == 0 ? 0 : 1);

    bool IsBackPass => backAndForth && pass % 2 == 1;

    void Begin()
    {
        begun = true;
        Tweens.Displace(this);
        if (Changes != Kind.Number) from = Read();
    }

    void End()
    {
        IsDone = true;
        finished?.Invoke();
    }

    void Show(float t)
    {
        t = easing.At(t);
        if (Changes == Kind.Turn) ((Node)Target).Rotation = Quaternion.Slerp(from.AsQuaternion(), to.AsQuaternion(), t);
        else Write(from + (to - from) * t);
    }

    Vector4 Read() => Changes switch
    {
        Kind.Position => ((Node)Target).Position.AsVector4(),
        Kind.Turn => ((Node)Target).Rotation.AsVector4(),
        Kind.Scale => ((Node)Target).Scale.AsVector4(),
        Kind.Place => ((UiRect)Target).AnchoredPosition.AsVector4(),
        Kind.Size => ((UiRect)Target).Size.AsVector4(),
        Kind.Color => ((IHasColor)Target).Color.Parts,
        Kind.Opacity => new(((IHasOpacity)Target).Opacity),
        Kind.Fill => new(((IHasFill)Target).Fill),
        _ => default,
    };

    void Write(Vector4 value)
    {
        switch (Changes)
        {
            case Kind.Number: ((Action<float>)Target)(value.X); break;
            case Kind.Position: ((Node)Target).Position = value.AsVector3(); break;
            case Kind.Scale: ((Node)Target).Scale = value.AsVector3(); break;
            case Kind.Place: ((UiRect)Target).AnchoredPosition = value.AsVector2(); break;
            case Kind.Size: ((UiRect)Target).Size = value.AsVector2(); break;
            case Kind.Color: ((IHasColor)Target).Color = new(value); break;
            case Kind.Opacity: ((IHasOpacity)Target).Opacity = value.X; break;
            case Kind.Fill: ((IHasFill)Target).Fill = value.X; break;
        }
    }
}
