namespace GameClient;

public sealed partial class Client
{
    public static ModPlayer Player => Find<ModPlayer>();

    /// <summary>The player's own state.</summary>
    public static MeInfo Me => Player.Me;
}

/// <summary>The player's profile, level and looks.</summary>
public sealed partial class ModPlayer : ClientModule
{
    [NotASetting] public MeInfo Me { get; set; } = new();
    [NotASetting] public int DefaultFrame { get; set; }

    public PlayerHeadFrameInfo? GetPlayerHeadFrameInfo(int id) => throw new NotImplementedException();
}

/// <summary>A frame around a player's picture.</summary>
public sealed partial class PlayerHeadFrameInfo
{
    public SpriteData Icon { get; set; } = new();
    public int Type { get; set; }
}
