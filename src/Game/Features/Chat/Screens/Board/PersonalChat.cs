namespace GameUI;

/// <summary>The private page: the list of conversations, or one of them.</summary>
public sealed class PersonalChat : ChatBase
{
    public Node PlayerListObj = null!, ChatBoardObj = null!, goNobody = null!;
    public LoopListContent content = null!;
    public ChatLines lines = null!;
    public Label chatPlayerName = null!;

    /// <summary>The open conversation; null while the list is shown.</summary>
    [NotASetting] public PrivateChatSession? nowSession { get; private set; }

    public void OpenPlayerListBoard() => Show(null);

    public void OpenChatBoard(PrivateChatSession session)
    {
        inputChat.Text = ""; // it was meant for somebody else
        Show(session);
        lines.ScrollToNewest();
    }

    public override void SendMsg(string text)
    {
        if (nowSession is null) TextTip.Show("请选择玩家再发送私聊");
        else if (nowSession.Player.IsInBlackList) TextTip.Show("该好友已被你拉入黑名单，消息发送失败");
        else nowSession.SendMsg(text, (isSent, isBlack) =>
        {
            if (isBlack) TextTip.Show("消息已发出但被拒收，您已被对方加入黑名单");
            else OnSent(isSent);
        });
    }

    protected override void OnCreate() => this.Hear<PrivateChatHeard>(OnMsg);

    protected override void OnEnable()
    {
        OpenPlayerListBoard();
        Client.Chat.PrivateChat.GetMsg(isFetched => { if (isFetched && IsWorking) ShowAnew(); }); // a partner may have a new name or face
    }

    void OnMsg(PrivateChatHeard heard)
    {
        ShowAnew();
        if (heard.Message is { Player.IsMe: true }) lines.ScrollToNewest();
    }

    // The server keeps only so many conversations, and may have dropped the open one.
    void ShowAnew() => Show(nowSession is null ? null : Client.Chat.PrivateChat.StartSession(nowSession.Player));

    void Show(PrivateChatSession? session)
    {
        nowSession = session;
        PlayerListObj.Active = session is null;
        ChatBoardObj.Active = session is not null;
        if (session is null)
        {
            var sessions = Client.Chat.PrivateChat.GetSessionList();
            goNobody.Active = sessions.Count == 0;
            content.Refill(sessions);
            return;
        }
        chatPlayerName.Text = Label.Escape(session.Player.GetNickName());
        lines.Show(session.MsgList);
        session.ReadSession(null);
    }
}

/// <summary>A conversation in the list: with whom, and what was said last.</summary>
public sealed class ChatPlayerItem : ListItem<PrivateChatSession>
{
    public CommonPlayerIcon icon = null!;
    public CommonRedPoint sprRedPoint = null!;
    public Label labLast = null!, labTime = null!;

    public override void RefreshData()
    {
        var last = Info.MsgList.Last?.Value;
        icon.SetData(Info.Player);
        sprRedPoint.SetData(Info.NotifyMark);
        labLast.Text = last?.RichText ?? "";
        labTime.Text = last is null ? "" : CommonUtil.GetTimeAgo(Client.System.NowTimeStamp - last.Time);
    }

    public void Open() => ChatBoard.Show(Info);

    public void DeleteChat()
    {
        var chosen = Info; // the row may show another by the time the player agrees
        var page = Node.GetAbove<PersonalChat>()!;
        NoticeTip.Show(NoticeTipData.Loss("删除对话后聊天记录清空，是否删除此对话消息？", () => chosen.CloseSession(isClosed =>
        {
            if (isClosed && page.IsWorking) page.OpenPlayerListBoard();
        })));
    }
}
