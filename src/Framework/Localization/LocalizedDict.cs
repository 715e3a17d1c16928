using System.Globalization;
using Engine;
using OrvPlugin.Data.Json;
using OrvPlugin.Update;

namespace OrvPlugin.Localization;

/// <summary>Texts by their keys. A table is a text resource that holds one JSON object.</summary>
public static class LocalizedDict
{
    static readonly Dictionary<string, string> Dict = [];

    /// <summary>Adds a table to those that are loaded.</summary>
    public static void Load(string dictionaryPath)
    {
        if (!LResources.Exists<TextResource>(dictionaryPath))
        {
            Log.Error("没有找到当前语言对应的资源" + dictionaryPath);
            return;
        }
        var table = JObject.Parse(LResources.Load<TextResource>(dictionaryPath)!.Text)!;
        foreach (string key in table.Keys)
        {
            if (Dict.ContainsKey(key)) Log.Error($"发现重复的key{key},将替换该key对应的值");
            Dict[key] = table[key].AsString();
        }
    }

    public static void UnLoad() => Dict.Clear();

    /// <summary>The text with {0}, {1} and so on filled in; the key itself when there is none.</summary>
    public static string Localized(string key, params object?[] args)
    {
        if (Dict.TryGetValue(key, out string? text))
            return args.Length > 0 ? string.Format(CultureInfo.InvariantCulture, text, args) : text;
        Log.Error("没有找到相应的本地化字符串:" + key);
        return key;
    }
}

/// <summary>The tables of texts: the one that all games share, and two in each game's folder.</summary>
public static class LString
{
    public static void Load_VekoText() => LocalizedDict.Load("VekoText");

    public static void Load_ScriptText(string game) => LocalizedDict.Load($"{game}/ScriptText");

    /// <summary>A game whose layouts hold their own words does without.</summary>
    public static void Load_UIPrefabText(string game)
    {
        if (LResources.Exists<TextResource>($"{game}/UIPrefabText")) LocalizedDict.Load($"{game}/UIPrefabText");
    }
}

public static class LocalizedUtil
{
    public const string NEWLINE_PLACEHOLDER = "$$$";

    /// <summary>The text of a key: <c>"DayX".ToLocalized(3)</c>.</summary>
    public static string ToLocalized(this string key, params object?[] args) => LocalizedDict.Localized(key, args);

    public static string ReplaceNewLine(string str) =>
        str.Replace("\r\n", NEWLINE_PLACEHOLDER).Replace("\r", NEWLINE_PLACEHOLDER).Replace("\n", NEWLINE_PLACEHOLDER);

    public static string RecoverNewLine(string str) => str.Replace(NEWLINE_PLACEHOLDER, "\r\n");

    public static bool ContainChinese(string str) => str.AsSpan().ContainsAnyInRange('\u4E00', '\u9FA5');

    public static bool ContainChineseOrEnglish(string str) => ContainChinese(str) || str.Any(char.IsAsciiLetter);
}
