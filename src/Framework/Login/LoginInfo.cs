using OrvPlugin.ScriptHost;
using OrvPlugin.Security;

namespace OrvPlugin.Login;

/// <summary>The account that last played on this device, and what the account service has to know of the device.</summary>
public sealed class LoginInfo
{
    public const string ACCOUNT = "Account", PASSWORD = "Password", AGREEAGREEMENT = "AgreeAgreement";

    [NotForScripts] public string LoginURL { get; set; } = "";

    public string DeviceID { get; set; } = "";
    public int SubPackID { get; set; }
    public string Channel { get; set; } = "";
    public int Platform { get; set; }
    public int PType { get; set; }
    public int VersionCode { get; set; }
    public string UserSource { get; set; } = "";

    /// <summary>The account's name, saved on this device.</summary>
    public string? Account
    {
        get => Read(ref field, ACCOUNT);
        set => Save(ref field, ACCOUNT, value);
    }

    /// <summary>
    /// What stands for the password on this device, never the password itself: the digest of what the player typed,
    /// or what the service gave in its place.
    /// </summary>
    [NotForScripts]
    public string? Password
    {
        get => Read(ref field, PASSWORD);
        set => Save(ref field, PASSWORD, value);
    }

    /// <summary>Whether the player has agreed to the privacy policy and the user agreement; saved.</summary>
    public bool IsAgreeAgreement
    {
        get => SettingsAES.GetBool(AGREEAGREEMENT);
        set => SettingsAES.SetBool(AGREEAGREEMENT, value);
    }

    public int UserID { get; set; }
    public int UserType { get; set; }
    public string OpenUID { get; set; } = "";
    [NotForScripts] public string Token { get; set; } = "";

    /// <summary>Why the account may not chat; empty when it may.</summary>
    public string QuiteReason { get; set; } = "";

    public bool CanSpeak => QuiteReason.Length == 0;
    public bool IsGM { get; set; }
    public bool IsTest { get; set; }

    /// <summary>Whether a real name and ID card belong to the account.</summary>
    public bool IsBindCard { get; set; }

    public int UserAge { get; set; }
    public bool IsVisitor { get; set; }

    /// <summary>Whether the play-time rules for minors hold.</summary>
    public bool AntiAddict { get; set; }

    public string LoginURL_Login => LoginURL + "c=Player&a=login";
    public string LoginURL_Register => LoginURL + "c=Player&a=register";
    public string LoginURL_NameVisitor => LoginURL + "c=Player&a=name_visitor";
    public string LoginURL_FindVisitors => LoginURL + "c=Player&a=find_visitors";
    public string LoginURL_BindCard => LoginURL + "c=Player&a=bind_card";
    public string LoginURL_QuickLogin => LoginURL + "c=Player&a=quick_login";
    public string LoginURL_ThirdLogin => LoginURL + "c=Player&a=third_login";
    public string LoginURL_ForgetPassword => LoginURL + "c=Player&a=forget_pwd";

    /// <summary>The account's own page. It lets its reader in, so it is never logged.</summary>
    [NotForScripts] public string LoginURL_UserCenter => LoginURL + "c=Index&a=index&token=" + Token;

    /// <summary>Stays with the account that this window has played. Others may have saved theirs as the last one since.</summary>
    public void StayWith(LoginInfo played)
    {
        if (Array.Find(KnownAccount.All, known => known.Name == played.Account) is not { } own) return;
        Account = own.Name;
        Password = own.Password;
    }

    /// <summary>What is sent for a password: its digest, unless it is the saved text itself.</summary>
    [NotForScripts] public string GetCredential(string password) => password == Password ? password : MD5Util.GetMD5(password);

    static string? Read(ref string? held, string name) => string.IsNullOrEmpty(held) ? held = SettingsAES.GetAny(name) : held;

    static void Save(ref string? held, string name, string? value)
    {
        if (held == value) return;
        held = value;
        SettingsAES.SetAny(name, value ?? "");
    }
}
