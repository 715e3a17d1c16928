namespace Game;

/// <summary>How much a character wants to attack each of its enemies: by what they are, what they did to it, and who taunts it.</summary>
public sealed class Hatred(CharacterCom user)
{
    readonly OrderedDictionary<CharacterHealth, float> HatredDict = [];
    GameEvent? watched;

    // Asked for in every frame of an attack, so it is kept until the book changes.
    CharacterCom? mostHated;
    bool isRanked;

    public CharacterCom User => user;

    /// <summary>How much others want to attack this one from the start, and how much more for each point of damage that it deals.</summary>
    public float BaseHatredValue => user.c.heroInfo?.Data.BaseHatred ?? 0;
    public float HatredEarning => user.c.heroInfo?.Data.AttackHatred ?? 0;

    /// <summary>Whether more than taunts counts.</summary>
    public bool TakeEffect { get; set; }

    /// <summary>Begins to keep book, when the character enters the battle.</summary>
    public void Watch()
    {
        if (GameEvent.Ins is not { } events) return;
        foreach (var enemy in CharacterManager.EnemiesOf(user)) Add(enemy, 0);
        watched = events;
        events.OnCharacterSpawn += OnCharacterSpawn;
        events.OnCharacterDead += OnCharacterDead;
        user.characterHealth.doDeath += _ => StopWatching();
        user.characterHealth.doHurt += OnHurt;
        SetFactor();
    }

    public void StopWatching()
    {
        if (watched == null) return;
        watched.OnCharacterSpawn -= OnCharacterSpawn;
        watched.OnCharacterDead -= OnCharacterDead;
    }

    public void SetFactor() => TakeEffect = Client.Game.CountsThreat;

    /// <summary>Who taunts it, if anybody whom it can attack does.</summary>
    public CharacterCom? Taunter => user.characterBuff.buffSarcasm is { isAffect: true, source: { } taunter }
        && HatredDict.ContainsKey(taunter.characterHealth) ? taunter.characterHealth : null;

    public float GetHatred(CharacterCom target) => Rate(target, HatredDict[target.characterHealth]);

    /// <summary>The most hated enemy, of equals the one known for longest; null when it hates nobody.</summary>
    public CharacterCom? GetMaxHatredCharacter()
    {
        if (Taunter is { } taunter) return taunter;
        if (!TakeEffect) return null;
        if (!isRanked)
        {
            mostHated = FindMostHated();
            isRanked = true;
        }
        return mostHated;
    }

    /// <summary>
    /// Lets an enemy have earned half again as much as the most hated, and at least so much that it is hated most itself.
    /// </summary>
    public void PutFirst(CharacterCom enemy)
    {
        float earned = 1.5f;
        if (GetMaxHatredCharacter() is { } worst)
        {
            float itsEarned = HatredDict[worst.characterHealth];
            earned = MathF.Max(1.5f * itsEarned, itsEarned + BaseOf(worst) - BaseOf(enemy) + 1);
        }
        HatredDict[enemy.characterHealth] = earned;
        isRanked = false;
    }

    static float BaseOf(CharacterCom enemy) => enemy.characterAttack.Hatred.BaseHatredValue;

    void Add(CharacterCom enemy, float earned)
    {
        HatredDict[enemy.characterHealth] = HatredDict.GetValueOrDefault(enemy.characterHealth) + earned;
        isRanked = false;
    }

    CharacterCom? FindMostHated()
    {
        CharacterCom? worst = null;
        float most = 0;
        foreach (var (enemy, earned) in HatredDict)
        {
            float hatred = Rate(enemy, earned);
            if (hatred > most)
            {
                worst = enemy;
                most = hatred;
            }
        }
        return worst;
    }

    float Rate(CharacterCom enemy, float earned)
    {
        if (user.characterBuff.buffSarcasm is { isAffect: true } taunt && enemy.Is(taunt.source)) return float.PositiveInfinity;
        return TakeEffect ? BaseOf(enemy) + earned : 0;
    }

    void OnCharacterSpawn(Type kind, CharacterCom character)
    {
        if (user.IsEnemy(character) && !character.IsDestructibleThing) Add(character, 0);
    }

    void OnCharacterDead(Type kind, CharacterCom character, CharacterCom? murderer)
    {
        if (HatredDict.Remove(character.characterHealth)) isRanked = false;
    }

    void OnHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        if (murderer != null && HatredDict.ContainsKey(murderer.characterHealth))
            Add(murderer, GameFormula.CalcHatred(user, murderer, damage));
    }
}
