namespace Game.Tests.State;

/// <summary>Skills of heroes, those that they have together, and skill points.</summary>
sealed class RandomSkills : RandomFeature
{
    public override void Prepare()
    {
        Growing.Begin(Give);
        Give(ItemType.SkillPotion, 200);
        foreach (var potion in Client.Item.GetItems(ItemType.ExpPotion)) Give(potion.ID, 200);
    }

    public override Action[] Requests =>
        [UpgradeAhead, UpgradeAhead, Upgrade, ChooseMain, UpgradeTogether, BuyPoints, BuyPoints, BuyPoints, DrinkTea, Wait, Level,
            Find, AskWrongly];

    public override IEnumerable<string> Describe() =>
    [
        .. Growing.Heroes.Select(hero =>
            $"hero {hero.Data.ID}: skills {string.Join(',', hero.Skills.Select(skill => skill.Level))}, main {hero.MainSkill}, "
                + $"power {hero.CalcBattlePoint()}"),
        .. Client.Me.GetComboSkills().Select(combo =>
            $"together {combo.Data.ID}: level {combo.Level} and {combo.Skill.Level} with {combo.Level.Exp}"),
        $"skill points {Client.Hero.SkillPoint!.NowValue}, next in {Client.Hero.SkillPoint.RestoreNextTime}, "
            + $"bought {Client.Hero.SkillPoint.TodayBuyTimes} times",
        .. Growing.Goods,
    ];

    HeroInfo Hero => Any(Growing.Heroes)!;
    GameClient.SkillInfo Skill => Any(Hero.Skills)!;

    /// <summary>As the screen does: several levels at once, then a request for each.</summary>
    void UpgradeAhead()
    {
        var skill = Skill;
        int levels = 0;
        while (levels < 4 && skill.CanUpgrade) skill.SimulateUpgrade(_ => levels++);
        while (levels-- > 0) skill.Upgrade(null);
    }

    void Upgrade() => Skill.Upgrade(null);
    void ChooseMain() => Skill.SetAsMainSkill(null);

    void UpgradeTogether()
    {
        var choice = Any(Client.Skill.GetComboSkillDatas())!.MyInfo?.GetIntensifier();
        if (choice is null) return;
        for (int i = Random.Next(6); i > 0; i--) Any(choice.MatList)?.Add();
        Any(choice.MatList)?.Remove();
        choice.Intensify(null);
    }

    void BuyPoints() => Client.Hero.SkillPoint!.BuySkillPoint(null);
    void DrinkTea() => Client.Item.FindItemByType(ItemType.SkillPotion)!.MyInfo?.Use(1, [], null);
    void Wait() => Play.Clock.Time = Play.Clock.Time.AddSeconds(Random.Next(1000));
    void Level() => Client.Item.FindItemByType(ItemType.ExpPotion)!.MyInfo?.Use(1, [Hero], null);
    void Find() => Give(Any(Client.Item.GetItems(ItemType.SoulStone))!.ID, Random.Next(30));

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Hero", "UpgradeSkill", Hero.Data.ID, 8),
        () => Refused("Hero", "UpgradeSkill", 9001, 0),
        () => Refused("Hero", "SetMainSkill", Hero.Data.ID, -1),
        () => Refused("Hero", "UpgradeComboSkill", 999, new JArray { new JArray { 48001, 1 } }),
        () => Refused("Hero", "UpgradeComboSkill", 1, new JArray { new JArray { 48001, -5 } }),
        () => Refused("Hero", "UpgradeComboSkill", 1, new JArray { new JArray { Client.Item.Gold.ID, 1 } }),
        () => Refused("Hero", "UpgradeComboSkill", 1, new JArray()),
        () => Refused("Bag", "UseSkillPotion", Client.Item.Gold.ID),
    ])!();
}
