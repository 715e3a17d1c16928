using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What a level of the player brings.</summary>
public sealed class PlayerLevelData(SqlReader row)
{
    /// <summary>The experience since level 1 at which it is complete.</summary>
    public int Exp { get; } = row.GetValue<int>("Exp");

    /// <summary>The most stamina, before the VIP level raises it.</summary>
    public int MaxStamina { get; } = row.GetValue<int>("MaxStamina");

    public int StaminaReward { get; } = row.GetValue<int>("StaminaReward");
    public int FriendLimit { get; } = row.GetValue<int>("FriendLimit");
}

/// <summary>A player's level, and the advanced level ("飞升") that goes on beside it without end.</summary>
public sealed class PlayerLevel(int level, int exp) : LevelModel(level, exp)
{
    const int HighestAdvancedLevel = 999999999;

    /// <summary>Hears the old and the new advanced level when it rises.</summary>
    public event Action<int, int>? OnAdvanedLevelChange;

    public int advancedLevel { get; private set; }
    public int advancedExp { get; private set; }

    /// <summary>Both before the last change.</summary>
    public int oldAdvancedLevel { get; private set; }
    public int oldAdvancedExp { get; private set; }

    /// <summary>The experience within the advanced level, and how much the whole level takes.</summary>
    public int NowAdvancedExp => advancedExp - getExpByAdvancedLevel(advancedLevel - 1);
    public int NowAdvancedMaxExp => getExpByAdvancedLevel(advancedLevel) - getExpByAdvancedLevel(advancedLevel - 1);

    /// <summary>How much of the advanced level is done, from 0 to 1.</summary>
    public float AdvancedProgress => NowAdvancedMaxExp > 0 ? (float)NowAdvancedExp / NowAdvancedMaxExp : 1;

    public override int MaxLevel => Client.Player.MaxLevel;
    public PlayerLevelData Data => Client.Player.Levels.Reached(Level);

    public override int GetExpByLevel(int level)
    {
        if (Client.Player.Levels.TryGetValue(level, out var data)) return data.Exp;
        Log.Error($"Player level {level} not exist!");
        return 0;
    }

    public int getAdvancedMinLevel() => 0;
    public int getAdvancedMaxLevel() => HighestAdvancedLevel;

    /// <summary>
    /// The advanced experience at which an advanced level is complete. Levels come in blocks of b; each in block k takes
    /// a * e^(c * k).
    /// </summary>
    public int getExpByAdvancedLevel(int level) => AdvancedExpOf(level, Client.System.GetMiscValue<float>);

    /// <summary>The same by the values of "Misc". Realm reckons with it as well.</summary>
    public static int AdvancedExpOf(int level, Func<string, float> setting)
    {
        float a = setting(ModPlayer.UpgradeExp_a), b = setting(ModPlayer.UpgradeExp_b), c = setting(ModPlayer.UpgradeExp_c);
        int count = level + 1;
        float blocks = MathF.Floor(count / b), growth = (float)Math.Exp(c);
        double begun = Math.Floor(a * Math.Exp(blocks * c)) * (count % (int)b);
        float complete = (float)(Math.Pow(growth, blocks) - 1) / (growth - 1) * a * b;
        return (int)Math.Min((float)(begun + complete), (double)int.MaxValue); // high levels would outgrow the number
    }

    public void setAdvancedValue(int level, int exp)
    {
        oldAdvancedLevel = advancedLevel;
        oldAdvancedExp = advancedExp;
        int begin = level > 0 ? getExpByAdvancedLevel(level - 1) : 0, end = getExpByAdvancedLevel(level);
        advancedLevel = level;
        advancedExp = exp < begin || (level == HighestAdvancedLevel && end == 0) ? begin : Math.Min(exp, end);
        if (oldAdvancedLevel < level) OnAdvanedLevelChange?.Invoke(oldAdvancedLevel, level);
    }
}
