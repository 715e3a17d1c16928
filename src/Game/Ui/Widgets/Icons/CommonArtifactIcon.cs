/*
 * Fills whichever widgets the layout has with one artifact's data and keeps that artifact, so that
 * a button can later open its details page. Materials (IsMat) go without rating, level and skill.
 */
namespace GameUI;

/// <summary>An artifact's picture.</summary>
public sealed class CommonArtifactIcon : Component
{
    public Picture sprIcon { get; set; } = null!;
    public Picture? sprFrame { get; set; }
    public Picture? sprRating { get; set; }
    public Picture? sprSkillIcon { get; set; }

    /// <summary>Its parent goes with it.</summary>
    public Label? labLevel { get; set; }

    public Label? labName { get; set; }
    public Label? labPower { get; set; }
    [NotASetting] public ArtifactInfo? info { get; private set; }

    /// <summary>
    /// Null returns before anything is touched, so the former artifact stays both on display and in
    /// info.
    /// </summary>
    public void SetData(ArtifactInfo? info)
    {
        if (info is null) return;
        this.info = info;
        var data = info.Data;
        sprIcon.Show(data.Icon);
        sprFrame.Show(data.Rating.Frame);
        sprRating.Show(data.Rating.Icon);
        sprRating.SetShown(!data.IsMat);
        if (labLevel != null) labLevel.Node.Parent!.Active = !data.IsMat;
        labLevel.Write($"Lv.{info.Level}");
        labName.Write(data.Name);
        labPower.Write($"战斗力：{info.GetBattlePoint():#,0}");
        // The condition also keeps MainSkill from being read for a material.
        sprSkillIcon.Show(data.IsMat ? null : info.MainSkill.Data.Icon);
    }

    /// <summary>Opens its page; for buttons.</summary>
    public void ShowArtifactDetailsDialog()
    {
        if (info is not null) ArtifactDetailsDialog.Show(info);
    }
}
