namespace GameClient;

public enum FriendRequestState { NewRequest, Accepted, Refuced }

/// <summary>Somebody asks to be the player's friend.</summary>
public sealed class FriendRequest
{
    public FriendRequest() { }

    /// <summary>Reads a profile with "Time".</summary>
    public FriendRequest(JObject json)
    {
        Player = PlayerInfo.From(json);
        Time = json["Time"].AsLong();
    }

    public PlayerInfo Player { get; init; } = new();
    public long Time { get; init; }
    public FriendRequestState State { get; internal set; }

    /// <summary>The new friend comes with a message of the server's own.</summary>
    public void Accept(Action<bool>? onDone) =>
        Client.DataPack.Ask("Friend", "Accept", [Player.PlayerID], onDone, _ => Settle(FriendRequestState.Accepted));

    public void Refuse(Action<bool>? onDone) =>
        Client.DataPack.Ask("Friend", "Refuse", [Player.PlayerID], onDone, _ => Settle(FriendRequestState.Refuced));

    void Settle(FriendRequestState state)
    {
        State = state; // the list may have been fetched anew since, and hold another record
        Client.Friend.SettleRequestOf(Player.PlayerID, state);
    }
}
