namespace Realm.Modules;

// Skills and the points that raise them.
sealed partial class HeroActions
{
    [Feature("Hero.UpgradeSkill")]
    public SkillReply UpgradeSkill(int heroID, int index)
    {
        var hero = Heroes.Find(heroID);
        var (highest, firstPrice, growth) = FindSkill(hero, index);
        int level = hero.Skill[index].OptInt(1);
        Check(level < highest, "技能等级已达上限");
        var points = SkillPoints;
        Check(points.Has(1), "技能点不足");
        var gold = Bag.Take(ItemType.Gold, firstPrice + growth * (level - 1));
        points.Change(-1);
        hero.Skill[index] = level + 1;
        Me.Deeds.Add("UpgradeSkill");
        return new(level + 1, gold[1].AsInt(), points.Value, points.RestoreStart);
    }

    public void SetMainSkill(int heroID, int index)
    {
        var hero = Heroes.Find(heroID);
        FindSkill(hero, index);
        hero.MainSkill = index;
    }

    [Feature("Hero.BuySkillPoint")]
    public RefillReply BuySkillPoint()
    {
        var points = SkillPoints;
        int amount = Tables.Number("Hero.SpRechargeAmount"), times = Me.Today["Hero_BuySkillPoint"].OptInt(0);
        Check(points.NowValue + amount <= points.Max, "技能点已满");
        var gems = Bag.Take(ItemType.Gem,
            SkillPoint.PriceOf(times, Tables.Number("Hero.SpRechargeGemCost_a"), Tables.Number("Hero.SpRechargeGemCost_b")));
        points.Change(amount);
        Me.Today["Hero_BuySkillPoint"] = times + 1;
        return new(times + 1, gems[1].AsInt(), points.Value, points.RestoreStart);
    }

    /// <summary>The player's skill points. VIP levels give more of them, and sooner.</summary>
    internal RestoringValue SkillPoints
    {
        get
        {
            var vip = Tables.Reached<HeroRows.VIP>(Me.Profile.VipLevel);
            return new(Me["SkillPoint"], vip.SkillPointMax, (int)(vip.SpRestoreRate * Tables.Number("Hero.SpRestoreTime")), Now);
        }
    }

    /// <summary>By how many levels the skills of all heroes can rise as those are now.</summary>
    internal int SkillLevelsLeft => Heroes.Known.Sum(hero => Enumerable.Range(0, hero.Skill.Count).Sum(index => LevelsLeft(hero, index)));

    int LevelsLeft(OwnedHero hero, int index) =>
        HasSkill(hero, index) ? Math.Max(0, FindSkill(hero, index).Highest - hero.Skill[index].OptInt(1)) : 0;

    bool HasSkill(OwnedHero hero, int index) => DataOf(hero).Skill_ID.ElementAtOrDefault(index) is not null
        && hero.Rating >= (DataOf(hero).Skill_UnlockRating[index] ?? 0);

    /// <summary>How far the hero's level lets a skill rise, and what that costs; refuses places that are empty or not open yet.</summary>
    (int Highest, int FirstPrice, int Growth) FindSkill(OwnedHero hero, int index)
    {
        var data = DataOf(hero);
        Check(index >= 0 && index < hero.Skill.Count && data.Skill_ID[index] is not null, "没有该技能");
        Check(hero.Rating >= (data.Skill_UnlockRating[index] ?? 0), "技能尚未解锁");
        var skill = Tables.Find<HeroRows.HeroSkill>(data.Skill_ID[index]!)!;
        // The hero's exclusive equipment may have put a better skill in its place.
        if (Tables.Find<HeroRows.ExclusiveEquipment>(hero.Exclusive["ID"].OptInt(0)) is { } exclusive
            && Tables.Find<HeroRows.ExclusiveSkill>(exclusive.ExclusiveSkillID) is { } better && better.ID == skill.ID)
            skill = new(better.ID, better.MaxLevel, better.UpgradeGoldCost);
        int[] price = skill.UpgradeGoldCost.Numbers<int>();
        int allowed = Math.Max(1, hero.Level - index switch { 2 => 20, 3 => 40, _ => 0 });
        return (Math.Min(skill.MaxLevel, allowed), price[0], price[1]);
    }
}
