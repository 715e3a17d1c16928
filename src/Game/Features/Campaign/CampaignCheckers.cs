namespace GameClient;

// Conditions that are read from the player's stars.

/// <summary>The stars of one level; a goal of 1 asks for any win.</summary>
public sealed class WinCampaignChecker : TaskChecker
{
    CampaignInfo? campaign;

    public override EventEnum[] EventEnums => [EventEnum.Game_Campaign_Win];
    public override int TaskProgress => campaign?.ClearRank ?? 0;
    public override string ProgressStr => TaskGoal != 1 ? base.ProgressStr : TaskProgress < 1 ? "未完成" : "已完成";
    public override void SetTaskParam(string paramStr) => campaign = Client.Campaign[int.Parse(paramStr)];
}

/// <summary>The stars of one chapter. Its rewards stand on the chapter's map.</summary>
public sealed class ChapterStarGetChecker : TaskChecker, INotShowInTaskList
{
    public int chapterID { get; private set; }

    public override EventEnum[] EventEnums => [EventEnum.Game_Campaign_Win];
    public override int TaskProgress => Client.Campaign.GetStarGetByChapterID(chapterID);
    public override string ProgressStr => $"{TaskProgress}/{TaskGoal}";
    public override void SetTaskParam(string paramStr) => chapterID = int.Parse(paramStr);
}

/// <summary>All stars together.</summary>
public sealed class TotalCampaignRankChecker : TaskChecker
{
    public override EventEnum[] EventEnums => [EventEnum.Game_Campaign_Win];
    public override int TaskProgress => Client.Campaign.TotalRank;
}
