/*
 * Checks LoopListContent, a scrolling list that keeps entries only for the rows around its view,
 * however long its data are. The constructor builds a view of 400 by 500 with cells of 100 by 100,
 * so five rows fit and most expected distances follow from that. A test fills the list, lets time
 * pass with stage.Run, and then compares the IDs of the entries or BarValue, the distance
 * scrolled. Tests that need another shape build a list of their own.
 */
using System.Diagnostics;
using Xunit.Abstractions;

namespace Game.Tests.Ui;

public sealed class LoopListTests : IDisposable
{
    readonly ITestOutputHelper output;
    readonly Stage stage = new();
    readonly LoopListContent list;
    readonly ScrollView view;

    public LoopListTests(ITestOutputHelper output)
    {
        this.output = output;
        var page = Build("size=400,500", "cellWidth=100 cellHeight=100");
        (list, view) = (page.GetBelow<LoopListContent>()!, page.Get<ScrollView>()!);
    }

    public void Dispose() => stage.Dispose();

    static Node Build(string viewSettings, string listSettings) =>
        new Template("ui/test/List", "List.tree",
            $"ScrollView List content=Goods {viewSettings}\n  Node Goods\n    + LoopListContent item=CommonItemIcon {listSettings}").Build(
                UI.Tip.Node);

    /// <summary>
    /// Each ID equals its position, so IDs can be checked as indices. Every call makes new objects:
    /// two lists of 50 look alike but share no item.
    /// </summary>
    static List<ItemData> Items(int count) => [.. Enumerable.Range(0, count).Select(static i => new ItemData { ID = i, Name = $"{i}" })];

    int[] Shown() => [.. list.GetItemList().Select(static entry => ((CommonItemIcon)entry).data!.ID)];

    /// <summary>
    /// Gives how far the top edge of an entry lies below that of the view. Y grows upwards, hence
    /// the subtraction from the view's maximum.
    /// </summary>
    float TopOf(int index) => view.Node.Rect!.Bounds.Max.Y - view.Node.Rect.BoundsOf(list.GetItem(index)!.Node.Rect!).Max.Y;

    [Theory]
    [InlineData(10_000, 1, true)]
    [InlineData(10_000, 4, true)]
    [InlineData(10_000, 1, false)]
    [InlineData(7, 3, false)]
    public void EntriesAppearAndFollowTheScrolling(int count, int columns, bool oneByOne)
    {
        int done = 0;
        World.Current.Time.Scale = 0; // as over a fight that stands still
        list.rowCount = columns;
        list.setData(Items(count), oneByOne, () => done++);
        // Entries that come one by one report the end later; otherwise the callback has run before
        // setData returns.
        Assert.Equal(oneByOne ? 0 : 1, done);
        stage.Run(1);
        Assert.Equal((1, true), (done, list.IsReady));
        // Five rows are in sight and at most three more may be kept: 20 to 32 entries for four
        // columns, out of 10,000.
        Assert.InRange(Shown().Length, Math.Min(count, 5 * columns), 8 * columns);

        foreach (int index in new[] { count / 2, count - 1, 0 })
        {
            list.Index = index;
            stage.Run();
            int[] shown = Shown();
            Assert.Equal(Enumerable.Range(shown[0], shown.Length), shown); // each once and in order
            Assert.Contains(index, shown);
            Assert.Equal(index, ((CommonItemIcon)list.GetItem(index)!).data!.ID);
        }
        // Seven entries in three columns take 300 of the 500, so nothing scrolls and the place is
        // 0. In the long lists, 250 cuts through row 2, and BarValueItem is the first entry of row
        // 3: index 12 with four columns.
        float place = list.BarValue = Math.Min(250, view.Range.Y);
        stage.Run();
        Assert.Equal(place, list.BarValue);
        Assert.Equal(place > 0 ? 3 * columns : 0, list.BarValueItem!.itemIndex);
    }

    /// <summary>
    /// Entries are spread over as few rows as six in a row allow, then evenly: 7 need two rows and
    /// so 4 columns, 13 need three rows and so 5. An empty list still counts one column.
    /// </summary>
    [Theory, InlineData(0, 1), InlineData(3, 3), InlineData(7, 4), InlineData(12, 6), InlineData(13, 5)]
    public void CenteredRowsAreEquallyLong(int count, int columns)
    {
        list.ShowCentered(Items(count), mostInARow: 6);
        Assert.Equal((columns, columns * 100f), (list.rowCount, view.Node.Rect!.Size.X));
    }

