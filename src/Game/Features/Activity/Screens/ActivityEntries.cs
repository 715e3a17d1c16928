namespace GameUI;

/// <summary>An entry with rays behind it, which rest while a new feature is presented.</summary>
public abstract class GlowingEntry : MainEntry
{
    Node goEffect = null!;

    protected override void OnStart()
    {
        goEffect = UI.LoadSceneObject(canThis!.Node, "UI/Item/Activity/EntryGlow")!;
        goEffect.SiblingIndex = 0;
    }

    protected override void OnFrame() => goEffect.Active = MainUICamera.instance.IsTouchEnabled;
}

public sealed class ActivityListName : GlowingEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Activity.GetFunc(ActivityType.Normal);
    protected override NotifyMark? Notify => Client.Activity.NormalNotifyMark;
    public override void Show() => AnnouncementDialog.Show(ActivityType.Normal);
}

public sealed class FestivalListName : GlowingEntry
{
    public override bool IsShow => Client.Activity.GetActivityList(ActivityType.Festival).Count > 0;

    public override SystemFunc? GetSystemFunc() => Client.Activity.GetFunc(ActivityType.Festival);
    protected override NotifyMark? Notify => Client.Activity.FestivalNotifyMark;
    public override void Show() => AnnouncementDialog.Show(ActivityType.Festival);
}

/// <summary>It opens without asking the server first, or it might come up over whatever the player has begun meanwhile.</summary>
public sealed class ActivityPopup : MainPopup
{
    public override PopupTurn Turn => PopupTurn.Activity;
    public override UIType Dialog => UIType.Dialog_Activity;
    public override bool IsDue => Client.Activity.NeedShowNormal && !UI.EventMgr.hasShowActivity;

    public override void Show()
    {
        UI.EventMgr.hasShowActivity = true;
        AnnouncementDialog.Open(ActivityType.Normal);
    }
}

/// <summary>Asks again for what the calendar opens and closes, a little after each midnight.</summary>
public sealed class ActivityNews : UIListener
{
    public override void Register() =>
        At(Client.System.NowTimeStamp.GetDayStart() + ModSystem.OneDayTimeSeconds + Client.System.QueryActivityDelay, () =>
        {
            Client.Activity.Sync();
            Client.Carnival.Sync();
            Client.ActivityShop.Sync();
            Client.Mall.Sync();
            Register();
        });
}
