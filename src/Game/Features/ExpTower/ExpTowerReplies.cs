namespace GameClient;

/// <summary>What the replies to runs and sweeps have in common.</summary>
/// <param name="Gained">The tower's experience of the day.</param>
/// <param name="Stamina">[value, since when it comes back]. Only the realm says it.</param>
public abstract record TowerReply(JArray Rows, int Level, int Exp, int Gained, int AdvancedLevel, int AdvancedExp, JArray? Stamina)
    : ServerReply;

/// <param name="Record">What the run is worth as the floor's record.</param>
public sealed record TowerRunReply(JArray Rows, int Level, int Exp, int Gained, int AdvancedLevel, int AdvancedExp,
    int Record, JArray? Stamina = null)
    : TowerReply(Rows, Level, Exp, Gained, AdvancedLevel, AdvancedExp, Stamina);

/// <param name="Tickets">What is left of them and of the cards.</param>
public sealed record TowerSweepReply(JArray Rows, int Level, int Exp, int Gained, int AdvancedLevel, int AdvancedExp,
    int Tickets, int DoubleCards, int SweepTickets, JArray? Stamina = null)
    : TowerReply(Rows, Level, Exp, Gained, AdvancedLevel, AdvancedExp, Stamina);
