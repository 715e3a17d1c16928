using System.Numerics;
using Engine;

namespace OrvPlugin.UI;

/// <summary>
/// A figure's picture, filmed from its model. Where it is shown square it is the face, where there is more room upwards
/// half of the figure; it keeps its proportions in any rectangle.
/// </summary>
public sealed class Portrait : TextureImage
{
    const double Patience = 0.4; // seconds: a silhouette that is replaced sooner would only flash

    static readonly Dictionary<(string Model, bool IsWeapon), Portrait> made = [];
    static Task lastRehearsal = Task.CompletedTask;

    readonly bool isWeapon;
    Task? rehearsal;
    double missedSince, lastMissed;

    static Portrait() => Resources.Refreshed += made.Clear;

    Portrait(string model, bool isWeapon)
    {
        Model = model;
        this.isWeapon = isWeapon;
    }

    /// <summary>The path of the model.</summary>
    public string Model { get; }

    /// <summary>The size of a hero's card.</summary>
    public override Vector2 Size => new(102, 130);

    public override Image? Meanwhile => isWeapon || lastMissed - missedSince < Patience ? null : Load("ui/silhouette");

    /// <summary>The portrait of the model at a path such as "models/hero/HongLing".</summary>
    public static Portrait Of(string model) => Find(model, isWeapon: false);

    /// <summary>What that figure holds in its hand, alone.</summary>
    public static Portrait OfWeapon(string model) => Find(model, isWeapon: true);

    /// <summary>Whether the model can be built in no time; asking has it prepared.</summary>
    internal bool IsRehearsed
    {
        get
        {
            Prepare();
            return rehearsal!.IsCompleted;
        }
    }

    /// <summary>
    /// For a model that is soon to be shown. Reading it and shaping its parts takes longer than a frame has to spare,
    /// so it is built once on another thread, in a world of its own; the parts' shapes stay known.
    /// </summary>
    public void Prepare() => rehearsal ??= lastRehearsal = Background.RunAfter(lastRehearsal, Rehearse);

    void Rehearse()
    {
        using var world = new World();
        Template.Build(Model);
    }

    static Portrait Find(string model, bool isWeapon)
    {
        if (!made.TryGetValue((model, isWeapon), out var portrait)) made[(model, isWeapon)] = portrait = new(model, isWeapon);
        return portrait;
    }

    protected override (PictureTarget Film, Bounds Part)? Look(Vector2 size)
    {
        var view = isWeapon ? PortraitView.Weapon : size.X > size.Y * 0.9f ? PortraitView.Face : PortraitView.Half;
        if (World.Current.Get<PortraitGallery>().Find(this, view, size) is { } found) return (found.Film!, found.Cut(size));
        double now = World.Current.Time.RealNow;
        if (now - lastMissed > Patience) missedSince = now; // it was seen, or not wanted, in between
        lastMissed = now;
        return null;
    }
}

/// <summary>How much of a figure is seen.</summary>
public enum PortraitView { Face, Half, Weapon }
