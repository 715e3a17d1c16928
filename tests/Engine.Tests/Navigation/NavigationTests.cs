/*
 * Checks the search for ground, straight walks, shortest ways and moving agents in small scenes.
 * Each test lays out areas and obstacles with Put or a Template in the World that belongs to its
 * own test instance, and then asks the Navigation got from that world. Plain queries are made
 * without a step, while walking to a target needs world.Step. The larger tests draw seeded random
 * layouts and hold the answers against geometry worked out here, such as the length of a way or
 * the Depth of a point in an outline.
 */
using System.Numerics;

namespace Engine.Tests.Space;

public sealed class NavigationTests : IDisposable
{
    readonly World world = new();

    Navigation Navigation => world.Get<Navigation>();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Place and yaw, in degrees, are set before the component is added, and the component is
    /// handed back so that a test can change or destroy it later.
    /// </summary>
    T Put<T>(Vector3 position, Action<T>? setup = null, float yaw = 0) where T : Component, new() =>
        new Node(typeof(T).Name) { Position = position, Angles = new(0, yaw, 0) }.Add(setup);

    [Fact]
    public void TellsWhereTheNearestGroundIsAndWhatLiesBetween()
    {
        // The first area covers x from -10 to 10 and the second joins it there and goes on to 20.
        // Corners are relative to the node, so the triangle takes up z from 4 to 7.
        Put<WalkArea>(default, a => a.Size = new(20, 20));
        Put<WalkArea>(new(15, 0, 0), a => { a.Size = new(10, 20); a.Area = 2; });
        Put<WalkObstacle>(new(0, 0, 5), o => { o.Corners = [new(-3, -1), new(3, -1), new(0, 2)]; });

        Assert.True(Navigation.TryFindGround(new(1, 0.5f, 1), 1, out var ground) && ground == new Vector3(1, 0, 1));
        // Ground keeps back from an outer edge, so the nearest place to x = -14 is not the edge at
        // -10 but 4.4 to 4.7 away: out of reach for 4, within reach for 5.
        Assert.False(Navigation.TryFindGround(new(-14, 0, 0), 4, out _));
        Assert.True(Navigation.TryFindGround(new(-14, 0, 0), 5, out ground));
        Assert.InRange(ground.X, -9.6f, -9.3f);
        // The mask has one bit for each area number. 1 stands for number 0 alone, so the second
        // area, number 2, doesn't count and the answer lies at the seam.
        Assert.True(Navigation.TryFindGround(new(16, 0, 0), 20, out ground, areas: 1));
        Assert.InRange(ground.X, 9.6f, 10);

        Assert.True(Navigation.IsFree(new(-8, 0, -5), new(18, 0, 2), out var end) && end.X == 18);
        // With the second area barred, the same walk breaks off at the seam, and end tells how far
        // it got.
        Assert.False(Navigation.IsFree(new(-8, 0, -5), new(18, 0, 2), out end, areas: 1));
        Assert.InRange(end.X, 9.9f, 10.1f);
        // The near side of the triangle is at z = 4. The walk ends 0.2 to 0.7 before it, as
        // obstacles are cut out with a margin.
        Assert.False(Navigation.IsFree(new(0, 0, -5), new(0, 0, 9), out end));
        Assert.InRange(end.Z, 3.3f, 3.8f);
    }

    [Fact]
    public void OnlyWhatStandsInTheSceneIsInTheWay()
    {
        Put<WalkArea>(default);
        // This obstacle lies right on the line at the origin, but under world.Kept, which is not
        // part of the scene, so it must cut nothing out.
        new Node("Filmed", world.Kept).Add<WalkObstacle>();
        Assert.True(Navigation.IsFree(new(-4, 0, 0), new(4, 0, 0), out _));
        var tree = Put<WalkObstacle>(default, static o => o.Size = new(2));
        Assert.False(Navigation.IsFree(new(-4, 0, 0), new(4, 0, 0), out _));
        // No step runs between a change and the next question, so both the new obstacle and its
        // destruction have to count at once.
        tree.Node.Destroy();
        Assert.True(Navigation.IsFree(new(-4, 0, 0), new(4, 0, 0), out _));
    }

