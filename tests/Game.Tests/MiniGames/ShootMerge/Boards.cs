using Shell;

namespace Game.Tests.MiniGames;

using ShootMerge;

/// <summary>Boards of shoot-merge as texts: rows from the top parted by "/", "." for a free cell, "*" behind a block with gems.</summary>
static class Boards
{
    /// <summary>One cell is free, at the foot of the last column, and no two blocks are near enough to merge.</summary>
    public const string AlmostFull = "1 2 3 4 5/3 4 5 6 7/1 2 3 4 5/3 4 5 6 7/1 2 3 4 5/3 4 5 6 7/1 2 3 4 .";

    public static MapInfo Read(string rows, int waiting, GameMode mode = GameMode.Normal)
    {
        var map = new MapInfo(mode, 1) { SpawnItem = new(waiting) };
        foreach (var (row, line) in rows.Split('/').Index())
            foreach (var (column, cell) in line.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index().Where(cell => cell.Item != "."))
                map.Items.Add(new(int.Parse(cell.TrimEnd('*')), row * BoardRules.Columns + column) { GemCount = cell[^1] == '*' ? 50 : 0 });
        map.DoubleNumber = map.MaxNumber = map.Items.Select(static block => block.Number).Append(1).Max();
        return map;
    }

    /// <summary>Without the free cells at the ends of rows.</summary>
    public static string Write(MapInfo map) => string.Join('/', map.Items.GroupBy(static block => block.Row).OrderBy(static row => row.Key)
        .Select(static row => string.Join(' ', Enumerable.Range(0, row.Max(static block => block.Column) + 1).Select(column =>
            row.SingleOrDefault(block => block.Column == column) is { } block
                ? $"{block.Number}{(block.GemCount > 0 ? "*" : "")}"
                : "."))));

    /// <summary>Opens the board with this game, as if it had been saved, ready for a shot.</summary>
    public static GameBoard Open(MapInfo map)
    {
        Host.Menu.BackTo(null);
        (ModMenu.Progress.TutorialIsFinished, ModMenu.Progress.Mode) = (true, map.Mode);
        Host.Save[MapInfo.GetPath(map.Mode)] = map.ToJson();
        GameBoard.Show();
        GameBoard.Ins!.OnClickTapToPlay();
        return GameBoard.Ins;
    }
}
