/*
 * Checks how the guide's finger tells of newly opened features, leads into them and keeps quiet
 * when it should. Announce marks a feature as Due in the guide's script values and sends the
 * events of a battle and a finished task; the tests then let the game run and look at
 * Signpost.Target. Mark and StateOf write and read the same values, where a hint ends as Seen, or
 * as Again when it was pressed away the first time. Follow presses what the finger shows and
 * gathers what went wrong for the longest test.
 */
using Game.Tests.Battle;
using NLua;
using OrvPlugin.Focus;
using OrvPlugin.ScriptHost;

namespace Game.Tests.Features.Guide;

/// <summary>All rows of NewFeatures.lua but the switches in battles, which the first evening meets.</summary>
public sealed class NewFeaturesTests(Xunit.Abstractions.ITestOutputHelper output)
{
    /// <summary>
    /// MostSteps limits the presses for one feature and also the Escapes before it. MostLevels is a
    /// player level, for RiseTo.
    /// </summary>
    const int MostSteps = 8, MostLevels = 60;
    /// <summary>
    /// Seconds without a finger, not for the whole way: Follow starts anew after each press.
    /// </summary>
    const float LongestWait = 10;

    /// <summary>
    /// The first two belong to the feature being followed and are cleared for the next. The third
    /// is kept to the end, so that one failure doesn't hide those after it.
    /// </summary>
    readonly List<string> steps = [], entered = [], astray = [];

    /// <summary>
    /// The features of guilds are announced twice: first to a player without a guild, who must see
    /// no finger, and then in their turn after one has been founded.
    /// </summary>
    [Fact]
    public void TheFingerLeadsAllTheWayIntoEachNewFeature()
    {
        using var guidance = new Guidance();
        PlayedGame.Play(Account.Tester, game =>
        {
            game.Read("主城");
            // Tells Follow by name which feature was entered, whatever screen it opens.
            Client.EventMgr.AddSysListener((FeatureEntered one) => entered.Add(one.Feature));
            CampaignShortcuts.WinUpTo(1009); // so that strong chiefs are there
            var rows = Rows();
            var ofGuilds = rows.FindAll(static row => Client.FuncMgr.GetFunc(row)!.RequireFuncName == "Guild");
            ofGuilds.ForEach(Announce);
            game.Run(3);
            Assert.Null(Signpost.Target); // they are of no use to somebody without a guild
            // Otherwise they would still be due and could draw the finger away from the feature
            // that is followed next.
            ofGuilds.ForEach(static row => Mark(row, "Seen"));
            Client.Guild.CreateGuild("花果山", Client.Guild.DefaultIconID, "", static state => Assert.Equal(GuildOperationState.OK, state));
            var boss = Client.WorldBoss.GetCurrentField()!;
            boss.SetOpenTime(1, 0, 0);
            boss.SetCloseTime(8, 0, 0); // all week, as its entry is only there at its hours
            foreach (string feature in rows) Follow(game, feature);
        });
        Assert.Empty(astray);
    }

    /// <summary>Whom one doesn't have, one may look at; all pages on which a hero grows are locked or of no use there.</summary>
    [Fact]
    public void WhoLooksAtAStrangerIsLedBackToTheirOwnHeroes() => Novice.Play(static novice =>
    {
        var game = novice.Game;
        novice.FollowUntil(static () => Client.Me.MyHerosCount > 0);
        StoryShortcuts.LeapTo("10-1");
        StoryShortcuts.RiseTo(MostLevels);
        game.Click("确定"); // that they have risen
        // With no news left to tell, the finger has nothing else to lead to than what the test
        // announces further down.
        Rows().ForEach(static row => Mark(row, "Seen"));
        // Plenty of everything, so that a page out of reach is so because of the stranger and not
        // for want of material.
        foreach (var kind in Client.Item) kind.SetAmount(1000);
        var stranger = Client.Hero.GetAllHeros(0, true).First(static hero => hero.MyInfo is null).CreateHeroInfo();
        CharacterBoard.Show(Client.Me.GetMyHeros()[0]);
        game.Run(1);
        // Shows that the script does find stops on the board of an own hero; without this, the
        // empty list for the stranger would prove nothing.
        Assert.NotEmpty(StopsWithinReach());
        CharacterBoard.Show(stranger);
        game.Run(1);
        Assert.Equal([], StopsWithinReach());

        foreach (var kind in Client.Item) kind.SetAmount(0); // or those who could be summoned would come first in the list
        // Both are found on the board of a hero. The list is opened as the finger asks, but then a
        // stranger's board is shown, from where it has to lead back and on to the heroes in the
        // list.
        foreach (string feature in new[] { "Hero.UpgradeMeridian", "Hero.UpgradeTalent" })
        {
            while (!MainUI.IsBare) game.Press(Key.Escape);
            Announce(feature);
            AwaitHint(game, "HeroListName");
            game.ClickAt(Signpost.Target!.Rect!.OnScreen.Center);
            game.Run(1);
            CharacterBoard.Show(stranger);
            game.Until(static () => Signpost.Target is { } target && target == Signpost.WayBack());
            game.ClickAt(Signpost.Target!.Rect!.OnScreen.Center);
            game.Until(static () => Signpost.Target?.Parent is { Name: "Heroes" });
        }
    });

