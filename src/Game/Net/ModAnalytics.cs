/*
 * Turns a few of the client's events into analytics calls. OnStart subscribes OnAllEvent to the
 * whole event stream; it handles login and early registration itself and, once the client is
 * initialised, passes other events through TryAnalytics to the switch in Analytics. Events without
 * a matching case there are ignored. The static helpers build report parameters and readable level
 * names.
 */
using OrvPlugin.Pack;

namespace GameClient;

/// <summary>Reports a player's milestones, except those that a developer's request has brought about.</summary>
public sealed class ModAnalytics : ClientModule
{
    const int AllStars = 3, LevelUpRole = 3;

    /// <summary>The parameters of a report, from keys and values in turn.</summary>
    public static Dictionary<string, object> Param(params object[] p)
    {
        // An odd count is only logged; the last key, left without a value, is dropped below and
        // the other pairs are still reported. A repeated key makes ToDictionary throw.
        if (p.Length % 2 != 0) Log.Error("Param should be pair!");
        return p.Chunk(2).Where(static pair => pair.Length == 2).ToDictionary(static pair => $"{pair[0]}", static pair => pair[1]);
    }

    /// <summary>
    /// True only while a pack whose action starts with GM_ is being invoked; with no such pack at
    /// work the null falls back to false.
    /// </summary>
    public static bool IsGMAction() => PackItem.NowInvokingPack?.A.StartsWith("GM_", StringComparison.Ordinal) ?? false;

    /// <summary>Such as 普通_01-03(1003).</summary>
    public static string GetCampaignLevelID(CampaignInfo campaignInfo) => LevelID(
        campaignInfo.Data.CampaignType switch { CampaignType.Normal => "普通", CampaignType.Elite => "精英", _ => "未知战役" },
        campaignInfo.Data.Chapter?.Index ?? 0, campaignInfo.Data.Index, campaignInfo.Data.MapID);

    public static string GetTrialLevelID(TrialInfo trialInfo) => LevelID(
        (int)trialInfo.Data.Chapter.TrialType switch { 1 => "宝藏", 2 => "试炼", _ => "未知试炼" },
        trialInfo.Data.Chapter.Index, trialInfo.Data.Index, trialInfo.Data.MapID);

    // The host has all its modules only then.
    protected override void OnStart() => Client.EventMgr.AddSysListener(EventEnum.AllEvent, OnAllEvent);

    /// <summary>
    /// Both indexes count from zero, so chapter 0 and level 2 give 01-03.
    /// </summary>
    static string LevelID(string kind, int chapter, int level, int mapID) => $"{kind}_{chapter + 1:00}-{level + 1:00}({mapID})";

    void OnAllEvent(EventEnum eventType, object[] param)
    {
        if (!Enabled || IsGMAction()) return;
        // Login and registration are tested here because they can come before the client is
        // initialised, when nothing else is reported.
        if (eventType == EventEnum.System_Login)
        {
            AnalyticsMgr.SetAccountID($"{Client.Login.Info.UserID}");
            AnalyticsMgr.SetAccountName(Client.Login.Info.Account ?? "");
        }
        else if (Client.IsInited) TryAnalytics(eventType, param);
        else if (eventType == EventEnum.AccountRegistration) AnalyticsMgr.Event($"{eventType}");
    }

    static void TryAnalytics(EventEnum eventType, object[] param)
    {
        // A fault in reporting must not reach whoever sent the event, so it is logged and reported
        // instead.
        try { Analytics(eventType, param); }
        catch (Exception fault)
        {
            Log.Exception($"[Analytics] Error! Event={eventType}, param={(param.Length == 0 ? "null" : string.Join(',', param))}", fault);
            AnalyticsMgr.Event("Syetem_AnalyticsException", Param("Exception", fault.GetType().FullName!, "EventType", $"{eventType}"));
        }
    }

    static void Analytics(EventEnum eventType, object[] param)
    {
        switch (eventType)
        {
            case EventEnum.System_ClientInited:
                if (Client.Network.NowServer is { } server) AnalyticsMgr.SetServer(server.UUID);
                AnalyticsMgr.SetLevel(Level);
                break;
            case EventEnum.Player_LevelUp:
                AnalyticsMgr.SetLevel(Level);
                if (RoleData.IsKnown) SDKManager.SubmitRoleData(RoleData.Get(LevelUpRole));
                break;
            // If the parameters can't be read as a beaten level, no case matches and nothing is
            // sent.
            case EventEnum.Game_Campaign_Win when Happening.Read(eventType, param) is LevelWon { IsBeaten: true } won:
                // Going from 0 to 3 stars sends both reports, from 2 to 3 only the second, and
                // from 3 to 3 neither.
                if (won.OldStars == 0) AnalyticsMgr.Event("Campaign_Win_First", Param(won.Level, Level));
                if (won.OldStars < AllStars && won.Stars == AllStars) AnalyticsMgr.Event("Campaign_Win_3Rank", Param(won.Level, Level));
                break;
            case EventEnum.Task_CompleteMainTask when Happening.Read(eventType, param) is MainTaskCompleted done:
                AnalyticsMgr.Event($"{eventType}", Param(done.Task, $"{Level}"));
                break;
            case EventEnum.SetScriptValue when Happening.Read(eventType, param) is ScriptValueKept kept:
                AnalyticsMgr.Event($"{eventType}", Param(kept.Script, $"{Level}"));
                break;
            case EventEnum.PaySuccess: AnalyticsMgr.Event($"{eventType}"); break;
        }
    }

    static int Level => Client.Me.Level.Level;
}
