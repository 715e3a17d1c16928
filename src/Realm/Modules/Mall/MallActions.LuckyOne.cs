namespace Realm.Modules;

// The one-coin snatch. A pool's number is that of its round; when its time is over, one of the shares sold wins, and the prize is mailed.
sealed partial class MallActions
{
    const string SnatchName = "一元夺宝";
    const int MostPoolsKept = 5;

    /// <summary>Gives the pool that is open, or null.</summary>
    public JArray InitLuckyOne()
    {
        if (SnatchRound() is not { } round) return [null];
        var run = SnatchTimes.Latest(Now);
        return
        [
            new JObject
            {
                ["ID"] = run.Round, ["StartTime"] = run.Start, ["EndTime"] = run.End, ["Reward"] = Goods.Write(PoolOf(run).Item),
                ["TotalCount"] = PoolOf(run).Shares, ["NowCount"] = Sold(round), ["MyCount"] = (int)round.Ranking.ScoreOf(Me.ID),
                ["LuckyName"] = round.LuckyName,
            },
        ];
    }

    [Feature("Mall")]
    public JArray RequestLuckyOneOrder(int poolID, int count)
    {
        var round = SnatchRound();
        Check(round is not null && SnatchTimes.Latest(Now).Round == poolID, "活动时间内才可以购买哦");
        Check(count <= Left(round) - My<PayActions>().Undelivered(PayRoadID.LuckyOne, $"{poolID}"), "购买数量超出剩余数量");
        return My<PayActions>()
            .Open(new(PayRoadID.LuckyOne, OrderType.LuckyOne, $"{poolID}", 1, [new(Bag.First(ItemType.Score), 1)]), count);
    }

    /// <summary>Enters the shares that are paid. Zeros when none was.</summary>
    public LuckyOneReply GetLuckyOneReward()
    {
        var orders = My<PayActions>().Deliver(PayRoadID.LuckyOne);
        if (orders.Length == 0) return new(0, 0, 0, 0);
        var round = SnatchRound();
        int refunded = 0;
        foreach (var order in orders)
        {
            bool isInTime = round is not null && order.Subject == $"{SnatchTimes.Latest(Now).Round}";
            int shares = isInTime ? TakeShares(round!, Me.ID, order.Count) : 0;
            if (shares > 0) NotePaid(round!, shares);
            if (shares < order.Count) Refund(order.Count - shares);
            refunded += order.Count - shares;
        }
        return new((int)(round?.Ranking.ScoreOf(Me.ID) ?? 0), round is null ? 0 : Sold(round), Bag.AmountOf(ItemType.Score), refunded);
    }

    public JArray GetLuckyOneRank() => [SnatchRound()?.Ranking.Leaders("BuyCount") ?? new JArray()];

    /// <summary>Draws the winner of a pool whose time is over.</summary>
    internal void SettleSnatch()
    {
        var round = RoundOf(MallType.One);
        if (round.Start == 0) return;
        var run = SnatchTimes.Latest(round.Start);
        EnterPaid(round);
        if (Now < run.End) return;
        LetResidentsBuy(round, run.End - 1);
        int winner = Draw([.. round.Ranking.Places], static holder => (int)holder.Score).ID;
        round.LuckyName = NameOf(winner);
        Of<MailActions>(winner).Send(SnatchName, $"{Sold(round)}份里摇出一份，是你的。掌柜数了两遍。", PoolOf(run).Item, sentAt: run.End);
        round.Begin(0);
    }

    Schedule SnatchTimes => Schedule.Parse(Tables.Text("Mall.LuckyOneWhen"));

    MallLuckyOne PoolOf(Run run) => TurnOf<MallLuckyOne>(run.Round, static pool => pool.ID);

    Round? SnatchRound()
    {
        SettleSnatch();
        if (SnatchTimes.At(Now) is not { } run) return null;
        var round = RoundOf(MallType.One);
        if (round.Start != run.Start)
        {
            round.Begin(run.Start);
            EnterPaid(round);
        }
        LetResidentsBuy(round, Now);
        return round;
    }

    /// <summary>
    /// What players have paid for, by the pools' numbers. A wrong clock that is put right takes the ranking back, but nobody's money.
    /// </summary>
    JObject PaidShares => World["MallOnePaid"];

    void NotePaid(Round round, int shares)
    {
        round.Tell(Me.Profile.Name, shares, Now);
        PaidShares.OpenObject(SnatchTimes.Latest(round.Start).Round)[Me.ID] = round.Ranking.ScoreOf(Me.ID);
        PaidShares.KeepLatest(MostPoolsKept);
    }

    void EnterPaid(Round round)
    {
        foreach (var paid in PaidShares[SnatchTimes.Latest(round.Start).Round].OptObject())
            if (Request.Realm.HasPlayer(int.Parse(paid.Name!))) round.Ranking.KeepBest(int.Parse(paid.Name!), paid.AsLong());
    }

    void LetResidentsBuy(Round round, long until) => LetResidentsIn(round, until, Tables.Number("Mall.LuckyOneVisitMinutes"),
        resident => TakeShares(round, resident.ID, 1 + Random.Next(Tables.Number("Mall.LuckyOneVisitShares"))));

    int TakeShares(Round round, int playerID, int wanted)
    {
        int shares = Math.Min(wanted, Left(round));
        if (shares > 0) round.Ranking.Add(playerID, shares);
        return shares;
    }

    static int Sold(Round round) => (int)round.Ranking.Places.Sum(static holder => holder.Score);
    int Left(Round round) => Math.Max(0, PoolOf(SnatchTimes.Latest(round.Start)).Shares - Sold(round));

    // The score came with the order a moment ago. If it stayed, the same tickets would earn it again each week.
    void Refund(int shares)
    {
        Bag.Take(ItemType.Score, shares);
        My<MailActions>().Send(SnatchName, $"钱到的时候，这{shares}份已经没有了。原数退成代金券，积分只算买到的。",
            [new(Bag.First(ItemType.CashTicket), shares)]);
    }

    sealed record MallLuckyOne(int ID, int Shares, Goods[] Item);
}
