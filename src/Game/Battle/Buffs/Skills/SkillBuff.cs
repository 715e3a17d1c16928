namespace Game;

/// <summary>A skill's component that brings a buff; this is how the buff is seen.</summary>
public abstract class SkillBuff : SkillBaseAssist
{
    /// <summary>Its look on the figure: a file in effects/buff.</summary>
    public string buffEffect = "";

    /// <summary>Its icon over the bar, 0 for none.</summary>
    public int IconId;

    protected static bool IsOf(CharacterCom c, EthincType group) => c.c.heroInfo?.Data.Ethnic == group;
    protected static bool IsMonster(CharacterCom c) => c.c.heroInfo is { Data.IsMonster: true };

    /// <summary>
    /// A whole number from 0 to 99. Some kinds ask whether their chance is above it, others whether it isn't below, so that 20 holds in 20
    /// or in 21 of 100 draws. Both are on purpose.
    /// </summary>
    protected static int Draw() => BattleRandom.Range(0, 100);

    /// <summary>Whether somebody is immune to control; the log then says what it was spared.</summary>
    protected static bool Resists(CharacterCom c, string spared)
    {
        if (!c.characterBuff.BuffImmunityControl.isAffect) return false;
        c.Node.Log($"[buff]这个角色由于免疫控制，{spared}");
        return true;
    }

    /// <summary>The same for slower blows, which even the bosses of the world and of guilds have to suffer.</summary>
    protected static bool ResistsSlowerBlows(CharacterCom c) =>
        !Client.Game.IsBossOfMany && Resists(c, "不被减攻速");

    protected static void Tell(CharacterCom c, string words, bool isGood) => c.characterBuff.Tell(words, isGood);

    protected float Read(SkillArg arg) => arg.Value(skillBase);

    /// <summary>So many percent of a value and something on top, upwards or downwards.</summary>
    protected float Scale(float of, SkillArg pct, SkillArg value, bool add) => (of * Read(pct) / 100 + Read(value)) * (add ? 1 : -1);
}

/// <summary>Brings its buff to whom its channel brings.</summary>
public abstract class SkillBuffOnAffect : SkillBuff
{
    public SkillAffectIndex affectIndex;

    /// <summary>The same channel by its longer name.</summary>
    public SkillAffectIndex acceptAffectIndex { get => affectIndex; set => affectIndex = value; }

    public abstract void HandleOnSkillAffect(CharacterCom c);

    protected override void OnCreate() => Listen(affectIndex, HandleOnSkillAffect);

    /// <summary>False when the row lacks the number: read as -1, it would make the buff endless.</summary>
    protected bool TryReadTime(SkillArg time, out float seconds) => (seconds = Read(time)) >= 0 || time.argIndex == -1;
}

/// <summary>The same for so many seconds.</summary>
public abstract class SkillBuffTimed : SkillBuffOnAffect
{
    public SkillArg time = new();

    public override void HandleOnSkillAffect(CharacterCom c)
    {
        if (TryReadTime(time, out float seconds)) Apply(c, seconds);
    }

    protected abstract void Apply(CharacterCom c, float seconds);
}

/// <summary>Passes the cast on to one of several skills, by chance.</summary>
public sealed class SkillBuffOneOfMulti : SkillBaseAssist
{
    public SkillAffectIndex affectIndex;
    public Template[] skillBases = [];

    protected override void OnCreate() => Listen(affectIndex, OnSkillAffected);

    void OnSkillAffected(CharacterCom _) =>
        SkillBase.SpawnSkill(SkillBase.Of(skillBases[BattleRandom.Range(0, skillBases.Length)]), skillBase.skillInfo, true);
}

/// <summary>Tells an effect how long it has until it fades, for whoever asks.</summary>
public sealed class SkillBuffFadeOut : SkillBaseAssist
{
    public SkillArg time = new();

    public void SetFadeTime(Node go)
    {
        foreach (var ending in go.Components.OfType<IEndsWithBuff>()) ending.SetFadeTime(time.Value(skillBase));
    }
}
