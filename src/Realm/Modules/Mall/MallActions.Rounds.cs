namespace Realm.Modules;

// What the lucky cat and the snatch share: a round with its ranking and its ticker, in which residents take part as time passes.
sealed partial class MallActions
{
    const int LongestCatchUp = 14 * GameCalendar.Day;

    /// <summary>Gives the ticker's lines that are newer than a time, the oldest first.</summary>
    public JArray GetMallBroadcast(int type, int roundID, long lastTime)
    {
        var round = (MallType)type switch
        {
            MallType.LuckyCat => CatRound(),
            MallType.One => SnatchRound(),
            _ => throw Refusal.Because("活动不存在"),
        };
        var lines = round?.Ticker.Where(line => line["Time"].AsLong() > lastTime) ?? [];
        return [JArray.From(lines, static line => line.Copy())];
    }

    Round RoundOf(MallType type) => new(World[$"Mall{type}"], OpenRanking($"Mall{type}Ranking"));

    /// <summary>Plays the residents' visits up to a time. A visit gives what the ticker is to tell, or 0.</summary>
    void LetResidentsIn(Round round, long until, int minutesApart, Func<Resident, int> visit)
    {
        round.NextVisit = Math.Max(round.NextVisit, until - LongestCatchUp);
        for (; round.NextVisit <= until; round.NextVisit += Random.Next(30 * minutesApart, 90 * minutesApart))
        {
            var resident = Residents.All[Random.Next(Residents.All.Count)];
            int amount = visit(resident);
            if (amount > 0) round.Tell(resident.Nickname, amount, round.NextVisit);
        }
    }

    sealed class Round(JObject json, Ranking ranking) : Record(json)
    {
        public Ranking Ranking => ranking;

        /// <summary>0 while none is under way.</summary>
        public long Start { get => Get(0L); set => Set(value); }
        public long NextVisit { get => Get(0L); set => Set(value); }
        public string LuckyName { get => Get(""); set => Set(value); }
        public JArray Ticker => List();

        public void Begin(long start)
        {
            Start = NextVisit = start;
            Ticker.Clear();
            ranking.Clear();
        }

        // Games ask for what is newer than their last line, so no two lines may have the same time.
        public void Tell(string nickname, int amount, long time)
        {
            time = Math.Max(time, Ticker.Last is { } last ? last["Time"].AsLong() + 1 : 0);
            Ticker.Add(new JObject { ["Nickname"] = nickname, ["Amount"] = amount, ["Time"] = time });
            Ticker.KeepLatest(ModMall.BROADCASTNUM);
        }
    }
}
