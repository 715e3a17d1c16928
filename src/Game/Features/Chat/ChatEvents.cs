namespace GameClient;

/// <summary>Somebody speaks in a channel. Without a message its lines were fetched, or some are gone.</summary>
[Tells(EventEnum.Chat_OnPublicMsg, EventEnum.Chat_OnGuildMsg, EventEnum.Chat_OnCrossServerMsg, EventEnum.Chat_OnWorldBossMsg)]
public sealed record ChannelHeard(ChatMsg? Message = null) : Happening;

[Tells(EventEnum.Chat_OnPrivateMsg)]
public sealed record PrivateChatHeard(ChatMsg? Message = null, PrivateChatSession? Session = null) : Happening;

[Tells(EventEnum.Chat_SendMsg)]
public sealed record ChatSaid(int Channel, string Text) : Happening;
