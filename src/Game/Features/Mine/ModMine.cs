using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModMine Mine => Find<ModMine>();
}

/// <summary>The mines: five fields of five areas each. A player holds one mine at a time, and may rob those of others.</summary>
public sealed partial class ModMine : ClientModule, ITeamKeeper
{
    public const int MinePageMin = 1, MinePageMax = 5;
    public const string AttacksKey = "MineAttackTimes", OccupationsKey = "MineOccupyTimes";

    /// <summary>By level.</summary>
    public Dictionary<int, MineData> MineDatas { get; } = [];
    public OrderedDictionary<int, MineMapData> MineMapDatas { get; } = [];

    /// <summary>The player's own, also after its time until it has been emptied; known once a page has been fetched.</summary>
    [NotASetting] public MineInfo? MyMine { get; set; }

    /// <summary>The one that the player has picked.</summary>
    [NotASetting] public MineInfo? CurrentMine { get; set; }

    /// <summary>Who defends the player's mine; null until the first page has been fetched.</summary>
    [NotASetting] public TeamInfo? Team { get; private set; }

    /// <summary>Who goes into the next battle.</summary>
    [NotASetting] public TeamInfo BattleTeam { get; private set; } = new();

    public IEnumerable<TeamInfo?> TeamsOfToday => HasFights ? [Team, BattleTeam] : [];

    public ItemData ProtectSign => Client.Item.FindItemByType(ItemType.ProtectSign)!;
    public int MaxUseProtectCount => Client.System.GetMiscValue<int>("Mine.MaxUseProtectCount");

    public int DailyAttackTimes => Client.Me.VIPLevel.Data.MineAttackTimes;
    public int DailyOccupyTimes => Client.Me.VIPLevel.Data.MineOccupyTimes;
    public int MineAttackTimes => Client.System.DailyValue[AttacksKey].OptInt(0);
    public int MineOccupyTimes => Client.System.DailyValue[OccupationsKey].OptInt(0);
    public int RemainAttackTimes => DailyAttackTimes - MineAttackTimes;
    public int RemainOccupyTimes => DailyOccupyTimes - MineOccupyTimes;

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Mine");

    /// <summary>The levels of those who may fight in a field; -1 where there is no such field.</summary>
    public int GetRequireLevelMin(int page) => Bound("Min", page);
    public int GetRequireLevelMax(int page) => Bound("Max", page);
    public bool Admits(int page, int playerLevel) => GetRequireLevelMin(page) <= playerLevel && playerLevel <= GetRequireLevelMax(page);

    /// <summary>The first field that admits a level, or -1.</summary>
    public int GetRequireMinePage(int playerLevel) => Pages.FirstOrDefault(page => Admits(page, playerLevel), -1);

    /// <summary>The same, or else the field that misses it by the fewest levels.</summary>
    public int GetNearestPage(int playerLevel) =>
        Pages.MinBy(page => Math.Abs(Math.Clamp(playerLevel, GetRequireLevelMin(page), GetRequireLevelMax(page)) - playerLevel));

    public List<int> GetPageIDs(int page0, int page1) =>
        [.. MineMapDatas.Values.Where(mine => mine.Page0 == page0 && mine.Page1 == page1).Select(static mine => mine.ID)];

    public void SetBattleTeam(TeamInfo? team) => team?.ApplyTo(BattleTeam);

    public override void InitData(DbAccess db)
    {
        db.ReadTable("Mine", "Level", MineDatas, static row => new(row));
        db.ReadTable("MineMap", "ID", MineMapDatas, static row => new(row));
    }

    public override void ResetInfo()
    {
        MyMine = null;
        CurrentMine = null;
        Team = null;
        BattleTeam = new();
    }

    public override void ResetData()
    {
        MineDatas.Clear();
        MineMapDatas.Clear();
    }

    bool HasFights => GetFunc() is { Unlocked: true } && (RemainAttackTimes > 0 || RemainOccupyTimes > 0);
    static IEnumerable<int> Pages => Enumerable.Range(MinePageMin, MinePageMax - MinePageMin + 1);

    static int Bound(string end, int page) =>
        page is < MinePageMin or > MinePageMax ? -1 : Client.System.GetMiscValue<int>($"Mine.RequireLevel{end}_{page}");
}
