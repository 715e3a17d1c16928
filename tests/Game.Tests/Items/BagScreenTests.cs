/*
 * Plays through the bag and the screens around it: selling, using, buying, finding sources and
 * fusing. Tests set amounts through Purse, open a screen, press buttons by caption or item ID, and
 * then compare amounts, texts and the dialog on top. OpenBag goes through Open, which lets the
 * stage run before and after showing a screen, so that earlier changes have settled and the new
 * screen can be pressed. All steps of a test share one stage, made anew for each test.
 */
using System.Numerics;
using Game.Tests.Features;

namespace Game.Tests.Items;

public sealed class BagScreenTests : IDisposable
{
    const int Gold = 10100, Gem = 10200, Whetstone = 30300, Sand = 30301, StarSand = 30302, Pill = 30400, Ticket = 20502, Dew = 41403;

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhatIsSoldOutLeavesTheBagAndARefusedSaleStays()
    {
        Purse.Set(Whetstone, 7);
        int gold = Purse.Of(Gold);
        OpenBag(Whetstone);
        stage.Press("出 售");
        Assert.DoesNotContain("140", stage.Texts()); // one is chosen
        stage.Press("最大");
        Assert.Contains("140", stage.Texts());
        // The stones are taken without the client noticing, so the sale is refused, and the dialog
        // and the amounts it knows must stay as they were.
        Purse.TakeUnseen(Whetstone);
        stage.Press("确认出售");
        Assert.Equal((UIType.Dialog_Sell, 7, gold), (UI.Dialog.CurrentDialog, Purse.Of(Whetstone), Purse.Of(Gold)));

        Purse.Set(Whetstone, 7);
        stage.Press("确认出售");
        // Seven whetstones at 20 gold each make 140.
        Assert.Equal(gold + 140, Purse.Of(Gold));
        Assert.Same(Client.Bag.GetItems(ItemClass.Material)[^1], PackageBoard.ShowItemInfo); // it stood beside it
    }

    [Fact]
    public void WhateverLiesInTheBagIsFoundAgain()
    {
        // These types are left out of the search, so they need neither a price nor a source.
        ItemType[] wonOnce =
        [
            ItemType.CashTicket, ItemType.RewardMonthCard, ItemType.StoryItem,
            ItemType.PlayerHeadFrame, ItemType.PlayerHeadTitle, ItemType.PlayerHeadTitleRob,
        ];
        List<ItemData> items = [.. Client.Item];
        var lasting = items.FindAll(item => item.InBag && !wonOnce.Contains(item.ItemType));
        for (int level = 1; level <= Client.Player.MaxLevel; level++) // shops change their goods with it
        {
            Client.Me.Level.SetLevel(level);
            // An item passes if it can be bought directly or has at least one source, and this
            // must hold at each level on its own.
            Assert.DoesNotContain(lasting, static item => item.ConsumeData is null && GetPlaceDialog.SourcesOf(item).Count == 0);
        }
    }

    [Fact]
    public void WhatLiesInTheBagIsToldApartByItsPictureOrFrame()
    {
        List<ItemData> items = [.. Client.Item];
        // Items fall into one group when picture and quality are both the same. The names are
        // joined so that a failure tells which ones look alike.
        var alike = items.Where(static item => item.InBag).GroupBy(static item => (item.Icon.Content?.SpriteName, item.Rating))
            .Where(static group => group.Count() > 1).Select(static group => string.Join(" ", group.Select(static item => item.Name)));
        Assert.Empty(alike);
    }

    [Fact]
    public void AStoneThatAHeroWaitsForIsSoldOnlyAfterAQuestion()
    {
        // A place not yet filled means that its hero still waits for this stone, which is what
        // brings up the question.
        int stone = Client.Me.GetMyHeros().SelectMany(static hero => hero.SpiritStones).First(static place => !place.Equiped).Slot.Data.ID;
        Purse.Set(stone, 2);
        OpenBag(stone);
        stage.Press("出 售");
        stage.Press("确认出售");
        stage.Press("取消");
        // Saying no must leave both stones in the bag, and the sale dialog open for the next
        // press.
        Assert.Equal(2, Purse.Of(stone));
        stage.Press("确认出售");
        stage.Press("出售");
        Assert.Equal(1, Purse.Of(stone));
    }

