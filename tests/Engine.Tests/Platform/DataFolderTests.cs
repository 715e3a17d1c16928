/*
 * Checks where the user's files lie and what `DataFolder.MakeOurs` does with files that are
 * already there. The first test points HOME and XDG_DATA_HOME into a new folder and compares
 * `DataFolder.User` with them; the others work in whatever folder `DataFolder.User` names at that
 * moment. The environment belongs to the whole process, so the first test has to put it back even
 * when its check fails.
 */
namespace Engine.Tests.Platform;

public sealed class DataFolderTests
{
    [Theory]
    [InlineData("data", "data")]
    [InlineData(null, "home/.local/share")] // though there is no such home, as while its disk isn't mounted
    public void TheUsersFilesLieWhereTheSystemSays(string? data, string expected)
    {
        if (OperatingSystem.IsWindows() && data is null) return; // there no variable says where
        string folder = Directory.CreateTempSubdirectory("user").FullName;
        var before = (Environment.GetEnvironmentVariable("HOME"), Environment.GetEnvironmentVariable("XDG_DATA_HOME"));
        Set(Path.Combine(folder, "home"), data is null ? null : Path.Combine(folder, data));
        // With `data` null, XDG_DATA_HOME is unset and the place has to come from HOME:
        // folder/home/.local/share and then the program's name.
        try { Assert.Equal(Path.Combine(folder, expected, DataFolder.ProgramName), DataFolder.User); }
        finally
        {
            Set(before.Item1, before.Item2);
            Directory.Delete(folder, true);
        }
    }

    [Fact]
    public void WhatCameBackReadOnlyCanBeWrittenAgainAndOnlyByItsUser()
    {
        string locks = Path.Combine(Directory.CreateDirectory($"{DataFolder.User}/restored").FullName, "realm.lock");
        File.WriteAllText(locks, "");
        File.SetAttributes(locks, FileAttributes.ReadOnly);
        DataFolder.MakeOurs();
        Assert.False(File.GetAttributes(locks).HasFlag(FileAttributes.ReadOnly));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(DataFolder.User));
        Directory.Delete(Path.GetDirectoryName(locks)!, true);
    }

    [Fact]
    public async Task WhatAnotherWindowDeletesMeanwhileKeepsNobodyFromStarting()
    {
        string[] files = [.. Enumerable.Range(0, 20).Select(static i => $"{DataFolder.User}/{i}.new")];
        using var end = new CancellationTokenSource();
        var other = Task.Run(() =>
        {
            while (!end.IsCancellationRequested)
            {
                // Files come and go all the while, so `MakeOurs` can meet a name whose file is
                // gone by the time it is touched.
                foreach (string file in files) File.WriteAllText(file, "");
                foreach (string file in files) File.Delete(file);
            }
        });
        try { for (int i = 0; i < 1000; i++) DataFolder.MakeOurs(); }
        finally
        {
            // The loop looks at the token only between rounds, after its deletions, so no file
            // stays behind once the task has ended normally.
            await end.CancelAsync();
            await other;
        }
    }

    static void Set(string? home, string? data)
    {
        Environment.SetEnvironmentVariable("HOME", home);
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", data);
    }
}
