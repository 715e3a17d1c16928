namespace GameClient;

/// <summary>What players may say, and how much of it is kept.</summary>
public static class ChatRules
{
    /// <summary>How many characters a player may say at once.</summary>
    public const int LongestText = 60;

    /// <summary>How many messages of a channel are kept, here and by the realm.</summary>
    public const int MostKept = 30;
}
