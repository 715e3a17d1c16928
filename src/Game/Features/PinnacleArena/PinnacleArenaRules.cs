namespace GameClient;

/// <summary>How many teams defend a place, and how large they are.</summary>
public static class PinnacleArenaRules
{
    /// <summary>Three heroes and a pet.</summary>
    public const int HeroLimit = 4;

    /// <summary>From 1, the summit, to 3, where those without a place are too.</summary>
    public static int StageOf(int ranking, int stage1, int stage2) => ranking < 1 || ranking >= stage1 ? 3 : ranking >= stage2 ? 2 : 1;

    /// <summary>Seven on the first stage, five on the second, three on the last.</summary>
    public static int TeamsOn(int stage) => 9 - 2 * stage;
}
