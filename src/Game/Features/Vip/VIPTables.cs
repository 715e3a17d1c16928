using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What a VIP level brings. Limits count by the day.</summary>
public sealed class VIPLevelData(SqlReader row)
{
    /// <summary>The gems ever paid for at which the next level begins.</summary>
    public int PaidGem { get; } = row.GetValue<int>("PaidGem");

    /// <summary>The most skill points; and factors of how fast they come back.</summary>
    public int SkillPointMax { get; } = row.GetValue<int>("SkillPointMax");
    public float SpRestoreRate { get; } = row.GetValue<float>("SpRestoreRate");

    /// <summary>How often stamina can be bought; and factors of the most and of how fast it comes back.</summary>
    public int LimitBuyStamina { get; } = row.GetValue<int>("LimitBuyStamina");
    public float MaxStamina { get; } = row.GetValue<float>("MaxStamina");
    public float StaRestoreRate { get; } = row.GetValue<float>("StaRestoreRate");

    public int MoneyTreeCount_Free { get; } = row.GetValue<int>("MoneyTreeCount_Free");
    public int MoneyTreeCount_Pray { get; } = row.GetValue<int>("MoneyTreeCount_Pray");
    public int MoneyTreeCount_Pay { get; } = row.GetValue<int>("MoneyTreeCount_Pay");

    /// <summary>Factors of what adventures drop.</summary>
    public float CampaignDropRate { get; } = row.GetValue<float>("CampaignDropRate");
    public float EliteDrop { get; } = row.GetValue<float>("EliteDrop");

    public int LimitResetElite { get; } = row.GetValue<int>("LimitResetElite");
    public int LimitResetConquest { get; } = row.GetValue<int>("LimitResetConquest");
    public int FreeMeleeRevive { get; } = row.GetValue<int>("FreeMeleeRevive");

    /// <summary>More entries to each kind of trial.</summary>
    public int Trial1_Enter { get; } = row.GetValue<int>("Trial1_Enter");
    public int Trial2_Enter { get; } = row.GetValue<int>("Trial2_Enter");
    public int Trial3_Enter { get; } = row.GetValue<int>("Trial3_Enter");

    public int Guild_PrayLimit { get; } = row.GetValue<int>("GuildPrayLimit");

    /// <summary>All of it as players read it.</summary>
    public string Description { get; } = row.GetValue<string>("Description");
    public int RemedyCount { get; } = row.GetValue<int>("RemedyCount");
    public int LimitBuyArenaTicket { get; } = row.GetValue<int>("LimitBuyArenaTicket");
    public int LimitBuyGloryTicket { get; } = row.GetValue<int>("LimitBuyGloryTicket");
    public int LimitBuyPinnacleArenaTicket { get; } = row.GetValue<int>("LimitBuyPinnacleArenaTicket");

    /// <summary>Messages to other servers.</summary>
    public int CrossChatTime { get; } = row.GetValue<int>("CrossChatTime");

    /// <summary>What it adds in battles.</summary>
    public List<BuffInfo> Buffs { get; } = ReadBuffs(row.GetNullableString("Buff"));
    public int MineAttackTimes { get; } = row.GetValue<int>("MineAttackTimes");
    public int MineOccupyTimes { get; } = row.GetValue<int>("MineOccupyTimes");

    /// <summary>Seconds for hatching an egg, and for one point of a pet's energy.</summary>
    public int PetHatchTime { get; } = row.GetValue<int>("PetHatchTime");
    public int PetRestoreTime { get; } = row.GetValue<int>("PetRestoreTime");
    public int PetWashingPotionReduce { get; } = row.GetValue<int>("PetWashingPotionReduce");
    public int LimitAlchemy { get; } = row.GetValue<int>("LimitAlchemy");

    // "101|1,102|3": skills with their levels.
    static List<BuffInfo> ReadBuffs(string? text) => string.IsNullOrEmpty(text) ? []
        : [.. text.Split(',').Select(static pair => pair.Numbers<int>()).Select(static pair => new BuffInfo(pair[0]) { Level = pair[1] })];
}

/// <summary>The present for reaching a VIP level.</summary>
public sealed class VIPPackage
{
    /// <summary>Reads a row of the table "VipPackage".</summary>
    public VIPPackage(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        VipLevel = row.GetValue<int>("VipLevel");
        Icon = row.Sprite("Icon");
        Items = row.ItemAmounts("ItemID{0}", "ItemCount{0}", 0, row.GetValue<int>("Count"));
    }

    public int ID { get; }
    public string Name { get; }
    public int VipLevel { get; }
    public SpriteData Icon { get; }

    /// <summary>What is in it; the first is shown off.</summary>
    public List<ItemAmount> Items { get; }

    /// <summary>Claims it. Whoever does so also notes it in <see cref="MeInfo.VIPPackageState"/>, and hears nothing of a refusal.</summary>
    public void GetPackage(Action<bool, List<RewardItemInfo>>? callback) =>
        Client.DataPack.Ask("Player", "GetVipPackage", [ID], null, reply =>
        {
            var rewards = Items.ConvertAll(static item => new RewardItemInfo(item));
            Client.Bag.ApplyItemAmount(reply[0].GetArray(), rewards);
            callback?.Invoke(true, rewards);
        });
}
