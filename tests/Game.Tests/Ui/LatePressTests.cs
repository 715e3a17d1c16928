/*
 * Tests the short time in which presses are ignored after one thing on screen has taken the place
 * of another. QuickHand plays touches and keys frame by frame through stage.Step, so that two
 * presses can lie a few frames apart. Callbacks put words into happened: a hasty second press must
 * add nothing, while a press after a pause must work again. Tests that need no hasty press read
 * MainUICamera.instance.IsTouchEnabled instead, which is false during that time.
 */
using Game.Tests.Scene;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>Nobody presses by mistake what has just taken the place of something else, and everybody can go on a moment later.</summary>
public sealed class LatePressTests : IDisposable
{
    readonly SignedInStage stage = new();
    readonly QuickHand hand;
    readonly List<string> happened = [];

    /// <summary>
    /// The hand needs stage.Step, and a field initializer can't refer to another field of the same
    /// object. The stage exists by the time this body runs.
    /// </summary>
    public LatePressTests() => hand = new(stage.Step);

    public void Dispose() => stage.Dispose();

    static NoticeTip Notice => UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!;

    /// <summary>
    /// Two hasty presses may answer only the first question; the third comes after a pause. In the
    /// last two rows it still closes the second question, but Enter no longer rests on OK, so "two"
    /// is missing.
    /// </summary>
    [Theory]
    [InlineData(false, NoticeKind.Loss, NoticeKind.Loss, "one two")]
    [InlineData(true, NoticeKind.News, NoticeKind.News, "one two")]
    [InlineData(true, NoticeKind.News, NoticeKind.Cost, "one")] // the mark has left the red button
    [InlineData(true, NoticeKind.Loss, NoticeKind.Loss, "one")]
    public void ADoublePressAnswersOneQuestion(bool hasOnlyKeys, NoticeKind first, NoticeKind next, string expected)
    {
        // The next question comes either within the callback or 0.1 seconds later, so the guard
        // can't rely on the two changing places in one frame.
        foreach (bool comesLater in new[] { false, true })
        {
            happened.Clear();
            FocusManager.Ins.Enable = hasOnlyKeys;
            NoticeTip.Show(new("一", () =>
            {
                happened.Add("one");
                if (comesLater) UI.Ins.After(0.1f, ShowNext); // as after a reply
                else ShowNext();
            }) { Kind = first });
            hand.Play(60);
            // The mark is put on OK by hand, so that Enter agrees to the first question even where
            // its kind would place the mark elsewhere.
            if (hasOnlyKeys) FocusManager.Ins.Focus(Notice.butOK.Get<FocusItem>());
            for (int presses = 0; presses < 2; presses++) Press(Notice.butOK, hasOnlyKeys);
            hand.Play(60);
            Assert.Equal(("二", "one"), (Notice.labText.Text, string.Join(' ', happened)));
            Press(Notice.butOK, hasOnlyKeys);
            Assert.Equal((false, expected), (NoticeTip.IsAsking, string.Join(' ', happened)));
        }

        void ShowNext() => NoticeTip.Show(new("二", () => happened.Add("two")) { Kind = next });
    }

    /// <summary>
    /// The second question either waits behind the first from the start or comes with the reply
    /// after 0.6 seconds. The second press falls into the waiting between them and must be neither
    /// kept for the next question nor passed to it.
    /// </summary>
    [Theory, InlineData(false, false), InlineData(false, true), InlineData(true, false), InlineData(true, true)]
    public void ADoublePressAnswersOneQuestionAlsoWhereTheAnswerTakesLong(bool hasOnlyKeys, bool comesWithAnswer)
    {
        FocusManager.Ins.Enable = hasOnlyKeys;
        NoticeTip.Show(new("一", () =>
        {
            happened.Add("one");
            WaitingTip.Show("");
            UI.Ins.After(0.6f, () =>
            {
                WaitingTip.Close();
                if (comesWithAnswer) ShowNext();
            });
        }));
        if (!comesWithAnswer) ShowNext();
        hand.Play(60);
        for (int presses = 0; presses < 2; presses++)
        {
            if (hasOnlyKeys) hand.Strike(Key.Enter);
            else hand.Click(Notice.butOK.Rect!.OnScreen.Center);
            hand.Play(3);
        }
        hand.Play(100);
        Assert.Equal((true, "one"), (NoticeTip.IsAsking, string.Join(' ', happened)));

        void ShowNext() => NoticeTip.Show(new("二", () => happened.Add("two")));
    }

