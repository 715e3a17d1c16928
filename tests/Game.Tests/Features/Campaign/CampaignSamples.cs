/*
 * Prepares campaign screens with made-up progress so that they can be shown and photographed. The
 * SampleOf methods each open one screen, most of them through Halfway, which hands out stars and a
 * team first. Ended builds on Halfway and also fills in a battle's result, so that the boards
 * after a battle have something to show. The Sheet methods take a Studio, sign in and photograph
 * several screens in a row, some by calling the samples. Samples change the signed-in account, so
 * the order of signing in, showing and clearing matters.
 */
namespace Game.Tests.Features;

/// <summary>The campaign's screens, half way through the second chapter; and the ends of battles that nobody had to fight.</summary>
static class CampaignSamples
{
    static readonly int[] team = [8001, 8009, 8010, 8002, 8011];

    [SampleOf(typeof(AdventureWorldBoard))]
    static void World() => Halfway(AdventureWorldBoard.ShowAtOnce);

    [SampleOf(typeof(AdventureLevelBoard))]
    static void Chapter() => Halfway(static () => AdventureLevelBoard.Show(Client.Campaign.GetChapter(2)!, true, false));

    [SampleOf(typeof(GameLevelInfoDialog))]
    static void Level() => Halfway(static () =>
    {
        var level = Client.Campaign[101009]!;
        // Starts at the level before this one, so all earlier ones get full stars while 101009
        // itself is left as it was.
        for (var won = level.PrevCampaign; won is not null; won = won.PrevCampaign) won.SetClearRank(CampaignInfo.AllStars);
        level.InitRecord(new() { ["Nickname"] = "提灯的阿满", ["Time"] = 83_456 });
        GameLevelInfoDialog.Show(level, false, -1);
    });

    [SampleOf(typeof(DungeonsQueryDialog))]
    static void Dungeons() => Halfway(DungeonsQueryDialog.Show);

    [SampleOf(typeof(GoToDialog))]
    static void GoTo() => GoToDialog.Show(Client.Campaign[2003]!);

    [SampleOf(typeof(FightPrepareBoard))]
    static void Prepare() => Halfway(static () => FightPrepareBoard.Show(new CampaignPreparation(Client.Campaign[2005])));

    [SampleOf(typeof(FightNoticeTip))]
    static void Notice() => FightNoticeTip.Show(new("还有英雄可以加入出战阵容，是否继续？", 2, "继续", "取消", null, null));

    [SampleOf(typeof(SweepDialog))]
    static void Sweep()
    {
        var result = new SweepResult { Extra = [new(Client.Campaign[2003]!.Data.SweepReward[0])] };
        // Two different runs: one with goods, gold and experience, and one with gold and
        // experience alone.
        result.Rewards.AddRange([Loot(16009), new() { GoldReward = 12345, PlayerExp = 120 }]);
        SweepDialog.Show(result);
    }

    [SampleOf(typeof(VictoryBoard))]
    static void Victory() => Ended(2003, VictoryBoard.Show);

    [SampleOf(typeof(TaskVictoryBoard))]
    static void TaskVictory() => Ended(2004, TaskVictoryBoard.Show);

    [SampleOf(typeof(RaidVictoryBoard))]
    static void Raid()
    {
        (Client.Campaign[201003]!.BossDamage, Client.Campaign[201003]!.BossDamagePercent) = (1234567, 0.1234f);
        Ended(201003, RaidVictoryBoard.show);
    }

    [SampleOf(typeof(DefeatBoard))]
    static void Defeat() => Ended(101009, DefeatBoard.Show);

    [SampleOf(typeof(BackToLevelTipDialog))]
    static void Again() => Ended(2003, BackToLevelTipDialog.Show);

    [SampleOf(typeof(TaskCampaignStartBoard))]
    static void TaskBanner() => TaskCampaignStartBoard.show(true, null);

    [SampleOf(typeof(DamageDialog))]
    static void Damage()
    {
        // Damage falls with the place: the first hero gets 1234567, the second half of it, the
        // third a third. The query runs anew for each list below, the first taking places one to
        // five and the second six to eleven.
        var dealt = Client.Me.GetMyHeros().Select(static (hero, place) => new HeroDamageStatis(hero, 1234567f / (place + 1)));
        DamageDialog.Show([.. dealt.Take(5)], [.. dealt.Skip(5).Take(6)]);
    }

