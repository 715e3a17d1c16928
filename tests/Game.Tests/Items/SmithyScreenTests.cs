/*
 * Plays through the equipment screens as a player would and checks both what they say and what the
 * client's data then holds. A test arranges pieces, materials and levels, opens a screen through
 * Open, presses things by name or by their text on the signed-in stage, and lets time run where a
 * reply or a movement is due. The stage and the static CharacterBoard.ShowHeroInfo are shared by
 * the steps of a test; xunit makes a new instance for each test, so both are set anew. Purse reads
 * and alters amounts, and refusals are checked against amounts read beforehand.
 */
using OrvPlugin.Focus;

namespace Game.Tests.Items;

public sealed class SmithyScreenTests : IDisposable
{
    /// <summary>
    /// These are numbers of items, of a piece of equipment and of a hero. The number of the
    /// whetstone is also the name under which its button is pressed.
    /// </summary>
    const int Gold = 10100, Whetstone = 30300, Thimble = 100001, LuMing = 8027;

    /// <summary>
    /// Field initializers run before the constructor's body, so the player is signed in by the time
    /// the constructor asks for a hero.
    /// </summary>
    readonly SignedInStage stage = new();

    public SmithyScreenTests() => CharacterBoard.ShowHeroInfo = Client.Me.GetMyHero(LuMing)!; // who has nothing on yet

    /// <summary>
    /// Read at each use, so it follows the board's static field if a screen shows another hero.
    /// </summary>
    static HeroInfo Hero => CharacterBoard.ShowHeroInfo;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ATapTakesOneMaterialHoldingOnlyDescribesItAndARefusalChangesNothing()
    {
        var piece = Client.Equip.GetInfo(Thimble).Find(static piece => piece.Rating == 2)!;
        // Read before the dialog opens, to show afterwards that a refusal cost nothing.
        int held = Purse.Of(Whetstone), gold = Purse.Of(Gold);
        Open(() => EquipUpgradeDialog.Show(piece));
        // A hold of 0.6 s must not choose the stone, so the infusion that follows finds nothing
        // added.
        stage.Press($"{Whetstone}", hold: 0.6f);
        stage.Press("灌 注");
        Assert.Contains("未添加材料", stage.Texts());

        // One tap offers 500 experience, which already fills the bar, so the second tap is turned
        // down.
        stage.Press($"{Whetstone}");
        Assert.Contains("500", stage.Texts());
        stage.Press($"{Whetstone}");
        Assert.Contains("当前灌注经验已满", stage.Texts());

        // The client's own count stays as it was, as the comparison below shows, so the infusion
        // is still tried and then refused.
        Purse.TakeUnseen(Gold);
        stage.Press("灌 注");
        stage.Escape();
        Assert.Equal((0, held, gold), (piece.Level.Exp, Purse.Of(Whetstone), Purse.Of(Gold)));
        // A dialog opened again must show the untouched state too, not what was chosen before.
        Open(() => EquipUpgradeDialog.Show(piece));
        Assert.Contains("0/2", stage.Texts());
    }

    [Fact]
    public void WhoLacksOnlyAHammerIsNotSentForMoreSand()
    {
        var piece = Client.Equip.GetInfo(Thimble).Find(static piece => piece.Rating == 2)!;
        var hammer = Client.Item.GetItems(ItemType.BreakItem).Find(static stone => stone.Rating == 2)!;
        // Just the hammer is missing; whetstones remain, so the message may still advise infusing
        // some.
        Purse.Set(hammer.ID, 0);
        Open(() => EquipUpgradeDialog.Show(piece));
        stage.Press("一键强化");
        Assert.Contains($"{hammer.Name}不足，还升不了一级，可以先灌注一些", stage.Texts());
        stage.Press($"{Whetstone}");
        stage.Press("灌 注");
        stage.Run(2);
        stage.Press("一键强化");
        // Texts are compared whole, so this needs the message without the advice: after the
        // infusion there is nothing more to gain from sand.
        Assert.Contains($"{hammer.Name}不足，还升不了一级", stage.Texts());
    }