    [Fact]
    public void NewsWaitsUntilWhoeverArrivesHasSeenWhatTheyCameFor()
    {
        using var guidance = new Guidance();
        PlayedGame.Play(Account.Tester, static game =>
        {
            game.Read("主城");
            var gate = Client.Scene.Regions[Client.Scene.CurrentScene].Start;
            // Sets the player 12 units off the gate, so that there is a walk during which the news
            // can come.
            MainMenuGameCamera.Ins!.ResetTargetPos(gate with { Z = gate.Z + 12 });
            Client.Scene.MoveToPos(Client.Scene.CurrentScene, gate, false, false, null);
            game.Until(static () => Client.Scene.AutoPathing);
            Announce("Mount");
            game.Until(static () => !Client.Scene.AutoPathing);
            // A moment after the arrival the finger still has to be away; the next line only asks
            // that it comes at last.
            game.Run(1.5f);
            Assert.Null(Signpost.Target);
            game.Until(static () => Signpost.Target is not null);
        });
    }

    [Fact]
    public void WhoWasBeatenIsLedToWhatHelpsAndToNothingNew() => Novice.Play(static novice =>
    {
        // Also tells whether the battle was lost: 0 means not yet.
        int stepsBefore = 0;
        novice.FollowUntil(static () => Client.Me.MyHerosCount > 0);
        StoryShortcuts.RiseTo(8); // the finger still leads into the next fight
        StoryShortcuts.LeapTo("8-3");
        novice.Settle();
        // Ends at the first Team-Start after the defeat, when the finger leads into a fight again.
        // The steps between are the ones looked at below.
        novice.FollowUntil(() => stepsBefore > 0 && novice.Steps.Count > stepsBefore && novice.Steps[^1].EndsWith("Team-Start"), step =>
        {
            if (stepsBefore > 0 || !step.Contains(" battle-", StringComparison.Ordinal)) return false;
            stepsBefore = novice.Steps.Count;
            // Comes just before the defeat, so that the news and the help for the beaten are due
            // at the same time.
            Announce("Intensify");
            foreach (var hero in Game.Hero.Party.ToList()) PlayedLevel.Kill(hero);
            return true;
        });
        string way = string.Join(' ', novice.Steps.Skip(stepsBefore));
        // Each step begins with its task, so this text is three steps in a row: home from the
        // board, the list of heroes, and a hero in it.
        Assert.Contains("Board-Home 8-3 Bars-HeroListName 8-3 Heroes-", way);
        // Split gives one part more than there are matches, so 2 parts mean that a hero was chosen
        // in the list once.
        Assert.Equal(2, way.Split("Heroes-").Length); // from one hero to the next, it doesn't lead through the list again
    });

    [Fact]
    public void WhoeverOnlyTapsIsLedOnAsWell()
    {
        using var guidance = new Guidance();
        PlayedGame.Play(Account.Tester, game =>
        {
            game.Read("主城");
            Announce("UpgradeEquip");
            game.Until(static () => Signpost.Target is { Name: "HeroListName" });
            game.Run(1);
            game.TapAt(Signpost.Target!.Rect!.OnScreen.Center);
            game.Until(static () => Signpost.Target?.Parent is { Name: "Heroes" });
        });
    }

    /// <summary>
    /// The rows have to stand in the script by rising level already, as they are compared with
    /// their own sorted copy. Rows of the same level may stand in either order.
    /// </summary>
    [Fact]
    public void WhatOpensFirstIsToldFirst()
    {
        using var guidance = new Guidance();
        using var stage = new SignedInStage();
        var levels = Rows().ConvertAll(static row => Client.FuncMgr.GetFunc(row)!.TargetPlayerLevel);
        Assert.Equal(levels.Order(), levels);
    }

