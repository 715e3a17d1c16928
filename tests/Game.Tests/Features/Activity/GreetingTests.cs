/*
 * Checks when dialogs may come up without being asked for: at login, on a return to the main
 * screen, and around the player's own presses. One test plays whole logins through NewComputer,
 * while others put a Fairgoer on the main screen at a fixed noon and feed raw input. UI.Unasked is
 * the common gate: Open brings a dialog up by itself, and IsCalm tells whether input has rested.
 * What counts is the time run between two inputs, so changing a Run or Play changes the case that
 * is tested.
 */
using System.Numerics;
using Game.Tests.Scene;
using Game.Tests.Ui;
using OrvPlugin.Focus;

namespace Game.Tests.Features;

/// <summary>What comes up by itself before the game and on the main screen.</summary>
public sealed class GreetingTests
{
    static UIType Top => UI.Dialog.CurrentDialog;

    [Fact]
    public void TheBoardWaitsAtTheDoorAndDialogsFollowOneAnotherInTheGame() => Engine.Tests.DrawnFrames.Run(() =>
    {
        // Disposal goes in reverse order, so the game ends before its computer, and the greetings
        // are the last to go.
        using var greetings = new Greetings();
        using var computer = new NewComputer();
        using var game = computer.Play();
        game.Read("注册账号");
        Client.Login.Register("tester", "sesame1");
        game.Click("公告");
        game.Click("给新来的");
        game.ReadBeginning("前七天有灯会");
        game.DrawOnce("login-notices");
        game.ClickOn("Pictures");
        string caption = Caption();
        // The tap on the picture comes first and the wait after it, so a show that a tap had
        // stopped would still have the same caption.
        game.Run(3.5f);
        Assert.NotEqual(caption, Caption()); // the pictures go on after a tap
        game.Click("知道了");
        Assert.Equal([UIType.Dialog_Notice, UIType.Dialog_FirstRecharge, UIType.Dialog_SignIn, UIType.Dialog_Activity], Enter());

        NewComputer.LogOut(game);
        game.Read("注册账号");
        Client.Login.IsLogout = false; // as the login screen does
        Client.Login.Login("tester", "sesame1");
        Assert.Equal([UIType.Dialog_SignIn], Enter()); // on the same day only what is still to be done
        return true;

        static string Caption() => Studio.Find<GameNoticePic>(UI.Load.Node).Single().txtTitle.Text;

        // Enters the game and gives the dialogs in the order in which they came. Each is noted and
        // then closed with Escape, as the next one comes only after that.
        List<UIType> Enter()
        {
            game.Click("进入游戏");
            game.Until(static () => Client.IsInited && !LoadingBar.IsShowing && Top != UIType.None);
            List<UIType> seen = [];
            // The first look is after one second and each later one two seconds after an Escape. A
            // dialog that took longer to follow would end the list early.
            for (game.Run(1); Top != UIType.None; game.Run(2))
            {
                seen.Add(Top);
                game.Press(Key.Escape);
            }
            return seen;
        }
    });

    [Fact]
    public void NothingComesUpOverTheGuideOrAnotherMenu()
    {
        using var greetings = new Greetings();
        using var me = new Fairgoer(new(2024, 1, 3, 12, 0, 0));
        // The guide is still leading the new player, and that alone has to keep the greetings away
        // here.
        Assert.True(Client.Script.IsLeading);
        Assert.Equal(UIType.None, Top);
        Greetings.FormTeam();
        PackageBoard.Show(); // as a battle's board, it takes the main screen's place
        StoryShortcuts.ComeTo("20-1");
        // A day passes on the clock and four seconds on the stage, which is time enough for a
        // dialog to come up wrongly over the board.
        me.Wait(1); // the activities arrive anew
        Assert.Equal(UIType.None, Top);
        me.Stage.Escape();
        Assert.Equal(UIType.Dialog_SignIn, Top);
    }

