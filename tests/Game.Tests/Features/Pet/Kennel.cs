/*
 * Supplies pets and pet screens to the tests, the samples and the picture sheets. Kennel asks for
 * a pet through Client.DataPack, KennelActions makes it on the other side, and the reply adds it
 * to Client.Pet. The samples share the Pet property, which reuses a pet that is already there or
 * else gives three. The sheets sign in once and then open these samples one after another, so what
 * one screen leaves behind is there for the next.
 */
using Game.Tests.Items;
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>Gives a signed-in player pets without eggs, and opens the pet screens with them.</summary>
static class Kennel
{
    public const int Fox = 8101, Tiger = 8102, Dragon = 8105, Egg = 41002;

    /// <summary>
    /// The pet joins Client.Pet only when the reply is handled, so a caller has to settle before
    /// looking for it.
    /// </summary>
    public static void Ask(int kind, PetStatus status, int exp) =>
        Client.DataPack.Ask("Kennel", "Give", [kind, (int)status, exp], Assert.True, reply => Client.Pet.AddPet(new(reply[0].AsObject())));

    /// <summary>
    /// PetLevels is read at level - 1, so level 30 asks for the exp in entry 29, while level 1 asks
    /// for 0. The new pet is taken as the last of its kind, which needs the reply to be in already.
    /// </summary>
    public static PetInfo Give(int kind, PetStatus status = PetStatus.Normal, int level = 1)
    {
        Ask(kind, status, level == 1 ? 0 : Client.Pet.PetLevels[level - 1]);
        Settle();
        return Client.Pet.PetInfos[kind].Values[^1];
    }

    static void Settle()
    {
        World.Current.Step(0);
        SignedInStage.AwaitReplies();
    }

    /// <summary>
    /// Reading this can change the game. It returns a pet that wears an amulet, else the one the
    /// pet board has current, and only when there is neither does it give three pets and let the
    /// fox follow. The dragon is wild and the tiger mutated, so that screens for those states find
    /// one.
    /// </summary>
    static PetInfo Pet
    {
        get
        {
            if (Client.Pet.GetPetList().Find(static pet => pet.AmuletInfo is not null) is { } spoiled) return spoiled;
            if (PetInfoBoard.CurrentPetInfo is { } first) return first;
            var pet = Give(Fox, level: 52);
            Give(Tiger, PetStatus.Mutation, 30);
            Give(Dragon, PetStatus.Wild);
            Client.Pet.Follow(pet, Assert.True);
            if (HasGoods) Spoil(pet);
            Settle();
            return pet;
        }
    }

    /// <summary>Whether this is the test account; somebody new has only the free egg.</summary>
    static bool HasGoods => Client.Pet.GetAmuletInfos().Count > 0;

    /// <summary>
    /// Takes the last amulet of the list, so the list must not be empty; HasGoods is asked first.
    /// </summary>
    static void Spoil(PetInfo pet)
    {
        Client.Pet.Equipment(pet, Client.Pet.PetEquipInfos[7], Assert.True);
        Client.Pet.EquipAmulet(pet, Client.Pet.GetAmuletInfos()[^1], Assert.True);
        Client.Pet.Washing(pet, WashingOption.None, Assert.True);
        Client.Pet.StartHatch(Egg, Assert.True);
    }

    /// <summary>
    /// Leaves a hatching that is under way alone; otherwise it puts one egg in the purse, since
    /// StartHatch needs one to use.
    /// </summary>
    static void FillNest()
    {
        if (Client.Pet.CurrentHatchID != 0) return;
        Purse.Set(Egg, 1);
        Client.Pet.StartHatch(Egg, Assert.True);
        Settle();
    }

    /// <summary>
    /// Pet is read here for its side effect: the pets must exist before the screen opens.
    /// </summary>
    static void WithPets(Action show)
    {
        ScreenSamples.SetUp(static () => Assert.NotNull(Pet));
        show();
    }

    [SampleOf(typeof(PetInfoBoard))]
    static void Board()
    {
        if (HasGoods) WithPets(static () => PetInfoBoard.Show(PetInfoBoardTab.Basic));
        else PetInfoBoard.Show();
    }

    [SampleOf(typeof(CulturePetBoard))] static void Culture() => WithPets(static () => CulturePetBoard.Show(isFeed: true));

    [SampleOf(typeof(PetSelectDialog))]
    static void Select()
    {
        Culture();
        ScreenSamples.Press<CulturePetBoard>(static board => board.OnSwitchPet());
    }

    [SampleOf(typeof(PetHatchImmediatelyDialog))]
    static void Hurry()
    {
        // The nest has to be filled before the board shows it, because pressing Hatch on an
        // occupied nest is what brings up this dialog.
        WithPets(static () => ScreenSamples.SetUp(FillNest));
        PetInfoBoard.Show(PetInfoBoardTab.Hatch);
        ScreenSamples.Press<HatchContent>(static nest => nest.Hatch());
    }

