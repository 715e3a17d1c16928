namespace GameClient;

// What the hero wears and could wear better.
public partial class HeroInfo
{
    const int RecommendedLevels = 5;

    /// <summary>Puts a piece into its place.</summary>
    public void SetEquip(EquipInfo equipInfo)
    {
        Equips[equipInfo.Data.EqIndex] = equipInfo;
        Client.Equip.OnStockChange();
        CalcProperty();
    }

    public void UnsetEquip(int index)
    {
        Equips[index] = null;
        Client.Equip.OnStockChange();
        CalcProperty();
    }

    public bool HasEquipIndex(int equipIndex) => equipIndex is >= 0 and < EquipCount && Equips[equipIndex] is not null;

    /// <summary>Orders pieces by the level they need, then by their own gear score; the best first.</summary>
    public int CampareEquipList(EquipInfo lhs, EquipInfo rhs) =>
        lhs.Data.HeroLevel != rhs.Data.HeroLevel
            ? rhs.Data.HeroLevel.CompareTo(lhs.Data.HeroLevel)
            : rhs.GearScore.CompareTo(lhs.GearScore);

    /// <summary>The player's piece that would do better in this place; null when there is none.</summary>
    public EquipInfo? GetRecommondEquip(int eqIndex)
    {
        var worn = Equips[eqIndex];
        EquipInfo? best = null;
        int type = TypeAt(eqIndex);
        int career = Data.Career?.ID ?? 0;
        var fitting = Client.Equip.FindPieces(kind => kind.Type.ID == type && IsReadyFor(kind) && kind.GetCareerID().Contains(career));
        foreach (var piece in fitting)
        {
            if (piece.IsBind || worn is not null && IsStillBehind(piece, worn)) continue;
            if (best is null || IsBetter(piece, best)) best = piece;
        }
        return best is not null && (worn is null || IsBetter(best, worn)) ? best : null;
    }

    /// <summary>The equipment that suits the hero in this place, the best first.</summary>
    public List<EquipData> GetRecomEquipTypes(int eqIndex)
    {
        int level = Client.Equip.CalcRequireLevel(Level);
        return [.. Client.Equip.GetEquipTypesByType(TypeAt(eqIndex))
            .Where(equip => equip.HeroLevel >= level - RecommendedLevels && equip.HeroLevel <= level && IsFor(equip))
            .OrderByDescending(static equip => equip.MinGearScore).ThenBy(static equip => equip.ID)];
    }

    /// <summary>Whether the hero's career can wear it.</summary>
    public bool IsFor(EquipData equip) => equip.Career == 0 || (equip.Career & (Data.Career?.ID ?? 0)) != 0;

    public bool CanDressedEquip(EquipData dressedEquip) => dressedEquip.Career == 0 || IsReadyFor(dressedEquip) && IsFor(dressedEquip);

    /// <summary>
    /// By how many levels a new piece of this kind is above what the hero wears in its place; an empty place counts most. 0 if it's no
    /// better, not for this hero, or as good as one that lies in the bag, even if that has yet to be fed.
    /// </summary>
    public int GainByMaking(EquipData kind)
    {
        if (!CanDressedEquip(kind)) return 0;
        int gain = kind.HeroLevel - (Equips[kind.EqIndex]?.Data.HeroLevel ?? -1);
        return gain <= 0 || Client.Equip.HasSpare(IsAsGood) ? 0 : gain;

        bool IsAsGood(EquipData other) =>
            other.EqIndex == kind.EqIndex && other.HeroLevel >= kind.HeroLevel && CanDressedEquip(other);
    }

    /// <summary>The player's pieces for this place; first those that the hero can wear and nobody does.</summary>
    public List<EquipInfo> GetOwnEquips(int eqIndex)
    {
        int type = TypeAt(eqIndex);
        return [.. Client.Equip.allEquipList.Where(piece => piece.Data.Type.ID == type && IsFor(piece.Data))
            .OrderBy(piece => !IsReadyFor(piece.Data))
            .ThenBy(static piece => piece.IsBind)
            .ThenByDescending(static piece => piece.TotalGearScore)];
    }

    /// <summary>
    /// Puts on whatever is better than what is worn, place after place. Tells whether nothing better is left, and how many pieces were put
    /// on.
    /// </summary>
    public void DressUp(Action<bool, int> onDone)
    {
        int changed = 0;
        Continue(0);

        void Continue(int place)
        {
            if (place == EquipCount) onDone(true, changed);
            else if (GetRecommondEquip(place) is not { } better) Continue(place + 1);
            else better.Set(this, isDone =>
            {
                if (!isDone)
                {
                    onDone(false, changed);
                    return;
                }
                changed++;
                Continue(place + 1);
            });
        }
    }

    public EquipState GetEquipState(int eqIndex)
    {
        bool isBetterThere = GetRecommondEquip(eqIndex) is not null;
        if (Equips[eqIndex] is not { } worn) return isBetterThere ? EquipState.CanEquip : EquipState.NotHave;
        return isBetterThere ? EquipState.CanReplaced
            : worn.IntensifyState == EquipIntensifyState.OK ? EquipState.CanUpgrade : EquipState.NotHave;
    }

    // Of two that are as good by themselves, it is the one that was fed more.
    bool IsBetter(EquipInfo piece, EquipInfo than)
    {
        int order = CampareEquipList(than, piece);
        return order > 0 || order == 0 && piece.EnhantLevel > than.EnhantLevel;
    }

    // What the worn piece was fed would be missed until the other has been fed as well.
    static bool IsStillBehind(EquipInfo piece, EquipInfo worn) => worn.EnhantLevel > 0 && piece.TotalGearScore < worn.TotalGearScore;

    static int TypeAt(int eqIndex) => Client.Equip.typeList[eqIndex].ID;

    bool IsReadyFor(EquipData equip) => Client.Equip.CalcRequireLevel(Level) >= equip.HeroLevel;
}
