namespace Realm.Modules;

/// <summary>The counters that the game has reported for one family of tasks, and the deeds seen in the time that it counts.</summary>
readonly record struct Counters(JObject Reported, JObject Seen);

/// <summary>The conditions that open features and complete tasks.</summary>
sealed class Condition(Player player, GameTables tables, long now)
{
    /// <summary>The conditions without a row whose deeds are counted here as well.</summary>
    static readonly string[] seenClasses =
    [
        "PayAmount", "PayStatis", "PaySpecial", "SinglePayAmount", "PayGemStatis", "SpecifyShop", "ConquestFinish", "FinishTask",
        "ArenaChampion", "GloryChampion",
    ];

    /// <summary>How many players have reached a VIP level; only tasks can ask for that.</summary>
    public Func<int, int>? CountVips { get; init; }

    /// <summary>
    /// How far the player has come. What can be read from the document has its line here; what is counted has its row in the table
    /// "Condition". Without counters those of the normal tasks hold.
    /// </summary>
    public int Progress(string name, string parameter, int goal, Counters? counters = null) => name switch
    {
        "PlayerLevel" => player.Profile.Level,
        "VeteranLevel" => player.Profile.HasLateFeatures ? 0 : player.Profile.Level,
        "VIPLevel" => player.Profile.VipLevel,
        "AtVIPLevel" => player.Profile.VipLevel == goal ? goal : 0,
        "AllVIP" => AllVIPChecker.ReadParam(parameter) is var (level, own) && player.Profile.VipLevel >= own ? CountVips!(level) : 0,
        "PayGem" => player.Profile.VipPaidGem,
        "CashConsume" => player.Profile.CashConsume,
        "MonthCard" or "ExtremeCard" or "StaminaCard" => DaysUntil(player[name]["DeadLine"].OptLong(0)),
        "SignInCount" => player[SignInActions.Section]["Total"].OptInt(0),
        "GatherItem" => player["Bag"].Get($"{int.Parse(parameter)}.Amount").OptInt(0),

        "WinCampaign" => Campaign.StarsOf(int.Parse(parameter)),
        "ChapterStarGet" => Campaign.StarsOfChapter(int.Parse(parameter)),
        "TotalCampaignRank" => Campaign.TotalRank,
        "ExpTowerFloor" => player["ExpTower"]["CurrentTower"].OptInt(0),
        "UnlockChapter" => Campaign.IsOpen(int.Parse(parameter)) ? 1 : 0,

        "GatherHero" => Heroes.Count(),
        "HeroLevelCount" => Heroes.Count(hero => hero.Level >= int.Parse(parameter)),
        "HeroRankCount" => Heroes.Count(hero => hero.Rank >= int.Parse(parameter)),
        "HeroRatingCount" => Heroes.Count(hero => hero.Rating >= int.Parse(parameter)),
        "HeroSpecifyRank" => new Heroes(player, tables)[int.Parse(parameter)]?.Rank ?? 0,
        "AtBattlePoint" => player.Profile.BattlePower,
        "TravelDay" when player.Profile.BattlePower >= int.Parse(parameter)
            || Progress(TravelDayChecker.Signed, "", 1, counters) > 0 => goal,
        "TravelDay" => SignInActions.DaysOnTheRoad(player, now, tables.Number("DaytimeLine")),
        "TotalImmortalHonour" => player.Profile.Honour,

        "DailyTime" => parameter.Numbers<int>() is [_, var start, var end] && start <= Time.Hour && Time.Hour < end ? 1 : 0,
        "AtDate" => parameter.Numbers<int>(',').SequenceEqual([Time.Month, Time.Day]) ? 1 : 0,
        "FuncConfig" => parameter.Split('|') is [_, var usual, ..] && bool.Parse(usual) ? 1 : 0, // the gate here switches no features
        "NotOpen" or "PhoneBind" or "TVScan" => 0, // no account here has a phone or a television
        "GiftPackage" or "LevelGiftPackage" or "GrowthFund" or "Exchange" => 0, // these are bought, never claimed
        _ => Counted(name, parameter, counters ?? new(player["Task"].OpenObject("Stat"), player.Deeds.Of(Period.Ever))),
    };

    /// <summary>The counter of a condition.</summary>
    public string KeyOf(string name, string parameter) => tables.Find<Rows.Condition>(name) is { Key.Length: > 0 } row
        ? ConditionData.KeyOf(row.Key, int.TryParse(parameter, out int number) ? number : 0)
        : KeyOfClass(name, parameter);

    CampaignProgress Campaign => new(player, tables);
    IEnumerable<OwnedHero> Heroes => player["Hero"].Select(static json => new OwnedHero(json.AsObject()));
    DateTime Time => now.ToDateTime();

    int DaysUntil(long end) => (int)Math.Max(0, (end - now + GameCalendar.Day - 1) / GameCalendar.Day);

    int Counted(string name, string parameter, Counters counters)
    {
        var (reported, seen) = counters;
        if (name == "TotalLogin") return LoginDays(reported);
        if (name == "TotalDay")
            return Enumerable.Range(1, int.Parse(parameter)).Count(day => reported[DaySinceEnterChecker.KeyOf(day)].OptInt(0) > 0);
        string key = KeyOf(name, parameter);
        int count = reported[key].OptInt(0);
        if (name == "OwnArtifact") return OwnArtifactChecker.GetCountByProgress(count);
        bool isSeen = tables.Find<Rows.Condition>(name) is { IsSeen: true } || seenClasses.Contains(name);
        return isSeen ? Math.Min(count, seen[key].OptInt(0)) : count;
    }

    int LoginDays(JObject reported) => TotalLoginChecker.CountDays(
        Enumerable.Range(0, reported.Count).Select(day => reported[TotalLoginChecker.KeyOf(day)].OptLong(0)), player.Profile.CreateAt, now);

    static string KeyOfClass(string name, string parameter) => name switch
    {
        "OwnArtifact" => name,
        "DaySinceEnter" => DaySinceEnterChecker.KeyOf(int.Parse(parameter)),
        _ => TaskChecker.FindStatKey(name, parameter)
            ?? throw new NotSupportedException($"Nobody knows how far a player has come with {name}"),
    };

    static class Rows
    {
        public sealed record Condition(string Name, string Key, bool IsSeen);
    }
}
