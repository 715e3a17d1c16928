using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModConquest Conquest => Find<ModConquest>();
}

/// <summary>The long march against other players' teams, on which nobody recovers between battles. Stages are fetched one by one.</summary>
public sealed partial class ModConquest : ClientModule, ITeamKeeper
{
    public const string ResetsKey = "ConquestTimes";

    readonly SortedDictionary<int, ConquestData> conquestDataList = [];
    readonly SortedDictionary<int, ConquestInfo> conquestInfoList = [];
    bool inited;
    FightResult? undelivered; // outlasts a logout, which may be what has kept it back

    [NotASetting] public TeamInfo Team { get; private set; } = new();
    public IEnumerable<TeamInfo?> TeamsOfToday => HasFights ? [Team] : [];

    public int ConquestCount => conquestDataList.Count;
    public int HeroRequireLevel => Client.System.GetMiscValue<int>("Conquest.HeroRequireLevel");
    public int ResetLimit => Client.Me.VIPLevel.Data.LimitResetConquest;
    public int TodayResetTimes => Client.System.DailyValue[ResetsKey].OptInt(0);
    public int RemainResetTimes => ResetLimit - TodayResetTimes;

    /// <summary>The highest stage that has been fetched.</summary>
    public ConquestInfo? Furthest => conquestInfoList.Values.LastOrDefault();

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Conquest");
    public ConquestData? GetConquestData(int id) => conquestDataList.GetValueOrDefault(id);

    /// <summary>The stage that the player is at; null while that is one which hasn't been fetched.</summary>
    public ConquestInfo? GetConquest() =>
        conquestInfoList.Values.FirstOrDefault(static stage => stage.State != ConquestState.Rewarded || stage.IsLast);

    public List<HeroInfo> GetAvailableHeros(bool isAlive) =>
        Client.Me.GetMyHeros().FindAll(hero => hero.Level >= HeroRequireLevel && (!isAlive || hero.ConquestLife > 0));

    public void SetTeam(TeamInfo? team) => team?.ApplyTo(Team);

    /// <summary>Takes the fallen out of the team, and gives a copy of what is left.</summary>
    public TeamInfo GetBattleTeam()
    {
        if (Team.PetInfo is { } pet && (pet.ConquestLife <= 0 || Client.Pet.GetPetInfo(pet.Data.ID, pet.Index) != pet)) Team.RemovePet();
        Team.SetHeros(Team.Heros.FindAll(static hero => hero is { IsPet: false, ConquestLife: > 0 }));
        var copy = new TeamInfo();
        Team.ApplyTo(copy);
        return copy;
    }

    /// <summary>Fetches where the player stands, unless that is known.</summary>
    public void RefreshInfo(Action<bool>? onDone)
    {
        if (!inited) Sync();
        if (inited) onDone?.Invoke(true);
        else Client.DataPack.Ask("Conquest", "GetState", null, onDone, (ConquestReply reply) =>
        {
            inited = true;
            ReadDamage(reply.HeroDamage, reply.PetDamage);
            Store(reply.Stage);
        });
    }

    /// <summary>Sends a result that hasn't arrived, or the fight would count as one that broke off.</summary>
    public override void Sync()
    {
        if (undelivered is not { } result || result.PlayerID != Client.Me.PlayerID) return;
        Client.DataPack.AddPack(new()
        {
            M = "Conquest", A = result.Action, P = result.Parameters, OnDone = _ => undelivered = null,
            CallBack = pack => { if (pack.Success) result.Take(pack.Msg); },
            FailsAtOnce = true, // one that was refused and came again later could count for the next fight
        });
    }

    public void ResetConquest(Action<bool>? onDone) => Client.DataPack.Ask("Conquest", "ResetConquest", null, onDone, reply =>
    {
        ResetInfo();
        Client.System.DailyValue[ResetsKey] = reply[0].AsInt();
        Store(reply[1]);
        Client.EventMgr.SendEvent(EventEnum.Game_Conquest_ResetCD, []);
    });

    public void GetNextConquest(int conquesetId, Action<bool, ConquestInfo?> onDone) =>
        GetBeside(conquesetId, 1, "GetNextConquest", onDone);

    public void GetPrevConquest(int conquesetId, Action<bool, ConquestInfo?> onDone) =>
        GetBeside(conquesetId, -1, "GetPrevConquest", onDone);

    /// <summary>Keeps a stage as the server has told it, in the place of the one with its number.</summary>
    public ConquestInfo Store(JToken json)
    {
        var stage = new ConquestInfo(json.AsObject());
        return conquestInfoList[stage.Data.MapID] = stage;
    }

    public override void InitData(DbAccess db) => db.ReadTable("Conquest", "ID", conquestDataList, static row => new(row));
    public override void ResetData() => conquestDataList.Clear();

    public override void ResetInfo()
    {
        inited = false;
        Team = new();
        herosDamage.Clear();
        petsDamage.Clear();
        conquestInfoList.Clear();
    }

    /// <summary>Tells how a fight has ended.</summary>
    internal void Report(FightResult result, Action<bool>? onDone)
    {
        undelivered = result;
        Client.DataPack.Ask("Conquest", result.Action, result.Parameters, isDone =>
        {
            if (isDone) undelivered = null;
            else inited = false; // the wounds that are noted here may not be the server's
            onDone?.Invoke(isDone);
        }, result.Take);
    }

    bool HasFights => RemainResetTimes > 0
        || GetConquest() is not { IsLast: true, State: not ConquestState.UnPass } && GetAvailableHeros(true).Count > 0;

    void GetBeside(int from, int step, string action, Action<bool, ConquestInfo?> onDone)
    {
        if (!conquestDataList.ContainsKey(from + step)) onDone(false, null);
        else if (conquestInfoList.TryGetValue(from + step, out var stage)) onDone(true, stage);
        else Client.DataPack.Ask("Conquest", action, [from], isDone => onDone(isDone, stage), reply => stage = Store(reply[0]));
    }
}
