namespace GameUI;

/// <summary>What screens tell each other.</summary>
public static class UIInfo
{
    const string recordTime = "_recordTime";

    static MeInfo? player;

    /// <summary>A new player is choosing a hero and a name.</summary>
    public static bool IsFirstStart { get; set; }

    /// <summary>Sent along when the arena is asked for rivals.</summary>
    public static bool IsFirstArena { get; set; }

    /// <summary>The player follows a task to this level of the campaign, which is marked meanwhile.</summary>
    public static bool IsTasking { get; set; }
    public static int CampaignTaskID { get; set; }

    /// <summary>The level that is offered was opened from the sources of an item, so the way back leads to the main screen.</summary>
    public static bool GetItemPlace { get; set; }

    /// <summary>The tabs that were open last.</summary>
    public static int GuildTaskPageIndex { get; set; }
    public static int GetGuildActivityPageIndex { get; set; }

    /// <summary>Hears the place of a piece that was put on.</summary>
    public static Action<int>? EquiptmentAction { get; set; }

    /// <summary>True the first time that it is asked on a day of this device.</summary>
    public static bool IsFirstEnterMainBoard
    {
        get
        {
            string today = Background.Clock.GetLocalNow().ToString("yyyy-MM-dd", System.Globalization.CultureInfo.InvariantCulture);
            if (Settings.User.Has(recordTime) && Settings.User.GetString(recordTime) == today) return false;
            Settings.User.Set(recordTime, today);
            return true;
        }
    }

    /// <summary>Has every level-up of the player presented, until the logout.</summary>
    public static void RegisterPlayerUpgrade()
    {
        ForgetPlayer();
        player = Client.Me;
        player.OnUpgrade += ShowUpgrade;
    }

    /// <summary>
    /// Says what a closed feature still needs; of a privilege also what it is, as the press may have been for something that leads there.
    /// </summary>
    /// <param name="before">What else there is to say of a privilege.</param>
    public static void ShowFuncTip(SystemFunc func, string before = "")
    {
        string question = $"{before}{func.DisplayName}：{func.Description}\n是否查看VIP特权？";
        if (!func.IsVIPFunc) TextTip.Show(func.Description);
        else NoticeTip.Show(new(question, () => DiamondDialog.ShowVIP(func.TargetVIP)));
    }

    /// <summary>Makes it as new, for the next player.</summary>
    internal static void Reset()
    {
        ForgetPlayer();
        IsFirstStart = IsFirstArena = IsTasking = GetItemPlace = false;
        CampaignTaskID = GuildTaskPageIndex = GetGuildActivityPageIndex = 0;
        EquiptmentAction = null;
    }

    static void ForgetPlayer()
    {
        if (player is not null) player.OnUpgrade -= ShowUpgrade;
        player = null;
    }

    static void ShowUpgrade(PlayerLevelState old, PlayerLevelState now)
    {
        Client.Login.LoginServer(2);
        if ((old.Level, now.Level) is (99, 100)) Client.Me.FullLevel(null);
        UI.Interface.ShowAfterResult(() => TeamUpDialog.Show(old, now));
    }
}
