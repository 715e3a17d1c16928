namespace GameUI;

/// <summary>A page that shows a channel while it is seen.</summary>
public abstract class ChannelPage : ChatBase
{
    public ChatLines lines = null!;

    protected abstract ChatChannel Channel { get; }

    public void SetData()
    {
        lines.Show(Channel.MsgList);
        Channel.Read();
    }

    protected override void OnCreate() => this.Hear<ChannelHeard>(OnMsg);

    protected override void OnEnable()
    {
        SetData();
        Channel.GetMsg(isFetched => { if (isFetched && IsWorking) SetData(); });
    }

    void OnMsg(ChannelHeard heard)
    {
        if (heard.What != Channel.MsgEvent) return;
        SetData();
        if (heard.Message is { Player.IsMe: true }) lines.ScrollToNewest();
    }
}

/// <summary>What the whole server hears. After each message the player has to pause.</summary>
public sealed class WorldChat : ChannelPage
{
    const int ChannelNumber = 0; // as tasks know it

    public int timer = 5;

    public override long Pause => UI.Dialog.Remember<Memory>().LastSend.WaitLeft(timer, Client.System.NowTimeStamp);

    protected override ChatChannel Channel => Client.Chat.PublicChat;

    public override void SendMsg(string text) => Client.Chat.PublicChat.SendMsg(text, isSent =>
    {
        OnSent(isSent);
        if (isSent) Client.EventMgr.Send(new ChatSaid(ChannelNumber, text));
        UI.Dialog.Remember<Memory>().LastSend = Client.System.NowTimeStamp;
    });

    sealed class Memory
    {
        public long LastSend;
    }
}

/// <summary>What all servers hear.</summary>
public sealed class AcrossChat : ChannelPage
{
    public override string SendCaption => $"发送({Client.Me.CrossServerAvailableTime})";
    protected override ChatChannel Channel => Client.Chat.CrossServerChat;

    public override void SendMsg(string text)
    {
        if (Client.Me.CrossServerAvailableTime < 1) GameUIInterface.ShowNoHornTip("跨服喇叭不足，前去商城购买？");
        else Client.Chat.CrossServerChat.SendMsg(text, OnSent);
    }
}

/// <summary>The latest broadcasts.</summary>
public sealed class SystemChat : Component
{
    const string Ink = "6F3819";

    public ChatBarLines lines = null!;
    public int showMsgCount = 35;

    protected override void OnCreate() => this.Hear(SetData, EventEnum.BroadCast_OnMsg);
    protected override void OnEnable() => SetData();

    static ChatButtonMsgItem OnPaper(BroadCastMsg msg) => new(msg) { Msg = UIData.Recolor(msg.Msg, UIData.StrColorDarkRed) };

    void SetData()
    {
        var news = Client.Chat.Broadcast.GetLatestMsg(showMsgCount).Where(static msg => msg.Type != BroadCastMsgType.AcrossChat);
        lines.Show([.. news.Reverse().Select(OnPaper)], Ink);
    }
}
