using Game.Tests.Ui;

namespace Game.Tests.MiniGames;

using ShootMerge;

static class ShootMergeSamples
{
    [SampleOf(typeof(GemTip))]
    static void Gems() => GemTip.Show(600);
}
