using System.Numerics;

namespace Engine;

/// <summary>
/// A body that rays, overlap queries and trigger volumes find. It follows its node, whose layer tells who looks for it;
/// nothing is ever pushed by it.
/// </summary>
public abstract class Collider : Component
{
    int seenVersion = -1;

    /// <summary>Makes it a trigger volume: the <see cref="ITouching"/> components on its node hear what it touches.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Where its middle is, seen from its node.</summary>
    public Vector3 Center { get; set { field = value; Reshape(); } }

    /// <summary>The body it is a part of, if any.</summary>
    public PhysicsBody? Body => Node.GetAbove<PhysicsBody>();

    /// <summary>Whether both share a point now.</summary>
    public bool Touches(Collider other)
    {
        Follow();
        other.Follow();
        return HasShape && other.HasShape && Shape.Touch(Shape, other.Shape);
    }

    internal int Age;
    internal List<Collider>? Touching; // what a trigger volume has told of

    internal virtual bool HasShape => true;
    internal Shape Shape;
    internal Vector3 Middle, Reach;

    internal virtual bool Meets(Vector3 origin, Vector3 direction, float length, out float distance) =>
        Shape.Meets(origin, direction, length, out distance);

    /// <summary>Takes over its node's place; tells whether anything has changed.</summary>
    internal bool Follow()
    {
        ref readonly var place = ref Node.WorldMatrix;
        if (seenVersion == Node.WorldVersion) return false;
        seenVersion = Node.WorldVersion;
        Place(place);
        return true;
    }

    private protected abstract void Place(in Matrix4x4 place);

    private protected void Take(in Shape made)
    {
        Shape = made;
        Middle = made.Center;
        Reach = made.Reach;
    }

    private protected void Reshape() => seenVersion = -1;

    protected internal override void OnEnable() => World.Get<Physics>().Add(this);

    protected internal override void OnDisable() => World.Get<Physics>().Remove(this);
}

/// <summary>A ball.</summary>
public sealed class SphereCollider : Collider
{
    public float Radius { get; set { field = value; Reshape(); } } = 0.5f;

    private protected override void Place(in Matrix4x4 place) => Take(new(place, Center, Vector3.Zero, Radius));
}

/// <summary>A box along its node's axes.</summary>
public sealed class BoxCollider : Collider
{
    /// <summary>Its width, height and depth.</summary>
    public Vector3 Size { get; set { field = value; Reshape(); } } = Vector3.One;

    private protected override void Place(in Matrix4x4 place) => Take(new(place, Center, Vector3.Max(Size, new(1e-3f)), 0));
}

/// <summary>An upright cylinder with round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    /// <summary>Half its width.</summary>
    public float Radius { get; set { field = value; Reshape(); } } = 0.5f;

    /// <summary>Its whole height, round ends included.</summary>
    public float Height { get; set { field = value; Reshape(); } } = 2;

    private protected override void Place(in Matrix4x4 place) => Take(new(place, Center, new(0, Height, 0), Radius));
}

/// <summary>Joins all colliders on its node and below it into one body, whose parts don't touch each other.</summary>
public sealed class PhysicsBody : Component;
