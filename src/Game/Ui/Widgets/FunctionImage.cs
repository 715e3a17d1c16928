using OrvPlugin.UI;

namespace GameUI;

/// <summary>The pictures of a feature: its icon, and behind that a background if it has one.</summary>
public sealed record FunctionImage(string FunctionName, Image?[] Sprites)
{
    /// <summary>Those of a feature by its name in the game data; null when there is no such feature.</summary>
    public static FunctionImage? Find(string functionName) =>
        Client.FuncMgr.GetFunc(functionName) is { } func ? new(functionName, [AtlasManager.GetSprite(func.Icon)]) : null;
}
