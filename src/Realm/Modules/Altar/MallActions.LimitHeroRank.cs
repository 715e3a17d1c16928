namespace Realm.Modules;

// The ranking of the limited-time hero, in which residents take part. The first look in a new week settles the old one.
sealed partial class MallActions
{
    const string RankingMail = "限时英雄排名奖励";

    /// <summary>Gives the ranking and the player's score.</summary>
    public JArray GetLimitHeroRank(int eventID)
    {
        SettleLimitHero();
        double passed = 1 - (double)(WeekEnd - Now) / GameCalendar.Week;
        return [RankingOf(ThisWeek, passed).Leaders("Score", RankedPlaces), MyEntry.Score];
    }

    /// <summary>Pays a week that is over, by mail.</summary>
    internal void SettleLimitHero()
    {
        SendWaitingPrizes();
        TakeOldRanking();
        var board = World["LimitHero"];
        int week = board["Week"].OptInt(0);
        if (week < ThisWeek) PayRanking(week);
        board["Week"] = ThisWeek; // what was begun while the clock ran ahead goes on
    }

    int RankedPlaces => Tables.All<LimitHeroPrize>()[^1].LastPlace;

    void EnterRanking(int score)
    {
        SettleLimitHero();
        OpenRanking("LimitHeroScores").Enter(Me.ID, score);
    }

    void PayRanking(int week)
    {
        var ranking = RankingOf(week, passed: 1);
        long end = WeekEnd - (long)(ThisWeek - week) * GameCalendar.Week;
        foreach (var (index, (id, score)) in ranking.Places.Take(RankedPlaces).Index())
            if (!IsResident(id) && PrizeFor(index + 1, score) is { } prize)
                Of<MailActions>(id).Send(RankingMail, $"远客上路了。你以{score}点祈愿值排在第{index + 1}名，这些精魄是留给你的。",
                    [new(HeroOf(week).StoneID, prize.Stones)], sentAt: end);
        ranking.Clear();
    }

    // Who lacks the score that their place asks for gets the best prize that they do reach.
    LimitHeroPrize? PrizeFor(int place, long score) =>
        Tables.All<LimitHeroPrize>().FirstOrDefault(prize => place <= prize.LastPlace && score >= prize.LeastScore);

    /// <summary>The ranking when so much of a week has passed: its players, and the residents whom luck brings in that week.</summary>
    Ranking RankingOf(int week, double passed)
    {
        var guests = Residents.All.Where(static resident => resident.HasOpened("LimitHero"))
            .OrderBy(resident => resident.Luck("LimitHero", week)).Take(RankedPlaces).Index()
            .ToDictionary(static guest => guest.Item.ID, guest => ScoreOf(guest.Item, guest.Index, week, passed));
        return OpenRanking("LimitHeroScores", resident => guests.GetValueOrDefault(resident.ID));
    }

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

    // In older saved games prizes wait here until their winners come: amounts by their items, by players.
    void SendWaitingPrizes()
    {
        var waiting = World["LimitHeroPrizes"];
        foreach (var prizes in waiting)
            Of<MailActions>(int.Parse(prizes.Name!)).Send(RankingMail, "远客上路了，这些精魄是留给你的。",
                prizes.OptObject().Select(static prize => new Goods(int.Parse(prize.Name!), prize.AsInt())));
        waiting.Clear();
    }

    // In older saved games the players' scores are a list.
    void TakeOldRanking()
    {
        var old = World.List("LimitHeroRanking");
        foreach (var row in old) OpenRanking("LimitHeroScores").Enter(int.Parse(row["ID"].AsString()), row["Score"].AsInt());
        old.Clear();
    }

    sealed record LimitHeroPrize(int LastPlace, int LeastScore, int Stones, string Places, string Text);
}
