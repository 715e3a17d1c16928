namespace GameUI;

/// <summary>Lets a scroll view of two pages come to rest on one of them, and marks it with dots.</summary>
public sealed class ScrollChangePage : Component
{
    const float Speed = 3;
    ScrollView? view;
    float time = 1, start;

    /// <summary>The dots are right below this.</summary>
    public Node? pageChange { get; set; }

    /// <summary>The dot of the page that is shown, and the others.</summary>
    public ImagePath selectImg { get; set; } = "ui/controls/page-on";
    public ImagePath defaultImg { get; set; } = "ui/controls/page-off";

    [NotASetting] public int CurrentPage { get; private set; }

    /// <summary>Goes to the page that is nearer.</summary>
    public void CalculationPage()
    {
        start = view!.Progress.X;
        CurrentPage = start > 0.5f ? 1 : 0;
        time = 0;
        if (pageChange == null) return;
        for (int i = 0; i < pageChange.Children.Count; i++)
            if (pageChange.Children[i].Get<Picture>() is { } dot) dot.Path = i == CurrentPage ? selectImg : defaultImg;
    }

    protected override void OnCreate()
    {
        view = Get<ScrollView>();
        view?.DragEnded.Add(CalculationPage);
    }

    protected override void OnFrame()
    {
        if (view == null) return;
        if (Client.Config.IsTVMode) CalculationPage(); // a remote control scrolls by itself, and only the dots follow
        else if (time < 1) Snap(view);
    }

    void Snap(ScrollView view)
    {
        time = Math.Min(time + Speed * Time.Delta, 1);
        view.Progress = view.Progress with { X = start + (CurrentPage - start) * time };
    }
}

/// <summary>A bar that slides along a background.</summary>
public sealed class ScrollBottomPos : Component
{
    public UiRect? Go { get; set; }
    public UiRect? BK { get; set; }

    /// <summary>How far it stands, from 0 to 1.</summary>
    [NotASetting]
    public float Amount
    {
        set { if ((Go ?? Node.Rect) is { } bar) bar.AnchoredPosition = new((BK?.Size.X ?? 0) * value, bar.AnchoredPosition.Y); }
    }
}
