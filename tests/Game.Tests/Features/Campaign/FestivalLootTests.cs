/*
 * Starts the same level in two months and with two or three stars, and expects a runaway among its
 * enemies only in month 12 with three. In that case it waits until the runaway is on the field,
 * fights the level out, and looks for its loot in the battle's reward.
 */
using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Features;

/// <summary>At festivals somebody runs about with a part of the loot, where the player has all stars.</summary>
public sealed class FestivalLootTests(ITestOutputHelper output)
{
    const int Chief = 1006;

    [Theory]
    [InlineData(12, 3, true)]
    [InlineData(12, 2, false)]
    [InlineData(11, 3, false)]
    public void SomebodyRunsOffWithSomeOfIt(int month, int stars, bool isSeen)
    {
        using var stage = new SignedInStage(clock: new TestClock { Time = new(2026, month, 24, 12, 0, 0) });
        MapInfo.Chance = new Luckiest(); // where nothing drops, nobody has anything to run off with
        var level = Client.Campaign[Chief]!;
        level.SetClearRank(stars);
        Start(Chief, 8003, 8004, 8006);
        var runaway = level.LevelData.Enemies.FirstOrDefault(static enemy => enemy.IsSanta);
        Assert.Equal(isSeen, runaway is not null);
        if (runaway is null) return;

        // Copied before the fight, to be compared with the reward once the runaway has been
        // beaten.
        var loot = runaway.Rewards!.DroppedItems.ToList();
        Assert.NotEmpty(loot);
        Until(static () => Enemy.enemies.Exists(static enemy => enemy.enemyDef!.IsSanta));
        var figure = Enemy.enemies.Find(static enemy => enemy.enemyDef!.IsSanta)!;
        Assert.IsType<EnemyEggAI>(figure.characterAi.AI);
        Assert.True(FightsOut(1, "with a runaway", output));
        Assert.All(loot, item => Assert.Contains(item, Client.Game.GameInfo.Reward.DroppedItems));
    }
}
