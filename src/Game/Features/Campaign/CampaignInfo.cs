namespace GameClient;

/// <summary>How far the player has come with a level of the campaign.</summary>
public partial class CampaignInfo(CampaignData data) : SweepableInfo(data)
{
    float progress;

    public new CampaignData Data => (CampaignData)base.Data;

    /// <summary>How often it has been fought to an end.</summary>
    public int ClearTime { get; private set; }

    /// <summary>The fastest win of all players; null until it has been asked for, and while there is none.</summary>
    public CampaignRecordInfo? CampaignRecordInfo { get; private set; }

    /// <summary>From 0 to 1. Only levels without a chapter keep what is set.</summary>
    public float Progress
    {
        get => Data.CampaignType switch { null => progress, CampaignType.Guild => GuildProgress, _ => (float)ClearRank / AllStars };
        set => progress = Math.Clamp(value, 0, 1);
    }

    public bool Unlocked => Data.Chapter is not { } chapter || (chapter.Campaigns.GetValueOrDefault(Data.Index - 1) is { } before
        ? IsGuild ? before.Progress >= 1 : before.ClearRank > 0
        : IsGuild || chapter.Unlocked);

    /// <summary>Whether it is the one that comes next.</summary>
    public bool IsNewLevel => Unlocked && (IsGuild || ClearRank == 0) && Progress < 1;

    /// <summary>Its neighbours, across the borders of chapters.</summary>
    public CampaignInfo? PrevCampaign =>
        Data.Chapter?.Campaigns.GetValueOrDefault(Data.Index - 1) ?? Data.Chapter?.PrevChapter?.LastCampaign;
    public CampaignInfo? NextCampaign =>
        Data.Chapter?.Campaigns.GetValueOrDefault(Data.Index + 1) ?? Data.Chapter?.NextChapter?.FirstCampaign;

    /// <summary>Whether the main task hasn't led the player this far yet.</summary>
    public bool IsOverMainTask
    {
        get
        {
            if (IsElite) return false;
            var task = Client.MainTask.CurTaskInfo;
            if (task is { IsCamPaignTask: true, mTaskData: { TaskType: "1" } goal }) return int.Parse(goal.GoalParam) < Data.MapID;
            return task.NextCampaignId != -1 && Data.MapID >= task.NextCampaignId;
        }
    }

    /// <summary>Whether it would be the next to play, but a task comes first.</summary>
    public bool WaitsForStory =>
        this is { Data.CampaignType: CampaignType.Normal, IsOverMainTask: true, NextCampaign.Unlocked: false };

    /// <summary>Whether its stars are among the player's total.</summary>
    public bool CountsStars => Data.IsRepeat && !IsGuild;

    public bool IsGuild => Data.CampaignType == CampaignType.Guild;
    public bool IsElite => Data.CampaignType == CampaignType.Elite;

    public void Init(JObject json)
    {
        ClearRank = json["ClearRank"].AsInt();
        ClearTime = json["PlayTime"].OptInt(0);
    }
    public void InitRecord(JObject json) => CampaignRecordInfo = new(json["Nickname"].AsString(), json["Time"].AsInt());

    public void Reset()
    {
        ClearRank = 0;
        ClearTime = 0;
        CampaignRecordInfo = null;
    }

    /// <summary>More stars raise the player's total; fewer leave it.</summary>
    public void SetClearRank(int stars)
    {
        if (CountsStars) Client.Campaign.TotalRank += Math.Max(0, stars - ClearRank);
        ClearRank = stars;
    }
}
