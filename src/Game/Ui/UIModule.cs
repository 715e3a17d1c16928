namespace GameUI;

/// <summary>A layer of the interface. It loads the parts of its screens and keeps one of each.</summary>
public abstract class UIModule : Component
{
    public virtual void InitUI() => throw new NotImplementedException();

    /// <summary>Destroys its screens, but for parts that must stay.</summary>
    public virtual void ClearUI() => throw new NotImplementedException();

    public virtual void ResetData() { }

    /// <summary>Shows a screen. The callback gets it once it is there and before its own SetData.</summary>
    public virtual void ShowUI<T>(BaseUIInfo info, Action<T>? onDone = null) where T : BaseUI => throw new NotImplementedException();

    /// <summary>Destroys a screen.</summary>
    public virtual void ClearUI(BaseUIInfo info) => throw new NotImplementedException();

    public abstract void CloseUI();

    public virtual void ShowItem(IReadOnlyList<string> paths) => throw new NotImplementedException();
    public virtual void PauseItem(IReadOnlyList<string> paths) => throw new NotImplementedException();
    public virtual void ResumeItem(IReadOnlyList<string> paths) => throw new NotImplementedException();
    public virtual void HideItem(IReadOnlyList<string> paths) => throw new NotImplementedException();
    public virtual void ClearItem(IReadOnlyList<string> paths) => throw new NotImplementedException();

    /// <summary>The loaded screen of a type, or null.</summary>
    public BaseUI? GetBaseUI(UIType type) => GetBaseUI<BaseUI>(type);

    public T? GetBaseUI<T>(UIType type) where T : BaseUI => throw new NotImplementedException();

    /// <summary>The loaded part at a path, or null.</summary>
    public BaseItem? GetBaseItem(string path) => throw new NotImplementedException();
}
