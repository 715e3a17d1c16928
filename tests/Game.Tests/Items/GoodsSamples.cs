/*
 * Opens the dialogs around items for viewing, each with an item that suits it. The samples only
 * show their dialog, whereas the sheet signs in and runs the studio itself. Item looks the ID up
 * in the client's tables when a sample is opened, so an ID used here has to exist there.
 */
namespace Game.Tests.Items;

/// <summary>The screens of the bag and the handbook.</summary>
static class GoodsSamples
{
    static ItemData Item(int id) => Client.Item[id]!;

    [SampleOf(typeof(GetPlaceDialog))] static void ShowSources() => GetPlaceDialog.Show(Item(31200));
    [SampleOf(typeof(SellDialog))] static void Sell() => SellDialog.Show(Item(30302));
    [SampleOf(typeof(UsePackageItemDialog))] static void OpenBoxes() => UsePackageItemDialog.Show(Item(31302), 999);
    [SampleOf(typeof(UseMultiChoiceRewardBoxDialog))] static void Choose() => UseMultiChoiceRewardBoxDialog.Show(Item(80003));
    [SampleOf(typeof(EquipmentDialog))] static void ShowRecipe() => EquipmentDialog.Show(false, Item(60204));
    [SampleOf(typeof(FragFuseDialog))] static void Fuse() => FragFuseDialog.Show(Item(60150));

    [SampleOf(typeof(SellGoldItemDialog))]
    static void SellAll() => SellGoldItemDialog.Show([new(Item(30302), 12), new(Item(60115), 999_999)]);

    /// <summary>Where a piece of equipment is found and made.</summary>
    [Sheet]
    static void PieceInHandbook(Studio studio)
    {
        studio.SignIn();
        EquipmentDialog.Show(false, Item(1004144));
        studio.Run(1.5f);
    }
}
