using System.Numerics;

namespace Game;

/// <summary>While it is in force, the character is pushed along and goes nowhere by itself.</summary>
public abstract class BuffPush : BuffBase
{
    /// <summary>Its length counts: the character moves by this times the speed.</summary>
    public Vector3 direction { get; set; }
    public float speed { get; set; }

    float pushed; // for how many of its seconds

    internal override double NextTurn => Now;

    protected bool Push(float time, float speed, Vector3 direction, int iconId)
    {
        if (!Start(time, iconId)) return false;
        character.characterBuff.ShowIcon(time, iconId);
        this.speed = speed;
        this.direction = direction;
        pushed = timer;
        return true;
    }

    // By its own time and not by the frames', or the last one's part of the way would be lacking.
    protected override void UpdateWhenAffect()
    {
        float now = time < 0 ? timer : MathF.Min(timer, time);
        Go(direction * speed * (now - pushed));
        pushed = now;
    }

    protected virtual void Go(Vector3 way)
    {
        character.characterControl.Stop();
        character.characterControl.Move(way);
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
        var repel = holder.characterBuff.buffRepel;
        float rise = time / 2;
        if (!repel.isAffect)
        {
            repel.Fly = Fly && rise > 0;
            repel.v = 2 * height / rise;
            repel.gravity = -2 * height / (rise * rise);
        }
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
        if (Fly) character.characterRenderer.Drop(); // death and what dispels it may come in mid-air
        Fly = false;
        if (character.characterState.animator.ClipOf("repel") is null) OnRepelLeave(); // no clip will end
    }

    void OnRepelLeave() => character.characterState.ProcessEvent(CharacterFSM.Event.Repel_over);
}

/// <summary>The character dashes ahead, until its time is over or it has come to a wall.</summary>
public sealed class BuffSprint : BuffPush
{
    const float FromWall = 1;

    public Vector3 wallPos { get; private set; }

    public static void Sprint(CharacterCom holder, float speed, Vector3 direction, Vector3 targetPos, float time, int iconId)
    {
        var sprint = holder.characterBuff.buffSprint;
        if (sprint.Push(MathF.Max(time, 0), speed, direction, iconId)) sprint.wallPos = targetPos;
    }

    protected override void Go(Vector3 way)
    {
        if (character.characterBuff.buffRepel.isAffect) return;
        float left = Vector3.Distance(character.Position, wallPos) - FromWall, length = way.Length();
        base.Go(length > left ? way * MathF.Max(left / length, 0) : way);
        if (length > left) Stop();
    }
}
