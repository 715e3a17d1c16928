using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum ShopType { Normal = 1, Arena, Glory, Conquest, Guild, Mine, PinnacleArena }

/// <summary>A row of the table "Shop".</summary>
public sealed class ShopData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public string Name { get; } = row.GetValue<string>("Name");
    public string Name_S { get; } = row.GetValue<string>("Name_S");
    public ShopType ShopType { get; } = (ShopType)row.GetValue<int>("ShopType");

    /// <summary>The hours, in rising order, at which the stock is renewed.</summary>
    public int[] RefreshTime { get; } = row.GetValue<string>("AutoRefresh").HoursOfDay();

    public ItemData RefreshCurrency { get; } = Client.Item[row.GetValue<int>("RefreshCurrency")]!;
    public int RefreshCost_a { get; } = row.GetValue<int>("RefreshCost_a");
    public int RefreshCost_b { get; } = row.GetValue<int>("RefreshCost_b");
    public int RefreshCost_max { get; } = row.GetValue<int>("RefreshCost_max");
    public int Slot { get; } = row.GetValue<int>("Slot");

    /// <summary>Who keeps it, and what they say to somebody who comes and to somebody who has bought.</summary>
    public string KeeperName { get; } = row.GetValue<string>("KeeperName");
    public string KeeperModel { get; } = row.GetValue<string>("KeeperModel");
    public string Greeting { get; } = row.GetValue<string>("Greeting");
    public string Thanks { get; } = row.GetValue<string>("Thanks");

    /// <summary>The latest of these hours that has come; the realm reckons with it too.</summary>
    public static long LastRenewal(int[] hours, long now) =>
        hours.Select(hour => now.GetDayStart() + hour * 3600).Max(time => time <= now ? time : time - ModSystem.OneDayTimeSeconds);

    /// <summary>The price of a new stock: it doubles after every so many of a day, up to the most.</summary>
    public static int PriceOfRefresh(int today, int first, int doubledEvery, int most) =>
        (int)Math.Min((long)first << Math.Min(doubledEvery == 0 ? 0 : today / doubledEvery, 31), most);
}

/// <summary>Something that a shop may offer: a row of the table "ShopItem".</summary>
public sealed class ShopItemData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public ShopInfo Shop { get; } = Client.Shop[row.GetValue<int>("ShopID")]!;
    public ItemData Item { get; } = Client.Item[row.GetValue<int>("ItemID")]!;
    public int ItemAmount { get; } = row.GetValue<int>("ItemAmount");
    public ItemData Currency { get; } = Client.Item[row.GetValue<int>("CurrencyID")]!;
    public int CurrencyAmount { get; } = row.GetValue<int>("CurrencyAmount");

    /// <summary>The first and the last level of a player to whom it is offered.</summary>
    public int FromLevel { get; } = row.GetValue<int>("FromLevel");
    public int ToLevel { get; } = row.GetValue<int>("ToLevel");
}
