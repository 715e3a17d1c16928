/*
 * Keeps the shared palette in two forms: opening tags to put into text, and Color values made from
 * fractions or bytes. Recolor works on text that already carries tags and swaps each opening tag
 * that ColorTag finds, leaving the words and end tags as they are. The two forms are written out
 * separately, so nothing keeps them in step.
 */
using System.Text.RegularExpressions;

namespace GameUI;

/// <summary>
/// The colors, color tags and picture names that all screens share. A colored text is tag + text + <see cref="StrColorEnd"/>.
/// </summary>
public static partial class UIData
{
    public const string StrColorBisque = "<color=\"#FFE4C4\">";
    public const string StrColorRed = "<color=\"#FF0000\">";
    public const string StrColorGreen = "<color=\"#00FF00\">";
    public const string StrColorOrange = "<color=\"#FF5000\">";
    public const string StrColorGray = "<color=\"#C8C8C8\">";
    public const string StrColorSkyBlue = "<color=\"#00FFFF\">";
    public const string StrColorBrown = "<color=\"#4D3325\">";
    public const string StrColorLightBrown = "<color=\"#A97B52\">";
    public const string StrColorDarkRed = "<color=\"#9D2115\">";
    public const string StrColorDarkGreen = "<color=\"#00680F\">";
    public const string StrColorBrightGreen = "<color=\"#39C826\">";
    public const string StrColorLightGray = "<color=\"#7F7F7FFF\">";
    public const string StrColorGold = "<color=\"#FFED00\">";
    public const string StrColorDkBrown = "<color=\"#7C3F13\">";
    /// <summary>
    /// Another shade than StrColorDarkGreen, which is 00680F.
    /// </summary>
    public const string StrColorDkGreen = "<color=\"#005B22\">";
    public const string StrColorDkPurple = "<color=\"#B800F9\">";
    public const string StrColorDkBlue = "<color=\"#1D00FF\">";
    public const string StrColorLightGreen = "<color=\"#5DC40D\">";
    public const string StrColorLightBlue = "<color=\"#00B5FF\">";
    public const string StrColorLightRed = "<color=\"#FF7252\">";
    public const string StrColorWhite = "<color=\"#FFFFFF\">";
    public const string StrColorEnd = "</color>";

    /// <summary>The beginnings of picture names, which a number completes.</summary>
    public const string
        HeroFrameName = "Frame_FG_Hero_",
        RuneStoneFrameName = "Frame_FG_RuneStone_",
        ChipFrameName = "Frame_FG_Chip_",
        HeroCareerIconName = "Icon_Career_";

    public const string NormalRectBG = "Frame_FG_Rec_1";

    /// <summary>
    /// Several repeat a tag's color and have to be changed along with it: ComBrown (77, 51, 37) is
    /// 4D3325, as in StrColorBrown. Similar names do not prove a match, as ComLightBrown and
    /// StrColorLightBrown differ.
    /// </summary>
    public static readonly Color
        Gray = new(0.2f, 0.2f, 0.2f),
        GrayAlpha = new(0.2f, 0.2f, 0.2f, 0.5f),
        GreyForPlus = Bytes(254, 244, 235),
        BisqueForPlus = Bytes(255, 228, 196),
        CyanForLight = Bytes(0, 255, 255),
        BisqueForLight = Bytes(255, 194, 36),
        DarkRedForText = Bytes(184, 91, 66),
        ComBrown = Bytes(77, 51, 37),
        ComLightBrown = Bytes(197, 180, 155),
        ComDarkGreen = Bytes(0, 104, 15),
        ComLightGreen = Bytes(141, 255, 49),
        ComGreen = Bytes(0, 255, 0),
        ComDarkRed = Bytes(157, 33, 21);

    /// <summary>Gives all colored parts of a text, which were chosen for another ground, this color's tag.</summary>
    public static string Recolor(string text, string tag) => ColorTag().Replace(text, tag);

    /// <summary>
    /// Matches opening tags only, whatever their value, and passes over one whose bracket directly
    /// follows another opening bracket. The value may hold no angle bracket, so a match cannot run
    /// on into the next tag.
    /// </summary>
    [GeneratedRegex("(?<!<)<color=[^<>]*>")]
    private static partial Regex ColorTag();

    /// <summary>
    /// Dividing by a float keeps the fraction: 51 gives 0.2, where whole-number division would give
    /// 0 for everything below 255.
    /// </summary>
    static Color Bytes(byte red, byte green, byte blue) => new(red / 255f, green / 255f, blue / 255f);
}
