namespace GameClient;

/// <summary>What the device learns of the player's character.</summary>
public static class RoleData
{
    /// <summary>The type says why: 1 named, 2 entered a server, 3 level-up, 4 quits.</summary>
    public static JObject Get(int type) => throw new NotImplementedException();
}
