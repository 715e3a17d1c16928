namespace CG;

/// <summary>Plays the shots of a cut-scene one after the other, and says shortly before the last that it is over.</summary>
public sealed class CGController : Singleton<CGController>
{
    /// <summary>So long before the second-to-last shot ends, the end is sent; the last is held while the listener takes over.</summary>
    const float EndAhead = 0.5f;

    /// <summary>The shot after which the cut-scene's sound comes.</summary>
    const int SoundAfter = 1;

    [TemplateRecord]
    public sealed class CameraPart
    {
        public Camera camera = null!;
        public float time;
    }

    readonly Dictionary<Animator, float> animatorOriginalSpeed = [];
    CameraPart[] cameraPart = [];
    float timer;

    /// <summary>What a hold freezes.</summary>
    public Animator[] charaters = [], cameras = [];

    /// <summary>The shots with <see cref="isFirst"/>, and without.</summary>
    public CameraPart[] cameraParts1 = [], cameraParts2 = [];

    /// <summary>How much longer than its time each shot stays.</summary>
    public float delayTimeInClip = 0.1f;

    public static CGController? Instance => Ins;
    public static bool isFirst { get; set; }

    public int index { get; private set; }
    public bool hold { get; private set; }

    public void HoldGame()
    {
        hold = true;
        foreach (var animator in cameras.Concat(charaters).Where(static animator => animator != null && animator.Node.IsActive))
            if (animatorOriginalSpeed.TryAdd(animator, animator.Speed)) animator.Speed = 0;
    }

    public void UnHoldGame()
    {
        hold = false;
        foreach (var (animator, speed) in animatorOriginalSpeed) animator.Speed = speed;
        animatorOriginalSpeed.Clear();
    }

    protected override void OnEnable()
    {
        TutorialSkipTip.Show(SkipTutotialType.CG);
        cameraPart = isFirst ? cameraParts1 : cameraParts2;
        ShowShot(true);
        AudioController.Instance?.SetAudio(AudioName.Music_CG, isBKMusic: true);
    }

    protected override void OnFrame()
    {
        if (hold || cameraPart.Length == 0) return;
        timer += Time.Delta;
        ShowShot(true);
        float time = cameraPart[index].time;
        if (index == cameraPart.Length - 2 && timer > time - EndAhead)
        {
            index++;
            Client.EventMgr.SendEvent(EventEnum.CG_END, []);
        }
        else if (index < cameraPart.Length - 2 && timer > time + delayTimeInClip) Cut();
    }

    void Cut()
    {
        if (index == SoundAfter) AudioController.Instance?.SetAudio(AudioName.Music_CG_Audio);
        ShowShot(false);
        index++;
        timer = 0;
        ShowShot(true);
    }

    void ShowShot(bool isShown) => cameraPart.ElementAtOrDefault(index)?.camera.Node.Active = isShown;
}

/// <summary>Tidies up once when its cut-scene ends or is skipped; the scene says what follows: <c>ended=EnterGameScene</c>.</summary>
public sealed class CGListener : Component
{
    public Signal Ended { get; } = new();

    /// <summary>Sent with the number of a story that the cut-scene wants told.</summary>
    public Signal<int> StoryWanted { get; } = new();

    protected override void OnCreate()
    {
        this.Hear(OnEnd, EventEnum.CG_END);
        this.Hear((StoryWanted wanted) => { if (IsWorking) StoryWanted.Send(wanted.Story); });
    }

    void OnEnd()
    {
        if (!IsWorking) return;
        Enabled = false;
        foreach (var shot in Node.AllBelow<CameraCG>()) shot.TimeScale = 1;
        Time.Scale = 1;
        TutorialSkipTip.Close();
        Ended.Send();
    }
}
