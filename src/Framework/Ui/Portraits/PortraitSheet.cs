using System.Diagnostics;
using System.Numerics;
using Engine;

namespace OrvPlugin.UI;

/// <summary>
/// Films the portraits that are on the screen, a few in each frame, and keeps them side by side in rows, each of them one picture: most
/// rows rest while a few portraits are seen again and again. When all are full, what hasn't been seen for the longest time makes room.
/// </summary>
public sealed class PortraitSheet : WorldService
{
    const int InARow = 5, MostRows = 20, RestAfter = 3600; // frames

    static readonly TimeSpan TimeInAFrame = TimeSpan.FromMilliseconds(2); // a frame may take one portrait longer

    readonly Dictionary<(Portrait, PortraitView), PortraitCell> cells = [];
    readonly Queue<PortraitCell> wanted = [];
    readonly List<PictureTarget> rows = [];
    PortraitStudio? studio;
    int filmed; // places in use

    /// <summary>How many portraits are still to be filmed.</summary>
    public int Waiting => wanted.Count;

    /// <summary>The place of a portrait, or null until it is filmed, which this asks for.</summary>
    public PortraitCell? Find(Portrait portrait, PortraitView view)
    {
        if (!cells.TryGetValue((portrait, view), out var cell))
        {
            cells[(portrait, view)] = cell = new(portrait, view);
            wanted.Enqueue(cell);
        }
        cell.LastSeen = World.Time.Frame;
        return cell.IsFilmed && cell.Row.IsAwake ? cell : null;
    }

    protected override void LateFrame()
    {
        if (!Window.CanDraw) return;
        if (World.Time.Frame % (RestAfter / 4) == 0) LetUnseenRest();
        long start = Stopwatch.GetTimestamp();
        for (int left = wanted.Count; left > 0 && Stopwatch.GetElapsedTime(start) < TimeInAFrame; left--)
        {
            var cell = wanted.Dequeue();
            if (cell.LastSeen < World.Time.Frame - 2) Forget(cell); // it is asked for again if it comes back
            else if (!cell.Portrait.IsRehearsed) wanted.Enqueue(cell);
            else if (!FindPlace(cell)) Forget(cell);
            else (studio ??= new(World)).Film(cell);
        }
    }

    void LetUnseenRest()
    {
        foreach (var row in rows)
        {
            bool isSeen = false;
            foreach (var cell in cells.Values) isSeen |= cell.LastSeen > World.Time.Frame - RestAfter && cell.IsFilmed && cell.Row == row;
            if (!isSeen) row.Rest();
        }
    }

    void Forget(PortraitCell cell) => cells.Remove((cell.Portrait, cell.View));

    bool FindPlace(PortraitCell cell)
    {
        if (filmed < InARow * MostRows)
        {
            int number = filmed++ % InARow;
            if (number == 0) rows.Add(new(InARow * PortraitCell.Width, PortraitCell.Height, fineness: 1));
            cell.Take(rows[^1], number / (float)InARow);
            return true;
        }
        PortraitCell? oldest = null;
        foreach (var other in cells.Values) if (other.IsFilmed && (oldest is null || other.LastSeen < oldest.LastSeen)) oldest = other;
        if (oldest!.LastSeen >= World.Time.Frame - 2) return false;
        Forget(oldest);
        cell.Take(oldest.Row, oldest.Part.Min.X);
        return true;
    }
}

/// <summary>The place of one portrait on the sheet.</summary>
public sealed class PortraitCell(Portrait portrait, PortraitView view)
{
    /// <summary>Its size in pixels: twice that of a card on a usual screen.</summary>
    public const int Width = 256, Height = 320;

    public Portrait Portrait => portrait;
    public PortraitView View => view;
    public bool IsFilmed => Row is not null;

    /// <summary>The picture on which it lies beside others.</summary>
    public PictureTarget Row { get; private set; } = null!;

    /// <summary>Where it lies there, counted from the upper left corner as parts of the whole.</summary>
    public Bounds Part { get; private set; }

    internal int LastSeen { get; set; }

    internal void Take(PictureTarget row, float left)
    {
        Row = row;
        Part = new(new(left, 0), new(left + (float)Width / row.Width, view == PortraitView.Half ? 1 : (float)Width / Height));
    }

    /// <summary>What fits into a rectangle of these proportions: from the middle, and from the top on.</summary>
    internal Bounds Cut(Vector2 size)
    {
        var pixels = Part.Size * new Vector2(Row.Width, Row.Height);
        var part = size * MathF.Min(pixels.X / size.X, pixels.Y / size.Y) / pixels * Part.Size;
        float left = Part.Center.X - part.X / 2;
        return new(new(left, Part.Min.Y), new(left + part.X, Part.Min.Y + part.Y));
    }
}
