/*
 * Shows ShootMerge's reward and piggy bank pages as samples, and on one sheet the way of a gem
 * from the board into the bank, followed by the day's tasks.
 */
namespace Game.Tests.MiniGames;

using ShootMerge;

static class ShootMergeDailySamples
{
    [SampleOf(typeof(RewardTip))] static void Rewards() => RewardTip.Show(ModMenu.Bag.GetRewards([103, 202]), 3, null);

    [SampleOf(typeof(PiggyBankDialog))]
    static void Bank()
    {
        // AddPiggyBank adds, so the present content is subtracted to arrive at exactly 2140.
        ModMenu.Bag.AddPiggyBank(2140 - ModMenu.Bag.PiggyBank);
        PiggyBankDialog.Show();
    }

    /// <summary>A gem leaves the board, waits, and drops into the piggy bank; tasks after some play.</summary>
    [Sheet]
    static void ShootMergePiggy(Studio studio)
    {
        studio.Resize(480, 800);
        studio.SignIn();
        Pages.EnterGameOf(typeof(GameBoard));
        var board = Boards.Open(Boards.Read("5 7 3* 6/2 4", 3));
        studio.Run(1);
        board.Shoot(2);
        studio.Strip(1, 0.9f);
        studio.Strip(1, 3);
        // Passes over most of the time the gems wait, so that the next strip catches their drop.
        studio.Run(27.6f);
        studio.Strip(1, 0.2f);
        EventManager.TaskTrigger(TaskType.MergeBlock, ModMenu.Tasks.taskInfos[1].Target);
        // Both props are reported, so a task for either is met. Taking the reward of task 2 then
        // sets its row apart.
        foreach (var prop in (ItemType[])[ItemType.Hammer, ItemType.Spanner]) EventManager.TaskTrigger(TaskType.UseProp, (int)prop);
        ModMenu.Tasks.ReceiveTaskReward(2);
        ModMenu.Tasks.ReceiveTaskReward(0);
        DaliyTaskDialog.Show();
        studio.Strip(1, 0.7f);
    }
}
