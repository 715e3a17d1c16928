namespace GameClient;

/// <summary>What came out of the player's mine, and what robbers have kept of it.</summary>
public readonly record struct MineHarvest(int Collected, int RobCount, int Loss);

public sealed partial class ModMine
{
    /// <summary>Fetches the mines of an area and the player's own; the first time also the team that defends it.</summary>
    public void InitInfo(int page0, int page1, Action<bool, List<MineInfo>> onDone)
    {
        List<MineInfo> mines = [];
        int keptPower = 0;
        Client.DataPack.Ask("Mine", "InitInfo", [JArray.From(GetPageIDs(page0, page1), static id => id)], isDone =>
        {
            if (isDone && Team is null) GetTeam(keptPower, _ => onDone(true, mines));
            else onDone(isDone, mines);
        }, (MinePageReply reply) =>
        {
            mines = [.. reply.Mines.Select(static mine => new MineInfo(mine.AsObject()))];
            keptPower = reply.Power;
            ReadOwn(reply);
        });
    }

    public void FetchTeams()
    {
        if (HasFights && Team is null) GetTeam(keptPower: 0, onDone: null);
    }

    /// <summary>Tells the server how strong a team is now.</summary>
    public void SyncInfo(TeamInfo? team)
    {
        if (team is not null) Client.DataPack.Report(new() { M = "Mine", A = "SyncInfo", P = Describe(team) }, subject: 1);
    }

    /// <summary>Makes this the team that defends the player's mine.</summary>
    public void SaveTeam(TeamInfo team, Action<bool>? onDone) => Client.DataPack.Ask("Mine", "SetTeam", Describe(team), onDone, _ =>
    {
        team.ApplyTo(Team ??= new());
        CurrentMine = MyMine ?? CurrentMine;
        SyncInfo(Team);
    });

    /// <summary>The newest line first.</summary>
    public void GetLog(Action<bool, List<MineLog>> onDone)
    {
        List<MineLog> logs = [];
        Client.DataPack.Ask("Mine", "GetLog", null, isDone => onDone(isDone, logs), reply =>
            logs = [.. reply[0].OptArray().Select(static log => new MineLog(log.AsObject())).OrderByDescending(static log => log.Time)]);
    }

    /// <summary>Empties the player's mine; one whose time is over is gone with that.</summary>
    public void GetOccupyReward(Action<bool, MineHarvest> onDone)
    {
        MineHarvest harvest = default;
        AskAsHolder("GetOccupyReward", null, isDone => onDone(isDone, harvest), values =>
        {
            var reply = ServerReply.Read<HarvestReply>(values);
            harvest = new(reply.Collected, reply.RobCount, reply.Loss);
            Client.Me.MineCoin.SetAmount(reply.Coins);
            MyMine?.MarkCollected(reply.Since, reply.RobCount);
            if (MyMine is { IsOutDate: true }) MyMine = null;
        });
    }

    /// <summary>
    /// Asks for what only the holder of a mine can have. The raids that are due are let in before, by a request of their own: one that was
    /// refused because they have taken the mine would undo them as well, and the mine would still be there.
    /// </summary>
    internal void AskAsHolder(string action, JArray? parameters, Action<bool>? onDone, Action<JArray> onSuccess) =>
        Client.DataPack.Ask("Mine", "InitInfo", [new JArray()], isDone =>
        {
            if (isDone) Client.DataPack.Ask("Mine", action, parameters, onDone, onSuccess);
            else onDone?.Invoke(false);
        }, (MinePageReply reply) => ReadOwn(reply));

    void ReadOwn(MinePageReply reply)
    {
        if (reply.Own is not { } own || !own["ID"].IsValid) MyMine = null;
        else if (MyMine is null) MyMine = new(own);
        else MyMine.InitInfo(own);
    }

    static JArray Describe(TeamInfo team) =>
    [
        new JArray(team.GetIDList()), JArray.From(Client.Me.GetComboSkills(), static skill => skill.Data.ID), team.TotalBattlePoint,
        team.PetToJson(),
    ];

    void GetTeam(int keptPower, Action<bool>? onDone) => Client.DataPack.Ask("Mine", "GetTeam", null, onDone, reply =>
    {
        Team = new();
        Team.LoadHero(reply[0].AsArray(), true);
        Team.LoadPet(reply[1].GetObject());
        if (Team.TotalBattlePoint != keptPower) SyncInfo(Team);
    });
}