    /// <summary>Every sheet of the world map, the first chapter of every land, a second one, an elite one and one of the guild.</summary>
    [Sheet]
    static void CampaignMaps(Studio studio)
    {
        studio.SignIn();
        CampaignShortcuts.WinUpTo(15005);
        studio.Run(0.1f);
        AdventureWorldBoard.ShowAtOnce();
        // The shot comes before the slide, so the sheet on which the map opens is photographed
        // too.
        for (int sheet = 0; sheet < 4; sheet++)
        {
            studio.Run(1);
            studio.Shoot();
            Studio.Find<AdventureWorldBoard>(UI.Ins.Node)[0].LeftSlider();
        }
        foreach (int chapter in new[] { 1, 3, 5, 7, 9, 11, 13, 15, 2, 101, 201 })
        {
            AdventureLevelBoard.Show(Client.Campaign.GetChapter(chapter)!, true, false);
            // The chapter's map is given 2.5 seconds to settle before its shot, and is closed
            // afterwards so that the maps don't pile up.
            studio.Run(2.5f);
            studio.Shoot();
            UI.Dialog.CloseUI();
        }
    }

    /// <summary>The chiefs at the ends of the later chapters, who are the largest.</summary>
    [Sheet]
    static void CampaignChiefs(Studio studio)
    {
        studio.SignIn();
        foreach (int chapter in new[] { 4, 6, 8, 9, 10, 12, 13, 14, 16 })
        {
            GameLevelInfoDialog.Show(Client.Campaign.GetChapter(chapter)!.LastCampaign!, true, -1);
            studio.Run(1);
            studio.Shoot();
            UI.Dialog.UIBackTo();
        }
    }

    /// <summary>The stars drop in, the bars count up, the goods arrive.</summary>
    [Sheet]
    static void VictoryReveal(Studio studio)
    {
        studio.SignIn();
        Victory();
        // Nine shots at 0.36 seconds apart cover about the first three seconds of the board.
        studio.Strip(shots: 9, every: 0.36f);
    }

    /// <summary>The smaller screens, side by side.</summary>
    [Sheet]
    static void CampaignDialogs(Studio studio)
    {
        (Action, float)[] samples =
        [
            (Sweep, 5), (Dungeons, 1), (GoTo, 1), (Damage, 2), (Raid, 2), (Raid, 5), (TaskVictory, 4), (Again, 1), (Notice, 1),
            (TaskBanner, 1), (TimeUpDialog.Show, 1), (AdventurePoemDialog.Show, 5.4f),
        ];
        // The number is how many seconds a screen runs before its shot. Raid stands here twice, to
        // be seen both at 2 and at 5 seconds. Signing in and clearing around every sample keeps
        // the progress and windows of one out of the next.
        foreach (var (sample, seconds) in samples)
        {
            studio.SignIn();
            sample();
            studio.Run(seconds);
            studio.Shoot();
            studio.Clear();
        }
    }

    static void Halfway(Action show)
    {
        // Walks back from 2004 to the first level and gives two stars to even map numbers and
        // three to odd ones: 2004 gets 2 + 0, 2003 gets 2 + 1. The chapters so show both complete
        // and incomplete levels.
        for (var level = Client.Campaign[2004]; level is not null; level = level.PrevCampaign) level.SetClearRank(2 + level.Data.MapID % 2);
        // Has to follow the loop above, for the tasks are checked against the stars given there.
        foreach (var task in Client.Campaign.GetChapterRankTask(2)) task.CheckState();
        Client.Campaign.Team.SetHeros([.. team.Select(Client.Me.GetMyHero)]);
        show();
    }

    /// <summary>
    /// Leaves the game as if the level had just been won with all stars, without a battle, and then
    /// shows the given board. Defeat uses it as well, since its board needs the same level, team
    /// and battle data.
    /// </summary>
    static void Ended(int mapID, Action show) => Halfway(() =>
    {
        var (game, level) = (Client.Game, Client.Campaign[mapID]!);
        game.SetUp(level, GameMode.Campaign, Client.Campaign.Team);
        game.GameInfo.Reset();
        // Comes before the experience is added below, so that what is noted here is the state
        // before the battle.
        game.GameInfo.RecodeNowExp();
        game.GameInfo.Reward.Add(Loot(mapID));
        (game.GameInfo.ClearRank, game.StarLimitTime) = (CampaignInfo.AllStars, level.Data.StarAcchievementLimitTime);
        // Places in the team can be empty, hence the null check.
        foreach (var hero in Client.Campaign.Team.Heros) hero?.Level.AddExp(level.Data.RewardHeroExp);
        Client.Me.Level.AddExp(game.GameInfo.Reward.PlayerExp);
        show();
    });

    static GameReward Loot(int mapID)
    {
        var loot = new GameReward { GoldReward = 1280, PlayerExp = 120 };
        loot.DroppedItems.AddRange(Client.Campaign[mapID]!.Data.GetDisplayDropItems());
        return loot;
    }
}
