namespace GameClient;

// What the player has.
public sealed partial class ModPet
{
    /// <summary>The player's pets by kind and index.</summary>
    public OrderedDictionary<int, SortedList<int, PetInfo>> PetInfos { get; } = [];

    /// <summary>All kinds of pet equipment by their numbers.</summary>
    public OrderedDictionary<int, PetEquipInfo> PetEquipInfos { get; } = [];

    /// <summary>The amulets that no pet wears, by kind.</summary>
    public OrderedDictionary<int, List<AmuletInfo>> AmuletInfos { get; } = [];

    /// <summary>The egg that is hatching, 0 for none, and since when.</summary>
    public int CurrentHatchID { get; private set; }
    public long HatchStartTime { get; private set; }

    /// <summary>The places for pets that were bought: all, and those for gold.</summary>
    public int TotalBuyGridCount { get; private set; }
    public int GoldBuyGridCount { get; private set; }

    /// <summary>How far the player is on the way to a sure success with the better amulets.</summary>
    public int AmuletThree { get; private set; }
    public int AmuletFour { get; private set; }

    /// <summary>What the player has done before.</summary>
    public bool HasFirstHatched { get; private set; }
    public bool HasFirstWashed { get; private set; }
    public bool hasGotFreeEgg { get; private set; }

    /// <summary>The pets that the handbook shows in color.</summary>
    public JArray lockPets { get; private set; } = new();

    public bool HasOwned(PetData kind) => lockPets.Any(id => id.AsInt() == kind.ID);

    public int TotalGridCount => OriginGirdCount + TotalBuyGridCount;

    /// <summary>Seconds for hatching an egg, for what is left of it, and the price of ending it now.</summary>
    public int HatchTime => Client.Me.VIPLevel.Data.PetHatchTime;
    public long RemainHatchTime => HatchStartTime == 0 ? 0 : HatchStartTime + HatchTime - Client.System.NowTimeStamp;
    public long HatchImmediatelyCost => HasFirstHatched ? HatchCost * (Math.Max(0, RemainHatchTime) / 60) : 0;

    /// <summary>Whether a pet is ready to leave its egg.</summary>
    public bool HasHatched => CurrentHatchID != 0 && RemainHatchTime < 1;

    /// <summary>Seconds for one point of a pet's energy.</summary>
    public int PetRestoreTime => Client.Me.VIPLevel.Data.PetRestoreTime;

    /// <summary>Gives the pets' energy what the player's VIP level allows.</summary>
    public void UpdateRestoreTime()
    {
        foreach (var pet in GetPetList()) pet.PetEnergy.SetRestoreTime(PetRestoreTime);
    }

    /// <summary>The eggs in the bag one by one; null when there are none.</summary>
    public List<PetEggInfo>? GetEggs()
    {
        List<PetEggInfo> eggs =
            [.. Client.Bag.GetItems(ItemType.PetEgg).SelectMany(static stack =>
                Enumerable.Repeat(new PetEggInfo(stack.Data), stack.Amount))];
        return eggs.Count == 0 ? null : eggs;
    }

    /// <summary>The player's pets that pass a test, the best first.</summary>
    public List<PetInfo> GetPetList(Predicate<PetInfo>? condition = null) =>
        [.. PetInfos.Values.SelectMany(static pets => pets.Values).Where(pet => condition is null || condition(pet)).Order()];
    public PetInfo? GetPetInfo(int petID, int index) => PetInfos.GetValueOrDefault(petID)?.GetValueOrDefault(index);

    /// <summary>The amulets that no pet wears: how many of a kind, and all.</summary>
    public int GetPetAmuletCount(int id) => AmuletInfos.GetValueOrDefault(id)?.Count ?? 0;
    public List<AmuletInfo> GetAmuletInfos() => [.. AmuletInfos.Values.SelectMany(static amulets => amulets)];

    public void AddAmuletInfo(AmuletInfo info)
    {
        if (!AmuletInfos.TryGetValue(info.ID, out var amulets)) AmuletInfos.Add(info.ID, amulets = []);
        amulets.Add(info);
    }

    public void AddPet(PetInfo pet)
    {
        if (!PetInfos.TryGetValue(pet.Data.ID, out var pets)) PetInfos.Add(pet.Data.ID, pets = []);
        pets[pet.Index] = pet;
    }

    void RemovePet(PetInfo pet)
    {
        PetInfos[pet.Data.ID].Remove(pet.Index);
        pet.IsGone = true;
    }
}
