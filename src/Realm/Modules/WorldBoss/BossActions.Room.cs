namespace Realm.Modules;

// Whom each player sees beside them, and what all hear. Nothing runs by itself: each request of somebody in the field brings the news.
abstract partial class BossActions
{
    protected const int LeaderCount = 20;
    const int RoomMates = 3, GoneAfterSeconds = 60;

    /// <summary>What the pushes about a round begin with.</summary>
    protected virtual JArray Address(BossRound round) => [];

    /// <summary>Gives those who are there, as {"PlayerID", "PlayerName", "HeroInfo", "Team"}.</summary>
    protected JArray EnterRoom(BossRound round, int representative)
    {
        var me = round.Find(Me.ID);
        Check(me is { Since: not 0 }, "战斗尚未开始");
        var hero = Heroes.Find(representative);
        me.IsIn = true;
        me.Seat = SeatOf(Me.ID, Me.Profile.Name, hero.ID, hero.Rank, hero.Rating, hero.Level, Team.Copy());
        int[] company = CompanyOf(me, round);
        me.Company = JArray.From(company, static id => id);
        TellNews(round);
        return [JArray.From(company, id => SeatIn(round, id))];
    }

    protected void LeaveRoom(BossRound? round)
    {
        if (round?.Find(Me.ID) is not { Seat.Count: > 0 } me) return;
        me.Seat = new();
        me.Company = [];
        TellNews(round);
    }

    /// <summary>Gives the leaders and their mark.</summary>
    protected JArray GetLeader(BossRound round)
    {
        var places = Watch(round);
        return [Leaders(places, LeaderCount), MarkOf(places)];
    }

    /// <summary>Gives [player, damage] for those who are named.</summary>
    protected JArray GetLeaderDamage(BossRound round, JArray players) =>
    [
        JArray.From(Watch(round).Where(entry => players.Any(id => id.GetString() == $"{entry.ID}")), static entry =>
            new JArray { $"{entry.ID}", entry.Damage }),
    ];

    protected (int ID, long Damage)[] Watch(BossRound round)
    {
        TellNews(round);
        return round.Places(Now);
    }

    protected void TellNews(BossRound round)
    {
        round.Find(Me.ID)?.Seen = Now;
        NoticeResidents(round);
        var places = round.Places(Now);
        foreach (var fighter in round.Fighters.Where(IsPresent))
        {
            int place = PlaceOf(fighter.ID, places);
            long mark = MarkOf(places);
            Tell(fighter, round, "OnDamage", TotalOf(places));
            if (place != fighter.Ranking) Tell(fighter, round, "OnRankingChange", fighter.Ranking = place);
            if (mark != fighter.LeaderMark) Tell(fighter, round, "OnLeaderChange", fighter.LeaderMark = mark);
            if (fighter.Seat.Count > 0) Regroup(fighter, round);
        }
    }

    // Those who have fought, and those who stand beside the player before their turn.
    void NoticeResidents(BossRound round)
    {
        foreach (var visit in round.Visits.Where(visit => visit.Arrival <= Now))
            Residents.Notice(visit.ID, Math.Min(Now, visit.Arrival + visit.Seconds));
        foreach (var companion in round.Find(Me.ID)?.Company ?? []) Residents.Notice(companion.AsInt(), Now);
    }

    /// <summary>Changes whenever the leaders or their order do.</summary>
    protected static long MarkOf((int ID, long Damage)[] places) =>
        places.Take(LeaderCount).Aggregate(1L, static (mark, entry) => (mark * 8191 + entry.ID) % int.MaxValue);

    bool IsPresent(BossFighter fighter) => fighter.IsIn && IsOnline(fighter.ID) && Math.Abs(Now - fighter.Seen) <= GoneAfterSeconds;

    // Real players first; then the residents who fight now, or will next.
    int[] CompanyOf(BossFighter fighter, BossRound round)
    {
        var players = round.Fighters.Where(other => other.ID != fighter.ID && other.Seat.Count > 0 && IsPresent(other));
        var visits = round.Visits.OrderBy(visit => visit.DistanceTo(Now)).ThenBy(static visit => visit.Arrival);
        return [.. players.Select(static other => other.ID).Concat(visits.Select(static visit => visit.ID)).Take(RoomMates)];
    }

    // Those who go are told of first, so that their places are free.
    void Regroup(BossFighter fighter, BossRound round)
    {
        int[] before = fighter.Company.ToArray(static id => id.AsInt()), now = CompanyOf(fighter, round);
        foreach (int id in before.Except(now))
            Tell(fighter, round, "OnPlayerLeave", $"{id}", NameOf(id));
        foreach (var seat in now.Except(before).Select(id => SeatIn(round, id)))
            Tell(fighter, round, "OnPlayerEnter", [.. seat.Select(static member => member.Copy())]);
        fighter.Company = JArray.From(now, static id => id);
    }

    JObject SeatIn(BossRound round, int playerID)
    {
        if (Residents.Find(playerID) is not { } resident) return round.Find(playerID)!.Seat.Copy().AsObject();
        var best = resident.Team.MaxBy(static hero => hero.Level)!;
        var team = JArray.From(resident.Team, static hero => hero.ID);
        return SeatOf(playerID, resident.Nickname, best.ID, best.Rank, best.Rating, best.Level, team);
    }

    // In the order in which the push of an arrival lists them.
    static JObject SeatOf(int playerID, string name, int hero, int rank, int rating, int level, JToken team) => new()
    {
        ["PlayerID"] = $"{playerID}", ["PlayerName"] = name,
        ["HeroInfo"] = new JObject { ["ID"] = hero, ["Rank"] = rank, ["Rating"] = rating, ["Level"] = level }, ["Team"] = team,
    };

    void Tell(BossFighter fighter, BossRound round, string push, params JToken[] news) =>
        Request.Pushes.Add((fighter.ID, $"{Module}.{push}", [.. Address(round), .. news]));
}