    [Fact]
    public void ARarePieceIsFedToAnotherOnlyAfterAQuestion()
    {
        var (piece, rare) = (Client.Equip.GetInfo(100701)[0], Client.Equip.GetInfo(100702)[0]);
        // With two pieces left, the rare one is all there is to feed, and the bag can be compared
        // exactly at the end.
        foreach (var other in Client.Equip.GetInfo().Except([piece, rare])) Client.Equip.RemoveInfo(other);
        Open(() => EquipUpgradeDialog.Show(piece));
        stage.Press("100702");
        // Declining leaves the rare piece unchosen, so it has to be pressed again below.
        stage.Press("取消");
        Assert.Contains("0/2", stage.Texts());

        stage.Press("100702");
        stage.Press("确定");
        stage.Press("灌 注");
        // The rare piece is used up, and its experience is enough for the breakthrough to be
        // offered.
        Assert.Equal([piece], Client.Equip.GetInfo());
        Assert.Contains("突 破", stage.Texts());
    }

    /// <summary>
    /// Levels 44 and 45 stand on either side of a border between bands; 1 and 100 try the lowest
    /// and a high one.
    /// </summary>
    [Theory]
    [InlineData(1, 0), InlineData(44, 1), InlineData(45, 2), InlineData(100, 4)]
    public void TheSmithBeginsWithWhatHeroesOfThePlayersLevelCanWear(int level, int band)
    {
        Client.Me.Level.SetLevel(level);
        Open(EquipBoard.Show);
        Assert.Equal(band, Studio.Find<SynthesisBoard>(UI.Ins.Node).Single().tagBtn.Current);
    }

    [Fact]
    public void TheSmithBeginsWithWhatSomebodyCanWearAndAsksBeforeMakingWhatNobodyCan()
    {
        var (warriorsRing, magesRing) = (Client.Equip[100701]!, Client.Equip[100711]!);
        var mage = Client.Me.GetMyHeros().First(hero => hero.CanDressedEquip(magesRing));
        // Caps the levels: a hero at 95 falls to 88, one at 50 stays. Nobody can then wear either
        // ring, so the board falls back to the warriors' ring and asks before making it.
        foreach (var hero in Client.Me.GetMyHeros()) hero.Level.SetLevel(Math.Min(hero.Level, 88));
        int gold = Purse.Of(Gold);
        MakeTheFirst(warriorsRing.Name);
        stage.Press("取消");
        Assert.Equal(gold, Purse.Of(Gold));

        // One hero who can wear the mages' ring is enough to bring it to the front and to have it
        // made without a question.
        mage.Level.SetLevel(90);
        MakeTheFirst(magesRing.Name);
        Assert.Equal(gold - magesRing.GoldCost, Purse.Of(Gold));

        void MakeTheFirst(string name)
        {
            // An equipID of -1 names no recipe, so the one checked next is the board's own choice.
            Open(static () => EquipBoard.Show(levelIndex: 4, bodyIndex: 0, equipID: -1, EquipBoard.Crafting));
            Assert.Equal(name, Studio.Find<SynthesisInfo>(UI.Ins.Node).Single().labName.Text);
            stage.Press("开炉打造");
        }
    }

    [Fact]
    public void AStoneIsTakenOnlyForAQualityThatThePieceMightNotHave()
    {
        Open(static () => EquipBoard.Show(Client.Equip[100701]!)); // 宝器 at least
        var anvil = Studio.Find<SynthesisInfo>(UI.Ins.Node).Single();
        stage.Press("使用天工");
        stage.Press("StonePlace");
        // A stone for a quality that the piece reaches anyway would be wasted, so it is refused
        // and the place stays empty; the next quality up is taken.
        stage.Press("天工图·宝器");
        Assert.Contains("当前装备最低也是这一品质", stage.Texts());
        Assert.Null(anvil.RatingStone);
        stage.Press("天工图·灵器");
        Assert.Equal(5, anvil.RatingStone!.ItemParam);
    }

