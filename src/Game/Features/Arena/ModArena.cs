using OrvPlugin.Data.SQLite;
using OrvPlugin.Security;

namespace GameClient;

public sealed partial class Client
{
    public static ModArena Arena => Find<ModArena>();
}

/// <summary>The arena: one team defends the player's place, another challenges those ahead. It is fetched when its board opens.</summary>
public sealed partial class ModArena()
    : LadderModule(ArenaKeys, GameMode.Arena, EventEnum.Game_Arena_BuyTicket, EventEnum.Game_Arena_ResetCD)
{
    public static readonly ArenaKeys ArenaKeys = new("Arena", "Arena");

    readonly List<DuelData> arenaList = [];

    /// <summary>The place and the day for which the rivals were offered.</summary>
    (int Place, JObject? Day) offeredFor;

    [NotASetting] public ArenaInfo ArenaInfo { get; private set; } = new();

    /// <summary>Null until it is fetched.</summary>
    [NotASetting] public TeamInfo? DefenceTeam { get; private set; }
    [NotASetting] public List<ArenaEnemy>? EnemyPlayers { get; private set; }

    /// <summary>The best place that the player has had; 0 until it is fetched.</summary>
    [NotASetting] public int HistroyRanking { get; set; }

    /// <summary>What each day's end brings.</summary>
    public RewardBands RewardList { get; } = [];

    public TeamInfo BattleTeam => ArenaInfo.BattleTeam;
    public float TimeLimit => Client.System.GetMiscValue<float>("Arena.TimeLimit");
    public int RefreshEnemyCost => Misc("RefreshEnemyCost");
    public override int LimitBuyTicket => Client.Me.VIPLevel.Data.LimitBuyArenaTicket;

    public DuelData GetRandomArena() => arenaList[MapInfo.Chance.Next(arenaList.Count)];

    /// <summary>Sets the team for the next fights, and keeps it on this device.</summary>
    public void SetBattleTeam(TeamInfo? team)
    {
        if (team is null) return;
        team.ApplyTo(BattleTeam);
        SettingsAES.SetString(TeamSetting, BattleTeam.ToJsonStrWithHeroID());
    }

    /// <summary>Takes the kept team, if none has been set since the login.</summary>
    public void RestoreBattleTeam()
    {
        if (BattleTeam.ActualCount > 0) return;
        var kept = JObject.OptParse(SettingsAES.GetString(TeamSetting));
        BattleTeam.LoadHero(kept["Heros"].OptArray(), true);
        BattleTeam.LoadPet(kept["Pet"].OptObject());
    }

    /// <summary>Fetches the player's place, and whatever else the board shows that is missing or out of date.</summary>
    public void RefreshInfo(Action<bool>? onDone) => Ask("GetArenaState", null, isDone =>
    {
        if (isDone) FetchRest(onDone);
        else onDone?.Invoke(false);
    }, (ArenaStateReply reply) =>
    {
        Ranking = reply.Place;
        HistroyRanking = reply.Best;
        TodayPlayedTimes = reply.PlayedToday;
        LastTime = reply.LastTime;
    });

    public void GetEnemy(Action<bool>? onDone) => Ask("GetEnemy", [UIInfo.IsFirstArena], onDone, TakeRivals);

    /// <summary>Pays for other rivals.</summary>
    public void RefreshEnemy(Action<bool>? onDone) => Ask("RefreshEnemy", null, onDone, reply =>
    {
        TakeRivals(reply);
        Client.Me.Gem.SetAmount(reply[1].AsInt());
    });

    public void SaveDefenceTeam(TeamInfo team, int battle, Action<bool>? onDone) =>
        Ask("SetTeam", [new JArray(team.GetIDList()), team.PetToJson(), battle], onDone, _ =>
        {
            team.ApplyTo(DefenceTeam ??= new());
            Client.EventMgr.SendEvent(EventEnum.Task_SetArenaTeam, []);
        });

    public void StartGame(ArenaEnemy enemy, Action<bool>? onDone)
    {
        if (!CanEnter) onDone?.Invoke(false);
        else
        {
            ArenaInfo.EnemyPlayer = enemy;
            ArenaInfo.StartGame(onDone);
        }
    }

    public void GetBattleLog(Action<bool, List<BattleLog>?> onDone) => Fetch("GetBattleLog", null, onDone,
        static reply => reply[0].AsArray().ToList(static fight => new BattleLog(fight.AsObject(), "RankingChange")));

    public override void InitData(DbAccess db)
    {
        for (var row = db.ReadFullTable("Arena"); row.Read();) arenaList.Add(new(row));
        ItemType[] currencies = [ItemType.Gem, ItemType.Gold, ItemType.ArenaCoin];
        RewardList.Read(db, "ArenaReward", row =>
        [
            .. currencies.Select(kind => new ItemAmount(Client.Item.FindItemByType(kind)!.ID, row.GetValue<int>($"{kind}"))),
            .. row.ItemAmounts("Item{0}_ID", "Item{0}_Amount", 1, 2),
        ]);
    }

    public override void ResetData()
    {
        arenaList.Clear();
        RewardList.Clear();
        RankingNotify.Reset();
    }

    public override void ResetInfo()
    {
        base.ResetInfo();
        ArenaInfo = new();
        DefenceTeam = null;
        EnemyPlayers = null;
        TopOnePlayer = null;
        HistroyRanking = 0;
        WorshipMoney = 0;
        offeredFor = default;
    }

    // Without one of its own it is offered the defenders.
    protected override IEnumerable<TeamInfo?> Challengers => [BattleTeam.ActualCount > 0 ? BattleTeam : DefenceTeam];

    protected override void FetchChallengers()
    {
        RestoreBattleTeam();
        if (BattleTeam.ActualCount == 0 && DefenceTeam is null) Ask("GetTeam", null, null, TakeTeam);
    }

    static string TeamSetting => $"ArenaBattle{Client.Me.PlayerID}{Client.Network.NowServer?.UUID}";

    // Others challenge the player too, and so may have changed who is within reach.
    void FetchRest(Action<bool>? onDone)
    {
        Ask("GetTeam", null, null, TakeTeam); // who hasn't set one is defended by the usual team, which changes
        if (offeredFor.Place != Ranking || !ReferenceEquals(offeredFor.Day, Today)) GetEnemy(null);
        Client.DataPack.AddCallBack(onDone);
    }

    void TakeRivals(JArray reply)
    {
        EnemyPlayers = reply[0].AsArray().ToList(RivalInfo.From<ArenaEnemy>);
        offeredFor = (Ranking, Today);
    }

    void TakeTeam(JArray reply)
    {
        DefenceTeam = new();
        DefenceTeam.LoadHero(reply[0].AsArray(), true);
        DefenceTeam.LoadPet(reply[1].OptObject());
        int power = DefenceTeam.TotalBattlePoint;
        if (power > 0) Client.DataPack.Report(new() { M = "Arena", A = "SyncBattle", P = [power] });
    }
}
