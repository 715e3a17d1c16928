using Game.Tests.Battle;

namespace Game.Tests.Steady;

/// <summary>Goes on along the road as far as strength and the story allow, and spends the rest of the stamina behind it.</summary>
sealed class SteadyCampaign : SteadyHabit
{
    const float Hope = 1.03f; // how much stronger they want to be before they try a lost level again in the same sitting
    const int Tired = 60; // so much stamina is worth a potion
    const int ElitesADay = 10; // as curves.Campaign.lua reckons
    const int LastStop = 8;
    const int MostWanted = 10; // above all ranks
    const int MostRuns = 10; // of one sweep
    const int Score = 20;

    readonly Dictionary<int, (int Power, int Sitting)> losses = [];
    readonly Dictionary<CampaignInfo, (int Day, bool IsWon, double Seconds, double Life)> firstTries = [];
    readonly Dictionary<int, double> limits = [];
    int day, elites;

    /// <summary>Whether to find out what each chief could ask of the team that comes to him.</summary>
    public bool FindsLimits { get; set; }

    static IEnumerable<CampaignInfo> Levels(CampaignType type) =>
        Client.Campaign.GetAllChapters(type).Where(static chapter => chapter.Unlocked)
            .SelectMany(static chapter => chapter.Campaigns.Values);

    public override void Act()
    {
        while (Next(CampaignType.Normal) is { } level && Try(level)) { }
        if (IsOpen("Campaign.Elite")) while (Next(CampaignType.Elite) is { } level && Try(level)) { }
        SpendStamina();
    }

    /// <summary>Tries a level if that looks sensible, for its stars with a press for each trick. True for a win.</summary>
    public bool Try(CampaignInfo level, bool isForStars = false)
    {
        Player.Do(Player.My<SteadyHeroes>());
        var team = Player.My<SteadyHeroes>().Team();
        if (!level.CanEnter || losses.TryGetValue(level.Data.MapID, out var loss) && loss.Sitting == Player.Sitting
            && team.TotalBattlePoint < Hope * loss.Power) return false;
        if (!team.IsSame(Client.Campaign.Team)) Ask(onDone => Client.Campaign.SaveTeam(team, onDone));
        if (FindsLimits && level.Data.IsRepeat && !firstTries.ContainsKey(level)) FindLimit(level, team);
        bool isWon = Player.Fight(level.StartGame, isForStars ? TrickPresses.StrikeIntoTricks() : null);
        firstTries.TryAdd(level, (Player.Day, isWon, Player.LastBattle.Seconds, Player.LastBattle.Life));
        if (isWon) losses.Remove(level.Data.MapID);
        else losses[level.Data.MapID] = (team.TotalBattlePoint, Player.Sitting);
        return isWon;
    }

    /// <summary>How each kind of level went when it was tried for the first time, four chapters at a time.</summary>
    public string DescribeFirstTries() => string.Join('\n',
        from attempt in firstTries
        let map = attempt.Key.Data
        let kind = !map.IsRepeat ? "plain" : map.PathPos < LastStop ? "chief" : "last"
        group attempt.Value by (map.CampaignType, Part: (map.MapID / 1000 % 100 + 3) / 4, kind) into part
        orderby part.Key.CampaignType, part.Key.Part, part.Min(static attempt => attempt.Seconds)
        select $"{part.Key.CampaignType} {4 * part.Key.Part - 3} to {4 * part.Key.Part}, {part.Key.kind}: "
            + $"{part.Count(static attempt => attempt.IsWon)} of {part.Count()} won, "
            + $"{part.Average(static attempt => attempt.Seconds):0} s, {part.Average(static attempt => attempt.Life):P0} of the life left");

    /// <summary>How many of the first tries were lost, for each score of days.</summary>
    public string DescribeLosses() => string.Join('\n',
        from attempt in firstTries
        group attempt by (attempt.Value.Day - 1) / Score into part
        orderby part.Key
        select $"Days {Score * part.Key + 1} to {Score * (part.Key + 1)}: " + string.Join(", ",
            from attempt in part
            let map = attempt.Key.Data
            group attempt by map.CampaignType == CampaignType.Elite ? "elites" : map.IsRepeat ? "chiefs" : "plain levels" into kind
            orderby kind.Key
            let lost = kind.Where(static attempt => !attempt.Value.IsWon).Select(static attempt => attempt.Key.Data.MapID).ToList()
            select $"{lost.Count} of {kind.Count()} {kind.Key}{(lost.Count > 0 ? $" ({string.Join(" ", lost)})" : "")}"));

    public string DescribeLimits() => string.Join(", ", limits.Select(static limit => $"{limit.Key} {limit.Value:0.0}"));

    void FindLimit(CampaignInfo level, TeamInfo team)
    {
        limits[level.Data.MapID] = Math.Sqrt(SteadyLevels.Limit(level, 1, team) * SteadyLevels.Limit(level, 2, team));
        Player.Leave();
    }

    static CampaignInfo? Next(CampaignType type) =>
        Levels(type).FirstOrDefault(static level => level is { IsNewLevel: true, IsOverMainTask: false });

    void SpendStamina()
    {
        if (day != Player.Day) (day, elites) = (Player.Day, 0);
        while (Worthwhile.FirstOrDefault(static level => level.CanEnter) is { } level)
        {
            int runs = RunsAtOnce(level);
            if (level.IsElite) elites += runs;
            if (level.ClearRank < CampaignInfo.AllStars && Try(level, isForStars: true)) continue;
            if (!Ask(onDone => level.Sweep(runs, false, onDone)) && !Player.Replay(level)) return;
            if (Client.Me.Stamina.NowValue < Tired) Drink(ItemType.StaminaPotion);
        }
    }

    // As the second sweep button offers them.
    int RunsAtOnce(CampaignInfo level) => level.ClearRank < CampaignInfo.AllStars || !IsOpen("Campaign.MultiSweep") ? 1
        : Math.Clamp(Client.Me.Stamina.NowValue / level.Data.EnterStamina, 1,
            Math.Max(1, level.IsElite ? Math.Min(level.RemainPlayTimes, ElitesADay - elites) : MostRuns));

    // First what brings soul stones, best for those of the five who save them or lag behind; then the spirit stones for which
    // the weakest of them waits.
    IEnumerable<CampaignInfo> Worthwhile =>
    [
        .. Won(CampaignType.Elite).OrderByDescending(static level => level.Data.DropItems.Max(static drop => Want(drop.Item)))
            .Where(_ => elites < ElitesADay),
        .. Player.My<SteadyHeroes>().MissingStone is { } stone ? Won(CampaignType.Normal).Where(level => level.Data.DropItems.Exists(drop =>
            drop.Item.ID / 100 == stone.ID / 100 && drop.Item.ID <= stone.ID)) : [],
        .. Won(CampaignType.Normal),
    ];

    static IEnumerable<CampaignInfo> Won(CampaignType type) =>
        Levels(type).Where(static level => level is { Data.IsRepeat: true, ClearRank: > 0 }).Reverse();

    static int Want(ItemData item) => SteadyHeroes.Five.Find(hero => hero.Data.SoulStone == item) is not { } hero ? 0
        : SteadyHeroes.WantsOwnPiece(hero) ? MostWanted : hero.Rank.IsMaxRank ? 0 : MostWanted - hero.Rank.Rank;
}
