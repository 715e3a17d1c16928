namespace GameUI;

/// <summary>The paper in the story's place once that has ended: the next thing that the player hasn't won yet, and the way there.</summary>
public sealed class AfterStory : Component
{
    const float LookSeconds = 2;

    Aim aim = null!;

    public Label txtName = null!, txtAim = null!;

    public void Go() => aim.Go();

    protected override void OnEnable()
    {
        Look();
        if (Client.Arena is { Ranking: 0 } arena && arena.GetFunc().Unlocked) // it tells places only when it is asked
            ModDataPack.Unasked(() => arena.GetLeaderBoard((isDone, _) => { if (isDone && IsWorking) Look(); }));
    }

    protected override void OnStart() => Every(LookSeconds, Look);

    void Look()
    {
        aim = Stars(CampaignType.Elite) ?? Pinnacle() ?? Arena() ?? Stars(CampaignType.Normal)
            ?? new("各处闲事", "能争的今天都争过了，看看日常还剩什么。", static () => DailyTaskDialog.Show());
        txtName.Text = aim.Name;
        txtAim.Text = aim.Words;
    }

    /// <summary>The last level on the road that can be played today and lacks a star: whoever is through fears none.</summary>
    static Aim? Stars(CampaignType type) =>
        Client.Campaign.GetAllChapters(type).SelectMany(static chapter => chapter.Campaigns.Values).LastOrDefault(static level =>
            level is { CountsStars: true, Unlocked: true, ClearRank: < CampaignInfo.AllStars, RemainPlayTimes: > 0 }) is { } level
            ? new(level.Data.MapName,
                $"{(level.IsElite ? "精英关" : "这一关")}还差{CampaignInfo.AllStars - level.ClearRank}颗星：{new CampaignOffer(level).StarRule}。",
                () => GameLevelInfoDialog.Show(level, true, -1))
            : null;

    static Aim? Pinnacle() => Ladder(Client.PinnacleArena, PinnacleArenaBoard.Show);
    static Aim? Arena() => Ladder(Client.Arena, ArenaBoard.Show);

    static Aim? Ladder(LadderModule arena, Action show) =>
        arena is { IsClosed: false, RemainPlayTimes: > 0 } && arena.Ranking != 1 && arena.GetFunc().Unlocked
            ? new(arena.GetFunc().DisplayName,
                $"{(arena.Ranking > 0 ? $"现在第{arena.Ranking}名，" : "")}今天还能挑战{arena.RemainPlayTimes}场。", show)
            : null;

    sealed record Aim(string Name, string Words, Action Go);
}
