using System.Numerics;

namespace Game;

/// <summary>
/// A level along a road: the party is led to an area, beats its wave batch by batch, and is led on through a gate. Each area has the
/// whole time.
/// </summary>
public abstract partial class GameModeRoad : GameModeLevel
{
    const float SecondsBetweenEnemies = 0.2f, SecondsInSmoke = 0.6f;

    public RoadLineDef roadLine { get; private set; } = null!;

    /// <summary>The batch that is fought in the present area, and those of it who live.</summary>
    public int CurrentBatch { get; private set; }
    public List<Enemy> BatchEnemies { get; private set; } = [];

    /// <summary>The trigger of the gate that was passed last.</summary>
    public DoorCloseTrigger? Door { get; private set; }

    // Where the level's last wave will stand.
    Node Stage => roadLine.roadLineEnemys[enemygroups.Length - 1].Node;
    EnemyGroup Wave => enemygroups[roadLine.currentArea];

    public override void OnModeCreate() => GameModeCampaignCamera.Ins?.Enabled = true;

    public override void OnModeFrame()
    {
        if (inGame && gameManager.gameStarted && roadLine.currentArea < 0 && !ForceMoveAfterWave)
        {
            roadLine.OpenNext();
            EnterArea(atOnce: true);
        }
        base.OnModeFrame();
    }

    public override void OnLoadFinish()
    {
        if (inGame && Level is CampaignInfo && ChiefEntrance.Play(Level.Data.MapID, Stage, BeginAfterEntrance))
        {
            gameManager.HoldGame();
            gameManager.SlowMotion = 1; // the entrance needs time, which the fight doesn't have yet
        }
        else base.OnLoadFinish();

        void BeginAfterEntrance()
        {
            gameManager.SlowMotion = null;
            base.OnLoadFinish();
        }
    }

    public override void HoldGame() => HeroGroup.instance?.Get<Agent>()?.Stop();
    public override void ResumeHoldGame() => HeroGroup.instance?.OnBattleOver();

    public override void OnCloseGame()
    {
        base.OnCloseGame();
        roadLine?.Node.Active = false; // and with it what it was still placing
    }

    /// <summary>The party has arrived behind a gate.</summary>
    public void OnPassDoor(int waveCount, DoorCloseTrigger door)
    {
        Door = door;
        MoxCamera.Instance?.SetAngleY(enemygroups[waveCount].Camera, true);
        if (!Wave.Finished)
        {
            gameManager.ResetTimer();
            gameManager.ResumeTimer();
        }
        EnterArea(atOnce: false);
    }

    protected override Node? ChooseStart()
    {
        if (RoadLineManager.ins is not { } roads) return null;
        roads.ChooseRoadLine(Level.LevelData.RoadLine);
        roadLine = roads.currentRoadLine;
        return roadLine.HasRoomFor(enemygroups.Length) ? roadLine.spawn.Node : null;
    }

    protected override void OnPartyPlaced()
    {
        roadLine.IgnoreTheFirstDoor();
        MarchTo(0);
    }

    /// <summary>A batch has been made and is about to be seen.</summary>
    protected virtual void OnBatchMade(List<Enemy> batch) { }

    protected virtual void OnOutOfSmoke(Enemy enemy) { }

    protected override void OnEnemyGone(Enemy enemy)
    {
        if (!BatchEnemies.Remove(enemy) || BatchEnemies.Count > 0) return;
        CurrentBatch = NextBatch(CurrentBatch + 1);
        if (CurrentBatch >= 0) ShowBatch(roadLine.SpawnEnemy(enemygroups, CurrentBatch));
        else OnWaveFinish(enemy);
    }

    // The first from this one on in which somebody comes, or -1.
    int NextBatch(int from) => Wave.EnemyList.FindIndex(from, static batch => batch.Count > 0);

    protected void EnterArea(bool atOnce)
    {
        CurrentBatch = Wave.Finished ? -1 : NextBatch(0);
        if (CurrentBatch < 0)
        {
            OnWaveFinish(null);
            return;
        }
        gameManager.NotInBattle = false;
        if (atOnce) ShowBatch(roadLine.SpawnEnemy(enemygroups, CurrentBatch));
        else roadLine.SpawnEnemyDelay(enemygroups, CurrentBatch, ShowBatch);
    }

    void ShowBatch(List<Enemy> batch)
    {
        BatchEnemies = [.. batch];
        roadLine.AdmitThroughTheFirstDoor(batch);
        foreach (var enemy in batch) // in the first area they wait for the party, unless they come running
            if (Door != null || enemy.enemyDef!.AppearMode == AppearMode.ApproachToHero) enemy.characterAi.AutoFindPath = true;
        OnBatchMade(batch);
        if (batch.Exists(static enemy => enemy.enemyDef!.IsBoss)) DealWithBoss();
        Node[] places = [.. batch.Select(static enemy => enemy.Node)];
        Client.EventMgr.Send(new MonstersCame(gameManager.GameMode, Level.Data.MapID, CurrentBatch, places));
        roadLine.Run(SetEnemyActive(batch, roadLine.currentArea));
    }

    IEnumerator<Wait> SetEnemyActive(List<Enemy> batch, int area)
    {
        foreach (var (place, enemy) in batch.Index())
        {
            if (enemy.enemyDef!.AppearMode == AppearMode.AppearWithSmoke) StepOutOfSmoke(enemy, isTurned: place is 2 or 4);
            else
            {
                if (SceneObjectManager.Ins?.EnemySpawnEffect is { } effect) Pool.SpawnEffect(effect, enemy.Position);
                enemy.ActiveSelf();
            }
            yield return Wait.Seconds(SecondsBetweenEnemies);
        }
        SendWaveEvent(EventEnum.GameScene_StartWave, area);
    }

    void StepOutOfSmoke(Enemy enemy, bool isTurned)
    {
        var facing = enemy.Node.WorldRotation * Quaternion.CreateFromAxisAngle(Vector3.UnitY, isTurned ? MathF.PI : 0);
        if (SceneObjectManager.Ins?.EnemySpawnWithSmokeEffect is { } smoke) Pool.SpawnEffect(smoke, enemy.Position, facing);
        enemy.After(SecondsInSmoke, () =>
        {
            enemy.ActiveSelf();
            OnOutOfSmoke(enemy);
        });
    }

    void OnWaveFinish(CharacterCom? last)
    {
        int next = roadLine.currentArea + 1;
        CurrentBatch = 0;
        EndWave(roadLine.currentArea);
        if (next == enemygroups.Length)
        {
            WinAfterStory(last);
            return;
        }
        roadLine.OpenNext();
        MarchTo(next);
        uiInterface?.UpdateWave(next + 1);
    }
}
