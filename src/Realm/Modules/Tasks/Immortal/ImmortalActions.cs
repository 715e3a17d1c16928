namespace Realm.Modules;

/// <summary>Journeys on which heroes are sent. One that has paid can be begun again until its hour replaces it.</summary>
sealed class ImmortalActions : ModuleActions
{
    const int BoardSize = 50, RewardsEach = 3, MostHeroes = 3, LevelSteps = 5;

    /// <summary>By how many seconds the game's idea of the time may be off.</summary>
    const int ClockSlack = 5;

    /// <summary>Gives the tasks, after replacing those that wait if their hour has come.</summary>
    [Feature("ImmortalTask")]
    public JArray UpdateInfo()
    {
        if (!Tasks.Any(task => task.LastRefreshTime >= Rules.LastRefresh(Now))) Refresh();
        return [new JArray(Tasks.Select(static task => task.Json.Copy()))];
    }

    /// <summary>Gives the time and the stamina.</summary>
    public JArray Start(int id, JArray heroes)
    {
        var task = Find(id);
        Check(task.StartTime == 0, "任务已经开始");
        My<TeamActions>().CheckHeroes(heroes);
        OwnedHero[] team = [.. heroes.OfType<JInt>().Select(hero => Heroes.Find(hero.AsInt()))];
        Check(team.Length >= task.HeroCount, "上阵人数不足");
        Check(team.All(hero => hero.Level >= task.HeroLevel && IsOfType(hero, task.HeroType)), "英雄不符合要求");
        Check(!team.Any(hero => IsAway(hero.ID)), "英雄正在别的任务中");
        My<StaminaActions>().Take(Rules.StaminaCost(MinutesOf(task)));
        (task.StartTime, task.Team) = (Now, heroes.Copy().AsArray());
        Me.Deeds.Add("PlayImmortal");
        var stamina = My<StaminaActions>().Value;
        return [Now, stamina.Value, stamina.RestoreStart];
    }

    public void GiveUp(int id) => FindBegun(id).Reset();

    /// <summary>Gives the goods, item rows, the task as it is now, and the player's honour.</summary>
    public JArray GetReward(int id)
    {
        var task = FindBegun(id);
        Check(SecondsLeft(task) <= ClockSlack, "任务尚未完成");
        return [Pay(task), Bag.Rows, task.Json.Copy(), Me.Profile.Honour];
    }

    /// <summary>Gives the same, with the player's gems in the third place.</summary>
    public JArray FinishNow(int id)
    {
        var task = FindBegun(id);
        if (Rules.FinishNowCost(SecondsLeft(task)) is > 0 and var gems) Bag.Take(ItemType.Gem, gems);
        return [Pay(task), Bag.Rows, Bag.AmountOf(ItemType.Gem), task.Json.Copy(), Me.Profile.Honour];
    }

    /// <summary>Gives the first players: their profiles with "Ranking" and "Honour".</summary>
    public JArray GetHonourBoard() => [Honours.Leaders(BoardSize, "Honour")];

    ImmortalRules Rules => new(Tables.Text);
    IEnumerable<Journey> Tasks => Me["Immortal"].Select(static json => new Journey(json.AsObject()));

    Journey Find(int id) => Me["Immortal"][id] is JObject json ? new(json) : throw Refusal.Because("任务已经换过了");
    Journey FindBegun(int id) => Find(id) is { StartTime: not 0 } task ? task : throw Refusal.Because("任务尚未开始");
    int MinutesOf(Journey task) => Tables.Find<ImmortalTask>(task.ID)!.Duration;
    long SecondsLeft(Journey task) => task.StartTime + 60 * MinutesOf(task) - Now;
    bool IsOfType(OwnedHero hero, int type) => (Tables.Find<Hero>(hero.ID)!.HeroType & type) == type;

    bool IsAway(int hero) =>
        Tasks.Any(task => task.StartTime != 0 && SecondsLeft(task) > ClockSlack && task.Team.Any(member => member.GetInt() == hero));

