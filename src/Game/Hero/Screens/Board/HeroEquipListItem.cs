using OrvPlugin.Focus;

namespace GameUI;

/// <summary>A piece that the shown hero could wear, and who wears it now; its picture describes it while it is held down.</summary>
public sealed class HeroEquipListItem : ListItem<EquipInfo>
{
    public EquipmentIcon equipInfo = null!;
    public HeldTip tip = null!;
    public HeroFace heroIcon = null!;
    public Label name = null!, level = null!, score = null!;
    public Node select = null!;

    ShowEquipDialog Panel => Node.GetAbove<ShowEquipDialog>()!;

    public override void RefreshData()
    {
        string needed = $"Lv.{Info.Data.HeroLevel}";
        equipInfo.SetInfo(Info);
        name.Text = Info.Data.Name;
        level.Text = CharacterBoard.ShowHeroInfo.CanDressedEquip(Info.Data)
            ? needed
            : UIData.StrColorLightRed + needed + UIData.StrColorEnd;
        score.Text = $"评分 {Info.TotalGearScore}";
        heroIcon.SetShown(Info.IsBind);
        if (Info.Hero is { } wearer) heroIcon.SetData(wearer.Data);
        tip.Show = () => EquipInfoTipDialog.Show(Info, Node);
        select.Active = Panel.mSelectEquipInfo == Info;
    }

    /// <summary>With keys, a press goes on to wearing it, as in the bag to an item's use.</summary>
    public void Choose()
    {
        Panel.Select(Info);
        FocusManager.Ins.GoOnTo(Panel.BtnBuildEquip);
    }
}
