using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModPlayer Player => Find<ModPlayer>();

    /// <summary>The player's own state.</summary>
    public static MeInfo Me => Player.Me;
}

/// <summary>The player's own state with the levels of players, the level of the world, and all frames and titles there are.</summary>
public sealed partial class ModPlayer : ClientModule
{
    public const string UpgradeExp_a = "AdvancedLevel.UpgradeExp_a", UpgradeExp_b = "AdvancedLevel.UpgradeExp_b",
        UpgradeExp_c = "AdvancedLevel.UpgradeExp_c";

    /// <summary>How much more experience players get who are so many levels below the world's.</summary>
    public List<(int From, int To, int Percent)> WorldLevelExpUp { get; } = [];

    /// <summary>The red dots of new titles, frames and avatars, and the one above them.</summary>
    public NotifyMark NotifyMark { get; } = new();
    public NotifyMark NewTitleNotify { get; } = new();
    public NotifyMark NewFrameNotify { get; } = new();
    public NotifyMark NewIconNotify { get; } = new();

    [NotASetting] public MeInfo Me { get; set; } = new();
    public SortedList<int, PlayerLevelData> Levels { get; } = [];
    public OrderedDictionary<int, AdvancedLevelRankData> RankDic { get; } = [];

    /// <summary>What players get at every so many advanced levels.</summary>
    public List<(int Every, ItemAmount Gift)> AdvancedGifts { get; } = [];

    /// <summary>The level of the whole server, which limits the players' own; 0 for none.</summary>
    [NotASetting] public int WorldLevel { get; set; }

    public int MaxLevel => WorldLevel == 0 ? Levels.Count : Math.Max(WorldLevel, Me.Level);
    public int DefaultAvatar => Client.System.GetMiscValue<int>("Player.DefaultAvatar");
    public int DefaultFrame => Client.System.GetMiscValue<int>("Player.DefaultFrame");

    public override void InitData(DbAccess db)
    {
        db.ReadTable("Player", "Level", Levels, static row => new(row));
        db.ReadTable("AdvancedLevelReward", "Level", RankDic, static row => new(row));
        for (var row = db.ReadFullTable("WorldLevelExpUp"); row.Read();)
            WorldLevelExpUp.Add((row.GetValue<int>("LevelDiffer_A"), row.GetValue<int>("LevelDiffer_B"), row.GetValue<int>("ExpUp")));
        for (var row = db.ReadFullTable("AdvancedLevelGift"); row.Read();)
            AdvancedGifts.Add((row.GetValue<int>("Every"), new(row.GetValue<int>("Item"), row.GetValue<int>("Amount"))));
        NewTitleNotify.SetParentNotify(NotifyMark);
        NewFrameNotify.SetParentNotify(NotifyMark);
        NewIconNotify.SetParentNotify(NotifyMark);
    }

    public override void InitInfo(JObject json)
    {
        Me.InitInfo(json);
        Hear<AdvancedLevelUp>(OnAdvancedLevelUp);
        // The bag has to be there before the rewards come.
        if (Client.IsInited) ClaimLeftRewards();
        else Hear(ClaimLeftRewards, EventEnum.System_ClientInited);
    }

    public override void InitEnd()
    {
        GetHeadFrameList();
        GetHeadTitleList();
        GetWorldLevel();
    }

    /// <summary>Others see the power of the player's heroes, also when nobody has fought since it changed.</summary>
    public override void Sync()
    {
        if (Me.GetTotalBattlePower() != Me.TotalBattlePower) Me.SyncTotalBattlePower(null);
    }

    public override void OnNewDay() => GetWorldLevel();

    public override void ResetInfo()
    {
        Me = new();
        WorldLevel = 0;
        AdvancedLevelUpRewards.Clear();
        HasShowReward = true;
    }

    public override void ResetData()
    {
        Levels.Clear();
        RankDic.Clear();
        WorldLevelExpUp.Clear();
        AdvancedGifts.Clear();
        FrameDic.Clear();
        TitleDic.Clear();
        foreach (var mark in new[] { NewTitleNotify, NewFrameNotify, NewIconNotify, NotifyMark }) mark.Reset();
    }
}
