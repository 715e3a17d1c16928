/*
 * Keeps what was left undone yesterday and lets the player buy it back. GetUnFinishTask asks the
 * server, TakeUnFinishTask turns the reply into a list with its boxes enabled, and
 * ForgetUnFinishTask disables those boxes and drops the list. Both ways of buying run through
 * Find, which marks the tasks as found, books gems and goods, carries their counts into matching
 * weekly tasks and then checks the boxes again.
 */
namespace GameClient;

// Buying what was left undone yesterday. Half the price brings half the goods and all of the score.
public sealed partial class ModDailyTask
{
    /// <summary>
    /// Null until a reply is taken and again after forgetting; the queries then give 0 or an empty
    /// list. A task missing from a list that is there counts as done yesterday.
    /// </summary>
    OrderedDictionary<int, UnFinishTaskInfo>? unFinishTaskInfoList;

    /// <summary>Yesterday's score: of what was done then, and what has been found back since.</summary>
    public int FindProgress => unFinishTaskInfoList is not { } list ? 0 : dailyTaskDataList.Values
        .Where(row => row is { IsScoreBox: false, IsMeal: false } && list.GetValueOrDefault(row.ID) is null or { isFind: true })
        .Sum(static row => row.ScoreGet);

    /// <summary>Yesterday's tasks, or its boxes.</summary>
    public List<UnFinishTaskInfo> GetUnFinishTaskList(bool ordinary) =>
        [.. unFinishTaskInfoList?.Values.Where(task => task.Data.IsScoreBox != ordinary) ?? []];

    /// <summary>Those that can still be found back.</summary>
    public List<UnFinishTaskInfo> GetFindableTasks() => GetUnFinishTaskList(true).FindAll(static task => task.CanFind);

    public bool CheckFindTask() => GetFindableTasks().Count > 0;

    public void RefreshFindProcessTask()
    {
        foreach (var box in GetUnFinishTaskList(false)) box.CheckState();
    }

    /// <param name="onDone">Also hears what the player got.</param>
    public void FindTask(UnFinishTaskInfo task, bool isHalf, Action<bool, List<ItemAmount>>? onDone) => Find([task], onDone,
        (goods, done, onReply) => Client.DataPack.Ask("Task", "FindTask", [task.Data.ID, goods, isHalf], done, onReply));

    /// <summary>
    /// No task numbers are sent, only the goods and the half flag; the tasks marked as found are
    /// those findable at the moment of the call.
    /// </summary>
    public void FindAllTask(bool isHalf, Action<bool, List<ItemAmount>>? onDone) => Find(GetFindableTasks(), onDone,
        (goods, done, onReply) => Client.DataPack.Ask("Task", "FindAllTask", [goods, isHalf], done, onReply));

    void GetUnFinishTask()
    {
        if (GetFunc(TaskMode.DailyTask) is not { Unlocked: true }) return;
        Client.DataPack.AddPack(new()
        {
            M = "Task", A = "GetUnFinishTask", NotShowWating = true,
            CallBack = pack => { if (pack.Success && pack.Msg[0].OptObject()["UnFinishTask"] is JObject list) TakeUnFinishTask(list); },
        });
    }

    /// <summary>
    /// Goes by the table, so the list has the table's order and numbers unknown to the table are
    /// dropped.
    /// </summary>
    void TakeUnFinishTask(JObject list)
    {
        ForgetUnFinishTask();
        unFinishTaskInfoList = [];
        foreach (var row in dailyTaskDataList.Values)
            if (list[row.ID] is JObject state) unFinishTaskInfoList.Add(row.ID, new(row, state));
        // Only once the list is full, because FindProgress takes a task not yet in it for done and
        // would read too high.
        foreach (var box in GetUnFinishTaskList(false)) box.Enable();
    }

    void ForgetUnFinishTask()
    {
        foreach (var box in GetUnFinishTaskList(false)) box.Disable();
        unFinishTaskInfoList = null;
    }

    void Find(List<UnFinishTaskInfo> tasks, Action<bool, List<ItemAmount>>? onDone, Action<JArray, Action<bool>, Action<JArray>> ask)
    {
        List<ItemAmount> granted = [];
        // One task that can't be found refuses the whole purchase: nothing is sent, and onDone
        // hears false and an empty list at once.
        if (tasks.Count == 0 || !tasks.TrueForAll(static task => task.CanFind))
        {
            onDone?.Invoke(false, granted);
            return;
        }
        // Sums the rolls by item, so 100 and 50 of one item go out as a single pair with 150. The
        // query is lazy: going through it a second time would roll again.
        var goods = tasks.SelectMany(static task => task.RollReward()).GroupBy(static item => item.Data.ID)
            .Select(static same => new JArray { same.Key, same.Sum(static item => item.Amount) });
        // The lambda reads granted when it runs, so onDone gets the server's list only if the
        // reply was handled before it.
        ask(new(goods), isDone => onDone?.Invoke(isDone, granted), values =>
        {
            var reply = ServerReply.Read<FoundTasksReply>(values);
            // Has to precede the check of the boxes, since FindProgress counts a listed task only
            // when this is set.
            foreach (var task in tasks) task.isFind = true;
            granted = reply.Granted.ToList(static pair => new ItemAmount(pair[0].AsInt(), pair[1].AsInt()));
            Client.Me.Gem.SetAmount(reply.Gem);
            Client.Bag.ApplyItemAmount(reply.Rows, granted.ConvertAll(static item => new RewardItemInfo(item)));
            foreach (var task in tasks) UpdateWeeklyProcess(task);
            RefreshFindProcessTask();
        });
    }

    // Gems that were never spent count for nothing; those that paid for it have been counted already.
    static void UpdateWeeklyProcess(UnFinishTaskInfo found)
    {
        var same = Client.WeekTask.GetTask().FindAll(task =>
            task.State == TaskState.Doing && (task.Data.TaskType, task.Data.TaskParam) == (found.Data.TaskType, found.Data.TaskParam));
        if (found.CountsGems || same is not [{ TaskChecker: CountingChecker counter }, ..]) return;
        // Progress 3 and a found count of 2 ask for 5. Only the first match is written to, but
        // each match is checked afterwards.
        counter.SetStat(counter.StatKey, counter.TaskProgress + found.count);
        foreach (var task in same) task.CheckState();
    }
}
