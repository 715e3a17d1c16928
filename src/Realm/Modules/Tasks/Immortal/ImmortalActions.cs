namespace Realm.Modules;

/// <summary>
/// Journeys on which heroes are sent. One that has paid can be begun again until its hour replaces it. If that has come while it was under
/// way, another takes its place at once.
/// </summary>
sealed class ImmortalActions : DispatchActions<ImmortalActions.Journey>
{
    const int RewardsEach = 3, MostHeroes = 3, LevelSteps = 5;

    Journey? successor; // of the one that has just been paid

    /// <summary>Gives the tasks, after replacing those that wait if their hour has come.</summary>
    [Feature("ImmortalTask")]
    public JArray UpdateInfo()
    {
        if (!Tasks.Any(task => task.LastRefreshTime >= Rules.LastRefresh(Now))) Refresh();
        return [new JArray(Tasks.Select(static task => task.Json.Copy()))];
    }

    /// <summary>Gives the first players: their profiles with "Ranking" and "Honour".</summary>
    public JArray GetHonourBoard() => [Honours.Leaders("Honour")];

    protected override ImmortalRules Rules => new(Tables.Text);
    protected override IEnumerable<Journey> Tasks => Me["Immortal"].Select(static json => new Journey(json.AsObject())).Where(IsKnown);

    protected override DispatchTerms TermsOf(Journey task) => new(MinutesOf(task), task.HeroLevel, task.HeroType, task.HeroCount);
    protected override void OnStarted() => Me.Deeds.Add("PlayImmortal");

    // The journey as it waits again, the honour, and the one that takes its place, if any.
    protected override JToken[] NewsOf(Journey paid) =>
        [paid.Json.Copy(), Me.Profile.Honour, successor is null ? new JNull() : successor.Json.Copy()];

    protected override Goods[] Pay(Journey task)
    {
        int hours = ImmortalRules.HoursOf(MinutesOf(task));
        var hourly = task.Reward.Select(key => Tables.Find<ImmortalTaskReward>(key.AsInt())).OfType<ImmortalTaskReward>();
        Goods[] goods = [.. hourly.Select(row => new Goods(row.ItemID, row.ItemAmount * hours))];
        Bag.Give(goods);
        int honour = Rules.Honour(MinutesOf(task), task.HeroLevel, Tables.Find<ImmortalTaskHeroType>(task.HeroType)!.Honour,
            task.HeroCount);
        Honours.Enter(Me.ID, Me.Profile.Honour += honour);
        Me.Deeds.Add("FinishImmortal");
        Me.Deeds.Add("GetImmortalHonour", honour);
        bool isOutdated = task.StartTime < task.LastRefreshTime; // the others were replaced while it was out
        task.Reset();
        if (isOutdated) successor = Replace(task);
        return goods;
    }

    // The tables may have lost it since it was drawn.
    bool IsKnown(Journey task) =>
        Tables.Find<ImmortalTask>(task.ID) is not null && Tables.Find<ImmortalTaskHeroType>(task.HeroType) is not null;

    int MinutesOf(Journey task) => Tables.Find<ImmortalTask>(task.ID)!.Duration;

    void Refresh()
    {
        var kept = Me["Immortal"];
        Journey[] old = [.. kept.Select(static json => new Journey(json.AsObject()))];
        foreach (var task in old.Where(task => task.StartTime == 0 || !IsKnown(task))) kept.Remove($"{task.ID}");

        while (kept.Count < Tables.Number("Immortal.TaskCount")) Offer();
        foreach (var task in Tasks) task.LastRefreshTime = Now;
    }

    // The others' hour stays as it was: it may have come since without anybody having asked for them.
    Journey Replace(Journey paid)
    {
        var next = Offer();
        next.LastRefreshTime = paid.LastRefreshTime;
        Me["Immortal"].Remove($"{paid.ID}");
        return next;
    }

    /// <summary>Adds one that isn't there yet.</summary>
    Journey Offer()
    {
        var kept = Me["Immortal"];
        var others = Array.FindAll(Tables.All<ImmortalTask>(), row => !kept[row.ID].IsValid);
        int id = others[Random.Next(others.Length)].ID;
        kept[id] = new JObject { ["ID"] = id, ["Require"] = DrawRequirement(), ["Reward"] = DrawRewards() };
        return new(kept[id].AsObject());
    }

    // Nothing is asked for that the player's heroes couldn't meet, if possible without the strongest, who have to fight meanwhile.
    JArray DrawRequirement()
    {
        OwnedHero[] heroes = [.. Heroes.Known.OrderByDescending(static hero => hero.Level)];
        Check(heroes.Length > 0, "还没有英雄");
        if (heroes.Length > TeamActions.Places) heroes = heroes[TeamActions.Places..];
        var possible = Array.FindAll(Tables.All<ImmortalTaskHeroType>(), type => heroes.Any(hero => IsOfType(hero, type.ID)));
        var type = Draw(possible, static type => type.Weight);
        var fitting = Array.FindAll(heroes, hero => IsOfType(hero, type.ID));
        int count = Random.Next(1, Math.Min(MostHeroes, fitting.Length) + 1);
        int level = (fitting[count - 1].Level / LevelSteps - Random.Next(3)) * LevelSteps;
        return [Math.Max(1, level), type.ID, count];
    }

    JArray DrawRewards()
    {
        int level = Me.Profile.Level;
        var offered = Tables.All<ImmortalTaskReward>().Where(row => row.FromLevel <= level && level <= row.ToLevel);
        var drawn = offered.OrderBy(_ => Random.Next()).Take(RewardsEach);
        return JArray.From(drawn.Select(static row => row.ID).Order(), static id => id);
    }

    Ranking Honours => OpenRanking("ImmortalHonours", HonourOf);

    static long HonourOf(Resident resident) =>
        (long)(Math.Pow(Math.Max(0, resident.Level - 33), 2) * (2 + 4 * resident.Luck("Immortal")));

    internal sealed class Journey(JObject json) : Dispatch(json)
    {
        public long LastRefreshTime { get => Get(0L); set => Set(value); }
        public JArray Reward => List();

        public int HeroLevel => Json["Require"][0].AsInt();
        public int HeroType => Json["Require"][1].AsInt();
        public int HeroCount => Json["Require"][2].AsInt();
    }

    sealed record ImmortalTask(int ID, int Duration);
    sealed record ImmortalTaskHeroType(int ID, int Honour, int Weight);
    sealed record ImmortalTaskReward(int ID, int ItemID, int ItemAmount, int FromLevel, int ToLevel);
}
