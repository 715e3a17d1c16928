using System.Numerics;

namespace GameUI;

/// <summary>A red dot that follows a mark.</summary>
public sealed class CommonRedPoint : Component
{
    NotifyMark? mark;
    bool hasAdd; // whether it hears of the mark's changes

    /// <summary>The dot.</summary>
    public Picture? sprRedPoint { get; set; }

    /// <summary>Follows this mark from now on; without one the dot is gone.</summary>
    public void SetData(NotifyMark? mark)
    {
        Follow(false);
        this.mark = mark;
        if (mark is null) SetRedPoint(false);
        else Follow(true);
    }

    public void SetRedPoint(bool isShow) => sprRedPoint.SetShown(isShow);

    protected override void OnEnable()
    {
        if (mark is null) SetRedPoint(false);
        else Follow(true);
    }

    protected override void OnDisable()
    {
        Follow(false);
        mark = null;
    }

    void Follow(bool follow)
    {
        if (mark is null || follow == hasAdd) return;
        hasAdd = follow;
        if (follow) mark.OnChange += SetRedPoint;
        else mark.OnChange -= SetRedPoint;
    }
}

/// <summary>Lets the two parts of an exclamation mark pop up again and again.</summary>
public sealed class RedPointAnim : Component
{
    const float Pause = 0.5f, Growing = 0.3f, Between = 0.1f, Cycle = 1.6f;
    float time;

    public Picture? ImgGanTan1 { get; set; }
    public Picture? ImgGanTan2 { get; set; }

    protected override void OnEnable()
    {
        time = 0;
        Show(time);
    }

    protected override void OnFrame()
    {
        time = (time + Time.Delta) % Cycle;
        Show(time);
    }

    void Show(float time)
    {
        Grow(ImgGanTan1, time - Pause);
        Grow(ImgGanTan2, time - Pause - Between);
    }

    static void Grow(Picture? part, float time)
    {
        if (part != null) part.Node.Scale = new Vector3(Easing.OutQuad.At(Math.Clamp(time / Growing, 0, 1)));
    }
}
