namespace Engine;

/// <summary>One built sample of each template that somebody looks into; none is ever switched on.</summary>
sealed class TemplateSamples : WorldService
{
    readonly Dictionary<Template, Node> samples = [];
    Node? shelf;

    public Node Of(Template template)
    {
        if (shelf == null) shelf = new Node("Samples", World.Kept, false);
        if (!samples.TryGetValue(template, out var sample) || sample == null) samples[template] = sample = template.Build(shelf);
        return sample;
    }
}
