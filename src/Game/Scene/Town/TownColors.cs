namespace Game;

/// <summary>The colors of the names that float over the town.</summary>
public static class TownColors
{
    public static readonly Color
        Player = new(0.55f, 1, 0.55f),
        Pet = new(0.55f, 0.95f, 1),
        Champion = new(1, 0.36f, 0.3f),
        Portal = new(0.4f, 1, 1),
        Npc = new(1, 0.96f, 0.86f);

    /// <summary>The line above a character's name that says what it is there for.</summary>
    public static string Calling(string text) => $"<color=#ffd060>{Label.Escape($"<{text}>")}</color>";
}
