namespace GameClient;

/// <summary>Somebody asks to be the player's friend.</summary>
public sealed partial class FriendRequest
{
    public PlayerInfo Player { get; init; } = new();
}
