using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>The nineteen combat ratings of a fighter; a plain value that is reckoned with like <see cref="PrimaryAttr"/>.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct ExtraBuff
{
    /// <summary>How many of them tables can hold: all up to <see cref="DeDamage"/>.</summary>
    public const int ColumnCount = 15;

    static readonly string[] names =
    [
        "PCritical", "MCritical", "CriticalLv", "PDeCritical", "MDeCritical", "PVampirism", "MVampirism", "PDeArmor", "MDeArmor",
        "Hit", "Dodge", "Tough", "God", "See", "DeDamage", "AttackRate", "SkillBoost", "ExtraDamage", "ExtraDeDamage",
    ];
    static readonly string[] labels =
    [
        "物理暴击：", "法术暴击：", "暴击等级：", "物理免爆：", "法术免爆：", "物理吸血：", "法术吸血：", "物理穿透：", "法术穿透：", "命中等级：", "闪避等级：",
        "韧性等级：", "无双等级：", "识破等级：", "减伤等级：", "加成攻速：", "冷却加速：", "额外增伤：", "额外减伤：",
    ];

    // The order counts: Values walks over them.
    public float PCritical, MCritical, CriticalLv, PDeCritical, MDeCritical, PVampirism, MVampirism, PDeArmor, MDeArmor, Hit, Dodge,
        Tough, God, See, DeDamage, AttackRate, SkillBoost, ExtraDamage, ExtraDeDamage;

    /// <summary>Reads the columns that are named like the ratings.</summary>
    public ExtraBuff(SqlReader row)
    {
        for (int i = 0; i < ColumnCount; i++) Values[i] = row.OptValue<float>(names[i]);
    }

    /// <summary>The ratings' names in their order.</summary>
    public static ReadOnlySpan<string> Names => names;

    /// <summary>All ratings in their order.</summary>
    [UnscopedRef]
    public Span<float> Values => MemoryMarshal.CreateSpan(ref PCritical, names.Length);

    public static implicit operator ExtraBuff(float number)
    {
        ExtraBuff buff = default;
        buff.Values.Fill(number);
        return buff;
    }

    public static ExtraBuff operator +(ExtraBuff left, ExtraBuff right) { AttributeMath.Add(left.Values, right.Values); return left; }
    public static ExtraBuff operator -(ExtraBuff left, ExtraBuff right) { AttributeMath.Subtract(left.Values, right.Values); return left; }
    public static ExtraBuff operator *(ExtraBuff left, ExtraBuff right) { AttributeMath.Multiply(left.Values, right.Values); return left; }
    public static ExtraBuff operator /(ExtraBuff left, ExtraBuff right) { AttributeMath.Divide(left.Values, right.Values); return left; }

    /// <summary>Rounded down to whole numbers.</summary>
    public readonly ExtraBuff ToInt() => RoundedDown(1);

    /// <summary>Rounded down to one decimal.</summary>
    public readonly ExtraBuff ToFloat() => RoundedDown(10);

    /// <summary>Rounded down to two decimals.</summary>
    public readonly ExtraBuff ToFloat2() => RoundedDown(100);

    /// <summary>A line for each rating above 0.</summary>
    public readonly override string ToString() => ToString("{0}+{1}");

    /// <summary>The same, each line in this form: {0} is the label, {1} the value.</summary>
    public readonly string ToString(string format) => ToString(format, this);

    public static string ToString(string format, ExtraBuff attr) => AttributeMath.ToText(format, labels, attr.Values, "G7");

    /// <summary>The same with what would come on top as {2}.</summary>
    public static string ToString(string format, ExtraBuff attr, ExtraBuff plus) =>
        AttributeMath.ToText(format, labels, attr.Values, plus.Values, "G7", true);

    // The cooldown is too fine for fewer than two decimals.
    readonly ExtraBuff RoundedDown(float steps)
    {
        var rounded = this;
        AttributeMath.RoundDown(rounded.Values, steps);
        rounded.SkillBoost = MathF.Floor(SkillBoost * 100) / 100;
        return rounded;
    }
}
