namespace GameClient;

/// <summary>Who may write about a hero, and how much.</summary>
public static class HeroCommentRules
{
    /// <summary>How far the player's own hero must have come before they may write about it, and how many letters then.</summary>
    public const int LeastLevel = 40, LeastRank = 3, LongestText = 50;
}
