/*
 * Adds guild fights to random play: whole days, single battles, reading of rankings and logs, and
 * requests that must be refused. Before asking, PlayDay and Battle note what the client holds to
 * be allowed, and the realm's answer must agree. Requests pass through Granted, which settles
 * them, while SleepUntil moves the shared clock to the hours of sign-up and battle.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

/// <summary>Days of the fight between guilds, for whichever guild the player is in.</summary>
sealed class RandomGuildFight : RandomFeature
{
    public override void Prepare() => GiveHeroes();

    public override Action[] Requests => [PlayDay, PlayDay, Battle, Read, AskWrongly];

    public override IEnumerable<string> Describe() => Fight is { } fight && Granted(fight.InitInfo)
        ? [$"guild fight: {fight.GetEnterState()}, {fight.WinCount}/{fight.TodayPlayedTimes}, {fight.MyScore} points"]
        : [];

    /// <summary>
    /// Null while the feature is locked or the player has no guild, so callers have to test it
    /// first.
    /// </summary>
    static GuildAcrossFight? Fight => Client.Guild.GetAcrossFightFunc().Unlocked ? Client.Me.Guild?.GuildAcrossFight : null;

    /// <summary>
    /// A request that gets no answer by the time play has settled counts as refused.
    /// </summary>
    bool Granted(Action<Action<bool>> ask)
    {
        bool isGranted = false;
        ask(isDone => isGranted = isDone);
        Play.Settle();
        return isGranted;
    }

    /// <summary>
    /// Time only goes forward: at 12:00 or later, SleepUntil(12) leads to noon of the next day.
    /// </summary>
    void SleepUntil(int hour)
    {
        var time = Play.Clock.Time.Date.AddHours(hour);
        Play.Clock.Time = time > Play.Clock.Time ? time : time.AddDays(1);
        Play.NoticeTime();
        Play.Settle();
    }

    void PlayDay()
    {
        if (Client.Me.Guild is null) Granted(static onDone => new GuildInfo { ID = "1002" }.RequestJoin(_ => onDone(true)));
        SleepUntil(12);
        if (Fight is not { } fight || !Granted(fight.InitInfo)) return;
        // Read before the request, since signing up changes it.
        bool mayEnter = fight.IsCalling;
        Assert.Equal(mayEnter, Granted(onDone => fight.SignUp(GuildFights.TeamOfToday(), onDone)));
        SleepUntil(21);
        // Draws 0 to 6 battles. Six are one more than a day allows, so the refusal is tried as
        // well.
        for (int battles = Random.Next(7); battles > 0; battles--) Battle();
    }

    void Battle()
    {
        if (Fight is not { } fight || !Granted(fight.InitInfo)) return;
        bool mayFight = fight.IsCalling && fight.GetTimeState() == GuildAcrossFightTimeState.DuringFight;
        Assert.Equal(mayFight, Granted(onDone => fight.GetEnemyInfo((isDone, _) => onDone(isDone))));
        if (mayFight) Assert.True(Granted(Random.Next(2) == 0 ? fight.GuildAcrossFightInfo.GameWin : fight.GuildAcrossFightInfo.GameFail));
    }

    void Read()
    {
        // The upper bound is exclusive, so the stages asked for are 1 to 3; AskWrongly asks for 4.
        Fight?.GetFightLeaderBoard((GuildAcrossPromotionStage)Random.Next(1, 4), Assert.True);
        Fight?.GetFightLog(static (_, logs) => Assert.Distinct(logs.Select(static log => log.Time)));
        Fight?.GetMyFightLog(static (isDone, _) => Assert.True(isDone));
    }

    void AskWrongly() => Any<Action>(
    [
        () => Refused("GuildAcross", "SignUp", new JArray { 8003, 8006, 8009 }, new JArray(), 1, new JNull()),
        () => Refused("GuildAcross", "SignUp", new JArray { 9001 }, new JArray(), 1, new JNull()),
        () => Refused("GuildAcross", "Win", Client.Me.PlayerID, "1001"),
        () => Refused("GuildAcross", "Fail", "nobody", ""),
        () => Refused("GuildAcross", "GetLeaderBoard", 4),
    ])!();
}
