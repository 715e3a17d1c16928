/*
 * Plays battles under their board, presses its buttons and heads, and compares what it shows with
 * what the driver and the heroes hold. Most tests begin with Enter, which leaves the fighters with
 * 1e8 life and their skills cooling for 900 seconds, so that changes come from the test's own
 * steps. After a change, stage.Run lets the board catch up before it is read; a run of 0 is enough
 * where no time may pass. A Speed of 0 is how a pause shows itself. The second class does the same
 * for a new account, whose switches are still locked.
 */
using System.Numerics;

namespace Game.Tests.Battle;

using Hero = Game.Hero;

public sealed class PlayBoardTests : BoardedLevel
{
    [Fact]
    public void EscapePausesAndGoesOnAtTheChosenSpeed()
    {
        Enter();
        stage.Press("加速");
        Assert.Equal(2, Speed);

        stage.Escape();
        // Read after the pause has begun: the two seconds that follow must not take anything from
        // it, so the comparison can be exact.
        float left = Driver.AreaTime;
        stage.Run(2);
        Assert.Equal((UIType.Dialog_Pause, left), (UI.Dialog.CurrentDialog, Driver.AreaTime));

        stage.Escape();
        Assert.Equal((UIType.None, 2f), (UI.Dialog.CurrentDialog, Speed));
        // The same button goes back from 2 to 1, which shows that the pause did not disturb the
        // switch.
        stage.Press("加速");
        Assert.Equal(1, Speed);
    }

