using System.Numerics;
using Engine;

namespace OrvPlugin.UI;

/// <summary>
/// A figure's picture, filmed from its model. Where it is shown square it is the face, where there is more room upwards
/// half of the figure; it keeps its proportions in any rectangle.
/// </summary>
public sealed class Portrait : TextureImage
{
    static readonly Dictionary<string, Portrait> made = [];
    static Task lastRehearsal = Task.CompletedTask;
    Task? rehearsal;

    Portrait(string model)
    {
        Model = model;
        Meanwhile = Load("ui/silhouette");
    }

    /// <summary>The path of the model.</summary>
    public string Model { get; }

    /// <summary>The size of a hero's card.</summary>
    public override Vector2 Size => new(102, 130);

    /// <summary>The portrait of the model at a path such as "models/hero/HongLing".</summary>
    public static Portrait Of(string model)
    {
        if (!made.TryGetValue(model, out var portrait)) made[model] = portrait = new(model);
        return portrait;
    }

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
    public void Prepare() => rehearsal ??= lastRehearsal = lastRehearsal.ContinueWith(_ => Rehearse(), TaskScheduler.Default);

    void Rehearse()
    {
        using var world = new World();
        Template.Build(Model);
    }

    protected override (PictureTarget Film, Bounds Part)? Look(Vector2 size) =>
        World.Current.Get<PortraitSheet>().Find(this, size.X > size.Y * 0.9f ? PortraitView.Face : PortraitView.Half) is { } cell
            ? (cell.Page, cell.Cut(size))
            : null;
}

/// <summary>How much of a figure is seen.</summary>
public enum PortraitView { Face, Half }
