/*
 * Drives the screen stack of UI.Dialog with recorded screens and checks the order of their steps,
 * the layer each lies in, which of them outlive being covered, and where closing leads. Screens
 * and callbacks write to the shared list RecordedScreen.Steps, which Taken reads and empties, so
 * an assertion sees only what happened since the last call. Nearly every scenario opens Home
 * first, to have a main menu at the bottom of the stack.
 */
namespace Game.Tests.Ui;

public sealed class DialogStackTests : RecordedScene
{
    /// <summary>
    /// The callback that would fill the screen only notes itself, as in "Goods.data", which shows
    /// when it runs among the other steps.
    /// </summary>
    static void Show(BaseUIInfo info) =>
        UI.Dialog.ShowUI<RecordedScreen>(info, screen => RecordedScreen.Steps.Add($"{screen.GetType().Name}.data"));

    /// <summary>
    /// Copies the steps before clearing, since the list is shared and goes on filling.
    /// </summary>
    static string[] Taken()
    {
        string[] steps = [.. RecordedScreen.Steps];
        RecordedScreen.Steps.Clear();
        return steps;
    }

    [Fact]
    public void ScreensTakeTheirStepsInOrder()
    {
        UI.Dialog.OnShow = (_, now) => RecordedScreen.Steps.Add($"shown {now}");
        UI.Dialog.OnBack = (_, now) => RecordedScreen.Steps.Add($"back to {now}");
        Show(Home.Info1);
        // Drops the steps of opening Home, so that the next comparison begins with Goods.
        Taken();

        Show(Goods.Info1);
        // A dialog only pauses the screen below, so there is no "Home.Hide"; SetData follows once
        // the new stack has been announced.
        Assert.Equal(["Goods.Show", "EnterMenu Dialog_Sell", "Goods.data", "Home.Pause", "shown Dialog_MainMenu_Main > Dialog_Sell",
            "Goods.SetData", "EnterDialog Dialog_Sell"], Taken());

        Show(Shop.Info1); // a menu takes the place of everything
        Assert.Equal(["Home.Hide", "Goods.Hide", "Shop.Show", "EnterMenu Menu_Store", "Shop.data", "shown Menu_Store", "Shop.SetData",
            "EnterDialog Menu_Store"], Taken());

        UI.Dialog.CloseUI(); // what was destroyed is made anew, a dialog with its data
        // The way back is built from the bottom: Home is shown and paused at once, then Goods is
        // shown, gets its data callback again and resumes. EnterMenu names Dialog_Sell even during
        // Home's turn, because that is where the way leads.
        Assert.Equal(["Shop.Hide",
            "Home.Show", "EnterMenu Dialog_Sell", "Home.Pause", "Home.SetData", "EnterDialog Dialog_MainMenu_Main",
            "Goods.Show", "EnterMenu Dialog_Sell", "Goods.data", "Goods.Resume", "EnterMenu Dialog_Sell",
            "back to Dialog_MainMenu_Main > Dialog_Sell", "Goods.SetData", "EnterDialog Dialog_Sell"], Taken());

        UI.Dialog.CloseUI(false);
        // Home was only paused this time, so it resumes and renews instead of being shown and set
        // anew.
        Assert.Equal(["Goods.Hide", "Home.Resume", "EnterMenu Dialog_MainMenu_Main", "Home.Renew", "back to Dialog_MainMenu_Main"],
            Taken());
        Assert.Null(UI.Dialog.GetBaseItem("ui/test/Back"));
    }

    [Fact]
    public void PartsGatherBehindTheirScreenAndEachDepthLiesHigher()
    {
        Show(Home.Info1);
        Show(Goods.Info1);
        var back = UI.Dialog.GetBaseItem("ui/test/Back")!;
        // Index 0 is the first child, which lies behind the screen in the same layer.
        Assert.Equal((UI.Dialog.GetLayer(1), 0), (back.Node.Parent, back.Node.SiblingIndex));

        Show(Rules.Info1);
        // The same node is checked without being fetched again: the background moves up to the new
        // top dialog.
        Assert.Equal((UI.Dialog.GetLayer(2), 0), (back.Node.Parent, back.Node.SiblingIndex));
        Assert.Equal([0, 100, 200], Enumerable.Range(0, 3).Select(depth => UI.Dialog.GetLayer(depth).Get<Canvas>()!.Order));

        UI.Dialog.CloseUI();
        back = UI.Dialog.GetBaseItem("ui/test/Back")!; // it went with the closed dialog and came back
        Assert.Equal((UI.Dialog.GetLayer(1), BaseItem.StateEnum.Show), (back.Node.Parent, back.State));
    }

