using OrvPlugin.UI;

namespace GameUI;

/// <summary>The sounds of a place, such as wind and water, which fade when a battle there is over.</summary>
public sealed class SceneAudioController : Component
{
    const float Duration = 1;
    static readonly List<SceneAudioController> sceneAudios = [];

    public void FadeOut()
    {
        if (Get<SoundSource>() is { } source)
            Tween.Number(this, source.Volume, 0, Duration, volume => source.Volume = volume).Ease(Easing.Linear);
    }

    public static void FadeOutAll()
    {
        foreach (var audio in sceneAudios) audio.FadeOut();
    }

    protected override void OnEnable() => sceneAudios.Add(this);
    protected override void OnDisable() => sceneAudios.Remove(this);
}

/// <summary>The voice of the hero who is presented: one line at a time.</summary>
public sealed class UICharacterAudioSource : Component
{
    const float GivingWay = 1.2f; // a team that is ready at once calls at once, and the fallen have a voice too
    static UICharacterAudioSource? ins { get => field.OrNull(); set; }

    /// <summary>A hero's call: the phrase of music that is named like its model. Other figures have none.</summary>
    /// <param name="figure">The model, or the name that game data give it.</param>
    public static Sound? CallOf(string figure) =>
        AudioController.Find($"hero/{Path.GetFileName(Resources.Load<NameTable>("models/figures")!.Find(figure) ?? figure)}");

    public static void Call(string figure)
    {
        if (AudioController.Instance is { IsAudioOn: true }) Play(CallOf(figure));
    }

    public static void Play(Sound? clip)
    {
        if (ins == null) return;
        ins.Source.Stop(GivingWay);
        ins.Source.PlayOnce(clip);
    }

    public static void Stop()
    {
        if (ins != null) ins.Source.Stop();
    }

    protected override void OnCreate()
    {
        ins = this;
        Source.Group = SoundGroup.Voice;
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(ins, this)) ins = null;
    }

    SoundSource Source => Node.GetOrAdd<SoundSource>();
}
