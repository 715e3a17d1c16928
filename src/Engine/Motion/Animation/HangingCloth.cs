using System.Numerics;

namespace Engine;

/// <summary>
/// A bag of cloth below a limb, such as a wide sleeve: it hangs down however the limb is held, and trails behind when that is swung.
/// The limb points to its own -Y; the cloth falls along its own -Y and is broad along the limb.
/// </summary>
public sealed class HangingCloth : Component
{
    const float Drag = 0.16f, GreatestPull = 1.4f, Leap = 40; // at more units a second, the figure was set down elsewhere
    const float Follow = 0.07f; // seconds
    const float Least = 0.7f; // the cosine of how near it comes to the limb, so that it neither hides the hand nor the elbow

    Vector3 place, fall, swing;
    bool hangs;

    protected internal override void OnEnable() => hangs = false;

    protected internal override void OnLateFrame()
    {
        ref readonly var limb = ref Node.Parent!.WorldMatrix;
        float seconds = Time.Delta;
        var pull = -Vector3.UnitY;
        if (hangs && seconds > 0)
        {
            var speed = (limb.Translation - place) / seconds;
            if (speed.LengthSquared() < Leap * Leap) pull -= Shorten(speed * Drag, GreatestPull);
        }
        place = limb.Translation;
        pull = Vector3.Normalize(pull);
        fall = hangs ? Damp.Vector(fall, pull, ref swing, Follow, seconds) : pull;
        hangs = true;
        Node.Rotation = Along(new(Vector3.Dot(fall, Axis(limb, 0)), Vector3.Dot(fall, Axis(limb, 1)), Vector3.Dot(fall, Axis(limb, 2))));
    }

    /// <summary>The turn with which it falls in a direction of the limb's own space, as far as the limb lets it.</summary>
    static Quaternion Along(Vector3 fall)
    {
        // Where the limb itself hangs, the cloth lies behind it.
        var aside = Vector3.Normalize(new Vector3(fall.X, 0, fall.Z - 0.15f));
        float down = Math.Clamp(fall.Y / MathF.Max(fall.Length(), 1e-3f), -Least, Least);
        var up = -(aside * MathF.Sqrt(1 - down * down) + Vector3.UnitY * down);
        var along = Vector3.Normalize(-Vector3.UnitY + up * up.Y);
        var side = Vector3.Cross(up, along);
        return Quaternion.CreateFromRotationMatrix(new(
            side.X, side.Y, side.Z, 0,
            up.X, up.Y, up.Z, 0,
            along.X, along.Y, along.Z, 0,
            0, 0, 0, 1));
    }

    static Vector3 Axis(in Matrix4x4 limb, int row) => Vector3.Normalize(new(limb[row, 0], limb[row, 1], limb[row, 2]));

    static Vector3 Shorten(Vector3 way, float length) => way.LengthSquared() > length * length ? Vector3.Normalize(way) * length : way;
}
