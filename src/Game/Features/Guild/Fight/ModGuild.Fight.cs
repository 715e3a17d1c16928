using OrvPlugin.Data.SQLite;

namespace GameClient;

// The tables and the red dot of the fight between guilds.
public sealed partial class ModGuild
{
    const float FightWatchSeconds = 2;

    (GuildAcrossFightTimeState State, long Day) fightHour;

    /// <summary>By the days of the week.</summary>
    public Dictionary<int, GuildAcrossFightData> FightDataList { get; } = [];
    public List<GuildAcrossFightReward> FightRewards { get; } = [];

    public GuildAcrossFightData? GetTodayFightData(GuildAcrossFightStage day) => FightDataList.GetValueOrDefault((int)day);

    public List<GuildAcrossFightReward> GetGuildAcrossFightRewardsByStage(GuildAcrossFightRewardStage stage) =>
        FightRewards.FindAll(reward => reward.Stage == stage);

    /// <summary>Lights the dot if the player could sign up or fight now.</summary>
    public void CheckAcrossGuildFight(Action<bool>? onDone)
    {
        if (OpenFight is not { } fight)
        {
            onDone?.Invoke(true);
            return;
        }
        fightHour = HourOf(fight);
        fight.InitInfo(isQuiet: true, isDone =>
        {
            if (isDone && fight == OpenFight && fight.IsCalling) AcrossFightNotifyMark.ChangeNotify(true);
            onDone?.Invoke(isDone);
        });
    }

    GuildAcrossFight? OpenFight => Client.Me.Guild is { } guild && GetAcrossFightFunc().Unlocked ? guild.GuildAcrossFight : null;

    static (GuildAcrossFightTimeState, long) HourOf(GuildAcrossFight fight) =>
        (fight.GetTimeState(), Client.System.NowTimeStamp.GetDayStart());

    void ReadFightTables(DbAccess db)
    {
        db.ReadTable("GuildAcross", "Day", FightDataList, static row => new(row));
        for (var row = db.ReadFullTable("GuildAcrossReward"); row.Read();) FightRewards.Add(new(row));
    }

    // The dot goes out with the window that it was lit for.
    void WatchFight()
    {
        if (OpenFight is not { } fight || HourOf(fight) == fightHour) return;
        fightHour = HourOf(fight);
        AcrossFightNotifyMark.ChangeNotify(false);
        if (fightHour.State is GuildAcrossFightTimeState.DuringSignUp or GuildAcrossFightTimeState.DuringFight) CheckAcrossGuildFight(null);
    }
}
