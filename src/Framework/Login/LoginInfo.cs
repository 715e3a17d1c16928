namespace OrvPlugin.Login;

/// <summary>The account of the one player who uses this device, and what the account service has to know of the device.</summary>
public sealed class LoginInfo
{
    public string LoginURL { get; set; } = "";
    public string DeviceID { get; set; } = "";
    public int SubPackID { get; set; }
    public string Channel { get; set; } = "";
    public int Platform { get; set; }
    public int PType { get; set; }
    public int VersionCode { get; set; }
    public string UserSource { get; set; } = "";

    /// <summary>The account's name, saved on this device.</summary>
    public string? Account { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>What stands for the password on this device, never the password itself.</summary>
    public string? Password { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Whether the player has agreed to the privacy policy and the user agreement; saved.</summary>
    public bool IsAgreeAgreement { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public int UserID { get; set; }
    public int UserType { get; set; }
    public string OpenUID { get; set; } = "";
    public string Token { get; set; } = "";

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

    public string LoginURL_UserCenter => throw new NotImplementedException();
}
