namespace GameUI;

/// <summary>Says that the time is up, and then shows the defeat.</summary>
public sealed class TimeUpDialog : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Adventure/TimeUpDialog";
    const float Seconds = 3;
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TimeUp, [BackGroundNoClick, ITEM_NAME]);

    public static void Show() => UI.Dialog.ShowUI<TimeUpDialog>(ThisInfo);

    public void ShowDefeat() => DefeatBoard.Show();

    protected override void OnStart() => After(Seconds, ShowDefeat);
}
