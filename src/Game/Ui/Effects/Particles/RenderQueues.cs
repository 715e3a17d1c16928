namespace GameUI;

/// <summary>
/// Puts all particles, trails and lines below it into one queue while it works: of the effects in a layer, those of higher queues are
/// drawn later. However many want a material in a queue, they share one copy.
/// </summary>
public sealed class CommonRenderQ : Component
{
    sealed class RenderInfo(Material mat)
    {
        public readonly Material mat = mat;
        public int count;
    }

    const float Settling = 0.01f; // for effects that are only being loaded

    static readonly Dictionary<string, Dictionary<int, RenderInfo>> matDictionary = [];

    readonly List<Material> mats = [];

    public int renderQ;

    /// <summary>The shared material of a name in a queue, made from this one if there is none yet.</summary>
    public static Material CheckMat(string mName, Material mat, int renQ)
    {
        if (!matDictionary.TryGetValue(mName, out var byQueue)) matDictionary[mName] = byQueue = [];
        if (!byQueue.TryGetValue(renQ, out var shared))
        {
            byQueue[renQ] = shared = new(mat.Copy());
            shared.mat.Name = mName;
            shared.mat.Queue = renQ;
        }
        shared.count++;
        return shared.mat;
    }

    /// <summary>Gives back one use of a shared material.</summary>
    public static void RemoveMat(Material mat)
    {
        if (!matDictionary.TryGetValue(mat.Name, out var byQueue))
        {
            Log.Error($"Could not found Material:{mat.Name}");
            return;
        }
        foreach (var (queue, shared) in byQueue)
            if (shared.mat == mat && --shared.count <= 0) byQueue.Remove(queue);
    }

    public void SetMats()
    {
        if (mats.Count > 0 || !IsWorking) return;
        foreach (var shape in Node.AllBelow<LiveShape>(withInactive: false))
        {
            if (shape.Material is not { } own) continue;
            shape.Material = CheckMat(own.Name, own, renderQ);
            mats.Add(shape.Material);
        }
    }

    protected override void OnEnable() => AfterReal(Settling, SetMats);

    protected override void OnDisable()
    {
        foreach (var mat in mats) RemoveMat(mat);
        mats.Clear();
    }
}

/// <summary>Puts materials into a queue when it starts, for all who use them.</summary>
public sealed class RenderQueueSet : Component
{
    public List<Material> materials = [];
    public int renderQueue = 3000;

    protected override void OnStart()
    {
        foreach (var material in materials) material.Queue = renderQueue;
    }
}

static class OwnQueue
{
    /// <summary>Gives it a material of its own in a queue.</summary>
    public static void SetQueue(this LiveShape shape, int queue)
    {
        shape.Material = shape.Material?.Copy();
        shape.Material?.Queue = queue;
    }
}

/// <summary>Gives the part on its node another shader a second after its start; its picture and colors stay.</summary>
public sealed class ChangeTextMeshShader : Component
{
    /// <summary>Its path below content/shaders.</summary>
    public string customTextShader = "plain";

    protected override void OnStart() => After(1, () =>
    {
        if (Get<MeshDrawer>() is { } drawer) drawer.Material = (drawer.Material ?? Material.Lit).Copy(customTextShader);
    });
}

/// <summary>Switches lights by their numbers, from 0; nothing happens for a number that none has.</summary>
public sealed class CommonLightController : Component
{
    public List<Node> lights = [];

    public void ShowLight(int index) => lights.ElementAtOrDefault(index)?.Active = true;

    public void DisShowLight(int index) => lights.ElementAtOrDefault(index)?.Active = false;
}
