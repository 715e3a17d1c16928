namespace Game;

/// <summary>What keeps a city full of figures quick to draw.</summary>
public static class TownFigures
{
    /// <summary>How far from a figure's feet it, its shadow or its name may still be in view.</summary>
    public const float SightRadius = 4;

    const float CrowdCoarseness = 3;

    /// <summary>
    /// Has those ready who will come soon, by the paths of their models. To read and shape one for the first time can take a whole frame.
    /// </summary>
    public static void Expect(params IEnumerable<string> models)
    {
        string[] expected = [.. models];
        Task.Run(() => { foreach (string model in expected) Resources.Load<Template>(model)?.Prepare(); });
    }

    /// <summary>For those at whom nobody looks closely; it only counts on machines that have to spare.</summary>
    public static void DrawCoarsely(Node figure)
    {
        foreach (var part in figure.AllBelow<MeshDrawer>()) part.Coarseness = CrowdCoarseness;
    }

    /// <summary>
    /// Switches a figure off while its owner is out of view, where its hundred parts would be moved and sorted out in vain.
    /// </summary>
    public static void RestOutOfSight(Node owner, Node figure)
    {
        owner.Add<SightWatcher>(static watcher => watcher.Radius = SightRadius).Changed.Add(isSeen => figure.Active = isSeen);
        figure.Active = false;
    }
}
