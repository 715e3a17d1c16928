namespace Realm.Modules;

// Buying what was left undone yesterday. Half the price brings half the goods and all of the score.
sealed partial class TaskActions
{
    /// <summary>Gives {"UnFinishTask": {"Count", "Find"} by task}, or {} to those who had no daily tasks yesterday.</summary>
    public JArray GetUnFinishTask()
    {
        JObject list = [];
        foreach (var task in Unfinished) list[task.ID] = new JObject { ["Count"] = MissingOf(task), ["Find"] = IsFound(task) };
        return [HadTasksYesterday ? new JObject { ["UnFinishTask"] = list } : new JObject()];
    }

    public FoundTasksReply FindTask(int id, JArray goods, bool isHalf) => Find([.. Findable.Where(task => task.ID == id)], goods, isHalf);

    public FoundTasksReply FindAllTask(JArray goods, bool isHalf) => Find([.. Findable], goods, isHalf);

    public TaskRewardReply GetUnFindBoxReward(int id)
    {
        var box = Unfinished.FirstOrDefault(task => task.ID == id && task.TaskType == DailyscoreGetChecker.Name);
        Check(box is not null, "任务不存在");
        Check(!IsFound(box), "您已领取过该奖励");
        Check(Yesterday.Score + Unfinished.Where(IsFound).Sum(static task => task.TaskScore ?? 0) >= box.TaskGoal, "任务尚未完成");
        Found[id] = true;
        Bag.Give(AtLevel(box.Reward));
        return RowsAndLevel;
    }

    TaskFamily Yesterday => Daily with { State = Me.Yesterday.OpenObject("DailyTask"), Seen = Me.Yesterday.OpenObject("Deeds") };
    JObject Found => Me.Yesterday.OpenObject("Found");
    int LevelYesterday => Me.Yesterday["Level"].OptInt(0);
    bool HadTasksYesterday => Tables.All<DailyTask>().Any(task => LevelFor(task) <= LevelYesterday);
    IEnumerable<DailyTask> Unfinished => Tables.All<DailyTask>().Where(task => HadTasksYesterday && !Yesterday.IsRewarded(task.ID));
    IEnumerable<DailyTask> Findable => Unfinished.Where(task => MissingOf(task) > 0 && !IsFound(task));

    bool IsFound(DailyTask task) => Found[task.ID].OptBool(false);

    // One that was done but not claimed lacks its last step.
    int MissingOf(DailyTask task) => task.FindCost is null || LevelFor(task) > LevelYesterday ? 0
        : Math.Max(1, task.TaskGoal - Math.Max(0, ProgressOf(Yesterday, task)));

    FoundTasksReply Find(DailyTask[] tasks, JArray proposed, bool isHalf)
    {
        Check(tasks.Length > 0, "没有可找回的任务");
        var goods = ReadGoods(proposed);
        BattleActions.CheckLoot(goods, [.. tasks.SelectMany(MostOf)]);
        int price = tasks.Sum(task => task.FindCost!.Value * UnFinishTaskInfo.UnitsOf(task.TaskType, MissingOf(task)));
        Bag.Take(ItemType.Gem, UnFinishTaskInfo.PartOf(price, isHalf));
        foreach (var task in tasks) CountAsDone(task);
        Goods[] granted = [.. Goods.Sum(goods).Select(sum => sum with { Amount = isHalf ? HalfOf(sum, tasks) : sum.Amount })];
        Bag.Give(granted);
        return new(Goods.Write(granted), Bag.AmountOf(ItemType.Gem), Bag.Rows);
    }

    // The game proposes the sum of all tasks, but each row promises half of its own goods, and half of one is one.
    int HalfOf(Goods sum, DailyTask[] tasks)
    {
        int odd = tasks.Count(task => MayBringOdd(sum.Item, task));
        return (sum.Amount + Math.Min(odd, sum.Amount)) / 2;
    }

    // Of what has dropped in levels, which may be an odd amount, only the sum is known.
    bool MayBringOdd(int item, DailyTask task) => MostOfReplay(task) is { } drops
        ? Array.Exists(drops, some => some.Item == item)
        : Array.Exists(AtLevel(task.FindReward), some => some.Item == item && some.Amount % 2 == 1);

    void CountAsDone(DailyTask task)
    {
        Found[task.ID] = true;
        if (task.TaskType != "UseGem") Me.Deeds.Add(Period.Week, Conditions.KeyOf(task.TaskType, task.TaskParam), MissingOf(task));
    }

    IEnumerable<Goods> MostOf(DailyTask task) => MostOfReplay(task) ?? AtLevel(task.FindReward);

    Goods[]? MostOfReplay(DailyTask task) =>
        task.TaskType == "PlayTrial" ? My<TrialActions>().MostOfYesterday((TrialType)int.Parse(task.TaskParam), MissingOf(task))
        : UnFinishTaskInfo.ReplayedKindOf(task.TaskType) is { } kind ? My<CampaignActions>().MostOfBestLevel(kind, MissingOf(task))
        : null;
}
