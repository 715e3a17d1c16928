/*
 * Checks that cached files are saved, read and deleted inside one root folder, that names leading
 * out of it are refused, and that a failed save keeps the old content. CacheFile.RootDir is
 * static, so the constructor points it at a temporary folder and Dispose puts it back before that
 * folder is removed. Tests look at the disk directly through the temporary folder to see what
 * CacheFile really did.
 */
using Engine;
using OrvPlugin.Cache;

namespace OrvPlugin.Tests.Cache;

public sealed class CacheFileTests : IDisposable
{
    readonly TemporaryFolder folder = new(DataFolder.User);

    public CacheFileTests() => CacheFile.RootDir = folder.File("player") + "/";

    public void Dispose()
    {
        CacheFile.RootDir = DataFolder.User + "/cache/";
        folder.Dispose();
    }

    [Fact]
    public void FilesAreKeptInFoldersUntilDeleted()
    {
        Assert.False(CacheFile.Read("Lua/Index", out string? text));
        Assert.True(CacheFile.Save("Lua/Index", "旧的内容，更长"));
        // Shorter than what was there, so any rest of the old content would show.
        Assert.True(CacheFile.Save("Lua/Index", "新"));
        Assert.True(CacheFile.Read("Lua/Index", out text));
        Assert.Equal("新", text);
        Assert.True(CacheFile.Save("Lua/1", [1, 2]));
        // Also proves that saving leaves no helper file behind. The names are sorted because the
        // file system promises no order.
        Assert.Equal(["1", "Index"], Directory.GetFiles(folder.File("player/Lua")).Select(Path.GetFileName).Order());

        Assert.True(CacheFile.DeleteFile("Lua/1"));
        Assert.Equal((false, true, false), (CacheFile.IsFileExist("Lua/1"), CacheFile.IsDirExist("Lua"), CacheFile.IsFileExist("Lua")));
        Assert.True(CacheFile.DeleteDir("Lua"));
        Assert.False(CacheFile.DeleteDir("Lua"));
        CacheFile.Save("A", "a");
        CacheFile.Clear();
        // Enumerating throws if the folder is missing, so the root itself has to outlast Clear.
        Assert.Empty(Directory.EnumerateFileSystemEntries(CacheFile.RootDir));
    }

    [Theory]
    [InlineData("/tmp/")]
    [InlineData("victim/")]
    public void NoOtherFolderBecomesTheirHome(string place) => Assert.Throws<ArgumentException>(() => CacheFile.RootDir = place);

    [Theory]
    [InlineData("../secret")]
    [InlineData("Notice/../../secret")]
    [InlineData("../player2/secret")]
    [InlineData("..")]
    [InlineData("")]
    [InlineData("Notice/..")]
    [InlineData("/")]
    [InlineData("bad\0name")]
    [Logs("can't be saved")]
    public void NamesStayInTheirFolder(string name)
    {
        folder.Write("secret", "outside");
        // Its path begins with the root's own, "player", so comparing the beginnings of paths
        // would not tell them apart.
        Directory.CreateDirectory(folder.File("player2"));
        folder.Write("player2/secret", "outside");
        CacheFile.Save("mine", "inside");
        // Each name is tried beside the full path of a file outside the root.
        foreach (string tried in new[] { name, folder.File("secret") })
        {
            Assert.False(CacheFile.Read(tried, out _) || CacheFile.Save(tried, "changed") || CacheFile.IsFileExist(tried)
                || CacheFile.IsDirExist(tried));
            Assert.False(CacheFile.DeleteFile(tried) || CacheFile.DeleteDir(tried));
        }
        Assert.Equal(("outside", "outside"), (File.ReadAllText(folder.File("secret")), File.ReadAllText(folder.File("player2/secret"))));
        // Names such as "Notice/.." mean the root itself, and deleting that would take this file
        // along.
        Assert.True(CacheFile.IsFileExist("mine"));
    }

    [Fact]
    [Logs("can't be saved")]
    public void AFailedOrInterruptedSaveLeavesTheOldContent()
    {
        CacheFile.Save("SignIn", "old");
        // A half-written helper file must not be taken for the content.
        folder.Write("player/SignIn.new", "hal"); // the program ended while it was writing
        Assert.True(CacheFile.Read("SignIn", out string? text));
        Assert.Equal("old", text);

        File.Delete(folder.File("player/SignIn.new"));
        // A folder in the helper file's place makes writing it fail.
        Directory.CreateDirectory(folder.File("player/SignIn.new")); // stands in for a full or broken disk
        Assert.False(CacheFile.Save("SignIn", "newer"));
        Assert.True(CacheFile.Read("SignIn", out text));
        Assert.Equal("old", text);
        CacheFile.Save("Notice/1", "x");
        Assert.False(CacheFile.Save("Notice", "a folder has this name"));
        Assert.True(CacheFile.IsFileExist("Notice/1"));
    }
}
