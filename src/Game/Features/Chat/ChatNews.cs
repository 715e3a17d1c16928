namespace GameClient;

/// <summary>What the server tells of a message in a <see cref="ChatRoom"/>.</summary>
public sealed record ChatNews(JToken Sender, string Text, long Time, ChatMsgType Type = ChatMsgType.Normal) : ServerReply;

/// <param name="Sender">Null for the player's own message.</param>
public sealed record PrivateChatNews(JObject? Sender, string Partner, string Text, long Time) : ServerReply;
