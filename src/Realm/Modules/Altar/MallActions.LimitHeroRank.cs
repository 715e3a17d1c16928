namespace Realm.Modules;

// The ranking of the limited-time hero. The first request of a new week settles the old one; winners fetch their prizes when they come.
sealed partial class MallActions
{
    /// <summary>Gives the ranking and the player's score.</summary>
    public JArray GetLimitHeroRank(int eventID) =>
    [
        new JArray(Ranking().Select(static (row, place) => new JObject
        {
            ["Ranking"] = place + 1, ["ID"] = row["ID"].AsString(), ["Nickname"] = row["Nickname"].AsString(),
            ["Score"] = row["Score"].AsInt(),
        })),
        MyEntry.Score,
    ];

    /// <summary>By players, what waits for them: amounts by their items.</summary>
    JObject WaitingPrizes => World["LimitHeroPrizes"];

    /// <summary>This week's best, from the first.</summary>
    JArray Ranking()
    {
        var (board, rows) = (World["LimitHero"], World.List("LimitHeroRanking"));
        int week = board["Week"].OptInt(0);
        if (week == ThisWeek) return rows;
        foreach (var (place, row) in rows.Index())
            if (PrizeFor(place + 1, row["Score"].AsInt()) is { } prize)
                Keep(WaitingPrizes.OpenObject(row["ID"].AsString()), HeroOf(week).StoneID, prize.Stones);
        rows.Clear();
        board["Week"] = ThisWeek;
        return rows;

        static void Keep(JObject waiting, int item, int amount) => waiting[item] = waiting[item].OptInt(0) + amount;
    }

    // Who lacks the score that their place asks for gets the best prize that they do reach.
    LimitHeroPrize? PrizeFor(int place, int score) =>
        Tables.All<LimitHeroPrize>().FirstOrDefault(prize => place <= prize.LastPlace && score >= prize.LeastScore);

    void EnterRanking(int score)
    {
        var rows = Ranking();
        var mine = new JObject { ["ID"] = Me.Profile.ID, ["Nickname"] = Me.Profile.Nickname, ["Score"] = score };
        JToken[] sorted = [.. rows.Where(row => row["ID"].AsString() != Me.Profile.ID).Select(static row => row.Copy()).Append(mine)
            .OrderByDescending(static row => row["Score"].AsInt()).Take(Tables.All<LimitHeroPrize>()[^1].LastPlace)];
        rows.Clear();
        foreach (var row in sorted) rows.Add(row);
    }

    Goods[] HandOutPrizes()
    {
        Ranking();
        Goods[] prizes =
            [.. WaitingPrizes[Me.Profile.ID].OptObject().Select(static prize => new Goods(int.Parse(prize.Name!), prize.AsInt()))];
        WaitingPrizes.Remove(Me.Profile.ID);
        Bag.Give(prizes);
        return prizes;
    }

    sealed record LimitHeroPrize(int LastPlace, int LeastScore, int Stones, string Places, string Text);
}
