using System.Numerics;

namespace Game;

// How it sees the avatar, which stays below what the interface unfolds at the top.
public sealed partial class MainMenuGameCamera
{
    const float TopOfNames = 0.32f; // over a rider who wears a title, as a share of the picture's height
    const float LoweringSeconds = 0.35f;

    float lowered, loweringSpeed;

    /// <summary>Where it is from the avatar, and how it is turned.</summary>
    public Vector3 PosOffset, RotOffset;

    /// <summary>How much of the picture is covered from its top, as a share of its height.</summary>
    [NotASetting] public float Covered { get; set; }

    protected override void OnLateFrame()
    {
        if (Target is not { } avatar || Get<Animator>() is { Enabled: true }) return;
        lowered = Damp.Number(lowered, MathF.Max(Covered - TopOfNames, 0), ref loweringSpeed, LoweringSeconds, Time.Delta);
        Node.WorldAngles = RotOffset;
        float seenHeight = 2 * -Vector3.Dot(PosOffset, Node.Forward) * MathF.Tan(Camera.FieldOfView * MathF.PI / 360);
        Node.WorldPosition = avatar.Position + PosOffset + lowered * seenHeight * Node.Up;
    }
}
