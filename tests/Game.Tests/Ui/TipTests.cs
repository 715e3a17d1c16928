/*
 * Checks how the tips under UI.Tip replace, queue, cover and remove one another. xUnit makes a new
 * instance for each test, so each has its own Stage. A test calls a tip's static Show, lets time
 * pass with stage.Run, and reads the result through Shown, IsShown and UI.Tip.ShowList, or presses
 * a notice's buttons by calling their methods.
 */
namespace Game.Tests.Ui;

public sealed class TipTests : IDisposable
{
    readonly Stage stage = new(withGame: true);

    public void Dispose() => stage.Dispose();

    static T Shown<T>(UIType type) where T : BaseUI => UI.Tip.GetBaseUI<T>(type)!;
    /// <summary>
    /// False both for a tip that was never made and for one that exists but is hidden.
    /// </summary>
    static bool IsShown(UIType type) => UI.Tip.GetBaseUI(type) is { Node.IsActive: true };

    [Fact]
    public void AToastTakesThePlaceOfTheLastOneAndFadesAfterAWhile()
    {
        TextTip.Show("甲");
        stage.Run(2);
        // The new text starts its time afresh: it is at full opacity after 1.4 s, at half after
        // 2.0 s and gone after 2.6 s, although the first had already used up 2 s.
        TextTip.Show("乙");
        var toast = Shown<TextTip>(UIType.Tip_Text);
        stage.Run(1.4f);
        Assert.Equal(("乙", 1f), (toast.labTipText.Text, toast.Group.Opacity));
        stage.Run(0.6f);
        Assert.Equal(0.5f, toast.Group.Opacity, 0.02f);
        stage.Run(0.6f);
        Assert.False(IsShown(UIType.Tip_Text));
        Assert.Empty(UI.Tip.ShowList);

        World.Current.Time.Scale = 0; // nothing would ever take it away
        TextTip.Show("丙");
        stage.Run();
        Assert.False(IsShown(UIType.Tip_Text));
    }

    [Fact]
    public void AToastBehindALoadingBarWaitsUntilItCanBeRead()
    {
        LoadingBar.Show("行路中", null);
        TextTip.Show("甲");
        // Longer than the 2.6 s in which a toast would otherwise come and go, so its time can't
        // have been running.
        stage.Run(4);
        var toast = Shown<TextTip>(UIType.Tip_Text);
        Assert.Equal(0, toast.Group.Opacity);
        LoadingBar.IsLoaded = true;
        World.Current.Time.Scale = 0; // as before a battle begins
        stage.Run(4);
        Assert.Equal((true, 0f), (IsShown(UIType.Tip_Text), toast.Group.Opacity));
        // The toast needs both, the bar out of the way and time running, before it starts to show.
        World.Current.Time.Scale = 1;
        stage.Run(1);
        Assert.Equal(1, toast.Group.Opacity);
    }

    [Fact]
    public void TheButtonThatSkipsIsThereOnce()
    {
        TutorialSkipTip.Show(SkipTutotialType.CG);
        TutorialSkipTip.Show(SkipTutotialType.SkipCameraShow);
        Assert.True(IsShown(UIType.Tip_TutorialSkip));
        Assert.Equal([UIType.Tip_TutorialSkip], UI.Tip.ShowList);
    }

    [Fact]
    public void MessagesClimbAndThoseWithoutRoomWait()
    {
        for (int i = 1; i <= 5; i++) MsgTip.Show($"{i}");
        var tip = Shown<MsgTip>(UIType.Tip_Msg);
        Assert.Equal(["1", "2", "3", "4"], tip.tips.Select(static row => row.labText.Text));
        stage.Run(0.5f);
        // Divided by the step of one row, the heights count steps: the oldest message has climbed
        // three, the newest none.
        Assert.Equal([3, 2, 1, 0], tip.tips.Select(static row => row.Node.Rect!.AnchoredPosition.Y / row.movePos.Y));
        stage.Run(2);
        // The first four have gone by now, and the fifth has taken over one of their rows.
        Assert.Equal("5", Assert.Single(tip.tips, static row => row.IsBusy).labText.Text);
        stage.Run(2.5f);
        Assert.False(IsShown(UIType.Tip_Msg));
    }

