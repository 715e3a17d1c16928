/*
 * Checks the icons of items, heroes, costs and rewards, and the dialogs in which items are
 * previewed and handed out. Build makes one widget from a single template line under the tip
 * layer; a test then gives it data and compares texts, images, colours and the order of siblings.
 * Widgets are often given data twice, so that what the first left behind would show. The dialog
 * tests count with DescribedItem how often an item was presented.
 */
namespace Game.Tests.Ui;

public sealed class IconTests : IDisposable
{
    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The widget is looked for below the built node, and the result is taken to exist: a wrong
    /// type shows up as a null reference in the test.
    /// </summary>
    static T Build<T>(string part) where T : class =>
        new Template("ui/test/Icon", "Icon.tree", $"{part} Icon").Build(UI.Tip.Node).GetBelow<T>()!;

    [Fact]
    public void AnItemShowsItsAmountOnlyWhenThereIsOne()
    {
        var icon = Build<CommonItemIcon>("ui/Item/CommonItemIcon");
        // The name is what stands before the amount: "x" and 3 give "x3", an empty one gives the
        // bare figure. Both zero and null show nothing.
        foreach (var (amount, name, shown) in new (int?, string, string)[]
        {
            (3, "x", "x3"), (0, "x", ""), (12_345, "", "12345"), (null, "x", "")
        })
        {
            icon.SetItemIconData(WidgetSamples.Item("icons/item/ring"), amount, name);
            // A label with no opacity counts as empty, whatever text it still holds.
            Assert.Equal(shown, icon.labAmount!.Color.A > 0 ? icon.labAmount.Text : "");
        }
    }

    [Theory]
    [InlineData(ItemType.None, "ui/frames/slot-white", "", true)]
    [InlineData(ItemType.SoulStone, "ui/frames/clip-frame-white", "ui/frames/clip-ground-white", false)]
    [InlineData(ItemType.CommonStone, "ui/frames/slot-purple", "", true)]
    public void FramesLieBehindItemsOrAroundThem(ItemType type, string frame, string ground, bool iconOnTop)
    {
        var icon = Build<CommonItemIcon>("ui/Item/CommonItemIcon");
        // Every case starts from a soul stone, so the frame, the ground and the order of layers it
        // left must be undone or set again by the second call.
        icon.SetItemIconData(WidgetSamples.Item("icons/item/ring", type: ItemType.SoulStone));
        icon.SetItemIconData(WidgetSamples.Item("icons/item/ring", type: type));
        Assert.Same(Image.Load(frame), icon.sprFrame!.Image);
        Assert.Equal(ground != "", icon.sprGround!.Enabled);
        if (ground != "") Assert.Same(Image.Load(ground), icon.sprGround.Image);
        Assert.Equal(iconOnTop, icon.sprIcon!.Node.SiblingIndex > icon.sprFrame.Node.SiblingIndex);
    }

    [Fact]
    public void EveryItemThatShowsAFigureFillsItsFrameAndNoOtherDoes()
    {
        // The plain stage has to go before a signed-in one takes its place. Dispose runs on it
        // once more after the test.
        stage.Dispose();
        using var signedIn = new SignedInStage(Account.New);
        // Items reach an icon in two ways, directly and as an entry of a list, and both must
        // agree. The two icons are reused for all items, so a frame left by the one before is
        // noticed as well.
        CommonItemIcon single = Build<CommonItemIcon>("ui/Item/CommonItemIcon"), listed = Build<CommonItemIcon>("ui/Item/CommonItemIcon");
        var wrong = new List<string>();
        foreach (var item in Client.Item)
        {
            single.SetItemData(item);
            listed.OnSetItemData(0, item);
            bool isFigure = item.Icon.Content.AtlasName.StartsWith("models/");
            if (Fills(single) != isFigure || Fills(listed) != isFigure) wrong.Add($"{item.ID} {item.Name}");
        }
        Assert.Equal([], wrong);

        static bool Fills(CommonItemIcon icon) => // it lies between an open frame and the ground that belongs to it
            icon.sprIcon.Node.SiblingIndex < icon.sprFrame!.Node.SiblingIndex && icon.sprGround!.Enabled;
    }

    [Fact]
    public void StarsStandInTheMiddle()
    {
        var card = Build<CommonHeroIconBase>("HeroCard");
        card.SetData(new SampleHero("models/hero/HongLing", 4, 60, 5));
        var stars = card.sprStars!.Children;
        // Five stars stand 13 apart around zero, so the outermost lie at 2 × 13 = 26 on either
        // side.
        Assert.Equal([-26, -13, 0, 13, 26], stars.Where(static star => star.Active).Select(static star => star.Position.X));
        card.SetStars(stars.Count + 1); // no room, no change
        Assert.Equal(5, stars.Count(static star => star.Active));
        Assert.Equal(("60", true), (card.labLevel!.Text, card.widget!.Active));
        // Without a hero the card hides its content instead of keeping the last one.
        card.SetData(null);
        Assert.False(card.widget.Active);
    }

    [Fact]
    public void CostsAreRedWhileThePlayerHasTooLittle()
    {
        stage.Dispose();
        using var withBag = new Stage(withGame: true);
        var cost = Build<CostIcon>("CostItem");
        cost.SetData(WidgetSamples.Item("icons/item/ring"), 5);
        // The player owns none of this item: 0 of 5 is too little and red, while 0 of 0 is enough
        // and green.
        Assert.Equal("<color=#FF0000>0</color>/5", cost.TxtAmount!.Text);
        cost.SetData(cost.itemData, 0);
        Assert.Equal("<color=#3CE358>0</color>/0", cost.TxtAmount.Text);
    }

