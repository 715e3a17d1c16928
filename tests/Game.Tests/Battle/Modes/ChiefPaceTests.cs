using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

/// <summary>
/// Whether the road's chiefs live long enough to do what they announce. <c>./test -v ChiefPace</c> tells how long each stood.
/// </summary>
public sealed class ChiefPaceTests(ITestOutputHelper output) : IDisposable
{
    const int FirstEvening = 2; // so many chapters
    const int Fed = 10; // so far potions lift heroes above their player
    const float OnTheWay = 8, AtTheEnd = 15, TooLong = 55;

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    static IEnumerable<CampaignData> Chiefs => Client.Campaign.GetAllChapters(CampaignType.Normal)
        .SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data).Where(static level => level.IsRepeat);

    [Fact]
    public void ATeamThatKeepsPaceSeesWhatEachIsKnownFor() => Check(Chiefs, static pace => TeamAtPace(pace));

    [Fact]
    public void SoDoesWhoeverHasFedAllPotionsOfTheFirstEvening() => Check(Chiefs.Where(static level => level.Chapter!.ID <= FirstEvening),
        static pace => TeamAtPace(pace, column => column switch { "Level" => Fed - pace, "Heroes" => 4, _ => 0 }));

    /// <summary>The party is pointed at those who keep the wind off him, or left to itself.</summary>
    [Fact]
    public void WhoeverAnswersTheLastChiefWinsMoreOften()
    {
        const int Fights = 10;
        int WinsWhen(bool isAnswered) => Enumerable.Range(0, Fights).Count(fight =>
        {
            TakeArtifactAtPace(100);
            Rehearse(new HelpMapInfo(Chiefs.Last()), TeamAtPace(100));
            return FightsOut(fight, isAnswered ? PointAtCompanions : null);
        });
        int wins = WinsWhen(true);
        output.WriteLine($"{wins} of {Fights}");
        Assert.InRange(wins, 0.7 * Fights, Fights);
        Assert.InRange(WinsWhen(false), 0, wins - 1);
    }

    static void PointAtCompanions()
    {
        var companion = Boss.bossList.Count == 0 ? null
            : Enemy.enemies.Find(static enemy => enemy is { IsAlive: true, Node.IsActive: true } && enemy.Get<Boss>() is null);
        var leader = Game.Hero.Party.First(static hero => hero.IsAlive);
        if (companion is not null && !companion.Is(leader.characterAttack.ForceAttackTarget)) PlayerController.Ins!.Attack(companion);
    }

    void Check(IEnumerable<CampaignData> levels, Func<int, TeamInfo> teamAt)
    {
        var hasty = new List<string>();
        foreach (var level in levels.ToList())
        {
            int pace = level.LevelData.Enemies.Max(static enemy => enemy.Level);
            TakeArtifactAtPace(pace);
            Rehearse(new HelpMapInfo(level), teamAt(pace));
            FightsOut(level.MapID, $"{level.MapID}", output);
            bool isLast = level == level.Chapter!.LastCampaign!.Data;
            float least = isLast ? AtTheEnd : OnTheWay;
            if (Chief.Tricks == 0 || Chief.Seconds < least || Chief.Seconds > TooLong) hasty.Add($"{level.MapID}{Chief}");
        }
        Assert.True(hasty.Count == 0, string.Join('\n', hasty));
    }
}
