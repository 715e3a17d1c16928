namespace Realm.Modules;

/// <summary>What the rules of the player's own growth need of the game data.</summary>
static class PlayerRows
{
    /// <param name="Exp">The experience since level 1 at which the level is complete.</param>
    public sealed record Player(int Level, int Exp, int MaxStamina, int StaminaReward);

    /// <param name="PaidGem">The gems ever paid for at which the next level begins.</param>
    public sealed record VIP(int VipLevel, int PaidGem, int LimitBuyStamina, float MaxStamina, float StaRestoreRate, string? Buff);

    /// <summary>
    /// Attributes as the game's own <see cref="HeroData"/> reads them: at level 1, growth with each level, how much faster with each rank.
    /// </summary>
    public sealed record Hero(int ID, string Life, string PAttack, string MAttack, string PArmor, string MArmor);

    public sealed record VipPackage(int ID, int VipLevel, int Count, int?[] ItemID, int?[] ItemCount);

    public sealed record Item(int ID, ItemType ItemType, int? Icon);

    /// <summary>An honor for achievements. Frames have no name.</summary>
    public sealed record Achieve(int ID, string? Name, int? Frame, int NeedScore);
}
