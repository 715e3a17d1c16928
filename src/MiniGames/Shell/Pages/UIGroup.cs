namespace OrvUI;

/// <summary>The layouts that one call has shown, from back to front: as a rule a backdrop and a page.</summary>
public sealed class UIGroup
{
    readonly UIPool pool;

    internal UIGroup(UIPool pool, IEnumerable<Template> templates)
    {
        this.pool = pool;
        Holder = new("Group", pool.Node);
        Holder.Add<UiRect>().Fill();
        Items = [.. templates.Select(template => pool.Spawn(template, Holder))];
    }

    public Node Holder { get; }

    public IReadOnlyList<Node> Items { get; }

    /// <summary>The class that the foremost layout names first.</summary>
    public UIBehaviour? Page => Items[^1].Get<UIBehaviour>();

    internal void Tell(Action<IUIStackBehaviour> news)
    {
        foreach (var item in Items)
            foreach (var part in item.Components.OfType<IUIStackBehaviour>().ToArray())
                if (!item.IsDestroyed) news(part);
    }

    internal void Leave(bool destroy)
    {
        Tell(static part => part.OnUIClose());
        foreach (var item in Items) pool.Despawn(item, destroy);
        Holder.Destroy();
    }
}
