using System.Numerics;

namespace Game.Tests.Ui;

/// <summary>Figures that are filmed for a screen.</summary>
public sealed class ShowcaseTests
{
    const int Members = 5;
    const float Performance = 2, Step = 0.1f;

    [Theory]
    [InlineData(typeof(ArenaVictoryBoard), "win")]
    [InlineData(typeof(VictoryBoard), "win")]
    [InlineData(typeof(PinnacleArenaResultBoard), "win")]
    [InlineData(typeof(FightPrepareBoard), "greet")]
    [InlineData(typeof(WorldBossTeamBoard), "greet")]
    [InlineData(typeof(GuildAcrossFightEnemyDialog), "greet")]
    [InlineData(typeof(TeamInfoDialog), "greet")]
    public void NobodyRaisesAnythingOutOfTheTeamsPicture(Type screen, string move)
    {
        using var stage = new SignedInStage();
        ScreenSamples.Open(Screens.All.First(known => known.Class == screen));
        stage.Run(2);
        var row = Studio.Find<TeamStage>(UI.Ins.Node).First();
        var set = row.view.Stage;
        foreach (var team in Client.Me.GetMyHeros().Chunk(Members))
        {
            row.Show(team, move);
            float highest = 0;
            for (float time = 0; time < Performance; time += Step)
            {
                stage.Run(Step);
                highest = MathF.Max(highest, TopOf(set));
            }
            Assert.True(highest < 1, $"{string.Join(' ', team.Select(static hero => hero.Data.Name))}: {highest:0.00} of the height");
        }
    }

    [Fact]
    public void NobodyWhoSpeaksInTheStoryReachesOutOfTheirPicture()
    {
        using var stage = new SignedInStage();
        var speakers = Client.MainTask.GetAllTaskData().SelectMany(static task => task.TalkItems).Select(static line => line.TalkerID)
            .OfType<int>().Distinct().Where(static id => Client.Hero[id] is not null).ToArray();
        Assert.NotEmpty(speakers);
        foreach (int speaker in speakers)
        {
            StoryDialog.Show(new() { HeroID = speaker, Content = "灯亮着。", isLeft = true });
            stage.Run(Step);
            float top = TopOf(UI.Help.Node.GetBelow<StoryDialog>()!.Left.Portrait.figure.view.Stage);
            Assert.True(top < 1, $"{Client.Hero[speaker]!.Name}: {top:0.00} of the height");
        }
    }

    /// <summary>How high the figures of a set reach, as a share of its picture.</summary>
    static float TopOf(CharacterShow set)
    {
        var camera = set.characterCamera.Get<Camera>()!;
        return Studio.Find<MeshDrawer>(set.characterPos).Max(part => part.Mesh is null ? 0 : part.Mesh.Corners.ToArray()
            .Max(corner => camera.ToScreen(Vector3.Transform(corner.Position, part.Node.WorldMatrix)).Y / camera.PixelSize.Y));
    }
}
