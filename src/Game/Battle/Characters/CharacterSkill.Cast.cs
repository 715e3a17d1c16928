using System.Numerics;
using static Game.CharacterFSM;

namespace Game;

// The road of a cast: asked for, perhaps run to, prepared, released by the clip, over with the clip.
public sealed partial class CharacterSkill
{
    Vector3 wayToCast; // where it was sent to come into reach

    /// <summary>What the reach of all skills is longer by.</summary>
    public static float extraSkillUseDistance { get; set; }

    public event Action<SkillUseInfo, CharacterSkillSlot>? OnSkillPrepare;
    public event Action? OnSkillInterupted;

    /// <summary>The cast that is under way; its index is -1 when there is none.</summary>
    [NotASetting] public SkillUseInfo skillUseInfo { get; set; } = new() { skillIndex = -1 };

    /// <summary>Whether it is at a trick that can be broken, as the bar over it shows.</summary>
    public bool IsInTrick => IsAlive && Time.Now < TrickEnds;

    /// <summary>When that is over; each trick has a moment of its own.</summary>
    public double TrickEnds { get; private set; }

    bool IsCasting => characterState.IsCurrentState(State.Skill);

    bool IsBusy =>
        GameManager.ins is { NotInBattle: true } || characterState.fsm.currentState() is State.Faint or State.Death or State.Skill;

    /// <summary>Casts a skill, ready or not. True when the cast goes on over the next frames; false when it is refused or over.</summary>
    /// <param name="runToPos">Whether it first runs until the place is within the skill's reach.</param>
    /// <param name="cancelCallback">The player's button, which hears when the character is free again or was too busy.</param>
    public bool UseSkill(int index, Vector3 position, bool runToPos = false, Action? cancelCallback = null, Action? overCallback = null)
    {
        var slot = skillSlots[index];
        if (cancelCallback is not null && (IsBusy || Reels(slot)))
        {
            cancelCallback();
            return false;
        }
        if (silent || slot.NoMoreChance || slot.skillObject == null) return false;
        var use = new SkillUseInfo
        {
            skillIndex = index, skillPosition = position, cancelSkillCallback = cancelCallback, skillOverCallback = overCallback,
        };
        if (!IsCasting) skillUseInfo = use; // the clip that plays has to release its own skill
        if (slot.animation is null) CastAtOnce(use, slot);
        else if (IsCasting) return false;
        else if (runToPos && Vector3.Distance(Position, position) > ReachOf(slot)) RunIntoReach();
        else BeginCast();
        return slot.animation is not null;
    }

    public void SpawnSkill(SkillUseInfo useInfo)
    {
        if (skillSlots.ElementAtOrDefault(useInfo.skillIndex) is not { IsPrepared: true } slot) return;
        var skill = slot.Spawn();
        Keep(skill);
        OnSkillSpawned?.Invoke(skill);
    }

    public void OnSkillStateEnter() => Prepare(skillUseInfo, skillSlots[skillUseInfo.skillIndex]);

    /// <summary>Called by the clip when the skill comes off.</summary>
    public void OnUseSkill()
    {
        if (GameManager.ins == null || !IsCasting) return;
        characterState.animator.Speed = 1; // it may have drawn back more slowly
        characterVoice.PlayVoice(CharacterVoiceType.skill01 + (skillUseInfo.skillIndex is 1 or 2 ? skillUseInfo.skillIndex : 0), false);
        SpawnSkill(skillUseInfo);
    }

    public void OnSkillEndManual()
    {
        skillUseInfo.skillOverCallback?.Invoke();
        skillUseInfo.skillIndex = -1;
        characterState.ProcessEvent(Event.Skill_end);
    }

    public void CancelSkill()
    {
        var cancelled = skillUseInfo.cancelSkillCallback;
        skillUseInfo.runToSkillPos = false;
        skillUseInfo.cancelSkillCallback = null;
        cancelled?.Invoke();
    }

    /// <summary>
    /// Whoever presses a skill within so many seconds breaks what it is about to do, unless its life is beyond measure. It may cast while
    /// what it is known for lasts: of the two, the one that lasts longer counts.
    /// </summary>
    public void BeginTrick(float seconds)
    {
        double ends = Time.Now + seconds;
        if (seconds <= 0 || Client.Game.HasGiants || IsInTrick && ends <= TrickEnds) return;
        TrickEnds = ends;
        GameEvent.Ins?.OnTrick?.Invoke(this, seconds);
    }

    /// <summary>From now on there is nothing to break any more, until the next begins.</summary>
    public void EndTrick() => TrickEnds = 0;

    /// <summary>Breaks a cast off, together with all that it has cast before.</summary>
    public void InteruptSkill()
    {
        EndTrick();
        if (IsCasting)
        {
            characterState.animator.Play("stand");
            characterState.ProcessEvent(Event.Skill_end);
            CancelSkill();
            DespawnAllSkill(false);
        }
        OnSkillInterupted?.Invoke();
    }

    /// <summary>From now on nobody hears when it prepares a skill.</summary>
    public void PrepareUnheard() => OnSkillPrepare = null;

    // Those who reel can't begin a clip; the button would wait for its end for ever.
    bool Reels(CharacterSkillSlot slot) => slot.animation is not null && characterState.fsm.currentState() is State.Stun or State.Repel;

    static float ReachOf(CharacterSkillSlot slot) => slot.skillObject!.useDistance + extraSkillUseDistance;

    void Prepare(SkillUseInfo use, CharacterSkillSlot slot)
    {
        slot.Prepare(use);
        OnSkillPrepare?.Invoke(use, slot);
    }

    void CastAtOnce(SkillUseInfo use, CharacterSkillSlot slot)
    {
        Prepare(use, slot);
        SpawnSkill(use);
        use.skillOverCallback?.Invoke();
    }

    void RunIntoReach()
    {
        skillUseInfo.runToSkillPos = true;
        characterAttack.StopAttack();
        characterState.RunTo(skillUseInfo.skillPosition);
        wayToCast = characterControl.agent.Target;
    }

    void CastOnArrival()
    {
        var agent = characterControl.agent;
        float nearEnough = agent.StoppingDistance + characterControl.StopCheckDis + ReachOf(skillSlots[skillUseInfo.skillIndex]);
        bool wasSentElsewhere = agent.Target != wayToCast;
        if (silent || wasSentElsewhere || !characterState.IsCurrentState(State.Run)) CancelSkill();
        else if (agent.RemainingDistance <= nearEnough) BeginCast();
    }

    void BeginCast()
    {
        skillUseInfo.runToSkillPos = false;
        Face(skillUseInfo.skillPosition);
        characterState.SendSkillEventToServer();
    }
}
