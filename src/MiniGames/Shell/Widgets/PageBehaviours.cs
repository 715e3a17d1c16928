namespace Shell;

/// <summary>A button that does what Escape does on its page.</summary>
public sealed class MenuBackBtn : Component, IClickable
{
    public void OnClick(Pointer pointer) => Node.GetAbove<UIBehaviour>()!.OnBackKey();
}

/// <summary>Plays motions when its page is shown, and backwards before it goes.</summary>
public sealed class TweenOnUIShow : UIBehaviour
{
    public List<TimedMotion> motions = [];

    bool isLeaving;

    public override void OnUIShow()
    {
        isLeaving = false;
        foreach (var motion in motions) motion.Restart();
    }

    /// <summary>Runs the motions back and then calls; once only, however often it is asked meanwhile.</summary>
    public void ReverseUI(Action ac)
    {
        if (isLeaving) return;
        isLeaving = true;
        foreach (var motion in motions) motion.PlayBackward();
        AfterReal(motions.Select(static motion => motion.Delay + motion.Seconds).DefaultIfEmpty().Max(), ac);
    }
}

/// <summary>Lets its page come out of the dark.</summary>
public sealed class UIFadeIn : UIBehaviour
{
    const float Seconds = 0.5f;

    public bool onlyOnResume;

    public override void OnUIShow()
    {
        if (!onlyOnResume) Black.FadeIn(Seconds);
    }

    public override void OnUIResume(bool fromCover)
    {
        if (fromCover) Black.FadeIn(Seconds);
    }
}

/// <summary>Plays an effect of content/sounds whenever its node appears.</summary>
public sealed class PlaySfx : Component
{
    public string clip = "";

    protected override void OnEnable() => AudioManager.Play(clip);
}

/// <summary>Takes its node away after a moment.</summary>
public sealed class GoneSoon : Component
{
    public float seconds = 0.5f;

    protected override void OnStart() => Node.DestroyAfter(seconds);
}

/// <summary>Makes the toggle on its node the switch of the game's effects, or of its music.</summary>
[Needs(typeof(Toggle))]
public sealed class SettingToggle : Component
{
    public bool isMusic;

    protected override void OnCreate()
    {
        var (player, toggle) = (isMusic ? AudioManager.Ins!.MusicPlayer : AudioManager.Ins!.SfxPlayer, Get<Toggle>()!);
        toggle.On = player.IsOn;
        toggle.Changed.Add(isOn => player.IsOn = isOn);
    }
}

/// <summary>Wiggles its node every now and then, to catch the eye.</summary>
public sealed class Shake : Component
{
    const float Angle = 9, Swing = 0.07f;

    public float startTime, durationTime = 2;

    protected override void OnEnable()
    {
        Node.Angles = default;
        Run(Loop());
    }

    IEnumerator<Wait> Loop()
    {
        yield return Wait.Seconds(startTime);
        while (true)
        {
            var wiggle = Tween.Sequence(this);
            foreach (float part in (float[])[1, -1, 0.6f, -0.4f, 0]) wiggle.Next(Node.TurnTo(new(0, 0, Angle * part), Swing));
            yield return Wait.Seconds(durationTime);
        }
    }
}
