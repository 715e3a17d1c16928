namespace Game;

/// <summary>Something that works on a character for a while. A character has one of each kind, which is started again and again.</summary>
public class BuffBase
{
    /// <summary>Any duration below 0 has no end.</summary>
    public const float Endless = -1;

    double began;

    /// <summary>Who has it.</summary>
    public CharacterCom character { get; set; } = null!;

    /// <summary>Whether it is in force.</summary>
    public bool isAffect
    {
        get;
        private set
        {
            field = value;
            if (Place is { } place) character.characterBuff.NoteForce(place, value);
        }
    }

    /// <summary>Where it stands among its holder's <see cref="CharacterBuff.buffs"/>; null for those that come and go.</summary>
    internal int? Place { get; init; }

    /// <summary>Whether it has something to do after everybody has moved.</summary>
    internal virtual bool WorksLate => false;

    /// <summary>For how many seconds, and how many of them have passed.</summary>
    public float time { get; private set; }
    public float timer => isAffect ? (float)(Now - began) : 0;

    /// <summary>When it next has something to do, on the clock of its holder's buffs; until then it costs nothing.</summary>
    internal virtual double NextTurn => time < 0 ? double.PositiveInfinity : began + time;

    /// <summary>The icon of the last start, 0 for none.</summary>
    public int IconId { get; private set; }

    protected double Now => character.characterBuff.Clock;

    /// <summary>
    /// Puts it in force. A start never shortens what is left, unless that has no end: then the new time counts. The dead take nothing.
    /// </summary>
    public virtual bool Start(float time, int iconId)
    {
        if (!character.characterHealth.isAlive) return false;
        if (!isAffect || time < 0 || time > 0 && time > this.time - timer)
        {
            this.time = time;
            began = Now;
        }
        isAffect = true;
        IconId = iconId;
        character.characterBuff.NoteTurn(NextTurn);
        return true;
    }

    public void Update()
    {
        if (isAffect) UpdateWhenAffect();
        if (isAffect && time >= 0 && Now > began + time) Stop(); // its work may have ended it, as by killing
    }

    /// <summary>Runs after everybody has moved.</summary>
    public virtual void PostUpdate()
    {
        if (isAffect) PostUpdateWhenAffect();
    }

    public void Stop() => OnBuffStop();

    /// <summary>Harmful and helpful things are being taken from the character; kinds that count as such end here.</summary>
    public virtual void OnRemoveDebuff() { }
    public virtual void OnRemoveBuff() { }

    /// <summary>For how many seconds yet an icon stands for it.</summary>
    internal virtual float LeftOfIcon(int iconId)
    {
        if (!isAffect || iconId != IconId) return 0;
        return time < 0 ? float.PositiveInfinity : time - timer;
    }

    protected virtual void UpdateWhenAffect() { }
    protected virtual void PostUpdateWhenAffect() { }

    protected virtual void OnBuffStop()
    {
        bool wasInForce = isAffect;
        time = 0;
        isAffect = false;
        if (wasInForce) character.characterBuff.HideIcon(IconId);
    }
}

/// <summary>A buff that is seen as one effect, which each start replaces.</summary>
public class BuffBaseWithEffect : BuffBase
{
    public Node? effectObject { get; private set; }

    public bool Start(float time, string effect, int iconId)
    {
        if (!Start(time, iconId)) return false;
        character.characterBuff.ShowIcon(time, iconId);
        character.characterBuff.HideEffect(effectObject);
        effectObject = character.characterBuff.ShowEffect(effect, time);
        return true;
    }

    protected override void OnBuffStop()
    {
        base.OnBuffStop();
        character.characterBuff.HideEffect(effectObject);
        effectObject = null;
    }
}

/// <summary>Says where on the body a buff's effect hangs; one without this lies at the feet.</summary>
public sealed class BuffEffect : Component
{
    public MountPointType mpType;

    /// <summary>What the figure wears meanwhile.</summary>
    public Material? tint;

    CharacterRenderer? tinted;

    protected override void OnEnable()
    {
        if (tint is null) return;
        tinted = Node.GetAbove<CharacterRenderer>();
        tinted?.AddTint(tint);
    }

    protected override void OnDisable() => tinted?.RemoveTint(tint!);
}

/// <summary>A component of a buff's effect that wants to know how long the buff will last.</summary>
public interface IEndsWithBuff
{
    void SetFadeTime(float time);
}
