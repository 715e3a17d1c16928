/*
 * Plays the whole game by clicks to raise one hero in eleven ways, then starts it again and
 * compares what was kept. Each step is a method that works on the hero the board shows, and the
 * first test checks after it that the battle power has risen and is shown. The steps build on one
 * another, so their order matters. Describe puts the hero's state into one text, taken before the
 * game is closed and again after signing in. Both sessions run on the same NewComputer, which
 * carries the account and its progress from one to the other.
 */
using Engine.Tests;

namespace Game.Tests.Hero;

/// <summary>A hero is taken through its growth by pressing, in the whole game.</summary>
public sealed class HeroGrowthPlayTests
{
    /// <summary>
    /// Follows the board, so it means another hero as soon as the board turns to one. Drink keeps
    /// the first in a local for that reason.
    /// </summary>
    static HeroInfo Hero => CharacterBoard.ShowHeroInfo;

    [Fact]
    public void AHeroGrowsInEveryWayAndIsTheSameAfterSigningInAgain() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        int id;
        string grown;
        using (var game = computer.Play())
        {
            NewComputer.Register(game, "tester");
            game.Click("进入游戏");
            game.ClickOn("HeroListName");
            game.ClickOn("Heroes/8027");
            id = Hero.Data.ID;
            // Drinking comes first because skills can't get ahead of the hero's level. The rating
            // comes before the shared skill, whose second level asks it of all partners, and the
            // rank before the next meridians, as rising empties them.
            Action<PlayedGame>[] steps =
                [Drink, RaiseSkills, RaiseTalents, OpenHistory, RaiseRating, Wear, RaiseCombo, RaiseRank, FillNextMeridians,
                    LearnMantra, EarnBadge];
            foreach (var step in steps)
            {
                int before = Hero.BattlePoint;
                step(game);
                game.Run(1);
                // Holds for all the steps, so a new one has to raise the battle power too. The
                // message names the method that failed.
                Assert.True(Hero.BattlePoint > before, $"{step.Method.Name} has led from {before} to {Hero.BattlePoint}");
                game.Read($"战力 {Hero.BattlePoint:N0}");
            }
            game.Draw("hero-grown");
            game.Press(Key.Escape);
            game.Draw("hero-list-grown");
            game.Press(Key.Escape);
            Assert.Equal(UIType.Dialog_MainMenu_Main, UI.Dialog.CurrentMenu);
            // Taken by id after leaving the board, in the same way as after signing in again, when
            // no board is open.
            grown = Describe(id);
        }
        using (var game = computer.Play())
        {
            game.Click("进入游戏");
            game.Until(static () => Client.IsInited);
            Assert.Equal(grown, Describe(id));
            // The total that the client holds has to equal one added up anew from the heroes.
            Assert.Equal(Client.Me.GetTotalBattlePower(), Client.Me.TotalBattlePower);
        }
        return true;
    });

    [Fact]
    public void WhoClosesTheGameWithAHeroOpenKeepsTheSkillLevelsJustGiven() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        string grown;
        using (var game = computer.Play())
        {
            NewComputer.Register(game, "tester");
            game.Click("进入游戏");
            game.ClickOn("HeroListName");
            game.ClickOn("Heroes/8027");
            Drink(game); // skills can't get ahead of their hero
            game.Click("技能");
            string before = Describe(8027);
            // The game is closed right after these clicks with the page still open. Levels that
            // were kept back on the client would be missing when the text is compared in the next
            // session.
            for (int i = 0; i < 3; i++) game.ClickOn("First/Add");
            grown = Describe(8027);
            Assert.NotEqual(before, grown);
        }
        using (var game = computer.Play())
        {
            game.Click("进入游戏");
            game.Until(static () => Client.IsInited);
            Assert.Equal(grown, Describe(8027));
        }
        return true;
    });

    static void Drink(PlayedGame game)
    {
        // Kept because the board changes hero twice below, and the potions are meant for this one.
        var hero = Hero;
        game.Click("升级");
        ClickBeside(8029); // the others stay within reach
        Assert.Equal(8029, Hero.Data.ID);
        game.ClickAt(CharacterBoard.instance!.arrows[1].Node.Rect!.OnScreen.Center); // and so does the next one
        Assert.NotEqual(8029, Hero.Data.ID);
        ClickBeside(hero.Data.ID);
        // Three large potions lift the level far enough for the skills, talents and spirit stones
        // of the later steps.
        for (int i = 0; i < 3; i++) game.Click("+20000");
        game.Draw("hero-drinks");
        ClickBeside(hero.Data.ID);
        game.Press(Key.Escape); // closes it wherever the pointer is

        game.Click("升级");
        game.Run(0.5f); // as it grows it covers them for a moment
        game.ClickAt(CharacterBoard.instance!.infoToggle[1].Node.Rect!.OnScreen.Center); // so do the tabs
        // A click on a tab behind the open dialog both closes the dialog and opens that tab, the
        // one at index 1.
        Assert.Equal((null, 1), (CharacterLvUpDialog.instance, CharacterBoard.ShowCharacterToggle));

        // Clicks at a place on the screen and not on a node, so anything that covers the hero's
        // picture would get the click and fail the check that follows.
        void ClickBeside(int id) => game.ClickAt(CharacterBoard.instance!.company.Node.Find($"{id}")!.Rect!.OnScreen.Center);
    }

    static void RaiseSkills(PlayedGame game)
    {
        game.Click("技能");
        // Skills begin at level 1, so three clicks on the first make 4 and one on the second makes
        // 2, as checked below.
        for (int i = 0; i < 3; i++) game.ClickOn("First/Add");
        game.ClickOn("Second/Add");
        game.Click("设为主技能");
        game.Until(static () => Hero.MainSkill == 1);
        Assert.Equal([4, 2, 1, 1, 1], Hero.Skills.Select(static skill => skill.Level));
        game.Click("全部升级");
        game.ReadBeginning("战力+");
        game.Draw("skills-price");
        game.Click("确定");
        // Done when no skill can be raised any further. The second has to pass 4 as well, which
        // shows that the button raised more than the first skill.
        game.Until(static () => Hero.Skills[1].Level > 4 && !Hero.Skills.Exists(static skill => skill.CanUpgrade));
    }

    static void RaiseTalents(PlayedGame game)
    {
        game.Click("天赋");
        // The first talent will be locked and must remain the very same object. The third will be
        // thrown out by the refining and brought back by the exchange.
        var (kept, replaced) = (Hero.Talents[0], Hero.Talents[2]);
        game.ClickOn("Material/More");
        game.Click("+6");
        game.Click("化魂");
        game.Read("化魂成功");
        game.Press(Key.Escape);
        game.ClickOn("Locks/More");
        game.ClickOn("Chooser/More");
        game.Click("购买");
        game.Read("x10002");
        game.ClickOn("First/Lock");
        game.Click("洗炼");
        game.Click("确定");
        // The number read before was 10002: refining once with one talent locked has used up one.
        game.Read("x10001");
        Assert.Same(kept, Hero.Talents[0]);
        game.Click("置换");
        game.Run(1);
        var lists = UI.Dialog.GetBaseUI<DiscardedTalentDialog>(UIType.Dialog_DiscardedTalent)!;
        // With the first talent locked, the discarded ones begin with the former second, so item 1
        // is the former third. It goes back to place 2, counted from zero.
        game.ClickAt(lists.contentDiscarded.list.GetItem(1)!.Node.Rect!.OnScreen.Center); // by place: a name may be in both lists
        game.ClickAt(lists.contentUsing.list.GetItem(2)!.Node.Rect!.OnScreen.Center);
        game.Click("置换");
        game.Click("确定");
        game.Read("置换成功");
        game.Press(Key.Escape);
        Assert.Equal(replaced.Data, Hero.Talents[2].Data);
        // Waits for each level before the next click, as a level counts only once it has been
        // granted. From 1 this takes five clicks.
        for (int level = 2; level <= 6; level++)
        {
            game.ClickOn("First/Raise");
            game.Until(() => kept.Level == level);
        }
    }

    static void OpenHistory(PlayedGame game)
    {
        game.Click("传记");
        game.Click("激 活");
        game.Click("阅 读");
        game.Read(Hero.Historys[0]!.Data.Story);
        game.Press(Key.Escape);
        game.Draw("hero-history");
    }

    static void RaiseRating(PlayedGame game)
    {
        game.Click("元神");
        // Tried too early on purpose: the page has to say what is missing. Only after all spirit
        // stones are set does the same button work.
        game.Click("进阶");
        game.Read("英雄元神镶嵌齐全才可进阶");
        game.ClickOn("InnerPanel/First");
        game.Click("装备");
        game.Click("一键镶嵌");
        game.Read("英雄元神镶嵌齐全，可以进阶");
        game.Draw("hero-spirit");
        game.Click("进阶");
        Rise(game, "进阶成功");
    }

    /// <summary>
    /// One piece is put on by hand, the rest by the button that changes all at once. Waiting until
    /// no place is null covers both.
    /// </summary>
    static void Wear(PlayedGame game)
    {
        game.ClickOn("Worn/Robe");
        game.Click("装 备");
        game.ReadBeginning("基础生命：+");
        game.Draw("hero-wears");
        game.ClickOn("Worn/Ring");
        game.Click("一键换装");
        game.Until(static () => Hero.Equips.All(static piece => piece is not null));
        game.ReadBeginning("换上了");
    }

    static void RaiseCombo(PlayedGame game)
    {
        game.Click("仙缘");
        game.Click("升 级");
        game.Click("+30");
        game.ReadBeginning("解锁Lv.2需要组合英雄全部达到 品阶：");
        // The second level is locked until all heroes of the combination have the rating. The
        // shown hero got it in RaiseRating, so only the partners are brought up here.
        foreach (var partner in Hero.ComboSkillInfos[0].Data.GetHeroDatas().Except([Hero.Data])) CatchUp(game, partner.MyInfo!);
        for (int i = 0; i < 4; i++) game.Click("+30");
        game.Draw("hero-combo");
        game.Click("升 级");
        game.Until(static () => Hero.ComboSkillInfos[0].Level == 2);
        game.Press(Key.Escape);
        game.Press(Key.Escape);
    }

    /// <summary>
    /// Raises a partner by calls instead of clicks, since only the shown hero's growth is under
    /// test. Potions come first because spirit stones need a hero level, and the stones before the
    /// upgrade, which is refused while a place is empty. The short runs let one request be answered
    /// before the next relies on it.
    /// </summary>
    static void CatchUp(PlayedGame game, HeroInfo partner)
    {
        Client.Item.GetItems(ItemType.ExpPotion)[^1].MyInfo!.Use(1, [partner], null);
        Client.DataPack.AddAllWait();
        partner.Rating.AllEquip();
        game.Run(0.1f);
        partner.Rating.UpgradeRating(static (isDone, _, _) => Assert.True(isDone));
        game.Run(0.1f);
    }

    static void RaiseRank(PlayedGame game)
    {
        game.Click("进化");
        // The upgrade is refused until the meridians are full; the loop then puts in stones until
        // UpgradeState says so, however many that takes.
        game.Read("精魄未注入满，无法进化");
        while (!Hero.Meridian!.UpgradeState) game.ClickOn("Meridian/Upgrade");
        game.Draw("hero-meridians");
        game.Click("升 星");
        Rise(game, "进化成功");
        Assert.False(Hero.Meridian.NotifyMark!.IsNotify);
    }

    /// <summary>These stones are still on the page when it is left.</summary>
    static void FillNextMeridians(PlayedGame game)
    {
        while (Hero.Meridian is not { MeridianLevel: 1, StoneInNextLevel: 2 }) game.ClickOn("Meridian/Upgrade");
    }

    static void LearnMantra(PlayedGame game)
    {
        game.Click("真言");
        game.Click("明王言");
        // Goes through both refusals first: no attribute chosen, then none to spend. Breaking
        // through to level 2 brings the points, and two clicks then count 1/10 and 2/10.
        game.Click("升级属性");
        game.Read("请选择要升级的属性");
        game.ClickOn("3/Second");
        game.Click("升级属性");
        game.Read("无法升级属性点，请参悟真言并破境");
        game.Click("参悟真言");
        game.Click("+5000");
        game.Click("破境");
        game.Read("破境成功");
        game.Press(Key.Escape);
        game.Read("真言 : 明王言 Lv.2");
        game.Click("升级属性");
        game.Read("(1/10)");
        game.Click("升级属性");
        game.Read("(2/10)");
        game.Press(Key.Escape);
    }

    static void EarnBadge(PlayedGame game)
    {
        game.Click("魂印");
        game.Click("解锁");
        game.Click("升级");
        // Unlocking gives level 1 and the click before the loop only opens the page. Levels 2 to 4
        // come from one button, while the step to 5 needs the other.
        foreach (var (step, level) in new[] { ("升级", 2), ("升级", 3), ("升级", 4), ("突破", 5) })
        {
            game.Click(step);
            game.Until(() => Hero.SoulBadge!.Level == level);
        }
        game.Click("取消");
        game.Read($"{UIData.StrColorDarkGreen}额外生命值：+160   (已解锁){UIData.StrColorEnd}");
    }

    /// <summary>It is presented once: one answer leads back to the board.</summary>
    static void Rise(PlayedGame game, string title)
    {
        game.Click("确定");
        game.Draw("hero-rises");
        game.Read(title);
        game.Draw("hero-has-risen");
        game.Click("确定");
        game.Run(3);
        Assert.Equal(UIType.Menu_Character, UI.Dialog.CurrentStack.Top);
    }

    /// <summary>
    /// Puts values that the hero's document may not show beside it, such as talents, mantras and
    /// worn pieces, and has the battle power calculated afresh. One value to a line makes a failed
    /// comparison point at what was lost. A kind of growth that is added to the steps should be
    /// added here, or its loss would go unnoticed.
    /// </summary>
    static string Describe(int id)
    {
        var hero = Client.Me.GetMyHero(id)!;
        return string.Join('\n', [
            hero.ToJsonString(), $"power {hero.CalcBattlePoint()}",
            $"meridians {hero.Meridian!.MeridianLevel} with {hero.Meridian.StoneInNextLevel}, badge {hero.SoulBadge!.Level}",
            .. hero.Mantras.Values.Select(static mantra =>
                $"mantra {mantra.Level.Exp}, {mantra.Buffs.Values.Sum(buff => buff.BuffInfo.Level)}"),
            .. hero.Talents.Select(static talent => $"talent {talent.Data.ID} of {talent.Rating} at {talent.Level}"),
            .. hero.Equips.Select(static piece => $"wears {piece?.Data.ID}"),
            .. hero.ComboSkillInfos.Select(static combo => $"shares {combo.Data.ID} with {combo.Level.Exp}"),
            .. State.Growing.Goods,
        ]);
    }
}
