using System.Numerics;

namespace Game;

// The steps of who moves aside while it strikes: the clips of blows stand still.
public sealed partial class CharacterRenderer
{
    const float Swing = 0.42f, Raised = 0.07f, StepSeconds = 0.26f, BeginSeconds = 0.1f;

    /// <summary>The legs that go together, and those that follow them.</summary>
    static readonly string[] firstLegs = ["LegL", "ForelegL", "HindlegR"], otherLegs = ["LegR", "ForelegR", "HindlegL"];

    Node[]? first, others;
    Vector3 stepWay;
    bool isStepping;
    float strength; // from 0 to 1: the steps begin and end softly
    float steps; // how many since they began

    /// <summary>Lets the feet follow in this frame, in which the character moves along a way.</summary>
    public void TakeSteps(Vector3 way)
    {
        stepWay = way;
        isStepping = true;
    }

    // The clip has put all parts in their places anew.
    protected override void OnLateFrame()
    {
        strength = Math.Clamp(strength + (isStepping ? Time.Delta : -Time.Delta) / BeginSeconds, 0, 1);
        isStepping = false;
        steps = strength == 0 ? 0 : steps + Time.Delta / StepSeconds;
        if (strength == 0 || !IsAlive) return;
        var (swing, height) = MathF.SinCos(steps * MathF.PI);
        Put(first ??= Legs(firstLegs), swing, height);
        Put(others ??= Legs(otherLegs), -swing, -height);
    }

    Node[] Legs(string[] names) => [.. names.Select(BodyScale.Find).OfType<Node>()];

    void Put(Node[] legs, float swing, float height)
    {
        foreach (var leg in legs)
        {
            var way = Vector3.Transform(stepWay, Quaternion.Conjugate(leg.Parent!.WorldRotation));
            var axis = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
            leg.Rotation = Quaternion.CreateFromAxisAngle(axis, swing * Swing * strength) * leg.Rotation;
            leg.Position += new Vector3(0, MathF.Max(0, height) * Raised * strength, 0);
        }
    }
}
