namespace Realm.Modules;

/// <summary>A guild's own boss: one round at a time and one a day, called up for renown and paid by mail when it is over.</summary>
[Feature("GuildBoss")]
sealed class GuildBossActions : BossActions
{
    const int FirstAnnouncement = 1_000_000, SecondsBetweenCalls = 30 * 60; // the world boss has the low numbers

    /// <param name="isAtTheDoor">Whether the member has come for it: then the residents call one up, which stays for a time.</param>
    public GuildBossStateReply GetBossState(bool isAtTheDoor = true)
    {
        var guild = My<GuildActions>().Own;
        var lair = Settle(guild);
        bool isLeftToResidents = IsResident(guild.Master.ID) && !guild[Me.ID]!.IsOfficer;
        if (isAtTheDoor && isLeftToResidents && Now >= lair.NextOpen && guild.Renown >= Setting("ResetCost"))
            Call(guild, OneFor(Now));
        var records = JArray.From(lair.Records, static record => new JArray { int.Parse(record.Name!), record.AsLong() });
        return new(records, lair.NextOpen, lair.Last?.Field, lair.Last?.CloseTime ?? 0);
    }

    public GuildBossCallReply BuyBossField(int bossID)
    {
        var guild = My<GuildActions>().OwnAs(GuildDuty.Elder);
        var lair = Settle(guild);
        Check(Now >= lair.NextOpen, "今天已经召唤过了，明天再来");
        Check(guild.Renown >= Setting("ResetCost"), "帮会声望不足");
        var round = Call(guild, Tables.Find<GuildBoss>(bossID) ?? throw Refusal.Because("没有这位首领"));
        return new(round.OpenTime, round.CloseTime, guild.Renown, lair.NextOpen);
    }

    public JArray GetLastLeaderBoard()
    {
        var last = Settle(My<GuildActions>().Own).Last;
        return [Leaders(last is null ? [] : Watch(last), int.MaxValue)];
    }

    public BossFieldReply Enter()
    {
        var round = OpenRound;
        var reply = Enter(round);
        var field = new JObject
        {
            ["BossID"] = round.Field, ["StartTime"] = round.OpenTime, ["EndTime"] = round.CloseTime, ["TotalDamage"] = reply.Field.AsLong(),
        };
        return reply with { Field = field };
    }

    public void Leave() => Leave(LastFought);

    /// <summary>A player fights for one guild a day, so changing guilds brings no second reward.</summary>
    public JArray Start(JArray buffs)
    {
        int guild = My<GuildActions>().Own.ID;
        var round = OpenRound;
        long dayEnd = Request.Realm.Calendar.NextDay(round.OpenTime);
        Check(Fought["Guild"].OptInt(guild) == guild || Fought["DayEnd"].AsLong() < dayEnd, "今天已经替别的帮会讨伐过了");
        CatchUp();
        Fought["Guild"] = guild;
        Fought["DayEnd"] = dayEnd;
        Me.Deeds.Add("PlayGuildBoss");
        return Start(round, buffs);
    }

    // The room names a field in these three, which a guild's boss doesn't need.
    public JArray EnterRoom(int field, int representative, params JToken[] heroes) => EnterRoom(OpenRound, representative);
    public void LeaveRoom(int field) => LeaveRoom(LastFought);
    public void ReportDamage(int field, long damage) => ReportDamage(FoughtRound, damage);

    public JArray GemRevive() => GemRevive(OpenRound);
    public JArray GetLeader() => GetLeader(FoughtRound);
    public JArray GetLeaderDamage(JArray players) => GetLeaderDamage(FoughtRound, players);

    public AttemptReply BattleOver(long damage)
    {
        var reply = BattleOver(FoughtRound, damage);
        CatchUp(); // the round may only have waited for this
        return reply;
    }

    /// <summary>Pays the round in which the player fought last if it is over, also in a guild that they have left.</summary>
    internal void CatchUp()
    {
        if (FoughtFor is { } guild) Settle(guild);
    }

    /// <summary>Ends and pays an open round, before its guild is dissolved.</summary>
    internal void BreakOff(Guild guild)
    {
        var lair = LairOf(guild);
        if (lair.Last is not { IsPaid: false } round) return;
        round.CloseTime = Math.Min(round.CloseTime, Now);
        Pay(lair, round, dueAt: null);
        My<BroadcastActions>().Repeal(FirstAnnouncement + guild.ID);
    }

