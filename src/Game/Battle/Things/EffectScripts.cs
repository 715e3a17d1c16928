using System.Numerics;
using SorvoEffect;
using static Game.CharacterFSM;

namespace Game;

/// <summary>Gives its effect back to the battle's pool after some seconds, or destroys it.</summary>
public sealed class EffectAutoDespawn : Component
{
    float timer;

    public float time = 1;
    public bool destroy;

    protected override void OnEnable() => timer = 0;

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer < time) return;
        if (destroy) Node.Destroy();
        else Pool.DespawnEffect(Node);
    }
}

/// <summary>Stretches an effect so that its core goes a distance, and its other parts along with it.</summary>
public sealed class EffectMoveDistance : Component
{
    public float Distance = 1;
    public MoveByCurve CoreMove = null!;
    public MoveByCurve[] OtherMoves = [];

    protected override void OnEnable()
    {
        foreach (var move in OtherMoves) move.scaleZ *= Distance / CoreMove.scaleZ;
        CoreMove.scaleZ = Distance;
    }
}

/// <summary>Keeps its node at these angles, however its parents turn.</summary>
public sealed class FixWorldRotate : Component
{
    public Vector3 fixedRotate;

    protected override void OnLateFrame() => Node.WorldAngles = fixedRotate;
}

/// <summary>Lets the ground tremble under a heavy character; its clips call it.</summary>
public sealed class FootStepShakeCamera : Component
{
    public Sound? footStepAudio;
    public float volume = 1;
    public CameraShakeParas shake = new() { numberOfShakes = 3 };

    public void OnFootStep() => StepIn(State.Run);
    public void OnFootStepInSkill() => StepIn(State.Skill);

    void StepIn(State state)
    {
        if (!Get<CharacterState>()!.IsCurrentState(state)) return;
        World.Get<Audio>().Play(footStepAudio, volume);
        shake.Play(World);
    }
}

/// <summary>Lets the effect of a buff play its closing clip when the buff's time is up, or so that both end together.</summary>
public sealed class PlayAnimWhenSkillTimesUp : Component, IEndsWithBuff
{
    float skillTime, timer;

    public Animator animator = null!;
    public string NextAnimName = "";
    public bool PlayInAdvance;

    public void SetFadeTime(float time) => skillTime = time;

    protected override void OnEnable() => timer = 0;

    protected override void OnFrame()
    {
        float delayTime = skillTime - (PlayInAdvance ? animator.ClipLength(NextAnimName) : 0);
        if (timer >= delayTime) return;
        timer += Time.Delta;
        if (timer >= delayTime) animator.Play(NextAnimName);
    }
}
