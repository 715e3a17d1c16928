/*
 * Holds the common ground of the pet actions: finding a pet, reading settings, removing a pet and
 * keeping its public copy current. Find wraps the stored JSON itself, so setting a property
 * changes the player's data. An action that changes a pet then calls Show, which renews the
 * profile's copy if that pet follows. Counters for places, eggs and amulets live in PetState,
 * under Me["PetInfo"].
 */
using static Realm.Modules.PetRows;

namespace Realm.Modules;

/// <summary>Pets, and what belongs to them. The one that follows stands in the player's profile as well, for others to see.</summary>
sealed partial class PetActions : ModuleActions
{
    const int ByGems = 0, ByGold = 1;

    public void Follow(int petID, int index) => Me["Player"]["FollowPet"] = Portray(Find(petID, index));

    public void CancelFollow(int petID, int index)
    {
        Check(IsFollowing(Find(petID, index)), "该宠物没有跟随");
        Me["Player"].Remove("FollowPet");
    }

    /// <summary>Gives the gold that is left, and how many names the pet has had.</summary>
    public JArray ChangeName(string name, int petID, int index)
    {
        var pet = Find(petID, index);
        Nickname.Check(name);
        // The price rests on the renames so far, so the count may rise only after paying. The name
        // is checked before gold is taken.
        Bag.Take(ItemType.Gold,
            PetRules.GrowPrice(Misc("ChangeName"), Tables.Real("Pet.ChangeNameGrowth"), pet.ChangeNameCount, Misc("ChangeNameMax")));
        pet.Name = name;
        pet.ChangeNameCount++;
        Show(pet);
        return [Bag.AmountOf(ItemType.Gold), pet.ChangeNameCount];
    }

    public void Release(int petID, int index)
    {
        var pet = Find(petID, index);
        // Discard doesn't ask whether the pet follows, so its callers must, or the profile would
        // go on showing a pet that is gone.
        Check(!IsFollowing(pet), "无法释放已跟随宠物");
        Check(PetCount > 1, "这是最后一只宠物,无法释放");
        Discard(pet);
    }

    [Feature("Pet")]
    public PetPlaceReply BuyGrid(int type)
    {
        Check(type is ByGems or ByGold, "没有这种付款方式");
        var state = State;
        Check(state.BuyPetBag < Misc("MostBoughtGrids"), "宠物栏位已达上限");
        Check(type == ByGems || state.GoldBuyBag < Misc("OpenGridByGoldTimes"), "金币购买次数已用完");
        // Gold has a fixed price. The gem price grows with gem purchases alone: with 5 places
        // bought, 2 of them by gold, it is worked out from 3.
        var paid = type == ByGold ? Bag.Take(ItemType.Gold, Misc("OpenGridByGold"))
            : Bag.Take(ItemType.Gem, PetRules.GrowPrice(Misc("OpenGridByGem"), Tables.Real("Pet.BuyGirdGrowth") / 100,
                state.BuyPetBag - state.GoldBuyBag, Misc("BuyGirdMaxGem")));
        state.BuyPetBag++;
        if (type == ByGold) state.GoldBuyBag++;
        return new(state.BuyPetBag, paid[1].AsInt(), state.GoldBuyBag);
    }

    /// <summary>By newer game data they may have more energy than before.</summary>
    internal void BeginSession()
    {
        foreach (var json in Me["Pet"].SelectMany(static kind => kind.AsObject()))
        {
            // The new maximum must be set before OpenEnergy, which reads pet.Energy as its limit.
            var pet = new OwnedPet(json.AsObject()) { Energy = Misc("Energy") };
            OpenEnergy(pet).Fit();
            Show(pet);
        }
    }

    internal OwnedPet Find(int id, int index) =>
        Me["Pet"][id] is JObject kind && kind[index] is JObject json ? new(json) : throw Refusal.Because("宠物不存在");

    PetState State => new(Me["PetInfo"]);
    VIP Privileges => Tables.Reached<VIP>(Me.Profile.VipLevel);
    int PetCount => Me["Pet"].Sum(static kind => kind.AsObject().Count);

    int Misc(string key) => Tables.Number($"Pet.{key}");
    /// <summary>
    /// Next(100) gives 0 to 99, so 30 percent succeeds on 0 to 29; 0 or less never does, and 100 or
    /// more surely does.
    /// </summary>
    bool Happens(int percent) => Random.Next(100) < percent;
    bool IsFollowing(OwnedPet pet) => pet.Is(Me["Player"]["FollowPet"]);

    /// <summary>
    /// Wild is also the status read when none is stored, so such a pet is refused here as well.
    /// </summary>
    OwnedPet FindTame(int id, int index)
    {
        var pet = Find(id, index);
        Check(pet.PetStatus != PetStatus.Wild, PetInfo.NotTamed);
        return pet;
    }

    Item FindItem(int id, ItemType kind) =>
        Tables.Find<Item>(id) is { } item && item.ItemType == kind ? item : throw Refusal.Because("该物品不能这样使用");

    void Discard(OwnedPet pet)
    {
        Check(!pet.Is(new CampaignProgress(Me, Tables).Pet), "该宠物在出战队伍中，请先换下");
        var kind = Me["Pet"][pet.ID].AsObject();
        kind.Remove($"{pet.Index}");
        if (kind.Count == 0) Me["Pet"].Remove($"{pet.ID}");
        // A player has one entry on the board, so the score falls to 0 only if the discarded pet
        // is the one entered.
        if (pet.Is(Me["_RankedPet"]["Pet"])) Board.Enter(Me.ID, 0);
    }

    // Others see the pet as it is.
    void Show(OwnedPet pet)
    {
        if (IsFollowing(pet)) Me["Player"]["FollowPet"] = Portray(pet);
    }

    static JObject Portray(OwnedPet pet)
    {
        var copy = pet.Json.Copy().AsObject();
        // Without this, others would see an unsaved washing result, and a new result would carry
        // the former one inside it.
        copy.Remove("WashData");
        return copy;
    }

    sealed class PetState(JObject json) : Record(json)
    {
        public int BuyPetBag { get => Get(0); set => Set(value); }
        public int GoldBuyBag { get => Get(0); set => Set(value); }
        public bool HasGotFreeEgg { get => Get(false); set => Set(value); }
        public bool FirstHatch { get => Get(false); set => Set(value); }
        public bool FirstWashed { get => Get(false); set => Set(value); }

        /// <summary>That of the newest pet, whatever its kind.</summary>
        public int LastIndex { get => Get(0); set => Set(value); }

        /// <summary>Compositions of sun amulets and of rainbow amulets since the last lucky one.</summary>
        public int AmuletThree { get => Get(0); set => Set(value); }
        public int AmuletFour { get => Get(0); set => Set(value); }

        /// <summary>The kinds that the player has had.</summary>
        public JArray LockPet => List();
    }
}
