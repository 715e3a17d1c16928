namespace Realm.Modules;

/// <summary>The day's errands for the guild. They are kept with the player, so another guild has no new ones on the same day.</summary>
sealed class GuildTaskActions : DispatchActions<GuildTaskActions.Errand>
{
    /// <summary>Gives the fixed and the random tasks, those that are paid, and whether the player has looked at them.</summary>
    public JArray GetState() => [ShowDay()];

    /// <summary>Replaces the random tasks that wait. Gives those that aren't paid, today's refreshes, and item rows.</summary>
    public GuildTasksReply RefreshTask()
    {
        int[] waiting = [.. Tasks.Where(task => task.StartTime == 0 && !IsFixed(task)).Select(static task => task.ID)];
        Check(waiting.Length > 0, "没有可以更换的任务");
        Bag.Take(Tables.Number("GuildTask.ItemID"), Tables.Number("GuildTask.ItemAmount"));
        foreach (int id in waiting) Kept.Remove($"{id}");
        DealRandom(waiting);
        int count = Today["RefreshCount"].OptInt(0) + 1;
        Today["RefreshCount"] = count;
        return new(Show(Tasks.Where(task => !IsFixed(task))), count, Bag.Rows);
    }

    public void Read() => Today["IsRead"] = true;

    protected override DispatchRules Rules => new("GuildTask", Tables.Text);
    protected override IEnumerable<Errand> Tasks => Offered.Where(static task => !task.IsPaid);

    protected override DispatchTerms TermsOf(Errand task) => RowOf(task).Terms;

    // Where it has made way for one of today's, the state as GetState gives it.
    protected override JToken[] NewsOf(Errand paid) => paid.IsPaid ? [] : [ShowDay()];

    protected override Goods[] Pay(Errand task)
    {
        var row = RowOf(task);
        if (Request.Realm.Calendar.DateOf(task.StartTime) == GameDay) task.IsPaid = true;
        else MakeWay(task);
        Bag.Give(row.Rewards);
        My<GuildActivityActions>().CountTask(row.TaskType);
        Me.Deeds.Add("FinishGuildTask");
        return row.Rewards;
    }

    JObject Today => Me.Today.OpenObject("GuildTask");
    JObject Kept => Me["_GuildTask"];
    Errand[] Everything => [.. Kept.Select(static json => new Errand(json.AsObject()))];

    // The tables may have lost one since it was dealt.
    Errand[] All => Array.FindAll(Everything, task => Tables.Find<GuildTask>(task.ID) is not null);

    Errand[] Offered
    {
        get
        {
            _ = My<GuildActions>().Own;
            if (!Today["IsDealt"].OptBool(false)) Deal();
            return All;
        }
    }

    GuildTask RowOf(Errand task) => Tables.Find<GuildTask>(task.ID)!;
    bool IsFixed(Errand task) => RowOf(task).IsFixed;

    // Heroes who are out stay out over the turn of the day, or the player would lose what was paid for them.
    void Deal()
    {
        Today["IsDealt"] = true;
        foreach (var task in Everything)
            if (task.IsPaid || task.StartTime == 0 || Tables.Find<GuildTask>(task.ID) is null) Kept.Remove($"{task.ID}");
        foreach (var row in Tables.All<GuildTask>().Where(static row => row.IsFixed)) Kept.OpenObject(row.ID)["ID"] = row.ID;
        DealRandom([]);
    }

    // One of an earlier day leaves its place to today's.
    void MakeWay(Errand paid)
    {
        paid.Reset();
        if (IsFixed(paid)) return;
        Kept.Remove($"{paid.ID}");
        DealRandom([paid.ID]);
    }

    // First those that the player's heroes can do, and among them first the ones that weren't just turned down.
    void DealRandom(int[] turnedDown)
    {
        int missing = Tables.Number("GuildTask.RandomCount") - All.Count(task => !IsFixed(task));
        var drawn = Tables.All<GuildTask>().Where(row => !row.IsFixed && Kept[row.ID].IsNone)
            .OrderBy(row => Heroes.Known.Count(hero => Fits(hero, row.Terms)) < row.HeroCount)
            .ThenBy(row => turnedDown.Contains(row.ID)).ThenBy(_ => Random.Next());
        foreach (var row in drawn.Take(missing).ToArray()) Kept.OpenObject(row.ID)["ID"] = row.ID;
    }

    JObject ShowDay() => new()
    {
        ["FixedTask"] = Show(Offered.Where(IsFixed)), ["RandomTask"] = Show(Offered.Where(task => !IsFixed(task))),
        ["Reward"] = JArray.From(Offered.Where(static task => task.IsPaid), static task => task.ID),
        ["RefreshCount"] = Today["RefreshCount"].OptInt(0), ["IsRead"] = Today["IsRead"].OptBool(false),
    };

    static JObject Show(IEnumerable<Errand> tasks)
    {
        var shown = new JObject();
        foreach (var task in tasks) shown[task.ID] = task.Json.Copy();
        return shown;
    }

    internal sealed class Errand(JObject json) : Dispatch(json)
    {
        public bool IsPaid { get => Get(false); set => Set(value); }
    }

    sealed record GuildTask(int ID, int Duration, int HeroCount, int HeroType, int HeroLevel, GuildTaskType TaskType, bool IsFixed,
        int RewardID_1, int RewardAmount_1, int RewardID_2, int RewardAmount_2, int RewardID_3, int RewardAmount_3)
    {
        public DispatchTerms Terms => new(Duration, HeroLevel, HeroType, HeroCount);
        public Goods[] Rewards => [new(RewardID_1, RewardAmount_1), new(RewardID_2, RewardAmount_2), new(RewardID_3, RewardAmount_3)];
    }
}
