/*
 * Stages duels between two chosen teams and checks their balance, placing, buffs, artifacts,
 * speed, framing, boards and endings. The stage signs a new account in before each case and is
 * disposed after it, as xUnit makes a fresh instance per case. A test enters a duel through Duels,
 * with its own team first and the rival's second, then lets time pass with stage.Run or
 * PlayedLevel.Until. Results are read from static state such as Game.Hero, Rival and
 * PlayedLevel.Driver, so they describe the duel entered last.
 */
using System.Numerics;
using Game.Tests.Battle;
using Xunit.Abstractions;

namespace Game.Tests.Features;

/// <summary>Duels on their real grounds.</summary>
public sealed class DuelTests(ITestOutputHelper output) : IDisposable
{
    readonly SignedInStage stage = new(Account.New);

    public void Dispose() => stage.Dispose();

    [Theory, InlineData(GameMode.Arena, 20), InlineData(GameMode.Arena, 70), InlineData(GameMode.Glory, 50)]
    public void EqualTeamsWinAboutEquallyOftenFromEitherSide(GameMode mode, int level)
    {
        const int fights = 40;
        var (wins, unfinished, seconds) = (0, 0, 0f);
        for (int seed = 0; seed < fights; seed++)
        {
            // Seeded before the duel is set up, so that whatever the setup draws by chance comes
            // from this fight's seed as well.
            BattleRandom.Seed(Luck.Of(seed));
            Duels.Rehearse(Team(), Team(), mode);
            // Null means that the time ran out. Such a fight counts as unfinished and not as a
            // win, so many of them would also pull the wins down.
            bool? isWon = Duels.FightOut();
            (wins, unfinished) = (wins + (isWon == true ? 1 : 0), unfinished + (isWon is null ? 1 : 0));
            seconds += PlayedLevel.Driver.TotalTime;
        }
        output.WriteLine($"{wins} of {fights} won, {unfinished} out of time, {seconds / fights:0} s each");
        // For 40 fights this allows 10 to 30 wins, and the next check at most 8 without a
        // decision. The seconds are only printed.
        Assert.InRange(wins, fights / 4, fights * 3 / 4);
        Assert.InRange(unfinished, 0, fights / 5); // usually up to four

        // In glory the rival's heroes come in an order of their own.
        TeamInfo Team()
        {
            var team = PlayedLevel.TeamAtPace(level);
            // SortHeros works in place on EnemyDef, so the heroes are wrapped for it and unwrapped
            // again below. In arena mode the sorted array goes unused and the team is returned as
            // it came.
            EnemyDef[] order = [.. team.Heros.OfType<HeroInfo>().Select(static hero => new EnemyDef(hero))];
            GloryEnemy.SortHeros(order);
            return mode == GameMode.Glory ? Duels.GloryTeam(order.Select(static hero => hero.HeroInfo)) : team;
        }
    }

    /// <summary>With places for five heroes or three, of whom there are two, and the pet behind them.</summary>
    [Theory, InlineData(6), InlineData(4)]
    public void BothSidesLeaveTheSamePlacesEmpty(int places)
    {
        Duels.Rehearse(Team(), Team());
        var ground = ArenaSpawn.Ins!;
        (int, Vector3)[] mine = [.. Game.Hero.Party.Select(hero => (hero.index, PlaceFrom(ground.playerSpawn, hero)))];
        // The pet takes the last place whatever lies between: 0, 1, 5 with six places and 0, 1, 3
        // with four.
        Assert.Equal([0, 1, places - 1], mine.Select(static hero => hero.Item1));
        // Each fighter is measured from the spawn of its own side, which makes the two sides
        // comparable although they stand apart in the world.
        Assert.Equal(mine, Rival.Places.OfType<Rival>().Select(rival => (rival.index, PlaceFrom(ground.enemySpawn, rival))));
        stage.Run(0.1f);
        // With six places the slots read 5, 1, 0. They keep the numbers of the fighters' places,
        // and the empty places 2 to 4 get no slot.
        Assert.Equal([places - 1, 1, 0], Studio.Find<RivalSlot>(UI.Dialog.Node).Select(static slot => slot.place)); // they close up

        TeamInfo Team()
        {
            var (team, whole) = (new TeamInfo { HerosLimit = places }, PlayedLevel.TeamAtPace(60));
            // With -1 no place is named. The assertions above expect the heroes at 0 and 1 and the
            // pet at the end.
            foreach (var hero in whole.Heros.Take(2)) team.SetHero(hero, -1);
            team.SetPet(whole.PetInfo, -1);
            return team;
        }

        static Vector3 PlaceFrom(Node spawn, CharacterCom fighter)
        {
            var place = spawn.ToLocal(fighter.Position);
            // Rounding to a tenth and dropping the height keep small differences of ground and
            // arithmetic from failing an exact comparison.
            return new(MathF.Round(place.X, 1), 0, MathF.Round(place.Z, 1));
        }
    }

