namespace MergeBlock;

public enum BoxStatus { Locked, UnLocked, Opened }

/// <summary>A bar with chests along it, for the day's activity or the wheel's stops: the part ChestTrack.</summary>
public sealed class BoxTrack : Component
{
    const float FillSeconds = 0.25f;

    public ProgressAni bar = null!;
    public Label count = null!;

    /// <summary>Its children are <see cref="BoxItem"/>s.</summary>
    public Node boxes = null!;

    float? shown;

    /// <summary>A chest that isn't open yet was pressed; they count from 0.</summary>
    public Signal<int> Chosen { get; } = new();

    public BoxItem this[int index] => boxes.Children[index].Get<BoxItem>()!;

    /// <summary>The bar runs on from what it showed before.</summary>
    public void Show(int reached, IReadOnlyList<(int Goal, BoxStatus Status)> chests)
    {
        float length = chests.Max(static chest => chest.Goal), share = Math.Min(reached / length, 1);
        count.Write(reached);
        bar.SetData(shown ?? share, share, FillSeconds);
        bar.PlayingAni();
        shown = share;
        foreach (var (i, chest) in chests.Index()) this[i].Show(chest.Goal, chest.Status, chest.Goal / length);
    }
}

/// <summary>A chest of a <see cref="BoxTrack"/>.</summary>
public sealed class BoxItem : Component
{
    public Node box = null!, ready = null!, openBox = null!;
    public Label score = null!;

    /// <summary>Tells what a chest holds that can't be opened yet.</summary>
    public static void Describe(int goal, ItemAmount? reward)
    {
        if (reward is not null) CommonTip.Show("BOX_HOLDS".ToLocalized(goal, reward.Data.Name, reward.Amount));
    }

    public void OnGetBoxClick() => Node.GetAbove<BoxTrack>()!.Chosen.Send(Node.SiblingIndex);

    public void Show(int goal, BoxStatus status, float along)
    {
        score.Write(goal);
        box.Active = status == BoxStatus.Locked;
        ready.Active = status == BoxStatus.UnLocked;
        openBox.Active = status == BoxStatus.Opened;
        Node.Rect!.AnchorMin = Node.Rect.AnchorMax = new(along, 0.5f);
    }
}
