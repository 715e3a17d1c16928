namespace Realm.Modules;

// What heroes wear.
sealed partial class HeroActions
{
    EquipActions Equipment => My<EquipActions>();

    /// <summary>Puts on an unworn piece. What the hero wore in its place comes back to the others.</summary>
    public void SetEquip(int heroID, int equipID, int index)
    {
        var piece = Equipment.Pieces.Find(equipID, index);
        CheckSuits(heroID, equipID);
        Equipment.Pieces.Remove(piece);
        PutOn(Heroes.Find(heroID), piece);
    }

    /// <summary>Takes a piece from one hero and puts it on another.</summary>
    public void RobEquip(int heroID, int wearerID, int slot)
    {
        Check(heroID != wearerID, "该英雄已穿戴此装备");
        var piece = Worn(wearerID, slot);
        CheckSuits(heroID, piece.ID);
        Heroes.Find(wearerID).Equip[slot] = null;
        PutOn(Heroes.Find(heroID), piece);
    }

    /// <summary>Gives the index that the piece has from now on.</summary>
    public JArray UnsetEquip(int heroID, int slot)
    {
        var piece = Worn(heroID, slot);
        Heroes.Find(heroID).Equip[slot] = null;
        return [Equipment.Pieces.Add(piece)];
    }

    [Feature("UpgradeEquip")]
    public IntensifyReply IntensifyEquip(int heroID, int slot, JArray items, JArray pieces) =>
        Equipment.Intensify(Worn(heroID, slot), items, pieces);

    [Feature("UpgradeEquip")]
    public RaiseReply RaiseEquip(int heroID, int slot, JArray items, int levels) =>
        Equipment.Raise(Worn(heroID, slot), items, levels);

    [Feature("UpgradeEquip")]
    public JArray Break(int heroID, int slot, JArray stones) => Equipment.Break(Worn(heroID, slot));

    [Feature("UpgradeEquip")]
    public JArray Upgrade(int heroID, int slot, JArray stones) => Equipment.Upgrade(Worn(heroID, slot));

    Piece Worn(int heroID, int slot) =>
        slot is >= 0 and < HeroInfo.EquipCount && Heroes.Find(heroID).Equip[slot] is JObject json
            ? new(json)
            : throw Refusal.Because("该部位没有装备");

    void PutOn(OwnedHero hero, Piece piece)
    {
        int slot = Tables.Find<EquipRows.EquipType>(Tables.Find<EquipRows.Equip>(piece.ID)!.Type)!.EqIndex;
        if (hero.Equip[slot] is JObject displaced) Equipment.Pieces.Add(new(displaced));
        hero.Equip[slot] = piece.Json;
    }

    // What every career can wear has no required level either.
    void CheckSuits(int heroID, int equipID)
    {
        var hero = Heroes.Find(heroID);
        var equip = Tables.Find<EquipRows.Equip>(equipID)!;
        if (equip.Career == 0) return;
        Check((equip.Career & Tables.Find<EquipRows.Hero>(heroID)!.CareerID) != 0, "该英雄的职业无法穿戴此装备");
        Check(hero.Level >= equip.HeroLevel, "英雄等级不足");
    }
}