    [Fact]
    public void WhatLiesBelowAListIsSeenWhileThereIsRoom()
    {
        var below = list.below = new Node("Shore", UI.Tip.Node);
        below.Add<UiRect>(static rect => rect.SizeDelta = new(400, 200));
        // Three rows and the node below take 300 + 200 = 500, which just fits; four take 600. It
        // returns when the list shrinks again, but stays hidden under an empty one.
        foreach (var (count, isSeen) in new[] { (3, true), (4, false), (1, true), (0, false) })
        {
            list.setData(Items(count));
            Assert.Equal(isSeen, below.Active);
        }
    }

    [Fact]
    public void APageReturnsToWhereItWasLeft()
    {
        var (first, second) = (new ListPlace(), new ListPlace());
        list.Refill(Items(50), first);
        Assert.False(list.IsReady); // the entries of a new page come one after the other
        stage.Run(1);
        list.BarValue = 250;
        // The same place again: the entries are there at once, and the list stays at 250 although
        // its data are new.
        list.Refill(Items(40), first);
        Assert.Equal((true, 250), (list.IsReady, list.BarValue));

        list.Refill(Items(50), second);
        stage.Run(1);
        Assert.Equal(0, list.BarValue);
        list.BarValue = 900;
        // The places have to outlive the list, so it is destroyed and a new one must find 250 and
        // 900 in them.
        list.Node.GetAbove<ScrollView>()!.Node.Destroy();
        var again = Build("size=400,500", "cellWidth=100 cellHeight=100").GetBelow<LoopListContent>()!;
        foreach (var (place, scrolled) in new[] { (first, 250), (second, 900) })
        {
            again.Refill(Items(50), place);
            Assert.Equal(scrolled, again.BarValue);
        }
    }

    [Fact]
    public void OnTheWayBackAListBeginsWhereItWasLeftIfTheSameStandsThere()
    {
        var items = Items(50);
        list.Refill(items);
        list.BarValue = 1250;
        stage.Run();
        var left = list.FirstInSight;
        (string Now, List<ItemData> Items, float Begins)[] cases =
        [
            ("the same", items, 1250), ("fewer", items[..15], 1000), ("none there", items[..10], 0),
            ("sorted anew", [items[^1], .. items[..^1]], 0), ("others", Items(50), 0),
        ];
        // Fifteen entries are 1500 high, so the list can scroll by no more than 1000. Among ten,
        // the remembered entry is missing; in the sorted list it stands elsewhere; the others have
        // equal IDs but are different objects. These three begin at 0.
        Assert.All(cases, now =>
        {
            list.ClearData();
            list.BeginAt(left);
            list.Refill(now.Items);
            list.Refill(now.Items); // as the screen does after a reply
            stage.Run(1);
            // The name of the case stands on both sides only so that a failure tells which one it
            // was.
            Assert.Equal((now.Now, now.Begins), (now.Now, list.BarValue));
        });

        list.ClearData();
        list.BeginAt(left);
        // A chosen entry goes before the remembered place: number 3 begins at 300.
        list.Refill(items, chosen: items[3]);
        Assert.Equal(300, list.BarValue);
    }

