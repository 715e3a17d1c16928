/*
 * Supplies the sample for GemTip by having it give 600.
 */
namespace Game.Tests.MiniGames;

using ShootMerge;

static class ShootMergeSamples
{
    [SampleOf(typeof(GemTip))]
    static void Gems() => GemTip.Give(600);
}
