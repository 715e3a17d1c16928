using System.Numerics;

namespace GameUI;

/// <summary>The chat's pages behind their tabs, on a board that slides in from the left.</summary>
public sealed class ChatBoard : DialogUI
{
    const int PrivateTab = 3, GuildTab = 4;
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ChatBoard, ["UI/Dialog/Chat/ChatBoard"]);

    public TabBar toggles = null!;

    /// <summary>In the order of the tabs.</summary>
    public Node[] pages = [];

    public PersonalChat personal = null!;
    public CommonRedPoint privateDot = null!, guildDot = null!;

    /// <summary>The board, while nothing lies over it.</summary>
    public static ChatBoard? OnTop => UI.Dialog.CurrentScreen as ChatBoard;

    public static void Show() => Show(0);

    public static void Show(int index) => Open(board => board.ShowChat(index));

    public static void Show(PrivateChatSession session) => Open(board =>
    {
        board.ShowChat(PrivateTab);
        board.personal.OpenChatBoard(session);
    });

    public void ShowChat(int index)
    {
        if (index == GuildTab && !GuildChatPage.CanShow()) index = toggles.Current == GuildTab ? 0 : toggles.Current;
        toggles.Current = index;
        for (int i = 0; i < pages.Length; i++) pages[i].Active = i == index;
    }

    public override void SetData()
    {
        privateDot.SetData(Client.Chat.PrivateChat.NotifyMark);
        guildDot.SetData(Client.Chat.GuildChat.NotifyMark);
        ShowChat(toggles.Current);
    }

    /// <summary>The black list has changed: a channel shows that at once, and a private talk is over.</summary>
    public void RefreshChatInfo()
    {
        if (toggles.Current == PrivateTab) CloseScreen();
        else pages[toggles.Current].Get<ChannelPage>()?.SetData();
    }

    static void Open(Action<ChatBoard> turn)
    {
        if (OnTop is { } board) turn(board);
        else UI.Dialog.ShowUI(ThisInfo, turn);
    }
}

/// <summary>Slides the board in, and out again before it closes.</summary>
public sealed class ChatBoardTweener : Component
{
    bool isLeaving;

    /// <summary>From beyond the edge to the board's place.</summary>
    public Motion slide = null!;

    public void Close()
    {
        isLeaving = true;
        slide.PlayBackward();
    }

    public void OnArrived()
    {
        if (isLeaving) Node.GetAbove<ChatBoard>()!.CloseScreen();
    }
}

/// <summary>Lets the board reach under a notch at the screen's left edge.</summary>
public sealed class ChatBoardFit : LiuhaipingFit
{
    public UiRect contentRect = null!;

    protected override void OnStart() => contentRect.SizeDelta += new Vector2(Inset, 0);
}
