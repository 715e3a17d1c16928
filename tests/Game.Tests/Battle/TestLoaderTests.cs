/*
 * Checks the loaders that start a fight without the usual login or realm. Two tests play a whole
 * game in drawn frames and wait for singletons, scenes and buttons to appear. The other two build
 * a loader inside a world that already runs and look at what it leaves in Client.Game.
 */
using Engine.Tests;

namespace Game.Tests.Battle;

public sealed class TestLoaderTests
{
    [Fact]
    public void ADevelopersFightBeginsWithoutALoginAndCanBeHadAgain() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play("Trial");
        game.Until(static () => TestGameLoader.Ins is not null);
        // The scene's name is set as soon as the loader exists, and the wait that follows proves
        // that the loader takes it up from there.
        TestGameLoader.Ins!.SceneName = "Hall";
        game.Until(static () => UI.Interface.CurrentScene == "Hall" && !LoadingBar.IsShowing);
        // The map's info is kept because the repeated fight is recognised by a new object of the
        // same type.
        var (first, team) = (Client.Game.MapInfo, Client.Game.GameInfo.Team!.Heros);
        Assert.Equal([8001, 8009, 8014, 8004, 8010], team.Select(static hero => hero!.Data.ID));
        Assert.All(team, static hero =>
            Assert.True(hero!.FightAttrBuff.Attr.Life >= 1e8f && hero.Skills[2] is { Unlocked: true, CDTime: 1 }));
        Assert.Equal(86400, Client.Game.TimeLimit);

        Client.Game.GameWin(3, true, null);
        game.Click("再来一次");
        game.Until(() => Client.Game.MapInfo is FakeCampaignInfo again && again != first);

        // The digits at the front of the name choose the hero, here 8002, who then stands alone.
        // OfType passes over empty places in the team.
        TestGameLoader.Ins.ShowSkill("8002nvzhu");
        Assert.Equal(8002, Assert.Single(Client.Game.GameInfo.Team!.Heros.OfType<HeroInfo>()).Data.ID);
        Assert.NotNull(TestGameLoader.Ins.Get<KeyBoardSkillTest>());
        return true;
    });

    [Fact]
    public void TheWorldBossIsFoughtWithoutARealm() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play("WorldBoss");
        game.Until(static () => BossSceneSelecter.Ins is not null);
        BossSceneSelecter.Ins!.EnterGameScene();
        // While the mode or the player is missing, the comparison of null with 0 is false, so the
        // wait goes on. Damage above 0 proves that the fight really runs.
        game.Until(static () => GameModeFakeWorldBoss.Ins?.MinePlayer?.TotalDamage() > 0);
        return true;
    });

    /// <summary>
    /// The Client of FightWorld is already set up when the loader's template is built. After a
    /// second there is still no map, so the loader has left the running game alone.
    /// </summary>
    [Fact, Logs("Client is inited!")]
    public void BesideARunningGameItDoesNothing()
    {
        using var world = new FightWorld();
        Template.Build("fights/Trial");
        World.Current.Run(1);
        Assert.Null(Client.Game.MapInfo);
    }

    /// <summary>
    /// Two scene names and three calls give A, B and A again: after the last name it begins anew.
    /// string.Concat draws from the sequence once per item, so FakeGameClientSet runs exactly three
    /// times.
    /// </summary>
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
        // 8002 comes from Hero6, again by the digits of its name. The places without a hero are
        // null and are dropped by OfType.
        Assert.Equal([8001, 8002], Client.Game.GameInfo.Team!.Heros.OfType<HeroInfo>().Select(static hero => hero.Data.ID));
    }
}
