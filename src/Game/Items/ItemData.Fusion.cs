using OrvPlugin.Data.SQLite;

namespace GameClient;

// Making it out of other items.
public partial class ItemData
{
    /// <summary>What one is made of, and how many of each.</summary>
    public List<ItemData> SubItems { get; } = [];
    public List<int> SubItemAmount { get; } = [];
    public int FusionGoldCost { get; private set; }

    /// <summary>The items that are made of it.</summary>
    public List<ItemData> ParentList { get; } = [];

    /// <summary>Whether one more could be made with all that has to be made before, 0 or 1, and for how much gold; -1 until it is reckoned.</summary>
    public int FusedAmount { get; private set; } = -1;
    public int QuickFuseGold { get; private set; } = -1;

    public int TotalAmount => NowAmount + FusedAmount;

    /// <summary>Reads a row of the table "ItemFusion".</summary>
    public void InitFusionData(SqlReader row)
    {
        FusionGoldCost = row.GetValue<int>("GoldCost");
        foreach (var part in row.ItemAmounts("SubItem{0}_ID", "SubItem{0}_Amount", 1, 3))
        {
            SubItems.Add(part.Data);
            SubItemAmount.Add(part.Amount);
            part.Data.ParentList.Add(this);
        }
    }

    /// <summary>Whether one can be made of what the player has.</summary>
    public ItemFuseState GetFuseState() => throw new NotImplementedException();
    public void Fuse(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>The same without a look at what is there.</summary>
    public void DoFuse(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Whether one can be made when its parts may be made as well.</summary>
    public ItemFuseState GetQuickFuseState() => throw new NotImplementedException();

    /// <summary>Makes one, and all parts that are missing.</summary>
    public void QuickFuse(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Plans how to come to so many; notes what to make, in order, and what is used up for it.</summary>
    public bool CheckCanFuse(int amount, List<ItemData>? fuseList, Dictionary<int, int>? usedItems) => throw new NotImplementedException();

    /// <summary>Hears that there are more or fewer of its parts.</summary>
    public void OnSubItemChange()
    {
        FusedAmount = QuickFuseGold = -1;
        OnNowAmountChange();
    }
}
