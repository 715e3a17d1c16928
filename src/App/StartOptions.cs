using Engine;

namespace App;

/// <summary>What whoever starts the program asks of it.</summary>
public sealed class StartOptions
{
    const string Known = "--fight Name plays that battle of content/fights, --headless opens no window, and ./play takes --watch in front.";
    const string FromDesktop = "-psn_"; // macOS may add it to what its desktop opens

    /// <summary>The battle to begin with, without signing in.</summary>
    public string? Fight { get; }

    public bool HasWindow { get; } = true;

    /// <summary>What to tell in place of a game: there is a word that nobody understands, or a question.</summary>
    public string? Answer { get; }

    public StartOptions(params string[] words)
    {
        for (int i = 0; i < words.Length && Answer is null; i++)
            switch (words[i])
            {
                case "--fight":
                    Fight = words.ElementAtOrDefault(i + 1) is { } name && !name.StartsWith('-') ? words[++i] : "Trial";
                    Answer = TellMissing(Fight);
                    break;
                case "--headless":
                    HasWindow = false;
                    break;
                case "--help":
                    Answer = Known;
                    break;
                case var word when !word.StartsWith(FromDesktop, StringComparison.Ordinal):
                    Answer = $"\"{word}\" isn't understood. {Known}";
                    break;
            }
    }

    static string? TellMissing(string fight)
    {
        string[] fights = [.. Directory.GetFiles(Path.Combine(DataFolder.Content, "fights")).Select(Path.GetFileNameWithoutExtension)!];
        return fights.Contains(fight) ? null : $"There is no fight \"{fight}\", only {string.Join(", ", fights.Order())}";
    }
}
