/*
 * Fights the world boss in its room, together with other players, and follows what reaches the
 * realm behind it. The clock starts at 12:20, in a round that runs from 12:00 to 13:30. Lair.Fight
 * brings a team into the room; clock.Until and clock.Pass then let the battle go on. The shortcuts
 * for room, hero and ranking read the present state at each use, as heroes fall and come again.
 * Later tests refuse, delay or lose requests and compare the damage dealt with the damage that was
 * counted.
 */
using System.Numerics;
using Game.Tests.Battle;
using Game.Tests.Items;
using Game.Tests.Scene;
using Game.Tests.State;
using OrvPlugin.Pack.Socket;
using Phase = Game.FakeWorldBossPlayer.State;

namespace Game.Tests.Features;

/// <summary>The world boss's room in its real scene, with a realm behind it.</summary>
public sealed class BossRoomTests : IDisposable
{
    const int Gem = 10200, Dust = 31200, Drum = 30801, Warden = 100021;
    const string Opening = "密境猎魔开启，快去加入抵抗邪神的战斗吧！";

    readonly TestClock clock = Lair.ClockAt(20);
    /// <summary>
    /// Not readonly: two tests end this stage and sign in again at an earlier time.
    /// </summary>
    SignedInStage stage;

    public BossRoomTests()
    {
        stage = new(clock: clock);
        BattleRandom.Seed(Luck.Of());
    }

    static GameModeFakeWorldBoss Room => Lair.Room;
    static OwnBossPlayer Mine => Room.MinePlayer;
    /// <summary>
    /// There is nobody between one hero's fall and the next one's coming, so tests wait for
    /// AliveLeader before they use it.
    /// </summary>
    static CharacterCom Hero => Room.AliveLeader!;
    static WorldBossInfo Field => Lair.Field;
    static BossRace Race => Lair.Board.race;
    /// <summary>
    /// Null until the player has a place among the leaders.
    /// </summary>
    static BossLeaderPlayer Own => Field.Leader.Find(static leader => leader.IsMe)!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhoComesInWhileTheSealIsBrokenHearsOfItInTheCityAndNotBehindTheLoadingScreen()
    {
        // The loading screen is up before the listeners are there, so the news has to be held back
        // until it has gone.
        LoadingBar.Show("进城", null);
        UI.EventMgr.RegisterListener();
        stage.Run(2);
        Assert.DoesNotContain(Opening, stage.Texts());
        LoadingBar.IsLoaded = true;
        stage.Until(() => stage.Texts().Contains(Opening), "the news");
    }

    [Fact]
    public void WhoeverHasDealtMoreStandsHigherAtOnce()
    {
        stage.Dispose();
        // Back to 12:01, one minute into the round. The old stage is ended first, as the player
        // signs in only after the clock has been changed.
        clock.Time = clock.Time.AddMinutes(-19); // when a little is enough to be among the first
        stage = new(clock: clock);
        Lair.Fight(8001);
        clock.Until(static () => Field.Leader.Exists(static leader => leader.IsMe));
        Assert.NotEqual(1, Own.Ranking);
        // As much as the leader has in total. Together with what the hero has already dealt it
        // puts the player first, and the board must show it without waiting for the server.
        Room.Boss!.characterHealth.CauseDamage(Field.Leader[0].TotalDamage, false, false, Hero, true);
        clock.Pass(0.3);
        Assert.Equal((1, "1", true), (Own.Ranking, Race.labMyRank.Text, Race.rows[0].goHalo.Active));

        // The last entry gets the highest damage but keeps its position in the list. The ranking
        // therefore has to go by damage and not by the order in which the entries came.
        Field.Leader[^1].TotalDamage = long.MaxValue; // as the server may tell
        clock.Pass(0.3);
        Assert.Equal((2, "2", true), (Own.Ranking, Race.labMyRank.Text, Race.rows[1].goHalo.Active));
    }

