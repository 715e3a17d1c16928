/*
 * Checks that settings are kept for each player apart, in a file `LocalSetting` under the folder
 * that `CacheFile.RootDir` names. `SignIn` plays a logout followed by a login, so a value read
 * after it has been through the file. All players of a test share one temporary folder, deleted at
 * the end.
 */
using OrvPlugin.Cache;

namespace Game.Tests.Core;

public sealed class ModSettingTests : IDisposable
{
    readonly World world = new();
    readonly string folder = Directory.CreateDirectory($"{DataFolder.User}/setting").FullName;
    readonly ModSetting setting;

    public ModSettingTests() => setting = new Node().Add<ModSetting>();

    public void Dispose()
    {
        Directory.Delete(folder, true);
        world.Dispose();
    }

    /// <summary>
    /// The order matters: the last player's settings are dropped first, and `RootDir` must name the
    /// new folder before `InitInfo` reads from it.
    /// </summary>
    void SignIn(string player)
    {
        setting.ResetInfo();
        CacheFile.RootDir = $"{folder}/{player}/";
        setting.InitInfo(new());
    }

    [Fact]
    [Logs("while nobody is in the game")]
    public void EachPlayerHasTheirOwn()
    {
        SignIn("1_7");
        Assert.True(setting.GetBool("Chat_Guild_IsShow", true));
        setting.SetBool("Chat_Guild_IsShow", false);
        setting.SetString("Name", "李白");
        SignIn("1_8");
        Assert.True(setting.GetBool("Chat_Guild_IsShow", true));
        SignIn("1_7");
        // "Name" holds text, so asking for it as a bool gives the default, true.
        Assert.Equal((false, "李白", true),
            (setting.GetBool("Chat_Guild_IsShow", true), setting.GetString("Name", ""), setting.GetBool("Name", true)));

        setting.ResetInfo();
        // Set between two players, the value is logged and lost: the next sign-in gets the
        // default, and what the player had saved is untouched.
        setting.SetBool("PowerFull", false); // nobody's
        SignIn("1_7");
        Assert.Equal((true, "李白"), (setting.GetBool("PowerFull", true), setting.GetString("Name", "")));
    }

    /// <summary>
    /// An empty file, one cut off in the middle and valid JSON that isn't an object must each read
    /// as no settings.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"Chat_Guild_IsShow\":fal")]
    [InlineData("[1]")]
    public void ADamagedFileMeansNoSettings(string content)
    {
        Directory.CreateDirectory(folder + "/1_7");
        File.WriteAllText(folder + "/1_7/LocalSetting", content);
        SignIn("1_7");
        Assert.True(setting.GetBool("Chat_Guild_IsShow", true));
        // Writing must work after a failed read too, and replace the damaged file, or the next
        // sign-in would give true again.
        setting.SetBool("Chat_Guild_IsShow", false);
        SignIn("1_7");
        Assert.False(setting.GetBool("Chat_Guild_IsShow", true));
    }
}
