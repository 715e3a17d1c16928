namespace GameClient;

/// <summary>A level of the adventures as the game data describe it.</summary>
public partial class MapData;
