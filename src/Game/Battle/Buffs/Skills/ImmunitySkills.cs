namespace Game;

/// <summary>Lessens physical damage, or magic damage, or both.</summary>
public abstract class SkillBuffProtection : SkillBuffTimed
{
    public bool immunityAll, immunityMagic;

    /// <summary>Tells whether it keeps all of that damage off.</summary>
    protected bool Protect(CharacterCom c, float seconds, float level, float flat)
    {
        if (immunityAll || immunityMagic) BuffImmunityMagic.ImmunityMagic(c, seconds, level, flat, buffEffect, IconId);
        if (immunityAll || !immunityMagic)
            BuffImmunityPhysics.ImmunityPhysics(c, seconds, level, flat, immunityAll ? "" : buffEffect, IconId);
        return level >= 100;
    }
}

public class SkillBuffImmunity : SkillBuffProtection
{
    /// <summary>How many percent of the damage it keeps off, and how much more.</summary>
    public SkillArg immunityLevel = new(), ReduceDamage = new();

    /// <summary>Whether it also keeps off what passes the armor; if not, it ends an earlier protection from that.</summary>
    public bool immunityDirect;

    protected override void Apply(CharacterCom c, float seconds)
    {
        if (immunityDirect) c.characterBuff.buffImmunityDirect.Start(seconds, 0);
        else c.characterBuff.buffImmunityDirect.Stop();
        if (Protect(c, seconds, Read(immunityLevel), Read(ReduceDamage)))
            Tell(c, immunityAll ? "完全免疫" : immunityMagic ? "法术免疫" : "物理免疫", true);
        else if (!immunityAll && !immunityMagic) Tell(c, "物理减伤", true);
    }
}

public sealed class SkillBuffImmunityBySpecialArg : SkillBuffImmunity
{
    /// <summary>Below 1 it does nothing.</summary>
    public SkillArg Arg = new();

    protected override void Apply(CharacterCom c, float seconds)
    {
        if (Read(Arg) >= 1) base.Apply(c, seconds);
    }
}

public sealed class SkillBuffArtifactImmunity : SkillBuffProtection
{
    /// <summary>How many percent of the damage it keeps off, and how much more for each point of the artifact's attack.</summary>
    public SkillArg damageBasic = new(), damageGrowth = new();

    protected override void Apply(CharacterCom c, float seconds)
    {
        bool isWhole = Client.Game.GetAllyArtifact(User.characterState.union) is { } artifact
            ? Protect(c, seconds, Read(damageBasic), artifact.Attr.PAttack * Read(damageGrowth)) : Protect(c, seconds, 0, 0);
        var (whole, part) = immunityAll ? ("完全免疫", "减少伤害") : immunityMagic ? ("魔法免疫", "魔法减伤") : ("物理免疫", "物理减伤");
        Tell(c, isWhole ? whole : part, true);
    }
}

public sealed class SkillBuffImmunityControl : SkillBuffTimed
{
    protected override void Apply(CharacterCom c, float seconds)
    {
        BuffImmunityControl.ImmunityControl(c, seconds, buffEffect, IconId);
        Tell(c, "免疫控制", true);
    }
}

/// <summary>So many percent of the damage that somebody takes come back as life.</summary>
public sealed class SkillBuffVampireBySufferDamage : SkillBuffTimed
{
    public SkillArg percent = new();

    protected override void Apply(CharacterCom c, float seconds) =>
        BuffVampireBySufferDamage.VampireBySufferDamage(c, seconds, Read(percent), buffEffect, IconId);
}
