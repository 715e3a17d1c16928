using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

/// <summary>
/// Whether the road's chiefs live long enough to do what they announce, and fall to whom they should. <c>./test -v ChiefPace</c> tells how
/// long each stood.
/// </summary>
[Long]
public sealed class ChiefPaceTests(ITestOutputHelper output) : IDisposable
{
    const int FirstEvening = 2; // so many chapters
    const float OnTheWay = 8, AtTheEnd = 12, TooLong = 55;

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    static IEnumerable<CampaignData> Chiefs => Client.Campaign.GetAllChapters(CampaignType.Normal)
        .SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data).Where(static level => level.IsRepeat);

    [Fact]
    public void ATeamThatKeepsPaceSeesWhatEachIsKnownFor()
    {
        var hasty = new List<string>();
        foreach (var level in Chiefs.Where(static level => level.Chapter!.ID > FirstEvening).SkipLast(1).ToList())
        {
            // One lucky throw of the dice is no hasty chief.
            if (!IsSeen(level, 0) && !(IsSeen(level, 1) && IsSeen(level, 2))) hasty.Add($"{level.MapID}{Chief}");
        }
        Assert.True(hasty.Count == 0, string.Join('\n', hasty));
    }

    bool IsSeen(CampaignData level, int attempt)
    {
        int pace = level.LevelData.Enemies.Max(static enemy => enemy.Level);
        TakeArtifactAtPace(pace);
        Rehearse(new HelpMapInfo(level), TeamAtPace(pace));
        FightsOut(level.MapID + attempt, $"{level.MapID}", output);
        float least = level == level.Chapter!.LastCampaign!.Data ? AtTheEnd : OnTheWay;
        return Chief.Tricks > 0 && Chief.Seconds >= least && Chief.Seconds <= TooLong;
    }

    /// <summary>
    /// Whoever presses hardly ever loses the first try, and few who only watch the second, when a defeat has led them to their potions.
    /// </summary>
    [Fact]
    public void NoneIsAWallForWhoeverFollowsTheFinger()
    {
        const int MoreRounds = 8; // where the first was lost, which may be bad luck
        var walls = new List<string>();
        foreach (var (chief, (led, fed)) in Newcomers.Evening.Where(static row => row.Key / 1000 > FirstEvening))
            foreach (var (levels, casts, mostLost) in new[] { (led, true, 0.25f), (fed, false, 1) }) // in a round, on average
            {
                int lost = Defeats(0);
                string told = $"{chief} with {string.Join(' ', levels)}, presses {casts}: "
                    + $"lost {lost} of {Newcomers.Companions.Length}{Chief}";
                if (lost > mostLost)
                {
                    lost = Enumerable.Range(1, MoreRounds).Sum(Defeats);
                    told += $"; then {lost} of {MoreRounds * Newcomers.Companions.Length}";
                    if (lost > MoreRounds * mostLost) walls.Add(told);
                }
                output.WriteLine(told);

                int Defeats(int round) => Newcomers.Companions.Count(companion =>
                    !Newcomers.Win(chief, Newcomers.Leads[companion % 2], companion, levels, casts, attempt: round));
            }
        Assert.True(walls.Count == 0, string.Join('\n', walls));
    }

    /// <summary>Pointed at those who keep the wind off him, the party hardly ever loses; left to itself, one time in four.</summary>
    [Fact]
    public void WhoeverAnswersTheLastChiefWinsMoreOften()
    {
        const int Fights = 50, Many = 5, Few = 2;
        int Defeats(bool isAnswered) => Enumerable.Range(0, Fights).Where(fight =>
        {
            TakeArtifactAtPace(100);
            Rehearse(new HelpMapInfo(Chiefs.Last()), TeamAtPace(100));
            return !FightsOut(fight, isAnswered ? PointAtCompanions : null);
        }).Take(Many).Count();
        Assert.InRange(Defeats(isAnswered: true), 0, Few);
        Assert.Equal(Many, Defeats(isAnswered: false));
    }

    static void PointAtCompanions()
    {
        var companion = Boss.bossList.Count == 0 ? null
            : Enemy.enemies.Find(static enemy => enemy is { IsAlive: true, Node.IsActive: true } && enemy.Get<Boss>() is null);
        var leader = Game.Hero.Party.First(static hero => hero.IsAlive);
        if (companion is not null && !companion.Is(leader.characterAttack.ForceAttackTarget)) PlayerController.Ins!.Attack(companion);
    }
}
