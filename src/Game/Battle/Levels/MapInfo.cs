namespace GameClient;

/// <summary>
/// A level that can be played: it tells the server how its battle begins and ends, and gives its enemies their strength and their
/// loot. Every mode has its own kind.
/// </summary>
public abstract class MapInfo(MapData data)
{
    /// <summary>What drops are rolled with; tests put a seeded one in its place.</summary>
    public static Random Chance { get; set; } = Random.Shared;

    public MapData Data { get; protected set; } = data;
    public virtual LevelData LevelData => Data.LevelData;

    /// <summary>Whether the team's pet has fallen in the battle that is on.</summary>
    public bool PetIsDead { get; set; }

    public virtual bool CanAutoFight => true;
    public virtual bool CanBoostFight => true;
    public virtual bool CanAutoSettlement => true;

    /// <summary>Whether the screens of victory and defeat follow its battle.</summary>
    public virtual bool ShowsResult => true;

    /// <summary>What the pause asks before the battle is given up.</summary>
    public virtual string GiveUpQuestion => "放弃后本场战斗按失败结算，是否放弃？";

    /// <summary>Asks the server; if it agrees, sets <see cref="ModGame"/> up and starts it.</summary>
    public abstract void StartGame(Action<bool>? onDone);

    /// <summary>Tell the server what the battle's record holds. After a failure they may be called again for the same battle.</summary>
    public abstract void GameWin(Action<bool>? onDone);
    public abstract void GameFail(Action<bool>? onDone);

    /// <summary>The scene stands and the loading screen is gone.</summary>
    public virtual void OnGameReady() => Client.Game.ActivateGame();

    /// <summary>The battle is left.</summary>
    public virtual void CloseGame()
    {
        if (!Client.Game.IsOver)
            Client.EventMgr.Send(new BattleEnded(Client.Game.Mode, Data.MapID, 0) { What = EventEnum.GameScene_Abort });
        LevelData.EnemyGroups.FirstOrDefault()?.Team?.RemoveExtraEffect();
        LevelData.Release();
    }

    /// <summary>Gives what a beaten enemy leaves, which the battle's record holds from now on.</summary>
    public virtual GameReward OnKillEnemy(EnemyDef enemy)
    {
        var reward = new GameReward { GoldReward = GetKillGoldReward(enemy) };
        if (enemy.Rewards is not null) reward.Add(enemy.Rewards);
        Client.EventMgr.Send(new EnemyBeaten(this, enemy, reward));
        Client.Game.GameInfo.Reward.Add(reward);
        return reward;
    }

    /// <summary>Makes the heroes that the enemies fight as.</summary>
    public virtual void InitEnemy()
    {
        foreach (var enemy in LevelData.Enemies) enemy.HeroInfo = enemy.MakeHeroInfo(Data.SkillFactor);
    }

    /// <summary>Rolls the drops and spreads them over the enemies by their weights.</summary>
    public virtual void InitDrop()
    {
        var dropped = RollDrops();
        Client.EventMgr.Send(new DropsRolled(this, dropped));
        foreach (var enemy in LevelData.Enemies) enemy.Rewards = enemy.Drop > 0 ? new() : null;
        List<EnemyDef> carriers = [.. LevelData.Enemies.Where(static enemy => enemy.Drop > 0)];
        if (carriers.Count == 0) return;
        foreach (var item in dropped) Chance.Draw(carriers, static enemy => enemy.Drop).Rewards!.DroppedItems.Add(item);
    }

    /// <summary>Rolls how many of one thing drop.</summary>
    public virtual int CalcDrop(DropItemData drop) => Roll(drop);

    public virtual int GetKillGoldReward(EnemyDef enemy) => enemy.IsBoss
        ? (int)MathF.Ceiling(enemy.HeroInfo.KillGoldReward * Client.System.GetMiscValue<float>("Game.BossGoldBonus"))
        : enemy.HeroInfo.KillGoldReward;

    public virtual List<ItemData> GetKillDropItems(EnemyDef enemy) => [.. enemy.Rewards?.DroppedItems ?? []];

    protected virtual List<ItemData> RollDrops() => [.. Data.DropItems.SelectMany(drop => Enumerable.Repeat(drop.Item, CalcDrop(drop)))];

    /// <param name="factor">How much oftener it drops; where it can't drop any oftener, more of it does.</param>
    protected static int Roll(DropItemData drop, float factor = 1)
    {
        float chance = drop.Probability * factor, surplus = chance / Math.Max(100, drop.Probability);
        return Chance.Next(1, 101) > ByLot(chance) ? 0 : ByLot(Chance.Next(drop.Min, drop.Max + 1) * MathF.Max(1, surplus));
    }

    /// <summary>A whole number that is this on average: the fraction is the chance of one more.</summary>
    protected static int ByLot(float amount)
    {
        int whole = (int)amount;
        return amount > whole && Chance.NextSingle() < amount - whole ? whole + 1 : whole;
    }
}
