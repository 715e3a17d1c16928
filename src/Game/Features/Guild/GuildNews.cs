namespace GameClient;

// What the server tells by itself. Members, here and in events, are named by their numbers.

/// <summary>A request to join was accepted or refused.</summary>
/// <param name="By">The officer's name.</param>
public sealed record GuildAnswerNews(JToken Guild, string Name, string By) : ServerReply;

public sealed record KickoutNews(string Member, string Name, string By) : ServerReply;

/// <summary>The master has handed the guild over, or was away for so long that somebody took their place.</summary>
/// <param name="Member">After handing over the new master, otherwise the old one; and then the other of the two.</param>
public sealed record MasterNews(string Member, string Name, string Other, string OtherName) : ServerReply;

public sealed record DutyNews(string Member, string Name, GuildDuty Former, GuildDuty Duty, string By) : ServerReply;

/// <summary>The guild's ladder of tasks has moved on.</summary>
/// <param name="Level">Of its activity, as <see cref="GuildInfo.InitActivity"/> reads it.</param>
public sealed record GuildActivityNews(int Points, JObject Counters, JArray? Level) : ServerReply;
