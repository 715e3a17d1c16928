/*
 * Checks how a hero's skill level, the player's gold and the skill points move together, above all
 * while requests are still unanswered. Each test gets its own HeroWorld and SentRequests.
 * SimulateUpgrade changes the numbers at once, Upgrade sends the requests, and Refuse or Grant
 * answers the oldest one waiting. State reads the outcome from the skill and from the shared
 * Client, so a world has to be disposed before the next one is made.
 */
using Game.Tests.Core;

namespace Game.Tests.Hero;

public sealed class HeroSkillTests : IDisposable
{
    const int Gold = 100;

    readonly HeroWorld world = new();
    readonly SentRequests sent = new();

    public void Dispose()
    {
        // Taken down in the reverse of the order in which the fields are made, so that the host in
        // world outlives sent.
        sent.Dispose();
        world.Dispose();
    }

    static (int Level, int Gold, int Points) State(GameClient.SkillInfo skill) =>
        (skill.Level, Client.Me.Gold.Amount, Client.Hero.SkillPoint!.NowValue);

    /// <summary>A level costs as much as the level it leaves.</summary>
    static GameClient.SkillInfo SkillToRaise()
    {
        var hero = HeroWorld.Own(1);
        hero.Level.Level = 10;
        HeroWorld.Hold(Gold, 100);
        return hero.Skills[0];
    }

    [Theory]
    [InlineData(15, 15, 1, 1)]
    [InlineData(60, 50, 40, 20)]
    public void TheHerosLevelLimitsItsSkills(int level, int first, int third, int fourth)
    {
        var hero = HeroWorld.Own(1); // its skills end at 50
        hero.Level.Level = level;
        // All three use skill 11, so that just the place differs. A hero of level 60 allows 50, 40
        // and 20; at level 15 the two later places stop at 1 and don't fall below it.
        Assert.Equal([first, third, fourth], new[] { 0, 2, 3 }.Select(place => new GameClient.SkillInfo(hero, 11, place).MaxLevel));
    }

    [Fact]
    public void TheFirstThingThatIsMissingIsTold()
    {
        var hero = HeroWorld.Own(1);
        hero.Level.Level = 2;
        Assert.Equal(SkillUpgradeState.Locked, hero.Skills[1].GetUpgradeState());
        // Gold is 0 here too, so the answer shows that points are looked at before gold.
        Client.Hero.SkillPoint!.SetValue(0, 0);
        var skill = hero.Skills[0];
        Assert.Equal(SkillUpgradeState.NoSkillPoint, skill.GetUpgradeState());
        Client.Hero.SkillPoint.SetValue(5, 0);
        Assert.Equal(SkillUpgradeState.NoGold, skill.GetUpgradeState());
        HeroWorld.Hold(Gold, 1000);
        Assert.Equal(SkillUpgradeState.CanUpgrade, skill.GetUpgradeState());
        skill.Level = 2;
        Assert.Equal(SkillUpgradeState.MaxLimit, skill.GetUpgradeState());
        // The HeroLevel rows end at 10, so the hero can't make room by rising: the answer turns
        // from MaxLimit to MaxLevel, though the skill's own row goes up to 50.
        hero.Level.Level = skill.Level = 10;
        Assert.Equal(SkillUpgradeState.MaxLevel, skill.GetUpgradeState());
    }

    [Fact]
    public void LevelsThatTheServerRefusesAreTakenBack()
    {
        var skill = SkillToRaise();
        // Leaving levels 1, 2 and 3 costs 1 + 2 + 3 = 6 gold and a point each: 100 gold becomes
        // 94, 10 points become 7.
        for (int i = 0; i < 3; i++) skill.SimulateUpgrade(null);
        Assert.Equal((4, 94, 7), State(skill));
        for (int i = 0; i < 3; i++) skill.Upgrade(null);

        // The oldest request is refused, so its own price of 1 comes back and not the 3 of the
        // latest level: 94 + 1 = 95.
        Assert.Equal("Hero.UpgradeSkill [1,0]", sent.Refuse());
        Assert.Equal((3, 95, 8), State(skill));
        // What still waits is laid over the server's values: level 2 + 1, gold 99 - 3, points 9 -
        // 1.
        sent.Grant(2, 99, 9, Client.System.NowTimeStamp);
        Assert.Equal((3, 96, 8), State(skill)); // the last one isn't in the server's values, and is still to come
        sent.Refuse();
        Assert.Equal((2, 99, 9), State(skill));
    }

    [Fact]
    public void TheAnswerToOneLevelGivesNothingBackOfTheOthers()
    {
        var skill = SkillToRaise();
        for (int i = 0; i < 3; i++) skill.SimulateUpgrade(null);
        for (int i = 0; i < 3; i++) skill.Upgrade(null);
        // After the first answer, 2 + 3 gold still wait: 99 - 5 = 94. After the second it is 97 -
        // 3 = 94, so the player sees no number jump.
        foreach (var (level, gold, points) in new[] { (2, 99, 9), (3, 97, 8), (4, 94, 7) })
        {
            sent.Grant(level, gold, points, Client.System.NowTimeStamp);
            Assert.Equal((4, 94, 7), State(skill));
        }
    }

    [Fact]
    public void WhatTheServerSaysOfGoldMeanwhileStands()
    {
        var skill = SkillToRaise();
        skill.SimulateUpgrade(null);
        skill.Upgrade(null);
        Client.Me.Gold.SetAmount(60);
        // The level and the point are taken back, but the price of 1 isn't added to the 60 that
        // was set in between.
        sent.Refuse();
        Assert.Equal((1, 60, 10), State(skill));
    }

    [Fact]
    public void HistoriesMakeASkillBetter()
    {
        var hero = HeroWorld.Own(1);
        var skill = hero.Skills[1];
        Assert.Equal(5, skill.CDTime);
        skill.ApplyHistoryArr(hero.Historys[0]!); // a second less; it knows more parameters than the skill has
        Assert.Equal((4f, 1), (skill.CDTime, skill.EffectParams_a.Count));
    }

    [Fact]
    public void PointsCostMoreAfterEveryFewPurchases()
    {
        Assert.Equal([20, 20, 40, 40, 80, 80], Enumerable.Range(0, 6).Select(times => SkillPoint.PriceOf(times, 20, 2)));
        // Doubling after every second purchase would make this 20 * 2^500, so the price stops at
        // int.MaxValue instead of overflowing.
        Assert.Equal(int.MaxValue, SkillPoint.PriceOf(1000, 20, 2));
    }

    [Fact]
    public void NothingIsAskedThatWouldBeRefused()
    {
        var answers = new List<bool>();
        var hero = HeroWorld.Own(1);
        // Each call has to answer false by itself. Skills[1], for one, opens at rating 2 while the
        // hero has 1, and the last skill is made without a hero.
        Client.Hero.SkillPoint!.BuySkillPoint(answers.Add);
        hero.Skills[1].SetAsMainSkill(answers.Add);
        hero.Skills[1].SimulateUpgrade(answers.Add);
        new GameClient.SkillInfo(11).Upgrade(answers.Add);
        Assert.Equal([false, false, false, false], answers);
        Assert.Equal(0, sent.Count);
    }
}
