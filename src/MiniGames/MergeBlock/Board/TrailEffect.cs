namespace MergeBlock;

/// <summary>The sparks that a held block leaves. Places are those on the board's layer of effects.</summary>
public sealed class TrailEffect : Component
{
    public List<Particles> Items = [];

    int randomIndex;

    /// <summary>A block was taken hold of.</summary>
    public void ShowParticle(Vector3 pos)
    {
        Node.Position = pos;
        foreach (var item in Items) item.Emit(3);
    }

    /// <summary>Comes twenty times a second while it is held.</summary>
    public void ShowParticleRandom(Vector3 pos)
    {
        Node.Position = pos;
        Items[randomIndex = (randomIndex + 1) % Items.Count].Emit(1);
    }

    public void Stop() => randomIndex = 0;
}
