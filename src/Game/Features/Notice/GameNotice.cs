namespace GameUI;

/// <summary>The board with the operator's notices. It appears by itself before the game when there is something to read.</summary>
public sealed class GameNotice : LoadUI
{
    static readonly BaseUIInfo info = new(UIType.Load_GameNotice, ["UI/Load/HomePage", "UI/Load/GameNotice"]);

    /// <summary>Where the notices stand one below the other.</summary>
    public Node tabText { get; set; } = null!;

    public Node goNoNotice { get; set; } = null!;

    /// <summary>Opens the board; unless forced, only when there are notices, or else the way leads on at once.</summary>
    public static void Show(bool force) => Client.Notice.QueryNotice(isDone =>
    {
        if (isDone && (force || Client.Notice.Count > 0)) UI.Load.ShowUI<GameNotice>(info);
        else EnterServer.Show();
    });

    public override void SetData()
    {
        var notices = Client.Notice.GetNoticeList(NoticeType.Text);
        goNoNotice.Active = notices.Count == 0;
        foreach (var old in tabText.Children.ToArray()) old.Destroy();
        for (int i = 0; i < notices.Count; i++)
            UI.LoadMenuAsSceneObject(tabText, "", ListItemName.GameNoticeItem)!.Get<GameNoticeTextItem>()!.SetInfo(notices[i], i);
    }

    public void ShowEnterServer() => EnterServer.Show();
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

    void Open(bool isOpen) => (goTitle.Active, goContent.Active) = (!isOpen, isOpen);
}
