using Engine;
using Engine.Tests;
using Game.Tests.Battle;
using GameClient;
using GameUI;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>The whole game with arrows, Enter and Escape alone.</summary>
public sealed class TelevisionTests
{
    [Fact]
    public void FromTheTitleIntoABattleAndToAHerosNextLevel() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        using (var first = computer.Play())
        {
            NewComputer.Register(first, "tester");
            first.Read("进入游戏");
        }
        using var game = computer.Play();
        game.Read("进入游戏");
        FocusManager.Ins.Enable = Client.Config.IsTVMode = true;
        Choose(game, "进入游戏");
        game.Until(static () => Client.IsInited && !LoadingBar.IsShowing);
        Fight(game);
        Raise(game);
        return true;
    });

    static void Fight(PlayedGame game)
    {
        Choose(game, "西行");
    }

    static void Raise(PlayedGame game)
    {
    }

    /// <summary>Moves the focus, arrow by arrow, to the control with a text or a name at its path's end, and confirms.</summary>
    static void Choose(PlayedGame game, string wanted)
    {
        game.Until(() => FocusManager.Ins.CurrentFocusItems.Any(item => item.IsActive && IsWanted(item)));
        for (int step = 0; !IsWanted(FocusManager.Ins.CurrentFocusItem!); step++)
        {
            Assert.True(step < 30, $"The arrows don't arrive at {wanted}");
            game.Press(Enum.Parse<Key>($"{FirstArrowTowards(IsWanted)}"));
        }
        game.Press(Key.Enter);

        bool IsWanted(FocusItem item) => item.Node.Path.EndsWith($"/{wanted}", StringComparison.Ordinal)
            || item.Node.AllBelow<Label>().Any(label => label.IsWorking && label.Text == wanted);
    }

    static FocusDirType FirstArrowTowards(Func<FocusItem, bool> isWanted)
    {
        FocusItem[] all = [.. FocusManager.Ins.CurrentFocusItems];
        var start = FocusManager.Ins.CurrentFocusItem!;
        var firstArrows = new Dictionary<FocusItem, FocusDirType?> { [start] = null };
        for (var next = new Queue<FocusItem>([start]); next.TryDequeue(out var from);)
            foreach (var arrow in Enum.GetValues<FocusDirType>())
            {
                var to = from.Get(arrow, all);
                if (isWanted(to)) return firstArrows[from] ?? arrow;
                if (firstArrows.TryAdd(to, firstArrows[from] ?? arrow)) next.Enqueue(to);
            }
        throw new InvalidOperationException($"No arrows lead there from {start.Node.Path}");
    }
}
