using System.Globalization;

namespace GameUI;

/// <summary>The phrases in which the screens of goods count.</summary>
static class GoodsText
{
    /// <summary>For parchment.</summary>
    public static string Owned(int amount) => $"拥有 {UIData.StrColorDkGreen}{amount}{UIData.StrColorEnd} 件";

    /// <summary>"12,000".</summary>
    public static string Price(long amount) => amount.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>"3/5" for dark ground, red while there are too few.</summary>
    public static string HeldOf(int held, int needed) =>
        (held < needed ? UIData.StrColorLightRed : UIData.StrColorLightGreen)
        + $"{CommonUtil.GetAbbreviatedNumber(held)}{UIData.StrColorEnd}/{needed}";
}