    [Fact]
    public void NoticesFollowOneAnother()
    {
        var answers = new List<string>();
        // This answer shows 四 while 二 and 三 are waiting, so it has to line up behind them.
        NoticeTip.Show(new("一", () => { answers.Add("一"); NoticeTip.Show(new("四", 1, "好", null)); }));
        NoticeTip.Show(new("二", () => throw new InvalidOperationException("二")));
        NoticeTip.Show(new("三", null, () => answers.Add("不")));
        var notice = Shown<NoticeTip>(UIType.Tip_Notice);
        Assert.Equal(("一", "确定", "取消"), (notice.labText.Text, notice.labOK.Text, notice.labNO.Text));

        notice.OkButton();
        Assert.Equal("二", notice.labText.Text);
        // The exception reaches the caller, but the queue has moved on all the same, or a failing
        // answer would block every later notice.
        Assert.Throws<InvalidOperationException>(notice.OkButton);
        Assert.Equal("三", notice.labText.Text);
        NoticeTip.Close();
        Assert.False(IsShown(UIType.Tip_Notice));
        // Close only hid 三, which nobody has answered. Showing 五 brings 三 back first; then follow
        // 四, which has one button, and 五.
        NoticeTip.Show(new("五", null));
        Assert.Equal("三", notice.labText.Text);
        notice.NoButton();
        Assert.Equal(("四", false), (notice.labText.Text, notice.butNO.Active));
        notice.OkButton();
        notice.OkButton();
        Assert.False(IsShown(UIType.Tip_Notice));
        Assert.Empty(UI.Tip.ShowList);
        Assert.Equal(["一", "不"], answers);
    }

    [Fact]
    public void TheEndOfABattleTakesItsMessageAwayButNoQuestionAboutTheConnection()
    {
        NoticeTip.Show(new("复活？", () => Assert.Fail("nobody said so")));
        NoticeTip.Show(new("网络错误", 2, "重试", "退出", null, null) { MustBeAnswered = true });
        var notice = Shown<NoticeTip>(UIType.Tip_Notice);
        // The first end of the battle drops 复活？ without calling its answer and brings the other
        // notice forward. The second finds that one in front and must leave it there.
        for (int i = 0; i < 2; i++)
        {
            Client.EventMgr.Send(new BattleEnded(GameMode.Campaign, 1003, 3) { What = EventEnum.GameScene_End });
            Assert.Equal("网络错误", notice.labText.Text);
        }
    }

    [Fact]
    public void AQuestionThatHasSettledItselfGoesWithoutAnAnswer()
    {
        bool isBack = false;
        static void Fail() => Assert.Fail("nobody said so");
        // Fail stands behind both buttons, so going away by itself must not count as either
        // answer.
        NoticeTip.Show(new("网络错误", 2, "重试", "退出", Fail, Fail) { MustBeAnswered = true, IsSettled = () => isBack });
        stage.Run();
        Assert.True(IsShown(UIType.Tip_Notice));
        isBack = true;
        stage.Run();
        Assert.False(IsShown(UIType.Tip_Notice));
    }

    [Theory]
    [InlineData(NoticeKind.News, "ui/controls/button-jade")]
    [InlineData(NoticeKind.Cost, "ui/controls/button-cinnabar")]
    [InlineData(NoticeKind.Loss, "ui/controls/button-cinnabar")]
    public void AQuestionShowsWhatItIsAbout(NoticeKind kind, string button)
    {
        NoticeTip.Show(new("继续？", null) { Kind = kind });
        var notice = Shown<NoticeTip>(UIType.Tip_Notice);
        // Cost and Loss share a button, so only the one active view, named after the kind, tells
        // them apart.
        Assert.Equal($"{kind}", Assert.Single(notice.Views, static view => view.Active).Name);
        Assert.Equal(button, notice.butOK.Get<Picture>()!.Path);
    }

    [Fact]
    public void AMessageOfAnyLengthFitsIntoItsPanel()
    {
        NoticeTip.Show(new(string.Concat(Enumerable.Repeat("服务器将于今晚子时维护。", 60)), 1, "知道了", null));
        stage.Run(0.5f);
        var notice = Shown<NoticeTip>(UIType.Tip_Notice);
        Assert.Empty(LayoutCheck.Run([notice.Node]));
        // The 720 characters must really be higher than the window, or the layout check would say
        // nothing about long texts.
        Assert.True(notice.TextWindow.Get<ScrollView>()!.Content!.Size.Y > notice.TextWindow.Size.Y);
    }

