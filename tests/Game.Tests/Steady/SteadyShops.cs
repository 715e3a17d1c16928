namespace Game.Tests.Steady;

/// <summary>Shakes the money tree for free, and buys what the five need, but never with what is still needed itself.</summary>
sealed class SteadyShops : SteadyHabit
{
    const int ToKeep = 4; // so many times the price stay in the purse
    const int Plenty = 20; // nor do they buy what they have so many times

    static readonly ItemType[] wanted =
    [
        ItemType.CommonStone, ItemType.SoulStuff, ItemType.SpiritStone, ItemType.BreakItem, ItemType.IntensifyMat, ItemType.EquipScroll,
        ItemType.EquipMat, ItemType.ExpPotion, ItemType.SoulBadge, ItemType.ArtifactBreachMat, ItemType.RewardArtifact, ItemType.RewardBox,
        ItemType.ArtifactBreachTicket, ItemType.PetEgg, ItemType.PetQuality, ItemType.WashingPotion, ItemType.StoryItem,
        ItemType.TreasureMap, ItemType.StaminaPotion,
    ];

    public override void Act()
    {
        if (IsOpen("MoneyTree") && Ask(Client.MoneyTree.QueryMoneyTreeInfo))
        {
            if (Client.MoneyTree.Info.AlreadyPrayCount < Client.MoneyTree.PrayCountSum) Ask(Client.MoneyTree.Pray);
            if (Client.MoneyTree.RemainFreeShakeCount > 0) Ask(static onDone => Client.MoneyTree.ShakeMoneyTreeFree(1, onDone));
            if (Client.MoneyTree.RemainCoin > 0) Ask(Client.MoneyTree.GetMoney);
        }
        SellOutgrown();
        TakePackages();
        foreach (var shop in Client.Shop.GetAllShops(unlockedOnly: true))
        {
            Ask(onDone => shop.GetShopItem((isDone, _) => onDone(isDone)));
            foreach (var goods in (shop.OnSaleItems ?? []).OrderBy(static goods => Rank(goods.Data.Item)).ToList())
                if (goods.CanBuy && IsWorthIt(goods.Data)) Ask(goods.Buy);
        }
    }

    // The mall's for nothing, and those for the score that the altar credits.
    static void TakePackages()
    {
        var mall = Client.Mall.MallPackage;
        if (!Look(onDone => mall.GetPackageInfo(onDone))) return;
        while (mall.SortList().Find(IsPresent) is { } package
            && Ask((Action<bool> onDone) => package.Buy((isDone, _) => onDone(isDone)))) { }

        static bool IsPresent(MallPackageItemInfo package) =>
            package.CanBuy && (package.IsFree || package.Currency.Data.ItemType == ItemType.Score);
    }

    // Materials of lands behind them make nothing that anybody would wear.
    static void SellOutgrown()
    {
        int worn = SteadyHeroes.Five.SelectMany(static hero => hero.Equips).Min(static piece => piece?.Data.HeroLevel ?? 0);
        var outgrown = PartsOf(kind => kind.HeroLevel <= worn).Except(PartsOf(kind => kind.HeroLevel > worn));
        foreach (var item in outgrown.Where(static item => item is { CanSell: true, NowAmount: > 0 }).ToList())
            Ask(onDone => item.MyInfo!.Sell(item.NowAmount, onDone));
    }

    static IEnumerable<ItemData> PartsOf(Func<EquipData, bool> isMeant) =>
        Client.Equip.GetDataList().Where(isMeant).SelectMany(static kind => kind.SubItems).Select(static part => part.Data);

    // Those who aren't here yet cost more stones than anybody else has a use for.
    static int Enough(ShopItemData goods) =>
        goods.Item is SoulStone { Hero: { MyInfo: null } newcomer } ? newcomer.UnlockSoulStoneCost : Plenty * goods.ItemAmount;

    static bool IsWorthIt(ShopItemData goods) => Rank(goods.Item) >= 0 && goods.Item.NowAmount < Enough(goods)
        && goods.Currency.ItemType switch
        {
            ItemType.Gem or ItemType.Jade => false,
            ItemType.Gold or ItemType.SweepTicket or ItemType.EquipMat or ItemType.CommonStone =>
                goods.CurrencyAmount * ToKeep <= goods.Currency.NowAmount,
            ItemType.PetEgg => Client.Pet.GetPetList().Count >= Client.Pet.TotalGridCount,
            _ => true,
        };

    // The stones of the five come first, and then those of heroes who are still to come; -1 for what nobody needs.
    static int Rank(ItemData item) => item.ItemType != ItemType.SoulStone ? Array.IndexOf(wanted, item.ItemType)
        : SteadyHeroes.Five.Exists(hero => hero.Data.SoulStone == item && !hero.Rank.IsMaxRank) ? 0
        : Client.Hero[item.ItemParam]!.MyInfo is null ? 1 : 99;
}
