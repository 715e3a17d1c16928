namespace Game.Tests.Features.Guide;

/// <summary>The tasks behind the first evening to which the finger leads.</summary>
public sealed class LaterLessonsTests(Xunit.Abstractions.ITestOutputHelper output)
{
    const int MostSteps = 15;

    static string Task => Client.MainTask.CurTaskInfo.mTaskData!.ID;

    /// <summary>Also whoever has sold all materials and spare pieces.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void TheFingerLeadsToTheAnvilAndLaysAMaterialOnIt(bool hasSoldAll) => Follow("13-1", game =>
    {
        if (!hasSoldAll) return;
        CampaignShortcuts.WinUpTo(3006);
        StoryShortcuts.SellEverything();
        StoryShortcuts.Give(Client.Me.Gold.Data.ID, 1_000_000);
        game.Run(0.5f);
    });

    /// <summary>Also from another chief, and for whoever has beaten them all.</summary>
    [Theory, InlineData(0), InlineData(103009)]
    public void TheFingerLeadsToTheStrongChiefs(int beaten) => Follow("16-2", game =>
    {
        CampaignShortcuts.WinUpTo(4006);
        if (beaten > 0) CampaignShortcuts.WinUpTo(beaten);
        game.Run(0.5f);
        game.ClickOn("AdventureWorldName");
        game.Click("灯埠初更");
        game.ClickOn("1003/Stand/Chief");
        game.Read("挑战");
    });

    /// <summary>Presses nothing but what the finger is on, until the task is done.</summary>
    void Follow(string task, Action<PlayedGame> begin)
    {
        using var guidance = new Guidance();
        PlayedGame.Play(Account.Tester, game =>
        {
            game.Read("主城");
            foreach (var worn in Client.Me.GetMyHeros().SelectMany(static hero => hero.Equips)) worn?.Level.SetExp(0); // which counts
            StoryShortcuts.ComeTo(task);
            game.Run(0.5f);
            begin(game);
            var steps = new List<string>();
            while (true)
            {
                game.Until(() => Task != task || Signpost.Target is not null || Client.MainTask.CurTaskInfo.State != TaskState.Doing);
                if (Task != task || Client.MainTask.CurTaskInfo.State != TaskState.Doing) break;
                steps.Add($"{Signpost.Target!.Parent!.Name}-{Signpost.Target.Name}");
                Assert.True(steps.Count < MostSteps, $"It leads in circles: {string.Join(", ", steps)}");
                game.ClickAt(Signpost.Target.Rect!.OnScreen.Center);
                game.Run(0.5f);
            }
            Assert.NotEmpty(steps);
            output.WriteLine(string.Join(", ", steps));
        });
    }
}
