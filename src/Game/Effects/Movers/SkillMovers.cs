using System.Numerics;
using MoxUtility;

namespace Game;

/// <summary>Moves something from the moment at which its skill is spawned.</summary>
public abstract class SkillMover : SkillBaseAssist
{
    protected float timer = float.PositiveInfinity;
    protected Vector3 originPos;

    protected abstract void OnSpawned(in SkillInfo cast);

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        timer = 0;
        originPos = Node.WorldPosition;
        OnSpawned(skillBase.skillInfo);
    };

    /// <summary>Lets the frame's time pass, and gives the part of so many seconds that is gone.</summary>
    protected float Advance(float seconds)
    {
        timer += Time.Delta;
        return timer >= seconds ? 1 : timer / seconds;
    }
}

/// <summary>Takes a skill to the place at which it was aimed.</summary>
public sealed class MoveToSkillPos : SkillMover
{
    public Curve curve = Curve.Rising;
    public float time;

    /// <summary>Whether it stays as high as it began.</summary>
    public bool ignoreY;

    Vector3 distance;

    protected override void OnSpawned(in SkillInfo cast) => distance = (cast.position - originPos) * new Vector3(1, ignoreY ? 0 : 1, 1);

    protected override void OnFrame()
    {
        if (timer < time) Node.WorldPosition = originPos + distance * curve.Evaluate(Advance(time));
    }
}

/// <summary>Takes a skill to a mount point of its target, or else to its user, and keeps it there. If that is gone, it flies on.</summary>
public class MoveSlerpTarget : SkillMover
{
    public MountPointType MountPoint;
    public float time = 0.5f;

    /// <summary>Its speed once its target is gone.</summary>
    public float moveForwardMulti = 10;

    Node? target;

    protected virtual Node? Moved => Node;

    protected override void OnSpawned(in SkillInfo cast) =>
        target = cast.target != null ? cast.target.characterSkill.mountPointsDic[MountPoint] : cast.user?.Node;

    protected override void OnFrame()
    {
        if (Moved == null || float.IsInfinity(timer)) return;
        if (target == null) Moved.WorldPosition += Node.Forward * (Time.Delta * moveForwardMulti);
        else Moved.WorldPosition = Slerp(originPos, target.WorldPosition, Advance(time));
    }

    /// <summary>Swings round the middle of the world, which bends the way a little.</summary>
    static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        var axis = Vector3.Cross(from, to);
        if (axis.LengthSquared() < 1e-6f) return Exact.Lerp(from, to, share);
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.Atan2(axis.Length(), Vector3.Dot(from, to)) * share);
        return Vector3.Transform(Vector3.Normalize(from), turn) * Exact.Lerp(from.Length(), to.Length(), share);
    }
}

/// <summary>The same for the skill's user, who leaps from where the skill appeared.</summary>
public sealed class MoveUserSlerpTarget : MoveSlerpTarget
{
    protected override Node? Moved => skillBase.skillInfo.user?.Node;
}

/// <summary>Lifts a skill away from where it appeared, and lets it come down there.</summary>
public sealed class Meteorite : SkillMover
{
    public Vector3 Distance;

    /// <summary>How far it then travels; with a random birth, all the way back.</summary>
    public Vector3 newDis;

    public float TotalTime;

    /// <summary>Whether it begins further off by chance, within these ranges.</summary>
    public bool UseRandomBirth;
    public RangeFloat RandomBirthX, RandomBirthY, RandomBirthZ;

    protected override void OnSpawned(in SkillInfo cast)
    {
        var away = Distance;
        if (UseRandomBirth)
        {
            away += new Vector3(Draw(RandomBirthX), Draw(RandomBirthY), Draw(RandomBirthZ));
            newDis = -away;
        }
        Node.WorldPosition = originPos += away;
    }

    protected override void OnFrame()
    {
        if (timer < TotalTime) Node.WorldPosition = originPos + newDis * Advance(TotalTime);
    }

    static float Draw(RangeFloat range) => BattleRandom.Range(range.min, range.max);
}
