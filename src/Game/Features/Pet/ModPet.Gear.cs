namespace GameClient;

// The requests about what pets wear. What a pet wore before is gone.
public sealed partial class ModPet
{
    public void Equipment(PetInfo? pet, PetEquipInfo? equipInfo, Action<bool>? onDone)
    {
        if (pet is null || equipInfo is null) onDone?.Invoke(false);
        else AskFor(pet, "Equipment", [equipInfo.Data.ID], onDone, reply =>
        {
            Client.Item[reply[0].OptInt(0)]?.SetAmount(reply[1].OptInt(0));
            pet.EquipmentId = equipInfo.Data.ID;
        });
    }

    public void EquipAmulet(PetInfo pet, AmuletInfo amulet, Action<bool>? onDone) =>
        AskFor(pet, "EquipAmulet", [amulet.ID, amulet.Index], onDone, reply =>
        {
            RemoveAmulet(amulet);
            pet.UpdateAmuletinfo(reply[0].GetObject());
        });

    /// <summary>Makes one amulet of several of a kind, and answers with it.</summary>
    public void SynthesisAmulet(IEnumerable<AmuletInfo> infos, Action<bool, AmuletInfo?> onDone)
    {
        AmuletInfo[] used = [.. infos];
        AmuletInfo? made = null;
        if (used.Length == 0) onDone(false, null);
        else Client.DataPack.Ask("Pet", "SynthesisAmulet", [new JArray(used.Select(static amulet => (JToken)amulet.Index)), used[0].ID],
            isDone => onDone(isDone, made), (AmuletReply reply) =>
            {
                foreach (var amulet in used) RemoveAmulet(amulet); // first, for the new one may have the index of one of them
                AddAmuletInfo(made = new(reply.Amulet, reply.Index));
                AmuletThree = reply.SunTries;
                AmuletFour = reply.RainbowTries;
                Client.Me.Gold.SetAmount(reply.Gold);
            });
    }

    /// <summary>Fetches the unworn amulets of a kind anew, as after a purchase.</summary>
    public void GetAmuletInfo(int itemId, Action<bool>? onDone) => Client.DataPack.Ask("Pet", "GetAmuletInfo", [itemId], onDone, reply =>
        AmuletInfos[itemId] = [.. reply[0].OptObject().Select(static json => new AmuletInfo(json.AsObject(), int.Parse(json.Name!)))]);

    void RemoveAmulet(AmuletInfo amulet) => AmuletInfos[amulet.ID].RemoveAll(held => held.Index == amulet.Index);
}
