namespace Game.Tests;

/// <summary>Documents such as the server sends after the login.</summary>
public static class Documents
{
    /// <summary>Someone who has only just come.</summary>
    public static JObject NewPlayer() => JObject.Parse("""{"Player":{"ID":"10001","Nickname":"","Level":1,"CreateAt":1700000000}}""")!;
}
