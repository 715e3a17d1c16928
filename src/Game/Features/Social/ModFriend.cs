namespace GameClient;

public sealed partial class Client
{
    public static ModFriend Friend => Find<ModFriend>();
}

/// <summary>The player's friends, and those whom the player doesn't want to hear.</summary>
public sealed partial class ModFriend : ClientModule
{
    readonly Dictionary<string, PlayerInfo> friends = [], blackList = [];

    /// <summary>The friend with this number, or null.</summary>
    public PlayerInfo? this[string playerID] => friends.GetValueOrDefault(playerID);

    public bool IsInBlackList(string playerID) => blackList.ContainsKey(playerID);

    public override void ResetInfo()
    {
        friends.Clear();
        blackList.Clear();
    }
}
