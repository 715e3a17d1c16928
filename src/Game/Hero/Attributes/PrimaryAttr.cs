using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>
/// The seven primary attributes of a fighter, as what one growth system adds or as their sum. Arithmetic goes attribute by
/// attribute, and a plain number stands for itself in all of them: <c>attr * 1.5f</c>.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct PrimaryAttr
{
    static readonly string[] names = ["Life", "PArmor", "MArmor", "PAttack", "MAttack", "MoveSpeed", "AttackRate"];
    static readonly string[] labels = ["基础生命：", "物理护甲：", "法术护甲：", "物理攻击：", "法术攻击：", "移动速度：", "基础攻速："];

    // The order counts: Values walks over them.
    public float Life, PArmor, MArmor, PAttack, MAttack, MoveSpeed, AttackRate;

    /// <summary>Reads the columns that are named like the attributes.</summary>
    public PrimaryAttr(SqlReader row)
    {
        for (int i = 0; i < names.Length; i++) Values[i] = row.OptValue<float>(names[i]);
    }

    /// <summary>The attributes' names in their order.</summary>
    public static ReadOnlySpan<string> Names => names;

    /// <summary>All attributes in their order.</summary>
    [UnscopedRef]
    public Span<float> Values => MemoryMarshal.CreateSpan(ref Life, names.Length);

    public static implicit operator PrimaryAttr(float number)
    {
        PrimaryAttr attr = default;
        attr.Values.Fill(number);
        return attr;
    }

    public static PrimaryAttr operator +(PrimaryAttr left, PrimaryAttr right) { AttributeMath.Add(left.Values, right.Values); return left; }
    public static PrimaryAttr operator -(PrimaryAttr left, PrimaryAttr right)
    {
        AttributeMath.Subtract(left.Values, right.Values);
        return left;
    }
    public static PrimaryAttr operator *(PrimaryAttr left, PrimaryAttr right)
    {
        AttributeMath.Multiply(left.Values, right.Values);
        return left;
    }
    public static PrimaryAttr operator /(PrimaryAttr left, PrimaryAttr right)
    {
        AttributeMath.Divide(left.Values, right.Values);
        return left;
    }

    /// <summary>Rounded down to whole numbers.</summary>
    public readonly PrimaryAttr ToInt() => RoundedDown(1);

    /// <summary>Rounded down to one decimal.</summary>
    public readonly PrimaryAttr ToFloat() => RoundedDown(10);

    /// <summary>Rounded down to two decimals.</summary>
    public readonly PrimaryAttr ToFloat2() => RoundedDown(100);

    /// <summary>A line for each attribute above 0.</summary>
    public readonly override string ToString() => ToString("{0} {1}");

    /// <summary>The same, each line in this form: {0} is the label, {1} the value.</summary>
    public readonly string ToString(string format) => ToString(format, this);

    public static string ToString(string format, PrimaryAttr attr) => AttributeMath.ToText(format, labels, attr.Values, "0.##");

    /// <summary>The same with what would come on top as {2}.</summary>
    public static string ToString(string format, PrimaryAttr attr, PrimaryAttr plus) =>
        AttributeMath.ToText(format, labels, attr.Values, plus.Values, "0.##", false);

    readonly PrimaryAttr RoundedDown(float steps)
    {
        var rounded = this;
        AttributeMath.RoundDown(rounded.Values, steps);
        return rounded;
    }
}
