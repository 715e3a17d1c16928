using System.Numerics;

namespace Game;

// Where the figure is drawn, while the character stands where the battle has it.
public sealed partial class CharacterRenderer
{
    const float AsideSeconds = 0.18f, FarthestAside = 0.4f, FallSpeed = 12;

    Vector3 steppedAside;
    float aside, asideSpeed;
    bool isAside, isFalling;

    /// <summary>How far beside the character its figure is drawn.</summary>
    public Vector3 Aside { get; private set; }

    /// <summary>Where to show what happens at a place of the character, so that it is seen at its figure.</summary>
    public Vector3 Seen(Vector3 place) => place + Aside;

    /// <summary>Puts the figure so far ahead of where the character stands.</summary>
    public void Shift(float forward) => BodyScale.SetLocalPositionZ(OriginBodyPos.Z + forward);

    /// <summary>Puts it so high above the ground, on which the character stays.</summary>
    public void Lift(float height)
    {
        BodyScale.Position = BodyScale.Position with { Y = OriginBodyPos.Y + height };
        isFalling = false;
    }

    /// <summary>Lets it fall to the ground from where it is.</summary>
    public void Drop() => isFalling = true;

    /// <summary>Lets the figure move towards a place so far along a way, though never more than a step.</summary>
    public void StepAside(Vector3 way, float distance)
    {
        float wanted = Math.Clamp(distance, -FarthestAside, FarthestAside);
        aside = wanted == 0 && MathF.Abs(aside) < 0.001f ? 0 : Damp.Number(aside, wanted, ref asideSpeed, AsideSeconds, Time.Delta);
        Aside = way * aside;
        StayAside();
    }

    /// <summary>Puts it where it was drawn last.</summary>
    public void StayAside()
    {
        StepBack();
        if (aside == 0 && !isAside) return;
        isAside = aside != 0;
        if (isAside) steppedAside = Vector3.Transform(Aside / Node.Scale.X, Quaternion.Conjugate(Node.WorldRotation));
        BodyScale.Position += steppedAside;
        characterHealth.enemySelectedTrigger.Node.Position = steppedAside; // there the pointer finds it also in the next frame
    }

    /// <summary>Puts it back where the character stands.</summary>
    public void StepBack()
    {
        if (steppedAside != default) BodyScale.Position -= steppedAside;
        steppedAside = default;
    }

    void Fall()
    {
        float height = MathF.Max(BodyScale.Position.Y - OriginBodyPos.Y - FallSpeed * Time.Delta, 0);
        Lift(height);
        isFalling = height > 0;
    }
}
