/*
 * Lets the player try out soul stones on a forged piece before any are spent. Show keeps the piece
 * in Memory and then opens the dialog; SetData starts an empty Choice and fills the list. The list
 * items change that one shared Choice and have UpdateLevel work out bar, attributes and price
 * anew. Intensify sends the choice, and a good answer leads back to SetData.
 */
namespace GameUI;

/// <summary>Raises an exclusive piece with soul stones. Bar, attributes and price show what the chosen ones would bring.</summary>
public sealed class ExclusiveEquipUpgradeDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ExclusiveEquipUpgrade,
        [BackGroundNoClick, "UI/Dialog/Exclusive/ExclusiveEquipUpgradeDialog"]);

    public Picture icon = null!;
    public Label name = null!, level = null!, maxLevel = null!, addLevel = null!;
    public LevelBar silder = null!;
    public ExclusiveAttributes content = null!;
    public LoopListContent ScrollContent = null!;
    public CostRow gold = null!, shengbei = null!;
    public Node goNoStone = null!, sparks = null!;
    public Button inject = null!;

    [NotASetting] public ExclusiveIntensifier Choice { get; private set; } = null!;

    static Memory Kept => UI.Dialog.Remember<Memory>();
    static ExclusiveEquipInfo Piece => Kept.exclusiveEquipInfo;
    static ItemData Grail => Client.Item.FindItemByType(ItemType.Grail)!;

    public static void Show(ExclusiveEquipInfo exclusiveEquipInfo)
    {
        Kept.exclusiveEquipInfo = exclusiveEquipInfo;
        UI.Dialog.ShowUI<ExclusiveEquipUpgradeDialog>(ThisInfo);
    }

    public override void SetData()
    {
        // Comes before Refill, because the list items read their amounts from Choice. A new one
        // also forgets the stones just spent.
        Choice = new(Piece);
        var stones = Choice.Stones;
        icon.Image = Piece.Data.Weapon;
        name.Text = Piece.Data.Name;
        level.Text = $"等级：{Piece.Level.Level}";
        maxLevel.Text = $"(强化等级上限:{Piece.Level.MaxLevel})";
        ScrollContent.Refill(stones);
        goNoStone.Active = stones.Count == 0;
        UpdateLevel(run: false);
    }

    public void UpdateLevel(bool run)
    {
        int gain = Choice.Level - Piece.Level.Level;
        var (gained, needed) = Choice.Way;
        addLevel.Text = gain > 0 ? $"+{gain}" : "";
        content.Show(Piece.Data, Piece.Level.Level, gain);
        gold.SetData(Client.Item.Gold, Choice.CostIn(ItemType.Gold));
        shengbei.SetShown(Choice.CostIn(ItemType.Grail) > 0);
        shengbei.SetData(Grail, Choice.CostIn(ItemType.Grail));
        inject.SetGrey(Choice.IsEmpty);
        // Experience isn't capped at the limit, so there the bar is simply full. Below it, with
        // levels complete at 300 and 500 and 350 gathered, it shows 50/200; the cast keeps the
        // quarter that integer division would drop.
        if (Choice.isMax) silder.Show(Choice.Level, 1, "当前经验已满", run);
        else silder.Show(Choice.Level, (float)gained / needed, $"{gained}/{needed}", run);
    }

    public void Intensify()
    {
        // Change already holds each amount to what the bag has, so besides an empty choice only
        // the prices are checked.
        if (Choice.IsEmpty) TextTip.Show("请先添加物品");
        else if (Client.Me.Gold.Amount < Choice.CostIn(ItemType.Gold)) TextTip.Show("金币不足");
        else if (Grail.NowAmount < Choice.CostIn(ItemType.Grail)) TextTip.Show("圣杯不足");
        else Choice.Intensify(Answer);
    }

    void Answer(bool isDone)
    {
        // The answer may come after the dialog was closed, and then there is nothing left to show
        // it on.
        if (!isDone || IsDestroyed) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Exp_Up);
        sparks.Active = true;
        SetData();
    }

    sealed class Memory
    {
        public ExclusiveEquipInfo exclusiveEquipInfo = null!;
    }
}

/// <summary>A kind of soul stone to raise it with.</summary>
public sealed class ExclusiveListItem : AmountChoiceItem
{
    ItemData stone = null!;

    ExclusiveEquipUpgradeDialog Dialog => Node.GetAbove<ExclusiveEquipUpgradeDialog>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        stone = ((BagItemInfo)data).Data;
        Node.Name = $"{stone.ID}";
        RefreshData();
    }

    public override void RefreshData() => Show(stone, Dialog.Choice.ChosenOf(stone), stone.NowAmount, Dialog.Choice.ExpOf(stone));

    protected override bool Add()
    {
        // Looks at the level before this stone is added: the stone that reaches the limit may
        // overshoot it, and only the next is refused.
        if (!Dialog.Choice.isMax) return Change(1);
        TextTip.Show("当前经验已满");
        return false;
    }

    protected override void Remove() => Change(-1);

    bool Change(int by)
    {
        // With none chosen, -1 is refused and the choice stays as it was; the caller hears false.
        bool isChanged = Dialog.Choice.Change(stone, by);
        Dialog.UpdateLevel(run: true);
        return isChanged;
    }
}
