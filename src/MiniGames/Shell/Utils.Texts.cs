using System.Globalization;
using Engine;

namespace OrvPlugin.Common;

// Numbers and times as the mini-games write them.
public static partial class Utils
{
    static readonly (decimal From, string Suffix)[] tiers =
    [
        (1e26m, "ae"), (1e24m, "ad"), (1e21m, "ac"), (1e18m, "ab"), (1e15m, "aa"), (1e12m, "T"), (1e9m, "B"), (1e6m, "M"), (1e3m, "K"),
    ];

    /// <summary>1.23K; amounts are cut off, so that nobody reads more than they have.</summary>
    public static void FormatCoin(Label text, decimal coin, int fixNum = 2, string? connectStr = null, bool forward = false) =>
        text.Text = forward ? FormatCoin(coin, fixNum) + connectStr : connectStr + FormatCoin(coin, fixNum);

    public static string FormatCoin(decimal coin, int fixNum = 2)
    {
        var (unit, suffix) = UnitOf(coin);
        return unit == 1 ? coin.ToString("F0", CultureInfo.InvariantCulture)
            : ((coin - coin % (unit / 100)) / unit).ToString("F" + fixNum, CultureInfo.InvariantCulture) + suffix;
    }

    /// <summary>The largest unit that an amount reaches; 1 below a thousand.</summary>
    public static (decimal Unit, string Suffix) UnitOf(decimal coin)
    {
        foreach (var tier in tiers)
            if (coin >= tier.From) return tier;
        return (1, "");
    }

    /// <summary>01:05, or 01:01:05 from an hour on.</summary>
    public static void FormatTime(Label text, int time, string? connectStr = null, bool forward = true) =>
        text.Text = forward ? connectStr + FormatTime(time) : FormatTime(time) + connectStr;

    public static string FormatTime(int time) =>
        time >= 3600 ? $"{time / 3600:00}:{time % 3600 / 60:00}:{time % 60:00}" : $"{time / 60:00}:{time % 60:00}";

    /// <summary>25.6 for 0.256.</summary>
    public static string ToPercent(float val, string format = "F1") => (val * 100).ToString(format, CultureInfo.InvariantCulture);

    public static int ToPercent(double val) => (int)Math.Round(val * 100, MidpointRounding.ToEven);

    public static string GreenOrRedText(string text, bool green) => green ? $"<color=green>{text}</color>" : $"<color=red>{text}</color>";
    public static string GreenOrRedText(int number, bool green) => GreenOrRedText(number.ToString(CultureInfo.InvariantCulture), green);

    /// <summary>Counts up to a number before the player's eyes; to be run as a routine.</summary>
    public static IEnumerator<Wait> UpdateText(long start, long target, Label text, float time = 0.8f)
    {
        for (float elapsed = 0; elapsed < time; elapsed += text.Time.Delta)
        {
            text.Text = Math.Floor(start + (target - start) * (double)elapsed / time).ToString("F0", CultureInfo.InvariantCulture);
            yield return Wait.Frame;
        }
        text.Text = target.ToString(CultureInfo.InvariantCulture);
    }
}
