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
    [NotASetting] public int CurrentHatchID { get; set; }
    [NotASetting] public long HatchStartTime { get; set; }

    /// <summary>The places for pets that were bought: all, and those for gold.</summary>
    [NotASetting] public int TotalBuyGridCount { get; set; }
    [NotASetting] public int GoldBuyGridCount { get; set; }

    /// <summary>How far the player is on the way to a sure success with the better amulets.</summary>
    [NotASetting] public int AmuletThree { get; set; }
    [NotASetting] public int AmuletFour { get; set; }

    /// <summary>What the player has done before.</summary>
    [NotASetting] public bool HasFirstHatched { get; set; }
    [NotASetting] public bool HasFirstWashed { get; set; }
    [NotASetting] public bool hasGotFreeEgg { get; set; }
    [NotASetting] public bool HasShowImmediately { get; set; }

    /// <summary>The pets that the handbook shows in color.</summary>
    [NotASetting] public JArray lockPets { get; set; } = new();

    public int TotalGridCount => OriginGirdCount + TotalBuyGridCount;

    /// <summary>Seconds for hatching an egg, for what is left of it, and the price of ending it now.</summary>
    public int HatchTime => Client.Me.VIPLevel.Data.PetHatchTime;
    public long RemainHatchTime => HatchStartTime == 0 ? 0 : HatchStartTime + HatchTime - Client.System.NowTimeStamp;
    public long HatchImmediatelyCost => HasFirstHatched ? HatchCost * (RemainHatchTime / 60) : 0;

    /// <summary>Seconds for one point of a pet's energy.</summary>
    public int PetRestoreTime => Client.Me.VIPLevel.Data.PetRestoreTime;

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
}
