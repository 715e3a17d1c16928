namespace Game.Tests.Features.Guide;

/// <summary>What lies between the first fights of somebody who follows the finger.</summary>
[Long]
public sealed class RoadBetweenFightsTests(Xunit.Abstractions.ITestOutputHelper output)
{
    const int FirstLevel = 1001, LastLevel = 2004;
    const int MostPresses = 3, MostWithALesson = 8;

    // What only says that something was gained, and who joins a team that had room, leads nowhere.
    static readonly string[] news = ["RibbonBoard", "RiseBoard", " Board-JadeButton", "Telling", "BattleSwitches", "Offered"];
    static readonly string[] fights = ["TaskTalk", "TaskCampaign", "TaskCampaignTalk"];

    readonly List<string> steps = [];
    int last, walks;
    float onFoot;
    bool isWalking;

    [Fact]
    public void OneWalkAtMostAndThreePressesOrOneLesson() => Novice.Play(novice =>
    {
        novice.WinsAtOnce = true;
        novice.FollowUntil(() =>
        {
            bool isMoving = MainMenuGameCamera.Ins?.Target is { characterControl.move: true };
            if (isMoving && !isWalking) walks++;
            isWalking = isMoving;
            if (isMoving) onFoot += Novice.Glance;
            return last == LastLevel;
        }, step =>
        {
            if (step.Split("battle-") is not [_, var fight]) steps.Add(step);
            else if (int.Parse(fight) is var level && level != last) Arrive(level);
            return false;
        });
    });

    void Arrive(int level)
    {
        // Whoever holds a potion's button feeds one after the other.
        var presses = steps.Where((step, place) => !step.EndsWith(" talk", StringComparison.Ordinal) && !Array.Exists(news, step.Contains)
            && (place == 0 || step != steps[place - 1])).ToList();
        output.WriteLine($"{last} to {level}: {presses.Count} presses, {walks} walks of {onFoot:0} s: {string.Join(", ", steps)}");
        bool hasDeeds = steps.Select(static step => Client.MainTask[step.Split(' ')[0]]!.GoalType).Except(fights).Any();
        if (level != FirstLevel)
        {
            Assert.InRange(walks, 0, 1);
            Assert.InRange(presses.Count, 0, hasDeeds ? MostWithALesson : MostPresses);
        }
        last = level;
        walks = 0;
        onFoot = 0;
        steps.Clear();
    }
}
