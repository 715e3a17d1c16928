namespace GameUI;

// How loud it is. The settings have a slider for each group of sounds, and other screens a switch for the music and one for the rest.
// What the player sees on them is always what is heard.
public sealed partial class AudioController
{
    static readonly SoundGroup[] music = [SoundGroup.Music], sounds = [SoundGroup.Effects, SoundGroup.Voice];

    /// <summary>How loud a group of sounds is while it is switched on, from 0 to 1.</summary>
    public float GetLevel(SoundGroup group) => Output[group].Volume;

    /// <summary>Changes it at once; <see cref="KeepLevels"/> when the player lets go.</summary>
    public void SetLevel(SoundGroup group, float level) => Output[group].Volume = level;

    public void KeepLevels()
    {
        foreach (var group in Enum.GetValues<SoundGroup>()) Settings.Set(LevelSetting(group), (int)MathF.Round(100 * GetLevel(group)));
        Settings.Save();
    }

    /// <summary>How loud a group is heard: 0 also while it is switched off.</summary>
    public float GetHeardLevel(SoundGroup group) => IsSwitchedOn(group == SoundGroup.Music) ? GetLevel(group) : 0;

    /// <summary>The player moves a group's slider. Whoever turns it up wants to hear it, also after switching it off.</summary>
    public void Turn(SoundGroup group, float level)
    {
        SetLevel(group, level);
        bool isMusic = group == SoundGroup.Music;
        if (level > 0 && !IsSwitchedOn(isMusic)) SwitchOn(isMusic, true);
    }

    /// <summary>Whether the music is heard, or else anything of the other sounds.</summary>
    public bool IsHeard(bool isMusic) => IsSwitchedOn(isMusic) && !IsTurnedDown(isMusic);

    /// <summary>The player presses a switch. What had been turned down to nothing comes back in full.</summary>
    public void Toggle(bool isMusic)
    {
        bool isWanted = !IsHeard(isMusic);
        SwitchOn(isMusic, isWanted);
        if (!isWanted || !IsTurnedDown(isMusic)) return;
        foreach (var group in GroupsOf(isMusic)) TurnUpFully(group);
    }

    public void TurnUpFully(SoundGroup group)
    {
        SetLevel(group, 1);
        KeepLevels();
    }

    bool IsSwitchedOn(bool isMusic) => isMusic ? isMusicOn : isAudioOn;

    bool IsTurnedDown(bool isMusic)
    {
        foreach (var group in GroupsOf(isMusic)) if (GetLevel(group) > 0) return false;
        return true;
    }

    void SwitchOn(bool isMusic, bool isOn)
    {
        if (isMusic) IsMusicOn = isOn;
        else IsAudioOn = isOn;
    }

    static SoundGroup[] GroupsOf(bool isMusic) => isMusic ? music : sounds;

    static string LevelSetting(SoundGroup group) => $"{group}Level";
}
