namespace Realm.Modules;

/// <summary>
/// Two ladders of tasks whose points open boxes: the whole guild's for a week, and each member's own for a day. What has been claimed
/// is kept with the player on both.
/// </summary>
sealed class GuildActivityActions : ModuleActions
{
    const double ResidentZeal = 0.55;
    const int ResidentActivity = 10;

    static readonly GuildTaskType[] residentsTasks =
    [
        GuildTaskType.Physic, GuildTaskType.Magic, GuildTaskType.Armor, GuildTaskType.Shopping, GuildTaskType.Adventure,
        GuildTaskType.Adventure,
    ];

    public GuildActivityReply GetState()
    {
        var guild = My<GuildActions>().Own;
        var shared = WeekOf(guild, Now).Show();
        var personal = Personal.Show();
        foreach (string id in ClaimedBoxes.Keys) shared.OpenObject("Reward")[id] = true;
        return new(shared, personal, guild.ActivityExp);
    }

    /// <summary>Only boxes are claimed; they grow with the guild's level of activity. Gives the goods and item rows.</summary>
    public JArray GetGuildReward(int id)
    {
        var guild = My<GuildActions>().Own;
        var boxes = Array.FindAll(Tables.All<GuildActivityTask>(), static task => task.IsBox);
        int place = Array.FindIndex(boxes, box => box.ID == id);
        Check(place >= 0, "任务不存在");
        Claim(ClaimedBoxes, id, WeekOf(guild, Now).Progress >= boxes[place].TaskGoal);
        float multi = Tables.Reached<GuildActivityLevel>(guild.Activity.Level).Multis[place];
        var goods = Array.ConvertAll(boxes[place].Reward,
            some => some with { Amount = GuildActivityLevelData.Enlarge(some.Amount, multi) });
        Bag.Give(goods);
        return [Goods.Write(goods), Bag.Rows];
    }

    /// <summary>Gives item rows and the player's points.</summary>
    public JArray GetPersonalReward(int id)
    {
        _ = My<GuildActions>().Own;
        var task = Tables.Find<GuildPersonalActivityTask>(id);
        Check(task is not null, "任务不存在");
        int progress = task.IsBox ? Personal.Progress : Personal.CountOf(GuildPersonalActivityChecker.KeyOf(task.Kind));
        Claim(Personal.Reward, id, progress >= task.TaskGoal);
        Personal.Progress += task.TaskScore ?? 0;
        Bag.Give(task.Reward);
        return [Bag.Rows, Personal.Progress];
    }

    /// <summary>The game tells what it has counted. It isn't believed: each task has been counted here when it was paid.</summary>
    public void SetStat(string key, int value) { }

    /// <summary>Whoever has no guild loses it.</summary>
    [Receives(ItemType.RewardGuildActivityExp)]
    internal JArray Receive(Item item, int amount)
    {
        if (My<GuildActions>().OwnOrNone is { } guild) Tell(Enliven(guild, Me.ID, amount, Now));
        return [item.ID, 0];
    }

    /// <summary>The player has finished one of the guild's tasks.</summary>
    internal void CountTask(GuildTaskType kind)
    {
        Personal.Add(GuildPersonalActivityChecker.KeyOf(kind));
        CountForGuild(kind);
    }

    internal void CountForGuild(GuildTaskType kind)
    {
        var guild = My<GuildActions>().Own;
        Count(guild, kind, Now);
        Tell(guild);
    }

    /// <summary>What a resident does of the guild's tasks on a visit.</summary>
    internal void LookIn(Guild guild, Resident resident, long time)
    {
        int day = (int)(time / GameCalendar.Day);
        GuildTaskType[] done = [.. residentsTasks.Where((_, place) => resident.Luck($"GuildTask{place}", day) < ResidentZeal)];
        foreach (var kind in done) Count(guild, kind, time);
        if (done.Length > 0) Enliven(guild, resident.ID, done.Length * ResidentActivity, time);
    }

