/*
 * Checks marks that light up their parents, on a small tree: `first` and `second` below `tab`, and
 * `tab` below `root`. A change at the bottom travels up through `tab`, so most checks look only at
 * `root`.
 */
namespace Game.Tests.Core;

public sealed class NotifyMarkTests
{
    readonly NotifyMark root = new(), tab = new(), first = new(), second = new();

    public NotifyMarkTests()
    {
        tab.SetParentNotify(root);
        first.SetParentNotify(tab);
        second.SetParentNotify(tab);
    }

    [Fact]
    public void AMarkIsLitWhileOneBelowItIs()
    {
        first.ChangeNotify(true);
        second.ChangeNotify(true);
        first.ChangeNotify(false);
        Assert.True(root);
        second.ChangeNotify(false);
        Assert.False(root);

        first.ChangeNotify(true);
        var other = new NotifyMark();
        // Moving a lit mark takes its light along: the old parents go dark and the new one lights
        // up without another change.
        first.SetParentNotify(other);
        Assert.Equal((false, true), (root.IsNotify, other.IsNotify));
    }

    [Fact]
    public void AfterItsListIsMadeAnewOldMarksNoLongerCount()
    {
        first.ChangeNotify(true);
        tab.CleanSub();
        Assert.False(root);
        // `first` no longer counts, so putting it out mustn't be subtracted. A count of -1 would
        // come to 0 with `second`, and `root` would stay dark.
        first.ChangeNotify(false);
        second.ChangeNotify(true);
        Assert.True(root);

        tab.Reset();
        Assert.Equal((false, false, 0), (root.IsNotify, tab.IsNotify, tab.SubNotifyCount));
    }

    [Fact]
    public void ListenersHearThePresentStateThenEveryChange()
    {
        var heard = new List<bool>();
        first.ChangeNotify(true);
        // Adding the listener calls it at once with true. The repeated true isn't heard, `Reset`
        // is heard as false, and after it the mark has lost both listener and parent.
        first.OnChange += heard.Add;
        first.ChangeNotify(true);
        first.Reset();
        first.ChangeNotify(true);
        Assert.Equal([true, false], heard);
        Assert.False(root);
    }
}
