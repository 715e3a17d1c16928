using System.Diagnostics;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

/// <summary>The whole course of a level's fight: for each frame a line that tells where everybody stands, with how much life.</summary>
static class Course
{
    public const string Command = "--course";

    const char Mark = '#'; // before each line, since what is logged comes out beside them

    /// <summary>Lets a team at the pace fight a level by itself.</summary>
    /// <param name="loadingFrame">How long the frames take while the level is loaded, and so how many there are.</param>
    public static List<string> Of(int level, float loadingFrame = 0.02f)
    {
        var data = Client.Campaign[level]!.Data;
        int pace = data.LevelData.Enemies.Max(static enemy => enemy.Level);
        TakeArtifactAtPace(pace);
        return Of(() => Rehearse(new HelpMapInfo(data), TeamAtPace(pace), loadingFrame: loadingFrame), level);
    }

    /// <summary>Lets both sides of a battle fight it out.</summary>
    public static List<string> Of(Action enter, int luck)
    {
        BattleRandom.Seed(Luck.Of(luck));
        enter();
        Driver.AutoUseSkill = true;
        List<string> course = [];
        Until(static () => Driver.gameIsOver, () => course.Add(Describe()));
        return course;
    }

    /// <summary>The same from a process of its own, on an older processor.</summary>
    public static List<string> ElsewhereOf(int level)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [typeof(Course).Assembly.Location, Command, $"{level}"])
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_EnableAVX2"] = "0" },
        };
        using var other = Process.Start(start)!;
        return [.. other.StandardOutput.ReadToEnd().Split('\n').Where(static line => line.StartsWith(Mark))];
    }

    /// <summary>What that process does.</summary>
    public static int Tell(string level)
    {
        using var stage = new SignedInStage();
        foreach (string line in Of(int.Parse(level))) Console.WriteLine(line);
        return 0;
    }

    static string Describe() => $"{Mark}{Driver.AreaTime} "
        + string.Join(" | ", CharacterManager.Everybody().ToList().Select(static one =>
            $"{one.c.heroInfo?.Data.ID} {one.characterState.fsm.currentState()} {one.characterHealth.HP} at {one.Position} "
            + $"facing {one.Node.Forward}, {one.characterState.animator.State} {one.characterState.animator.NormalizedTime}"));
}
