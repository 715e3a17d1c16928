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

    /// <summary>What inheriting takes, and what another skill does.</summary>
    public ItemData InheritMat => ItemOf("Artifact.InheritItem");
    public ItemData ChangeSkillTicket => ItemOf("Artifact.ChangeSkillItem");

    /// <summary>The boxes in which artifacts are found, and what they are fed.</summary>
    public ItemData ArtifactBox => ItemOf("Artifact.Box");
    public ItemData MatBox => ItemOf("Artifact.MatBox");

    /// <summary>Whether the main artifact can break through, or one could be the main one while none is.</summary>
    public bool IsWaiting => Client.Me.Artifact?.CanBreach ?? All.Any(static info => !info.Data.IsMat);

    public int MaxLevel => Levels.Count;

    /// <summary>The artifact of this number, or null.</summary>
    public ArtifactData? this[int id] => Datas.GetValueOrDefault(id);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Artifact");
    public List<ArtifactRatingData> GetRatingList() => [.. Ratings.Values];

    /// <summary>The artifacts of a quality, or all in order for 0.</summary>
    public List<ArtifactData> GetDataList(int rating) => rating == 0
        ? [.. Datas.Values.OrderBy(static data => data.Rating.Rating).ThenBy(static data => data.ID)]
        : [.. Datas.Values.Where(data => data.Rating.Rating == rating)];

    /// <summary>The player's artifacts of a kind, or all for 0: the main one, then the highest.</summary>
    public List<ArtifactInfo> GetInfoSortByLevel(int id) =>
    [
        .. (id == 0 ? All : Infos.GetValueOrDefault(id)?.Values ?? [])
            .OrderByDescending(static info => info.IsMain)
            .ThenByDescending(static info => info.Level.Level)
            .ThenByDescending(static info => info.Level.Exp)
            .ThenBy(static info => info.Data.Rating.Rating)
            .ThenBy(static info => info.Data.IsMat)
            .ThenBy(static info => info.Data.ID),
    ];

    /// <summary>The player's artifacts that aren't materials, in the same order.</summary>
    public List<ArtifactInfo> GetUsable() => GetInfoSortByLevel(0).FindAll(static info => !info.Data.IsMat);

    /// <summary>All of the player's artifacts: the most precious first, or what to feed to others first.</summary>
    public List<ArtifactInfo> GetInfoSortByMat(bool isPositive)
    {
        int sign = isPositive ? 1 : -1;
        return [.. All.OrderBy(info => info.Data.IsMat == isPositive).ThenBy(info => sign * info.Data.Rating.Rating)
            .ThenBy(info => -sign * info.Level.Exp).ThenBy(static info => info.Data.ID)];
    }

    public ArtifactInfo? GetInfo(int id, int index) => Infos.GetValueOrDefault(id)?.GetValueOrDefault(index);
    public int GetArtifactAmount(int id) => Infos.GetValueOrDefault(id)?.Count ?? 0;

    /// <summary>Gives the player an artifact, or takes one away.</summary>
    public void AddInfo(ArtifactInfo info)
    {
        int id = info.Data.ID;
        var copies = CopiesOf(id);
        if (info.Index == 0)
        {
            info.Index = 1;
            while (copies.ContainsKey(info.Index)) info.Index++;
        }
        if (copies.ContainsKey(info.Index)) Log.Error($"Artifact, id={id}, index={info.Index} exists!");
        copies[info.Index] = info;
        Client.EventMgr.Send(new ArtifactChanged(id, info.Index) { What = EventEnum.Artifact_Add });
    }

    public void RemoveInfo(int id, int index)
    {
        if (GetInfo(id, index) is not { } info) return;
        Infos[id].Remove(index);
        if (info.IsMain) Client.Me.Artifact = null;
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("ArtifactLevel", "Level", Levels, static row => new(row));
        db.ReadTable("ArtifactRating", "Rating", Ratings, static row => new(row));
        db.ReadTable("ArtifactSkill", "ID", Skills, static row => new(row));
        db.ReadTable("Artifact", "ID", Datas, static row => new(row));
    }

    public override void InitInfo(JObject json)
    {
        foreach (var kind in json["Artifact"].OptObject())
            foreach (var token in kind.OptObject())
            {
                int id = int.Parse(kind.Name!), index = int.Parse(token.Name!);
                if (KnownData.Has(this[id], "Artifact", id)) CopiesOf(id)[index] = new(token.AsObject(), index);
            }
        // The profile has made an artifact of its own from what it says of the main one.
        if (Client.Me.Artifact is { } main) Client.Me.Artifact = GetInfo(main.Data.ID, main.Index);
    }

    /// <summary>It may have grown without the realm having heard of its new power.</summary>
    public override void Sync() => Client.Me.Artifact?.SyncBattlePower(null);

    public override void ResetInfo() => Infos.Clear();

    public override void ResetData()
    {
        Levels.Clear();
        Ratings.Clear();
        Skills.Clear();
        Datas.Clear();
    }

    IEnumerable<ArtifactInfo> All => Infos.Values.SelectMany(static copies => copies.Values);

    static ItemData ItemOf(string key) => Client.Item[Client.System.GetMiscValue<int>(key)]!;

    SortedList<int, ArtifactInfo> CopiesOf(int id)
    {
        if (!Infos.TryGetValue(id, out var copies)) Infos.Add(id, copies = []);
        return copies;
    }
}
