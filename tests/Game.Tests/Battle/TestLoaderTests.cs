using Engine;
using Engine.Tests;
using Game.Tests.Ui;
using GameClient;
using GameUI;

namespace Game.Tests.Battle;

public sealed class TestLoaderTests
{
    [Fact]
    public void ADevelopersFightBeginsWithoutALoginAndCanBeHadAgain() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play("Trial");
        game.Until(static () => GameManager.ins is not null && !LoadingBar.IsShowing);
        var first = GameManager.ins!;
        Assert.Equal([8001, 8009, 8014, 8004, 8010], Game.Hero.Party.Select(static hero => hero.c.heroInfo!.Data.ID));
        Assert.All(Game.Hero.Party, static hero =>
            Assert.True(hero.characterHealth.HP >= 1e8f && hero.characterSkill.skillSlots[2].CD == 1));

        first.GameWin(null);
        game.Click("再来一次");
        game.Until(() => first.IsDestroyed && Game.Hero.Party.Count() == 5);
        return true;
    });

    [Fact, Logs("Client is inited!")]
    public void BesideARunningGameItDoesNothing()
    {
        using var world = new FightWorld();
        Template.Build("fights/Trial");
        World.Current.Run(1);
        Assert.Null(Client.Game.MapInfo);
    }

    [Fact]
    public void TheCampaignsLoaderKeepsSixHeroesAndGoesRoundItsScenes()
    {
        using var stage = new SignedInStage();
        Client.Game.MapInfo = new FakeCampaignInfo(null!, new());
        var loader = new Node().Add<TestCampaignGameLoader>(static made => (made.Hero6, made.SceneNames) = ("8002nvzhu", ["A", "B"]));
        Assert.Equal("ABA", string.Concat(Enumerable.Range(0, 3).Select(_ =>
        {
            loader.FakeGameClientSet();
            return Client.Game.MapData!.SceneName;
        })));
        Assert.Equal([8001, 8002], Client.Game.GameInfo.Team!.Heros.OfType<HeroInfo>().Select(static hero => hero.Data.ID));
    }
}
