namespace GameClient;

/// <summary>A mount as the game data describe it.</summary>
public partial class MountData;
