namespace Game;

/// <summary>All chance that decides a fight is drawn here, and nothing that is only seen: so a seed repeats a fight exactly.</summary>
public static class BattleRandom
{
    static Random source = new();

    /// <summary>From 0 to 1.</summary>
    public static float Value => source.NextSingle();

    public static void Seed(int seed) => Use(new(seed));
    public static void Use(Random dice) => source = dice;

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>The upper end is left out.</summary>
    public static int Range(int min, int max) => source.Next(min, max);
}
