/*
 * Tells listeners such as SpecifyShopChecker which shop sold something or was restocked.
 */
namespace GameClient;

[Tells(EventEnum.Shop_BuyItem, EventEnum.ActivityShop_BuyItem)]
public sealed record GoodsBought(int Shop, int Goods) : Happening;

[Tells(EventEnum.Shop_RefreshItem, EventEnum.ActivityShop_RefreshItem)]
public sealed record ShopRenewed(int Shop) : Happening;