    [Fact]
    public void NothingComesUpUnderAPressOrAQuestion()
    {
        using var greetings = new Greetings();
        using var me = new Fairgoer(new(2024, 1, 3, 12, 0, 0));
        var input = World.Current.Get<Input>();
        Greetings.FormTeam();
        StoryShortcuts.ComeTo("20-1");
        me.Stage.Run(2);
        // With this flag down, Escape must not raise a question either. It is set again before the
        // presses begin, or the later assertions would hold for the wrong reason.
        UI.EventMgr.ActivityInited = false; // as in the first moments
        me.Stage.Escape();
        Assert.False(NoticeTip.IsAsking);
        UI.EventMgr.ActivityInited = true;

        input.Feed(PointerButton.Left, true);
        me.Stage.Run();
        // The announcement is asked for while the button is down, and the check comes half a
        // second after the release, so both the press and the moment after it are covered.
        UI.EventMgr.ShowAnnouncement();
        input.Feed(PointerButton.Left, false);
        me.Stage.Run(0.5f);
        Assert.Equal(UIType.None, Top); // what was pressed may be about to open
        WaitingTip.Show("");
        me.Stage.Run(2);
        Assert.Equal(UIType.None, Top); // the answer to it is still on its way
        // The question is put up before the waiting tip closes, so that there is no gap between
        // the two in which a dialog could slip through.
        MainUI.instance!.ShowQuit();
        WaitingTip.Close();
        me.Stage.Run(2);
        Assert.Equal(UIType.None, Top);
        me.Stage.Press("取消");
        // Twenty steps of 0.1 seconds move the pointer from 400 to 590. That is two seconds
        // without a press, so only the movement can be what holds the dialog back.
        for (int steps = 0; steps < 20; steps++)
        {
            input.FeedPointer(new(400 + 10 * steps, 300));
            me.Stage.Run(0.1f);
        }
        Assert.Equal(UIType.None, Top); // the hand is on its way to something else
        // The pointer changes between 590 and 591 for 1.5 seconds. So small a movement has to
        // count as rest, or a trembling hand would keep the dialogs away for good.
        for (int steps = 0; steps < 15; steps++)
        {
            input.FeedPointer(new(590 + steps % 2, 300)); // it rests, and trembles
            me.Stage.Run(0.1f);
        }
        Assert.Equal(UIType.Dialog_SignIn, Top);
        me.Stage.Escape();
        me.Stage.Run(2);
        Assert.Equal(UIType.None, Top); // who had no team yet meets the others at the next login
    }

    [Fact]
    public void NothingComesUpAfterAPressThatWasOverWithinAFrameNorWhileTheStickIsOut()
    {
        using var me = new Fairgoer(new(2024, 1, 3, 12, 0, 0));
        StoryShortcuts.ComeTo("20-1");
        FocusManager.Ins.Enable = true;
        var input = World.Current.Get<Input>();
        // A mouse button, a key, a pad button and a stick. The stick's entry ignores its argument
        // and pushes the stick out both times, so it stays out; it has to be the last, because the
        // next round would begin without calm.
        Action<bool>[] presses = [down => input.Feed(PointerButton.Left, down), down => input.Feed(Key.Right, down),
            down => input.Feed(PadButton.Right, down), _ => input.FeedSticks(Vector2.UnitX, default)];
        foreach (var press in presses)
        {
            me.Stage.Run(2);
            Assert.True(UI.Unasked.IsCalm);
            // Down and up arrive before a frame is run. Whoever looked only at what is held during
            // a frame would miss the press.
            press(true);
            press(false);
            me.Stage.Run();
            // There is room for a dialog, so it is the input alone that takes the calm away.
            Assert.Equal((true, false), (UnaskedDialogs.HasRoom, UI.Unasked.IsCalm));
        }
    }

