using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A row of tasks on which heroes are sent away for a time.</summary>
public abstract class DispatchData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public string Title { get; } = row.GetValue<string>("Title");
    public SpriteData Icon { get; } = row.Sprite("Icon");

    /// <summary>In minutes.</summary>
    public int Duration { get; } = row.GetValue<int>("Duration");

    /// <summary>The land to which it leads.</summary>
    public int LandID { get; } = row.GetValue<int>("LandID");
}

/// <summary>Which heroes such a task takes.</summary>
/// <param name="ID">The bits that a hero's type must have; none for any hero.</param>
public abstract record DispatchHeroType(int ID, string Description)
{
    public bool Takes(int heroType) => (heroType & ID) == ID;
}

/// <summary>What such tasks cost. The realm reckons with the same.</summary>
/// <param name="family">How their keys in the table "Misc" begin.</param>
/// <param name="misc">Reads that table.</param>
public class DispatchRules(string family, Func<string, string> misc)
{
    protected const int Minute = 60;

    public int StaminaCost(int minutes) => Up(Rate("StaminaCostPerMin") * minutes);
    public int FinishNowCost(long secondsLeft) => secondsLeft < 1 ? 0 : Up(secondsLeft / (float)Minute * Rate("FinishNowCostPerMin"));

    protected static int Up(float value) => (int)MathF.Ceiling(value);

    protected float Rate(string name) => float.Parse(misc($"{family}.{name}"), System.Globalization.CultureInfo.InvariantCulture);
}
