namespace GameUI;

public static partial class UIData
{
    /// <summary>The small picture of a currency.</summary>
    public static string GetIconName(ItemType type) => type switch
    {
        ItemType.Gem => "Icon_UI_Diamond",
        ItemType.Score => "Icon_UI_Score",
        ItemType.PinnacleArenaCoin => "Icon_UI_Coin_PinnacleArena",
        ItemType.TalentLock => "Icon_UI_Talent_Lock",
        ItemType.SoulStuff => "Icon_UI_SoulStonePowder",
        _ => "Icon_UI_Coin",
    };

    public static string GetServerStateTag(ServerState state) => state switch
    {
        ServerState.Full => "Icon_UI_Meridian_Unlock",
        ServerState.Repairing => "Icon_UI_Meridian_Lock",
        _ => "Icon_UI_Meridian_Active",
    };

    public static string GetMailBG(bool isRead) => isRead ? "Frame_BG_Shadow_Gray" : "Frame_BG_2";

    /// <summary>The text in a color such as "FF0000".</summary>
    public static string ColorText(string text, string color) => $"<color=\"#{color}\">{text}{StrColorEnd}";

    public static string ColorText(string text, Color color) => ColorText(text, Get16Color(color));

    /// <summary>A color as six digits, such as "FF0000".</summary>
    public static string Get16Color(Color c) => EncodeColor24(c);

    /// <summary>Puts tags around a text, the first one innermost: "[i][b]text[/b][/i]".</summary>
    public static string FormatText(string text, string[] format)
    {
        foreach (string tag in format) text = $"[{tag}]{text}[/{tag}]";
        return text;
    }
}
