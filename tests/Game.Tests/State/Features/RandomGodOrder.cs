/*
 * Finishes tasks of the god order, claims their rewards and those of its levels, and buys the pass
 * while the clock moves on. Work readies tasks that Claim can cash in, and Take draws on the
 * levels reached. Claim, Take and Buy first look at the client's state: if it allows the step they
 * request it, otherwise they send the request raw and expect a refusal.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

/// <summary>Works for the god order, takes its rewards and buys the pass, while seasons go by.</summary>
sealed class RandomGodOrder : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gem, 2000);
        Give(ItemType.Jade, 3000);
    }

    public override ClientModule[] Synced => [Client.GodOrder];

    public override Action[] Requests => [Work, Work, Claim, Exchange, Take, Take, Buy, Sleep, AskWrongly];

    public override IEnumerable<string> Describe() =>
    [
        $"god order: {Order.Exp} at level {Order.Level}, {Order.PayState}, dot {Order.RewardNotifyMark.IsNotify}",
        .. Order.LevelRewards.Select(static level => $"order level {level.Level}: {level.CommonRewardState} {level.AdvanceRewardState}"),
        .. Tasks.Where(static task => task.Progress > 0).Select(static task =>
            $"order task {task.Data.ID}: {task.State} at {task.Progress}"),
        $"jade {Client.Item.FindItemByType(ItemType.Jade)!.NowAmount}, gems {Client.Me.Gem.Amount}",
    ];

    static ModGodOrder Order => Client.GodOrder;
    /// <summary>
    /// Gathered anew at each reading, since the tasks may change with refreshes and seasons.
    /// </summary>
    static IEnumerable<GodOrderTaskInfo> Tasks => [.. Order.GetTask(GodOrderTaskMode.DAILY), .. Order.GetTask(GodOrderTaskMode.WEEKLY)];

    void Work()
    {
        if (Any(Tasks.Where(static task => task.State == TaskState.Doing)) is { } task) GodOrderShortcuts.Finish(task);
    }

    /// <summary>
    /// Any task may be drawn, so unfinished and already claimed ones test the refusal.
    /// </summary>
    void Claim()
    {
        var task = Any(Tasks)!;
        if (task.CanGetReward) task.GetReward(static (isDone, _) => Assert.True(isDone));
        else Refused("GodOrder", "GetTaskReward", task.Data.ID);
    }

    void Exchange() => Order.RefreshWeeklyTask(Any(Order.GetTask(GodOrderTaskMode.WEEKLY))!.Data.ID, null);

    void Take()
    {
        // One entry more than the level is taken, so a reward that is still out of reach can be
        // drawn: at level 3 the first four entries are.
        var level = Any(Order.LevelRewards.Take(Order.Level + 1))!;
        // The common reward goes first; the advanced one of the same level is taken only by a
        // later call.
        if (level.CanTakeCommon) Order.GetRewardByLevel(level.Level, GodOrderPayState.NOPAY, null);
        else if (level.CanTakeAdvance) Order.GetRewardByLevel(level.Level, Order.PayState, static (isDone, _) => Assert.True(isDone));
        else Refused("GodOrder", "GetReward", $"{level.Level}_{Random.Next(2)}");
    }

    /// <summary>
    /// Once a pass is bought, a further purchase must be refused even at the right price.
    /// </summary>
    void Buy()
    {
        var offer = Order.Season.PayData;
        if (Order.IsBought) Refused("GodOrder", "BuyGodOrder", 2, offer.AdvancePrice);
        else if (Random.Next(2) == 0) Order.BuyGodOrder(GodOrderPayState.COMMONPAY, offer.CommonPrice, null);
        else Order.BuyGodOrder(GodOrderPayState.ADVANCEPAY, offer.AdvancePrice, null);
    }

    /// <summary>
    /// Up to 59 hours pass, so days change often and weeks after several calls.
    /// </summary>
    void Sleep() => Play.Clock.Time += TimeSpan.FromHours(Random.Next(60));

    /// <summary>
    /// Tries the dearer pass at the common price, a purchase for nothing, malformed or out of range
    /// reward keys, and a daily task where a weekly one belongs.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("GodOrder", "BuyGodOrder", 2, Order.Season.PayData.CommonPrice),
        () => Refused("GodOrder", "BuyGodOrder", 0, 0),
        () => Refused("GodOrder", "GetReward", Any(["01_0", "1_2", "31_0", "0_0", ""])!),
        () => Refused("GodOrder", "RefreshWeeklyTask", Any(Order.GetTask(GodOrderTaskMode.DAILY))!.Data.ID),
    ])!();
}
