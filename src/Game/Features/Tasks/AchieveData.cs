namespace GameClient;

/// <summary>An honour that players earn by their achievements: a frame or a name.</summary>
public sealed partial class AchieveData
{
    public int ID { get; init; }
    public string Name { get; init; } = "";

    /// <summary>1 for frames.</summary>
    public int Type { get; init; }

    /// <summary>The score that it takes.</summary>
    public int NeedScore { get; init; }

    public SpriteData? Frame { get; init; }
}
