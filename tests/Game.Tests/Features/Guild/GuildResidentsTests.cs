/*
 * Checks what the residents of a guild do as time goes by: praying, answering requests, levelling,
 * fighting bosses and filling free places. A test puts the player into a guild with Join or Found,
 * moves the shared clock with Pass, then sends a request such as Refresh and settles before it
 * looks at the result. Where a second account is needed, an OtherPlayer asks the realm directly.
 * Numbers that depend on the residents are checked against ranges.
 */
using static Game.Tests.Features.GuildShortcuts;

namespace Game.Tests.Features;

/// <summary>What the residents of a guild do for it while nobody looks.</summary>
public sealed class GuildResidentsTests : IDisposable
{
    /// <summary>
    /// In seconds, to be compared with time stamps.
    /// </summary>
    const int Day = 24 * 3600;

    readonly TestClock clock = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    readonly SignedInStage stage;

    public GuildResidentsTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void PrayersRaiseTheGuildAndResidentsPrayWhileNobodyLooks()
    {
        var guild = Join(guildID: "1008");
        int exp = guild.Level.Exp, coins = Client.Me.GuildCoin.Amount;
        var prayer = guild.BestPrayInfo;
        prayer.Pray(null);
        Settle();
        Assert.Equal((exp + 100, coins + 200), (guild.Level.Exp, Client.Me.GuildCoin.Amount));
        Assert.Equal(100, Refresh()!.MyPlayer!.TodayDevote);

        Pass(days: 20);
        Refresh();
        // Twenty days must bring between 1500 and 4000 experience, counted from before the
        // player's own prayer. The total keeps growing although the guild has risen above level 1.
        Assert.InRange(guild.Level.Exp - exp, 20 * 5 * 15, 20 * 5 * 40);
        // Today's devotion has gone back to 0 with the new day, while the total still holds the
        // player's 100.
        Assert.Equal((true, 0, 100), (guild.Level > 1, guild.MyPlayer!.TodayDevote, guild.MyPlayer.TotalDevote));
        List<GuildLog> log = [];
        guild.GetEventLog((_, logs) => log = logs!);
        Settle();
        Assert.InRange(log.Count, 60, 80);
        Assert.Equal(log.Select(entry => entry.Time).OrderDescending(), log.Select(entry => entry.Time));
        // the oldest news
        Assert.Contains(log, static entry => entry.Type == GuildLogType.LevelUp && entry.Level("FFFFFF").Contains(">2<"));
    }

    /// <summary>
    /// Moves the clock forward by 25 minutes and back by 9, in turn. From 12:00 it goes to 12:25,
    /// 12:16 and 12:41, so the minutes from 12:16 to 12:25 are passed twice, and a prayer in them
    /// may be logged only once. Ninety such pairs gain 16 minutes each, a full day.
    /// </summary>
    [Fact]
    public void AClockThatIsPutRightByALittleBringsNoVisitTwice()
    {
        const double Minute = 1 / 1440.0;
        var guild = Join(guildID: "1008");
        for (int i = 0; i < 180; i++)
        {
            Pass(days: i % 2 == 0 ? 25 * Minute : -9 * Minute);
            Refresh();
        }
        List<GuildLog> log = [];
        guild.GetEventLog((_, logs) => log = logs!);
        Settle();
        var prayers = log.Where(static entry => entry.Type == GuildLogType.AddExp).Select(static entry => (entry.Time, entry.Executor("")));
        // An empty list would pass the check for doubles, so there has to be at least one prayer.
        Assert.NotEmpty(prayers);
        Assert.Distinct(prayers);
    }

    /// <summary>
    /// Two requests are left open for a day. One guild takes the player in, and the push must name
    /// the guild they are then found in. After leaving they must be in no guild, which shows that
    /// the other request has lapsed.
    /// </summary>
    [Fact]
    public void ResidentsGrantARequestAfterAWhileAndTheOthersLapse()
    {
        using var bajie = new OtherPlayer("Bajie");
        Assert.Equal("该帮会暂不收人", bajie.Ask("Guild", "RequestJoinGuild", Closed).Info);
        bajie.Do("Guild", "RequestJoinGuild", OnRequest);
        Assert.True(bajie.Do("Guild", "GetMyGuildInfo")[0].IsNull);
        bajie.Do("Guild", "RequestJoinGuild", "1005");
        Pass(days: 1);
        bajie.Do("Mail", "CheckNewMail");
        Assert.Equal(bajie.Hear("Guild.OnAccept")[0].AsString(), bajie.Do("Guild", "GetMyGuildInfo")[0]["ID"].AsString());
        bajie.Do("Guild", "LeaveGuild");
        Assert.True(bajie.Do("Guild", "GetMyGuildInfo")[0].IsNull);
    }

