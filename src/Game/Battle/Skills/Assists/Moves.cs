using System.Numerics;

namespace Game;

/// <summary>Moves somebody when its channel fires, always along the ground: walls and closed gates hold whom it moves.</summary>
public abstract class SkillMove : SkillListener
{
    CharacterCom? slipping;
    float originAgentRadius;

    protected static void Put(CharacterCom moved, Vector3 place) => moved.characterControl.Move(place - moved.Position);

    protected static Vector3 FlatWay(Vector3 from, Vector3 to)
    {
        var way = (to - from) with { Y = 0 };
        return way == default ? default : Vector3.Normalize(way);
    }

    /// <summary>Lets somebody pass through the others, until <see cref="StopSlipping"/> or the end of the skill.</summary>
    protected void Slip(CharacterCom moved)
    {
        if (moved.Is(slipping)) return;
        StopSlipping();
        var agent = moved.characterControl.agent;
        if (agent.Radius <= 0) return; // another skill has it
        slipping = moved;
        originAgentRadius = agent.Radius;
        agent.Radius = 0;
    }

    protected void StopSlipping()
    {
        slipping?.characterControl.agent.Radius = originAgentRadius;
        slipping = null;
    }

    protected override void OnDisable() => StopSlipping();
}

/// <summary>Takes its user to somebody: onto it, or at the user's reach in front of it or behind it.</summary>
public abstract class SkillApproach : SkillMove
{
    public bool Front, Behind;

    protected Vector3 PlaceBy(CharacterCom character, float scale = 1)
    {
        int beyond = Front ? -1 : Behind ? 1 : 0;
        return character.Position + FlatWay(User.Position, character.Position) * (beyond * User.characterAttack.attackRadius * scale);
    }
}

/// <summary>The user runs there, and arrives so many seconds after the skill began.</summary>
public sealed class SkillSprintToTarget : SkillApproach
{
    public float MoveTime;

    Vector3? targetPos;
    float timer;

    protected override void HandleOnSkillAffect(CharacterCom character) => targetPos = PlaceBy(character);
    protected override void OnEnable()
    {
        targetPos = null;
        timer = 0;
    }

    protected override void OnLateFrame()
    {
        timer += Time.Delta;
        if (targetPos is not { } end) return;
        Slip(User);
        Put(User, timer < MoveTime ? Exact.Lerp(User.Position, end, timer / MoveTime) : end);
        if (timer < MoveTime) return;
        targetPos = null;
        StopSlipping();
    }
}

/// <summary>The user is there at once, and looks at whom it came to.</summary>
public sealed class SkillTeleportToTarget : SkillApproach
{
    public float DistanceScale = 1;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        Put(User, PlaceBy(character, DistanceScale));
        User.Face(character.Position);
    }
}

/// <summary>The user is where somebody stands.</summary>
public sealed class SkillUserBlink : SkillMove
{
    protected override void HandleOnSkillAffect(CharacterCom character) => Put(User, character.Position);
}

/// <summary>Puts somebody where the skill was aimed, or before the first enemy of the player on the way there.</summary>
public sealed class SkillTeleportByRay : SkillMove
{
    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        var from = Node.WorldPosition;
        var aimed = skillBase.skillInfo.position with { Y = character.Position.Y };
        var way = FlatWay(character.Position, aimed);
        float length = Vector3.Distance(character.Position, aimed);
        if (way == default) return;
        Put(character, World.Get<Physics>().RayCast(from, way, out var hit, length, LayerManager.enemy) ? hit.Point : from + way * length);
    }
}

/// <summary>Drags somebody within its user's reach.</summary>
public sealed class SkillPullTarget : SkillMove
{
    public float time;

    /// <summary>How much of that reach is left between the two.</summary>
    public float DistanceScale = 1;

    CharacterCom? pulled;
    Vector3 point;
    float timer;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (character.characterBuff.BuffImmunityControl.isAffect)
        {
            Log.Info("角色免疫控制，无法拉取！");
            return;
        }
        User.Face(character.Position);
        float distance = MathF.Min(User.characterAttack.attackRadius * DistanceScale, User.DistanceTo(character));
        pulled = character;
        point = User.Position + FlatWay(User.Position, character.Position) * distance;
        timer = 0;
    }

    protected override void OnEnable() => pulled = null;

    protected override void OnFrame()
    {
        if (pulled is not { IsAlive: true }) return;
        timer += Time.Delta;
        Put(pulled, timer < time ? Exact.Lerp(pulled.Position, point, timer / time) : point);
        if (timer >= time) pulled = null;
    }
}

/// <summary>Plays the <see cref="MoveByCurve"/> that a character has, such as a leap.</summary>
public sealed class SkillMoveControl : SkillMove
{
    MoveByCurve? mover;
    SkillTimer timer;

    public void CancelMove()
    {
        if (mover != null) mover.Enabled = false;
        mover = null;
        StopSlipping();
    }

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (character.Get<MoveByCurve>() is not { } its) return;
        CancelMove();
        mover = its;
        timer = default;
        its.Enabled = true;
        Slip(character);
    }

    protected override void OnLateFrame()
    {
        if (mover != null && timer.Once(Time.Delta, mover.time)) CancelMove();
    }

    protected override void OnDisable() => CancelMove();
}

public sealed class SkillLookAtTarget : SkillListener
{
    protected override void HandleOnSkillAffect(CharacterCom character) => User.Face(character.Position);
}
