namespace GameClient;

// Robbing and occupying. A lost battle is never reported.
public sealed partial class MineInfo
{
    /// <summary>Who was fought; after a won occupation the owner is the player.</summary>
    MineEnemy fought = null!;

    int loot;

    /// <summary>Set before <see cref="StartGame"/>: Occupy or Attack.</summary>
    public MineOperationType OperationType { get; set; }

    public override PlayerInfo Rival => fought;
    public override IReadOnlyList<TeamInfo> RivalTeams => [fought.Team!];
    public override string RivalName => fought.Caption;
    public override ItemAmount? Loot => IsOccupying ? null : new(Client.Me.MineCoin.Data, loot);

    bool IsOccupying => OperationType == MineOperationType.Occupy;

    /// <summary>A free mine is occupied without a battle.</summary>
    public override void StartGame(Action<bool>? onDone) => Ask("Start", [IsOccupying], isDone =>
    {
        if (isDone && !IsOccupied) Occupy(onDone);
        else onDone?.Invoke(isDone);
    }, Begin);

    public override void GameWin(Action<bool>? onDone) => Ask("Win", [(int)OperationType], onDone, reply =>
    {
        loot = reply[0].AsInt() - Client.Me.MineCoin.Amount;
        if (IsOccupying) SetToMe();
        else Client.Me.MineCoin.SetAmount(reply[0].AsInt());
        Client.EventMgr.Send(new MineFightEnded(true, (int)OperationType));
    });

    public override void GameFail(Action<bool>? onDone)
    {
        onDone?.Invoke(true);
        Client.EventMgr.Send(new MineFightEnded(false, (int)OperationType));
    }

    public override void OnVictoryShown()
    {
        if (IsOccupying) TextTip.Show("成功占领该矿");
    }

    // The mine may have changed hands while the team was put together, so the reply says how it stands.
    void Begin(JArray reply)
    {
        Client.System.DailyValue[IsOccupying ? ModMine.OccupationsKey : ModMine.AttacksKey] = reply[0].AsInt();
        TakeDetails(reply[1]);
        if (CurrentOwner is null) return;
        fought = CurrentOwner;
        Enter(Data, GameMode.Mine, Client.Mine.BattleTeam, EventEnum.Game_Mine_Start);
        if (!IsOccupying) Client.Mine.SyncInfo(Client.Mine.BattleTeam);
    }

    void Occupy(Action<bool>? onDone) => Ask("Occupy", [], onDone, _ =>
    {
        SetToMe();
        Client.EventMgr.SendEvent(EventEnum.Game_Mine_Start, []);
    });
}
