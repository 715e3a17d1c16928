namespace MergeBlock;

public enum MusicEnum
{
    Close, Coin, GetReward, Merge, OnClick, Revive, Reward, Saw, TapToPlay, TaskComplete, Turn, TurnEnd, TurnStart, Unlock, Merge_02,
    Merge_03, Pay, Boom, Change, Prop, SpinReward, LayerChange, Merge_25, Failed, Firework, Lift, Land,
}

/// <summary>The game's sounds by name, and its music, which moves on to the next piece whenever it is switched on again.</summary>
public sealed class Sound : Component
{
    /// <summary>The pieces below content/sounds, in their order.</summary>
    public string[] bgClips = [];

    int bgIndex;

    static AudioManager Players => AudioManager.Ins!;

    public static void Play(MusicEnum type, float pitch = 1) => AudioManager.Play(PathOf(type), pitch);

    public static void DelayPlay(MusicEnum type, float delay) => Players.After(delay, () => Play(type));

    /// <summary>Repeats a sound until <see cref="Stop"/>.</summary>
    public static void PlayLooping(MusicEnum type) => Players.VoicePlayer.Play(PathOf(type));

    public static void Stop() => Players.VoicePlayer.Stop();

    public static void PauseBGMusic() => Players.MusicPlayer.Source.Pause();

    public static void PlayBgMusic() => Players.MusicPlayer.Source.Play();

    public static string PathOf(MusicEnum type) => type switch
    {
        MusicEnum.Close => "ui/close",
        MusicEnum.Coin => "ui/coin",
        MusicEnum.GetReward => "ui/reward",
        MusicEnum.OnClick or MusicEnum.Turn => "ui/click",
        MusicEnum.TapToPlay or MusicEnum.TurnStart => "ui/open",
        MusicEnum.TaskComplete or MusicEnum.TurnEnd => "ui/confirm",
        MusicEnum.Unlock => "ui/chest",
        MusicEnum.Pay => "ui/red-packet",
        MusicEnum.Boom => "ui/fireworks",
        MusicEnum.Firework => "shootmerge/firework", // a single one: it is heard with each that is seen
        MusicEnum.Prop or MusicEnum.SpinReward => "ui/star",
        MusicEnum.LayerChange => "ui/page",
        MusicEnum.Merge_25 => "ui/level-up",
        _ => $"mergeblock/{type.ToString().ToLowerInvariant().Replace('_', '-')}",
    };

    public void InitBgMusic()
    {
        Players.MusicPlayer.Play(bgClips[0]);
        Players.MusicPlayer.Changed += () =>
        {
            if (Players.MusicPlayer.IsOn) ResetBGMusic();
        };
    }

    void ResetBGMusic()
    {
        bgIndex = (bgIndex + 1) % bgClips.Length;
        Players.MusicPlayer.Play(bgClips[bgIndex]);
    }
}