    [Fact]
    public void AQualityIsBrokenUpAtOnceButForWhatIsWorn()
    {
        var worn = Client.Equip.GetInfo(100011).Find(static piece => piece.Rating == 1)!;
        // Assert.True is the callback that receives the outcome, so a failure to put the piece on
        // fails the test here.
        worn.Set(Hero, Assert.True);
        // The worn piece has rating 1 and isn't counted, so this is what must be left in the bag.
        int others = Client.Equip.GetInfo().Count(static piece => piece.Rating > 1);
        Open(static () => EquipBoard.Show(0, 0, 0, EquipBoard.Store));
        stage.Press("精工");
        stage.Press("粗制");
        Assert.True(Studio.Find<EquipShelf>(UI.Ins.Node).Single().ScrollContent.BarValue > 0, "what is marked is in sight");
        stage.Press("强 化");
        Assert.Contains("无法批量强化装备", stage.Texts());

        // Raised directly in the data, so that the question has exactly one enhanced piece to warn
        // of.
        Client.Equip.GetInfo().Find(piece => piece.Rating == 1 && piece != worn)!.EnhantLevel = 1;
        stage.Press("分 解");
        Assert.Contains("将分解所有选中的装备，其中1件已经强化，是否继续？", stage.Texts());
        stage.Press("确定");
        Assert.Contains("批量分解装备", stage.Texts());
        // The worn piece survives on the hero although no piece of rating 1 is left in the bag:
        // GetInfo doesn't list what is worn.
        Assert.Equal((others, worn), (Client.Equip.GetInfo().Count, Hero.Equips[0]));
        Assert.DoesNotContain(Client.Equip.GetInfo(), static piece => piece.Rating == 1);
    }

    [Fact]
    public void APieceMeltsAfterAQuestionAndLeavesTheShelf()
    {
        // The first piece of the whole shelf is also the one that the store shows on opening,
        // which is why the melting question names it.
        var best = Client.Equip.GetEquipByType(EquipShelf.AllTypes)[0];
        Open(static () => EquipBoard.Show(0, 0, 0, EquipBoard.Store));
        stage.Press("分 解");
        Assert.Contains($"分解{best.Data.Name}可得", stage.Texts());
        stage.Press("投入熔炉");
        stage.Press("确定");
        stage.Escape(isAtOnce: true); // not while it melts
        stage.Run(2.5f);
        Assert.Contains("分解所得", stage.Texts());

        stage.Escape();
        var store = UI.Dialog.Node.GetBelow<EquipStoreBoard>()!;
        Assert.DoesNotContain(best, store.shelf.Equips);
        // Once the piece is gone, the store must describe the new first one and not keep the
        // melted one in view.
        Assert.Same(store.shelf.Equips[0], store.Info);
    }

    [Fact]
    public void ARecommendedPieceLeadsToTheSmithyAndAMissingMaterialToItsSources()
    {
        // With no pieces and none of the one material, the way must lead through the
        // recommendation to the smithy and there fail for want of cloth.
        foreach (var piece in Client.Equip.GetInfo()) Client.Equip.RemoveInfo(piece);
        Purse.Set(60102, 0);
        Open(static () => CharacterBoard.Show(Hero));
        stage.Press("Robe");
        stage.Press("推荐装备");
        stage.Press("洗白的长衫");
        stage.Press("开炉打造");
        Assert.Contains("材料不足，无法打造", stage.Texts());

        stage.Press("First");
        Assert.Equal(UIType.Dialog_GetPlace, UI.Dialog.CurrentDialog);
        Assert.Contains("粗麻", stage.Texts());
        // The first step back closes the list of sources, the second leaves the smithy for the
        // hero's menu where the way began.
        stage.Escape();
        stage.Escape();
        Assert.Equal(UIType.Menu_Character, UI.Dialog.CurrentMenu);
        Assert.Contains("我的装备", stage.Texts());
    }

    [Fact]
    public void AWeaponPromisesItsSkillAtTheLevelThatTheHeroHasIt()
    {
        var better = Client.Exclusive.FindDataByHeroID(Hero.Data.ID)!.ExclusiveSkillData;
        Hero.Skills.Find(skill => skill.Data.ID == better.ID)!.Level = 5;
        Open(ExclusiveEquipMainBoard.Show);
        // Guards the next check: if both levels read the same, finding the text would prove
        // nothing about the level.
        Assert.NotEqual(better.GetDescription(), better.GetDescription(5));
        Assert.Contains(better.GetDescription(5), stage.Texts());
    }

