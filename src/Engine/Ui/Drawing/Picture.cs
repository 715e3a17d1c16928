using System.Numerics;

namespace Engine;

/// <summary>How much of a picture is seen as its <see cref="Picture.Filled"/> goes from 0 to 1.</summary>
public enum FillWay { Right, Left, Up, Down, Clockwise, Counterclockwise }

/// <summary>What is left of a picture: all of it, an ellipse, all but its corners, or all but its lower left and upper right one.</summary>
public enum PictureCut { None, Round, Corners, Slanted }

/// <summary>
/// Shows a picture in its node's rectangle, or the plain color without one. Pictures with slice borders keep their corners when stretched.
/// </summary>
public sealed class Picture : Visual, IHasFill
{
    /// <summary>How many of a film's pixels are shown as one, across and up, before half the film is as good.</summary>
    public const float MostShrunk = 2.1f;

    Sharpness sharpness;
    Image? given, image;
    bool loaded;

    /// <summary>The drawing under content/art that it shows: "ui/controls/button-jade".</summary>
    public ImagePath Path { get; set { if (field != value) { field = value; Show(null); } } }

    /// <summary>The drawing that takes its place for now; widgets change it with their state.</summary>
    [NotASetting] public ImagePath Instead { get; set { if (field != value) { field = value; Show(given); } } }

    /// <summary>What it shows; to be set for whatever isn't in a file.</summary>
    [NotASetting]
    public Image? Image
    {
        get
        {
            if (!loaded)
            {
                image = Instead.IsNone ? given ?? Image.Load(Path) : Image.Load(Instead);
                loaded = true;
            }
            return image;
        }
        set { Path = default; Show(value); }
    }

    /// <summary>How much of it is seen, from 0 to 1.</summary>
    public float Filled { get; set; } = 1;

    float IHasFill.Fill { get => Filled; set => Filled = value; }

    /// <summary>Which way it fills.</summary>
    public FillWay FillWay { get; set; }

    /// <summary>Where a round filling starts, in degrees clockwise from the top.</summary>
    public float FillStart { get; set; }

    /// <summary>Fits it into its rectangle without stretching it unequally.</summary>
    public bool KeepAspect { get; set; }

    /// <summary>Covers its rectangle with as much of it as fits there, around its focus. Not for sliced pictures or textures.</summary>
    public bool Cover { get; set; }

    /// <summary>
    /// Paints it in these colors instead, from the one for black to the one for white. Not for sliced pictures or textures.
    /// </summary>
    public Color[] Tones { get; set; } = [];

    /// <summary>Cuts it to the shape of a frame, which has to cover its edge.</summary>
    public PictureCut Cut { get; set; }

    /// <summary>
    /// How far its corners are moved, clockwise from the lower left; none leaves it a rectangle. Not for sliced pictures.
    /// </summary>
    public Vector2[] Skew { get; set; } = [];

    /// <summary>
    /// What it shows of the picture, repeated without end: left, bottom, width and height, the picture being 1 by 1. Not for sliced ones.
    /// </summary>
    public Vector4? Excerpt { get; set; }

    /// <summary>Mirrors it left to right.</summary>
    public bool FlipX { get; set; }

    /// <summary>Mirrors it top to bottom.</summary>
    public bool FlipY { get; set; }

    /// <summary>Adds it as light to what is behind.</summary>
    public bool Glow { get; set; }

    public override Vector2 PreferredSize => Image?.Size ?? base.PreferredSize;

    protected internal override bool IsOpaque =>
        Color.A >= 1 && Filled >= 1 && Cut == PictureCut.None && !Glow && !KeepAspect && Skew.Length == 0
        && (Shown?.IsOpaque ?? Path.IsNone && Instead.IsNone);

    Image? Shown
    {
        get
        {
            if (Image is not { Slice.IsNone: true } whole || whole is TextureImage) return Image;
            var colored = Tones.Length > 1 ? whole.In(Tones) : whole;
            return Cover ? colored.Covering : colored;
        }
    }

    protected internal override void OnCreate() => _ = Image; // begins to read the drawing

