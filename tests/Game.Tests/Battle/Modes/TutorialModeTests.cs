/*
 * Plays the tutorial's battle with the test giving the orders that the story would give. The
 * constructor signs in a new account, builds a level of two heroes and two enemies and waits until
 * the game has started, so each test begins in a running battle and finds it through mode. A test
 * calls the mode's own methods for steering, spawning, walking or the camera, lets time pass with
 * stage.Run, and checks what came of it. Fell is the step that kills the one enemy of the current
 * batch.
 */
using System.Numerics;

namespace Game.Tests.Battle.Modes;

/// <summary>The stage of the opening battle, with a director other than its script.</summary>
public sealed class TutorialModeTests : IDisposable
{
    const int Piper = 8005, General = 8003, Mother = 9071;

    readonly SignedInStage stage = new(Account.New);
    readonly GameModeTutorial mode;

    public TutorialModeTests()
    {
        var level = new TutorialMapInfo("BattleHarbor", "");
        level.AddHero(Piper, 5, 11, 60);
        level.AddHero(General, 5, 11, 60);
        level.AddEnemy(9001, 1, 0, isBoss: false);
        level.AddEnemy(Mother, 1, 1, isBoss: true);
        LoadingBar.Show("", null);
        level.StartGame(null);
        PlayedLevel.Until(static () => GameManager.ins is { gameStarted: true });
        mode = GameModeTutorial.Ins!;
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void NothingHappensUntilItIsCalledForAndAWinWaitsForTheStoryAndIsToldToNobody()
    {
        stage.Run(100);
        Assert.Equal((0, false, null), (Enemy.enemies.Count, mode.gameManager.gameIsOver, Game.Hero.currentControledHero));

        mode.SetControlTarget(Piper);
        mode.SpawnEnemy();
        Fell();
        stage.Run(1);
        // SpawnEnemy was called once, yet a second after the first foe's death the next one is
        // there: Mother, at one and a half times the size.
        Assert.Equal((Mother, 1.5f), (mode.Enemy!.enemyDef!.ID, mode.Enemy.Node.Scale.X));
        var board = (AdventurePlayBoard)GameModeBase.gameUIInterface!;
        bool hasAdvice = board.labBossTrick.Node.Parent!.Active; // against somebody whom nobody can beat yet
        Assert.Equal((mode.Enemy.c.heroInfo!.Data.Name, false), (board.labBossName.Text, hasAdvice));

        // A held game keeps the win back: the last foe is dead here and gameIsOver stays false
        // until the hold ends. The play board then still tops the dialogs, so no result has opened
        // over it.
        mode.gameManager.HoldGame();
        Fell();
        Assert.False(mode.gameManager.gameIsOver);
        mode.gameManager.ResumeHoldGame();
        stage.Run(3);
        Assert.Equal((true, UIType.Menu_AdventurePlay), (mode.gameManager.gameIsOver, UI.Dialog.CurrentStack.Top));
    }

    [Fact]
    public void FollowersKeepTheirPlacesAndAStrangerTakesAFreeOne()
    {
        var (piper, general) = (mode.heros[Piper], mode.heros[General]);
        mode.SetTarget(Piper);
        mode.allowHeroMove = true;
        mode.MoveHeroToPos(Piper, mode.roadLine.roadLineEnemys[0].Node.WorldPosition);
        stage.Run(10);
        Assert.InRange(Vector3.Distance(general.Position, mode.GetPositionByType(piper.Node, 1)), 0, 1.5f); // as near as a run ends

        mode.allowHeroMove = false;
        mode.PreloadHeros([Client.Hero[8030]!.Prefab]);
        var stranger = mode.CreateHero(Fight.Fighter(8030), piper.Position + Vector3.UnitX * 2, default);
        Assert.False(stranger.Node.Active);
        stage.Run(2.6f);
        // Index 1 still belongs to the general, so the stranger gets 2. It was created inactive
        // and appears by itself within the 2.6 seconds.
        Assert.Equal((true, 2, general), (stranger.Node.Active, stranger.index, Game.Hero.HeroList[1]));
    }

    [Fact]
    public void AClipCarriesTheCameraUntilItIsStopped()
    {
        var eye = MoxCamera.Instance!.Node;
        var before = eye.WorldPosition;
        // What AnimateCamera returns is the time to run, so the distance is measured when the clip
        // has had its full length.
        stage.Run(mode.AnimateCamera("clips/scenes/approach"));
        Assert.True(Vector3.Distance(before, eye.WorldPosition) > 3);
        mode.StopAnimateCamera();
        stage.Run(5);
        Assert.InRange(Vector3.Distance(before, eye.WorldPosition), 0, 3);
    }

    void Fell()
    {
        stage.Run(1);
        var health = Assert.Single(mode.BatchEnemies).characterHealth;
        // Twice the full life kills at one blow, however much the foe has left.
        health.Damage(false, health.HPMax * 2, false, false, null, true);
        stage.Run(0.2f);
    }
}
