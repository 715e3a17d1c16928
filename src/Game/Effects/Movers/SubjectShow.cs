using System.Numerics;

namespace GameClient;

/// <summary>Nodes that slide together from one place to another.</summary>
[TemplateRecord]
public sealed class SubLayer
{
    public Node[] Obj = [];

    /// <summary>Seconds before they begin, and seconds for the way.</summary>
    public float Interval, Time;

    public Vector3 StartPos, EndPos;
}

/// <summary>Slides groups of nodes past, each after a wait of its own; they are seen only on their way.</summary>
public sealed class SubjectShow : Component
{
    public List<SubLayer> layers = [];

    /// <summary>Whether they slide back once they have arrived.</summary>
    public bool NeedRev;

    readonly HashSet<SubLayer> playingLayers = [];

    public void ForwardPlay() => layers.ForEach(layer => Run(Play(layer, backward: false)));

    public void ReversePlay() => layers.ForEach(layer => Run(Play(layer, backward: true)));

    protected override void OnEnable()
    {
        playingLayers.Clear();
        ForwardPlay();
    }

    IEnumerator<Wait> Play(SubLayer layer, bool backward)
    {
        yield return Wait.Seconds(layer.Interval);
        if (!playingLayers.Add(layer)) yield break;
        layer.Obj.SetActive(true);
        if (!backward) yield return Wait.For(Run(Slide(layer, layer.StartPos, layer.EndPos)));
        if (backward || NeedRev) yield return Wait.For(Run(Slide(layer, layer.EndPos, layer.StartPos)));
        layer.Obj.SetActive(false);
        playingLayers.Remove(layer);
    }

    IEnumerator<Wait> Slide(SubLayer layer, Vector3 from, Vector3 to)
    {
        for (float gone = 0; gone < layer.Time; gone += Time.Delta)
        {
            foreach (var node in layer.Obj) node.Position = Vector3.Lerp(from, to, gone / layer.Time);
            yield return Wait.Frame;
        }
        foreach (var node in layer.Obj) node.Position = to;
    }
}
