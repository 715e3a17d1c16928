namespace Realm.Modules;

// Scores and seasons. Nothing runs while nobody plays: whoever looks next plays through the days that have passed.
sealed partial class GloryActions
{
    Ranking? scores;

    /// <summary>Plays the seasons on to the present, if one has ever begun.</summary>
    internal void CatchUp()
    {
        if (Season.Number > 0) Settle();
    }

    GlorySeason Season => new(World["GlorySeason"]);
    bool IsOpen => Now < Season.EndTime;
    Ranking Scores => scores ??= OpenRanking("GloryScores", ScoreOf);

    /// <summary>Those who have fought in this season.</summary>
    int[] RealPlayers => [.. Season.Wins.Keys.Select(int.Parse).Where(id => !IsResident(id))];

    int ScoreOf(int playerID) => (int)Scores.ScoreOf(playerID);

    int WinsOf(int playerID) =>
        Season.Wins[playerID].OptInt(0) + (Residents.Find(playerID) is { } resident ? OwnWinsOf(resident) : 0);

    int OwnWinsOf(Resident resident) => (int)(OwnScoreOf(resident) / Misc("WinScore") * (1 + resident.Luck("Wins")));

    long ScoreOf(Resident resident) => Math.Max(0, OwnScoreOf(resident) + Season.Shifts[resident.ID].OptInt(0));

    // What a resident gathers among its own kind: fastest in the first days, and more the further it has come.
    long OwnScoreOf(Resident resident)
    {
        if (!resident.HasOpened(Feature)) return 0;
        int days = Misc("SeasonDays"), daysLeft = (int)Math.Max(0, (Season.EndTime - Season.NextDay) / GameCalendar.Day);
        double zeal = 0.35 + 0.65 * resident.Luck(Feature, Season.Number), strength = Math.Min(1, resident.Level / 100.0);
        return (long)(Misc("ResidentScore") * zeal * strength * Math.Pow((double)(days - daysLeft) / days, 0.7));
    }

    void CheckOpen(int season)
    {
        Settle();
        Check(IsOpen, "赛季还未开启");
        Check(season == Season.Number, "新的赛季已经开始，请重新进入");
    }

    void Settle()
    {
        if (Season.Number == 0) BeginSeason(Request.Realm.Calendar.NextDay(Now) - GameCalendar.Day);
        while (Season.NextDay <= Now)
        {
            long today = Season.NextDay;
            if (today < Season.EndTime)
                foreach (int player in RealPlayers) MeetChallenger(player, today);
            if (today == Season.EndTime) PaySeason();
            Season.NextDay = today + GameCalendar.Day;
            scores = null;
            if (today >= Season.EndTime + (long)Misc("CDTime") * GameCalendar.Day) BeginSeason(today);
        }
        CrownFirst();
    }

    void BeginSeason(long start)
    {
        int number = Season.Number + 1;
        Season.Json.Clear();
        Scores.Clear();
        Season.Number = number;
        Season.NextDay = start + GameCalendar.Day;
        Season.EndTime = start + (long)Misc("SeasonDays") * GameCalendar.Day;
    }

    void PaySeason()
    {
        foreach (int player in RealPlayers)
        {
            int place = Scores.PlaceOf(player);
            if (place > 0 && BandOf<GloryReward>(place) is { } band)
                Of<MailActions>(player).Send("封神台赛季奖励",
                    $"第{Season.Number}赛季的榜揭下来了，你以{ScoreOf(player)}分排在第{place}名。这回名字没念错。", band.Item, sentAt: Season.EndTime);
        }
    }

    void MeetChallenger(int player, long time)
    {
        if (Random.Next(100) >= Misc("ChallengeChance")) return;
        int challenger = Of<GloryActions>(player).DrawRival();
        if (!IsResident(challenger)) return;
        Decide(challenger, player, Beats(Of<GloryActions>(challenger).TeamPower, Of<GloryActions>(player).TeamPower), time);
    }

    // Beating somebody with more score brings more. The loser gives up half as much, and only half of all that is at stake at home.
    void Decide(int challenger, int defender, bool isWon, long time)
    {
        var (winner, loser) = isWon ? (challenger, defender) : (defender, challenger);
        int usual = Misc("WinScore"), stake = usual + Math.Clamp((ScoreOf(loser) - ScoreOf(winner)) / usual, -usual / 3, usual / 3);
        Count(winner, loser, stake);
        Count(loser, winner, -stake / 2);
        CrownFirst();

        void Count(int player, int enemy, int points)
        {
            int before = ScoreOf(player), now = Math.Max(0, before + (player == defender ? points / 2 : points));
            if (IsResident(player)) Season.Shifts[player] = Season.Shifts[player].OptInt(0) + now - before;
            else Scores.Enter(player, now);
            Season.Wins[player] = Season.Wins[player].OptInt(0) + (player == winner ? 1 : 0);
            scores = null;
            if (IsResident(player)) return;
            var side = Of<GloryActions>(player);
            side.Mine["Best"] = Math.Max(side.Mine["Best"].OptInt(0), now);
            side.NoteFight(enemy, time, player == winner, player == defender, new() { ["ScoreChange"] = now - before });
        }
    }

    void CrownFirst()
    {
        if (Scores.Places is [var first, ..]) Of<ArenaRankingActions>(first.ID).Crown("GloryFirst");
    }

    sealed class GlorySeason(JObject json) : Record(json)
    {
        /// <summary>0 before the first.</summary>
        public int Number { get => Get(0); set => Set(value); }
        public long EndTime { get => Get(0L); set => Set(value); }

        /// <summary>The beginning of the first day that hasn't been played.</summary>
        public long NextDay { get => Get(0L); set => Set(value); }

        /// <summary>By players: their wins, and what residents have won from or lost to real players.</summary>
        public JObject Wins => Group();
        public JObject Shifts => Group();
    }

    sealed record GloryReward(int Ranking, Goods[] Item) : IRewardBand;
}
