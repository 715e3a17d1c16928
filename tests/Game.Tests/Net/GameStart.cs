/*
 * Starts the game for a test and lets it act as the player. The constructor redirects folders,
 * server address, settings and device, and swaps the screens' methods for ones that write to Seen,
 * Waiting and Notice. A test then sets its answers, calls Begin, and alternates between UntilSeen,
 * which steps the world, and Press, which runs an action of the latest notice. What the game posts
 * to the server is kept in forms. Dispose undoes the global changes, so it has to run before
 * another test starts a game.
 */
using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;
using OrvPlugin.Security;
using OrvPlugin.Tests;
using OrvPlugin.Update;

namespace Game.Tests.Net;

/// <summary>
/// The whole host with the shipped content, from its start on. A scripted server takes the place of all services, and instead
/// of pictures there is a list of what the player would see.
/// </summary>
sealed class GameStart : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("start").FullName;
    static readonly string[] kept = ["XDG_CACHE_HOME", "XDG_DATA_HOME"]; // other players' notices lie in the latter
    /// <summary>
    /// Read by the initializer, thus before the constructor overwrites the variables; null stands
    /// for one that was not set.
    /// </summary>
    readonly string?[] keptBefore = [.. kept.Select(Environment.GetEnvironmentVariable)];
    readonly RealThreads threads = new(); // since this server may never answer
    readonly World world = new();
    readonly Replaced replaced = new();
    /// <summary>
    /// Page handlers add to this while the test reads it, hence a concurrent queue.
    /// </summary>
    readonly ConcurrentQueue<string> forms = new();

    public GameStart()
    {
        // Both variables have to point to the new folder before content and settings are opened
        // below.
        foreach (string name in kept) Environment.SetEnvironmentVariable(name, folder);
        Log.Written += Hear;
        ComponentKinds.Add(typeof(OrvPlugin.Http.HttpManager).Assembly);
        ComponentKinds.Add(typeof(Client).Assembly);
        ModConfig.LocalServices = Server.WebUrl.TrimEnd('/');
        PackedTables.CopyTo(folder + "/packed");
        GameContent.Open(DataFolder.Content, folder + "/packed");
        SettingsAES.Use(Saved, new byte[32]);
        SDKManager.Device = Device;
        ReplaceScreens();
        // These are only defaults: a later Answer for the same page replaces the handler.
        foreach (string page in new[] { "device", "mark" }) Answer(page, "{}");
        Answer("notice", """{"code":0}""");
    }

    public ScriptedServer Server { get; } = new();
    public TestDevice Device { get; } = new();
    public TestSettings Saved { get; } = new();
    public string Downloads => ResManager.Ins.FullDownloadDir;

    /// <summary>What the player saw, in order.</summary>
    public List<string> Seen { get; } = [];

    public List<string> Logged { get; } = [];

    /// <summary>How many waiting marks are open.</summary>
    public int Waiting { get; private set; }

    /// <summary>The forms that came to a page, without those of other pages.</summary>
    public string[] Forms(string page) =>
        [.. forms.Where(f => f.StartsWith(page + " ", StringComparison.Ordinal)).Select(f => f[(page.Length + 1)..])];

    /// <summary>Says what a page answers from now on.</summary>
    public void Answer(string page, string answer) => Answer(page, _ => answer);

    public void Answer(string page, Func<HttpRequest, string> answer) => Server.Pages[page] = async context =>
    {
        string fields = context.Request.HasFormContentType
            ? string.Join("&", (await context.Request.ReadFormAsync()).Select(f => $"{f.Key}={f.Value}"))
            : "";
        // The form is noted before the answer is worked out, so it is listed even if that fails. A
        // request without a form leaves just the page name and a blank, which Forms returns as an
        // empty string.
        forms.Enqueue($"{page} {fields}");
        await context.Response.WriteAsync(answer(context.Request));
    };

    /// <summary>
    /// Pages that the start itself asks for, such as update, need their answers before this call.
    /// </summary>
    public void Begin()
    {
        GameResources.Load("ui/UI")!.Build(world.Scene);
        new Node("Host").Add<Client>(c => c.ShowProgress = static (_, _) => { });
    }

    public void Until(Func<bool> isSo) =>
        world.StepUntil(isSo, () => $"seen: {string.Join("\n", Seen)}\nlogged: {string.Join("\n", Logged.TakeLast(20))}", 0.02f);

    /// <summary>Waits until the player sees this next, and forgets what came before.</summary>
    public void UntilSeen(string what)
    {
        Until(() => Seen.Exists(s => s.Contains(what)));
        // The match goes too, so the same entry can't satisfy two waits: with a, b, c seen,
        // waiting for b leaves c.
        Seen.RemoveRange(0, Seen.FindIndex(s => s.Contains(what)) + 1);
    }

    /// <summary>Presses a button of the last notice.</summary>
    public void Press(string button)
    {
        var notice = Notice!;
        // Cleared before the action runs, because the action may show the next notice, which would
        // otherwise be wiped out.
        Notice = null;
        if (button == notice.OkText) notice.OkAction?.Invoke();
        else if (notice.ButtonCount == 2 && button == notice.NoText) notice.NoAction?.Invoke();
        else Assert.Fail($"\"{notice.Content}\" has no button {button}");
    }

    public NoticeTipData? Notice { get; private set; }

    public void Step(int frames)
    {
        for (int i = 0; i < frames; i++) world.Step(0.02f);
    }

    /// <summary>
    /// The world stops before the server and the replaced methods that it uses go away. The folder
    /// is deleted only when nothing points to it any more, and a variable whose old value is null
    /// is removed again.
    /// </summary>
    public void Dispose()
    {
        world.Dispose();
        Server.Dispose();
        replaced.Dispose();
        threads.Dispose();
        Log.Written -= Hear;
        SDKManager.Device = new DesktopDevice();
        foreach (var (name, value) in kept.Zip(keptBefore)) Environment.SetEnvironmentVariable(name, value);
        Directory.Delete(folder, true);
        Resources.Refresh();
    }

    void Hear(LogLevel level, string line)
    {
        // Lines can be logged from several threads, and a List doesn't bear concurrent writers.
        lock (Logged) Logged.Add(line);
    }

    void ReplaceScreens()
    {
        replaced.Method(typeof(NoticeTip), "Show", a => { Notice = (NoticeTipData)a[0]; Seen.Add("notice " + Notice.Content); });
        replaced.Method(typeof(TextTip), "Show", a => Seen.Add($"toast {a[0]}"));
        replaced.Method(typeof(WaitingTip), "Show", _ => Waiting++);
        // One Close ends the waiting however many Shows came before, so the count is set to 0 and
        // not lowered by one.
        replaced.Method(typeof(WaitingTip), "Close", _ => Waiting = 0);
        replaced.Method(typeof(UpdateUI), "Show", a => Seen.Add($"{a[0]} {a[1]}"));
        replaced.Method(typeof(LoginUI), "Show", a => Seen.Add($"login as {a[0]}"));
        replaced.Method(typeof(SDKLoginUI), "Show", _ => Seen.Add("login at the channel"));
        replaced.Method(typeof(BindCardUI), "Show", _ => Seen.Add("bind card"));
        replaced.Method(typeof(EnterServer), "Show", _ => Seen.Add("door"));
        // The last argument is what follows the loading. It runs at once, so the game goes on
        // without a scene being loaded.
        replaced.Method(typeof(LoadingBar), "Show", a => { Seen.Add($"loading {a[0]}"); ((Action?)a[^1])?.Invoke(); });
        replaced.Method(typeof(GameUIInterface), "LoadSceneAsync", _ => { });
        replaced.Method(typeof(GameUIInterface), "EnterGameScene", _ => { });
        replaced.Method(typeof(UIEventManager), "Reset", _ => { });
    }

    /// <summary>A device that supports what the test names and hears what it is told.</summary>
    public sealed class TestDevice : IDevice
    {
        public HashSet<string> Supports { get; } = [];
        public string Network { get; set; } = "Wifi";
        public List<string> Told { get; } = [];

        public object? Call(DeviceFunction function, params object?[] arguments)
        {
            switch (function)
            {
                case DeviceFunction.GetDeviceID: return " d 1 ";
                case DeviceFunction.GetNetworkName: return Network;
                case DeviceFunction.IsSupport: return Supports.Contains((string)arguments[0]!);
                case DeviceFunction.IsLogined: return true;
                // The answer is the function's own name without Get, for example ChannelID, so a
                // test can tell where a value came from.
                case DeviceFunction.GetChannelID or DeviceFunction.GetPackMD5 or DeviceFunction.GetUserSource:
                    return function.ToString()[3..];
                case DeviceFunction.GetValue: return arguments[1];
                // Whatever isn't answered above is noted in Told as name and arguments; Trim
                // removes the blank that is left when there are no arguments.
                default:
                    Told.Add($"{function} {string.Join(" ", arguments)}".Trim());
                    return null;
            }
        }
    }
}
