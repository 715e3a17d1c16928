/*
 * Moves a test clock through the seasons of several competitions and compares the prize mails with
 * what each competition's own reward list promises. The constructor gives the player a standing in
 * the guild war, the arena, glory and the climb, so that there are places to pay for. The tests
 * then advance the shared clock and fetch mail; the titles in promises decide which mails count as
 * prizes. Competitions and mailbox are asked through Granted, which waits for the answer.
 */
using System.Text.RegularExpressions;
using static Game.Tests.Features.Duels;
using static Game.Tests.Features.GuildFights;

namespace Game.Tests.Features;

/// <summary>Competitions that pay for places by mail.</summary>
public sealed partial class PlacePrizeTests : IDisposable
{
    readonly TestClock clock = new() { Time = On(1, "12:00") };
    readonly SignedInStage stage;

    public PlacePrizeTests()
    {
        // The stage gets the same clock object that the tests move later.
        stage = new(clock: clock);
        // The guild is joined before SignUp, and every standing is earned before a test moves the
        // clock.
        GuildShortcuts.Join(GuildDuty.Member, Strong);
        SignUp();
        InArena(isWon: true);
        InGlory(isWon: true);
        Climber.StandAt(3);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>By the mails' titles: what the competition's own board promises for a place.</summary>
    static readonly Dictionary<string, Func<int, List<ItemAmount>>> promises = new()
    {
        ["练武台每日奖励"] = static place => Client.Arena.RewardList.Of(place)!.Items,
        ["巅峰竞技场每日奖励"] = static place => Client.PinnacleArena.RewardList.Of(place)!.Items,
        ["巅峰竞技场赛季奖励"] = static place => Client.PinnacleArena.SeasonRewardList.Of(place)!.Items,
        ["封神台赛季奖励"] = static place => Client.Glory.RewardList.Of(place)!.Items,
        ["帮会战周三奖励"] = static place => OfGuild(GuildAcrossFightRewardStage.First, place),
        ["帮会战周五奖励"] = static place => OfGuild(GuildAcrossFightRewardStage.Again, place),
        ["帮会战决赛奖励"] = static place => OfGuild(GuildAcrossFightRewardStage.Final, place),
    };

    [Fact]
    public void EachPlaceIsPaidWhatItsBoardPromises()
    {
        HashSet<string> paid = [];
        for (int days = 0; days < 40; days += 5) // through a season of each; a full mailbox would tie several mails together
        {
            clock.Time += TimeSpan.FromDays(5);
            foreach (var mail in NewPrizes())
            {
                Assert.True(Granted(mail.GetContent));
                // The place is read from the mail's own text, so "第3名" gives 3 and the promise for
                // place 3 is looked up.
                int place = int.Parse(Place().Match(mail.Content!).Groups[1].Value);
                // Title and place stand on both sides only so that a failure tells which mail was
                // wrong.
                Assert.Equal((mail.Title, place, Sum(promises[mail.Title](place))), (mail.Title, place, Sum(mail.Attachment!)));
                paid.Add(mail.Title);
            }
            Assert.True(Granted(static onDone => Client.Mailbox.GetAllAttachment((isDone, _) => onDone(isDone))));
        }
        // Over the eight steps of five days each promised title must have come at least once.
        Assert.Equal(promises.Keys.Order(), paid.Order());
    }

    [Fact]
    public void WhatAClockThatRanAheadHasPaidComesInItsTimeInstead()
    {
        Return(days: 40);
        var season = NewPrizes().First(static mail => mail.Title == "封神台赛季奖励");
        // Of all that the clock's lead has paid, only this prize is collected. That is why it must
        // not come again later, while the uncollected season prize of the other competition must.
        Assert.True(Granted(season.GetContent));
        Assert.True(Granted(onDone => season.GetAttachment((isDone, _) => onDone(isDone))));
        Return(days: -40);
        Assert.Empty(NewPrizes());
        Return(days: 20);
        Assert.Contains(NewPrizes(), static mail => mail.Title == "巅峰竞技场赛季奖励");
        Assert.DoesNotContain(NewPrizes(), static mail => mail.Title == "封神台赛季奖励"); // which was paid already

        void Return(int days)
        {
            clock.Time += TimeSpan.FromDays(days);
            stage.Return();
        }
    }

    [Theory, InlineData(1100, false), InlineData(60, true)]
    public void WhoWasAwayForLongIsPaidForAMonth(int days, bool doOthersPlayOn)
    {
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("Arena", "GetArenaState");
        bajie.Leave();
        // Either one leap over all the days or single days on which the signed-in player refreshes
        // the arena. Both ways must end in the same thirty payments.
        for (int step = doOthersPlayOn ? 1 : days; days > 0; days -= step)
        {
            clock.Time += TimeSpan.FromDays(step);
            if (doOthersPlayOn) Assert.True(Granted(Client.Arena.RefreshInfo));
        }
        bajie.Return();
        Assert.Equal(30, DaysPaid());
        // The limit applies to the days missed in one absence: the next day adds a payment to the
        // thirty already in the mailbox.
        clock.Time += TimeSpan.FromDays(1);
        Assert.Equal(31, DaysPaid());

        int DaysPaid() => bajie.Do("Mail", "FetchMailList")[0].AsArray()
            .Count(static mail => mail["Title"].AsString() == "练武台每日奖励");
    }

    static Mail[] NewPrizes()
    {
        Assert.True(Granted(Client.Mailbox.FetchMailList));
        return [.. Client.Mailbox.GetMailList().Where(static mail => promises.ContainsKey(mail.Title) && !mail.IsRead)];
    }

    /// <summary>
    /// Takes the first band that reaches down to the place, which relies on ascending bands. If
    /// they ended at 1, 3 and 10, place 2 would get the band of 3. A place below the last band
    /// throws.
    /// </summary>
    static List<ItemAmount> OfGuild(GuildAcrossFightRewardStage stage, int place) =>
        Client.Guild.GetGuildAcrossFightRewardsByStage(stage).Find(band => band.Ranking >= place)!.Items;

    /// <summary>
    /// Makes goods comparable whatever their order or splitting: 5 and 3 of one name become a
    /// single entry of 8, zero amounts are dropped and the entries are sorted.
    /// </summary>
    static string Sum(IEnumerable<ItemAmount> goods) => string.Join(", ", goods.Where(static one => one.Amount > 0)
        .GroupBy(static one => one.Data.Name, static one => one.Amount).Select(static same => $"{same.Key} {same.Sum()}").Order());

    [GeneratedRegex(@"第(\d+)名")] private static partial Regex Place();
}
