/*
 * Builds the gallery templates under the dialog layer, for people to look at and for a layout
 * check. The three sheets sign in, build a page and run half a second; two of them fill their page
 * from code, with sample data or with icons. The theory builds the same template as the theme
 * sheet on a bare stage and expects LayoutCheck to find nothing.
 */
namespace Game.Tests.Ui;

/// <summary>All parts of the theme, the widgets and the icons: ./look ThemeGallery WidgetGallery IconGallery.</summary>
public sealed class GalleryTests
{
    [Sheet]
    static void ThemeGallery(Studio studio)
    {
        studio.SignIn();
        Template.Build("ui/gallery/Gallery", UI.Dialog.Node);
        studio.Run(0.5f);
    }

    /// <summary>
    /// The shapes run from 4:3 (1024 x 768) over 16:9 to 20:9 (2400 x 1080).
    /// </summary>
    [Theory, InlineData(1280, 720), InlineData(2400, 1080), InlineData(1024, 768)]
    public void ItsPartsHaveRoomInAnyWindow(int width, int height)
    {
        using var stage = new Stage();
        stage.Resize(width, height);
        var gallery = Template.Build("ui/gallery/Gallery", UI.Dialog.Node)!;
        stage.Run();
        Assert.Empty(LayoutCheck.Run([gallery]));
    }

    [Sheet]
    static void WidgetGallery(Studio studio)
    {
        studio.SignIn();
        var page = Template.Build("ui/gallery/Widgets", UI.Dialog.Node)!;
        // Indices up to 50 are read below, so there must be at least 51 sample items.
        var items = WidgetSamples.AllItems();
        var cards = page.Find("Heroes")!.Children;
        // Integer division spreads the twelve cards over the heroes: 0, 2, 5 and so on up to 11 *
        // 29 / 11 = 29, so at least 30 heroes are needed.
        for (int i = 0; i < 12; i++) cards[i].Get<CommonHeroIconBase>()!.SetData(WidgetSamples.Heroes()[i * 29 / 11]);
        page.Find("Goods")!.Get<LoopListContent>()!.setData(items, false);
        var frames = Client.Player.GetHeadFrameList();
        // Zip ends with the shorter side, so at most four players are filled. They share the one
        // Client.Me, whose avatar and frame have to be changed before each SetData. Frames are
        // taken from index 1 on.
        foreach (var ((player, name), i) in page.Find("Players")!.Children.Zip(["YueYa", "ShenPoLu", "XiaoYinFeng", "KongQuan"])
            .Select(static (pair, i) => (pair, i)))
        {
            Client.Me.Avatar.Content = WidgetSamples.Sprite($"models/hero/{name}");
            Client.Me.FrameID = frames[i + 1].Icon.ID;
            player.Get<CommonPlayerIcon>()!.SetData(Client.Me);
        }
        var costs = page.Find("Costs")!.Children;
        // Gives items 0, 7 and 14, with 0, 7 and 14 as the second argument, so the zero case is on
        // the page too.
        for (int i = 0; i < 3; i++) costs[i].Get<CommonItemIconConsume>()!.SetData(items[i * 7], i * 7);
        costs[3].Get<CommonItemIcon>()!.SetItemIconData(WidgetSamples.Item("models/hero/HongLing", 4, type: ItemType.SoulStone), 36);
        costs[4].Get<CommonItemIcon>()!.SetItemIconData(WidgetSamples.Item("models/hero/TaoYao", 5, type: ItemType.SoulStone), 8);
        costs[5].Get<CommonItemIcon>()!.SetItemIconData(items[40], 5);
        var rewards = page.Find("Rewards")!.Children;
        rewards[0].Get<CommonRewardItem>()!.SetItemData(new()
        {
            Data = WidgetSamples.Item("icons/currency/gold", type: ItemType.Gold), Amount = 12000
        }, false);
        rewards[1].Get<CommonRewardItem>()!.SetItemData(new()
        {
            Data = WidgetSamples.Item("icons/currency/exp", type: ItemType.RewardPlayerExp), Amount = 360
        }, false);
        rewards[2].Get<CommonRewardItem>()!.SetItemData(new() { Data = items[50], Amount = 3 }, false);
        studio.Run(0.5f);
    }

    [Sheet]
    static void IconGallery(Studio studio)
    {
        studio.Resize(1920, 1080);
        studio.SignIn();
        var page = Template.Build("ui/gallery/Icons", UI.Dialog.Node)!.Find("Icons")!;
        foreach (string path in Resources.All<VectorImage>())
            if (path.StartsWith("art/icons/"))
            {
                var icon = new Node(path, page);
                icon.Add<UiRect>();
                // Picture paths leave out the leading folder: "art/icons/x" becomes "icons/x",
                // while the node keeps the full path as its name.
                icon.Add<Picture>(p => p.Path = path["art/".Length..]);
            }
        studio.Run(0.5f);
    }
}