    /// <summary>
    /// Both rewards are queued. After the double press 乙 must still be on screen, and one more
    /// press after a pause must leave no dialog, which shows that it wasn't blocked for good.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void ADoublePressTakesAwayOneRewardOfTwo(bool hasOnlyKeys)
    {
        FocusManager.Ins.Enable = hasOnlyKeys;
        foreach (string title in new[] { "甲", "乙" }) GetItemDialog.Show(title, [new(Client.Item.Gold, 1)]);
        hand.Play(60);
        var button = Studio.Find<Button>(GetItemDialog.instance!.Node).Last().Node;
        for (int presses = 0; presses < 2; presses++) Press(button, hasOnlyKeys);
        hand.Play(60);
        Assert.Equal("乙", GetItemDialog.instance.labTitle.Text);
        Press(button, hasOnlyKeys);
        hand.Play(60);
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
    }

    /// <summary>
    /// The first click closes the first of six windows, and each of the other five may cost one
    /// lost click before one counts: 1 + 5 * 2 = 11 at most. Fewer than 6 would mean that one click
    /// closed two.
    /// </summary>
    [Theory, InlineData("rewards"), InlineData("features"), InlineData("messages")]
    public void WhoeverClicksSeveralWindowsAwayLosesNoMoreThanEachSecondClick(string windows)
    {
        const int Count = 6;
        const float Frame = 1 / 30f;
        for (int i = 0; i < Count; i++)
        {
            if (windows == "rewards") GetItemDialog.Show("恭喜", [new(Client.Item.Gold, 1)]);
            else if (windows == "messages") NoticeTip.Show(new("背包已满", 1, "知道了", null));
            else NewFuncTipDialog.ShowNewFuncList.Add(Client.FuncMgr.GetFunc("Mall")!);
        }
        // The features were only put on a list so far; one Show starts them all, whereas the other
        // kinds were shown one by one.
        if (windows == "features") NewFuncTipDialog.Show();
        hand.Play(30, Frame);
        var top = windows == "messages" ? Notice.butOK : Studio.Find<Button>(UI.Dialog.CurrentScreen!.Node).Last().Node;
        var place = top.Rect!.OnScreen.Center;
        int clicks = 0;
        for (; NoticeTip.IsAsking || UI.Dialog.CurrentDialog != UIType.None; clicks++)
        {
            hand.Do(new Touch(place, PointerButton.Left, IsDown: true));
            hand.Play(2, Frame);
            hand.Do(new Touch(place, PointerButton.Left));
            // With the 2 frames held down, clicks follow each other after 13 or 11 frames of 1/30
            // second, about 0.43 and 0.37 seconds.
            hand.Play(clicks % 2 == 0 ? 11 : 9, Frame); // nobody clicks quite evenly
        }
        Assert.InRange(clicks, Count, 2 * Count - 1);
    }

    /// <summary>
    /// Left comes 11 frames after the Enter that answered "one". It must already move the mark on
    /// the second question, or the last Enter would agree to "two".
    /// </summary>
    [Fact]
    public void AnArrowCountsAsSoonAsTheNextQuestionIsThere()
    {
        FocusManager.Ins.Enable = true;
        foreach (string question in new[] { "one", "two" })
            NoticeTip.Show(new(question, () => happened.Add(question), () => happened.Add($"not {question}")));
        hand.Play(60);
        foreach (var key in new[] { Key.Enter, Key.Left, Key.Enter })
        {
            hand.Strike(key);
            hand.Play(11);
        }
        Assert.Equal(["one", "not two"], happened);
    }

