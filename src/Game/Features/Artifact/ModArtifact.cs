using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModArtifact Artifact => Find<ModArtifact>();
}

/// <summary>All artifacts of the game data, and those that the player owns.</summary>
public sealed partial class ModArtifact : ClientModule
{
    public SortedList<int, ArtifactLevelData> Levels { get; } = [];
    public SortedList<int, ArtifactRatingData> Ratings { get; } = [];

    /// <summary>The talents.</summary>
    public OrderedDictionary<int, ArtifactSkillData> Skills { get; } = [];
    public OrderedDictionary<int, ArtifactData> Datas { get; } = [];

    /// <summary>The player's artifacts by kind and index.</summary>
    public OrderedDictionary<int, SortedList<int, ArtifactInfo>> Infos { get; } = [];

    /// <summary>What breaking through takes.</summary>
    public BagItemInfo ArtifactBreachMat => Client.Bag.AcquireItemInfo(Client.Item.FindItemByType(ItemType.ArtifactBreachMat)!.ID)!;

    public int MaxLevel => Levels.Count;

    /// <summary>The artifact of this number, or null.</summary>
    public ArtifactData? this[int id] => Datas.GetValueOrDefault(id);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Artifact");
    public List<ArtifactRatingData> GetRatingList() => [.. Ratings.Values];

    /// <summary>The artifacts of a quality, or all in order for 0.</summary>
    public List<ArtifactData> GetDataList(int rating) => throw new NotImplementedException();

    /// <summary>The player's artifacts of a kind, or all for 0, the best first; and all in the order of what to feed.</summary>
    public List<ArtifactInfo> GetInfoSortByLevel(int id) => throw new NotImplementedException();
    public List<ArtifactInfo> GetInfoSortByMat(bool isPositive) => throw new NotImplementedException();

    public ArtifactInfo? GetInfo(int id, int index) => Infos.GetValueOrDefault(id)?.GetValueOrDefault(index);
    public int GetArtifactAmount(int id) => Infos.GetValueOrDefault(id)?.Count ?? 0;

    /// <summary>Gives the player an artifact, or takes one away.</summary>
    public void AddInfo(ArtifactInfo info) => throw new NotImplementedException();
    public void RemoveInfo(int id, int index) => throw new NotImplementedException();

    public override void InitData(DbAccess db)
    {
        db.ReadTable("ArtifactLevel", "Level", Levels, static row => new(row));
        db.ReadTable("ArtifactRating", "Rating", Ratings, static row => new(row));
        db.ReadTable("ArtifactSkill", "ID", Skills, static row => new(row));
        db.ReadTable("Artifact", "ID", Datas, static row => new(row));
    }

    public override void ResetInfo() => Infos.Clear();

    public override void ResetData()
    {
        Levels.Clear();
        Ratings.Clear();
        Skills.Clear();
        Datas.Clear();
    }
}