    [Fact]
    public void TheLogoLeadsOnOnce()
    {
        int followed = 0;
        LogoTip.Show();
        Shown<LogoTip>(UIType.Tip_Logo).Next = () => followed++;
        stage.Run(3.5f);
        Assert.Equal(0, followed);
        stage.Run(1);
        // Closing after the logo has ended must not call Next a second time.
        UI.Tip.CloseUI();
        Assert.Equal((1, false), (followed, IsShown(UIType.Tip_Logo)));
    }

    [Fact]
    public void TheLatestTipLiesOnTop()
    {
        NoticeTip.Show(new("网络错误", null));
        WaitingTip.Show("连接中...");
        Assert.Equal(1, Last());
        NoticeTip.Show(new("网络错误", null));
        Assert.Equal(0, Last());

        // The last child is drawn over the others; gives 1 if that is the waiting tip, otherwise
        // 0.
        static int Last() => UI.Tip.Node.Children[^1].Get<WaitingTip>() is null ? 0 : 1;
    }

    [Fact]
    public void AFormStaysOnItsDarkGroundWhenAMessageOverItGoes()
    {
        FightNoticeTip.Show(new("出战？", null));
        var form = UI.Tip.Node.GetBelow<FightNoticeTip>()!;
        // Its answer closes the waiting tip, so two tips above the form go at once. The dark
        // ground must then lie directly below the form, and vanish only with it.
        NoticeTip.Show(new("网络错误", WaitingTip.Close));
        WaitingTip.Show("连接中...");
        Shown<NoticeTip>(UIType.Tip_Notice).OkButton();
        NoticeTip.MakeRoom(); // as each line of a talk does
        var ground = UI.Tip.GetBaseItem("UI/Tip/NoClickBGTip")!.Node;
        Assert.Equal((true, form.Node.SiblingIndex - 1), (ground.IsActive, ground.SiblingIndex));
        form.NoButton();
        Assert.False(ground.IsActive);
    }

    [Fact]
    public void LettersHopInTurnAndRestWhileHidden()
    {
        var row = new Node("Row", UI.Tip.Node);
        row.Add<UiRect>();
        UiRect[] letters = [.. Enumerable.Range(0, 2).Select(i => new Node("Letter", row).Add<UiRect>(r => r.SizeDelta = new(20)))];
        row.Add<TextEffect>(e => e.texts = [.. letters]);
        float[] Heights() => [.. letters.Select(static l => MathF.Round(l.AnchoredPosition.Y))];

        stage.Run(0.1f);
        Assert.True(Heights() is [> 8, 0]);
        stage.Run(0.2f);
        var high = Heights();
        Assert.True(high is [0, > 8]);
        row.Active = false;
        stage.Run(0.1f);
        // No time passes for a hidden row, so the letters keep their heights and go on from there
        // once it is shown again.
        Assert.Equal(high, Heights());
        row.Active = true;
        stage.Run(0.1f);
        Assert.Equal([0, 0], Heights());
    }

    [Theory]
    [InlineData(null, true), InlineData("/bin/false", true), InlineData("/bin/true", false)]
    [Logs("no xdg-open")]
    public void WhoHasNoBrowserGetsThePagesAddress(string? opener, bool isTold)
    {
        const string path = "PATH";
        string? before = Environment.GetEnvironmentVariable(path);
        var folder = Directory.CreateTempSubdirectory("browser");
        try
        {
            // The folder becomes the whole PATH, so the only xdg-open to be found is this link:
            // one that fails, one that succeeds, or none at all.
            if (opener is not null) File.CreateSymbolicLink(Path.Combine(folder.FullName, "xdg-open"), opener);
            Environment.SetEnvironmentVariable(path, folder.FullName);
            Browser.Open("http://localhost/feedback?token=secret");
        }
        finally
        {
            // The variable belongs to the whole process, so it is put back even if opening throws.
            Environment.SetEnvironmentVariable(path, before);
        }
        // The opener runs outside the game's time, so this waits in real time: up to 500 times 20
        // ms, or 10 s, for a notice that must come, and 0.4 s to see that none does.
        for (int tries = isTold ? 500 : 20; tries > 0 && !IsShown(UIType.Tip_Notice); tries--, stage.Run()) Thread.Sleep(20);
        folder.Delete(true);
        Assert.Equal(isTold, IsShown(UIType.Tip_Notice));
        if (!isTold) return;
        var notice = Shown<NoticeTip>(UIType.Tip_Notice);
        // The notice shows the address without its query, while the clipboard gets all of it.
        Assert.EndsWith("http://localhost/feedback", notice.labText.Text);
        notice.OkButton();
        Assert.Equal("http://localhost/feedback?token=secret", Clipboard.Text);
    }
}
