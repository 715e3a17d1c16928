/*
 * Sends the requests that use up potions, gold or another pet to strengthen one, and applies the
 * replies. Each goes through AskFor, which puts the pet's ID and index before the other
 * parameters. Local data changes only in the success handlers, and takes the values that the
 * server sends instead of reckoning them here. Washing needs two steps: its result is only stored
 * beside the pet until SaveWashing brings back the updated pet.
 */
namespace GameClient;

/// <summary>What a washing draws anew; <see cref="None"/> holds nothing back.</summary>
public enum WashingOption { QualityOnly, SkillOnly, None }

// The requests that make a pet stronger.
public sealed partial class ModPet
{
    /// <summary>
    /// Sends the amount but not which potion, unlike UseEnergyPotion; the item passed in only
    /// receives the count left.
    /// </summary>
    public void UseExpPotion(PetInfo pet, ItemData potion, int amount, Action<bool>? onDone) =>
        AskFor(pet, "UseExpPotion", [amount], onDone, (ExpPotionReply reply) =>
        {
            // The reply holds what is left, not what was used: 3 of 10 potions spent brings 7.
            potion.SetAmount(reply.PotionsLeft);
            pet.Level.SetValue(reply.Level, reply.Exp);
        });

    public void UseEnergyPotion(PetInfo pet, ItemData tonic, int amount, Action<bool>? onDone) =>
        AskFor(pet, "UseEnergyPotion", [tonic.ID, amount], onDone, (PotionReply reply) =>
        {
            pet.PetEnergy.SetValue(reply.Value, reply.RestoreStart);
            tonic.SetAmount(reply.PotionsLeft);
        });

    /// <summary>Brings an aptitude nearer to its most.</summary>
    public void UseQualityPotion(PetInfo pet, ItemData pill, int amount, QualityType qualityType, Action<bool>? onDone) =>
        AskFor(pet, "UseQualityPotion", [amount, (int)qualityType], onDone, reply => TakeQuality(pet, qualityType, pill, reply));

    /// <summary>Raises the most of the aptitude that has the fruit's number.</summary>
    public void UseQualityUpperPotion(PetInfo pet, ItemData fruit, int amount, Action<bool>? onDone) =>
        AskFor(pet, "UseQualityUpperPotion", [amount, fruit.ID], onDone, reply => TakeQuality(pet, (QualityType)fruit.ID, fruit, reply));

    /// <summary>Draws anew; the result waits beside the pet until it is saved.</summary>
    public void Washing(PetInfo pet, WashingOption type, Action<bool>? onDone) =>
        AskFor(pet, "Washing", [(int)type], onDone, (PetWashingReply reply) =>
        {
            pet.UpdateWashData(reply.Result);
            Client.Item.FindItemByType(ItemType.WashingPotion)!.SetAmount(reply.PotionsLeft);
            // None locks nothing and so has no lock item to update; the other options take theirs
            // from GetWashingCost.
            if (type != WashingOption.None) GetWashingCost(pet, type).Item.SetAmount(reply.LocksLeft);
            HasFirstWashed = true;
            // Sent last, so that listeners already find the new result and item counts.
            Client.EventMgr.SendEvent(EventEnum.Pet_Washing, []);
        });

    public void SaveWashing(PetInfo pet, Action<bool>? onDone) => AskFor(pet, "SaveWashing", [], onDone, reply =>
    {
        pet.UpdateInfo(reply[0].OptObject());
        Client.EventMgr.SendEvent(EventEnum.Pet_SaveWashing, []);
    });

    /// <summary>Uses up another pet to raise all aptitudes.</summary>
    public void Refine(PetInfo pet, PetInfo refinePet, Action<bool>? onDone)
    {
        // Refused before anything is sent, because a successful refining removes this pet, which
        // the player must not be followed by then.
        if (refinePet.IsFollowing) Refuse("无法炼化已跟随宠物", onDone);
        else AskFor(pet, "Refine", [refinePet.Data.ID, refinePet.Index], onDone, reply =>
        {
            pet.UpdateInfo(reply[0].OptObject());
            RemovePet(refinePet);
        });
    }

    public void LearnSkill(PetInfo pet, int petSkillID, Action<bool>? onDone) => AskFor(pet, "LearnSkill", [petSkillID], onDone, reply =>
    {
        pet.UpdateSkillList(reply[0].OptArray());
        // Has to follow UpdateSkillList, so that the amulets' skills are worked out on the new
        // list and not the old.
        pet.SetAmuletSkills();
        Client.Me.Gold.SetAmount(reply[1].AsInt());
    });

    /// <summary>
    /// Expects the aptitude first and the food left second:
    /// [{"Value":1.2,"MaxValue":1.5,"Upper":3},4] sets the three numbers for the given type and
    /// leaves 4 of the food.
    /// </summary>
    static void TakeQuality(PetInfo pet, QualityType type, ItemData food, JArray reply)
    {
        food.SetAmount(reply[1].AsInt());
        pet.SetQuality(reply[0]["Value"].OptFloat(0), reply[0]["MaxValue"].OptFloat(0), reply[0]["Upper"].OptInt(0), type);
    }

    /// <summary>Sends a request whose first parameters name a pet.</summary>
    static void AskFor(PetInfo pet, string action, JToken[] more, Action<bool>? onDone, Action<JArray> onSuccess) =>
        Client.DataPack.Ask("Pet", action, [pet.Data.ID, pet.Index, .. more], onDone, onSuccess);

    /// <summary>
    /// Chosen when a handler names its reply type, as in (PotionReply reply); it turns the raw
    /// array into that type before the handler sees it.
    /// </summary>
    static void AskFor<T>(PetInfo pet, string action, JToken[] more, Action<bool>? onDone, Action<T> onSuccess) where T : ServerReply =>
        AskFor(pet, action, more, onDone, reply => onSuccess(ServerReply.Read<T>(reply)));

    /// <summary>
    /// Calls back as a failed request would, so that a caller waiting on onDone isn't left hanging.
    /// Release uses it too.
    /// </summary>
    static void Refuse(string why, Action<bool>? onDone)
    {
        TextTip.Show(why);
        onDone?.Invoke(false);
    }
}
