using OrvPlugin.Focus;

namespace GameUI;

/// <summary>A recipe; it has a dot while the player has all that it takes.</summary>
public sealed class EquipDataItem : Component
{
    public EquipmentIcon Icon = null!;
    public Label Name = null!, labLevel = null!;
    public Node IsSelect = null!;
    public CommonRedPoint RedPoint = null!;

    [NotASetting] public EquipData data { get; private set; } = null!;

    public void UpdateInfo(EquipData equip)
    {
        data = equip;
        Icon.SetInfo(equip.Preview());
        Name.Text = equip.Name;
        labLevel.Text = $"Lv.{equip.HeroLevel}";
        RedPoint.SetData(equip.NotifyMark);
    }

    /// <summary>With keys, a press goes on to the piece on the anvil, below which it is made.</summary>
    public void Select()
    {
        var board = Node.GetAbove<SynthesisBoard>()!;
        board.Select(data);
        FocusManager.Ins.GoOnTo(board.Info.EquipIcon.Node);
    }
}
