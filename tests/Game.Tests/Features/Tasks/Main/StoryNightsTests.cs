using Game.Tests.Tables;

namespace Game.Tests.Features;

/// <summary>Which day of the story brings what, by its table alone; <c>./steady</c> lives through them.</summary>
public sealed class StoryNightsTests
{
    const int DaysOff = 6; // from the table Pace, at most

    static readonly string[] battles = ["TaskCampaign", "TaskCampaignTalk"];

    [Fact]
    public void EachDayOfTheRoadBringsABattleAndItsLevelsComeWhenTheyShould()
    {
        var days = new List<List<(string ID, string Type, string Param)>> { new() };
        int signed = 2; // the first evening leads into the second day
        foreach (var row in ShippedTables.All["NewMainTask"])
        {
            if ($"{row["TaskType"]}" == "TravelDay")
            {
                days.Add([]);
                Assert.Equal(++signed, Convert.ToInt32(row["TaskGoal"]));
            }
            days[^1].Add(($"{row["ID"]}", $"{row["TaskType"]}", $"{row["TaskParam"]}"));
        }

        int last = days.FindLastIndex(static day => day.Exists(static task => task.Type == "TaskCampaign"));
        Assert.All(days.Take(last), static day => Assert.Contains(day, static task => battles.Contains(task.Type)));
        var levels = days.Index().Skip(1).SelectMany(static day => day.Item.Where(static task => task.Type == "TaskCampaign")
            .Select(task => (Level: task.Param, Day: day.Index + 2, Pace: DayOf(int.Parse(task.Param)))));
        Assert.All(levels, static level => Assert.InRange(level.Day, level.Pace - DaysOff, level.Pace + DaysOff));
    }

    // When the table Pace has somebody at the level of those who wait there.
    static double DayOf(int campaign) => ShippedTables.All["Pace"]
        .Take((int)ShippedTables.All.Number("Campaign", "Level", ("ID", campaign)) - 1).Sum(static row => Convert.ToDouble(row["Days"]));
}
