namespace GameClient;

/// <param name="Best">The best place that the player has won.</param>
/// <param name="LastTime">When the wait began.</param>
/// <param name="LockedAt">Never set.</param>
public sealed record ArenaStateReply(int Place, int Best, int PlayedToday, long LastTime, long LockedAt = 0) : ServerReply;

/// <param name="WorshipMoney">The gold that worship has left for the player.</param>
public sealed record ArenaLeadersReply(int Place, JArray Leaders, int WorshipMoney) : ServerReply;

/// <param name="Power">What the game of that player has reckoned.</param>
public sealed record DefendersReply(JArray Heroes, JObject? Pet, int Power) : ServerReply;

/// <param name="Levels">[level, experience] of each hero.</param>
/// <param name="PetLevel">The same of the pet.</param>
/// <param name="RivalPlace">Others may have moved both players since the fight began.</param>
public sealed record ArenaWinReply(int Place, JArray Levels, int GemsWon, int Gem, JArray? PetLevel, int? RivalPlace = null) : ServerReply;
