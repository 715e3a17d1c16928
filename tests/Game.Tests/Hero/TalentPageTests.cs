/*
 * Drives a hero's talent page through a signed-in stage: most tests show the board, press buttons
 * by their captions, and compare the texts on screen with the amounts the client then holds. The
 * hero is picked by the state of its talents, since a reset or a new draw only has something to
 * give back for levels above 1. Amounts are read before and after the step under test, and the
 * order of these reads matters because each confirmed request changes them. One test leaves the
 * screen out and sends the hero's requests directly, and another builds a lone button from its
 * parts.
 */
namespace Game.Tests.Hero;

using static HeroPages;

/// <summary>The page of a hero's talents, and the stones that they cost.</summary>
public sealed class TalentPageTests
{
    [Fact]
    public void WhatTalentsGivenBackBringIsToldBeforeAndIsNoMoreThanSoulMaterialIsWorth()
    {
        using var stage = new SignedInStage();
        var hero = Client.Me.GetMyHeros().Find(static hero => hero.Talents.TrueForAll(static talent => talent.Level > 1))!;
        // Both numbers must be read before the reset, which takes the levels back and adds the
        // stones.
        int spent = hero.Talents.Sum(static talent => talent.LevelData!.Total), before = hero.NowSoulStone;
        CharacterBoard.Show(hero, 2);
        stage.Run(1);
        stage.Press("重置");
        // The question is kept as text now, because the number it promises can only be checked
        // once the reset has been confirmed.
        string question = stage.Texts().Single(static text => text.StartsWith("是否花费"));
        stage.Press("确定");
        // The upgrade costs are summed after the reset, so they are those of talents that have
        // been put back, not of the levels they had before.
        int stones = hero.NowSoulStone - before, opening = hero.Talents.Sum(static talent => talent.UpgradeSoulStoneCost);
        Assert.EndsWith($"可得{stones}个{hero.Data.SoulStone!.Name}", question);
        Assert.Contains($"天赋重置成功，获得了 {stones} 个精魄", stage.Texts());
        // Material is rounded up to whole stones. At a cost of 100, a sum of 250 must give 3
        // stones, because 3 allows just the sums from 201 to 300.
        Assert.InRange(spent + opening, (stones - 1) * Client.Talent.StoneCost + 1, stones * Client.Talent.StoneCost);
        Assert.All(Client.Item.GetItems(ItemType.SoulStone), static stone =>
            Assert.True(SoulStonePowderDialog.RateOf(stone) < Client.Talent.StoneCost)); // or stones would multiply

        // Confirms the report of the first reset, so that the page below can be pressed again.
        stage.Press("确定");
        stage.Run(1);
        stage.Press("重置");
        Assert.Contains("天赋未升级，不用重置", stage.Texts()); // without asking for gems first
    }

    [Fact]
    public void EvenOneTalentOfTheLowestQualityBringsAStoneForTheGems()
    {
        using var stage = new SignedInStage();
        var hero = Client.Me.GetMyHeros().Find(static hero => hero.Talents.TrueForAll(static talent => talent is { Rating: 1, Level: 1 }))!;
        Do(hero.Talents[0].Upgrade); // or there is nothing to give back
        Do(hero.ResetTalent);
        for (int i = 0; i < 2; i++) Do(hero.Talents[0].Upgrade);
        // Read only here, so that whatever the first reset brought is not counted with the second.
        int before = hero.NowSoulStone;
        Do(hero.ResetTalent);
        Assert.Equal(before + 1, hero.NowSoulStone);

        // Assert.True is the callback itself, so a refused request fails the test at that step.
        // The stage then runs to let the reply come in before the next request.
        void Do(Action<Action<bool>> request)
        {
            request(Assert.True);
            stage.Run();
        }
    }

    [Fact]
    public void TheDotOfTalentsFollowsThoseThatWereDrawnAnew()
    {
        using var stage = Open(Account.Tester, LingXiao, page: 2);
        var dot = Board.redPointScript.RedPointTalent.Node;
        stage.Press("洗炼");
        stage.Press("确定");
        Assert.True(dot.Active);
        // The stage is not run between this change and the check, so the dot has to hear of the
        // amount at once, and from the talents that have just been drawn.
        Client.Me.CommonSoulStuff.SetAmount(0);
        Assert.False(dot.Active);
    }

