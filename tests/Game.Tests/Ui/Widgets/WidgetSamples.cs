/*
 * Makes up data for widgets and dialogs, so that they can be shown without a real account.
 * WidgetSamples turns the paths of pictures and models into items and heroes, and derives rarity,
 * amount, level and rank from the index in an ordinally sorted list, so the same content gives the
 * same samples. The methods marked with SampleOf open one dialog each with such data. SampleHero
 * carries a ready-made icon, which GetIcon hands out.
 */
namespace Game.Tests.Ui;

/// <summary>Heroes, items and players to be shown by widgets.</summary>
static class WidgetSamples
{
    static readonly string[] rarities = ["white", "green", "blue", "purple", "orange", "red"];

    /// <summary>
    /// Splits at the last slash: "ui/frames/slot-red" becomes the atlas "ui/frames" and the sprite
    /// "slot-red". A path without a slash throws.
    /// </summary>
    public static SpriteData Sprite(string path) =>
        new() { AtlasName = path[..path.LastIndexOf('/')], SpriteName = path[(path.LastIndexOf('/') + 1)..] };

    /// <summary>
    /// The rarity is an index from 0 to 5 and picks the colour in the frame's name; others throw.
    /// Soul stones get a clip frame and are marked as clipped, so both must follow the same type.
    /// </summary>
    public static ItemData Item(string icon, int rarity = 0, string name = "赤焰剑", ItemType type = ItemType.None) => new()
    {
        Name = name,
        ItemType = type,
        Icon = new()
        {
            Content = Sprite(icon),
            Frame = Sprite(type == ItemType.SoulStone ? $"ui/frames/clip-frame-{rarities[rarity]}" : $"ui/frames/slot-{rarities[rarity]}"),
            IsClip = type == ItemType.SoulStone
        },
    };

    /// <summary>Every item and currency that has a picture.</summary>
    public static List<ItemData> AllItems() => [.. Resources.All<VectorImage>()
        .Where(static path => path.StartsWith("art/icons/item/") || path.StartsWith("art/icons/currency/")).Order(StringComparer.Ordinal)
        .Select(static (path, i) => Item(path["art/".Length..], i % 6))];

    /// <summary>
    /// Rarity falls by one every five heroes and rank every four, each starting over after six
    /// steps, while the level falls with each hero. The eighth, with i = 7, has rarity 4, level 53
    /// and rank 5.
    /// </summary>
    public static List<SampleHero> Heroes() =>
        [.. Resources.All<Template>().Where(static path => path.StartsWith("models/hero/", StringComparison.OrdinalIgnoreCase))
            .Order(StringComparer.Ordinal).Select(static (path, i) => new SampleHero(path, 5 - i / 5 % 6, 60 - i, 6 - i / 4 % 6))];

    /// <summary>
    /// The cubes spread the amounts from 0 over 97 and 776 up to 1,032,856, so short and long
    /// numbers stand side by side.
    /// </summary>
    [SampleOf(typeof(GetItemDialog))]
    static void ShowRewards() =>
        GetItemDialog.Show("获得物品",
            [.. AllItems().Take(23).Select(static (item, i) => new RewardItemInfo { Data = item, Amount = i * i * i * 97 })]);

    [SampleOf(typeof(GetItemPreviewDialog))]
    static void PreviewRewards() =>
        GetItemPreviewDialog.Show("提示", [.. AllItems().Take(4).Select(static (item, i) => new ItemAmount { Data = item, Amount = i * 97 })],
            GetItemPreviewDialog.strContentTips[1]);

    [SampleOf(typeof(ItemInfoTipDialog))]
    static void DescribeItem() => ItemInfoTipDialog.Show(new DescribedItem(), UI.Dialog.Node);

    sealed class DescribedItem : ItemData
    {
        /// <summary>
        /// Borrows only the icon of a sample item, with the orange frame; name, price and
        /// description are long on purpose of filling the dialog.
        /// </summary>
        public DescribedItem() => (Name, Icon, InBag, SellingPrice) = ("九转还魂丹（不可交易）", Item("icons/item/pill", 4).Icon, true, 1_280_000);
        public override string GetDescription() => "丹成之日，满山雪化。服下一粒，可令一名英雄立刻恢复全部生命，并在此后三十秒内不惧寒毒。每日至多服用三粒，多服无益。";
    }
}

sealed class SampleHero : HeroInfo
{
    static readonly string[] names = ["赤焰", "青锋", "竹影", "石岳", "月璃", "木桑", "桃夭", "铁衣", "红绫", "朝阳"],
        rarities = ["white", "green", "blue", "purple", "orange", "red"];
    readonly HeroIcon icon;

    public SampleHero(string model, int rarity, int level, int rank)
    {
        // The level also chooses the name, starting over after ten: level 12 gives the third. It
        // must not be negative.
        Data = new() { Name = names[level % names.Length] };
        icon = new()
        {
            Content = WidgetSamples.Sprite(model), Frame = WidgetSamples.Sprite($"ui/frames/card-frame-{rarities[rarity]}"),
            Level = level, Rank = rank
        };
    }

    public override HeroIcon GetIcon() => icon;
}
