using System.Numerics;

namespace Game;

/// <summary>How the enemies of a wave get into the scene, on roads and round places to defend alike.</summary>
static class EnemyPlacing
{
    const int PlainGround = 1;

    /// <summary>A copy in which the first boss has changed places with whoever came first.</summary>
    public static EnemyDef[] BossFirst(IEnumerable<EnemyDef> enemies)
    {
        EnemyDef[] order = [.. enemies];
        int boss = Array.FindIndex(order, static enemy => enemy.IsBoss);
        if (boss > 0) (order[0], order[boss]) = (order[boss], order[0]);
        return order;
    }

    /// <summary>Makes a hidden enemy somewhere in the square about a point, but never where it couldn't walk to that point.</summary>
    /// <param name="side">1 or -1 keeps it to that half of the square, to the right or the left.</param>
    public static Enemy Create(EnemyDef row, Vector3 middle, float scatter, Quaternion facing, int side = 0)
    {
        var aside = new Vector3(BattleRandom.Range(-scatter, scatter), 0, BattleRandom.Range(-scatter, scatter));
        if (side != 0) aside.X = MathF.Abs(aside.X) * side;
        var enemy = Enemy.CreateEnemy(middle + aside, facing, row);
        var agent = enemy.characterControl.agent;
        if (row.IsSanta)
        {
            enemy.characterAi.InitAI(new EnemyEggAI(enemy.characterAi));
            agent.AreaMask = PlainGround;
        }
        if (!enemy.World.Get<Navigation>().IsFree(middle, enemy.Position, out var end, agent.AreaMask)) enemy.Node.WorldPosition = end;
        return enemy;
    }

    /// <summary>The road line of this number; the first one, with a line in the log, when the scene has no such.</summary>
    public static int LineOrFirst(int line, int count)
    {
        if (line >= 0 && line < count) return line;
        Log.Error($"[Game] The scene has no road line {line}");
        return 0;
    }
}
