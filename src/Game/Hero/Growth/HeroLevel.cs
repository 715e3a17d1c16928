using OrvPlugin.Data.SQLite;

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

/// <summary>Gives a hero experience.</summary>
public sealed class ExpPotion(SqlReader row) : ItemData(row)
{
    public override void OnUse(int amount, object[] args, Action<bool>? onDone) => throw new NotImplementedException();
}