    /// <summary>
    /// What a press on the bag's place does when a dialog has come before it, whatever was pressed and opened earlier: each row follows
    /// the others, in both orders.
    /// </summary>
    [Fact]
    public void OnlyWhatIsPressedBeforeADialogCanBeSeenIsMeantForTheCity()
    {
        // The row's Opened is what lies on top of the current stack a second after the press: the
        // city when the dialog was closed, the bag when the press went through to it, or the
        // dialog itself when nothing happened.
        const UIType city = UIType.Dialog_MainMenu_Main, bag = UIType.Menu_Package, dialog = UIType.Dialog_SameScreen;
        (string Dialog, float SecondsOpen, string Press, UIType Opened)[] cases =
        [
            ("came by itself", 0, "click", bag),
            ("came by itself", 0, "click within a frame", bag),
            ("came by itself", 0, "double click", bag),
            ("came by itself", 0, "back", city), // the key waits for what it is to close
            ("came by itself", 0.7f, "click", city),
            ("came by itself", 0.7f, "click within a frame", city),
            ("came by itself", 0.7f, "double click", city),
            ("came by itself", 0.7f, "back", city),
            ("came by itself", 5, "click", city),
            ("followed another", 0, "click", dialog), // the second one of two that were for the other
            ("followed another", 0.7f, "double click", city),
            ("was asked for", 0.7f, "click", city),
            ("was asked for", 0.7f, "double click", city),
        ];
        using var me = new Fairgoer(new(2024, 1, 3, 12, 0, 0));
        StoryShortcuts.ComeTo("20-1");
        var hand = new QuickHand(me.Stage.Run);
        var place = Studio.Find<MainEntry>(UI.Dialog.Node).Single(static entry => entry is PackageName).Node.Rect!.OnScreen.Center;
        // The 13 cases run forwards and then backwards on one stage, 26 rows in all, so something
        // left over from one row shows up in another.
        foreach (var row in cases.Concat(cases.Reverse()))
        {
            // The pointer goes to the place without a button and rests for 90 frames, which lets
            // the press of the previous row fade before the dialog opens.
            hand.Do(new Touch(place));
            hand.Play(90);
            Assert.True(UI.Unasked.IsCalm);
            Open(row.Dialog);
            // Sixty frames make a second, and one more lets the dialog open: 0 seconds give 1
            // frame, 5 seconds give 301.
            hand.Play(1 + (int)(row.SecondsOpen * 60));
            Assert.Equal(dialog, Top);
            Press(row.Press);
            hand.Play(60);
            // Whole rows are compared, so that a failure names the case it happened in.
            Assert.Equal(row, row with { Opened = UI.Dialog.CurrentStack.Top });
            // Over the bag, one Escape brings the dialog back and the one below closes it. For the
            // city the dialog is already gone, and another Escape would reach the main screen
            // itself.
            if (row.Opened == bag) me.Stage.Escape();
            if (row.Opened == city) continue;
            Assert.Equal(dialog, Top); // it is still to be read
            me.Stage.Escape();
        }

        // Three ways to the same dialog: through the gate, through the gate at once as the
        // successor of another, or directly as the answer to a press.
        static void Open(string how)
        {
            if (how == "came by itself") UI.Unasked.Open(static () => SameScreenTip.Show(false));
            else if (how == "followed another") UI.Unasked.OpenAtOnce(static () => SameScreenTip.Show(false));
            else SameScreenTip.Show(true);
        }

        void Press(string press)
        {
            // With 0 frames, down and up fall before the next frame. With 3, each state lasts
            // three frames, so the second press of a double click begins six frames after the
            // first.
            if (press == "back") hand.Strike(Key.Escape);
            else Click(press == "click within a frame" ? 0 : 3);
            if (press == "double click") Click(3);
        }

        void Click(int frames)
        {
            foreach (bool isDown in new[] { true, false })
            {
                hand.Do(new Touch(place, PointerButton.Left, isDown));
                hand.Play(frames);
            }
        }
    }

    [Fact]
    public void TheGuideDoesNotPointThroughADialogThatHasJustOpenedByItself()
    {
        using var me = new Fairgoer(new(2024, 1, 3, 12, 0, 0));
        Assert.False(Signpost.HasToWait);
        UI.Unasked.Open(static () => SameScreenTip.Show(false));
        me.Stage.Run();
        // Right after the opening, either answer will do: the guide waits, or it finds no entry to
        // point at. A second later it must no longer wait and still find none under the dialog.
        Assert.True(Signpost.HasToWait || Signpost.Find("PackageName") is null);
        me.Stage.Run(1);
        Assert.Equal((false, null), (Signpost.HasToWait, Signpost.Find("PackageName")));
    }

