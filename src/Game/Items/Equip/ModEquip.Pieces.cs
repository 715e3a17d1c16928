namespace GameClient;

// The player's pieces.
public sealed partial class ModEquip
{
    const int TutorialEquip = 100005;

    /// <summary>All pieces, worn or not.</summary>
    public List<EquipInfo> allEquipList => [.. GetInfo(), .. Worn];

    static IEnumerable<EquipInfo> Worn => Client.Me.GetHeroEnumerator().SelectMany(static hero => hero.Equips).OfType<EquipInfo>();

    /// <summary>The unworn pieces: all, those of a kind, or one of them.</summary>
    public List<EquipInfo> GetInfo() => [.. equipInfoList.Values.SelectMany(static pieces => pieces.Values)];
    public List<EquipInfo> GetInfo(int id) => equipInfoList.TryGetValue(id, out var pieces) ? [.. pieces.Values] : [];
    public EquipInfo? GetInfo(int id, int index) => equipInfoList.GetValueOrDefault(id)?.GetValueOrDefault(index);

    /// <summary>How many pieces there are of a kind: unworn ones, and all.</summary>
    public int GetCount(int id) => equipInfoList.GetValueOrDefault(id)?.Count ?? 0;
    public int GetEquipCountById(int equipId) => allEquipList.Count(piece => piece.Data.ID == equipId);

    /// <summary>All pieces for a place, worn or not, the best first; -1 for all places.</summary>
    public List<EquipInfo> GetEquipByType(int typeID) => FindPieces(kind => typeID == -1 || kind.Type.ID == typeID);

    /// <summary>Whether there is an unworn piece of one of these kinds.</summary>
    public bool HasSpare(Func<EquipData, bool> isWanted) =>
        equipInfoList.Values.Any(pieces => pieces.Count > 0 && isWanted(pieces.Values.First().Data));

    /// <summary>The pieces of some kinds in the same order. Those of other kinds aren't looked at: there may be thousands.</summary>
    public List<EquipInfo> FindPieces(Func<EquipData, bool> isWanted) =>
    [
        .. equipInfoList.Values.Where(pieces => pieces.Count > 0 && isWanted(pieces.Values.First().Data))
            .SelectMany(static pieces => pieces.Values)
            .Concat(Worn.Where(piece => isWanted(piece.Data)))
            .OrderByDescending(static piece => piece.Data.HeroLevel)
            .ThenByDescending(static piece => piece.Rating)
            .ThenByDescending(static piece => piece.EnhantLevel)
            .ThenByDescending(static piece => piece.Data.ID),
    ];

    /// <summary>Orders worn pieces, the best first.</summary>
    public int CompareEquipInfo(EquipInfo lhs, EquipInfo rhs) => lhs.IsBind && rhs.IsBind
        ? (rhs.Data.HeroLevel, rhs.Rating, rhs.EnhantLevel).CompareTo((lhs.Data.HeroLevel, lhs.Rating, lhs.EnhantLevel)) : -1;

    /// <summary>The level that counts for what equipment requires.</summary>
    public int CalcRequireLevel(int heroLevel) => heroLevel;

    /// <summary>Adds an unworn piece. One without an index, or whose index another has, gets the lowest free one.</summary>
    public void AddInfo(EquipInfo info)
    {
        if (!equipInfoList.TryGetValue(info.Data.ID, out var pieces)) equipInfoList.Add(info.Data.ID, pieces = []);
        if (info.Index == 0 || (pieces.TryGetValue(info.Index, out var other) && other != info))
        {
            int free = 1;
            foreach (int taken in pieces.Keys) if (taken == free) free++;
            info.Index = free;
        }
        pieces[info.Index] = info;
        OnStockChange();
    }

    public void RemoveInfo(EquipInfo info) => RemoveInfo(info.Data.ID, info.Index);
    public void RemoveInfo(int id, int index) => equipInfoList.GetValueOrDefault(id)?.Remove(index);

    /// <summary>Where the tutorial's pieces stand among all.</summary>
    public int TutoriaExplodelEquip() =>
        Math.Max(0, GetEquipByType(-1).FindIndex(static piece => !piece.IsBind && piece.Data.ID == TutorialEquip));
    public int TutorialUpgradeEquip() =>
        Math.Max(0, GetEquipByType(-1).FindIndex(static piece => piece.EnhantLevel < piece.Level.MaxLevel));

    /// <summary>Shows what breaking pieces up would bring.</summary>
    public void GetDefuseRewards(List<EquipInfo> list, Action<bool, List<RewardItemInfo>?> onDone)
    {
        List<RewardItemInfo>? rewards = null;
        Client.DataPack.Ask("Equip", "GetDefuseReward", [Name(list)], isDone => onDone(isDone, rewards), reply =>
            rewards = ReadRewards(reply));
    }

    /// <summary>Breaks pieces up.</summary>
    public void Defuse(List<EquipInfo> list, Action<bool, List<RewardItemInfo>?> onDone)
    {
        if (!FeatureDoor.IsOpen(GetDefuseFunc()))
        {
            onDone(false, null);
            return;
        }
        List<RewardItemInfo>? rewards = null;
        Client.DataPack.Ask("Equip", "Defuse", [Name(list)], isDone => onDone(isDone, rewards), reply =>
        {
            foreach (var piece in list) RemoveInfo(piece);
            rewards = ReadRewards(reply);
            Client.Bag.ApplyItemAmount(reply[1].GetArray(), rewards);
            Client.EventMgr.Send(new EquipmentMelted(list));
        });
    }

    static JArray Name(IEnumerable<EquipInfo> pieces) => JArray.From(pieces, static piece => new JArray { piece.Data.ID, piece.Index });

    static List<RewardItemInfo> ReadRewards(JArray reply) =>
        reply[0].OptArray().ToList(static reward => new RewardItemInfo(reward.AsArray()));
}
