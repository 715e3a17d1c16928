/*
 * Poses a character for a screen and gives that screen moves and voice lines to play on it.
 * SetTemplateToUIShow is the way in: through Pose it enables the component, and OnEnable then
 * marks it as shown and lets Puppet switch off what it does without. The play methods mostly set
 * animator switches, and StandAgain ends deaths and skills when their state ends.
 */
namespace Game;

/// <summary>Poses a character in a screen.</summary>
public sealed class CharacterUIShow : Puppet
{
    /// <summary>A flourish of its own in place of its skeleton's.</summary>
    public Clip? show;

    public bool isUIShow { get; private set; }

    /// <summary>Null when the node is no character.</summary>
    public static CharacterUIShow? SetTemplateToUIShow(Node g)
    {
        if (g.Get<CharacterUIShow>() is not { } shown)
        {
            g.LogError("can't be shown: it has no CharacterUIShow");
            return null;
        }
        LayerManager.SetLayerRecursion(g, GameLayer.uiHero);
        shown.Pose();
        return shown;
    }

    /// <summary>How a hero answers when it is won, and when it is put into a team.</summary>
    public static void PlayObtainAudio(string heroTemplateName) => UICharacterAudioSource.Call(heroTemplateName);
    public static void PlayChooseAudio(string heroTemplateName) => UICharacterAudioSource.Call(heroTemplateName);

    public void PlayIdleAnim() => Animator.SetBool("idle", true);

    public void PlayIdleAnimWithAudio()
    {
        PlayIdleAnim();
        PlayAudio(CharacterVoiceType.show01);
    }

    public void PlayShowAnim()
    {
        Animator.SetBool("show", true);
        PlayAudio(CharacterVoiceType.voice2);
    }

    /// <summary>
    /// Both lines go through the same UI source, so show01 takes the place of the voice2 just
    /// begun; with no show01 to play, voice2 goes on.
    /// </summary>
    public void PlayShowAnimWithAudio()
    {
        PlayShowAnim();
        PlayAudio(CharacterVoiceType.show01);
    }

    public void StopShowAnim() => Animator.SetBool("show", false);
    public void PlayJumpAnim() => Animator.SetBool("jump", true);
    public void StopJumpAnim() => Animator.SetBool("jump", false);
    public void PlaySkillAnim(int index) => Animator.SetBool(ClipNames.Skill(index), true);

    public void PlayDeathAnim()
    {
        // Fades straight to the state without a switch, and only from Idle; in any other state the
        // call does nothing.
        if (characterState.IsCurrentState(CharacterFSM.State.Idle)) Animator.CrossFade("death", 0.1f);
    }

    public void PlayAudio(CharacterVoiceType type) => characterVoice.PlayVoice(type, false);

    protected override void OnEnable()
    {
        isUIShow = true;
        base.OnEnable();
    }

    protected override void OnStart() => characterState.animatorCheckEnd.OnAnimatorStateEnd += _ => StandAgain();

    protected override void OnDestroy()
    {
        // A character that was never enabled as a showpiece leaves the shared UI voice alone when
        // it goes.
        if (isUIShow) UICharacterAudioSource.Stop();
    }

    void StandAgain()
    {
        // Death has no switch to clear, so it needs a fade back; a skill's state shares its
        // switch's name, so clearing that ends it. Show and jump last until their stop methods.
        if (Animator.State == "death") Animator.CrossFade("idle0", 0.2f);
        else if (Animator.State.StartsWith("skill", StringComparison.Ordinal)) Animator.SetBool(Animator.State, false);
    }
}
