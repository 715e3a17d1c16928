/*
 * Brings the pages of MergeBlock's daily features into view, one to a sample. Where a page would
 * be bare in a new save, the sample first sets the game's data and only then shows it, so the page
 * opens with those values.
 */
using System.Numerics;
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

static class MergeBlockDailySamples
{
    static Vector3 Somewhere => Host.Menu.Node.ToWorld(new(120, -200, 0));

    [SampleOf(typeof(CoinsFlyPanel))] static void Flight() => CoinsFlyPanel.Give(120);

    [SampleOf(typeof(CoinsFly))] static void FlightFromAPlace() => CoinsFly.Show(50, Somewhere);

    [SampleOf(typeof(RewardDialog))] static void Reward() => RewardDialog.Show(new(3, 2), "mergeblock/saw", Somewhere, true);

    [SampleOf(typeof(OpenBoxPanel))] static void Chest() => OpenBoxPanel.Show(new(1, 80), Somewhere, true);

    [SampleOf(typeof(CompleteTaskDialog))] static void Banner() => CompleteTaskDialog.Show(ClientData.Task.Tasks[22]);

    [SampleOf(typeof(AchievementDialog))]
    static void Goal()
    {
        ClientData.Game.BestFirst26Time = 431;
        PlayBoard.Ins!.listTar.Enqueue(Somewhere);
        AchievementDialog.Show(true);
    }

    [SampleOf(typeof(PiggyBankDialog))]
    static void Bank()
    {
        ClientData.GameData.PiggyBankNum = 450;
        PiggyBankDialog.Show();
    }

    /// <summary>
    /// Three days are signed and the last stamp is one below today's, so today still counts as open
    /// and the sheet keeps its buttons.
    /// </summary>
    [SampleOf(typeof(DailySignDailog))]
    static void Week()
    {
        (Host.Save["SignDayNum"], Host.Save["LastSignTime"]) = (3, TimeUtil.TodayStamp - 1);
        DailySignDailog.Show();
    }

    [SampleOf(typeof(SpinDialog))]
    static void Wheel()
    {
        ClientData.Spin.UseSpinNum = 7;
        SpinDialog.Show();
    }

    [SampleOf(typeof(TaskDialog))]
    static void Tasks()
    {
        // The first task is brought to its target and the third to 1, so that finished and begun
        // rows can be seen together.
        var (prop, videos) = (ClientData.Task.GetAllTaskInfos[0], ClientData.Task.GetAllTaskInfos[2]);
        (prop.EndProgress, videos.EndProgress) = (prop.Target, 1);
        TaskDialog.Show();
    }
}
