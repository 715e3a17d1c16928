/*
 * Opens the screens of equipment and exclusive pieces, filled with prepared pieces, so that they
 * can be drawn and looked at. Methods marked as samples open one dialog each and count on a player
 * who is already signed in, while the sheets get a studio and sign in themselves, mostly through
 * Draw. The pieces come from properties that read the signed-in client, and two of these also
 * change it: Weapon loads a piece onto the first hero, and Dressed puts one on the hero being
 * shown.
 */
namespace Game.Tests.Items;

/// <summary>The screens of equipment and of exclusive pieces.</summary>
static class EquipSamples
{
    static EquipData Robe => Client.Equip[100414]!;
    /// <summary>
    /// A new piece is made at each read, so putting one on a hero does not touch the next.
    /// </summary>
    static EquipInfo Seasoned => new(Robe, 4, 330, 11);

    static HeroInfo First => Client.Me.GetMyHeros()[0];

    /// <summary>The first hero's piece, as if it had been forged and raised.</summary>
    static ExclusiveEquipInfo Weapon
    {
        get
        {
            // Reading the property writes to the hero: the piece is loaded from values like those
            // of a reply, and takes the place of what the hero had.
            First.LoadExclusiveEquip(new JObject { ["ID"] = OwnWeapon.ID, ["Level"] = 12, ["Exp"] = 1100, ["Break"] = 2 });
            return First.ExclusiveEquipInfo!;
        }
    }

    /// <summary>
    /// The first hero must be one for whom the data has an exclusive piece, or everything built on
    /// this fails.
    /// </summary>
    static ExclusiveEquipData OwnWeapon => Client.Exclusive.FindDataByHeroID(First.Data.ID)!;

    [SampleOf(typeof(EquipInfoTipDialog))] static void Describe() => EquipInfoTipDialog.Show(Seasoned, UI.Dialog.Node);
    [SampleOf(typeof(GetEquipDialog))] static void Present() => GetEquipDialog.Show(Robe.Preview(5));
    [SampleOf(typeof(EquipUpgradeDialog))] static void Raise() => EquipUpgradeDialog.Show(Seasoned);
    [SampleOf(typeof(EquipRatingUpDialog))] static void ShowRise() => EquipRatingUpDialog.Show(Seasoned);
    /// <summary>
    /// The player has to own at least one such robe. The last one is taken here, and the first in
    /// the sheet of the melting.
    /// </summary>
    [SampleOf(typeof(ExplodeDialog))] static void Melt() => ExplodeDialog.Show(Client.Equip.GetInfo(Robe.ID)[^1]);
    [SampleOf(typeof(ExplodeTipDialog))] static void Tick() => ExplodeTipDialog.Show([1, 3]);
    [SampleOf(typeof(ChooseRatingStoneDialog))] static void ListStones() => ChooseRatingStoneDialog.Show(Robe, static _ => { });

    [SampleOf(typeof(ChooseRatingStoneTwoDialog))]
    static void OfferStones()
    {
        EquipBoard.Show(Robe);
        // This dialog is reached through the anvil's own button, so the board must be open with a
        // robe on it first.
        ScreenSamples.Press<SynthesisInfo>(static anvil => anvil.ChooseRatingStone());
    }

    [SampleOf(typeof(EnchantHeroDialog))]
    static void OfferHeroes()
    {
        EnchantBoard.Show();
        ScreenSamples.Press<EnchantBoard>(static board => board.ChooseHeroButton());
    }

    [SampleOf(typeof(ExclusiveForgeDialog))] static void Forge() => ExclusiveForgeDialog.Show(OwnWeapon.ID);
    [SampleOf(typeof(ExclusiveUpperDialog))] static void BreakThrough() => ExclusiveUpperDialog.Show(Weapon);
    [SampleOf(typeof(ExclusiveEquipUpgradeDialog))] static void Feed() => ExclusiveEquipUpgradeDialog.Show(Weapon);

