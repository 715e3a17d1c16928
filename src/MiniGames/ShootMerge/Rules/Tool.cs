using System.Globalization;

namespace ShootMerge;

/// <summary>
/// Writes large numbers with the units K, M, B, T, a to z, aa to zz. Those of blocks grow by 1024, as blocks double; those of
/// scores, which are sums, by 1000.
/// </summary>
public static class Tool
{
    /// <summary>Scores below it are written out.</summary>
    public const long Threshold = 10_000_000_000;

    const int PowsToAUnit = 10, LargestPlainPow = 13, Letters = 26;

    static readonly string[] firstUnits = ["", "K", "M", "B", "T"];

    /// <summary>What the block of a number shows: 2 to that power.</summary>
    public static string PowToString(int pow) =>
        pow <= LargestPlainPow ? $"{1 << pow}" : $"{1 << pow % PowsToAUnit}{Unit(pow / PowsToAUnit)}";

    /// <summary>A score as it is saved. Written as a fraction it would come back with seven figures.</summary>
    public static JToken Saved(double score) => score < long.MaxValue ? (JToken)(long)score : score;

    public static string DoubleToString(double num) => num < Threshold ? Plain(num) : InUnits(num);

    /// <summary>For little room: in units from 1000 on.</summary>
    public static string DoubleToString2(double num) => num < 1000 ? Plain(num) : InUnits(num);

    /// <summary>In the units of money, but rounded and in capitals: 1500 is "1.5K".</summary>
    public static string Kit_FormatBigNum(decimal num, int fixNum)
    {
        var (unit, suffix) = Utils.UnitOf(num);
        return Plain((double)Math.Round(num / unit, unit == 1 ? 0 : fixNum)) + suffix.ToUpperInvariant();
    }

    /// <summary>Seconds as "00:59", and with hours only when there are some.</summary>
    public static string Kit_NumToTime(double time) =>
        time == 0 ? "" : (time >= 3600 ? $"{(long)time / 3600:00}:" : "") + $"{(long)time / 60 % 60:00}:{(long)time % 60:00}";

    static string Plain(double num) => num.ToString(CultureInfo.InvariantCulture);

    static string InUnits(double num)
    {
        if (!double.IsFinite(num)) return Plain(num);
        int unit = 0;
        for (; num >= 1000; num /= 1000) unit++;
        return $"{(long)num}{Unit(unit)}";
    }

    static string Unit(int index)
    {
        if (index < firstUnits.Length) return firstUnits[index];
        int place = index - firstUnits.Length;
        if (place < Letters) return $"{Letter(place)}";
        return place < Letters * (Letters + 1) ? $"{Letter(place / Letters - 1)}{Letter(place % Letters)}" : "";
    }

    static char Letter(int place) => (char)('a' + place);
}
