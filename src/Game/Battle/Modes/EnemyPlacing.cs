using System.Numerics;

namespace Game;

/// <summary>How the enemies of a wave get into the scene, on roads and round places to defend alike.</summary>
static class EnemyPlacing
{
    const int PlainGround = 1, MostTries = 10;

    /// <summary>A copy in which the first boss has changed places with whoever came first.</summary>
    public static EnemyDef[] BossFirst(IEnumerable<EnemyDef> enemies)
    {
        EnemyDef[] order = [.. enemies];
        int boss = Array.FindIndex(order, static enemy => enemy.IsBoss);
        if (boss > 0) (order[0], order[boss]) = (order[boss], order[0]);
        return order;
    }

    /// <summary>
    /// The side of a point that the party has left free: 1 is its right, -1 its left. Whoever appears about the party comes there, or
    /// nobody could tell who strikes whom.
    /// </summary>
    public static int FreeSide(Vector3 middle) =>
        Hero.Party.Where(static hero => hero.IsAlive).Sum(hero => hero.Position.X - middle.X) > 0 ? -1 : 1;

    /// <summary>Makes a hidden enemy somewhere in the square about a point, but never where it couldn't walk to that point.</summary>
    /// <param name="side">1 or -1 keeps it to that half of the square, to the right or the left.</param>
    /// <param name="clear">How far it keeps from everybody in the party, where there is room.</param>
    public static Enemy Create(EnemyDef row, Vector3 middle, float scatter, Quaternion facing, int side = 0, float clear = 0)
    {
        var place = Somewhere(middle, scatter, side);
        for (int tries = 1; tries < MostTries && IsNearParty(place, clear); tries++) place = Somewhere(middle, scatter, side);
        var enemy = Enemy.CreateEnemy(place, facing, row);
        var agent = enemy.characterControl.agent;
        if (row.IsSanta)
        {
            enemy.characterAi.InitAI(new EnemyEggAI(enemy.characterAi));
            agent.AreaMask = PlainGround;
        }
        if (!enemy.World.Get<Navigation>().IsFree(middle, enemy.Position, out var end, agent.AreaMask)) enemy.Node.WorldPosition = end;
        return enemy;
    }

    static Vector3 Somewhere(Vector3 middle, float scatter, int side)
    {
        var aside = new Vector3(BattleRandom.Range(-scatter, scatter), 0, BattleRandom.Range(-scatter, scatter));
        if (side != 0) aside.X = MathF.Abs(aside.X) * side;
        return middle + aside;
    }

    static bool IsNearParty(Vector3 place, float distance) =>
        Hero.Party.Any(hero => hero.IsAlive && Vector3.Distance(hero.Position, place) < distance);

    /// <summary>The road line of this number; the first one, with a line in the log, when the scene has no such.</summary>
    public static int LineOrFirst(int line, int count)
    {
        if (line >= 0 && line < count) return line;
        Log.Error($"[Game] The scene has no road line {line}");
        return 0;
    }
}
