using System.Numerics;

namespace Engine;

/// <summary>How a camera is shaken: a number of swings, each in another direction and weaker than the one before.</summary>
public record struct ShakeForm()
{
    public int Shakes = 2;

    /// <summary>How much of the distance goes along each axis of the camera, and how many degrees it turns about each.</summary>
    public Vector3 Amount = Vector3.One, Rotation = Vector3.One;

    /// <summary>How far the first swing goes, in units of the world.</summary>
    public float Distance = 0.1f;

    /// <summary>How fast it swings: a whole swing takes 2 pi / speed seconds.</summary>
    public float Speed = 50;

    /// <summary>How much weaker each swing is than the last, from 0 to 1.</summary>
    public float Decay = 0.2f;

    /// <summary>How much the interface shakes along; 0 for not at all.</summary>
    public float UiFactor;

    /// <summary>Whether it slows and stops with the game.</summary>
    public bool GameTime = true;
}

/// <summary>
/// Shakes the camera on its node, or else the main one. Several shakes add up, and whoever moves the camera needn't know.
/// </summary>
public sealed class CameraShake : Component
{
    ShakeForm form = new();

    public int Shakes { get => form.Shakes; set => form.Shakes = value; }
    public Vector3 Amount { get => form.Amount; set => form.Amount = value; }
    public Vector3 Rotation { get => form.Rotation; set => form.Rotation = value; }
    public float Distance { get => form.Distance; set => form.Distance = value; }
    public float Speed { get => form.Speed; set => form.Speed = value; }
    public float Decay { get => form.Decay; set => form.Decay = value; }
    public float UiFactor { get => form.UiFactor; set => form.UiFactor = value; }
    public bool GameTime { get => form.GameTime; set => form.GameTime = value; }

    /// <summary>Whether it shakes by itself when it is switched on, and after how many seconds.</summary>
    public bool Auto;
    public float Delay;

    /// <summary>Shakes with its own settings.</summary>
    public void Shake() => Shake(World, form, null, Get<Camera>());

    /// <summary>Shakes a camera, the main one if none is given; the callback comes when it is still again.</summary>
    public static void Shake(World world, in ShakeForm form, Action? done = null, Camera? camera = null) =>
        world.Get<CameraShaking>().Begin(form, camera ?? world.Get<Drawing>().MainCamera, done);

    /// <summary>Has every such component that works now shake with its own settings.</summary>
    public static void ShakeAll(World world)
    {
        var all = world.Get<CameraShaking>().Components;
        for (int i = 0; i < all.Count; i++) all[i].Shake();
    }

    protected internal override void OnEnable()
    {
        World.Get<CameraShaking>().Components.Add(this);
        if (!Auto) return;
        if (Delay > 0) After(Delay, Shake); else Shake();
    }

    protected internal override void OnDisable() => World.Get<CameraShaking>().Components.Remove(this);
}

/// <summary>Moves the cameras aside after everybody else has placed them, and back before anybody looks.</summary>
sealed class CameraShaking : WorldService
{
    struct Running
    {
        public ShakeForm Form;
        public Camera? Camera;
        public Action? Done;
        public float Angle;
        public int Swing;
        public Vector3 Way, Turn;
    }

    const float UiUnitsPerWorldUnit = 100;
    readonly List<Running> running = [];
    readonly List<(Node Node, Vector3 Position, Quaternion Rotation, Vector3 Aside)> moved = [];
    Dice dice = new(77);

    public readonly List<CameraShake> Components = [];

    public override int Order => 1000;

    public void Begin(in ShakeForm form, Camera? camera, Action? done)
    {
        if (form.Shakes > 0 && form.Speed > 0) running.Add(new() { Form = form, Camera = camera, Done = done, Swing = -1 });
        else done?.Invoke();
    }

    protected internal override void BeforeFrame()
    {
        for (int i = moved.Count - 1; i >= 0; i--)
        {
            var (node, position, rotation, aside) = moved[i];
            if (!node.IsDestroyed && node.Position == aside) // or it was just placed elsewhere
            {
                node.Position = position;
                node.Rotation = rotation;
            }
        }
        moved.Clear();
    }

    protected internal override void LateFrame()
    {
        var ui = Vector2.Zero;
        bool shakesUi = false;
        for (int i = 0; i < running.Count; i++)
        {
            var shake = running[i];
            shake.Angle += (shake.Form.GameTime ? World.Time.Delta : World.Time.RealDelta) * shake.Form.Speed;
            int swing = (int)(shake.Angle / MathF.Tau);
            if (swing >= shake.Form.Shakes)
            {
                running.RemoveAt(i--);
                shakesUi |= shake.Form.UiFactor != 0;
                try { shake.Done?.Invoke(); }
                catch (Exception fault) { Log.Exception("[CameraShake] What follows a shake failed", fault); }
                continue;
            }
            if (swing != shake.Swing)
            {
                shake.Swing = swing;
                shake.Way = dice.Direction();
                shake.Turn = dice.Direction();
            }
            running[i] = shake;
            float strength = MathF.Sin(shake.Angle) * MathF.Pow(1 - Math.Clamp(shake.Form.Decay, 0, 1), swing);
            var aside = shake.Way * shake.Form.Amount * (shake.Form.Distance * strength);
            if (shake.Camera is { IsDestroyed: false } camera) Move(camera.Node, aside, shake.Turn * shake.Form.Rotation * strength);
            if (shake.Form.UiFactor == 0) continue;
            shakesUi = true;
            if (shake.Form.GameTime && World.Time.Scale == 0) continue; // a window over a paused game would stand askew
            ui += new Vector2(aside.X, aside.Y) * (shake.Form.UiFactor * UiUnitsPerWorldUnit);
        }
        if (shakesUi) foreach (var canvas in World.Get<UiSystem>().Canvases) canvas.Offset = ui;
    }

    void Move(Node node, Vector3 aside, Vector3 degrees)
    {
        var position = node.Position;
        var rotation = node.Rotation;
        node.WorldPosition += Vector3.Transform(aside, node.WorldRotation);
        node.Rotation *= Turn.FromAngles(degrees);
        moved.Add((node, position, rotation, node.Position));
    }
}
