/*
 * Fills an enemy's icon from its definition, and reads the static GameLevelInfoDialog.battleLevel
 * for the life bar, so the level must be chosen before SetData runs.
 */
using System.Numerics;

namespace GameUI;

/// <summary>An enemy of a level, who is described while held down.</summary>
public sealed class EnemyItemIcon : Component
{
    const float BossScale = 1.1f;

    public HeroFace face = null!;
    public Node[] sprStars = [];
    public Node isBoss = null!;
    public Label Tag = null!;
    public ProgressBar sliBossLife = null!;

    public void SetData(EnemyDef enemy)
    {
        face.SetData(enemy.HeroData, enemy.GetIcon().Frame);
        isBoss.Active = enemy.IsBoss;
        Tag.Text = enemy.BossTag;
        face.Node.Scale = new Vector3(enemy.IsBoss ? BossScale : 1);
        // Rank 3 lights the stars at 0, 1 and 2 and turns the others off.
        foreach (var (index, star) in sprStars.Index()) star.Active = index < enemy.Rank;

        var raid = GameLevelInfoDialog.battleLevel as GuildCampaignInfo;
        sliBossLife.SetShown(raid is not null);
        // An enemy without an entry in BossLife shows an empty bar.
        sliBossLife.Value = raid?.BossLife.GetValueOrDefault(enemy.ID) ?? 0;
        Node.GetOrAdd<HeldTip>().Show = () => HeroInfoTipDialog.Show(new(enemy) { HeroInfo = enemy.MakeHeroInfo(1) }, Node);
    }
}
