using OrvPlugin.Data.SQLite;

namespace GameClient;

// Where the guild stands in its campaign, as it was last asked for.
public sealed partial class ModCampaign
{
    /// <summary>The name of the day's counter of battles. Realm reckons with it as well.</summary>
    public const string TeamPlayedKey = "Campaign_Guild_Played";

    readonly Dictionary<int, List<List<ItemAmount>>> teamRewards = [];

    /// <summary>The chapter; the level at which the guild stands, -1 behind the last; and how much of its bosses' life is gone.</summary>
    [NotASetting] public int NowTeamCapterIndex { get; private set; }
    [NotASetting] public int NowTeamCampIndex { get; set; }
    [NotASetting] public float NowTeamCampProgress { get; set; }

    [NotASetting] public bool NowTeamCampResetEnable { get; private set; }

    /// <summary>One chest for each level; it is locked for those who have joined after that fell.</summary>
    [NotASetting] public List<TaskState> TeamCampRewardsState { get; private set; } = [];

    public bool IsTeamChestWaiting => TeamCampRewardsState.Contains(TaskState.Completed);

    [NotASetting]
    public int TodayTeamPlayedTimes
    {
        get => Client.System.DailyValue[TeamPlayedKey].OptInt(0);
        set => Client.System.DailyValue[TeamPlayedKey] = value;
    }

    public int TeamCampaignPlayLimit => Client.System.GetMiscValue<int>("Campaign.Guild.PlayLimit");

    /// <summary>Always 1 where there is no limit.</summary>
    public int TeamCampaignRemainPlayTimes => TeamCampaignPlayLimit < 1 ? 1 : Math.Max(0, TeamCampaignPlayLimit - TodayTeamPlayedTimes);

    public float TeamCampaignDamageGoldRatio => Client.System.GetMiscValue<float>("Campaign.Guild.DamageGoldRatio");

    /// <summary>What a chest of the present chapter holds, from 0.</summary>
    public List<ItemAmount> GetTeamRewardList(int index) => teamRewards[NowTeamCapterIndex][index];

    public void GetTeamCampaignProgress(Action<bool>? onDone) =>
        Client.DataPack.Ask("GuildCampaign", "GetProgress", null, onDone, (GuildProgressReply reply) => TakeProgress(reply));

    public void ResetTeamCampaign(Action<bool>? onDone) =>
        Client.DataPack.Ask("GuildCampaign", "ResetCampaign", null, onDone, (GuildProgressReply reply) => TakeProgress(reply));

    public void GetTeamCampaignReward(int index, Action<bool, List<RewardItemInfo>?>? onDone)
    {
        var rewards = GetTeamRewardList(index).ConvertAll(static reward => new RewardItemInfo(reward));
        Client.DataPack.Ask("GuildCampaign", "GetTeamReward", [index + 1], Finish, reply =>
        {
            TeamCampRewardsState[index] = TaskState.Rewarded;
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), rewards);
        });

        void Finish(bool isDone) => onDone?.Invoke(isDone, isDone ? rewards : null);
    }

    /// <param name="life">[[boss, share of life], ...], empty while they are whole.</param>
    internal void TakeBossLife(JArray life) =>
        NowTeamCampProgress = 1 - life.Select(static boss => boss[1].OptFloat(0)).DefaultIfEmpty(1).Average();

    void ReadTeamRewards(DbAccess db)
    {
        teamRewards.Clear();
        for (var row = db.ReadFullTable("GuildCampaignReward"); row.Read();)
            teamRewards.Opt(row.GetValue<int>("ChapterID")).Add(row.ItemAmounts("Reward{0}_ID", "Reward{0}_Amount", 1, 3));
    }

    void TakeProgress(GuildProgressReply reply)
    {
        NowTeamCapterIndex = reply.Chapter;
        NowTeamCampIndex = reply.Level;
        NowTeamCampResetEnable = reply.CanReset;
        TakeBossLife(reply.Life ?? []);
        TeamCampRewardsState = reply.Chests.ToList(static state => state.AsEnum<TaskState>());
    }

    void ForgetTeamCampaign()
    {
        NowTeamCapterIndex = 0;
        NowTeamCampIndex = 0;
        NowTeamCampProgress = 0;
        NowTeamCampResetEnable = false;
        TeamCampRewardsState = [];
        foreach (var level in levels.Values.OfType<GuildCampaignInfo>()) level.Forget();
    }
}
