using System.Numerics;

namespace Engine;

/// <summary>Copies of a solid part, one for each particle; they are kept for the next time.</summary>
sealed class ParticlePieces(MeshDrawer model)
{
    readonly List<MeshDrawer> copies = [];
    int shown;

    public void Place(int number, Vector3 place, Quaternion turn, float size, Color tint)
    {
        if (number == 0 && copies.Count > 0 && copies[0].IsDestroyed) // they went with the scene
        {
            copies.Clear();
            shown = 0;
        }
        if (number == copies.Count)
        {
            var node = model.Node.Copy(model.Node.World.Scene, false);
            copies.Add((MeshDrawer)node.Components.First(c => c.GetType() == model.GetType()));
        }
        var copy = copies[number];
        copy.Node.WorldPosition = place;
        copy.Node.WorldRotation = turn;
        copy.Node.Scale = new(size);
        if (copy.Tint != tint) copy.Tint = tint;
    }

    /// <summary>Switches on the first of them and all others off.</summary>
    public void Show(int count)
    {
        for (; shown < count; shown++) copies[shown].Node.Active = true;
        while (shown > count) if (copies[--shown].Node is { IsDestroyed: false } node) node.Active = false;
    }

    public void Destroy()
    {
        foreach (var copy in copies) if (!copy.IsDestroyed) copy.Node.Destroy();
        copies.Clear();
        shown = 0;
    }
}
