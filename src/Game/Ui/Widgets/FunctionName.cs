using System.Numerics;

namespace GameUI;

/// <summary>Base of the buttons that lead into features: name, picture and red dot, and its place on a bar of the main menu.</summary>
public abstract class FunctionName : Component
{
    public NotifyMark? Mark => throw new NotImplementedException();
    public virtual bool IsShow => true;
    public abstract SystemFunc? GetSystemFunc();
    public virtual void IsRedPointShow(bool isShow) => throw new NotImplementedException();

    /// <summary>Shows the feature and follows the mark; called whenever the button appears.</summary>
    public void Check(SystemFunc? func, NotifyMark? mark) => throw new NotImplementedException();

    public void CheckFunc(SystemFunc? func) => throw new NotImplementedException();
    public void CheckMark(NotifyMark? mark) => throw new NotImplementedException();

    /// <summary>Places it on the lower or the right bar.</summary>
    public void InitOpen(int index, bool isBottom) => throw new NotImplementedException();

    public void InitClose() => throw new NotImplementedException();

    /// <summary>Glides to a new place.</summary>
    public void UnlockMoveTo(Vector3 toPos) => throw new NotImplementedException();
}
