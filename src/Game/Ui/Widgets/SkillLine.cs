using OrvPlugin.UI;

namespace GameUI;

/// <summary>A skill with its frame, its name and what it does.</summary>
public sealed class SkillLine : Component
{
    public Picture imgIcon { get; set; } = null!;
    public Picture imgFrame { get; set; } = null!;
    public Label txtName { get; set; } = null!;
    public Label txtDesc { get; set; } = null!;

    /// <summary>A remark stands behind the name.</summary>
    public void SetData(BuffInfo skill, ISpriteName? frame, string remark = "")
    {
        imgIcon.Show(skill.Data.Icon);
        imgFrame.Show(frame);
        txtName.SetShown(true);
        txtName.Write(remark.Length == 0 ? skill.Data.Name : $"{skill.Data.Name} {UIData.StrColorLightGreen}{remark}{UIData.StrColorEnd}");
        txtDesc.Write(skill.GetDescription());
    }

    /// <summary>Shows a place without a skill, and why.</summary>
    public void SetEmpty(string reason)
    {
        imgIcon.Show(null);
        imgFrame.Show(AtlasManager.UIAtlasName, UIData.RuneStoneFrameName + 0);
        txtName.SetShown(false);
        txtDesc.Write(reason);
    }
}
