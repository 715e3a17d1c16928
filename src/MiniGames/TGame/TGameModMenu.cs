using OrvPlugin.Security;

namespace TGame;

/// <summary>The host of tap-merge.</summary>
public sealed class TGameModMenu : Host
{
    public override GameCenterRankingType Game => GameCenterRankingType.TGame;

    protected override ClientConfig LoadConfig() => new("ClientConfigTGame");

    protected override void Open()
    {
        ScoreController.ReportMissing();
        HallBoard.Show();
        if (!Defines.IsTutorial) Tutorial.Show();
    }
}

/// <summary>Offers an interstitial at the first touch after each interval; the pacing may still refuse it.</summary>
public sealed class PlayInterAdOneMinute : Component
{
    double lastTime;

    protected override void OnStart() => lastTime = Time.Now;

    protected override void OnFrame()
    {
        if (!Host.IsInited || Time.Now - lastTime < Host.Config.IntInterval || !World.Get<Input>().IsDown(PointerButton.Left)) return;
        lastTime = Time.Now;
        Host.Ads.Manager.ShowInter();
    }
}

/// <summary>The names of what is kept in the player's save.</summary>
public static class Defines
{
    public const string BEST_SCORE = "best_score", LAST_SCORE = "last_score", Recover = "recover", RELIVE_NUM = "relive_num",
        MAX_MERGE_NUM = "max_merge_num", MAX_CURRENT_MERGE_NUM = "max_current_merge_num", UNBELIEVABLE_NUM = "unbelievable_num",
        MAX_COMBO_NUM = "max_combo_num", IS_CLICK_BUBBLE = "is_click_bubble", TOOL1_COUNT = "tool1_count", TOOL2_COUNT = "tool2_count";

    const string IS_TUTORIAL = "is_tutorial";

    /// <summary>Whether anybody on this device has been through the tutorial.</summary>
    public static bool IsTutorial { get => SettingsAES.GetBool(IS_TUTORIAL); set => SettingsAES.SetBool(IS_TUTORIAL, value); }

    /// <summary>The best score that this device or the server knows.</summary>
    public static int BestScore => Math.Max(Host.Save[BEST_SCORE].OptInt(0), Client.GameCenter.TGameHighestScore);
}

public static class GloablData
{
    const string Key = "enter_game_num";

    /// <summary>How many games were begun on this device.</summary>
    public static int StartGameNum { get => SettingsAES.GetInt(Key); set => SettingsAES.SetInt(Key, value); }
}

/// <summary>What is counted.</summary>
public static class Stats
{
    public static readonly StatEvent Start = new("开局"), Relive = new("复活"), Achievements = new("点击成就"), Share = new("点击分享"),
        Leaderboard = new("点击排行榜"), TutorialBegun = new("进入新手引导"), TutorialPassed = new("通过新手引导"),
        TutorialSkipped = new("跳过新手引导");
}
