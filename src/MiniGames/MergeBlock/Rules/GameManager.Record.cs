namespace MergeBlock;

// A game that is kept, to go on with it at another time.
public sealed partial class GameManager
{
    /// <summary>Goes on with a game as <see cref="ToRecord"/> has written it down.</summary>
    public static GameManager Recover(JObject record, GameMode mode, int maxCount, RowOdds odds, Random random)
    {
        var game = new GameManager(mode, maxCount, MapInfo.Read(record), 0, odds, random)
        {
            timer = Read("Timer"), TotalTimer = Read("TotalTimer"), GameScore = Read("GameScore"),
            Count26 = Read("Count25"), First26Time = Read("First25Time"), ReviveCount = Read("ReviveCount"),
        };
        if (game.Count26 > 0) game.MaxNumber = maxCount - 1;
        return game;

        int Read(string name) => Math.Max(record[name].OptInt(0), 0);
    }

    /// <summary>The points of a chain that is under way aren't in it.</summary>
    public JObject ToRecord() => new()
    {
        ["Items"] = Pairs(items.Select(static item => (item.Index, item.Number))),
        ["Relations"] = Pairs(Links.Select(static link => (link.From.Index, link.To.Index))),
        ["Props"] = Pairs(items.Select(static item => (item.Index, (int)item.PropType))),
        ["Timer"] = (int)MathF.Ceiling(timer), ["TotalTimer"] = (int)TotalTimer, ["GameScore"] = GameScore,
        ["Count25"] = Count26, ["First25Time"] = First26Time, ["ReviveCount"] = ReviveCount,
    };

    static JArray Pairs(IEnumerable<(int, int)> pairs) => [.. pairs.Select(static pair => (JToken)new JArray { pair.Item1, pair.Item2 })];
}
