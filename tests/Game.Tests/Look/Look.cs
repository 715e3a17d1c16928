/*
 * Gathers everything that can be drawn as subjects, each with a name, a file and an operation, and
 * has the studio draw those that the arguments name. Run reads the options, opens the content,
 * checks all names and then draws one subject after another. Sheets, AllScreens, AllPages and
 * Templates supply the subjects, which do no drawing until their operation is called. Paths of
 * finished pictures go to the standard output, complaints to the standard error, and the result is
 * 0 or 1.
 */
using System.Reflection;
using Engine.Tests;
using OrvPlugin.Focus;

namespace Game.Tests;

/// <summary>
/// Marks a static operation of the tests as a picture that ./look draws by the operation's name:
/// <code>
/// [Sheet] static void Duel(Studio studio) { studio.SignIn(); StartDuel(); studio.Strip(shots: 6, every: 0.5f); }
/// </code>
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SheetAttribute : Attribute;

/// <summary>Draws things by their names for people to look at: ./look.</summary>
static class Look
{
    const string Usage = """
        ./look Name... [options]    draws to artifacts/sheets/Name.png
          a screen's class          with its sample, for the test account
          a page of a casual game   with its game's name in front: TGame.HallBoard; TGame or Shell alone draws all
          a scene, figure, effect   or part of a place: by its file's name or its path below content
          a folder of those         such as models/pet or effects: all of them side by side
          a [Sheet] of the tests    whatever it sets up
          --size 2400x1080  --seconds 2 (after the beginning)  --new (for a new player)  --keys Right,Enter (of a remote control)
          --lift 1.3 (an effect above the ground)  --apart (each shot in a file of its own, in full size)
          --sparing (as it is drawn without a graphics card)
        """;

    const int LinesOfFault = 4;

    /// <summary>
    /// Templates outside these folders get no name. A new folder also needs a branch in
    /// DrawTemplates, or it is drawn as figures.
    /// </summary>
    static readonly string[] drawnFolders = ["scenes/", "models/", "effects/", "parts/places/"];

    /// <summary>
    /// Several subjects may share a Name, and several names a File.
    /// </summary>
    sealed record Subject(string Name, string File, Action<Studio> Draw);

    /// <summary>Fails on a name that nothing has, and when a mistake is logged.</summary>
    public static int Run(string[] arguments)
    {
        // Kept before the output is silenced, so that nothing but the paths of the pictures
        // reaches it.
        var results = Console.Out;
        Console.SetOut(TextWriter.Null); // mistakes go to the standard error
        if (LookOptions.Read(arguments) is not { Names.Count: > 0 } options) return Fail(Usage);
        DrawnFrames.SmoothEdges = !options.Sparing;
        WarmUp.Begin();
        Stage.OpenContent();
        Subject[] all = [.. Sheets(), .. AllScreens(), .. AllPages(), .. Templates()];
        // Names are checked before anything is drawn, so one mistyped name stops the whole run.
        if (options.Names.Find(name => !all.Any(subject => subject.Name == name)) is { } unknown) return Fail(Suggest(unknown, all));

        using var mistakes = new LoggedMistakes();
        // A name that fits several subjects draws them all, such as two templates of the same file
        // name in different folders.
        foreach (var subject in options.Names.SelectMany(name => all.Where(subject => subject.Name == name)))
            try { results.WriteLine(Studio.Draw(subject.File, options, subject.Draw)); }
            catch (Exception fault)
            {
                // For a new player the likely cause is told with the bare message; otherwise the
                // first four lines of the fault are enough to find it.
                string reason = options.Account == Account.New ? $"a new player may not have what it shows yet. {fault.Message}"
                    : string.Join('\n', $"{fault}".Split('\n').Take(LinesOfFault));
                // Logging it lets the remaining subjects be drawn, while mistakes still turns the
                // result into a failure.
                Log.Error($"[Look] {subject.Name} can't be drawn: {reason}");
            }
        return mistakes.All.Length == 0 ? 0 : Fail("mistakes were logged, see above");
    }

