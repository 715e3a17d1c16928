namespace GameClient;

/// <summary>A module whose state the realm gives only to members: it is asked for at the login, on each day, and in each guild.</summary>
public abstract class GuildModule : ClientModule
{
    /// <summary>Hangs below the guild's.</summary>
    public NotifyMark NotifyMark { get; } = new();

    /// <summary>Without a guild there is nothing to ask.</summary>
    public void GetState(Action<bool>? onDone)
    {
        if (Client.Me.Guild is null) onDone?.Invoke(true);
        else Client.DataPack.Ask(Word, "GetState", null, onDone, TakeState);
    }

    public override void InitInfo(JObject json)
    {
        NotifyMark.SetParentNotify(Client.Guild.NotifyMark);
        Hear(OnGuildChange, EventEnum.Guild_OnChange);
        GetState(null);
    }

    public override void OnNewDay() => RenewState();

    public override void ResetInfo()
    {
        Forget();
        NotifyMark.SetParentNotify(null);
    }

    /// <summary>The module word of its requests.</summary>
    protected abstract string Word { get; }

    /// <summary>Tells open screens that another state has come.</summary>
    protected abstract EventEnum Renewed { get; }

    protected void RenewState() => GetState(isDone =>
    {
        if (isDone) Client.EventMgr.SendEvent(Renewed, []);
    });

    protected abstract void TakeState(JArray reply);

    /// <summary>Drops the state and puts the red dots out.</summary>
    protected abstract void Forget();

    void OnGuildChange()
    {
        Forget();
        ModDataPack.Unasked(() => GetState(null));
    }
}
