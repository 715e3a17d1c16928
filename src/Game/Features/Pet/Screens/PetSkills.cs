/*
 * Shows pets' skills as icons, as rows of icons, and as a line with name and description. PetSkill
 * spreads a pet's or a kind's skills over its cells, and a click on a filled cell opens
 * PetSkillInfoDialog, whose PetSkillItem holds an icon cell again.
 */
namespace GameUI;

/// <summary>A row of skills' icons.</summary>
public sealed class PetSkill : Component
{
    public PetSkillIconItem[] petSkillIconItems = [];

    public void SetData(PetInfo pet) => Fill(pet.Skills.Count, (cell, i) => cell.SetData(pet.Skills[i].Data, pet.GetSkillOrigin(i)));

    /// <summary>The skills that a kind may be born with; its own comes first.</summary>
    public void SetData(PetData kind, bool isLocked) => Fill(kind.Skills.Count, (cell, i) =>
    {
        // Only as many locks appear as the kind has skills; the cells behind them are empty, not
        // locked.
        if (isLocked) cell.Reset(isLocked: true);
        else cell.SetData(kind.Skills[i], i == 0 && kind.ExclusiveSkillID is not null ? "专属" : "");
    });

    /// <summary>
    /// Visits all cells, so none keeps an earlier pet's skill: with 8 cells and 5 skills, the last
    /// 3 are reset. Skills beyond the last cell are not shown.
    /// </summary>
    void Fill(int count, Action<PetSkillIconItem, int> show)
    {
        for (int i = 0; i < petSkillIconItems.Length; i++)
            if (i < count) show(petSkillIconItems[i], i);
            else petSkillIconItems[i].Reset(isLocked: false);
    }
}

/// <summary>A skill in the frame of its grade; a click tells what it does.</summary>
public sealed class PetSkillIconItem : Component
{
    /// <summary>
    /// Null while the cell is empty or locked, and a click then does nothing.
    /// </summary>
    SkillData? skillData;

    public Picture skillIcon = null!, ImgSkillFrame = null!;
    public Label txtOrigin = null!;
    public Node lockIcon = null!;

    public void SetData(SkillData skill, string origin = "") => Show(skill, origin, isLocked: false);
    public void Reset(bool isLocked) => Show(null, "", isLocked);

    public void ShowInfo()
    {
        // The icon inside the info dialog must not open that dialog again.
        if (skillData is not null && Node.GetAbove<PetSkillInfoDialog>() == null) PetSkillInfoDialog.Show(skillData);
    }

    void Show(SkillData? skill, string origin, bool isLocked)
    {
        skillData = skill;
        txtOrigin.Text = origin;
        lockIcon.Active = isLocked;
        skillIcon.Show(skill?.Icon);
        // An ID of -1 stands for no skill when the frame is looked up.
        ImgSkillFrame.Show(Client.Pet.GetPetSkillIconSpriteByData(skill?.ID ?? -1));
    }
}

/// <summary>A skill with its name and what it does.</summary>
public sealed class PetSkillItem : Component
{
    public PetSkillIconItem icon = null!;
    public Label TxtName = null!, TxtDes = null!;

    public void SetData(SkillData skill, string origin = "")
    {
        icon.SetData(skill, origin);
        TxtName.Text = skill.Name;
        TxtDes.Text = skill.GetDescription();
    }
}

/// <summary>Tells what a pet's skill does.</summary>
public sealed class PetSkillInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetSkillInfo, [BackGround, "UI/Dialog/Pet/PetSkillInfoDialog"]);

    public PetSkillItem line = null!;

    public static void Show(SkillData skill) => UI.Dialog.ShowUI<PetSkillInfoDialog>(ThisInfo, dialog => dialog.line.SetData(skill));
}
