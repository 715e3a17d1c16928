using System.Numerics;

namespace GameUI;

/// <summary>
/// The figure on a FigureStage: a hero, a pet, any model. Dragging turns it sideways, a click makes it greet. Figures that were shown are
/// kept, so that paging to and fro builds none twice.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class CharacterRotate : Component, IDraggable, IClickable
{
    const float DegreesPerPixel = 0.5f, Smoothing = 0.1f, EffectPause = 0.8f;

    readonly Dictionary<string, Node> showHeros = [];
    readonly Dictionary<string, float> effectsAgainAt = [];
    Quaternion facing = Quaternion.Identity;
    Vector2 turned, wanted, currentSpeed; // degrees to the side and upwards
    string shown = "";

    public CharacterStateShow view = null!;

    /// <summary>How a figure is turned when it comes on.</summary>
    public float angle = -4;

    /// <summary>Whether it also tilts, when it is dragged up or down.</summary>
    public bool tilts;

    /// <summary>The figure that is shown, or null.</summary>
    [NotASetting] public Node? Figure { get; private set; }

    public void ShowSingleHero(HeroData data) => ShowFigure(data.Model);

    /// <summary>Shows the model at a path such as "models/pet/YuTu". One that is missing leaves the stage empty.</summary>
    public void ShowFigure(string model)
    {
        if (!showHeros.TryGetValue(model, out var figure) && Template.Build(model, view.Stage.characterPos) is { } made)
        {
            figure = made;
            showHeros.Add(model, figure);
            if (made.Get<Animator>() != null) made.Add<CharacterAnimator>();
            if (tilts) made.Add<TiltingRoom>();
        }
        if (figure == Figure) return;
        shown = model;
        if (Figure != null) Figure.Active = false;
        Figure = figure;
        if (Figure != null) Figure.Active = true;
        view.Stage.LayGround(Figure?.Get<StandsOn>()?.ground);
        TurnBack();
    }

    /// <summary>Turns the figure as it was when it came on.</summary>
    public void TurnBack()
    {
        facing = Turn.FromAngles(new(0, angle, 0));
        wanted = turned;
        currentSpeed = default;
        Face();
    }

    /// <summary>Shows a mount, turned and sized so that all of it is seen.</summary>
    public void ShowMount(MountData mount)
    {
        ShowFigure(mount.Model);
        Figure?.Get<GetMountUIShow>()!.ApplyOffset();
    }

    /// <summary>Makes a giant so small that the top of its head is at most so many metres high.</summary>
    public void ShrinkTo(float metres)
    {
        if (Figure == null) return;
        float height = MountPoint.Find(Figure, MountPointType.Head).WorldPosition.Y - Figure.WorldPosition.Y;
        if (height > metres) Figure.Scale *= metres / height;
    }

    /// <summary>Has the figure make one of its moves once: "greet", "show", "win", "skill0".</summary>
    public void Perform(string move) => Figure?.Get<CharacterAnimator>()?.Perform(move);

    /// <summary>Has it greet the player; a hero's call is heard.</summary>
    public void Greet()
    {
        Perform("greet");
        UICharacterAudioSource.Call(shown);
    }

    /// <summary>Plays an effect such as "effects/Rising" at the figure's feet. Under a held button it doesn't pile up.</summary>
    public void ShowEffect(string path)
    {
        if (RealTime.time < effectsAgainAt.GetValueOrDefault(path)) return;
        effectsAgainAt[path] = RealTime.time + EffectPause;
        Effect.Show(path, Vector3.Zero, parent: view.Stage.Node);
    }

    /// <summary>Takes all figures off the stage.</summary>
    public void Reset()
    {
        foreach (var figure in showHeros.Values) figure.Destroy();
        showHeros.Clear();
        Figure = null;
    }

    public void OnClick(Pointer pointer) => Greet();

    public bool OnDragStart(Pointer pointer) => true;
    public void OnDrag(Pointer pointer) => wanted -= DegreesPerPixel * (tilts ? pointer.Move : pointer.Move with { Y = 0 });
    public void OnDragEnd(Pointer pointer) { }

    protected override void OnFrame()
    {
        var before = turned;
        turned = Damp.Vector(turned, wanted, ref currentSpeed, Smoothing, Time.RealDelta);
        var step = turned - before;
        var further = Turn.FromAngles(new(step.Y, step.X, 0)); // about the set's axes: what is seen follows the pointer, also upside down
        facing = Quaternion.Normalize(further * facing);
        Face();
    }

    void Face()
    {
        var stand = view.Stage.characterPos;
        stand.Rotation = facing;
        if (Figure?.Get<TiltingRoom>() is { } room) stand.Position = room.PlaceStand(facing);
    }
}
