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
    public int CampareEquipList(EquipInfo lhs, EquipInfo rhs) => throw new NotImplementedException();

    /// <summary>The player's piece that would do better in this place; null when there is none.</summary>
    public EquipInfo? GetRecommondEquip(int eqIndex) => throw new NotImplementedException();

    /// <summary>The equipment that suits the hero in this place, the best first.</summary>
    public List<EquipData> GetRecomEquipTypes(int eqIndex) => throw new NotImplementedException();

    public bool CanDressedEquip(EquipData dressedEquip) => throw new NotImplementedException();

    /// <summary>The player's pieces for this place; first those that the hero can wear and nobody does.</summary>
    public List<EquipInfo> GetOwnEquips(int eqIndex) => throw new NotImplementedException();

    public EquipState GetEquipState(int eqIndex) => throw new NotImplementedException();
}
