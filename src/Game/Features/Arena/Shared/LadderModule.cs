using Game;

namespace GameClient;

public enum ResetArenaCDState { NotInCD, NoGem, CanReset }

/// <summary>The module of an arena whose places are won from others, with a wait after each fight that gems can end.</summary>
public abstract class LadderModule(ArenaKeys keys, GameMode mode, EventEnum bought, EventEnum reset) : TicketModule(keys, bought)
{
    /// <summary>The player's place; 0 for none.</summary>
    [NotASetting] public int Ranking { get; set; }

    /// <summary>When the wait began, in the server's time; 0 for none.</summary>
    [NotASetting] public long LastTime { get; set; }

    /// <summary>From this VIP level on nobody waits, on any ladder.</summary>
    public int NoCDAtVIPLevel => Client.System.GetMiscValue<int>("Arena.NoCDAtVIPLevel");

    public int ResetCDGemCost => Client.Me.VIPLevel < NoCDAtVIPLevel ? Misc("ResetCDGemCost") : 0;
    public int TodayResetCD => Today[Keys.Resets].OptInt(0);

    /// <summary>The seconds that are left of the wait.</summary>
    public int PlayCDTime => LastTime.WaitLeft(PlayInterval, Client.System.NowTimeStamp);

    public SystemFunc GetResetCDFunc() => Client.FuncMgr.GetFunc(Keys["ResetCD"])!;

    public override ArenaEnterState GetEnterState() =>
        RemainPlayTimes > 0 && PlayCDTime > 0 && ResetCDGemCost > 0 ? ArenaEnterState.InCD : base.GetEnterState();

    public ResetArenaCDState GetResetCDState() => PlayCDTime < 1 ? ResetArenaCDState.NotInCD
        : Client.Me.Gem.Amount < ResetCDGemCost ? ResetArenaCDState.NoGem : ResetArenaCDState.CanReset;

    public void ResetCD(Action<bool>? onDone)
    {
        if (Client.Me.Gem.Amount < ResetCDGemCost) onDone?.Invoke(false);
        else Ask("ResetCD", null, onDone, reply =>
        {
            Client.Me.Gem.SetAmount(reply[0].AsInt());
            LastTime = 0;
            Today[Keys.Resets] = reply[1].AsInt();
            Client.EventMgr.SendEvent(reset, []);
        });
    }

    /// <summary>A start was granted.</summary>
    public void CountFight()
    {
        TodayPlayedTimes++;
        LastTime = ResetCDGemCost > 0 ? Client.System.NowTimeStamp : 0;
    }

    public override void ResetInfo()
    {
        Ranking = 0;
        LastTime = 0;
    }

    protected override void OnTicketBought() => LastTime = 0;
    protected override void OnEnable() => World.Get<AppEvents>().Paused += OnPutAway;
    protected override void OnDisable() => World.Get<AppEvents>().Paused -= OnPutAway;

    bool IsFighting => Client.IsInited && Client.Game.Mode == mode && !Client.Game.IsOver;

    // A window that only loses the focus isn't put away.
    void OnPutAway()
    {
        if (!IsFighting || !Client.System.GetMiscValue<bool>("Arena.LogoutWhenPaused")) return;
        GameManager.ins?.gameModeBase.KeepWinnings();
        if (IsFighting) Client.Login.Logout();
    }
}
