/*
 * Describes each ranking of the RankingBoard as data: its tab, its row layout, how to fetch it and
 * how to word the player's place. The board builds its tabs from All, calls Fetch of the chosen
 * page, and passes the place and the number of rows to Describe. Each Fetch adapts a module's own
 * call to one shape, so the board needs to know little about the features. Name and Describe look
 * up the feature's SystemFunc on each call, so they follow its current state.
 */
using System.Collections;

namespace GameUI;

/// <summary>
/// Arena is 0, and Guild is set to 2, so the names after it count on from 3 up to
/// AdvancedLevelRanking at 13; one put in the middle would shift those behind it. WorldBoss and
/// None have no page in RankingPage.All.
/// </summary>
public enum UIRankingType
{
    Arena, Guild = 2, Campaign, WorldBoss, UserLevel, TotalBattlePower, Glory, Achieve, Immortal, Artifact, PinnacleArena, Pet,
    AdvancedLevelRanking, None = 100,
}

/// <summary>One ranking on the <see cref="RankingBoard"/>. A feature joins the board with a row in <see cref="All"/>.</summary>
/// <param name="Fetch">Answers with the player's own place, below 1 for none, and the rows, null after a failure.</param>
public sealed record RankingPage(UIRankingType Type, string Tab, ListItemName Row, Action<Action<int, IList?>> Fetch)
{
    /// <summary>In the order of their tabs.</summary>
    public static readonly RankingPage[] All =
    [
        new(UIRankingType.Arena, "练武台", ListItemName.ArenaRankingItem,
            static show => Client.Arena.GetLeaderBoard((_, rows) => show(Client.Arena.Ranking, rows)))
        {
            // Notify is a function because All is built only once: the mark is looked up when a
            // tab refreshes, not when the array is created. In the same way Fetch reads the own
            // place inside its callback, after the answer has come, and not before asking.
            Feature = "Arena", Notify = static () => Client.Arena.RankingNotify,
        },
        new(UIRankingType.TotalBattlePower, "总战斗力", ListItemName.PlayerRankingItem,
            static show => Boards.GetTotalBattlePowerBoard((_, rows) => show(Boards.TotalBatttlePowerRanking, rows)))
        {
            SaysHowFarBehind = true, Notify = static () => Boards.BattlePowerNotify,
        },
        new(UIRankingType.UserLevel, "玩家等级", ListItemName.PlayerRankingItem,
            static show => Boards.GetPlayerLevelLeaderBoard((_, rows) => show(Boards.UserLevelRanking, rows)))
        {
            SaysHowFarBehind = true, Notify = static () => Boards.UserLevelNotify,
        },
        new(UIRankingType.Campaign, "冒险之星", ListItemName.PlayerRankingItem,
            static show => Boards.GetCampaignLeaderBoard((_, rows) => show(Client.Campaign.Ranking, rows)))
        {
            // Without a Feature the tab's own words are its name, and Describe has no lock to
            // check.
            Notify = static () => Boards.CampaignNotify,
        },
        new(UIRankingType.Glory, "封神台", ListItemName.GloryRankingItem,
            static show => Client.Glory.GetLeaderBoard((_, rows) => show(Client.Glory.Ranking, rows)))
        {
            Feature = "Glory",
        },
        new(UIRankingType.Guild, "帮会", ListItemName.GuildRankingItem,
            static show => Client.Guild.GetLeaderBoard((_, rows) => show(Client.Me.Guild?.Ranking ?? 0, rows)))
        {
            // The place here is that of the player's guild, and 0 without a guild; Describe words
            // that case separately.
            Feature = "Guild",
        },
        new(UIRankingType.Achieve, "玩家成就", ListItemName.PlayerRankingItem,
            static show => Boards.GetAchieveRank((_, rows) => show(Boards.AchieveRanking, rows))),
        new(UIRankingType.Immortal, "侠义值", ListItemName.PlayerRankingItem,
            static show => Boards.GetImmortalRank((_, rows) => show(Boards.ImmortalRanking, rows))),
        new(UIRankingType.Pet, "宠物", ListItemName.PetRankingItem,
            static show => Client.Pet.GetPetLeaderBoard((isDone, own, rows) => show(own, isDone ? rows : null)))
        {
            // The own place comes with the answer instead of from a property of the module, and a
            // failure is turned into null rows, which leave the board as it was.
            Feature = "Pet", SaysHowFarBehind = true,
        },
        new(UIRankingType.Artifact, "神器", ListItemName.ArtifactRankingItem,
            static show => Boards.GetArtifactBattlePowerBoard((_, own, rows) => show(own, rows)))
        {
            Feature = "Artifact", SaysHowFarBehind = true,
        },
        new(UIRankingType.PinnacleArena, "巅峰", ListItemName.PinnacleArenaRankingItem,
            static show => Client.PinnacleArena.GetLeaderboard((_, rows) => show(Client.PinnacleArena.Ranking, rows)))
        {
            Feature = "PinnacleArena",
        },
        new(UIRankingType.AdvancedLevelRanking, "飞升等级", ListItemName.AdvancedLevelRankingItem,
            static show => Client.Player.GetWorldLevelBoard((_, own, rows) => show(own, rows))),
    ];

    /// <summary>The row of "SystemFunc" that gives it its name, and without which the player has no place.</summary>
    public string? Feature { get; init; }

    /// <summary>Whether a player without a place reads "大于50名" rather than "暂无".</summary>
    public bool SaysHowFarBehind { get; init; }

    /// <summary>What the red dot of its tab follows.</summary>
    public Func<NotifyMark>? Notify { get; init; }

    /// <summary>
    /// The name from "SystemFunc" wins; Tab serves pages without a Feature and those whose row
    /// isn't found.
    /// </summary>
    public string Name => Func?.DisplayName ?? Tab;

    static ModLeaderboard Boards => Client.Leaderboard;
    SystemFunc? Func => Feature is null ? null : Client.FuncMgr.GetFunc(Feature);

    /// <summary>The player's own place in words, and the number behind them.</summary>
    public (string Caption, string Value) Describe(int place, int rows)
    {
        // A page without a SystemFunc passes this check, as null doesn't match the pattern; only a
        // feature that is known and still locked stops here.
        if (Func is { Unlocked: false }) return ($"{Name}未开启", "");
        if (Type == UIRankingType.Guild && Client.Me.Guild is null) return ($"暂未加入{Name}", "");
        // With 50 rows and no place, a page that says how far behind reads "大于50名"; the others
        // read "暂无".
        string caption = Func is null ? "我的排名：" : $"{Name}排名：", missing = SaysHowFarBehind ? $"大于{rows}名" : "暂无";
        if (place > 0) return (caption, $"{place}");
        // Where the missing place goes depends on the page. UserLevel, without a Feature, gives
        // "我的排名：" and "大于50名" as two parts. Pet, with its SystemFunc found, joins them into an
        // orange caption and leaves the value empty, and so does Immortal with "暂无".
        return Func is null && SaysHowFarBehind ? (caption, missing) : (caption + UIData.StrColorOrange + missing + UIData.StrColorEnd, "");
    }
}
