/*
 * Gives the player, the pets, the mounts and the realm's residents names that begin with a tag,
 * then opens the screens and examines each label that contains it. The residents' names come from
 * tables packed before the stage starts; the player's own are changed by calls after signing in.
 * Findings are gathered over all screens and reported together.
 */
using System.Text.RegularExpressions;
using OrvPlugin.Data.SQLite;

namespace Game.Tests.Ui;

/// <summary>
/// Players may call themselves, their guilds and their animals what looks like a tag, or a button's word. It is read as it was written, and
/// no guide takes it for the button.
/// </summary>
public sealed partial class OddNamesTests : IDisposable
{
    const string Odd = "<u>";

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("names");

    /// <summary>
    /// Runs after the test's using has disposed of the stage, which was given the packed tables in
    /// this folder.
    /// </summary>
    public void Dispose() => folder.Delete(true);

    [Fact]
    public void NoScreenTakesANameForMarkupNorAGuideForAButton()
    {
        using var stage = new SignedInStage(tables: PackWithOddNames());
        Call("Player", "ChangeName", $"{Odd}我");
        foreach (var (kind, pets) in Client.Pet.PetInfos)
            foreach (int index in pets.Keys) Call("Pet", "ChangeName", $"{Odd}宠", kind, index);
        foreach (int mount in Client.Mount.MountInfos.Keys) Call("Mount", "Rename", mount, $"{Odd}骑");
        SignedInStage.AwaitReplies();
        stage.Return();
        var problems = new SortedSet<string>();
        int seen = 0;
        foreach (var screen in Screens.All)
        {
            ScreenSamples.Open(screen);
            stage.Run(1);
            foreach (var label in Studio.Find<Label>(UI.Ins.Node).Where(static label => label.Text.Contains(Odd)))
            {
                seen++;
                // "<<u>我" counts as escaped and belongs in a rich text label; "<u>我" does not and
                // belongs in a plain one. Either mismatch is a problem.
                bool isEscaped = !Unescaped().IsMatch(label.Text);
                if (isEscaped != label.RichText) problems.Add($"{screen.Class.Name}: {label.Node.Path} reads \"{label.Text}\"");
                if (Signpost.Find(label.Text) is not null) problems.Add($"{screen.Class.Name}: guides point at {label.Node.Path}");
            }
            if (screen.Layer == UI.Dialog) UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
        // Keeps the test from passing when hardly any label with such a name was found.
        Assert.True(seen > 100, $"only {seen} names were seen");
    }

    static void Call(string module, string action, params JToken[] what) =>
        Client.DataPack.Ask(module, action, new(what), Assert.True);

    // In the realm alone: the residents and their guilds.
    string PackWithOddNames()
    {
        string tables = Path.Combine(folder.FullName, "tables"), packed = Path.Combine(folder.FullName, "GameData.bytes");
        foreach (string file in Directory.GetFiles(Path.Combine(DataFolder.Content, "tables"), "*", SearchOption.AllDirectories))
        {
            string text = File.ReadAllText(file);
            if (Path.GetFileName(file) is "Resident.table" or "ResidentGuild.table") text = FirstName().Replace(text, $"$1{Odd}");
            // Subfolders are flattened here, so two files of the same name would overwrite each
            // other.
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(tables).FullName, Path.GetFileName(file)), text);
        }
        TablePacker.Pack(tables, packed, PackedTables.Password);
        return packed;
    }

    /// <summary>
    /// Turns "12 | 张" into "12 | &lt;u&gt;张"; lines that don't begin with a number stay as they
    /// are.
    /// </summary>
    [GeneratedRegex(@"^(\d+ \| )", RegexOptions.Multiline)]
    private static partial Regex FirstName();

    [GeneratedRegex("(?<!<)<u>")]
    private static partial Regex Unescaped();
}
