using OrvPlugin.Data.SQLite;
using State = GameClient.GuildOperationState;

namespace GameClient;

public sealed partial class Client
{
    public static ModGuildBoss GuildBoss => Find<ModGuildBoss>();
}

/// <summary>The boss that a guild calls up for its renown, and that all its members may fight for a time.</summary>
public sealed class ModGuildBoss : ModBoss
{
    const float LookSeconds = 2, AskSeconds = 300;

    static readonly Dictionary<string, Action<GuildBossInfo, JArray>> pushes = new()
    {
        ["GuildBoss.OnDamage"] = static (field, args) => field.OnDamageChange(args),
        ["GuildBoss.OnRankingChange"] = static (field, args) => field.OnRankingChange(args),
        ["GuildBoss.OnLeaderChange"] = static (field, args) => field.OnLeaderChange(args),
    };

    readonly OrderedDictionary<int, GuildBossData> bossList = [];
    Dictionary<int, long> bossHistoryList = [];
    GuildBossInfo? currentField;

    public override string ModeName => "GuildBoss";
    public override string MatchRule => Client.Me.Guild?.ID ?? "";

    /// <summary>Lit while a field is open to the player.</summary>
    public NotifyMark NotifyMark { get; } = new();

    [NotASetting] public long NextCanOpenTime { get; private set; }

    public long TimeBeforeBuy => Math.Max(0, NextCanOpenTime - Client.System.NowTimeStamp);

    /// <summary>In the guild's renown.</summary>
    public int BuyBossCost => Client.System.GetMiscValue<int>("GuildBoss.ResetCost");

    public State BuyBossState => Client.Me.Guild is not { } guild ? State.NotMyGuild
        : ModGuild.CheckOperationState(GuildCheck.RequireHigherDuty(guild, GuildDuty.Elder), GuildCheck.NeedPrestige(guild, BuyBossCost));

    public bool CanBuyBoss => currentField is not { IsOpening: true } && TimeBeforeBuy == 0 && BuyBossState == State.OK;

    public GuildBossData? GetBoss(int id) => bossList.GetValueOrDefault(id);
    public List<GuildBossData> GetGuildBossDataList() => [.. bossList.Values];

    /// <summary>The most that the guild has dealt it in one field.</summary>
    public long GetBossHistoryDamage(int id) => bossHistoryList.GetValueOrDefault(id);

    /// <summary>The one that is open or was last; null when the guild has had none.</summary>
    public GuildBossInfo? GetCurrentField() => currentField;

    /// <summary>Fetches the team if need be, and the state.</summary>
    public void Refresh(Action<bool>? onDone)
    {
        if (Client.Me.Guild is null) onDone?.Invoke(true);
        else GetTeam(hasTeam =>
        {
            if (hasTeam) GetState(onDone);
            else onDone?.Invoke(false);
        });
    }

    public void GetState(Action<bool>? onDone)
    {
        if (Client.Me.Guild is null) onDone?.Invoke(true);
        else Client.DataPack.Ask(ModeName, "GetBossState", null, onDone, (GuildBossStateReply reply) => TakeState(reply));
    }

    /// <summary>The same in the background, for a screen that stays open.</summary>
    public void Watch(Action<bool> onDone) =>
        Client.DataPack.AskQuietly(ModeName, "GetBossState", null, onDone, (GuildBossStateReply reply) => TakeState(reply));

    public void BuyBossField(int bossID, Action<State>? onDone)
    {
        var state = BuyBossState;
        if (state != State.OK) onDone?.Invoke(state);
        else Client.DataPack.Ask(ModeName, "BuyBossField", [bossID], isDone => onDone?.Invoke(isDone ? State.OK : State.NetError),
            (GuildBossCallReply reply) =>
            {
                SetField(bossID, reply.CloseTime);
                currentField?.OpenTime = reply.OpenTime;
                Client.Me.Guild?.Prestige = reply.Renown;
                NextCanOpenTime = reply.NextOpen ?? NextCanOpenTime;
            });
    }

    /// <summary>Of the field that is open or was last; empty when the request fails.</summary>
    public void GetLeaderBoard(Action<bool, List<GuildBossLeaderInfo>> onDone)
    {
        List<GuildBossLeaderInfo> leaders = [];
        Client.DataPack.AskQuietly(ModeName, "GetLastLeaderBoard", null, isDone => onDone(isDone, leaders), reply =>
            leaders = BossLeaderPlayer.ReadAll<GuildBossLeaderInfo>(reply[0]));
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("GuildBoss", "ID", bossList, static row => new(row));
        for (var row = db.ReadFullTable("GuildBossReward"); row.Read();) bossList[row.GetValue<int>("ID")].AddReward(row);
        foreach (var (name, handle) in pushes)
            Client.DataPack.RegisterRPC(name, args => { if ((FoughtField ?? currentField) is { } field) handle(field, args); });
    }

    public override void InitInfo(JObject json)
    {
        NotifyMark.SetParentNotify(Client.Guild.NotifyMark);
        Client.Timer.AddUpdateTimer(LookSeconds, CheckRedPoint);
        Client.Timer.AddUpdateTimer(AskSeconds, AskForNews);
        Hear(OnGuildChange, EventEnum.Guild_OnChange);
    }

    public override void Sync() => AskForNews();

    public override void ResetInfo()
    {
        base.ResetInfo();
        Forget();
        NotifyMark.Reset();
    }

    public override void ResetData()
    {
        bossList.Clear();
        foreach (string name in pushes.Keys) Client.DataPack.RemoveRPC(name);
    }

    protected override bool IsOpenToday => currentField is { IsOpening: true };

    // Whoever is sent away from the guild meanwhile fights on in the old field.
    static GuildBossInfo? FoughtField => Client.Game.MapInfo as GuildBossInfo;

    bool IsUnlocked => GetFunc() is { Unlocked: true };

    void TakeState(GuildBossStateReply reply)
    {
        bossHistoryList = reply.Records.ToDictionary(static pair => pair[0].AsInt(), static pair => pair[1].AsLong());
        NextCanOpenTime = reply.NextOpen;
        SetField(reply.Boss, reply.CloseTime);
    }

    // An officer may have called one up, of which nobody tells.
    void AskForNews()
    {
        bool isAtTheDoor = false;
        if (Client.Me.Guild is not null && IsUnlocked)
            Client.DataPack.AskQuietly(ModeName, "GetBossState", [isAtTheDoor], null, (GuildBossStateReply reply) => TakeState(reply));
    }

    void CheckRedPoint() => NotifyMark.ChangeNotify(IsUnlocked && currentField is { IsOpening: true });

    void OnGuildChange()
    {
        Forget();
        AskForNews();
    }

    void Forget()
    {
        bossHistoryList = [];
        NextCanOpenTime = 0;
        SetField(null, 0);
    }

    // The same field stays the same object: a battle may be going on in it.
    void SetField(int? bossID, long closeTime)
    {
        if (currentField is { } known && known.Data.MapID == bossID && known.CloseTime == closeTime) return;
        if (currentField != FoughtField) currentField?.ResetInfo();
        currentField = bossID is { } id && KnownData.Has(GetBoss(id), "GuildBoss", id) ? new(bossList[id]) { CloseTime = closeTime } : null;
        CheckRedPoint();
    }
}