    [Fact]
    public void KeysReachWhatTheyWereMeantForToo()
    {
        using var me = new Fairgoer(new(2024, 1, 3, 12, 0, 0));
        StoryShortcuts.ComeTo("20-1");
        FocusManager.Ins.Enable = true;
        me.Stage.Run(2);
        Assert.True(UI.Unasked.IsCalm);
        Remote.Press(Key.Right);
        Assert.False(UI.Unasked.IsCalm);
        // The target is worked out before the dialog opens, from the items among which the focus
        // can move at that moment.
        var meant = FocusManager.Ins.CurrentFocusItem!.Get(FocusDirType.Left, FocusManager.Ins.CurrentFocusItems);
        UI.Unasked.Open(static () => SameScreenTip.Show(false));
        me.Stage.Run();
        Remote.Press(Key.Left, rest: 0.3f);
        // The late key still moves the focus on the main screen, and the dialog stays open above
        // it.
        Assert.Equal((meant, UIType.Dialog_SameScreen), (FocusManager.Ins.CurrentFocusItem, Top));
    }

    [Theory, InlineData(0.02f), InlineData(0.45f)]
    public void ADoubleClickOpensADialogAndDoesNotCloseItAgain(float secondsBetween)
    {
        using var me = new Fairgoer(new(2024, 1, 3, 12, 0, 0));
        var input = World.Current.Get<Input>();
        input.FeedPointer(Studio.Find<MainEntry>(UI.Dialog.Node).Single(static entry => entry is TaskName).Node.Rect!.OnScreen.Center);
        // Two clicks on the same spot, 0.02 or 0.45 seconds apart. The full second after the
        // second one shows that the dialog stayed, and lets the next press count as a new one.
        foreach (float secondsAfter in new[] { secondsBetween, 1 })
        {
            input.Feed(PointerButton.Left, true);
            me.Stage.Run(0.02f);
            input.Feed(PointerButton.Left, false);
            me.Stage.Run(secondsAfter);
        }
        Assert.Equal(UIType.Dialog_Task, Top);
        me.Press("TaskName"); // by now, it is a click beside the dialog
        Assert.True(MainUI.IsBare);

        // The same spot opens the dialog again, and the tap in the corner follows with no wait of
        // its own. Only its distance from the first tap tells it from a double click.
        me.Stage.Tap(input.PointerPosition);
        Assert.Equal(UIType.Dialog_Task, Top);
        me.Stage.Tap(new Vector2(5, 5)); // whoever goes elsewhere means it, however quick
        Assert.True(MainUI.IsBare);
    }

    [Theory, InlineData(typeof(TeamUpDialog)), InlineData(typeof(VIPUpDialog)), InlineData(typeof(DefeatBoard))]
    public void WhatComesWhileSkillsArePressedTakesNoPressUntilItCouldBeSeen(Type screen)
    {
        using var stage = new SignedInStage();
        var show = ScreenSamples.Of(screen)!;
        // The defeat board has its own way in: it is shown once, the dialogs are closed, and
        // ShowDefeat brings it back. The other two are handed over to be shown after the result.
        if (screen != typeof(DefeatBoard)) UI.Interface.ShowAfterResult(show);
        else
        {
            show(); // after a battle
            UI.Dialog.CloseUI();
            UI.Interface.ShowDefeat();
        }
        var opened = UI.Dialog.CurrentScreen!;
        Assert.IsType(screen, opened);
        // At 0.6 seconds no button may answer yet; at 1.6 seconds one must.
        stage.Run(0.6f);
        Assert.False(TakesPresses());
        stage.Run(1);
        Assert.True(TakesPresses());

        // A button takes presses if the topmost visual at its centre belongs to it. Anything laid
        // over the screen would be found there instead.
        bool TakesPresses() => opened.Node.AllBelow<Button>().Exists(static button =>
            World.Current.Get<UiSystem>().VisualAt(button.Node.Rect!.OnScreen.Center)?.Node.GetAbove<Button>() == button);
    }
}
