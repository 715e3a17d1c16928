using Engine;

namespace OrvPlugin.Common;

/// <summary>Base of a component of which one is in charge at a time; the newest one is.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    static T? ins;

    /// <summary>The one in charge, or null.</summary>
    public static T? Ins => ins == null ? null : ins;

    protected override void OnCreate() => ins = (T)this;

    protected override void OnDestroy()
    {
        if (ReferenceEquals(ins, this)) ins = null;
    }
}
