namespace GameUI;

/// <summary>The line in which the player talks to the world boss's room.</summary>
public sealed class WorldBossChatBar : ChatBase
{
    public override void SendMsg(string text)
    {
        if (text == "") TextTip.Show("请输入内容");
        else Client.Chat.WorldBossChat.SendMsg(text, OnSent);
    }
}