    [Fact]
    public void ACurrencyInARowOfRewardsShowsItsOwnPicture()
    {
        var cell = Build<CommonRewardItem>("ui/Item/CommonRewardItem");
        cell.SetItemData(new() { Data = WidgetSamples.Item("icons/item/ring", type: ItemType.Gold), Amount = 1000 }, true);
        Assert.Equal(("x1000", false, 1, 0), (cell.labName!.Text, cell.item!.Node.Active, cell.sprIcon!.Color.A, cell.sprExp!.Color.A));
        Assert.Equal(100 + 44 + 110, cell.itemWidth);
        // The same cell goes back from a currency to an ordinary item: the item's icon returns,
        // the picture of the currency turns transparent, and the name comes before the amount.
        cell.SetItemData(new() { Data = WidgetSamples.Item("icons/item/ring", name: "玉戒"), Amount = 2 }, true);
        Assert.Equal(("玉戒 x2", true, 0), (cell.labName.Text, cell.item.Node.Active, cell.sprIcon.Color.A));
    }

    [Fact]
    public void LettingGoClosesTheTipAndNothingElse()
    {
        UI.Dialog.ShowUI<GetItemPreviewDialog>(BaseUIInfo.Get(UIType.Dialog_GetItemPreview) ?? throw new InvalidOperationException());
        var item = Build<CommonItemListItem>("ui/Item/CommonItemListItem");
        item.OnSetItemData(0, new DescribedItem());
        var hold = item.Get<HeldTip>()!;
        hold.OnPress(new());
        Assert.Equal(UIType.Dialog_ItemInfoTip, UI.Dialog.CurrentDialog);
        GetItemDialog.Show("任务完成", [new() { Data = new DescribedItem(), Amount = 1 }]); // comes while the finger is down
        // Letting go has to remove the tip itself and not whatever dialog is on top, since a
        // reward has opened meanwhile. The second release finds no tip and must leave the reward
        // open.
        hold.OnRelease(new());
        Assert.Equal([UIType.Dialog_GetItemPreview, UIType.Dialog_GetItem], UI.Dialog.CurrentStack.DialogList);
        hold.OnRelease(new());
        Assert.Equal(UIType.Dialog_GetItem, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void RewardsThatComeTogetherAreShownOneAfterTheOther()
    {
        var first = new DescribedItem();
        var second = new DescribedItem();
        GetItemDialog.Show("甲", [new() { Data = first, Amount = 1 }]);
        // Waits behind the first. Seven items also need the scrolling list, where a single one
        // fits into the simple row.
        GetItemDialog.Show("乙", [.. Enumerable.Repeat(second, 7).Select(static item => new RewardItemInfo { Data = item, Amount = 1 })],
            GetItemDialog.strContentTips[1]);
        stage.Run(1);
        var dialog = GetItemDialog.instance!;
        // Items are presented only when their own dialog has its turn, hence 1 and 0.
        Assert.Equal(("甲", true, 1, 0), (dialog.labTitle!.Text, dialog.goSimpleItems!.Active, first.Presented, second.Presented));
        dialog.GetItemDialogButtonOK();
        stage.Run(1);
        Assert.Equal(("乙", "恭喜你完成任务并获得以下奖励", true, 7),
            (dialog.labTitle.Text, dialog.labTip!.Text, dialog.goLooplist!.Active, second.Presented));
        Assert.Equal(7, dialog.scrollContent!.GetItemList().Length);
        dialog.HideUI(); // as a menu does that opens over it
        dialog.ResumeUI();
        stage.Run(1);
        // Resuming brings back all seven entries but does not present them again, so the count
        // stays at 7.
        Assert.Equal((7, 7), (dialog.scrollContent.GetItemList().Length, second.Presented));
        dialog.GetItemDialogButtonOK();
        // The variable still holds its object, so == null is true only if the type compares equal
        // to null once it is destroyed; "is null" looks at the static field itself.
        Assert.True(dialog == null && GetItemDialog.instance is null);
    }

    [Fact]
    public void WhatARoundBringsClosesByItselfOnceItHasBeenShown()
    {
        GetItemDialog.Show("甲", [new() { Data = new DescribedItem(), Amount = 1 }]);
        GetItemDialog.ShowInPassing("乙", [new() { Data = new DescribedItem(), Amount = 1 }]);
        // A reward opened by Show waits for the button however long it takes, and the passing one
        // waits behind it.
        stage.Run(5);
        Assert.Equal("甲", GetItemDialog.instance!.labTitle!.Text);
        GetItemDialog.instance.GetItemDialogButtonOK();
        stage.Run(2);
        Assert.Equal("乙", GetItemDialog.instance!.labTitle!.Text);
        GetItemDialog.instance.HideUI(); // for a hero who is among them
        stage.Run(5);
        // The five hidden seconds must not use up its time: it is still there two seconds after it
        // resumes, and gone after four.
        GetItemDialog.instance.ResumeUI();
        stage.Run(2);
        Assert.True(GetItemDialog.instance!.IsWorking);
        stage.Run(2);
        Assert.True(GetItemDialog.instance is null);
    }

    /// <summary>
    /// Counts the calls of OnUIGet, by which the tests tell that an item was presented, and that it
    /// happened just once.
    /// </summary>
    sealed class DescribedItem : ItemData
    {
        public int Presented { get; private set; }
        public override string GetDescription() => "一枚旧戒";
        public override void OnUIGet(RewardItemInfo info) => Presented++;
    }
}
