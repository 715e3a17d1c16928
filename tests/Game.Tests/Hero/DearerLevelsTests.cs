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
        Client.DataPack.Ask("FormerLevel", "Set", [lead, level], Assert.True);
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
        foreach (int surplus in new[] { 0, formerSurplus })
        {
            Assert.True(new PlayerLevel(player, Client.Player.Levels[player].Exp + surplus).IsMaxExp);
            Assert.True(new HeroLevel(hero, Client.Hero.LevelExp[hero] + surplus).IsMaxExp);
            Assert.True(new PetLevel(pet, Client.Pet.PetLevels[pet] + surplus).IsMaxExp);
            Assert.True(ArtifactAt(artifact, Client.Artifact.Levels[artifact].Exp + surplus).IsMaxExp);
        }
        Client.DataPack.Ask("Bag", "UseExpPotion", [30400, Client.Me.GetMyHeros()[0].Data.ID, 1], Assert.False);
        stage.Run();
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
    public void Set(int hero, int level) => (Heroes.Find(hero).Level, Heroes.Find(hero).Exp) = (level, 1);
}
