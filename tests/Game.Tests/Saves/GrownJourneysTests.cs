namespace Game.Tests.Saves;

/// <summary>Saved players whose heroes all stand in the team of one arena or another.</summary>
public sealed class GrownJourneysTests
{
    [Theory, InlineData(10), InlineData(30), InlineData(60)]
    public void OneButtonSendsHalfOfThemOrMoreAndNobodyOfTheCampaignsTeam(int day)
    {
        using var stage = new SignedInStage(
            Account.New, clock: new TestClock { Time = SavedGame.NextMorning(day) }, saved: SavedGame.Unpack(day));
        ImmortalTaskDialog.Show();
        stage.Run(1);
        stage.Press("一键派遣");
        stage.Press("派出");
        var sent = Client.ImmortalTask.TaskInfoList.FindAll(static task => task.IsUnderWay);
        Assert.InRange(sent.Count, 2, 4);
        Assert.DoesNotContain(Client.Campaign.Team.Heros, static hero => hero is { IsWorking: true });
    }
}
