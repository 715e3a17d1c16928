/*
 * Checks the client's artifacts against a small set of tables written out in the test itself, so
 * the expected figures can be worked out by hand from its rows. The tests build artifacts through
 * Make, hand them to Client.Artifact or to an intensifier, and compare worth, numbering, sorting
 * and the requests recorded by the world. Since xUnit creates the class anew for each test, the
 * world and its tables start fresh and are disposed afterwards. Changing a row of the tables
 * therefore moves the literals in several tests.
 */
using Game.Tests.Items;

namespace Game.Tests.Features;

public sealed class ArtifactTests : IDisposable
{
    readonly ItemWorld world = new(
        ("Misc", "Key=Artifact.SkillUnlock_0 Value=0"), ("Misc", "Key=Artifact.SkillUnlock_1 Value=10"),
        ("Misc", "Key=Artifact.SkillUnlock_2 Value=20"),
        ("ItemRating", "Rating=3"), ("ArtifactLevel", "Level=0 Exp=100"), ("ArtifactLevel", "Level=1 Exp=300"),
        ("ArtifactLevel", "Level=2 Exp=600"), ("ArtifactLevel", "Level=9 Exp=900"),
        ("ArtifactRating", "Rating=1 ExpBase=50 ExpConvert=0.8 SkillBoost=0.2 SkillLevel=7"), ("ArtifactRating", "Rating=2"),
        ("HeroSkill", "ID=71 CDTime=10 EffectParam=5|1_5|1 MaxLevel=50 UpgradeGoldCost=1|1"),
        ("ArtifactSkill", "ID=1 SkillID=71 Level=3 Rating=3"),
        ("Artifact", "ID=1001 Rating=1 Life=900|50|1 PAttack=80|10 MAttack=0|0 PArmor=50|0 MArmor=50|0"),
        ("Artifact", "ID=1002 Rating=2 Life=1|0 PAttack=0|0 MAttack=0|0 PArmor=0|0 MArmor=0|0"),
        ("Artifact", "ID=1003 Rating=1 IsMat=true Life=1|0 PAttack=0|0 MAttack=0|0 PArmor=0|0 MArmor=0|0"));

    public void Dispose() => world.Dispose();

    [Fact]
    public void ItsWorthComesFromAttributesLevelAndOpenTalents()
    {
        // Level 2 gives Life 900 + 2 * 50 = 1000 and PAttack 80 + 2 * 10 = 100. The sum is 288.8 +
        // 130 + 300 = 718.8, of which the fraction is dropped. ExpConvert is ExpBase 50 plus 400 *
        // 0.8.
        var artifact = Make(1001, level: 2, exp: 400);
        // 0.244 * 1000 + 0.323 * 100 + 0.125 * 100, 65 for each level, and 100 for each quality of the one open talent
        Assert.Equal((718, 50 + 320), (artifact.GetBattlePoint(), artifact.ExpConvert));
        Assert.StartsWith("<color=\"red\">基础生命+1000</color>\n物理攻击+100\n", artifact.GetAttrDesc("red"));
        Assert.Equal((3, 8f, 7f, 11f),
            (artifact.MainSkill.Level, artifact.MainSkill.CDTime, artifact.MainSkill.GetEffectParam(0),
                artifact.MainSkill.GetEffectParam(1)));
        // The main skill stays one level above its artifact, 3 at level 2 and 10 at level 9.
        artifact.Level.SetValue(9, 900);
        Assert.Equal(10, artifact.MainSkill.Level);
        // A talent's skill keeps the table's CDTime of 10, while the main skill above came down to
        // 8 through the SkillBoost of 0.2.
        Assert.Equal((false, 10f), (Make(1003, level: 9, exp: 0).IsSkillUnlock(0), artifact.Skills[0]!.Skill.CDTime));
    }

