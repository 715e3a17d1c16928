/*
 * Compares opening a list of 10,000 entries with opening one of 30, then counts the bytes
 * allocated while the long one scrolls. Build makes a single view with one RecycleList, which all
 * steps share, so their order matters: both lengths are opened untimed, then compared, and the
 * long list is opened again before Scroll moves it.
 */
using Engine;

namespace Bench;

/// <summary>Opening a list of 10,000 entries beside a short one, and scrolling through it.</summary>
sealed class ListRow : Measurement
{
    public override IEnumerable<Line> Measure()
    {
        const int Few = 30; // as many rows as are seen at once, and some more
        const int Openings = 20; // at a time, since one takes only some of the clock's microseconds
        using var world = new World();
        var (view, list) = Build();
        void Open(int count)
        {
            for (int i = 0; i < Openings; i++)
            {
                // Even entries give -1 and odd ones 0, so a row that goes over to a neighbouring
                // entry gets a changed value.
                list.Show(count, static (row, entry) => row.Get<Label>()!.VisibleCharacters = entry % 2 - 1);
                world.Step(1 / 60f);
            }
        }
        // Lets both lengths run uncounted first, so that one-time costs don't fall on either side
        // of the comparison.
        for (int i = 0; i < 50; i++)
        {
            Open(10_000);
            Open(Few);
        }
        var (many, few) = Timing.CompareWork(200, () => Open(10_000), () => Open(Few));
        yield return new($"opening a list of 10,000 entries, beside one of {Few}", Timing.Text(many / Openings),
            Timing.Text(few / Openings), many / few, " x", Goal.AtMost, 1.1);

        Open(10_000);
        void Scroll(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                // A step of 37 is more than the height of a row, 30, so the view moves on by over
                // a row in each frame.
                view.Offset += new System.Numerics.Vector2(0, 37);
                world.Step(1 / 60f);
            }
        }
        Scroll(200);
        // The 200 frames before this one take what is allocated only once. The division is by
        // whole numbers, so a total below 200 bytes gives 0.
        long allocated = Allocations.Of(() => Scroll(200)) / 200;
        yield return new("  allocated in a frame that scrolls it", $"{allocated} bytes", "", allocated, "", Goal.AtMost, 0);
    }

    static (ScrollView, RecycleList) Build()
    {
        var canvas = new Node("Canvas");
        canvas.Add<UiRect>();
        canvas.Add<Canvas>();
        var view = new Node("View", canvas);
        view.Add<UiRect>().Size = new(600, 600);
        var content = new Node("Content", view).Add<UiRect>();
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.SizeDelta) = (new(0, 1), new(1, 1), new(0.5f, 1), new(0, 100));
        var row = new Node("Row", content.Node);
        row.Add<UiRect>(r => r.SizeDelta = new(600, 30));
        row.Add<Label>(l => l.Text = "玄铁重剑");
        var scroll = view.Add<ScrollView>(v => v.Content = content);
        return (scroll, content.Node.Add<RecycleList>(l => l.Row = row));
    }
}
