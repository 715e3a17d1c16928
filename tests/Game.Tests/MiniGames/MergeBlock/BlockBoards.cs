using System.Numerics;

namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>
/// Boards as text, the top row first: "3-4 . 5 / 1^ 2". A dash links to the right, a caret upward; a dot is an empty cell.
/// </summary>
static class BlockBoards
{
    public static readonly RowOdds Odds = new(25, 40, 25, 40);

    public static MapInfo Read(string text)
    {
        var map = new MapInfo([], []);
        foreach (var (y, row) in text.Split('/').Reverse().Index())
            foreach (var (x, word) in row.Replace("-", "- ").Split(' ', StringSplitOptions.RemoveEmptyEntries).Index())
            {
                int cell = y * GameManager.Column + x;
                if (word != ".") map.Items[cell] = int.Parse(word.TrimEnd('-', '^'));
                if (word.Contains('-')) map.Relations.Add((cell, cell + 1));
                if (word.Contains('^')) map.Relations.Add((cell, cell + GameManager.Column));
            }
        return map;
    }

    public static string Text(this GameManager game) => string.Join(" / ",
        Enumerable.Range(0, game.GameItems.Max(static item => item.Y) + 1).Reverse().Select(y => string.Concat(
            Enumerable.Range(0, GameManager.Column).Select(x => game[x, y] is { } item
                ? $"{item.Number}{(item.Up is null ? "" : "^")}{(item.Right is null ? ' ' : '-')}"
                : ". ")).TrimEnd('.', ' ')));

    public static Vector2 At(float x, float y) => new Vector2(x, y) * GameManager.GridSize;

    /// <summary>Reads "0,0 2,1.5": places in cells.</summary>
    public static Vector2[] Way(string text) => [.. text.Split(' ').Select(static place => place.Split(','))
        .Select(static parts => At(float.Parse(parts[0]), float.Parse(parts[1])))];

    /// <summary>The way over the top of a merge that is open to a plain player, if there is one.</summary>
    public static Vector2[]? FindMove(this GameManager game) =>
    (
        from one in game.GameItems
        from other in game.GameItems
        where one.Number == other.Number && one.MoveItem != other.MoveItem && one.MoveItem.Items.Append(other).All(game.IsBare)
        orderby one.Number
        select new[] { one.Pos, one.Pos with { Y = At(0, 8).Y }, other.Pos with { Y = At(0, 8).Y }, other.Pos }
    ).FirstOrDefault();

    static bool IsBare(this GameManager game, GameItem item) => item.Up is not null || game[item.X, item.Y + 1] is null;
}
