/*
 * Tests that Settings writes its values to a file and reads them back, also when several programs
 * share the file, when it is damaged and when it can't be written. Each test works on a path below
 * a temporary folder of its own, saves, and then looks through a second Settings, so that what it
 * sees has come from the disk. The test runner makes a new instance for each test, and Dispose
 * removes the folder afterwards.
 */
namespace Engine.Tests.Platform;

public sealed class SettingsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("settings").FullName;
    /// <summary>
    /// The folder "deep" doesn't exist at first, so a save has to make it. The name hides
    /// System.IO.File in this class, which is therefore written out in full.
    /// </summary>
    string File => Path.Combine(folder, "deep", "settings.json");
    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void ValuesOfEachKindComeBackFromTheFile()
    {
        var settings = new Settings(File);
        settings.Set("name", "木兰 \"1\"\n");
        settings.Set("level", -7);
        settings.Set("volume", 0.1f);
        settings.Set("music", true);
        settings.Set("gone", 1);
        settings.Delete("gone");
        Assert.True(settings.Save());

        var again = new Settings(File);
        Assert.Equal(("木兰 \"1\"\n", -7, 0.1f, true),
            (again.GetString("name"), again.GetInt("level"), again.GetFloat("volume"), again.GetBool("music")));
        Assert.False(again.Has("gone"));
        Assert.Equal(5, again.GetInt("name", 5)); // a value of another kind counts as none
    }

    [Fact]
    public void SeveralProgramsKeepEachOthersValues()
    {
        Parallel.For(0, 8, program =>
        {
            var settings = new Settings(File);
            for (int i = 0; i < 20; i++)
            {
                settings.Set($"{program}.{i}", i);
                Assert.True(settings.Save());
            }
        });
        var all = new Settings(File);
        // Entry n stands for program n / 20 and its value n % 20: 47 is looked up as "2.7" and has
        // to be 7. A missing value would come back as -1.
        Assert.All(Enumerable.Range(0, 160), n => Assert.Equal(n % 20, all.GetInt($"{n / 20}.{n % 20}", -1)));
    }

    [Fact]
    [Logs("is damaged")]
    public void ADamagedFileIsSetAside()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(File)!);
        System.IO.File.WriteAllText(File, "{\"level\": \"5\", \"na");
        var settings = new Settings(File);
        Assert.Equal(1, settings.GetInt("level", 1));
        settings.Set("level", 2);
        Assert.True(settings.Save());
        Assert.Equal(2, new Settings(File).GetInt("level"));
        string aside = Assert.Single(Directory.GetFiles(Path.GetDirectoryName(File)!, "*.damaged-*"));
        Assert.StartsWith("{\"level\": \"5\"", System.IO.File.ReadAllText(aside));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"level\": \"5\", \"na")]
    [Logs("is damaged")]
    public void AfterADamageItGoesOnAsTheLastRunBegan(string left)
    {
        foreach (int level in new[] { 1, 2, 3 })
        {
            var run = new Settings(File);
            run.Set("level", level);
            Assert.True(run.Save());
        }
        System.IO.File.WriteAllText(File, left);
        var settings = new Settings(File);
        // The third run began with the 2 that the second had saved, so 2 comes back and not the
        // lost 3.
        Assert.Equal(2, settings.GetInt("level"));
        settings.Set("name", "木兰");
        Assert.True(settings.Save());
        Assert.Equal((2, "木兰"), (new Settings(File).GetInt("level"), new Settings(File).GetString("name")));
    }

    [Fact]
    [Logs("can't be written")]
    public void AFailedSaveKeepsTheChangesForTheNext()
    {
        Directory.CreateDirectory(File); // a folder stands in the file's place
        var settings = new Settings(File);
        settings.Set("level", 2);
        Assert.False(settings.Save());
        Directory.Delete(File);
        // Nothing is set again, so the 2 must have outlived the failed save.
        Assert.True(settings.Save());
        Assert.Equal(2, new Settings(File).GetInt("level"));
    }
}
