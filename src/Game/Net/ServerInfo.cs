namespace GameClient;

public enum ServerState { NewServer = 1, Smooth = 2, Full = 3, Repairing = 4 }

/// <summary>A game server of the list.</summary>
public sealed class ServerInfo
{
    /// <summary>Its number as players see it.</summary>
    public string ID { get; init; } = "";

    /// <summary>Its number for the services.</summary>
    public string UUID { get; init; } = "";

    public string Name { get; init; } = "";
    public string URL { get; init; } = "";
    public string Tag { get; init; } = "";
    public ServerState State { get; init; }

    /// <summary>The player's character there, if there is one.</summary>
    public ServerPlayerInfo? MeInfo { get; init; }

    /// <summary>Its place in the list.</summary>
    public int Index { get; set; } = -1;
}

/// <summary>What the list shows of the player's character on a server.</summary>
public sealed record ServerPlayerInfo(int AvatarID, int Level, int VIPLevel);
