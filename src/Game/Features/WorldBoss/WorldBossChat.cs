namespace GameClient;

/// <summary>The channel of the world boss's room.</summary>
public sealed class WorldBossChat() : ChatRoom("BossChat", EventEnum.Chat_OnWorldBossMsg, null)
{
    protected override bool IsOpen => Client.WorldBoss.GetFunc() is { Unlocked: true };
}

/// <summary>A line of the room's own about somebody who comes or goes. It is shown, and never kept in the channel.</summary>
public sealed class BossRoomNews : ChatMsg
{
    readonly string name, news;

    public BossRoomNews(string name, string news)
    {
        this.name = name;
        this.news = news;
        Player = new() { Nickname = "系统" };
        Msg = name + news;
        Time = Client.System.NowTimeStamp;
    }

    public override string RichText => $"<color=#96FF41>{Label.Escape(name)}</color>{news}";
}
