/*
 * Decides by item what the bag's button does with a stack. Of finds the handler, Use runs it or
 * falls back to GetPlaceDialog, and Has asks the same lookup without acting, so a button labelled
 * by Has agrees with what Use will do. The handlers here that spend a single item end in UseOne,
 * which hands the answer to PackageBoard.Refresh.
 */
namespace GameUI;

/// <summary>What the bag's button does with each kind of item. For all other kinds it shows where to get more.</summary>
static class BagUses
{
    static readonly Dictionary<ItemType, Action<BagItemInfo>> uses = new()
    {
        [ItemType.PrayCoin] = Pray,
        [ItemType.RewardMonthCard] = ExtendCard,
        [ItemType.ExpPotion] = static potions => HeroLvUpDialog.Show(potions.Data),
        [ItemType.StaminaPotion] = DrinkForStamina,
        [ItemType.SkillPotion] = DrinkForSkillPoints,
        [ItemType.RewardBox] = OpenBoxes,
        [ItemType.MultiChoiceRewardBox] = OfferChoice,
        [ItemType.TreasureMap] = TreasureMapAnimTip.Follow,
    };

    public static bool Has(ItemData item) => Of(item) is not null;

    public static void Use(BagItemInfo stack)
    {
        if (Of(stack.Data) is { } use) use(stack);
        else GetPlaceDialog.Show(stack.Data);
    }

    /// <summary>
    /// Fragments are tested before the table because IsFor also looks at ParentList, which a lookup
    /// by type can't do. A type without an entry gives null.
    /// </summary>
    static Action<BagItemInfo>? Of(ItemData item) => FragFuseDialog.IsFor(item)
        ? static fragments => FragFuseDialog.Show(fragments.Data) : uses.GetValueOrDefault(item.ItemType);

    static void UseOne(BagItemInfo stack) => stack.Use(1, [], PackageBoard.Refresh);

    /// <summary>Says what came of it, where the bag doesn't show that.</summary>
    static void UseOne(BagItemInfo stack, Func<string> outcome) => stack.Use(1, [], isDone =>
    {
        // The text is built only now, after the answer, so that it can read counts as they stand
        // after the use.
        if (isDone) TextTip.Show(outcome());
        PackageBoard.Refresh(isDone);
    });

    static void ExtendCard(BagItemInfo tickets) => UseOne(tickets, () => $"月卡延长了{tickets.Data.ItemParam}天");

    static void Pray(BagItemInfo coins)
    {
        if (Client.Me.Guild is null) TextTip.Show("你还没有加入帮会");
        else GuildPrayDialog.Show();
    }

    static void DrinkForStamina(BagItemInfo potions)
    {
        if (Client.Me.Stamina.IsReachLimit) TextTip.Show("您的体力已到达上限了哦，先消耗掉一些吧");
        else UseOne(potions);
    }

    static void DrinkForSkillPoints(BagItemInfo potions)
    {
        var points = Client.Hero.SkillPoint!;
        // At the limit nothing is drunk, a potion that fits is drunk at once, and one that spills
        // over asks first. With 95 of 100 points, a potion of 5 reaches 100 and is drunk; one of
        // 10 would reach 105 and asks.
        if (points.IsReachLimit) TextTip.Show("您的技能点已到达上限了哦，先消耗掉一些吧");
        else if (points.NowValue + potions.Data.ItemParam <= points.MaxValue) Drink();
        else NoticeTip.Show(NoticeTipData.Loss("使用后超出上限部分的技能点将会损失，是否继续使用？", Drink));

        void Drink() => UseOne(potions, () => $"现有{points.NowValue}点技能点");
    }

    static void OpenBoxes(BagItemInfo boxes)
    {
        // One box leaves no number to choose.
        if (boxes.Amount == 1) UseOne(boxes);
        else UsePackageItemDialog.Show(boxes.Data, Math.Min(boxes.Amount, RewardBox.MostAtOnce));
    }

    static void OfferChoice(BagItemInfo boxes)
    {
        // The dialog looks its choices up by this ID without a test of its own, so a box without
        // an entry has to stop here.
        if (Client.Item.MultiChoiceRewardBoxes.ContainsKey(boxes.Data.ID)) UseMultiChoiceRewardBoxDialog.Show(boxes.Data);
        else TextTip.Show("数据错误");
    }
}
