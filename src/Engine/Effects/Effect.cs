using System.Numerics;

namespace Engine;

/// <summary>What becomes of an effect that is over.</summary>
public enum EffectEnd { Stay, SwitchOff, Destroy }

/// <summary>
/// The top of an effect: plays all particles, trails, beams and flashes below it as one. It begins whenever it is switched on.
/// </summary>
public sealed class Effect : Component
{
    const float LookEvery = 0.1f; // an end seen a little late harms nobody, and battles show hundreds

    readonly List<IPlayable> parts = [];
    bool over;
    float nextLook;

    public EffectEnd WhenOver;

    /// <summary>Sent when nothing of it is left.</summary>
    public Signal Over { get; } = new();

    /// <summary>Whether there is or will be something of it to see.</summary>
    public bool IsAlive
    {
        get
        {
            foreach (var part in parts) if (part is Component { IsWorking: true } && part.IsAlive) return true;
            return false;
        }
    }

    /// <summary>
    /// Shows the effect of a content file at a place, turned by some degrees about the upright axis, and takes it away when it is over.
    /// Null when there is no such file.
    /// </summary>
    public static Effect? Show(string path, Vector3 at, float turn = 0, Node? parent = null)
    {
        var node = Template.Build(path, parent, made =>
        {
            made.Position += at;
            made.Rotation = Turn.FromAngles(new(0, turn, 0)) * made.Rotation;
        });
        if (node is null) return null;
        var effect = node.GetOrAdd<Effect>();
        effect.WhenOver = EffectEnd.Destroy;
        return effect;
    }

    /// <summary>Clears it and plays it from the start.</summary>
    public void Replay()
    {
        over = false;
        foreach (var part in parts)
        {
            part.Clear();
            part.Play();
        }
    }

    /// <summary>Makes nothing new; what is there lives out its time, and then it is over.</summary>
    public void Stop() { foreach (var part in parts) part.Stop(); }

    /// <summary>Takes away all that there is.</summary>
    public void Clear() { foreach (var part in parts) { part.Stop(); part.Clear(); } }

    protected internal override void OnEnable()
    {
        over = false;
        parts.Clear();
        Collect(Node, parts);
    }

    protected internal override void OnLateFrame()
    {
        if (over) return;
        nextLook -= Time.Delta;
        if (nextLook > 0) return;
        nextLook = LookEvery;
        if (IsAlive) return;
        over = true;
        Over.Send();
        if (WhenOver == EffectEnd.SwitchOff) Node.Active = false;
        else if (WhenOver == EffectEnd.Destroy) Node.Destroy();
    }

    static void Collect(Node node, List<IPlayable> into)
    {
        for (int i = 0; i < node.Components.Count; i++) if (node.Components[i] is IPlayable part) into.Add(part);
        for (int i = 0; i < node.Children.Count; i++) Collect(node.Children[i], into);
    }
}
