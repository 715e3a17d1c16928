namespace GameClient;

/// <summary>Whether something that the mall offers can be bought, or why not.</summary>
public enum MallBuyState { SoldOut, NoCurrency, NeedVipLevel, OutDate, CanBuy, PayNotEnabled, IsPaying, PackageNotStart }
