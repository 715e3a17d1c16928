/*
 * Draws one chapter of the world map and opens its levels on a press. SetSectionData has to come
 * first, since it keeps the chapter that IsIndicate, ShowStars and Open read. Open then shows the
 * chapter's board, or names the chapter to be cleared before.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>A chapter on the world map.</summary>
public sealed class SectionItem : Component
{
    ChapterData data = null!;

    public Label txtName = null!, txtNumber = null!, txtStarCount = null!;
    public Picture imgChief = null!;
    public Node hideStar = null!, IndicateArrow = null!, goLock = null!;

    public void SetSectionData(ChapterData chapter)
    {
        data = chapter;
        txtName.Text = chapter.Name;
        txtNumber.Text = $"第{CommonUtil.GetChineseNum(chapter.Index + 1)}章";
        imgChief.Show(chapter.LastCampaign?.Data.GetBossInfo()?.Icon.Content);
        this.SetGrey(!chapter.Unlocked);
        goLock.Active = !chapter.Unlocked;
        ShowStars(Client.Campaign.GetChapterRankTask(chapter.ID).LastOrDefault());
        var focus = Node.GetOrAdd<FocusItem>();
        // Arrow, first focus and news share one answer, so they can't point to different chapters.
        IndicateArrow.Active = focus.FirstFocus = IsIndicate;
        focus.News = IsIndicate ? $"chapter {chapter.ID}" : "";
    }

    public void Open()
    {
        if (data.Unlocked) AdventureLevelBoard.Show(data, true, false);
        else TextTip.Show($"请先通关{data.PrevChapter!.Name}");
    }

    /// <summary>Whether it is the one to play next.</summary>
    bool IsIndicate => UIInfo.IsTasking
        ? data == AdventureWorldBoard.TaskChapter
        : data == Client.Campaign.GetChapterToFight(CampaignType.Normal)
            && data is not { NextChapter: null, LastCampaign.Unlocked: true };

    void ShowStars(TaskInfo? allStars)
    {
        // hideStar is active just when the chapter is unlocked and has a rank task. The count
        // turns green at the full goal: 30/30 is green, 29/30 white.
        hideStar.Active = data.Unlocked && allStars is not null;
        if (allStars is null) return;
        txtStarCount.Text = $"{allStars.Progress}/{allStars.Goal}";
        txtStarCount.Color = allStars.Progress == allStars.Goal ? new(0, 1, 0) : Color.White;
    }
}
