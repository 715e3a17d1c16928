namespace GameUI;

/// <summary>
/// A screen. When shown it takes these steps: ShowUI, then the caller's callback with the data, then SetData.
/// </summary>
public abstract class BaseUI : BaseItem
{
    [NotASetting] public BaseUIInfo Info { get; set; } = null!;

    public abstract void ShowUI();
    public abstract void HideUI();
    public virtual void PauseUI() { }
    public virtual void ResumeUI() { }

    /// <summary>Shows the present state of the game; runs every time that the screen comes up.</summary>
    public virtual void SetData() { }

    public virtual void ResetData() { }
    public virtual void BeforeShow() { }

    /// <summary>Takes the steps of showing it.</summary>
    public virtual void OnShow<T>(IReadOnlyList<BaseItem> items, Action<T>? onDone) where T : BaseUI
    {
        ShowUI();
        Fill(() =>
        {
            onDone?.Invoke((T)this);
            SetData();
        });
    }

    public virtual void BeforeHide() { }

    /// <summary>Closes this screen and no other, whatever has opened over it; buttons name it: <c>clicked=CloseScreen</c>.</summary>
    public abstract void CloseScreen();

    /// <summary>Gives it the data that it opens with.</summary>
    protected virtual void Fill(Action fill) => fill();
}