    [Theory, InlineData(60, 10, false), InlineData(90, 40, true)]
    public void FoodOfWhichHardlyAnythingFitsIsWasted(int exp, int beyond, bool isWasteful)
    {
        // The material is worth its ExpBase of 50, so 60 + 50 lies 10 beyond the 100 of level 0,
        // and 90 + 50 lies 40 beyond. Losing 10 of 50 is still accepted, losing 40 is not.
        var intensifier = Make(1001, level: 0, exp: exp).GetIntensifier();
        intensifier.AddMat(Make(1003, level: 0, exp: 0));
        Assert.Equal((beyond, isWasteful), (intensifier.OverFlow, intensifier.IsWasteful));
    }

    [Fact]
    [Logs("Artifact 7 not exist")]
    public void CopiesFillTheGapsInTheirNumbers()
    {
        Client.Artifact.InitInfo(
            JObject.Parse(
                """
                {"Artifact":{"1001":{"1":{"ID":1001,"Level":0,"Exp":0,"MainSkill":71},"2":{"ID":1001,"Level":1,"Exp":150,"MainSkill":71},
                "4":{"ID":1001,"Level":0,"Exp":50,"MainSkill":71}},"7":{"1":{"ID":7}},"1002":{}}}
                """)!);
        // The store holds numbers 1, 2 and 4 of this kind, so the new copy takes 3 and not 5. Kind
        // 7 has no row in the tables and leaves nothing behind.
        var added = Make(1001, 0, 0);
        Client.Artifact.AddInfo(added);
        Client.Artifact.AddInfo(Make(1003, 0, 0));
        Client.Artifact.AddInfo(Make(1002, 0, 0));
        Assert.Equal((3, 4, 0), (added.Index, Client.Artifact.GetArtifactAmount(1001), Client.Artifact.GetArtifactAmount(7)));

        world.Answers.Enqueue("[]");
        added.SetMain(Assert.True);
        // The power sent is 219.6 + 25.84 + 12.5 for the attributes at level 0 plus 300 for the
        // talent, cut to 557.
        Assert.Equal(["Artifact.SetMain [1001,3]", "Artifact.SyncBattlePower [557]"], world.Asked);
        Assert.Equal("1001-3 1001-2 1001-4 1001-1 1003-1 1002-1", Names(Client.Artifact.GetInfoSortByLevel(0)));
        // Here the main one gets no precedence. Copies 1 and 3 are equal in level and exp, and so
        // stand in the same order in both directions while the others are reversed.
        Assert.Equal("1001-2 1001-4 1001-1 1001-3 1002-1 1003-1", Names(Client.Artifact.GetInfoSortByMat(true)));
        Assert.Equal("1003-1 1002-1 1001-1 1001-3 1001-4 1001-2", Names(Client.Artifact.GetInfoSortByMat(false)));
        added.SetMain(Assert.True);
        Client.Artifact.GetInfo(1003, 1)!.SetMain(Assert.False);
        // Choosing the main one again succeeds and choosing a material fails, both without a
        // further request.
        Assert.Equal(2, world.Asked.Count);
        added.Remove();
        Assert.Null(Client.Me.Artifact);
    }

    [Fact]
    public void TheMainOneIsThatOfTheStore()
    {
        var document = JObject.Parse("""{"Artifact":{"1001":{"5":{"ID":1001,"Level":1,"Exp":150,"MainSkill":71}}}}""")!;
        Client.Me.Artifact = Make(1001, 0, 0, index: 5);
        Client.Artifact.InitInfo(document);
        Assert.Same(Client.Artifact.GetInfo(1001, 5), Client.Me.Artifact);
        Client.Me.Artifact = Make(1001, 0, 0, index: 6);
        Client.Artifact.InitInfo(document);
        // Number 6 is missing from the document, so the main one is cleared instead of keeping an
        // object that the store doesn't know.
        Assert.Null(Client.Me.Artifact);
    }

    /// <summary>
    /// The three talents are one with a row in ArtifactSkill, an empty place, and a number without
    /// a row.
    /// </summary>
    static ArtifactInfo Make(int id, int level, int exp, int index = 0) =>
        new(new() { ["ID"] = id, ["Level"] = level, ["Exp"] = exp, ["MainSkill"] = 71, ["Skill"] = new JArray { 1, null, 99 } }, index);

    static string Names(List<ArtifactInfo> artifacts) => string.Join(' ', artifacts.Select(info => $"{info.Data.ID}-{info.Index}"));
}
