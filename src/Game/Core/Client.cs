namespace GameClient;

/// <summary>
/// The host: one component that lives for the whole run and holds the module of every feature.
/// Each feature adds its own accessor in its own folder: <c>public static ModHero Hero => Find&lt;ModHero&gt;();</c>
/// </summary>
public sealed partial class Client : Component
{
    readonly List<ClientModule> modules = [];
    readonly Dictionary<Type, ClientModule> byClass = [];
    Exception? configurationFault;

    /// <summary>The host of this run.</summary>
    public static Client Ins { get; private set; } = null!;

    /// <summary>Whether there is a host and the player is in the game.</summary>
    public static bool IsInited => Ins != null && Ins.Inited;

    /// <summary>The resource with the game data.</summary>
    public string DbFileName { get; set; } = "GameData";

    /// <summary>The resource with the configuration of this edition.</summary>
    public string ConfigFileName { get; set; } = "Config";

    /// <summary>Shows no version number, as in builds that never look for updates.</summary>
    public bool IgnoreUpdate { get; set; }

    /// <summary>Whether new players choose their hero without a script that leads them there.</summary>
    public bool IgnoreScript { get; set; }

    /// <summary>The classes of the modules to start, in order.</summary>
    [NotASetting] public IReadOnlyList<Type> ModuleClasses { get; set; } = ModuleOrder.Classes;

    /// <summary>Whether all modules have started; false again after <see cref="Reset"/>.</summary>
    [NotASetting] public bool Inited { get; set; }

    /// <summary>The modules found, in order.</summary>
    public IReadOnlyList<ClientModule> Modules => modules;

    /// <summary>The module of a class. Null only where a test made the host with a few of them.</summary>
    public static T Find<T>() where T : ClientModule => (T)Ins.byClass.GetValueOrDefault(typeof(T))!;

    protected override void OnCreate()
    {
        if (Ins != null)
        {
            Log.Error("Client has been created mutiple times!");
            Node.Destroy();
            return;
        }
        Ins = this;
        Node.KeepAcrossScenes();
        FindModules();
        Node.Add<ClientGUI>();
        Node.Add<GMMenu>();
        Node.Add<ContentReload>();
        try
        {
            Config?.InitConfig(ConfigFileName);
            Notification?.Init();
            Words?.InitDFA();
        }
        catch (Exception fault)
        {
            Log.Exception("[Client] The configuration can't be read", fault);
            configurationFault = fault;
        }
    }

    protected override void OnStart()
    {
        if (configurationFault is not null)
        {
            NoticeTip.Show(new("游戏配置读取失败，请重新安装游戏！", 1, "退出", World.Get<AppEvents>().Quit));
            return;
        }
        System?.DeviceActive();
        AudioController.Instance?.Init();
        if (startUp is null) Update?.DoUpdate(null); // a test battle has begun the start by itself
    }

    protected override void OnDisable()
    {
        modules.Clear();
        CloseDatabase();
    }

    // Modules that the scene doesn't place are added here, so that a new feature needs nothing but its class.
    void FindModules()
    {
        var placed = new List<ClientModule>();
        Node.GetAllBelow(placed);
        foreach (var kind in ModuleClasses)
        {
            var module = placed.Find(m => m.GetType() == kind) ?? (ClientModule)Node.Add(kind);
            modules.Add(module);
            byClass.Add(kind, module);
        }
    }
}