    [Fact]
    public void APageShowsItsOwnGoods()
    {
        PackageBoard.Show();
        stage.Run(1);
        stage.Press("材料");
        Assert.Same(Client.Bag.GetItems(ItemClass.Material)[0], PackageBoard.ShowItemInfo);
    }

    [Fact]
    public void TheMarketSellsAsManyAsThePlayerCanPayAndThenLeadsToMoreMoney()
    {
        Purse.Set(Dew, 1);
        Purse.Set(Gem, 35);
        GetPlaceDialog.Show(Client.Item[Dew]!);
        stage.Run(1);
        stage.Press("最大");
        stage.Press("购买");
        // At 10 each, 35 pay for three, which makes 4 with the one already held and leaves 5. That
        // is too little for the next one, so the second purchase leads to the question.
        Assert.Equal((4, 5), (Purse.Of(Dew), Purse.Of(Gem)));
        stage.Press("购买");
        Assert.Contains("元宝不足，是否充值？", stage.Texts());
    }

    [Fact]
    public void BoxesAreOpenedByTheNumberAndByChoice()
    {
        Purse.Set(31301, 3);
        Purse.Set(80001, 1);
        OpenBag(31301);
        stage.Press("使 用");
        // One is chosen at first, so a single press makes it two, and one of the three boxes
        // stays.
        stage.Press("More");
        stage.Press("打开");
        stage.Press("确定");
        Assert.Equal(1, Purse.Of(31301));

        int crystals = Purse.Of(31200);
        // Things in the bag are found by their ID, and the choice in the box by its amount.
        stage.Press("80001");
        stage.Press("使 用");
        stage.Press("40");
        stage.Press("确定");
        Assert.Equal((UIType.Dialog_GetItem, crystals + 40), (UI.Dialog.CurrentDialog, Purse.Of(31200)));
    }

    [Fact]
    public void WhoeverClicksOnAfterTheLastOfAStackUsesNothingOfTheNextOneUntilTheyPauseOrChooseIt()
    {
        const int tonic = 30501, pill = 30500;
        // These would otherwise lie between the two in the bag, and the pill must be the one that
        // moves up once the tonic is gone.
        foreach (int between in new[] { 30401, 31000, 90200, 90100 }) Purse.Set(between, 0);
        Purse.Set(tonic, 1);
        // Stamina is brought down by a request, and the value and time from the reply are then set
        // here, so that both ends agree.
        Client.DataPack.Ask("RandomPlay", "Tire", [Client.Me.Stamina.NowValue], null,
            static reply => Client.Me.Stamina.SetValue(reply[0].AsInt(), reply[1].AsLong()));
        int pills = Purse.Of(pill);
        OpenBag(tonic);
        // The spot is taken once and clicked blindly, as a quick hand would, whatever the button
        // stands for by then.
        var use = stage.Find("使 用").Rect!.OnScreen.Center;
        var hand = new QuickHand(stage.Step);
        // The first click uses the only tonic. The other four land while the pill is already
        // shown, and must use none.
        for (int clicks = 0; clicks < 5; clicks++) Click(use);
        Assert.Equal((pill, 0, pills), (PackageBoard.ShowItemInfo!.Data.ID, Purse.Of(tonic), Purse.Of(pill)));
        // Choosing the pill by hand lifts the hold, so the very next click uses one.
        Click(stage.Find($"{pill}").Rect!.OnScreen.Center);
        Click(use);
        Assert.Equal(pills - 1, Purse.Of(pill));

        void Click(Vector2 place)
        {
            hand.Click(place);
            hand.Play(12);
        }
    }

