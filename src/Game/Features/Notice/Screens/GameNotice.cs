namespace GameUI;

/// <summary>The board with the operator's notices. It appears by itself before the game when there is something to read.</summary>
public sealed class GameNotice : LoadUI
{
    const string ChannelThatAsksForFeedback = "800011";

    static readonly BaseUIInfo info = new(UIType.Load_GameNotice, ["UI/Load/HomePage", "UI/Load/GameNotice"]);

    /// <summary>Where the notices stand one below the other.</summary>
    public Node tabText { get; set; } = null!;

    public Node TextPage { get; set; } = null!;
    public GameNoticePic PicPage { get; set; } = null!;
    public Node goNoNotice { get; set; } = null!;

    /// <summary>Opens the board; unless forced, only when there are notices, or else the way leads on at once.</summary>
    public static void Show(bool force) => Client.Notice.QueryNotice(isDone =>
    {
        if (!isDone || !force && Client.Notice.Count == 0)
        {
            EnterServer.Show();
            return;
        }
        UI.Load.ShowUI<GameNotice>(info);
    });

    public override void SetData()
    {
        var notices = Client.Notice.GetNoticeList(NoticeType.Text);
        var pictures = Client.Notice.GetNoticeList(NoticeType.Pic);
        TextPage.Active = notices.Count > 0;
        PicPage.Node.Active = pictures.Count > 0;
        goNoNotice.Active = Client.Notice.Count == 0;
        if (pictures.Count > 0) PicPage.SetInfo(pictures);
        foreach (var old in tabText.Children.ToArray()) old.Destroy();
        for (int i = 0; i < notices.Count; i++)
            UI.LoadMenuAsSceneObject(tabText, ListItemName.GameNoticeItem)!.Get<GameNoticeTextItem>()!.SetInfo(notices[i], i);
    }

    public void ShowEnterServer()
    {
        Client.Notice.ReleaseNotices();
        EnterServer.Show();
        if (SDKManager.GetChannelID() == ChannelThatAsksForFeedback) UserFeedback.Show();
    }
}

/// <summary>The notices that are pictures, one after the other.</summary>
public sealed class GameNoticePic : Component
{
    public Slideshow slides = null!;
    public Label txtTitle = null!;

    NoticeInfo? shown;

    public void SetInfo(List<NoticeInfo> notices) => slides.Begin(notices.Count, index =>
    {
        shown = notices[index];
        txtTitle.Text = shown.Title;
        return shown.Pic;
    }, OpenURL);

    [OrvPlugin.ScriptHost.NotForScripts]
    void OpenURL()
    {
        if (shown!.URL != "") WebPage.Open(shown.URL);
        slides.Turn(0); // the press has stopped them
    }
}

/// <summary>A notice on the board: only its title, or opened with its text.</summary>
public sealed class GameNoticeTextItem : Component
{
    public Node goTitle { get; set; } = null!;
    public Node goContent { get; set; } = null!;
    public Label txtTitle { get; set; } = null!;
    public Label txtContentTitle { get; set; } = null!;
    public Label txtContent { get; set; } = null!;

    /// <summary>Shows a notice; the first one is open.</summary>
    public void SetInfo(NoticeInfo info, int index)
    {
        txtTitle.Text = txtContentTitle.Text = info.Title;
        txtContent.Text = info.Content;
        Open(index == 0);
    }

    public void ShowContent() => Open(true);
    public void HideContent() => Open(false);

    void Open(bool isOpen)
    {
        goTitle.Active = !isOpen;
        goContent.Active = isOpen;
    }
}
