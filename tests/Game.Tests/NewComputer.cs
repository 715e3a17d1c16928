using System.Text;
using Engine.Tests;
using OrvPlugin.Security;

namespace Game.Tests;

/// <summary>A computer on which nobody has played yet: the game finds folders of its own and remembers there what it likes.</summary>
sealed class NewComputer : IDisposable
{
    static readonly string[] variables = ["XDG_DATA_HOME", "XDG_CACHE_HOME"];

    readonly string folder = Directory.CreateTempSubdirectory("road").FullName;
    readonly string?[] before = Array.ConvertAll(variables, Environment.GetEnvironmentVariable);
    TestSettings settings = new();

    public NewComputer()
    {
        foreach (string variable in variables) Environment.SetEnvironmentVariable(variable, Path.Combine(folder, variable));
        DrawnFrames.Resize(new(1280, 720));
    }

    /// <summary>Starts the game. Only one at a time: the window and the modules are the tests' own.</summary>
    public PlayedGame Play(string? testFight = null, string? content = null) => new(settings, testFight, content);

    /// <summary>What a window remembers that is open from now on, beside others.</summary>
    public ISettingsStore OpenWindow() => new SharedSettings(Path.Combine(folder, "shared.json"));

    /// <summary>What the login remembered is gone, as after the loss of a file.</summary>
    public void ForgetSettings() => settings = new();

    /// <summary>The files in which a text can be read by whoever opens them.</summary>
    public FileInfo[] FindFiles(string text) =>
        Array.FindAll(new DirectoryInfo(folder).GetFiles("*", SearchOption.AllDirectories),
            file => file.Length > 0 && File.ReadAllBytes(file.FullName).AsSpan().IndexOf(Encoding.UTF8.GetBytes(text)) >= 0);

    /// <summary>A new account, from the login screen to the door. The first time one has to agree to the terms.</summary>
    public static void Register(PlayedGame game, string account, bool hasAgreed = false)
    {
        game.Click("注册账号");
        game.Write("3至15位字母或数字", account);
        game.Write("6至20位字母或数字", "sesame1");
        game.Write("再输入一次密码", "sesame1");
        if (!hasAgreed)
        {
            game.Click("《用户协议》");
            game.Click("同意");
        }
        game.Click("注册并登录");
    }

    /// <summary>Leaves the game from the main screen.</summary>
    public static void LogOut(PlayedGame game)
    {
        game.ClickOn("MainMidTopBoard/Player");
        game.Click("注销登录");
        game.Click("确定");
    }

    /// <summary>Written to a file that several windows have.</summary>
    internal sealed class SharedSettings : ISettingsStore
    {
        readonly Settings settings;

        public SharedSettings(string file)
        {
            settings = new(file);
            settings.Renew(); // as they are when it opens
        }

        public string? Read(string name) => settings.Has(name) ? settings.GetString(name) : null;

        public void Write(string name, string value)
        {
            settings.Set(name, value);
            settings.Save();
        }

        public void Renew() => settings.Renew();
    }

    public void Dispose()
    {
        for (int i = 0; i < variables.Length; i++) Environment.SetEnvironmentVariable(variables[i], before[i]);
        Directory.Delete(folder, true);
        Resources.Refresh(); // what lay there is gone
    }
}
