namespace MergeBlock;

// The skins of the blocks. One type is on sale at a time, number by number, in an order that chance has fixed.
public sealed partial class ModPackage
{
    /// <summary>The numbers that are sold; the one after them, the letter Z, comes with its type.</summary>
    public const int SoldBlocks = 25;

    const int LastBlock = SoldBlocks + 1, DearerUntil = 14, SampleBlock = 9;

    /// <summary>The type on sale, how many of it are bought, and what the next one costs.</summary>
    public ItemType CurBlockThemeType
    {
        get => SavedType("CurBlockThemeType", ItemType.Block_5);
        private set => Host.Save["CurBlockThemeType"] = (int)value;
    }

    public int CurBlockThemeAmount
    {
        get => Math.Clamp(Host.Save["CurBuyBlockAmount"].OptInt(0), 0, SoldBlocks);
        private set => Host.Save["CurBuyBlockAmount"] = value;
    }

    public int BlockPrice { get => Host.Save["BlockPrice"].OptInt(0); private set => Host.Save["BlockPrice"] = value; }

    /// <summary>The type that is worn.</summary>
    public ItemType SelectBlockTheme
    {
        get => SavedType("SelectBlockTheme", ItemType.Theme_Bag);
        set => Host.Save["SelectBlockTheme"] = (int)value;
    }

    static ItemType DefaultBlockType => (ItemType)ClientData.GameData.specialValues["DefaultBlockType"];

    public override void LoadData()
    {
        if (CurBlockThemeType == DefaultBlockType)
        {
            CheckNewBlockTheme();
            SelectBlockTheme = CurBlockThemeType;
        }
        else if (BlockPrice <= 0) RefreshBlockPrice();
    }

    /// <summary>The row of MergeBlockSkin that a number wears: the first skin, as long as the chosen one isn't bought for it.</summary>
    public int BlockShowPackageId(int number) =>
        SkinId(number == LastBlock || HasBlock(SelectBlockTheme, number) ? SelectBlockTheme : DefaultBlockType, number);

    public bool HasBlock(ItemType type, int number) =>
        type != CurBlockThemeType || GetBlockThemeList(type).Take(CurBlockThemeAmount).Contains(number);

    /// <summary>Whether a type can be worn, wholly or in part.</summary>
    public bool IsOpen(ItemType type) => type == ItemType.Theme_Bag ? CheckThemeBags(EThemeBagType.letter) : type <= CurBlockThemeType;

    public BlockInfo SkinOf(ItemType type, int number) => ClientData.Item.Skins[SkinId(type, number)];

    /// <summary>What stands for a whole type.</summary>
    public BlockInfo GetDefineBlockSkin(ItemType type) => SkinOf(type, SampleBlock);

    /// <summary>All numbers in the order in which they are sold. Where none was drawn, or it is damaged, they count upwards.</summary>
    public List<int> GetBlockThemeList(ItemType type)
    {
        var drawn = Host.Save[ListKey(type)].OptArray().Select(static number => number.OptInt(0));
        return [.. drawn.Intersect(Enumerable.Range(1, SoldBlocks)).Union(Enumerable.Range(1, LastBlock))];
    }

    /// <summary>A skin that a key has paid doesn't make the next one dearer.</summary>
    public void BuyBlockPackage(bool isKey)
    {
        CurBlockThemeAmount++;
        if (!isKey) RefreshBlockPrice();
        if (CurBlockThemeAmount == SoldBlocks) CheckNewBlockTheme();
    }

    public void CancelBlockTheme() => SelectBlockTheme = DefaultBlockType;

    public bool IsDefBlockTheme() => SelectBlockTheme == DefaultBlockType;

    public bool CheckHaveAllBlock() => CurBlockThemeType == ItemType.Block_5 && CurBlockThemeAmount == SoldBlocks;

    public bool CheckBlockPackagePoint() => !CheckHaveAllBlock() && ClientData.GameData.TotalCoin >= BlockPrice;

    static int SkinId(ItemType type, int number) => (int)type * 100 + number;

    static string ListKey(ItemType type) => $"BlockThemeList_{(int)type}";

    static ItemType SavedType(string key, ItemType last)
    {
        var type = (ItemType)Host.Save[key].OptInt(0);
        return Enum.IsDefined(type) && type >= ItemType.Block_1 && type <= last ? type : DefaultBlockType;
    }

    static void RandomBlockList(ItemType type)
    {
        JArray order = [.. Enumerable.Range(1, SoldBlocks).Shuffle().Append(LastBlock).Select(static number => (JToken)number)];
        Host.Save[ListKey(type)] = order;
    }

    void CheckNewBlockTheme()
    {
        if (CurBlockThemeType == ItemType.Block_5) return;
        CurBlockThemeType++;
        CurBlockThemeAmount = 0;
        RandomBlockList(CurBlockThemeType);
        RefreshBlockPrice();
    }

    void RefreshBlockPrice()
    {
        var values = ClientData.GameData.specialValues;
        int type = (int)CurBlockThemeType;
        BlockPrice = values[$"SkinPrice_{type}"] + values[$"SkinRise_{type}"] * Math.Min(CurBlockThemeAmount, DearerUntil);
    }
}
