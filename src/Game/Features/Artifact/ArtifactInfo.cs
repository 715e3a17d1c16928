namespace GameClient;

/// <summary>An artifact that a player owns.</summary>
public partial class ArtifactInfo;
