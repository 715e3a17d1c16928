/*
 * Sends agents over grounds made of walk areas and obstacles, and checks their ways, how they
 * treat each other and what they allocate. Put and Ground build a scene, SetTarget gives an agent
 * its aim, and each step of the world moves it on. Many tests look at every frame and not only at
 * the end, as walking through a wall or through somebody else would not show in the final place.
 * The limits are loose where agents influence each other, and narrow where one walks alone.
 */
using System.Numerics;

namespace Engine.Tests.Space;

public sealed class AgentTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The place and the turn are set before the component is added, and the setup is handed to
    /// Add, so the component finds both where it begins.
    /// </summary>
    T Put<T>(Vector3 position, Action<T>? setup = null, float yaw = 0) where T : Component, new() =>
        new Node(typeof(T).Name) { Position = position, Angles = new(0, yaw, 0) }.Add(setup);

    WalkArea Ground(float width, float depth) => Put<WalkArea>(default, a => a.Size = new(width, depth));

    static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.05f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"expected {expected}, got {actual}");

    [Fact]
    public void ABigOneKeepsOffWallsAndOutOfNarrowGaps()
    {
        // The walls leave a gap 2 wide, from -1 to 1. With a margin of 1.6 on both sides the big
        // one would need 3.2, so it stops before the wall: its face at -0.5 less 1.6 gives about
        // -2.1.
        Ground(20, 20);
        Put<WalkObstacle>(new(0, 0, 5.5f), o => o.Size = new(1, 9));
        Put<WalkObstacle>(new(0, 0, -5.5f), o => o.Size = new(1, 9));
        Agent small = Put<Agent>(new(-5, 0, 5)), big = Put<Agent>(new(-5, 0, -5), a => a.WallMargin = 1.6f);
        small.SetTarget(new(5, 0, 5));
        big.SetTarget(new(5, 0, -5));
        world.Run(8);
        AssertNear(new(5, 0, 5), small.Node.WorldPosition);
        Assert.InRange(big.Node.WorldPosition.X, -2.5f, -1.6f);
    }

    [Fact]
    public void FindsItsWayRoundAWallAndThroughADoorOnceItOpens()
    {
        Ground(30, 20);
        Put<WalkObstacle>(new(0, 0, 5.5f), o => o.Size = new(1, 9));
        Put<WalkObstacle>(new(0, 0, -4.5f), o => o.Size = new(1, 7)); // leaves a gap at the lower edge
        Put<WalkArea>(default, a => { a.Size = new(1, 2); a.Area = 3; }); // the doorway
        // Bit n of the mask allows area n. Without bit 3 the doorway is shut for this agent,
        // though it lies on the ground.
        var agent = Put<Agent>(new(-8, 0, 0), a => a.AreaMask = ~(1 << 3));
        var target = new Vector3(8, 0, 0);

        Assert.True(agent.SetTarget(target));
        Assert.Equal(PathState.Complete, agent.Path);
        float round = agent.RemainingDistance;
        Assert.InRange(round, 23.5f, 25f); // by the gap: 8.4 down, taut on both sides of the wall
        world.Run(1);
        agent.AreaMask |= 1 << 3;
        world.Run(0.1f);
        // Nobody sets the target again: the changed mask alone must lead to a new and shorter way.
        Assert.InRange(agent.RemainingDistance, 8, 16);
        world.Run(6);
        AssertNear(target, agent.Node.WorldPosition);
        Assert.Equal(PathState.None, agent.Path);

        // Only area 0 is left, so both openings are closed. SetTarget still succeeds, but the way
        // is partial: the agent walks as near as it can, stops at its own side of the wall and has
        // nothing left to go.
        agent.AreaMask = 1; // shut behind it, and the gap filled
        Put<WalkObstacle>(new(0, 0, -9), o => o.Size = new(1, 3));
        Assert.True(agent.SetTarget(new(-8, 0, 0)));
        Assert.Equal(PathState.Partial, agent.Path);
        world.Run(6);
        Assert.InRange(agent.Node.WorldPosition.X, 0.4f, 1.5f);
        Assert.Equal(0, agent.RemainingDistance);
    }

    [Fact]
    public void TwoCrowdsPassEachOther()
    {
        Ground(44, 16);
        var agents = new List<Agent>();
        for (int i = 0; i < 40; i++)
        {
            // 20 on each side, in four columns of five: the division gives the column, the
            // remainder the place in it.
            int side = i < 20 ? -1 : 1, place = i % 20;
            agents.Add(Put<Agent>(new(side * (10 + place / 5 * 2), 0, (place % 5 - 2) * 2)));
            // Each has 30 to go. The front column gets the farthest places, so that those who
            // arrive first don't stand in the way of the others.
            agents[i].SetTarget(agents[i].Node.Position with { X = side * (-20 + place / 5 * 2) }); // the first go farthest
        }
        float closest = 1;
        var lengths = new float[agents.Count];
        for (int frame = 0; frame < 15 * 60; frame++)
        {
            var before = agents.ConvertAll(a => a.Node.WorldPosition);
            world.Step(1 / 60f);
            for (int i = 0; i < agents.Count; i++)
            {
                lengths[i] += Vector3.Distance(before[i], agents[i].Node.WorldPosition);
                // Looks at each pair once and keeps the smallest distance of the whole run.
                for (int j = 0; j < i; j++)
                    closest = MathF.Min(closest, Vector3.Distance(agents[i].Node.WorldPosition, agents[j].Node.WorldPosition));
            }
        }
        var misses = agents.ConvertAll(a => Vector3.Distance(a.Target, a.Node.WorldPosition)); // some find their place taken
        // Of 40, at least 34 must come within 1 of their target and nobody may end 4 or more away.
        // All must have stopped trying.
        Assert.True(misses.Count(m => m < 1) >= 34 && misses.Max() < 4 && agents.TrueForAll(a => a.Path == PathState.None),
            string.Join(" ", misses));
        Assert.True(closest > 0.4f, $"two came as close as {closest}");
        Assert.True(lengths.Max() < 30 * 1.25f, $"the longest way was {lengths.Max()}"); // no dithering, no large detours
    }

    [Theory, InlineData(1 / 30f), InlineData(1 / 144f)]
    public void WhoFindsNoRoomStandsUntilThereIsSome(float frame)
    {
        Ground(30, 5);
        // Five in a row, 1 apart, bar the whole depth of 5, so there is no way round them.
        var row = Enumerable.Range(-2, 5).Select(z => Put<Agent>(new(0, 0, z))).ToArray();
        var late = Put<Agent>(new(-3, 0, 0.2f));
        late.SetTarget(new(8, 0, 0));
        world.Run(2, frame);
        float stood = 0;
        for (float time = 0; time < 1.5f; time += frame)
        {
            world.Step(frame);
            // Counts only the time in which it both waits and doesn't move. Of 1.5 seconds, at
            // most 1.4 may be spent so, as it must set out again now and then.
            if (late.IsWaiting && late.Velocity == default) stood += frame;
        }
        Assert.InRange(stood, 0.5f, 1.4f); // but it tries again and again
        Assert.InRange(late.Node.WorldPosition.X, -2.5f, -0.5f);

        // The middle one walks off past the other's target and so opens the row.
        row[2].SetTarget(new(10, 0, 2));
        world.Run(6, frame);
        Assert.False(late.IsWaiting);
        AssertNear(late.Target, late.Node.WorldPosition);
    }

    [Theory, InlineData(1 / 30f), InlineData(1 / 144f)]
    public void AGroupThatStandsInTheWayHoldsNobodyForEver(float frame)
    {
        Ground(30, 30);
        // Nine stand in a block of 3 by 3 between the agent and its target.
        for (int i = 0; i < 9; i++) Put<Agent>(new(i / 3, 0, i % 3 - 1));
        var late = Put<Agent>(new(-4, 0, 0));
        for (float time = 0; time < 15; time += 1 / 3f) // as who chases somebody does
        {
            if (Vector3.Distance(late.Node.WorldPosition, new(6, 0, 0)) < 0.2f) return;
            // Setting the same target again and again must not make it forget how it was getting
            // round the others, or it would never arrive.
            late.SetTarget(new(6, 0, 0));
            world.Run(1 / 3f, frame);
        }
        Assert.Fail($"after 15 seconds it is at {late.Node.WorldPosition}");
    }

    /// <summary>As those who are summoned at once, or put off the ground. Who stands has time, but nobody stays inside another.</summary>
    [Theory, InlineData(2), InlineData(5), InlineData(9)]
    public void WhoBeginOnOneSpotStepApart(int count)
    {
        Ground(40, 40);
        var agents = Enumerable.Range(0, count).Select(_ => Put<Agent>(default)).ToArray();
        world.Run(12);
        var places = agents.Select(static agent => agent.Node.WorldPosition).ToArray();
        // Compares each place with those before it. There are at least two agents, so Min has
        // something to go by. The limits ask that no two share a spot and that nobody has gone 2
        // or more from the start.
        float closest = places.SelectMany((place, i) => places[..i].Select(other => Vector3.Distance(place, other))).Min();
        Assert.True(closest > 0.02f && places.Max(static place => place.Length()) < 2, string.Join(" ", places));
    }

    [Fact]
    public void ClimbsARampToABridgeAndPassesBelowIt()
    {
        Ground(40, 20);
        Put<WalkArea>(new(-8, 0, 0), a => { a.Size = new(3, 10); a.Rise = 4; }, yaw: 90); // rises to the right
        // Begins 0.25 before the upper end of the ramp at -3, so the two overlap and the way leads
        // on.
        Put<WalkArea>(new(2, 4, 0), a => a.Size = new(10.5f, 3)); // from -3.25 to 7.25
        var climber = Put<Agent>(new(-18, 0, 0));
        var passer = Put<Agent>(new(2, 0, -8));
        Assert.True(climber.SetTarget(new(6, 4, 0)) && passer.SetTarget(new(2, 0, 8)));
        Assert.True(climber.Path == PathState.Complete && passer.Path == PathState.Complete);
        for (int i = 0; i < 9 * 60; i++)
        {
            world.Step(1 / 60f);
            var at = climber.Node.WorldPosition;
            // The ramp runs from -13 to -3 and rises 4 on these 10 units, which is 0.4 for each.
            // Before it the ground is at 0, behind it the bridge is at 4.
            float ground = Math.Clamp((at.X + 13) * 0.4f, 0, 4);
            Assert.True(MathF.Abs(at.Y - ground) < 0.2f, $"{at} should be {ground} high");
            Assert.Equal(0, passer.Node.WorldPosition.Y, 0.01f);
        }
        AssertNear(new(6, 4, 0), climber.Node.WorldPosition);
        AssertNear(new(2, 0, 8), passer.Node.WorldPosition);
    }

    [Fact]
    public void ThoseWhoStandMakeRoomForEachOtherButNobodyMakesADetourForThat()
    {
        Ground(20, 20);
        Agent left = Put<Agent>(new(-0.6f, 0, 0), Wide), right = Put<Agent>(new(0.6f, 0, 0), Wide);
        var runner = Put<Agent>(new(-2, 0, -8), Wide);
        runner.SetTarget(new(-2, 0, 8));
        for (int frame = 0; frame < 60 * 5; frame++)
        {
            world.Step(1 / 60f);
            // The two who stand spread out close to its line, yet it has to keep to that line
            // within 0.05.
            Assert.InRange(runner.Node.WorldPosition.X, -2.05f, -1.95f);
        }
        // They began 1.2 apart and must have moved away from each other by themselves, without a
        // target.
        Assert.InRange(Vector3.Distance(left.Node.WorldPosition, right.Node.WorldPosition), 1.75f, 2.4f);

        static void Wide(Agent agent) => agent.Elbowroom = 0.7f;
    }

    [Theory]
    [InlineData(1 / 240f, 3.5f)]
    [InlineData(1 / 60f, 3.5f)]
    [InlineData(0.1f, 3.5f)]
    [InlineData(1 / 60f, 100f)]
    [InlineData(0.1f, 100f)]
    public void WalksTheSameWayAtAnyFrameLengthAndSpeed(float frame, float speed)
    {
        Ground(40, 40);
        Put<WalkObstacle>(default, o => o.Size = new(10, 10));
        // With so much acceleration the start takes hardly any time, so the time needed can be
        // compared with way / speed.
        var agent = Put<Agent>(new(-10, 0, 2), a => { a.Speed = speed; a.Acceleration = 1000; });
        agent.SetTarget(new(10, 0, 2));
        float way = agent.RemainingDistance, walked = 0, time = 0;
        for (; agent.Path != PathState.None && time < 20; time += frame)
        {
            var before = agent.Node.WorldPosition;
            world.Step(frame);
            var after = agent.Node.WorldPosition;
            walked += Vector3.Distance(before, after);
            // The wall reaches to 5, and the agent must keep more than 0.3 off it, however long
            // its steps are.
            Assert.False(MathF.Abs(after.X) < 5.3f && MathF.Abs(after.Z) < 5.3f, $"inside the wall at {after}");
        }
        AssertNear(new(10, 0, 2), agent.Node.WorldPosition);
        Assert.InRange(time, way / speed - frame, way / speed + 2 * frame + 0.1f);
        // With long steps the straight line between two frames cuts the corners: at a speed of 100
        // and frames of 0.1 seconds it spans 10 units. The way walked is therefore compared only
        // for steps below 1.
        if (frame * speed < 1) Assert.InRange(walked, way * 0.98f, way * 1.02f);
    }

    [Fact]
    public void HaltsResumesIsPushedAndPutElsewhere()
    {
        Ground(40, 10);
        var agent = Put<Agent>(new(-15, 0, 0), a => a.StoppingDistance = 2);
        agent.SetTarget(new(15, 0, 0));
        // Measured to the target itself; the stopping distance of 2 isn't taken off.
        Assert.Equal(30, agent.RemainingDistance, 0.01f);
        world.Run(2);
        Assert.Equal(3.5f, agent.Velocity.X, 0.01f);
        AssertNear(Vector3.UnitX, agent.Node.Forward);

        agent.Stop();
        var stopped = agent.Node.WorldPosition;
        world.Run(1);
        // The tolerance of 0 means that Stop takes effect at once, with no running out.
        AssertNear(stopped, agent.Node.WorldPosition, 0);
        agent.Move(new(0, 0, 20)); // the edge holds it
        Assert.InRange(agent.Node.WorldPosition.Z, 4.4f, 4.7f);
        agent.Resume();
        world.Run(8);
        Assert.Equal(2, Vector3.Distance(agent.Node.WorldPosition, new(15, 0, 0)), 0.05f);

        // A place a little off the ground is moved to the nearest edge, while one far away is
        // refused. After that refusal the agent has no ground, so SetTarget fails even for a place
        // that can be walked on.
        Assert.True(agent.Warp(new(0, 0, 7)));
        Assert.InRange(agent.Node.WorldPosition.Z, 4.3f, 4.7f);
        Assert.False(agent.Warp(new(0, 0, 70)));
        Assert.False(agent.SetTarget(default));
        agent.Node.Position = new(3, 5, 1); // moved by other means, it goes on from there
        // One step is enough to find the ground below the new place: from a height of 5 it comes
        // down to 0.
        world.Step(0.01f);
        Assert.True(agent.IsOnGround);
        AssertNear(new(3, 0, 1), agent.Node.WorldPosition);
    }

    [Fact]
    public void ASteadyFrameOfACrowdAllocatesNothing()
    {
        Ground(50, 50);
        var agents = new List<Agent>();
        for (int i = 0; i < 60; i++) agents.Add(Put<Agent>(new(i % 8 * 2 - 8, 0, i / 8 * 2 - 8)));
        void Walk()
        {
            for (int i = 0; i < agents.Count; i++) agents[i].SetTarget(-agents[i].Node.Position * 2);
            world.Run(4);
        }
        // The first walk creates what is kept for later ones. The second does the same work again,
        // with new targets for all 60, and must do without allocating.
        Walk();
        Assert.Equal(0, Allocations.Of(Walk));
    }
}
