namespace GameClient;

/// <param name="Stock">[[entry, sold out], ...].</param>
/// <param name="Refreshes">How often a new one was paid for today.</param>
/// <param name="Time">When it was made.</param>
public sealed record StockReply(JArray Stock, int Refreshes, long Time) : ServerReply;

/// <param name="Currency">What is left of it.</param>
public sealed record NewStockReply(int Currency, JArray Stock, int Refreshes) : ServerReply;

/// <summary>After buying something that can be bought several times.</summary>
/// <param name="Currency">What is left of it.</param>
/// <param name="Bought">How often it has been bought now.</param>
public sealed record BoughtReply(int Currency, JArray Rows, int Bought) : ServerReply;

/// <summary>Hands out what money has paid for.</summary>
/// <param name="Goods">[[item, amount], ...].</param>
/// <param name="Sold">What was sold, as its shop names it. Some servers don't say it.</param>
public sealed record PaidGoodsReply(JArray Goods, JArray? Rows, JArray? Sold) : ServerReply;
