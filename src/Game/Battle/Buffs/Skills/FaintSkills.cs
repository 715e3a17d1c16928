namespace Game;

/// <summary>What a faint is called when it comes.</summary>
public enum FaintType { Faint, Palsy, Frighten, Bound }

/// <summary>A control that those above a level may shake off.</summary>
public abstract class SkillBuffControl : SkillBuffOnAffect
{
    public bool enableLevelControl = true;

    /// <summary>Up to which level it always lands, and what share of its chance each further level takes.</summary>
    public SkillArg hitLevel = new(), hitRate = new();

    protected bool Lands(CharacterCom c) => !enableLevelControl || GameFormula.CalcControlSkillLevelHit(c, Read(hitLevel), Read(hitRate));
}

public class SkillBuffFaint : SkillBuffControl
{
    public SkillArg faintTime = new();
    public FaintType faintType;
    public bool showHud = true;

    /// <summary>Whether even chiefs reel, whom nothing else controls.</summary>
    public bool takesChiefs;

    public SkillBuffFaint()
    {
        buffEffect = "faintEffect_yellow";
        enableLevelControl = false;
    }

    protected virtual string? Word => faintType switch
    {
        FaintType.Faint => "晕眩", FaintType.Palsy => "麻痹", FaintType.Frighten => "震慑", _ => "束缚",
    };

    public override void HandleOnSkillAffect(CharacterCom c)
    {
        if (!takesChiefs && Resists(c, "不被击晕") || !Overcomes(c) || !TryReadTime(faintTime, out float seconds)) return;
        BuffFaint.Faint(c, (seconds + LongerFor(c)) * GameFormula.CalcTough(c, true), buffEffect, IconId);
        if (showHud && Word is { } word) Tell(c, word, faintType == FaintType.Bound);
    }

    protected virtual bool Overcomes(CharacterCom c) => Lands(c) || skillBase.Critial;
    protected virtual float LongerFor(CharacterCom c) => 0;
}

/// <summary>Works only when a number of the skill has a certain value, but then at any level.</summary>
public sealed class SkillBuffFaintBySkillArg : SkillBuffFaint
{
    public SkillArg Arg = new();
    public float ValueToFaint;

    protected override string? Word => faintType is FaintType.Faint or FaintType.Palsy ? base.Word : null;

    protected override bool Overcomes(CharacterCom c) => MathF.Abs(Read(Arg) - ValueToFaint) < 1e-6f;
}

/// <summary>A faint that picks whom it takes.</summary>
public abstract class SkillBuffFaintSome : SkillBuffFaint
{
    public override void HandleOnSkillAffect(CharacterCom c)
    {
        if (Takes(c)) base.HandleOnSkillAffect(c);
    }

    protected abstract bool Takes(CharacterCom c);
}

public sealed class SkillBuffFaintHaveAChance : SkillBuffFaintSome
{
    /// <summary>In percent.</summary>
    public SkillArg rate = new();

    protected override bool Takes(CharacterCom c) => Read(rate) >= Draw();
}

public class SkillBuffFaintToSpecificEthnic : SkillBuffFaintSome
{
    public EthincType EthnicType;

    protected override bool Takes(CharacterCom c) => IsOf(c, EthnicType);
}

public sealed class SkillBuffFaintToSpecificEthnicBySkillArg : SkillBuffFaintToSpecificEthnic
{
    /// <summary>With 1 it takes everybody.</summary>
    public SkillArg Arg = new();

    protected override bool Takes(CharacterCom c) => MathF.Abs(Read(Arg) - 1) < 1e-6f || base.Takes(c);
}

public sealed class SkillBuffFaintToSpecificSex : SkillBuffFaintSome
{
    public bool IsGirl;

    protected override bool Takes(CharacterCom c) => c.c.heroInfo?.Data.IsGirl == IsGirl;
}

public sealed class SkillBuffFaintToSpecificEthnicWithExtraTime : SkillBuffFaint
{
    public EthincType EthnicType;
    public SkillArg ExtraTime = new();

    protected override float LongerFor(CharacterCom c) => IsOf(c, EthnicType) ? Read(ExtraTime) : 0;
}

/// <summary>Works while the player's heroes don't outnumber the others, and no toughness helps against it.</summary>
public sealed class SkillBuffArtifactFaint : SkillBuffOnAffect
{
    public SkillArg faintTime = new();

    public override void HandleOnSkillAffect(CharacterCom c)
    {
        if (Resists(c, "不被击晕") || Hero.Lead > 0 || !TryReadTime(faintTime, out float seconds)) return;
        BuffFaint.Faint(c, seconds, buffEffect, 0);
        Tell(c, "晕眩", false);
    }
}