    /// <summary>A listed task pays the guild itself as soon as it is met: points for the week, and renown.</summary>
    internal void Count(Guild guild, GuildTaskType kind, long time)
    {
        var week = WeekOf(guild, time);
        int count = week.Add(GuildActivityChecker.KeyOf(kind));
        foreach (var task in Tables.All<GuildActivityTask>())
        {
            if (task.IsBox || task.Kind != kind || count < task.TaskGoal || week.Reward[task.ID].IsValid) continue;
            week.Reward[task.ID] = true;
            week.Progress += task.TaskScore ?? 0;
            guild.Gain(task.Reward.Sum(static renown => renown.Amount), time);
        }
    }

    Ladder Personal => new(Me.Today.OpenObject("GuildActivity"));

    JObject ClaimedBoxes
    {
        get
        {
            var mine = Me["_GuildActivity"];
            long week = EndOfWeek(Now) / GameCalendar.Week;
            long held = mine["Week"].OptLong(mine["End"].OptLong(0) / GameCalendar.Week); // saved games had "End" once
            if (held != week) Me.Rounds.Turn("GuildActivity", held, week, mine);
            mine["Week"] = week;
            return mine.OpenObject("Reward");
        }
    }

    Ladder WeekOf(Guild guild, long time)
    {
        var week = new Ladder(guild.Section("Activity"));
        if (time < week.End) return week;
        week.Json.Clear();
        week.End = EndOfWeek(time);
        return week;
    }

    // It ends when Monday's game day begins. The player's counters of the week may go a few hours before, with a visit in the last night.
    long EndOfWeek(long time)
    {
        int dawn = Request.Realm.Calendar.DayHour * 3600;
        return GameCalendar.NextWeek(time - dawn) + dawn;
    }

    static void Claim(JObject claimed, int id, bool isMet)
    {
        Check(claimed[id].IsNone, "您已领取过该奖励");
        Check(isMet, "任务尚未完成");
        claimed[id] = true;
    }

    Guild Enliven(Guild guild, int memberID, int amount, long time)
    {
        guild.ActivityExp = (int)Math.Min((long)guild.ActivityExp + amount, int.MaxValue);
        guild.Note(GuildLogType.AddActivity, time, NameOf(memberID))["Exp"] = amount;
        return guild;
    }

    void Tell(Guild guild)
    {
        var week = WeekOf(guild, Now);
        var (level, exp) = guild.Activity;
        My<GuildActions>().Tell(guild, "GuildActivity.RefreshGuildActivity",
            new GuildActivityNews(week.Progress, week.TaskProgress.Copy().AsObject(), [guild.ActivityExp, exp, level]));
    }

    sealed class Ladder(JObject json) : Record(json)
    {
        public long End { get => Get(0L); set => Set(value); }
        public int Progress { get => Get(0); set => Set(value); }
        public JObject TaskProgress => Group();
        public JObject Reward => Group();

        public int CountOf(string key) => TaskProgress[key].OptInt(0);
        public int Add(string key) => (TaskProgress[key] = CountOf(key) + 1).AsInt();
        public JObject Show() => Json.Copy().AsObject();
    }

    abstract record Rung(int ID, string TaskParam, int TaskGoal, int? TaskScore, Goods[] Reward)
    {
        public GuildTaskType Kind => GuildActivityChecker.KindOf(TaskParam);
        public bool IsBox => TaskParam == "0";
    }

    sealed record GuildActivityTask(int ID, string TaskParam, int TaskGoal, int? TaskScore, Goods[] Reward)
        : Rung(ID, TaskParam, TaskGoal, TaskScore, Reward);

    sealed record GuildPersonalActivityTask(int ID, string TaskParam, int TaskGoal, int? TaskScore, Goods[] Reward)
        : Rung(ID, TaskParam, TaskGoal, TaskScore, Reward);

    sealed record GuildActivityLevel(int Level, float ActivityReward_1, float ActivityReward_2, float ActivityReward_3,
        float ActivityReward_4, float ActivityReward_5)
    {
        public float[] Multis => [ActivityReward_1, ActivityReward_2, ActivityReward_3, ActivityReward_4, ActivityReward_5];
    }
}
