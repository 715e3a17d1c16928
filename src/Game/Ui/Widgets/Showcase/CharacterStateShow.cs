using System.Numerics;

namespace GameUI;

/// <summary>
/// Shows in the picture beside it what is filmed on a set of its own. The set stands far from the scene and from other sets.
/// </summary>
public sealed class CharacterStateShow : Component
{
    const int Layer = 30, Apart = 100, Depth = -500;
    const float SharpScreen = 1.5f; // from so many pixels to a unit on, edges are smooth without filming larger

    CharacterShow? stage;
    PictureTarget? film;
    Vector2 pixels;

    /// <summary>The set; its top is a <see cref="CharacterShow"/>.</summary>
    public Template set = null!;

    /// <summary>So many units at the picture's top are only for what somebody raises; what the set frames fills the rest.</summary>
    public float headroom;

    public CharacterShow Stage => stage ??= Build();

    protected override void OnEnable()
    {
        FitTexture();
        Stage.Show();
    }

    protected override void OnLateFrame() => FitTexture();

    protected override void OnDisable()
    {
        if (stage != null) stage.Hide();
    }

    protected override void OnDestroy()
    {
        if (stage != null) stage.Node.Parent!.Destroy();
        film?.Release();
    }

    CharacterShow Build()
    {
        var place = new Node("Set", World.Kept, false) { Layer = Layer, Position = FreePlace() };
        var made = set.Build(place).Get<CharacterShow>()!;
        made.characterCamera.Get<Camera>()!.LayerMask = 1 << Layer;
        made.Hide();
        place.Active = true;
        return made;
    }

    // Some sets outlive many others, and two in one place would film each other.
    Vector3 FreePlace() => Enumerable.Range(0, int.MaxValue).Select(static number => new Vector3(number * Apart, Depth, 0))
        .First(place => World.Kept.Children.All(other => other.Position != place));

    void FitTexture()
    {
        float scale = Node.GetAbove<Canvas>()!.Top.PixelsPerUnit;
        var wanted = Vector2.Max(Vector2.Round(Node.Rect!.Size * scale), Vector2.One);
        if (wanted == pixels) return;
        pixels = wanted;
        float fineness = scale >= SharpScreen ? 1 : World.Get<Drawing>().Quality.Sparing ? 1.4f : 2;
        film?.Release();
        film = new((int)(pixels.X * fineness), (int)(pixels.Y * fineness), fineness: 1);
        Stage.SetTexture(film, headroom / Node.Rect.Size.Y);
        Get<Picture>()!.Image = new FilmedImage(film);
    }
}
