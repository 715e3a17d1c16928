/*
 * Plays with a dialog whose widgets are tied together by its content, and checks its layout, its
 * allocations and its draw calls. The constructor builds it once on the canvas of UiScene and
 * steps twice, so that the tests find it laid out. Build also serves the two tests that draw,
 * which give it a canvas of their own inside DrawnFrames. The only things that code adds are the
 * rows of the list of goods.
 */
using Engine.Tests.Ui;

namespace Engine.Tests.Scenes;

/// <summary>A dialog with every widget, written as content.</summary>
public sealed class WidgetsTests : UiScene
{
    /// <summary>
    /// Field initializers run before the base constructor, so mistakes made while UiScene sets
    /// itself up are caught too.
    /// </summary>
    readonly LoggedMistakes mistakes = new();
    readonly Node dialog;

    public WidgetsTests()
    {
        dialog = Build(Root);
        Step(2);
    }

    static Node Build(Node canvas)
    {
        SceneFiles.Open();
        var dialog = Template.Build("ui/Widgets", canvas)!;
        dialog.Find("Goods")!.Get<RecycleList>()!.Show(1000, static (row, entry) =>
        {
            row.Find("Name")!.Get<Label>()!.Text = entry % 2 == 0 ? "玄铁重剑" : "凝神丹";
            row.Find("Note")!.Get<Label>()!.Text = $"第 {entry + 1} 件";
            // Each third entry can't be bought: 2, 5, 8 and so on, counted from 0.
            row.Find("Buy")!.Get<Button>()!.Usable = entry % 3 != 2;
        });
        return dialog;
    }

    void ClickOn(string name)
    {
        // Click counts from the middle of the window, OnScreen from its corner. In a window of
        // 1280 x 720 a center at (700, 300) becomes (60, -60).
        var place = dialog.Find(name)!.Rect!.OnScreen.Center - Ui.WindowSize / 2;
        Click(place.X, place.Y);
    }

    [Fact]
    public void ContentTiesTheWidgetsTogether()
    {
        var music = dialog.Find("Music")!.Get<Toggle>()!;
        Assert.True(music.On && music.OnMark!.Active);
        ClickOn("Music");
        Assert.False(music.On || music.OnMark.Active);

        ClickOn("Field");
        Input.FeedText("踏雪无痕");
        Step();
        Assert.Equal("踏雪无痕", dialog.Find("Written")!.Get<Label>()!.Text);
        Assert.False(dialog.Find("Hint")!.Active);

        ClickOn("Volume");
        // The click hits the middle of the slider, which stands for half of its range.
        Assert.Equal(0.5f, dialog.Find("Volume")!.Get<Slider>()!.Value, 2);
        Assert.Empty(mistakes.All);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2400, 1080)]
    [InlineData(1024, 768)]
    public void NothingSticksOutOfAnyWindow(int width, int height)
    {
        Ui.WindowSize = new(width, height);
        Step(2);
        var visuals = new List<Visual>();
        dialog.GetAllBelow(visuals);
        foreach (var visual in visuals)
        {
            // Hidden visuals and the rows of recycling lists are not held to the window's bounds.
            if (!visual.IsWorking || visual.Node.GetAbove<RecycleList>() is not null) continue;
            var place = visual.Node.Rect!.OnScreen;
            Assert.True(place.Min.X >= 0 && place.Min.Y >= 0 && place.Max.X <= width && place.Max.Y <= height, $"{visual}: {place}");
        }
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        var view = dialog.Find("List")!.Get<ScrollView>()!;
        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                Input.FeedPointer(new(i % 1280, 300));
                view.Offset = new(0, i % 50);
                World.Step(1 / 60f);
            }
        }
        // The first hundred frames fill whatever is made once and then kept. The measured hundred
        // repeat the same pointer places and offsets, so they meet nothing new.
        Frames(100);
        Assert.Equal(0, Allocations.Of(() => Frames(100)));
    }

    [Fact]
    public void ItCanBeSeen()
    {
        SceneFiles.Draw("widgets", 0.5f, static () => Build(SceneFiles.MakeCanvas()));
        Assert.Empty(mistakes.All);
    }

    [Fact]
    public void AFullDialogTakesFewDrawCalls()
    {
        int calls = DrawnFrames.Run(() =>
        {
            using var world = new World();
            Build(SceneFiles.MakeCanvas());
            Window.BeginFrame();
            world.Step(0.1f);
            world.Get<Drawing>().Draw();
            Window.EndFrame();
            // Read after EndFrame, when the frame's calls have all been made.
            return Window.DrawCalls;
        });
        Assert.InRange(calls, 1, 12); // a large picture takes one of its own
    }

    public override void Dispose()
    {
        mistakes.Dispose();
        base.Dispose();
    }
}