    [Fact]
    public void ANewDrawTellsWhatItTakesAndWhatComesBack()
    {
        using var stage = new SignedInStage();
        CharacterBoard.Show(Client.Me.GetMyHeros().Find(static hero => hero.Talents.TrueForAll(static talent => talent.Level > 1))!, 2);
        stage.Run(1);
        int before = Client.Me.CommonSoulStuff.Amount;
        stage.Press("洗炼");
        string told = stage.Texts().Single(static text => text.StartsWith("旧天赋退回"));
        stage.Press("确定");
        int price = HeroInfo.TalentCount * Client.Talent.ResetCostPowderAmount;
        // Confirming takes the price and gives back material in one go, so the price is added to
        // the difference. With 100 before, a price of 30 and 90 afterwards, 20 came back.
        Assert.Equal($"旧天赋退回{Client.Me.CommonSoulStuff.Amount - before + price}魂晶", told);
    }

    [Fact]
    public void AHundredUsesFillTheBarOfExperienceWhichThenBeginsAnew()
    {
        using var stage = new SignedInStage(Account.New);
        var button = Add<TalExpButton>();
        // No page surrounds the button here, so the bar and the label it writes to must be set
        // before the first use.
        button.expbar = Add<ProgressBar>();
        button.talexp = Add<Label>();
        // Each use brings 5 points, so 99 of them stop at 495, one short of the level.
        for (int i = 0; i < 99; i++) button.UseItem();
        Assert.Equal(("495/500", 0.99f), (button.talexp.Text, button.expbar.Value));
        Assert.DoesNotContain("天赋升级成功", stage.Texts());
        button.UseItem();
        // At the moment of the level the text already counts from 0 again, while the bar still
        // stands full.
        Assert.Equal(("0/500", 1f), (button.talexp.Text, button.expbar.Value));
        Assert.Contains("天赋升级成功", stage.Texts());

        static T Add<T>() where T : Component, new() => new Node("Part", UI.Dialog.Node).Add<UiRect>().Node.Add<T>();
    }

    [Fact]
    public void LocksAreLimitedByThoseThatThePlayerHas()
    {
        using var stage = Open(Account.Tester, LingXiao, page: 2);
        var page = Board.Node.GetBelow<TalentPage>()!;
        Client.Me.TalentLock.SetAmount(1);
        // The first press takes the only lock there is, and the second finds none left, so it asks
        // about buying and leaves its talent open.
        foreach (var talent in page.talents[..2]) stage.Press(talent.imgLock.Node);
        Assert.Contains("当前天赋锁不足，是否购买天赋锁？", stage.Texts());
        Assert.Equal([0], page.LockTalentIDs());

        // With no lock left, the refresh must open the talent that was held and say so.
        Client.Me.TalentLock.SetAmount(0);
        CharacterBoard.Refresh();
        Assert.Contains("天赋锁不足，已打开被锁天赋！", stage.Texts());
        Assert.Empty(page.LockTalentIDs());
    }

    [Fact]
    public void ALockIsMeantForOneHero()
    {
        using var stage = Open(Account.Tester, LingXiao, page: 2);
        var page = Board.Node.GetBelow<TalentPage>()!;
        stage.Press(page.talents[0].imgLock.Node);
        CharacterBoard.Refresh();
        Assert.Equal([0], page.LockTalentIDs());
        // A refresh for the same hero keeps the lock, but turning to the next hero drops it.
        Board.ShowNext(1);
        Assert.Empty(page.LockTalentIDs());
    }

    [Fact]
    public void ChosenStonesAreKeptWhileTheListScrollsAndLeaveTheBagOnlyWithTheAnswer()
    {
        using var stage = new SignedInStage();
        SoulStonePowderDialog.Show();
        stage.Run(1);
        var list = UI.Dialog.Node.GetBelow<SoulStonePowderDialog>()!.scrollContent;
        var (stones, material) = (Client.Me.CommonSoulStone.Amount, Client.Me.CommonSoulStuff.Amount);
        for (int i = 0; i < 3; i++)
        {
            // The item is fetched from the list on every round, because scrolling to the end and
            // back may have put another node in its place.
            stage.Press(list.GetItem(0)!.Node);
            foreach (int entry in new[] { list.GetDataLength(), 0 })
            {
                list.Index = entry;
                stage.Run();
            }
        }
        stage.Press(((AmountChoiceItem)list.GetItem(0)!).cutButton.Node);
        Assert.Equal(stones, Client.Me.CommonSoulStone.Amount);
        stage.Press("化魂");
        // Three were chosen and one was taken back, so two stones go, and each brings one piece of
        // material.
        Assert.Equal((stones - 2, material + 2), (Client.Me.CommonSoulStone.Amount, Client.Me.CommonSoulStuff.Amount));
    }
}
