namespace GameClient;

public sealed partial class Client
{
    public static ModBag Bag => Find<ModBag>();
}

/// <summary>What the player owns.</summary>
public sealed partial class ModBag : ClientModule
{
    /// <summary>Takes over a reply's new amounts; the rewards shown to the player may change with them.</summary>
    public void ApplyItemAmount(JArray rows, List<RewardItemInfo>? shown) => throw new NotImplementedException();
}
