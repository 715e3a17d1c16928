using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace OrvPlugin.Security;

/// <summary>Where small values are kept by name from one start of the program to the next.</summary>
public interface ISettingsStore
{
    string? Read(string name);

    void Write(string name, string value);

    /// <summary>Takes in what other windows of the game have written since.</summary>
    void Renew() { }
}

/// <summary>
/// Settings that nobody can read on the disk, names included. A value that was damaged, or that came from
/// another installation, counts as missing, but is never written over: it is there again as soon as its key is.
/// </summary>
public static class SettingsAES
{
    const string Aside = ".aside"; // a name of its own, since earlier versions read and write the other

    static byte[][] keys = [];

    /// <summary>
    /// Tells once, at the start, where the values are kept and under which key of 32 bytes. Further ones only open.
    /// </summary>
    public static void Use(ISettingsStore store, params byte[][] keys)
    {
        Store = store;
        SettingsAES.keys = keys;
    }

    public static void SetString(string key, string value) => SetAny(Ordinary(key), value);
    public static string? GetString(string key, string? opt = null) => GetAny(Ordinary(key)) ?? opt;

    public static void SetInt(string key, int value) => SetNumber(key, value);
    public static void SetLong(string key, long value) => SetNumber(key, value);
    public static void SetFloat(string key, float value) => SetNumber(key, value);
    public static void SetDouble(string key, double value) => SetNumber(key, value);
    public static void SetBool(string key, bool value) => SetString(key, value.ToString());

    public static int GetInt(string key, int opt = 0) => GetNumber(key, opt);
    public static long GetLong(string key, long opt = 0) => GetNumber(key, opt);
    public static float GetFloat(string key, float opt = 0) => GetNumber(key, opt);
    public static double GetDouble(string key, double opt = 0) => GetNumber(key, opt);
    public static bool GetBool(string key, bool opt = false) => bool.TryParse(GetString(key), out var value) ? value : opt;

    /// <summary>Takes in what other windows of the game have written since.</summary>
    public static void Renew() => Store.Renew();

    /// <summary>These two reach the password as well.</summary>
    internal static void SetAny(string key, string value)
    {
        string name = MD5Util.GetMD5(key), aside = name + Aside;
        string unreadable = string.Join('\n', ReadTexts(name).Where(static text => Open(text) is null));
        if (unreadable != (Store.Read(aside) ?? "")) Store.Write(aside, unreadable);
        Store.Write(name, SealedText.Seal(value, keys[0]));
    }

    internal static string? GetAny(string key) =>
        ReadTexts(MD5Util.GetMD5(key)).Select(Open).FirstOrDefault(static value => value is not null);

    /// <summary>A key of this installation for another purpose; it opens no setting.</summary>
    internal static byte[] KeyFor(string purpose) => HMACSHA256.HashData(keys[0], Encoding.UTF8.GetBytes(purpose));

    // Scripts can have a hand in any name that the game asks for.
    static string Ordinary(string key) =>
        key is not (Login.LoginInfo.PASSWORD or Login.KnownAccount.ACCOUNTS or Login.PassAccount.VKPASS_PASSWORD)
            ? key
            : throw new UnauthorizedAccessException("The password is the login's alone");

    // Those that were set aside, a line each, come first: they can only be opened when a lost key has come back.
    static IEnumerable<string> ReadTexts(string name) =>
        $"{Store.Read(name + Aside)}\n{Store.Read(name)}".Split('\n', StringSplitOptions.RemoveEmptyEntries);

    static string? Open(string text) => keys.Select(key => SealedText.Open(text, key)).FirstOrDefault(static value => value is not null);

    static ISettingsStore Store
    {
        get => field ?? throw new InvalidOperationException("SettingsAES.Use has to come first");
        set;
    }

    static void SetNumber<T>(string key, T value) where T : IFormattable =>
        SetString(key, value.ToString(null, CultureInfo.InvariantCulture));

    static T GetNumber<T>(string key, T opt) where T : IParsable<T> =>
        T.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : opt;
}
