namespace GameClient;

/// <summary>When a fight against a boss of many players is over.</summary>
public static class BossRules
{
    /// <summary>How long after a field has closed the last damage may still arrive; its rewards wait for that.</summary>
    public const int LastBlowSeconds = 60;
}
