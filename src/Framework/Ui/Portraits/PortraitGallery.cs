using System.Numerics;
using Engine;

namespace OrvPlugin.UI;

/// <summary>
/// Films the portraits that are on the screen, a few in each frame, each into a picture of its own: so those rest that nobody has seen for
/// a while. When there are too many, what hasn't been seen for the longest time makes room.
/// </summary>
public sealed class PortraitGallery : WorldService
{
    const int Most = 100, RestAfter = 3600; // frames

    // A frame may take one portrait longer. Where frames are slow, more of each goes unnoticed.
    const float LeastSecondsInAFrame = 0.002f, ShareOfAFrame = 0.1f;

    readonly Dictionary<(Portrait, PortraitView), FilmedPortrait> portraits = [];
    readonly Queue<FilmedPortrait> wanted = [], unseen = [];
    PortraitStudio? studio;
    int filmed;

    /// <summary>How many portraits are still to be filmed.</summary>
    public int Waiting => wanted.Count;

    /// <summary>A portrait as it can be shown in so many pixels, or null until it is filmed, which this asks for.</summary>
    public FilmedPortrait? Find(Portrait portrait, PortraitView view, Vector2 size)
    {
        if (!portraits.TryGetValue((portrait, view), out var found))
        {
            portraits[(portrait, view)] = found = new(portrait, view);
            wanted.Enqueue(found);
        }
        if (!found.IsWhole && found.IsTooSmallAt(size))
        {
            found.IsWhole = true;
            if (found.Film is not null) wanted.Enqueue(found); // until then the small one is seen
        }
        found.LastSeen = World.Time.Frame;
        return found.Film is { IsAwake: true } ? found : null;
    }

    protected override void LateFrame()
    {
        if (!Window.CanDraw) return;
        LetUnseenRest();
        long start = Background.Clock.GetTimestamp();
        var timeInAFrame = TimeSpan.FromSeconds(MathF.Max(LeastSecondsInAFrame, World.Time.RealDelta * ShareOfAFrame));
        for (int left = wanted.Count; left > 0 && Background.Clock.GetElapsedTime(start) < timeInAFrame; left--)
        {
            var next = wanted.Dequeue();
            bool mayBeSeen = Window.IsHurried || next.LastSeen >= World.Time.Frame - 2; // in a hurry only some frames are drawn
            if (!mayBeSeen) GiveUp(next); // it is asked for again if it comes back
            else if (!next.Portrait.IsRehearsed) wanted.Enqueue(next);
            else if (next.Film is null && !MakeRoom()) Forget(next);
            else
            {
                if (next.Film is null) filmed++;
                (studio ??= new(World)).Film(next);
            }
        }
    }

    /// <summary>One a frame, since after a visit to a long list there are many of them.</summary>
    void LetUnseenRest()
    {
        if (unseen.TryDequeue(out var next))
        {
            if (IsUnseen(next)) next.Film?.Rest();
        }
        else if (World.Time.Frame % (RestAfter / 4) == 0)
            foreach (var portrait in portraits.Values)
                if (IsUnseen(portrait)) unseen.Enqueue(portrait);
    }

    bool IsUnseen(FilmedPortrait portrait) => portrait.LastSeen < World.Time.Frame - RestAfter;

    void GiveUp(FilmedPortrait portrait)
    {
        if (portrait.Film is null) Forget(portrait);
        else portrait.IsWhole = false;
    }

    void Forget(FilmedPortrait portrait) => portraits.Remove((portrait.Portrait, portrait.View));

    /// <summary>False when all are on the screen.</summary>
    bool MakeRoom()
    {
        if (filmed < Most) return true;
        var oldest = portraits.Values.Where(static portrait => portrait.Film is not null).MinBy(static portrait => portrait.LastSeen)!;
        if (oldest.LastSeen >= World.Time.Frame - 2) return false;
        Forget(oldest);
        oldest.Film!.Release();
        filmed--;
        return true;
    }
}

/// <summary>One portrait and its picture, which has half the size for as long as it is only shown on cards and icons.</summary>
public sealed class FilmedPortrait(Portrait portrait, PortraitView view)
{
    /// <summary>The size of half a figure in pixels: twice that of a card on a usual screen. The other views are square.</summary>
    public const int Width = 256, Height = 320;

    public Portrait Portrait => portrait;
    public PortraitView View => view;

    /// <summary>Null until it is filmed.</summary>
    public PictureTarget? Film { get; private set; }

    internal int LastSeen { get; set; }

    /// <summary>Whether it is to have its whole size.</summary>
    internal bool IsWhole { get; set; }

    /// <summary>Whether half the size is too little where it is shown in so many pixels.</summary>
    internal bool IsTooSmallAt(Vector2 size) => MathF.Min(WholeSize.X / size.X, WholeSize.Y / size.Y) <= Picture.MostShrunk;

    internal void FilmWith(Camera camera)
    {
        var whole = new PictureTarget((int)WholeSize.X, (int)WholeSize.Y, fineness: 1);
        camera.Target = whole;
        camera.FilmOnce();
        Film?.Release();
        Film = IsWhole ? whole : whole.TakeHalf();
    }

    Vector2 WholeSize => new(Width, view == PortraitView.Half ? Height : Width);

    /// <summary>What fits into a rectangle of these proportions: from the middle, and from the top on.</summary>
    internal Bounds Cut(Vector2 size)
    {
        var pixels = new Vector2(Film!.Width, Film.Height);
        var part = size * MathF.Min(pixels.X / size.X, pixels.Y / size.Y) / pixels;
        float left = (1 - part.X) / 2;
        return new(new(left, 0), new(left + part.X, part.Y));
    }
}
