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

    public void Select() => Node.GetAbove<SynthesisBoard>()!.Select(data);
}
