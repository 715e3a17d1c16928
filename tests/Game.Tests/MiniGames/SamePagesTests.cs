/*
 * Plays each late game and opens each page twice from a fresh start, recording the frames as text,
 * and demands equal text both times. Play gathers the record per part through Note, which runs a
 * part and then cuts its lines off the shared writer.
 */
using OrvPlugin.Security;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>The casual games draw from the chance of a test and go by its clock, as all else does.</summary>
public sealed class SamePagesTests
{
    [Fact]
    public void WhoeverPlaysAndOpensTheSameAgainMeetsTheSameInEachFrame()
    {
        var (first, second) = (Play(), Play());
        // A part that recorded nothing would equal itself and prove nothing.
        Assert.DoesNotContain("", first.Values);
        // Lists the differing parts by name, so a failure says where to look.
        Assert.Equal([], first.Keys.Where(part => first[part] != second[part]));
    }

    /// <summary>The frames of each game and each page.</summary>
    static Dictionary<string, string> Play()
    {
        Dictionary<string, string> frames = [];
        using var lines = new StringWriter();
        SameFrames.BeginAnew();
        Recorder.Target = lines;
        using (var stage = new SignedInStage())
        {
            foreach (var (name, game) in LateGame.All) Note(name, () => Play(game, stage));
            foreach (var (name, page) in Pages.All) Note(name, () => Open(page, stage));
        }
        Recorder.Target = null;
        return frames;

        void Note(string name, Action part)
        {
            part();
            // Copied before the writer is cleared, so each part keeps only its own lines.
            frames[name] = $"{lines}";
            lines.GetStringBuilder().Clear();
        }
    }

    static void Play(LateGame game, SignedInStage stage)
    {
        TGame.Defines.IsTutorial = true;
        // The save must be in place before the game is entered.
        SettingsAES.SetString(new GameSave(game.Type).Key, game.Save);
        Visit.Enter(game.Type);
        game.GoOn(stage);
        game.Play(stage);
    }

    static void Open(Type page, SignedInStage stage)
    {
        Pages.EnterGameOf(page);
        Pages.Open(page);
        stage.Run(0.5f);
    }
}
