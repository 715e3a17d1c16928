/*
 * Levels made from short JSON texts are read, written back and played without a scene, to check
 * waves, drops and rewards. Other tests go through the levels in the tables and the switches that
 * the game keeps for each mode. Enemy writes one enemy, Make wraps the waves in a level, and
 * PlainLevel lets MapInfo be used without a real battle. The stage signs in a new account for each
 * test and is disposed after it.
 */
namespace Game.Tests.Battle;

public sealed class BattleLevelTests : IDisposable
{
    const int Potion = 30400, Stone = 30300;

    readonly SignedInStage stage = new(Account.New);

    public void Dispose() => stage.Dispose();

    [Fact]
    [Logs("A wave without enemies")]
    public void WavesAreReadInBatchesAndWrittenBack()
    {
        // Of the four waves written here two groups remain. In the first, an enemy without a batch
        // joins batch 0, and as nobody has batch 1, that stays as an empty list, so 9001 keeps its
        // index 2.
        var level = Make($$"""
            {"Camera":"3","Enemys":[{{Enemy(9008, "BossType:1,IsShow:true")}},{{Enemy(9001, "Batch:2,IsShow:true")}},{{Enemy(9002)}}]},
            {"Camera":"1|2|3","Enemys":[{{Enemy(9003, "Appear:3")}}]},
            {"Camera":0,"Enemys":[]}, {"Camera":0,"Enemys":[{{Enemy(9001, "Batch:-1")}}]}
            """);
        var groups = level.LevelData.EnemyGroups;
        Assert.Equal([3f, 0], groups.Select(static group => group.Camera));
        Assert.Equal([[9008, 9002], [], [9001]], groups[0].EnemyList.Select(static batch => batch.ConvertAll(static enemy => enemy.ID)));
        Assert.Equal([9001, 9008], level.Data.GetDisplayEnemyTeam().Select(static enemy => enemy.ID));
        string written = level.LevelData.ToJson().ToString();
        // The text goes through the parser and then through the copying constructor, so a field
        // that either of them drops shows as a difference.
        Assert.Equal(written, new LevelData(new LevelData(JObject.Parse(written)!)).ToJson().ToString());
        Assert.Equal(AppearMode.AppearWithSmoke, new LevelData(JObject.Parse(written)!).Enemies.Last().AppearMode);
    }

    [Fact]
    public void EveryLevelHasEnemiesThatTheGameKnows()
    {
        // A level whose enemy has an ID that the hero tables lack would get no HeroData.
        MapData[] levels =
        [
            .. Enum.GetValues<CampaignType>().SelectMany(Client.Campaign.GetAllChapters)
                .SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data),
            .. Enum.GetValues<TrialType>().SelectMany(Client.Trial.GetAllChapters)
                .SelectMany(static chapter => chapter.Trials.Values).Select(static level => level.Data),
            .. Client.TaskCampaign.CampaignInfos.Values.Select(static level => level.Data),
        ];
        Assert.All(levels, static level =>
        {
            Assert.NotEmpty(level.LevelData.Enemies);
            Assert.All(level.LevelData.Enemies, static enemy => Assert.NotNull(enemy.HeroData));
        });
    }

    [Fact]
    public void DropsGoToTheEnemiesByWeightAndKillsGatherThem()
    {
        var level = Make($$"""{"Camera":0,"Enemys":[{{Enemy(9001, "Drop:1")}},{{Enemy(9001)}},{{Enemy(9001, "Drop:3,BossType:1")}}]}""");
        level.Data.SetDropItems($$"""
            [{"ID":{{Potion}},"Probability":100,"Min":4000,"Max":4000},{"ID":{{Stone}},"Probability":0,"Min":1,"Max":1}]
            """);
        // Even so small a factor must leave the skill checked below at level 1.
        level.Data.SkillFactor = 0.01f;
        level.InitEnemy();
        level.InitDrop();
        // ToArray makes each kill happen once and in order; a lazy query would kill again whenever
        // it is read.
        var kills = level.LevelData.Enemies.Select(level.OnKillEnemy).ToArray();
        // The weights are 1, 0 and 3, so the first enemy's share is about 4000 * 1 / 4 = 1000,
        // with room for chance.
        Assert.InRange(kills[0].DroppedCount, 800, 1200);
        Assert.Equal((0, 5 * kills[0].GoldReward), (kills[1].DroppedCount, kills[2].GoldReward));
        // The stone has probability 0, and the shares of the kills add up to the whole 4000 again.
        var all = Assert.Single(Client.Game.GameInfo.Reward.GetDroppedItemsList());
        Assert.Equal((Potion, 4000), (all.Data.ID, all.Amount));
        Assert.Equal(1, level.LevelData.Enemies.First().HeroInfo.Skills[0].Level);

        level.CloseGame();
        Assert.All(level.LevelData.Enemies, static enemy => Assert.True(enemy.HeroInfo is null && enemy.Rewards is null));
    }

    [Fact]
    public void SwitchesAreKeptForEachModeApart()
    {
        var game = Client.Game;
        game.Mode = GameMode.Campaign;
        (game.IsAutoFight, game.IsBoostFight) = (true, false);
        // The switches must outlast this reset, while the trial mode, where nobody has set them,
        // still answers false.
        game.ResetInfo();
        game.InitInfo(new());
        game.Mode = GameMode.Trial;
        Assert.False(game.IsAutoFight);
        game.Mode = GameMode.Campaign;
        Assert.Equal((true, false), (game.IsAutoFight, game.IsBoostFight));
        // The switch outlives a reset, so it is turned off again.
        game.IsAutoFight = false;
    }

    [Fact]
    [Logs("There are no battles of mode EvilArena")]
    public void AModeWithoutBattlesLeavesThePlayerWhereTheyAre()
    {
        Client.Game.SetUp(Make(""), GameMode.EvilArena, null);
        Client.Game.StartGame("LampHarbor");
        Assert.True(Client.Game.MapInfo is null && !GameUI.LoadingBar.IsShowing);
    }

    /// <summary>
    /// The quote before the first name stands in the template and the replacements add the others:
    /// "Batch:2,IsShow:true" becomes "Batch":2,"IsShow":true. Values must therefore hold no colon
    /// or comma.
    /// </summary>
    static string Enemy(int id, string more = "Drop:0") =>
        $$"""{"ID":{{id}},"Rank":1,"Rating":1,"Level":9,"{{more.Replace(":", "\":").Replace(",", ",\"")}}}""";

    static PlainLevel Make(string groups)
    {
        var data = new MapData();
        data.SetLevelData($$"""{"RoadLine":0,"EnemyGroups":[{{groups}}]}""");
        return new(data);
    }

    /// <summary>
    /// Starting and ending do nothing and never call onDone, so a test sees only what MapInfo
    /// itself does.
    /// </summary>
    sealed class PlainLevel(MapData data) : MapInfo(data)
    {
        public override void StartGame(Action<bool>? onDone) { }
        public override void GameWin(Action<bool>? onDone) { }
        public override void GameFail(Action<bool>? onDone) { }
    }
}
