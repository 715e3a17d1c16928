namespace GameUI;

/// <summary>Version, legal notice and the way to customer service.</summary>
public sealed class UserFeedback : LoadUI
{
    public static void Show() => throw new NotImplementedException();
}

/// <summary>For which age the game is meant.</summary>
public sealed class AgeAppropriateTip : LoadUI
{
    public static void Show() => throw new NotImplementedException();
}