    /// <summary>
    /// Finds static methods only, and they must take a Studio and return nothing: CreateDelegate
    /// throws on any other shape, and since Run gathers all subjects first, that would stop every
    /// drawing.
    /// </summary>
    static IEnumerable<Subject> Sheets() =>
        from type in typeof(Look).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        where method.IsDefined(typeof(SheetAttribute))
        select new Subject(method.Name, method.Name, method.CreateDelegate<Action<Studio>>());

    static IEnumerable<Subject> AllScreens() =>
        Screens.All.Select(static screen => new Subject(screen.Class.Name, screen.Class.Name, studio => DrawScreen(studio, screen)));

    static IEnumerable<Subject> AllPages()
    {
        foreach (var (name, page) in MiniGames.Pages.All) yield return new(name, name, studio => MiniGames.Pages.Draw(studio, page));
        // The part before the first dot is the game: "TGame.HallBoard" gives "TGame", once however
        // many pages it has.
        foreach (string game in MiniGames.Pages.All.Keys.Select(static name => name.Split('.')[0]).Distinct())
            yield return new(game, game, studio => MiniGames.Pages.DrawAll(studio, game));
    }

    static IEnumerable<Subject> Templates()
    {
        string[] paths = [.. Resources.All<Template>().Where(static path => drawnFolders.Any(path.StartsWith)).Order()];
        // Each template answers to its path and to its bare name, both with the same file:
        // "models/hero/LingXiao" and "LingXiao" draw to models-hero-LingXiao.
        foreach (string path in paths)
            foreach (string name in new[] { path, Path.GetFileName(path) })
                yield return new(name, path.Replace('/', '-'), studio => DrawTemplates(studio, [path]));
        // Groups by the folder directly above, so a folder's picture leaves out what lies in
        // folders below it.
        foreach (var folder in paths.GroupBy(static path => Path.GetDirectoryName(path)!))
            yield return new(folder.Key, folder.Key.Replace('/', '-'), studio => DrawTemplates(studio, [.. folder]));
    }

    static void DrawScreen(Studio studio, Screen screen)
    {
        studio.SignIn();
        // Switched on before the screen opens, so that it opens as it would for somebody with a
        // remote control.
        if (studio.Options.Keys.Length > 0) FocusManager.Ins.Enable = true;
        // A screen that a new player can't show yet is opened with its sample all the same.
        if (studio.Options.Account == Account.New && screen.CanShow) screen.Show(); // as they find it, without what the samples bring
        else ScreenSamples.Open(screen);
        studio.Run(studio.Options.Seconds ?? 1);
        // The items' templates can be checked only now that the screen's layer exists; names
        // without an item are passed over.
        foreach (string part in screen.Info.ItemNames)
            if (screen.Layer.GetBaseItem(part) is { } item) Template.CheckOperations(item.Node);
        foreach (var key in studio.Options.Keys) Remote.Press(key);
        studio.Shoot();
    }

    static void DrawTemplates(Studio studio, string[] paths)
    {
        // The first path decides for all of them, which holds because a call brings one path or
        // those of a single folder.
        if (paths[0].StartsWith("scenes/")) SceneSheets.Draw(studio, paths);
        else if (paths[0].StartsWith("effects/")) EffectSheets.Draw(studio, paths);
        else FigureSheets.Draw(studio, paths);
    }

    static string Suggest(string name, Subject[] all)
    {
        // Min keeps names shorter than four letters from running over the end. The beginning finds
        // names with a wrong ending: "Duell" still suggests "Duel".
        string beginning = name[..Math.Min(name.Length, 4)];
        var alike = all.Select(static subject => subject.Name).Distinct()
            .Where(other => other.Contains(name, StringComparison.OrdinalIgnoreCase) || other.StartsWith(beginning));
        return $"nothing is named \"{name}\". Alike: {string.Join(" ", alike.Take(20).DefaultIfEmpty("nothing"))}";
    }

    /// <summary>
    /// Returns the exit code, so that Run can complain and leave in one statement.
    /// </summary>
    static int Fail(string reason)
    {
        Console.Error.WriteLine($"look: {reason}");
        return 1;
    }
}
