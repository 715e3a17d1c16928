namespace MergeBlock;

/// <summary>Blocks to lay out: their numbers, links and props by cell, counted row by row from the lower left.</summary>
public sealed record MapInfo(Dictionary<int, int> Items, List<(int From, int To)> Relations)
{
    const int Cells = GameManager.Row * GameManager.Column;

    public Dictionary<int, PropEnum> Props { get; init; } = [];

    public static MapInfo Parse(string content) => Read(JObject.OptParse(content));

    /// <summary>
    /// Reads {"Items": [[cell, number], ...], "Relations": [[cell, cell], ...], "Props": [[cell, prop], ...]}, as far as that makes sense.
    /// </summary>
    public static MapInfo Read(JObject json)
    {
        var items = Pairs("Items").Where(static pair => pair.Value > 0).DistinctBy(static pair => pair.Cell);
        var props = Pairs("Props").DistinctBy(static pair => pair.Cell);
        return new(items.ToDictionary(), [.. Pairs("Relations")])
        {
            Props = props.ToDictionary(static pair => pair.Cell, static pair => (PropEnum)pair.Value),
        };

        IEnumerable<(int Cell, int Value)> Pairs(string name) => json[name].OptArray().OfType<JArray>()
            .Where(static pair => pair.Count == 2).Select(static pair => (Cell: pair[0].OptInt(-1), Value: pair[1].OptInt(0)))
            .Where(static pair => pair.Cell is >= 0 and < Cells);
    }
}
