using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModCampaign Campaign => Find<ModCampaign>();
}

/// <summary>The road to the west: its chapters and levels, the stars won there, and the team that walks it.</summary>
public sealed partial class ModCampaign : ClientModule
{
    readonly OrderedDictionary<int, ChapterData> chapters = [];
    readonly OrderedDictionary<int, CampaignInfo> levels = [];

    [NotASetting] public TeamInfo Team { get; private set; } = new();

    /// <summary>The stars of all normal and elite levels that can be played again.</summary>
    [NotASetting] public int TotalRank { get; set; }

    [NotASetting]
    public int TodayResetElite
    {
        get => Client.System.DailyValue["Campaign_ResetElite"].OptInt(0);
        set => Client.System.DailyValue["Campaign_ResetElite"] = value;
    }

    /// <summary>The level of this number, or null.</summary>
    public CampaignInfo? this[int mapID] => levels.GetValueOrDefault(mapID);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Campaign");
    public SystemFunc? GetFunc(CampaignType type) => Client.FuncMgr.GetFunc($"Campaign.{type}");

    public ChapterData? GetChapter(int chapterID) => chapters.GetValueOrDefault(chapterID);
    public ChapterData? GetChapter(CampaignType type, int index) => ChaptersOf(type).FirstOrDefault(chapter => chapter.Index == index);
    public List<ChapterData> GetAllChapters(CampaignType type) => [.. ChaptersOf(type)];

    /// <summary>The last chapter of a kind that is open, or else the last of all.</summary>
    public ChapterData? GetNowChapter(CampaignType type) =>
        ChaptersOf(type).FirstOrDefault(static chapter => chapter.NextChapter is not { } next || chapter.Unlocked && !next.Unlocked);

    /// <summary>
    /// Where players are led who want to fight: the newest chapter that has a level for them. In the one that has just opened, all may
    /// still wait for the story.
    /// </summary>
    public ChapterData? GetChapterToFight(CampaignType type) =>
        ChaptersOf(type).LastOrDefault(static chapter => chapter.HasFight) ?? GetNowChapter(type);

    /// <summary>
    /// The newest normal level that can be won without a battle; for whoever has none yet the first that lacks only stars for it, or null.
    /// </summary>
    public CampaignInfo? GetLevelToSweep()
    {
        var won = ChaptersOf(CampaignType.Normal).SelectMany(static chapter => chapter.Campaigns.Values)
            .Where(static level => level is { Data.IsRepeat: true, ClearRank: > 0 }).ToList();
        return won.FindLast(static level => level.ClearRank == CampaignInfo.AllStars) ?? won.FirstOrDefault();
    }

    /// <summary>The normal level that comes next, or null.</summary>
    public CampaignData? GetNowCampaign() => GetNowChapter(CampaignType.Normal)?.GetNowCampaign();

    /// <summary>The number of any normal level that has been won and can be played again; 0 when there is none.</summary>
    public int GetRandomCampaign()
    {
        var won = ChaptersOf(CampaignType.Normal).Where(static chapter => chapter.Unlocked)
            .SelectMany(static chapter => chapter.Campaigns.Values)
            .Where(static level => level is { Data.IsRepeat: true, Unlocked: true, IsNewLevel: false }).ToList();
        return won.Count == 0 ? 0 : won[MapInfo.Chance.Next(won.Count)].Data.MapID;
    }

    public int GetStarGetByChapterID(int chapterID) => GetChapter(chapterID)?.Campaigns.Values.Sum(static level =>
        level.CountsStars ? level.ClearRank : level is { IsGuild: true, Progress: >= 1 } ? CampaignInfo.AllStars : 0) ?? 0;

    /// <summary>The rewards for a chapter's stars.</summary>
    public List<TaskInfo> GetChapterRankTask(int chapterID) => Client.Task.GetTask(TaskMode.NormalTask)
        .FindAll(task => task.TaskChecker is ChapterStarGetChecker checker && checker.chapterID == chapterID);

    /// <summary>The next reward for all stars together, or null.</summary>
    public TaskInfo? GetCurrentRankTask() => Client.Task.GetTask(TaskMode.NormalTask)
        .Find(static task => task is { TaskChecker: TotalCampaignRankChecker, State: TaskState.Doing or TaskState.Completed });

    /// <summary>Makes this the team with which levels are started.</summary>
    public void SaveTeam(TeamInfo team, Action<bool>? onDone) =>
        Client.DataPack.Ask("Campaign", "SetTeam", [new JArray(team.GetIDList()), team.PetToJson()], onDone, _ => team.ApplyTo(Team));

    public override void InitData(DbAccess db)
    {
        db.ReadTable("Chapter", "ID", chapters, static row => new(row));
        ReadTeamRewards(db);
    }

    public override IEnumerable<int> ReadLargeTables(DbAccess db) => db.ReadRows("Campaign", "ID", levels, static row =>
    {
        var data = new CampaignData(row);
        var level = data.CampaignType == CampaignType.Guild ? new GuildCampaignInfo(data) : new CampaignInfo(data);
        data.Chapter?.Campaigns.Add(data.Index, level);
        return level;
    });

    public override void InitInfo(JObject json)
    {
        var state = json["Campaign"].OptObject();
        Team = new();
        if (state["Team"] is JArray heroes) Team.LoadHero(heroes, true);
        if (state["Pet"] is JObject pet) Team.LoadPet(pet);
        foreach (var won in state["Info"].OptObject())
        {
            int id = int.Parse(won.Name!);
            if (KnownData.Has(this[id]?.Data.Chapter, "Campaign", id)) levels[id].Init(won.AsObject());
        }
        TotalRank = state["TotalRank"].OptInt(levels.Values.Where(static level => level.CountsStars).Sum(static level => level.ClearRank));
    }

    public override void ResetInfo()
    {
        Team = new();
        TotalRank = 0;
        Ranking = 0;
        ForgetTeamCampaign();
        foreach (var level in levels.Values) level.Reset();
    }

    public override void ResetData()
    {
        chapters.Clear();
        levels.Clear();
    }

    IEnumerable<ChapterData> ChaptersOf(CampaignType type) => chapters.Values.Where(chapter => chapter.CampaignType == type);
}
