/*
 * Plays the game by moving the focus mark from control to control, and checks where the mark lands
 * after each choice. The long tests run a NewComputer inside DrawnFrames.Run, choose controls by
 * name through Arrows and wait with Until; Fight, Begin, GiveUp and Raise are stages of one such
 * run, each relying on the screen that the one before it leaves. The short tests open one screen
 * on a Stage or SignedInStage, press keys through Remote and read
 * FocusManager.Ins.CurrentFocusItem. FocusManager.Ins and Client.Config are static, so a test
 * turns on what it needs once its stage or game exists.
 */
using System.Numerics;
using Engine.Tests;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>The whole game with arrows, Enter and Escape alone.</summary>
public sealed class TelevisionTests
{
    [Fact]
    public void FromTheTitleIntoABattleAndToAHerosNextLevel() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        // The account is made in a session of its own. The second session on the same computer
        // then comes to 进入游戏 without registering, and only from there on do the arrows have to do
        // everything.
        using (var first = computer.Play())
        {
            NewComputer.Register(first, "tester");
            first.Read("进入游戏");
        }
        using var game = computer.Play();
        game.Read("进入游戏");
        FocusManager.Ins.Enable = Client.Config.IsTVMode = true;
        Arrows.Choose(game, "进入游戏");
        game.Until(static () => Client.IsInited && !LoadingBar.IsShowing);
        // The order matters: Fight returns only when the city is there again, and the way to the
        // heroes in Raise begins in the city.
        Fight(game);
        Raise(game);
        return true;
    });

    [Fact]
    public void APadAloneRegistersBuysChangesTheTeamAndSteersAHero() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play();
        game.Read("注册账号");
        // Set before the form is touched, so that each letter of the account and the passwords has
        // to be chosen with the mark as well.
        game.HasPad = FocusManager.Ins.Enable = Client.Config.IsTVMode = true;
        Arrows.Choose(game, "注册账号");
        Write(game, "Account", "tester");
        Write(game, "Password", "sesame1");
        Write(game, "Repeated", "sesame1");
        foreach (string control in (string[])["Agreed", "注册并登录", "进入游戏"]) Arrows.Choose(game, control);
        game.Until(static () => Client.IsInited && !LoadingBar.IsShowing);
        game.Until(static () => FocusManager.Ins.CurrentFocusItem != null);
        var owned = Owned();
        foreach (string control in (string[])["NormalStoreName", "storeitem", "CinnabarButton"]) Arrows.Choose(game, control);
        // The pair differs as soon as either gold or gems change, so the wait ends whichever of
        // the two the purchase takes.
        game.Until(() => Owned() != owned);

        game.Press(Key.Escape);
        foreach (string control in (string[])["AdventureWorldName", "灯埠初更", "1001", "挑战", "Place0", "8018"])
            Arrows.Choose(game, control);
        // An empty place in the team is null, hence the question mark before Data.
        Assert.Contains(FightPrepareBoard.instance!.TeamInfo.Heros, static hero => hero?.Data.ID == 8018);
        Arrows.Choose(game, "开始战斗");
        game.Until(static () => GameManager.ins is { gameStarted: true, NotInBattle: false });
        // Taken before the stick is pushed, since only the way from here counts and not where the
        // battle put the hero.
        var begun = Game.Hero.currentControledHero!.Position;
        World.Current.Get<Input>().FeedSticks(new(-1, 0), default);
        game.Run(1);
        var way = Game.Hero.currentControledHero!.Position - begun;
        // Measures the way along the camera's right, so left means left on the screen, however the
        // camera stands in the world. A way of (-3, 0, 0) with a Right of (1, 0, 0) gives -3 and
        // passes; standing still gives 0 and fails.
        Assert.True(Vector3.Dot(way, World.Current.Get<Drawing>().MainCamera!.Node.Right) < -1, $"{way}");
        return true;
    });

    [Fact]
    public void AtTheDoorTheMarkComesBackToWhatWasReadAndFromAChoiceGoesOnToTheWayIn() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play();
        NewComputer.Register(game, "tester");
        game.Read("进入游戏");
        FocusManager.Ins.Enable = Client.Config.IsTVMode = true;
        Assert.Equal("Notice", After("公告", "知道了"));
        Assert.Equal("Service", After("客服", "返回"));
        Arrows.Choose(game, "换区");
        // Any item inside a ServerItem will do, so the test depends on no server's name.
        Arrows.Choose(game, static item => item.Node.GetAbove<ServerItem>() is not null, "a server");
        Assert.Equal("Enter", After());
        Assert.Equal("Enter", After("换号", "确定", "直接进入：tester"));
        return true;

        // Chooses the controls in turn, sees that 进入游戏 can be read again, and gives the name of
        // the node that the mark is on one second later. Without controls it only tells where the
        // mark went after what was chosen before.
        string After(params string[] controls)
        {
            foreach (string control in controls) Arrows.Choose(game, control);
            game.Read("进入游戏");
            game.Run(1);
            return FocusManager.Ins.CurrentFocusItem!.Node.Name;
        }
    });

    /// <summary>
    /// A tuple compares by value, so two readings are equal only if both amounts are.
    /// </summary>
    static (int, int) Owned() => (Client.Me.Gold.Amount, Client.Me.Gem.Amount);

    /// <summary>
    /// Choosing the field has to bring up the keys, as each letter is then chosen as a control of
    /// its own name. 写好了 ends the entry and must come last, or the next field could not be chosen.
    /// </summary>
    static void Write(PlayedGame game, string field, string text)
    {
        Arrows.Choose(game, field);
        game.Read("写好了");
        foreach (char letter in text) Arrows.Choose(game, $"{letter}");
        Arrows.Choose(game, "写好了");
    }

    [Fact]
    public void ASwitchKeepsTheMarkWheneverItIsTurned()
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        ChatSettingDialog.Show();
        stage.Run(3);
        var marked = FocusManager.Ins.CurrentFocusItem;
        for (int frames = 0; frames < 8; frames++)
        {
            // Waits 0.4 s and 0 to 7 sixtieths of a second more, up to about 0.52 s, so that the
            // presses fall at different moments. A mark that gets lost only in certain frames
            // would escape a single fixed wait.
            stage.Run(0.4f + frames / 60f);
            Remote.Press(Key.Enter);
            Assert.Same(marked, FocusManager.Ins.CurrentFocusItem);
        }
    }

    [Fact]
    public void ALongPressOfEnterTakesAHeroIntoTheTeamAsAShortOneDoes()
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        FightPrepareBoard.Show(new ArenaDefencePreparation());
        stage.Run(3);
        // Starts from a hero who is already in the team: the short press takes him out, which
        // leaves a place free for the long press to put him back.
        var member = Studio.Find<FightHeroItem>(UI.Dialog.Node).Find(static hero => hero.Info.isSelect)!;
        FocusManager.Ins.Focus(member.Node.GetBelow<FocusItem>());
        Remote.Press(Key.Enter);
        Assert.False(member.Info.isSelect);
        Remote.Press(Key.Enter, seconds: 1);
        Assert.True(member.Info.isSelect);
        // Holding Enter must not leave the list around the hero locked.
        Assert.True(member.Node.GetAbove<ScrollView>()!.Usable);
    }

    [Fact]
    public void WhoeverHadToTickTheTermsIsBackOnWhatTheyPressed()
    {
        using var stage = new Stage(withGame: true);
        var screen = OpenLogin(stage, "Wukong");
        // The main button is found by its tag. The terms aren't ticked yet, so pressing it sends
        // the mark to the tick box instead of logging in, and ticking brings the mark back to the
        // button.
        var pressed = screen.Node.AllBelow<FocusItem>().Find(static item => item.Node.Tag == FocusManager.MainAction);
        FocusManager.Ins.Focus(pressed);
        Remote.Press(Key.Enter);
        Assert.Same(screen.togCheck.Node, FocusManager.Ins.CurrentFocusItem!.Node);
        Remote.Press(Key.Enter);
        Assert.True(screen.togCheck.On);
        Assert.Same(pressed, FocusManager.Ins.CurrentFocusItem);
    }

    [Fact]
    public void AFormGoesOnWithWhatIsStillEmptyWhateverWasPressedBefore()
    {
        using var stage = new Stage(withGame: true);
        var screen = OpenLogin(stage, "");
        // The tick box is pressed first and is the earlier press that must not count. The account
        // field comes last, so the text fed below goes into it, and the next Enter has to lead to
        // the password, which is still empty.
        foreach (var pressed in new[] { screen.togCheck.Node, screen.inpAccount.Node })
        {
            FocusManager.Ins.Focus(pressed.Get<FocusItem>());
            Remote.Press(Key.Enter);
        }
        stage.Run(0.5f);
        World.Current.Get<Input>().FeedText("Wukong");
        stage.Run(0.5f);
        Remote.Press(Key.Enter);
        stage.Run(1);
        Assert.Equal("Wukong", screen.inpAccount.Text);
        Assert.Same(screen.inpPassword.Node, FocusManager.Ins.CurrentFocusItem!.Node);
    }

    /// <summary>
    /// Needs a Stage with the game. Shows the login with the given account and no password, and
    /// looks the screen up after two seconds, when it has had time to open.
    /// </summary>
    static LoginUI OpenLogin(Stage stage, string account)
    {
        FocusManager.Ins.Enable = true;
        LoginUI.Show(account, "");
        stage.Run(2);
        return UI.Load.GetBaseUI<LoginUI>(UIType.Load_Login)!;
    }

    [Fact]
    public void WhoeverForgotThePasswordGetsThePageOnThePhone()
    {
        using var stage = new Stage(withGame: true);
        Client.Config.IsTVMode = true;
        Client.Login.ForgetPassword();
        Assert.NotNull(UI.Tip.GetBaseUI<QRCodeDialog>(UIType.dialog_QRCode));
    }

    /// <summary>
    /// An idle player's mark goes to what the finger points at. One who has just pressed an arrow
    /// keeps theirs, with or without words beside the finger.
    /// </summary>
    [Theory]
    [InlineData(false, null, true)]
    [InlineData(true, null, false)] // they would press it instead of what they are at
    [InlineData(true, "先看这里。", false)]
    public void TheGuidesFingerTakesTheMarkUnlessThePlayerIsBusy(bool isBusy, string? words, bool takes)
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        ChatSettingDialog.Show();
        stage.Run(3);
        if (isBusy) Remote.Press(Key.Down);
        // Read after the arrow, since a busy player's mark must stay where that arrow has brought
        // it.
        var before = FocusManager.Ins.CurrentFocusItem;
        var cross = Signpost.WayBack()!;
        Signpost.Point(cross, words);
        stage.Run(0.1f);
        Assert.Same(takes ? Signpost.ControlOf(cross) : before, FocusManager.Ins.CurrentFocusItem);
    }

    [Fact]
    public void NobodyAnswersAQuestionInTheMidstOfAFightByGoingOnToTheNextSkill()
    {
        using var stage = new Stage(withGame: true);
        FocusManager.Ins.Enable = true;
        var answers = new List<string>();
        // IsFocusNo puts the mark on 接着看. The arrow to the right must not carry it over to 跳过, or
        // Enter would add "skipped".
        NoticeTip.Show(new("跳过？", 2, "跳过", "接着看", () => answers.Add("skipped"), () => answers.Add("went on")) { IsFocusNo = true });
        stage.Run(1);
        Remote.Press(Key.Right);
        Remote.Press(Key.Enter);
        Assert.Equal(["went on"], answers);
    }

    [Fact]
    public void TenDrawsAreFollowedByTheWayBackAndNotByTenMore()
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        AltarBoard.Show();
        stage.Run(3);
        FocusManager.Ins.Focus(FocusManager.Ins.CurrentFocusItems.First(static item => item.Node.GetBelow<Label>()?.Text == "开光十次"));
        Remote.Press(Key.Enter);
        stage.Run(30);
        // Enter goes through whatever dialogs the draw brings until none is open. The limit of ten
        // presses ends the loop even if one of them stays.
        for (int arrivals = 0; UI.Dialog.CurrentDialog != UIType.None && arrivals < 10; arrivals++) Remote.Press(Key.Enter, rest: 5);
        Assert.Equal(UIType.Dialog_AltarBoard, UI.Dialog.CurrentMenu);
        Assert.Equal("CloseButton", FocusManager.Ins.CurrentFocusItem!.Node.Name);
    }

    [Fact]
    public void NobodySetsOutBeforeTheyHaveChosenAHero()
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        ScreenSamples.Open(Screens.All.First(static screen => screen.Class == typeof(ChooseHeroBoard)));
        stage.Run(3);
        Assert.EndsWith("/Man", FocusManager.Ins.CurrentFocusItem!.Node.Path);
        Remote.Press(Key.Enter);
        Assert.Equal("Go", FocusManager.Ins.CurrentFocusItem!.Node.Name);
        // From Go, up and then left has to reach the other hero, although the skills lie on the
        // way.
        foreach (var arrow in (Key[])[Key.Up, Key.Left]) Remote.Press(arrow); // over the skills
        Assert.EndsWith("/Woman", FocusManager.Ins.CurrentFocusItem!.Node.Path);
    }

    [Theory]
    [InlineData(nameof(HeroListBoard), "Entry")]
    [InlineData(nameof(PinnacleArenaPrepareBoard), "Next")]
    public void NobodyStartsOnWhatDressesAllHeroes(string name, string expected)
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        ScreenSamples.Open(Screens.All.First(screen => screen.Class.Name == name));
        stage.Run(2);
        // Makes sure that the button which dresses all heroes is there and working; without it the
        // check of the mark would prove nothing.
        Assert.Contains(UI.Dialog.CurrentScreen!.Node.AllBelow<Label>(), static label => label is { IsWorking: true, Text: "全员换装" });
        Assert.Equal(expected, FocusManager.Ins.CurrentFocusItem!.Node.Name);
    }

    [Fact]
    public void ATalkBeginsOnWhatTheCharacterIsThereFor()
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        NpcDialog.Show(Client.Scene.GetNpcByEntrance(EntranceType.BossChart), NpcDialog.NpcType.WorldBoss);
        stage.Run(2);
        Assert.Equal("开始讨伐", FocusManager.Ins.CurrentFocusItem!.Node.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void ALongMessageOpensAtItsBeginning()
    {
        using var stage = new Stage(withGame: true);
        FocusManager.Ins.Enable = true;
        // Twenty lines are meant to be more than the window holds. The upper edges of text and
        // window must then meet within 1; a text scrolled to its end would have its edge above the
        // window's.
        NoticeTip.Show(new(string.Join('\n', Enumerable.Range(1, 20)), 1, "确定", null));
        stage.Run(2);
        var tip = UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!;
        Assert.Equal(tip.TextWindow.OnScreen.Max.Y, tip.labText.Node.Rect!.OnScreen.Max.Y, 1f);
    }

    /// <summary>
    /// Expects the map of the adventure to be open. The wait also covers the time in which
    /// GameManager.ins is still null, as the pattern doesn't match null.
    /// </summary>
    static void Begin(PlayedGame game)
    {
        foreach (string control in (string[])["灯埠初更", "1001", "挑战", "开始战斗"]) Arrows.Choose(game, control);
        game.Until(static () => GameManager.ins is { gameStarted: true, NotInBattle: false });
        game.Run(1);
        Assert.EndsWith("/Slot0/Skill", FocusManager.Ins.CurrentFocusItem!.Node.Path); // wherever it was in the last fight
    }

    static void Fight(PlayedGame game)
    {
        game.Until(static () => FocusManager.Ins.CurrentFocusItem is { Node.Name: "Afterwards" }); // the paper that leads on
        Arrows.Choose(game, "西行");
        Begin(game);
        var hero = Game.Hero.HeroList[0]!;
        var slot = hero.characterSkill.skillSlots[hero.c.heroInfo!.MainSkill];
        // With so much life on both sides the fight can't be over before all controls have been
        // tried.
        foreach (var enemy in Enemy.enemies) enemy.characterHealth.ResetLife(1e9f);
        hero.characterHealth.ResetLife(1e6f);
        game.Until(() => slot.Useable);
        Arrows.Choose(game, "Slot0/Skill"); // once, whatever he is doing
        // The slot is no longer usable once the skill has really been cast, so this catches a
        // press that was swallowed because the hero was busy.
        game.Until(() => !slot.Useable);
        Arrows.Choose(game, "EnemyTarget");
        Assert.All(Game.Hero.Party, static hero => Assert.NotNull(hero.characterAttack.ForceAttackTarget));

        Arrows.Choose(game, "Slot1/Head");
        Assert.Equal(1, Game.Hero.currentControledHero!.index);
        GiveUp(game);
        Arrows.Choose(game, "西行");
        // A second battle gives the check at the end of Begin its sense, since the mark had moved
        // on to Slot1/Head in the first.
        Begin(game);
        GiveUp(game);
    }

    /// <summary>
    /// Leaves the battle by the pause menu and then presses Escape until the city is reached,
    /// however many screens lie between. Eight presses are allowed; if the city isn't there after
    /// them, the test fails and names the menu it is stuck on.
    /// </summary>
    static void GiveUp(PlayedGame game)
    {
        game.Press(Key.Escape);
        Arrows.Choose(game, "放弃战斗");
        Arrows.Choose(game, "确定");
        for (int press = 0; !IsInTheCity(); press++)
        {
            Assert.True(press < 8, $"Escape doesn't lead on from {UI.Dialog.CurrentMenu}");
            game.Press(Key.Escape);
        }

        // Not a mere question: each call lets three seconds pass and waits for the loading to end,
        // so every Escape meets a settled screen. The city is known by an active item under
        // HeroListName.
        bool IsInTheCity()
        {
            game.Run(3);
            game.Until(static () => UI.Load.CurrentLoad == UIType.None); // the city is made on other threads too, in their own time
            return FocusManager.Ins.CurrentFocusItems.Any(static item => item.IsActive && item.Node.Path.Contains("HeroListName"));
        }
    }

    /// <summary>
    /// Starts in the city and needs hero 8027 to be owned, still on level 1; otherwise the wait
    /// would be over before the press has done anything.
    /// </summary>
    static void Raise(PlayedGame game)
    {
        foreach (string control in (string[])["英雄", "Heroes/8027", "升级", "+20000"]) Arrows.Choose(game, control);
        game.Until(static () => Client.Me.GetMyHero(8027)!.Level.Level > 1);
    }
}
