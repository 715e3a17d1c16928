using OrvPlugin.ScriptHost;
using OrvPlugin.Security;

namespace OrvPlugin.Login;

/// <summary>What this device remembers of the account pass of the casual games.</summary>
[NotForScripts]
public static class PassAccount
{
    public const string VKPASS_USERNAME = "VKPass_Username", VKPASS_PASSWORD = "VKPass_Password", VKPASS_USERAGREE = "VKPass_UserAgree";
    const string CardAsked = "VKPass_CardAsked";

    public static string Username
    {
        get => SettingsAES.GetString(VKPASS_USERNAME) ?? "";
        set => SettingsAES.SetString(VKPASS_USERNAME, value);
    }

    /// <summary>What stands for the password, as in <see cref="LoginInfo.Password"/>.</summary>
    public static string Password { get => SettingsAES.GetAny(VKPASS_PASSWORD) ?? ""; set => SettingsAES.SetAny(VKPASS_PASSWORD, value); }

    /// <summary>The start of the day on which name and identity number were last asked for. Of the answer nothing is kept.</summary>
    public static long LastCardDay { get => SettingsAES.GetLong(CardAsked); set => SettingsAES.SetLong(CardAsked, value); }

    public static bool UserAgree { get => SettingsAES.GetBool(VKPASS_USERAGREE); set => SettingsAES.SetBool(VKPASS_USERAGREE, value); }

    internal static void Forget() => Username = Password = "";
}
