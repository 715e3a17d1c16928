namespace GameUI;

/// <summary>What screens tell each other.</summary>
public static class UIInfo
{
    static MeInfo? player;

    /// <summary>A new player is choosing a hero and a name.</summary>
    public static bool IsFirstStart { get; set; }

    /// <summary>Has every level-up of the player presented, until the logout.</summary>
    public static void RegisterPlayerUpgrade()
    {
        ForgetPlayer();
        player = Client.Me;
        player.OnUpgrade += ShowUpgrade;
    }

    /// <summary>Says what a closed feature still needs.</summary>
    public static void ShowFuncTip(SystemFunc func)
    {
        if (!func.IsVIPFunc) TextTip.Show(func.Description);
        else NoticeTip.Show(new($"{func.Description}\n是否查看VIP特权？", () => Screens.Open("DiamondDialog", true, func.TargetVIP)));
    }

    /// <summary>Makes it as new, for the next player.</summary>
    internal static void Reset()
    {
        ForgetPlayer();
        IsFirstStart = false;
    }

    static void ForgetPlayer()
    {
        if (player is not null) player.OnUpgrade -= ShowUpgrade;
        player = null;
    }

    static void ShowUpgrade(PlayerLevelState old, PlayerLevelState now)
    {
        Client.Login.LoginServer(2);
        TeamUpDialog.Show(old, now);
    }
}
