/*
 * Plays the guild fight through the screens, with a signed-in stage and a test clock that starts
 * on Monday at 4:00. A test opens the board with OpenBoard, moves the clock with Wait, then
 * presses captions and reads the texts on show. SignUpByHand and FightByHand join the presses for
 * one sign-up and one battle; they need the board on top and the clock inside the right hours, so
 * a sign-up at 12:00 comes before a battle at 21:00. What the screens say is checked against
 * OurFight, the client's own state of the fight.
 */
using Game.Tests.Battle;
using Game.Tests.Core;
using Game.Tests.Scene;
using static Game.Tests.Features.GuildFights;

namespace Game.Tests.Features;

public sealed class PlayedGuildFightTests : IDisposable
{
    /// <summary>
    /// Four o'clock is an hour before sign-up opens at 5:00, so a test begins with the fight still
    /// closed. The field is set before the constructor body runs, so the stage signs in on that
    /// Monday.
    /// </summary>
    readonly TestClock clock = new() { Time = On(1, "4:00") };
    readonly SignedInStage stage;

    public PlayedGuildFightTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The cast fails while another screen is on top, so a test must be back on the board before it
    /// reads from here.
    /// </summary>
    static GuildAcrossBoard Board => (GuildAcrossBoard)UI.Dialog.CurrentScreen!;
    static bool IsDotLit => Client.Guild.AcrossFightNotifyMark.IsNotify;

