namespace MergeBlock;

/// <summary>What board, data and screens tell each other. Arguments stand in brackets.</summary>
public static class EventManager
{
    /// <summary>The coins are others now (none, or whether the first coin of a flight has landed); so are saws or clocks.</summary>
    public static readonly ClientEvent CoinChanged = new(), RefreshPropCount = new();

    /// <summary>A merge has made a number (int); a prop was used (ItemType). Never in the tutorial.</summary>
    public static readonly ClientEvent BlockMerged = new(), PropUsed = new();

    /// <summary>A reward's pop-up, or a flight of coins, is over.</summary>
    public static readonly ClientEvent GetRewardEnd = new();

    /// <summary>Coins have come to the piggy bank for a goal (how many), and can be shown.</summary>
    public static readonly ClientEvent PiggyBankCoin = new();

    /// <summary>The player has chosen other skins, another background, another trail, or between numbers and letters.</summary>
    public static readonly ClientEvent RefreshBlockSkin = new(), RefreshTheme = new(), RefreshEffect = new(), ChangeThemeBag = new();

    public static readonly ClientEvent NewDayEvent = new(), CheckRedPointChange = new();

    /// <summary>The store has said what it sells, shortly after the start.</summary>
    public static readonly ClientEvent ProductsArrived = new();

    public static readonly ClientEvent LimitGoodRefresh = new(), RemoveAdGoodBuy = new(), VipGoodRefresh = new(), VipDataRefresh = new();
}
