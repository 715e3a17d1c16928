namespace Engine;

/// <summary>
/// One built sample of each template that somebody looks into; none is ever switched on. They go with the scene: an hour of battles looks
/// into hundreds, and each keeps the shapes of its parts.
/// </summary>
sealed class TemplateSamples : WorldService
{
    readonly Dictionary<Template, Node> samples = [];
    Node? shelf;

    public Node Of(Template template)
    {
        if (shelf == null) shelf = new Node("Samples", World.Scene, false);
        if (!samples.TryGetValue(template, out var sample) || sample == null) samples[template] = sample = template.Build(shelf);
        return sample;
    }

    protected internal override void Begin() => World.SceneEnding.Add(() =>
    {
        samples.Clear();
        shelf = null;
    });
}
