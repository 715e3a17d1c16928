namespace CG;

/// <summary>On the camera of a shot: sets the pace while that is shown, and who is on stage.</summary>
public sealed class CameraCG : Component
{
    Node[] shownByShot = [], hiddenByShot = [];

    /// <summary>Those who appear do so after <see cref="delayTime"/>, and move at <see cref="Speed"/>.</summary>
    public Node[] objectsShownDuringShot = [], objectsHiddenDuringShot = [];
    public float delayTime, TimeScale = 1, Speed = 1;
    public bool hideObjectsAfterShot = true;

    protected override void OnEnable()
    {
        shownByShot = [];
        hiddenByShot = [.. objectsHiddenDuringShot.Where(static node => node.Active)];
        Switch(hiddenByShot, false);
        Run(ShowLater());
    }

    protected override void OnFrame()
    {
        Time.Scale = TimeScale;
        if (CGController.Instance is { hold: true }) return;
        foreach (var node in objectsShownDuringShot) node.Get<Animator>()?.Speed = Speed;
    }

    protected override void OnDisable()
    {
        if (hideObjectsAfterShot) Switch(shownByShot, false);
        Switch(hiddenByShot, true);
    }

    static void Switch(Node[] nodes, bool isOn)
    {
        foreach (var node in nodes.Where(static node => node != null)) node.Active = isOn;
    }

    IEnumerator<Wait> ShowLater()
    {
        yield return Wait.Seconds(delayTime);
        shownByShot = objectsShownDuringShot;
        Switch(shownByShot, true);
    }
}

/// <summary>Shakes a camera once, shortly after it appears; all of them if it names none.</summary>
public sealed class CGShake : Component
{
    public float DelayTime = 0.1f;
    public CameraShake? ShakeCamera;

    protected override void OnEnable() => Run(ShakeLater());

    IEnumerator<Wait> ShakeLater()
    {
        yield return Wait.Seconds(DelayTime);
        if (ShakeCamera == null) CameraShake.ShakeAll(World);
        else ShakeCamera.Shake();
    }
}

/// <summary>What the clips of a cut-scene call to bring on its villain, to fade and to speak.</summary>
public sealed class ShowCGObject : Component
{
    public Node? goYoaji, goShowYaojiEffect, goYaojiCharge, goYaojiSkill, goYaojiSpark, goSpeedLine;

    static Game.MainUICameraFade? Fade => Game.MainUICameraFade.instance;

    public void ShowYaoji() => goYoaji?.Active = true;
    public void HideYaoji() => goYoaji?.Active = false;
    public void ShowYaojiEffect() => goShowYaojiEffect?.Active = true;
    public void ShowYaojiCharge() => goYaojiCharge?.Active = true;
    public void ShowYaojiSkill() => goYaojiSkill?.Active = true;
    public void HideYaojiSkill() => goYaojiSkill?.Active = false;
    public void ShowYaojiSpark() => goYaojiSpark?.Active = true;
    public void ShowSpeedLine() => goSpeedLine?.Active = true;

    public void FadeOut(float time) => Fade?.FadeOut(Color.Black, time);
    public void FadeIn(float time) => Fade?.FadeIn(Color.Black, time);
    public void WhiteFadeOut(float time) => Fade?.FadeOut(Color.White, time);
    public void WhiteFadeIn(float time) => Fade?.FadeIn(Color.White, time);

    public void PlayAudio(string name) => AudioController.Instance?.PlayGuideAudio(name);
    public void CloseAudio() => AudioController.Instance?.CloseGuideAudio();
}

/// <summary>What they call to have a story told, and to end it all.</summary>
public sealed class ShowStoryInCG : Component
{
    public void ShowStoryDialog(int storyID) => Client.EventMgr.Send(new StoryWanted(storyID));
    public void EndCG() => Client.EventMgr.SendEvent(EventEnum.CG_END, []);
}
