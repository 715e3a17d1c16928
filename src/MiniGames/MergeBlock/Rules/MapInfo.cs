namespace MergeBlock;

/// <summary>Blocks to lay out: their numbers, links and props by cell, counted row by row from the lower left.</summary>
public sealed record MapInfo(Dictionary<int, int> Items, List<(int From, int To)> Relations)
{
    public Dictionary<int, PropEnum> Props { get; init; } = [];

    /// <summary>Reads {"Items": [[cell, number], ...], "Relations": [[cell, cell], ...], "Props": [[cell, prop], ...]}.</summary>
    public static MapInfo Parse(string content)
    {
        var json = JObject.OptParse(content);
        return new(Pairs("Items").ToDictionary(), [.. Pairs("Relations")])
        {
            Props = Pairs("Props").ToDictionary(static pair => pair.Cell, static pair => (PropEnum)pair.Value),
        };

        IEnumerable<(int Cell, int Value)> Pairs(string name) =>
            json[name].OptArray().OfType<JArray>().Select(static pair => (pair[0].OptInt(0), pair[1].OptInt(0)));
    }
}
