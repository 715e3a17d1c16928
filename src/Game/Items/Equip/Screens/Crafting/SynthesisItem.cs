/*
 * Lists the recipes for one kind of equipment under a handle that opens and shuts. The board calls
 * UpdateInfo with the recipes and then Mark with the chosen one; a click goes through Show, which
 * does its own marking and scrolling. Rows are loaded when first needed and kept in items for
 * later lists.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The drawer with the recipes for one place on a hero; a click opens or shuts it.</summary>
public sealed class SynthesisItem : Component
{
    readonly List<EquipDataItem> items = [];
    List<EquipData> equipList = [];

    public Label labName = null!, labCount = null!;
    public Picture sprIcon = null!, sprArrow = null!;
    public Node Handle = null!, Content = null!, Select = null!;
    public CommonRedPoint redPoint = null!;

    SynthesisBoard Board => Node.GetAbove<SynthesisBoard>()!;

    public void UpdateInfo(EquipType type, List<EquipData> recipes, NotifyMark mark, bool isOpen)
    {
        equipList = recipes;
        labName.Text = type.Name;
        labCount.Text = $"{recipes.Count} 种";
        sprIcon.Show(recipes.FirstOrDefault()?.Icon);
        redPoint.SetData(mark);
        SetOpen(isOpen);
    }

    public void Show()
    {
        // In this order: opening may load rows, which Mark must then reach, and scrolling needs
        // the drawer at its new height.
        SetOpen(!Content.Active);
        Mark(Board.Info.data);
        Board.LocalItem(this);
    }

    public void Mark(EquipData? chosen)
    {
        foreach (var item in items)
        {
            item.IsSelect.Active = item.data == chosen;
            item.Node.GetOrAdd<FocusItem>().IsChosen = item.IsSelect.Active;
        }
        // Down from the handle leads to the chosen recipe, or to the first row if none here is
        // chosen.
        var first = items.Find(static item => item.IsSelect.Active) ?? items.FirstOrDefault();
        Handle.GetOrAdd<FocusItem>().Down = first?.Node.Get<FocusItem>(); // and not the one in the middle
    }

    void SetOpen(bool isOpen)
    {
        Content.Active = Select.Active = isOpen;
        sprArrow.Path = isOpen ? "ui/glyph/arrow-up" : "ui/glyph/arrow-down";
        // A shut drawer keeps its old rows; equipList already holds the new recipes, and the next
        // opening fills them in.
        if (!isOpen) return;
        while (items.Count < equipList.Count) items.Add(UI.LoadSceneObject(Content, "UI/Item/Equip/EquipDataItem")!.Get<EquipDataItem>()!);
        items.ShowEach(equipList, static (item, equip) => item.UpdateInfo(equip));
    }
}