    [Fact]
    public void WhoPressesTwiceToSkipAnEntranceIsNotLeftInItsDark()
    {
        Enter();
        // The dark lasts 0.8 seconds. An Escape within it opens nothing; after a full second the
        // next one pauses as usual.
        MainUICameraFade.instance!.FadeIn(Color.Black, 0.8f);
        stage.Escape();
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
        stage.Run(1);
        stage.Escape();
        Assert.Equal(UIType.Dialog_Pause, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void NeitherANewDayNorNewsKeepSkillsFromBeingPressed()
    {
        // Registered before the events are sent, as the interface would not hear them otherwise.
        UI.EventMgr.RegisterListener();
        Enter();
        bool isSynced = false;
        Client.EventMgr.AddListener(EventEnum.System_Synced, (_, _) => isSynced = true);
        Client.EventMgr.SendEvent(EventEnum.System_OverDay, []);
        Client.System.SyncAll(); // as after a lost connection
        // Ends with either outcome, the finished sync or a blocked touch. Waiting for the sync
        // alone could overlook a block that was lifted again in the meantime.
        PlayedLevel.Until(() => isSynced || !MainUICamera.instance.IsTouchEnabled);
        Assert.True(MainUICamera.instance.IsTouchEnabled);
    }

    [Fact]
    public void GivingUpIsAskedAboutAndLosesOnce()
    {
        // Gathers the stars of each end, so that the single 0 at the close proves both the loss
        // and that it was told once.
        var ends = new List<int>();
        Client.EventMgr.AddListener((BattleEnded ended) => ends.Add(ended.Stars));
        // Started without Enter, so AwaitWave has to be called by hand.
        PlayedLevel.Start(1001, 8003);
        AwaitWave();
        stage.Press("暂停");
        stage.Press("放弃战斗");
        stage.Press("取消");
        Assert.Equal((0f, false), (Speed, Driver.gameIsOver));

        stage.Press("放弃战斗");
        stage.Press("确定");
        Assert.InRange(Speed, 0.1f, 0.5f); // the end plays in slow motion, which no pause may stop
        stage.Escape();
        Assert.NotEqual(UIType.Dialog_Pause, UI.Dialog.CurrentDialog);
        stage.Run(3);
        Assert.Equal([0], ends);
        Assert.Equal((1f, 0.1f), (Speed, MoxLuminance.ins!.saturation));
    }

    [Fact]
    public void APausedLevelIsLeftForAnotherTry()
    {
        Enter();
        stage.Escape();
        stage.Press("重新挑战");
        // This Escape closes just the question; the pause beneath it stays, and so does the speed
        // of 0.
        stage.Escape();
        Assert.Equal((UIType.Dialog_Pause, 0f), (UI.Dialog.CurrentDialog, Speed));

        stage.Press("重新挑战");
        stage.Press("确定");
        PlayedLevel.Until(static () => GameManager.ins is null && !LoadingBar.IsShowing);
        Assert.Equal((1f, null), (Speed, GameModeBase.gameUIInterface));
    }

    [Fact]
    public void ComingBackToTheWindowPausesOnceButNotInAGuildLevel()
    {
        Enter();
        // Looking away twice must not stack two pauses: further down, one press to go on leaves no
        // dialog open.
        for (int i = 0; i < 2; i++) LookAway();
        Assert.Equal(0, Speed);
        stage.Press("重新挑战");
        LookAway();
        stage.Press("取消");
        stage.Press("继续战斗");
        Assert.Equal((UIType.None, 1f), (UI.Dialog.CurrentDialog, Speed));

        // Only the map's info is exchanged under the running battle. From here on neither a lost
        // focus nor Escape may stop it.
        Client.Game.MapInfo = new HelpMapInfo(Client.Campaign[201003]!.Data);
        LookAway();
        stage.Escape();
        Assert.Contains("当前模式不可暂停！", stage.Texts());
        Assert.Equal(1, Speed);

        void LookAway()
        {
            World.Current.Get<AppEvents>().Feed(minimized: true, focused: false);
            World.Current.Get<AppEvents>().Feed(minimized: false, focused: true);
            stage.Run(0.5f);
        }
    }

    [Fact]
    public void SpeedAndAutomaticHoldInTheNextBattle()
    {
        Enter();
        stage.Press("加速");
        stage.Press("自动");
        Assert.All(Hero.Party, static hero => Assert.True(hero.characterAi.AutoUseSkill));

        // A second battle in the same session, in which nothing has been pressed yet.
        Enter(1002);
        Assert.Equal((2f, true), (Speed, Driver.AutoUseSkill));
        Assert.All(Board.Node.AllBelow<BattleSwitch>(), static button => Assert.True(button.Selected[0].Active));
        stage.Press("自动");
        Assert.False(Driver.AutoUseSkill);
        // Switching one off must leave the other lit.
        Assert.Equal((true, false), (Board.Node.Find("Speed")!.Find("Lit")!.Active, Board.Node.Find("Auto")!.Find("Lit")!.Active));
    }

    [Fact]
    public void TheCameraStepsBackFromAFoeWhomTheHeroesSlotsWouldHide()
    {
        Enter();
        // Held, so that nobody walks away from where the test puts him.
        Driver.HoldGame();
        foreach (var enemy in Enemy.enemies) enemy.Node.WorldPosition = Hero.HeroList[0]!.Position;
        stage.Run(2);
        float usual = Camera.Node.WorldPosition.Y;
        var foe = Enemy.enemies[0];
        // Moves the foe one unit at a time until the slots cover him. No time runs in between, so
        // the camera stays where it was; twelve steps without success fail the test.
        for (int steps = 0; !IsHidden(); steps++)
        {
            Assert.True(steps < 12, "Nobody is ever hidden");
            foe.Node.WorldPosition += new Vector3(0, 0, 1);
        }
        stage.Run(2);
        Assert.False(IsHidden());
        // The camera may rise by 5 to 35 percent: from a height of 10 to between 10.5 and 13.5.
        Assert.InRange(Camera.Node.WorldPosition.Y / usual, 1.05f, 1.35f);

        bool IsHidden() => Seen(foe.Position).Y < Board.heroInfos[0].head.Node.Rect!.OnScreen.Max.Y;
    }

    /// <summary>The second shape is half of a screen.</summary>
    [Theory, InlineData(1280, 720), InlineData(960, 1080)]
    public void CompanionsFightInsideThePicture(int width, int height)
    {
        const int Near = 7;
        stage.Resize(width, height);
        // Not Enter: here lives and skills stay as they are, so that the heroes really fight and
        // the battle comes to an end.
        PlayedLevel.Rehearse(Client.Campaign[5009]!, PlayedLevel.TeamAtPace(50));
        int looks = 0, missing = 0;
        PlayedLevel.Until(static () => Driver.gameIsOver, Look);
        // Whole division: 1000 looks allow 20 misses, fewer than 50 allow none.
        Assert.InRange(missing, 0, looks / 50); // who runs on ahead may be out of it for a moment

        void Look()
        {
            var leader = Hero.currentControledHero!;
            foreach (var companion in Hero.Party.Where(hero => hero != leader && hero.IsAlive))
            {
                // Who is farther than this from the leader is not counted at all.
                if (Vector3.Distance(companion.Position, leader.Position) > Near) continue;
                looks++;
                if (Seen(companion.Position).X is var place && (place < 0 || place > width)) missing++;
            }
        }
    }

    [Fact]
    public void AHeadPassesControlUnlessItsHeroHasFallen()
    {
        Enter(teamLevel: 6);
        // A team of this level fills three of the six slots.
        Assert.Equal([true, true, true, false, false, false], Board.heroInfos.Select(static slot => slot.Node.Active));
        stage.Press(Board.heroInfos[2].head.Node);
        Assert.Equal((2, 2), (Hero.currentControledHero!.index, Lit()));
        Assert.True(MoxCamera.Instance!.TargetCharacter!.Is(Hero.HeroList[2]));

        PlayedLevel.Kill(Hero.HeroList[2]!);
        // The head of a fallen hero is pressed in vain: control has gone to place 0 and remains
        // there.
        stage.Press(Board.heroInfos[2].head.Node);
        Assert.Equal((0, 0), (Hero.currentControledHero!.index, Lit()));
        Assert.True(Board.heroInfos[2].Get<Fade>()!.Grey);

        var next = Board.Node.Add<ChangeControledHero>();
        // From 0 it goes to 1, then past the fallen hero at 2 back to 0.
        foreach (int place in new[] { 1, 0 })
        {
            next.OnClick(new());
            Assert.Equal(place, Lit());
        }
        PlayedLevel.Kill(Hero.HeroList[1]!);
        next.OnClick(new());
        stage.Run(0.1f);
        Assert.Equal((0, true), (Lit(), stage.Texts().Contains("场上没有别的英雄了")));

        // Single also checks that exactly one head is lit; it throws on none or several.
        static int Lit() => Board.heroInfos.Single(static slot => slot.head.light.Active).head.index;
    }

    /// <summary>
    /// Fractions are cut off, and hours appear only when needed: 3725 seconds are 1 hour, 2 minutes
    /// and 5 seconds. The half second keeps the short run below from crossing into the next second.
    /// </summary>
    [Theory]
    [InlineData(21.5f, "00:21", false)]
    [InlineData(20.5f, "00:20", true)]
    [InlineData(1010.5f, "16:50", false)]
    [InlineData(3725.5f, "01:02:05", false)]
    public void TheClockWarnsOfItsLastSeconds(float left, string text, bool warns)
    {
        Enter();
        Driver.AreaTime = left;
        stage.Run(0.1f);
        Assert.Equal((text, warns), (Board.TimeLabel.Text, Board.TimeOutTip.Active));
    }

    [Fact]
    public void WavesAreCountedUntilABossTakesTheirPlace()
    {
        Enter(1009);
        Assert.Equal("1/3", Board.WaveCountLabel.Text);
        Assert.Equal(Client.Campaign[1009]!.Data.MapName, Board.labLevelName.Text); // which may have faded by now
        PlayedLevel.Until(static () => Board.WaveCount == 3, PlayedLevel.KillEnemies);
        PlayedLevel.Until(static () => Board.BossHPProgress.Node.Active);
        stage.Run(0.5f);

        var boss = Boss.bossList[0];
        boss.characterHealth.ResetLife(120);
        // Shown as 38, so the life is rounded and not cut off.
        boss.characterHealth.SetHPSafe(37.6f);
        Driver.HoldGame();
        stage.Run(0);
        Assert.Superset(new HashSet<string> { boss.c.heroInfo!.Data.Name, "38/120", "头目来袭" }, stage.Texts().ToHashSet());
        Assert.False(Board.WaveCountLabel.Node.IsActive);
        Assert.False(GameEvent.Ins!.Get<BattleHud>()!.BarOf(boss)!.Node.Active);
        // A new maximum alone must change the text too, though the life stays the same.
        boss.characterHealth.HPMax = 90;
        stage.Run(0);
        Assert.Contains("38/90", stage.Texts());
    }

    [Fact]
    public void TheWarningFollowsTheFirstHeroWhoLives()
    {
        Enter(teamLevel: 3);
        var throb = Board.Node.GetBelow<UIHPWarning>()!.tweAlpha;
        // The second hero is nearly dead, yet no warning comes while the first lives with 30
        // percent.
        Wound(1, 0.05f);
        Wound(0, 0.3f);
        Assert.False(throb.Node.Active);
        Wound(0, 0.2f);
        Assert.Equal((true, 0.84), (throb.Node.Active, Math.Round(throb.Seconds, 2)));
        // Now the second hero is the first who lives. His 5 percent make the throb quicker, 0.36
        // seconds instead of 0.84 at 20 percent.
        PlayedLevel.Kill(Hero.HeroList[0]!);
        stage.Run(FrameLength.Of(0.05f) * 2); // the bar moves first
        Assert.Equal((true, 0.36), (throb.Node.Active, Math.Round(throb.Seconds, 2)));

        // The share is taken of the 1e8 that AwaitWave gave each hero: 0.3 leaves 3e7.
        void Wound(int place, float share)
        {
            Hero.HeroList[place]!.characterHealth.SetHPSafe(1e8f * share);
            stage.Run(FrameLength.Of(0.05f) * 2); // the bar moves first
        }
    }
}

public sealed class NewcomersBoardTests() : BoardedLevel(Account.New)
{
    /// <summary>
    /// Two switches wait for the player's level; the third row is a guild level, where it is the
    /// pause that is refused.
    /// </summary>
    [Theory]
    [InlineData(1001, "加速", "达到4级后开启")]
    [InlineData(1001, "自动", "达到5级后开启")]
    [InlineData(201003, "暂停", "当前模式不可暂停！")]
    public void ALockedSwitchIsGreyAndSaysWhy(int mapID, string button, string toast)
    {
        Enter(mapID);
        // Found by its caption; Single throws unless exactly one button under the board bears it.
        var face = Studio.Find<Button>(Board.Node).Single(face => face.Node.AllBelow<Label>().Any(label => label.Text == button));
        Assert.True(face.Get<Fade>()!.Grey);
        stage.Press(button);
        Assert.Contains(toast, stage.Texts());
        Assert.Equal((1f, false), (Speed, Driver.AutoUseSkill));
    }
}
