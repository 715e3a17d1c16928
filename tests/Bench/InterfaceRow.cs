/*
 * Compares a scrolling view of 1,000 entries, built of the engine's nodes, with a like picture
 * drawn straight through Raylib, and yields the ratio of their times. Compare builds the view with
 * Build and Below, then hands Timing.CompareWork one action for each side. The two share a frame
 * counter, which gives the scroll offset. BareInterface repeats the layout with numbers of its own
 * in Draw and Place, so a change to the places in Build has to be made there too.
 */
using System.Numerics;
using Engine;
using Engine.Tests;
using Raylib_cs;
using Color = Raylib_cs.Color;

namespace Bench;

/// <summary>A scrolling screen of 1,000 entries with a stretched frame, an icon and a text each.</summary>
sealed class InterfaceRow : Measurement
{
    const int Entries = 1000, Columns = 20, Frames = 400;
    const float Width = 64, Height = 14;

    public override IEnumerable<Line> Measure()
    {
        var (ours, bare) = DrawnFrames.Run(Compare);
        yield return new("3,000 interface elements with text, scrolling", Timing.Text(ours), Timing.Text(bare), ours / bare, " x",
            Goal.AtMost, 1.3);
    }

    static string TextOf(int entry) => $"Item {entry}";

    static (double, double) Compare()
    {
        using var world = new World();
        var view = Build();
        WindowSize.SetTiny();
        var drawing = world.Get<Drawing>();
        var bare = new BareInterface();
        int frame = 0;
        return Timing.CompareWork(Frames, () =>
        {
            // Only this action moves the counter; the bare one draws at whatever it has reached.
            // The offset runs from 0 to 99 and starts over.
            view.Offset = new(0, frame++ % 100);
            world.Step(1 / 60f);
            Window.BeginFrame();
            drawing.Draw();
            Window.EndFrame();
        }, () =>
        {
            Window.BeginFrame();
            bare.Draw(frame % 100);
            Window.EndFrame();
        });
    }

    static ScrollView Build()
    {
        var canvas = new Node("Canvas");
        canvas.Add<UiRect>();
        canvas.Add<Canvas>();
        var view = new Node("View", canvas);
        view.Add<UiRect>().Fill();
        var content = new Node("Content", view).Add<UiRect>(r =>
            (r.AnchorMin, r.AnchorMax, r.Pivot) = (new(0, 1), new(1, 1), new(0.5f, 1)));
        // The 1,000 entries in 20 columns make 50 rows of 14, which take 700 of these 820 units.
        content.SizeDelta = new(0, 820);
        for (int i = 0; i < Entries; i++)
        {
            var entry = new Node("Entry", content.Node);
            entry.Add<UiRect>(r =>
            {
                (r.AnchorMin, r.AnchorMax, r.Pivot, r.SizeDelta) = (new(0, 1), new(0, 1), new(0, 1), new(Width - 4, Height));
                // Dividing whole numbers gives the row, and y falls from the top: entry 21 is in
                // column 1 of row 1, at 64 and -14.
                r.AnchoredPosition = new(i % Columns * Width, -(i / Columns) * Height);
            });
            entry.Add<Picture>(p => p.Path = "ui/row");
            // Counted from the middle of an entry 60 wide, -20 with a width of 12 covers 4 to 16
            // from its left edge, where the bare drawing has its icon. The label at 10, 40 wide,
            // likewise covers 20 to 60.
            Below(entry, -20, 12).Add<Picture>(p => p.Path = "icons/currency/gold");
            Below(entry, 10, 40).Add<Label>(l => (l.Text, l.Size, l.Wrap) = (TextOf(i), 10, false));
        }
        return view.Add<ScrollView>(v => v.Content = content);
    }

    static Node Below(Node entry, float x, float width)
    {
        var node = new Node("Part", entry);
        node.Add<UiRect>(r => (r.AnchoredPosition, r.SizeDelta) = (new(x, 0), new(width, 12)));
        return node;
    }

    /// <summary>The same picture by hand, kind by kind, which takes the library the fewest calls.</summary>
    sealed unsafe class BareInterface
    {
        /// <summary>
        /// Loading textures needs an open window, so this class can only be created once there is
        /// one.
        /// </summary>
        readonly Texture2D frame = Plain(48), icon = Plain(16);
        readonly Font font = Raylib.GetFontDefault();
        /// <summary>
        /// The letters are worked out once, so that Draw doesn't pay for building strings. One char
        /// is taken as one code point, which holds for the plain letters and digits of TextOf.
        /// </summary>
        readonly int[][] texts = [.. Enumerable.Range(0, Entries).Select(i => TextOf(i).Select(c => (int)c).ToArray())];

        public void Draw(float offset)
        {
            // Twenty columns of 64 units are 1,280 wide, so a row of entries just fills the
            // window; a width of 640 gives a scale of 0.5.
            float scale = Window.Size.X / 1280;
            var slices = new NPatchInfo { Source = new(0, 0, 48, 48), Left = 12, Top = 12, Right = 12, Bottom = 12 };
            for (int i = 0; i < Entries; i++)
                Raylib.DrawTextureNPatch(frame, slices, Place(i, 0, Width - 4, offset, scale), Vector2.Zero, 0, Color.White);
            for (int i = 0; i < Entries; i++)
                Raylib.DrawTexturePro(icon, new(0, 0, 16, 16), Place(i, 4, 12, offset, scale), Vector2.Zero, 0, Color.White);
            for (int i = 0; i < Entries; i++)
            {
                var at = Place(i, 20, 40, offset, scale);
                fixed (int* letters =
                    texts[i]) Raylib.DrawTextCodepoints(font, letters, texts[i].Length, new(at.X, at.Y), 10 * scale, scale, Color.White);
            }
        }

        /// <summary>
        /// Here y grows downwards, so the offset is subtracted: entry 21 with x 4, offset 10 and
        /// scale 1 lies at 68 and 4.
        /// </summary>
        static Rectangle Place(int entry, float x, float width, float offset, float scale) =>
            new((entry % Columns * Width + x) * scale, (entry / Columns * Height - offset) * scale, width * scale, Height * scale);

        static Texture2D Plain(int size)
        {
            var image = Raylib.GenImageColor(size, size, Color.Blue);
            var texture = Raylib.LoadTextureFromImage(image);
            // The texture has its own copy of the pixels by now, so the image can go.
            Raylib.UnloadImage(image);
            return texture;
        }
    }
}
