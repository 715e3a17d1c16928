using Game.Tests.Ui;

namespace Game.Tests.MiniGames;

using ShootMerge;

static class ShootMergeDailySamples
{
    [SampleOf(typeof(RewardTip))] static void Rewards() => RewardTip.Show(ModMenu.Bag.GetRewards([103, 202]), 3, null);

    [SampleOf(typeof(PiggyBankDialog))]
    static void Bank()
    {
        ModMenu.Bag.AddPiggyBank(2140 - ModMenu.Bag.PiggyBank);
        PiggyBankDialog.Show();
    }
}
