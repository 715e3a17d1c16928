namespace GameUI;

/// <summary>A red dot that follows a mark.</summary>
public sealed class CommonRedPoint : Component
{
    public void SetData(NotifyMark? mark) => throw new NotImplementedException();
    public void SetRedPoint(bool isShow) => throw new NotImplementedException();
}
