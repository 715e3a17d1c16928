using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What a level of the meridians adds to heroes of one kind, and how that grows with their rank.</summary>
public sealed class MeridianAttr
{
    MeridianDataGrowth growth;

    /// <summary>The one of level 0, which adds nothing.</summary>
    public MeridianAttr() { }

    /// <summary>
    /// Reads a row of the table "MeridianAttr". A cell is "120|15|0" for an amount that grows by 15 with each rank,
    /// "5|0.5|1" for a percentage that grows, and "100|20" for an amount and a percentage that don't.
    /// </summary>
    public MeridianAttr(SqlReader row)
    {
        Detail = row.GetValue<string>("Detail");
        for (int i = 0; i < MeridianDataGrowth.AttributeCount; i++)
            Read(row, PrimaryAttr.Names[i], ref BaseAttr.Values[i], ref PercentAttr.Values[i], ref growth.Values[i]);
        for (int i = 0; i < MeridianDataGrowth.RatingCount; i++)
            Read(row, ExtraBuff.Names[i], ref BaseBuff.Values[i], ref PercentBuff.Values[i],
                ref growth.Values[MeridianDataGrowth.AttributeCount + i]);
    }

    /// <summary>Its text, with places for its values such as "#Life#".</summary>
    public string Detail { get; } = "";

    public readonly PrimaryAttr BaseAttr, PercentAttr;
    public readonly ExtraBuff BaseBuff, PercentBuff;

    /// <summary>Nothing fills these yet.</summary>
    public readonly MeridianExtraAttr ExtraAttr, PercentExtraAttr;

    public MeridianDataGrowth DataGrowth => growth;

    /// <summary>A copy.</summary>
    public MeridianAttr Clone() => (MeridianAttr)MemberwiseClone();

    static void Read(SqlReader row, string column, ref float amount, ref float percent, ref float growth)
    {
        switch (row.Numbers(column))
        {
            case [var value, var more, var kind]:
                growth = more;
                if (kind == 0) amount = value;
                if (kind == 1) percent = value;
                break;
            case [var first, var second]:
                amount = first;
                percent = second;
                break;
        }
    }
}

/// <summary>How much the values of a level grow with each rank of the hero.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct MeridianDataGrowth
{
    /// <summary>It grows the first five primary attributes, up to the magic attack, and the first sixteen ratings.</summary>
    public const int AttributeCount = 5, RatingCount = 16;

    // The order counts: it is that of PrimaryAttr and ExtraBuff.
    public float LifeGrowth, PAromorGrowth, MArmorGrowth, PAttackGrowth, MAttackGrowth, PCriticalGrowth, MCriticalGrowth, CriticalLvGrowth,
        PDeCriticalGrowth, MDeCriticalGrowth, PVampirismGrowth, MVampirismGrowth, PDeArmorGrowth, MDeArmorGrowth, HitGrowth, DodgeGrowth,
        ToughGrowth, GodGrowth, SeeGrowth, DeDamageGrowth, AttackRateGrowth;

    [UnscopedRef]
    public Span<float> Values => MemoryMarshal.CreateSpan(ref LifeGrowth, AttributeCount + RatingCount);

    /// <summary>Adds the growth of n ranks to every value that isn't 0.</summary>
    public void CalcGrowth(int n, ref PrimaryAttr attr, ref ExtraBuff buff)
    {
        Grow(attr.Values[..AttributeCount], Values, n);
        Grow(buff.Values[..RatingCount], Values[AttributeCount..], n);
    }

    static void Grow(Span<float> values, Span<float> growth, int n)
    {
        for (int i = 0; i < values.Length; i++)
            if (values[i] != 0) values[i] += growth[i] * n;
    }
}

/// <summary>Further values that meridians may add.</summary>
public struct MeridianExtraAttr
{
    public float LifeHealing, MoveSpeed, AttackRate, SkillBost, RDamage, ADamage;

    public static MeridianExtraAttr operator +(MeridianExtraAttr left, MeridianExtraAttr right) => new()
    {
        LifeHealing = left.LifeHealing + right.LifeHealing, MoveSpeed = left.MoveSpeed + right.MoveSpeed,
        AttackRate = left.AttackRate + right.AttackRate, SkillBost = left.SkillBost + right.SkillBost,
        RDamage = left.RDamage + right.RDamage, ADamage = left.ADamage + right.ADamage,
    };

    public static MeridianExtraAttr operator *(MeridianExtraAttr left, MeridianExtraAttr right) => new()
    {
        LifeHealing = left.LifeHealing * right.LifeHealing, MoveSpeed = left.MoveSpeed * right.MoveSpeed,
        AttackRate = left.AttackRate * right.AttackRate, SkillBost = left.SkillBost * right.SkillBost,
        RDamage = left.RDamage * right.RDamage, ADamage = left.ADamage * right.ADamage,
    };
}
