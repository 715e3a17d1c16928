using Engine.Tests;
using OrvPlugin.UI;
using OrvPlugin.Update;

namespace Game.Tests;

/// <summary>Reads every file of the content and builds all that can be built; whatever the log then complains of is a mistake.</summary>
public sealed class EveryFileTests : IDisposable
{
    static readonly string content = Path.Combine(DrawnFrames.RepositoryRoot(), "content");

    /// <summary>Who reads which files. Tables and the configuration are packed, which the tests of Core look at.</summary>
    static readonly Dictionary<string, Type?> readers = new()
    {
        [".tree"] = typeof(Template), [".clip"] = typeof(Clip), [".moves"] = typeof(Moves), [".svg"] = typeof(VectorImage),
        [".sound"] = typeof(Sound), [".music"] = typeof(Sound), [".glsl"] = typeof(Shader), [".material"] = typeof(Material),
        [".names"] = typeof(NameTable), [".lua"] = typeof(TextResource), [".txt"] = typeof(TextResource), [".json"] = null,
        [".table"] = null, [".md"] = null,
    };

    /// <summary>What other files draw upon: no resources by themselves.</summary>
    static readonly string[] notRead = ["theme.tree", "defs.svg"];

    readonly Stage stage = new(withGame: true);
    readonly LoggedMistakes mistakes = new();

    public void Dispose()
    {
        mistakes.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void EachIsReadWithoutAMistake()
    {
        Assert.All(Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories), static file =>
        {
            Assert.True(readers.TryGetValue(Path.GetExtension(file), out var reader), $"Nobody reads {file}");
            if (reader is not null && !notRead.Contains(Path.GetFileName(file)))
                Assert.NotNull(Resources.Load(reader, Path.ChangeExtension(Path.GetRelativePath(content, file), null).Replace('\\', '/')));
        });
        TellMistakes();
    }

    [Fact]
    public void WhatNamesStandForIsThere() => Assert.All(Resources.All<NameTable>(), static table =>
    {
        string folder = Path.Combine(content, Path.GetDirectoryName(table)!);
        Assert.All(Resources.Load<NameTable>(table)!.Paths, name =>
            Assert.NotEmpty(Directory.EnumerateFiles(Path.Combine(folder, Path.GetDirectoryName(name.Value)!),
                Path.GetFileName(name.Value) + ".*")));
    });

    [Fact]
    public void EachTemplateIsBuiltWithoutAMistake()
    {
        foreach (string path in Resources.All<Template>().Where(static path => path != "theme").ToArray())
        {
            // Parts of the interface wait for whoever gives them something to show; all else begins to live.
            bool isInterface = path.StartsWith("ui/", StringComparison.OrdinalIgnoreCase)
                || path.StartsWith("parts/ui/", StringComparison.OrdinalIgnoreCase);
            bool isTestFight = path.StartsWith("fights/", StringComparison.Ordinal); // it would start a second host
            var place = new Node(path, isInterface ? UI.Dialog.Node : null) { Active = !isInterface && !isTestFight };
            if (isInterface) place.Add<UiRect>();
            Template.Build(path, place);
            if (!isInterface) stage.Run(0.05f);
            if (!path.StartsWith("parts/", StringComparison.OrdinalIgnoreCase))
                Template.CheckOperations(place); // a part calls what its user has
            place.Destroy();
        }
        TellMistakes();
    }

    void TellMistakes()
    {
        // No realm is there to answer what the game asks at its hours.
        var others = mistakes.All.Where(static line => !line.Contains("Incorrect URL")).Distinct();
        Assert.True(!others.Any(), string.Join('\n', others));
    }
}
