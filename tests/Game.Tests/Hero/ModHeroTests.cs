/*
 * Covers the player's set of heroes: how they arrive at the sign-in or one by one, what unlocks
 * them, how lists are ordered, and which dots and events follow. Each test starts from a fresh
 * HeroWorld without heroes, changes it through HeroWorld's helpers or the hero itself, and reads
 * the result from Client. Expected values rest on the rows of HeroWorld, such as the 30 stones and
 * 5000 gold of rank 2. Log lines that a test provokes are named in its Logs attribute.
 */
namespace Game.Tests.Hero;

public sealed class ModHeroTests : IDisposable
{
    readonly HeroWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Joins the ids without a separator, which stays readable because each id in HeroWorld is a
    /// single digit.
    /// </summary>
    static string Names(IEnumerable<HeroData> heroes) => string.Concat(heroes.Select(hero => hero.ID));

    [Fact]
    [Logs("hero with ID: 77")]
    public void TheLoginBringsHeroesAndTheirSharedSkills()
    {
        var heard = new List<object>();
        // Has to listen before the sign-in, as the heroes are announced during it.
        Client.EventMgr.AddListener((HeroCame came) => heard.Add(came.Hero));
        HeroWorld.SignIn("""
            {"SkillPoint":{"Value":3,"RestoreStart":0},"ComboSkill":{"1":{"Level":2,"Exp":150}},
             "Hero":{"2":{"ID":2,"Rank":1,"Rating":1,"Level":3},"77":{"ID":77,"Rank":1,"Rating":1,"Level":3},"1":{"ID":1,"Rank":2,
             "Rating":1,"Level":4}}}
            """);
        // The events follow the order of the document, while GetMyHeros puts hero 1 first, who has
        // the higher rank and level.
        Assert.Equal([2, 1], heard.Cast<int>()); // nobody knows hero 77
        Assert.Equal([1, 2], Client.Me.GetMyHeros().Select(hero => hero.Data.ID));
        // 600 seconds from Misc times the rate of 0.5 from VIP makes 300.
        Assert.Equal((10, 300), (Client.Hero.SkillPoint!.MaxValue, Client.Hero.SkillPoint.RestoreTime));
        Assert.All(Client.Me.GetMyHeros(), hero => Assert.Equal(2, hero.ComboSkillInfos.Single().Level.Level));
        Assert.Equal((true, false), (Client.Hero[3]!.NotifyEnabled, Client.Hero[1]!.NotifyEnabled));
    }

    [Fact]
    public void ANewHeroCompletesASharedSkill()
    {
        var first = HeroWorld.Own(2);
        Assert.Single(Client.Me.GetComboSkills(2));
        // The shared skill needs heroes 2 and 1. Asked for by hero, it is there with one of them
        // missing; without an argument, it isn't listed yet.
        Assert.Empty(Client.Me.GetComboSkills());
        int before = first.BattlePoint;
        HeroWorld.Own(1);
        // The skill adds a percentage of life, so its completion makes the hero stronger who was
        // there before.
        Assert.True(first.BattlePoint > before);
        Assert.Same(Client.Me[1], Client.Me.GetComboSkill([2, 1]));
        Assert.Null(Client.Me.GetComboSkill([2]));
    }

    [Fact]
    [Logs("Already have hero 1")]
    public void AHeroComesOnlyOnceAndTellsOfItsSteps()
    {
        var heard = new List<string>();
        var hero = HeroWorld.Own(1);
        // Added after Own, so the hero's arrival isn't among the events. The second AddHero
        // mustn't add one either: the three heard are id, old value and new value of each step.
        Client.EventMgr.AddListener(EventEnum.AllEvent, (type, args) => heard.Add($"{type} {string.Join(" ", args)}"));
        Client.Me.AddHero(1);
        Assert.Same(hero, Client.Me.GetMyHero(1));
        hero.Level.SetLevel(2);
        hero.Rank.SetRank(3);
        hero.Rating.SetRating(2);
        Assert.Equal(["Hero_UpgradeLevel 1 1 2", "Hero_UpgradeRank 1 2 3", "Hero_UpgradeRating 1 1 2"], heard);
    }

    [Fact]
    public void SoulStonesThatSufficeLightTheHerosDot()
    {
        var hero = Client.Hero[1]!; // begins at rank 2: 30 stones and 5000 gold
        Assert.Equal((HeroUnlockState.NoSoulStone, 0f, false), (hero.GetUnlockState(), hero.UnlockProgress, (bool)hero.NotifyMark));
        HeroWorld.Hold(401, 15);
        // 15 of 30 stones are half; with 40 the progress stays at 1.
        Assert.Equal(0.5f, hero.UnlockProgress);
        HeroWorld.Hold(401, 40);
        // The dot asks for stones alone: it is lit though the gold is still missing.
        Assert.Equal((HeroUnlockState.NoGold, 1f, true), (hero.GetUnlockState(), hero.UnlockProgress, (bool)hero.NotifyMark));
        Assert.True(Client.System.NotifyMarkRightToolBar);
        bool? done = null;
        hero.Unlock(isDone => done = isDone);
        // Without the gold, the callback gets false at once and no pack is waiting to be sent.
        Assert.Equal((false, null), (done, Client.DataPack.FindPack(_ => true)));
        HeroWorld.Hold(100, 5000);
        Assert.Equal(HeroUnlockState.CanUnlock, hero.GetUnlockState());
        HeroWorld.Own(1);
        Assert.Equal((HeroUnlockState.AlreadyHave, null), (hero.GetUnlockState(), hero.NotifyMark));
        Assert.Equal(("<color=#FFFFFF>云启</color>", "青岚"), (hero.NameColored, Client.Hero[2]!.NameColored));
    }

    [Fact]
    public void ListsShowTheStrongestAndTheNearestFirst()
    {
        HeroWorld.Own(4);
        HeroWorld.Own(2).Level.SetLevel(2);
        HeroWorld.Hold(403, 30);
        // Hero 3 leads because its 30 stones suffice, then come the player's own by strength, then
        // hero 1. With false, as in the next line, the own heroes go before hero 3.
        Assert.Equal("3241", Names(Client.Me.GetAllHeros(0)));
        Assert.Equal("2431", Names(ModHero.SortHeroData(Client.Hero.GetAllHeros(0, true), false)));
        Assert.Equal("3", Names(Client.Me.GetAllHeros(8))); // careers of one name
        Assert.Equal("12349", Names(Client.Hero.GetAllHeros(0, false)));

        HeroInfo one = new(2, 1, 1, 1), other = new(2, 1, 1, 1);
        // Two heroes with equal numbers give -1 from either side; 0 is for a hero compared with
        // itself.
        Assert.Equal((-1, -1, 0),
            (ModHero.CampareHeroInfo(one, other), ModHero.CampareHeroInfo(other, one), ModHero.CampareHeroInfo(one, one)));
    }

    [Fact]
    public void TheNextPlayerFindsNoDotsOfTheLast()
    {
        // 40 stones are more than the 30 that hero 1 needs, so there is a dot for ResetInfo to
        // clear.
        HeroWorld.Hold(401, 40);
        Assert.True(Client.System.NotifyMarkRightToolBar);
        Client.Hero.ResetInfo();
        Assert.False(Client.System.NotifyMarkRightToolBar);
    }
}
