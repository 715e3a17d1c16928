using System.Numerics;

namespace Game;

/// <summary>
/// Somebody in a boss's room. Their teams take the field one after the other; when the last has fallen, they wait and begin again.
/// </summary>
public abstract class FakeWorldBossPlayer
{
    public enum State { Playing, WaitHeroCD, WaitTeamCD, WaitClientCallback }

    static readonly Vector3[] formation = [new(-3, 0, 3), new(3, 0, 3), default];

    protected readonly GameModeFakeWorldBoss room;
    readonly HashSet<List<HeroInfo?>> preloaded = []; // teams come again and again

    /// <summary>The real seconds that are left of a wait.</summary>
    protected float _cdTimer;

    int _currentHeroIndex, _currentTeamIndex = -1;
    Node? spawnTransform;

    protected FakeWorldBossPlayer(GameModeFakeWorldBoss room, string playerId, string playerName, List<List<HeroInfo?>> teams)
    {
        this.room = room;
        PlayerId = playerId;
        PlayerName = playerName;
        TeamInfosList = teams;
        room.gameManager.update += Update;
    }

    public string PlayerId { get; }
    public string PlayerName { get; }
    public bool IsMine => this is OwnBossPlayer;

    /// <summary>Null where a place is empty.</summary>
    public List<List<HeroInfo?>> TeamInfosList { get; }

    /// <summary>The team that came last, fallen or not.</summary>
    public List<Character> CurrentHeros { get; } = [];

    public State state { get; protected set; }

    static WorldBossPlayerSpawns Places => WorldBossRoadLine.Ins!.PlayerSpawnPoint;

    int NextTeamIndex => TeamInfosList.FindIndex(_currentTeamIndex + 1, static team => !FakeWorldBossPlayerTool.isNullTeam(team));

    /// <param name="fakeAlreadyInRoom">Whether it is to look as if it had been fighting for a while.</param>
    public void TrySpawnNextTeam(bool fakeAlreadyInRoom)
    {
        if (NextTeamIndex < 0) OnAllFallen();
        else if ((spawnTransform ??= Places.GetNextPosition(IsMine)) == null) WaitForNextTeam(); // somebody may leave meanwhile
        else
        {
            state = State.Playing;
            _currentTeamIndex = NextTeamIndex;
            SpawnNextTeam(TeamInfosList[_currentTeamIndex], fakeAlreadyInRoom);
        }
    }

    public void ReSpawn()
    {
        _currentTeamIndex = -1;
        TrySpawnNextTeam(false);
    }

    public void OnHeroDead()
    {
        if (++_currentHeroIndex < CurrentHeros.Count) return;
        if (NextTeamIndex < 0) OnAllFallen();
        else WaitForNextTeam();
    }

    public void Leave()
    {
        room.gameManager.update -= Update;
        if (spawnTransform != null) Places.ReleasePosition(spawnTransform);
        DestoryCurrentHeros();
    }

    /// <summary>Gives a character that was just built its kind, its values and its name.</summary>
    protected abstract CharacterCom Enlist(Node made, HeroInfo hero, int slot);

    protected virtual void OnAllFallen()
    {
        state = State.WaitTeamCD;
        _cdTimer = room.mod.TeamReviveCD;
    }
    protected virtual void WaitForNextTeam()
    {
        state = State.WaitHeroCD;
        _cdTimer = room.mod.HeroReviveCD;
    }
    protected virtual void OnTeamWaitOver() => ReSpawn();

    protected virtual void Update()
    {
        if (state is not (State.WaitHeroCD or State.WaitTeamCD) || (_cdTimer -= World.Current.Time.RealDelta) > 0) return;
        if (state == State.WaitHeroCD) TrySpawnNextTeam(false);
        else OnTeamWaitOver();
    }

    protected string NamePlate(HeroInfo hero, string color) => $"<color={color}>{hero.Data.Name}（{Label.Escape(PlayerName)}）</color>";

    void SpawnNextTeam(List<HeroInfo?> heroes, bool fakeAlreadyInRoom)
    {
        _currentHeroIndex = 0;
        DestoryCurrentHeros();
        if (preloaded.Add(heroes)) CharacterManager.LoadPreloadTeam(heroes, isEnemy: false);
        foreach (var (slot, hero) in heroes.Index())
        {
            if (hero is null) continue;
            var place = spawnTransform!.ToWorld(formation.ElementAtOrDefault(slot));
            var fighter = Enlist(CharacterManager.InsCharacterFromPreload(hero, place, spawnTransform.WorldRotation), hero, slot);
            fighter.characterAttack.allyUnion = fighter.characterState.union;
            fighter.characterAttack.enemyUnion = CharacterUnion.WorldBoss;
            fighter.characterAi.AutoFindPath = fighter.characterAi.AutoUseSkill = true;
            if (fakeAlreadyInRoom) Weather(fighter);
            else Protect(fighter);
            fighter.After(ModBoss.HeroTiringTime, () => Tire(fighter));
            CurrentHeros.Add(fighter.c);
        }
    }

    void DestoryCurrentHeros()
    {
        foreach (var hero in CurrentHeros.Where(static hero => !hero.IsDestroyed)) hero.Node.Destroy();
        CurrentHeros.Clear();
    }

    static void Weather(CharacterCom fighter)
    {
        fighter.characterHealth.SetHPSafe(fighter.characterHealth.HPMax * BattleRandom.Range(0.3f, 1));
        foreach (var skill in fighter.characterSkill.skillSlots) skill.currentCD = BattleRandom.Range(0, skill.CD);
    }

    // Or a healer would stand for ever, and those behind it would never have their turn.
    static void Tire(CharacterCom fighter)
    {
        if (!fighter.IsAlive) return;
        fighter.characterBuff.buffAddDamage.StartManual(100, "Weak", 0).IsInborn = true;
        fighter.characterHealth.disableCureTimeStamp = double.PositiveInfinity;
        fighter.characterHealth.hud.ShowDeBuff("力竭");
    }

    void Protect(CharacterCom fighter)
    {
        BuffImmunityMagic.ImmunityMagic(fighter, room.mod.HeroGodTime, 100, 0, SceneObjectManager.Ins!.commonInvicibleEffect, 0);
        BuffImmunityPhysics.ImmunityPhysics(fighter, room.mod.HeroGodTime, 100, 0, "", 0);
    }
}

/// <summary>Another player, of whom nothing is known but their heroes. They come back soon, so that the room is never empty.</summary>
public sealed class OtherBossPlayer(GameModeFakeWorldBoss room, string playerId, string playerName, List<List<HeroInfo?>> teams)
    : FakeWorldBossPlayer(room, playerId, playerName, teams)
{
    protected override CharacterCom Enlist(Node made, HeroInfo hero, int slot)
    {
        var fighter = WorldBossOtherHero.SetPrefabToWorldBossOtherPlayer(made, PlayerId);
        fighter.c.ApplyAttr(hero, false);
        fighter.SetNickName(NamePlate(hero, "#00FFFF"));
        return fighter;
    }

    protected override void Update()
    {
        if (state == State.WaitTeamCD) _cdTimer *= Time.Left(BattleRandom.Range(0.8f, 1), World.Current.Time.RealDelta);
        base.Update();
    }
}

public static class FakeWorldBossPlayerTool
{
    public static bool isNullTeam(List<HeroInfo?> heroes) => heroes.TrueForAll(static hero => hero is null);
}

/// <summary>A player with their teams, for those who show them.</summary>
public sealed record FakeWorldBossPlayerInfo(PlayerInfo PlayerInfo, List<List<HeroInfo?>> HeroInfos);
