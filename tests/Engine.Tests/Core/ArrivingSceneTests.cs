/*
 * Checks what can be done before a scene is seen: building nodes on another thread, preparing a
 * template there, surveying ground ahead and spreading first steps over frames. Worker notes each
 * step with the world it happened in, LongStart the frame in which it started, and the tests
 * compare these notes. Templates make the components, so the tests reach shared notes through
 * static fields and set or clear the ones they read beforehand.
 */
namespace Engine.Tests.Core;

/// <summary>What a loading screen hides: places are built ahead on another thread, and scenes begin over several frames.</summary>
public sealed class ArrivingSceneTests : IDisposable
{
    readonly World world = new();

    /// <summary>
    /// Makes this assembly's components known by name, so that the trees below can say Worker and
    /// LongStart.
    /// </summary>
    public ArrivingSceneTests() => ComponentKinds.Add(typeof(ArrivingSceneTests).Assembly);

    public void Dispose() => world.Dispose();

    public sealed class Worker : Component
    {
        [NotASetting] public List<string> Steps = [];
        /// <summary>
        /// Noted in the constructor, so that a Worker which never takes a step is found as well.
        /// </summary>
        public Worker() => Made.Add(this);
        protected override void OnCreate() => Note("created");
        protected override void OnEnable() => Note("enabled");
        protected override void OnStart() => Note("started");
        void Note(string step) => Steps.Add($"{step} {(World == Home ? "at home" : "ahead")}");
        public static World? Home;
        public static readonly List<Worker> Made = [];
    }

    /// <summary>Has more to do at first than two in a frame may.</summary>
    public sealed class LongStart : Component
    {
        public static readonly List<(string Name, int Frame)> Begun = [];

        protected override void OnStart()
        {
            Begun.Add((Node.Name, Time.Frame));
            Thread.Sleep(12);
        }
    }

    [Fact]
    public void WhatIsBuiltAheadOnAnotherThreadBeginsItsWorkInTheScene()
    {
        Worker.Home = world;
        var yard = new Template("test/Yard", "Yard.tree", """
            Node
              Worker Smith ahead
                Worker Hand at=1,2,3
              Worker Guard
              Worker Sleeper ahead off
            """);
        var thread = new Thread(yard.BuildAhead);
        thread.Start();
        thread.Join();
        string[] ahead = ["created ahead", "enabled at home", "started at home"];
        // Only the making differs; being enabled and started belongs to the scene in both rounds.
        string[] atOnce = ["created at home", .. ahead[1..]];
        foreach (string[] smith in new[] { ahead, atOnce }) // what was built ahead is there once
        {
            world.ChangeScene(yard);
            world.Step(0.1f);
            // Hand stands below Smith and so is built ahead with him. Sleeper is off and has taken
            // no step, not even "created", although it is marked as ahead.
            Assert.Equal([smith, smith, atOnce, []], [StepsOf("Smith"), StepsOf("Hand"), StepsOf("Guard"), StepsOf("Sleeper")]);
            // What was built ahead must stand at its written place among its siblings, so Smith
            // comes before Guard and Sleeper after him.
            Assert.Equal(["Smith", "Guard", "Sleeper"], world.Scene.Children[0].Children.Select(static one => one.Name));
            Assert.Equal(new(1, 2, 3), world.Scene.Find("Hand")!.WorldPosition);
        }

        string[] StepsOf(string name) => [.. world.Scene.Find(name)!.Get<Worker>()!.Steps];
    }

    [Fact]
    public void WhoeverIsPreparedOnAnotherThreadBeginsNothingThere()
    {
        Worker.Home = world;
        Worker.Made.Clear();
        var smith = new Template("test/Smith", "Smith.tree", """
            Worker Smith
              Part Head shape=ball size=1
            """);
        var thread = new Thread(smith.Prepare);
        thread.Start();
        thread.Join();
        var built = smith.Build();
        world.Step(0.1f);
        // Two Workers were made: one by Prepare, which took no step, and one by Build, which took
        // all three in the scene.
        Assert.Equal([[], ["created at home", "enabled at home", "started at home"]], Worker.Made.Select(static worker => worker.Steps));
        Assert.NotNull(built.Find("Head")!.Get<Part>()!.Mesh);
    }

    [Fact]
    public void WaysOnGroundThatWasSurveyedAheadLeadRoundWhatComesLater()
    {
        var meadow = new Template("test/Meadow", "Meadow.tree", """
            Node
              Node Place ahead
                Node at=3,0,0
                  + WalkArea size=10,10
                Node at=3,0,0
                  + WalkObstacle size=2,2
              Node Rock at=3,0,3 off
                + WalkObstacle size=4,4
            """);
        meadow.BuildAhead();
        world.ChangeScene(meadow);
        // Both ways run along x from -1 to 7, past the obstacles at x=3. The one at z=0 is blocked
        // from the start, the one at z=3 only once the Rock is switched on.
        bool atTree = IsFree(0), beforeRock = IsFree(3);
        world.Scene.Find("Rock")!.Active = true;
        Assert.Equal((false, true, false, false), (atTree, beforeRock, IsFree(0), IsFree(3)));

        bool IsFree(float z) => world.Get<Navigation>().IsFree(new(-1, 0, z), new(7, 0, z), out _);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void ASceneBeginsOverSeveralFramesIfAsked(bool inPortions)
    {
        LongStart.Begun.Clear();
        world.ChangeScene(new("test/Street", "Street.tree", """
            Node
              LongStart A
              LongStart B
              LongStart C
              LongStart D
            """));
        if (inPortions) world.BeginInPortions();
        // The first step is taken in any case, before IsBeginning is asked; after that the loop
        // lasts until all have begun.
        for (int frame = 0; frame == 0 || world.IsBeginning; frame++) world.Step(0.1f);
        Assert.Equal("ABCD", string.Concat(LongStart.Begun.Select(static start => start.Name)));
        int first = inPortions ? 3 : 1; // the frame after the change has the last scene's memory to give back
        Assert.Equal(first, LongStart.Begun[0].Frame);
        // Without portions the last start falls in frame 1 like the first; with them it must fall
        // in a later frame than 3.
        Assert.Equal(inPortions, LongStart.Begun[^1].Frame > first);
    }
}
