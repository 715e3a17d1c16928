/*
 * Plays the guild fight's week forward on demand. Settle finishes a past week before wiping it,
 * then PlayOn runs the due steps from CourseOf in order: open the day, enlist residents, let them
 * fight round by round, close the day. Closing a stage's last day pays its guilds and admits the
 * best to the next. The state lies in Week, where SettledAt marks how far it has been played, so
 * callers settle before they rely on it.
 */
using System.Globalization;

namespace Realm.Modules;

// Nothing runs while nobody plays: whoever looks next plays through what the week has brought since.
sealed partial class GuildAcrossActions
{
    const int FightDays = 6;
    const double SigningShare = 0.9;

    /// <summary>
    /// Indexed by the stage's number less one, so the order must follow the stages.
    /// </summary>
    static readonly string[] rankingNames = ["周三", "周五", "决赛"];

    /// <summary>Pays what is due, for the mailbox and before somebody leaves a guild. It doesn't begin the first week.</summary>
    internal void CatchUp()
    {
        if (Week.Monday > 0) Settle();
    }

    static int WeekdayOf(long time) => time.ToDateTime().GetDayOfWeek();

    /// <summary>Plays on to the present. Weeks that have passed unseen are left out: no player has signed up in them.</summary>
    FightWeek Settle()
    {
        long monday = GameCalendar.NextWeek(Now) - GameCalendar.Week;
        if (Week.Monday != monday)
        {
            if (Week.Monday > 0) PlayOn();
            // Clearing also takes SettledAt back to 0 and Stage to the first, so the new week's
            // steps are due from its beginning. It wipes the entrants that payments need, hence
            // PlayOn before it.
            Week.Json.Clear();
            Week.Monday = monday;
        }
        PlayOn();
        if (Week.IsDayOpen && IsBetween("SignUpStartTime", "SignUpDeadline")) EnlistResidents(Now); // who has joined a guild meanwhile
        return Week;
    }

    void PlayOn()
    {
        // Read once: compared with the moving SettledAt, the second of two steps that share a time
        // would be dropped.
        long since = Week.SettledAt;
        var days = Enumerable.Range(0, FightDays).Select(day => Week.Monday + day * GameCalendar.Day);
        foreach (var (time, happen) in days.SelectMany(CourseOf).Where(step => step.Time > since && step.Time <= Now))
        {
            happen();
            // Moves on only after the step, so one that throws isn't marked as played.
            Week.SettledAt = time;
        }
    }

    IEnumerable<(long Time, Action Happen)> CourseOf(long day)
    {
        long deadline = At(day, "SignUpDeadline");
        yield return (At(day, "SignUpStartTime"), () => OpenDay(day));
        yield return (deadline, () => EnlistResidents(deadline));
        foreach (int round in Enumerable.Range(0, Misc("PlayLimit")))
        {
            // With a RoundTime of 600, round 0 is fought 600 seconds after the start and round 1
            // after 1200.
            long time = At(day, "FightStartTime") + (round + 1) * Misc("RoundTime");
            yield return (time, () => LetResidentsFight(round, time));
        }
        // Battles begun before the end can still be reported until the day closes, as End checks
        // IsDayOpen.
        yield return (At(day, "FightEndTime") + Misc("GraceTime"), CloseDay);
    }

    long At(long day, string key) =>
        day + (long)TimeSpan.Parse(Tables.Text($"{FeatureName}.{key}"), CultureInfo.InvariantCulture).TotalSeconds;
    bool IsBetween(string start, string end) => Now >= At(Now.GetDayStart(), start) && Now < At(Now.GetDayStart(), end);

    void OpenDay(long day)
    {
        Week.Roster.Clear();
        Week.Day = day;
        Week.IsDayOpen = true;
    }

    void EnlistResidents(long time)
    {
        var week = Week;
        // Evaluated while the loop below enlists. Whoever is on the roster is passed over, so
        // repeated calls add only those missing.
        var willing = from guild in Guilds.All
                      where week.IsIn(guild.ID)
                      from member in guild.Members
                      where week[member.ID] is null && WasIn(guild, member, time)
                      let resident = Residents.Find(member.ID)
                      where resident is not null && resident.HasOpened(FeatureName, orAlmost: Misc("YoungerRivals"))
                      where LuckOf(resident, "Signing") < SigningShare
                      select (guild, resident);
        foreach (var (guild, resident) in willing)
            if (TeamOf(resident) is [_, ..] team) week.Enlist(resident.ID, guild.ID, team.Sum(static hero => hero.Power), time);
        AddUp();
    }

    // The residents' own guilds are older than their records say.
    bool WasIn(Guild guild, Guild.Member member, long time) =>
        member.JoinTime <= time || Tables.Find<GuildRows.ResidentGuild>(guild.ID) is not null;

