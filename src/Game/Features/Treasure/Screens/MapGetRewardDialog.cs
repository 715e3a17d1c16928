/*
 * Plays a reel that ends on a reward already decided. SetData lays the possible rewards end to end
 * several times and starts Spin, which works out the final offset and moves the strip there by
 * tweens. Meanwhile OnLateFrame reads the offset back to enlarge and name the cell in the middle,
 * and at the end the dialog closes itself.
 */
namespace GameUI;

/// <summary>All that chests may hold runs past a pointer, and stops at what this one held.</summary>
public sealed class MapGetRewardDialog : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Map/MapGetRewardDialog";
    const int Rounds = 11, StopsInRound = 8;
    const float StartDelay = 0.5f, FastSeconds = 2, SlowSeconds = 3, RestSeconds = 2, FastShare = 0.8f, MostAside = 0.2f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MapGetReward, [BackGroundNoClick, ITEM_NAME]);

    Action? onDone;
    int itemIndex = 1, middle = -1;

    public LoopListContent content = null!;
    public ScrollView scrollRect = null!;
    public Label txtName = null!;

    public override bool HasTheStage => true;

    /// <param name="onDone">Runs however the reel is closed.</param>
    /// <param name="itemPos">The reward's place among those of the chests, from 1.</param>
    public static void Show(Action? onDone, int itemPos) =>
        UI.Dialog.ShowUI<MapGetRewardDialog>(ThisInfo, reel =>
        {
            reel.onDone = onDone;
            reel.itemIndex = itemPos;
        });

    public override void SetData()
    {
        var rewards = Client.Treasure.rewardBoxItems.ConvertAll(static reward => reward.Item);
        List<ItemAmount> strip = [.. Enumerable.Repeat(rewards, Rounds).SelectMany(static round => round)];
        // With 10 rewards and place 3 the target is cell 8 * 10 + 3 - 1 = 82, the third of the
        // ninth round. Two more rounds follow it, so the strip doesn't end in view.
        content.setData(strip, false, () => Spin(StopsInRound * rewards.Count + itemIndex - 1));
    }

    public override void HideUI()
    {
        base.HideUI();
        // Forgotten once handed over, so that hiding again can't run it twice.
        if (onDone is { } done) UI.Dialog.AfterChange(done);
        onDone = null;
    }

    protected override void OnLateFrame()
    {
        // The cell under the middle of the panel: offset 250, a panel of 500 and cells of 100 give
        // (250 + 250) / 100 = 5.
        int now = (int)((scrollRect.Offset.X + content.PanelLength / 2) / content.cellWidth);
        foreach (var cell in content.GetItemList().Cast<BoxRewardItem>()) cell.CheckSelect(cell.itemIndex == now);
        // Without an item for that cell, middle keeps its old value and the next frame tries
        // again.
        if (now == middle || content.GetItem(now) is not BoxRewardItem passing) return;
        middle = now;
        txtName.Text = passing.Info.Data.Name;
    }

    void Spin(int cell)
    {
        // Stops up to a fifth of a cell short of its centre, so still inside it. For cell 82, a
        // width of 100 and a panel of 500 the offset lies between 7980 and 8000.
        float stop = (cell + 0.5f - MostAside * Random.Shared.NextSingle()) * content.cellWidth - content.PanelLength / 2;
        // Four fifths of the way pass evenly in 2 seconds, and the rest slows down over 3.
        Tween.Sequence(this).Wait(StartDelay)
            .Next(Tween.Number(this, 0, FastShare * stop, FastSeconds, Move).Ease(Easing.Linear))
            .Next(Tween.Number(this, FastShare * stop, stop, SlowSeconds, Move).Ease(Easing.OutCubic))
            .Wait(RestSeconds).Then(() => ModDataPack.Unasked(CloseScreen));
    }

    void Move(float offset) => scrollRect.Offset = new(offset, 0);
}

/// <summary>A cell of the reel; it is larger while it is under the pointer.</summary>
public sealed class BoxRewardItem : ListItem<ItemAmount>
{
    const float Enlarged = 1.2f;

    public CommonItemIcon icon = null!;

    public override void RefreshData() => icon.SetItemIconData(Info.Data, Info.Amount);

    public void CheckSelect(bool flag) => icon.Node.Scale = new(flag ? Enlarged : 1);
}
