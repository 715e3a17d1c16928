using System.Globalization;
using System.Text;

namespace GameClient;

// What players read of it.
public sealed partial class MeridianAttrInfo
{
    /// <summary>The text of one level, its values in a color. A "|" parts each value from what stands before it.</summary>
    public static string GetMeridianAttrDescription(int meridianAttrID, int level, int rank, string? baseColor)
    {
        var info = CalcRankLevelAdded(meridianAttrID, rank, level);
        var (before, behind) = string.IsNullOrEmpty(baseColor) ? ("|", "") : ($"|<color=#{baseColor}>", "</color>");
        var text = new StringBuilder(info.attrDesc);
        for (int i = 0; i < MeridianDataGrowth.AttributeCount; i++)
            Fill(PrimaryAttr.Names[i], info.BaseAttr.Values[i], info.PercentAttr.Values[i]);
        for (int i = 0; i < MeridianDataGrowth.RatingCount; i++)
            Fill(ExtraBuff.Names[i], info.BaseBuff.Values[i], info.PercentBuff.Values[i]);
        return text.ToString();

        void Fill(string name, float amount, float percent)
        {
            if (amount == 0 && percent == 0) return;
            string value = (amount + percent).ToString("0.#", CultureInfo.InvariantCulture);
            text.Replace($"#{name}#%", $"{before}{value}%{behind}"); // a sign of the text's own has the value's color too
            text.Replace($"#{name}#", before + value + (percent == 0 ? "" : "%") + behind);
        }
    }

    /// <summary>
    /// The texts of all levels of a rank in columns, in one color up to a level and in another behind it; null when there are none.
    /// </summary>
    public static string[]? GetMeridianAttrAllDescription(
        int meridianAttrID, int curLevel, int rank, int descCount, string baseColorEnable, string baseColorDisable)
    {
        int last = Client.Meridian.LastLevelMeridian(rank);
        if (descCount == 0 || last == 0) return null;
        var levels = Enumerable.Range(1, last).Select(level =>
            GetMeridianAttrDescription(meridianAttrID, level, rank, level <= curLevel ? baseColorEnable : baseColorDisable));
        return ParseAttrDesc(string.Join('|', levels), descCount);
    }

    /// <summary>The same for the meridians that a hero shows.</summary>
    public static string[]? GetMeridianAttrAllDescription(HeroInfo? heroInfo, int descCount, string baseColor)
    {
        if (heroInfo is null) return null;
        var (rank, level) = Shown(heroInfo);
        return GetMeridianAttrAllDescription(heroInfo.Data.MeridianID, level, rank, descCount, baseColor, attrColor2);
    }

    /// <summary>Deals the parts of a text, parted by "|", out to columns.</summary>
    public static string[] ParseAttrDesc(string attrDesc, int parseCount)
    {
        string[] parts = attrDesc.Split('|');
        return [.. Enumerable.Range(0, parseCount).Select(column =>
            string.Join('\n', parts.Where((_, place) => place % parseCount == column)))];
    }

    /// <summary>How many levels are left to fill.</summary>
    public static int CalcLeftMeridianCount(HeroInfo heroInfo)
    {
        var (rank, level) = Shown(heroInfo);
        return Client.Meridian.LastLevelMeridian(rank) - level;
    }

    // The highest rank has no meridians; its heroes show the full ones of the rank before.
    static (int Rank, int Level) Shown(HeroInfo hero) =>
        hero.Rank.IsMaxRank
            ? (hero.Rank - 1, Client.Meridian.LastLevelMeridian(hero.Rank - 1))
            : (hero.Rank, hero.Meridian?.MeridianLevel ?? 0);
}
