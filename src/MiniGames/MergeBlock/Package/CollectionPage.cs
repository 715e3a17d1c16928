/*
 * Lets the player switch between the two collections and buy one that isn't owned yet. A click on
 * an item goes up to OnClickBag, which buys if necessary, asks if a normal game would be lost, and
 * then has ChangeThemeBag save the choice and announce it. The items read ownership and selection
 * from the package, so RefreshUi must follow both changes.
 */
namespace MergeBlock;

/// <summary>Numbers or letters. A change ends the normal game that is under way, so the player is asked first.</summary>
public sealed class CollectionPage : BasePackagePage
{
    public void OnClickBag(EThemeBagType type)
    {
        // The collection in use ignores clicks. One that isn't owned must be paid first, and a
        // failed payment ends here. After a successful one the change goes on, but a player who
        // then cancels the dialog keeps the collection without using it.
        if (type == Package.SelectThemeBag || !Package.CheckThemeBags(type) && !Buy(type)) return;
        if (ClientData.Game.GameOver_Normal) ChangeThemeBag(type);
        else ConfirmDialog.Show("CONTINUE".ToLocalized(), "CANCEL".ToLocalized(), "CONFIRM_SAVE_ARCHIVE".ToLocalized(),
            () => ChangeThemeBag(type), null);
    }

    protected override void RefreshUi()
    {
        foreach (var item in Node.Widgets<TimeCollectionItem>()) item.Init();
    }

    bool Buy(EThemeBagType type)
    {
        // The values of EThemeBagType are also item ids, so letter finds its price in row 991.
        if (!Pay(ClientData.Item[(int)type].Price)) return false;
        Package.BuyThemeBag(type);
        Keep(Stats.Unlock_Collection_Alphabet);
        RefreshUi();
        EventManager.RefreshBlockSkin.Trigger();
        EventManager.RefreshTheme.Trigger();
        EventManager.RefreshEffect.Trigger();
        return true;
    }

    void ChangeThemeBag(EThemeBagType type)
    {
        // Saved before the refresh, since the items take their ticks from it, and before the
        // event, so that listeners find the new choice.
        Package.SelectThemeBag = type;
        RefreshUi();
        EventManager.ChangeThemeBag.Trigger();
    }
}

/// <summary>A collection with a few of its blocks before its background.</summary>
public sealed class TimeCollectionItem : Component
{
    public EThemeBagType groupType;
    public Picture image = null!;
    public Label title = null!, des = null!, amount = null!;
    public Node price = null!, tick = null!;

    public void OnClickSelf() => Node.GetAbove<CollectionPage>()!.OnClickBag(groupType);

    public void Init()
    {
        var package = ClientData.Package;
        var data = ClientData.Item[(int)groupType];
        image.Path = data.Icon;
        title.Text = data.Name;
        des.Text = data.Des;
        amount.Text = $"{data.Price}";
        price.Active = !package.CheckThemeBags(groupType);
        tick.Active = package.SelectThemeBag == groupType;
        var samples = Node.Widgets<BlockItem>();
        // Numbers start at 1 and the list at 0. The first sample wears skin 3101 as a number, or
        // 9901 as a letter.
        for (int number = 1; number <= samples.Count; number++)
            if (groupType == EThemeBagType.numeral) samples[number - 1].Init($"{number}", package.SkinOf(ItemType.Block_1, number));
            else samples[number - 1].Init(ModGame.LetterOf(number), package.SkinOf(ItemType.Theme_Bag, number));
    }
}
