namespace GameUI;

public static partial class UIData
{
    /// <summary>The small picture of a currency.</summary>
    public static string GetIconName(ItemType type) => throw new NotImplementedException();

    public static string GetServerStateTag(ServerState state) => throw new NotImplementedException();
    public static string GetMailBG(bool isRead) => throw new NotImplementedException();

    /// <summary>The text in a color such as "FF0000".</summary>
    public static string ColorText(string text, string color) => throw new NotImplementedException();

    public static string ColorText(string text, Color color) => throw new NotImplementedException();

    /// <summary>A color as six digits, such as "FF0000".</summary>
    public static string Get16Color(Color c) => throw new NotImplementedException();
}