    [Fact]
    public void ScenesAreWrittenInAFewLines()
    {
        using var mistakes = new LoggedMistakes();
        new Template("scenes/Yard", "Yard.tree", """
            Node Yard
              GroundCollider size=40,30
              WalkArea size=40,30
              WalkArea Door at=0,0,5 size=2,1 area=3
              WalkObstacle at=-10,0,5 size=17,1
              WalkObstacle at=10,0,5 size=17,1
              WalkObstacle Pond at=0,0,-6 corners="-3,-2 3,-2 0,3"
              BoxCollider Crate at=3,0,0 size=1,2,1 center=0,1,0
              Agent Hero at=0,0,2 speed=5 areaMask=1
                + CapsuleCollider radius=0.4 height=1.8 center=0,0.9,0 isTrigger=yes
            """).Build();
        Assert.Empty(mistakes.All);
        // The walls leave x from -1.5 to 1.5 open, and Door covers the middle of that gap. Its
        // number holds where it overlaps the yard, so mask 1 is stopped there, while 9, which is 1
        // + (1 << 3), passes.
        Assert.False(Navigation.IsFree(new(0, 0, 2), new(0, 0, 9), out _, areas: 1));
        Assert.True(Navigation.IsFree(new(0, 0, 2), new(0, 0, 9), out _, areas: 9));
        Assert.False(Navigation.IsFree(new(0, 0, 2), new(0, 0, -9), out _));
        // The crate is 2 high and its center is raised by 1, so its top is at y = 2 and a ray from
        // y = 9 meets it after 7.
        Assert.True(world.Get<Physics>().RayCast(new(3, 9, 0), -Vector3.UnitY, out var hit) && hit.Distance == 7);
    }

    [Fact]
    public void WaysAreAsShortAsTheyCanBe()
    {
        var random = new Random(Luck.Of(7));
        float Any(float size) => (random.NextSingle() - 0.5f) * size;
        Put<WalkArea>(default, a => a.Size = new(60, 60));
        // This strip runs right across the yard from z = 18 to 22. Mask 1 leaves out its number 1,
        // so points on either side of it have no complete way and are passed over below.
        Put<WalkArea>(new(0, 0, 20), a => { a.Size = new(60, 4); a.Area = 1; });
        for (int i = 0; i < 40; i++) Put<WalkObstacle>(new(Any(56), 0, Any(56)), o =>
        {
            o.Size = new(4 + Any(6), 4 + Any(6));
            o.Round = i % 3 == 0;
        }, random.Next(90));
        List<Vector3> there = [], back = [];
        int found = 0, bent = 0;
        for (int i = 0; i < 400; i++)
        {
            int areas = i % 4 == 0 ? 1 : Navigation.AllAreas;
            if (!Navigation.TryFindGround(new(Any(58), 0, Any(58)), 1, out var a, areas)
                || !Navigation.TryFindGround(new(Any(58), 0, Any(58)), 1, out var b, areas))
                continue;
            if (Navigation.FindPath(a, b, there, areas) != PathState.Complete) continue;
            if (Vector3.Distance(there[^1], b) > 0.01f) continue; // b lies shut in, and the way ends beside it
            Assert.Equal(PathState.Complete, Navigation.FindPath(b, a, back, areas));
            float length = Length(a, there), other = Length(b, back);
            // The way there and the way back may round obstacles differently, so a difference of
            // 0.5 plus 6 percent is allowed: 2.9 for a way of 40.
            Assert.True(MathF.Abs(length - other) < 0.5f + 0.06f * length, $"{a} to {b}: {length} there and {other} back");
            // A single corner means a straight walk, so its length may hardly exceed the distance
            // of the two points.
            Assert.True(there.Count > 1 || Vector3.Distance(a, b) > length - 0.3f);
            for (int leg = 1; leg < there.Count; leg++)
                Assert.True(Navigation.IsFree(there[leg - 1], there[leg], out _, areas), $"{a} to {b} breaks off at {there[leg - 1]}");
            found++;
            if (there.Count > 1) bent++;
        }
        // Rounds without a complete way are skipped above, so this makes sure that enough were
        // judged and that many of them had to go round something.
        Assert.True(found > 150 && bent > 100, $"{found} ways, {bent} with corners");

        static float Length(Vector3 from, List<Vector3> corners)
        {
            float length = 0;
            // The right side is worked out before either variable is set, so the distance is still
            // measured from the previous corner.
            foreach (var corner in corners) (length, from) = (length + Vector3.Distance(from, corner), corner);
            return length;
        }
    }