    /// <summary>
    /// The first Left comes 20 frames after the question, too soon to count, so the Enter after it
    /// must not press OK, where the mark still is. Only the second round answers, which is why
    /// happened holds a single entry.
    /// </summary>
    [Fact]
    public void WhereAnArrowCameTooSoonToCountTheEnterAfterItAgreesToNothing()
    {
        FocusManager.Ins.Enable = true;
        hand.Play(60);
        NoticeTip.Show(new("one", () => happened.Add("one"), () => happened.Add("not one")));
        hand.Play(20);
        for (int tries = 0; tries < 2; tries++)
        {
            foreach (var key in new[] { Key.Left, Key.Enter })
            {
                hand.Strike(key);
                hand.Play(11);
            }
        }
        Assert.Equal(["not one"], happened);
    }

    /// <summary>
    /// The first question settles at frame 0. The presses begin before that and end after it, or
    /// lie wholly after it; either way neither question may be answered.
    /// </summary>
    [Theory]
    [InlineData(-3, 3)]
    [InlineData(-3, 50)] // held for long
    [InlineData(3, 6)]
    [InlineData(-3, 3, true)]
    [InlineData(3, 6, true)]
    public void APressOnAQuestionThatGoesByItselfAnswersNoOther(int pressed, int released, bool isEscape = false)
    {
        bool isSettled = false;
        // The lambda reads the variable anew each time it is asked, so the loop below can settle
        // the question at a chosen frame.
        NoticeTip.Show(new("一", () => happened.Add("one"), () => happened.Add("not one")) { IsSettled = () => isSettled });
        NoticeTip.Show(new("二", () => happened.Add("two"), () => happened.Add("not two")));
        hand.Play(60);
        // The place is taken while the first question is up, and later touches still go there,
        // like a finger already on its way.
        var place = Notice.butNO.Rect!.OnScreen.Center;
        for (int frame = -10; frame < 90; frame++)
        {
            isSettled = frame >= 0;
            if (frame == pressed) Press(isDown: true);
            if (frame == released) Press(isDown: false);
            hand.Play(1);
        }
        Assert.Equal(("二", true), (Notice.labText.Text, NoticeTip.IsAsking));
        Assert.Empty(happened);

        void Press(bool isDown)
        {
            if (isEscape) hand.Do(new Stroke(Key.Escape, isDown));
            else hand.Do(new Touch(place, PointerButton.Left, isDown));
        }
    }

    [Fact]
    public void WhoIsSignedOutRightAfterAResultCanSignInAgain()
    {
        UnaskedDialogs.Interrupt(static () => ScreenSamples.Of(typeof(TeamUpDialog))!());
        Client.Login.Logout();
        // The logout comes right after a dialog has appeared. A wait for touches that began with
        // that dialog must not outlast it and leave the login dead.
        stage.Until(static () => UI.Load.CurrentLoad == UIType.Load_Login, "the login");
        stage.Run(1.5f);
        Assert.True(MainUICamera.instance.IsTouchEnabled);
    }

    [Fact]
    public void WhatComesUpBehindALoadingScreenIsSeenBeforeItTakesAPressAndAQuestionOverThatTakesOneAtOnce()
    {
        LoadingBar.Show("行路中", null);
        // Presses are to be ignored for a second, yet the question above the loading bar must take
        // one.
        MainUICamera.instance.IgnoreLatePresses(1);
        NoticeTip.Show(new("网络错误", 1, "重试", () => happened.Add("again")) { MustBeAnswered = true });
        stage.Run(2);
        Press(Notice.butOK, hasOnlyKeys: false);
        Assert.Equal(["again"], happened);
        LoadingBar.IsLoaded = true;
        stage.Until(static () => !LoadingBar.IsShowing, "the end of the loading bar");
        // More than two seconds have gone by since the wait was asked for, and still touches are
        // off here. What was hidden behind the bar is first seen now, so its wait has to run from
        // this moment.
        Assert.False(MainUICamera.instance.IsTouchEnabled);
        stage.Run(1.5f);
        Assert.True(MainUICamera.instance.IsTouchEnabled);
    }