    /// <summary>Gives [[item, amount], ...].</summary>
    JArray Pay(Journey task)
    {
        int hours = ImmortalRules.HoursOf(MinutesOf(task));
        Goods[] goods = [.. task.Reward.Select(key => Tables.Find<ImmortalTaskReward>(key.AsInt())!)
            .Select(hourly => new Goods(hourly.ItemID, hourly.ItemAmount * hours))];
        Bag.Give(goods);
        int honour = Rules.Honour(MinutesOf(task), task.HeroLevel, Tables.Find<ImmortalTaskHeroType>(task.HeroType)!.Honour,
            task.HeroCount);
        Honours.Enter(Me.ID, Me.Profile.Honour += honour);
        Me.Deeds.Add("FinishImmortal");
        Me.Deeds.Add("GetImmortalHonour", honour);
        task.Reset();
        return new(goods.Select(static good => new JArray { good.Item, good.Amount }));
    }

    void Refresh()
    {
        var kept = Me["Immortal"];
        foreach (var task in Tasks.ToArray())
            if (task.StartTime == 0) kept.Remove($"{task.ID}");
        foreach (var row in Tables.All<ImmortalTask>().Where(row => !kept[row.ID].IsValid).OrderBy(_ => Random.Next())
            .Take(Tables.Number("Immortal.TaskCount") - kept.Count).ToArray())
            kept[row.ID] = new JObject { ["ID"] = row.ID, ["Require"] = DrawRequirement(), ["Reward"] = DrawRewards() };
        foreach (var task in Tasks) task.LastRefreshTime = Now;
    }

    // Nothing is asked for that the player's heroes couldn't meet.
    JArray DrawRequirement()
    {
        OwnedHero[] heroes =
            [.. Me["Hero"].Select(static json => new OwnedHero(json.AsObject())).OrderByDescending(static hero => hero.Level)];
        Check(heroes.Length > 0, "还没有英雄");
        var type = Draw(Array.FindAll(Tables.All<ImmortalTaskHeroType>(), type => heroes.Any(hero => IsOfType(hero, type.ID))),
            static type => type.Weight);
        var fitting = Array.FindAll(heroes, hero => IsOfType(hero, type.ID));
        int count = Random.Next(1, Math.Min(MostHeroes, fitting.Length) + 1);
        return [Math.Max(1, (fitting[count - 1].Level / LevelSteps - Random.Next(3)) * LevelSteps), type.ID, count];
    }

    JArray DrawRewards() => new(Tables.All<ImmortalTaskReward>()
        .Where(row => row.FromLevel <= Me.Profile.Level && Me.Profile.Level <= row.ToLevel)
        .OrderBy(_ => Random.Next()).Take(RewardsEach).Select(static row => row.ID).Order().Select(static id => (JToken)id));

    Ranking Honours => OpenRanking("ImmortalHonours", HonourOf);

    static long HonourOf(Resident resident) =>
        (long)(Math.Pow(Math.Max(0, resident.Level - 33), 2) * (2 + 4 * resident.Luck("Immortal")));

    sealed class Journey(JObject json) : Record(json)
    {
        public int ID => Get(0);
        public long StartTime { get => Get(0L); set => Set(value); }
        public long LastRefreshTime { get => Get(0L); set => Set(value); }
        public JArray Team { get => List(); set => Set(value); }
        public JArray Reward => List();

        public int HeroLevel => Json["Require"][0].AsInt();
        public int HeroType => Json["Require"][1].AsInt();
        public int HeroCount => Json["Require"][2].AsInt();

        public void Reset() => (StartTime, Team) = (0, new());
    }

    sealed record Hero(int ID, int HeroType);
    sealed record ImmortalTask(int ID, int Duration);
    sealed record ImmortalTaskHeroType(int ID, int Honour, int Weight);
    sealed record ImmortalTaskReward(int ID, int ItemID, int ItemAmount, int FromLevel, int ToLevel);
}
