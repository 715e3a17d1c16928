namespace Realm.Modules;

/// <summary>The pinnacle arena's matches and their log.</summary>
sealed partial class PinnacleArenaActions() : LadderActions(ModPinnacleArena.ArenaKeys, "PinnacleArenaFirst")
{
    const string Pinnacle = "PinnacleArena";

    /// <summary>Everybody may ask.</summary>
    public PinnacleStateReply GetState()
    {
        Settle();
        int place = Ladder.PlaceOf(Me.ID);
        return new(Season.ID, Season.End, place, place, PlayedToday, LastTime, LockedAt: 0, Best, WorshipMoney, Ladder.Count);
    }

    /// <summary>Has nothing to take over: others always see the player's heroes as they are.</summary>
    public void SyncInfo() => Settle();

    /// <summary>Gives new rivals. They are fought with as many teams as they have now, wherever they stand by then.</summary>
    [Feature(Pinnacle)]
    public JArray RefreshEnemy()
    {
        CheckSeason();
        int[] rivals = Offer(anew: true);
        Mine["Bouts"] = new JObject();
        foreach (int rival in rivals) Mine["Bouts"].AsObject()[rival] = TeamsOf(rival);
        return [JArray.From(rivals, id => ShowRival(id, withTeams: true))];
    }

    [Feature(Pinnacle)]
    public void Start(string rivalID)
    {
        CheckSeason();
        var notes = Challenge(GameMode.PinnacleArena, rivalID);
        int rival = NumberOf(rivalID), bouts = Mine["Bouts"][$"{rival}"].AsInt();
        notes["Season"] = Season.ID;
        notes["Bouts"] = bouts;
        notes["Defenders"] = Side(rival).Remember(Side(rival).Defenders(bouts));
        if (Best == 0)
        {
            Best = Ladder.PlaceOf(Me.ID);
            notes["IsFirst"] = true;
        }
        Me.Deeds.Add("PlayPinnacleArena");
    }

    /// <summary>Gives a <see cref="PinnacleWinReply"/>.</summary>
    public JArray Win(JObject match) => End(match, isWon: true, before =>
    {
        int place = Ladder.PlaceOf(Me.ID);
        var (gems, coins) = PayNewBest(place);
        if (place == 1 && before > 1) My<BroadcastActions>().Praise("七阵连战，登上了巅峰竞技场的山顶");
        JArray extra = coins > 0 ? [new JArray { Bag.First(ItemType.PinnacleArenaCoin), coins }] : [];
        return new PinnacleWinReply(place, Best, gems, Bag.AmountOf(ItemType.Gem), extra, Bag.Rows);
    });

    public JArray Fail(JObject match) => End(match, isWon: false, static _ => []);

    [Feature(Pinnacle)]
    public JArray GetBattleLog()
    {
        Settle();
        return [JArray.From(Fights, match => new JObject
        {
            ["Index"] = match["Index"].AsInt(), ["Result"] = match["Win"].AsBool(), ["BattleTime"] = match["Time"].AsLong(),
            ["PreRanking"] = match["Ranking"].AsInt() + match["RankingChange"].AsInt(), ["CurRanking"] = match["Ranking"].AsInt(),
            ["Enemy"] = ProfileOf(match["Enemy"].AsInt()), ["Self"] = ProfileOf(Me.ID), ["IsDefence"] = match["IsDefence"].AsBool(),
        })];
    }

    /// <summary>Gives "ResultDetail", "SelfTeam" and "EnemyTeam".</summary>
    [Feature(Pinnacle)]
    public JArray GetBattleLogDetail(int index) =>
        [Fights.FirstOrDefault(match => match["Index"].AsInt() == index)?["Detail"].Copy() ?? throw Refusal.Because("这场对战已经记不清了")];

    /// <summary>Over all seasons; 0 before the first match.</summary>
    int Best { get => Mine["Best"].OptInt(0); set => Mine["Best"] = value; }

    protected override int TicketsOf(VIP level) => level.LimitBuyPinnacleArenaTicket;
    protected override LadderActions Twin(int playerID) => Side(playerID);

    /// <summary>Looking at rivals gives no place; the first match of a season does.</summary>
    protected override int PlaceToOfferFor()
    {
        int place = Ladder.PlaceOf(Me.ID);
        return place > 0 ? place : Ladder.Count + 1;
    }

    protected override void BeChallenged(Resident challenger, int defender, long time)
    {
        var attack = Side(challenger.ID);
        var defence = Side(defender);
        var coming = attack.Defenders(TeamsOf(defender));
        var waiting = defence.Defenders(TeamsOf(defender));
        bool[] bouts = [.. coming.Zip(waiting, (one, other) => Beats(attack.PowerOf(one), defence.PowerOf(other)))];
        bool isWon = bouts.Count(static won => won) > bouts.Length / 2;
        Count(challenger.ID, defender, isWon, time, bouts, attack.Remember(coming), defence.Remember(waiting));
    }

    PinnacleArenaActions Side(int playerID) => Of<PinnacleArenaActions>(playerID);

    /// <param name="reply">Is told the place that the player had before.</param>
    JArray End(JObject match, bool isWon, Func<int, JArray> reply)
    {
        int rival = NumberOf(match["EnemyID"].GetString() ?? "");
        return My<BattleActions>().End(GameMode.PinnacleArena, rival, isWon, notes =>
        {
            int planned = notes["Bouts"].AsInt();
            bool[] bouts = match["ResultDetail"].OptArray().ToArray(static won => won.OptBool(false));
            Check(bouts.Length <= planned && (!isWon || bouts.Count(static won => won) > planned / 2), "战斗结果有误");
            var teams = ReadTeams(match, planned);
            Settle();
            int before = Ladder.PlaceOf(Me.ID);
            if (notes["Season"].AsInt() != Season.ID || Season.IsPaid) return reply(before); // the season has ended during the match
            Count(Me.ID, rival, isWon, Now, bouts, Remember(teams), notes["Defenders"].AsObject());
            // The board shows newcomers this place, so their log begins there; a loss is never shown as a rise.
            if (isWon && notes["IsFirst"].IsValid) Fights.First()["RankingChange"] = Misc("FirstRanking") - Ladder.PlaceOf(Me.ID);
            return reply(before);
        });
    }

    /// <param name="bouts">True for those that the challenger has won.</param>
    void Count(int challenger, int defender, bool isWon, long time, bool[] bouts, JObject challengers, JObject defenders) =>
        Decide(challenger, defender, isWon, time, isDefence => new()
        {
            ["Index"] = Side(isDefence ? defender : challenger).NextLogIndex(),
            ["Detail"] = new JObject
            {
                ["ResultDetail"] = JArray.From(bouts, won => won != isDefence),
                ["SelfTeam"] = (isDefence ? defenders : challengers).Copy(), ["EnemyTeam"] = (isDefence ? challengers : defenders).Copy(),
            },
        });

    int NextLogIndex() => (Fights.FirstOrDefault()?["Index"].AsInt() ?? 0) + 1;

    // Each place pays once, when the player first comes as far.
    (int Gems, int Coins) PayNewBest(int place)
    {
        if (place < 1 || place >= Best) return (0, 0);
        var passed = Enumerable.Range(place, Best - place).Select(BandOf<PinnacleArenaReward>).OfType<PinnacleArenaReward>().ToList();
        int gems = passed.Sum(static band => band.BestGem);
        int coins = passed.Sum(static band => band.BestCoin);
        Best = place;
        Bag.Give(ItemType.Gem, gems);
        Bag.Give(ItemType.PinnacleArenaCoin, coins);
        return (gems, coins);
    }
}
