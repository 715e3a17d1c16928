/*
 * Puts one player through random guild business and describes the outcome as lines of text.
 * Prepare hands out gems, refresh items and heroes; Requests is the pool of actions; Describe
 * reads errands, rungs, raids and purse from the client's modules. The actions share no field
 * here: they look at Client afresh and turn back when a precondition such as membership is
 * missing, so they may come in varied order. Where an action has picked a task that is ready, its
 * callback asserts that the request succeeds, while AskWrongly sends requests that must be
 * refused.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

/// <summary>A member's errands, activity, campaign and boss, in changing guilds.</summary>
sealed class RandomGuildWork : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gem, 50_000);
        Give(ItemType.GuildTaskRefresh, 99);
        GiveHeroes();
    }

    /// <summary>
    /// Send and Raid stand twice among the fifteen entries, so an even draw gives them two chances
    /// in fifteen and the others one.
    /// </summary>
    public override Action[] Requests =>
        [Send, Send, Recall, Hurry, Fetch, Redraw, Claim, Raid, Raid, OpenChest, Reset, Boss, Move, Wait, AskWrongly];

    public override void Finish() => Activity.GetState(null); // what residents have done is heard of only by asking

    /// <summary>
    /// Hero IDs are sorted, so the same team in another order of seats gives the same text;
    /// OfType&lt;int&gt; passes over null entries.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        .. Errands.Select(task =>
            $"errand {task.Data.ID}: {task.LeftTimeStr} {string.Join(' ', task.Team.GetIDList().OfType<int>().Order())}"),
        .. Rungs.Select(task => $"rung {task.Data.ID}: {task.State}"),
        $"activity {Activity.guildProgress} {Activity.personalProgress}, dots {Tasks.NotifyMark.IsNotify} {Activity.NotifyMark.IsNotify}",
        $"raids {Client.Campaign.TodayTeamPlayedTimes}, coins {Client.Me.GuildCoin.Amount}, redrawn {Tasks.RefreshCount}",
        $"after guild work: gold {Client.Me.Gold.Amount}, gems {Client.Me.Gem.Amount}, stamina {Client.Me.Stamina.NowValue}",
    ];

    static ModGuildTask Tasks => Client.GuildTask;
    static ModGuildActivity Activity => Client.GuildActivity;
    static GuildTaskInfo[] Errands => [.. Tasks.GetFixedTaskList(), .. Tasks.GetRandomTaskList()];

    static GuildLadderTask[] Rungs =>
        [.. Activity.GetGuildActivityTask_Box(), .. Activity.GetPersonalActivityTask(), .. Activity.GetPersonalActivityTask_Box()];

    /// <summary>
    /// The guild is checked first, so FuncMgr is asked only for a member. The name must be one that
    /// GetFunc knows, since its result is used without a null check.
    /// </summary>
    static bool IsMemberWith(string feature) => Client.Me.Guild is not null && Client.FuncMgr.GetFunc(feature)!.Unlocked;

    void Move()
    {
        // A member leaves on a draw of 0 out of 0 to 3. On the other three draws the else branch
        // is tried, but it needs a null guild, so nothing happens.
        if (Client.Me.Guild is { } guild && Random.Next(4) == 0) guild.Leave(null);
        else if (Client.Me.Guild is null && Client.Guild.GetFunc().Unlocked) Join();
    }

    void Join()
    {
        // The request goes straight through DataPack and not through a guild object, so
        // GetMyGuildInfo follows to ask for the guild just joined.
        Client.DataPack.Ask("GuildShortcut", "Join", [Any(["1004", "1006"]), (int)Any([GuildDuty.Member, GuildDuty.Elder])], null);
        Client.Guild.GetMyGuildInfo(null);
    }

    void Send()
    {
        // Stamina comes first because sending heroes costs some. Settle has to stand between Read
        // and Errands, or the choice would be made from the list as it was before the answer.
        Give(ItemType.RewardStamina, 20);
        Tasks.Read();
        Play.Settle();
        if (Any(Errands.Where(static task => task.StartTime == 0)) is { } waiting) RandomErrands.Send(waiting);
    }

    void Recall() => Any(Errands)?.GiveUp(null);
    /// <summary>
    /// Only a task under way is picked, so a refusal is a failure; with none under way, Any gives
    /// null and no request is sent.
    /// </summary>
    void Hurry() => Any(Errands.Where(static task => task.IsUnderWay))?.FinishNow(static (isDone, _) => Assert.True(isDone));
    void Fetch() => Any(Errands.Where(static task => task.CanGetReward))?.GetReward(static (isDone, _) => Assert.True(isDone));
    void Redraw() => Tasks.UpdateInfo(null);
    void Claim() => Any(Rungs.Where(static task => task.CanGetReward))?.GetReward(static (isDone, _) => Assert.True(isDone));
    /// <summary>
    /// The steps are 5 minutes, 70 minutes, 5 hours and 25 hours; the last one is longer than a day
    /// and so always reaches another date.
    /// </summary>
    void Wait() => Play.Clock.Time += TimeSpan.FromMinutes(Any([5, 70, 300, 1500]));

    void Raid()
    {
        if (!IsMemberWith("Campaign.Guild")) return;
        CampaignShortcuts.SaveTeam([.. Client.Me.GetMyHeros().Take(4).Select(static hero => hero.Data.ID)]);
        // NowTeamCampIndex is read only after this progress has been asked for. If the index leads
        // to no guild level, the raid ends here.
        Done(Client.Campaign.GetTeamCampaignProgress);
        if (Client.Campaign[Client.Campaign.NowTeamCampIndex] is not GuildCampaignInfo level) return;
        level.QueryPrepare(Assert.True);
        if (!Done(level.StartPrepare) || level.PrepareState != CampaignPrepareState.OK) return;
        // One prepared raid in four is called off instead of fought.
        if (Random.Next(4) == 0)
        {
            level.CancelPrepare(Assert.True);
            return;
        }
        Client.DataPack.Ask("GuildCampaign", "Start", [level.Data.MapID], Assert.True);
        Play.Settle();
        Client.Game.CloseMap(); // other features leave their battles' loot lying
        Client.Game.SetUp(level, GameMode.Campaign, Client.Campaign.Team);
        // The draw 0, 1 or 2 becomes 0, 0.5 or 1. Dividing by 2f matters: whole-number division
        // would give 0, 0 and 1. Life and damage are both set before GameWin is called.
        level.SetBossLife(level.BossLife.Keys.First(), Random.Next(3) / 2f);
        level.BossDamage = Random.Next(900_000);
        Assert.True(Done(level.GameWin));
        Client.Game.CloseMap();
        Client.Leaderboard.GetTeamDamageLeaderBoard(static (isThere, _) => Assert.True(isThere));
    }

    void OpenChest()
    {
        if (!IsMemberWith("Campaign.Guild") || !Done(Client.Campaign.GetTeamCampaignProgress)) return;
        // The state is the one read before the request, so a chest must open exactly when it was
        // Completed, and any other must be refused.
        foreach (var (chest, state) in Client.Campaign.TeamCampRewardsState.Index())
            Client.Campaign.GetTeamCampaignReward(chest, (isDone, _) => Assert.Equal(state == TaskState.Completed, isDone));
    }

    void Reset()
    {
        // Chests are tried before the reset request goes out, so what has been earned is claimed
        // first.
        OpenChest();
        Client.Campaign.ResetTeamCampaign(null);
    }

    void Boss()
    {
        var bosses = Client.GuildBoss;
        if (!IsMemberWith("GuildBoss") || !Done(bosses.Refresh)) return;
        if (bosses.CanBuyBoss) bosses.BuyBossField(Any(bosses.GetGuildBossDataList())!.MapID, null);
        var hero = Any(Client.Me.GetMyHeros())!.Data.ID;
        bosses.SetTeam(Lair.TeamOf(hero), Assert.True);
        bosses.GetLeaderBoard(static (isThere, _) => Assert.True(isThere));
        // The team must be set and the answers in before the current field is looked up. A field
        // that is not opening, or that refuses Enter or Start, ends the visit without a fight.
        Play.Settle();
        if (bosses.GetCurrentField() is not { IsOpening: true } field || !Done(field.Enter) || !Done(field.Start)) return;
        Client.DataPack.Ask("GuildBoss", "EnterRoom", [0, hero, hero], Assert.True);
        Client.DataPack.Ask("GuildBoss", "ReportDamage", [0, Random.Next(100_000)], Assert.True);
        field.UpdateLeader(Assert.True);
        field.UpdateLeaderDamage(Assert.True);
        field.BattleOver(Random.Next(1000), Assert.True);
        // Draws of 1 and 2 revive, so this happens in two of three fights. Its outcome is left
        // unchecked, unlike the steps around it.
        if (Random.Next(3) > 0) field.GemRevive(null);
        Client.DataPack.Ask("GuildBoss", "LeaveRoom", [0], Assert.True);
        field.Leave(Assert.True);
    }

    /// <summary>
    /// One of the eight requests is drawn and run. Without an unfinished errand the second one asks
    /// for ID 0, whereas the fourth needs at least one rung that cannot be claimed.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("GuildTask", "Start", 999, new JArray { 8001 }),
        () => Refused("GuildTask", "GetReward", Any(Errands.Where(static task => !task.CanGetReward))?.Data.ID ?? 0),
        () => Refused("GuildActivity", "GetGuildReward", 1),
        () => Refused("GuildActivity", "GetPersonalReward", Any(Rungs.Where(static task => !task.CanGetReward))!.Data.ID),
        () => Refused("GuildCampaign", "GetTeamReward", 4),
        () => Refused("GuildCampaign", "Start", 1003),
        () => Refused("GuildBoss", "BuyBossField", 9901),
        () => Refused("GuildBoss", "ReportDamage", 0, -5),
    ])!();
}
