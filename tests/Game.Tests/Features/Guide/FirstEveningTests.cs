/*
 * Plays the game from a new account onwards, with a novice who does what the guide's finger points
 * at. FollowUntil goes on until its condition holds and shows each step to an optional callback,
 * which returns true when it has acted itself and false to leave the step to the novice. The tests
 * use this to draw pictures, cause mishaps, lose a fight or move the mark. Others press keys
 * without following the finger, and count their presses so that a dead end fails instead of
 * running forever. The last one checks that the test account sees no guidance.
 */
using System.Numerics;
using Engine.Tests;
using Game.Tests.Battle;
using OrvPlugin.Focus;
using OrvPlugin.Pack;

namespace Game.Tests.Features.Guide;

/// <summary>The whole game as a new player meets it, with the opening and the guide.</summary>
[Long]
public sealed class FirstEveningTests(Xunit.Abstractions.ITestOutputHelper output)
{
    /// <summary>
    /// The first three happen at a step of the guide, the last when a request is sent, so the test
    /// causes it in a listener and not in the callback.
    /// </summary>
    public enum Mishap { GameClosed, EscapePressed, PressedElsewhere, RequestFailed }

    /// <summary>./test --draw keeps a picture of each step.</summary>
    [Fact]
    public void FollowingTheFingerLeadsFromRegisteringToLevelTen() => Novice.Play(novice =>
    {
        // Steps can come up again; the set lets each be drawn only once and numbers the pictures
        // in order of first appearance.
        var seen = new HashSet<string>();
        novice.FollowUntil(static () => Client.Me.Level >= 10, step =>
        {
            if (seen.Add(step)) novice.Game.DrawOnce($"evening-{seen.Count:000}-{step.Replace(' ', '-')}");
            return false;
        });
        Assert.Empty(novice.Game.Mistakes);
        Assert.DoesNotContain("6-3 TaskPanel-TaskGo", seen); // from one level to the next, the way doesn't lead through the city
        Assert.Equal(8001, Client.Me.Role!.ID);
        // Somebody besides the lead must have gained experience, and the lead must wear something,
        // so the guide has really led through both lessons.
        Assert.Contains(Client.Me.GetMyHeros(), static hero => hero.Data.ID != 8001 && hero.Level.Exp > 0);
        Assert.Contains(Client.Me.GetMyHero(8001)!.Equips, static piece => piece is not null);
        // Gathers the lessons of tasks numbered below 10 as "task words"; a task without a number
        // counts as 10 and is left out. Split at the first space, each one whose task came up must
        // have been heard exactly once.
        Assert.All(Novice.Lines("""
            for task, lesson in pairs(Lessons) do
              local isEarly = (tonumber(task:match("%d+")) or 10) < 10
              for _, words in pairs(isEarly and lesson or {}) do lines[#lines + 1] = task .. " " .. words end
            end
            """).Select(static line => line.Split(' ', 2)).Where(HasTaught), lesson => Assert.Single(novice.Heard, lesson[1]));
        // Features that open below level 9 are surely reached by level 10, and each must have been
        // announced once.
        Assert.All(Novice.Lines("""
            for _, row in ipairs(NewFeatures) do
              if GameClient.Client.FuncMgr:GetFunc(row[1]).TargetPlayerLevel < 9 then lines[#lines + 1] = row[3] end
            end
            """), line => Assert.Single(novice.Heard, line));

        // Whoever was beaten has dressed on their way back into the fight, and finds that task done.
        bool HasTaught(string[] lesson) => novice.Steps.Exists(step => step.StartsWith($"{lesson[0]} ", StringComparison.Ordinal));
    });

