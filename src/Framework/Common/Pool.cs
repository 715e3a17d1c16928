using System.Numerics;
using Engine;

namespace MoxUtility;

/// <summary>Keeps nodes of the same templates for reuse. A scene has several, each with a name.</summary>
public sealed class Pool : Component
{
    /// <summary>The name by which <see cref="GetPool"/> finds it.</summary>
    public string PoolName { get; set; } = "";

    public static Pool GetPool(string name) => throw new NotImplementedException();

    /// <summary>A node made of the template, or one that was given back.</summary>
    public Node Spawn(Template template, Vector3 position = default, Quaternion? rotation = null) => throw new NotImplementedException();

    /// <summary>Gives a node back.</summary>
    public void Despawn(Node ins) => throw new NotImplementedException();

    /// <summary>Forgets all nodes, and destroys them if wanted.</summary>
    public void Clean(bool destroy) => throw new NotImplementedException();

    public bool ContainActiveIns(Template template) => throw new NotImplementedException();
}
