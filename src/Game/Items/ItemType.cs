namespace GameClient;

/// <summary>The kinds of items, by the numbers that server and game data use.</summary>
public enum ItemType
{
    None = 0,
    RMB = 100, Gold = 101, Gem = 102, ArenaCoin = 103, Score = 107, PinnacleArenaCoin = 112,
    RewardPlayerExp = 201, RewardHero = 202, RewardEquip = 203, RewardStamina = 204,
    TalentLock = 306, CashTicket = 307, SoulStuff = 312,
    SoulStone = 401, CommonStone = 402,
}
