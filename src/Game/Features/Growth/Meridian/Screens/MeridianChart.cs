using System.Numerics;

namespace GameUI;

/// <summary>The points of a rank's meridians and the lines between them.</summary>
public sealed class MeridianChart : Component
{
    public Node pointParent = null!, lineParent = null!;

    [NotASetting] public List<MeridianData> Points { get; private set; } = [];

    MeridianPointItem[] pointItems => field ??= [.. pointParent.Children.Select(static node => node.Get<MeridianPointItem>()!)];
    MeridianLineItem[] lineItems => field ??= [.. lineParent.Children.Select(static node => node.Get<MeridianLineItem>()!)];

    public void SetData(List<MeridianData> points)
    {
        Points = points;
        pointItems.ShowEach(points, static (item, point) => item.SetData(point));
        lineItems.ShowEach([.. points.Zip(points.Skip(1))], static (item, ends) => item.SetData(ends.First.pos, ends.Second.pos));
    }

    /// <summary>Lights so many points; the stones beyond them flow towards the next.</summary>
    public void Fill(int level, int stonesInNext, bool run)
    {
        for (int i = 0; i < Points.Count; i++)
        {
            float part = i < level ? 1 : i == level ? (float)stonesInNext / Points[i].UpgradeStone : 0;
            pointItems[i].Refresh(part, isNext: i == level, run);
            if (i > 0) lineItems[i - 1].meridianProcess.SetSliderProcess(part, run);
        }
    }
}

/// <summary>A point of the meridians: a ring that fills, and then a star.</summary>
public sealed class MeridianPointItem : Component, IPressable
{
    static readonly Vector2 beside = new(50, 0);

    int curIndex;

    public Label labName = null!;
    public Picture sprRing = null!;
    public Node goActive = null!, goNext = null!;
    public Motion flash = null!;

    /// <summary>Lets a lit point give way under a press.</summary>
    public UIButtonScale press = null!;

    public void SetData(MeridianData point)
    {
        curIndex = point.Level - 1;
        Node.Rect!.AnchoredPosition = point.pos;
        labName.Text = point.name;
        (labName.Node.Rect!.AnchoredPosition, labName.Align) = point.isRight ? (beside, TextAlign.Left) : (-beside, TextAlign.Right);
    }

    public void Refresh(float part, bool isNext, bool run)
    {
        bool isLit = part >= 1;
        if (run && isLit && !goActive.Active) flash.Restart();
        goActive.Active = isLit;
        press.Enabled = isLit;
        goNext.Active = isNext;
        sprRing.Filled = part;
        labName.SetAlpha(isLit || isNext ? 1 : 0.6f);
    }

    public void OnPress(Pointer pointer)
    {
        if (goActive.Active) Page?.OnPointItemDown(curIndex);
    }

    public void OnRelease(Pointer pointer) => Page?.OnPointItemUp();

    MeridianPage? Page => Node.GetAbove<MeridianPage>(); // null where it is only looked at
}

/// <summary>The way from one point to the next.</summary>
public sealed class MeridianLineItem : Component
{
    const float Gap = 22; // what the two points cover of it

    public SmoothBar meridianProcess = null!;

    public void SetData(Vector2 from, Vector2 to)
    {
        var rect = Node.Rect!;
        var way = to - from;
        rect.AnchoredPosition = (from + to) / 2;
        rect.Size = rect.Size with { X = way.Length() - Gap };
        Node.Angles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
    }
}

/// <summary>Lets the bar beside it flow to its value, and glow meanwhile.</summary>
public sealed class SmoothBar : Component
{
    const float Smoothing = 0.1f, NearEnough = 0.001f;

    float targetProcess, sliderSpeed;

    public ProgressBar bar = null!;
    public Node goGlow = null!;

    public void SetSliderProcess(float to, bool run)
    {
        targetProcess = to;
        if (!run)
        {
            bar.Value = to;
            sliderSpeed = 0;
        }
    }

    protected override void OnFrame()
    {
        goGlow.Active = Math.Abs(bar.Value - targetProcess) > NearEnough;
        if (goGlow.Active) bar.Value = Damp.Number(bar.Value, targetProcess, ref sliderSpeed, Smoothing, Time.RealDelta);
    }
}
