using System.Numerics;
using Engine;

namespace MoxUtility;

/// <summary>The nodes that a pool made of one template.</summary>
public sealed class PoolObjList
{
    readonly List<Node> spawned = [];
    readonly Queue<Node> despawned = [];

    public int InUse => spawned.Count;

    /// <summary>The node that has waited for longest, or a new one.</summary>
    public Node Spawn(Template template, Vector3 position, Quaternion rotation)
    {
        // It takes its place before it begins to work: trails and sounds start there.
        var ins = Waiting(template);
        if (ins == null) ins = template.Build(setup: made => Place(made, position, rotation));
        else Place(ins, position, rotation);
        spawned.Add(ins);
        return ins;
    }

    public void Despawn(Node ins)
    {
        spawned.Remove(ins);
        despawned.Enqueue(ins);
    }

    public void Clean(bool destroy)
    {
        if (destroy)
        {
            foreach (var ins in spawned) ins.Destroy();
            foreach (var ins in despawned) ins.Destroy();
        }
        spawned.Clear();
        despawned.Clear();
    }

    public bool ContainActiveIns()
    {
        foreach (var ins in spawned) if (ins != null && ins.IsActive) return true;
        return false;
    }

    static void Place(Node ins, Vector3 position, Quaternion rotation)
    {
        ins.WorldPosition = position;
        ins.WorldRotation = rotation;
    }

    Node? Waiting(Template template)
    {
        while (despawned.TryDequeue(out var ins))
        {
            if (ins != null) return ins;
            Log.Error($"生成物体:{template.Name}时出错，回收池中的一个实例为空，你是否手动的销毁了该物体");
        }
        return null;
    }
}
