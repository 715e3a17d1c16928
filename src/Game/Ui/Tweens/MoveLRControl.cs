namespace GameUI;

/// <summary>A page that slides in and out beside others.</summary>
public sealed class MoveLRControl : Component
{
    float speed, curToX;

    public float offsetX { get; set; } = 2000;
    public float smoothTime { get; set; } = 0.5f;

    /// <summary>0 for the page on show, below 0 for those to its left.</summary>
    public int curDirect { get; set; }

    public bool IsStop { get; private set; } = true;

    /// <summary>Puts it beside the screen unless it is the page on show.</summary>
    public void SetInit()
    {
        if (curDirect == 0) return;
        Node.Position = new(Math.Sign(curDirect) * offsetX, 0, 0);
        Node.Active = true;
    }

    /// <summary>Counts the turning of the pages; says whether this one comes or goes with it.</summary>
    public bool IsSelect(bool goLeft)
    {
        int last = curDirect;
        curDirect += goLeft ? -1 : 1;
        return last == 0 || IsEnter(goLeft);
    }

    /// <summary>Whether it is the page on show now.</summary>
    public bool IsEnter(bool goLeft) => curDirect == 0;

    public void SetMove(bool goLeft)
    {
        float side = goLeft ? offsetX : -offsetX;
        curToX = IsEnter(goLeft) ? 0 : -side;
        Node.Position = new(IsEnter(goLeft) ? side : 0, 0, 0);
        speed = 0;
        IsStop = false;
    }

    protected override void OnFrame()
    {
        if (IsStop) return;
        float x = Damp.Number(Node.Position.X, curToX, ref speed, smoothTime, Time.Delta);
        IsStop = MathF.Abs(x - curToX) < 0.001f;
        Node.Position = Node.Position with { X = x };
    }
}