    [Fact]
    public void AWholeWeekIsSignedUpForFoughtAndPaid()
    {
        OpenBoard(Strong);
        Press("报名", "未到报名时间");
        // A win brings 3 points and a defeat 1, and odd days are won. Points add up from Monday to
        // Wednesday (3, 3+1=4, 4+3=7), start again on day 4 (1, 1+3=4) and once more on day 6 (1).
        foreach (var (day, name, score) in new[] { (1, "初赛", 3), (2, "初赛", 4), (3, "复赛", 7), (4, "复赛", 1), (5, "复赛", 4), (6, "决赛", 1) })
        {
            Wait(day, "12:00");
            Assert.Contains($"{name[0]}\n{name[1]}", stage.Texts());
            SignUpByHand();
            Wait(day, "20:00");
            Press("战斗", "跨服帮会战即将开始");
            Wait(day, "21:00");
            FightByHand(isWon: day % 2 == 1);
            Assert.Equal(($"{score}", "战斗：1/5"), (Board.txtScore.Text, Board.txtFightCount.Text));
            // The rate counts the day's battles alone: day 2 shows 0.00% although day 1 was won.
            Assert.Equal(day % 2 == 1 ? "100.00%" : "0.00%", Board.txtWinRate.Text);
        }
        // With the battle just played these four make five, the day's limit, so the next press is
        // turned down and the dot is out.
        ReportBattles(true, true, true, true);
        Press("战斗", "已达到今日战斗次数上限，无法再次挑战");
        Assert.False(IsDotLit);

        Press("排行", "跨服帮会战排行榜");
        Press("周一至周三", "本帮排名");
        Assert.Equal(Client.Me.Guild!.ID, OurFight.GuildLeaders[0].ID);
        stage.Escape();
        Press("战报", "决赛");
        // Ten battles were fought: one on each of days 1 to 5 and five on day 6. The other 6 rows
        // match the number of days.
        Assert.Equal(10 + 6, GuildAcrossLogBoard.RowsOf(OurFight.MyFightLogs).Count);
        Press("本帮战报", "决赛");
        Assert.Contains(OurFight.FightLogs, static log => !log.OurSide.IsMe);
        stage.Escape();
        Press("规则", "跨服帮会战规则");
        stage.Escape();

        Wait(6, "23:45");
        Assert.Contains(stage.Texts(), static text => text.EndsWith("夺魁，下周一5:00起报名"));
        Wait(7, "12:00");
        Press("报名", "周日休战时间");
        Press("天门守灯人", "参战人数");
        stage.Escape();
        Press("排行");
        Press("决赛");
        Assert.Equal(GuildAcrossPromotionStage.FinalFight, ((GuildAcrossLeaderBoard)UI.Dialog.CurrentScreen!).ShowStage);
        stage.Escape();
        // PaidStages keeps two characters of each title and sorts them by code, which puts 决赛
        // before 周三 and 周五.
        Assert.Equal(["决赛", "周三", "周五"], PaidStages());
        // The coins are counted before the letters are opened, so the difference below holds only
        // what the attachments brought. The content is asked for and settled before the
        // attachments are taken.
        int coins = Client.Me.GuildCoin.Amount;
        var letters = Client.Mailbox.GetMailList().FindAll(static mail => mail.Title.StartsWith("帮会战"));
        letters.ForEach(static mail => mail.GetContent(Assert.True));
        Company.Settle();
        letters.ForEach(static mail => mail.GetAttachment(null));
        Company.Settle();
        // Three letters were paid, so the sum has to lie between 1100 and 1300 coins.
        Assert.InRange(Client.Me.GuildCoin.Amount - coins, 400 + 350 + 350, 400 + 400 + 500);

        stage.Escape();
        stage.Until(static () => UI.Dialog.CurrentScreen is GuildBoard && UI.Load.CurrentLoad == UIType.None, "the guild's hall");
        stage.Escape();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    /// <summary>
    /// The player joins the weak guild and lets Monday's sign-up go by: the dot is lit at 19:59 and
    /// out at 21:00, since there is no battle to go to without a sign-up.
    /// </summary>
    [Fact]
    public void WhoMissesTheSignUpOrIsOutIsToldSo()
    {
        OpenBoard(Weak);
        Wait(1, "19:59");
        Assert.True(IsDotLit);
        Wait(1, "21:00");
        Assert.False(IsDotLit);
        Press("周四", "只许妖族和仙族上阵。人族在台下看着。");
        Press("战斗", "遗憾错过今日报名时间，无法进入挑战");
        Press("阵容");
        stage.Run(1);
        Press("Start", "当前不在报名时间内！");
        stage.Escape();
        Press("排行", "未上榜");
        Press("周四、周五", "跨服帮会战未进行到该阶段");
        stage.Escape();

        Wait(3, "21:00");
        Assert.Contains("今日没有报名，若能晋级，明日5:00起报名", stage.Texts());
        // Before the stage closes the board still holds out a sign-up for the next day; at 23:45
        // no text may promise one, as the guild hasn't got through.
        Wait(3, "23:35");
        Wait(3, "23:45");
        Assert.DoesNotContain(stage.Texts(), static text => text.EndsWith("起报名"));
        Wait(4, "12:00");
        Assert.Equal(("遗憾未能晋级比赛，下周再战！", false), (Board.txtSchedule.Text, IsDotLit));
        Press("阵容");
        // The press on the line-up must leave the board on top, because a guild that is out has no
        // line-up to change.
        Assert.IsType<GuildAcrossBoard>(UI.Dialog.CurrentScreen);
        // Day 8 is the next Monday. Being out lasts for the week only, so the whole sign-up must
        // work again.
        Wait(8, "12:00");
        SignUpByHand();
    }

    [Fact]
    public void OnlyWhoHasScoredIsRankedAndTheOpenBoardSeesOthersScore()
    {
        OpenBoard(Strong);
        Wait(1, "12:00");
        SignUpByHand();
        // Battles are already open at 20:06, but nobody has a point yet, so both the board and the
        // ranking are empty.
        Wait(1, "20:06");
        Assert.Contains("还没有人得分", stage.Texts());
        Press("排行", "鼓还没响，榜上无名");
        stage.Escape();
        FightByHand(isWon: false);
        // The lost battle is worth one point, and that is enough to be ranked: one guild and one
        // player.
        Assert.Equal((1, 1), (OurFight.GuildLeaders.Count, OurFight.PlayerLeaders.Count));
        // Nothing is pressed from here on. The long run gives the open board time to fetch the
        // others' scores by itself.
        clock.MoveTo(1, "20:30");
        stage.Run(70);
        Assert.True(OurFight.GuildLeaders.Count > 1);
    }

    [Fact]
    public void WhoComesBackFindsTheDayAndTheRankingThatWereChosen()
    {
        OpenBoard(Strong);
        Wait(4, "21:00");
        // On a Thursday the board would stand at index 3, so Monday's index 0 at the end can only
        // come from this choice.
        Press("周一");
        Press("排行");
        Press("周一至周三");
        ((GuildAcrossLeaderBoard)UI.Dialog.CurrentScreen!).playerList.BarValue = 400;
        stage.Run(1);
        // Another screen covers the ranking and is closed again; the stage and the scroll position
        // of 400 must both survive that.
        PackageBoard.Show();
        stage.Run(1);
        stage.Escape();
        var rankings = (GuildAcrossLeaderBoard)UI.Dialog.CurrentScreen!;
        Assert.Equal((0, GuildAcrossPromotionStage.InitFight), (rankings.stages.Current, rankings.ShowStage));
        Assert.Equal(400, rankings.playerList.BarValue);
        Press("周四、周五");
        Assert.Equal(1, rankings.stages.Current);
        stage.Escape();
        Assert.Equal(0, Board.days.Current);
    }

    [Fact]
    public void TheOpenBoardFollowsTheDaysAndTriesAgainAfterARefusal()
    {
        OpenBoard(Strong);
        Wait(1, "23:00");
        Assert.Equal(0, Board.days.Current);
        clock.MoveTo(2, "4:00");
        // The clock has been synced before requests are held back, so only what the board sends by
        // itself is refused. The run happens once, as the loop's first step; then the loop refuses
        // until nothing waits.
        using (var sent = new SentRequests())
            for (stage.Run(2); sent.Count > 0;) sent.Refuse();
        Assert.Equal(0, Board.days.Current);
        // The refused board must ask again without a press, and moves from Monday's index 0 to
        // Tuesday's 1.
        stage.Run(12);
        Assert.Equal(1, Board.days.Current);
    }

    [Fact]
    public void WhoHasSignedUpOpensOneBoardWithTwoQuickPresses()
    {
        OpenBoard(Strong);
        Wait(1, "12:00");
        SignUpByHand();
        stage.Escape();
        stage.Run(1);
        // The button's place is taken once, before any click, so that both clicks land on the same
        // spot whatever the first one opens.
        var (door, hand) = (stage.Find("帮会战").Rect!.OnScreen.Center, new QuickHand(World.Current.Step)); // the answer takes its time
        for (int clicks = 0; clicks < 2; clicks++) hand.Click(door);
        hand.Play(60);
        stage.Run(1);
        Assert.IsType<GuildAcrossBoard>(UI.Dialog.CurrentScreen);
        // One Escape has to lead back to the guild's board; a second fight board would still be
        // lying on top.
        stage.Escape();
        stage.Run(1);
        Assert.IsType<GuildBoard>(UI.Dialog.CurrentScreen);
    }

    [Fact]
    public void ABattleThatIsLeftWithoutAResultIsLostAndALookAtTheOpponentIsFree()
    {
        OpenBoard(Strong);
        Wait(1, "12:00");
        SignUpByHand();
        Wait(1, "21:00");
        Press("战斗", "对手叫阵");
        stage.Escape();
        // Looking at the opponent and going back uses up none of the five battles. Only 应战 begins
        // one, and leaving it undecided counts it as a defeat: 1/5 and 0.00%.
        Assert.Equal("战斗：0/5", Board.txtFightCount.Text);
        Press("战斗");
        PlayedLevel.Enter(() => Press("应战"));
        UI.Interface.ExitGame(UIBackType.Back); // as after a result that didn't get through
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_GuildAcross && !LoadingBar.IsShowing, "the board");
        stage.Run(1);
        Assert.Equal(("战斗：1/5", "0.00%"), (Board.txtFightCount.Text, Board.txtWinRate.Text));
    }