    [Fact]
    public void ChosenSoulStonesOutlastScrollingStopAtTheLimitAndStayInTheBagWhenRefused()
    {
        var stone = Hero.Data.SoulStone!;
        int id = Client.Exclusive.FindDataByHeroID(Hero.Data.ID)!.ID, held = stone.NowAmount;
        // Two stones short of the next level: 2 * ConsumeMine added to this gives just the Exp
        // that the table asks at index 19.
        int lastStep = Client.Exclusive.ExclusiveLevelDatas[19].Exp - 2 * Client.Exclusive.ConsumeMine;
        Hero.LoadExclusiveEquip(new JObject { ["ID"] = id, ["Level"] = 19, ["Exp"] = lastStep, ["Break"] = 0 }); // unknown to the realm
        Open(static () => ExclusiveEquipUpgradeDialog.Show(Hero.ExclusiveEquipInfo!));
        var dialog = (ExclusiveEquipUpgradeDialog)UI.Dialog.CurrentScreen!;
        stage.Press($"{stone.ID}");
        // Scrolls far down and back, so the choice must be kept by the dialog and not by the row
        // that showed it.
        foreach (int row in new[] { 30, 0 })
        {
            dialog.ScrollContent.Index = row;
            stage.Run(0.5f);
        }
        // The long hold would add stone after stone, but with one chosen already there is room for
        // one more: two in all, which reaches level 20.
        stage.Press($"{stone.ID}", hold: 2);
        Assert.Equal((2, 20), (dialog.Choice.ChosenOf(stone), dialog.Choice.Level));

        stage.Press("注入精魄");
        stage.Escape();
        // The refusal must leave the stones in the bag and the weapon at its earlier experience.
        Assert.Equal((held, lastStep), (stone.NowAmount, Hero.ExclusiveEquipInfo!.Level.Exp));
    }

    [Fact]
    public void TheAnvilTakesWhatAnyHeroWearsButNothingPlain()
    {
        // Takes a hero other than the shown one, so that the anvil has to be switched to someone
        // else's pieces.
        var hero = Client.Me.GetMyHeros().First(static hero =>
            hero != Hero && hero.Level == 1 && hero.CanDressedEquip(Client.Equip[100011]!));
        Client.Equip.GetInfo(100011).Find(static piece => piece.Rating == 1)!.Set(hero, Assert.True);
        Client.Equip.GetInfo(100014).Find(static piece => piece.Rating == 2)!.Set(hero, Assert.True);
        Open(EnchantBoard.Show);
        stage.Press("切换英雄");
        stage.Press(hero.Data.Name);
        stage.Press("Ring");
        Assert.Contains("只有绿色及以上品质的装备才可以强化", stage.Texts());

        // The refused ring isn't put on the anvil, so these presses work on the green piece in
        // slot 3 and raise it to 1.
        foreach (string press in new[] { $"{Whetstone}", "灌 注", "突 破" }) stage.Press(press);
        Assert.Equal(1, hero.Equips[3]!.EnhantLevel);
    }

    [Fact]
    public void ABareHeroIsDressedAndComesBackToTheAnvil()
    {
        var ring = Client.Equip.GetInfo(100011).Find(static piece => piece.Rating == 2)!;
        // With one ring left, its score names a single entry to press further down.
        foreach (var other in Client.Equip.GetInfo().Where(other => other != ring)) Client.Equip.RemoveInfo(other);
        Open(static () => EnchantBoard.Show(Hero));
        stage.Press("去穿戴");
        stage.Press($"评分 {ring.GearScore}");
        stage.Press("装 备");
        // Leaving the hero's menu leads back to the anvil, which must now show the ring just put
        // on.
        stage.Escape();
        Assert.Contains($"精工·{ring.Data.Name}", stage.Texts());
    }

