using System.Numerics;

namespace Game;

/// <summary>While it is in force, the character is pushed along and goes nowhere by itself.</summary>
public abstract class BuffPush : BuffBase
{
    /// <summary>Its length counts: the character moves by this times the speed.</summary>
    public Vector3 direction { get; set; }
    public float speed { get; set; }

    protected bool Push(float time, float speed, Vector3 direction, int iconId)
    {
        if (!Start(time, iconId)) return false;
        character.characterBuff.ShowIcon(time, iconId);
        (this.speed, this.direction) = (speed, direction);
        return true;
    }
}

/// <summary>The character is thrown back; this comes before a sprint, and before a second throw.</summary>
public sealed class BuffRepel : BuffPush
{
    float v, gravity;

    public bool Fly { get; private set; }

    internal override bool WorksLate => true;

    /// <summary>Lets the next throw rise to a height, or not.</summary>
    public static void Init(CharacterCom holder, bool Fly, float height, float time)
    {
        var (repel, rise) = (holder.characterBuff.buffRepel, time / 2);
        if (!repel.isAffect) (repel.Fly, repel.v, repel.gravity) = (Fly && rise > 0, 2 * height / rise, -2 * height / (rise * rise));
    }

    public static void Repel(CharacterCom holder, float time, float speed, Vector3 dir, int iconId)
    {
        var repel = holder.characterBuff.buffRepel;
        if (repel.isAffect || !repel.Push(time, speed, dir, iconId)) return;
        holder.characterState.DoRepelEnd = repel.OnRepelLeave;
        holder.characterState.ProcessEvent(CharacterFSM.Event.Repel);
    }

    protected override void PostUpdateWhenAffect()
    {
        float flown = MathF.Min(timer, time - timer);
        if (Fly) character.characterRenderer.Lift(v * flown + gravity * 0.5f * flown * flown);
    }

    protected override void OnBuffStop()
    {
        base.OnBuffStop();
        if (Fly) character.characterRenderer.Lift(0);
        Fly = false;
        if (character.characterState.animator.ClipOf("repel") is null) OnRepelLeave(); // no clip will end
    }

    void OnRepelLeave() => character.characterState.ProcessEvent(CharacterFSM.Event.Repel_over);
}

/// <summary>The character dashes ahead, until its time is over or it has come to a wall.</summary>
public sealed class BuffSprint : BuffPush
{
    public Vector3 wallPos { get; private set; }

    internal override double NextTurn => Now;

    public static void Sprint(CharacterCom holder, float speed, Vector3 direction, Vector3 targetPos, float time, int iconId)
    {
        var sprint = holder.characterBuff.buffSprint;
        if (sprint.Push(MathF.Max(time, 0), speed, direction, iconId)) sprint.wallPos = targetPos;
    }

    protected override void UpdateWhenAffect()
    {
        if (Vector3.Distance(character.Position, wallPos) < 1) Stop();
    }
}