    void OpenBoard(string guild)
    {
        GuildShortcuts.Join(GuildDuty.Member, guild);
        Town.Enter(PortalEnum.ZhuCheng);
        GuildBoard.Show();
        Press("帮会战", "参战帮会");
    }

    /// <summary>
    /// Syncs the client with the new time, then runs the stage so that the open board can catch up
    /// before it is read.
    /// </summary>
    void Wait(int day, string time)
    {
        clock.MoveTo(day, time);
        stage.Run(5);
    }

    /// <summary>
    /// Needs the open board during sign-up hours and a player who hasn't signed up today. The
    /// second press on 报名 checks that a repeated sign-up is only answered with a hint.
    /// </summary>
    void SignUpByHand()
    {
        Assert.True(IsDotLit);
        Press("报名");
        stage.Run(1);
        Press("Start", "本帮参与名册");
        Press("报名", "已报名，可点击阵容按钮更改战斗阵容");
        Assert.Contains(OurFight.JoinedPlayers, static member => member.IsMe);
        Assert.False(IsDotLit);
    }

    /// <summary>
    /// Needs a sign-up for today and a battle left, which the lit dot stands for. It returns only
    /// when the board is back and loading is over, so that its texts can be read at once.
    /// </summary>
    void FightByHand(bool isWon)
    {
        Assert.True(IsDotLit);
        Press("战斗", "对手叫阵");
        PlayedLevel.Enter(() => Press("应战"));
        Duels.Decide(isWon);
        // A victory is recognised by the rival's name. It is read before the result is shown and
        // the battle is left.
        string result = isWon ? OurFight.GuildAcrossFightInfo.RivalName : "战败";
        stage.Until(() => UI.Dialog.CurrentScreen is ArenaVictoryBoard or DefeatBoard, "the result");
        stage.Run(3);
        Assert.Contains(result, stage.Texts());
        stage.Escape();
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_GuildAcross && !LoadingBar.IsShowing, "the board");
        stage.Run(1);
    }

    /// <summary>
    /// The stage runs before the press so that the last step has taken effect, and after it so that
    /// the answer can show. The text to read must match a whole text on the screen, not a part of
    /// one.
    /// </summary>
    void Press(string what, string? thenRead = null)
    {
        stage.Run(1);
        stage.Press(what);
        stage.Run(0.5f);
        if (thenRead is not null) Assert.Contains(thenRead, stage.Texts());
    }
}
