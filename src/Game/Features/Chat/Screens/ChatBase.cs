namespace GameUI;

/// <summary>Whatever has a line to talk in: the part ChatInput below it hands over what has passed the checks.</summary>
public abstract class ChatBase : Component
{
    public TextField inputChat = null!;

    string sentLine = "";

    /// <summary>The seconds until the next message may go.</summary>
    public virtual long Pause => 0;

    /// <summary>What the button says while a message may go.</summary>
    public virtual string SendCaption => "发送";

    public abstract void SendMsg(string text);

    /// <param name="text">What has become of the line in the checks.</param>
    internal void SendLine(string text)
    {
        sentLine = inputChat.Text;
        SendMsg(text);
    }

    /// <summary>Hears whether the message went; one that didn't stays in the line.</summary>
    protected void OnSent(bool isSent)
    {
        if (!isSent) TextTip.ShowFailed("消息发送失败");
        else if (!IsDestroyed) inputChat.TakeOut(sentLine);
    }
}

/// <summary>The checks before every message, and the button that counts a pause down.</summary>
public sealed class ChatSendButton : Component
{
    ChatBase chatBase = null!;

    public Label txtBtn = null!;
    public Button butSend = null!;

    public void Send()
    {
        if (UI.Tip.ShowList.Contains(UIType.Tip_Waiting)) return; // the last message is still on its way
        string text = chatBase.inputChat.Text.Replace(" ", "");
        if (chatBase.Pause > 0) TextTip.Show("您的发言过于频繁，请稍后再试");
        else if (!Client.Login.Info.CanSpeak) TextTip.Show("您当前处于禁言状态，请稍后再试");
        else if (string.IsNullOrWhiteSpace(text)) TextTip.Show("发送的内容为空，请先输入");
        else if (FeatureDoor.IsOpen(Client.Chat.GetFunc())) chatBase.SendLine(Client.Words.Filter(text, out _));
    }

    protected override void OnStart()
    {
        chatBase = Node.GetAbove<ChatBase>()!;
        chatBase.inputChat.Limit = ChatRules.LongestText;
        chatBase.inputChat.StaysOpen = true;
        OnFrame();
    }

    protected override void OnFrame()
    {
        txtBtn.Text = chatBase.Pause > 0 ? $"{chatBase.Pause}秒" : chatBase.SendCaption;
        butSend.SetGrey(chatBase.Pause > 0 || string.IsNullOrWhiteSpace(chatBase.inputChat.Text));
    }
}
