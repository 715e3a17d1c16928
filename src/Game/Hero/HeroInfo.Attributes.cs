namespace GameClient;

// Its attributes, layer upon layer, and its battle power. A layer is reckoned anew with each look at it.
public partial class HeroInfo
{
    int battlePower;

    /// <summary>What the game data give at its level, rank and rating.</summary>
    public virtual PrimaryAttr ProtoAttr
    {
        get
        {
            var rating = Rating.Data;
            return new()
            {
                Life = Grow(Data.Life_a, Data.Life_b, Data.Life_c, rating.Life),
                PArmor = Grow(Data.PArmor_a, Data.PArmor_b, Data.PArmor_c, rating.PArmor),
                MArmor = Grow(Data.MArmor_a, Data.MArmor_b, Data.MArmor_c, rating.MArmor),
                PAttack = Grow(Data.PAttack_a, Data.PAttack_b, Data.PAttack_c, rating.PAttack),
                MAttack = Grow(Data.MAttack_a, Data.MAttack_b, Data.MAttack_c, rating.MAttack),
                MoveSpeed = Data.MoveSpeed,
                AttackRate = Data.AttackRate,
            };
        }
    }

    /// <summary>The same with what it has grown itself.</summary>
    public virtual AttrBuff BaseAttrBuff
    {
        get
        {
            var sum = new AttrBuff(ProtoAttr, 0);
            if (ExclusiveEquipInfo is { } exclusive) sum += new AttrBuff(exclusive.Attr, exclusive.Buff);
            foreach (var combo in ComboSkillInfos)
                if (combo.Data.CheckHero(this)) Apply(combo.Skill, ref sum);
            foreach (var skill in Skills)
                if (skill.Unlocked) Apply(skill, ref sum);
            if (Meridian?.Attr is { } meridian)
            {
                sum.Attr = (sum.Attr + meridian.BaseAttr) * (1 + meridian.PercentAttr / 100);
                sum.Buff = (sum.Buff + meridian.BaseBuff) * (1 + meridian.PercentBuff / 100);
            }
            foreach (var mantra in Mantras.Values)
                foreach (var buff in mantra.Buffs.Values) Apply(buff.BuffInfo, ref sum);
            if (SoulBadge is { } badge && badge.GetIsUnlock())
            {
                sum.Attr = (sum.Attr + badge.Data.BaseAttr * Data.Useful.Attr) * (1 + badge.Data.PercentAttr / 100);
                sum.Attr = (sum.Attr + badge.Data.SpecialBaseAttr) * (1 + badge.Data.SpecialPercentAttr / 100);
                sum.Buff = (sum.Buff + badge.Data.SpecialBaseBuff) * (1 + badge.Data.SpecialPercentBuff / 100);
            }
            return sum;
        }
    }

    /// <summary>What talents and equipment add. Its skills take over what its histories give them.</summary>
    public AttrBuff PlusAttrBuff => PlusOn(BaseAttrBuff);

    /// <summary>What it fights with: all of that, and what its team lends it.</summary>
    public virtual AttrBuff FightAttrBuff
    {
        get
        {
            var own = BaseAttrBuff;
            var sum = own;
            if (FrameBuff is not null) Apply(FrameBuff, ref sum);
            if (TitleBuffInfo is { IsNullOrEmpty: false }) TitleBuffInfo.ApplySkillAttr(ref sum.Attr, ref sum.Buff);
            foreach (var buff in Buffs ?? []) Apply(buff, ref sum);
            if (Artifact is not null) sum.Attr += Artifact.Attr;
            return sum + PlusOn(own);
        }
    }

    /// <summary>Whether changes count in its battle power at once; turning it on counts them.</summary>
    public bool NeedCalcProperty
    {
        get;
        set
        {
            field = value;
            if (value) CalcProperty();
        }
    } = true;

    /// <summary>Its battle power as it was last reckoned: by heroes with each step of growth, by pets whenever it is wanted.</summary>
    public int BattlePoint
    {
        get => battlePower == 0 || IsPet ? CalcBattlePoint() : battlePower;
        set => battlePower = value;
    }

    /// <summary>Reckons its battle power anew.</summary>
    public int CalcBattlePoint()
    {
        var own = BaseAttrBuff;
        float power = BattlePower.Of(own.Attr + PlusOn(own).Attr);
        power += BattlePower.Rating * Rating;
        int gearScore = 0;
        foreach (var equip in Equips) gearScore += equip?.TotalGearScore ?? 0;
        power += gearScore * BattlePower.GearScore;
        foreach (var skill in Skills)
            if (skill.Unlocked) power += skill.Level * BattlePower.SkillLevel;
        foreach (var combo in ComboSkillInfos)
            if (combo.Data.CheckHero(this)) power += combo.Level * BattlePower.SkillLevel;
        foreach (var talent in Talents)
            if (talent.Unlocked) power += talent.Level * BattlePower.TalentLevel;
        foreach (var history in Historys)
            if (history is { Equiped: true }) power += history.Data.Amount.Amount * BattlePower.HistoryItem;
        return battlePower = (int)power;
    }

    /// <summary>The same, unless <see cref="NeedCalcProperty"/> is off.</summary>
    public virtual void CalcProperty()
    {
        if (NeedCalcProperty) CalcBattlePoint();
    }

    // Battle power is compared with what others reckon, so the order of these steps counts.
    float Grow(float first, float growth, float growthByRank, float rating)
    {
        float levels = growth * (Level - 1), ranks = growthByRank * (Rank - 1) + 1;
        return first + levels * ranks + growth * rating;
    }

    // Each talent counts its percentage from the hero's own attributes, not from what others add.
    AttrBuff PlusOn(in AttrBuff own)
    {
        AttrBuff sum = 0;
        foreach (var talent in Talents)
        {
            if (!talent.Unlocked) continue;
            sum.Attr += own.Attr * (talent.PercentAttr / 100) + talent.BaseAttr;
            sum.Buff += own.Buff * (talent.PercentBuff / 100) + talent.BaseBuff;
        }
        foreach (var equip in Equips)
            if (equip is not null) sum += new AttrBuff(equip.TotalAtrr, equip.TotalBuff);
        RefreshSkills();
        return sum;
    }

    void RefreshSkills()
    {
        foreach (var skill in Skills) skill.CalcBaseAttr();
        foreach (var history in Historys)
            if (history is { Equiped: true }) Skills.Find(skill => skill.Data.ID == history.Data.Skill.ID)?.ApplyHistoryArr(history);
    }

    static void Apply(BuffInfo buff, ref AttrBuff sum)
    {
        if (!buff.Data.IsNullSkill) buff.ApplySkillAttr(ref sum.Attr, ref sum.Buff);
    }
}
