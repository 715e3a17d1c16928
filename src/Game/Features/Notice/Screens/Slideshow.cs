using OrvPlugin.UI;

namespace GameUI;

/// <summary>Pictures that take turns, with a dot for each. A swipe turns them too, and a tap chooses the one that is shown.</summary>
public sealed class Slideshow : Component, IPressable
{
    const float SecondsEach = 3, ShortestSwipe = 100, DimDot = 100 / 255f;

    public Picture rawPic = null!;
    public Node goLoading = null!;

    /// <summary>The first dot; the others are its copies.</summary>
    public Picture goPoint = null!;

    /// <summary>How a new picture comes in.</summary>
    public Motion turning = null!;

    readonly List<Picture> imgPoints = [];
    Func<int, DownloadTexture> turnTo = null!;
    Action onTap = null!;
    DownloadTexture? shown;
    DelayedCall? turns;
    int count;

    [NotASetting] public int ShowIndex { get; private set; }

    /// <param name="turnTo">Hears the place whose turn it is, and gives its picture.</param>
    public void Begin(int count, Func<int, DownloadTexture> turnTo, Action onTap)
    {
        this.count = count;
        this.turnTo = turnTo;
        this.onTap = onTap;
        if (imgPoints.Count == 0) imgPoints.Add(goPoint);
        while (imgPoints.Count < count) imgPoints.Add(goPoint.Node.Copy(goPoint.Node.Parent).Get<Picture>()!);
        Turn(0);
    }

    /// <summary>Goes on or back, round at both ends. With a remote control the pictures wait for the player.</summary>
    public void Turn(int steps)
    {
        StopShowPics();
        ShowPicByIndex((ShowIndex + steps + count) % count);
        if (count > 1 && !Client.Config.IsTVMode) turns = After(SecondsEach, () => Turn(1));
    }

    public void StopShowPics() => turns?.Cancel();

    public void OnPress(Pointer pointer) => StopShowPics();

    public void OnRelease(Pointer pointer)
    {
        float way = pointer.Position.X - pointer.PressedAt.X;
        if (World.Get<Input>().HasLostKeyboard) Turn(0); // another window has come forward
        else if (Math.Abs(way) < ShortestSwipe) onTap();
        else Turn(way < 0 ? 1 : -1);
    }

    void ShowPicByIndex(int index)
    {
        ShowIndex = index;
        for (int i = 0; i < imgPoints.Count; i++)
        {
            imgPoints[i].SetShown(i < count);
            imgPoints[i].SetAlpha(i == index ? 1 : DimDot);
        }
        var next = turnTo(index);
        if (next != shown) turning.Restart();
        shown = next;
        ShowPicture();
        shown.LoadAsync(ShowPicture);
    }

    void ShowPicture()
    {
        if (IsDestroyed) return;
        rawPic.Image = shown!.Pic;
        rawPic.Enabled = shown.Pic is not null;
        goLoading.Active = shown.Pic is null;
    }
}
