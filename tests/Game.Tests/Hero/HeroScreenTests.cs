/*
 * Plays the hero list, the character board and their dialogs as a player would, and checks what
 * comes of it. A test sets up a stage for an account, arranges the data, presses captions or feeds
 * pointer and keys, and lets frames run. Then it reads the texts on the screen, the nodes or the
 * client's data. Data changed directly on the client's objects stays unknown to the realm, while
 * Give asks the realm and enters its reply in the bag. Tests with keys switch the FocusManager on
 * and mostly go through Confirm.
 */
using System.Numerics;
using Game.Tests.Items;
using OrvPlugin.Focus;

namespace Game.Tests.Hero;

using static HeroPages;

/// <summary>The list and the board where something is missing, refused or held down.</summary>
public sealed class HeroScreenTests
{
    [Fact]
    public void StrangersStandBelowTheirCaptionAndOneWithEnoughStonesIsSummoned()
    {
        using var stage = new SignedInStage(Account.New);
        HeroListBoard.Show();
        stage.Run(1);
        var list = HeroListBoard.instance!.scrollContent;
        Assert.Equal((31, -list.cellHeight), (list.GetDataLength(), list.splitLines[0].pos.Y)); // the one hero has a line of its own

        // The list is already open when the stones arrive, so it has to be told to take them in.
        Give(stage, Client.Hero[HongLing]!.SoulStone!.ID, 10);
        HeroListBoard.instance.UpdateListData();
        stage.Press("可召唤");
        stage.Press("召唤");
        stage.Run(1);
        Assert.Contains(Client.Hero[HongLing]!.Description, stage.Texts());
        stage.Escape();
        list = HeroListBoard.instance.scrollContent;
        Assert.Contains("已拥有 2/30", stage.Texts());
        // There are 30 heroes. A lone own hero leaves a blank beside it, which makes 31 entries;
        // two fill their line, which makes 30. The caption lies one cell height down both times.
        Assert.Equal((30, -list.cellHeight), (list.GetDataLength(), list.splitLines[0].pos.Y));
    }

    [Fact]
    public void ARivalsHeroIsDescribedWhileHeldAndAClickShowsTheTeam()
    {
        using var stage = new SignedInStage();
        ArenaBoard.Show();
        stage.Run(1);
        var rival = Studio.Find<ArenaEnemyItem>(UI.Ins.Node)[0];
        var (face, hero) = (rival.team[1], rival.team[1].info!);
        var input = World.Current.Get<Input>();
        // The pointer is placed and a frame is run before the button goes down, so that the press
        // meets the face and not whatever lay under the pointer before.
        input.FeedPointer(face.Node.Rect!.OnScreen.Center);
        stage.Run(0);
        input.Feed(PointerButton.Left, true);
        stage.Run(1);
        Assert.Equal(UIType.Dialog_HeroInfoTip, UI.Dialog.CurrentDialog);
        input.Feed(PointerButton.Left, false);
        stage.Run(1);
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog); // reading doesn't click what lies below