    [Theory, InlineData(GameMode.Arena, 1.1f), InlineData(GameMode.Glory, 1.3f)]
    public void TheDrumsStrengthenBothSides(GameMode mode, float factor)
    {
        Duels.Rehearse(PlayedLevel.TeamAtPace(1), PlayedLevel.TeamAtPace(1), mode);
        stage.Run(0.2f);
        // Dividing the present power by its Origin cancels the fighter's own strength and leaves
        // only the factor, here for the first fighter of each side.
        foreach (var fighter in new CharacterCom[] { Game.Hero.HeroList[0]!, Rival.At(0)! })
            Assert.Equal(factor, fighter.characterAttack.Power(false) / fighter.characterBuff.Power(false).Origin, 0.01f);
    }

    [Fact]
    public void BothSidesBringTheirArtifacts()
    {
        PlayedLevel.TakeArtifactAtPace(60);
        // The sparring rival is Client.Me too, so the one artifact taken above has to turn up for
        // both unions.
        PlayedLevel.Enter(static () => Duels.With(PlayedLevel.TeamAtPace(1)).StartGame(null));
        Assert.NotNull(Client.Game.GetAllyArtifact(CharacterUnion.Union_2));
        Assert.NotNull(Client.Game.GetAllyArtifact(CharacterUnion.Union_4));
    }

    [Theory, InlineData(6, 2f), InlineData(7, 3f)]
    public void TheSpeedIsChosenOverADuelAndTheThirdIsForHighVipLevels(int vip, float fastest)
    {
        Client.Me.Level.SetValue(50, 0);
        Client.Me.VIPLevel.Level = vip;
        Duels.Rehearse(PlayedLevel.TeamAtPace(30), PlayedLevel.TeamAtPace(30));
        PlayedLevel.Until(static () => GameManager.ins is { gameStarted: true, NotInBattle: false });
        stage.Run(1);
        Assert.Equal((1f, "1倍"), Chosen());
        stage.Press("2倍");
        Assert.Equal((2f, "2倍"), Chosen());
        stage.Press("3倍");
        // At VIP 6 the third speed is refused and the second stays chosen, hence 2; at VIP 7 it
        // becomes 3.
        Assert.Equal((fastest, $"{fastest}倍"), Chosen());
        Assert.Equal(vip < 7, stage.Texts().Contains("3倍速需要VIP等级7及以上"));
        stage.Press("1倍");
        Assert.Equal((1f, "1倍"), Chosen());
        Assert.Equal(fastest, Client.Game.BoostTimeScale); // for the boards with a single button

        // Pairs the world's real time scale with the label of the lit toggle, so a board that
        // disagrees with the clock fails. Single also fails when no toggle or more than one is on.
        static (float, string) Chosen() =>
            (World.Current.Time.Scale, Studio.Find<Toggle>(UI.Dialog.Node).Single(static speed => speed.On).Node.GetBelow<Label>()!.Text);
    }

    [Theory, InlineData(1280, 720), InlineData(1024, 768)]
    public void BothTeamsBeginWithinThePicture(int width, int height)
    {
        // Resized before the duel begins, so that the camera is set up for this picture.
        stage.Resize(width, height);
        Duels.Rehearse(PlayedLevel.TeamAtPace(30), PlayedLevel.TeamAtPace(30));
        var camera = World.Current.Get<Drawing>().MainCamera!;
        // Only the horizontal position is checked: about 38 to 1242 at a width of 1280.
        Assert.All(CharacterManager.Everybody().ToList(), fighter =>
            Assert.InRange(camera.ToScreen(fighter.Position).X, width * 0.03f, width * 0.97f));
    }

