namespace GameUI;

/// <summary>A part of a screen: its own board, or a background that it shares with others.</summary>
public class BaseItem : Component
{
    public enum StateEnum { None, Hide, Show, Pause }

    [NotASetting] public StateEnum State { get; protected set; }

    /// <summary>Whether it goes with its screen.</summary>
    public bool CanDestroy { get; set; } = true;

    public virtual void ShowItem(Action? onDone = null) => Change(StateEnum.Show, true, onDone);

    /// <summary>Something opened over it; it stays visible.</summary>
    public virtual void PauseItem(Action? onDone = null) => Change(StateEnum.Pause, true, onDone);

    public virtual void ResumItem(Action? onDone = null) => Change(StateEnum.Show, true, onDone);
    public virtual void HideItem(Action? onDone = null) => Change(StateEnum.Hide, false, onDone);

    public virtual void RemoveItem()
    {
        if (CanDestroy) Node.Destroy();
    }

    void Change(StateEnum state, bool visible, Action? onDone)
    {
        State = state;
        Node.Active = visible;
        onDone?.Invoke();
    }
}
