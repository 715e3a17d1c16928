namespace OrvUI;

public interface IUIPoolBehaviour
{
    void OnUISpawned();
    void OnUIDespawn();
}

public interface IUIStackBehaviour
{
    void OnUIShow();
    void OnUIClose();

    /// <summary>Something lies over it; with cover, it is hidden as well.</summary>
    void OnUIPause(bool cover);

    void OnUIResume(bool fromCover);

    /// <summary>The player has turned to another window, or comes back. What runs out waits for them.</summary>
    void OnPlayerAway(bool isAway);

    /// <summary>The visit ends, however that came, and all pages still stand. What is under way has to be kept as it will end.</summary>
    void OnVisitEnd();
}

/// <summary>A page of a casual game, or something on the page's top node that wants to hear what happens to it.</summary>
public abstract class UIBehaviour : Component, IUIPoolBehaviour, IUIStackBehaviour
{
    public virtual void OnUISpawned() { }
    public virtual void OnUIDespawn() { }
    public virtual void OnUIShow() { }
    public virtual void OnUIClose() { }
    public virtual void OnUIPause(bool cover) { }
    public virtual void OnUIResume(bool fromCover) { }
    public virtual void OnPlayerAway(bool isAway) { }
    public virtual void OnVisitEnd() { }

    /// <summary>Escape was pressed while its page is the uppermost. The page at the bottom has to say what happens then.</summary>
    public virtual void OnBackKey() => Close();

    /// <summary>Closes its own page with the backdrop, whatever lies over it by now.</summary>
    public void Close() => Node.GetAbove<UIStack>()?.Remove(Node);

    /// <summary>The same when nobody has pressed for it: an Escape that comes a moment too late was meant for this page, too.</summary>
    protected void CloseByItself()
    {
        Close();
        Shell.Host.MissEscape();
    }
}

/// <summary>A page that can be reached as long as it is open.</summary>
public abstract class SingleUiBehaviour<T> : UIBehaviour where T : SingleUiBehaviour<T>
{
    public static T? Ins { get => field.OrNull(); private set; }

    public override void OnUIShow() => Ins = (T)this;

    public override void OnUIClose() => Forget();

    protected override void OnDestroy() => Forget();

    void Forget()
    {
        if (ReferenceEquals(Ins, this)) Ins = null;
    }
}
