namespace GameClient;

// The player's pieces.
public sealed partial class ModEquip
{
    /// <summary>All pieces, worn or not.</summary>
    public List<EquipInfo> allEquipList => throw new NotImplementedException();

    /// <summary>The unworn pieces: all, those of a kind, or one of them.</summary>
    public List<EquipInfo> GetInfo() => [.. equipInfoList.Values.SelectMany(static pieces => pieces.Values)];
    public List<EquipInfo> GetInfo(int id) => equipInfoList.TryGetValue(id, out var pieces) ? [.. pieces.Values] : [];
    public EquipInfo? GetInfo(int id, int index) => equipInfoList.GetValueOrDefault(id)?.GetValueOrDefault(index);

    /// <summary>How many pieces there are of a kind: unworn ones, and all.</summary>
    public int GetCount(int id) => equipInfoList.GetValueOrDefault(id)?.Count ?? 0;
    public int GetEquipCountById(int equipId) => throw new NotImplementedException();

    /// <summary>All pieces for a place, worn or not, the best first; -1 for all places.</summary>
    public List<EquipInfo> GetEquipByType(int typeID) => throw new NotImplementedException();

    /// <summary>Orders worn pieces, the best first.</summary>
    public int CompareEquipInfo(EquipInfo lhs, EquipInfo rhs) => throw new NotImplementedException();

    /// <summary>The level that counts for what equipment requires.</summary>
    public int CalcRequireLevel(int heroLevel) => heroLevel;

    /// <summary>Adds an unworn piece, or takes one away.</summary>
    public void AddInfo(EquipInfo info) => throw new NotImplementedException();
    public void RemoveInfo(EquipInfo info) => RemoveInfo(info.Data.ID, info.Index);
    public void RemoveInfo(int id, int index) => equipInfoList.GetValueOrDefault(id)?.Remove(index);

    /// <summary>Where the tutorial's pieces stand among all.</summary>
    public int TutoriaExplodelEquip() => throw new NotImplementedException();
    public int TutorialUpgradeEquip() => throw new NotImplementedException();

    /// <summary>Shows what breaking pieces up would bring, and does it.</summary>
    public void GetDefuseRewards(List<EquipInfo> list, Action<bool, List<RewardItemInfo>?> onDone) => throw new NotImplementedException();
    public void Defuse(List<EquipInfo> list, Action<bool, List<RewardItemInfo>?> onDone) => throw new NotImplementedException();
}
