
namespace Game.Tests.Battle;

/// <summary>Where fighters stand, on fast screens and slow ones.</summary>
public sealed class StanceTests : IDisposable
{
    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory, InlineData(1 / 60f), InlineData(1 / 10f)]
    public void ThoseWhoStrikeOneEnemyStandApartAndAllReachIt(float frame)
    {
        using var fight = Against(9021, frame, 8001, 8002, 8007, 8015, 8020);
        fight.Run(8);
        foreach (var one in fight.Mine)
        {
            Assert.True(one.characterAttack.Reaches(fight.Theirs[0]),
                $"{one.c.heroInfo!.Data.Name} stands {one.DistanceTo(fight.Theirs[0])} away");
            Assert.All(fight.Mine, other => Assert.True(one.Is(other) || one.DistanceTo(other) > 1.4f, $"{one.DistanceTo(other)}"));
        }
    }

    static Fight Against(int foe, float frame, params int[] heroes)
    {
        var fight = new Fight(Fight.Plain(heroes), Fight.Plain(foe), new() { Frame = frame });
        fight.Theirs[0].characterHealth.ResetLife(1e9f);
        foreach (var hero in fight.Mine) hero.characterHealth.ResetLife(1e9f);
        return fight;
    }
}
