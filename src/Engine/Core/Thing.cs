namespace Engine;

/// <summary>
/// What lives in a world and can be destroyed: nodes and components. Once destroyed, it equals null wherever it is
/// still referenced: write <c>target == null</c>, not <c>target is null</c>. What a static remembers is
/// handed out with <see cref="ThingExt.OrNull"/>.
/// </summary>
public abstract class Thing
{
    /// <summary>Whether it has been destroyed.</summary>
    public bool IsDestroyed { get; private protected set; }

    public static bool operator ==(Thing? a, Thing? b) =>
        ReferenceEquals(a, b) || (a is null || a.IsDestroyed) && (b is null || b.IsDestroyed);

    public static bool operator !=(Thing? a, Thing? b) => !(a == b);

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}

public static class ThingExt
{
    /// <summary>Null once it was destroyed, which <c>?.</c>, <c>??</c> and patterns notice as well.</summary>
    public static T? OrNull<T>(this T? remembered) where T : Thing => remembered == null ? null : remembered;
}
