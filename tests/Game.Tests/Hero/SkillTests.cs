/*
 * Checks how the skill and talent tables are read and what passive skills do to a fighter's
 * values. Read turns a few cells into complete HeroSkill rows, numbered from 1, and loads them
 * with two empty tables for shared skills. Apply builds on it: it loads a single skill, applies it
 * to the given values and returns them changed. The host runs just the modules for icons, skills
 * and talents.
 */
using Game.Tests.Core;

namespace Game.Tests.Hero;

public sealed class SkillTests : IDisposable
{
    const string Head =
        "ID:int key | IsGameSkill:bool | Prefab:text | CDTime:text | EffectParam:text | Description:text | Name:text | Icon:int?"
            + " | MaxLevel:int | UpgradeGoldCost:text | Initiative:bool | IsShowInGame:bool | PEarnings:real | MEarnings:real\n";

    readonly TestHost host = new(typeof(ModIcon), typeof(ModSkill), typeof(ModTalent));

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Callers give the cells from IsGameSkill to Description; the rest is the same for all rows,
    /// with 10 as the highest level. A bar with spaces around it parts two cells, while one
    /// without, as in 100|50, belongs to the cell.
    /// </summary>
    void Read(params string[] rows) => host.ReadData(Client.Skill,
        ("HeroSkill", Head + string.Join('\n',
            rows.Select((row, i) => $"{i + 1} | {row} | 剑 | | 10 | 100\\|50 | false | false | 1 | 0".Replace("\\|", "|")))),
        ("ComboSkillLevel", "Level:int key | Exp:int | Rating:int | Rank:int"),
        ("ComboSkill", "ID:int key | SkillID:int | Hero1_ID:int? | Hero2_ID:int? | Hero3_ID:int? | Hero4_ID:int? | Hero5_ID:int?"));

    (PrimaryAttr, ExtraBuff) Apply(string words, float value, PrimaryAttr attr, ExtraBuff buff, bool isGameSkill = false)
    {
        // Apply runs several times in one test, so the skill of the last call has to go first.
        Client.Skill.ResetData();
        // The growth after the bar is 0, so the effect is the same at any level.
        Read($"{(isGameSkill ? "true" : "false")} | {words} | 0 | {value}|0 | ");
        // attr and buff are this method's own copies, so each call in a test starts from the same
        // values.
        new BuffInfo(1).ApplySkillAttr(ref attr, ref buff);
        return (attr, buff);
    }

    [Fact]
    public void WordsSayWhatAPassiveSkillRaises()
    {
        var (attr, buff) = (new PrimaryAttr { Life = 100, PAttack = 10, MoveSpeed = 4 }, new ExtraBuff { MCritical = 1, Hit = 10 });
        var (raised, _) = Apply("AddLife|AddPAttackPct|addlife| AddLife|AddMoveSpeed", 20, attr, buff);
        // Life rises by 20 just once: "addlife" and " AddLife" don't match, for their case and
        // their space. Speed grows by 20 percent, 4 to 4.8, even without Pct in the word.
        Assert.Equal((120f, 12f, 4.8f), (raised.Life, raised.PAttack, raised.MoveSpeed));
        // The second ten percent is taken of the raised value: 100, 110, 121.
        Assert.Equal(121, Apply("AddLifePct|AddLifePct", 10, attr, buff).Item1.Life, 0.001f);
        (raised, var ratings) = Apply("AddAttr|AddCritical|AddHitPct", 10, attr, buff);
        Assert.Equal((110f, 11f, 4f), (raised.Life, raised.PAttack, raised.MoveSpeed));
        Assert.Equal((10f, 11f, 11f), (ratings.PCritical, ratings.MCritical, ratings.Hit));
        // Each takes a tenth of what is left up to 100: 10, then 9 of the remaining 90.
        Assert.Equal(19, Apply("AddSkillBoost|AddSkillBoost", 10, attr, buff).Item2.SkillBoost, 0.001f);
        // A skill that is used in the fight changes nothing here, whatever its words say.
        Assert.Equal(100, Apply("AddLife", 10, attr, buff, isGameSkill: true).Item1.Life);
    }

    [Fact]
    [Logs("Skill 99 not exist")]
    public void EffectsGrowUpToTheHighestLevelAndStandInTheText()
    {
        Read("true | Jian | 10|-0.5 | 12|3__5.25|1 | $1伤害，$2，$3秒，$4", "true | Jian | 8 | | 无");
        var skill = Client.Skill[1]!;
        // The first effect is 12 and grows by 3 a level from level 1 on: 12 + 9 * 3 = 39 at level
        // 10. Level 0 counts as 1, and 15 as the highest, 10.
        Assert.Equal([12, 12, 39, 39], new[] { 0, 1, 10, 15 }.Select(level => skill.GetEffectParam(0, level)));
        Assert.Equal((10f, -0.5f, 50), (skill.CDTime, skill.CDTimeDamping, skill.UpgradeGoldCost_b));
        Assert.Null(skill.GetEffectParam(1, 1));
        // The second effect is empty between the two underscores: null when asked for, 0 in the
        // text. There is no fourth, so $4 stays as it is.
        Assert.Equal("12伤害，0，5.25秒，$4", skill.GetDescription());
        // At level 3 two steps are added: 12 + 2 * 3 = 18 and 5.25 + 2 * 1 = 7.25.
        Assert.Equal("18伤害，0，7.25秒，$4", new BuffInfo(JObject.Parse("""{"ID":1,"Level":3}""")!).GetDescription());
        Assert.Equal(1, Client.Skill[2]!.GetEffectParamCount());
        Assert.True(new BuffInfo(99).Data.IsNullSkill);
    }

    [Fact]
    public void TalentCellsHoldAmountsOrPercentages()
    {
        // The columns follow the names in ExtraBuff, but the 13 blanks in the row below are
        // counted by hand to bring 7|1 under See.
        string ratings = string.Join(" | ", ExtraBuff.Names[..ExtraBuff.ColumnCount].ToArray().Select(name => name + ":text?"));
        host.ReadData(Client.Talent,
            ("HeroTalent", $"""
                ID:int key | Name:text
                    | Icon:int? | {string.Join(" | ", PrimaryAttr.Names.ToArray().Select(name => name + ":text?"))} | {ratings}
                1 | 强体 | | 200|0 | 5|1 | 5|0|1 | 5|2 | 5 | | |{string.Concat(Enumerable.Repeat(" |", 13))} 7|1 |
                """),
            ("TalentLevel", """
                Rating:int key | Level:int key | Rkratio:text | Lvratio:text | Upgrade:int | Total:int | Frame:int?
                1 | 10 | 1 | 2 | 5 | 6 |
                2 | 0  | 1 | 1 | 7 | 8 |
                """));
        var talent = Client.Talent[1]!;
        // |0 marks an amount and |1 a percentage. The cells 5|0|1, 5|2 and 5 fit neither form and
        // leave 0 in both sets.
        Assert.Equal([200, 0, 0, 0, 0, 0, 0], talent.BaseAttr.Values.ToArray());
        Assert.Equal([0, 5, 0, 0, 0, 0, 0], talent.PercentAttr.Values.ToArray());
        Assert.Equal((0f, 7f), (talent.BaseBuff.See, talent.PercentBuff.See));
        // A level is found by rating and level together.
        Assert.Equal((5, 7), (Client.Talent.GetLevelData(1, 10)!.Upgrade, Client.Talent.GetLevelData(2, 0)!.Upgrade));
    }
}
