/*
 * Hands out layout nodes and takes them back for reuse. Spawn prefers a node parked under the same
 * template and builds one only when none is left. Despawn either destroys the node or parks it,
 * inactive, below the pool's own node.
 */
namespace OrvUI;

/// <summary>Makes layouts, and keeps those that are given back for the next time.</summary>
public class UIPool : Component
{
    readonly Dictionary<Template, Queue<Node>> parked = [];
    /// <summary>
    /// Holds a node only from its Spawn to its Despawn, so a second Despawn, or one for a foreign
    /// node, does nothing.
    /// </summary>
    readonly Dictionary<Node, Template> spawned = [];

    /// <summary>A layout below a node, which it covers.</summary>
    public Node Spawn(Template template, Node parent)
    {
        // The setup runs only for a new build; a parked node gets just its parent and activity set
        // anew, and its parts hear OnUISpawned.
        var instance = TakeParked(template) ?? template.Build(parent, top =>
        {
            top.Name = template.Name;
            top.GetOrAdd<UiRect>().Fill();
        });
        spawned[instance] = template;
        instance.SetParent(parent);
        instance.Active = true;
        foreach (var part in instance.Components.OfType<IUIPoolBehaviour>().ToArray()) part.OnUISpawned();
        return instance;
    }

    public void Despawn(Node instance, bool destroy)
    {
        if (!spawned.Remove(instance, out var template) || instance.IsDestroyed) return;
        foreach (var part in instance.Components.OfType<IUIPoolBehaviour>().ToArray()) part.OnUIDespawn();
        if (destroy)
        {
            instance.Destroy();
            return;
        }
        instance.Active = false;
        instance.SetParent(Node);
        parked.Opt(template).Enqueue(instance);
    }

    Node? TakeParked(Template template)
    {
        while (parked.Opt(template).TryDequeue(out var instance))
        {
            if (!instance.IsDestroyed) return instance;
            Log.Error($"生成物体:{template.Name}时出错，回收池中的一个实例为空，你是否手动的销毁了该物体");
        }
        return null;
    }
}
