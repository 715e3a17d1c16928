using static Game.CharacterFSM;

namespace Game;

// Its blows, one after the other. The clips say when one lands and when it is over.
public sealed partial class CharacterAttack
{
    const float HitPauseSeconds = 0.3f, HitPauseSpeed = 0.5f;

    float attackSpeedMul = 1, shiftTimer = float.PositiveInfinity, attackTime, hitPauseLeft;

    /// <summary>Sent at the beginning of each blow.</summary>
    public event Action? DoAttack;

    /// <summary>Its attack rate without buffs.</summary>
    public float originAttackSpeed { get; private set; }

    public float animationSpeed { get; private set; } = 1;

    /// <summary>The seconds from the last blow of a chain to the next chain, -1 for none, and how many have passed.</summary>
    public float AttackCd { get; private set; }
    public float AttackCdTimer { get; private set; }

    /// <summary>The place in the chain of the blow that lands next.</summary>
    public int nowAttackCounter { get; private set; }

    /// <summary>How many blows it has begun in this battle.</summary>
    public int BlowsBegun { get; private set; }

    /// <summary>Whether the present blow is the last of the chain.</summary>
    public bool LastAttack { get; private set; }

    bool IsAttacking => characterState.IsCurrentState(State.Attack);

    /// <param name="inbornRate">
    /// The rate before it grew, which decides whether it rests between chains: the first point of speed shouldn't be worth all those rests.
    /// </param>
    public void InitAttackRate(float targetAttackRate, float? inbornRate = null)
    {
        if ((inbornRate ?? targetAttackRate) > baseAttackRate || targetAttackRate <= 0) AttackCd = -1;
        else AttackCdTimer = AttackCd = 0.5f / targetAttackRate + (AttackSlots is [.., { animation: { } last }] ? last.Length : 0);
        originAttackSpeed = targetAttackRate;
        ChangeAttackSpeed(targetAttackRate);
    }

    /// <summary>Takes the rate that buffs have made.</summary>
    public void ChangeAttackSpeed(float targetAttackRate)
    {
        targetAttackRate = MathF.Max(targetAttackRate, 0);
        attackSpeedMul = originAttackSpeed > 0 ? targetAttackRate / originAttackSpeed : 0;
        animationSpeed = targetAttackRate / baseAttackRate;
        if (IsAttacking) characterState.animator.Speed = animationSpeed;
    }

    public void OnAttackStateEnter()
    {
        nowAttackCounter = 0;
        OnAttackStart();
    }

    public void OnAttackStart()
    {
        if (attackTarget == null || AttackSlots.Count == 0) return;
        var slot = AttackSlots[nowAttackCounter];
        var animator = characterState.animator;
        AttackCdTimer = 0;
        hitPauseLeft = 0;
        LastAttack = nowAttackCounter == AttackSlots.Count - 1;
        animator.SetBool("attack", true);
        animator.CrossFade(ClipNames.Attack(nowAttackCounter), CharacterState.ClipFade);
        animator.Speed = animationSpeed;
        if (slot.Shift && animationSpeed > 0)
        {
            shiftTimer = 0;
            attackTime = animator.Length / animationSpeed;
        }
        slot.Prepare(null);
        characterControl.TakeStance(attackTarget);
        BlowsBegun++;
        DoAttack?.Invoke();
    }

    /// <summary>Called by the clip when the blow lands.</summary>
    public void OnAttack()
    {
        if (!IsAttacking) return;
        var slot = AttackSlots[nowAttackCounter];
        NextAttack();
        hitPauseLeft = HitPauseSeconds;
        characterState.animator.Speed = animationSpeed * HitPauseSpeed;
        if (attackTarget != null && slot.IsPrepared) slot.Spawn(); // last, since it may end the fight
    }

    public void NextAttack() => nowAttackCounter = (nowAttackCounter + 1) % AttackSlots.Count;

    public void OnAttackEndManual()
    {
        if (!IsAttacking || attackTarget is not { IsAlive: true } aimed) return;
        if (!Reaches(aimed))
        {
            if (alwaysFinishAttack) ChaseOrGiveUp(aimed);
        }
        else if (!LastAttack || AttackCd < 0) OnAttackStart();
        else EndChain();
    }

    // It looks round at once: a frame lost after each chain would make slow screens fight more slowly.
    void EndChain()
    {
        characterState.ProcessEvent(Event.Enemy_miss);
        if (characterState.IsCurrentState(State.Idle) && AutoFindTarget) LookForTarget();
    }

    void EndHitPause()
    {
        if (hitPauseLeft <= 0) return;
        hitPauseLeft -= Time.Delta;
        if (hitPauseLeft > Time.Delta / 2) return;
        hitPauseLeft = 0;
        if (IsAttacking) characterState.animator.Speed = animationSpeed;
    }

    void Lunge()
    {
        if (shiftTimer >= attackTime) return;
        shiftTimer += Time.Delta;
        characterRenderer.Shift(-characterRenderer.HurtAnimCurve.Evaluate(MathF.Min(shiftTimer / attackTime, 1)));
    }
}
