namespace GameUI;

/// <summary>Says that the time is up, and in a duel whom that costs the fight; then shows the defeat.</summary>
public sealed class TimeUpDialog : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Adventure/TimeUpDialog";
    const float Seconds = 3;
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TimeUp, [BackGroundNoClick, ITEM_NAME]);

    public Label labVerdict = null!;

    public static void Show() => UI.Dialog.ShowUI<TimeUpDialog>(ThisInfo);

    public override void SetData() => labVerdict.SetShown(Client.Game.MapInfo is DuelInfo);

    public void ShowDefeat() => DefeatBoard.Show();

    protected override void OnStart() => After(Seconds, ShowDefeat);
}
