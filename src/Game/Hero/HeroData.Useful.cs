namespace GameClient;

// Which attributes do anything for it. It strikes with one of the two attacks, and all that belongs to the other is idle.
public partial class HeroData
{
    /// <summary>What texts say behind something that is idle.</summary>
    public const string IdleNote = "（用不上）";

    static readonly AttrBuff
        forMagic = (AttrBuff)1 - new AttrBuff(new() { PAttack = 1 }, new() { PCritical = 1, PDeArmor = 1, PVampirism = 1 }),
        forBlades = (AttrBuff)1 - new AttrBuff(new() { MAttack = 1 }, new() { MCritical = 1, MDeArmor = 1, MVampirism = 1 });

    /// <summary>1 for each attribute that does something for it, 0 for the others.</summary>
    public AttrBuff Useful => MEarnings > 0 ? forMagic : forBlades;

    /// <summary>Whether it would learn a skill, or have a talent, in vain.</summary>
    public bool IsIdle(BuffInfo skill)
    {
        AttrBuff changed = 1;
        skill.ApplySkillAttr(ref changed.Attr, ref changed.Buff);
        return IsIdle(changed - 1);
    }

    public bool IsIdle(TalentData talent) =>
        IsIdle(new AttrBuff(talent.BaseAttr + talent.PercentAttr, talent.BaseBuff + talent.PercentBuff));

    bool IsIdle(AttrBuff change)
    {
        var useful = change * Useful;
        return !useful.Attr.Values.ContainsAnyExcept(0) && !useful.Buff.Values.ContainsAnyExcept(0);
    }
}
