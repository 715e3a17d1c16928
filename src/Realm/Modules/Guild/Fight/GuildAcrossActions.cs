namespace Realm.Modules;

/// <summary>The fight between guilds: the player's sign-up and battles.</summary>
[Feature(FeatureName)]
sealed partial class GuildAcrossActions : ModuleActions
{
    const string FeatureName = "GuildAcross";

    public GuildAcrossReply InitInfo()
    {
        var guild = My<GuildActions>().Own;
        var week = Settle();
        var day = (GuildAcrossFightStage)WeekdayOf(Now);
        var joined = week.Fighters.Where(fighter => week.Day == Now.GetDayStart() && fighter.Guild == guild.ID)
            .OrderByDescending(static fighter => fighter.Power);
        return new(ShowOwn(guild), ShowGuilds(week.GuildsIn(week.Stage).OrderByDescending(static standing => standing.Power)),
            JArray.From(joined, static fighter => $"{fighter.ID}"), day == GuildAcrossFightStage.RestDay || week.IsIn(guild.ID), day);
    }

    /// <summary>Also changes a team that has been signed up. Combo skills and power are taken from the player's document instead.</summary>
    public void SignUp(JArray heroes, JArray comboSkills, int power, JToken pet)
    {
        var guild = OwnContender();
        Check(IsBetween("SignUpStartTime", "SignUpDeadline"), "当前不在报名时间内！");
        CheckTeam(heroes);
        Mine["Team"] = heroes.Copy();
        bool hasPet = My<TeamActions>().FindPet(pet) is not null;
        Mine["Pet"] = !hasPet ? null : new JObject { ["ID"] = pet["ID"].AsInt(), ["Index"] = pet["Index"].OptInt(0) };
        Week.Enlist(Me.ID, guild.ID, My<TeamActions>().PowerOf(heroes), Now);
        Week.Entrants[Me.ID] = guild.ID;
        AddUp();
    }

    /// <summary>Gives the opponent, who stays the same until a result has come.</summary>
    public JArray Start()
    {
        var guild = OwnContender();
        Check(IsBetween("FightStartTime", "FightEndTime"), "当前不在帮战时间内");
        var me = Week[Me.ID];
        Check(me is not null && me.Guild == guild.ID, "遗憾错过今日报名时间，无法进入挑战");
        Check(Me.Today[GuildAcrossFight.PlayedKey].OptInt(0) < Misc("PlayLimit"), "已达到今日战斗次数上限，无法再次挑战");
        var enemy = OpponentOf(me, Week.Fighters, me.WinCount + me.FailCount);
        Check(enemy is not null, "今日没有别的帮会应战");
        My<BattleActions>().Begin(GameMode.GuildAcross, enemy.ID)["Day"] = Week.Day;
        return [WithResults(Of<GuildAcrossActions>(enemy.ID).ShowTeam(), enemy)];
    }

    /// <summary>Both give the battles that the player has fought today.</summary>
    public JArray Win(string enemyID, string enemyGuildID) => End(enemyID, isWon: true);
    public JArray Fail(string enemyID, string enemyGuildID) => End(enemyID, isWon: false);

    /// <summary>Takes whoever leaves the guild off the evening's list, unless others may be fighting their team already.</summary>
    internal void Withdraw(int playerID)
    {
        if (Week[playerID] is null || Week.Day != Now.GetDayStart() || Now >= At(Week.Day, "FightStartTime")) return;
        Week.Roster.Remove($"{playerID}");
        AddUp();
    }

    FightWeek Week => new(World["GuildFight"]);
    JObject Mine => Me["_GuildFight"];
    Guilds Guilds => new(Request);

    int Misc(string key) => Tables.Number($"{FeatureName}.{key}");

    Guild OwnContender()
    {
        var guild = My<GuildActions>().Own;
        Check(WeekdayOf(Now) != (int)GuildAcrossFightStage.RestDay, "周日休战时间");
        Check(Settle().IsIn(guild.ID), "遗憾未能晋级比赛，下周再战！");
        return guild;
    }

    void CheckTeam(JArray heroes)
    {
        My<TeamActions>().CheckHeroes(heroes);
        int[] ids = [.. heroes.OfType<JInt>().Select(static id => id.AsInt())];
        Check(ids.All(id => IsAdmitted(id, Now)), "该英雄今日不能上阵");
        Check(ids.Count(IsGuard) <= MostGuards, "御类英雄上阵个数已满!");
    }

    // It counts for the guild that the player has signed up with, even if they have been sent away during the battle.
    JArray End(string enemyID, bool isWon)
    {
        Check(int.TryParse(enemyID, out int id), "玩家不存在");
        return My<BattleActions>().End(GameMode.GuildAcross, id, isWon, notes =>
        {
            var week = Settle();
            Check(week.IsDayOpen && week.Day == notes["Day"].AsLong(), "这一场已经收兵了");
            int played = CountToday(GuildAcrossFight.PlayedKey, Misc("PlayLimit"));
            Decide(week[Me.ID]!, week[id]!, isWon, Now);
            AddUp();
            Me.Deeds.Add("PlayGuildAcross");
            return [played];
        });
    }

    /// <summary>
    /// Somebody of another guild whose power is near. At least half of those who come into question are weaker, if there are so many, and
    /// battle after battle it is the next of them.
    /// </summary>
    FightWeek.Fighter? OpponentOf(FightWeek.Fighter fighter, FightWeek.Fighter[] all, int battle)
    {
        int count = Misc("Opponents");
        var nearest = all.Where(other => other.Guild != fighter.Guild).OrderBy(other => Math.Abs(other.Power - fighter.Power)).ToArray();
        var weaker = nearest.Where(other => other.Power <= fighter.Power).Take(count / 2);
        var near = weaker.Union(nearest).Take(count).ToArray();
        return near.Length == 0 ? null : near[(fighter.ID + WeekdayOf(Week.Day) + battle) % near.Length];
    }

    /// <summary>Only who attacks scores.</summary>
    void Decide(FightWeek.Fighter fighter, FightWeek.Fighter enemy, bool isWon, long time)
    {
        Week.Count(fighter, isWon, Misc(isWon ? "WinScore" : "FailScore"));
        if (Guilds.Find($"{fighter.Guild}") is { } guild) Note(LogOf(guild), enemy, isWon, time)["PlayerID"] = $"{fighter.ID}";
        if (fighter.ID == Me.ID) Note(OwnLog, enemy, isWon, time)["For"] = fighter.Guild;
    }

    void AddUp() => Week.AddUp(Misc("Scorers"));

    int MostGuards => Misc("FrontHeroLimit") > 0 ? Misc("FrontHeroLimit") : TeamActions.Places;

    bool IsGuard(int heroID) => (CareerType)Tables.Find<ResidentRows.Hero>(heroID)!.CareerID is CareerType.PArmor or CareerType.MArmor;

    bool IsAdmitted(int heroID, long day) => GuildAcrossFightData.Admits(
        Array.Find(Tables.All<GuildAcross>(), row => row.Day == WeekdayOf(day))?.HeroType ?? 0,
        Tables.Find<ResidentRows.Hero>(heroID)!.HeroType);

    sealed record GuildAcross(int ID, int Day, int HeroType);
}
