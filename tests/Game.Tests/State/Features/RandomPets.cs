using Game.Tests.Features;

namespace Game.Tests.State;

/// <summary>Pets with all that makes them grow.</summary>
sealed class RandomPets : RandomFeature
{
    static ModPet Pets => Client.Pet;

    public override void Prepare()
    {
        Give(ItemType.RewardPlayerExp, 5_000_000);
        Give(ItemType.Gold, 50_000_000);
        Give(ItemType.Gem, 50_000);
        foreach (var kind in Enum.GetValues<ItemType>().Where(static kind => kind is >= ItemType.PetEgg and <= ItemType.PetEquip))
            foreach (var item in Client.Item.GetItems(kind)) Give(item.ID, kind == ItemType.RewardAmulet ? 20 : 300);
    }

    public override ClientModule[] Synced => [Client.Pet];

    public override Action[] Requests =>
    [
        Adopt, Hatch, Hatch, Compose, AskWrongly,
        () => Pets.BuyGrid(Random.Next(2), null),
        () => Pets.GetAmuletInfo(Any(Pets.AmuletDatas.Keys), null),
        () => Pets.GetPetLeaderBoard(static (isDone, own, board) => Assert.True(isDone && own <= board.Count)),
        Pets.SaveBattlePoint,
        () => { if (Client.Me.FollowPet is { } pet) Pets.CancelFollow(pet, null); },
        With(pet => Pets.Follow(pet, null)),
        With(pet => Pets.ChangeName(Any(["阿福", "", "旺 财", "团团"])!, pet, null)),
        With(pet => { if (!pet.IsFollowing && Pets.GetPetList().Count > 4) Pets.Release(pet, null); }),
        With(pet => Pets.UseExpPotion(pet, AnyOf(ItemType.PetExpPotion), AnyAmount(), null)),
        With(pet => Pets.UseEnergyPotion(pet, AnyOf(ItemType.PetStaPotion), AnyAmount(), null)),
        With(pet => Pets.UseQualityPotion(pet, AnyOf(ItemType.PetQuality), AnyAmount(), Any(Enum.GetValues<QualityType>()), null)),
        With(pet => Pets.UseQualityUpperPotion(pet, AnyOf(ItemType.PetQualityLimit), AnyAmount(), null)),
        With(pet => Pets.Washing(pet, Any(Enum.GetValues<WashingOption>()), null)),
        With(pet => Pets.SaveWashing(pet, null)),
        With(pet => { if (Any(Pets.GetPetList(static other => !other.IsFollowing)) is { } other) Pets.Refine(pet, other, null); }),
        With(pet => Pets.LearnSkill(pet, Any(Pets.SkillDatas.Keys), null)),
        With(pet => Pets.Equipment(pet, Any(Pets.PetEquipInfos.Values), null)),
        With(pet => { if (Any(Pets.GetAmuletInfos()) is { } amulet) Pets.EquipAmulet(pet, amulet, null); }),
    ];

    public override IEnumerable<string> Describe() =>
    [
        .. Pets.GetPetList().Select(static pet => $"pet {pet.Identity} {Tell(pet)}, washed {Tell(pet.GetWashed())}").Order(),
        .. Pets.GetAmuletInfos().Select(static amulet => $"unworn {amulet.Identity} {amulet.GetSkillName()}").Order(),
        $"follows {Client.Me.FollowPet?.Identity}, egg {Pets.CurrentHatchID} since {Pets.HatchStartTime}",
        $"places {Pets.TotalGridCount} {Pets.GoldBuyGridCount}, luck {Pets.AmuletThree} {Pets.AmuletFour}",
    ];

    public static string Tell(PetInfo? pet) => pet is null ? "" :
        $"{pet.Data.Name} {pet.Status} {pet.Level.Exp} wears {pet.EquipmentId} {pet.AmuletInfo?.ID}, "
        + $"knows {string.Join(',', pet.PetSkillIDs)} "
        + string.Concat(Enum.GetValues<QualityType>().Select(pet.GetQuality));

    ItemData AnyOf(ItemType kind) => Any(Client.Item.GetItems(kind))!;

    /// <summary>Often the one that follows, whom others see.</summary>
    Action With(Action<PetInfo> ask) => () =>
    {
        var followed = Random.Next(3) == 0 ? Client.Me.FollowPet : null;
        if ((followed ?? Any(Pets.GetPetList())) is { } pet) ask(pet);
    };

    /// <summary>Hatched pets alone would seldom grow up enough to be refined.</summary>
    void Adopt()
    {
        if (Pets.GetPetList(static pet => pet.Level >= Pets.SwallowLevel).Count < 4)
            Kennel.Ask(Any(Pets.PetDatas.Keys), Any(Enum.GetValues<PetStatus>()), Pets.PetLevels[Pets.SwallowLevel]);
    }

    void Hatch()
    {
        if (Pets.CurrentHatchID == 0) Pets.StartHatch(AnyOf(ItemType.PetEgg).ID, null);
        else Pets.FinishHatch(Pets.CurrentHatchID, Random.Next(3) > 0, null);
    }

    void Compose()
    {
        var recipe = Any(Pets.AmuletMerges)!;
        Pets.SynthesisAmulet(Pets.GetAmuletInfos().Where(amulet => amulet.ID == recipe.ID).Take(recipe.Count), static (_, _) => { });
    }

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Pet", "StartHatch", 10100),
        () => Refused("Pet", "Follow", Kennel.Fox, 999),
        () => Refused("Pet", "BuyGrid", 2),
        () => Refused("Pet", "SynthesisAmulet", new OrvPlugin.Data.Json.JArray { 1, 1 }, 41301),
        With(pet => Refused("Pet", "Refine", pet.Data.ID, pet.Index, pet.Data.ID, pet.Index)),
        With(pet => Refused("Pet", "LearnSkill", pet.Data.ID, pet.Index, 201)),
        With(pet => Refused("Pet", "UseQualityUpperPotion", pet.Data.ID, pet.Index, 11, 41202)),
    ])!();
}
