/*
 * Plays campaign levels at random: winning, losing, running away, sweeping, resetting elite levels
 * and taking star rewards. Prepare has to leave cleared levels behind, because Sweep and
 * UseUpElite pick from them without allowing for an empty choice. Fight is the common path of the
 * playing steps: it forecasts whether the level may be entered, compares that with the answer,
 * lets the given ending run and closes the map. Describe lists levels, drops, the team and the
 * player's means.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

sealed class RandomCampaign : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gem, 20_000);
        Give(ItemType.SweepTicket, 300);
        GiveHeroes();
        CampaignShortcuts.WinUpTo(2006);
        CampaignShortcuts.WinUpTo(101003);
        CampaignShortcuts.SaveTeam(Client.Me.Role!.ID);
    }

    public override Action[] Requests =>
    [
        Rest, SpendStamina, ChangeTeam, WinNext, WinAny, Lose, RunAway, Sweep, Sweep, UseUpElite, TakeStarReward, LookAtBoards, AskWrongly,
    ];

    /// <summary>
    /// A level won with 0 stars gets its general line, which asks for a clear time above 0, but no
    /// elite line, which asks for a rank above 0.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        .. Levels.Where(level => level.ClearTime > 0).Select(level =>
            $"level {level.Data.MapID}: {level.ClearRank} stars, {level.ClearTime} times"),
        .. Levels.Where(level => level is { IsElite: true, ClearRank: > 0 }).Select(level =>
            $"elite {level.Data.MapID}: {level.TodayPlayedTimes} today, {level.TodayResetElite} resets, "
            + $"{level.Data.DropItems.Sum(drop => level.GetTodayDropCount(drop.Item.ID))} stones"),
        .. Levels.SelectMany(level => level.Data.GetDisplayDropItems()).Distinct().Select(item => $"item {item.ID}: {item.NowAmount}"),
        .. Client.Campaign.Team.Heros.OfType<HeroInfo>().Select((hero, place) =>
            $"campaign place {place}: {hero.Data.ID} at {hero.Level.Exp}"),
        $"stars {Client.Campaign.TotalRank}, gold {Client.Me.Gold.Amount}",
        $"gems {Client.Me.Gem.Amount}, tickets {Client.Me.SweepTicket?.Amount}",
        $"experience {Client.Me.Level.Exp} and {Client.Me.Level.advancedExp}, stamina {Client.Me.Stamina.NowValue}",
    ];

    static IEnumerable<CampaignInfo> Levels => new[] { CampaignType.Normal, CampaignType.Elite }
        .SelectMany(Client.Campaign.GetAllChapters).SelectMany(chapter => chapter.Campaigns.Values);

    /// <summary>
    /// Picks again on each access, so a step that needs the same level twice has to keep it in a
    /// variable.
    /// </summary>
    CampaignInfo AnyOpen => Any(Levels.Where(level => level.Unlocked))!;

    void Rest() => Give(ItemType.RewardStamina, 100);

    void ChangeTeam()
    {
        var team = new TeamInfo();
        // Takes 0 to 5 heroes, so an empty team is tried as well.
        foreach (var hero in Client.Hero.GetAllHeros(0, true).OrderBy(_ => Random.Next()).Take(Random.Next(6))) team.SetHero(hero.ID, -1);
        Client.Campaign.SaveTeam(team, null);
    }

    /// <summary>
    /// Once no level is new, any open one is played instead.
    /// </summary>
    void WinNext() => Fight(Any(Levels.Where(level => level.IsNewLevel)) ?? AnyOpen, Win);
    void WinAny() => Fight(AnyOpen, Win);
    void Lose() => Fight(AnyOpen, level => level.GameFail(Assert.True));
    /// <summary>
    /// The ending does nothing: the map is closed with neither a win nor a loss reported.
    /// </summary>
    void RunAway() => Fight(AnyOpen, _ => { });

    void Fight(CampaignInfo level, Action<CampaignInfo> end)
    {
        // Read before the start, which may use up what CanEnter depends on. Both the level and its
        // kind of campaign have to be open.
        bool mayEnter = level.CanEnter && Client.Campaign.GetFunc(level.Data.CampaignType!.Value)!.Unlocked;
        level.StartGame(isStarted => Assert.Equal(mayEnter, isStarted));
        Play.Settle();
        if (!mayEnter) return;
        end(level);
        Play.Settle();
        Client.Game.CloseMap();
    }

    void Win(CampaignInfo level)
    {
        // The enemies are beaten and the result is set before GameWin is called. The rank is 0 to
        // 3 stars and the time 0 to 199.
        CampaignShortcuts.BeatEverybody();
        (Client.Game.GameInfo.ClearRank, Client.Game.GameInfo.timePassLevel) = (Random.Next(4), Random.Next(200));
        level.GameWin(Assert.True);
    }

    void Sweep() => Sweep(Any(Levels.Where(level => level is { Data.IsRepeat: true, ClearRank: > 0 }))!);

    void UseUpElite()
    {
        var level = Any(Levels.Where(level => level is { IsElite: true, ClearRank: CampaignInfo.AllStars }))!;
        // Spends all remaining plays in one sweep. When the same level is picked again that day it
        // has none left, and the reset gets its turn.
        if (level.RemainPlayTimes > 0) level.Sweep(level.RemainPlayTimes, false, null);
        else level.ResetElite(null);
    }

    void TakeStarReward()
    {
        var task = Any(Client.Campaign.GetChapterRankTask(AnyOpen.Data.Chapter!.ID))!;
        // The state is brought up to date first, since CanGetReward decides which of two opposite
        // answers is expected: a grant, or a refusal of the same task.
        task.CheckState();
        if (task.CanGetReward) task.GetReward((isDone, _) => Assert.True(isDone));
        else Refused("Task", "GetTaskReward", task.Data.ID);
    }

    void LookAtBoards()
    {
        Client.Campaign.GetLeaderBoard((isDone, _) => Assert.True(isDone));
        // The ID -1 goes along with that of an open level, and the request is still expected to
        // succeed.
        Client.Campaign.GetChapterRecord([AnyOpen.Data.MapID, -1], Assert.True);
    }

    /// <summary>
    /// The sweeps cover a count of -1, one of int.MaxValue and a third argument of 1,000,000. The
    /// teams cover a hero listed twice.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Campaign", "SetTeam", new JArray { 9001 }, new JNull()),
        () => Refused("Campaign", "SetTeam", new JArray { 8001, 8001 }, new JNull()),
        () => Refused("Campaign", "SetTeam", new JArray { 8001 }, new JObject { ["ID"] = 8111, ["Index"] = 999 }),
        () => Refused("Campaign", "Start", 116009, new JNull()),
        () => Refused("Campaign", "Start", 201003, new JNull()),
        () => Refused("Campaign", "GameWin", 116009, 3, 0, new JArray(), 116, 9000, false),
        () => Refused("Campaign", "GameFail", 116009),
        () => Refused("Campaign", "Sweep", 1001, 1, 0, new JArray()),
        () => Refused("Campaign", "Sweep", 1003, -1, 0, new JArray()),
        () => Refused("Campaign", "Sweep", 1003, int.MaxValue, 0, new JArray()),
        () => Refused("Campaign", "Sweep", 1003, 1, 1_000_000, new JArray()),
        () => Refused("Campaign", "GemSweep", 1003, 1, 0, new JArray { new JArray { 10200, 1 } }),
        () => Refused("Campaign", "BuyEliteTicket", 1003),
        () => Refused("NewMainTask", "TaskCampaignWin", new JArray { 8001 }, "48-1", -1, -1),
    ])!();
}
