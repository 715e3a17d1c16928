/*
 * Opens six dialogs on heroes, team, features, pets and artifacts with made-up data, each from a
 * method whose SampleOf attribute names the dialog class. Most identifiers are taken from the
 * Client tables, so those must be loaded before a sample runs. CharacterPagesTests reads some of
 * the values back.
 */
namespace Game.Tests.Ui;

/// <summary>Shows those who fight, and what fights with them, as the shipped tables describe them.</summary>
static class CharacterSamples
{
    [SampleOf(typeof(HeroInfoTipDialog))]
    static void DescribeHero() => HeroInfoTipDialog.Show(new(new SampleHero("models/hero/HongLing", 4, 60, 5)
    {
        Data = { Description = "生在灯市，长在灯市。一条红绫能卷走三盏灯而不熄，也能缠住三个恶人而不伤。谁欺负了灯市的孩子，她便找上门去。" },
    }), UI.Dialog.Node);

    [SampleOf(typeof(TeamUpDialog))]
    static void ShowLevelUp() => TeamUpDialog.Show(
        new() { Level = 99, NowStamina = 1280, MaxStamina = 2150, MaxHeroLevel = 99, FullHeroes = 3 }, new()
        {
            Level = 100, NowStamina = 1400, MaxStamina = 2160, MaxHeroLevel = 100
        });

    [SampleOf(typeof(NewFuncTipDialog))]
    static void AnnounceFeature()
    {
        // Show takes no argument, so the feature must be in the static list beforehand.
        NewFuncTipDialog.ShowNewFuncList.Add(Client.FuncMgr.GetFunc("Pet")!);
        NewFuncTipDialog.Show();
    }

    [SampleOf(typeof(HeroInfoDetailsDialog))]
    static void ShowHero()
    {
        var hero = new HeroInfo(8003, 5, 8, 60, 0, 0, 0, 0, false);
        var equips = Client.Equip.GetDataList().Take(5).ToArray();
        // Upgrades run 0, 5, 10, 15, 20, so that both a plain and an upgraded item are seen.
        for (int i = 0; i < equips.Length; i++) hero.Equips[i] = new(equips[i], equips[i].Attrs.Keys.Last(), 0, i * 5);
        HeroInfoDetailsDialog.Show(hero);
    }

    [SampleOf(typeof(PetDetailDialog))]
    static void ShowPet()
    {
        // Skips the first quality name, so i is 0 for the second: 1180.5 of 1500, then 1090.5, and
        // so on, while i = 6 gets 1.47 of 1.6. Each piece begins with a comma because it follows
        // "Energy":100 directly in the JSON below.
        string qualities =
            string.Concat(Enum.GetNames<QualityType>()[1..].Select(static (name, i) =>
                $$""","{{name}}":{"Value":{{(i == 6 ? 1.47 : 1180.5 - i * 90)}},"MaxValue":{{(i == 6 ? 1.6 : 1500)}}}"""));
        PetDetailDialog.Show(
            new(JObject.Parse(
                $$"""
                {"ID":{{Client.Pet.PetDatas.Keys.First()}},"Level":60,"Name":"踏雪<b>寻梅</b>","PetStatus":0,"Energy":100{{qualities}},
                "Skill":[{{string.Join(',', Client.Pet.SkillDatas.Keys.Take(5))}}]}
                """)!));
    }

    /// <summary>
    /// Takes the first artifact that isn't marked IsMat, and throws if the table has none.
    /// </summary>
    [SampleOf(typeof(ArtifactDetailsDialog))]
    static void ShowArtifact() => ArtifactDetailsDialog.Show(new(JObject.Parse($$"""
        {"ID":{{Client.Artifact.Datas.Values.First(static data => !data.IsMat).ID}},"Level":12,"Exp":0,"MainSkill":710001,
        "Skill":[{{string.Join(',', Client.Artifact.Skills.Keys.Take(3))}}]}
        """)!, 1));
}
