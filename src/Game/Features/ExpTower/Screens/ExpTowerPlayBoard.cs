/*
 * Follows a battle in the tower on the screen. The extras of a run hang on CurrentRun, which is
 * looked up anew at each use; in a keeper's fight it is null, so the package is hidden and
 * ShowGains does nothing. ShowGains runs at the start and again from GetCoin.
 */
using Game;

namespace GameUI;

/// <summary>The board of the tower. On a run it shows the day's experience against the floor's mark, and what has dropped.</summary>
public sealed class ExpTowerPlayBoard : LevelPlayBoard
{
    const int NoticeFrom = 60, NoticeUntil = 55;
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_ExpTowerPlay, ["UI/Dialog/ExpTower/ExpTowerPlayBoard"]) { SortIndex = 0 };

    public Node objPackage = null!, objChat = null!, timeEnough = null!;
    public ProgressBar sliderExp = null!;
    public Label txtExp = null!;
    public CommonItemIcon[] dropReward = [];

    protected override string? LevelName => Client.Game.MapData?.MapName;
    protected override string WaveText => $"第{WaveCount}波";

    static ExpTowerInfo? CurrentRun => Client.Game.MapInfo is ExpTowerInfo { IsRun: true } run ? run : null;

    public static void Show() => UI.Dialog.ShowUI<ExpTowerPlayBoard>(ThisInfo);

    public override void SetData()
    {
        objPackage.Active = CurrentRun is not null;
        objChat.Active = CurrentRun is not null && !Client.Config.IsTVPackage;
        ShowGains();
    }

    /// <summary>Comes with every kill.</summary>
    public override void GetCoin(int count) => ShowGains();

    public override void GetPackage() => PackageIcon.ins?.Collect();

    protected override void OnFrame()
    {
        base.OnFrame();
        // Lit while the time is above 55 and at most 60: 60 shows it, 55 no longer does.
        timeEnough.Active = CurrentRun is not null && UIInterface.CurrentTime() is > NoticeUntil and <= NoticeFrom;
    }

    void ShowGains()
    {
        if (CurrentRun is not { CurrentGetExp: var gained, TowerLevelInfo.Data.maxExp: var mark } run) return;
        txtExp.Text = $"{gained}/{mark}";
        // The cast keeps the fraction: 30 of 120 gives 0.25, where whole numbers would give 0.
        // Above the mark the bar stays full, while the text shows the true number.
        sliderExp.Value = Math.Min(1, (float)gained / mark);
        dropReward.ShowEach(run.Drops, static (icon, drop) => icon.SetItemIconData(drop.Data, drop.Amount));
    }
}
