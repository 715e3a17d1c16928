/*
 * Draws the parts of the event's board: the hero or picture, the score bar with its chests, and
 * the rows of the two ranking lists. LimitHeroReward places a LimitHeroRewardItem for each chest
 * along the bar, and a press on one previews, claims or reports it according to its state. The row
 * classes receive their data as boxed tuples from LimitHeroInfo.
 */
using OrvPlugin.UI;

namespace GameUI;

/// <summary>The event's hero on a stage, or the picture that the server has sent instead.</summary>
public sealed class LimitHeroPicture : Component
{
    public CharacterRotate figure = null!;
    public Picture rawImage = null!;
    public Label labName = null!, labLine = null!;
    public RankStars stars = null!;

    public void SetData(LimitHeroInfo info)
    {
        rawImage.ShowWhenLoaded(info.Pic);
        labName.Text = info.Hero?.Name ?? "";
        labLine.Text = info.Hero?.Description ?? "";
        stars.StarLayout(info.Hero?.InitRank ?? 0);
        // The texts and stars are already blanked by now; the stage needs a hero, so an event with
        // only a picture stops here.
        if (info.Hero is null) return;
        figure.ShowSingleHero(info.Hero);
        figure.Perform("show");
    }
}

/// <summary>The bar of the player's score, with a chest wherever one is earned.</summary>
public sealed class LimitHeroReward : Component
{
    /// <summary>
    /// Built chests are kept and used again, so repeated updates add nodes only when an event has
    /// more chests than before.
    /// </summary>
    readonly List<LimitHeroRewardItem> goList = [];

    public ProgressBar sliProgress = null!;
    public Template RewardItem = null!;

    public void UpdateInfo(LimitHeroInfo info)
    {
        // The appended 1 keeps Max from failing on an empty list and the divisor above zero. With
        // chests at 100, 250 and 500 and a score of 200, the bar stands at 0.4 and the chests at
        // 0.2, 0.5 and 1. The float type avoids integer division.
        float maxScore = info.Items.Select(static chest => chest.Score).Append(1).Max();
        sliProgress.Value = info.MyScore / maxScore;
        while (goList.Count < info.Items.Count) goList.Add(RewardItem.Build(Node).Get<LimitHeroRewardItem>()!);
        goList.ShowEach(info.Items, (item, chest) => item.InitData(chest, chest.Score / maxScore));
    }
}

/// <summary>A chest on that bar; it rattles while it can be opened.</summary>
public sealed class LimitHeroRewardItem : Component
{
    PackageRewardItem info = null!;

    public Picture imgChest = null!;
    public Label txtScore = null!;
    public Node goOpenEffect = null!;
    public Motion aniOpen = null!;

    /// <summary>Its place runs from 0 to 1 along the bar.</summary>
    public void InitData(PackageRewardItem chest, float place)
    {
        info = chest;
        Node.Name = $"Chest{chest.ID}";
        txtScore.Text = $"{chest.Score}";
        // Both anchors share one point, so the chest keeps its fraction of the bar at any width;
        // the zero offset below puts it exactly there.
        Node.Rect!.AnchorMin = Node.Rect.AnchorMax = new(place, 0.5f);
        Node.Rect.AnchoredPosition = default;
        imgChest.Show(AtlasManager.UIAtlasName, chest.State == RewardState.Rewarded ? chest.SpriteOpen : chest.SpriteNormal);
        goOpenEffect.Active = aniOpen.Enabled = chest.CanGetReward;
        // A stopped motion could leave the chest tilted, so it is set upright again.
        if (!chest.CanGetReward) imgChest.Node.Angles = default;
    }

    /// <summary>
    /// Doing shows the contents in advance and Rewarded only a tip, so Completed is what remains
    /// for GetReward.
    /// </summary>
    public void Open()
    {
        if (info.State == RewardState.Doing) GetItemPreviewDialog.Show("奖励", info.RewardItems);
        else if (info.State == RewardState.Rewarded) TextTip.Show("已领取该奖励");
        else info.GetReward(static (isDone, rewards) =>
        {
            if (isDone) GetItemDialog.Show("奖励物品", rewards!);
        });
    }
}

/// <summary>What some places of the ranking win.</summary>
public sealed class LimitHeroRankRewardItem : BaseLoopListItem
{
    public Label txtRank = null!, txtReward = null!;
    public Picture imgBG = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        (txtRank.Text, txtReward.Text) = ((string, string))data;
        // Every second row has a background, beginning with index 1.
        imgBG.Enabled = index % 2 == 1;
    }
}

/// <summary>A player in the ranking; the first three have a medal.</summary>
public sealed class LimitHeroScoreRankItem : BaseLoopListItem
{
    public Label txtRank = null!, txtName = null!, txtScore = null!;
    public Picture imgRankIcon = null!, imgBG = null!;
    public Color[] medals = [];

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        var (rank, name, score) = ((int, string, int))data;
        txtRank.Text = $"{rank}";
        // Nicknames are written by players, so they are escaped before the label gets them.
        txtName.Text = Label.Escape(name);
        txtScore.Text = $"{score}";
        // Ranks count from 1 and medals from 0: with three colours, rank 3 takes medals[2] and
        // rank 4 has no icon. The colour is read only after this check, which keeps the index
        // within the array's end.
        imgRankIcon.Enabled = rank <= medals.Length;
        imgBG.Enabled = index % 2 == 1;
        if (imgRankIcon.Enabled) imgRankIcon.Color = medals[rank - 1];
    }
}
