using System.Collections;

namespace MergeBlock;

/// <summary>A cell of a <see cref="PageView"/>.</summary>
public abstract class PageItem : Component
{
    public abstract void SetData(object data);
    public abstract void RefreshUI();
}

/// <summary>Cells on pages that are turned by dragging, by the wheel or by the lights below them: the part PagedGrid.</summary>
public sealed class PageView : Component, IWheelable
{
    const float TurnsFrom = 0.15f, SnapSeconds = 0.3f;

    public ScrollView view = null!;
    public Template itemPage = null!;

    /// <summary>The patterns of a page and of a light, and where the lights stand.</summary>
    public Node page = null!, lightItem = null!, lightLayout = null!;

    public int row = 3, col = 3;

    Tween? snap;
    Action? onArrival;

    [NotASetting] public List<PageItem> Items { get; } = [];

    /// <summary>The page that is shown or being turned to, from 0.</summary>
    [NotASetting] public int Current { get; private set; }

    [NotASetting] public int PageCount { get; private set; }

    int PerPage => row * col;
    float PageWidth => view.Node.Rect!.Size.X;

    public void SetDatas(IList datas)
    {
        PageCount = (datas.Count + PerPage - 1) / PerPage;
        var pages = view.Content!.Node;
        while (pages.Children.Count < PageCount) AddPage(pages);
        while (Items.Count < datas.Count) Items.Add(itemPage.Build(pages.Children[Items.Count / PerPage]).Get<PageItem>()!);
        for (int i = 0; i < pages.Children.Count; i++) pages.Children[i].Active = lightLayout.Children[i].Active = i < PageCount;
        Items.ShowEach([.. datas.Cast<object>()], static (item, data) => item.SetData(data));
        lightLayout.Active = PageCount > 1;
        ChangePageNum(Current < PageCount ? Current : 0);
    }

    public void Refresh()
    {
        foreach (var item in Items) item.RefreshUI();
    }

    /// <summary>Turns to the page of an item, counted from 1, and calls back when the pages rest.</summary>
    public void ChangePageToItemIndex(int index, Action? cb = null)
    {
        onArrival = cb;
        ChangePageNum((index - 1) / PerPage);
    }

    /// <summary>Turns to the page of the item after this one, if there is such a page.</summary>
    public void CheckNextPage(int index)
    {
        if (index > 0 && index / PerPage < PageCount) ChangePageNum(index / PerPage);
    }

    public void ChangePageNum(int number)
    {
        Current = Math.Clamp(number, 0, Math.Max(PageCount - 1, 0));
        foreach (var (i, light) in lightLayout.Children.Index())
            light.GetBelow<Picture>()!.Path = i == Current ? "ui/controls/page-on" : "ui/controls/page-off";
        snap?.Kill();
        float from = view.Offset.X, to = Current * PageWidth;
        if (MathF.Abs(to - from) < 1) Arrive();
        else snap = Tween.Number(this, from, to, SnapSeconds, x => view.Offset = new(x, 0)).Then(Arrive);
    }

    public bool OnWheel(Pointer pointer)
    {
        if (snap is null) ChangePageNum(Current - Math.Sign(pointer.Wheel.X + pointer.Wheel.Y));
        return true;
    }

    public void OnBeginDrag() => snap?.Kill();

    public void OnEndDrag()
    {
        float ahead = view.Offset.X / PageWidth - Current;
        ChangePageNum(MathF.Abs(ahead) < TurnsFrom ? Current : Current + Math.Sign(ahead));
    }

    void AddPage(Node pages)
    {
        int number = pages.Children.Count;
        page.Copy(pages, true);
        lightItem.Copy(lightLayout, true).Get<Button>()!.Clicked.Add(() => ChangePageNum(number));
    }

    void Arrive()
    {
        view.Offset = new(Current * PageWidth, 0);
        var arrived = onArrival;
        snap = null;
        onArrival = null;
        arrived?.Invoke();
    }
}
