namespace GameClient;

/// <summary>What the device learns of the player's character.</summary>
public static class RoleData
{
    /// <summary>Whether there is a character to tell about: not before a server has been entered.</summary>
    public static bool IsKnown => Client.IsInited && Client.Network.NowServer is not null;

    /// <summary>The type says why: 1 named, 2 entered a server, 3 level-up, 4 quits.</summary>
    public static JObject Get(int type)
    {
        var server = Client.Network.NowServer!;
        var me = Client.Me;
        return new()
        {
            ["Type"] = type,
            ["Server_Id"] = server.UUID,
            ["Server_Name"] = server.Name,
            ["Open_Id"] = Client.Login.Info.OpenUID,
            ["Role_Id"] = me.PlayerID,
            ["Role_Name"] = me.GetNickName(),
            ["Role_Level"] = me.Level.ToString(),
            ["Role_Balance"] = me.Gem.Amount.ToString(),
            ["Role_VIP"] = me.VIPLevel.ToString(),
            ["Role_Guild"] = me.Guild?.Name ?? "无",
            ["Role_Power"] = me.GetTotalBattlePower(),
            ["Role_CreateTime"] = me.CreateAt,
        };
    }
}
