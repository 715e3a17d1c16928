/*
 * Checks talents without a screen, by the requests they send and by what the replies change. A
 * call on the hero or a talent leaves a request in the recorder, and Grant answers it with the
 * given values and returns its text for comparison. The tests then look at the hero's lists and
 * the player's amounts. The world, the recorder and the hero are made anew for each test and
 * shared by its steps.
 */
using Game.Tests.Core;

namespace Game.Tests.Hero;

public sealed class TalentTests : IDisposable
{
    const int Material = 312;

    /// <summary>
    /// Fields are initialised in the order written, so the world stands before a hero is taken from
    /// it. Dispose goes the other way round.
    /// </summary>
    readonly HeroWorld world = new();
    readonly SentRequests sent = new();
    readonly HeroInfo hero = HeroWorld.Own(1);

    public void Dispose()
    {
        sent.Dispose();
        world.Dispose();
    }

    [Fact]
    public void ATalentGrowsWithItsQualityAndLevel()
    {
        var talent = new TalentInfo(hero, 1, 2, 0); // 200 life
        talent.SetLevel(3);
        // At quality 2 and level 3 the 200 life have become six times as much.
        Assert.Equal((1200f, "基础生命：+1200"), (talent.BaseAttr.Life, talent.attrName));
        Assert.Equal("基础生命：<color=#FF5000>+1200</color>", talent.GetDetail("FF5000"));
        talent.SetLevel(9);
        // As far as the rank allows; no such row.
        Assert.Equal((4, 0f, 0), (talent.Level, talent.BaseAttr.Life, talent.UpgradeSoulStoneCost));
    }

    [Fact]
    public void MaterialLightsTheDotAndPaysForLevels()
    {
        var talent = hero.Talents[0];
        talent.NotifyEnabled = true;
        Assert.Equal(TalentUpgradeState.NoSoulStone, talent.GetUpgradeState());
        HeroWorld.Hold(Material, 10);
        Assert.Equal(TalentUpgradeState.CanUpgrade, talent.GetUpgradeState());
        talent.Upgrade(null);
        Assert.Equal("Hero.UpgradeTalent [1,0]", sent.Grant(2, 0));
        // The reply holds the new level and the material left. The 10 that were spent are also
        // counted in the hero's rank.
        Assert.Equal((2, 0, 10), (talent.Level, Client.Me.CommonSoulStuff.Amount, hero.Rank.CurrentUsedSoulStone));
    }

    [Fact]
    public void NewTalentsComeToTheFreePlacesAndTheOldListIsForgotten()
    {
        var kept = hero.Talents[2];
        hero.GetDiscardedTalents(null);
        sent.Grant(new JArray { new JObject { ["TalentID"] = 3, ["Rating"] = 2, ["Level"] = 3 } });
        // The list is already there, so this second call must send nothing, which the count of 0
        // below shows.
        hero.GetDiscardedTalents(null);
        Assert.Equal((3, 0), (hero.DiscardedTalents!.Single().Data.ID, sent.Count));

        // The number names the place that is kept. The reply brings the locks left, the material
        // left, and an ID with a quality for each new talent, and these fill places 0 and 1 in
        // order.
        hero.ResetTalent([2], null);
        Assert.Equal("Hero.ResetTalent [1,[2]]", sent.Grant(4, 80, new JArray { new JArray { 3, 2 }, new JArray { 1, 1 } }));
        Assert.Equal([(3, 2, 0), (1, 1, 1), (3, 1, 2)], hero.Talents.Select(talent => (talent.Data.ID, talent.Rating, talent.Index)));
        Assert.Same(kept, hero.Talents[2]);
        // The old list is null again, so the next call has to ask for it anew.
        Assert.Equal((null, 4, 80), (hero.DiscardedTalents, Client.Me.TalentLock.Amount, Client.Me.CommonSoulStuff.Amount));
    }

    [Fact]
    public void ExchangedTalentsTakeEachOthersPlaces()
    {
        hero.GetDiscardedTalents(null);
        sent.Grant(new JArray
        {
            new JObject { ["TalentID"] = 3, ["Rating"] = 2, ["Level"] = 3 }, new JObject { ["TalentID"] = 2, ["Rating"] = 1, ["Level"] = 1 }
        });
        // The first number is the place in the old list and the second the hero's own. Talent 2
        // moves to place 0 and talent 1 to place 1 of the list, and both must take on the index of
        // their new place.
        hero.ExchangeTalents(1, 0, null);
        Assert.Equal("Hero.ExchangeTalent [1,1,0]", sent.Grant(7));
        Assert.Equal((2, 0, 1, 1),
            (hero.Talents[0].Data.ID, hero.Talents[0].Index, hero.DiscardedTalents![1].Data.ID, hero.DiscardedTalents[1].Index));
    }

    [Fact]
    public void NothingIsAskedWithoutNeed()
    {
        var answers = new List<bool>();
        // With all three places kept there is nothing to draw. Each of these calls must answer
        // false at once, as no reply is ever granted here.
        hero.ResetTalent([0, 1, 2], answers.Add);
        hero.ResetTalent(answers.Add); // nothing was spent on them
        hero.GetSophia([], answers.Add);
        Assert.Equal([false, false, false], answers);
        Assert.Equal(0, sent.Count);
    }
}