    [Fact]
    public void FromTheCityToTheRewardAndBack()
    {
        stage.Dispose();
        // 12:20 less 51 minutes is 11:29. One minute later half an hour is left, and the button in
        // the city appears.
        clock.Time = clock.Time.AddMinutes(-51); // before the seal breaks
        stage = new(clock: clock);
        UI.EventMgr.RegisterListener();
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(2);
        Assert.False(UI.Dialog.Node.Find(nameof(WorldBossButton))!.Active);
        clock.Time = clock.Time.AddMinutes(1);
        stage.Run(2);
        Assert.Contains("00:30:00后", stage.Texts());
        // The time until the start and the time until the end are shown in different colours; this
        // one is kept for the comparison.
        var toWait = ColorOfTheTime();
        stage.Press(nameof(WorldBossButton));
        stage.UntilTalkWith(Warden);
        stage.Press("开始讨伐");
        Assert.Contains("太古邪神已被封印，其封印将于周三12:00失效，等待侠客们来挑战！", stage.Texts());
        stage.Press("确定");

        clock.Time = clock.Time.AddMinutes(30);
        stage.Until(() => stage.Texts().Contains(Opening), "the news");
        Assert.NotEqual(toWait, ColorOfTheTime()); // which is left now
        stage.Press("开始讨伐");
        stage.Run(1);
        Assert.Contains("宠物不上阵", stage.Texts());
        stage.Press("开始战斗");
        stage.Until(() => stage.Texts().Contains("迎战"), "the boss's name");
        stage.Press("迎战");
        clock.Until(static () => Mine.DamageOnServer > 0);
        Assert.Equal(3, Room.OtherPlayer.Count);

        stage.Escape(); // which asks whether to leave
        // The question is open when the round ends and has to go by itself, or it would cover the
        // result.
        Assert.True(NoticeTip.IsAsking);
        clock.Time = clock.Time.AddMinutes(90);
        stage.Run(2);
        Assert.False(NoticeTip.IsAsking);
        Assert.Equal(Mine.TotalDamage(), Field.MyDamage);
        // Assert.Subset takes the larger set first: the three texts have to be among those on the
        // screen.
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { "封印已成", BossWords.Damage(Field.MyDamage), $"{Field.Ranking}" });
        stage.Press("返回主城");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        stage.Until(static () => !LoadingBar.IsShowing, "the city");

