namespace GameUI;

public enum ChatInType { MainMenu, WorldBoss }

/// <summary>The chat bar: the latest lines of all channels that the player wants to see there.</summary>
public sealed class ChatButtonBoard : Component
{
    public const string ITEM_NAME = "UI/Dialog/Chat/ChatButtonBoard";
    public const int MsgCountLimit = 20;
    const int HistoryLines = 5;
    const string TextColor = "CACACA";

    public ChatInType InType;
    public ChatBarLines lines = null!;
    public ResizeChatBoard frame = null!;

    /// <summary>What the packages for televisions do without.</summary>
    public Node[] notOnTelevision = [];

    /// <summary>The oldest first.</summary>
    public LinkedList<ChatButtonMsgItem> MsgList { get; } = [];

    EventEnum[] Followed => InType == ChatInType.WorldBoss ? [EventEnum.Chat_OnWorldBossMsg] :
    [
        EventEnum.BroadCast_OnMsg, EventEnum.Chat_OnPublicMsg, EventEnum.Chat_OnGuildMsg, EventEnum.Chat_OnPrivateMsg,
        EventEnum.Chat_OnCrossServerMsg,
    ];

    public void BtnShowChatBoard() => ChatBoard.Show();
    public void BtnShowChatingSettingDialog() => ChatSettingDialog.Show();

    protected override void OnCreate()
    {
        this.Hear((ChannelHeard heard) => ShowNewMsg(heard.What, heard.Message));
        this.Hear((PrivateChatHeard heard) => ShowNewMsg(heard.What, heard.Message));
        this.Hear((BroadcastHeard heard) => ShowNewMsg(heard.What, heard.Message));
    }

    protected override void OnEnable()
    {
        foreach (var part in notOnTelevision) part.Active = !Client.Config.IsTVPackage;
        foreach (var channel in Followed) ShowHistoryChat(channel);
        RefreshScrollContent();
    }

    static bool IsWanted(EventEnum channel, object msg) => msg switch
    {
        BroadCastMsg news => Client.Chat.Broadcast.IsShow && news.Type != BroadCastMsgType.AcrossChat,
        ChatMsg when channel == EventEnum.Chat_OnPrivateMsg => Client.Chat.PrivateChat.IsShow,
        ChatMsg said => said.Type == ChatMsgType.Normal && Client.Chat.FindChannel(channel) is not { IsShow: false },
        _ => false,
    };

    // What was said weeks ago would stand there as the newest.
    static bool IsOfLastDay(object msg) =>
        Client.System.NowTimeStamp < (msg is ChatMsg said ? said.Time : ((BroadCastMsg)msg).Time) + ModSystem.OneDayTimeSeconds;

    // Without a message the channel was fetched anew.
    void ShowNewMsg(EventEnum channel, object? msg)
    {
        if (!Followed.Contains(channel)) return;
        if (msg is null) ShowHistoryChat(channel);
        else Add(channel, msg);
        RefreshScrollContent();
    }

    /// <summary>Puts a channel's latest messages in the place of its lines. Private ones are only shown as they come.</summary>
    void ShowHistoryChat(EventEnum channel)
    {
        IEnumerable<object>? latest = channel == EventEnum.BroadCast_OnMsg
            ? Client.Chat.Broadcast.GetLatestMsg(HistoryLines)
            : Client.Chat.FindChannel(channel)?.GetLatestMsg(HistoryLines);
        if (latest is null) return;
        foreach (var entry in MsgList.Where(entry => entry.Channel == channel).ToArray()) MsgList.Remove(entry);
        foreach (object msg in latest.Reverse().Where(IsOfLastDay)) Add(channel, msg);
    }

    void Add(EventEnum channel, object msg)
    {
        if (!IsWanted(channel, msg)) return;
        if (MsgList.Count >= MsgCountLimit) MsgList.RemoveFirst();
        MsgList.InsertByTime(msg is ChatMsg said ? new(channel, said) : new((BroadCastMsg)msg), static entry => entry.Time);
    }

    void RefreshScrollContent()
    {
        lines.Show([.. MsgList], TextColor);
        frame.ShowQuiet(MsgList.Count == 0);
    }
}

/// <summary>The chat's button beside the bar.</summary>
public sealed class ChatName : FunctionName
{
    public override SystemFunc? GetSystemFunc() => Client.Chat.GetFunc();

    public void Show() => ChatBoard.Show();

    protected override void OnEnable() => CheckMark(Client.Chat.NotifyMark);
}

/// <summary>Makes the bar higher, and low again.</summary>
public sealed class ResizeChatBoard : Component
{
    bool isOpen;

    public Motion tweenHeightScript = null!, tweenArrow = null!;

    /// <summary>How high it is before anybody has said something.</summary>
    public float quietHeight = 40;

    public void ShowQuiet(bool isQuiet)
    {
        if (!isOpen) Node.Rect!.Size = Node.Rect.Size with { Y = isQuiet ? quietHeight : tweenHeightScript.From.Y };
    }

    public void Btn__OpenWindow()
    {
        isOpen = !isOpen;
        tweenHeightScript.Play(isOpen);
        tweenArrow.Play(isOpen);
        UI.Dialog.Node.GetBelow<NextFuncShow>()?.Node.Active = !isOpen; // it stands where the bar grows to
    }
}
