namespace GameUI;

/// <summary>A page that slides in and out beside others.</summary>
public sealed class MoveLRControl : Component
{
    public float offsetX { get; set; } = 2000;
    public float smoothTime { get; set; } = 0.5f;

    /// <summary>0 for the page on show, below 0 for those to its left.</summary>
    public int curDirect { get; set; }

    public bool IsStop => throw new NotImplementedException();
    public void SetInit() => throw new NotImplementedException();

    /// <summary>Whether it has to move when the pages are turned.</summary>
    public bool IsSelect(bool goLeft) => throw new NotImplementedException();

    public void SetMove(bool goLeft) => throw new NotImplementedException();
}
