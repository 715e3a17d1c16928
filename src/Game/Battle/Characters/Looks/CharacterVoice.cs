namespace Game;

public enum CharacterVoiceType { die01, open01, show01, skill01, skill02, skill03, voice1, voice2, voice3, run, hit }

[TemplateRecord]
public sealed class CharacterVoiceInfo
{
    public CharacterVoiceType type;

    /// <summary>A sound by its name or its file, as <see cref="AudioController.Find"/> takes them.</summary>
    public string autoClipName = "";

    public Sound? Clip => field ??= AudioController.Find(autoClipName);
}

/// <summary>A character's calls and footsteps.</summary>
public sealed class CharacterVoice : CharacterCom
{
    /// <summary>Of several of one type the last counts, so that a template can replace what its part has.</summary>
    public List<CharacterVoiceInfo> clipInfos = [];

    /// <summary>Whose call it has, by the name of a hero's template. Its strongest skill and whoever presents it let it be heard.</summary>
    public string CallOf = "";

    /// <summary>The seconds from one footstep to the next.</summary>
    public float TimeInterval = 0.3f;

    float timer;

    static bool IsAudioOn => AudioController.Instance is { IsAudioOn: true };

    /// <param name="fromCharacter">Whether it comes from where the character is, or else takes the place of the last call.</param>
    public void PlayVoice(CharacterVoiceType type, bool fromCharacter)
    {
        if (!IsAudioOn || (clipInfos.FindLast(info => info.type == type)?.Clip ?? OwnCall(type)) is not { } clip) return;
        if (fromCharacter) Play(clip);
        else UICharacterAudioSource.Play(clip);
    }

    /// <summary>Plays any sound where the character is.</summary>
    public void Play(Sound? sound)
    {
        if (IsAudioOn && sound is not null) Get<SoundSource>()?.PlayOnce(sound);
    }

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff) => CallOf = heroInfo.Data.Prefab;

    public void PlayRunAudio() => Enabled = true;

    /// <summary>The next run begins somewhere between two steps, or a team that sets out together would march.</summary>
    public void StopRunAudio()
    {
        Enabled = false;
        timer = Random.Shared.NextSingle() * TimeInterval;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Enabled = false; // only steps take frames
    }

    Sound? OwnCall(CharacterVoiceType type) => CallOf != "" && type is CharacterVoiceType.skill03 or CharacterVoiceType.show01
        or CharacterVoiceType.voice2 ? UICharacterAudioSource.CallOf(CallOf) : null;

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer < TimeInterval) return;
        timer = 0;
        PlayVoice(CharacterVoiceType.run, true);
    }
}