    [Fact]
    public void ANewDialogLiesOverOneWhoseOpenerHasClosed()
    {
        Show(Home.Info1);
        Show(Goods.Info1);
        Show(Rules.Info1);
        // Closing the middle one turns Home > Goods > Rules into Home > Rules. When Goods opens
        // again it must come above Rules, which therefore has to end in layer 1 and Goods in layer
        // 2.
        UI.Dialog.GetBaseUI(UIType.Dialog_Sell)!.CloseScreen();
        Show(Goods.Info1);

        Assert.Equal(UI.Dialog.GetLayer(1), UI.Dialog.GetBaseUI(UIType.Dialog_ArenaRule)!.Node.Parent);
        Assert.Equal(UI.Dialog.GetLayer(2), UI.Dialog.GetBaseUI(UIType.Dialog_Sell)!.Node.Parent);
    }

    [Fact]
    public void AHeldTipThatEndsWithItsMenuWaitsForTheNextMenuAndStaysGone()
    {
        Show(Home.Info1);
        var held = UI.Dialog.CurrentScreen!.Node.Add<HeldTip>();
        // The held tip opens the rules and returns that screen as its own.
        held.Show = () =>
        {
            Show(Rules.Info1);
            return UI.Dialog.CurrentScreen;
        };
        held.OnPress(new());
        Taken();

        Show(Shop.Info1);
        // The tip ends in the middle of the change to Shop. Shop must still open just once, so a
        // second Show or a Hide among its steps would fail here.
        Assert.Equal(["Shop.Show", "Shop.data", "Shop.SetData"], Taken().Where(step => step.StartsWith("Shop.") && step != "Shop.Resume"));
        UI.Dialog.CloseUI();
        // The rules must not come back with Home.
        Assert.Equal("Dialog_MainMenu_Main", UI.Dialog.CurrentStack.ToString());
    }

    [Fact]
    [Logs("Nothing lies below")]
    public void AScreenClosesItselfAndNothingElse()
    {
        Show(Home.Info1);
        Show(Goods.Info1);
        var goods = UI.Dialog.GetBaseUI<Goods>(UIType.Dialog_Sell)!;
        Show(Rules.Info1);

        goods.CloseScreen(); // as after a reply that came late
        // The variable still holds a reference, but a destroyed screen compares equal to null;
        // Assert.Null would look at the reference instead.
        Assert.True(goods == null);
        Assert.Equal("Dialog_MainMenu_Main > Dialog_ArenaRule", UI.Dialog.CurrentStack.ToString());
        // The rules still need the background, so it outlives Goods.
        Assert.True(UI.Dialog.GetBaseItem("ui/test/Back") is { State: BaseItem.StateEnum.Show });

        UI.Dialog.CloseUI(goods!); // it's gone
        UI.Dialog.CloseUI();
        Assert.Equal("Dialog_MainMenu_Main", UI.Dialog.CurrentStack.ToString());
        for (int i = 0; i < 3; i++) UI.Dialog.CloseUI(); // nothing lies below
        // The last screen stays open however often closing is asked for.
        Assert.NotNull(UI.Dialog.GetBaseUI(UIType.Dialog_MainMenu_Main));
    }

    [Fact]
    public void AScreenShownTwiceIsClosedTwice()
    {
        Show(Home.Info1);
        Show(Goods.Info1);
        Show(Goods.Info1);
        var goods = UI.Dialog.GetBaseUI(UIType.Dialog_Sell)!;
        // Both entries of the stack share one screen object, which moves up to the layer of the
        // second.
        Assert.Equal((UI.Dialog.GetLayer(2), BaseItem.StateEnum.Show), (goods.Node.Parent, goods.State));
        UI.Dialog.CloseUI();
        // The first closing removes only one entry, so the screen must stay visible; the second
        // destroys it.
        Assert.True(goods.Node.IsActive && goods.State == BaseItem.StateEnum.Show);
        UI.Dialog.CloseUI();
        Assert.True(goods == null);
    }

