namespace GameClient;

// What the player's document says of heroes.
public sealed partial class ModHero
{
    public override void InitInfo(JObject json)
    {
        var (most, seconds) = SkillPointLimits();
        SkillPoint = new(most, seconds);
        SkillPoint.Init(json["SkillPoint"].OptObject());

        // Battle power is reckoned once, when all heroes and the skills that they have together are there.
        foreach (var token in json["Hero"].GetObject() ?? [])
            if (new HeroInfo(token.AsObject(), false) is { Data: not null } hero) Client.Me.AddHero(hero);
        foreach (var token in json["ComboSkill"].GetObject() ?? [])
        {
            int id = int.Parse(token.Name!);
            if (KnownData.Has(Client.Skill.GetComboSkillData(id), "ComboSkill", id))
                Client.Me.AddComboSkill(new ComboSkillInfo(token.AsObject()));
        }
        foreach (var hero in Client.Me.GetHeroEnumerator())
        {
            hero.FindComboSkills();
            hero.NeedCalcProperty = true;
        }

        foreach (var hero in heroList.Values) hero.NotifyEnabled = hero.IsHero && hero.MyInfo is null;
        Hear<HeroCame>(FindNewComboSkills);
    }

    // Heroes are read while all features are still locked.
    public override void InitEnd()
    {
        CheckNotify();
        Client.FuncMgr.OnFuncOpened += CheckNotify;
    }

    /// <summary>Gives the skill points what the player's VIP level allows.</summary>
    public void UpdateSkillPointLimits()
    {
        var (most, seconds) = SkillPointLimits();
        SkillPoint?.SetConfig(most, seconds);
    }

    static void CheckNotify()
    {
        foreach (var hero in Client.Me.GetHeroEnumerator())
        {
            foreach (var stone in hero.SpiritStones) stone.CheckNotify();
            foreach (var skill in hero.Skills) skill.CheckModify();
            hero.Meridian?.CheckNotify();
            hero.SoulBadge?.CheckNotify();
        }
    }

    static (int Most, int Seconds) SkillPointLimits()
    {
        var vip = Client.Me.VIPLevel.Data;
        return (vip.SkillPointMax, (int)(vip.SpRestoreRate * Client.System.GetMiscValue<int>("Hero.SpRestoreTime")));
    }

    // A new hero may complete the group that a skill needs.
    static void FindNewComboSkills(HeroCame came)
    {
        foreach (var combo in Client.Me.GetComboSkills(came.Hero))
            if (combo.Data.HasAllHero)
                foreach (int hero in combo.Data.ComboHeros) Client.Me.GetMyHero(hero)!.FindComboSkills();
    }
}
