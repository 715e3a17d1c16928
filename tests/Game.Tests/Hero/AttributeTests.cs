/*
 * Checks the sums, rounding and texts of hero attributes on values made in place, without a realm
 * or a player. PrimaryAttr and ExtraBuff hold different attributes but share the conventions
 * tested here, and AttrBuff joins one of each. The numbers are chosen so that a wrong direction of
 * rounding, or a zero or negative value in a text, shows in the result.
 */
namespace Game.Tests.Hero;

public sealed class AttributeTests
{
    [Fact]
    public void ArithmeticGoesAttributeByAttribute()
    {
        var attr = new PrimaryAttr { Life = 100, PAttack = 10, AttackRate = 2 };
        // The number 1 is added to all attributes, so those without a percentage are multiplied by
        // 1: life is (100 + 20) * (1 + 50 / 100) = 180, and attack stays 10.
        var sum = (attr + new PrimaryAttr { Life = 20 }) * (1 + new PrimaryAttr { Life = 50 } / 100);
        Assert.Equal(new PrimaryAttr { Life = 180, PAttack = 10, AttackRate = 2 }, sum);
        Assert.Equal(100, attr.Life);
        // Life is divided by the 0 that was left unset, which for floats gives infinity and no
        // exception.
        Assert.True(float.IsPositiveInfinity((attr / new PrimaryAttr { PAttack = 5 }).Life));
        AttrBuff all = 1;
        // A number turns into a buff with that number in each value, so the sum of ones is the
        // count of attributes in both halves.
        Assert.Equal(26, (all * 1 - 0).Attr.Values.ToArray().Concat(all.Buff.Values.ToArray()).Sum());
    }

    [Fact]
    public void RoundingGoesDownAndLeavesTheCooldownTwoDecimals()
    {
        var attr = new PrimaryAttr { Life = 2.999f, PArmor = -0.5f, MArmor = 1.19f, PAttack = -1.25f, MAttack = 1.157f };
        // Down means towards the lower number, not towards zero: -0.5 becomes -1, and below -1.25
        // becomes -1.3.
        Assert.Equal((2f, -1f), (attr.ToInt().Life, attr.ToInt().PArmor));
        Assert.Equal((1.1f, -1.3f), (attr.ToFloat().MArmor, attr.ToFloat().PAttack));
        Assert.Equal(1.15f, attr.ToFloat2().MAttack);
        var buff = new ExtraBuff { SkillBoost = 12.345f, Hit = 12.345f };
        // The skill boost keeps two decimals even where the others become whole numbers.
        Assert.Equal((12.34f, 12f), (buff.ToInt().SkillBoost, buff.ToInt().Hit));
        Assert.Equal((12.34f, 12.3f), (buff.ToFloat().SkillBoost, buff.ToFloat().Hit));
    }

    [Fact]
    public void TextsListWhatIsAboveZero()
    {
        const string format = "{0}{1}{2};";
        Assert.Equal("物理攻击： 125.5\n", new PrimaryAttr { PAttack = 125.5f, Life = -3 }.ToString());
        // The format takes name, base and addition. Life is listed for its addition alone, with a
        // base of 0; the 0.004 of armour is too little to be shown, and -2 leaves its line out.
        Assert.Equal("基础生命：0+5;\n物理护甲：3;\n",
            PrimaryAttr.ToString(format, new() { PArmor = 3 }, new() { Life = 5, PArmor = 0.004f, MArmor = -2 }));
        Assert.Equal("物理暴击：+0.05\n命中等级：+300\n", new ExtraBuff { PCritical = 0.05f, Hit = 300 }.ToString());
        Assert.Equal("闪避等级：+0.5;\n", ExtraBuff.ToString(format, new(), new() { Dodge = 0.5f }));
        Assert.Equal("", new ExtraBuff { See = -1 }.ToString());
    }

    [Fact]
    public void MeridiansGrowWithTheRankWhereTheyAddAnything()
    {
        var growth = new MeridianDataGrowth { LifeGrowth = 15, PAttackGrowth = 4, AttackRateGrowth = 0.5f };
        var (attr, buff) = (new PrimaryAttr { Life = 120, AttackRate = 1 }, new ExtraBuff { AttackRate = 5 });
        growth.CalcGrowth(2, ref attr, ref buff);
        // Life is 120 + 15 * 2. Attack was 0 and stays so despite its growth, and the growth of
        // the attack rate goes to the buff, 5 + 0.5 * 2, not to the attribute.
        Assert.Equal((150f, 0f, 1f, 6f), (attr.Life, attr.PAttack, attr.AttackRate, buff.AttackRate));
    }
}
