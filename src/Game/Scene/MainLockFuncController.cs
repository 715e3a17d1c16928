namespace GameUI;

/// <summary>The bars of feature buttons on the main menu.</summary>
public sealed partial class MainLockFuncController : Component
{
    /// <summary>From one button to the next, and where the first of the lower and of the right bar stands.</summary>
    public static float onceMoveLength = 130, bottomStartPos = -170, rightStartPos = 170;
}
