/*
 * Tests a list that shows ten thousand entries with a handful of rows. Build gives it a callback
 * that fills a row for an entry, and as the wheel turns, the same rows are filled again for other
 * entries. Both tests end by checking that no mistakes were logged.
 */
namespace Engine.Tests.Scenes;

/// <summary>A list of ten thousand entries, turned by the wheel.</summary>
public sealed class LongListTests : IDisposable
{
    readonly LoggedMistakes mistakes = new();

    public LongListTests() => SceneFiles.Open();

    public void Dispose() => mistakes.Dispose();

    static Node Build()
    {
        var scene = Template.Build("ui/LongList", SceneFiles.MakeCanvas())!;
        scene.GetBelow<RecycleList>()!.Show(10_000, static (row, entry) =>
        {
            // Entries count from 0 and the names from 1, so entry 30 is called the 31st.
            row.Find("Name")!.Get<Label>()!.Text = $"第 {entry + 1} 名";
            row.Find("Note")!.Get<Label>()!.Text = $"战力 {100_000 - entry}";
        });
        return scene;
    }

    [Fact]
    public void TheWheelBringsOtherEntriesIntoTheSameRows()
    {
        using var world = new World();
        var list = Build().GetBelow<RecycleList>()!;
        world.Run(0.1f);
        // Counted before the scrolling, to see afterwards that rows were reused and not added.
        int rows = list.Rows.Count;
        var input = world.Get<Input>();
        input.FeedPointer(world.Get<UiSystem>().WindowSize / 2);
        for (int notch = 0; notch < 20; notch++)
        {
            input.FeedWheel(new(0, -1));
            world.Run(0.1f);
        }
        world.Run(1);
        Assert.Null(list.RowOf(0));
        Assert.Equal("第 31 名", list.RowOf(30)!.Find("Name")!.Get<Label>()!.Text);
        Assert.InRange(rows, 5, 15);
        Assert.Equal(rows, list.Rows.Count);
        Assert.Empty(mistakes.All);
    }

    [Fact]
    public void ItCanBeSeen()
    {
        SceneFiles.Draw("list", 0.5f, static () => Build());
        Assert.Empty(mistakes.All);
    }
}
