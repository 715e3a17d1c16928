using System.Globalization;

namespace GameClient;

/// <summary>How prices in real money are written. The device may reckon them in another currency.</summary>
public static class PriceText
{
    /// <summary>"30元"; with <paramref name="unitFirst"/> a sign stands before the number, as in "$30", but a word still after it.</summary>
    public static string Of(decimal price, string unit = "元", bool unitFirst = false)
    {
        var culture = CultureInfo.InvariantCulture;
        decimal rate = decimal.TryParse(Client.Config.GetValue("PriceConvert", "1"), culture, out decimal set) ? set : 1;
        string number = (rate * price).ToString("0.##", culture);
        unit = Client.Config.GetValue("PriceUnit", unit);
        return unitFirst && !unit.Any(char.IsLetter) ? unit + number : number + unit;
    }

    public static string Of(PayOrderData product) => Of(product.Price, product.Unit);

    /// <summary>The same for packages, whose prices the device may spell out itself.</summary>
    public static string OfPackage(int price, bool unitFirst = false) =>
        Client.Config.GetValue($"Order_Price_{price}", "") is { Length: > 0 } own ? own : Of(price, unitFirst: unitFirst);
}
