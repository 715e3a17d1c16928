/*
 * Checks how a hero's rank, meridians, rating and histories grow, and what is sent to the server
 * for it. A test acts on the hero first, then answers the waiting requests in their order with
 * Grant or Refuse, which also return the request as text to compare. Stones put in by
 * SimulatePutStone count on the client at once but are sent only by PutStone or along with a rank
 * upgrade. SentRequests and HeroWorld are shared by the steps of one test and disposed after it.
 */
using Game.Tests.Core;

namespace Game.Tests.Hero;

public sealed class GrowthTests : IDisposable
{
    const int SoulStone = 401, SpiritStone = 501;

    readonly HeroWorld world = new();
    readonly SentRequests sent = new();
    readonly HeroInfo hero = HeroWorld.Own(1); // begins at rank 2 and rating 1

    public void Dispose()
    {
        sent.Dispose();
        world.Dispose();
    }

    [Fact]
    public void ARankTakesFullMeridiansAndGold()
    {
        Assert.Equal(HeroRankUpgradeState.SoulStoneNotFull, hero.Rank.GetUpgradeState());
        hero.Level.SetLevel(5);
        HeroWorld.Hold(SoulStone, 9);
        // Five stones fill the meridians at rank 2. The sixth call takes none, so 9 - 5 = 4 are
        // left.
        for (int i = 0; i < 6; i++) hero.Meridian!.SimulatePutStone(null);
        Assert.Equal((5, 4, true), (hero.Meridian!.StoneUse, hero.NowSoulStone, (bool)hero.Rank.NotifyMark));

        (bool IsDone, HeroRankState? Before, HeroRankState? After) heard = default;
        hero.Rank.UpgradeRank((isDone, before, after) => heard = (isDone, before, after));
        // Nothing is left for this to send, as the upgrade has taken the five unsent stones along:
        // its request ends in 5, and no other is waiting at the end of the test.
        hero.Meridian.PutStone(null); // they are on their way
        Assert.Equal("Hero.UpgradeRank [1,5]", sent.Refuse());
        // After a refusal the states before and after are null, the rank stays 2 and the five
        // stones stay in the meridians, so the same upgrade can be asked for again.
        Assert.Equal((false, null, null, 2, 5), (heard.IsDone, heard.Before, heard.After, (int)hero.Rank, hero.Meridian.StoneUse));

        hero.Rank.UpgradeRank((isDone, before, after) => heard = (isDone, before, after));
        sent.Grant(3, 700);
        // The states keep their own numbers from before and after the upgrade: rank 2 allows
        // talents up to level 4, rank 3 up to 6.
        Assert.Equal((true, 2, 3, 4, 6),
            (heard.IsDone, heard.Before!.Rank, heard.After!.Rank, heard.Before.TalentMaxLevel, heard.After.TalentMaxLevel));
        Assert.True(heard.After.BattlePoint > heard.Before.BattlePoint);
        Assert.Equal((700, 0, 0), (Client.Me.Gold.Amount, hero.Meridian.MeridianLevel, sent.Count));
        Assert.Equal(HeroRankUpgradeState.MaxRank, hero.Rank.GetUpgradeState());
    }

    [Fact]
    public void ARankWaitsForStonesThatAreOnTheirWay()
    {
        hero.Level.SetLevel(5);
        HeroWorld.Hold(SoulStone, 9);
        for (int i = 0; i < 3; i++) hero.Meridian!.SimulatePutStone(null);
        hero.Meridian!.PutStone(null);
        for (int i = 0; i < 2; i++) hero.Meridian.SimulatePutStone(null);
        // Three stones are already on their way here, so the other two can't go along with the
        // upgrade. They are sent as a PutStone of their own, and the upgrade follows with 0
        // instead of 5.
        hero.Rank.UpgradeRank(static (_, _, _) => { });

        Assert.Equal("Hero.PutStone [1,3]", sent.Grant(1, 1, 6, 0));
        Assert.Equal("Hero.PutStone [1,2]", sent.Grant(2, 0, 4, 0));
        Assert.Equal("Hero.UpgradeRank [1,0]", sent.Grant(3, 700, 3, 0)); // the server knows best what is left
        Assert.Equal((3, 3), ((int)hero.Rank, hero.NowSoulStone));
    }

    [Fact]
    public void StonesThatTheServerRefusesComeBack()
    {
        HeroWorld.Hold(SoulStone, 9);
        for (int i = 0; i < 3; i++) hero.Meridian!.SimulatePutStone(null);
        hero.Meridian!.PutStone(null);
        hero.Meridian.SimulatePutStone(null);
        hero.Meridian.PutStone(null);
        Assert.Equal("Hero.PutStone [1,3]", sent.Grant(1, 1, 6, 0));
        // The answer says 6 stones are left, and the one still unanswered is taken off again: 6 -
        // 1 = 5, with 1 + 1 = 2 in the next level.
        Assert.Equal((1, 2, 5), (hero.Meridian.MeridianLevel, hero.Meridian.StoneInNextLevel, hero.NowSoulStone));
        Assert.Equal("Hero.PutStone [1,1]", sent.Refuse());
        // Only the refused stone comes back. What the first answer granted stays, so the hero is
        // where that answer left it.
        Assert.Equal((1, 1, 6), (hero.Meridian.MeridianLevel, hero.Meridian.StoneInNextLevel, hero.NowSoulStone));
    }

    [Fact]
    public void ARatingTakesAllStonesAndBringsOtherPlaces()
    {
        var rating = hero.Rating;
        Assert.Equal(HeroRatingUpgradeState.NoRuneStone, rating.GetUpgradeState());
        HeroWorld.Hold(SpiritStone, 3);
        rating.AllEquip();
        Assert.Equal("Hero.AddSpiritStone [1,0]", sent.Grant(2));
        Assert.Equal((HeroRatingUpgradeState.CanUpgrade, true), (rating.GetUpgradeState(), (bool)rating.NotifyMark));

        HeroRatingState? now = null;
        rating.UpgradeRating((_, _, after) => now = after);
        Assert.Equal("Hero.UpgradeRating [1]", sent.Grant(2, 50));
        // The second skill is the one that this hero unlocks at rating 2.
        Assert.Equal([hero.Skills[1]], now!.NewSkill);
        // Rating 2 opens two new, empty places; the second needs hero level 5. Going back to
        // rating 1 below leaves a single place again.
        Assert.Equal([(1, 1, false), (2, 5, false)],
            hero.SpiritStones.Select(stone => (stone.Slot.Amount, stone.Slot.HeroLevel, stone.Equiped)));
        Assert.False(rating.NotifyMark);
        rating.SetRating(1);
        Assert.Single(hero.SpiritStones);
    }

    [Fact]
    public void AllHistoriesShowThatOneCanBeActivated()
    {
        var histories = hero.Historys.OfType<HistoryInfo>().ToArray();
        HeroWorld.Hold(SoulStone, 5);
        Assert.Equal([HistoryState.WaitActivate, HistoryState.ItemNotEnough], histories.Select(history => history.GetState()));
        // The mark is shared: the second history can't be paid for yet but shows it too, as long
        // as the first waits to be activated.
        Assert.All(histories, history => Assert.True(history.NotifyMark));

        histories[0].ActiveHistory(null);
        Assert.Equal("Hero.ActiveHistory [1,0]", sent.Grant(new OrvPlugin.Data.Json.JArray()));
        Assert.Equal(HistoryState.Activated, histories[0].GetState());
        Assert.All(histories, history => Assert.False(history.NotifyMark));
    }
}
