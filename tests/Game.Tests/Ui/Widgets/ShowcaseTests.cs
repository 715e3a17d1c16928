/*
 * Tests that filmed figures stay within their picture and turn as they should when dragged. Each
 * test signs in a stage, opens a screen and lets it run before it takes the figure from it. TopOf
 * and LowestOf measure the corners of the meshes where they stand at that moment, so movement is
 * covered by measuring again after each short run. Drag plays a whole pointer gesture, after which
 * UprightnessOf tells how far the figure has tilted.
 */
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
        // All heroes take their turn in teams of five; the last team may be smaller.
        foreach (var team in Client.Me.GetMyHeros().Chunk(Members))
        {
            row.Show(team, move);
            float highest = 0;
            // A move may raise a weapon only briefly, so the height is taken every tenth of a
            // second over two seconds and the highest counts.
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
        // OfType drops lines without a talker, and the filter drops talkers that are no heroes.
        // Each remaining one is tried once.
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

    [Fact]
    public void AMountTiltsClearOfTheGroundUntilAnotherIsChosen()
    {
        using var stage = new SignedInStage();
        MountsDialog.Show();
        stage.Run(1);
        var stables = MountsDialog.Ins!;
        foreach (var mount in Client.Mount.MountInfos.Values)
        {
            stables.SelectItem(mount);
            stage.Run(Step);
            // From the second mount on this also shows that choosing one undoes the tilt left by
            // the drags before.
            Assert.Equal(1, UprightnessOf(stables.showcase), 0.001f);
            // The second drag starts from the tilt that the first one left, and goes further the
            // other way.
            foreach (int way in new[] { -150, 400 })
            {
                Drag(stage, stables.showcase, new(0, way));
                // An upper limit of 0.7 means a tilt of at least about 45 degrees.
                Assert.InRange(UprightnessOf(stables.showcase), -1, 0.7f);
                float lowest = LowestOf(stables.showcase);
                Assert.True(lowest > -0.35f, $"{mount.Data.Name} dragged by {way}: {lowest:0.00}");
            }
        }
    }

    [Fact]
    public void AnArtifactStaysTiltedWhileTheWheelBringsItNearer()
    {
        using var stage = new SignedInStage();
        ArtifactBoard.Show();
        stage.Run(1);
        var board = (ArtifactBoard)UI.Dialog.CurrentScreen!;
        var figure = board.rotate.figure;
        // Must tilt the artifact by roughly 45 to 73 degrees, which is what 0.7 and 0.3 stand for
        // below; without a clear tilt the comparison after the wheel would prove nothing.
        Drag(stage, figure, new(0, 120));
        var (tilt, middle, size) = (UprightnessOf(figure), figure.Figure!.WorldPosition, figure.Figure.Scale);
        World.Current.Get<Input>().FeedWheel(Vector2.UnitY);
        stage.Run(Step);
        Assert.InRange(tilt, 0.3f, 0.7f);
        Assert.Equal(tilt, UprightnessOf(figure), 0.001f);
        // The figure must grow while its middle stays in place, so it comes nearer without
        // drifting off.
        Assert.True(figure.Figure.Scale.Y > size.Y && Vector3.Distance(middle, figure.Figure.WorldPosition) < 0.1f);
        // Another artifact starts upright again. This needs at least two usable ones in the sample
        // account.
        board.UpdateInfo(Client.Artifact.GetUsable()[1]);
        Assert.Equal(1, UprightnessOf(figure), 0.001f);
    }

    [Fact]
    public void AHeroOnlyTurnsSideways()
    {
        using var stage = new SignedInStage();
        CharacterBoard.Show(Client.Me.GetMyHeros()[0]);
        stage.Run(1);
        var figure = CharacterBoard.instance!.characterRotate;
        // The drag goes sideways and upwards at once. Only the sideways part may count: the hero
        // stays upright and has turned by about 37 to 66 degrees.
        Drag(stage, figure, new(100, 120));
        Assert.Equal(1, UprightnessOf(figure), 0.001f);
        Assert.InRange(Vector3.Dot(figure.view.Stage.characterPos.Forward, Vector3.UnitZ), 0.4f, 0.8f);
    }

    /// <summary>
    /// Each change of the input gets its own run, so that pointer, press, movement and release are
    /// seen one after the other and not as one state. The second after the release lets any
    /// movement settle, so callers measure what lasts.
    /// </summary>
    static void Drag(SignedInStage stage, CharacterRotate figure, Vector2 way)
    {
        var input = World.Current.Get<Input>();
        var from = figure.Node.Rect!.OnScreen.Center;
        input.FeedPointer(from);
        stage.Run(0);
        input.Feed(PointerButton.Left, true);
        stage.Run(0);
        input.FeedPointer(from + way);
        stage.Run(Step);
        input.Feed(PointerButton.Left, false);
        stage.Run(1);
    }

    /// <summary>
    /// The height of the upward direction is the cosine of the tilt: 1 is upright, 0 lies on its
    /// side and -1 stands on its head.
    /// </summary>
    static float UprightnessOf(CharacterRotate figure) => figure.view.Stage.characterPos.Up.Y;

    /// <summary>How high its lowest corner is above the ground; wings that beat may reach a little into the clouds.</summary>
    static float LowestOf(CharacterRotate figure) => Studio.Find<MeshDrawer>(figure.Figure!)
        .Min(static part => part.Mesh!.Corners.ToArray().Min(corner => Vector3.Transform(corner.Position, part.Node.WorldMatrix).Y))
        - figure.view.Stage.Node.WorldPosition.Y;

    /// <summary>How high the figures of a set reach, as a share of its picture.</summary>
    static float TopOf(CharacterShow set)
    {
        var camera = set.characterCamera.Get<Camera>()!;
        // A corner at 540 in a picture 720 high gives 0.75, and from 1 on it is cut off at the
        // top. Parts without a mesh count as 0.
        return Studio.Find<MeshDrawer>(set.characterPos).Max(part => part.Mesh is null ? 0 : part.Mesh.Corners.ToArray()
            .Max(corner => camera.ToScreen(Vector3.Transform(corner.Position, part.Node.WorldMatrix)).Y / camera.PixelSize.Y));
    }
}
