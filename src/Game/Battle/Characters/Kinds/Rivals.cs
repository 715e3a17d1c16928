using System.Numerics;

namespace Game;

/// <summary>A hero or pet of another player's team.</summary>
public abstract class Rival : CharacterKind
{
    const float ChargeSpeed = 7;

    /// <summary>Its place in the team and on the board.</summary>
    [NotASetting] public int index;

    protected override FloatingText SkillNameStyle => FloatingText.EnemySkill;

    /// <summary>The places of the other side; null where nobody stands.</summary>
    public static IReadOnlyList<Rival?> Places => Client.Game.Mode == GameMode.Glory ? GloryEnemy.gloryEnmey : ArenaEnemy.arenaEnemies;
    public static Rival? At(int place) => Places.ElementAtOrDefault(place);

    /// <summary>Gives one of either side of a duel the speed at which all run there; the swift keep their lead.</summary>
    public static void Charge(CharacterControl fighter) => fighter.ChangeMoveSpeed(ChargeSpeed * fighter.Swiftness, true);

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff) =>
        Hud.InitProgress(HealthBar.Enemy, DisplayHUD.Red);

    protected static T Enlist<T>(Node g, Func<CharacterAI, AIBase> mind) where T : Rival, new()
    {
        var rival = g.Add<T>();
        rival.characterAttack.alwaysFinishAttack = true;
        rival.characterAi.AutoFindPath = true;
        rival.Enlist(CharacterUnion.Union_4, mind(rival.characterAi));
        return rival;
    }

    protected static T Create<T>(Vector3 pos, Quaternion rot, EnemyDef enemyDef, Func<Node, T> enlist) where T : Rival
    {
        var rival = enlist(CharacterManager.InsCharacterFromPreload(enemyDef.HeroInfo, pos, rot, true));
        rival.c.ApplyAttr(enemyDef.HeroInfo, false);
        rival.characterAi.AutoUseSkill = true;
        return rival;
    }

    /// <summary>Fills the places of a formation. Against nobody at all the battle is won.</summary>
    protected static List<T> LineUp<T>(T?[] places, Node spawnPoint, IReadOnlyList<(int Place, EnemyDef Member)> team, bool checkHP,
        Func<Vector3, Quaternion, EnemyDef, T> create) where T : Rival
    {
        if (team is []) GameManager.ins!.GameWin(null);
        var made = new List<T>();
        foreach (var (place, member) in team)
        {
            if (place >= places.Length || (checkHP && member.HeroInfo.ConquestEnemyLife <= 0)) continue;
            var rival = places[place] = create(Hero.GetPositionByType(spawnPoint, place), spawnPoint.WorldRotation, member);
            rival.index = place;
            Charge(rival.characterControl);
            made.Add(rival);
        }
        return made;
    }

    protected void Leave(Rival?[] places)
    {
        int place = Array.IndexOf(places, this);
        if (place >= 0) places[place] = null;
    }
}

/// <summary>One of a team that stands there all at once.</summary>
public sealed class ArenaEnemy : Rival
{
    public static ArenaEnemy?[] arenaEnemies { get; } = new ArenaEnemy?[6];

    /// <param name="checkHP">Whether those who have fallen earlier in the conquest stay away.</param>
    public static List<ArenaEnemy> SpawnArenEnemy(Node spawnPoint, EnemyDef[]? enemyDefs, bool checkHP, bool dropAfterDeath)
    {
        var team = (enemyDefs ?? []).Select(static (member, order) => (member.Place ?? order, member)).ToList();
        var rivals = LineUp(arenaEnemies, spawnPoint, team, checkHP, CreateArenaEnemy);
        foreach (var rival in rivals) rival.characterHealth.dropAfterDeath = dropAfterDeath;
        return rivals;
    }

    public static ArenaEnemy CreateArenaEnemy(Vector3 pos, Quaternion rot, EnemyDef enemyDef) =>
        Create(pos, rot, enemyDef, SetTemplateToArenaEnemy);

    public static ArenaEnemy SetTemplateToArenaEnemy(Node g) => Enlist<ArenaEnemy>(g, static ai => new ArenaEnemyAI(ai));

    protected override void OnDestroy() => Leave(arenaEnemies);
}

/// <summary>One of a team of which three fight at a time.</summary>
public sealed class GloryEnemy : Rival
{
    public static GloryEnemy?[] gloryEnmey { get; } = new GloryEnemy?[3];

    /// <summary>Sorts the team where it is, so that those who follow come in the same order, and sets up the first three.</summary>
    public static List<GloryEnemy> SpawnArenEnemy(Node spawnPoint, EnemyDef[]? enemyDefs, bool checkHP)
    {
        if (enemyDefs is not null) SortHeros(enemyDefs);
        return LineUp(gloryEnmey, spawnPoint, [.. (enemyDefs ?? []).Index()], checkHP, CreateGloryEnemy);
    }

    public static GloryEnemy CreateGloryEnemy(Vector3 pos, Quaternion rot, EnemyDef enemyDef) =>
        Create(pos, rot, enemyDef, SetTemplateToGloryEnemy);

    public static GloryEnemy SetTemplateToGloryEnemy(Node g) => Enlist<GloryEnemy>(g, static ai => new GloryEnemyAI(ai));

    /// <summary>In the order of their <see cref="HeroInfo.Turn"/>.</summary>
    public static void SortHeros(EnemyDef[] enemyDefs)
    {
        for (int i = 0; i < enemyDefs.Length; i++)
            for (int j = i + 1; j < enemyDefs.Length; j++)
                if (enemyDefs[j].HeroInfo.Turn.CompareTo(enemyDefs[i].HeroInfo.Turn) < 0) SwapEnemyPosition(i, j, enemyDefs);
    }

    public static void SwapEnemyPosition(int i, int j, EnemyDef[] enemyDefs) => (enemyDefs[i], enemyDefs[j]) = (enemyDefs[j], enemyDefs[i]);

    protected override void OnDestroy() => Leave(gloryEnmey);
}

/// <summary>Where the two teams of an arena begin, and where the camera looks.</summary>
public sealed class ArenaSpawn : Singleton<ArenaSpawn>
{
    public Node playerSpawn = null!, enemySpawn = null!, battleArea = null!;
}
