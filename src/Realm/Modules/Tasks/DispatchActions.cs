namespace Realm.Modules;

/// <summary>A task on which heroes are sent away, as it is kept.</summary>
class Dispatch(JObject json) : Record(json)
{
    public int ID => Get(0);

    /// <summary>0 while it waits.</summary>
    public long StartTime { get => Get(0L); set => Set(value); }
    public JArray Team { get => List(); set => Set(value); }

    public void Reset()
    {
        StartTime = 0;
        Team = new();
    }
}

/// <summary>How long a task takes, and how many heroes of which level and type at least.</summary>
readonly record struct DispatchTerms(int Minutes, int HeroLevel, int HeroType, int HeroCount);

/// <summary>What the families of such tasks share: sending heroes, calling them back, and waiting or paying for the end.</summary>
abstract class DispatchActions<T> : ModuleActions where T : Dispatch
{
    /// <summary>By how many seconds the game's idea of the time may be off.</summary>
    const int ClockSlack = 5;

    public DispatchReply Start(int id, JArray heroes)
    {
        var task = Find(id);
        var terms = TermsOf(task);
        Check(task.StartTime == 0, "任务已经开始");
        My<TeamActions>().CheckHeroes(heroes);
        OwnedHero[] team = [.. heroes.OfType<JInt>().Select(hero => Heroes.Find(hero.AsInt()))];
        Check(team.Length >= terms.HeroCount, "上阵人数不足");
        Check(team.All(hero => Fits(hero, terms)), "英雄不符合要求");
        Check(!team.Any(hero => IsAway(hero.ID)), "英雄正在别的任务中");
        My<StaminaActions>().Take(Rules.StaminaCost(terms.Minutes));
        task.StartTime = Now;
        task.Team = heroes.Copy().AsArray();
        OnStarted();
        var stamina = My<StaminaActions>().Value;
        return new(Now, stamina.Value, stamina.RestoreStart);
    }

    public void GiveUp(int id)
    {
        var task = FindBegun(id);
        Check(SecondsLeft(task) > 0, "任务已经完成，请领取奖励");
        task.Reset();
    }

    /// <summary>Gives the goods, item rows, and what the family has to add.</summary>
    public JArray GetReward(int id)
    {
        var task = FindBegun(id);
        Check(SecondsLeft(task) <= ClockSlack, "任务尚未完成");
        return [Goods.Write(Pay(task)), Bag.Rows, .. NewsOf(task)];
    }

    /// <summary>Gives the same, with the player's gems in the third place.</summary>
    public JArray FinishNow(int id)
    {
        var task = FindBegun(id);
        int gems = Rules.FinishNowCost(SecondsLeft(task));
        if (gems > 0) Bag.Take(ItemType.Gem, gems);
        return [Goods.Write(Pay(task)), Bag.Rows, Bag.AmountOf(ItemType.Gem), .. NewsOf(task)];
    }

    protected abstract DispatchRules Rules { get; }

    /// <summary>Those that the player can do or is doing.</summary>
    protected abstract IEnumerable<T> Tasks { get; }

    protected abstract DispatchTerms TermsOf(T task);

    /// <summary>Gives the player the task's goods and returns them.</summary>
    protected abstract Goods[] Pay(T task);

    protected virtual void OnStarted() { }
    protected virtual JToken[] NewsOf(T paid) => [];

    protected bool IsOfType(OwnedHero hero, int type) => (Tables.Find<Hero>(hero.ID)!.HeroType & type) == type;
    protected bool Fits(OwnedHero hero, DispatchTerms terms) => hero.Level >= terms.HeroLevel && IsOfType(hero, terms.HeroType);

    T Find(int id) => Tasks.FirstOrDefault(task => task.ID == id) ?? throw Refusal.Because("任务已经换过了");
    T FindBegun(int id) => Find(id) is { StartTime: not 0 } task ? task : throw Refusal.Because("任务尚未开始");
    long SecondsLeft(T task) => task.StartTime + 60 * TermsOf(task).Minutes - Now;

    bool IsAway(int hero) =>
        Tasks.Any(task => task.StartTime != 0 && SecondsLeft(task) > ClockSlack && task.Team.Any(member => member.GetInt() == hero));

    sealed record Hero(int ID, int HeroType);
}
