using System.Globalization;
using Engine;
using Game.Tests.Battle;
using Game.Tests.Tables;
using GameClient;

namespace Game.Tests.Steady;

/// <summary>Lets a <see cref="SteadyPlayer"/> play, and prints each day beside the table "Pace": <c>./steady 30</c></summary>
static class SteadyRun
{
    const int Days = 100;

    const string Usage = "./steady [days]    plays a hundred days, or so many, as somebody who pays nothing";

    static readonly (int Item, string Name)[] savings =
        [(10100, "gold"), (10200, "gems"), (40200, "souls"), (50101, "spirit"), (31200, "dust"), (30300, "refining")];

    public static int Run(string[] arguments)
    {
        var results = Console.Out;
        Console.SetOut(TextWriter.Null); // mistakes go to the standard error
        int days = Days;
        if (arguments.Length > 1 || arguments is [var wanted] && !int.TryParse(wanted, out days))
        {
            results.WriteLine(Usage);
            return 1;
        }
        using var player = new SteadyPlayer();
        Log.InfoEnabled = false;
        results.WriteLine("        with the pace of the table Pace behind each\n"
            + " day   level     power        road      won lost  min   "
            + string.Join(" ", savings.Select(static item => $"{item.Name,8}")) + "   heroes: level, stars, rating, equipment");
        while (player.Day < days)
        {
            player.PlayDay();
            results.WriteLine(Describe(player));
            results.Flush();
        }
        return 0;
    }

    static string Describe(SteadyPlayer player)
    {
        int pace = PaceLevel(player.Day), losses = player.Battles - player.Wins;
        return $"{player.Day,4}  {Client.Me.Level.Level,3} {pace,3}  {Short(SteadyHeroes.Five.Sum(static hero => hero.BattlePoint)),5} "
            + $"{Short(PlayedLevel.TeamAtPace(pace).TotalBattlePoint),5}  {Reached,5} {PaceRoad(pace),5}  "
            + $"{player.Wins,4} {losses,4} {player.Minutes,4:0}   "
            + string.Join(" ", savings.Select(static item => $"{Short(Client.Item[item.Item]!.NowAmount),8}"))
            + "   " + string.Join(" ", SteadyHeroes.Five.Select(static hero =>
                $"{hero.Data.ID}:{hero.Level},{hero.Rank},{hero.Rating},{hero.Equips.Sum(static piece => piece?.Data.HeroLevel ?? 0) / 6}"));
    }

    /// <summary>The last level of the campaign that the player has won.</summary>
    static int Reached => Client.Campaign.GetAllChapters(CampaignType.Normal).SelectMany(static chapter => chapter.Campaigns.Values)
        .LastOrDefault(static level => level.ClearRank > 0)?.Data.MapID ?? 0;

    /// <summary>The player level that the table has reached at the end of a day.</summary>
    static int PaceLevel(int day)
    {
        double passed = 0;
        return 1 + ShippedTables.All["Pace"].SkipLast(1).TakeWhile(row => (passed += Convert.ToDouble(row["Days"])) < day).Count();
    }

    static int PaceRoad(int level) => ShippedTables.All["Campaign"].Where(row =>
        Convert.ToInt32(row["ID"]) < 100_000 && Convert.ToInt32(row["Level"]) <= level).Max(static row => Convert.ToInt32(row["ID"]));

    static string Short(long amount) => amount < 10_000 ? $"{amount}"
        : amount < 10_000_000 ? $"{amount / 1000}k"
        : (amount / 1e6).ToString("0.0", CultureInfo.InvariantCulture) + "M";
}