    /// <summary>A closet in a large yard, with a door that is hardly wide enough, or none.</summary>
    [Theory]
    [InlineData(0), InlineData(0.9f), InlineData(1), InlineData(1.1f), InlineData(1.2f), InlineData(1.3f)]
    public void WhoeverGetsIntoANookGetsOutAgain(float door)
    {
        Vector3 closet = new(5.1f, 0, 5.07f), home = new(5, 0, -5);
        Put<WalkArea>(default, static a => a.Size = new(40));
        foreach (int side in (int[])[-1, 1])
        {
            Put<WalkObstacle>(closet + new Vector3(side * 1.5f, 0, 0), static o => o.Size = new(1, 4));
            // For a door of 1, each front half is 1.5 wide with its middle 1.25 from the center,
            // so it spans 0.5 to 2 and leaves 1 open. For 0 the halves meet and the closet is
            // shut.
            float width = (4 - door) / 2;
            Put<WalkObstacle>(closet + new Vector3(side * (door + width) / 2, 0, -1.5f), o => o.Size = new(width, 1));
        }
        Put<WalkObstacle>(closet + new Vector3(0, 0, 1.5f), static o => o.Size = new(4, 1));

        // Whichever side of the door this place is on, a way home must lead from it, or the last
        // assertion fails.
        Assert.True(Navigation.TryFindGround(closet, 5, out var ground));
        var agent = Put<Agent>(ground);
        // Each push covers a tenth of what is left to the closet's center, so the agent keeps
        // being pressed into the nook or against its walls.
        for (int push = 0; push < 200; push++) agent.Move((closet - agent.Node.WorldPosition) with { Y = 0 } * 0.1f);
        agent.SetTarget(home);
        for (int frame = 0; frame < 600; frame++) world.Step(1 / 60f);
        Assert.InRange(Vector3.Distance(agent.Node.WorldPosition, home), 0, 0.1f);
    }

    /// <summary>However agents are sent, pushed, put about and shut in, each stays within the areas, clear of what is cut out.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void AgentsNeverLeaveTheGround(int seed)
    {
        const float Tile = 0.25f, LeastMargin = 0.1f; // what sharp corners leave of the usual margin, since they may lie between tiles
        var random = new Random(Luck.Of(seed));
        float Any(float size) => (random.NextSingle() - 0.5f) * size;
        var areas = new List<WalkArea>();
        var obstacles = new List<WalkObstacle>();
        for (int i = 0; i < 6; i++)
            areas.Add(Put<WalkArea>(new(Any(20), 0, Any(20)), a => a.Size = new(12 + Any(8), 12 + Any(8)), random.Next(90)));
        for (int i = 0; i < 14; i++)
            obstacles.Add(Put<WalkObstacle>(new(Any(30), 0, Any(30)), o => o.Size = new(2.5f + Any(4), 2.5f + Any(4)), random.Next(90)));
        var agents = new List<Agent>();
        // Points with no ground within 3 are drawn again until 30 agents stand, so the layout must
        // offer some ground or this loop doesn't end.
        while (agents.Count < 30)
            if (Navigation.TryFindGround(new(Any(30), 0, Any(30)), 3, out var place))
                agents.Add(Put<Agent>(place, a => a.Speed = 2 + random.Next(12)));

        float walked = 0;
        for (int frame = 0; frame < 1500; frame++)
        {
            var agent = agents[random.Next(agents.Count)];
            var point = new Vector3(Any(40), 0, Any(40));
            // Nine of twelve draws set a target. The others push, warp, or move the node itself
            // without asking the agent.
            switch (random.Next(12))
            {
                case 0: agent.Move(point / 4); break;
                case 1: agent.Warp(point); break;
                case 2: agent.Node.Position += point / 20; break;
                default: agent.SetTarget(point); break;
            }
            // About one step in ten is six times as long as a usual frame, to see that long
            // strides don't jump the edges either.
            world.Step(random.Next(10) == 0 ? 0.1f : 1 / 60f);
            foreach (var a in agents)
            {
                walked += a.Velocity.Length();
                var at = a.Node.WorldPosition;
                if (!a.IsOnGround) continue;
                bool isBetween = areas.Count(w => Depth(w, at) > -Tile) > 1; // a gap that is narrower than a tile counts as ground
                Assert.True(isBetween || areas.Exists(w => Depth(w, at) > LeastMargin), $"{at} is outside in frame {frame}");
                // A depth above -0.1 means inside the obstacle or less than 0.1 from its side.
                Assert.False(obstacles.Exists(o => Depth(o, at) > -LeastMargin), $"{at} is in an obstacle in frame {frame}");
            }
        }
        Assert.True(walked / agents.Count / 1500 > 0.5f); // they did get about
    }

    /// <summary>How far inside an outline a point is, or how far outside as a number below zero.</summary>
    static float Depth(WalkOutline outline, Vector3 point)
    {
        // Local coordinates undo the node's place and yaw, so the nearest side decides: at local
        // (5, 0, 2) in a 12 by 12 outline the depth is min(1, 4) = 1, and at (8, 0, 0) it is -2.
        // Only Size is read, so the outline must not be given by Corners.
        var local = outline.Node.ToLocal(point);
        return MathF.Min(outline.Size.X / 2 - MathF.Abs(local.X), outline.Size.Y / 2 - MathF.Abs(local.Z));
    }
}
