/*
 * Holds the current language and finds resources by it. Localization turns the language into a
 * folder prefix such as "zh-CN/"; LResources puts that prefix before a path and falls back to the
 * bare path when nothing is found there. Setting Language, directly or through Init, raises
 * OnLanguageChanged.
 */
using Engine;
using OrvPlugin.Update;

namespace OrvPlugin.Localization;

public enum LanguageEnum { Unkonwn = 0, zh_CN = 1000, zh_TW = 1001, en_US = 2000 }

public delegate void LanguageChange(LanguageEnum old, LanguageEnum newer);

/// <summary>The language of the casual games, and the folder of content in which its resources lie.</summary>
public static class Localization
{
    /// <summary>This edition has one language, which every wish for another selects as well.</summary>
    const LanguageEnum OnlyLanguage = LanguageEnum.zh_CN;

    static readonly Dictionary<LanguageEnum, string> LanguagePath = new()
    {
        [LanguageEnum.Unkonwn] = "", [LanguageEnum.zh_CN] = "zh-CN/", [LanguageEnum.zh_TW] = "zh-TW/", [LanguageEnum.en_US] = "en-US/",
    };

    public static event LanguageChange? OnLanguageChanged;

    /// <summary>
    /// The initializer fills the field without running the setter, so it raises no event. With LANG
    /// as "fr_FR.UTF-8" the value stays Unkonwn, whose prefix is empty, until the first assignment.
    /// </summary>
    public static LanguageEnum Language
    {
        get;
        set
        {
            var old = field;
            // The field changes before the event, so handlers that read Language or CurrentPath
            // get the new value. The event comes even when both are equal.
            field = OnlyLanguage;
            OnLanguageChanged?.Invoke(old, field);
        }
    } = OfSystem == LanguageEnum.Unkonwn ? LanguageEnum.Unkonwn : OnlyLanguage;

    public static string CurrentPath => LanguagePath[Language];

    /// <summary>The language that "language.txt" names, or else that of the computer.</summary>
    public static LanguageEnum SystemLang
    {
        get
        {
            var file = GameResources.LoadPackagedFile("language.txt");
            var language = file.Error == "" ? Enum.Parse<LanguageEnum>(file.Text) : OfSystem;
            Log.Info(file.Error == ""
                ? $"使用PackagedFile中的语言:{file.Text} => {language}"
                : $"没有找到PackagedFile中的语言,使用系统语言:{SystemName} => {language}");
            return language;
        }
    }

    public static void Init(LanguageEnum lang) => Language = lang;

    public static string ConvertAssetPath(string path) => CurrentPath + path;

    static string SystemName => Environment.GetEnvironmentVariable("LANG") ?? "";

    /// <summary>
    /// "zh_HK.UTF-8" splits into zh, HK and UTF-8 and gives zh_TW, so that case must stand before
    /// the general zh. An unset LANG gives one empty piece, hence Unkonwn.
    /// </summary>
    static LanguageEnum OfSystem => SystemName.Split('_', '.') switch
    {
        ["zh", "TW" or "HK" or "MO", ..] => LanguageEnum.zh_TW,
        ["zh", ..] => LanguageEnum.zh_CN,
        ["en", ..] => LanguageEnum.en_US,
        _ => LanguageEnum.Unkonwn,
    };
}

/// <summary>Loads the current language's form of a resource, or else the one that all languages share.</summary>
public static class LResources
{
    public static bool Exists<T>(string path) where T : class => Resources.Exists<T>(Choose<T>(path));

    public static T? Load<T>(string path) where T : class => GameResources.Load<T>(Choose<T>(path));

    public static void LoadAsync<T>(string path, Action<T?> onDone) where T : class => GameResources.LoadAsync(Choose<T>(path), onDone);

    public static string? ReqFile(string path) => GameResources.ReqFile(Localization.ConvertAssetPath(path)) ?? GameResources.ReqFile(path);

    /// <summary>
    /// An empty Error means success. When both reads fail, the caller gets the transfer of the
    /// shared path and has to look at its Error.
    /// </summary>
    public static Http.Transfer LoadPackagedFile(string path) =>
        GameResources.LoadPackagedFile(Localization.ConvertAssetPath(path)) is { Error: "" } read
            ? read
            : GameResources.LoadPackagedFile(path);

    static string Choose<T>(string path) where T : class
    {
        string own = Localization.ConvertAssetPath(path);
        // The shared path is returned untested; it may be missing too.
        return Resources.Exists<T>(own) ? own : path;
    }
}
