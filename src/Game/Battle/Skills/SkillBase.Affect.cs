namespace Game;

/// <summary>The six channels on which a skill's components tell each other whom it reaches.</summary>
public enum SkillAffectIndex { AffectIndex_1, AffectIndex_2, AffectIndex_3, AffectIndex_4, AffectIndex_5, AffectIndex_6 }

public enum MissState { Missed, None, Hitted }

// Whom it reaches.
public sealed partial class SkillBase : ITouching
{
    /// <summary>Another skill whose memory of the bodies met it shares for this cast, so that a volley hits each once.</summary>
    [NotASetting] public SkillBase? shareRigidBody;

    /// <summary>Called by those that reach an area, with all in it, before they affect any.</summary>
    [NotASetting] public Action<List<CharacterCom>>? OnAffectPre;

    /// <summary>Set before each pass over an area, for whoever wants to act once in it.</summary>
    [NotASetting] public bool IsFirstSkillAffect;

    readonly Dictionary<Character, MissState> missStateDic = [];
    readonly List<PhysicsBody> rigidbodyIgnored = [];

    /// <summary>Sent with those of its sides who touch its volume: once in a cast, and at every fixed step.</summary>
    public event Action<CharacterCom>? doSkillTriggerEnter, DoSkillTriggerStay;

    public event Action? doSkillTriggerWall;

    /// <summary>Who listens on each channel.</summary>
    public Dictionary<SkillAffectIndex, Action<CharacterCom>?> doSkillAffectDic { get; } =
        Enum.GetValues<SkillAffectIndex>().ToDictionary(static index => index, static _ => (Action<CharacterCom>?)null);

    /// <summary>Whom the last call has reached.</summary>
    public List<CharacterCom> CharacterAffected { get; } = [];

    /// <summary>Whether the present hit is critical; only the first on each character can be.</summary>
    public bool Critial { get; private set; }

    /// <summary>
    /// Passes a character to all that listen on a channel, unless it is missed, which is rolled once a cast, or has left the field since
    /// the cast began.
    /// </summary>
    public void Affect(SkillAffectIndex affectIndex, CharacterCom character)
    {
        if (character.IsDestroyed) return;
        if (doSkillAffectDic[affectIndex] is not { } handlers)
        {
            Node.Log($"affect index {affectIndex} delegate is null,are you miss to accept affect");
            return;
        }
        CharacterAffected.Clear();
        Critial = false;
        if (skillInfo.user is { } user && !character.IsDestructibleThing && !Hits(user, character) && !user.IsAlly(character)) return;
        handlers(character);
        CharacterAffected.Add(character);
    }

    /// <summary>Lets all who have touched it count as new again, those too who stand in it.</summary>
    public void ForgetBodies() => rigidbodyIgnored.Clear();

    void ITouching.OnTouchBegin(Collider other)
    {
        if (!effective) return;
        if (doSkillTriggerEnter is null || other.Body == null) TellOfWall(other);
        else Meet(other);
    }

    void ITouching.OnTouchStay(Collider other)
    {
        if (effective) Meet(other);
        if (DoSkillTriggerStay is null || other.Body is not { } body) TellOfWall(other);
        else if (!IsOnlyForPointing(other) && Concerned(body) is { } character) DoSkillTriggerStay(character);
    }

    void Meet(Collider other)
    {
        var met = (shareRigidBody ?? this).rigidbodyIgnored;
        if (doSkillTriggerEnter is null || other.Body is not { } body || IsOnlyForPointing(other) || met.Contains(body)) return;
        met.Add(body);
        if (Concerned(body) is { } character) doSkillTriggerEnter(character);
    }

    static bool IsOnlyForPointing(Collider collider) => collider.Node.Layer == (int)GameLayer.enemySelect;

    CharacterCom? Concerned(PhysicsBody body) => body.Get<CharacterState>() is { } its && its.IsInUnion(skillInfo.affectUnion) ? its : null;

    void TellOfWall(Collider other)
    {
        if (other.Node.Tag == LayerManager.wallTag) doSkillTriggerWall?.Invoke();
    }

    bool Hits(CharacterCom user, CharacterCom character)
    {
        if (missStateDic.TryGetValue(character.c, out var rolled)) return rolled != MissState.Missed;
        bool hits = GameFormula.CalcHitRate(user, character, skillInfo.isMagicDamage, out bool critical);
        Critial = critical;
        missStateDic[character.c] = hits ? MissState.Hitted : MissState.Missed;
        if (!hits && !user.IsAlly(character)) character.characterHealth.ShowDodge(); // help reaches a friend all the same
        return hits;
    }

    void ForgetTargets()
    {
        missStateDic.Clear();
        rigidbodyIgnored.Clear();
        CharacterAffected.Clear();
        Critial = false;
        IsFirstSkillAffect = false;
    }
}
