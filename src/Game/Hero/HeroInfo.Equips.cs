namespace GameClient;

// What the hero wears and could wear better.
public partial class HeroInfo
{
    /// <summary>Puts a piece into its place.</summary>
    public void SetEquip(EquipInfo equipInfo)
    {
        Equips[equipInfo.Data.EqIndex] = equipInfo;
        CalcProperty();
    }

    public void UnsetEquip(int index)
    {
        Equips[index] = null;
        CalcProperty();
    }

    public bool HasEquipIndex(int equipIndex) => equipIndex is >= 0 and < EquipCount && Equips[equipIndex] is not null;

    /// <summary>Orders pieces by the level they need, then by their gear score; the best first.</summary>
    public int CampareEquipList(EquipInfo lhs, EquipInfo rhs) =>
        (rhs.Data.HeroLevel, rhs.GearScore).CompareTo((lhs.Data.HeroLevel, lhs.GearScore));

    /// <summary>The player's piece that would do better in this place; null when there is none.</summary>
    public EquipInfo? GetRecommondEquip(int eqIndex)
    {
        var worn = Equips[eqIndex];
        EquipInfo? best = worn;
        foreach (var piece in Client.Equip.GetInfo()) // what others wear stays theirs
        {
            if (piece.Data.EqIndex != eqIndex || piece.Data.HeroLevel > Level || !piece.Data.GetCareerID().Contains(Data.Career?.ID ?? 0)) continue;
            if (worn is not null && piece.Data.ID == worn.Data.ID && piece.Rating == worn.Rating) continue;
            if (best is null || CampareEquipList(best, piece) > 0) best = piece;
        }
        return best == worn ? null : best;
    }

    /// <summary>The equipment that suits the hero in this place, the best first.</summary>
    public List<EquipData> GetRecomEquipTypes(int eqIndex)
    {
        int level = Client.Equip.CalcRequireLevel(Level);
        return
        [
            .. Client.Equip.GetEquipTypesByType(Client.Equip.GetTypeByIndex(eqIndex)!.ID)
                .Where(equip => equip.HeroLevel >= level - 5 && equip.HeroLevel <= level && SuitsCareer(equip))
                .OrderByDescending(static equip => equip.MinGearScore).ThenBy(static equip => equip.ID),
        ];
    }

    public bool CanDressedEquip(EquipData dressedEquip) =>
        dressedEquip.Career == 0 || (Client.Equip.CalcRequireLevel(Level) >= dressedEquip.HeroLevel && SuitsCareer(dressedEquip));

    /// <summary>The player's pieces for this place; first those that the hero can wear and nobody does.</summary>
    public List<EquipInfo> GetOwnEquips(int eqIndex)
    {
        int level = Client.Equip.CalcRequireLevel(Level);
        return
        [
            .. Client.Equip.allEquipList.Where(piece => piece.Data.EqIndex == eqIndex && SuitsCareer(piece.Data))
                .OrderBy(piece => piece.Data.HeroLevel > level).ThenBy(static piece => piece.IsBind).ThenByDescending(static piece => piece.TotalGearScore),
        ];
    }

    public EquipState GetEquipState(int eqIndex)
    {
        bool hasBetter = GetRecommondEquip(eqIndex) is not null;
        if (Equips[eqIndex] is not { } worn) return hasBetter ? EquipState.CanEquip : EquipState.NotHave;
        return hasBetter ? EquipState.CanReplaced
            : worn.IntensifyState == EquipIntensifyState.OK ? EquipState.CanUpgrade : EquipState.NotHave;
    }

    bool SuitsCareer(EquipData equip) => equip.Career == 0 || (equip.Career & (Data.Career?.ID ?? 0)) != 0;
}
