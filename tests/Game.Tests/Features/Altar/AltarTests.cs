/*
 * Tests summoning without a screen: requests go through the client's modules, or straight to the
 * realm by IsAccepted, and play.Settle lets the replies arrive before anything is read. Pass moves
 * the clock forward and has the game notice it; where a test sets the clock itself, it calls
 * play.Return afterwards. Draws come from a play with a fixed seed. Altars 1 to 3 are the standing
 * ones, and 0 stands for the limited-time hero, whose event changes with the week.
 */
using Game.Tests.State;
using Realm.Actions;

namespace Game.Tests.Features;

/// <summary>The rules of summoning, between the game's modules and a realm whose clock the test turns.</summary>
public sealed class AltarTests : IDisposable
{
    readonly RandomPlay play = new(seed: 1, Beginning.Everything);

    /// <summary>
    /// Read anew at each use, since a new week brings another object. A test that needs last week's
    /// event has to keep it in a variable.
    /// </summary>
    static LimitHeroInfo Event => Client.LimitHero.LimitHeroInfo!;

    public void Dispose() => play.Dispose();

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(0)]
    public void TheOddsShownAreTheOddsDrawnAndTenCallsKeepTheirPromise(int altarID)
    {
        var altar = Client.Altar[altarID]; // none: the limited-time hero
        var odds = (altar?.GetDisplayItemList() ?? Event.Odds).SelectMany(static group => group).ToArray();
        var tens = Enumerable.Range(0, 200).Select(_ => Ask<List<RewardItemInfo>>(altar is null ? Event.Call_10 : altar.Call_10)!
            .ConvertAll(Drawn)).ToArray();
        // The tenth draw is left out because the promise may decide it. That leaves 1800 draws by
        // luck from 200 calls.
        var byLuck = tens.SelectMany(static ten => ten[..9]).ToArray();
        Assert.Equal(1, odds.Sum(static line => line.Probability), 0.0001f);
        Assert.Empty(byLuck.Except(odds.Select(static line => line.ItemData)));
        Assert.All(odds, line =>
        {
            float expected = line.Probability * byLuck.Length;
            // The tolerance is four times the square root of the expected count: a line of 5% is
            // expected 90 times, give or take about 38.
            Assert.Equal(expected, byLuck.Count(item => item == line.ItemData), 4 * MathF.Sqrt(expected));
        });
        Assert.All(tens, ten => Assert.Contains(ten, item => IsPromised(altarID, item)));
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void EachTenthSingleCallIsSureWhetherItIsFreeOrPaid(int altarID)
    {
        var altar = Client.Altar[altarID]!;
        for (int call = 1; call <= 40; call++)
        {
            // Each fourth call is free, after a wait of three days. So the sure calls 10 and 30
            // are paid, and 20 and 40 are free.
            bool isFree = call % 4 == 0;
            if (isFree) Pass(TimeSpan.FromDays(3));
            var drawn = Drawn(Ask<RewardItemInfo>(isFree ? altar.FreeCall : altar.Call_1)!);
            // The count goes back to 0 with the tenth call, whichever way it was made.
            Assert.Equal(call % 10, altar.TotalCallCount_1);
            if (call % 10 == 0) Assert.True(IsPromised(altarID, drawn));
        }
    }

    [Fact]
    public void FreeCallsWaitForTheClockAndForTheNextDay()
    {
        var altar = Client.Altar[1]!;
        int gold = Client.Me.Gold.Amount;
        for (int left = 2; left >= 0; left--)
        {
            Assert.NotNull(Ask<RewardItemInfo>(altar.FreeCall));
            // After the first and second free call 600 seconds have to pass, which is the ten
            // minutes below. After the third there is nothing to wait for, and the mark stays off
            // until the next day.
            Assert.Equal((left, left > 0 ? 600 : 0, false), (altar.RemainFreeTimes, altar.FreeCDTime, altar.NotifyMark.IsNotify));
            Assert.False(IsAccepted("Altar", "FreeCall", 1));
            Pass(TimeSpan.FromMinutes(10));
            Assert.Equal(left > 0, altar.NotifyMark.IsNotify);
        }
        Assert.False(IsAccepted("Altar", "FreeCall", 1));
        Pass(TimeSpan.FromDays(1));
        Assert.Equal((3, true, gold), (altar.RemainFreeTimes, altar.NotifyMark.IsNotify, Client.Me.Gold.Amount));
    }

    [Fact]
    public void TheNextWeekBringsAnotherHeroAndPaysTheRankingOnce()
    {
        var old = Event;
        for (int times = 0; times < 4; times++) Ask<List<RewardItemInfo>>(old.Call_10);
        old.GetPackageRewardState(null);
        play.Settle();
        Assert.NotNull(Ask<List<RewardItemInfo>>(old.Items[2].GetReward));
        // The same reward is refused a second time, and so is the one after it.
        Assert.False(IsAccepted("Mall", "GetLimitHeroReward", old.ID, 3));
        Assert.False(IsAccepted("Mall", "GetLimitHeroReward", old.ID, 4));
        int stones = old.Hero!.NowSoulStone;
        // Goes to the very second of the end, which already belongs to the next week.
        Pass(TimeSpan.FromSeconds(old.EndTime - Client.System.NowTimeStamp));
        Assert.False(old.CanBuy);
        Assert.False(IsAccepted("Mall", "Call_1", old.ID));
        // Asked twice, and the mailbox is emptied twice below, so that a prize paid for each look
        // would show as more than 50 stones.
        Query();
        Query();
        Assert.Equal((true, 0, old.EndTime), (Event.CanBuy, Event.MyScore, Event.StartTime));
        Assert.NotEqual(old.Hero, Event.Hero);
        EmptyMailbox();
        EmptyMailbox();
        Assert.Equal(stones + 50, old.Hero.NowSoulStone); // for the second place
    }

    [Fact]
    public void PaidSummonsOfAWeekStillCountTowardsASureOneInTheNext()
    {
        var (now, end) = (play.Clock.Time, Event.EndTime);
        // The tenth of these 19 calls was sure, so 9 count towards the next. The score of 190
        // stays behind in its week.
        for (int times = 0; times < 19; times++) Ask<RewardItemInfo>(Event.Call_1);
        Pass(TimeSpan.FromSeconds(end - Client.System.NowTimeStamp));
        Query();
        Assert.Equal((9, 0), (Event.OneCostCount, Event.MyScore));
        Assert.True(IsPromised(0, Drawn(Ask<RewardItemInfo>(Event.Call_1)!)));
        play.Clock.Time = now; // it ran ahead
        // Back in the old week, its score of 190 is there again, but the count is 0, as the sure
        // call has been used up.
        play.Return();
        Query();
        Assert.Equal((0, 190), (Event.OneCostCount, Event.MyScore));
    }

    [Theory, InlineData(8), InlineData(-8)]
    public void AClockThatStandsInAnotherWeekNeitherPaysNorClearsTheRanking(int days)
    {
        // Attachments that are already waiting are taken first, so that they can't change the
        // number of stones later.
        EmptyMailbox();
        for (int times = 0; times < 4; times++) Ask<List<RewardItemInfo>>(Event.Call_10);
        var (right, end, hero) = (play.Clock.Time, Event.EndTime, Event.Hero!);
        int place = FindPlace(), stones = hero.NowSoulStone;
        // Eight days are more than a week, so the clock lands in another week in either direction.
        play.Clock.Time = right.AddDays(days);
        play.Return();
        Query();
        play.Clock.Time = right;
        play.Return();
        EmptyMailbox();
        Assert.Equal((place, 400, stones), (FindPlace(), Event.MyScore, hero.NowSoulStone));
        // The true end of the week still pays, and only once: the wrong clock has neither used up
        // the prize nor added one.
        Pass(TimeSpan.FromSeconds(end - Client.System.NowTimeStamp));
        EmptyMailbox();
        Assert.Equal(stones + 50, hero.NowSoulStone);
    }

    [Fact]
    public void ResidentsFillTheRankingButNobodyLosesAPrizeToThem()
    {
        Ask<RewardItemInfo>(Event.Call_1);
        Assert.InRange(FindPlace(), 1, 50);
        // One minute before the end the 10 points of a single call are no longer enough for a
        // place.
        Pass(TimeSpan.FromSeconds(Event.EndTime - 60 - Client.System.NowTimeStamp));
        Assert.Equal(0, FindPlace()); // all others have overtaken the player meanwhile
        int[] prizes = [600, 400, 200, 50], lastPlaces = [1, 3, 10, 50];
        for (int tens = 1; tens <= 6; tens++)
        {
            Ask<List<RewardItemInfo>>(Event.Call_10);
            // The first threshold that the score reaches gives the worst place allowed. The scores
            // run from 110 to 610: 110 allows place 50, 210 and 310 place 10, 410 and 510 place 3,
            // and 610 only the first.
            Assert.InRange(FindPlace(), 1, lastPlaces[Array.FindIndex(prizes, least => Event.MyScore >= least)]);
        }
        Client.Me.Rename("换了名字", Assert.True);
        Assert.Equal((1, 50, "换了名字"), (FindPlace(), Event.ScoreRank.Count, Event.ScoreRank[0].Nickname));
        Assert.Equal(Event.ScoreRank.OrderByDescending(static row => row.Score), Event.ScoreRank);
    }

    [Fact]
    public void TheScoresOfAnOlderSavedGameStayInTheRanking()
    {
        Client.DataPack.Ask("OldRanking", "Keep", [700], Assert.True);
        Assert.Equal((1, 700), (FindPlace(), Event.ScoreRank[0].Score));
    }

    /// <summary>
    /// Asks for the ranking anew and gives the player's place in it; 0 means no place.
    /// </summary>
    int FindPlace()
    {
        Event.GetLimitHeroRank(Assert.True);
        play.Settle();
        return Event.MyRank;
    }

    /// <summary>
    /// OriginItem goes before the result itself, as the odds and promises speak of what was drawn.
    /// </summary>
    static ItemData Drawn(RewardItemInfo result) => (result.OriginItem ?? result).Data;

    /// <summary>
    /// What a tenth draw must be. The last case is the limited-time hero, as the hero or as the
    /// hero's soul stones.
    /// </summary>
    static bool IsPromised(int altarID, ItemData item) => altarID switch
    {
        1 => item is RewardHero,
        2 => item is RewardHero { Hero.InitRank: >= 2 },
        3 => item is RewardMount,
        _ => item == Event.Hero!.SoulStone || (item as RewardHero)?.Hero == Event.Hero,
    };

    /// <summary>
    /// Gives null when no reply has come by the end of Settle, or when it brought nothing; the
    /// success flag itself is dropped.
    /// </summary>
    T? Ask<T>(Action<Action<bool, T?>> request) where T : class
    {
        T? result = null;
        request((_, drawn) => result = drawn);
        play.Settle();
        return result;
    }

    /// <summary>
    /// Goes past the checks of the client's modules, so the answer is the realm's own. No reply
    /// counts as a refusal.
    /// </summary>
    bool IsAccepted(string module, string action, params int[] numbers)
    {
        bool isAccepted = false;
        Client.DataPack.Ask(module, action, [.. numbers], isDone => isAccepted = isDone);
        play.Settle();
        return isAccepted;
    }

    void EmptyMailbox()
    {
        // The attachments are asked for in the reply to the list, as the list has to be there
        // first.
        Client.Mailbox.FetchMailList(static _ => Client.Mailbox.GetAllAttachment(null));
        play.Settle();
    }

    void Query()
    {
        Client.LimitHero.QueryLimitHero(Assert.True);
        play.Settle();
    }

    void Pass(TimeSpan time)
    {
        play.Clock.Time += time;
        for (int looks = 0; looks < 3; looks++) play.NoticeTime();
    }
}

sealed class OldRankingActions : ModuleActions
{
    /// <summary>
    /// The entry holds nothing but ID and Score, so the ranking has to cope with one that has no
    /// other fields.
    /// </summary>
    public void Keep(int score) => World.List("LimitHeroRanking").Add(new JObject { ["ID"] = Me.Profile.ID, ["Score"] = score });
}
