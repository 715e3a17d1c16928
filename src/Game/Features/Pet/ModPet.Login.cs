/*
 * Fills the pets, equipment, amulets, hatching egg and bought places from the player's document.
 * InitData must have loaded the game data tables first, since the pets and amulets built here look
 * themselves up in them. InitInfo ends by claiming the free egg if the document doesn't show it as
 * taken.
 */
namespace GameClient;

// What the player's document says of pets.
public sealed partial class ModPet
{
    /// <summary>Asks for the one egg that every player gets.</summary>
    public void GetFreeEgg() => Client.DataPack.Ask("Pet", "GetFreeEgg", null, null, reply =>
    {
        Client.Bag.ApplyItemAmount(reply[0].GetArray(), null);
        hasGotFreeEgg = true;
    });

    public override void InitInfo(JObject json)
    {
        foreach (var kind in json["Pet"].OptObject())
            foreach (var pet in kind.OptObject())
            {
                int id = pet["ID"].OptInt(0);
                // An ID without game data must not reach PetInfo's constructor, whose PetDatas
                // lookup throws for it.
                if (KnownData.Has(this[id], "Pet", id)) AddPet(new(pet.AsObject()));
            }
        // The key is ItemParam, the number in PetEquipDatas, not the item's ID; kinds that the
        // player lacks are listed too, with Amount 0.
        foreach (var item in Client.Item.GetItems(ItemType.PetEquip)) PetEquipInfos[item.ItemParam] = new(item);
        foreach (var kind in json["Amulet"].OptObject())
            foreach (var amulet in kind.OptObject())
            {
                int id = amulet["ID"].OptInt(0);
                // An amulet's index is its key in the document, whereas a pet carries its own in
                // "Index".
                if (KnownData.Has(AmuletDatas.GetValueOrDefault(id), "Amulet", id))
                    AddAmuletInfo(new(amulet.AsObject(), int.Parse(amulet.Name!)));
            }

        var state = json["PetInfo"].OptObject();
        TotalBuyGridCount = state["BuyPetBag"].OptInt(0);
        GoldBuyGridCount = state["GoldBuyBag"].OptInt(0);
        CurrentHatchID = state.Get("PetEgg.ID").OptInt(0);
        HatchStartTime = state.Get("PetEgg.StartTime").OptLong(0);
        AmuletThree = state["AmuletThree"].OptInt(0);
        AmuletFour = state["AmuletFour"].OptInt(0);
        HasFirstHatched = state["FirstHatch"].OptBool(false);
        HasFirstWashed = state["FirstWashed"].OptBool(false);
        hasGotFreeEgg = state["HasGotFreeEgg"].OptBool(false);
        lockPets = state["LockPet"].OptArray();

        if (hasGotFreeEgg) return;
        if (Client.IsInited) GetFreeEgg();
        else Hear(GetFreeEgg, EventEnum.System_ClientInited); // the answer needs a filled bag
    }
}