    [Fact]
    public void ATicketWaitsInTheBagUntilItIsUsed()
    {
        int days = Client.Me.MonthCard.RemainDays;
        Purse.Set(Ticket, 2);
        OpenBag(Ticket);
        stage.Press("使 用");
        Assert.Equal((1, days + 30), (Purse.Of(Ticket), Client.Me.MonthCard.RemainDays));
        Assert.Contains("月卡延长了30天", stage.Texts());
    }

    [Fact]
    public void TeaSaysHowManySkillPointsThereAreNow()
    {
        var skill = Client.Me.GetHeroEnumerator().SelectMany(static hero => hero.Skills).First(static skill => skill.CanUpgrade);
        // A skill point has to be spent first, because tea is refused while the points are full.
        skill.SimulateUpgrade(null);
        skill.Upgrade(null);
        SignedInStage.AwaitReplies();
        OpenBag(31000);
        stage.Press("使 用");
        stage.Press("确定");
        Assert.Contains($"现有{Client.Hero.SkillPoint!.MaxValue}点技能点", stage.Texts());
    }

    /// <summary>
    /// With no points missing the tea is refused outright, and with 5 missing it would bring more
    /// than fits, so the player is asked.
    /// </summary>
    [Theory]
    [InlineData(0, "您的技能点已到达上限了哦，先消耗掉一些吧")]
    [InlineData(5, "使用后超出上限部分的技能点将会损失，是否继续使用？")]
    public void TeaIsNotWastedUnasked(int missingPoints, string words)
    {
        var points = Client.Hero.SkillPoint!;
        int held = Purse.Of(31000);
        // The points are counted from the present moment, so that none have grown back before the
        // tea is used.
        points.SetValue(points.MaxValue - missingPoints, Client.System.NowTimeStamp);
        OpenBag(31000);
        stage.Press("使 用");
        Assert.Contains(words, stage.Texts());
        Assert.Equal(held, Purse.Of(31000));
    }

    [Fact]
    public void TheMarketSellsNoMoreThanCanBeCarried()
    {
        var pill = Client.Item[Pill]!;
        int gems = Purse.Of(Gem), purchases = 0;
        // Room is left for just two, so holding the button down soon meets the limit.
        Purse.Set(Pill, pill.MaxAmount - 2);
        Open(() => GetPlaceDialog.Show(pill, () => purchases++));
        stage.Press("More", hold: 1);
        Assert.Contains("已达到最大购买数量", stage.Texts());
        stage.Press("购买");
        // The two bought have filled the stack, so neither this press nor the next purchase may
        // change anything: the gems fall by 4 once, and the callback runs once.
        stage.Press("Less");
        stage.Press("购买");
        Assert.Equal((pill.MaxAmount, gems - 4, 1), (pill.NowAmount, Purse.Of(Gem), purchases));
    }

