using ImGuiNET;

namespace Game;

/// <summary>
/// Starts a battle at once, without a login or a server: <c>./play --fight Name</c> builds content/fights/Name.tree in place of the
/// host. Editions without a test account don't.
/// </summary>
public sealed class TestGameLoader : TestLoader<TestGameLoader>
{
    const string DebugTitle = "Test battle";
    const int TeamSize = 5, FirstLevel = 1001;

    public GameMode gameMode = GameMode.Campaign;
    public string SceneName = "BattleHarbor";
    public bool SortTeam;

    /// <summary>Whether keys cast the heroes' skills; see <see cref="KeyBoardSkillTest"/>.</summary>
    public bool TestEffect;

    /// <summary>How many times as fast as the party the enemies run up.</summary>
    public int testEnemySpped = 2;

    /// <summary>The player's document; all heroes are added to it.</summary>
    public string jsonData = """{"Player":{"ID":"1","Nickname":"试炼者","Level":100}}""";

    /// <summary>Begins the battle, or begins it anew.</summary>
    public void StartFakeGame()
    {
        if (gameMode is not (GameMode.Campaign or GameMode.Trial or GameMode.Tutorial or GameMode.WorldBoss))
        {
            Log.Error($"Not support entering {gameMode} from TestGameLoader!");
            return;
        }
        if (TestEffect) Node.GetOrAdd<KeyBoardSkillTest>();
        if (Client.Game.MapInfo is not null) Client.Game.CloseMap();
        NoticeTip.Clear(); // of how the last one ended
        MapInfo level = gameMode == GameMode.WorldBoss ? new FakeWorldBossInfo(SceneName, LevelData)
            : new FakeCampaignInfo(this, new() { MapID = FirstLevel, SceneName = SceneName });
        level.Data.SetLevelData(LevelData);
        var team = MakeTeam(TeamSize);
        if (SortTeam) team.SortHeros();
        Client.Game.SetUp(level, gameMode, team);
        level.InitEnemy();
        level.StartGame(null);
        GiveTime();
    }

    /// <summary>Reads the game data and begins the battle; later on, with whatever they say now.</summary>
    public void StartHost()
    {
        Client.Ins.Reset();
        Client.Network.ServerList.Add(new() { Index = 0, ID = "1", Name = "FakeServer", URL = "ws://127.0.0.1:0" });
        Client.Network.SelectServer(0);
        Client.DataPack.ClearPack(); // from now on, whatever modules ask is refused at once
        Client.Ins.SetInfoJson(JObject.Parse(jsonData)!);
        Client.Ins.StartInit(OnHostStarted);
    }

    /// <summary>Begins anew with one hero alone, whose skills keys cast.</summary>
    public void ShowSkill(string hero)
    {
        TestEffect = true;
        Hero1 = hero;
        Hero2 = "";
        Hero3 = "";
        Hero4 = "";
        Hero5 = "";
        Hero6 = "";
        StartFakeGame();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Enabled = Client.Ins == null;
        if (!Enabled) Log.Error("Client is inited! TestGameLoader are now disabled!");
    }

    protected override void OnStart()
    {
        Node.KeepAcrossScenes();
        new Node("Host").Add<Client>(static made => made.IgnoreScript = made.IgnoreUpdate = true);
        World.Get<DebugWindows>().IsAllowed = null; // nobody signs in here, and editions for players have no such battles
        StartHost();
        World.Get<DebugWindows>().Add(DebugTitle, FillDebugWindow);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        World.Get<DebugWindows>().Remove(DebugTitle);
    }

    void OnHostStarted(Exception? fault)
    {
        if (fault is not null)
        {
            Log.Exception("[TestLoader] The host doesn't start", fault);
            return;
        }
        foreach (var hero in Client.Hero.GetAllHeros(0, true))
            if (hero.MyInfo is null) Client.Me.AddHero(hero.ID);
        StartFakeGame();
    }

    void FillDebugWindow()
    {
        if (!Client.IsInited) return;
        if (ImGui.Button("Again")) StartFakeGame();
        if (World.Get<Drawing>().MainCamera is { } camera) ImGui.Checkbox("开关影子", ref camera.Shadows);
        ImGui.Text("Alone:");
        foreach (var hero in Client.Hero.GetAllHeros(0, true).OrderBy(static hero => hero.Prefab, StringComparer.Ordinal))
            if (ImGui.Button(hero.Prefab)) ShowSkill(hero.Prefab);
    }
}

/// <summary>The level of a test battle, which tells nobody of its end and offers to begin again.</summary>
public sealed class FakeCampaignInfo(TestGameLoader loader, MapData data) : MapInfo(data)
{
    public override bool ShowsResult => false;

    public override void StartGame(Action<bool>? onDone)
    {
        Client.Game.StartGame(Data.SceneName);
        onDone?.Invoke(true);
    }

    public override void GameWin(Action<bool>? onDone) => End("战斗胜利！", onDone);
    public override void GameFail(Action<bool>? onDone) => End("战斗失败！", onDone);

    void End(string outcome, Action<bool>? onDone)
    {
        onDone?.Invoke(true);
        NoticeTip.Show(new(outcome, 1, "再来一次", loader.StartFakeGame) { MustBeAnswered = true });
    }
}
