/*
 * Keeps the world boss's weekly rounds in the world's data and pays them. Requests that need the
 * seal open pass through OpenRound, which settles finished rounds, checks the hours and lets
 * RoundOf plan a round that isn't there yet. Damage reports use FoughtRound, which only looks a
 * round up and so still finds it after closing time.
 */
namespace Realm.Modules;

// A round is written down when somebody first asks for it, and paid by mail at the first look after its end, however late that is.
sealed partial class WorldBossActions
{
    const int SecondsBetweenCalls = 30 * 60;

    /// <summary>By the times at which they opened.</summary>
    JObject Rounds => World["WorldBoss"];

    /// <summary>Announces when the seal is open, now and in the coming day, to players who may go there.</summary>
    internal IEnumerable<JObject> Openings() =>
        from field in HasOpened("WorldBoss") ? Tables.All<WorldBossField>() : []
        let last = LastOpening(field)
        let opens = Now < last + field.Seconds ? last : last + GameCalendar.Week
        where opens < Now + GameCalendar.Day
        select BroadcastActions.Announcement(field.ID, "太古邪神的封印松动了，密境猎魔已经开始！", SecondsBetweenCalls, opens, opens + field.Seconds);

    /// <summary>Pays every round that is over, to all its players.</summary>
    internal void Settle()
    {
        // The copy lets the loop remove rounds from the object that it reads.
        foreach (var round in Rounds.Select(static json => new BossRound(json.AsObject())).ToArray())
        {
            // Paying comes before removal, so a round first looked at days later still gets its
            // mails.
            if (IsDue(round)) Pay(round);
            if (Now > round.CloseTime + GameCalendar.Day) Rounds.Remove($"{round.OpenTime}");
        }
    }

    BossRound OpenRound(int fieldID)
    {
        Settle();
        var field = FindField(fieldID);
        // LastOpening never lies in the future, so only the end needs a check.
        Check(Now < LastOpening(field) + field.Seconds, "太古邪神已被封印");
        return RoundOf(field);
    }

    BossRound FoughtRound(int fieldID) => LastRound(fieldID) ?? throw Refusal.Because("战斗尚未开始");

    BossRound? LastRound(int fieldID) => Rounds[$"{LastOpening(FindField(fieldID))}"] is JObject json ? new(json) : null;

    WorldBossField FindField(int id) => Tables.Find<WorldBossField>(id) ?? throw Refusal.Because("没有这一场");

    /// <summary>
    /// On a Monday at second 36000 of the week, a field with Opens 244800 gives last week's
    /// opening; from second 244800 on, this week's.
    /// </summary>
    long LastOpening(WorldBossField field)
    {
        long ofThisWeek = GameCalendar.NextWeek(Now) - GameCalendar.Week + field.Opens;
        return ofThisWeek <= Now ? ofThisWeek : ofThisWeek - GameCalendar.Week;
    }

    BossRound RoundOf(WorldBossField field)
    {
        if (LastRound(field.ID) is { } known) return known;
        long opens = LastOpening(field);
        // The visits are planned once and stored, so residents who grow stronger later don't
        // change a round that has begun.
        return new(Rounds.OpenObject($"{opens}"))
        {
            Field = field.ID, OpenTime = opens, CloseTime = opens + field.Seconds,
            Visits = [.. PlanVisits(Residents.All, opens, field.Seconds)],
        };
    }

    void Pay(BossRound round)
    {
        // Residents' damage counts up to closing time, however late the payment comes; they take
        // places but get no mail.
        var places = round.Places(round.CloseTime);
        BossFighter[] winners = [.. round.Fighters.Where(static fighter => fighter.TotalDamage > 0)];
        if (winners.Length == 0) return;
        // Set before the mails and the dropped field's return, so neither is tried twice; from
        // here on Count adds nothing more.
        round.IsPaid = true;
        if (Tables.Find<WorldBossField>(round.Field) is not { BossID: var boss }) return; // new game data have dropped the field
        // With a Life of 1000, a total of 2500 gives level 3, and 999 gives level 1.
        int level = (int)(TotalOf(places) / Tables.Find<WorldBoss>(boss)!.Life) + 1;
        foreach (var fighter in winners)
        {
            int place = PlaceOf(fighter.ID, places);
            string words = $"{round.OpenTime.ToDateTime():M月d日HH:mm}的那一场，众人把邪神打到了第{level}层。"
                + $"你造成{fighter.TotalDamage}点伤害，排第{place}名。符已经重新贴好，这些请收下。";
            // Start looks for this title and closing time to refuse a paid round, so both must
            // stay the same there.
            Of<MailActions>(fighter.ID).Send(Prize, words, RewardOf(boss, place, level), "镇邪尉", sentAt: round.CloseTime);
            if (place == 1) Of<BroadcastActions>(fighter.ID).Praise("在密境猎魔中伤害第一，邪神记住了这个名字");
        }
    }

    /// <summary>
    /// Only the place's reward grows with the level; a place outside all bands still gets the
    /// share.
    /// </summary>
    IEnumerable<Goods> RewardOf(int boss, int place, int damageLevel)
    {
        var byPlace = RewardOfPlace(Tables.All<WorldBossReward>(), boss, place, damageLevel);
        var forAll = Tables.All<WorldBossShareReward>().Where(share => share.ID == boss).SelectMany(static share => share.Reward);
        return Goods.Sum(byPlace.Concat(forAll));
    }

    sealed record WorldBoss(int ID, long Life);

    sealed record WorldBossField(int ID, int BossID, int OpenDate, string OpenTime, string CloseTime)
    {
        public long Opens => WorldBossInfo.TimeInWeek(OpenDate, OpenTime);
        public int Seconds => (int)(WorldBossInfo.TimeInWeek(OpenDate, CloseTime) - Opens);
    }

    sealed record WorldBossReward(int ID, int Ranking, Goods[] Reward,
        double Reward1_Extra, double Reward2_Extra, double Reward3_Extra, double Reward4_Extra, double Reward5_Extra, double Reward6_Extra)
        : IBand
    {
        /// <summary>
        /// Must keep the order of Reward's slots, which are paired with these by position.
        /// </summary>
        public double[] Extras => [Reward1_Extra, Reward2_Extra, Reward3_Extra, Reward4_Extra, Reward5_Extra, Reward6_Extra];
    }

    sealed record WorldBossShareReward(int ID, Goods[] Reward);
}