    [Fact]
    public void ASourceOpensItsLevelOnceThePlayerHasComeThere()
    {
        var pill = Client.Item[Pill]!;
        var levels = pill.DroppedCampaigns.ToList();
        var level = levels.OfType<CampaignData>().First(static level => level.IsRepeat);
        Open(() => GetPlaceDialog.Show(pill));
        // Before the level is reached its caption only begins with the name of the map, while
        // later the bare name is enough to find it.
        stage.Press(stage.Texts().First(text => text.StartsWith(level.MapName, StringComparison.Ordinal)));
        Assert.Contains("关卡尚未开启", stage.Texts());
        stage.Escape();

        CampaignShortcuts.WinUpTo(level.MapID);
        Open(() => GetPlaceDialog.Show(pill));
        stage.Press(level.MapName);
        Assert.Equal((UIType.Dialog_GameLevel_Info, true), (UI.Dialog.CurrentDialog, UIInfo.GetItemPlace));
        // Opening the same dialog from elsewhere must clear the mark that it was reached through
        // an item's sources.
        GameLevelInfoDialog.Show(level.MyInfo!, true, -1); // as a task's button does
        Assert.False(UIInfo.GetItemPlace);
        // Showing the sources must not change the item's own list or its order.
        Assert.Equal(levels, pill.DroppedCampaigns);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void TheWayBackFromTheSourcesOfACoinLeadsToThoseOfTheItemAgain(bool isThroughAMenu)
    {
        var (pill, coin) = (Client.Item[Pill]!, Client.Item.FindItemByType(ItemType.ArenaCoin)!);
        int purchases = 0;
        Open(() => GetPlaceDialog.Show(pill, () => purchases++));
        if (isThroughAMenu) StoreBoard.Show(ShopType.Arena, false);
        else RingTaskDialog.Show();
        stage.Run(1);
        GetPlaceDialog.Show(coin);
        stage.Run(1);
        Assert.Contains(coin.GetDescription(), stage.Texts());
        // The first step back leaves the coin's sources, and the second the shop or the tasks
        // between them and the pill's.
        stage.Escape();
        stage.Escape();
        Assert.Contains(pill.GetDescription(), stage.Texts());
        stage.Press("购买");
        // The callback given when the pill's sources were first shown must still be in place after
        // the way back.
        Assert.Equal(1, purchases);
    }

    [Fact]
    public void TheHandbookFusesAllThatIsMissingWithOnePress()
    {
        Purse.Set(Sand, 3);
        // Four whetstones with three sands are one too few, and the fifth, set further down, makes
        // the fusion possible.
        Purse.Set(Whetstone, 4);
        int stars = Purse.Of(StarSand);
        Open(static () => EquipmentDialog.Show(true, Client.Item[StarSand]!));
        stage.Press("合成公式");
        stage.Press("合成");
        Assert.Contains("合成条件不足", stage.Texts());

        Purse.Set(Whetstone, 5);
        // Looking around in the formula and coming back to the top item must not change what the
        // one press fuses.
        stage.Press("First");
        stage.Press("First");
        stage.Press("返回");
        stage.Press(UI.Dialog.Node.GetBelow<TopItemButton>()!.Node);
        stage.Press("一键合成");
        stage.Run(2);
        Assert.Equal((0, 0, stars + 1), (Purse.Of(Whetstone), Purse.Of(Sand), Purse.Of(StarSand)));
        Assert.Contains("合成", stage.Texts());
    }

    [Fact]
    public void TheHandbookLeadsFromAPieceToTheSmithy()
    {
        const int Pin = 1000011;
        Open(static () => EquipmentDialog.Show(true, Client.Item[Pin]!));
        stage.Press("获得途径");
        stage.Press("铁匠铺");
        // Dropping the last digit of the item's ID gives that of the equipment, so 1000011 leads
        // to 100001.
        Assert.Equal(Client.Equip[Pin / 10], UI.Dialog.Node.GetBelow<SynthesisInfo>()!.data);
    }

    [Fact]
    public void GoodsForGoldAreSoldTogetherAndWhatWasRefusedStaysOnOffer()
    {
        Open(static () => SellGoldItemDialog.Show([Client.Bag[Whetstone]!, Client.Bag[Sand]!]));
        Purse.TakeUnseen(Whetstone);
        stage.Press("全部出售");
        // One refusal must not hold up the other goods: the sand is sold, and the dialog stays
        // open with the whetstones alone.
        Assert.Equal((UIType.Dialog_SellGoldItem, 0), (UI.Dialog.CurrentDialog, Purse.Of(Sand)));
        Assert.Contains($"{20 * Purse.Of(Whetstone):N0}", stage.Texts());
    }

    void OpenBag(int item) => Open(() => PackageBoard.Show(Client.Item[item]!.ItemClass, Client.Bag[item]));

    void Open(Action show)
    {
        stage.Run();
        show();
        stage.Run(1);
    }
}
