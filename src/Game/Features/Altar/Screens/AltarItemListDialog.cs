using System.Globalization;

namespace GameUI;

/// <summary>All that a summoning can bring, with the odds of one draw.</summary>
public sealed class AltarItemListDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_AltarItemListDialog, [BackGround, "UI/Dialog/Altar/AltarItemListDialog"]);

    public Label labTitle = null!, labSure = null!;
    public LoopListContent content = null!;

    public static void Show(AltarInfo info) => Show(info.Data.Name, info.GetDisplayItemList(),
        $"以上是每一抽的概率。另有保底：首次免费开光、每第十次单次开光和每回十连，{info.Data.Call_10_Tip}。");

    /// <summary>The groups are heroes, equipment and the rest; the remark tells what is sure beyond the odds.</summary>
    public static void Show(string name, List<AltarProbabilityData>[] groups, string remark) =>
        UI.Dialog.ShowUI<AltarItemListDialog>(ThisInfo, dialog =>
        {
            dialog.labTitle.Text = $"{name}可获得物品";
            dialog.labSure.Text = remark;
            dialog.Fill(groups);
        });

    void Fill(List<AltarProbabilityData>[] groups)
    {
        var cells = new List<AltarProbabilityData?>();
        for (int group = 0; group < groups.Length; group++)
        {
            content.splitLines[group].isShow = groups[group].Count > 0;
            content.PlaceSplitLine(group, cells.Count / content.rowCount);
            cells.AddRange(groups[group]);
            while (cells.Count % content.rowCount != 0) cells.Add(null); // each group begins a line
        }
        content.setData(cells);
    }
}

/// <summary>Something that a summoning can bring; it is described while it is held down.</summary>
public sealed class AltarIconItem : BaseLoopListItem
{
    const float LeastShown = 0.001f; // percent

    public CommonItemIcon itemIcon = null!;
    public RankStars stars = null!;
    public Label labRate = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        itemIcon.SetShown(data is not null);
        if (data is not AltarProbabilityData odds) return;
        SetData(odds.ItemData);
        labRate.Text = string.Format(CultureInfo.InvariantCulture, "{0:F3}%", Math.Max(odds.Probability * 100, LeastShown));
    }

    public void SetData(ItemData item)
    {
        itemIcon.SetItemIconData(item);
        stars.StarLayout((item as RewardHero)?.Hero?.InitRank ?? 0);
        itemIcon.Node.GetOrAdd<HeldTip>().Show = () => Describe(item, Node);
    }

    /// <summary>Opens the tip of something beside its picture; returns what to close again.</summary>
    public static DialogUI? Describe(ItemData item, Node picture) => item is RewardEquip { Equip: { } equip }
        ? EquipInfoTipDialog.Show(equip, item.Rating, picture)
        : ItemInfoTipDialog.Show(item, picture);
}
