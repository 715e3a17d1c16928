namespace Realm.Modules;

// The ranking of the limited-time hero, in which residents take part. The first look in a new week settles the old one.
sealed partial class MallActions
{
    const string RankingMail = "限时英雄排名奖励";

    /// <summary>Gives the ranking and the player's score.</summary>
    public JArray GetLimitHeroRank(int eventID)
    {
        double passed = 1 - (double)(WeekEnd - Now) / GameCalendar.Week;
        var shown = AmongResidents(Ranking(), ThisWeek, passed).Select((row, place) => new JObject
        {
            ["Ranking"] = place + 1, ["ID"] = row["ID"].AsString(), ["Nickname"] = ProfileOf(row["ID"].AsString())["Nickname"].AsString(),
            ["Score"] = ScoreIn(row),
        });
        return [new JArray(shown), MyEntry.Score];
    }

    /// <summary>Pays a week that is over, by mail.</summary>
    internal void SettleLimitHero()
    {
        SendWaitingPrizes();
        var (board, rows) = (World["LimitHero"], World.List("LimitHeroRanking"));
        int week = board["Week"].OptInt(0);
        if (week < ThisWeek)
        {
            PayRanking(rows, week);
            rows.Clear();
        }
        board["Week"] = ThisWeek; // what was begun while the clock ran ahead goes on
    }

    void PayRanking(JArray rows, int week)
    {
        long end = WeekEnd - (long)(ThisWeek - week) * GameCalendar.Week;
        foreach (var (place, row) in AmongResidents(rows, week, 1).Index())
            if (rows.Contains(row) && PrizeFor(place + 1, ScoreIn(row)) is { } prize)
                Of<MailActions>(int.Parse(row["ID"].AsString())).Send(RankingMail,
                    $"远客上路了。你以{ScoreIn(row)}分排在第{place + 1}名，这些精魄是留给你的。",
                    [new(HeroOf(week).StoneID, prize.Stones)], sentAt: end);
    }

    // In older saved games prizes wait here until their winners come: amounts by their items, by players.
    void SendWaitingPrizes()
    {
        var waiting = World["LimitHeroPrizes"];
        foreach (var prizes in waiting)
            Of<MailActions>(int.Parse(prizes.Name!)).Send(RankingMail, "远客上路了，这些精魄是留给你的。",
                prizes.OptObject().Select(static prize => new Goods(int.Parse(prize.Name!), prize.AsInt())));
        waiting.Clear();
    }

    /// <summary>This week's best real players, from the first.</summary>
    JArray Ranking()
    {
        SettleLimitHero();
        return World.List("LimitHeroRanking");
    }

    /// <summary>The ranking as all see it, when so much of a week has passed.</summary>
    JToken[] AmongResidents(JArray players, int week, double passed)
    {
        int places = Tables.All<LimitHeroPrize>()[^1].LastPlace;
        var residents = Residents.All.Where(static resident => resident.HasOpened("LimitHero"))
            .OrderBy(resident => resident.Luck("LimitHero", week)).Take(places)
            .Select((resident, place) => new JObject { ["ID"] = $"{resident.ID}", ["Score"] = ScoreOf(resident, place, week, passed) });
        return [.. players.Concat(residents.Where(static row => ScoreIn(row) > 0)).OrderByDescending(ScoreIn).Take(places)];
    }

    static int ScoreIn(JToken row) => row["Score"].AsInt();

    /// <summary>Residents stay just below the scores that the prizes ask for, so they take none from a player who reaches those.</summary>
    int ScoreOf(Resident resident, int place, int week, double passed)
    {
        const double Highest = 0.95, Spread = 0.45, Hurry = 0.6; // the quickest are done when less than half of the week has passed
        var prizes = Tables.All<LimitHeroPrize>();
        int group = Array.FindIndex(prizes, prize => place < prize.LastPlace);
        int first = group == 0 ? 0 : prizes[group - 1].LastPlace;
        double aim = prizes[group].LeastScore * (Highest - Spread * (place - first) / (prizes[group].LastPlace - first));
        double way = Math.Min(1, passed / (1 - Hurry * resident.Luck("LimitHeroPace", week)));
        int draw = HeroOf(week).ScoreADraw;
        return (int)(aim * way / draw) * draw;
    }

    // Who lacks the score that their place asks for gets the best prize that they do reach.
    LimitHeroPrize? PrizeFor(int place, int score) =>
        Tables.All<LimitHeroPrize>().FirstOrDefault(prize => place <= prize.LastPlace && score >= prize.LeastScore);

    void EnterRanking(int score)
    {
        var rows = Ranking();
        var mine = new JObject { ["ID"] = Me.Profile.ID, ["Score"] = score };
        var others = rows.Where(row => row["ID"].AsString() != Me.Profile.ID).Select(static row => row.Copy());
        JToken[] sorted = [.. others.Append(mine).OrderByDescending(ScoreIn).Take(Tables.All<LimitHeroPrize>()[^1].LastPlace)];
        rows.Clear();
        foreach (var row in sorted) rows.Add(row);
    }

    sealed record LimitHeroPrize(int LastPlace, int LeastScore, int Stones, string Places, string Text);
}
