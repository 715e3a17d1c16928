using System.Numerics;
using static Game.CharacterFSM;

namespace Game;

// Whom it attacks: who taunts it, else whom the player has pointed at, else whom it hates most, else who is near.
public sealed partial class CharacterAttack
{
    const float SightLength = 100;

    CharacterCom? target, lastAttackTarget;
    float alertLeft = -1;

    /// <summary>Sent whenever it has chosen somebody while standing about.</summary>
    public event Action<CharacterCom>? doFindTarget;

    public CharacterCom? attackTarget => target.OrNull();

    /// <summary>Whom the player has pointed at.</summary>
    [NotASetting] public CharacterCom? ForceAttackTarget { get; set; }

    /// <summary>Whom it went for last, or else the nearest enemy.</summary>
    public CharacterCom? LastAttackTarget => lastAttackTarget != null ? lastAttackTarget : CharacterManager.FindNearstEneny(this);

    /// <summary>How far it looks for enemies now.</summary>
    public float PresentAlertRadius => alertLeft >= 0 ? extraHurtAlertRadius : alertRadius;

    CharacterCom? Ordered => ForceAttackTarget is { IsAlive: true } target ? target : null;
    CharacterCom? Preferred => Hatred.Taunter ?? Ordered ?? Hatred.GetMaxHatredCharacter();

    public void AttackTarget(CharacterCom? target)
    {
        if (target != null) this.target = lastAttackTarget = target;
    }

    public void StopAttack() => target = null;

    /// <summary>Lets it look far for a moment.</summary>
    public void ExtraHurtAlert() => alertLeft = extraAlertTime;

    public bool Reaches(CharacterCom other, float further = 0) =>
        DistanceTo(other) <= attackRadius + other.characterHealth.skinRadius + extraAttackDistance + further;

    public bool IsAlreadyReachAttackRange() => attackTarget is { } aimed && Reaches(aimed, -ReachMargin)
        && !characterControl.IsBlocked(aimed.Position - Position, SightLength);

    /// <param name="time">The share of the turn that it makes in a sixtieth of a second.</param>
    public void SmoothLookAt(Node target, float time = 0.5f)
    {
        var way = (target.WorldPosition - Position) with { Y = 0 };
        if (way.LengthSquared() < 1e-6f) return;
        Node.WorldRotation = Quaternion.Slerp(Node.WorldRotation, Turn.Looking(way), 1 - Time.Left(1 - time, Time.Delta));
    }

    void LookForTarget()
    {
        if ((Ordered ?? attackTarget ?? NearestInSight()) is not { } candidate) return;
        var chosen = Preferred ?? candidate;
        AttackTarget(chosen);
        if (Reaches(chosen)) characterState.ProcessEvent(Event.Find_enemy);
        else if (characterControl.CanMove(chosen.Position)) characterState.RunTo(chosen.Position);
        else return;
        doFindTarget?.Invoke(chosen);
    }

    CharacterCom? NearestInSight()
    {
        CharacterCom? nearest = null;
        float least = float.PositiveInfinity;
        foreach (var enemy in CharacterManager.EnemiesOf(this))
        {
            if (!CharacterManager.Touches(enemy, Position, PresentAlertRadius)) continue;
            float distance = DistanceTo(enemy);
            if (distance < least)
            {
                nearest = enemy;
                least = distance;
            }
        }
        return nearest;
    }

    void KeepAttacking()
    {
        if (attackTarget == null)
        {
            characterState.ProcessEvent(Event.Enemy_miss);
            return;
        }
        var aimed = Preferred ?? attackTarget;
        AttackTarget(aimed);
        SmoothLookAt(aimed.Node);
        if (LastAttack && AttackCd > 0 && AttackCdTimer >= AttackCd)
        {
            LastAttack = false;
            OnAttackStart();
        }
        if (!alwaysFinishAttack && !Reaches(aimed)) ChaseOrGiveUp(aimed);
    }

    void ChaseOrGiveUp(CharacterCom fled)
    {
        if (lockTarget)
        {
            characterState.RunTo(fled.Position);
            return;
        }
        StopAttack();
        characterState.ProcessEvent(Event.Enemy_miss);
    }
}
