namespace GameClient;

// What players read of it.
public sealed partial class MeridianAttrInfo
{
    /// <summary>The text of one level, its values in a color.</summary>
    public static string GetMeridianAttrDescription(int meridianAttrID, int level, int rank, string baseColor) => throw new NotImplementedException();

    /// <summary>The texts of all levels in columns; null when there are none.</summary>
    public static string[]? GetMeridianAttrAllDescription(int meridianAttrID, int curLevel, int rank, int descCount, string baseColorEnable, string baseColorDisable) =>
        throw new NotImplementedException();
    public static string[]? GetMeridianAttrAllDescription(HeroInfo? heroInfo, int descCount, string baseColor) => throw new NotImplementedException();

    /// <summary>Deals the parts of a text, parted by "|", out to columns.</summary>
    public static string[] ParseAttrDesc(string attrDesc, int parseCount) => throw new NotImplementedException();

    /// <summary>How many levels are left to fill.</summary>
    public static int CalcLeftMeridianCount(HeroInfo heroInfo) => throw new NotImplementedException();
}
