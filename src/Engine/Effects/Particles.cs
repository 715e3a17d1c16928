using System.Numerics;

namespace Engine;

/// <summary>Where particles are born. Balls, rings and points send them outward, the others along their node's upper side.</summary>
public enum BirthPlace { Point, Sphere, Cone, Ring, Box, Line }

/// <summary>Which way particles face: the camera, the camera while stretched along their flight, or up like a mark on the ground.</summary>
public enum Facing { Camera, Flight, Ground }

/// <summary>
/// Many small things that are born, fly and fade: <c>Particles shape=cone rate=30 life=1,2 speed=3 size="0,0.1 0.5,0.4 1,0" color=#ffb050
/// additive</c>.
/// Two numbers are a range from which each particle takes its own. Endless ones rest while no camera sees them, and catch up when one does.
/// </summary>
public sealed partial class Particles : SpriteShape, IPlayable
{
    /// <summary>Particles a second, and sudden ones: the moment and the number of each burst.</summary>
    public float Rate;
    public Vector2[] Bursts = [];

    /// <summary>Seconds before it begins, and seconds for which it makes particles; 0 is for ever.</summary>
    public float Delay, Duration;

    /// <summary>Whether it begins again after its duration.</summary>
    public bool Repeat;

    /// <summary>Whether it looks from the start as if it had been there for long.</summary>
    public bool Warm;

    /// <summary>Whether it goes on while the game is slowed or stopped.</summary>
    public bool RealTime;

    /// <summary>Whether particles move along with the node once they are born.</summary>
    public bool Local;

    /// <summary>The most particles at a time.</summary>
    public int Most = 400;

    /// <summary>Above 0 it plays the very same way each time.</summary>
    public int Seed;

    public BirthPlace Shape;

    /// <summary>The radii of a ball, ring or cone's mouth, half the sizes of a box or line.</summary>
    public Vector3 Extent;

    /// <summary>How many places round a ring are taken in turn; 0 leaves the place to chance.</summary>
    public int Places;

    /// <summary>How far a cone opens, in degrees from its middle.</summary>
    public float Angle = 25;

    public Vector2 Life = Vector2.One, Speed;

    /// <summary>
    /// Above 0, particles grow no older than this part of their life until the source is stopped; a shield stays that way, and then fades.
    /// </summary>
    public float Sustain;

    /// <summary>
    /// Height over the life, in units of the world; each particle has its own share of it. Width is how wide they are beside that.
    /// </summary>
    public Curve Size = new(new CurveKey(0, 0.3f));
    public Vector2 Share = Vector2.One;
    public float Width = 1;

    public Ramp Color = Ramp.White;
    public Curve Opacity = new(new CurveKey(0, 1));

    public Facing Facing;

    /// <summary>How far they are drawn towards the camera, so that a body in their midst doesn't hide them.</summary>
    public float Nearer;

    /// <summary>How much longer flight makes them, in seconds of their way; only when they face along it.</summary>
    public float Stretch;

    /// <summary>How they are tilted at first, in degrees, and how many degrees they turn a second.</summary>
    public Vector2 Tilt, Spin;

    /// <summary>
    /// How fast they gain speed downward, lose their speed, are blown about, and circle round the node's upright axis (degrees a second).
    /// </summary>
    public float Gravity, Drag, Turbulence, Swirl;

    /// <summary>
    /// Columns and rows of a picture that holds frames, and how many are shown a second; with 0 they all pass once in a life.
    /// </summary>
    public Vector2 Sheet = Vector2.One;
    public float SheetRate;

    /// <summary>A solid part of which each particle is a copy, instead of a drawing.</summary>
    public MeshDrawer? Piece;

    /// <summary>
    /// Others that make some particles wherever one of these is born or ends. They should have no rate and bursts of their own.
    /// </summary>
    public Particles? AtBirth, AtEnd;
    public int AtBirthCount = 1, AtEndCount = 1;

    /// <summary>How many there are.</summary>
    public int Count { get { CatchUp(); return list.Count; } }

    /// <summary>How many of them haven't been hidden.</summary>
    public int ShownCount => Count - list.Share.AsSpan(0, list.Count).Count(0);

    /// <summary>Whether it makes particles now.</summary>
    [NotASetting] public bool IsEmitting { get; private set; }

    public bool IsAlive => IsEmitting || list.Count > 0;

    public void Play()
    {
        clock = -Delay;
        owed = 1; // the first one comes at once
        IsEmitting = true;
        held = false;
        lastPlace = Node.WorldPosition;
        if (Warm) unseen = Life.Y;
    }

    public void Stop()
    {
        CatchUp();
        IsEmitting = false;
    }

    public void Clear()
    {
        Wake();
        list.Count = 0;
        unseen = 0;
        pieces?.Show(0);
    }

    /// <summary>Clears it and plays it from the start.</summary>
    public void Replay()
    {
        Clear();
        born = 0;
        dice = new(Seed > 0 ? Seed : Random.Shared.Next());
        Play();
    }

    /// <summary>
    /// Shows it as it is some seconds after its start, and holds it there until it is played again. With a seed it can be run backwards
    /// this way.
    /// </summary>
    public void ShowAt(float seconds)
    {
        Replay();
        for (; seconds > 0; seconds -= CatchUpStep) Advance(MathF.Min(seconds, CatchUpStep));
        held = true;
    }

    /// <summary>Makes some particles at once, at a point of the world or else where they are usually born.</summary>
    public void Emit(int count, Vector3? at = null)
    {
        CatchUp();
        for (; count > 0; count--) Bear(0, at is { } point ? (Local ? Node.ToLocal(point) : point) : null);
    }

    /// <summary>Hides those for the rest of their lives whose X and Y in the world lie outside a rectangle; its edge is inside.</summary>
    public void HideOutside(Bounds room)
    {
        for (int i = 0; i < list.Count; i++)
        {
            var place = ToWorld(list.Place[i]).AsVector2();
            if (Vector2.Clamp(place, room.Min, room.Max) != place) list.Share[i] = 0;
        }
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Replay();
    }

    protected internal override void OnDisable()
    {
        Clear();
        IsEmitting = false;
        base.OnDisable();
    }

    protected internal override void OnDestroy() => pieces?.Destroy();
}
