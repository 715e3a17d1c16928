using Engine;

namespace OrvPlugin.Common;

/// <summary>Base of a component of which one is in charge at a time; the newest one is.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    /// <summary>The one in charge, or null.</summary>
    public static T? Ins { get => field.OrNull(); private set; }

    protected override void OnCreate() => Ins = (T)this;

    protected override void OnDestroy()
    {
        if (Ins == this) Ins = null;
    }
}