    protected internal override void Draw(UiBatch batch, in UiBrush brush)
    {
        if (Node.Rect is not { } rect || Color.A <= 0 || Filled <= 0) return;
        var image = Shown;
        if (image is null && !(Path.IsNone && Instead.IsNone)) return; // a missing picture shows nothing
        var place = KeepAspect && image is not null ? Fit(rect.Bounds, image.Size) : rect.Bounds;
        if (place.Size.X <= 0 || place.Size.Y <= 0 || !UiBatch.Sees(brush, place)) return;

        sharpness.Follow(brush.ToScreen, batch.Scale);
        var painted = brush;
        if (sharpness.Exact)
        {
            place = OnWholePixels(place, brush.ToScreen, image is { Slice: { IsNone: true } });
            painted = brush with { ToScreen = Matrix3x2.Identity };
        }
        Span<UiQuad> room = stackalloc UiQuad[Slices.Most];
        var quads = room[..Lay(room, batch, image, place, sharpness.Exact ? 1 : sharpness.Scale)];
        if (FlipX || FlipY) Mirror(quads, place);
        if (Cut != PictureCut.None) PictureFill.AddCut(batch, quads, place, painted, Cut);
        else if (quads.Length == 1 && Skew.Length == 4) PictureFill.AddSkewed(batch, quads[0], painted, Skew, place.Size / rect.Size);
        else if (quads.Length == 1 && Excerpt is { } excerpt) PictureFill.AddRepeated(batch, quads[0], painted, excerpt);
        else if (Filled >= 1) batch.Add(quads, painted);
        else PictureFill.Add(batch, quads, place, painted, this);
    }

    int Lay(Span<UiQuad> quads, UiBatch batch, Image? image, Bounds place, float pixelsPerUnit)
    {
        uint ink = Ink.Pack(Color);
        byte glow = Glow ? (byte)255 : (byte)0;
        if (image is TextureImage own)
        {
            if (own.Look(place.Size * pixelsPerUnit) is { } look)
            {
                var (film, part) = look;
                while (film.Height > 1 && part.Size.Y * film.Height > MostShrunk * place.Size.Y * pixelsPerUnit) film = film.Half;
                quads[0] = new(place, new(new(part.Min.X, part.Max.Y), new(part.Max.X, part.Min.Y)), ink, ink,
                    new(batch.SlotOf(film.Id), PaintKind.Picture, Glow: glow));
                return 1;
            }
            if (own.Meanwhile is null) return 0;
            image = own.Meanwhile;
        }
        if (image is null)
        {
            quads[0] = new(place, default, ink, ink, new(0, PaintKind.Plain, Glow: glow));
            return 1;
        }
        if (!image.Slice.IsNone) return Slices.Lay(quads, batch.Atlas, image, place, sharpness, pixelsPerUnit, ink, glow);
        var region = batch.Atlas.Find(image, sharpness.FormFor(place.Size * pixelsPerUnit / sharpness.Scale));
        quads[0] = new(place, region.Texels, ink, ink, new(region.Page, PaintKind.Picture, Glow: glow));
        if (region.Inked is not { } inked || Skew.Length > 0 || Excerpt is not null) return 1; // these count from the picture's own edges
        return quads[0].Trim(new(place.Min + inked.Min * place.Size, place.Min + inked.Max * place.Size)) ? 1 : 0;
    }

    /// <summary>
    /// The rectangle on the screen. What isn't sliced keeps its size wherever it stands, so that its pixels stay as painted.
    /// </summary>
    static Bounds OnWholePixels(Bounds place, in Matrix3x2 toScreen, bool keepSize)
    {
        Vector2 min = Vector2.Transform(place.Min, toScreen), max = Vector2.Transform(place.Max, toScreen);
        var corner = Sharpness.Whole(min);
        return new(corner, keepSize ? corner + Vector2.Max(Vector2.One, Sharpness.Whole(max - min)) : Sharpness.Whole(max));
    }

    void Mirror(Span<UiQuad> quads, Bounds place)
    {
        var sum = place.Min + place.Max;
        foreach (ref var quad in quads)
        {
            var at = quad.Place;
            var texels = quad.Texels;
            if (FlipX)
            {
                at = new(new(sum.X - at.Max.X, at.Min.Y), new(sum.X - at.Min.X, at.Max.Y));
                texels = new(new(texels.Max.X, texels.Min.Y), new(texels.Min.X, texels.Max.Y));
            }
            if (FlipY)
            {
                at = new(new(at.Min.X, sum.Y - at.Max.Y), new(at.Max.X, sum.Y - at.Min.Y));
                texels = new(new(texels.Min.X, texels.Max.Y), new(texels.Max.X, texels.Min.Y));
            }
            quad.Place = at;
            quad.Texels = texels;
        }
    }

    void Show(Image? given)
    {
        this.given = given;
        loaded = false;
        if (Node is { IsActive: true }) _ = Image;
        PreferredSizeChanged();
    }

    static Bounds Fit(Bounds room, Vector2 size)
    {
        var half = size * Math.Min(room.Size.X / size.X, room.Size.Y / size.Y) / 2;
        return new(room.Center - half, room.Center + half);
    }
}
