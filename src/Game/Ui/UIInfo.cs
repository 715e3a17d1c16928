namespace GameUI;

/// <summary>What screens tell each other.</summary>
public static partial class UIInfo
{
    /// <summary>A new player is choosing a hero and a name.</summary>
    public static bool IsFirstStart { get; set; }

    /// <summary>Has every level-up presented.</summary>
    public static void RegisterPlayerUpgrade() => throw new NotImplementedException();

    /// <summary>Says what a closed feature still needs.</summary>
    public static void ShowFuncTip(SystemFunc func) => throw new NotImplementedException();
}
