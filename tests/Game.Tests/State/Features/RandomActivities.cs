/*
 * Plays through activity and carnival tasks in random steps: raising counters, claiming,
 * exchanging, buying, letting hours pass and asking for what must be refused. All gathers the
 * tasks of both modules, and the task steps pick theirs from it by state or by checker. Look
 * reloads both modules, so it runs before Describe reads them and after Sleep has moved the clock.
 */
namespace Game.Tests.State;

/// <summary>Activities of both kinds, the carnival and invitations. Time passes slowly in the newcomer's week.</summary>
sealed class RandomActivities : RandomFeature
{
    const string ResidentsCode = "0E638587";

    int sleeps;

    public override void Prepare()
    {
        foreach (int item in new[] { 10100, 10200, 30700, 31100, 9022001 }) Give(item, 90_000);
    }

    public override ClientModule[] Synced => [Client.Activity, Client.Carnival];

    public override Action[] Requests => [Work, Work, Claim, Claim, Exchange, Buy, AskWrongly, Sleep, TakeMainReward, Invite];

    /// <summary>
    /// A task gets a line once it is rewarded, or while its counter or offer stands above zero. The
    /// main reward reads False both when it is untaken and when there is no carnival.
    /// </summary>
    public override IEnumerable<string> Describe()
    {
        Look();
        return // only what the player has touched, since the rest comes and goes with the days
        [
            .. All.Where(static task =>
                    task is { State: TaskState.Rewarded } or { TaskChecker: CountingChecker or OfferChecker, Progress: > 0 })
                .Select(static task => $"{task.Activity.Title} {task.Activity.ID} {task.Data.ID}: {task.State}"
                    + (task.TaskChecker is CountingChecker or OfferChecker ? $" at {task.Progress}" : "")),
            $"main reward {Client.Carnival.Activity is { HasGetReward: true }}",
            $"gems {Client.Me.Gem.Amount}, tickets {Client.Item[30700]!.NowAmount}",
        ];
    }

    /// <summary>
    /// Built anew on each access, so it follows the latest reload. Without a carnival it holds just
    /// the activities' tasks.
    /// </summary>
    static IEnumerable<ActivityTaskInfo> All =>
        Client.Activity.All.Concat(Client.Carnival.Activity?.Entries ?? []).SelectMany(static activity => activity.GetTaskList());

    void Look()
    {
        Client.Activity.QueryActivity(Assert.True);
        Client.Carnival.GetCarnival(Assert.True);
        Play.Settle();
    }

    void Work()
    {
        var open = All.Where(static task => task is { State: TaskState.Doing, TaskChecker: CountingChecker });
        if (Any(open)?.TaskChecker is not CountingChecker counter) return;
        Client.DataPack.Ask("TaskShortcut", "See", [counter.StatKey, counter.TaskGoal], Assert.True);
        // Raises the client's own counter by the goal that the request has just named: a progress
        // of 2 with a goal of 5 becomes 7.
        counter.SetStat(counter.StatKey, counter.TaskProgress + counter.TaskGoal);
    }

    void Claim() => Any(All.Where(static task => task.CanGetReward))?.GetReward(static (isDone, _) => Assert.True(isDone));

    void Exchange() => Any(All.Where(static task => task.State == TaskState.Doing).Select(static task => task.TaskChecker)
        .OfType<ExchangeChecker>())?.Exchange(null);

    void Buy()
    {
        var offers = All.Select(static task => task.TaskChecker).OfType<PaidOfferChecker>();
        if (Any(offers.Where(static offer => offer.GetGiftPackageState() == GiftPackageState.CanBuy)) is not { } offer) return;
        // The exact price has to arrive before Pay, whose callback insists on both payment and
        // credit.
        Give(ItemType.CashTicket, offer.Price);
        Play.Settle();
        offer.Pay(static (isPaid, isCredited) => Assert.True(isPaid && isCredited));
    }

    void AskWrongly()
    {
        Look(); // other features let time pass too, and what is over for the game may have come round again
        if (Any(All.Where(static task => task.State is TaskState.Locked or TaskState.Rewarded)) is not { } task) return;
        var request = task.Request(Any(["GetTaskReward", "Exchange"])!);
        Refused(request.M, request.A, [.. request.P!.Select(static parameter => parameter.Copy())]);
    }

    void Sleep()
    {
        // The bound grows with the count of sleeps and is exclusive. The first two calls add 0
        // hours, the third 0 or 1, the thirtieth 0 to 10, so early days pass slowly and later ones
        // faster.
        Play.Clock.Time += TimeSpan.FromHours(Random.Next(++sleeps / 3 + 1));
        Play.NoticeTime();
        Look();
    }

    void TakeMainReward() => Client.Carnival.Activity?.GetReward(null);

    void Invite() => Client.Invite.GetState(static _ => Client.Invite.UseInviteCode(ResidentsCode, null));
}
