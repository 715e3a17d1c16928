using OrvPlugin.Update;

namespace GameUI;

/// <summary>A layer of the interface. It loads the parts of its screens and keeps one of each.</summary>
public abstract class UIModule : Component
{
    readonly Dictionary<UIType, BaseUI> screens = [];
    readonly Dictionary<string, BaseItem> items = [];
    readonly HashSet<string> loading = [];

    /// <summary>The screens that are loaded.</summary>
    public IReadOnlyDictionary<UIType, BaseUI> BaseUIList => screens;

    /// <summary>The parts that are loaded, by their paths.</summary>
    public IReadOnlyDictionary<string, BaseItem> BaseItemList => items;

    public virtual void InitUI()
    {
        screens.Clear();
        foreach (var item in items.Values.ToArray()) if (item != null) item.Node.Destroy();
        items.Clear();
    }

    /// <summary>Destroys its screens, but for parts that must stay.</summary>
    public virtual void ClearUI()
    {
        screens.Clear();
        ClearItem([.. items.Keys]);
    }

    public virtual void ResetData() { }

    /// <summary>Shows a screen. The callback gets it once it is there and before its own SetData.</summary>
    public virtual void ShowUI<T>(BaseUIInfo info, Action<T>? onDone = null) where T : BaseUI
    {
        var screen = GetBaseUI<T>(info.Type);
        var parts = new BaseItem?[info.ItemNames.Count];
        int awaited = parts.Length;
        for (int i = 0; i < parts.Length; i++)
        {
            int place = i;
            CheckItem(info.ItemNames[i], info.IsAsync, item =>
            {
                parts[place] = item;
                if (item == null) Log.Error($"Show Item is Null! {info.ItemNames[place]}");
                else if (screen == null && item.Get<T>() is { } found)
                {
                    screen = found;
                    screen.Info = info;
                    screens[info.Type] = screen;
                }
                if (--awaited > 0) return;
                if (screen == null)
                    Log.Error($"[UI] No part of {info.Type} is a {typeof(T).Name}, as {info.ItemNames[^1]}.tree has to say at its top");
                else screen.OnShow([.. parts.OfType<BaseItem>()], onDone);
            });
        }
    }

    /// <summary>Destroys a screen.</summary>
    public virtual void ClearUI(BaseUIInfo info)
    {
        if (screens.Remove(info.Type)) ClearItem(info.ItemNames);
    }

    public abstract void CloseUI();

    public virtual void ShowItem(IReadOnlyList<string> paths) => ForEach(paths, "Show", static item => item.ShowItem());
    public virtual void PauseItem(IReadOnlyList<string> paths) => ForEach(paths, "Pause", static item => item.PauseItem());
    public virtual void ResumeItem(IReadOnlyList<string> paths) => ForEach(paths, "Resume", static item => item.ResumItem());
    public virtual void HideItem(IReadOnlyList<string> paths) => ForEach(paths, "Hide", static item => item.HideItem());

    public virtual void ClearItem(IReadOnlyList<string> paths)
    {
        foreach (string path in paths)
        {
            if (!items.TryGetValue(path, out var item)) continue;
            if (item == null || item.CanDestroy) items.Remove(path); // a part that must stay would be lost without its entry
            if (item != null) item.RemoveItem();
        }
    }

    /// <summary>The loaded screen of a type, or null.</summary>
    public BaseUI? GetBaseUI(UIType type) => GetBaseUI<BaseUI>(type);

    public T? GetBaseUI<T>(UIType type) where T : BaseUI =>
        screens.GetValueOrDefault(type) is T { IsDestroyed: false } screen ? screen : null;

    /// <summary>The loaded part at a path, or null.</summary>
    public BaseItem? GetBaseItem(string path) => items.GetValueOrDefault(path) is { IsDestroyed: false } item ? item : null;

    /// <summary>Hands over the part at a path, loading it first if necessary; null when there is none.</summary>
    private protected void CheckItem(string path, bool isAsync, Action<BaseItem?> onDone)
    {
        if (GetBaseItem(path) is { } loaded) onDone(loaded);
        else if (!isAsync) onDone(Make(path, GameResources.Load(path)));
        else if (loading.Add(path))
            GameResources.LoadAsync<Template>(path, template =>
            {
                loading.Remove(path);
                if (this != null) onDone(GetBaseItem(path) ?? Make(path, template));
            });
    }

    BaseItem? Make(string path, Template? template)
    {
        if (template is null) return null;
        var node = template.Build(Node, top =>
        {
            top.Name = path[(path.LastIndexOf('/') + 1)..];
            top.Rect?.Fill(); // the top of a part covers the layer; what it shows stands inside
            top.GetOrAdd<BaseItem>();
        });
        return items[path] = node.Get<BaseItem>()!;
    }

    void ForEach(IReadOnlyList<string> paths, string what, Action<BaseItem> action)
    {
        foreach (string path in paths)
            CheckItem(path, false, item =>
            {
                if (item == null) Log.Error($"{what} Item is Null! {path}");
                else action(item);
            });
    }
}