        // Read before the mail is opened, so that the difference is the attachment alone.
        int dust = Purse.Of(Dust);
        stage.Press("MailListName");
        stage.Run(1);
        stage.Press("密境猎魔奖励");
        stage.Press("领取附件");
        Assert.Equal(dust + Field.GetNowReward()!.Rewards[1].GetAmount(Field), Purse.Of(Dust));
        for (int presses = 0; presses < 4 && !MainUI.IsBare; presses++) stage.Escape();
        Assert.True(MainUI.IsBare && BossSceneSelecter.isBossCGReaded);
    }

    [Fact]
    public void TheEntranceGivesWayWhenTheSealClosesBeforeAnybodyPresses()
    {
        Lair.Start();
        stage.Until(() => stage.Texts().Contains("迎战"), "the boss's name");
        Assert.Equal("show", World.Current.Scene.GetBelow<CGWorldBoss>()!.BossAnimator.State); // it holds the pose of its roar
        // Nobody has pressed to fight yet. From 12:20 this goes to 13:50, past the end of the
        // round.
        clock.Time = clock.Time.AddMinutes(90);
        stage.Until(() => stage.Texts().Contains("封印已成"), "the end");
        Assert.DoesNotContain("迎战", stage.Texts());
        Assert.DoesNotContain("太古邪神已被封印", stage.Texts()); // nobody knocked in vain
    }

    [Fact]
    public void WhoSkipsTheEntranceFightsOnSteadyGround()
    {
        Lair.Start();
        var entrance = World.Current.Scene.GetBelow<CGWorldBoss>()!;
        stage.Until(() => stage.Texts().Contains("跳过"), "the entrance");
        stage.Press("跳过");
        // Waits a second longer than the delay of the shake, so that one still due after the skip
        // would show itself.
        clock.Pass(entrance.shakeDelay + 1);
        Assert.False(entrance.dropTween.Enabled || entrance.IsWorking);
    }

    [Fact]
    public void TheBoardLeadsToAllThatIsToKnowAndBackToTheCity()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        WorldBossBoard.Show();
        // The scene changes before its loading screen has gone, so both are awaited.
        stage.Until(static () => UI.Interface.CurrentScene == UISceneName.SCENE_BOSSSHOW && UI.Load.CurrentLoad == UIType.None, "the lair");
        foreach (var (button, screen) in new[]
        {
            ("奖励", UIType.Dialog_WorldBossRewardTip), ("激励", UIType.Dialog_WorldBossBuff), ("排行", UIType.Dialog_CommonRanking),
            ("规则", UIType.Dialog_WorldBossRule), ("战况", UIType.Menu_WorldBossInfo), ("开始讨伐", UIType.Menu_FightPrepare),
        })
        {
            // Each button has to open its own screen on top, and one Escape has to lead back for
            // the next.
            stage.Press(button);
            Assert.Equal(screen, UI.Dialog.CurrentStack.Top);
            stage.Escape();
        }
        // From 12:20 it is one hour and ten minutes to 13:30.
        Assert.Contains("距离封印生效：01:10:00", stage.Texts());
        stage.Escape();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        Assert.True(UISceneName.IsCity(UI.Interface.CurrentScene));
    }

    [Fact]
    public void ASecondPlayerIsSeenHeardAndRankedAndAResidentMakesRoom()
    {
        Lair.Fight();
        // A copy of the names, taken before the second player comes, to see afterwards who had to
        // go.
        string[] residents = [.. Room.OtherPlayer.Keys];
        using var bajie = new OtherPlayer("Bajie", "八戒");
        Assert.Equal(Client.Me.PlayerID, bajie.JoinRoom()[0]["PlayerID"].AsString());
        clock.Until(() => Room.OtherPlayer.ContainsKey(bajie.ID));
        clock.Pass(0.5);
        // Three residents were there; one of them has given up its place to the newcomer.
        Assert.Equal(2, Room.OtherPlayer.Keys.Intersect(residents).Count());
        Assert.Contains(stage.Texts(), static text => text.Contains("<color=#96FF41>八戒</color>进入了密境猎魔战场"));
        // The names of others are greyed, so that the player finds the own hero.
        Assert.Equal((true, false), (IsPale("八戒"), IsPale(Client.Me.GetNickName())));

        Studio.Find<TextField>(Lair.Board.Node).Single().Text = "打它眼睛";
        stage.Press("发送");
        Assert.Equal("打它眼睛", bajie.Hear("BossChat.OnMsg")[1].AsString());
        bajie.Do("BossChat", "Send", "够不着", 0);
        clock.Until(() => stage.Texts().Any(static text => text.Contains("够不着")));

        clock.Until(static () => Field.Ranking > 0);
        int place = Field.Ranking;
        // Enough to overtake the player, whose place becomes a higher number.
        bajie.Do("WorldBoss", "ReportDamage", Lair.Noon, 50_000);
        clock.Until(() => Field.Ranking > place);

        // Kept before the other leaves, since the entry in OtherPlayer goes with the player.
        var hero = Room.OtherPlayer[bajie.ID].CurrentHeros[0];
        bajie.Do("WorldBoss", "LeaveRoom", Lair.Noon);
        clock.Until(() => hero.IsDestroyed);
        clock.Pass(0.5);
        // The free place is filled again, so there are three others as before.
        Assert.Equal(3, Room.OtherPlayer.Count);
        Assert.DoesNotContain(bajie.ID, Room.OtherPlayer.Keys);

        // The name on the bar ends with the player's name in brackets; Single also makes sure that
        // just one bar bears it.
        static bool IsPale(string player) => Assert.Single(Studio.Find<HUDCharacterProgress>(UI.HUD.Node),
            bar => bar.NickNameLabel.Text.EndsWith($"（{player}）</color>")).NickNameLabel.Grey;
    }

    [Fact]
    public void WhoLeftWhileTheLineWasLostIsGoneAfterwards()
    {
        Lair.Fight();
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.JoinRoom();
        clock.Until(() => Room.OtherPlayer.ContainsKey(bajie.ID));
        // Replaces the handler with one that does nothing, so this client misses the news that
        // somebody left.
        Client.DataPack.RegisterRPC("WorldBoss.OnPlayerLeave", static _ => { }); // the news goes out on a line that is lost already
        bajie.Do("WorldBoss", "LeaveRoom", Lair.Noon);
        clock.Pass(0.5);
        Assert.True(Room.OtherPlayer.ContainsKey(bajie.ID));
        // The new connection has to bring the list of players up to date, as the missed news won't
        // be sent again.
        stage.CutTheLine();
        clock.Until(() => !Room.OtherPlayer.ContainsKey(bajie.ID));
        Assert.Equal(3, Room.OtherPlayer.Count);
    }

    [Fact]
    public void HeroesComeOneByOneWithTheirBuffsAndTheTeamComesAgain()
    {
        Purse.Set(Drum, 1);
        // The empty places in the team have to be passed over: 8001 comes first, then 8014.
        Lair.Fight(null, 8001, null, 8014);
        foreach (int id in new[] { 8001, 8014 })
        {
            clock.Until(static () => Room.AliveLeader is not null);
            clock.Pass(0.2);
            // The drum gives each hero of this attempt a fifth more power: might is 1.2 times the
            // origin.
            Assert.Equal((id, 1.2f), (Hero.c.heroInfo!.Data.ID, MathF.Round(Might(), 2)));
            PlayedLevel.Kill(Hero);
        }
        clock.Until(static () => Mine.state == Phase.WaitTeamCD);
        var fell = clock.Time;
        clock.Until(static () => Room.AliveLeader is not null);
        // The team waits 30 seconds; the margin allows for the length of the steps.
        Assert.InRange((clock.Time - fell).TotalSeconds, 29.5, 31);
        clock.Pass(0.2);
        // The one drum is spent, so the second attempt goes with plain power.
        Assert.Equal((8001, 1f, 1), (Hero.c.heroInfo!.Data.ID, Might(), Field.PlayedTimes));

        static float Might() => Hero.characterAttack.physicsPower / Hero.characterBuff.Power(false).Origin;
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void APressOnTheGroundSavesFromTheRedCircleAndPays(bool isPressed)
    {
        Lair.Fight(8001);
        var boss = Room.Boss!;
        clock.Until(() => Hero.characterState.IsCurrentState(CharacterFSM.State.Attack));
        // So much life that the hero can't fall before the circle comes.
        Hero.characterHealth.ResetLife(1e8f);
        float usual = Hero.characterAttack.physicsPower;
        clock.Until(() => Lair.Board.goCircle.Active);
        Assert.Contains("脚下红了，走到圈外去", stage.Texts());
        // Y is dropped, so that the direction lies flat on the ground. The goal is five units to
        // the side: with the boss along +Z, the cross product with +Y points along -X.
        var ahead = Vector3.Normalize((boss.Position - Hero.Position) with { Y = 0 });
        var goal = Hero.Position + 5 * Vector3.Cross(ahead, Vector3.UnitY); // straight back may lie below the board
        if (isPressed)
            clock.Until(() =>
            {
                // The camera may move, so the point on the screen is worked out anew for each tap,
                // until the circle has gone.
                stage.Tap(World.Current.Get<Drawing>().MainCamera!.ToScreen(goal).AsVector2());
                return !Lair.Board.goCircle.Active;
            });
        // Either outcome ends the wait: the hero is stunned in the circle, or has more than double
        // power for having left it.
        clock.Until(() => Hero.characterBuff.buffFaint.isAffect || Hero.characterAttack.physicsPower > 2 * usual);
        Assert.Equal(isPressed, Hero.characterAttack.physicsPower > 2 * usual);
    }

    [Fact]
    public void EvenAHealerWithAllBuffsFallsInTheEnd()
    {
        // The strongest case for staying alive: a healer with skills of level 100. Even so the
        // attempt may last no longer than a minute.
        Client.Me.GetMyHero(8010)!.Skills.ForEach(static skill => skill.Level = 100);
        Lair.Fight(8010);
        var came = clock.Time;
        clock.Until(static () => Mine.state != Phase.Playing);
        Assert.InRange((clock.Time - came).TotalSeconds, 30, 60);
    }

    [Fact]
    public void RevivalsAreBoughtByHandOrByThemselvesAndGrowDearer()
    {
        Lair.Fight(8001);
        // Pays for exactly two revivals. The first is bought by the press; the second comes by
        // itself, as the automatic revival was switched on. The third costs 20, which the player
        // no longer has.
        Purse.Set(Gem, 25);
        Fall();
        stage.Press("自动复活");
        stage.Press("立即复活");
        clock.Pass(1);
        Fall();
        clock.Pass(1);
        Assert.Equal((0, Phase.Playing), (Purse.Of(Gem), Mine.state));
        Fall();
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { "元宝不足，是否充值？", "20" });
    }

    [Fact]
    public void OnlyThePlayersOwnDamageCountsAndTheBossOnlyGrows()
    {
        Lair.Fight(8001);
        var (boss, dealt) = (Room.Boss!, Mine.TotalDamage());
        // The same blow from the player's hero, from another player's hero and from nobody. A
        // single million may be added to the player's damage.
        foreach (var by in new[] { Hero, Room.OtherPlayer.Values.First().CurrentHeros[0].characterState, null })
            boss.characterHealth.CauseDamage(1e6f, false, false, by, true);
        boss.characterHealth.HP = 0;
        Assert.Equal((dealt + 1_000_000, true), (Mine.TotalDamage(), boss.IsAlive));

        int level = boss.c.heroInfo!.Level;
        const float Broken = 30;
        boss.characterBuff.Armor(isMagic: false).StartManual(-Broken, "", 0);
        // The first change adds twice the boss's life to the total, the second takes far more
        // away. The level rises with the first and must not sink with the second.
        foreach (long more in new[] { 2 * Field.Data.Life, -5 * Field.Data.Life })
            Field.OnDamageChange([Field.ID, Field.TotalDamage + more]);
        Assert.InRange(boss.c.heroInfo.Level - level, 4, 5); // with the million that isn't reported yet
        Assert.True(boss.characterBuff.buffFaint.isAffect);
        // The growth sets new armour, and the weakening that was running still has to be taken
        // from it.
        Assert.Equal(boss.characterHealth.originPhysicsArmor - Broken, boss.characterHealth.PhysicsArmor, 0.01f);
    }

    [Fact]
    public void AnEggGivesItsSkillOnceOrGoesByItself()
    {
        Lair.Fight(8001);
        // From here on an egg comes only when the test shows one.
        EggsSpawner.Ins.StopSpawn();
        clock.Pass(0.2); // the buffs have come
        var cry = new WorldBossEggsContainer().Eggs[0];
        float power = Hero.characterAttack.physicsPower, origin = Hero.characterBuff.Power(false).Origin;
        Lair.Board.ShowNewEggs(cry);
        stage.Run(0.4f);
        var egg = Eggs().Single();
        // Two taps on the same egg. The skill adds 0.4 of the original power once; a second use
        // would make it 0.8.
        stage.Tap(egg.Node.Rect!.OnScreen.Center);
        stage.Tap(egg.Node.Rect.OnScreen.Center);
        clock.Pass(1.2);
        Assert.Equal(power + 0.4f * origin, Hero.characterAttack.physicsPower, 1);

        Lair.Board.ShowNewEggs(cry);
        // An egg that nobody touches is still there after 4.8 seconds and gone after 5.2.
        clock.Pass(4.8);
        Assert.Single(Eggs());
        clock.Pass(0.4);
        Assert.Empty(Eggs());

        static List<EggItem> Eggs() => Studio.Find<EggItem>(UI.HUD.Node);
    }

    [Fact]
    [Logs("汇报伤害失败", RandomPlayActions.No)]
    public void RefusedRequestsLoseNoDamageAndLeaveNobodyStranded()
    {
        Lair.Fight(8001);
        Hero.characterHealth.ResetLife(1e8f);
        bool isRefusing = true;
        // Refuses the world boss's requests for as long as the flag is set, so the test can switch
        // it while the battle goes on.
        _ = new Refusals(pack => isRefusing && pack.M == "WorldBoss");
        Room.Boss!.characterHealth.CauseDamage(700, false, false, Hero, true);
        clock.Pass(7);
        PlayedLevel.Kill(Hero);
        clock.Pass(4);
        // The hero has fallen, but the attempt can't be closed until the server has answered. The
        // damage stays with the client.
        Assert.Equal((0, Phase.WaitClientCallback), (Mine.DamageOnServer, Mine.state));

        isRefusing = false;
        clock.Until(static () => Mine.state == Phase.WaitTeamCD);
        Assert.Equal(Mine.TotalDamage(), Field.MyDamage);
        // The 700 and the hero's own blows; the upper bound would show damage that was counted
        // over and over.
        Assert.InRange(Field.MyDamage, 700, 20_000);

        isRefusing = true;
        // Longer than the 30 seconds of waiting, yet no team may come without the server's
        // consent. Once it agrees, the client has to ask again by itself.
        clock.Pass(35);
        Assert.Null(Room.AliveLeader);
        isRefusing = false;
        clock.Pass(12);
        Assert.NotNull(Room.AliveLeader);
    }

    [Fact]
    [Logs("汇报伤害失败", " Error! 1001:", "not found")]
    public void AReportWhoseAnswerComesTooLateCountsOnce()
    {
        Lair.Fight(8001);
        Hero.characterHealth.ResetLife(1e8f);
        bool isLost = false;
        Client.EventMgr.AddSysListener((PackSent sent) =>
        {
            // The report goes out and reaches the server, but its answer is already too late when
            // it comes.
            if (!isLost && sent.Pack.A == "ReportDamage") WebSocketPack.Ins.TimeOut = -1;
        });
        Client.EventMgr.AddSysListener((PackAnswered answered) =>
        {
            // The first answer restores the usual patience, so the report that follows can
            // succeed.
            if (answered.Pack.A != "ReportDamage") return;
            isLost = true;
            WebSocketPack.Ins.TimeOut = 20;
        });
        Room.Boss!.characterHealth.CauseDamage(700, false, false, Hero, true);
        clock.Until(() => isLost);
        clock.Until(static () => Mine.DamageOnServer > 0);
        PlayedLevel.Kill(Hero);
        clock.Until(static () => Mine.state == Phase.WaitTeamCD);
        // The server has had the same damage twice by now and must have counted it once.
        Assert.Equal(Mine.TotalDamage(), Field.MyDamage);
    }

    [Fact]
    [Logs("汇报伤害失败", " Error! 1001:", "not found")]
    public void AReportThatNeverArrivedCountsAlthoughTheAttemptIsOver()
    {
        Lair.Fight(8001);
        Hero.characterHealth.ResetLife(1e8f);
        bool isLost = false;
        Client.EventMgr.AddSysListener((PackSent sent) =>
        {
            // Only the first report is lost: the line is cut as it goes out, and the hero falls at
            // the same moment. The damage has to arrive with a later request, though the attempt
            // is over.
            if (isLost || sent.Pack.A != "ReportDamage") return;
            isLost = true;
            WebSocketPack.Ins.TimeOut = 0.001f;
            stage.CutTheLine();
            PlayedLevel.Kill(Hero);
        });
        Client.EventMgr.AddSysListener((PackAnswered answered) =>
        {
            // The short patience ends with the first answer, or later reports would run out of
            // time too.
            if (answered.Pack.A == "ReportDamage") WebSocketPack.Ins.TimeOut = 20;
        });
        Room.Boss!.characterHealth.CauseDamage(700, false, false, Hero, true);
        clock.Until(() => isLost);
        clock.Until(static () => Mine.state == Phase.WaitTeamCD);
        Assert.Equal(Mine.TotalDamage(), Field.MyDamage);
    }

    [Fact]
    public void WhoLeavesKeepsTheDamageAndWaitsAndARoomThatIsRefusedLeadsBack()
    {
        Lair.Fight(8001);
        Room.Boss!.characterHealth.CauseDamage(50, false, false, Hero, true);
        // Kept, because Mine goes through the room, which is gone once the player stands in the
        // city.
        var mine = Mine;
        var drum = Lair.Board.buffList[0].Node.Get<HeldTip>()!;
        drum.OnPress(new());
        stage.Run(0.2f);
        Assert.Contains("催阵鼓", stage.Texts());
        drum.OnRelease(new());
        stage.Escape();
        stage.Press("确定");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        stage.Until(() => stage.Texts().Any(text => text.StartsWith($"本场伤害{BossWords.Damage(mine.TotalDamage())}，")), "the result");
        Assert.Equal((mine.TotalDamage(), 1, false), (Field.MyDamage, Field.PlayedTimes, Field.IsEnter));
        // The team has only just left, so a new start is refused and the waiting time is told.
        Field.StartGame(Assert.False);
        stage.Run();
        Assert.Contains("队伍阵亡复活时间 30秒", stage.Texts());

        // Past the 30 seconds of waiting, so this start is accepted and the refusal comes from the
        // room.
        clock.Time = clock.Time.AddMinutes(1);
        Field.StartGame(isStarted => Field.BattleOver(0, null)); // so no attempt is open when the room is asked for
        stage.Until(() => stage.Texts().Contains("未能进入战场"), "the refusal");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    [Fact]
    public void ALogoutInTheRoomLeavesNothingOfIt()
    {
        Lair.Fight();
        Client.Login.Logout();
        stage.Until(static () => GameModeFakeWorldBoss.Ins is null && !Client.IsInited, "the end of the room");
        stage.Run(6);
        // These two are static and would otherwise lengthen the reach of fighters in the next
        // battle.
        Assert.Equal((0, 0), (CharacterAttack.extraAttackDistance, CharacterSkill.extraSkillUseDistance));
    }

    static Color ColorOfTheTime() => UI.Dialog.Node.GetBelow<WorldBossButton>()!.txtNote.Color;

    void Fall()
    {
        // After a revival the hero may not have come yet, so the wait stands before the blow. The
        // short run afterwards lets the screen react.
        clock.Until(static () => Room.AliveLeader is not null);
        PlayedLevel.Kill(Hero);
        clock.Pass(0.2);
    }
}