    /// <summary>The first of its heroes that the day's rules let in.</summary>
    HeroGrowth[] TeamOf(Resident resident)
    {
        var admitted = resident.Heroes.Where(hero => IsAdmitted(hero.ID, Week.Day)).ToArray();
        // Drops guards beyond the limit, then cuts to size in the heroes' order: with 2 guards and
        // 5 places, G G G A B C D gives G G A B C.
        return [.. admitted.Except(admitted.Where(hero => IsGuard(hero.ID)).Skip(MostGuards)).Take(TeamActions.Places)];
    }

    void LetResidentsFight(int round, long time)
    {
        var fighters = Week.Fighters;
        foreach (var fighter in fighters)
        {
            // Real players don't attack here but can be picked as opponents. There is no opponent
            // if only one guild has signed up.
            if (Residents.Find(fighter.ID) is not { } resident || OpponentOf(fighter, fighters, round) is not { } enemy) continue;
            Residents.Notice(fighter.ID, time);
            Decide(fighter, enemy, LuckOf(resident, $"Battle{round}") < ChanceAgainst(fighter, enemy), time);
        }
        AddUp();
    }

    // In the final everybody meets one and the same guild. By power it would always be the strongest that wins, whatever players do.
    double ChanceAgainst(FightWeek.Fighter fighter, FightWeek.Fighter enemy) =>
        Week.Stage == GuildAcrossPromotionStage.FinalFight ? 0.5 : TicketActions.ChanceAgainst(fighter.Power, enemy.Power);

    double LuckOf(Resident resident, string matter) => resident.Luck(matter, (int)(Week.Day / GameCalendar.Day));

    void CloseDay()
    {
        var week = Week;
        week.IsDayOpen = false;
        foreach (var guild in week.GuildsIn(week.Stage))
        {
            // Score is Earlier plus Today, so it is banked before Today is zeroed: 30 and 12
            // become 42 and 0. The roster stays until the next OpenDay; an AddUp before that would
            // count the day twice.
            guild.Earlier = guild.Score;
            guild.Today = 0;
        }
        if (GuildAcrossFight.PromotionStageOn(WeekdayOf(week.Day) + 1) != week.Stage) CloseStage();
    }

    void CloseStage()
    {
        var week = Week;
        var stage = Week.Stage;
        // Dissolved guilds drop out before places are given, so those behind move up and Pay can
        // rely on finding the guild.
        var ranked = Array.FindAll(week.GuildsIn(stage), Exists);
        int goingOn = stage switch
        {
            GuildAcrossPromotionStage.InitFight => Misc("AgainShortlist"),
            GuildAcrossPromotionStage.AgainFight => Misc("FinalShortlist"),
            _ => 0,
        };
        foreach (var (index, standing) in ranked.Index()) Pay(standing, index + 1, index < goingOn);
        if (stage == GuildAcrossPromotionStage.FinalFight) return;
        // Only after the payments, as Pay reads Week.Stage; Admit below then writes to the new
        // stage.
        week.Stage++;
        foreach (var standing in ranked.Take(goingOn))
        {
            var next = week.Admit(standing.ID);
            next.Count = standing.Count;
            next.Power = standing.Power;
        }
    }

    // To the members who have signed up for it on any day of the week.
    void Pay(FightWeek.Standing standing, int place, bool goesOn)
    {
        var guild = Guilds.Find($"{standing.ID}")!;
        int stage = (int)Week.Stage;
        if (Tables.All<GuildAcrossReward>().Where(row => row.Stage == stage).BandOf(place) is not { } band) return;
        bool hasWon = Week.Stage == GuildAcrossPromotionStage.FinalFight && place == 1 && standing.Score > 0;
        string name = rankingNames[stage - 1];
        string next = goesOn ? "鼓别收，后头接着打。" : hasWon ? "台上那面鼓，这一周归你们家敲。" : "这一周打完了，回去喝汤。";
        string result = standing.Score > 0 ? $"排在第{place}名" : "一分未得，榜上无名";
        long end = At(Week.Day, "FightEndTime");
        string news = $"{name}收兵，{Engine.Label.Escape(Guilds.NameOf(guild))}{result}。{next}";
        // EnlistResidents writes no entrants, so residents get no mail.
        foreach (var member in guild.Members.Where(member => Week.Entrants[member.ID].GetInt() == guild.ID))
            Of<MailActions>(member.ID).Send($"帮会战{name}奖励", news, band.Reward, autoDestroy: true, sentAt: end);
    }

    sealed record GuildAcrossReward(int Stage, int Ranking, Goods[] Reward) : IRewardBand;
}
