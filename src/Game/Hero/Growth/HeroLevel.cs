namespace GameClient;

/// <summary>A hero's level; the player's level limits it.</summary>
public class HeroLevel(int level, int exp) : LevelModel(level, exp)
{
    public override int MaxLevel => Client.Me.MaxHeroLevel;

    public override int GetExpByLevel(int level)
    {
        if (Client.Hero.LevelExp.TryGetValue(level, out int exp)) return exp;
        Log.Error($"Hero level {level} not exist!");
        return 0;
    }
}
