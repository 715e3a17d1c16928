using System.Numerics;

namespace GameUI;

/// <summary>Unrolls a painted scroll from the left, and then lets what stands around it appear.</summary>
public sealed class TweenWorldBoard : Component
{
    /// <summary>The window onto the painting; the right roller hangs on its edge.</summary>
    public UiRect sheet = null!;

    public Fade groupTwoSides = null!;
    public float from = 1 / 24f, tweenTime = 0.5f;

    protected override void OnStart()
    {
        var whole = sheet.SizeDelta;
        sheet.SizeDelta = whole with { X = whole.X * from };
        groupTwoSides.Opacity = 0;
        sheet.SizeTo(whole, tweenTime).Ease(Easing.OutCubic);
        groupTwoSides.FadeTo(1, tweenTime / 2).Delay(tweenTime / 2);
    }
}

/// <summary>
/// The dots between the stops of a chapter: lit where the player has been, and swelling towards the level that comes next.
/// </summary>
public sealed class ChapterWay : Component
{
    const float DotsApart = 21, RoomAtStops = 26;

    public FlashPointsManager flash = null!;
    public Template dot = null!, litDot = null!;

    public void GeneraPathIndex(ChapterData chapter)
    {
        Node.DestroyChildren();
        if (chapter.PathIndex == -1) return;
        int reached = chapter.Campaigns.Values.LastOrDefault(static level => level.Unlocked)?.Data.PathPos ?? 0;
        Vector3[] stops = [.. chapter.Path.Select(static stop => new Vector3(stop, 0))];
        flash.pointsBlocks = [.. Enumerable.Range(0, stops.Length - 1).Select(leg => Lay(stops, leg, leg < reached ? litDot : dot))];
        if (chapter.GetNewLevelIndex() > 0) flash.PointsFlash(reached - 1, true);
    }

    FlashPointsBlock Lay(Vector3[] stops, int leg, Template kind)
    {
        var start = stops[leg];
        var end = stops[leg + 1];
        int steps = (int)(Vector3.Distance(start, end) / DotsApart);
        var places = Enumerable.Range(1, Math.Max(steps - 1, 0)).Select(step => Spline.At(stops, leg, (float)step / steps))
            .Where(place => Math.Min(Vector3.Distance(place, start), Vector3.Distance(place, end)) > RoomAtStops);
        return new() { points = [.. places.Select(place => kind.Build(Node, made => made.Rect!.AnchoredPosition = place.AsVector2()))] };
    }
}

/// <summary>The chest for a chapter's stars: the next of its rewards, or the last when all are taken.</summary>
public sealed class StarCountTask : Component
{
    ChapterData chapterData = null!;
    TaskInfo shown = null!;

    public Label labCount = null!, labState = null!;
    public ProgressBar bar = null!;
    public Node goReady = null!;
    public Button chest = null!;

    public void RefreshChapterData(ChapterData data)
    {
        chapterData = data;
        var tasks = Client.Campaign.GetChapterRankTask(data.ID);
        Node.Active = tasks.Count > 0;
        if (tasks.Count == 0) return;
        shown = tasks.Find(static task => task.State is TaskState.Doing or TaskState.Completed)
            ?? (tasks[^1].State == TaskState.Rewarded ? tasks[^1] : tasks[0]);
        labCount.Text = shown.ProgressStr;
        labState.Text = shown.State switch { TaskState.Completed => "可领取", TaskState.Rewarded => "已领完", _ => "集星宝箱" };
        bar.Value = (float)shown.Progress / shown.Goal;
        goReady.Active = shown.CanGetReward;
        chest.SetGrey(shown.State == TaskState.Rewarded);
    }

    public void OpenChest()
    {
        if (shown.CanGetReward) shown.GetReward(ShowRewards);
        else if (shown.State == TaskState.Rewarded) TextTip.Show("本章的奖励已经领完");
        else GetItemPreviewDialog.Show("集星奖励", shown.Data.RewardList, $"在本章的头目处集满{shown.Goal}颗星可以领取");
    }

    void ShowRewards(bool isDone, List<RewardItemInfo>? rewards)
    {
        if (isDone) GetItemDialog.Show("集星奖励", rewards!);
        if (!IsDestroyed) RefreshChapterData(chapterData);
    }
}
