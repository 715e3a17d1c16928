using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Where a node stands. X points right, Y up and Z forward; angles are in degrees.
/// Interface nodes use the same numbers, in units of their canvas.
/// </summary>
public sealed partial class Node
{
    Vector3 position, scale = Vector3.One;
    Quaternion rotation = Quaternion.Identity, worldRotation;
    int worldRotationVersion; // of the matrix with which it was reckoned
    Matrix4x4 world = Matrix4x4.Identity;
    bool moved = true; // a moved node has only moved nodes below it

    /// <summary>Its place relative to its parent.</summary>
    public Vector3 Position { get => position; set { position = value; MarkMoved(); } }

    /// <summary>Its turn relative to its parent.</summary>
    public Quaternion Rotation { get => rotation; set { rotation = value; MarkMoved(); } }

    /// <summary>Its size relative to its parent.</summary>
    public Vector3 Scale { get => scale; set { scale = value; MarkMoved(); } }

    /// <summary>Its turn in degrees about X, Y and Z; Z is applied first, then X, then Y.</summary>
    public Vector3 Angles { get => Turn.ToAngles(rotation); set => Rotation = Turn.FromAngles(value); }

    /// <summary>Sets place, turn and size at once, which costs less than one by one.</summary>
    public void SetPose(in Vector3 position, in Quaternion rotation, in Vector3 scale)
    {
        this.position = position;
        this.rotation = rotation;
        this.scale = scale;
        MarkMoved();
    }

    /// <summary>From its own space to the world's.</summary>
    public ref readonly Matrix4x4 WorldMatrix
    {
        get
        {
            if (moved)
            {
                world = Matrix4x4.CreateFromQuaternion(rotation);
                world.M11 *= scale.X; world.M12 *= scale.X; world.M13 *= scale.X;
                world.M21 *= scale.Y; world.M22 *= scale.Y; world.M23 *= scale.Y;
                world.M31 *= scale.Z; world.M32 *= scale.Z; world.M33 *= scale.Z;
                world.Translation = position;
                if (Parent is not null) world = Exact.Multiply(world, Parent.WorldMatrix);
                moved = false;
                WorldVersion++;
            }
            return ref world;
        }
    }

    /// <summary>Grows whenever <see cref="WorldMatrix"/> is computed anew.</summary>
    public int WorldVersion { get; private set; }

    /// <summary>Its place in the world.</summary>
    public Vector3 WorldPosition
    {
        get => WorldMatrix.Translation;
        set => Position = Parent is null ? value : Parent.ToLocal(value);
    }

    /// <summary>Its turn in the world.</summary>
    public Quaternion WorldRotation
    {
        get
        {
            if (Parent is null) return rotation;
            _ = WorldMatrix; // or its version might be old
            if (worldRotationVersion != WorldVersion)
            {
                worldRotation = Quaternion.Normalize(Parent.WorldRotation * rotation);
                worldRotationVersion = WorldVersion;
            }
            return worldRotation;
        }
        set => Rotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.WorldRotation) * value);
    }

    /// <summary>Its turn in the world in degrees about X, Y and Z.</summary>
    public Vector3 WorldAngles { get => Turn.ToAngles(WorldRotation); set => WorldRotation = Turn.FromAngles(value); }

    /// <summary>Its size in the world along its own axes.</summary>
    public Vector3 WorldScale => Parent is null ? scale : scale * Parent.WorldScale;

    /// <summary>The way it looks, in the world.</summary>
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, WorldRotation);

    /// <summary>Its right-hand side, in the world.</summary>
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, WorldRotation);

    /// <summary>Its upper side, in the world.</summary>
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, WorldRotation);

    /// <summary>Turns a point of its own space into one of the world.</summary>
    public Vector3 ToWorld(Vector3 point) => Exact.Transform(point, WorldMatrix);

    /// <summary>Turns a point of the world into one of its own space.</summary>
    public Vector3 ToLocal(Vector3 point)
    {
        ref readonly var matrix = ref WorldMatrix;
        if (matrix.IsIdentity) return point; // right below the scene, where most of what walks is
        return Exact.Invert(matrix, out var back) ? Exact.Transform(point, back) : Vector3.Zero;
    }

    /// <summary>Turns it to look at a point of the world.</summary>
    public void LookAt(Vector3 point) => LookAlong(point - WorldPosition);

    /// <summary>Turns it to look along a direction of the world; nothing happens for a direction without length.</summary>
    public void LookAlong(Vector3 direction)
    {
        if (direction.LengthSquared() > 1e-10f) WorldRotation = Turn.Looking(direction);
    }

    void MarkMoved()
    {
        if (moved) return;
        moved = true;
        foreach (var child in CollectionsMarshal.AsSpan(children)) child.MarkMoved();
    }

    void PlaceInWorld(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        WorldPosition = position;
        WorldRotation = rotation;
        var above = Parent!.WorldScale;
        Scale = new(Ratio(scale.X, above.X), Ratio(scale.Y, above.Y), Ratio(scale.Z, above.Z));
    }

    static float Ratio(float a, float b) => b == 0 ? 0 : a / b;
}
