namespace Game.Tests.Features.Guide;

/// <summary>What lies between the first fights of somebody who follows the finger.</summary>
[Long]
public sealed class RoadBetweenFightsTests(Xunit.Abstractions.ITestOutputHelper output)
{
    const int FirstLevel = 1001;
    const int MostPresses = 3, MostWithALesson = 8;

    // What only says that something was gained, and who joins a team that had room, leads nowhere.
    static readonly string[] news = ["RibbonBoard", "RiseBoard", " Board-JadeButton", "Telling", "BattleSwitches", "Offered"];
    static readonly string[] fights = ["TaskTalk", "TaskCampaign", "TaskCampaignTalk"];

    readonly List<string> steps = [];
    int last, walks;
    float onFoot;
    bool isWalking;

    /// <summary>One newcomer in nine finds what the smith needs only a fight later than others, just before the longest lesson.</summary>
    [Theory, InlineData(1007, 2004), InlineData(1008, 2001)]
    public void OneWalkAtMostAndThreePressesOrOneLesson(int firstFind, int lastLevel) => Novice.Play(novice =>
    {
        novice.WinsAtOnce = true;
        novice.FollowUntil(() =>
        {
            bool isMoving = MainMenuGameCamera.Ins?.Target is { characterControl.move: true };
            if (isMoving && !isWalking) walks++;
            isWalking = isMoving;
            if (isMoving) onFoot += Novice.Glance;
            return last == lastLevel;
        }, step =>
        {
            if (Client.IsInited && last < firstFind) StockTheSmith(step.EndsWith($"battle-{firstFind}", StringComparison.Ordinal));
            if (step.EndsWith("-EnchantName", StringComparison.Ordinal)) Assert.True(Client.Equip.CanForge, "the smith has no work yet");
            if (step.Split("battle-") is not [_, var fight]) steps.Add(step);
            else if (int.Parse(fight) is var level && level != last) Arrive(level);
            return false;
        });
    });

    /// <summary>The player has all that the smith makes something of, or none of it.</summary>
    static void StockTheSmith(bool isFull)
    {
        foreach (var part in Client.Equip.GetDataList().SelectMany(static piece => piece.SubItems).DistinctBy(static part => part.Data))
            if (isFull) StoryShortcuts.Give(part.Data.ID, part.Amount);
            else if (part.Data.NowAmount > 0) StoryShortcuts.Take(part.Data.ID, part.Data.NowAmount);
    }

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