    [SampleOf(typeof(GetPetBoard))] static void Present() => GetPetBoard.Show(Pet, Egg);
    [SampleOf(typeof(PetLearnSkillBoard))] static void Learn() => PetLearnSkillBoard.Show(Pet);
    [SampleOf(typeof(PetSkillInfoDialog))] static void Skill() => PetSkillInfoDialog.Show(Pet.Skills[0].Data);
    [SampleOf(typeof(PetRenameDialog))] static void Rename() => PetRenameDialog.Show(Pet);
    [SampleOf(typeof(FreePetDialog))] static void Free() => FreePetDialog.Show(Pet);
    [SampleOf(typeof(PetEquipmentDialog))] static void Equip() => PetEquipmentDialog.Show(Pet);
    [SampleOf(typeof(PetEquipDetailDialog))] static void Piece() => PetEquipDetailDialog.Show(Client.Pet.PetEquipInfos[7]);
    [SampleOf(typeof(PetEquipedDetailDialog))] static void WornPiece() => PetEquipedDetailDialog.Show(Pet);
    [SampleOf(typeof(PetAmuletBagDialog))] static void Amulets() => PetAmuletBagDialog.Show(Pet);
    [SampleOf(typeof(PetAmuletDetailDialog))] static void Amulet() => PetAmuletDetailDialog.Show(Pet.AmuletInfo!);
    [SampleOf(typeof(PetAmuletedDetailDialog))] static void WornAmulet() => PetAmuletedDetailDialog.Show(Pet.AmuletInfo!);
    [SampleOf(typeof(PetAmuletDetailOnlyDialog))] static void NewAmulet() => PetAmuletDetailOnlyDialog.Show(Pet.AmuletInfo!);

    [Sheet]
    static void Hatching(Studio studio)
    {
        studio.SignIn();
        Present();
        // Eight shots half a second apart follow the egg over about four seconds.
        studio.Strip(shots: 8, every: 0.5f);
    }

    [Sheet]
    static void PetPages(Studio studio)
    {
        studio.SignIn();
        Board();
        // An empty action takes the screen that is already open.
        Shoot(static () => { });
        Shoot(static () => UI.Dialog.Node.GetBelow<BasicContent>()!.ShowPage(2));
        foreach (int tab in new[] { 1, 2, 3 }) Shoot(() => PetInfoBoard.instance!.ShowContent(tab));
        Shoot(static () => CulturePetBoard.Show(isFeed: false));
        // Finishes the hatching that Spoil began when Board first read Pet.
        Shoot(static () => Client.Pet.FinishHatch(Egg, true, static (_, pet) => GetPetBoard.Show(pet!, Egg)));
        studio.Run(1.5f);
        Shoot(static () => { });
        // The culture board and the new pet's board lie above the pet board, so two closings bring
        // it back for the map.
        UI.Dialog.CloseUI();
        UI.Dialog.CloseUI();
        Shoot(static () =>
        {
            PetInfoBoard.instance!.ShowContent((int)PetInfoBoardTab.Map);
            var catalogue = UI.Dialog.Node.GetBelow<MapContent>()!;
            catalogue.ShowKinds((int)PetType.Senior);
            catalogue.mutation.On = true;
            catalogue.SetPetData(Client.Pet[Dragon]!);
        });

        void Shoot(Action open) => Kennel.Shoot(studio, open);
    }

    [Sheet]
    static void PetDialogs(Studio studio) => ShootEach(studio,
        [Culture, Select, Learn, Skill, Rename, Free, Hurry, BuyGridDialog.Offer, PetWashingRuleDialog.Show]);

    [Sheet]
    static void PetGear(Studio studio) => ShootEach(studio,
    [
        Equip, Piece, WornPiece, Amulets, WornAmulet, NewAmulet, PetAmuletListDialog.Show, PetAmuletComposingBoard.Show,
        static () =>
        {
            PetInfoBoard.Show(PetInfoBoardTab.Washing);
            // Finds the wild dragon that Pet gave for the earlier screens of this list, so this
            // entry can't come first.
            PetInfoBoard.SetCurrentPetInfo(Client.Pet.GetPetList().Find(static pet => pet.IsWild)!);
        },
    ]);

    /// <summary>
    /// Signs in once for the whole list; each screen is closed and given half a second before the
    /// next opens.
    /// </summary>
    static void ShootEach(Studio studio, Action[] screens)
    {
        studio.SignIn();
        foreach (var open in screens)
        {
            Shoot(studio, open);
            UI.Dialog.CloseUI();
            studio.Run(0.5f);
        }
    }

    static void Shoot(Studio studio, Action open)
    {
        open();
        // Lets the screen finish coming in before it is taken.
        studio.Run(1.5f);
        studio.Shoot();
    }
}

/// <summary>
/// Answers the requests sent with the module name "Kennel"; the second argument of Ask is the
/// method called here.
/// </summary>
sealed class KennelActions : ModuleActions
{
    public JArray Give(int kind, int status, int exp)
    {
        var pet = My<PetActions>().Add(kind, (PetStatus)status);
        My<PetActions>().AddExp(pet, exp);
        // A given pet has been tired once, so it doesn't arrive with full energy.
        My<PetActions>().Tire(pet, hasFallen: true);
        return [pet.Json.Copy()];
    }

    /// <summary>Leaves the pet a single point of energy.</summary>
    public void Exhaust(int kind, int index)
    {
        // Energy is read anew after each tiring, and a pet that has one point or less is left as
        // it is.
        var pet = My<PetActions>().Find(kind, index);
        while (My<PetActions>().EnergyOf(pet).NowValue > 1) My<PetActions>().Tire(pet, hasFallen: false);
    }

    public JArray EnergyOf(int kind, int index) => [My<PetActions>().EnergyOf(My<PetActions>().Find(kind, index)).NowValue];
}
