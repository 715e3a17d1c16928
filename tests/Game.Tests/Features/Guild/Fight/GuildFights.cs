using static Game.Tests.Features.Duels;

namespace Game.Tests.Features;

/// <summary>Steps in the fight between guilds for a player who is signed in, each waiting for its answer.</summary>
static class GuildFights
{
    /// <summary>Guilds of residents: the strongest, and one in which nobody has the level to fight.</summary>
    public const string Strong = "1001", Weak = "1008";

    public static GuildAcrossFight OurFight => Client.Me.Guild!.GuildAcrossFight;

    /// <summary>A time in the tests' week; day 1 is its Monday, day 8 the next one.</summary>
    public static DateTime On(int day, string time) => new DateTime(2024, 1, 1).AddDays(day - 1) + TimeSpan.Parse(time);

    public static void MoveTo(this TestClock clock, int day, string time)
    {
        clock.Time = On(day, time);
        Assert.True(Granted(Client.System.SyncTime));
    }

    /// <summary>Heroes who may go today, one of them a protector.</summary>
    public static TeamInfo TeamOfToday()
    {
        var (team, heroes) = (new TeamInfo(), OurFight.GetAvailableHeros().ToLookup(IsGuard));
        foreach (var hero in heroes[true].Take(1).Concat(heroes[false]).Take(4)) team.SetHero(hero, -1);
        return team;
    }

    public static bool IsGuard(HeroInfo hero) => (CareerType)hero.Data.Career!.ID is CareerType.PArmor or CareerType.MArmor;

    public static void SignUp()
    {
        Assert.True(Granted(OurFight.InitInfo));
        Assert.True(Granted(static onDone => OurFight.SignUp(TeamOfToday(), onDone)));
    }

    public static bool MeetEnemy() => Granted(static onDone => OurFight.GetEnemyInfo((isDone, _) => onDone(isDone)));

    /// <summary>Reports battles without playing them.</summary>
    public static void ReportBattles(params bool[] wins)
    {
        foreach (bool isWon in wins)
        {
            Assert.True(MeetEnemy());
            Assert.True(Granted(isWon ? OurFight.GuildAcrossFightInfo.GameWin : OurFight.GuildAcrossFightInfo.GameFail));
        }
    }

    /// <summary>The stages for which a reward lies in the mailbox.</summary>
    public static string[] PaidStages()
    {
        Assert.True(Granted(Client.Mailbox.FetchMailList));
        return [.. Client.Mailbox.GetMailList().Where(static mail => mail.Title.StartsWith("帮会战")).Select(static mail => mail.Title[3..5])
            .Order(StringComparer.Ordinal)];
    }
}
