namespace GameUI;

/// <summary>What a notice is about, which its picture tells before it is read. The button that spends or loses something is red.</summary>
public enum NoticeKind { News, Cost, Loss }

/// <summary>What a notice says and what its buttons do.</summary>
public sealed class NoticeTipData
{
    UIType menu;

    public NoticeTipData() { }

    public NoticeTipData(string content, int buttonCount, string okText, string noText, Action? okAction, Action? noAction)
    {
        Content = content;
        ButtonCount = buttonCount;
        OkText = okText;
        NoText = noText;
        OkAction = okAction;
        NoAction = noAction;
    }

    public NoticeTipData(string content, int buttonCount, string okText, Action? okAction)
    {
        Content = content;
        ButtonCount = buttonCount;
        OkText = okText;
        OkAction = okAction;
    }

    public NoticeTipData(string content, Action? okAction, Action? noAction = null)
    {
        Content = content;
        OkAction = okAction;
        NoAction = noAction;
    }

    /// <summary>The question whether to spend money or goods.</summary>
    public static NoticeTipData Price(string content, Action onPaid, string okText = "确定") =>
        new(content, onPaid) { OkText = okText, Kind = NoticeKind.Cost };

    /// <summary>The question whether to go on although something is lost by it.</summary>
    public static NoticeTipData Loss(string content, Action onAgreed, string okText = "确定") =>
        new(content, onAgreed) { OkText = okText, Kind = NoticeKind.Loss };

    /// <summary>The question whether to leave the game.</summary>
    public static NoticeTipData Quit(Action? onStayed = null) =>
        new("是否确认退出游戏？", World.Current.Get<AppEvents>().Quit, onStayed) { OkText = "退出", IsFocusNo = true };

    /// <summary>The message, in which tags count; what players wrote goes through <see cref="Label.Escape"/> first.</summary>
    public string Content { get; set; } = "";
    public int ButtonCount { get; set; } = 2;
    public string OkText { get; set; } = "确定";
    public string NoText { get; set; } = "取消";
    public Action? OkAction { get; set; }
    public Action? NoAction { get; set; }

    public NoticeKind Kind { get; set; }

    /// <summary>Whether the second button has the focus first.</summary>
    public bool IsFocusNo { get; set; }

    /// <summary>Whether it stays at the end of a battle, as a lost connection must.</summary>
    public bool MustBeAnswered { get; set; }

    /// <summary>Says whether what it asks about has come right by itself, as when the connection is back: then it goes.</summary>
    public Func<bool>? IsSettled { get; init; }

    /// <summary>
    /// Whether it asks about something on a menu that is gone, as when the player has been sent away from the guild. What only tells stays.
    /// </summary>
    public bool IsOutdated => ButtonCount == 2 && !MustBeAnswered && menu != UI.Dialog.CurrentMenu;

    /// <summary>Notes on which menu it is asked.</summary>
    internal NoticeTipData Asked()
    {
        menu = UI.Dialog.CurrentMenu;
        return this;
    }
}
