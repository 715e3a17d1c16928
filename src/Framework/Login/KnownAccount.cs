using OrvPlugin.Data.Json;
using OrvPlugin.ScriptHost;
using OrvPlugin.Security;

namespace OrvPlugin.Login;

/// <summary>An account that has signed in on this device and can do so again without its password.</summary>
[NotForScripts]
public sealed class KnownAccount
{
    internal const string ACCOUNTS = "Accounts";
    const string VisitorsName = "游客"; // with a number behind it

    KnownAccount(string name, string password, bool isVisitor)
    {
        Name = name;
        Password = password;
        IsVisitor = isVisitor;
    }

    public string Name { get; }

    /// <summary>Whether nobody has given it a name and a password yet, so that only this device can open it.</summary>
    public bool IsVisitor { get; }

    internal string Password { get; }

    /// <summary>All that this device remembers, the latest first; also those of other windows.</summary>
    public static KnownAccount[] All
    {
        get
        {
            SettingsAES.Renew();
            return
            [
                .. (JArray.OptParse(SettingsAES.GetAny(ACCOUNTS), null) ?? []).Select(static account =>
                    new KnownAccount(account["Name"].OptString(), account["Password"].OptString(), account["IsVisitor"].OptBool(false))),
            ];
        }
    }

    /// <summary>Whether this device remembers a visitor with this name and password, also if only for the casual games.</summary>
    public static bool HasVisitor(string name, string password) =>
        Array.Exists(All, account => account.IsVisitor && (account.Name, account.Password) == (name, password))
            || (PassAccount.Username, PassAccount.Password) == (name, password);

    /// <summary>Earlier versions remembered only the last one.</summary>
    internal static void TakeOver(LoginInfo last)
    {
        if (last is { Account: { Length: > 0 } name, Password: { Length: > 0 } password } && !All.Any(account => account.Name == name))
            Remember(name, password, name.StartsWith(VisitorsName, StringComparison.Ordinal));
    }

    /// <summary>Puts an account first.</summary>
    internal static void Remember(string name, string password, bool isVisitor) =>
        Save([new(name, password, isVisitor), .. All.Where(account => account.Name != name)]);

    internal static void Forget(string name) => Save(All.Where(account => account.Name != name));

    static void Save(IEnumerable<KnownAccount> accounts) =>
        SettingsAES.SetAny(ACCOUNTS, new JArray(accounts.Select(static account => (JToken)new JObject
        {
            ["Name"] = account.Name, ["Password"] = account.Password, ["IsVisitor"] = account.IsVisitor,
        })).ToString());
}
