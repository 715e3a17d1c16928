namespace GameUI;

/// <summary>Describes a hero or an enemy while it is held down.</summary>
public sealed class HeroInfoTipDialog : HeldTipDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeroInfoTip, ["UI/Dialog/Misc/HeroInfoTipDialog"]);

    public Picture sprIcon { get; set; } = null!;
    public Picture sprFrame { get; set; } = null!;

    /// <summary>What lies behind the hero, as it belongs to the frame.</summary>
    public Picture sprGround { get; set; } = null!;

    public Picture sprCareer { get; set; } = null!;
    public Label labName { get; set; } = null!;
    public Label labLevel { get; set; } = null!;
    public Label labDescribe { get; set; } = null!;

    /// <summary>How dangerous an enemy is; empty for those whom players can have.</summary>
    public Label txtTag { get; set; } = null!;

    /// <summary>Opens it beside something; returns what to close again.</summary>
    public static HeroInfoTipDialog? Show(EnemyDef def, Node anchor)
    {
        UI.Dialog.ShowUI<HeroInfoTipDialog>(ThisInfo, dialog => dialog.SetData(def, anchor));
        return UI.Dialog.GetBaseUI<HeroInfoTipDialog>(ThisInfo.Type);
    }

    public void SetData(EnemyDef def, Node anchor)
    {
        var data = def.HeroInfo.Data;
        var icon = def.HeroInfo.GetIcon();
        sprIcon.Show(icon.Content);
        sprFrame.Show(icon.Frame);
        sprGround.ShowGroundOf(icon.Frame);
        sprCareer.Show(data.Career?.Icon);
        sprCareer.SetShown(data.Career is not null);
        labName.Write(Label.Escape(data.Name) + icon.RatingSuffix); // players name their pets
        labLevel.Write($"Lv.{icon.Level}");
        labDescribe.Write(data.Description);
        txtTag.Write(data.IsHero || def.HeroInfo is PetInfo ? "" : def.BossTag);
        StandBeside(anchor);
    }
}