    [Fact]
    public void NoBannerLiesOverWhatIsSaid()
    {
        using var guidance = new Guidance();
        PlayedGame.Play(Account.Tester, static game =>
        {
            game.Read("主城");
            MaintaskTip.Show("放灯滩");
            game.Run(1.5f); // it has been read, and the guide may speak half a second later
            Announce("Mount");
            game.Until(static () => Signpost.Target is not null);
            Assert.False(BannerTip.IsShown);
        });
    }

    /// <summary>
    /// Rows leaves out the switches, so this one has its own test. Nobody presses anything: the
    /// finger comes, goes away by itself, and the hint counts as seen.
    /// </summary>
    [Fact]
    public void ASwitchOfTheBattlesIsNamedOnce()
    {
        using var guidance = new Guidance();
        PlayedGame.Play(Account.Tester, static game =>
        {
            game.Read("主城");
            CampaignShortcuts.WinUpTo(2001);
            CampaignShortcuts.SaveTeam(8001);
            game.Run(1);
            Client.Campaign[2002]!.StartGame(null);
            Announce("Game.AutoFight");
            game.Until(static () => Signpost.Target is { Name: "Auto" });
            game.Until(static () => Signpost.Target is null);
            Assert.Equal("Seen", StateOf("Game.AutoFight"));
        });
    }

    /// <summary>
    /// The parts share one game and need this order. LetAHintPass leaves Achieve at Again, which
    /// PressAHintAwayAgain brings to Seen, and the pad comes last because it stays switched on.
    /// </summary>
    [Fact]
    public void AHintIsDueUntilItWasFollowedOrPressedAwayTwice()
    {
        using var guidance = new Guidance();
        PlayedGame.Play(Account.Tester, static game =>
        {
            game.Read("主城");
            FollowToWhatLiesDeeper(game);
            EnterUnled(game);
            LetAHintPass(game);
            PressAHintAwayAgain(game);
            FollowWithAPad(game);
        });
    }

    static void FollowToWhatLiesDeeper(PlayedGame game)
    {
        Announce("Hero.Mantra");
        // The same way that the guide uses names the hero who can grow by it, so the test knows on
        // whom in the list the finger should be.
        var way = Client.Guide.GuideList.Find(static way => way.FuncName == "Hero.Mantra")!;
        foreach (string control in new[] { "HeroListName", $"Heroes/{WaysToGrow.WhoGrowsBy(way)!.Data.ID}", "真言" })
        {
            AwaitHint(game, control);
            game.ClickAt(Signpost.Target!.Rect!.OnScreen.Center);
        }
        game.Read("真言");
        game.Until(static () => Signpost.Target is null);
        Assert.Equal("Seen", StateOf("Hero.Mantra"));
        for (int screens = 0; screens < 3; screens++) game.Press(Key.Escape);
    }

    /// <summary>
    /// Sets the state without the events that Announce sends and doesn't wait for a finger.
    /// Entering by oneself has to settle the hint as well.
    /// </summary>
    static void EnterUnled(PlayedGame game)
    {
        Mark("Pet", "Due");
        game.ClickOn("PetName");
        Assert.Equal("Seen", StateOf("Pet"));
        game.Press(Key.Escape);
    }

    /// <summary>
    /// A hint covered at once isn't used up and comes back. One that stood for two seconds before a
    /// press elsewhere is put off to Again.
    /// </summary>
    static void LetAHintPass(PlayedGame game)
    {
        Announce("Friend");
        AwaitHint(game, "FriendListName");
        StaminaDialog.Show(); // before anybody could read it, so it comes again
        game.Run(0.5f);
        game.Press(Key.Escape);
        AwaitHint(game, "FriendListName");
        game.Run(2);
        game.ClickAt(Window.Size / 2);
        Mark("Achieve", "Again"); // which is told after the next battle
        // Gives the finger time to come back. After that neither Friend, just pressed away, nor
        // Achieve may be shown without another battle.
        long later = Client.System.NowTimeStamp + 8;
        game.Until(() => Client.System.NowTimeStamp > later);
        Assert.Equal(("Again", null), (StateOf("Friend"), Signpost.Target));
    }

