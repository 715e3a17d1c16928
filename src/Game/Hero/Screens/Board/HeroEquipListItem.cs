namespace GameUI;

/// <summary>A piece that the shown hero could wear, and who wears it now.</summary>
public sealed class HeroEquipListItem : BaseLoopListItem
{
    EquipInfo info = null!;

    public EquipmentIcon equipInfo = null!;
    public HeroFace heroIcon = null!;
    public Label name = null!, level = null!, score = null!;
    public Node select = null!;

    ShowEquipDialog Panel => Node.GetAbove<ShowEquipDialog>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        info = (EquipInfo)data;
        RefreshData();
    }

    public override void RefreshData()
    {
        string needed = $"Lv.{info.Data.HeroLevel}";
        equipInfo.SetInfo(info);
        name.Text = info.Data.Name;
        level.Text = CharacterBoard.ShowHeroInfo.CanDressedEquip(info.Data)
            ? needed
            : UIData.StrColorLightRed + needed + UIData.StrColorEnd;
        score.Text = $"评分 {info.TotalGearScore}";
        heroIcon.SetShown(info.IsBind);
        if (info.Hero is { } wearer) heroIcon.SetData(wearer.Data);
        select.Active = Panel.mSelectEquipInfo == info;
    }

    public void Choose() => Panel.Select(info);
}
