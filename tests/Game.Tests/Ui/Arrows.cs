using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>Somebody with a remote control: they see where the mark is and press the arrows that lead on.</summary>
static class Arrows
{
    /// <summary>Moves the mark to the control with a text or a name in its path, and confirms. Gives the arrows that it took.</summary>
    public static int Choose(PlayedGame game, string wanted) => Choose(game, item => $"{item.Node.Path}/".Contains($"/{wanted}/")
        || item.Node.AllBelow<Label>().Any(label => label.IsWorking && label.Text == wanted), wanted);

    public static int Choose(PlayedGame game, Func<FocusItem, bool> isWanted, string name)
    {
        game.Until(() => FocusManager.Ins.CurrentFocusItems.Any(item => item.IsActive && isWanted(item)));
        int steps = 0;
        for (; !isWanted(FocusManager.Ins.CurrentFocusItem!); steps++)
        {
            Assert.True(steps < 30, $"The arrows don't arrive at {name}");
            game.Press(Enum.Parse<Key>($"{FirstTowards(isWanted)}"));
        }
        game.Press(Key.Enter);
        return steps;
    }

    static FocusDirType FirstTowards(Func<FocusItem, bool> isWanted)
    {
        FocusItem[] all = [.. FocusManager.Ins.CurrentFocusItems];
        var start = FocusManager.Ins.CurrentFocusItem!;
        var firstArrows = new Dictionary<FocusItem, FocusDirType?> { [start] = null };
        var waysBack = new Dictionary<FocusItem, FocusDirType>(); // from what leads back to where they came from
        for (var next = new Queue<FocusItem>([start]); next.TryDequeue(out var from);)
            foreach (var arrow in Enum.GetValues<FocusDirType>())
            {
                bool comesFromAside = waysBack.TryGetValue(from, out var wayBack);
                if (comesFromAside && arrow == wayBack) continue;
                var to = from.Get(arrow, all);
                if (isWanted(to)) return firstArrows[from] ?? arrow;
                if (!firstArrows.TryAdd(to, firstArrows[from] ?? arrow)) continue;
                if (to.LeadsBack) waysBack[to] = comesFromAside ? wayBack : Opposite(arrow);
                next.Enqueue(to);
            }
        throw new InvalidOperationException($"No arrows lead there from {start.Node.Path}");
    }

    static FocusDirType Opposite(FocusDirType way) => (FocusDirType)((int)way ^ 1);
}
