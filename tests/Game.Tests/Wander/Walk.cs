using Game.Tests.State;

namespace Game.Tests.Wander;

/// <summary>Who walks, for how long, and on what kind of line and computer. README.md beside this tells how to choose.</summary>
sealed record Walk
{
    public Beginning Beginning { get; init; }

    /// <summary>Goes on with the saved game of this day instead; see SavedGame.</summary>
    public int Day { get; init; }

    public int Presses { get; init; } = Read("PRESSES", 120);
    public int Seed { get; init; } = Luck.Of(3);

    /// <summary>How many of a hundred things that the player asks for the realm refuses.</summary>
    public int Refused { get; init; } = Read("REFUSED", 0);

    /// <summary>After how many of a hundred requests the line is slow for a moment.</summary>
    public int Late { get; init; } = Read("LATE", 0);

    /// <summary>The frames of a second.</summary>
    public int Frames { get; init; } = Read("FRAMES", 30);

    public static int Read(string name, int usual) => int.Parse(Environment.GetEnvironmentVariable(name) ?? $"{usual}");
}
