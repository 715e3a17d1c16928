using System.Numerics;
using Engine;
using OrvPlugin.Common;

namespace MoxUtility;

/// <summary>Keeps nodes of the same templates for reuse. A scene has several, each with a name.</summary>
public sealed class Pool : Component
{
    static readonly Dictionary<string, Pool> allPool = [];
    readonly Dictionary<Template, PoolObjList> prefabToList = [];
    readonly Dictionary<Node, PoolObjList> insToList = [];

    /// <summary>The name by which <see cref="GetPool"/> finds it.</summary>
    public string PoolName { get; set; } = "";

    /// <summary>Whether nodes are below the pool while they are in use.</summary>
    public bool AsParentWhenSpawn { get; set; } = true;

    /// <summary>Whether they are below the pool while they wait.</summary>
    public bool AsParentAfterDespawn { get; set; } = true;

    public static Pool GetPool(string name) =>
        allPool.TryGetValue(name, out var pool) ? pool : throw new KeyNotFoundException($"There is no pool named \"{name}\"");

    /// <summary>A node made of the template, or one that was given back.</summary>
    public Node Spawn(Template template, Vector3 position = default, Quaternion? rotation = null)
    {
        var list = prefabToList.Opt(template);
        var ins = list.Spawn(template, position, rotation ?? Quaternion.Identity);
        insToList[ins] = list;
        if (AsParentWhenSpawn) ins.SetParent(Node, true);
        ins.Active = true;
        return ins;
    }

    /// <summary>Gives a node back. One that isn't from this pool is destroyed.</summary>
    public void Despawn(Node ins)
    {
        if (ins == null) throw new ArgumentException("ins回收实例不能为空");
        if (!insToList.Remove(ins, out var list))
        {
            ins.LogError("没有找到回收实例对应的列表,将会直接销毁该物体");
            ins.Destroy();
            return;
        }
        list.Despawn(ins);
        ins.Active = false;
        if (AsParentAfterDespawn) ins.SetParent(Node, true);
    }

    /// <summary>Forgets all nodes, and destroys them if wanted.</summary>
    public void Clean(bool destroy)
    {
        foreach (var list in prefabToList.Values) list.Clean(destroy);
        prefabToList.Clear();
        insToList.Clear();
    }

    /// <summary>Whether a node of this template is in use and seen.</summary>
    public bool ContainActiveIns(Template template) => prefabToList.Get(template)?.ContainActiveIns() ?? false;

    public int CountInUse(Template template) => prefabToList.Get(template)?.InUse ?? 0;

    protected override void OnCreate() => allPool.Add(PoolName, this);

    protected override void OnDestroy()
    {
        if (ReferenceEquals(allPool.Get(PoolName), this)) allPool.Remove(PoolName);
    }
}
