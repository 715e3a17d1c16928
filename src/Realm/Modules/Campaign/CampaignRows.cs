namespace Realm.Modules;

/// <summary>What the rules of the campaign need of the game data.</summary>
static class CampaignRows
{
    public sealed record Chapter(int ID, int ChapterIndex, CampaignType ChapterType, int EnterLevel);

    public sealed record Campaign(int ID, int ChapterID, int IndexInChapter, bool IsRepeat, int EnterStamina, int RewardPlayerExp,
        int RewardHeroExp, string LevelData, string DropItems, Goods[] SweepReward) : ILootLevel;

    /// <param name="MainTask">The main task that asks for it.</param>
    public sealed record TaskCampaign(string MainTask, int RewardPlayerExp, int RewardHeroExp);

    public sealed record VIP(int VipLevel, float CampaignDropRate, float EliteDrop, int LimitResetElite);
}
