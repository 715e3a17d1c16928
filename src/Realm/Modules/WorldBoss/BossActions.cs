namespace Realm.Modules;

/// <summary>
/// What all bosses share that many players fight: a team, attempts whose damage is believed as far as that team could deal it, the
/// wait after each, and a room. A kind of boss finds the round that a request means, and hands it to the methods here.
/// </summary>
abstract partial class BossActions : ModuleActions
{
    // The game's clock and this one differ by up to a second each way.
    const int ClockSlack = 2;

    /// <summary>The module word, with which its pushes and its keys in "Misc" begin too.</summary>
    protected string Module => GetType().Name[..^"Actions".Length];

    /// <summary>The title of the mail that a round is paid with.</summary>
    protected abstract string Prize { get; }

    JArray Team => Me.List($"_{Module}Team");

    public JArray GetTeam() => [Team.Copy()];

    public void SetTeam(JArray heroes)
    {
        My<TeamActions>().CheckHeroes(heroes);
        Team.Clear();
        foreach (var hero in heroes) Team.Add(hero.Copy());
    }

    protected BossFieldReply Enter(BossRound round)
    {
        var me = round.Join(Me.ID);
        var places = round.Places(Now);
        me.IsIn = true;
        me.Seen = Now;
        me.Ranking = PlaceOf(Me.ID, places);
        me.LeaderMark = MarkOf(places);
        var mine = new JObject
        {
            ["TotalDamage"] = me.TotalDamage, ["DeadCD"] = me.DeadCD, ["PlayedTimes"] = me.PlayedTimes, ["GemRevive"] = me.GemRevive,
            ["Ranking"] = me.Ranking,
        };
        return new(TotalOf(places), me.LeaderMark, mine);
    }

    protected void Leave(BossRound? round)
    {
        LeaveRoom(round);
        round?.Find(Me.ID)?.IsIn = false;
    }

    /// <summary>Gives item rows. An attempt that was never ended is forgotten; its damage stays.</summary>
    protected JArray Start(BossRound round, JArray buffs)
    {
        var me = round.Join(Me.ID);
        Check(!My<MailActions>().HasSent(Prize, round.CloseTime), "本场奖励已经发放"); // by a clock that ran ahead
        Check(!IsWaiting(me, ClockSlack), "队伍尚未复活");
        My<TeamActions>().CheckHeroes(Team);
        Check(buffs.All(buff => buff.GetInt() is { } id && Tables.Find<WorldBossBuff>(id) is not null), "没有这种激励");
        foreach (int buff in buffs.Select(static buff => buff.AsInt()).Distinct()) Bag.Take(buff, 1);
        int strongest = Team.OfType<JInt>().Max(id => HeroGrowth.Of(Heroes.Find(id.AsInt()), Tables).Power); // one fights at a time
        me.Since = Now;
        me.Dealt = 0;
        me.DeadCD = 0;
        me.MostASecond = (long)(strongest * Tables.Real("WorldBoss.MostDamageByPower"));
        return [Bag.Rows];
    }

    protected void ReportDamage(BossRound round, long damage)
    {
        Count(round, damage);
        TellNews(round);
    }

    /// <summary>A repeat changes nothing.</summary>
    protected AttemptReply BattleOver(BossRound round, long damage)
    {
        var me = Count(round, damage);
        if (me.Since != 0)
        {
            me.Since = 0;
            me.DeadCD = Now;
            me.PlayedTimes++;
        }
        TellNews(round);
        return new(TotalOf(round.Places(Now)), me.TotalDamage, me.DeadCD, me.PlayedTimes);
    }

    /// <summary>Gives the gems that are left, and how many revivals have been bought in the round.</summary>
    protected JArray GemRevive(BossRound round)
    {
        var me = round.Find(Me.ID);
        Check(me is not null && IsWaiting(me, 0), "队伍无需复活");
        Bag.Take(ItemType.Gem, Setting("TeamReviveGemCost_a") + Setting("TeamReviveGemCost_b") * me.GemRevive);
        me.DeadCD = 0;
        me.GemRevive++;
        return [Bag.AmountOf(ItemType.Gem), me.GemRevive];
    }

    /// <summary>Profiles with "Ranking" and "TotalDamage".</summary>
    protected JArray Leaders((int ID, long Damage)[] places, int count) => new(places.Take(count).Select((entry, index) =>
    {
        var leader = ProfileOf(entry.ID);
        leader["Ranking"] = index + 1;
        leader["TotalDamage"] = entry.Damage;
        return leader;
    }));

    protected int Setting(string key) => Tables.Number($"{Module}.{key}");

    protected static long TotalOf((int ID, long Damage)[] places) => places.Sum(static entry => entry.Damage);

    /// <summary>From 1; 0 without damage.</summary>
    protected static int PlaceOf(int playerID, (int ID, long Damage)[] places) =>
        Array.FindIndex(places, entry => entry.ID == playerID) + 1;

    // A fall that lies in the future was before the clock was set back, and is long over.
    bool IsWaiting(BossFighter fighter, int slack) =>
        fighter.DeadCD != 0 && Now >= fighter.DeadCD && Now - fighter.DeadCD < Setting("TeamReviveCD") - slack;

    // Too much is cut and not refused: the game would offer it again for ever.
    BossFighter Count(BossRound round, long damage)
    {
        var me = round.Find(Me.ID);
        Check(me is not null && (me.Since != 0 || me.PlayedTimes > 0), "战斗尚未开始");
        Check(damage >= 0, "伤害有误");
        if (me.Since == 0 || round.IsPaid) return me;
        long seconds = Math.Max(Math.Min(Now, round.CloseTime) - me.Since, 0) + Tables.Number("WorldBoss.BurstSeconds");
        long counted = Math.Clamp(seconds * me.MostASecond - me.Dealt, 0, damage);
        me.Dealt += counted;
        me.TotalDamage += counted;
        return me;
    }

    protected sealed record WorldBossBuff(int ID, int CurrencyID, int CurrencyAmount);
}
