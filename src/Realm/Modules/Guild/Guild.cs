namespace Realm.Modules;

/// <summary>A guild as it lies in its section of the world. Members come and go only through <see cref="Guilds"/>.</summary>
sealed class Guild(JObject json, GameTables tables) : Record(json)
{
    const int MostTurnedAway = 100; // more than ask within two days

    public int ID { get => Get(0); set => Set(value); }
    public string Notice { get => Get(""); set => Set(value); }
    public int IconID { get => Get(0); set => Set(value); }
    public GuildJoinPolicy JoinPolicy { get => (GuildJoinPolicy)Get(0); set => Set((int)value); }
    public int RequireLevel { get => Get(0); set => Set(value); }

    /// <summary>All experience and activity ever brought, also beyond the last level.</summary>
    public int Prestige { get => Get(0); set => Set(value); }
    public int ActivityExp { get => Get(0); set => Set(value); }

    /// <summary>What has been paid of the prestige, and what is left. Paying takes no level away.</summary>
    public int SpentPrestige { get => Get(0); set => Set(value); }
    public int Renown => Prestige - SpentPrestige;

    /// <summary>Up to when its residents have done their share, and when the next one asks to join.</summary>
    public long LivedUntil { get => Get(0L); set => Set(value); }
    public long NextKnock { get => Get(0L); set => Set(value); }

    public (int Level, int Exp) Growth => Reach(Prestige, Array.ConvertAll(tables.All<GuildRows.GuildLevel>(), static row => row.Exp));
    public (int Level, int Exp) Activity =>
        Reach(ActivityExp, Array.ConvertAll(tables.All<GuildRows.GuildActivityLevel>(), static row => row.Exp));
    public int Level => Growth.Level;
    public GuildRows.GuildLevel LevelRow => tables.Find<GuildRows.GuildLevel>(Level)!;

    /// <summary>In the order in which they came.</summary>
    public Member[] Members =>
        [.. Roll.Select(static member => new Member(member.AsObject())).OrderBy(static member => member.JoinTime)];
    public Member Master => Members.Single(static member => member.Duty == GuildDuty.Master);
    public int Size => Roll.Count;
    public int FreePlaces => LevelRow.MemberLimit - Size;

    /// <summary>The newest last.</summary>
    public JArray Log => List();
    public JArray Chat => List();

    /// <summary>The residents who have been refused or sent away, by their numbers, the latest last.</summary>
    public JArray TurnedAway => List();

    /// <summary>The members by their numbers.</summary>
    public JObject Roll => Group();

    public Member? this[int playerID] => Roll[playerID] is JObject member ? new(member) : null;

    /// <summary>What another feature keeps for this guild, such as "Campaign"; it goes with the guild.</summary>
    public JObject Section(string feature) => Group("Features").OpenObject(feature);

    /// <summary>Adds prestige; a new level goes into the log.</summary>
    public void Gain(int prestige, long time)
    {
        int level = Level;
        Prestige = (int)Math.Min((long)Prestige + prestige, int.MaxValue);
        if (Level > level) Note(GuildLogType.LevelUp, time)["Level"] = Level;
    }

    /// <summary>What <see cref="GoBackTo"/> needs.</summary>
    public JObject CopyOfGrowth()
    {
        var copy = Json.Copy().AsObject();
        copy.Remove(nameof(Log));
        copy.Remove(nameof(Chat));
        return copy;
    }

    /// <summary>Takes back what time has brought since: its residents' share in all that grows, its boss's end, and the like.</summary>
    public void GoBackTo(JObject copy)
    {
        var before = new Guild(copy, tables);
        Prestige = before.Prestige;
        SpentPrestige = before.SpentPrestige;
        ActivityExp = before.ActivityExp;
        LivedUntil = before.LivedUntil;
        NextKnock = before.NextKnock;
        new GuildRaid(before.Section("Campaign"), tables).KeepOpened(new(Section("Campaign"), tables));
        Json["Features"] = before.Group("Features").Copy();
        foreach (var old in before.Members)
            if (this[old.ID] is { } member)
            {
                member.TotalDevote = old.TotalDevote;
                member.DayDevote = old.DayDevote;
            }
    }

    /// <summary>Notes that a resident isn't wanted, so that others ask first.</summary>
    public void TurnAway(int residentID)
    {
        TurnedAway.Remove(residentID);
        TurnedAway.Add(residentID);
        TurnedAway.KeepLatest(MostTurnedAway);
    }

    /// <summary>Writes a line of the log, to which "Player", "Duty", "Exp" or "Level" can be added.</summary>
    public JObject Note(GuildLogType type, long time, string executor = "")
    {
        var entry = new JObject { ["Type"] = (int)type, ["Time"] = time, ["Executor"] = executor };
        Log.Add(entry);
        while (Log.Count > tables.Number("Guild.MostLogs")) Log.RemoveAt(Dullest());
        return entry;
    }

    /// <summary>The oldest line. But gifts and salaries never fill more than half of the log, so that news outlasts busy days.</summary>
    int Dullest()
    {
        int[] everyday = [.. Enumerable.Range(0, Log.Count).Where(line => IsEveryday((GuildLogType)Log[line]["Type"].OptInt(0)))];
        return everyday.Length > Log.Count / 2 ? everyday[0] : 0;
    }

    static bool IsEveryday(GuildLogType type) => type is GuildLogType.AddExp or GuildLogType.GetReward or GuildLogType.AddActivity;

    static (int Level, int Exp) Reach(int exp, int[] completeAt) => Levels.Reach(exp, completeAt, completeAt.Length);

    internal sealed class Member(JObject json) : Record(json)
    {
        public int ID { get => Get(0); set => Set(value); }
        public GuildDuty Duty { get => (GuildDuty)Get(0); set => Set((int)value); }
        public long JoinTime { get => Get(0L); set => Set(value); }
        public int TotalDevote { get => Get(0); set => Set(value); }

        /// <summary>What they have brought on the game day that ends at <see cref="DayEnd"/>.</summary>
        public int DayDevote { get => Get(0); set => Set(value); }
        public long DayEnd { get => Get(0L); set => Set(value); }

        public bool IsOfficer => Duty >= GuildDuty.Elder;
    }
}

/// <summary>What the guild's rules need of the game data.</summary>
static class GuildRows
{
    /// <summary>The prayers' prices and amounts stand in the order of their kinds.</summary>
    public sealed record GuildLevel(int Level, int Exp, int MemberLimit, Goods[] Reward, Goods[] Currency, int?[] PrayReward_ID,
        int?[] PrayReward1_Amount, int?[] PrayReward2_Amount)
    {
        public Goods[] RewardsOfPrayer(int index) =>
        [
            new(PrayReward_ID[0]!.Value, PrayReward1_Amount[index]!.Value), new(PrayReward_ID[1]!.Value, PrayReward2_Amount[index]!.Value),
        ];
    }

    public sealed record GuildActivityLevel(int Level, int Exp);

    public sealed record ResidentGuild(int ID, string Name, int Icon, int Level, int ActivityLevel, int Size, int MemberLevel,
        GuildJoinPolicy JoinPolicy, int RequireLevel, string Notice, string Welcome);

    public sealed record Item(int ID, ItemClass ItemClass, int? Icon);
    public sealed record HeroSkill(int ID, int? Icon);
    public sealed record HeroTalent(int ID, int? Icon);
}