    [Theory]
    [InlineData(Mishap.GameClosed)]
    [InlineData(Mishap.EscapePressed)]
    [InlineData(Mishap.PressedElsewhere)]
    [InlineData(Mishap.RequestFailed)]
    public void AMishapAtEveryStepLeavesAWayOn(Mishap mishap) => Novice.Play(novice =>
    {
        // Remembers where a mishap has already happened, so that the second try goes through and
        // the way on can be found.
        var had = new HashSet<string>();
        if (mishap == Mishap.RequestFailed)
        {
            Mistakes.Expect("Lost");
            // The listener is added only once the client is ready, and before the novice takes the
            // first step.
            novice.Game.Until(static () => Client.IsInited);
            Client.EventMgr.AddSysListener((PackSent sent) =>
            {
                // Spoils a request the first time it is sent during a task. The same request sent
                // again during that task is left as it is.
                if (had.Add($"{Novice.Task} {sent.Pack.M}.{sent.Pack.A}")) sent.Pack.A = "Lost";
            });
        }
        novice.FollowUntil(static () => !Client.Script.IsLeading, step =>
        {
            // Failed requests are caused by the listener above, so here the novice just follows.
            // For the other mishaps a step met before is followed normally.
            if (mishap == Mishap.RequestFailed || !had.Add(step)) return false;
            if (mishap == Mishap.GameClosed) novice.StartAgain();
            else if (mishap == Mishap.EscapePressed) novice.Game.Press(Key.Escape);
            else novice.Game.ClickAt(Window.Size * new Vector2(0.6f, 0.45f));
            return true;
        });
        output.WriteLine($"{had.Count}: {string.Join(", ", had)}");
        // However often a step was broken off and repeated, the player ends with two heroes, none
        // missing and none given twice.
        Assert.Equal(2, Client.Me.MyHerosCount);
    });

    [Fact]
    public void WhoIsBeatenIsLedToThePotionsBeforeTheyGoBack() => Novice.Play(novice =>
    {
        // Set once the fight is lost, so that the party falls only in the first try at battle-1003
        // and can win the next one.
        bool isBeaten = false;
        novice.FollowUntil(() => isBeaten && Client.Me.GetMyHeros().TrueForAll(static hero => hero.Level >= 3), step =>
        {
            if (isBeaten || !step.EndsWith("battle-1003", StringComparison.Ordinal)) return false;
            isBeaten = true;
            // Goes through a copy, so that the loop holds even if a death changes the party.
            foreach (var hero in Game.Hero.Party.ToList()) PlayedLevel.Kill(hero);
            return true;
        });
        Assert.Contains(novice.Heard, static line => line.StartsWith("打不过不丢人", StringComparison.Ordinal));
        // Being led to the potions must not be a dead end: the tasks have to go on to 6-1.
        novice.FollowUntil(static () => Novice.Task == "6-1");
    });

    [Fact]
    public void TheOpeningIsSkippedForGoodAndTheOtherLeadIsNamedByHand() => Novice.Play(novice =>
    {
        // After skipping and starting again the choice of the lead must come up by itself, since
        // the opening isn't skipped a second time.
        SkipTheOpening(novice.Game);
        novice.Game.Run(0.5f);
        novice.StartAgain();
        var game = novice.Game;
        game.ClickOn("Woman");
        // The other lead is still above the ground here, and choosing the first again at this
        // moment catches the change halfway.
        game.Until(static () => ChooseHeroCamera.instance!.posHero.Position.Y > 1);
        ChooseHeroBoard.instance!.ShowNanzhu();
        // Looks six times, 0.1 apart, because a fall back would show only for a moment.
        for (int moments = 0; moments < 6; moments++, game.Run(0.1f))
            Assert.True(ChooseHeroCamera.instance!.posHero.Position.Y > 1); // who thinks again doesn't see them fall back first
        game.ClickOn("Woman");
        game.Until(static () => !ChooseHeroCamera.instance!.IsShowAnim);
        // With 8002 in front, a click on whoever stands behind brings 8001 forward, and a second
        // click 8002 again. Each waits for the animation to end before it looks.
        foreach (string called in new[] { "8001", "8002" })
        {
            game.ClickAt(UIFollowTarget.OnScreen(ChooseHeroCamera.instance!.posBackHero)!.Value + new Vector2(0, 20));
            game.Until(static () => !ChooseHeroCamera.instance!.IsShowAnim);
            Assert.Equal(called, ChooseHeroCamera.instance!.posHero.Children.Single().Name);
        }
        game.Draw("lead");
        // Only one figure may be left at the front after all the changing.
        var lead = Assert.Single(ChooseHeroCamera.instance!.posHero.Children);
        Assert.Equal("8002", lead.Name);
        var feet = UIFollowTarget.OnScreen(ChooseHeroCamera.instance.posHero)!.Value;
        // A click 150 to the left of her feet misses and she goes on standing; one just at her
        // feet makes her move. Neither may change the choice. The miss comes first, while she is
        // still at rest.
        foreach (var (place, move) in new[] { (new Vector2(-150, 20), "stand"), (new(0, 20), "idle") })
        {
            game.ClickAt(feet + place);
            game.Run(0.3f);
            Assert.Equal((move, 8002), (lead.GetBelow<Animator>()!.State, ChooseHeroBoard.instance!.CurrentHeroID));
        }
        // Her move has to end by itself before the skill is shown, or the wait for skill1 wouldn't
        // begin from rest.
        game.Until(() => lead.GetBelow<Animator>()!.State == "stand");
        ChooseHeroBoard.ShowDescription(1, true);
        game.Until(() => lead.GetBelow<Animator>()!.State == "skill1");
        ChooseHeroBoard.ShowDescription(1, false);
        // Blanks alone count as no name, a forbidden word is refused, and the third is accepted
        // and leads to the city. Its spaces are dropped, as the nickname checked below shows.
        foreach (var (name, answer) in new[] { ("  ", "请输入昵称!"), ("管理员", "您输入的昵称中包含敏感字符，请检查"), (" 提 灯人", "主城") })
        {
            ChooseHeroBoard.instance!.InputField.Text = name;
            game.Click("上路");
            game.Read(answer);
        }
        game.Until(static () => Signpost.Target is { Name: "TaskGo" });
        game.Draw("first-finger");
        Assert.Equal(("提灯人", 8002, 8002), (Client.Me.Nickname, Client.Me.Role!.ID, Client.Me.AvatarID));

        // In a window of another shape the finger is still on the panel.
        foreach (var size in new Vector2[] { new(2400, 1080), new(1024, 768) })
        {
            World.Current.Get<UiSystem>().WindowSize = size;
            game.Run(1);
            Assert.True(Signpost.Target!.Rect!.OnScreen.Contains(StoryGuideDialog.Ins!.traFinger.OnScreen.Center));
        }
    });

