/*
 * Keeps a hero at its offset from the moving HeroGroup. While needBackToOwnPosition is set, each
 * fixed step sends the hero after its place at catch-up speed; on arrival it gets one order to the
 * road's end at the group's speed. HeroGroup calls in the phases of a fight, and prepareInBattle
 * keeps an idle hero from being sent marching between preparation and the end.
 */
using System.Numerics;
using static Game.CharacterFSM;

namespace Game;

/// <summary>Keeps a hero at its place in the marching <see cref="HeroGroup"/>; who is left behind runs twice as fast.</summary>
public sealed class HeroFormationController : CharacterCom
{
    /// <summary>
    /// With a group speed of 5, a hero nears a fight at 3.5 and catches up at 10.
    /// </summary>
    const float NearFightSpeed = 0.7f, CatchUpSpeed = 2;

    [NotASetting] public Vector3 relativeLocationWithGroup;

    bool prepareInBattle, needBackToOwnPosition = true;

    public float DistanceFromOwnLocation => Vector3.Distance(Position, OwnLocation);

    // A runner halts a little short of where it was sent.
    public bool AlreadyInOwnLocation =>
        DistanceFromOwnLocation < Group.alreadyArriveDistance + characterControl.agent.StoppingDistance + characterControl.StopCheckDis;

    /// <summary>
    /// Needs a living group: without one, whatever reads it throws.
    /// </summary>
    static HeroGroup Group => HeroGroup.instance!;

    /// <summary>
    /// The offset is added along world axes, so turning the group doesn't turn the formation.
    /// </summary>
    Vector3 OwnLocation => Group.Node.WorldPosition + relativeLocationWithGroup;

    public void OnArriveOwnLocation()
    {
        needBackToOwnPosition = false;
        characterControl.ChangeMoveSpeed(Group.groupMoveSpeed, true);
        // The goal is as far from the road's end as the hero is from the group, so at equal speed
        // both move in parallel.
        characterState.RunTo(Group.RoadLineEndPoint + relativeLocationWithGroup);
    }

    public void OnBattlePreparationEnter()
    {
        prepareInBattle = true;
        characterControl.ChangeMoveSpeed(Group.groupMoveSpeed * NearFightSpeed, false);
    }

    public void OnBattleEnter()
    {
        characterState.animator.Speed = 1;
        characterAttack.AttackTarget(CharacterManager.FindNearstEneny(this));
    }

    public void OnBattleOver()
    {
        prepareInBattle = false;
        if (characterState.fsm.currentState() is State.Skill or State.Attack) characterSkill.InteruptSkill();
        characterState.ProcessEvent(Event.Faint); // there and back leads out of whatever it does
        characterState.ProcessEvent(Event.Faint_over);
        if (AlreadyInOwnLocation) OnArriveOwnLocation();
        else needBackToOwnPosition = true;
    }

    public void BackToOwnPosition()
    {
        characterControl.ChangeMoveSpeed(Group.groupMoveSpeed * CatchUpSpeed, true);
        // The place moves on with the group, so the order is renewed each step until the hero is
        // near enough.
        characterState.RunTo(OwnLocation);
        if (AlreadyInOwnLocation) OnArriveOwnLocation();
    }

    protected override void OnStart()
    {
        SceneObjectManager.Ins?.DashEffect?.Build(characterSkill.mountPointsDic[MountPointType.Foot]);
        OnArriveOwnLocation();
        characterControl.originMoveSpeed = Group.groupMoveSpeed;
    }

    protected override void OnFixedStep()
    {
        // Outside a fight an idle hero has stopped marching; this sets it going again, and a
        // catch-up it asks for begins in this same step.
        if (!prepareInBattle && characterState.IsCurrentState(State.Idle)) OnBattleOver();
        if (needBackToOwnPosition) BackToOwnPosition();
    }
}