    [Fact]
    public void NewsThatTakeNothingAwayTakeNoPress()
    {
        UI.EventMgr.RegisterListener();
        bool isSynced = false;
        Client.EventMgr.AddListener(EventEnum.System_Synced, (_, _) => isSynced = true);
        StoreBoard.Show();
        ScreenSamples.Of(typeof(TeamUpDialog))!();
        stage.Run(2);
        var top = UI.Dialog.CurrentScreen!;
        Client.System.SyncAll(); // as after a lost connection
        stage.Until(() => isSynced, "the news");
        ModDataPack.Unasked(() =>
        {
            // Going back to the stack that is already there and closing a screen below the top
            // change nothing that the player sees, so touches must stay on.
            UI.Dialog.UIBackTo(UI.Dialog.CurrentStack);
            UI.Dialog.GetBaseUI(UIType.Menu_Store)!.CloseScreen(); // it lies below
        });
        Assert.Equal((top, true), (UI.Dialog.CurrentScreen, MainUICamera.instance.IsTouchEnabled));
        // The counterpart: closing the visible screen in the same unasked way does turn touches
        // off, so the check above isn't passed merely because the wait never starts.
        ModDataPack.Unasked(top.CloseScreen);
        Assert.False(MainUICamera.instance.IsTouchEnabled);
    }

    [Theory, InlineData(UIType.Tip_Notice), InlineData(UIType.Tip_LanternFilm)]
    public void WhatGoesByItselfTakesLatePressesAlong(UIType tip)
    {
        StoreBoard.Show();
        if (tip == UIType.Tip_Notice) NoticeTip.Show(new("一", null));
        else LanternFilm.Show(null);
        hand.Play(60);
        Assert.Contains(tip, UI.Tip.ShowList);
        UI.Dialog.UIBackTo(); // as when the player loses what the question is about
        // One frame at a time, so that touches are looked at in the very frame in which the tip
        // has gone and not after the wait is over. The limit of 600 keeps a tip that stays from
        // hanging the test.
        for (int frames = 0; UI.Tip.ShowList.Contains(tip) && frames < 600; frames++) hand.Play(1);
        Assert.False(MainUICamera.instance.IsTouchEnabled);
    }

    [Theory, InlineData(UIType.Dialog_GetItem), InlineData(UIType.Dialog_MapGetReward)]
    public void ADialogThatGoesByItselfTakesLatePressesAlong(UIType dialog)
    {
        if (dialog == UIType.Dialog_GetItem) GetItemDialog.ShowInPassing("恭喜", [new(Client.Item.Gold, 1)]);
        else MapGetRewardDialog.Show(null, 1);
        stage.Run(1);
        // Touches must be on while the dialog stands; otherwise the false below could stem from
        // its opening and not from its going.
        Assert.Equal((dialog, true), (UI.Dialog.CurrentDialog, MainUICamera.instance.IsTouchEnabled));
        for (int frames = 0; UI.Dialog.CurrentDialog == dialog && frames < 600; frames++) hand.Play(1);
        Assert.Equal((UIType.None, false), (UI.Dialog.CurrentDialog, MainUICamera.instance.IsTouchEnabled));
    }

    /// <summary>For a moment, as the first of two presses.</summary>
    void Press(Node button, bool hasOnlyKeys)
    {
        // Both ways leave only a short rest after the press, so that two calls in a row make a
        // double press.
        if (hasOnlyKeys) Remote.Press(Key.Enter, 0.05f, rest: 0.1f);
        else
        {
            hand.Click(button.Rect!.OnScreen.Center);
            hand.Play(9);
        }
    }
}
