/*
 * Checks that the game and the realm agree about levels whose cost in experience has changed, and
 * about the highest ones. The tests put requests to Client.DataPack, and their callbacks are
 * called when the stage runs, so whatever depends on an answer comes after Run.
 * FormerLevelActions, at the end, lets a test put a hero in the realm at a level and experience of
 * its choice, even at a pair that the present tables wouldn't lead to.
 */
using Realm.Actions;

namespace Game.Tests.Hero;

public sealed class DearerLevelsTests
{
    [Fact]
    public void AHeroKeepsALevelThatTookLessExperienceWhenItWasReached()
    {
        const int lead = 8001, level = 20, potion = 30400;
        using var stage = new SignedInStage(Account.New);
        Features.StoryShortcuts.RiseTo(level + 5);
        // Without a third value the hero gets 1 experience, far less than a level of 20 would
        // suggest.
        Client.DataPack.Ask("FormerLevel", "Set", [lead, level], Assert.True);
        // Starts at 0, so that a missing answer fails the comparison at the end.
        int reached = 0;
        Client.DataPack.Ask("Bag", "UseExpPotion", [potion, lead, 1], Assert.True, reply => reached = reply[2].AsInt());
        stage.Run();
        Assert.Equal(level, reached);
    }

    [Fact]
    public void NothingIsFedIntoTheLastLevel()
    {
        using var stage = new SignedInStage(Account.Tester);
        const int formerSurplus = 20000;
        int player = Client.Player.Levels.Count, hero = Client.Hero.MaxLevel, pet = Client.Pet.PetMaxLevel;
        int artifact = Client.Artifact.Levels.Keys.Max();
        // A level counts as full with exactly what the table asks and also with 20000 more, as an
        // account may hold from before.
        foreach (int surplus in new[] { 0, formerSurplus })
        {
            Assert.True(new PlayerLevel(player, Client.Player.Levels[player].Exp + surplus).IsMaxExp);
            Assert.True(new HeroLevel(hero, Client.Hero.LevelExp[hero] + surplus).IsMaxExp);
            Assert.True(new PetLevel(pet, Client.Pet.PetLevels[pet] + surplus).IsMaxExp);
            Assert.True(ArtifactAt(artifact, Client.Artifact.Levels[artifact].Exp + surplus).IsMaxExp);
        }
        // The realm has to refuse the potion rather than use it up for nothing.
        Client.DataPack.Ask("Bag", "UseExpPotion", [30400, Client.Me.GetMyHeros()[0].Data.ID, 1], Assert.False);
        stage.Run();
    }

    [Fact]
    public void OnePotionLiftsAFullHeroToTheLastLevel()
    {
        const int kind = 30400;
        using var stage = new SignedInStage(Account.Tester);
        var (hero, potion) = (Client.Me.GetMyHeros()[0], Client.Item[kind]!);
        int last = Client.Hero.MaxLevel, full = Client.Hero.LevelExp[last - 1], held = potion.NowAmount;
        Client.DataPack.Ask("FormerLevel", "Set", [hero.Data.ID, last - 1, full], Assert.True);
        // The realm was told by the request above; the game's own hero needs the same state, or
        // the two would count from different levels.
        hero.Level.SetValue(last - 1, full);
        potion.MyInfo!.Use(5, [hero], Assert.True);
        Client.DataPack.AddAllWait();
        stage.Run();
        // Five potions are offered, but the first already completes the level, so only one may be
        // gone.
        Assert.Equal((last, held - 1), ((int)hero.Level, potion.NowAmount));
        Assert.True(hero.Level.IsMaxExp);
    }

    [Fact]
    public void EveryBarIsFullAtTheHighestLevel()
    {
        using var stage = new SignedInStage(Account.Tester);
        Client.GodOrder.QueryGodOrder(Assert.True);
        stage.Run();
        LevelModel[] levels =
        [
            new PlayerLevel(1, 0), new VIPLevel(0, 0), new HeroLevel(1, 0), new PetLevel(1, 0), new MantraLevel(0, 0),
            ArtifactAt(Client.Artifact.Levels.Keys.Max(), 0), new MoneyTreeLevel(1, 0), new GodOrderLevel(), new GuildLevel(1, 0),
            new GuildActivityLevel(1, 0),
        ];
        Type[] limitedByOtherThings = [typeof(ComboSkillLevel), typeof(EquipLevel), typeof(ExclusiveEquipLevel)];
        var kinds = typeof(LevelModel).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(LevelModel)));
        // Finds the kinds of level by reflection, so a new subclass of LevelModel fails here until
        // it is put into one of the two lists.
        Assert.Empty(kinds.Except(levels.Select(static level => level.GetType())).Except(limitedByOtherThings));
        foreach (var level in levels) level.SetLevel(level.MaxLevel);
        // The limit must also lie above 1, or a kind without any levels to climb would pass as
        // full.
        Assert.All(levels, static level => Assert.True(level.MaxLevel > 1 && level.IsMaxExp, level.GetType().Name));
    }

    static ArtifactLevel ArtifactAt(int level, int exp)
    {
        var reached = new ArtifactLevel();
        reached.SetValue(level, exp);
        return reached;
    }
}

sealed class FormerLevelActions : ModuleActions
{
    /// <summary>
    /// Changes the realm's hero directly, without a check of the experience against the level.
    /// </summary>
    public void Set(int hero, int level, int exp = 1) => (Heroes.Find(hero).Level, Heroes.Find(hero).Exp) = (level, exp);
}
