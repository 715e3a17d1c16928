using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModExpTower ExpTower => Find<ModExpTower>();
}

/// <summary>The tower in which demons are kept: how high the player has climbed, the best run on each floor, and the team for it.</summary>
public sealed partial class ModExpTower : ClientModule, ITeamKeeper
{
    /// <summary>The enemies of one wave, and the counter of the day. Realm reckons with them as well.</summary>
    public const int EMENY_COUNT = 5;
    public const string GainedKey = "GainedExp";

    const string TeamSetting = "ExpTowerTeam";

    /// <summary>The floors by their numbers, from the lowest.</summary>
    public OrderedDictionary<int, ExpTowerLevelInfo> TowerLevels { get; } = [];

    /// <summary>The experience of the best run on each floor, without any bonus or loss.</summary>
    public Dictionary<int, int> TowerLastExp { get; } = [];

    /// <summary>The highest floor whose keeper has been beaten; 0 for none.</summary>
    [NotASetting] public int CurrentTower { get; private set; }

    [NotASetting] public TeamInfo Team { get; private set; } = new();
    public IEnumerable<TeamInfo?> TeamsOfToday => HasFights ? [Team] : [];

    /// <summary>The seconds of a run, and the tickets for one.</summary>
    public int MaxTime => Client.System.GetMiscValue<int>("ExpTower.MaxTime");
    public int Ticket => Client.System.GetMiscValue<int>("ExpTower.Ticket");

    /// <summary>What all floors together have given today.</summary>
    public int GainedExp => Client.System.DailyValue[GainedKey].OptInt(0);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("ExpTower");

    public bool HasRecord(int floor) => TowerLastExp.ContainsKey(floor);
    public bool RecordGreaterZero(int floor) => TowerLastExp.GetValueOrDefault(floor) > 0;

    /// <summary>Keeps it on this device.</summary>
    public void SaveTeam(TeamInfo team) => SavedTeam.Save(TeamSetting, Team = team);

    public override void InitData(DbAccess db)
    {
        db.ReadTable("ExpTowerLevel", "ID", TowerLevels, static row => new(new(row.GetValue<int>("ID"), row.GetValue<string>("Name"),
            row.GetValue<int>("Level"), row.GetValue<int>("Exp"), row.GetValue<int>("MaxExp"), row.GetValue<int>("DropProbability"),
            Client.System.GetMiscValue<float>)) { KeeperAttack = row.GetValue<float>("KeeperAttack") });
        for (var row = db.ReadFullTable("ExpTower"); row.Read();) TowerLevels[row.GetValue<int>("TowerID")].Add(new(row));
        for (var row = db.ReadFullTable("ExpTowerReward"); row.Read();)
            TowerLevels.GetValueOrDefault(row.GetValue<int>("TowerID"))?.towerRewardDatas.Add(new(row));
    }

    public override void InitInfo(JObject json)
    {
        var state = json["ExpTower"].OptObject();
        CurrentTower = state["CurrentTower"].OptInt(0);
        Team = SavedTeam.Load(TeamSetting);
        foreach (var record in state["LastGetExp"].OptObject()) TowerLastExp[int.Parse(record.Name!)] = record.AsInt();
    }

    public override void ResetInfo()
    {
        CurrentTower = 0;
        Team = new();
        TowerLastExp.Clear();
    }

    public override void ResetData() => TowerLevels.Clear();

    /// <summary>Keepers are fought for nothing, and runs for tickets.</summary>
    bool HasFights => CurrentTower < TowerLevels.Count || Client.Item.FindItemByType(ItemType.ExpTowerTicket)!.NowAmount >= Ticket;
}
