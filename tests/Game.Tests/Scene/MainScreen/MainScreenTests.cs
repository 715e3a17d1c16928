/*
 * Tries the main screen on a signed-in stage whose entries are replaced by sample ones that count
 * how often they were opened. The constructor replaces the entries, signs in and shows the screen,
 * so each test starts one second after it has appeared. The tests then change the player's data,
 * the dialogs or the clock, let time pass with stage.Run, and compare places, counts and texts.
 * Kinds of entry, the device and the listeners are shared by the whole process, so whatever a test
 * changes there has to be put back.
 */
using static Game.Tests.Scene.SampleEntries;

namespace Game.Tests.Scene;

public sealed class MainScreenTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the kinds are replaced before the stage is
    /// built and before the constructor shows the screen.
    /// </summary>
    readonly SampleEntries entries = new("HeroListName=Hero PackageName=Bag AltarName=Altar PetName=Mailbox MountName=Mount " +
        "RechargeName=Recharge MallName=Mall SignInName=SignIn AlchemyName=Helper");
    readonly SignedInStage stage = new(Account.New);
    /// <summary>
    /// Counts the UnLockAnimEnd events, so it grows when a presentation has ended, also for a
    /// feature that has no entry.
    /// </summary>
    int arrivals;

    public MainScreenTests()
    {
        UI.EventMgr.RegisterListener();
        Client.EventMgr.AddListener(EventEnum.UnLockAnimEnd, (_, _) => arrivals++);
        MainUI.Show();
        stage.Run(1);
    }

    public void Dispose()
    {
        // Takes down in the reverse order of setting up, so the real kinds come back only after
        // the stage is gone.
        UI.EventMgr.Reset();
        stage.Dispose();
        entries.Dispose();
    }

    /// <summary>
    /// Null stands for an entry whose node is inactive, so one comparison tells both whether an
    /// entry shows and where.
    /// </summary>
    static float? X(string place) => Find(place).Node is { Active: true } node ? node.Rect!.AnchoredPosition.X : null;

    static T Part<T>() where T : Component => UI.Dialog.Node.GetBelow<T>()!;

    [Fact]
    public void ANewEntryWaitsForTheBareScreenAndFliesBetweenTheOthers()
    {
        Assert.Equal((null, -430), (X("AltarName"), X("PetName")));
        ConquestRuleDialog.Show();
        Client.Me.Level.SetLevel(2);
        stage.Run(3);
        // Three seconds have passed, but the dialog still covers the screen, so nothing may have
        // been presented yet.
        Assert.Equal((null, 0), (X("AltarName"), arrivals));

        stage.Escape();
        Assert.Contains("祭坛", stage.Texts());
        stage.Press(Find("PackageName").Node);
        // The altar is still on its way here, and a press during the flight must not open another
        // entry.
        Assert.Equal(0, Find("PackageName").opened);
        stage.Run(2);
        // The altar takes the mailbox's place at -430 and pushes it 130 further, to -560. The
        // mount isn't open at level 2 and keeps no gap.
        Assert.Equal((-430, -560, null, 1), (X("AltarName"), X("PetName"), X("MountName"), arrivals));
        stage.Press("祭坛");
        Assert.Equal(1, Find("AltarName").opened);
    }

    [Fact]
    public void FeaturesThatOpenTogetherArePresentedInTurnAlsoAfterAnInterruption()
    {
        Client.Me.Level.SetLevel(3); // the altar, and skills, which have no entry
        stage.Run(0.5f);
        UI.Dialog.ClearUI();
        // Clearing the screen breaks the first presentation off after half a second, and the
        // camera must not be left deaf to touches by that.
        Assert.True(MainUICamera.instance.IsTouchEnabled);
        UI.Dialog.BackToMainMenu();
        stage.Run(5);
        // Two in all, the altar and the skills: the presentation that was broken off is neither
        // lost nor counted twice.
        Assert.Equal((2, -430, true), (arrivals, X("AltarName"), MainUICamera.instance.IsTouchEnabled));
        Assert.Contains(Client.FuncMgr.GetNextUnlockFunc()!.Description, stage.Texts());
        stage.Press("Soon");
        Assert.Equal(UIType.Dialog_NextSystemFuncTip, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void AFeatureIsPresentedAfterTheGoodNewsThatOpenedIt()
    {
        VIPUpDialog.Show(2);
        MainLockFuncController.AddNewFunc(Client.FuncMgr.GetFunc("Campaign.GemSweep")!); // has no entry to wait for
        stage.Run(3);
        // Even a feature without an entry has to wait until the dialog is closed.
        Assert.Equal((0, UIType.Dialog_VipUp), (arrivals, UI.Dialog.CurrentDialog));
        stage.Escape();
        stage.Run(3);
        Assert.Equal(1, arrivals);
    }

    [Fact]
    public void TheStripBelowTheMapFollowsTheClockAndTheSignal()
    {
        var strip = Part<ShowSystemInfo>();
        try
        {
            SDKManager.Device = new Pocket("Wifi");
            stage.Run(4);
            Assert.Matches(@"^\d\d:\d\d$", strip.txtTime.Text);
            Assert.Equal(0.3f, strip.sldPower.Value);
            // The device reports level 2, so the first two of the four bars are white.
            Assert.Equal([true, true, false, false], strip.sprWifi.Select(static bar => bar.Color == Color.White));
            SDKManager.Device = new Pocket("4G");
            stage.Run(4);
            Assert.Equal((false, "4G"), (strip.goWifi.Active, strip.txtNetwork.Text));
        }
        finally
        {
            // The device is static, so it is put back even when an assertion fails; otherwise
            // later tests would run with the pocket device.
            SDKManager.Device = new DesktopDevice();
        }
    }

    [Fact]
    public void FoldedEntriesCantBePressedAndTheirDotShowsOnTheLantern()
    {
        var dot = Part<TopRightButton>().redPoint.sprRedPoint!.Node;
        Find("PackageName").news.ChangeNotify(true);
        // While the bag itself is in sight, its news shows there and the lantern stays without a
        // dot.
        Assert.False(dot.Active);
        stage.Press("Lantern");
        Assert.True(dot.Active);
        stage.Press(Find("PackageName").Node); // it lies on the lantern now
        stage.Press(Find("PackageName").Node);
        // Two presses opened the bag only once, since the first one went to the lantern and merely
        // unfolded the entries. Once they are out, the lantern's dot goes.
        Assert.Equal((1, -300, false), (Find("PackageName").opened, X("PackageName"), dot.Active));
    }

    [Fact]
    public void TheRarerEntriesAtTheTopComeBackAsThePlayerLeftThem()
    {
        var rare = Find("AlchemyName");
        rare.news.ChangeNotify(true);
        stage.Press("Fold");
        Assert.True(Part<TopMidButton>().redPoint.sprRedPoint!.Node.Active);
        stage.Press(rare.Node); // it lies behind the arrow now
        stage.Press(rare.Node);
        // As with the lantern, the first press only brings the row back and the second opens the
        // entry.
        Assert.Equal((1, false), (rare.opened, Part<TopMidButton>().redPoint.sprRedPoint!.Node.Active));

        stage.Press("Fold");
        UI.Dialog.ClearUI();
        UI.Dialog.BackToMainMenu();
        stage.Run(0.1f);
        // The drawer is still folded, so there is nothing to point at yet. The question itself
        // brings the drawer out, and a second later the same call gives the node.
        Assert.Null(Signpost.Find("AlchemyName")); // the guide wants to point at it
        stage.Run(1);
        Assert.Same(Find("AlchemyName").Node, Signpost.Find("AlchemyName"));
        // The drawer is out for the guide alone, so the player's own choice to keep it folded
        // stands, and it folds again once nobody has asked for a while.
        Assert.False(TopMidButton.StaysOut);
        stage.Run(6);
        Assert.False(Part<TopMidButton>().value);
    }

    [Fact]
    public void ARareEntryForWhichTheGuideLooksStaysLongEnoughToBePointedAtEachTime()
    {
        // The guide asks every 0.1 seconds; a stay shorter than 2.5 seconds would be too short to
        // point at anything.
        const float glance = 0.1f, enough = 2.5f;
        Part<TopMidButton>().Put(isOut: false);
        var stays = new List<float> { 0 };
        // Each null starts a new stay at zero, and each node found adds a glance to the current
        // one. Two nulls, thirty finds and a null give 0, 0, 3, 0, of which only the 3 is left
        // once the zeros are removed.
        for (float time = 0; time < 16; time += glance, stage.Run(glance))
            if (Signpost.Find("AlchemyName") is null) stays.Add(0);
            else stays[^1] += glance;
        stays.RemoveAll(static stay => stay == 0);
        Assert.InRange(stays.Count, 2, 5);
        // The last stay is left out because the end of the sixteen seconds may have cut it short.
        Assert.All(stays.SkipLast(1), static stay => Assert.InRange(stay, enough, 2 * enough));
    }

    [Fact]
    public void ShortMessagesAppearBelowTheUnfoldedEntries()
    {
        TextTip.Show("甲");
        var strip = UI.Tip.Node.GetBelow<BelowEntries>()!.Node.Rect!;
        stage.Run(0.1f);
        var (isOut, height) = (TopMidButton.StaysOut, strip.AnchoredPosition.Y);
        stage.Press("Fold");
        stage.Run(0.1f);
        // Works from either state: if the drawer was out, the press folds it and the strip gains
        // 90, otherwise the strip loses 90.
        Assert.Equal((!isOut, height + (isOut ? 90 : -90)), (TopMidButton.StaysOut, strip.AnchoredPosition.Y));
    }

    [Fact]
    public void OffersCloseUpWhenOneEnds()
    {
        float? second = X("MallName");
        Find("MallName").isOver = true;
        // The flag is a plain field that tells nobody of its change, so the bar has to notice by
        // itself within this time.
        stage.Run(1.1f);
        Assert.Equal((null, second), (X("MallName"), X("SignInName")));
    }

    /// <summary>
    /// The pointer rests for the first number of seconds before the offer arrives, and the press
    /// follows after the second. A pointer that has just come keeps its goal in place for at least
    /// half a second; after two seconds of rest the row moves, and the press opens neither.
    /// </summary>
    [Theory, InlineData(0, 0, 1), InlineData(0, 0.5f, 1), InlineData(2, 0.1f, 0)]
    public void AnOfferThatArrivesDoesntPushAnotherUnderThePointer(float secondsBefore, float secondsToPress, int opened)
    {
        var (input, late, goal) = (World.Current.Get<Input>(), Find("MallName"), Find("SignInName"));
        // Hidden first, so that the goal moves up into the place which the late offer will claim
        // when it returns.
        late.isOver = true;
        stage.Run(1.1f);
        float? place = X("SignInName");
        input.FeedPointer(goal.Node.Rect!.OnScreen.Center);
        stage.Run(secondsBefore);
        late.isOver = false;
        World.Current.Post(static () => Client.EventMgr.SendEvent(EventEnum.System_ActivityInited, []));
        stage.Run(secondsToPress);
        input.Feed(PointerButton.Left, true);
        // Running for no time lets the press be taken in before the release follows, so the two
        // don't fall together.
        stage.Run(0);
        input.Feed(PointerButton.Left, false);
        stage.Run(0);
        Assert.Equal((opened, 0), (goal.opened, late.opened));
        stage.Run(2.1f);
        // In all three cases the late offer has its old place in the end; the row is only held
        // back for a while.
        Assert.Equal(place, X("MallName"));
    }

    [Fact]
    public void AmountsPulseWhenTheyChangeButNotWhenTheyComeBack()
    {
        var bar = Part<TopBoard>();
        Client.Me.Gold.SetAmount(1234567);
        Client.Me.Stamina.SetValue(999, 0);
        stage.Run(0.1f);
        // The gems didn't change, so their label must keep still: a pulse belongs to one amount,
        // not to the whole bar.
        Assert.Equal(("1,234,567", true, false), (bar.labGold.label.Text, bar.labGold.pulse.IsPlaying, bar.labGem.pulse.IsPlaying));
        Assert.Equal($"{UIData.StrColorGreen}999{UIData.StrColorEnd}/{Client.Me.Stamina.MaxValue}", bar.labStamina.label.Text);
        ConquestRuleDialog.Show();
        Client.Me.Gold.SetAmount(5);
        UI.Dialog.CloseUI();
        // The gold changed while a dialog lay over the bar. On the return the label shows the new
        // amount at once, but without a pulse.
        Assert.Equal(("5", false), (bar.labGold.label.Text, bar.labGold.pulse.IsPlaying));

        // A hundred looks at unchanged amounts must allocate nothing, so texts may be formed only
        // when an amount differs from the one shown.
        Assert.Equal(0, Allocations.Of(() => { for (int frame = 0; frame < 100; frame++) bar.UpdateInfo(); })); // it looks in every frame
    }

    [Fact]
    public void EscapeFoldsTheRarerEntriesAwayOnceNothingLiesOverThem()
    {
        var drawer = Part<TopMidButton>();
        if (!drawer.value) stage.Press("Fold");
        ConquestRuleDialog.Show();
        // The first Escape only closes the dialog and leaves the drawer out; the second finds the
        // screen bare and folds it.
        foreach (bool isOut in (bool[])[true, false])
        {
            stage.Run(0.5f);
            stage.Escape();
            Assert.Equal((isOut, isOut), (drawer.value, TopMidButton.StaysOut));
            Assert.DoesNotContain("是否确认退出游戏？", stage.Texts());
        }
    }

    [Fact]
    public void OnlyTheBareScreenAsksWhetherToQuit()
    {
        const string question = "是否确认退出游戏？";
        UI.EventMgr.ActivityInited = true; // the greetings have come
        // Folded by choice and then brought out by value alone, so the drawer is out while
        // StaysOut is false. Escape must then go on to the question instead of being spent on
        // folding.
        Part<TopMidButton>().Put(isOut: false);
        Part<TopMidButton>().value = true; // the guide brings it out whenever it looks for an entry there
        ConquestRuleDialog.Show();
        stage.Run(0.5f);
        stage.Escape();
        Assert.DoesNotContain(question, stage.Texts());
        // Both ways of asking are used before each check, and one press on the button must leave
        // no question behind. The second round shows that it can be asked again.
        for (int time = 0; time < 2; time++)
        {
            stage.Escape();
            MainUI.instance!.ShowQuit();
            Assert.Contains(question, stage.Texts());
            stage.Press("取消");
            Assert.DoesNotContain(question, stage.Texts());
        }
    }

    [Theory]
    [InlineData(0), InlineData(1), InlineData(6)] // frames for which the button is held down
    public void APressIsHeardInEveryFrameAfterTheBackKeyHasClosedADialog(int held)
    {
        var (hand, bag, heard) = (new QuickHand(stage.Run), Find("PackageName"), new List<bool>());
        // Each round leaves one frame more between the release of Escape and the press, from 0 to
        // 19, so a single deaf frame would show up.
        for (int frames = 0; frames < 20; frames++)
        {
            ConquestRuleDialog.Show();
            stage.Run(0.6f);
            int before = bag.opened;
            hand.Do(new Stroke(Key.Escape, true));
            hand.Play(1);
            hand.Do(new Stroke(Key.Escape, false));
            hand.Play(frames);
            hand.Do(new Touch(bag.Node.Rect!.OnScreen.Center, PointerButton.Left, true));
            hand.Play(held);
            hand.Do(new Touch(bag.Node.Rect!.OnScreen.Center, PointerButton.Left, false));
            hand.Play(4);
            // The count must rise by exactly one, and the Escape must have left neither a dialog
            // nor the question whether to quit. Results are gathered first, so a failure shows
            // which gaps lost the press.
            heard.Add(bag.opened == before + 1 && MainUI.IsBare && !NoticeTip.IsAsking);
        }
        Assert.All(heard, Assert.True);
    }

    [Fact]
    public void APressOnALoadingScreenOpensNothingBehindIt()
    {
        var (hand, bag) = (new QuickHand(stage.Run), Find("PackageName"));
        void Press() => hand.Click(bag.Node.Rect!.OnScreen.Center);
        LoadingBar.Show("", Press); // in its last frame, when the player sees it still
        LoadingBar.IsLoaded = true;
        hand.Play(90);
        Assert.Equal((false, 0), (LoadingBar.IsShowing, bag.opened));
        // The same press again, now with the screen free: it proves that the spot does hit the
        // bag, without which the zero above would mean nothing.
        Press();
        hand.Play(5);
        Assert.Equal(1, bag.opened);
    }

    /// <summary>
    /// The mark shows from 1800 seconds before the start until the end, 600 seconds after it. At
    /// -590 the event has ten seconds left; at -600 it ends at this very moment and is no longer
    /// marked.
    /// </summary>
    [Theory]
    [InlineData(1801, false), InlineData(1790, true), InlineData(-590, true), InlineData(-600, false)]
    public void AnEventIsMarkedFromHalfAnHourBeforeUntilItsEnd(int secondsToGo, bool isShown)
    {
        Client.System.DeviceClock = new TestClock();
        long start = Client.System.NowTimeStamp + secondsToGo;
        Assert.Equal(isShown, new Marker { times = (start, start + 600) }.IsShow);
    }

    [Fact]
    public void EveryEntryOfTheGameHasItsPlace()
    {
        // Brings the real kinds back early, before the menu is opened again. The second call at
        // the end of the test only writes the same table once more.
        entries.Dispose();
        UI.Dialog.BackToMainMenu();
        stage.Run();
        Assert.All(MainEntry.Kinds.Keys, static name => Assert.True(UI.Dialog.Node.Find(name) is not null,
            $"No layout has a place for {name}: add it to the entries of a row in content/ui/Dialog/MainMenu/MainMidTopBoard.tree"));
    }

    [Fact]
    public void TabsFollowTheMenuThatIsOpen()
    {
        MainButton Tab(UIType type) => new Node("Tab").Add<MainButton>(tab => (tab.type, tab.goDisactive) = (type, [new("Dim")]));
        var (home, questions) = (Tab(UIType.Dialog_MainMenu_Main), Tab(UIType.Menu_UserQuestion));
        stage.Run();
        questions.OnClick(new());
        // The click moves the selection at once, before any menu has opened.
        Assert.Equal((false, true), (home.isSelected, questions.isSelected));
        stage.Run(1); // no menu has opened
        // A second later the selection has gone back to the menu that is really open: the selected
        // tab hides its dim node and is drawn at 1.2 times its size.
        Assert.Equal((false, true), (home.goDisactive[0].Active, questions.goDisactive[0].Active));
        Assert.Equal(1.2f, home.Node.Scale.X, 0.01f);
    }

    [Fact]
    public void TheTeamsFiguresAreMadeOnceAndEmptyPlacesAreMarked()
    {
        // Two places but only one hero, so the second place stays empty and its ray has to mark
        // it.
        var team = new Node("Team").Add<MainTeam>(made => (made.CharacterPos, made.Rays) = ([new(), new()], [new(), new()]));
        Client.Campaign.Team.Heros.Clear();
        Client.Campaign.Team.Heros.Add(Client.Me.GetMyHeros()[0]);
        team.ShowCharacters();
        var figure = team.CharacterPos[0].Children.Single();
        team.HidCharacters();
        team.ShowCharacters();
        // Hiding must keep the figure, and showing again must neither make another nor leave two
        // in the place.
        Assert.Same(figure, team.CharacterPos[0].Children.Single());
        Assert.Equal((true, false, true), (figure.Active, team.Rays[0].Active, team.Rays[1].Active));
    }

    sealed class Marker : EventMarker
    {
        /// <summary>
        /// Set by the test as start and end, in the same unit as the server's NowTimeStamp.
        /// </summary>
        public (long, long) times;
        protected override (long Start, long End)? Times => times;
        protected override string Note => "";
        public override SystemFunc? GetSystemFunc() => null;
        public override void Show() { }
    }

    /// <summary>A device on the way, two bars from the next mast.</summary>
    sealed class Pocket(string network) : IDevice
    {
        /// <summary>
        /// Functions that aren't listed give null.
        /// </summary>
        public object? Call(DeviceFunction function, params object?[] arguments) => function switch
        {
            DeviceFunction.GetBatteryPower => 0.3f,
            DeviceFunction.GetNetworkName => network,
            DeviceFunction.GetWifiLevel => 2,
            _ => null,
        };
    }
}
