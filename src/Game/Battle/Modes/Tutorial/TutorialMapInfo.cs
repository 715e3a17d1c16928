namespace GameClient;

/// <summary>The level of the opening battle, which a script describes and of which the server hears nothing.</summary>
public sealed class TutorialMapInfo(string sceneName, string music) : MapInfo(new() { SceneName = sceneName, BgMusic = music })
{
    readonly List<HeroInfo?> heroes = [];
    readonly List<EnemyDef> enemies = [];

    public override bool CanAutoFight => false;
    public override bool CanBoostFight => false;
    public override bool ShowsResult => false;

    public void AddHero(int id, int rank, int rating, int level) =>
        heroes.Add(new EnemyDef { ID = id, Rank = rank, Rating = rating, Level = level }.MakeHeroInfo(skillFactor: 1));

    /// <summary>They all come in the road's first area; a boss steps out of smoke.</summary>
    public void AddEnemy(int id, int level, int batch, bool isBoss) => enemies.Add(new()
    {
        ID = id, Rank = 1, Rating = 1, Level = level, AppearBatch = batch,
        BossType = isBoss ? BossType.Nightmare : BossType.Normal, AppearMode = isBoss ? AppearMode.AppearWithSmoke : AppearMode.Wait,
    });

    public override void StartGame(Action<bool>? onDone)
    {
        var team = new TeamInfo { HerosLimit = heroes.Count + 1 };
        foreach (var (place, hero) in heroes.Index()) team.Heros[place] = hero;
        LevelData.EnemyGroups = [new(enemies) { Camera = 180 }];
        Client.Game.SetUp(this, GameMode.Tutorial, team);
        InitEnemy();
        Client.Game.StartTutorialGame(Data.SceneName);
        onDone?.Invoke(true);
    }

    public override void GameWin(Action<bool>? onDone) => onDone?.Invoke(true);
    public override void GameFail(Action<bool>? onDone) => onDone?.Invoke(true);

    // Nothing here counts towards tasks.
    public override GameReward OnKillEnemy(EnemyDef enemy) => new();
}
