/*
 * Shows one material in the list for intensifying and passes each taking or giving back to the
 * panel above. The row works on an IIntensifierMat, which is either a stack of goods with amounts
 * or a single spare piece. Add and Remove let the material change its own count and hand the
 * result to Panel.Accepts. EnchantCallBackMsg turns an EquipIntensifyState into the words for the
 * player.
 */
namespace GameUI;

/// <summary>
/// A material to intensify with: an item, or another piece. A click takes one and holding describes it; only its plus and minus repeat.
/// </summary>
public sealed class EnchantListItem : AmountChoiceItem
{
    IIntensifierMat info = null!;

    public HeldTip tip = null!;

    EquipUpgradeInfo Panel => Node.GetAbove<EquipUpgradeInfo>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        info = (IIntensifierMat)data;
        Node.Name = $"{info.KindID}";
        RefreshData();
    }

    public override void RefreshData()
    {
        if (info is IntensifierMat goods) Show(goods.Data, goods.UsedAmount, goods.TotalAmount, goods.Data.ItemParam);
        else if (info is IntensifierEquipMat spare)
        {
            itemIcon.sprIcon.Show(spare.info.Data.Icon);
            itemIcon.sprFrame.ShowFrame(spare.info.Rating);
            // A spare piece counts as one: TotalAmount 1 shows 0 of 1 used, and once it is taken
            // TotalAmount 0 shows 1 of 1.
            ShowAmounts(1 - spare.TotalAmount, 1, spare.AddExp());
        }
        addButton.SetShown(info is IntensifierMat);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Reads info when the row is held, not when it is created, so a row given other data
        // describes the new material.
        tip.Show = () => info is IntensifierEquipMat spare
            ? EquipInfoTipDialog.Show(spare.info, Node)
            : ItemInfoTipDialog.Show(((IntensifierMat)info).Data, Node);
    }

    protected override bool Add()
    {
        // Only a rare piece that is still untaken asks first; everything else is added at once.
        if (info is not IntensifierEquipMat { TotalAmount: > 0, info.IsRare: true } rare) return Panel.Accepts(info.Add());
        NoticeTip.Show(NoticeTipData.Loss("该材料为稀有材料,是否继续。", () =>
        {
            Panel.Accepts(rare.Add());
            RefreshData();
        }));
        // Nothing is added yet; if the player agrees, the callback above adds the piece and
        // redraws the row itself.
        return false;
    }

    protected override void Remove() => Panel.Accepts(info.Remove());
}

/// <summary>What players read when a piece can't be intensified.</summary>
public static class EnchantCallBackMsg
{
    public static void CheckEnchatState(EquipIntensifyState state)
    {
        if (state == EquipIntensifyState.NoGold) GameUIInterface.ShowNoGoldTip();
        else if (state != EquipIntensifyState.OK) TextTip.Show(state switch
        {
            EquipIntensifyState.CanNotIntensify => "只能强化绿色及以上的装备",
            EquipIntensifyState.AlreadyMaxLevel => "已强化至满级，无法继续强化",
            EquipIntensifyState.AlreadyNextLevel => "当前灌注经验已满",
            EquipIntensifyState.MatUsedOut => "此材料已用完",
            EquipIntensifyState.MatNotUsed => "未添加材料",
            _ => "强化经验已满",
        });
    }
}