    /// <summary>
    /// On a day that has gone by without a member at the door the residents have called one up and fought it alone. By now it is gone, also
    /// if the officer came shortly before the day's end.
    /// </summary>
    internal void LookIn(Guild guild, long time)
    {
        var lair = Settle(guild);
        if (Request.Realm.Calendar.NextDay(time) > Now) return;
        time = Math.Min(time, Now - 60 * Setting("OpenMinutes") - BossRules.LastBlowSeconds);
        if (time < lair.NextOpen) return;
        Pay(lair, Open(guild, OneFor(time), time), dueAt: null);
    }

    protected override string Prize => "帮会首领奖励";

    JObject Fought => Me["_GuildBoss"];
    Guild? FoughtFor => Fought["Guild"].GetInt() is { } id ? My<GuildActions>().Guilds.Find($"{id}") : null;
    BossRound? LastFought => FoughtFor is { } guild ? LairOf(guild).Last : null;
    BossRound FoughtRound => LastFought ?? throw Refusal.Because("战斗尚未开始");

    BossRound OpenRound => LairOf(My<GuildActions>().Own).Last is { IsPaid: false } round && Now < round.CloseTime
        ? round : throw Refusal.Because("首领的影子已经散了");

    static Lair LairOf(Guild guild) => new(guild.Section("Boss"));

    /// <summary>The residents take turns with the bosses.</summary>
    GuildBoss OneFor(long time) => Tables.All<GuildBoss>()[time / GameCalendar.Day % Tables.All<GuildBoss>().Length];

    BossRound Call(Guild guild, GuildBoss boss)
    {
        var round = Open(guild, boss, Now);
        guild.SpentPrestige += Setting("ResetCost");
        string name = Engine.Label.Escape(My<GuildActions>().Guilds.NameOf(guild));
        My<BroadcastActions>().Announce(FirstAnnouncement + guild.ID, $"帮会“{name}”召来了首领的影子，帮众速去讨伐！", SecondsBetweenCalls,
            round.CloseTime);
        return round;
    }

    BossRound Open(Guild guild, GuildBoss boss, long time)
    {
        var lair = LairOf(guild);
        var residents = guild.Members.Select(member => Residents.Find(member.ID)).OfType<Resident>();
        var round = new BossRound(new())
        {
            Field = boss.ID, OpenTime = time, CloseTime = time + 60 * Setting("OpenMinutes"),
            Visits = [.. PlanVisits(residents, time, 60 * Setting("ResidentMinutes"))],
        };
        lair.Round = round.Json;
        lair.NextOpen = Math.Max(Request.Realm.Calendar.NextDay(time), round.CloseTime + BossRules.LastBlowSeconds);
        return round;
    }

    Lair Settle(Guild guild)
    {
        var lair = LairOf(guild);
        if (lair.Last is { } round && IsDue(round)) Pay(lair, round, dueAt: round.CloseTime);
        return lair;
    }

    void Pay(Lair lair, BossRound round, long? dueAt)
    {
        round.IsPaid = true;
        if (Tables.Find<GuildBoss>(round.Field) is not { } boss) return; // new game data have dropped it
        var places = round.Places(round.CloseTime);
        lair.Records[boss.ID] = Math.Max(lair.Records[boss.ID].OptLong(0), TotalOf(places));
        int level = (int)(TotalOf(places) / boss.Life) + 1;
        foreach (var fighter in round.Fighters.Where(static fighter => fighter.TotalDamage > 0))
        {
            int place = PlaceOf(fighter.ID, places);
            string words = $"影子散了，全会一共打到第{level}层。你造成{fighter.TotalDamage}点伤害，排第{place}名。墙已经重新刷过，这是你的那份。";
            var goods = RewardOfPlace(Tables.All<GuildBossReward>(), boss.ID, place, level);
            Of<MailActions>(fighter.ID).Send(Prize, words, goods, "聚义伯", sentAt: dueAt);
        }
    }

    sealed class Lair(JObject json) : Record(json)
    {
        public JObject Round { get => Group(); set => Set(value); }
        public long NextOpen { get => Get(0L); set => Set(value); }

        /// <summary>The most damage of a round, by the bosses' numbers.</summary>
        public JObject Records => Group();

        public BossRound? Last => Round.Count > 0 ? new(Round) : null;
    }

    sealed record GuildBoss(int ID, long Life);

    sealed record GuildBossReward(int ID, int Ranking, Goods[] Reward, double Reward1_Extra, double Reward2_Extra, double Reward3_Extra)
        : IBand
    {
        public double[] Extras => [Reward1_Extra, Reward2_Extra, Reward3_Extra];
    }
}
