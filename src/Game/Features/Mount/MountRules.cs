namespace GameClient;

/// <summary>What players may name their mounts.</summary>
public static class MountRules
{
    public const int LongestName = 4;
}
