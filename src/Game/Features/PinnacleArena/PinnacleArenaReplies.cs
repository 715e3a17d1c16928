namespace GameClient;

/// <param name="ZonePlace">Means nothing to the game, like the time of locking.</param>
/// <param name="LastTime">When the wait began.</param>
/// <param name="LadderLength">How many places there are; 0 if the server doesn't tell.</param>
public sealed record PinnacleStateReply(
    int Season, long SeasonEnd, int ZonePlace, int Place, int PlayedToday, long LastTime, long LockedAt, int Best, int WorshipMoney = 0,
    int LadderLength = 0)
    : ServerReply;

/// <param name="Extra">What else a new best place has brought, [[item, amount], ...].</param>
public sealed record PinnacleWinReply(int Place, int Best, int GemsWon, int Gem, JArray Extra, JArray Rows) : ServerReply;
