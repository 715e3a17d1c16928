namespace GameClient;

/// <summary>What a player does to a mine, and what a line of the log tells of.</summary>
public enum MineOperationType { None, Get, Occupy, Attack, Defend }

/// <summary>One mine as it was last fetched. Times are the server's; 0 stands for none.</summary>
public sealed partial class MineInfo : DuelInfo
{
    public MineInfo(JObject json) : base(RowOf(json)) => InitInfo(json);

    public new MineData Data => (MineData)base.Data;
    public int ID { get; private set; }
    public int Level => Data.Level;

    /// <summary>Null while it is free.</summary>
    public MineEnemy? CurrentOwner { get; private set; }

    public long StartTime { get; private set; }
    public long EndTime { get; private set; }
    public long LastRewardTime { get; private set; }

    /// <summary>When the protection by signs ends, and how many were used in this occupation.</summary>
    public long ProtectTime { get; private set; }
    public int ProtectCount { get; private set; }

    /// <summary>When the last battle over it began.</summary>
    public long LockTime { get; private set; }

    /// <summary>In this occupation. Each lessens all that comes out of the mine until its end.</summary>
    public int RobCount { get; private set; }

    public bool IsOccupied => CurrentOwner is not null;
    public bool IsMyMine => CurrentOwner is { IsMe: true };
    public bool IsOutDate => EndTime != 0 && EndTime < Now;
    public bool IsLocked => LockTime >= 1 && Now - LockTime <= Client.Game.DefaultTimeLimit;
    public bool InSafeTime => IsOccupied && RemainSafeTime > 0;

    /// <summary>Null where nobody defends it.</summary>
    public TeamInfo? Defenders => IsMyMine ? Client.Mine.Team : CurrentOwner?.Team;

    public int Power => Defenders?.TotalBattlePoint ?? 0;

    public long RemainSafeTime => Math.Max(0, (ProtectTime > Now ? ProtectTime : StartTime + Data.SafeTime) - Now);
    public long OwnTime => IsOccupied ? Math.Max(0, Math.Min(Now, End) - StartTime) : 0;
    public int RemainUseProtectCount => Math.Min(Client.Mine.MaxUseProtectCount - ProtectCount, Client.Mine.ProtectSign.NowAmount);

    public long NowResourceCount => MineYield.CountAt(Now, LastRewardTime != 0 ? LastRewardTime : StartTime, EndTime, Data.OutPut);
    public int ExpectNowLoss => Yield.Loss;
    public int ExpectRobProfit => Yield.RobProfit;

    static long Now => Client.System.NowTimeStamp;
    long End => EndTime != 0 ? EndTime : StartTime + Data.OwnTime;
    MineYield Yield => new(NowResourceCount, Data.Attack, RobCount);

    public void InitInfo(JObject json)
    {
        base.Data = RowOf(json);
        ID = json["ID"].AsInt();
        CurrentOwner = json["Player"] is JObject ? MineEnemy.From(json) : null;
        CurrentOwner?.InitTeamInfo(json);
        ReadTimes(json);
    }

    /// <summary>Fetches who defends it, and how it stands now; it may turn out to be free.</summary>
    public void GetTeam(Action<bool>? onDone) => Ask("GetDetailInfo", [], onDone, reply => TakeDetails(reply[0]));

    /// <summary>Gives the player's own mine up, and takes what lies in it.</summary>
    public void Abandon(Action<bool>? onDone) => AskAsHolder("Abandon", [], onDone, static reply =>
    {
        Client.Mine.MyMine = null;
        Client.Me.MineCoin.SetAmount(reply[0].AsInt());
    });

    public void UseProtect(int count, Action<bool>? onDone) => AskAsHolder("UseProtect", [count], onDone, values =>
    {
        var reply = ServerReply.Read<ProtectionReply>(values);
        Client.Mine.ProtectSign.SetAmount(reply.SignsLeft);
        ProtectCount = reply.Used;
        ProtectTime = reply.Until;
    });

    /// <summary>Begins the player's occupation.</summary>
    public void SetToMe()
    {
        CurrentOwner = new();
        CurrentOwner.CopyInfo(Client.Me);
        ReadTimes(new() { ["StartTime"] = Now, ["EndTime"] = Now + Data.OwnTime });
        Client.Mine.MyMine = this;
    }

    internal void MarkCollected(long time, int robCount)
    {
        LastRewardTime = time;
        RobCount = robCount;
    }

    static MineData RowOf(JObject json) => Client.Mine.MineDatas[json["Level"].OptInt(1)];

    // The player's own waits to be emptied once its time is over, whoever has moved in since.
    void TakeDetails(JToken details)
    {
        bool isOwn = Client.Mine.MyMine == this;
        if (details is not JObject json || (isOwn && IsOutDate)) return;
        InitInfo(json);
        if (isOwn && !IsMyMine) Client.Mine.MyMine = null;
    }

    void ReadTimes(JObject json)
    {
        StartTime = json["StartTime"].OptLong(0);
        EndTime = json["EndTime"].OptLong(0);
        LastRewardTime = json["LastRewardTime"].OptLong(0);
        ProtectTime = json["ProtectTime"].OptLong(0);
        ProtectCount = json["ProtectCount"].OptInt(0);
        LockTime = json["LockTime"].OptLong(0);
        RobCount = json["RobCount"].OptInt(0);
    }

    void Ask(string action, JToken[] parameters, Action<bool>? onDone, Action<JArray> onSuccess) =>
        Client.DataPack.Ask("Mine", action, [ID, .. parameters], onDone, onSuccess);

    void AskAsHolder(string action, JToken[] parameters, Action<bool>? onDone, Action<JArray> onSuccess)
    {
        if (IsMyMine) Client.Mine.AskAsHolder(action, [ID, .. parameters], onDone, onSuccess);
        else onDone?.Invoke(false);
    }
}