    [Fact]
    public void TheResidentsOfAGuildKeepUpWithItsPlayersAndStayAsFarWhenTheseLeave()
    {
        using var bajie = new OtherPlayer("Bajie", isGrown: false);
        var guild = Join();
        // Worked out before the player leaves and used again afterwards: the residents must not
        // fall back once nobody pulls them up.
        int least = Client.Me.Level - Client.System.GetMiscValue<int>("Guild.LevelsBehind");
        Assert.All(Levels(), level => Assert.InRange(level, least, Client.Me.Level.MaxLevel));
        Client.DataPack.Ask("GuildShortcut", "Leave", null, Assert.True);
        Settle();
        Assert.All(Levels(), level => Assert.InRange(level, least, Client.Me.Level.MaxLevel));

        // Asked through the second account, because the signed-in player can't see the guild after
        // leaving it. Joining again each time does no harm, and the account's own level is left
        // out.
        IEnumerable<int> Levels()
        {
            bajie.Do("GuildShortcut", "Join", guild.ID, (int)GuildDuty.Member);
            var members = bajie.Do("Guild", "GetMyGuildInfo")[0]["Members"].AsObject();
            return members.Where(member => member.Name != bajie.ID).Select(static member => member["Level"].AsInt());
        }
    }

    /// <summary>
    /// Runs for a plain member and for a master, as the residents must fight in either case. The
    /// next opening must lie within a day of now, so the bosses haven't stopped coming.
    /// </summary>
    [Theory, InlineData(GuildDuty.Member), InlineData(GuildDuty.Master)]
    public void TheResidentsOfAGuildFightTheirBossWhileNobodyLooks(GuildDuty post)
    {
        Join(post);
        Pass(days: 20);
        Refresh();
        Client.GuildBoss.GetState(Assert.True);
        Settle();
        Assert.All(Client.GuildBoss.GetGuildBossDataList(), static boss => Assert.True(boss.HistoryDamage > 0));
        Assert.InRange(Client.System.NowTimeStamp - Client.GuildBoss.NextCanOpenTime, -Day, Day);
    }

    [Fact]
    public void ResidentsFillAnOpenGuildButLeavePlacesForPlayers()
    {
        var guild = Found();
        guild.ChangeSetting(guild.IconID, GuildJoinPolicy.EveryOne, 1, null);
        // Those who already wait are let in too, so that they count towards the members.
        guild.GetRequestJoinList((_, requests) => Array.ForEach([.. requests!], request => request.Accept(null)));
        Settle();
        // Twelve steps of a quarter day make three days, with a refresh after each. Three places
        // must then still be free.
        for (int i = 0; i < 12; i++)
        {
            Pass(days: 0.25);
            Refresh();
        }
        Assert.Equal(guild.MembersLimit - 3, guild.CurrentMembers);
    }

    [Fact]
    public void AfterABossThatEldersHaveFoughtTheirLeaderFindsThePlaceFree()
    {
        var guild = Join(GuildDuty.Master, GuildFights.Strong);
        // Turns the plain members into elders, who can then fight the boss without the master.
        foreach (var member in guild.GetMemberList().Where(static member => member.Duty == GuildDuty.Member)) member.SetHigherDuty(null);
        Settle();
        // Three in the morning still belongs to the old day; 125 minutes later it is 5:05. The
        // refresh at both times lets the realm catch up on either side of the change.
        clock.Time = clock.Time.Date.AddDays(1).AddHours(3);
        Refresh();
        clock.Time = clock.Time.AddMinutes(125); // the next day is five minutes old
        Refresh();
        Client.GuildBoss.GetState(Assert.True);
        Settle();
        Assert.True(Client.GuildBoss.CanBuyBoss);
    }

    /// <summary>
    /// The second account takes the master's post and then stays idle, while the signed-in player
    /// is a plain member. A higher chapter after forty days, and the chest in the master's mailbox,
    /// must therefore be the elders' work.
    /// </summary>
    [Fact]
    public void EldersBeginTheRaidAnewWhileTheirLeaderIsAwayAndSendOnTheChests()
    {
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("GuildShortcut", "Join", Open, (int)GuildDuty.Master);
        Join();
        int before = Chapter();
        Pass(days: 40);
        Assert.True(Chapter() > before);
        Assert.Contains(bajie.Do("Mail", "FetchMailList")[0].AsArray(), static mail => mail["Title"].AsString() == "帮会副本宝箱");

        static int Chapter()
        {
            Client.Campaign.GetTeamCampaignProgress(Assert.True);
            Settle();
            return Client.Campaign.NowTeamCapterIndex;
        }
    }

    /// <summary>
    /// For 24 hours whoever asks is either refused, or accepted and expelled in the same hour. Both
    /// must put them behind those who haven't asked yet, so no ID may come twice among the 24 to 60
    /// collected.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoeverHasBeenTurnedAwayLetsOthersAskFirst(bool isTakenInBefore)
    {
        var guild = Found();
        List<string> turnedAway = [];
        for (int hour = 0; hour < 24; hour++, Pass(days: 1 / 24.0))
        {
            guild.GetRequestJoinList((_, requests) => Array.ForEach([.. requests!], TurnAway));
            Settle();
            // Expelling everyone else also keeps places free, so a full guild can't be the reason
            // why requests stop.
            foreach (var member in Refresh()!.GetMemberList().Where(static member => !member.IsMe)) member.Kickout(null);
            Settle();
        }
        Assert.InRange(turnedAway.Count, 24, 60);
        Assert.Distinct(turnedAway);

        void TurnAway(GuildRequestJoin request)
        {
            turnedAway.Add(request.PlayerID);
            if (isTakenInBefore) request.Accept(null);
            else request.Refuce(null);
        }
    }

    /// <summary>
    /// Only sets the clock and sends nothing, so a request has to follow before results can be
    /// seen. Negative days set it back.
    /// </summary>
    void Pass(double days) => clock.Time = clock.Time.AddDays(days);
}
