/*
 * Collects what needs only a request to be had, and lets the ledger book each source under its own
 * name. Act signs in and takes the mail, then refreshes activities and carnival, because the
 * families of tasks read their lists from that data. Rewards of tasks follow, and exchange and
 * boxes come last, so that tickets and boxes won a moment ago are used in the same pass. Apart
 * from that, NoteUndone counts the daily tasks left open, and DescribeUndone turns the counts into
 * text for the report.
 */
namespace Game.Tests.Steady;

/// <summary>Takes whatever only has to be taken: the sign-in, mail, rewards of tasks and activities, and what lies in boxes.</summary>
sealed class SteadyPresents : SteadyHabit
{
    /// <summary>
    /// Functions rather than lists, so that each call reads the tasks as they stand now. The key
    /// serves twice: as the name in the ledger and as what Take compares with, so the two must
    /// change together.
    /// </summary>
    static readonly Dictionary<string, Func<IEnumerable<TaskInfo>>> families = new()
    {
        ["DailyTask"] = static () => [.. Client.DailyTask.GetTask(DailyTaskType.None), .. Client.DailyTask.GetLivenessTask()],
        ["WeekTask"] = static () => [.. Client.WeekTask.GetTask(), .. Client.WeekTask.GetLivenessTask()],
        ["Achieve"] = static () => Client.Task.GetTask(TaskMode.AchieveTask),
        ["Task"] = static () => Client.Task.GetTask(TaskMode.NormalTask),
        ["GodOrder"] = static () =>
            [.. Client.GodOrder.GetTask(GodOrderTaskMode.DAILY), .. Client.GodOrder.GetTask(GodOrderTaskMode.WEEKLY)],
        ["Activity"] = static () => Client.Activity.All.SelectMany(static activity => activity.GetTaskList()),
        ["Carnival"] = static () => Client.Carnival.Activity?.Entries.SelectMany(static activity => activity.GetTaskList()) ?? [],
    };

    /// <summary>
    /// By the name of the task: on how many evenings it was open, and the latest such day.
    /// </summary>
    readonly Dictionary<string, (int Times, int Last)> undone = [];

    /// <summary>Looks in the evening which daily tasks nobody has done.</summary>
    public void NoteUndone()
    {
        var tasks = Client.DailyTask.GetTask(DailyTaskType.None);
        // A task not seen before starts from (0, 0). One left open on days 3 and 5 ends as (2, 5),
        // which DescribeUndone prints as "2 name (last on day 5)".
        foreach (var task in tasks.Where(static task => task is { State: TaskState.Doing, IsPossible: true }))
            undone[task.Data.Name] = (undone.GetValueOrDefault(task.Data.Name).Times + 1, Player.Day);
    }

    public string DescribeUndone() => string.Join(", ", undone.OrderByDescending(static task => task.Value.Times)
        .Select(static task => $"{task.Value.Times} {task.Key} (last on day {task.Value.Last})"));

    public override void Act()
    {
        Player.Ledger.Book("SignIn", SignIn);
        Player.Ledger.Book("Mail", TakeMail);
        Look(Client.Activity.QueryActivity);
        Look(Client.Carnival.GetCarnival);
        foreach (var (name, tasks) in families) Player.Ledger.Book(name, () => Take(name, tasks));
        Player.Ledger.Book("Exchange", Exchange);
        if (IsOpen("GodOrder")) Player.Ledger.Book("GodOrder", TakeOrder);
        Player.Ledger.Book("Boxes", OpenBoxes);
    }

    static void SignIn()
    {
        if (Client.SignIn.TodaySignInData is { IsDue: true }) Ask(static onDone => Client.SignIn.SignIn((isDone, _, _) => onDone(isDone)));
        // A missing list counts as empty. The boxes are copied first, so the loop doesn't walk
        // over a collection while its rewards are being claimed.
        foreach (var box in Client.SignIn.ContinuedRewardList?.Values.Where(static box => box.CanGetReward).ToList() ?? [])
            Ask(box.GetSignInReward);
    }

    static void TakeMail()
    {
        // Attachments are asked for only after the list has come and shows an unread mail.
        if (Look(Client.Mailbox.FetchMailList) && Client.Mailbox.GetMailList().Exists(static mail => !mail.IsRead))
            Ask(Client.Mailbox.GetAllAttachment);
    }

    // On these pages one button takes all.
    static void Take(string name, Func<IEnumerable<TaskInfo>> tasks)
    {
        if (name is "DailyTask" or "WeekTask" or "Task") AtOnce(() => Claim(tasks));
        else Claim(tasks);
    }

    // One reward may complete the next task.
    static void Claim(Func<IEnumerable<TaskInfo>> tasks)
    {
        // The tasks are read again after each reward. A refused request ends the loop, or the same
        // task would be found again without end.
        while (tasks().FirstOrDefault(static task => task.CanGetReward) is { } task
            && Ask(task.GetReward)) { }
    }

    // Only what has no other use is given away.
    static void Exchange()
    {
        // Among the running tasks of activities only those with an ExchangeChecker are offers, and
        // one cost that isn't an ExchangeTicket rules an offer out. Each offer left is then
        // repeated until it is refused.
        var running = families["Activity"]().Where(static task => task.State == TaskState.Doing);
        var offers = running.Select(static task => task.TaskChecker).OfType<ExchangeChecker>();
        foreach (var offer in offers.Where(static offer => offer.CostList.TrueForAll(static cost =>
            cost.Data.ItemType == ItemType.ExchangeTicket)).ToList())
            while (Ask(offer.Exchange)) { }
    }

    static void TakeOrder()
    {
        // Takes just the rewards of the NOPAY state, for levels whose common reward is open.
        foreach (var level in Client.GodOrder.LevelRewards.Where(static level => level.CanTakeCommon).ToList())
            Ask(onDone => Client.GodOrder.GetRewardByLevel(level.Level, GodOrderPayState.NOPAY, onDone));
    }

    // First a hero who isn't there yet, the one of whom least is lacking.
    static int Choose(ItemData box) => Client.Item.MultiChoiceRewardBoxes[box.ID].Index().OrderByDescending(static choice =>
        choice.Item.Data is { ItemType: ItemType.SoulStone } stone && Client.Hero[stone.ItemParam] is { MyInfo: null } hero
            ? 1 + hero.UnlockProgress : 0).First().Index;

    static void OpenBoxes()
    {
        // One request for each kind of box, for at most MostAtOnce of them; what is left over
        // waits for the next Act.
        foreach (var box in Client.Item.GetItems(ItemType.RewardBox).Where(static box => box.NowAmount > 0).ToList())
            Ask(onDone => box.OnUse(Math.Min(box.NowAmount, RewardBox.MostAtOnce), [], onDone));
        // Opened singly, because Choose must weigh the choices anew after each box. A soul stone
        // of a missing hero scores 1 + UnlockProgress and anything else 0, so such a hero wins
        // even without progress; if all score 0, the first choice is taken.
        foreach (var box in Client.Item.GetItems(ItemType.MultiChoiceRewardBox))
            while (box.NowAmount > 0 && Ask(onDone => box.OnUse(1, [Choose(box)], onDone))) { }
        foreach (var ticket in Client.Item.GetItems(ItemType.GoldTicket).Where(static ticket => ticket.NowAmount > 0).ToList())
            Ask(onDone => ticket.MyInfo!.Sell(ticket.NowAmount, onDone));
    }
}
