namespace GameUI;

/// <summary>How a talent is shown, be it a hero's or an artifact's.</summary>
public sealed record TalentLook(SpriteData Icon, SpriteData? Frame, string Name, string Level, string Effect)
{
    public static TalentLook Of(TalentInfo talent) => new(talent.Data.Icon, talent.LevelData?.Frame, talent.FullName,
        talent.Unlocked ? $"Lv.{talent.Level}" : UIData.ColorText("未解锁", UIData.DarkRedForText), talent.GetDetail(""));

    public static TalentLook Of(ArtifactSkillData talent) =>
        new(talent.Skill.Data.Icon, talent.Rating.NormalFrame, talent.FullName, "", talent.Skill.GetDescription());
}

/// <summary>A talent's picture in its frame, and its name.</summary>
public sealed class TalentIcon : Component
{
    public Picture imgIcon = null!, imgFrame = null!;
    public Label txtName = null!;

    public void Show(TalentLook talent)
    {
        imgIcon.Show(talent.Icon);
        imgFrame.Show(talent.Frame);
        txtName.Text = talent.Name;
    }
}