    /// <summary>
    /// Played once with a keyboard and once with a pad, both without a pointer.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void TheFirstEveningIsPlayedWithArrowsAndEnterAlone(bool onAPad) => Novice.Play(novice =>
    {
        novice.HasOnlyKeys = true;
        novice.Game.HasPad = onAPad;
        novice.FollowUntil(static () => Client.Me.Level >= 5);
        output.WriteLine(string.Join('\n', novice.Ways));
        Assert.Empty(novice.Game.Mistakes);
        Assert.Contains(novice.Heard, static line => line.Contains("按住方向键", StringComparison.Ordinal));
        // On average at most one arrow press is needed before Enter.
        Assert.InRange(novice.Ways.Average(static way => way.Arrows), 0, 1); // the mark waits where the finger points
    });

    [Fact]
    public void WhoPressesOnWhenATalkBeginsSkipsNothingOfTheOpening() => Novice.Play(static novice =>
    {
        novice.HasOnlyKeys = true;
        var game = novice.Game;
        // At each of these two speakers somebody is still pressing keys from the moment before.
        // Three arrows and three Enters in turn could both reach the skip button and confirm it,
        // so the mode must still be Tutorial afterwards.
        foreach (int speaker in new[] { 8003, 9071 })
        {
            novice.FollowUntil(() => UI.Help.GetBaseUI<StoryDialog>(UIType.Help_Story)?.param.HeroID == speaker);
            for (int presses = 0; presses < 6; presses++) game.Press(presses % 2 == 0 ? Key.Right : Key.Enter);
            game.Run(2);
            Assert.Equal(GameMode.Tutorial, Client.Game.Mode);
            // The presses may have opened the question whether to skip; Escape declines it so that
            // the story can go on.
            if (NoticeTip.IsAsking) game.Press(Key.Escape);
        }
        // Reaching a later speaker shows that the opening continued.
        novice.FollowUntil(static () => UI.Help.GetBaseUI<StoryDialog>(UIType.Help_Story)?.param.HeroID == 8030);
    });

    [Fact]
    public void WithARemoteControlEnterAloneLeadsIntoTheFirstBattle() => Novice.Play(novice =>
    {
        SkipTheOpening(novice.Game);
        // This test doesn't set HasOnlyKeys, so it turns the focus on itself.
        FocusManager.Ins.Enable = true;
        for (int presses = 0; Client.Game.Mode != GameMode.Campaign; presses++)
        {
            Assert.True(presses < 40, $"Enter leads nowhere at task {Novice.Task} on {FocusManager.Ins.CurrentFocusItem}");
            // Waits for the next step or for the battle, then a little longer, so that Enter meets
            // a screen that has settled.
            novice.AwaitStep(static () => Client.Game.Mode == GameMode.Campaign);
            novice.Game.Run(0.6f);
            novice.Game.Press(Key.Enter);
        }
    });

    /// <summary>
    /// Tried with quick and with slow presses, since a press may come before or after a screen has
    /// finished opening.
    /// </summary>
    [Theory, InlineData(0.4f), InlineData(2)]
    public void WhoeverPressesNothingButEnterIsLedThroughTheFightsAndLessonsOfTheFirstChapter(float rhythm) => Novice.Play(novice =>
    {
        novice.HasOnlyKeys = true;
        // Both must hold to end it: the task is 7-3 and nothing covers the main screen. No step is
        // awaited, so Enter also falls into fights and animations.
        for (int presses = 0; Novice.Task != "7-3" || !MainUI.IsBare; presses++)
        {
            Assert.True(presses < 900, $"Enter leads nowhere at task {Novice.Task} on {FocusManager.Ins.CurrentFocusItem}");
            novice.Game.Press(Key.Enter);
            novice.Game.Run(rhythm);
        }
    });

    [Fact]
    public void WhoeverMovesTheMarkFindsItThereWhateverTheFingerIsOn() => Novice.Play(novice =>
    {
        novice.HasOnlyKeys = true;
        var had = new HashSet<string>();
        var moved = new List<string>();
        novice.FollowUntil(static () => Client.Me.Level >= 5, step =>
        {
            // The order counts: a step without a target isn't used up, while one where no arrow
            // leads anywhere isn't tried again.
            if (Signpost.Target is null || !had.Add(step) || MoveAway(novice.Game) is not { } chosen) return false;
            novice.Game.Run(3);
            // If the chosen item has gone the mark had to move, and having no focus isn't counted
            // either. Only a mark taken from an item still active is an error.
            if (chosen.IsActive && FocusManager.Ins.CurrentFocusItem is { } now && now != chosen)
                moved.Add($"{step}: from {chosen} to {now}");
            return true;
        });
        output.WriteLine(string.Join(", ", had));
        Assert.Empty(moved);
    });

    /// <summary>Gives what an arrow leads to from where the finger is, if one leads anywhere.</summary>
    static FocusItem? MoveAway(PlayedGame game)
    {
        var left = FocusManager.Ins.CurrentFocusItem;
        // An arrow that leads nowhere leaves the focus where it was, so the next can be tried from
        // the same place. It stops at the first that reaches another item.
        foreach (var arrow in (Key[])[Key.Right, Key.Left, Key.Down, Key.Up])
        {
            game.Press(arrow);
            if (FocusManager.Ins.CurrentFocusItem is { } chosen && chosen != left) return chosen;
        }
        return null;
    }

    [Fact]
    public void TheTestAccountMeetsNoneOfIt()
    {
        using var guidance = new Guidance();
        PlayedGame.Play(Account.Tester, static game =>
        {
            game.Read("主城");
            // Gives a guide that starts late the time to show itself.
            game.Run(8);
            // The script isn't switched off for this account, and still no help is open.
            Assert.Equal((false, UIType.None, 8001), (Client.Ins.IgnoreScript, UI.Help.CurrentHelp, Client.Me.Role!.ID));
            // The script's names must exist in the game: each row's feature, and where its second
            // entry ends in "Name", the place the finger would point to.
            Assert.All(Novice.Lines("for _, row in ipairs(NewFeatures) do lines[#lines + 1] = row[1] .. ' ' .. row[2] end"), static row =>
            {
                Assert.NotNull(Client.FuncMgr.GetFunc(row.Split(' ')[0]));
                if (row.EndsWith("Name", StringComparison.Ordinal)) Assert.NotNull(Signpost.Find(row.Split(' ')[1]));
            });
        });
    }

    /// <summary>
    /// Ends at the choice of the lead, where the button to set out is shown.
    /// </summary>
    static void SkipTheOpening(PlayedGame game)
    {
        game.Until(static () => UI.Help.CurrentHelp == UIType.Help_Story); // before, one button gives way to another
        game.ClickOn("TutorialSkipTip/SmallButton");
        game.Click("跳过");
        game.Read("上路");
    }
}