    [Fact]
    public void TheBarsFollowEachSideAndTheTimeIsAgainstTheChallenger()
    {
        Duels.Rehearse(PlayedLevel.TeamAtPace(30), PlayedLevel.TeamAtPace(30));
        var (board, mode) = ((ArenaPlayBoard)GameModeBase.gameUIInterface!, GameModeArena.Ins!);
        // The battle is held until ResumeHoldGame below, so that the bars are read after the kills
        // made here and not after further blows.
        PlayedLevel.Driver.HoldGame();
        foreach (var hero in Game.Hero.Party.Take(2).ToList()) PlayedLevel.Kill(hero);
        // One rival is left alive; with none the duel would be decided before the time could run
        // out.
        foreach (var rival in mode.enemies.Skip(1).ToList()) PlayedLevel.Kill(rival);
        stage.Run(1);
        Assert.Equal(2, Game.Hero.currentControledHero!.index);
        Assert.Equal([true, true, false, false, false], board.heroInfos.Take(5).Select(static slot => slot.skill.isDied));
        Assert.InRange(board.enemySide.Life, 0.1f, board.mySide.Life);
        Assert.InRange(board.mySide.Life, 0.3f, 0.7f);

        // Hardly any time is left when the battle resumes, so it ends undecided with fighters
        // standing on both sides, and the defeat board must still follow.
        PlayedLevel.Driver.AreaTime = 0.01f;
        PlayedLevel.Driver.ResumeHoldGame();
        PlayedLevel.Until(static () => UI.Dialog.CurrentScreen is TimeUpDialog);
        Assert.Contains("未分胜负，算挑战的一方输。", stage.Texts());
        PlayedLevel.Until(static () => UI.Dialog.CurrentScreen is DefeatBoard);
    }

    [Fact]
    public void NobodyIsAskedWhetherToGiveUpOnceTheTimeHasRunOut()
    {
        Duels.Rehearse(PlayedLevel.TeamAtPace(30), PlayedLevel.TeamAtPace(30));
        PlayedLevel.Until(static () => !PlayedLevel.Driver.NotInBattle);
        stage.Press("认输");
        Assert.True(NoticeTip.IsAsking);
        // The time runs out while the question is still open; the time-up dialog has to take it
        // away.
        PlayedLevel.Driver.AreaTime = 0;
        PlayedLevel.Until(static () => UI.Dialog.CurrentScreen is TimeUpDialog);
        Assert.False(NoticeTip.IsAsking);
    }

    [Fact]
    public void InGloryTheNextTakesThePlaceOfWhoFalls()
    {
        HeroInfo[] mine = [.. PlayedLevel.TeamAtPace(50).Heros.OfType<HeroInfo>()];
        var theirs = Duels.GloryTeam(PlayedLevel.TeamAtPace(50).Heros.OfType<HeroInfo>().Take(4));
        Duels.Rehearse(Duels.GloryTeam(mine), theirs, GameMode.Glory, "GloryDawn");
        var (board, mode) = ((GloryPlayBoard)GameModeBase.gameUIInterface!, GameModeGlory.Ins!);
        PlayedLevel.Driver.HoldGame();
        // Places 0 to 2 start with mine[0] to mine[2]. The first kill at 1 fells mine[1] and
        // brings mine[3], the second fells mine[3] and brings mine[4], and the kill at 0 finds
        // nobody left to follow. So mine[4] and mine[2] remain, and only slot 0 shows a death.
        foreach (int place in new[] { 1, 1, 0 }) Kill(Game.Hero.HeroList[place]!);
        Assert.Equal([mine[4], mine[2]], Game.Hero.Party.Where(static hero => hero.IsAlive).Select(static hero => hero.c.heroInfo));
        Assert.Equal([true, false, false], board.heroInfos.Select(static slot => slot.skill.isDied));

        // The rival brought four, so three deaths make it three kills each and the duel goes on
        // until the last one falls.
        for (int fallen = 0; fallen < 3; fallen++) Kill(mode.enemies[0]);
        Assert.Equal(("3", "3", false), (board.labMeKill.Text, board.labEnemyKill.Text, PlayedLevel.Driver.gameIsOver));
        Kill(mode.enemies.Single());
        PlayedLevel.Until(static () => UI.Dialog.CurrentScreen is ArenaVictoryBoard);

        void Kill(CharacterCom fighter)
        {
            PlayedLevel.Kill(fighter);
            // The successor needs a moment to step in before the next kill looks up who stands at
            // a place.
            stage.Run(0.2f);
        }
    }
}
