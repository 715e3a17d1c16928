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
        const float secondsToSee = 0.4f;
        game.Until(() => FocusManager.Ins.CurrentFocusItems.Any(item => item.IsActive && isWanted(item)));
        game.Run(secondsToSee);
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
        var start = FocusManager.Ins.Step!.Value;
        var firstArrows = new Dictionary<FocusStep, FocusDirType?> { [start] = null };
        for (var next = new Queue<FocusStep>([start]); next.TryDequeue(out var from);)
            foreach (var arrow in Enum.GetValues<FocusDirType>())
            {
                var to = from.Go(arrow, all);
                if (isWanted(to.At)) return firstArrows[from] ?? arrow;
                if (firstArrows.TryAdd(to, firstArrows[from] ?? arrow)) next.Enqueue(to);
            }
        throw new InvalidOperationException($"No arrows lead there from {start.At.Node.Path}");
    }
}
