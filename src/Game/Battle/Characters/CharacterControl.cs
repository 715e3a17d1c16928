using System.Numerics;
using static Game.CharacterFSM;

namespace Game;

/// <summary>Moves a character over the ground: to a place, or after its target.</summary>
public sealed partial class CharacterControl : CharacterCom
{
    /// <summary>How often a chaser looks for a new way.</summary>
    const float FollowSeconds = 1 / 3f;

    const float LongestFrame = 1 / 60f;
    const float SpeedFactor = 0.6f, PlaceRadius = 0.8f, Scatter = 9;
    const int Places = 9;

    /// <summary>Fighters who stand step aside until so much is left beside their bodies, or they would hide each other.</summary>
    const float Elbowroom = 0.5f;

    static readonly List<Collider> standing = [];

    /// <summary>From how far away the enemies of a level spread round their target instead of running straight at it.</summary>
    public float targetRaduis = 4;

    /// <summary>Its speed without buffs.</summary>
    [NotASetting] public float originMoveSpeed;

    float sinceNewWay, pace, haste = 1;

    public Agent agent => field ??= Get<Agent>()!;

    /// <summary>Whether it is on a way.</summary>
    public bool move { get; private set; }

    /// <summary>How fast the running clip plays at its present speed.</summary>
    public float animatorRate { get; private set; } = 1;

    /// <summary>How many times as fast as its kind it has become, as by a talent.</summary>
    public float Swiftness { get; private set; } = 1;

    public bool IsBoss { get; private set; }

    /// <summary>
    /// How near to the end of its way it halts. Long frames count as short ones: an agent never passes its goal, and who halts farther away
    /// doesn't reach whom he wants to talk to.
    /// </summary>
    public float StopCheckDis => MathF.Min(Time.Delta, LongestFrame) / 0.064f + 0.1f;

    /// <summary>Pushes it at once; walls hold it.</summary>
    public void Move(Vector3 offset)
    {
        if (!agent.Enabled) return;
        agent.Move(offset);
        agent.TurnsNode = true;
    }

    public void MoveWithPathFind(Vector3 target)
    {
        if (!agent.Enabled) return;
        agent.TurnsNode = true;
        move = true;
        sinceNewWay = 0;
        if (agent.Speed <= 0) target = Position;
        agent.SetTarget(target);
    }

    public void Stop()
    {
        if (!agent.Enabled) return;
        move = false;
        agent.TurnsNode = false;
        LeaveStance();
        agent.Stop();
    }

    public void DisableAgent() => agent.Enabled = false;
    public void EnableAgent() => agent.Enabled = true;

    /// <summary>Sets the speed at which it moves without buffs from now on.</summary>
    public void ChangeMoveSpeed(float value, bool applyAnimatorSpeed)
    {
        if (!agent.Enabled) return;
        pace = value;
        ApplySpeed(applyAnimatorSpeed);
    }

    /// <summary>Makes it so many times as fast as without buffs, whatever speed it has been given or is yet to be.</summary>
    public void Hasten(float factor)
    {
        haste = factor;
        if (agent.Enabled) ApplySpeed(true);
    }

    /// <summary>Whether a point is far enough away to be worth a walk.</summary>
    public bool CanMove(Vector3 targetPos) =>
        Vector3.Distance(Position, targetPos with { Y = Position.Y }) >= characterHealth.skinRadius + 0.5f;

    /// <summary>Whether a wall or a door stands in a direction, within some distance.</summary>
    public bool IsBlocked(Vector3 direction, float distance) => direction != default
        && World.Get<Physics>().RayCast(Node.HigherPosition(0.5f), Vector3.Normalize(direction), out _, distance, LayerManager.Obstacles);

    /// <summary>Somewhere about the first free one of the places round a target; its own when all are taken.</summary>
    public Vector3 CaculateTargetPositon(CharacterCom target)
    {
        for (int i = 0; i < Places; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Places);
            var place = target.Position + new Vector3(sin, 0, cos) * targetRaduis;
            standing.Clear();
            bool isFree = World.Get<Physics>().Overlap(place, PlaceRadius, standing, LayerManager.enemy) == 0;
            standing.Clear();
            if (isFree) return place + new Vector3(BattleRandom.Range(-Scatter, Scatter), 0, BattleRandom.Range(-Scatter, Scatter));
        }
        return target.Position;
    }

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff)
    {
        float speed = fightAttrBuff.Attr.MoveSpeed, usual = heroInfo.Data.MoveSpeed;
        originMoveSpeed = pace = speed * SpeedFactor;
        agent.Speed = pace * haste;
        agent.Elbowroom = Elbowroom;
        Swiftness = usual > 0 ? speed / usual : 1;
    }

    protected override void OnStart() => IsBoss = Get<Boss>() != null;

    protected override void OnFrame()
    {
        bool runs = characterState.IsCurrentState(State.Run);
        if (!agent.Enabled)
        {
            if (runs) characterState.ProcessEvent(Event.Reach_position);
            return;
        }
        if (!characterHealth.isAlive) return;
        if (move && agent.RemainingDistance < agent.StoppingDistance + StopCheckDis) Stop();
        if (!runs)
        {
            StepAside();
            return;
        }
        characterState.ShowWaiting(agent.IsWaiting);
        if (characterAttack.attackTarget is { } target) Chase(target);
        else if (!move) characterState.ProcessEvent(Event.Reach_position);
    }

    void ApplySpeed(bool applyAnimatorSpeed)
    {
        agent.Speed = pace * haste;
        if (!applyAnimatorSpeed || originMoveSpeed <= 0) return;
        animatorRate = agent.Speed / originMoveSpeed;
        if (characterState.IsCurrentState(State.Run)) characterState.animator.Speed = animatorRate;
    }

    void Chase(CharacterCom target)
    {
        sinceNewWay += Time.Delta;
        bool isInReach = characterAttack.Reaches(target, -CharacterAttack.ReachMargin);
        if (!isInReach && sinceNewWay < FollowSeconds) return;
        var destination = WayTo(target);
        if (isInReach && !IsBlocked(destination - Position, Vector3.Distance(Position, destination)))
            characterState.ProcessEvent(Event.Reach_attack_range);
        else if (isInReach || destination != target.Position) characterState.RunTo(destination);
        else RunToStance(target);
    }

    void RunToStance(CharacterCom target)
    {
        LeaveStance();
        if (characterAttack.Reaches(target, FanOut))
        {
            NoteTaken();
            stance = FindStance(target, StopCheckDis);
        }
        characterState.RunTo(stance ?? target.Position);
    }

    Vector3 WayTo(CharacterCom target)
    {
        float distance = DistanceTo(target);
        bool spreads = Client.Game.MakeEnemyFoolish && !IsBoss && target.Node.Layer == (int)GameLayer.player && distance > targetRaduis;
        if (!spreads) return target.Position;
        var aside = CaculateTargetPositon(target);
        return Vector3.Distance(aside, target.Position) <= distance ? aside : target.Position;
    }
}