    [Fact]
    public void WhatIsRefusedAtOnceIsNoSuccess()
    {
        int celebrated = 0;
        // Counts the event that reports a successful enhancement; a refusal must not raise it.
        Client.EventMgr.AddListener(EventEnum.Task_EquipIntensify, (_, _) => celebrated++);
        Open(static () => EquipUpgradeDialog.Show(Client.Equip.GetInfo(Thimble).Find(static piece => piece.Rating == 2)!));
        // Taken after the dialog has opened, so the client still believes that it can pay and
        // sends the request.
        Purse.TakeUnseen(Gold);
        foreach (string press in new[] { "一键强化", "强化" }) stage.Press(press);
        Assert.Equal(0, celebrated);

        foreach (var piece in Client.Equip.GetInfo()) Client.Equip.RemoveInfo(piece);
        Client.Equip.AddInfo(new(Client.Equip[100011]!, 2, 0, 0) { Index = 999 }); // the realm knows nothing of it
        Open(static () => CharacterBoard.Show(Hero));
        CharacterBoard.instance!.EquipAll();
        stage.Run(0.2f);
        Assert.Null(Hero.Equips[Client.Equip[100011]!.EqIndex]);
        // There was a better piece and it was refused, so saying that the bag has none would be
        // wrong.
        Assert.DoesNotContain("背包里没有更好的装备", stage.Texts());
    }

    [Fact]
    public void TheWayToASourceIsStillThereWhenAllScreensAreMadeAnewAsAfterABattle()
    {
        Open(static () => EquipBoard.Show(0, 0, 0, EquipBoard.Store));
        stage.Press("强 化");
        stage.Press("获取材料");
        // Changed while the sources are open, so the dialog beneath can show 77 only if it is made
        // anew from present data.
        Purse.Set(Whetstone, 77);
        // Passing the current stack rebuilds the same screens, and the two steps back must then
        // find the upgrade dialog and the store.
        Open(static () => UI.Dialog.BackToMainMenu(UI.Dialog.CurrentStack));
        Assert.Contains("磨石", stage.Texts());

        stage.Escape();
        // Assert.Subset takes the larger set first: both texts must be among those on the screen.
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { "神兵·登云履", "77" });
        stage.Escape();
        Assert.Contains("批量分解", stage.Texts());
    }

    [Fact]
    public void WithKeysADrawerLeadsToItsChosenRecipeOrElseToTheFirst()
    {
        FocusManager.Ins.Enable = true;
        Open(EquipBoard.Show);
        var board = UI.Dialog.Node.GetBelow<SynthesisBoard>()!;
        var chosen = board.Info.data!;
        FocusManager.Ins.Focus(board.items[chosen.EqIndex].Handle.Get<FocusItem>());
        Remote.Press(Key.Down);
        Assert.Same(chosen, Marked());

        // The remainder wraps round: after the last drawer comes the first, so the index stays in
        // range.
        var other = board.items[(chosen.EqIndex + 1) % board.items.Length];
        FocusManager.Ins.Focus(other.Handle.Get<FocusItem>());
        Remote.Press(Key.Enter);
        Remote.Press(Key.Down);
        // The chosen recipe isn't in this drawer, so Down must fall back to its first entry.
        Assert.Same(other.Content.AllBelow<EquipDataItem>()[0].data, Marked());

        // Gives null when the focus is on something other than a recipe, which fails the
        // comparison.
        static EquipData? Marked() => FocusManager.Ins.CurrentFocusItem?.Get<EquipDataItem>()?.data;
    }

    [Fact]
    public void WithKeysOnlyWhoeverGoesToTheAnvilForgesAndOnlyOnce()
    {
        FocusManager.Ins.Enable = true;
        Open(EquipBoard.Show);
        int before = Client.Equip.GetInfo().Count;
        // Twelve presses without stepping down to the anvil must forge nothing; twelve after it
        // must forge one piece, not twelve.
        PressOn();
        Assert.Equal(before, Client.Equip.GetInfo().Count);
        Remote.Press(Key.Down);
        PressOn();
        Assert.Equal(before + 1, Client.Equip.GetInfo().Count);
        Remote.Press(Key.Escape); // also while the piece is described
        Assert.NotEqual(UIType.Menu_Equip, UI.Dialog.CurrentMenu);

        void PressOn()
        {
            for (int presses = 0; presses < 12; presses++)
            {
                Remote.Press(Key.Enter);
                // Without waiting for the replies, a second forging might not yet show in the
                // count.
                SignedInStage.AwaitReplies();
            }
        }
    }

    void Open(Action show)
    {
        // Lets pending work settle before the screen is asked for, then gives it a second to open,
        // so that the presses find it ready.
        stage.Run();
        show();
        stage.Run(1);
    }
}