    [Fact]
    public void KeptScreensComeBackAsTheyWereAndReplacedOnesDont()
    {
        Show(Home.Info1);
        Show(Rules.Info1);
        var rules = UI.Dialog.GetBaseUI(UIType.Dialog_ArenaRule)!;
        Show(Shop.Info1);
        // Unlike Goods, the rules are merely deactivated under a menu, so the same object can
        // return.
        Assert.False(rules.Node.IsActive);
        UI.Dialog.CloseUI();
        Assert.True(rules.Node.IsActive);

        Show(Chosen.Info1); // takes the place of the rules in the way back
        UI.Dialog.CloseUI();
        Assert.Equal("Dialog_MainMenu_Main", UI.Dialog.CurrentStack.ToString());
        Assert.True(rules == null);
    }

    [Fact]
    public void AKeptMenuBelowADialogLiesBeforeItsBackground()
    {
        Show(Home.Info1);
        Show(Hall.Info1);
        Show(Letter.Info1);
        Show(Shop.Info1); // has the same background, and takes it along
        UI.Dialog.CloseUI();
        var (hall, back) = (UI.Dialog.GetBaseUI(UIType.Menu_Friend)!.Node, UI.Dialog.GetBaseItem("ui/test/Back")!.Node);
        Assert.Equal((UI.Dialog.GetLayer(0), UI.Dialog.GetLayer(0)), (hall.Parent, back.Parent));
        // A lower index is drawn first, so the background must come before the menu or it would
        // cover it.
        Assert.True(back.SiblingIndex < hall.SiblingIndex);
    }

    [Fact]
    public void TheWayBackLeadsToTheFirstPlaceThatFits()
    {
        Show(Home.Info1);
        Show(Shop.Info1);
        Show(Goods.Info1);
        Show(Rules.Info1);
        // None leaves the menu open, so the nearest place with Goods on top fits, and only the
        // rules are closed.
        UI.Dialog.UIBackTo(new UIStack(UIType.None, UIType.Dialog_Sell));
        Assert.Equal("Menu_Store > Dialog_Sell", UI.Dialog.CurrentStack.ToString());
        // With false, the current menu doesn't count: Store is on screen and gives false, Home
        // lies further back and gives true.
        Assert.False(UI.Dialog.HasMenuType(UIType.Menu_Store, false));
        Assert.True(UI.Dialog.HasMenuType(UIType.Dialog_MainMenu_Main, false));

        // A menu named without dialogs fits only the menu by itself, so Goods closes too.
        UI.Dialog.UIBackTo(new UIStack(UIType.Menu_Store));
        Assert.Equal("Menu_Store", UI.Dialog.CurrentStack.ToString());

        var shop = UI.Dialog.GetBaseUI(UIType.Menu_Store);
        UI.Dialog.BackToMainMenu();
        Assert.Equal("Dialog_MainMenu_Main", UI.Dialog.CurrentStack.ToString());
        Assert.True(shop == null && UI.Dialog.GetBaseUI(UIType.Dialog_MainMenu_Main) != null);
    }

    [Fact]
    public void WhatAnEventOpensWaitsUntilTheScreensStandStill()
    {
        Show(Home.Info1);
        UI.Dialog.OnShow = (_, _) =>
        {
            // The handler removes itself first, or opening the rules would call it again without
            // end.
            UI.Dialog.OnShow = null;
            UI.Dialog.AfterChange(() => Show(Rules.Info1));
        };
        Taken();
        Show(Goods.Info1);
        // The list is cut to start at the last step of Goods; the rules may begin only after it.
        Assert.Equal(["EnterDialog Dialog_Sell", "Rules.Show"], Taken().SkipWhile(step => step != "EnterDialog Dialog_Sell").Take(2));
    }

    [Fact]
    [Logs("ui/test/missing", "ui/test/Missing", "No part of Dialog_Mail")]
    public void AScreenWithoutItsPartLeavesThePlayerWhereHeWas()
    {
        Show(Home.Info1);
        Show(new(UIType.Dialog_Mail, ["ui/test/Missing"]));
        // The failed screen must leave no entry in the stack, and Home must still be shown.
        Assert.Equal("Dialog_MainMenu_Main", UI.Dialog.CurrentStack.ToString());
        Assert.True(UI.Dialog.GetBaseUI(UIType.Dialog_MainMenu_Main) is { State: BaseItem.StateEnum.Show });
    }
}
