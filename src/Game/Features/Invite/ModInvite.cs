namespace GameClient;

public sealed partial class Client
{
    public static ModInvite Invite => Find<ModInvite>();
}

/// <summary>Every player has a code to hand out, and may enter somebody else's once.</summary>
public sealed class ModInvite : ClientModule
{
    /// <summary>Null until it has been asked for.</summary>
    [NotASetting] public string? MyInviteCode { get; private set; }
    [NotASetting] public bool IsInvited { get; private set; }

    public void GetState(Action<bool>? onDone)
    {
        if (MyInviteCode is not null) onDone?.Invoke(true);
        else Client.DataPack.Ask("Invite", "GetState", null, onDone,
            reply =>
            {
                MyInviteCode = reply[0].AsString();
                IsInvited = reply.Count > 1 && reply[1].OptBool(false);
            });
    }

    /// <summary>The reward comes by mail.</summary>
    public void UseInviteCode(string code, Action<bool>? onDone)
    {
        if (MyInviteCode is null || IsInvited) onDone?.Invoke(false);
        else Client.DataPack.Ask("Invite", "UseInviteCode", [code], onDone, _ =>
        {
            IsInvited = true;
            Client.Mailbox.CheckNewMail(null);
        });
    }

    public override void ResetInfo()
    {
        MyInviteCode = null;
        IsInvited = false;
    }
}
