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

    /// <summary>
    /// Whether one more could be made with all that has to be made before, 0 or 1, and for how much gold; -1 until it is reckoned.
    /// </summary>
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
    public ItemFuseState GetFuseState()
    {
        for (int i = 0; i < SubItems.Count; i++)
            if (SubItems[i].NowAmount < SubItemAmount[i]) return ItemFuseState.NeedSubItem;
        return Affords(FusionGoldCost);
    }

    public void Fuse(Action<bool>? onDone)
    {
        if (GetFuseState() == ItemFuseState.CanBeFused) DoFuse(onDone);
        else onDone?.Invoke(false);
    }

    /// <summary>The same without a look at what is there.</summary>
    public void DoFuse(Action<bool>? onDone) => Client.DataPack.Ask("Bag", "FuseItem", [ID], onDone, reply =>
    {
        for (int i = 0; i < SubItems.Count; i++) SubItems[i].ChangeAmount(-SubItemAmount[i]);
        SetAmount(reply[0].AsInt());
        Client.Me.Gold.SetAmount(reply[1].AsInt());
        Client.EventMgr.Send(new ItemFused(ID));
    });

    /// <summary>Whether one more can be made when its parts may be made as well.</summary>
    public ItemFuseState GetQuickFuseState()
    {
        if (FusedAmount < 0)
        {
            var usedItems = new Dictionary<int, int>();
            bool canFuse = CheckCanFuse(NowAmount + 1, null, usedItems);
            (FusedAmount, QuickFuseGold) = canFuse ? (1, usedItems[Client.Me.Gold.Data.ID]) : (0, 0);
        }
        return FusedAmount < 1 ? ItemFuseState.NeedSubItem : Affords(QuickFuseGold);
    }

    /// <summary>Makes one more, and all parts that are missing.</summary>
    public void QuickFuse(Action<bool>? onDone)
    {
        var steps = new List<ItemData>();
        if (!CheckCanFuse(NowAmount + 1, steps, null) || steps.Count == 0)
        {
            onDone?.Invoke(false);
            return;
        }
        foreach (var item in steps) item.DoFuse(null);
        Client.DataPack.AddCallBack(onDone);
    }

    /// <summary>
    /// Plans how to come to so many more than the plan has claimed already. It notes what to make, parts first, and what is
    /// claimed of each item; the gold that it takes stands there as well.
    /// </summary>
    public bool CheckCanFuse(int amount, List<ItemData>? fuseList, Dictionary<int, int>? usedItems)
    {
        usedItems ??= [];
        int gold = Client.Me.Gold.Data.ID, claimed = usedItems.GetValueOrDefault(ID), held = NowAmount, missing = claimed + amount - held;
        usedItems.TryAdd(gold, 0);
        if (missing < 1)
        {
            usedItems[ID] = claimed + amount;
            return true;
        }
        if (held > 0) usedItems[ID] = held;
        if (SubItems.Count == 0) return false;
        for (int i = 0; i < SubItems.Count; i++)
            if (!SubItems[i].CheckCanFuse(missing * SubItemAmount[i], fuseList, usedItems)) return false;
        fuseList?.AddRange(Enumerable.Repeat(this, missing));
        usedItems[gold] += missing * FusionGoldCost;
        return true;
    }

    /// <summary>Hears that there are more or fewer of its parts.</summary>
    public void OnSubItemChange()
    {
        FusedAmount = QuickFuseGold = -1;
        OnNowAmountChange();
    }

    static ItemFuseState Affords(int gold) => Client.Me.Gold.Amount < gold ? ItemFuseState.NoGold : ItemFuseState.CanBeFused;
}
