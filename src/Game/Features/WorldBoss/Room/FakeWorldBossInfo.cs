namespace Game;

/// <summary>The field of a test battle: open for this hour and the next, with nobody else in it and no server behind it.</summary>
public sealed class FakeWorldBossInfo : WorldBossInfo
{
    public FakeWorldBossInfo(string sceneName, string levelData) : base(Row(sceneName, new(JObject.Parse(levelData)!)))
    {
        var now = Client.System.NowTime;
        SetOpenTime(now.GetDayOfWeek(), now.Hour, 0);
        SetCloseTime(now.GetDayOfWeek(), now.Hour + 2, 0);
    }

    public override void StartGame(Action<bool>? onDone)
    {
        Client.Game.IsOnline = true;
        Client.Game.StartGame(Data.SceneName);
        onDone?.Invoke(true);
    }

    public override void Start(Action<bool>? onDone) => onDone?.Invoke(true);

    public override void BattleOver(long thisDamage, Action<bool>? onDone)
    {
        TotalDamage += thisDamage;
        onDone?.Invoke(true);
    }

    static WorldBossData Row(string sceneName, LevelData level) => new()
    {
        SceneName = sceneName, LevelData = level, Boss = level.Enemies.First().HeroData,
        Life = 2000, LevelMin = 20, LevelMax = 100, UpgradeInterval = 1,
    };
}
