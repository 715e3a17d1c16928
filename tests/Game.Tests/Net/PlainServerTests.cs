/*
 * Answers the game's requests with bare replies and checks that it works out, or does without,
 * what they leave out. SignedInStage provides a signed-in game, and SentRequests catches what it
 * sends until Grant gives the values of the reply. A test therefore asks first, grants next and
 * then looks at the state or at what the callback was told.
 */
using Game.Tests.Core;

namespace Game.Tests.Net;

/// <summary>Realm's replies hold more than the game can do without. Other servers may leave that out.</summary>
public sealed class PlainServerTests : IDisposable
{
    readonly SignedInStage stage = new();
    readonly SentRequests sent = new();

    /// <summary>
    /// Taken down in the reverse order of creation, since the requests belong to the game on the
    /// stage.
    /// </summary>
    public void Dispose()
    {
        sent.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void ItNeedsNotSayWhatMailsHeld()
    {
        // Assert.True serves as the callback, so a request that reports failure fails the test.
        Client.Mailbox.FetchMailList(Assert.True);
        sent.Grant(JArray.Parse("""[{"ID":1,"Title":"","Sender":"","SendTime":1,"ValidTime":2,"AutoDestroy":false}]""")!);
        var gold = Client.Me.Gold;
        List<RewardItemInfo>? shown = null;
        Client.Mailbox.GetAllAttachment((_, rewards) => shown = rewards);
        // The reply gives just the new total of gold. The reward must come from the difference to
        // what was held before, which is 30.
        sent.Grant(new JArray { new JArray { gold.Data.ID, gold.Amount + 30 } });
        Assert.Equal((gold.Data, 30), (Assert.Single(shown!).Data, shown![0].Amount));
    }

    [Fact]
    public void ItNeedsNotSayWhatAPaymentHasBrought()
    {
        var (gold, mall) = (Client.Me.Gold, Client.Mall.MallPackage);
        bool hasCome = false;
        mall.Road.Claim((_, isCredited) => hasCome = isCredited);
        // The second value again holds a total, so LastRewards has to show the gain of 30 and not
        // the whole amount.
        sent.Grant(new JArray { new JArray { 0, 1 } }, new JArray { new JArray { gold.Data.ID, gold.Amount + 30 } });
        Assert.Equal((true, 30), (hasCome, Assert.Single(mall.LastRewards).Amount));
    }

    [Fact]
    public void ItNeedsNotKnowOfChestsAndPrizes()
    {
        Client.PinnacleArena.GetState(Assert.True);
        // The reply ends with its eighth value. The 12 at index 3 becomes Ranking and the 9 at
        // index 7 HistoryRanking, while WorshipMoney stays 0.
        sent.Grant(1, 2, 0, 12, 3, 0, 0, 9);
        Assert.Equal((12, 9, 0), (Client.PinnacleArena.Ranking, Client.PinnacleArena.HistoryRanking, Client.PinnacleArena.WorshipMoney));

        Client.Glory.RefreshInfo(null);
        sent.Grant(1, 2, 0, 0, new JArray { 1 }, new JArray());
        sent.Grant(new JArray()); // the team
        // Distinct keeps the order of first appearance, so an unlocked chest comes first, locked
        // ones follow, and no third state occurs.
        Assert.Equal([GloryChestState.UnLocked, GloryChestState.Locked],
            Client.Glory.GloryChests.OfType<GloryChestInfo>().Select(static chest => chest.State).Distinct());

        Client.LimitHero.QueryLimitHero(Assert.True);
        // Even a null reply must leave a LimitHeroInfo behind, one that isn't shown.
        sent.Grant(new JNull());
        Assert.False(Client.LimitHero.LimitHeroInfo!.IsShow);
    }
}
