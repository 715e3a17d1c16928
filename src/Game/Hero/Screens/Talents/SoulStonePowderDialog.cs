/*
 * Lets the player choose amounts of soul stones and turns them into the common talent material.
 * SetData builds one ItemAmount for each stack, and the list items change the Amount of these same
 * objects. After each change an item calls UpdateData, which sums the list again, so the dialog
 * keeps no separate total. GetSoulStonePowder sends the chosen stacks and rebuilds the list on
 * success.
 */
namespace GameUI;

/// <summary>Turns soul stones into the material that talents take.</summary>
public sealed class SoulStonePowderDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SoulStonePowder, [BackGround, "UI/Dialog/Character/SoulStonePowderDialog"]);

    /// <summary>Every kind of stone that the player has, with how many of it are chosen.</summary>
    List<ItemAmount> useSoulStoneList = [];

    public LoopListContent scrollContent = null!;
    public ProgressBar sliCurrent = null!;
    public Label txtProgress = null!;
    public RunningNumber gain = null!;
    public Node goNoSoul = null!;

    static BagItemInfo Material => Client.Me.CommonSoulStuff;

    public static void Show() => UI.Dialog.ShowUI<SoulStonePowderDialog>(ThisInfo);

    /// <summary>The material that one stone brings.</summary>
    public static int RateOf(ItemData stone) => stone.GetRatioByRank((stone as SoulStone)?.Hero?.InitRank ?? 0);

    public override void SetData()
    {
        var held = Client.Bag.GetItems(ItemType.CommonStone).Concat(Client.Bag.GetItems(ItemType.SoulStone));
        // ChosenOf still reads the old list while the new one is built, so choices survive a
        // refill. They are cut to what is left: 5 chosen of a stack that now holds 3 become 3.
        useSoulStoneList = [.. held.Select(stack => new ItemAmount(stack.Data, Math.Min(ChosenOf(stack.Data), stack.Amount)))];
        scrollContent.Refill(useSoulStoneList, popsUp: true);
        goNoSoul.Active = useSoulStoneList.Count == 0;
        // Starts the number at zero, from where UpdateData lets it run.
        gain.Show(0);
        UpdateData();

        int ChosenOf(ItemData stone) => useSoulStoneList.Find(chosen => chosen.Data == stone)?.Amount ?? 0;
    }

    /// <summary>
    /// Three stones at a rate of 10 and two at 20 make 70.
    /// </summary>
    public int CanGetPowderAmount() => useSoulStoneList.Sum(static chosen => chosen.Amount * RateOf(chosen.Data));

    /// <summary>Whether the player could carry so much more; tells them if not.</summary>
    public bool CanAddThisPowder(int powderAmount)
    {
        // Reaching the limit exactly still fits: with a limit of 100 and 80 chosen, 20 more pass
        // and 21 don't.
        bool fits = CanGetPowderAmount() + powderAmount <= Material.Data.MaxBuyAmount;
        if (!fits) TextTip.Show("可容纳魂晶数已满！");
        return fits;
    }

    public void UpdateData()
    {
        // Counts what the player has plus what the choice would bring: 120 and 30 of 999 show
        // "150/999".
        int total = Material.Amount + CanGetPowderAmount();
        txtProgress.Text = $"{total}/{Material.Data.MaxAmount}";
        sliCurrent.Value = (float)total / Material.Data.MaxAmount;
        gain.Show(CanGetPowderAmount(), run: true);
    }

    public void GetSoulStonePowder()
    {
        var chosen = useSoulStoneList.FindAll(static stones => stones.Amount > 0);
        if (chosen.Count == 0) TextTip.Show("请添加精魄");
        else CharacterBoard.ShowHeroInfo.GetSophia(chosen, isDone =>
        {
            if (!isDone) return;
            TextTip.Show("化魂成功");
            // Without this, SetData would carry the spent choices over to the stones that remain.
            // The answer may arrive after the dialog is gone, hence the test before the refill.
            useSoulStoneList.Clear();
            if (!IsDestroyed) SetData();
        });
    }
}

/// <summary>A kind of soul stone to turn into material.</summary>
public sealed class SoulStonePowderListItem : AmountChoiceItem
{
    ItemAmount item = null!;

    SoulStonePowderDialog Dialog => Node.GetAbove<SoulStonePowderDialog>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        // This is the dialog's own object and not a copy, which is how a changed Amount reaches
        // its sum.
        item = (ItemAmount)data;
        RefreshData();
    }

    public override void RefreshData() => Show(item.Data, item.Amount, item.Data.NowAmount, SoulStonePowderDialog.RateOf(item.Data));

    protected override bool Add()
    {
        // The stack is checked first, so the tip about the limit appears only if there is another
        // stone to add. False tells the base class that nothing was added.
        if (item.Amount >= item.Data.NowAmount || !Dialog.CanAddThisPowder(SoulStonePowderDialog.RateOf(item.Data))) return false;
        item.Amount++;
        Dialog.UpdateData();
        return true;
    }

    protected override void Remove()
    {
        item.Amount--;
        Dialog.UpdateData();
    }
}
