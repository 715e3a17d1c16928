/*
 * Finishes god order tasks for the tests and sets up the order's dialogs for pictures. The sheet
 * prepares its state by direct calls, lets the answers arrive before the dialog opens, then moves
 * between tabs by presses and shoots on the way.
 */
namespace Game.Tests.Features;

static class GodOrderShortcuts
{
    public const int Exp = 21301;

    public static void Finish(GodOrderTaskInfo task)
    {
        // Only a counting task passes this cast. The full goal is reported first, since Check then
        // judges the new count.
        var counter = (CountingChecker)task.TaskChecker;
        TaskShortcuts.Do(counter.TaskStat, (counter.StatKey, counter.TaskGoal));
        counter.Check();
    }
}

static class GodOrderSamples
{
    [SampleOf(typeof(GodOrderRefreshTaskDialog))] static void Exchange() => GodOrderRefreshTaskDialog.Show(2261009);

    [Sheet]
    static void GodOrderSeason(Studio studio)
    {
        var stage = studio.SignIn();
        // At 100 a level, 340 experience makes level 4: rewards 1 and 2 get taken, 3 and 4 stay
        // open.
        StoryShortcuts.Give(GodOrderShortcuts.Exp, 340);
        foreach (int level in new[] { 1, 2 }) Client.GodOrder.GetRewardByLevel(level, GodOrderPayState.NOPAY, null);
        var tasks = Client.GodOrder.GetTasKInfo(GodOrderTaskMode.WEEKLY);
        tasks.Take(2).ToList().ForEach(GodOrderShortcuts.Finish);
        tasks[0].GetReward(null);
        studio.Run(0.2f);
        GodOrderDialog.Show();
        studio.Run(1);
        studio.Shoot("rewards");
        stage.Press("任务");
        stage.Press("每周任务");
        studio.Run(1);
        studio.Shoot("tasks");
        Client.GodOrder.BuyGodOrder(GodOrderPayState.ADVANCEPAY, Client.GodOrder.Season.PayData.AdvancePrice, null);
        stage.Press("奖励");
        stage.Press("Gift");
        studio.Run(1);
        studio.Shoot("bought");
    }
}