    [Sheet] static void EquipStore(Studio studio) => Draw(studio, static () => EquipBoard.Show(0, 0, 0, EquipBoard.Store));
    /// <summary>
    /// Reading Dressed puts the robe on before the board opens, so its place is filled when it is
    /// shown.
    /// </summary>
    [Sheet] static void WornEquip(Studio studio) => Draw(studio, static () => OnBoard(Dressed).ShowEqupInfo(Robe.EqIndex));
    [Sheet] static void WornOnAnvil(Studio studio) => Draw(studio, static () => EnchantBoard.Show(Dressed));

    [Sheet]
    static void RecommendedEquip(Studio studio) => Draw(studio, static () =>
    {
        OnBoard(CharacterBoard.ShowHeroInfo).ShowEquipList(0);
        // The section belongs to the dialog that the line before has opened, so the two cannot
        // change places.
        UI.Dialog.Node.GetBelow<ShowEquipDialog>()!.ShowSection(1);
    });

    [Sheet]
    static void Melting(Studio studio)
    {
        Draw(studio, static () => ExplodeDialog.Show(Client.Equip.GetInfo(Robe.ID)[0]));
        ((ExplodeDialog)UI.Dialog.CurrentScreen!).OnExplodeOnClick();
        studio.Strip(shots: 4, every: 0.7f);
    }

    [Sheet]
    static void ForgedWeapon(Studio studio) => Draw(studio, static () =>
    {
        // Read just for its effect: the hero must have the piece before the board looks for it.
        _ = Weapon;
        ExclusiveEquipMainBoard.Show();
    });

    [Sheet]
    static void Forging(Studio studio)
    {
        studio.SignIn();
        EquipBoard.Show(Robe);
        // The anvil has to be there before its button can be called, and the shots must begin
        // right after the press, so Draw is not used here.
        studio.Run(1);
        Studio.Find<SynthesisInfo>(UI.Dialog.Node)[0].BtnSynthesis();
        studio.Strip(shots: 6, every: 0.4f);
    }

    /// <summary>Somebody who has just come far enough for the smithy, and owns next to nothing.</summary>
    [Sheet]
    static void PoorSmithy(Studio studio)
    {
        studio.SignIn(Account.New);
        // A new player is below this level, and the screens are to be seen as they look from it
        // on.
        Client.Me.Level.SetLevel(17);
        studio.Run(1);
        Action[] screens =
        [
            PackageBoard.Show, EquipBoard.Show, static () => EquipBoard.Show(0, 0, 0, EquipBoard.Store), EnchantBoard.Show,
            static () => EquipUpgradeDialog.Show(Client.Equip[100004]!.Preview(2)), static () => GetPlaceDialog.Show(Client.Item[60101]!),
            static () => OnBoard(CharacterBoard.ShowHeroInfo).ShowEqupInfo(0), ExclusiveEquipMainBoard.Show, Forge,
        ];
        foreach (var open in screens)
        {
            // Each screen starts from the main menu, so that none is drawn over the one before.
            UI.Dialog.BackToMainMenu();
            open();
            studio.Strip(shots: 1, every: 1.5f);
        }
    }

    static HeroInfo Dressed
    {
        get
        {
            // The piece is kept in a variable because a second read would make another one. Hero
            // and piece must each point to the other.
            var (hero, piece) = (CharacterBoard.ShowHeroInfo, Seasoned);
            piece.Hero = hero;
            hero.SetEquip(piece);
            return hero;
        }
    }

    static CharacterBoard OnBoard(HeroInfo hero)
    {
        // The board has to be shown first, as the instance returned below is read right after it.
        CharacterBoard.Show(hero);
        return CharacterBoard.instance!;
    }

    /// <summary>
    /// The screen is passed as an action so that its pieces are read only after signing in, since
    /// they come from the signed-in player.
    /// </summary>
    static void Draw(Studio studio, Action open)
    {
        studio.SignIn();
        open();
        studio.Run(1.5f);
    }
}
