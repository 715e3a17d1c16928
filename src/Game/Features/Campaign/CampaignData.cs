using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A level of a chapter, or one that a main task asks for.</summary>
public sealed class CampaignData : MapData
{
    public CampaignData(SqlReader row)
    {
        MapID = row.GetValue<int>("ID");
        if (row.GetNullable<int>("ChapterID") is { } chapter)
        {
            Chapter = Client.Campaign.GetChapter(chapter);
            Index = row.GetValue<int>("IndexInChapter");
        }
        LevelMode = row.GetValue<LevelMode>("LevelMode");
        MapName = row.GetValue<string>("MapName");
        Description = row.GetValue<string>("Description");
        Icon = row.Sprite("Icon");
        EnterStamina = row.GetValue<int>("EnterStamina");
        IsRepeat = row.GetValue<bool>("IsRepeat");
        PathPos = row.GetValue<int>("PathPos");
        StarAcchievementLimitTime = row.GetValue<int>("StarLimitTime");
        SweepReward = row.ItemAmounts("SweepReward{0}_ID", "SweepReward{0}_Amount", 1, 2);
        ReadBattle(row);
    }

    /// <summary>Its chapter and its place there; levels of tasks have none.</summary>
    public ChapterData? Chapter { get; }
    public int Index { get; }

    public LevelMode LevelMode { get; }
    public string Description { get; }
    public SpriteData Icon { get; }

    /// <summary>The whole price of one battle that is won.</summary>
    public int EnterStamina { get; }

    /// <summary>Whether it can be played again, and its stars count.</summary>
    public bool IsRepeat { get; }

    /// <summary>The stop of its chapter's way on which it lies.</summary>
    public int PathPos { get; }

    /// <summary>The seconds that have to be left for the third star.</summary>
    public int StarAcchievementLimitTime { get; }

    /// <summary>What each run of a sweep brings besides the drops.</summary>
    public List<ItemAmount> SweepReward { get; }

    public bool HasBoss => LevelData.Enemies.Any(static enemy => enemy.IsBoss);

    /// <summary>The highest level among those who come before a boss.</summary>
    public int EnemyHighestLevel => LevelData.EnemyGroups.SelectMany(static group => group.Enemys.TakeWhile(static enemy => !enemy.IsBoss))
        .Select(static enemy => enemy.Level).DefaultIfEmpty().Max();

    public CampaignInfo? MyInfo => Client.Campaign[MapID];
    public CampaignType? CampaignType => Chapter?.CampaignType;

    /// <summary>How often it can be won in a day; 0 for no limit.</summary>
    public int PlayLimit => CampaignType == GameClient.CampaignType.Elite ? Client.System.GetMiscValue<int>("Campaign.Elite.PlayLimit") : 0;

    /// <summary>The items that it shows learn that they are found here.</summary>
    public override void SetDropItems(string text)
    {
        base.SetDropItems(text);
        foreach (var item in GetDisplayDropItems()) item.DroppedCampaigns.Add(this);
    }

    /// <summary>How much oftener the player's VIP level lets things drop here.</summary>
    public float VipDropRate => CampaignType == GameClient.CampaignType.Normal ? Client.Me.VIPLevel.Data.CampaignDropRate : 1;
}
