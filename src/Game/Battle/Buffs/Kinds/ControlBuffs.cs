using System.Numerics;

namespace Game;

/// <summary>The character can do nothing.</summary>
public sealed class BuffFaint : BuffBaseWithEffect
{
    public static void Faint(CharacterCom holder, float time, string effectObject, int iconId)
    {
        if (holder.characterBuff.buffFaint.Start(time, effectObject, iconId)) holder.characterState.ProcessEvent(CharacterFSM.Event.Faint);
    }

    public override void OnRemoveDebuff() => Stop();

    protected override void OnBuffStop()
    {
        base.OnBuffStop();
        if (!character.characterState.isHoldState) character.characterState.ProcessEvent(CharacterFSM.Event.Faint_over);
    }
}

/// <summary>While it is in force, the character is pushed along and goes nowhere by itself.</summary>
public abstract class BuffPush : BuffBase
{
    public Vector3 direction { get; set; }
    public float speed { get; set; }
}

/// <summary>The character is thrown back; this comes before a sprint.</summary>
public sealed class BuffRepel : BuffPush;

/// <summary>The character dashes ahead.</summary>
public sealed class BuffSprint : BuffPush;

/// <summary>The character has to attack whoever has taunted it, and takes no orders.</summary>
public sealed class BuffSarcasm : BuffBaseWithEffect
{
    public CharacterCom? source { get; private set; }

    public static void Sarcasm(CharacterCom holder, CharacterCom sarcasmSource, float time, string effectObject, int iconId)
    {
        var taunt = holder.characterBuff.buffSarcasm;
        if (taunt.Start(time, effectObject, iconId)) taunt.source = sarcasmSource;
    }

    public override void OnRemoveDebuff() => Stop();
}

/// <summary>Does nothing by itself: the skills that stun, throw or taunt ask whether it is in force.</summary>
public sealed class BuffImmunityControl : BuffBaseWithEffect
{
    public static void ImmunityControl(CharacterCom holder, float time, string effectObject, int iconId) =>
        holder.characterBuff.BuffImmunityControl.Start(time, effectObject, iconId);
}
