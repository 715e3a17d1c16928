using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A row of levels that is open on some days of the week, and can be won only so often on each.</summary>
public sealed class TrialChapter(SqlReader row)
{
    public const int FullChance = 100;

    readonly int playLimit = row.GetValue<int>("PlayLimit");

    public int ID { get; } = row.GetValue<int>("ID");
    public string Name { get; } = row.GetValue<string>("Name");
    public TrialType TrialType { get; } = row.GetValue<TrialType>("TrialType");

    /// <summary>Its place among those of its kind, from 0.</summary>
    public int Index { get; } = row.GetValue<int>("ChapterIndex");

    public string Description { get; } = row.GetValue<string>("Description");
    public string Advice { get; } = row.GetValue<string>("Advice");

    /// <summary>1 is Monday, 7 Sunday.</summary>
    public int[] OpenDay { get; } = row.Integers("OpenDay");

    public int EnterStamina { get; } = row.GetValue<int>("EnterStamina");

    /// <summary>What heroes have to be to join, as <see cref="HeroData.HeroType"/> says it; 0 lets all in.</summary>
    public int HeroType { get; } = row.GetValue<int>("HeroType");

    public SortedList<int, TrialInfo> Trials { get; } = [];

    /// <summary>The wins of a day, with those that the VIP level adds; 0 for no limit.</summary>
    public int PlayLimit => playLimit + TrialType switch
    {
        TrialType.Supply => VIP.Trial1_Enter,
        TrialType.Equipment => VIP.Trial2_Enter,
        _ => VIP.Trial3_Enter,
    };

    public int TodayPlayedTimes { get => Today[PlayedKey(ID)].OptInt(0); set => Today[PlayedKey(ID)] = value; }

    /// <summary>The percent of their usual chance that drops have for the rest of the day.</summary>
    public int TrailDropProb { get => Today[ChanceKey(ID)].OptInt(FullChance); set => Today[ChanceKey(ID)] = value; }

    public bool HasDropToday { get => Today[DroppedKey(ID)].OptBool(false); set => Today[DroppedKey(ID)] = value; }

    /// <summary>Always 1 where there is no limit.</summary>
    public int RemainPlayTimes => PlayLimit < 1 ? 1 : Math.Max(0, PlayLimit - TodayPlayedTimes);

    public bool TodayCanEnter => IsOpenAt(Client.System.NowTimeStamp);
    public bool YesterdayCanEnter => IsOpenAt(Client.System.NowTimeStamp - ModSystem.OneDayTimeSeconds);
    public bool IsPlayable => TodayCanEnter && RemainPlayTimes > 0;

    static JObject Today => Client.System.DailyValue;
    static VIPLevelData VIP => Client.Me.VIPLevel.Data;

    /// <summary>The names of a chapter's counters of the day, and the weekday of a game day. Realm reckons with them as well.</summary>
    public static string PlayedKey(int id) => $"Trial_{id}_Played";
    public static string ChanceKey(int id) => $"Trail_{id}_DropProb";
    public static string DroppedKey(int id) => $"Trail_{id}_DropToday";
    public static int WeekdayOf(long time, int dayBeginsAt) => time.ToDateTime().AddHours(-dayBeginsAt).GetDayOfWeek();

    public static bool Admits(int mask, int heroType) => (heroType & mask) == mask;

    /// <summary>What its levels show, each item once.</summary>
    public List<ItemData> GetDisplayDropItems() =>
        [.. Trials.Values.SelectMany(static level => level.Data.GetDisplayDropItems()).Distinct()];

    bool IsOpenAt(long time) => OpenDay.Contains(WeekdayOf(time, Client.System.DaytimeLineHour));
}

/// <summary>A level of a trial.</summary>
public sealed class TrialData : MapData
{
    public TrialData(SqlReader row)
    {
        MapID = row.GetValue<int>("ID");
        Index = row.GetValue<int>("IndexInChapter");
        EnterLevel = row.GetValue<int>("EnterLevel");
        Chapter = Client.Trial.GetChapter(row.GetValue<int>("ChapterID")) ?? throw new InvalidDataException("Its chapter doesn't exist");
        MapName = row.GetValue<string>("MapName");
        Description = row.GetValue<string>("Description");
        StarAcchievementLimitTime = row.GetValue<int>("StarLimitTime");
        SweepReward = row.ItemAmounts("SweepReward{0}_ID", "SweepReward{0}_Amount", 1, 2);
        ReadBattle(row);
    }

    public TrialChapter Chapter { get; }

    /// <summary>Its place in the chapter, from 0.</summary>
    public int Index { get; }

    public string Description { get; }
    public int EnterLevel { get; }

    /// <summary>The seconds that have to be left for the third star.</summary>
    public int StarAcchievementLimitTime { get; }

    public List<ItemAmount> SweepReward { get; }

    public TrialInfo MyInfo => Client.Trial[MapID]!;

    /// <summary>The items and kinds of equipment that it shows learn that they are found here.</summary>
    public override void SetDropItems(string text)
    {
        base.SetDropItems(text);
        foreach (var item in GetDisplayDropItems())
        {
            item.DroppedCampaigns.Add(this);
            if (item.ItemType == ItemType.RewardEquip) Client.Equip[item.ItemParam]!.DropThisMaps.Add(this);
        }
    }
}
