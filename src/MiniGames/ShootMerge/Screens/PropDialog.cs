/*
 * Presents one prop and the way it can be had at the moment, and hands it to the board once a
 * video has been watched. Show puts the type on the page, and all that OnUIShow fills in follows
 * from it.
 */
namespace ShootMerge;

/// <summary>Shows what the hammer or the spanner does and what it costs, before a video is watched for it.</summary>
public sealed class PropDialog : BoardDialog
{
    public Label title = null!, what = null!, cost = null!;
    public Node hammer = null!, spanner = null!;

    ItemType type;

    public static void Show(ItemType type) =>
        Host.Menu.Overlay<PropDialog>(["UI/AlphaBGBlock", "UI/PropDialog"], page => page.type = type);

    public override void OnUIShow()
    {
        var prop = ModMenu.Item.FindItem(type);
        title.Text = prop.Name;
        what.Text = prop.Des;
        cost.Text = CostText();
        hammer.Active = type == ItemType.Hammer;
        spanner.Active = type == ItemType.Spanner;
    }

    public void OnClickWatch() => Host.Ads.ShowVideo(isWatched =>
    {
        // A video that doesn't count leaves the page open for another try.
        if (!isWatched) return;
        Close();
        Board.TakeProp(type);
    });

    string CostText()
    {
        // Stock is tested first because CheckUseProp is also true for a prop in stock, which would
        // then be shown with a price.
        int bought = Board.Map.BuyCount(type);
        return ModMenu.Bag.PropCount(type) > 0 ? "PROP_FROM_STOCK".ToLocalized()
            : ModMenu.Bag.CheckUseProp(type, bought) ? "PROP_FOR_GEMS".ToLocalized(ModMenu.Bag.PropPrice(type, bought))
            : "PROP_FOR_VIDEO".ToLocalized();
    }
}
