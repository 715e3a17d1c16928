/*
 * Makes the figure follow the character's state machine. ListenToMachine ties the handlers below
 * to the machine's enter and leave events, so they run whenever ProcessEvent or
 * SendSkillEventToServer moves it to another state. Enter handlers set the animator's values and
 * start movement, voice or skill work; leave handlers take back what would otherwise last into the
 * next state, such as the clip speed. A handler may send a further event itself, as when a run
 * begins within attack range.
 */
using System.Numerics;
using static Game.CharacterFSM;

namespace Game;

// What happens when a state is entered and left.
public sealed partial class CharacterState
{
    /// <summary>The seconds in which one movement passes into the next.</summary>
    public const float ClipFade = 0.08f;

    const float DeathEffectSeconds = 2;

    bool showsWaiting;

    /// <summary>Lets a runner stand while others take up the room that he runs for.</summary>
    public void ShowWaiting(bool waits)
    {
        // Repeating the last answer does nothing, so the run sound isn't started or stopped again.
        if (waits == showsWaiting || c.IsRiding) return;
        showsWaiting = waits;
        animator.SetBool("run", !waits);
        if (waits) characterVoice.StopRunAudio();
        else characterVoice.PlayRunAudio();
    }

    void ListenToMachine()
    {
        fsm.OnAttackEnter += _ => characterAttack.OnAttackStateEnter();
        fsm.OnAttackLeave += _ => OnAttackLeave();
        fsm.OnDeathEnter += _ => OnDeathEnter();
        fsm.OnFaintEnter += _ => OnFaintEnter();
        fsm.OnFaintLeave += _ => animator.SetBool("faint", false);
        fsm.OnStunEnter += _ => BeginReeling("stun");
        fsm.OnStunLeave += _ => EndReeling("stun");
        fsm.OnRepelEnter += _ => BeginReeling("repel");
        fsm.OnRepelLeave += _ => EndReeling("repel");
        fsm.OnIdleEnter += _ => OnIdleEnter();
        fsm.OnIdleLeave += _ => characterIdle.StopIdle();
        fsm.OnRunEnter += OnRunEnter;
        fsm.OnRunLeave += _ => OnRunLeave();
        fsm.OnSkillEnter += _ => OnSkillEnter();
        fsm.OnSkillLeave += _ => OnSkillLeave();
    }

    void OnAttackLeave()
    {
        animator.SetBool("attack", false);
        animator.Speed = 1;
    }

    void OnDeathEnter()
    {
        // Without a death clip only this block is skipped; voice, layer and colliders below change
        // all the same.
        if (animator.ClipOf("death") is not null)
        {
            animator.SetTrigger("death");
            animator.Speed = 1;
            characterControl.DisableAgent();
            if (!IsDestructibleThing)
            {
                characterRenderer.SetAsNormal();
                Node.GetOrAdd<DeathAnimation>().Enabled = true;
            }
        }
        characterVoice.PlayVoice(CharacterVoiceType.die01, false);
        Node.Tag = LayerManager.deadTag;
        LayerManager.SetLayerRecursion(Node, GameLayer.dead);
        if (Get<Collider>() is { } body) body.Enabled = false;
        characterHealth.enemySelectedTrigger.Enabled = false;
        if (deathEffectController == null) return;
        deathEffectController.Enabled = true;
        animator.Speed = 0;
        After(DeathEffectSeconds, EndDeath); // which a clip that stands still never tells
    }

    /// <summary>
    /// Takes the place of the clip's end for a frozen figure. Whoever is alive again after the two
    /// seconds gets no death end.
    /// </summary>
    void EndDeath()
    {
        if (!characterHealth.isAlive) doDeathEnd?.Invoke();
    }

    void OnFaintEnter()
    {
        // Those who are only held stand at ease: winners shouldn't look beaten.
        animator.SetBool("faint", !isHoldState || characterBuff.buffFaint.isAffect);
        characterSkill.InteruptSkill();
    }

    // A hold or a faint that came while it was stunned or thrown back takes effect now.
    void OnIdleEnter()
    {
        if (isHoldState || characterBuff.buffFaint.isAffect) ProcessEvent(Event.Faint);
    }

    /// <summary>
    /// Without a clip for the move nothing happens here, and a running cast isn't interrupted
    /// either.
    /// </summary>
    void BeginReeling(string move)
    {
        if (animator.ClipOf(move) is null) return;
        characterSkill.InteruptSkill();
        animator.SetTrigger(move);
    }

    /// <summary>
    /// A trigger that no transition has used yet would stay set and play the move later, so it is
    /// cleared before the fade to standing.
    /// </summary>
    void EndReeling(string move)
    {
        animator.ResetTrigger(move);
        animator.CrossFade("stand", ClipFade);
    }

    void OnRunEnter(object? destination)
    {
        // Already near enough: the run passes on at once, before any clip, sound or path has
        // begun.
        if (characterAttack.IsAlreadyReachAttackRange())
        {
            ProcessEvent(Event.Reach_attack_range);
            return;
        }
        if (c.IsRiding) c.SetMountRunning(true);
        else
        {
            // A run may have ended while waiting; left true, this would make the next
            // ShowWaiting(true) look like no change.
            showsWaiting = false;
            animator.SetBool("run", true);
            animator.Speed = characterControl.animatorRate;
        }
        // The event has to carry a Vector3, as RunTo sends it; null would throw here.
        characterControl.MoveWithPathFind((Vector3)destination!);
        characterVoice.PlayRunAudio();
    }

    void OnRunLeave()
    {
        c.SetMountRunning(false);
        animator.SetBool("run", false);
        animator.Speed = 1;
        characterControl.Stop();
        characterVoice.StopRunAudio();
    }

    void OnSkillEnter()
    {
        // Clip names repeat after five, slots don't: index 6 plays "skill1" but takes its speed
        // from slot 6.
        string move = ClipNames.Skill(characterSkill.skillUseInfo.skillIndex);
        animator.SetBool(move, true);
        animator.CrossFade(move, ClipFade); // also when the last cast's clip is still fading out
        animator.Speed = characterSkill.skillSlots[characterSkill.skillUseInfo.skillIndex].windupSpeed;
        characterSkill.OnSkillStateEnter();
    }

    void OnSkillLeave()
    {
        animator.Speed = 1;
        // Clears the values of all slots, not just the one that was cast, so no cast clip can be
        // entered again by a value left true.
        for (int i = 0; i < characterSkill.skillSlots.Count; i++)
        {
            animator.SetBool(ClipNames.Skill(i), false);
            characterSkill.skillSlots[i].HideGatherEffect();
        }
        characterSkill.skillUseInfo.cancelSkillCallback?.Invoke();
    }
}
