namespace GameClient;

/// <summary>A feature of the game with the condition that opens it.</summary>
public sealed class SystemFunc
{
    public string FuncName { get; init; } = "";
    public string DisplayName { get; init; } = "";
    public string Description { get; init; } = "";
    public SpriteData Icon { get; init; } = new();

    /// <summary>Whether its opening is announced.</summary>
    public bool IsNortify { get; init; }

    public string? RequireFuncName { get; init; }

    /// <summary>The feature that has to be open before this one can be.</summary>
    public SystemFunc? RequireFunc => throw new NotImplementedException();

    public TaskChecker Checker => throw new NotImplementedException();

    /// <summary>Whether the player may use it.</summary>
    public bool Unlocked => throw new NotImplementedException();

    public bool IsVIPFunc => throw new NotImplementedException();
    public int TargetVIP => throw new NotImplementedException();
    public int TargetPlayerLevel => throw new NotImplementedException();
}