    [Fact]
    public void NewDataTakeThePlaceOfTheOld()
    {
        list.setData(Items(50), false);
        list.Index = 30;
        list.setData(Items(2), false);
        stage.Run();
        Assert.Equal([0, 1], Shown());
        Assert.Equal(0, list.BarValue);
        int done = 0;
        // With no data there is nothing to wait for, and the callback is not run at all.
        list.setData(new List<ItemData>(), () => done++);
        stage.Run();
        Assert.Equal((0, 0, 0f, 0), (list.GetDataLength(), Shown().Length, list.BarValue, done));
        Assert.Null(list.BarValueItem);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void EntriesPopUpOnlyWhenTheyComeOneByOne(bool first)
    {
        // Switches there and back, so that an animation left over from the previous filling would
        // be noticed.
        foreach (bool oneByOne in new[] { first, !first, first })
        {
            list.setData(Items(3), oneByOne);
            // Short enough to catch the first entry while it still pops up.
            stage.Run(0.04f);
            Assert.Equal(oneByOne, list.GetItemList()[0].IsPlaying);
            stage.Run(1);
            Assert.All(list.GetItemList(), static entry => Assert.Equal((false, 1f), (entry.IsPlaying, entry.Node.Scale.X)));
        }
    }

    [Fact]
    public void AHiddenListFillsWhenItAppears()
    {
        int done = 0;
        view.Node.Active = false;
        list.setData(Items(20), () => done++);
        stage.Run(1);
        Assert.Equal(0, done);
        view.Node.Active = true;
        // Hidden again in the middle of filling. The list must carry on from there, and report the
        // end once, not once for each appearance.
        stage.Run(0.04f);
        view.Node.Active = false; // and goes on where it was
        stage.Run();
        view.Node.Active = true;
        stage.Run(1);
        Assert.Equal((1, 8), (done, Shown().Length));
    }

    [Fact]
    public void ItWaitsUntilItsDialogHasOpened()
    {
        var dialog = new Template("ui/test/Dialog", "Dialog.tree", """
            Node Dialog size=400,400
              + UIEffectDialog
              ScrollView List fill content=Goods
                Node Goods
                  + LoopListContent item=CommonItemIcon
            """).Build(UI.Tip.Node);
        var inside = dialog.GetBelow<LoopListContent>()!;
        inside.setData(Items(3), false);
        stage.Run();
        // Even a list that is to be filled at once holds back while the dialog's opening effect
        // runs.
        Assert.Empty(inside.GetItemList());
        stage.Run(0.5f);
        Assert.Equal(3, inside.GetItemList().Length);
    }

    [Fact]
    public void LinesMakeRoomForWhatStandsBetweenThem()
    {
        list.rowCount = 2;
        list.splitLines =
        [
            new() { obj = "SplitLine", data = "已拥有", height = 40 },
            new() { obj = "SplitLine", data = "未拥有", pos = new(0, -240, 0), height = 40 },
            new() { obj = "SplitLine", pos = new(0, -300, 0), height = 500, isShow = false },
        ];
        list.setData(Items(8), false);
        stage.Run();
        // The first line moves row 0 down to 40, so entry 3 in row 1 stands at 140. The second, at
        // 240 and 40 high, puts row 2 at 280 and row 3 at 380. The third is not shown, so its 500
        // count for nothing.
        Assert.Equal([40, 140, 280, 380], new[] { 0, 3, 4, 7 }.Select(TopOf));
        var captions = list.Node.Children.Where(static node => node.Get<CommonSpline>() is not null).Select(node =>
            (node.Get<CommonSpline>()!.labText!.Text, view.Node.Rect!.Bounds.Max.Y - view.Node.Rect.BoundsOf(node.Rect!).Max.Y));
        Assert.Equal([("已拥有", 0f), ("未拥有", 240f)], captions);
        // The captions are nodes of their own beside the entries and have to go with the data.
        list.ClearData();
        Assert.DoesNotContain(list.Node.Children, static node => node.Get<CommonSpline>() is not null);
    }

    [Fact]
    public void ALyingListScrollsSideways()
    {
        var lying = Build("size=500,100", "listDirection=horizontal cellWidth=100 cellHeight=100").GetBelow<LoopListContent>()!;
        lying.setData(Items(100), false);
        lying.Index = 40;
        stage.Run();
        Assert.Equal(4000, lying.BarValue);
        Assert.Equal(40, lying.BarValueItem!.itemIndex);
        var others = Items(50);
        lying.setData(others, false);
        // Entry 20 ends at 2100 and the view is 500 wide, so 1600 is the least that shows it
        // whole.
        lying.KeepInSight(others[20]);
        stage.Run();
        Assert.Equal(1600, lying.BarValue); // no further than it takes
    }

    [Fact]
    public void ScrollingTakesNoMemory()
    {
        list.rowCount = 4;
        list.setData(Items(10_000), false);
        // A first pass creates whatever is needed once; only the second is measured. Steps of 70
        // keep new rows coming into sight all the way.
        Scroll();
        Assert.Equal(0, Allocations.Of(Scroll));

        void Scroll()
        {
            for (int i = 0; i < 200; i++)
            {
                list.BarValue = i * 70;
                World.Current.Step(1 / 60f);
            }
        }
    }

    [Fact]
    public void ALongListOpensAsFastAsAShortOne()
    {
        var (few, many) = (Items(20), Items(10_000));
        var times = new Dictionary<List<ItemData>, List<double>> { [few] = [], [many] = [] };
        // Short and long lists take turns, so that a disturbance is likely to touch both rather
        // than one.
        for (int i = 0; i < 25; i++)
            foreach (var items in new[] { few, many })
            {
                long start = Stopwatch.GetTimestamp();
                list.setData(items, false);
                World.Current.Step(1 / 60f);
                times[items].Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        double forFew = times[few].Min(), forMany = times[many].Min(); // the least, since others may use the processor meanwhile
        output.WriteLine($"20 entries {forFew:0.00} ms, 10000 entries {forMany:0.00} ms");
        // The fixed half millisecond keeps very small times from failing by chance: if 20 entries
        // take 1 ms, 10,000 may take up to 2 ms.
        Assert.True(forMany < forFew * 1.5 + 0.5, $"20 entries {forFew:0.00} ms, 10000 entries {forMany:0.00} ms");
    }
}
