/*
 * Shows the exclusive weapon of the hero whom the character board has open, forged or not. SetData
 * fills the whole screen from two sources: the table row, which is there before forging, and the
 * player's own piece, which is null until then and decides which buttons appear. Renew runs it
 * again in full. The forge, break and upgrade dialogs are opened from here for that same hero.
 */
using System.Globalization;

namespace GameUI;

/// <summary>A hero beside the weapon that is made for nobody else, and the ways to forge and raise it.</summary>
public sealed class ExclusiveEquipMainBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_ExclusiveMain, [MenuBackground, "UI/Dialog/Exclusive/ExclusiveEquipMainBoard"])
        {
            SortIndex = 0,
        };

    /// <summary>
    /// The battle points shown last; null until the first ShowHero, so that opening the screen
    /// neither runs the number nor plays the effect.
    /// </summary>
    int? shownPower;

    public CharacterRotate figure = null!;
    public Picture imgIcon = null!, imgSkillIcon = null!;
    public Label txtName = null!, txtCurLv = null!, txtLvLimit = null!, txtDescription = null!;
    public Label txtSkillName = null!, txtSkillType = null!, txtSkillCD = null!, txtSkillDes = null!;
    public Node objForgeBtn = null!, objBreakBtn = null!, objShine = null!;
    public Button objUpgradeBtn = null!;
    public ExclusiveAttributes BasicInfos = null!;
    public StarRow breaks = null!;
    public RunningNumber power = null!;

    static HeroInfo Hero => CharacterBoard.ShowHeroInfo;
    /// <summary>
    /// Searches the table by hero at each read; the hero must have a row there, as SetData reads
    /// from it at once.
    /// </summary>
    static ExclusiveEquipData EquipData => Client.Exclusive.FindDataByHeroID(Hero.Data.ID)!;
    static ExclusiveEquipInfo? EquipInfo => Hero.ExclusiveEquipInfo;

    /// <summary>Opens it for the hero of the character board.</summary>
    public static void Show() => UI.Dialog.ShowUI<ExclusiveEquipMainBoard>(ThisInfo);

    public override void SetData()
    {
        var data = EquipData;
        var piece = EquipInfo;
        imgIcon.Image = data.Weapon;
        imgIcon.Grey = piece is null;
        txtName.Text = data.Name;
        txtDescription.Text = data.Description;
        txtCurLv.Text = $"LV.{piece?.Level.Level ?? 0}";
        txtLvLimit.Text = $"LV上限{piece?.Level.MaxLevel ?? data.BasicLevelLimit}";
        breaks.Value = piece?.Time ?? 0;
        BasicInfos.Show(data, piece?.Level.Level ?? 0, 0);
        objForgeBtn.Active = piece is null;
        objShine.Active = piece is not null;
        objUpgradeBtn.SetShown(piece is not null);
        objUpgradeBtn.SetGrey(piece is { Level.IsMaxLevel: true });
        objBreakBtn.Active = piece is { CanBreak: true };
        ShowSkill(data.ExclusiveSkillData, piece is not null);
        ShowHero();
    }

    public override void Renew() => SetData();

    public void ShowForgeDialog() => ExclusiveForgeDialog.Show(EquipData.ID);
    /// <summary>
    /// Needs a forged piece, as does the upgrade; SetData keeps both buttons hidden without one.
    /// </summary>
    public void ShowUpperDialog() => ExclusiveUpperDialog.Show(EquipInfo!);
    public void ShowUpgradeDialog() => ExclusiveEquipUpgradeDialog.Show(EquipInfo!);

    void ShowSkill(SkillData skill, bool isForged)
    {
        var learned = Hero.Skills.FirstOrDefault(own => own.Data.ID == skill.ID); // it keeps its level when it becomes the better one
        imgSkillIcon.Show(skill.Icon);
        txtSkillName.Text = skill.Name;
        txtSkillType.Text = skill.Initiative ? "主动" : "被动";
        txtSkillCD.Text = string.Create(CultureInfo.InvariantCulture, $"冷却 {learned?.CDTime ?? skill.CDTime:0.##} 秒");
        // Until the piece is forged, the better form is described at the level that the hero has
        // in the skill, or at 1 if it isn't learned.
        txtSkillDes.Text = isForged && learned is not null ? learned.GetDescription() : skill.GetDescription(learned?.Level ?? 1);
    }

    void ShowHero()
    {
        int now = Hero.CalcBattlePoint();
        figure.ShowSingleHero(Hero.Data);
        power.Show(now, run: shownPower is not null);
        // A null shownPower makes this false. From 1000 to 1200 the effect plays; a renewal at the
        // same number or a lower one stays quiet.
        if (now > shownPower)
        {
            figure.ShowEffect("effects/Rising");
            figure.Perform("skill0");
        }
        shownPower = now;
    }
}
