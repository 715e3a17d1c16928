using Engine;
using GameClient;
using GameUI;
using OrvPlugin.Data.Json;
using OrvPlugin.Login;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;
using OrvPlugin.Security;
using OrvPlugin.Update;
using Realm;

namespace App;

/// <summary>
/// The game with services of its own. Content and services get ready on other threads while the window opens;
/// then come the title, the interface, and the host, which leads the player in.
/// </summary>
public sealed class LocalGame : IDisposable
{
    static readonly TimeSpan longestFarewell = TimeSpan.FromSeconds(2);

    readonly string packed = Path.Combine(DataFolder.Cache, "packed");
    readonly Task kinds, content;
    readonly Task<RealmHost> services;
    bool hasTestAccount;

    /// <summary>Begins to get ready.</summary>
    /// <param name="adapt">Changes what the services are started with, as tests do.</param>
    public LocalGame(string contentFolder, Func<RealmOptions, RealmOptions>? adapt = null)
    {
        DataFolder.MakeOurs();
        kinds = Task.Run(static () =>
        {
            ComponentKinds.Add(typeof(OrvPlugin.Http.HttpManager).Assembly);
            ComponentKinds.Add(typeof(Client).Assembly);
            Shell.CasualGames.Join();
        });
        content = Task.Run(() => GameContent.Find(contentFolder, packed));
        services = StartServices(Path.Combine(contentFolder, "config", "Config.json"), adapt);
    }

    /// <summary>A file of content/fights that begins in place of the login; only editions with a test account heed it.</summary>
    public string? TestFight { get; init; }

    /// <summary>The services, once they are there.</summary>
    public RealmHost? Services => services.IsCompletedSuccessfully ? services.Result : null;

    /// <summary>Opens the title in a world; the rest follows as soon as the services are there.</summary>
    public void Open(World world)
    {
        kinds.Wait();
        Task.WaitAny(content); // should it fail, so do the services, which the player is told
        Task.Run(static () => Resources.Load<Template>($"scenes/{UISceneName.SCENE_EMPTY}")?.Prepare()); // the interface comes first
        Template.Build("ui/UI");
        GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY);
        UpdateUI.Show("正在点亮灯火...", 0);
        Background.Count(services.ContinueWith(
            started => world.Post(() => StartHost(started)), TaskContinuationOptions.ExecuteSynchronously));
    }

    /// <summary>
    /// Tells the game of the program's end and lets the server hear what the player has done last. Call it before the world goes.
    /// </summary>
    public static void Close(World world)
    {
        world.Get<AppEvents>().TellEnd();
        long begun = Background.Clock.GetTimestamp();
        while (WebSocketPack.Ins.IsBusy && Background.Clock.GetElapsedTime(begun) < longestFarewell)
        {
            world.Step(0);
            Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        if (services.IsCompletedSuccessfully) services.Result.Dispose();
    }

    async Task<RealmHost> StartServices(string configuration, Func<RealmOptions, RealmOptions>? adapt)
    {
        await content;
        GameContent.PackAll();
        var edition = JObject.OptParse(File.ReadAllText(configuration));
        hasTestAccount = edition["TestAccount"].GetString() is { Length: > 0 };
        var options = new RealmOptions
        {
            Folder = DataFolder.User,
            GameData = Path.Combine(packed, "GameData.bytes"),
            GameDataPassword = Resources.Load<TextResource>("SQLitePassword")?.Text,
            TestAccount = edition["TestAccount"].GetString(),
            LimitsMinors = edition["LimitsMinors"].OptBool(false),
            KnowsVisitor = KnownAccount.HasVisitor,
            MessageKey = edition["PackEncrypt"].OptBool(false)
                ? new(AESKey.Key(PackConfig.PACK_KEY), AESKey.IV(PackConfig.PACK_KEY))
                : null,
        };
        return new(adapt?.Invoke(options) ?? options);
    }

    void StartHost(Task<RealmHost> started)
    {
        if (started.Exception is { } fault)
        {
            Log.Exception("[Start] The services can't be started", fault);
            string reason = fault.GetBaseException() is TimeoutException
                ? "另一个窗口里的游戏没有回应，请先关闭它，再打开游戏！"
                : GameContent.TellUnwritable(fault) ?? "游戏服务无法启动，请稍后再打开游戏！";
            NoticeTip.Show(new(reason, 1, "退出", World.Current.Get<AppEvents>().Quit));
            return;
        }
        var last = new LoginInfo();
        if (last is { Account: { Length: > 0 } account, Password: { Length: > 0 } password }) started.Result.Expect(account, password);
        if (TestFight is not null && hasTestAccount) Template.Build($"fights/{TestFight}");
        else new Node("Host").Add<Client>();
    }
}
