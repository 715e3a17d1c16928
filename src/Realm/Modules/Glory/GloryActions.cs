namespace Realm.Modules;

/// <summary>Glory's team, fights and chests.</summary>
sealed partial class GloryActions() : TicketActions(ModGlory.ArenaKeys)
{
    const string Feature = "Glory";
    const int RivalsDrawnFrom = 6, RivalsWhoWait = 5;

    [Feature(Feature)]
    public GloryStateReply GetState()
    {
        Settle();
        CloseFight(isWon: false);
        var chests = JArray.From(Enumerable.Range(0, GloryData.ChestSlots), slot => (int)StateOf(slot));
        return new(Season.Number, Season.EndTime, ScoreOf(Me.ID), Mine["Best"].OptInt(0), chests, Leaders(), Scores.PlaceOf(Me.ID));
    }

    /// <summary>Unlike GetState it ends no fight, whose result may still be on its way after a login.</summary>
    [Feature(Feature)]
    public GloryScoreReply GetScore()
    {
        Settle();
        return new(Season.Number, Season.EndTime, ScoreOf(Me.ID));
    }

    [Feature(Feature)]
    public JArray GetTeam() => [Team];

    [Feature(Feature)]
    public void SetTeam(JArray heroes)
    {
        if (!heroes.All(static hero => hero is JInt)) throw Refusal.WrongRequest("This is no team");
        int[] ids = heroes.ToArray(id => Heroes.Find(id.AsInt()).ID);
        Check(ids.Length > 0, "请先设置上阵英雄");
        Check(ids.Distinct().Count() == ids.Length, "英雄重复");
        Check(ids.Length <= Misc("PlayHeroCount"), $"封神台出场英雄最多为{Misc("PlayHeroCount")}人");
        Check(ids.Count(IsDefender) <= MostDefenders, $"最多上阵{MostDefenders}名防御型英雄");
        Mine["Team"] = heroes.Copy();
    }

    [Feature(Feature)]
    public JArray BuyTicket(int season)
    {
        CheckOpen(season);
        return SellTicket();
    }

    /// <summary>Gives the rival of the next fight, who stays the same until that has begun.</summary>
    [Feature(Feature)]
    public JArray RefreshEnemy(int season)
    {
        CheckOpen(season);
        Check(Team.Count > 0, "请先设置出战队伍哦！");
        if (Offered == 0) Offered = DrawRival();
        return [WithStanding(Of<GloryActions>(Offered).ShowTeam(), Offered)];
    }

    /// <summary>Gives the fights begun today.</summary>
    [Feature(Feature)]
    public JArray Start(int season, string rivalID)
    {
        CheckOpen(season);
        Check(Offered != 0 && rivalID == $"{Offered}", "对手已经变了，请重新匹配");
        CloseFight(isWon: false);
        My<BattleActions>().Begin(GameMode.Glory, Offered);
        Mine["Fight"] = new JObject { ["Rival"] = Offered, ["Season"] = season };
        Offered = 0;
        return [UseTicket()];
    }

    /// <summary>Gives the player's score and the rival's. Season and grade are those that the realm knows, whatever is told.</summary>
    public JArray Win(int season, string rivalID, int grade) => End(NumberOf(rivalID), isWon: true);
    public JArray Fail(int season, string rivalID, int grade) => End(NumberOf(rivalID), isWon: false);

    /// <summary>Gives what the chest held as [item, amount], and item rows.</summary>
    [Feature(Feature)]
    public JArray GetReward(int season, int slot)
    {
        Settle();
        Check(StateOf(slot) != GloryChestState.Locked, "当前宝箱未解锁");
        CountToday(GloryChestInfo.KeyOf(slot + 1), 1, info: "当前奖励已领取");
        var goods = ChestIn(slot)!.Item;
        Bag.Give(goods);
        return [Mail.Write(goods), Bag.Rows];
    }

    /// <summary>Gives the player's place and the first players of the present season, also to those who can't fight yet.</summary>
    public JArray GetLeaderBoard(int season)
    {
        Settle();
        return [Scores.PlaceOf(Me.ID), Leaders()];
    }

    [Feature(Feature)]
    public JArray GetBattleLog(int season)
    {
        Settle();
        return [ShowFights()];
    }

    int Offered { get => Mine["Offered"].OptInt(0); set => Mine["Offered"] = value; }
    int MostDefenders => Math.Max(1, Misc("FrontHeroLimit"));
    int Grade => Math.Max(1, Tables.All<Glory>().Count(grade => grade.Score <= ScoreOf(Me.ID)));

