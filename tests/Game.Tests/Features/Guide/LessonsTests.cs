/*
 * Plays the story by pressing what the guide's finger, Signpost.Target, points at, and checks
 * where it leads, when it stays away and how many battles it asks for. A Novice follows the finger
 * with FollowUntil up to a wanted state; StoryShortcuts then changes the task, level or bag, and
 * Settle lets the game catch up before the next look. The callbacks given to FollowUntil see the
 * name of a step, which is the task, a space and the control, and return true where they have
 * acted themselves. Two further tests run Lua over the tables of lessons and ways instead of
 * playing.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features.Guide;

/// <summary>All tasks of Lessons.lua, as different players come to them.</summary>
[Long]
public sealed class LessonsTests(Xunit.Abstractions.ITestOutputHelper output)
{
    /// <summary>
    /// The potion is an item ID for Give. MostScreens caps the presses of Escape before a leap, so
    /// that a screen which won't close ends the loop instead of holding up the test.
    /// </summary>
    const int StaminaPotion = 30500, MostScreens = 8;

    /// <summary>Whoever has sold or used up what a task needs doesn't mind to fight so often for it.</summary>
    const int MostWins = 10;

    /// <summary>
    /// Divides the story for the long test below: a Plain player skips the lessons before it, and
    /// whoever leaps beyond it gets trained heroes. Both comparisons are strict, so 10-1 itself is
    /// played by everybody, and without that training.
    /// </summary>
    const string EndOfFirstEvening = "10-1";

    /// <summary>
    /// What a player is short of when a lesson begins; Prepare turns it into bag, gold and stamina.
    /// LacksStars has used up as much as HasUsedEverything, but is also slow and leaps ahead with 2
    /// stars instead of all.
    /// </summary>
    public enum Player { Plain, HasUsedEverything, HasNoGold, IsTired, LacksStars }

    /// <summary>
    /// For each lesson the player is brought to its task if they are still before it, loses what
    /// their kind lacks, gets the task anew and then follows the finger until a later task is
    /// current. All lessons share one game, so what is won or spent in one is carried into the
    /// next.
    /// </summary>
    [Theory]
    [InlineData(Player.Plain)]
    [InlineData(Player.HasUsedEverything)]
    [InlineData(Player.HasNoGold)]
    [InlineData(Player.IsTired)]
    [InlineData(Player.LacksStars)] // and can sweep no level for what they have used up
    public void TheFingerLeadsThroughEachLesson(Player player) => Novice.Play(novice =>
    {
        // Kept across the lessons, so the gold is taken at the anvil once in a run; later steps on
        // a material are pressed as usual.
        bool hasSeenAnvil = false;
        int wins = 0; // of one lesson
        novice.WinsAtOnce = true;
        novice.IsSlow = player == Player.LacksStars;
        novice.FollowUntil(static () => Client.Me.MyHerosCount > 0);
        Client.EventMgr.AddListener(EventEnum.Game_Campaign_Win, (_, _) => wins++);
        var story = Client.MainTask.GetAllTaskData().ConvertAll(static task => task.ID);
        // Intersect keeps the order of its first sequence, the story. That matters, as pairs in
        // Lua promises no order, and the loop can leap forward only if the lessons come in turn.
        // Keys that are no task ID drop out here.
        foreach (string lesson in story.Intersect(Novice.Lines("for task in pairs(Lessons) do lines[#lines + 1] = task end")))
        {
            // The count of steps so far marks where this lesson begins in the shared list; the
            // output below skips that many.
            int place = story.IndexOf(lesson), steps = novice.Steps.Count;
            if (player == Player.Plain && place < story.IndexOf(EndOfFirstEvening)) continue; // FirstEveningTests follow those
            // One lesson may already end at the next. If the current task is at place 12 and the
            // lesson too, there is no leap; at place 11 there is one.
            if (story.IndexOf(Novice.Task) < place)
            {
                for (int screens = 0; !MainUI.IsBare && screens < MostScreens; screens++) novice.Game.Press(Key.Escape);
                StoryShortcuts.LeapTo(lesson, novice.IsSlow ? 2 : CampaignInfo.AllStars);
                novice.Settle();
                if (place > story.IndexOf(EndOfFirstEvening)) novice.TrainHeroes();
            }
            Prepare(player, novice);
            // Set back after the leap and the preparation, so that nothing won on the way there is
            // held against the lesson.
            wins = 0;
            StoryShortcuts.ComeTo(lesson); // anew, or what they have just done would count
            novice.Settle();
            // A later task has to be current, not just another one: an ID that the story doesn't
            // know has index -1 and doesn't end the lesson.
            novice.FollowUntil(() => story.IndexOf(Novice.Task) > place, step =>
            {
                if (player != Player.HasNoGold || !step.EndsWith("AnvilMaterial", StringComparison.Ordinal) || hasSeenAnvil) return false;
                hasSeenAnvil = true;
                TakeGold(novice); // they have a stone, but can't pay
                return true;
            });
            output.WriteLine($"{lesson}: {wins} wins, {string.Join(", ", novice.Steps.Skip(steps))}");
            // Both bounds are allowed: 10 wins pass, 11 fail.
            Assert.InRange(wins, 0, MostWins);
        }
    });

    /// <summary>
    /// Runs waitsFor and the functions of all stops with a task that has nothing but an ID and a
    /// GoalParam. The script adds no lines and nothing is asserted, so only an error raised on the
    /// way makes this fail.
    /// </summary>
    [Fact]
    public void WaysAreFoundForEveryHero()
    {
        using var guidance = new Guidance();
        using var stage = new SignedInStage(Account.Tester); // who has them all, as no test can know whom the altar sends a new player
        Novice.Lines("""
            for kind, way in pairs(Ways) do
              local task = { ID = kind, GoalParam = "1001" }
              if way.waitsFor then way.waitsFor(task) end
              for _, stop in ipairs(way) do
                if type(stop[2]) == "function" then stop[2](task) end
              end
            end
            """);
    }

    /// <summary>What stands at any other is never said, and nobody misses it.</summary>
    [Fact]
    public void EachLineOfALessonStandsAtAStopOfItsTask()
    {
        // A task's way is looked up by goal type and parameter, then by type alone, else it is
        // empty. To its stops come those of AnotherBattle and Way.OpenPlace, and the names Back,
        // Break, Go and Home, which count for every lesson. Defeat and Wait are gathered by hand,
        // as they are no tasks. A lesson's line under another name is returned as task and name,
        // so the message shows where it stands.
        using var guidance = new Guidance();
        using var stage = new SignedInStage(Account.Tester);
        Assert.Empty(Novice.Lines("""
            local stops = {}
            local function gather(lesson, ...)
              stops[lesson] = { Back = true, Break = true, Go = true, Home = true }
              for _, way in ipairs({ ... }) do
                for _, stop in ipairs(way) do stops[lesson][stop[1]] = true end
              end
            end
            for _, task in each(GameClient.Client.MainTask:GetAllTaskData()) do
              local way = Ways[task.GoalType .. " " .. task.GoalParam] or Ways[task.GoalType] or {}
              gather(task.ID, way, AnotherBattle, Way.OpenPlace)
            end
            gather("Defeat", Recovery.Way)
            gather("Wait", { { "Stamina" } }) -- what they lack
            for task, lesson in pairs(Lessons) do
              for name in pairs(lesson) do
                if not (stops[task] and stops[task][name]) then lines[#lines + 1] = task .. " " .. name end
              end
            end
            """));
    }

    /// <summary>
    /// With stamina and potions gone, the finger shows the stamina once. After that press and the
    /// return to the bare main screen it has to stay away for 20 seconds, until a single potion is
    /// enough to lead the player on into a campaign battle.
    /// </summary>
    [Fact]
    public void WhoIsTooTiredAndHasNoPotionIsToldOnceAndLeftAlone() => Novice.Play(static novice =>
    {
        var game = novice.Game;
        novice.FollowUntil(static () => Novice.Task == "1-1");
        StoryShortcuts.Tire();
        // Goes by item type and not by the one ID above, or another kind of potion could still be
        // used.
        foreach (var potion in Client.Item.GetItems(ItemType.StaminaPotion)) StoryShortcuts.Take(potion.ID, potion.NowAmount);
        novice.Settle();
        game.Until(static () => Signpost.Target is { } target && target == Signpost.Find("Chips/Stamina"));
        game.DrawOnce("too-tired");
        game.ClickAt(Signpost.Target!.Rect!.OnScreen.Center);
        game.Read("下一点恢复");
        novice.FollowUntil(static () => MainUI.IsBare);
        for (int seconds = 0; seconds < 20; seconds++, game.Run(1)) Assert.Null(Signpost.Target);
        StoryShortcuts.Give(StaminaPotion, 1);
        novice.FollowUntil(static () => Client.Game.Mode == GameMode.Campaign);
    });

    /// <summary>
    /// The bag is empty at 6-4 and one battle is lost on purpose. The finger then has to lead
    /// through a few sweeps before the story goes on to 7-4.
    /// </summary>
    [Fact]
    public void WhoIsBeatenWithNothingLeftToUseFirstWinsWhatTheyHaveWonBefore() => Novice.Play(static novice =>
    {
        bool isBeaten = false;
        novice.FollowUntil(static () => Client.Me.MyHerosCount > 0);
        StoryShortcuts.LeapTo("6-4");
        novice.Settle();
        novice.UseEverything();
        novice.FollowUntil(static () => Novice.Task == "7-4", step =>
        {
            // Only the first step into battle-1006 is lost. The assignment in the return is true
            // as well: it reports the step as dealt with and lets the battles after it be won at
            // once.
            if (isBeaten || !step.EndsWith("battle-1006", StringComparison.Ordinal)) return false;
            isBeaten = true;
            // Walks over a copy, so that the loop holds even if a death changes the party.
            foreach (var hero in Game.Hero.Party.ToList()) PlayedLevel.Kill(hero);
            return novice.WinsAtOnce = true;
        });
        // The name of the task in front keeps sweeps made during other tasks out of the count.
        Assert.InRange(novice.Steps.Count(static step => step == "6-4 Sweeps-Single"), 1, 3);
        Assert.Contains(novice.Heard, static line => line.StartsWith("包袱空了", StringComparison.Ordinal));
    });

    /// <summary>
    /// After a defeat there is no finger for ten seconds. Then the first advice on the board is
    /// pressed, and wherever that leads, the finger may show something there but not the way back.
    /// </summary>
    [Theory, InlineData("3-1"), InlineData("6-4")]
    public void WhoFollowsTheAdviceOfADefeatMayLookRoundThere(string task) => Novice.Play(novice =>
    {
        const int glances = 10; // a second each
        var game = novice.Game;
        novice.FollowUntil(static () => Client.Me.MyHerosCount > 0);
        StoryShortcuts.LeapTo(task);
        novice.Settle();
        novice.UseEverything();
        novice.FollowUntil(static () => UI.Dialog.CurrentScreen is DefeatBoard, static step =>
        {
            // The leading space stands between task and control, so this matches a step into a
            // battle of whichever level.
            if (!step.Contains(" battle-", StringComparison.Ordinal)) return false;
            foreach (var hero in Game.Hero.Party.ToList()) PlayedLevel.Kill(hero);
            return true;
        });
        for (int glance = 0; glance < glances; glance++, game.Run(1)) Assert.Null(Signpost.Target); // the advice comes first
        game.ClickAt(UI.Dialog.Node.AllBelow<DefeatGuide>().First(static advice => advice.IsWorking).Node.Rect!.OnScreen.Center);
        // Waits until the board is gone, nothing loads and some screen is open; otherwise the
        // glances below could fall into the change of screens and prove nothing.
        game.Until(static () => UI.Dialog.CurrentScreen is not DefeatBoard && UI.Load.CurrentLoad == UIType.None && !MainUI.IsBare);
        for (int glance = 0; glance < glances; glance++, game.Run(1))
            Assert.False(Signpost.Target is { } target && target == Signpost.WayBack());
    });

    /// <summary>
    /// Tries two ways to open something without the finger: a jump to an entrance by code and a
    /// click on the list of heroes. At 6-4 the player is given three times as long as at 3-1.
    /// </summary>
    [Theory, InlineData("3-1", 10), InlineData("6-4", 30)]
    public void WhoHasOpenedSomethingThemselvesMayLookRoundThere(string task, int seconds) => Novice.Play(novice =>
    {
        var game = novice.Game;
        novice.FollowUntil(static () => Client.Me.MyHerosCount > 0);
        StoryShortcuts.LeapTo(task);
        novice.Settle();
        novice.FollowUntil(static () => MainUI.IsBare);
        UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.CDKey);
        Look(static () => UI.Dialog.CurrentScreen is CDKeyInputDialog);
        game.Press(Key.Escape);
        game.Run(1);
        game.ClickOn("HeroListName");
        Look(static () => UI.Dialog.CurrentScreen is HeroListBoard);

        // No finger passes, and so does one on another control; only the way back is forbidden.
        void Look(Func<bool> isOpen)
        {
            game.Until(isOpen);
            for (int glance = 0; glance < seconds; glance++, game.Run(1))
                Assert.False(Signpost.Target is { } target && target == Signpost.WayBack(), $"{UI.Dialog.CurrentStack} after {glance} s");
        }
    });

    /// <summary>
    /// Reaches the end of a battle, won or lost, and asks for it again. During the question after
    /// 再战 and on the board before the fight, the finger mustn't point back.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoWantsToFightAgainIsNotShownOut(bool hasWon) => Novice.Play(novice =>
    {
        var game = novice.Game;
        novice.FollowUntil(static () => Client.Me.MyHerosCount > 0);
        StoryShortcuts.LeapTo("6-4");
        novice.Settle();
        novice.WinsAtOnce = hasWon;
        novice.FollowUntil(static () => UI.Dialog.CurrentScreen is DefeatBoard || IsShownHome(), step =>
        {
            if (hasWon || !step.Contains(" battle-", StringComparison.Ordinal)) return false;
            foreach (var hero in Game.Hero.Party.ToList()) PlayedLevel.Kill(hero);
            return true;
        });
        game.Click("再战");
        Ponder();
        game.Click("确定");
        // After a victory one more press lies between the question and the board before the fight.
        if (hasWon) game.Click("挑战");
        game.Until(static () => UI.Dialog.CurrentScreen is FightPrepareBoard && UI.Load.CurrentLoad == UIType.None);
        Ponder();

        // Waits for the finger and not just for the board, so that the press on 再战 comes when it
        // has already begun to lead away.
        static bool IsShownHome() => UI.Dialog.CurrentScreen is VictoryBoard && Signpost.Target is not null;
        void Ponder()
        {
            const int glances = 20; // a second each
            for (int glance = 0; glance < glances; glance++, game.Run(1))
                Assert.False(Signpost.Target is { } target && target == Signpost.WayBack());
        }
    });

    /// <summary>
    /// Wherever the finger asks to close something, the player leaves with Escape instead. For 20
    /// glances nothing may open and no errand may begin, with the pointer as well as with keys
    /// alone.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoLeavesALessonByThemselvesIsLeftAlone(bool hasOnlyKeys) => Novice.Play(novice =>
    {
        const int glances = 20;
        var left = new HashSet<string>();
        novice.WinsAtOnce = true;
        novice.FollowUntil(static () => Client.Me.MyHerosCount > 0);
        novice.HasOnlyKeys = hasOnlyKeys;
        novice.FollowUntil(static () => Novice.Task == "7-7", step =>
        {
            if (!step.EndsWith("CloseButton", StringComparison.Ordinal)) return false;
            while (!MainUI.IsBare) novice.Game.Press(Key.Escape);
            for (int glance = 0; glance < glances; glance++, novice.Settle())
                Assert.True(MainUI.IsBare && !Client.Scene.IsOnErrand, $"{step}: {UI.Dialog.CurrentStack} after {glance} glances");
            // Add is true for a name not met before and false for a known one. So each such step
            // is left alone once, and when it comes again the finger is obeyed and the story goes
            // on.
            return left.Add(step);
        });
        // At least three different steps must have been met, or the test would pass without having
        // tried much.
        Assert.True(left.Count > 2, string.Join(", ", left));
    });

    [Theory, InlineData(typeof(GetItemDialog)), InlineData(typeof(TeamUpDialog)), InlineData(typeof(RatingUpDialog))]
    public void WhatTheStoryBringsIsNoPlaceToLookRoundIn(Type dialog) => Novice.Play(novice =>
    {
        const float glance = 0.1f;
        float read = 0;
        novice.WinsAtOnce = true;
        // The story must have stopped leading, and a GetItemDialog that is just passing doesn't
        // count, as neither leaves the player on a screen they have to leave themselves.
        novice.FollowUntil(() => !Client.Script.IsLeading && UI.Dialog.CurrentScreen is not GetItemDialog { IsPassing: true }
            && UI.Dialog.CurrentScreen?.GetType() == dialog);
        // The time is taken from here, so that loading isn't counted as reading.
        novice.Game.Until(static () => UI.Load.CurrentLoad == UIType.None);
        for (; Signpost.Target is null; read += glance) novice.Game.Run(glance);
        Assert.Equal(Signpost.WayBack(), Signpost.Target);
        Assert.InRange(read, 4, 7);
    });

    /// <summary>
    /// Makes two detours: a dialog opened without the finger, from which it has to show the way
    /// back, and the wrong choice HuanShi, after which it has to be on YingShi.
    /// </summary>
    [Fact]
    public void WhoLooksRoundIsLedBackToTheirLesson() => Novice.Play(static novice =>
    {
        var game = novice.Game;
        novice.WinsAtOnce = true;
        novice.FollowUntil(static () => Novice.Task == "1-1" && MainUI.IsBare);
        DungeonsQueryDialog.Show(); // which names the chapter, too
        game.Until(static () => Signpost.Target is { } target && target == Signpost.WayBack());
        game.Press(Key.Escape);
        novice.FollowUntil(static () => Signpost.Target is { } target && target == Signpost.Find("开光一次"));
        game.ClickOn("HuanShi"); // whose call has the same words, and refuses
        game.Until(static () => Signpost.Target is { Name: "YingShi" });
    });

    [Fact]
    public void WhoeverLooksAtAnotherCareerIsLedBackToWhoCanJoin() => Novice.Play(static novice =>
    {
        var game = novice.Game;
        novice.FollowUntil(static () => Novice.Task == "3-1" && IsAtNewcomer());
        // The node of an offered hero is named by the hero's ID. It is read before the tab is
        // changed, as the finger moves on then.
        var (board, newcomer) = (FightPrepareBoard.instance!, Client.Hero[int.Parse(Signpost.Target!.Name)]!);
        var others = board.tagButtons.First(tab => tab.data!.Name != newcomer.Career!.Name);
        game.ClickAt(others.Node.Rect!.OnScreen.Center);
        novice.FollowUntil(() => board.TeamInfo.IsInTeam(newcomer.ID));

        static bool IsAtNewcomer() => Signpost.Target is { Parent.Name: "Offered" };
    });

    /// <summary>A press on a hero there only feeds them, however often the finger asked for it.</summary>
    [Fact]
    public void WhoeverFeedsHeroesIsntShownThereWhatALessonAsksForElsewhere() => Novice.Play(static novice =>
    {
        const int spiritStone = 50301;
        const float patience = 20;
        novice.FollowUntil(static () => Client.Me.MyHerosCount > 0);
        StoryShortcuts.LeapTo("7-7");
        // Takes the level from the feature itself, so the test still fits if that is changed.
        // Together with the stone this gives the finger something to show, which the last line
        // confirms: once the dialog is closed, it leads to the CharacterBoard.
        StoryShortcuts.RiseTo(Client.FuncMgr.GetFunc("HeroRating")!.TargetPlayerLevel);
        StoryShortcuts.Give(spiritStone, 1);
        novice.Settle();
        novice.FollowUntil(static () => MainUI.IsBare);
        HeroLvUpDialog.Show();
        novice.Game.Run(patience);
        Assert.Null(Signpost.Target);
        novice.Game.Press(Key.Escape);
        novice.FollowUntil(static () => UI.Dialog.CurrentScreen is CharacterBoard);
    });

    [Fact]
    public void WhoHasWonReadsTheBoardBeforeAnybodySpeaks() => Novice.Play(static novice =>
    {
        const float glance = 0.1f;
        float read = 0;
        string last = "";
        novice.WinsAtOnce = true;
        novice.FollowUntil(static () => UI.Dialog.CurrentScreen is VictoryBoard);
        for (; Signpost.Target is null; novice.Game.Run(glance))
        {
            string now = string.Join('|', UI.Dialog.Node.AllBelow<Label>(withInactive: false).Select(static label => label.Text));
            // Counts how long the words have stood still, not how long the board is open. If they
            // change for 2 s and then rest for 1.5 s, this is about 1.5.
            read = now == last ? read + glance : 0;
            last = now;
        }
        novice.Game.Run(0.7f);
        novice.Game.DrawOnce("first-victory");
        Assert.InRange(read, 1, 5);
        GuidingHand.HidesNothing("the first victory");
    });

    /// <summary>A trick that ends before that can be read doesn't count. With keys they may look at the other skills meanwhile.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoeverOnlyWatchesIsToldAtTwoTricksAndThenLeftToIt(bool hasOnlyKeys) => Novice.Play(novice =>
    {
        const float glance = 0.05f, toRead = 1, longest = 15; // the finger is away for 0.1 s at least
        novice.WinsAtOnce = true;
        novice.FollowUntil(static () => Novice.Task == "5-2"); // where they hear how to break a trick
        // Up to here battles were won at once; this one has to last, or there would be no tricks
        // to watch.
        novice.WinsAtOnce = false;
        novice.FollowUntil(static () => GameManager.ins is { gameStarted: true, GameMode: GameMode.Campaign });
        novice.HasOnlyKeys = hasOnlyKeys;
        float slow = 0;
        bool isPressed = false;
        List<List<(Node Skill, double Time)>> visits = [[]]; // of the finger: where it was, and when
        for (; GameManager.ins is { gameIsOver: false } fight; novice.Game.Run(glance))
        {
            slow += fight.SlowMotion is null ? 0 : glance;
            var skill = Signpost.Target is { Name: "Skill" } target ? target : null;
            // A glance without the finger on a skill begins a new list, so each list holds one
            // unbroken visit. Skill, skill, nothing, nothing, skill gives lists of 2, 0 and 1.
            if (skill is null) visits.Add([]);
            else visits[^1].Add((skill, World.Current.Time.RealNow));
            // Changes at each glance, as a key that is held down would count as one press.
            isPressed = hasOnlyKeys && skill is not null && !isPressed;
            World.Current.Get<Input>().Feed(Key.Right, isPressed);
        }
        Assert.InRange(slow, glance, longest);
        // Within a visit the finger stays on one skill; 0 is for the empty lists.
        Assert.All(visits, static seen => Assert.InRange(seen.DistinctBy(static at => at.Skill).Count(), 0, 1));
        // Exactly two visits should last longer than a second, but those between 0.9 and 1 s are
        // in doubt. Visits of 1.2, 0.95 and 0.4 s give the bounds 1 and 2, which 2 fits.
        Assert.InRange(2, Longer(toRead), Longer(toRead - 2 * glance)); // between two glances nobody sees when it comes and goes

        // From the first glance to the last, so a visit seen only once lasts 0 s.
        int Longer(float seconds) => visits.Count(seen => seen.Count > 0 && seen[^1].Time - seen[0].Time > seconds);
    });

    /// <summary>
    /// Takes away first and gives the potions last, or whoever has used up everything would lose
    /// these as well.
    /// </summary>
    static void Prepare(Player player, Novice novice)
    {
        if (player is Player.HasUsedEverything or Player.LacksStars) novice.UseEverything();
        else if (player == Player.HasNoGold) TakeGold(novice);
        else if (player == Player.IsTired) StoryShortcuts.Tire();
        StoryShortcuts.Give(StaminaPotion, 5); // without any they would have to wait now and then
        novice.Settle();
    }

    /// <summary>
    /// Takes the whole amount held at this moment, which leaves nothing. It is called when a lesson
    /// begins and again at the anvil, as gold may have been won in between.
    /// </summary>
    static void TakeGold(Novice novice)
    {
        StoryShortcuts.Take(Client.Me.Gold.Data.ID, Client.Me.Gold.Amount);
        novice.Settle();
    }
}
