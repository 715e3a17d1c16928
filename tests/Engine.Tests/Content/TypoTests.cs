/*
 * Feeds small faulty content files to Resources and checks that the one logged complaint names
 * file, line and mistyped text, then that six words for yes and no are understood in sounds, clips
 * and trees alike. Each case writes its text into a temporary folder, adds that folder to
 * Resources and loads the asset by the name "file". Dispose takes the folder away again and
 * refreshes Resources.
 */
namespace Engine.Tests.Content;

/// <summary>Whatever the kind of file, a mistyped value is told, and not taken for another.</summary>
public sealed class TypoTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("typos").FullName;

    public void Dispose()
    {
        // The folder goes first, so that Refresh looks at a disk without it.
        Directory.Delete(folder, true);
        Resources.Refresh();
    }

    /// <summary>
    /// A template comes back as the node it builds, so callers cast to Node there and to the asked
    /// kind elsewhere.
    /// </summary>
    object? Load(Type kind, string ending, string text)
    {
        File.WriteAllText($"{folder}/file.{ending}", text);
        Resources.AddFolder(folder);
        var loaded = Resources.Load(kind, "file");
        return loaded is Template template ? template.Build() : loaded;
    }

    [Theory, Logs("file.")]
    [InlineData(typeof(Sound), "sound", "sound loop=yse\nsine", "(1): \"yse\" isn't yes or no")]
    [InlineData(typeof(Sound), "music", "music loop=yse", "(1): \"yse\" isn't yes or no")]
    [InlineData(typeof(Clip), "clip", "clip seconds=1\n  loop=yse", "(2): \"yse\" isn't yes or no")]
    [InlineData(typeof(Clip), "clip", "clip seconds=1 mirrored=yse", "(1): \"yse\" isn't yes or no")]
    [InlineData(typeof(Clip), "clip", "clip seconds=1\n0 Arm.1=3", "(2): \"1\" isn't one of Turn, Move, Size")]
    [InlineData(typeof(Moves), "moves", "rest clip=none loop=yse", "(1): \"yse\" isn't yes or no")]
    [InlineData(typeof(Moves), "moves", "rest clip=none final=yse", "(1): \"yse\" isn't yes or no")]
    [InlineData(typeof(Template), "tree", "Node\n  Node off=yse", "(2): off: \"yse\" isn't yes or no")]
    [InlineData(typeof(Template), "tree", "Node\n  Camera area=0,1", "(2): area: \"0,1\" isn't 4 numbers with commas")]
    [InlineData(typeof(Material), "material", "plain blend=2", "(1): \"2\" isn't one of Solid, ")]
    [InlineData(typeof(VectorImage), "svg", "<svg\n viewBox=\"0 0 6O 60\"/>", "(2): \"6O\" isn't a number")]
    public void ItIsToldWithItsPlace(Type kind, string ending, string text, string told)
    {
        using var world = new World();
        using var heard = new LoggedMistakes();
        Load(kind, ending, text);
        // The told text begins with the line in brackets, as in file.sound(1). Single also fails
        // if one typo is logged twice.
        Assert.Contains($"file.{ending}{told}", Assert.Single(heard.All));
    }

    [Theory, InlineData("yes", true), InlineData("on", true), InlineData("true", true)]
    [InlineData("no", false), InlineData("off", false), InlineData("false", false)]
    public void EachWordForYesAndNoCountsEverywhere(string word, bool isYes)
    {
        using var world = new World();
        var sound = (Sound)Load(typeof(Sound), "sound", $"sound loop={word}\nsine")!;
        var clip = (Clip)Load(typeof(Clip), "clip", $"clip seconds=1 loop={word}\n0 Arm=3")!;
        var node = (Node)Load(typeof(Template), "tree", $"Node\n  Node off={word}\n  Node if={word}")!;
        // With "no" the first child stays active and the second is left out, so its four values
        // are false, the count being 1.
        bool[] said = [sound.Loops, clip.Loops, !node.Children[0].Active, node.Children.Count == 2];
        Assert.All(said, said => Assert.Equal(isYes, said));
    }
}
