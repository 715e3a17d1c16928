namespace GameClient;

// How the kinds of battles differ for those who fight, whatever rules lead them. A new kind has to find its place in each of these.
public sealed partial class ModGame
{
    /// <summary>The battle before the first hero is chosen, which a script directs.</summary>
    public bool IsOpening => Mode == GameMode.Tutorial;

    /// <summary>Whether the enemies are another player's heroes.</summary>
    public bool Pvp => Mode is GameMode.Arena or GameMode.Conquest or GameMode.Glory or GameMode.EvilArena or GameMode.GuildAcross
        or GameMode.Mine or GameMode.PinnacleArena;

    /// <summary>Whether many players fight one boss at the same time.</summary>
    public bool IsBossOfMany => Mode is GameMode.WorldBoss or GameMode.GuildBoss;

    /// <summary>Whether a boss keeps its wounds for the next fight, as in a guild's campaign, too. Nobody can throw it back.</summary>
    public bool HasLastingBoss => IsBossOfMany || MapData is CampaignData { CampaignType: CampaignType.Guild };

    /// <summary>Whether enemies have life beyond measure, which no hero can take over.</summary>
    public bool HasGiants => HasLastingBoss || Mode == GameMode.ExpTower;

    /// <summary>Whether enemies spread out around whom they attack.</summary>
    public bool MakeEnemyFoolish => Mode is GameMode.Campaign or GameMode.Trial;

    /// <summary>Whether heroes leave marked ground by themselves, and the enemy at whom the player sends them is ringed.</summary>
    public bool IsLedByPlayer => Mode is GameMode.Campaign or GameMode.Trial or GameMode.Tutorial;

    /// <summary>Whether fighters choose by threat whom they attack; taunts work everywhere.</summary>
    public bool CountsThreat =>
        Mode is not (GameMode.Campaign or GameMode.Trial or GameMode.WorldBoss or GameMode.Conquest or GameMode.GuildBoss);
}
