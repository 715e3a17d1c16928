namespace GameUI;

/// <summary>Counts down to the chests' hours, and then how many of the full ones have been found.</summary>
public sealed class TreasureBtn : EventMarker
{
    protected override (long, long)? Times => (Client.Treasure.EventStartTime, Client.Treasure.EventEndTime);

    protected override string Note => Client.Treasure is { CurrentMaxBox: > 0 } its ? $"{its.CurrentGetBox}/{its.CurrentMaxBox}" : "";

    public override SystemFunc? GetSystemFunc() => Client.Treasure.GetFunc();
    public override void Show() => TreasureRuleDialog.Show();
}

/// <summary>A chest on the map of a region; a click leads there.</summary>
public sealed class TreasureBoxMapItem : Component
{
    [NotASetting] public RewardBoxPos RewardPos { get; set; } = null!;

    public void Go() => MapBoard.instance!.Travel(useShoes => Client.Treasure.Seek(RewardPos, useShoes));
}

/// <summary>Tells how chests and maps are found, and what the chests may hold.</summary>
public sealed class TreasureRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TreasureRule, [BackGround, "UI/Dialog/Treasure/TreasureRuleDialog"]);

    public Label txtHours = null!, txtFound = null!;
    public LoopListContent rewards = null!;

    public static void Show()
    {
        if (FeatureDoor.IsOpen(Client.Treasure.GetFunc())) UI.Dialog.ShowUI<TreasureRuleDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var treasure = Client.Treasure;
        int chests = treasure.RewardPos.Values.Count(static place => place.Use == PlaceUse.Chest);
        int full = Client.System.GetMiscValue<int>("Treasure.FullBoxes");
        txtHours.Text = $"每天{TreasureNews.Hours()}，各处共摆出{chests}只宝箱，其中{full}只装着东西，其余的装着风。";
        ShowFound();
        rewards.setData(treasure.rewardBoxItems.ConvertAll(static reward => reward.Item));
    }

    public void ShowMap() => Game.UIInterface.LeaveScreens(static () => MapBoard.Show(false));

    protected override void OnCreate() => this.Hear(ShowFound, EventEnum.System_OverDay);

    void ShowFound() =>
        txtFound.Text = $"今日寻得 {Client.Treasure.CurrentGetBox}/{Client.System.GetMiscValue<int>("Treasure.FullBoxes")}";
}
