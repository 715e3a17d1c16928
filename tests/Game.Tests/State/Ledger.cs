namespace Game.Tests.State;

/// <summary>The game in which somebody plays at random, as the parts of the features need it.</summary>
interface IPlay
{
    Random Random { get; }

    /// <summary>The time of the game and the realm.</summary>
    TestClock Clock { get; }

    /// <summary>Sends all that waits and stays until every request has its answer.</summary>
    void Settle();

    /// <summary>Lets the game look at the clock.</summary>
    void NoticeTime();
}

/// <summary>
/// All that a player has of some features, as the game sees it. Read before and after a new login, it shows where game and realm differ.
/// </summary>
sealed class Ledger
{
    readonly IPlay play;
    readonly RandomFeature[] features;

    public Ledger(IPlay play, params RandomFeature[] features)
    {
        (this.play, this.features) = (play, features);
        foreach (var feature in features) feature.Play = play;
    }

    /// <summary>Tells the realm what the game has done ahead of it, and gives what the player has then.</summary>
    public string[] Finish()
    {
        foreach (var feature in features) feature.Finish();
        play.Settle();
        return Read();
    }

    public string[] Read() => [.. features.SelectMany(static feature => feature.Describe()).Order()];

    /// <summary>What is different now, or nothing.</summary>
    public string Differences(string[] before)
    {
        string[] after = Read(), lost = Surplus(before, after), come = Surplus(after, before);
        return lost.Length + come.Length == 0
            ? ""
            : $"""
                The game believed: {string.Join("; ", lost.Take(20))}
                The realm had:     {string.Join("; ", come.Take(20))}
                """;
    }

    // A line that is there twice counts twice.
    static string[] Surplus(string[] lines, string[] others)
    {
        var counts = others.CountBy(static line => line).ToDictionary();
        return [.. lines.Where(line => (counts[line] = counts.GetValueOrDefault(line) - 1) < 0)];
    }
}
