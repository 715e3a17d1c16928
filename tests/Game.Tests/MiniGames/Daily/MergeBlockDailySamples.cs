using System.Numerics;
using Game.Tests.Ui;

namespace Game.Tests.MiniGames;

using MergeBlock;

static class MergeBlockDailySamples
{
    static Vector3 Somewhere => Shell.Host.Menu.Node.ToWorld(new(120, -200, 0));

    [SampleOf(typeof(CoinsFlyPanel))] static void Flight() => CoinsFlyPanel.Give(120);

    [SampleOf(typeof(CoinsFly))] static void FlightFromAPlace() => CoinsFly.Show(50, Somewhere);

    [SampleOf(typeof(RewardDialog))] static void Reward() => RewardDialog.Show(new(3, 2), "mergeblock/saw", Somewhere, true);

    [SampleOf(typeof(OpenBoxPanel))] static void Chest() => OpenBoxPanel.Show(new(1, 80), Somewhere, true);
}
