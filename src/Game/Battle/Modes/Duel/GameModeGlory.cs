/*
 * Runs a duel with reserves: SpawnSides puts the first three of each team in the field and queues
 * the rest. The base class then passes each death to OnHeroDead or OnArenaEnemyDead, which counts
 * it and brings in the next in the queue. A side is beaten once both its queue and its field are
 * empty.
 */
namespace Game;

/// <summary>Three of each side fight at a time; for each who falls the next of the team comes in, until one side has nobody left.</summary>
public sealed class GameModeGlory : GameModeDuel
{
    const int InField = 3;

    Queue<HeroInfo> waitingHeroes = [];
    Queue<EnemyDef> waitingEnemies = [];

    public static GameModeGlory? Ins => GameManager.ins?.gameModeBase as GameModeGlory;

    public int HeroDiedNum { get; private set; }
    public int EnemyDiedNum { get; private set; }

    protected override float TimeLimit => Client.Glory.TimeLimit;

    /// <summary>
    /// The base fills the bars right after this, from those in the field alone: if they begin with
    /// 300 life, 200 left and a newcomer's 150 show as full.
    /// </summary>
    protected override void SpawnSides()
    {
        // Empty places are dropped, so A, none, B, C, D sends in A, B, C and keeps D.
        HeroInfo[] team = [.. Client.Game.GameInfo.Team!.Heros.OfType<HeroInfo>()];
        EnemyDef[] rivals = [.. Level.LevelData.EnemyGroups[0].Enemys]; // a copy, since they are sorted
        CharacterManager.LoadPreloadTeam(team, isEnemy: false);
        LineUp([.. team.Take(InField)], () => GloryEnemy.SpawnArenEnemy(Ground.enemySpawn, rivals, checkHP: false));
        waitingHeroes = new(team.Skip(InField));
        // Has to follow LineUp, whose spawning sorts rivals in place.
        waitingEnemies = new(rivals.Skip(InField));
        SpawnRadicalBuff(GameMode.Glory);
        ShowCounts();
    }

    protected override void OnHeroDead(Hero hero)
    {
        HeroDiedNum++;
        if (waitingHeroes.TryDequeue(out var next))
        {
            var copy = CharacterManager.InsCharacterFromPreload(next, Ground.playerSpawn.WorldPosition, Ground.playerSpawn.WorldRotation);
            Arrive(Hero.CreateHero(copy, next, hero.index));
        }
        else base.OnHeroDead(hero);
        ShowCounts();
    }

    protected override void OnArenaEnemyDead(Rival enemy)
    {
        EnemyDiedNum++;
        if (waitingEnemies.TryDequeue(out var next))
        {
            var rival = GloryEnemy.CreateGloryEnemy(Ground.enemySpawn.WorldPosition, Ground.enemySpawn.WorldRotation, next);
            rival.index = enemy.index;
            GloryEnemy.gloryEnmey[enemy.index] = rival;
            enemies.Add(rival);
            Arrive(rival);
        }
        // Needs no else: the base calls a win only when enemies is empty, and a newcomer is in it
        // by now.
        base.OnArenaEnemyDead(enemy);
        ShowCounts();
    }

    /// <summary>
    /// LineUp readies only the first heroes, so later arrivals get SendIn here.
    /// </summary>
    static void Arrive(CharacterKind fighter)
    {
        SendIn(fighter);
        Effect.Show("effects/SummonCircle", fighter.Position);
    }

    void ShowCounts()
    {
        if (gameUIInterface is not IGloryUI board) return;
        board.ChangeIntergral(0, EnemyDiedNum);
        board.ChangeIntergral(1, HeroDiedNum);
        board.ShowReserves(waitingHeroes, waitingEnemies.Select(static enemy => enemy.HeroInfo));
    }
}
