/*
 * Pages through the activities of type Notice as posters, each with a button to its activity. Show
 * opens the dialog only if there are any, and SetData hands the Slideshow a function that fills
 * the page and a tap action that presses the button. The Slideshow then decides when ShowPage
 * runs: on its timer, on a swipe or through Turn. NoticeListName and NoticePopup are the two ways
 * in, and only the popup stays silent when there is nothing.
 */
using OrvPlugin.UI;

namespace GameUI;

/// <summary>The posters of what is on; each leads to its activity.</summary>
public sealed class NoticeDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Notice, [BackGround, "UI/Dialog/Activity/NoticeDialog"]);

    public Slideshow slides = null!;
    public Label txtTitle = null!, txtDetail = null!, txtState = null!;
    public Picture imgIcon = null!;
    public TaskGoToButton goToBtn = null!;

    /// <summary>The dots of what waits where this poster leads, and of other posters.</summary>
    public Node goWaits = null!, goOthers = null!;

    static List<ActivityInfo> Notices => Client.Activity.GetActivityList(ActivityType.Notice);

    public static void Show() => Show(true);

    public static void Show(bool isShowTip)
    {
        if (Notices.Count > 0) UI.Dialog.ShowUI<NoticeDialog>(ThisInfo);
        else if (isShowTip) TextTip.Show($"当前无{Client.Activity.GetFunc(ActivityType.Notice)?.DisplayName}");
    }

    public override void SetData()
    {
        if (Notices is { Count: > 0 } notices) slides.Begin(notices.Count, index => ShowPage(notices[index]), () => goToBtn.OnClick(null!));
        else UI.Dialog.AfterChange(CloseScreen); // the last has ended meanwhile
    }

    public override void PauseUI()
    {
        base.PauseUI();
        // Otherwise the timer could go on turning, and ShowPage would mark posters as read that
        // nobody sees.
        slides.StopShowPics();
    }

    /// <summary>
    /// The slideshow keeps its place, wrapped to the new count: from index 4 with 3 posters left,
    /// it goes to (4 + 0 + 3) % 3 = 1.
    /// </summary>
    public override void Renew() => SetData();

    public void Turn(int steps) => slides.Turn(steps);

    DownloadTexture ShowPage(ActivityInfo notice)
    {
        notice.Read();
        txtTitle.Text = notice.Title;
        txtDetail.Text = notice.Detail;
        txtState.Text = notice.GetStateDesc();
        imgIcon.Show(notice.Icon);
        goToBtn.SetData(notice.GotoViewName, notice.GotoViewArgs, notice.GotoBtnText);
        goToBtn.SetShown(goToBtn.LeadsSomewhere);
        goWaits.Active = notice.NotifyMark;
        // Leaves out the shown poster, whose own mark is already on goWaits.
        goOthers.Active = Notices.Exists(other => other != notice && other.NotifyMark);
        return notice.NoticePic;
    }
}

public sealed class NoticeListName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Activity.GetFunc(ActivityType.Notice);
    protected override NotifyMark? Notify => Client.Activity.NoticeNotifyMark;
    public override void Show() => NoticeDialog.Show();
}

public sealed class NoticePopup : MainPopup
{
    public override PopupTurn Turn => PopupTurn.Notice;
    public override UIType Dialog => UIType.Dialog_Notice;
    public override void Show() => NoticeDialog.Show(false);
}
