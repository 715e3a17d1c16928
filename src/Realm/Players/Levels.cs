namespace Realm.Players;

/// <summary>Levels by the experience since the first one, reckoned as the game's own <see cref="LevelModel"/> does.</summary>
static class Levels
{
    /// <summary>
    /// Gives the level that so much experience reaches, and what is left of the experience when the highest allowed level is full.
    /// </summary>
    /// <param name="completeAt">The experience at which each level is complete, from level 1 on.</param>
    public static (int Level, int Exp) Reach(long exp, int[] completeAt, int highest)
    {
        int level = 1;
        while (level < highest && exp >= completeAt[level - 1]) level++;
        return (level, (int)Math.Min(exp, completeAt[level - 1]));
    }

    /// <summary>The same with what somebody gains. Who stands above the last level, as after a later version, stays as they are.</summary>
    public static (int Level, int Exp) Rise((int Level, int Exp) from, long gain, int[] completeAt, int highest) =>
        from.Level > completeAt.Length ? from : Reach(from.Exp + gain, completeAt, highest);
}
