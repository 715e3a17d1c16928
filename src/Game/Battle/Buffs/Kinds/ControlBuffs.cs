using static Game.CharacterFSM;

namespace Game;

/// <summary>The character can do nothing.</summary>
public sealed class BuffFaint : BuffBaseWithEffect
{
    public static void Faint(CharacterCom holder, float time, string effectObject, int iconId)
    {
        if (holder.characterBuff.buffFaint.Start(time, effectObject, iconId)) holder.characterState.ProcessEvent(Event.Faint);
    }

    public override void OnRemoveDebuff() => Stop();

    protected override void OnBuffStop()
    {
        base.OnBuffStop();
        if (!character.characterState.isHoldState) character.characterState.ProcessEvent(Event.Faint_over);
    }
}

/// <summary>
/// The character reels from a blow. That never costs it an attack: it ends when the next is ready, and can't stop that one.
/// </summary>
public sealed class BuffStun : BuffBaseWithEffect
{
    public bool Immunity { get; private set; }
    public float ImmunityTimer { get; private set; }

    CharacterAttack Attack => field ??= character.characterAttack;

    float TimeOfNextBlow =>
        Attack.AttackSlots.ElementAtOrDefault(Attack.nowAttackCounter)?.animation?.Events is [var first, ..] ? first.Time : 0;

    public static void Stun(CharacterCom holder, float time, string effectObject, int iconId)
    {
        var stun = holder.characterBuff.BuffStun;
        if (stun.Immunity || holder.characterState.IsCurrentState(State.Repel)) return;
        stun.Stop();
        if (stun.Start(time, effectObject, iconId)) holder.characterState.ProcessEvent(Event.Stun);
    }

    public override void OnRemoveDebuff() => Stop();

    /// <summary>Runs in each frame, whether it is in force or not.</summary>
    internal void Watch()
    {
        if (Attack.AttackCd <= 0 || Attack.AttackCdTimer < Attack.AttackCd)
        {
            if (Immunity) Immunity = (ImmunityTimer += character.Time.Delta) < TimeOfNextBlow;
            return;
        }
        if (isAffect) Stop();
        if (Attack.attackTarget is { IsAlive: true } target && Attack.Reaches(target))
            character.characterState.ProcessEvent(Event.Find_enemy);
        Immunity = true;
        ImmunityTimer = 0;
    }

    protected override void OnBuffStop()
    {
        base.OnBuffStop();
        character.characterState.ProcessEvent(Event.Stun_over);
    }
}

/// <summary>The character has to attack whoever has taunted it, and takes no orders while that one lives.</summary>
public sealed class BuffSarcasm : BuffBaseWithEffect
{
    public CharacterCom? source { get; private set; }

    public static void Sarcasm(CharacterCom holder, CharacterCom sarcasmSource, float time, string effectObject, int iconId)
    {
        var taunt = holder.characterBuff.buffSarcasm;
        if (!taunt.Start(time, effectObject, iconId)) return;
        taunt.LeaveSource();
        taunt.source = sarcasmSource;
        sarcasmSource.characterHealth.doDeath += taunt.OnSourceDead;
    }

    public override void OnRemoveDebuff() => Stop();

    protected override void OnBuffStop()
    {
        base.OnBuffStop();
        LeaveSource();
    }

    void LeaveSource()
    {
        source?.characterHealth.doDeath -= OnSourceDead;
        source = null;
    }

    void OnSourceDead(CharacterCom? murderer) => Stop();
}

/// <summary>Does nothing by itself: the skills that stun, throw or taunt ask whether it is in force.</summary>
public sealed class BuffImmunityControl : BuffBaseWithEffect
{
    public static void ImmunityControl(CharacterCom holder, float time, string effectObject, int iconId) =>
        holder.characterBuff.BuffImmunityControl.Start(time, effectObject, iconId);
}
