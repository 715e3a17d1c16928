using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh at its node. Equal meshes with equal materials are drawn together.</summary>
public class MeshDrawer : Component
{
    Color low = Color.White, high = Color.White;
    internal InstanceLook Look;
    internal Batch? Batch;
    internal int BatchSlot;
    Vector3? notedPlace;
    bool? isAnimated;
    bool hasHurried;

    [NotASetting] public Mesh? Mesh { get; set { field = value; Rejoin(); } }

    /// <summary>Its material; the usual lit one if none is given.</summary>
    public Material? Material { get; set { field = value; Rejoin(); } }

    /// <summary>Colors all of it; its opacity lets it fade, and parts above 1 brighten it.</summary>
    public Color Tint { get; set { field = value; Paint(); } } = Color.White;

    /// <summary>How much it shines by itself, untouched by light and shade.</summary>
    public float Glow { get; set { field = value; Paint(); } }

    /// <summary>How much it gleams, as metal, jade and lacquer do.</summary>
    public float Shine { get; set { field = value; Paint(); } }

    public bool Outline { get; set { field = value; Rejoin(); } } = true;

    public bool CastsShadow { get; set { field = value; Rejoin(); } } = true;

    /// <summary>When drawing sparingly, it is drawn as coarsely as if it were so many times smaller: for one of a crowd.</summary>
    public float Coarseness { get; set; } = 1;

    /// <summary>The color at its top and its glow as they are drawn, with tint and skin.</summary>
    public (Color Color, float Glow) Shown => (Look.High, Look.Finish.X);

    public MeshDrawer() => Paint();

    internal bool IsFading => Look.Low.A < 0.999f || Look.High.A < 0.999f;

    /// <summary>Whether it belongs to a figure, or to something else that clips move.</summary>
    internal bool IsAnimated => isAnimated ??= Node.GetAbove<Animator>() is not null;

    /// <summary>Whether its shadow has to be drawn anew in every frame.</summary>
    internal bool IsRestless => hasHurried || IsAnimated;

    /// <summary>Notes where it is; it is restless from now on if that is far from where it was the last time.</summary>
    internal void NotePlace(Vector3 place, float far)
    {
        hasHurried |= notedPlace is { } before && Vector3.Distance(before, place) > far;
        notedPlace = place;
    }

    protected internal override void OnEnable()
    {
        notedPlace = null;
        isAnimated = null;
        hasHurried = false;
        World.Get<Drawing>().Add(this);
    }

    protected internal override void OnDisable() => World.Get<Drawing>().Remove(this);

    internal void Paint(Color low, Color high)
    {
        this.low = low;
        this.high = high;
        Paint();
    }

    /// <summary>What a skin lays over it for a while; its own colors and material stay as they are.</summary>
    internal Coat Coat
    {
        get;
        set
        {
            bool otherMaterial = field.Material != value.Material;
            field = value;
            Paint();
            if (otherMaterial) Rejoin();
        }
    } = Coat.None;

    void Paint() => Look = new() { Low = Coat.Over(low * Tint), High = Coat.Over(high * Tint), Finish = Coat.Over(Glow, Shine) };

    void Rejoin()
    {
        if (Batch is null && !IsWorking) return;
        World.Get<Drawing>().Remove(this);
        World.Get<Drawing>().Add(this);
    }
}