    /// <summary>
    /// Announce brings the next battle, for which Achieve was waiting. Pressed away now, it isn't
    /// put off once more but counts as seen.
    /// </summary>
    static void PressAHintAwayAgain(PlayedGame game)
    {
        Announce("GameCenter");
        AwaitHint(game, "AchieveName");
        game.ClickAt(Window.Size / 2);
        game.Until(static () => StateOf("Achieve") == "Seen");
    }

    /// <summary>
    /// Choosing the entry with the arrows, without a click on it, has to count as following the
    /// hint.
    /// </summary>
    static void FollowWithAPad(PlayedGame game)
    {
        game.HasPad = FocusManager.Ins.Enable = true;
        Announce("LeaderBoard");
        AwaitHint(game, "RankListName");
        Arrows.Choose(game, "RankListName");
        game.Run(1);
        Assert.Equal("Seen", StateOf("LeaderBoard"));
    }

    /// <summary>
    /// Compares nodes, not names. The pattern rules out null first, or a missing finger would equal
    /// a control that can't be found.
    /// </summary>
    static void AwaitHint(PlayedGame game, string control) =>
        game.Until(() => Signpost.Target is { } target && target == Signpost.Find(control));

    /// <summary>
    /// Ends when the feature is entered, after 8 presses, or after 10 s without a finger. Failures
    /// are noted in astray instead of asserted, so the remaining features are still tried.
    /// </summary>
    void Follow(PlayedGame game, string feature)
    {
        for (int screens = 0; !MainUI.IsBare && screens < MostSteps; screens++) game.Press(Key.Escape);
        steps.Clear();
        entered.Clear();
        Announce(feature);
        for (float waited = 0; !entered.Contains(feature) && steps.Count < MostSteps && waited < LongestWait;)
        {
            game.Run(0.1f);
            // Time spent walking isn't held against the finger, as the way to a place can be long.
            if (!Client.Scene.AutoPathing) waited += 0.1f;
            if (Signpost.Target is not { } target) continue;
            waited = 0;
            steps.Add($"{target.Parent!.Name}-{target.Name}");
            // Has to come before the press, which may change the screen under the hand.
            GuidingHand.HidesNothing($"{feature} {steps[^1]}");
            game.ClickAt(target.Rect!.OnScreen.Center);
            game.Run(0.3f);
        }
        output.WriteLine($"{feature}: {string.Join(", ", steps)}");
        if (entered.Contains(feature)) game.Until(static () => !MainUI.IsBare); // its screen may come a moment later
        else astray.Add($"{feature}: {string.Join(", ", steps)} to {UI.Dialog.CurrentStack}");
    }

    /// <summary>
    /// The first element of a row is the name of its feature, which FuncMgr knows too.
    /// </summary>
    static List<string> Rows() => [.. ((LuaTable)LuaApp.Ins.DoString("""
        local names = {}
        for _, row in ipairs(NewFeatures) do if not row.switch then names[#names + 1] = row[1] end end
        return names
        """, "rows")!).Values.Cast<string>()];

    /// <summary>What the finger could be on for any task.</summary>
    static string[] StopsWithinReach() => Novice.Lines("""
        for kind, way in pairs(Ways) do
          for _, stop in ipairs(way) do
            local control = stop[2]
            if type(control) == "function" then control = control({ ID = kind, GoalParam = "1001" }) end
            if control and GameUI.Signpost.Find(control) then lines[#lines + 1] = kind .. " " .. control end
          end
        end
        """);

    /// <summary>The feature has opened, and the player comes from a battle.</summary>
    static void Announce(string feature)
    {
        // The state is set before the events, so that the row is already due when the guide hears
        // of them.
        Mark(feature, "Due");
        Client.EventMgr.Send(new BattleStarted(GameMode.Trial, 1));
        Client.EventMgr.Send(new MainTaskCompleted(true, null, ""));
    }

    /// <summary>
    /// Dots become underscores in the key, so Hero.Mantra is kept as Hero_Mantra. StateOf has to do
    /// the same, or it would look in another place.
    /// </summary>
    static void Mark(string feature, string state) => LuaApp.Ins.DoString(
        $"GameClient.Client.Script:SetValue({{ Class = 'Guide' }}, '{feature.Replace('.', '_')}', '{state}')", "news");

    static string? StateOf(string feature) => (string?)LuaApp.Ins.DoString(
        $"return GameClient.Client.Script:GetValue({{ Class = 'Guide' }}, '{feature.Replace('.', '_')}')", "news");
}