    // Residents field their strongest.
    JArray Team => !IsResident(Me.ID) ? Mine["Team"].OptArray().Copy().AsArray()
        : JArray.From(My<TeamActions>().Strongest.Except(My<TeamActions>().Strongest.Where(IsDefender).Skip(MostDefenders))
            .Take(Misc("PlayHeroCount")), static id => id);

    int TeamPower => My<TeamActions>().PowerOf(Team);

    protected override int TicketsOf(VIP level) => level.LimitBuyGloryTicket;

    bool IsDefender(int heroID) => (CareerType)Tables.Find<Hero>(heroID)!.CareerID is CareerType.PArmor or CareerType.MArmor;
    JObject ShowTeam() => My<TeamActions>().Show(Team, new JNull());
    JArray Leaders() => JArray.From(Scores.Places.Take(Ranking.Shown), entry => WithStanding(ProfileOf(entry.ID), entry.ID));

    JObject WithStanding(JObject profile, int playerID) =>
        profile.Merge(new() { ["Ranking"] = Scores.PlaceOf(playerID), ["Score"] = ScoreOf(playerID), ["WinCount"] = WinsOf(playerID) });

    // Until a grade's own chest opens, that of the grade below stands in for it, or a rise would cost what the day had in store.
    GloryChest? ChestIn(int slot) => Tables.All<Glory>().Take(Grade)
        .Select(grade => grade.Chests.ElementAtOrDefault(slot) is { } id ? Tables.Find<GloryChest>(id) : null)
        .LastOrDefault(chest => chest?.Score <= ScoreOf(Me.ID));

    GloryChestState StateOf(int slot) => Me.Today[GloryChestInfo.KeyOf(slot + 1)].OptInt(0) > 0 ? GloryChestState.Rewarded
        : ChestIn(slot) is not null ? GloryChestState.UnLocked : GloryChestState.Locked;

    // By what the player could field, so that a weak team draws no weak rivals; the higher the grade, the stronger they are. Some are
    // younger than glory asks for, or those who have just come would find nobody whom they can beat. Whoever has just fought waits.
    int DrawRival()
    {
        int[] latest = [.. Fights.Take(RivalsWhoWait).Select(static fight => fight["Enemy"].AsInt())];
        double wanted = UsualPowerOf(Me.ID) * Tables.All<Glory>()[Grade - 1].RivalPower;
        int[] nearest = [.. Residents.All.Where(resident => resident.HasOpened(Feature, orAlmost: Misc("YoungerRivals")))
            .Select(static resident => resident.ID)
            .Concat(RealPlayers.Where(id => id != Me.ID)).OrderBy(latest.Contains).ThenBy(id => Math.Abs(UsualPowerOf(id) - wanted))
            .Take(RivalsDrawnFrom)];
        return Draw(nearest, static _ => 1);
    }

    int UsualPowerOf(int playerID) => Residents.Find(playerID)?.TeamPower ?? Of<TeamActions>(playerID).BestPower;

    JArray End(int rival, bool isWon) => My<BattleActions>().End(GameMode.Glory, rival, isWon, _ =>
    {
        Settle();
        int before = ScoreOf(Me.ID), highest = Tables.All<Glory>()[^1].Score;
        CloseFight(isWon);
        if (before < highest && ScoreOf(Me.ID) >= highest) Me.Deeds.Add("GloryChampion");
        Me.Deeds.Add("PlayGlory");
        return [ScoreOf(Me.ID), ScoreOf(rival)];
    });

    // Who begins another or stands before the board again has left the last one, or a losing fight could be called off.
    // One that outlasts its season changes no score.
    void CloseFight(bool isWon)
    {
        if (Mine["Fight"] is not JObject fight) return;
        if (IsOpen && fight["Season"].AsInt() == Season.Number) Decide(Me.ID, fight["Rival"].AsInt(), isWon, Now);
        Mine["Fight"] = null;
    }

    sealed record Glory(int ID, string Name, int Score, float RivalPower, int? ChestID_1, int? ChestID_2, int? ChestID_3)
    {
        public int?[] Chests => [ChestID_1, ChestID_2, ChestID_3];
    }

    sealed record GloryChest(int ID, int Score, Goods[] Item);
    sealed record Hero(int ID, int CareerID);
}
