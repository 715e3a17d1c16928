using System.Numerics;
using static Game.CharacterFSM;

namespace Game;

// Where it stands to strike: each has a place of its own round its target, and those who strike from afar keep out of the throng.
public sealed partial class CharacterControl
{
    /// <summary>How far apart fighters stand.</summary>
    const float Room = 1.6f;

    /// <summary>Who reaches so far keeps at such a distance from enemies who fight with somebody else.</summary>
    const float Afar = 4, Distance = 3.4f;

    /// <summary>Nobody moves as long as this share of their room is left to them.</summary>
    const float Bearable = 0.9f;

    /// <summary>How near to its target it may stand, as a share of its reach.</summary>
    const float Nearest = 0.7f;

    /// <summary>From so far beyond its reach a runner heads for its place.</summary>
    const float FanOut = 4;

    /// <summary>How fast it steps aside while it strikes.</summary>
    const float SideSpeed = 1.8f;

    /// <summary>From its place: near enough, and so far that a leap or a blow must have taken it elsewhere.</summary>
    const float Arrived = 0.05f, CarriedOff = 3;

    // A step of 20 degrees round the target. As numbers, since processors differ in the last digit of a sine.
    const float StepSin = 0.34202014f, StepCos = 0.93969262f;
    const int StepsToTheBack = 9;

    /// <summary>Where others stand or will stand, and how far from there it keeps, noted once for all places that it tries.</summary>
    static readonly List<(Vector3 Place, float Room)> taken = [];

    /// <summary>Where it wants to stand, while it runs at its target or strikes it from elsewhere.</summary>
    Vector3? stance;

    /// <summary>At each blow: looks for a better place if others stand too near.</summary>
    public void TakeStance(CharacterCom target)
    {
        LeaveStance();
        if (IsBoss || agent.Speed <= 0) return;
        NoteTaken();
        if (!HasRoom(Position, Bearable)) stance = FindStance(target, 0);
    }

    void LeaveStance() => stance = null;

    void StepAside()
    {
        if (stance is not { } place || characterState.fsm.currentState() is not (State.Attack or State.Skill or State.Idle)) return;
        var way = (place - Position) with { Y = 0 };
        float left = way.Length();
        if (left is < Arrived or > CarriedOff) LeaveStance();
        else
        {
            agent.Move(way / left * MathF.Min(left, SideSpeed * Time.Delta));
            characterRenderer.TakeSteps(way / left);
        }
    }

    /// <summary>The nearest place from which it reaches a target and that isn't noted as taken, if there is one.</summary>
    /// <param name="early">How far before the place it may halt.</param>
    Vector3? FindStance(CharacterCom target, float early)
    {
        float reach = characterAttack.attackRadius + target.characterHealth.skinRadius - 2 * CharacterAttack.ReachMargin - early;
        var way = (Position - target.Position) with { Y = 0 };
        float distance = way.Length();
        if (distance < 0.01f) return null;
        way *= Math.Clamp(distance, reach * Nearest, reach) / distance;
        var left = way;
        var right = way;
        for (int step = 0; step <= StepsToTheBack; step++)
        {
            if (IsOpen(target, left)) return target.Position + left;
            if (step > 0 && IsOpen(target, right)) return target.Position + right;
            left = new(left.X * StepCos - left.Z * StepSin, 0, left.X * StepSin + left.Z * StepCos);
            right = new(right.X * StepCos + right.Z * StepSin, 0, right.Z * StepCos - right.X * StepSin);
        }
        return null;
    }

    bool IsOpen(CharacterCom target, Vector3 way) => HasRoom(target.Position + way, 1)
        && World.Get<Navigation>().IsFree(target.Position, target.Position + way, out _, agent.AreaMask);

    void NoteTaken()
    {
        taken.Clear();
        foreach (var other in new CharacterManager.Roster(~CharacterUnion.Union_0, withThings: false))
        {
            var control = other.characterControl;
            if (!other.IsAlive || Is(other) || control.move && control.stance == null) continue; // who only passes will be gone
            taken.Add((control.stance ?? other.Position, KeepsOff(other) ? Distance : Room));
        }
    }

    static bool HasRoom(Vector3 place, float share)
    {
        foreach (var (other, room) in taken)
        {
            float apart = room * share;
            if (Vector3.DistanceSquared(other with { Y = place.Y }, place) < apart * apart) return false;
        }
        return true;
    }

    bool KeepsOff(CharacterCom other) =>
        characterAttack.attackRadius >= Afar && this.IsEnemy(other) && other.characterAttack.attackTarget?.Is(this) != true;
}
