namespace GameClient;

/// <summary>
/// One battle in the tower. On an open floor it is a run, whose kills are counted here and settled as its "win"; on a locked one it is
/// the fight with the keeper.
/// </summary>
public sealed class ExpTowerInfo(ExpTowerLevelInfo floor, bool useCard)
    : MapInfo(new() { MapID = floor.Data.Level, MapName = floor.Data.Name, SceneName = Scene, BgMusic = Music })
{
    const string Scene = "BattleTower", Music = "Music_Market";

    readonly List<ExpTowerRewardData> drops = [];
    float totalExp;

    public ExpTowerLevelInfo TowerLevelInfo => floor;
    public bool IsRun { get; } = floor.Unlock;
    public int Kills { get; private set; }

    /// <summary>What the run has brought, once it is settled, and how much of that is the world level's bonus.</summary>
    public int? EarnedExp { get; private set; }
    public int WorldBonus { get; private set; }

    /// <summary>The tower's experience of the day, with what this run has gathered so far.</summary>
    public int CurrentGetExp => Client.ExpTower.GainedExp + (EarnedExp is null ? (int)totalExp : 0);

    public List<ItemAmount> Drops => ExpTowerLevelInfo.Sum(drops);

    /// <summary>All who may come, as one wave.</summary>
    public override LevelData LevelData { get; } = new() { EnemyGroups = [new(floor.GetEnemies()) { Camera = 180 }] };

    public override string GiveUpQuestion => IsRun ? "现在收手，得到的照常结算。\n是否离开？" : base.GiveUpQuestion;

    public override void StartGame(Action<bool>? onDone)
    {
        if (IsRun) Client.ExpTower.EnterTower(floor, useCard, Enter);
        else Client.ExpTower.FightBoss(floor, Enter);

        void Enter(bool isLetIn)
        {
            if (isLetIn) Begin(Client.ExpTower.Team);
            onDone?.Invoke(isLetIn);
        }
    }

    /// <summary>Enters the battle, for which the server has to have given its leave.</summary>
    public void Begin(TeamInfo team)
    {
        if (!IsRun) Data.AttrFactor = Data.AttrFactor with { PAttack = floor.KeeperAttack, MAttack = floor.KeeperAttack };
        InitEnemy();
        Client.Game.SetUp(this, GameMode.ExpTower, team);
        Client.Game.StartGame(Data.SceneName);
        if (IsRun) Client.Game.TimeLimit = Client.ExpTower.MaxTime;
    }

    public override void GameWin(Action<bool>? onDone)
    {
        if (!IsRun)
        {
            Client.ExpTower.BossWin(floor, onDone);
            return;
        }
        JArray items =
            new(drops.GroupBy(static row => row).Select(static same => new JArray { same.Key.ID, same.Count() * same.Key.item.Amount }));
        Client.ExpTower.GetTowerRewards(floor, Kills, useCard, items, onDone, Earn);

        void Earn(int exp)
        {
            EarnedExp = Client.Player.CalculateExpByWorldLevel(exp);
            WorldBonus = EarnedExp.Value - exp;
        }
    }

    /// <summary>A team that is wiped out brings nothing down with it.</summary>
    public override void GameFail(Action<bool>? onDone) => onDone?.Invoke(true);

    public override GameReward OnKillEnemy(EnemyDef enemy)
    {
        var reward = new GameReward();
        if (!IsRun) return reward;
        Kills++;
        totalExp += floor.Data.KillExp(Client.Me.Level, CurrentGetExp, useCard);
        if (floor.getRandomRewards(((ExpTowerEnemy)enemy).Type, drops) is not { } row) return reward;
        drops.Add(row);
        if (row.item.Data.ItemType == ItemType.Gold) reward.GoldReward = row.item.Amount;
        else reward.DroppedItems.Add(row.item.Data);
        return reward;
    }
}
