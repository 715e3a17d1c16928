namespace GameClient;

/// <summary>What the replies to all wins and sweeps say of the player.</summary>
/// <param name="Advanced">The advanced level, [level, experience]. Only the realm says it.</param>
public abstract record StandingReply(int Stamina, long RestoreStart, int Level, int Exp, JArray? Advanced) : ServerReply;

/// <param name="Team">[level, experience] for each place, the pet's last.</param>
public abstract record WinReply(int Stamina, long RestoreStart, int Level, int Exp, JArray Team, int Gold, JArray Rows, JArray? Advanced)
    : StandingReply(Stamina, RestoreStart, Level, Exp, Advanced);

/// <param name="Played">Today's wins of the level.</param>
/// <param name="Battles">Those of all time, lost ones too.</param>
public sealed record CampaignWinReply(int Stamina, long RestoreStart, int Level, int Exp, JArray Team, int Gold, JArray Rows,
    int Played, int Battles, int PetEnergy = 0, long PetRestoreStart = 0, JArray? Advanced = null)
    : WinReply(Stamina, RestoreStart, Level, Exp, Team, Gold, Rows, Advanced);

/// <param name="Played">Today's battles, lost ones too.</param>
public sealed record GuildCampaignReply(int Stamina, long RestoreStart, int Level, int Exp, JArray Team, int Gold, JArray Rows,
    int Played, int PetEnergy = 0, long PetRestoreStart = 0, JArray? Advanced = null)
    : WinReply(Stamina, RestoreStart, Level, Exp, Team, Gold, Rows, Advanced);

/// <param name="Played">Today's wins in the chapter.</param>
/// <param name="DropChance">In percent.</param>
public sealed record TrialWinReply(int Stamina, long RestoreStart, int Level, int Exp, JArray Team, int Gold, JArray Rows,
    int Played, int DropChance, bool HasDropped, int PetEnergy = 0, long PetRestoreStart = 0, JArray? Advanced = null)
    : WinReply(Stamina, RestoreStart, Level, Exp, Team, Gold, Rows, Advanced);

/// <param name="PaidWith">What is left of the tickets or gems.</param>
public record SweepReply(int Stamina, long RestoreStart, int Level, int Exp, int Gold, JArray Rows, int PaidWith,
    int Played, JArray? Advanced = null)
    : StandingReply(Stamina, RestoreStart, Level, Exp, Advanced);

public sealed record TrialSweepReply(int Stamina, long RestoreStart, int Level, int Exp, int Gold, JArray Rows, int PaidWith,
    int Played, int DropChance, bool HasDropped, JArray? Advanced = null)
    : SweepReply(Stamina, RestoreStart, Level, Exp, Gold, Rows, PaidWith, Played, Advanced);

public sealed record TrialStartReply(int Stamina, long RestoreStart, int PetEnergy = 0, long PetRestoreStart = 0) : ServerReply;
