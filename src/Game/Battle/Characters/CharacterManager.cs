using System.Numerics;

namespace Game;

/// <summary>
/// The living characters of a battle, by side. Sides keep the order in which they first appeared and characters that of their
/// coming: this order decides every tie.
/// </summary>
public sealed partial class CharacterManager : Singleton<CharacterManager>
{
    static readonly List<(CharacterUnion Side, List<CharacterCom> Members)> sides = [];
    static readonly Dictionary<CharacterUnion, List<CharacterCom>> bySide = [];

    /// <summary>How much larger and tougher a hero is who stands in a level as an enemy.</summary>
    public float enemyScaleWhenIsHero = 1.2f, enemyHealthFactorWhenIsHero = 5;

    public static IReadOnlyDictionary<CharacterUnion, List<CharacterCom>> allCharacters => bySide;

    public static void TryAddCharacter(CharacterState c)
    {
        if (!bySide.TryGetValue(c.union, out var members)) sides.Add((c.union, bySide[c.union] = members = []));
        if (!members.Contains(c)) members.Add(c);
    }

    /// <summary>Makes a character of a template that was preloaded.</summary>
    public static Node InsCharacterFromPreload(string templateName, Vector3 pos, Quaternion rot) =>
        Present.PreloadedCharacter(templateName).Build(setup: made =>
        {
            made.WorldPosition = pos;
            made.WorldRotation = rot;
        });

    public static Node InsCharacterFromPreload(HeroInfo heroInfo, Vector3 pos, Quaternion rot, bool isEnemy = false) =>
        InsCharacterFromPreload(heroInfo is PetInfo pet ? GetPetTemplateName(pet, isEnemy) : heroInfo.Data.Prefab, pos, rot);

    protected override void OnStart()
    {
        World.Get<SideBySide>();
        var events = GameEvent.Ins ?? throw new InvalidOperationException("A battle's scene needs a GameEvent");
        events.OnCharacterSpawn += static (_, c) => TryAddCharacter(c.characterState);
        events.OnCharacterDead += static (_, c, _) => bySide.GetValueOrDefault(c.characterState.union)?.Remove(c.characterState);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        sides.Clear();
        bySide.Clear();
        Boss.OnBossComAdd = null;
    }

    static CharacterManager Present => Ins ?? throw new InvalidOperationException("There is no battle: the scene has no CharacterManager");
}
