namespace GameUI;

/// <summary>A part of a screen: its own board, or a background that it shares with others.</summary>
public class BaseItem : Component
{
    public enum StateEnum { None, Hide, Show, Pause }

    [NotASetting] public StateEnum State { get; protected set; }

    /// <summary>Whether it goes with its screen.</summary>
    public bool CanDestroy { get; set; } = true;

    public virtual void ShowItem(Action? onDone = null) => throw new NotImplementedException();

    /// <summary>Something opened over it; it stays visible.</summary>
    public virtual void PauseItem(Action? onDone = null) => throw new NotImplementedException();

    public virtual void ResumItem(Action? onDone = null) => throw new NotImplementedException();
    public virtual void HideItem(Action? onDone = null) => throw new NotImplementedException();
    public virtual void RemoveItem() => throw new NotImplementedException();
}