        // The same face pressed briefly counts as a click and opens the team, with the same hero
        // in the second place.
        stage.Press(face.Node);
        Assert.Equal(hero, Studio.Find<TeamInfoDialog>(UI.Ins.Node)[0].heros[1].info);
    }

    [Theory]
    [InlineData(typeof(TeamInfoDialog))]
    [InlineData(typeof(MineInfoDialog))]
    [InlineData(typeof(GuildAcrossFightEnemyDialog))]
    [InlineData(typeof(DamageRankingPlayerInfoDialog))]
    [InlineData(typeof(ArenaVictoryBoard))]
    public void AClickOnATeamsCardsShowsAllThatTheyHaveGrown(Type screen)
    {
        using var stage = new SignedInStage();
        // The screen is opened through its registered sample, so each type in the cases above has
        // to be known to Screens.All.
        ScreenSamples.Open(Screens.All.First(known => known.Class == screen));
        stage.Run(2);
        var cards = Studio.Find<CommonHeroIconClick>(UI.Ins.Node);
        Assert.NotEmpty(cards);
        // The cards are looked up once, so each round has to close its dialog with Escape and give
        // the next card a free screen.
        foreach (var card in cards)
        {
            stage.Press(card.Node);
            // Pets have a dialog of their own. Single also demands that exactly one such dialog is
            // open.
            HeroInfo? shown = card.info!.IsPet ? Studio.Find<PetDetailDialog>(UI.Ins.Node).Single().info
                : Studio.Find<HeroInfoDetailsDialog>(UI.Ins.Node).Single().info;
            Assert.Equal(card.info, shown);
            stage.Escape();
        }
    }

    [Fact]
    public void WithKeysTheMarkGoesFromAPlaceToItsPanelAndStaysWithTheHeroesWhoAreCalled()
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        var (dressed, bare) = (Client.Me.GetMyHeros()[0], Client.Me.GetMyHeros()[1]);
        // The second hero's first place is emptied, so that choosing this hero has no piece to
        // lead the mark to.
        bare.UnsetEquip(0);
        CharacterBoard.Show(dressed);
        stage.Run(1);
        // The place is filled, so Enter moves the mark on to the control for strengthening in the
        // panel.
        Assert.Equal("Strengthen", Confirm(Board.state.equIcons[0].Node).Name);
        var face = Studio.Find<HeroIconItem>(Board.Node).Single(item => item.Node.Name == $"{bare.Data.ID}").Node;
        // The tuple is evaluated from left to right: the face is confirmed first, and only then is
        // the shown hero read. The mark has to stay on the face although the hero has changed.
        Assert.Equal((face, bare), (Confirm(face), CharacterBoard.ShowHeroInfo));
    }

    [Fact]
    public void WithKeysAnEmptyPlaceLeadsToWhatWouldSuitTheHeroWhileTheBagHasNothing()
    {
        using var stage = new SignedInStage(Account.New);
        FocusManager.Ins.Enable = true;
        CharacterBoard.Show();
        stage.Run(1);
        // A new player has neither a piece in the place nor one in the bag, so the mark lands on
        // the control with the caption for recommended equipment.
        Assert.Equal("推荐装备", Confirm(Board.state.equIcons[0].Node).GetBelow<Label>()!.Text);
    }

    [Fact]
    public void WithKeysWhoHasNothingBetterToPutOnIsLedToThePiecesAndNotToAButtonThatRefuses()
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        // The copy keeps the removals from disturbing the walk. Pieces that are worn stay on their
        // heroes, which the search below relies on.
        foreach (var piece in Client.Equip.GetInfo().ToList()) Client.Equip.RemoveInfo(piece);
        CharacterBoard.Show(Client.Me.GetMyHeros().Find(static hero => hero.Equips[0] is not null)!);
        stage.Run(1);
        Confirm(Board.state.equIcons[0].Node);
        // This is the button for changing equipment. With an empty bag it would have nothing to
        // offer, so confirming it has to move the mark to a row of the list.
        var change = FocusManager.Ins.CurrentFocusItems.First(static item => item.Node.GetBelow<Label>()?.Text == "换 装");
        Assert.NotNull(Confirm(change.Node).Get<HeroEquipListItem>());
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, -1)]
    [InlineData(2, 3)] // to one of another career: this list still has the one that was opened
    public void WithKeysWhoeverHasGoneOnToAnotherHeroFindsThatOneMarkedInTheList(int tab, int steps)
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        HeroListBoard.Show();
        HeroListBoard.instance!.ChooseTab(tab);
        stage.Run(1);
        FocusManager.Ins.Focus(Studio.Find<HeroInfoItem>(HeroListBoard.instance.Node)[1].infos.Get<FocusItem>());
        var opened = Marked()!;
        Remote.Press(Key.Enter, rest: 1);
        if (steps != 0) Board.ShowNext(steps);
        var last = CharacterBoard.ShowHeroInfo.Data;
        // Checks that the case is what it claims to be before the result counts. For (2, 3) the
        // hero has to be another one and of another career; for (0, 0) it has to be the same.
        Assert.Equal((steps == 0, tab != 0), (opened == last, tab != 0 && opened.Career != last.Career));
        Remote.Press(Key.Escape, rest: 1);
        // The first tab still contains the hero who was reached, so that one is marked. In tab 2
        // the hero is of another career and missing, so the mark returns to the one who was
        // opened.
        Assert.Equal(tab == 0 ? last : opened, Marked());

        // Climbs from the marked control to the entry around it; null if nothing is marked or the
        // mark is outside the list.
        static HeroData? Marked() => FocusManager.Ins.CurrentFocusItem?.Node.GetAbove<HeroInfoItem>()?.Info;
    }

    /// <summary>
    /// Marks a control, presses Enter, waits a second and returns the node that has the mark then.
    /// It needs an enabled FocusManager and a control with a FocusItem.
    /// </summary>
    static Node Confirm(Node control)
    {
        FocusManager.Ins.Focus(control.Get<FocusItem>());
        Remote.Press(Key.Enter, rest: 1);
        return FocusManager.Ins.CurrentFocusItem!.Node;
    }

    [Fact]
    public void TheArrowsBesideAnOnlyHeroAreGreyAndSayWhy()
    {
        using var stage = new SignedInStage(Account.New);
        CharacterBoard.Show();
        stage.Run(1);
        Assert.All(Board.arrows, static arrow => Assert.True(arrow.Node.Get<Fade>()!.Grey));
        // A grey arrow still takes the press and answers that there are no other heroes.
        stage.Press(Board.arrows[0].Node);
        Assert.Contains("没有别的英雄了", stage.Texts());
    }

    [Fact]
    public void AFigureBringsItsGroundAlongAndTakesItAway()
    {
        using var stage = new SignedInStage();
        CharacterBoard.Show(Client.Me.GetMyHero(LingXiao)!);
        var figures = Board.Node.GetBelow<CharacterRotate>()!;
        // Each model is shown and its ground read before the next one takes its place, so the
        // order of the names is that of the models.
        string[] grounds = [.. new[] { "models/hero/TieShan", "models/hero/HeGui", "models/mount/BaiLu" }.Select(Ground)];
        Assert.Equal(["ForgeGround", "CloudGround", "StageGround"], grounds);

        string Ground(string model)
        {
            figures.ShowFigure(model);
            stage.Run(0);
            // Single fails at two active grounds as well as at none, which proves that the former
            // figure's ground has gone.
            return figures.view.Stage.ground!.Children.Single(static ground => ground.Active).Name;
        }
    }

    [Fact]
    public void APieceIsDescribedWhileItsPictureIsHeldAndMarkedByAClick()
    {
        using var stage = new SignedInStage();
        CharacterBoard.Show(Client.Me.GetMyHeros()[0]);
        Board.ShowEquipList(0);
        stage.Run(1);
        var panel = Board.Node.GetBelow<ShowEquipDialog>()!;
        // A row that isn't chosen yet, or the checks on choosing would hold without any click.
        var row = Studio.Find<HeroEquipListItem>(panel.Node).First(row => row.Info != panel.mSelectEquipInfo);
        var input = World.Current.Get<Input>();
        input.FeedPointer(row.equipInfo.Node.Rect!.OnScreen.Center);
        input.Feed(PointerButton.Left, true);
        stage.Run(0.5f);
        Assert.Equal(UIType.Dialog_EquipInfo, UI.Dialog.CurrentDialog);
        input.Feed(PointerButton.Left, false);
        stage.Run(0.5f);
        // Letting go closes the description, and the long press must not have chosen the piece.
        Assert.Equal((UIType.None, false), (UI.Dialog.CurrentDialog, panel.mSelectEquipInfo == row.Info));
        stage.Press(row.equipInfo.Node);
        Assert.Equal((UIType.None, row.Info), (UI.Dialog.CurrentDialog, panel.mSelectEquipInfo));
    }

    [Fact]
    public void WhatAHeroWearsIsTakenOff()
    {
        using var stage = new SignedInStage();
        CharacterBoard.Show(Client.Me.GetMyHeros().Find(static hero => hero.Equips[0] is not null)!);
        stage.Run(1);
        // The piece is kept here because the place is empty afterwards. Both links have to be cut,
        // the hero's to the piece and the piece's to the hero, and the piece has to be back in the
        // bag.
        var worn = Hero.Equips[0]!;
        Board.ShowEqupInfo(0);
        stage.Run(0.5f);
        stage.Press("卸 下");
        Assert.Equal((null, null), (Hero.Equips[0], worn.Hero));
        Assert.Contains(worn, Client.Equip.GetInfo());
        Assert.DoesNotContain("卸 下", stage.Texts());
    }

    [Fact]
    public void TheListKeepsItsTabAndPlaceUntilItIsOpenedAnewAndTheLogoutForgetsTheHero()
    {
        using var stage = new SignedInStage();
        HeroListBoard.Show();
        stage.Run(1);
        stage.Press(HeroListBoard.instance!.tabs[2].Node);
        // Scrolling to 100 and the tab 2 differ from the starting values, so keeping them can be
        // told from starting afresh.
        HeroListBoard.instance.scrollContent.BarValue = 100;
        CharacterBoard.Show(Client.Me.GetMyHero(HongLing)!, 2);
        stage.Run(1);
        stage.Escape();
        Assert.Equal((2, 100f), (HeroListBoard.instance.RaceIndex, HeroListBoard.instance.scrollContent.BarValue));

        // The first Escape only left the board. This one leaves the list, and opening it again
        // starts at the first tab and at the top.
        stage.Escape();
        stage.Press("HeroListName");
        Assert.Equal((0, 0f), (HeroListBoard.instance.RaceIndex, HeroListBoard.instance.scrollContent.BarValue));

        // The board last showed HongLing at page 2; after the reset it falls back to the first own
        // hero and page 0.
        UI.Ins.ResetUI();
        Assert.Equal((Client.Me.GetMyHeros()[0], 0), (Hero, CharacterBoard.ShowCharacterToggle));
    }

    [Fact]
    public void LargeAttributesAreWholeNumbersAndSmallOnesKeepTheirDecimals()
    {
        using var stage = new SignedInStage();
        CharacterBoard.Show(Client.Me.GetMyHero(LingXiao)!);
        stage.Run(1);
        Board.Node.GetBelow<AttributeList>()!.Show(
            new() { Life = 1021.82f, PArmor = 76, AttackRate = 0.84f },
            new() { Life = 203.79f, PArmor = 3.07f, AttackRate = 0.02f }, run: false);
        // Decimals of large values are cut off and not rounded: 1021.82 becomes 1,021 and 203.79
        // becomes +203. Values below one keep two places. Superset takes the expected part first
        // and the texts of the screen second.
        Assert.Superset(new HashSet<string> { "1,021", "+203", "76", "+3", "0.84", "+0.02" }, stage.Texts().ToHashSet());
    }

    [Fact]
    public void AFullHeroAheadOfItsYoungPlayerHearsWhenItGrowsOn()
    {
        using var stage = Open(Account.New, LingXiao, page: 0);
        Give(stage, Client.Item.GetItems(ItemType.ExpPotion)[0].ID, 1);
        // The experience is filled to the end of level 10, so another potion would need level 11,
        // which the hero can't reach before the player does.
        Hero.Level.SetValue(10, Hero.Level.GetExpByLevel(10)); // only the game believes it
        stage.Press("升级");
        stage.Press("+100");
        Assert.Contains("玩家升到11级后，英雄才能继续升级", stage.Texts());
    }

    [Theory]
    [InlineData(LingXiao, "天赋", "达到25级后开启")]
    [InlineData(LingXiao, "经脉", "达到18级后开启")]
    [InlineData(HongLing, "传记", "请解锁该英雄")]
    public void AClosedPageSaysWhyAndTheOpenOneStays(int hero, string tab, string reason)
    {
        using var stage = Open(Account.New, hero, page: 1);
        stage.Press(tab);
        Assert.Contains(reason, stage.Texts());
        // The remembered page and the lit tab are checked separately, since a refused press could
        // leave the two at odds.
        Assert.Equal((1, true), (CharacterBoard.ShowCharacterToggle, Board.infoToggle[1].On));
    }

    [Fact]
    public void WhereOnlyTheHeroIsTooYoungForItsSpiritStonesThatIsSaid()
    {
        using var stage = Open(Account.Tester, LuMing, page: 5);
        Hero.Level.SetLevel(1);
        // Stones whose place asks for less than hero level 3 are set already. The first one still
        // missing then asks for level 3, the number in the message.
        foreach (var stone in Hero.SpiritStones) stone.SetEquiped(stone.Slot.HeroLevel < 3);
        stage.Press("一键镶嵌");
        Assert.Contains("英雄需达到3级才能装备", stage.Texts());
    }

    [Fact]
    public void WhoLacksStonesForAScrollIsLedToThem()
    {
        using var stage = Open(Account.Tester, 8027, page: 4);
        Purse.Set(Hero.Data.SoulStone!.ID, 0);
        // The amount changes while the page is open, so the board has to be refreshed before it
        // offers the way to the stones.
        CharacterBoard.Refresh();
        stage.Press("获取残页");
        Assert.Equal(UIType.Dialog_GetPlace, UI.Dialog.CurrentDialog);
    }

    /// <summary>
    /// The tester pages through 30 own heroes. HongLing doesn't belong to the new player, so the
    /// round there goes through the 29 others and leaves the own hero out.
    /// </summary>
    [Theory]
    [InlineData(Account.Tester, LingXiao, 30)]
    [InlineData(Account.New, HongLing, 29)]
    public void PagingGoesRoundTheOwnHeroesOrRoundTheOthers(Account account, int first, int count)
    {
        using var stage = Open(account, first);
        // Add returns false at the first hero met twice, which ends the round. That has to be the
        // hero it began with, or the ring doesn't close.
        var seen = new HashSet<int>();
        while (seen.Add(Hero.Data.ID)) Board.ShowNext(-1);
        Assert.Equal((count, first), (seen.Count, Hero.Data.ID));
    }

    [Fact]
    public void AHeldPotionIsDrunkUntilTheHeroIsFullAndGoesToTheRealmInOneRequest()
    {
        using var stage = Open(Account.New, LingXiao);
        var potion = Client.Item.GetItems(ItemType.ExpPotion)[0];
        Give(stage, potion.ID, 30);
        // The amount is taken after the gift and before the first sip, as the measure for all that
        // follows.
        var (held, sent) = (potion.NowAmount, new List<int>());
        Client.EventMgr.AddListener((ExpPotionUsed used) => sent.Add(used.Amount));
        stage.Press("升级");
        stage.Press("+100", hold: 0.4f);
        // A hold of 0.4 seconds is still a single press and takes one potion.
        Assert.Equal(held - 1, potion.NowAmount);

        stage.Press("+100", hold: 3);
        // Subset takes the larger set first, so both texts have to be on the screen: that the
        // experience is full, and level 10.
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { "经验值已满", "10" });
        Assert.Empty(sent);
        stage.Escape();
        // Nothing is sent while the dialog is open. Closing it sends one event with the sum of the
        // short and the long press.
        Assert.Equal([held - potion.NowAmount], sent);
    }

    [Fact]
    public void AHeldPressEndsWithItsKindOfPotionAndOnlyTheNextOneTakesAnother()
    {
        using var stage = new SignedInStage(Account.New);
        var potions = Client.Item.GetItems(ItemType.ExpPotion);
        foreach (var potion in potions) Purse.Set(potion.ID, 2);
        HeroLvUpDialog.Show(potions[0]);
        stage.Run(1);
        var hero = UI.Dialog.Node.GetBelow<HeroLvUpItem>()!;
        stage.Press(hero.Node, hold: 3);
        // Three seconds would be enough for more than two potions, yet only the first kind is used
        // up and the others keep their 2.
        Assert.Equal([0, .. potions.Skip(1).Select(static _ => 2)], potions.Select(static potion => potion.NowAmount));
        stage.Press(hero.Node);
        // The next press takes the last kind in the list and not the second: 2 - 1 = 1.
        Assert.Equal(1, potions[^1].NowAmount);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void WhoeverPressesOnAfterTheLastOfAPotionDrinksNoDearerOneUntilTheyPause(bool hasOnlyKeys)
    {
        const int between = 12, potionsLeft = 2; // frames
        using var stage = new SignedInStage(Account.New);
        var potions = Client.Item.GetItems(ItemType.ExpPotion);
        foreach (var potion in potions) Purse.Set(potion.ID, potionsLeft);
        FocusManager.Ins.Enable = hasOnlyKeys;
        HeroLvUpDialog.Show(potions[0]);
        stage.Run(1);
        var hero = UI.Dialog.Node.GetBelow<HeroLvUpItem>()!.Node;
        if (hasOnlyKeys) FocusManager.Ins.Focus(hero.Get<FocusItem>());
        var hand = new QuickHand(stage.Step);
        // Seven presses for two potions: the five after the last potion come 12 frames apart and
        // must not touch another kind.
        for (int press = 0; press < potionsLeft + 5; press++)
        {
            if (hasOnlyKeys) hand.Strike(Key.Enter);
            else hand.Click(hero.Rect!.OnScreen.Center);
            hand.Play(between);
        }
        // With the pointer, even a long hold straight after the quick clicks must drink nothing.
        if (!hasOnlyKeys) stage.Press(hero, hold: 2);
        Assert.Equal([0, .. potions.Skip(1).Select(static _ => potionsLeft)], potions.Select(static potion => potion.NowAmount));
        // Half a second without a press is pause enough. The one press after it takes a potion of
        // the last kind, so 2 becomes 1.
        stage.Run(0.5f);
        if (hasOnlyKeys) Remote.Press(Key.Enter);
        else stage.Press(hero);
        Assert.Equal(potionsLeft - 1, potions[^1].NowAmount);
    }

    [Fact]
    public void AStrangerWhoWasLookedAtDoesNotComeToTheAnvil()
    {
        using var stage = Open(Account.New, HongLing);
        Client.Me.Level.SetLevel(20);
        EnchantBoard.Show();
        stage.Run(1);
        // HongLing was on the board last but isn't owned, so the anvil has to show the player's
        // own hero.
        Assert.Equal(Client.Hero[LingXiao]!.Name, UI.Dialog.Node.GetBelow<EnchantBoard>()!.labName.Text);
    }

    [Fact]
    public void TheRealmTakesOnlyThePotionsThatAHeroCanDrink()
    {
        const int Wine = 30403;
        using var stage = new SignedInStage(Account.New);
        Purse.Set(Wine, 50);
        int left = 0;
        // Fifty are asked for at once and 49 remain, so the realm took one. The reply arrives
        // while the stage runs; without it left would stay 0 and the test would fail.
        Client.DataPack.Ask("Bag", "UseExpPotion", [Wine, LingXiao, 50], Assert.True, reply => left = reply[1].AsInt());
        stage.Run();
        Assert.Equal(49, left);
    }

    [Fact]
    public void WhatTheRealmRefusesIsTakenBackOnTheBoard()
    {
        using var stage = Open(Account.New, LingXiao);
        int power = Hero.BattlePoint;
        Client.Item.GetItems(ItemType.ExpPotion)[1].SetAmount(1); // the realm knows nothing of it
        stage.Press("升级");
        stage.Press("+1000");
        // The board shows the higher power at once, before the realm has been asked.
        Assert.DoesNotContain($"战力 {power:N0}", stage.Texts());
        // Closing the dialog sends the potion, the realm refuses it, and a second later the board
        // is back at level 1 and the old power.
        stage.Escape();
        stage.Run(1);
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { "Lv.1", $"战力 {power:N0}" });
    }

    [Fact]
    public void TheFigureAnswersAClickWithACallOfItsOwn()
    {
        using var stage = Open(Account.New, LingXiao);
        var calls = Client.Hero.GetAllHeros(0, true)
            .ConvertAll(static hero => AudioController.Find($"hero/{Path.GetFileName(hero.Model)}"));
        // A null stands for a hero without a sound named after the last part of its model's path.
        // The next check fails as soon as two heroes share one.
        Assert.DoesNotContain(null, calls);
        Assert.Equal(calls.Count, calls.Distinct().Count());

        AudioController.Find("hero/LingXiao")!.MakeSamples();
        AudioController.Instance!.IsAudioOn = true;
        // Without music, whatever is heard after the click doesn't come from a tune.
        AudioController.Instance.IsMusicOn = false;
        var heard = new float[44100];
        World.Current.Get<Audio>().IsRecorded = true;
        World.Current.Get<Audio>().Record(heard);
        stage.Press(Board.characterRotate.Node);
        World.Current.Get<Audio>().Record(heard);
        Assert.Contains(heard, static sample => Math.Abs(sample) > 0.01f);
    }

    [Fact]
    public void TheFigureGreetsAtAClickAndTurnsWithADrag()
    {
        using var stage = Open(Account.New, LingXiao);
        var (figure, input) = (Board.characterRotate, World.Current.Get<Input>());
        var (animator, stand) = (figure.Figure!.Get<Animator>()!, figure.view.Stage.characterPos);
        float before = stand.Angles.Y;
        var middle = figure.Node.Rect!.OnScreen.Center;
        // A drag in four steps: over the figure, button down, 100 to the left while held, and let
        // go there. Each gets frames of its own, so none is skipped.
        foreach (var (place, isDown) in new[]
        {
            (middle, false), (middle, true), (middle - new Vector2(100, 0), true), (middle - new Vector2(100, 0), false)
        })
        {
            input.FeedPointer(place);
            input.Feed(PointerButton.Left, isDown);
            stage.Run(0.3f);
        }
        // A way of 100 turns the figure by 50 degrees, half a degree for each unit. A drag must
        // not count as a click, so it still stands and doesn't greet.
        Assert.Equal(50, Turn.Difference(before, stand.Angles.Y), 0.5f);
        Assert.Equal("stand", animator.State);

        stage.Press(figure.Node);
        Assert.Equal("greet", animator.State);
        stage.Run(2);
        Assert.Equal("stand", animator.State);
    }

    [Fact]
    public void HoldingFillsTheMeridiansAndOnlyANewPressAsksForTheRank()
    {
        using var stage = Open(Account.Tester, LingXiao, page: 3);
        // Four seconds are longer than the filling takes, so the button is still held when the
        // meridians are full. That must not bring up the question about the rank.
        stage.Press("升 级", hold: 4);
        Assert.True(Hero.Meridian!.UpgradeState);
        Assert.DoesNotContain("确定", stage.Texts());
        stage.Press("升 星");
        Assert.Contains("经脉已注满\n是否花费3000金币升星？", stage.Texts());
    }

    [Fact]
    public void TheHeroWhoWasChosenBesideTheEquipmentGetsTheStones()
    {
        using var stage = Open(Account.Tester, LingXiao, page: 3);
        // Keeps the former hero's object, since Hero gives another one after ShowNext. The stone
        // has to be counted for the new hero, and none for the former.
        var before = Hero;
        Board.ShowEquipList(0);
        Board.ShowNext(1);
        stage.Press("返回");
        stage.Press("升 级");
        Assert.Equal((0, 1), (before.Meridian!.StoneUse, Hero.Meridian!.StoneUse));
    }

    [Fact]
    public void AClosedTabLeadsFromTheEquipmentToThePageOfTheHeroWhoWasChosenThere()
    {
        using var stage = Open(Account.New, LingXiao, page: 1);
        // The new player owns one hero, so a second is unlocked first; otherwise ShowNext would
        // have nobody to go to.
        Give(stage, Client.Hero[HongLing]!.SoulStone!.ID, 10);
        Client.Hero[HongLing]!.Unlock(Assert.True);
        stage.Run();
        // The names are taken before the change, so that the end can show that no skill of the
        // former hero is left on the page.
        string[] skills = [.. Hero.Skills.Select(static skill => skill.Data.Name)];
        Board.ShowEquipList(0);
        Board.ShowNext(1);
        // Talents are still closed at this level, so the press falls back to the skill page, now
        // that of HongLing.
        stage.Press("天赋");
        Assert.Equal(HongLing, Hero.Data.ID);
        Assert.Contains(Hero.Skills[0].Data.Name, stage.Texts());
        Assert.Empty(stage.Texts().Intersect(skills));
    }

    [Fact]
    public void WhoeverIsSentToAPageFromTheEquipmentSeesThatPage()
    {
        using var stage = Open(Account.New, LingXiao);
        Board.ShowEquipList(0);
        // The equipment list still covers the board here. Showing a page has to put it away, even
        // for the hero who is already shown.
        CharacterBoard.Show(Hero, 1);
        stage.Run();
        Assert.Contains(Hero.Skills[0].Data.Name, stage.Texts());
    }

    [Fact]
    public void AHeroRisesToTheSeventhStarAndNoFurther()
    {
        using var stage = Open(Account.Tester, LuMing, page: 3);
        // Each round fills the meridians, asks for the star, agrees to the price, waits for the
        // rise and confirms its result. Without that last press the next round couldn't go on. It
        // starts at the hero's present rank.
        for (int rank = Hero.Rank; rank < 7; rank++)
        {
            while (!Hero.Meridian!.UpgradeState) stage.Press("升 级", hold: 5);
            stage.Press("升 星");
            stage.Press("确定");
            stage.Run(4);
            Assert.Equal(rank + 1, Hero.Rank.Rank);
            stage.Press("确定");
        }
        Assert.Contains("满级", stage.Texts());
        // At the seventh star the button still answers, with the reason why there is no further
        // rise.
        stage.Press("进化");
        Assert.Contains("已进化至最高星级，无法进化", stage.Texts());
    }

    [Fact]
    public void HeroesRiseOnceThereAreMeridians()
    {
        using var stage = Open(Account.New, LingXiao);
        // The button is grey but not dead: a press tells what opens the meridians.
        Assert.True(Board.butDevelop.Node.Get<Fade>()!.Grey);
        stage.Press("进化");
        Assert.Contains(Client.Meridian.GetUpgradeFunc()!.Description, stage.Texts());
    }

    /// <summary>
    /// Asks the realm for the items and enters its reply in the client's bag, so both sides agree.
    /// The run at the end lets the reply arrive, and callers can read the new amounts straight
    /// away.
    /// </summary>
    static void Give(SignedInStage stage, int item, int amount)
    {
        Client.DataPack.Ask("RandomPlay", "Give", [item, amount], null, static reply =>
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null));
        stage.Run();
    }
}
