/*
 * Checks rays, overlaps, touches and trigger events of colliders, mostly against distances worked
 * out by hand. Make puts a named collider into the World of the test instance, and the Physics of
 * that world answers queries at once, while touch events come with steps or directly from a change
 * such as switching off. Listener writes down the events it is told, using node names, so tests
 * can compare whole sequences. The random test compares Touches with Gap, a slow but independent
 * measure, and the last one checks that steady steps and queries allocate no memory.
 */
using System.Numerics;

namespace Engine.Tests.Space;

public sealed class PhysicsTests : IDisposable
{
    readonly World world = new();
    readonly List<Collider> found = [];

    Physics Physics => world.Get<Physics>();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Names matter here, since Listener records them, and layer is a number from which queries
    /// build a mask bit.
    /// </summary>
    T Make<T>(string name, Vector3 position, Action<T>? setup = null, int layer = 0) where T : Collider, new() =>
        new Node(name) { Position = position, Layer = layer }.Add(setup);

    [Fact]
    public void RaysMeetEveryKindOfColliderWhereItsSurfaceIs()
    {
        // Expected distances below follow from these shapes. The box turned by 45 degrees shows an
        // edge sqrt(2) before its center, the pillar stands from y = 0 to 6, and the slope rises
        // from 0 to 5, so it is 2.5 high in its middle.
        Make<SphereCollider>("Ball", new(0, 0, 10), s => s.Radius = 2);
        var tilted = Make<BoxCollider>("Box", new(20, 0, 10), b => b.Size = new(2, 2, 2));
        tilted.Node.Angles = new(0, 45, 0);
        Make<CapsuleCollider>("Pillar", new(40, 0, 10), c => { c.Radius = 1; c.Height = 6; c.Center = new(0, 3, 0); });
        Make<GroundCollider>("Slope", new(60, 0, 10), g => { g.Size = new(10, 10); g.Heights = [0, 0, 5, 5]; });
        var big = Make<CapsuleCollider>("Big", new(80, 0, 10));
        big.Node.Scale = new(2, 2, 2);

        (Vector3 From, Vector3 Way, float Distance)[] rays =
        [
            (new(0, 0, 0), Vector3.UnitZ, 8),
            (new(20, 0, 0), Vector3.UnitZ, 10 - MathF.Sqrt(2)),
            (new(20, 9, 10), -Vector3.UnitY, 8),
            (new(40, 3, 0), Vector3.UnitZ, 9),
            (new(40, 10, 10), -Vector3.UnitY, 4),
            (new(40, -7, 10), Vector3.UnitY, 7),
            (new(40.5f, 10, 10), -Vector3.UnitY, 5 - MathF.Sqrt(0.75f)), // on the round end
            (new(41, 9.9f, 10), -Vector3.UnitY, -1),
            (new(62, 9, 10), -Vector3.UnitY, 6.5f),
            (new(66, 9, 10), -Vector3.UnitY, -1),
            (new(80, 0, 0), Vector3.UnitZ, 9),
            (new(80, 9, 10), -Vector3.UnitY, 7),
            (new(0, 0, 10), Vector3.UnitZ, -1), // from inside
        ];
        // A distance of -1 stands for a ray that must miss, such as one that just grazes the
        // pillar's side at x = 41 or passes beyond the slope's edge at x = 65.
        foreach (var (from, way, distance) in rays)
        {
            // The direction is three times too long on purpose: distances must still come out in
            // world units and not in multiples of its length.
            bool met = Physics.RayCast(from, way * 3, out var hit, 20);
            // If a ray hits where -1 is expected, the first branch compares with -1 and fails, so
            // one line covers both cases.
            Assert.True(met ? MathF.Abs(hit.Distance - distance) < 2e-3f : distance < 0, $"from {from} along {way}: {hit}");
            if (met) Assert.True(Vector3.Distance(hit.Point, from + way * distance) < 2e-3f);
        }
    }

    [Fact]
    public void AllHitsComeByDistanceAndThenByAgeOnTheWantedLayersOnly()
    {
        var far = Make<SphereCollider>("Far", new(0, 0, 9));
        // Both boxes stand in the same place, so only the order of their creation can decide which
        // comes first.
        var older = Make<BoxCollider>("Older", new(0, 0, 5));
        var younger = Make<BoxCollider>("Younger", new(0, 0, 5));
        var hidden = Make<BoxCollider>("Hidden", new(0, 0, 2), layer: 7);
        var hits = new List<RayHit>();

        Physics.RayCastAll(default, Vector3.UnitZ, hits, layers: ~(1 << 7));
        Assert.Equal([older, younger, far], hits.Select(h => h.Collider));
        Assert.True(Physics.RayCast(default, Vector3.UnitZ, out var first, layers: 1) && first.Collider == older);

        hidden.Node.Layer = 0; // layers, places and switches count at once
        far.Node.Position = new(0, 0, 3.5f);
        older.Enabled = false;
        // Younger is still switched on at z = 5, but its surface is beyond the reach of 4. Hidden
        // is now on layer 0 and so within mask 1. The list is reused and must hold only the new
        // hits.
        Physics.RayCastAll(default, Vector3.UnitZ, hits, 4, layers: 1);
        Assert.Equal([hidden, far], hits.Select(h => h.Collider));
    }

    [Fact]
    public void TouchesAgreeWithDenselySampledBodies()
    {
        var random = new Random(Luck.Of(5));
        // Each coordinate lies between -size / 2 and size / 2, so bodies are placed within 2 of
        // the origin and often meet.
        Vector3 Any(float size) =>
            new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * size - new Vector3(size / 2);
        Collider[] bodies =
        [
            Make<SphereCollider>("Ball", default, s => s.Radius = 0.8f),
            Make<BoxCollider>("Box", default, b => b.Size = new(1, 2, 3)),
            Make<CapsuleCollider>("Capsule", default, c => { c.Radius = 0.4f; c.Height = 2.4f; }),
            Make<BoxCollider>("Plate", default, b => b.Size = new(3, 0, 3)),
        ];
        int together = 0, apart = 0;
        for (int turn = 0; turn < 3000; turn++)
        {
            Collider a = bodies[random.Next(4)], b = bodies[random.Next(4)];
            if (a == b) continue;
            foreach (var body in (Collider[])[a, b]) (body.Node.Position, body.Node.Angles) = (Any(4), Any(360));
            float gap = Gap(a, b);
            if (MathF.Abs(gap) < 0.01f) continue; // too close to call
            // The comparison gap <= 0 binds tighter than ==, so each answer is compared with
            // whether the gap is closed. Both orders are asked, as each pair of shapes must give
            // the same result either way.
            Assert.True(a.Touches(b) == gap <= 0 && b.Touches(a) == gap <= 0, $"{a} and {b} are {gap} apart in turn {turn}");
            if (gap <= 0) together++; else apart++;
        }
        // Without enough cases of both kinds, an answer that is nearly constant could pass.
        Assert.True(together > 300 && apart > 300);
    }

    /// <summary>The distance of two bodies, found slowly by going to and fro between their nearest points.</summary>
    static float Gap(Collider a, Collider b)
    {
        // Going back and forth between the nearest points of two convex cores closes in on their
        // shortest distance. A sphere's core is its center, a capsule's is the line inside it and
        // a box is its own core; the radii are taken off at the end. Cores that overlap give 0
        // before that, so the result tells whether bodies meet but not how deep.
        var point = a.Node.WorldPosition;
        float gap = 0;
        for (int i = 0; i < 4000; i++)
        {
            var onB = Core(b, point);
            point = Core(a, onB);
            gap = Vector3.Distance(point, onB);
        }
        return gap - Round(a) - Round(b);

        static float Round(Collider c) => c switch { SphereCollider s => s.Radius, CapsuleCollider p => p.Radius, _ => 0 };
        static Vector3 Core(Collider c, Vector3 to)
        {
            // The capsule here has a height of 2.4 and a radius of 0.4, so its line reaches 0.8 to
            // either side. Clamping in local space finds the nearest point only while nodes are
            // unscaled, and Center is not read, so it has to stay at zero.
            var half = c switch { BoxCollider b => b.Size / 2, CapsuleCollider p => new(0, p.Height / 2 - p.Radius, 0), _ => default };
            return c.Node.ToWorld(Vector3.Clamp(c.Node.ToLocal(to), -half, half));
        }
    }

    [Fact]
    public void OverlapsFillTheList()
    {
        var near = Make<SphereCollider>("Near", new(1, 0, 0));
        var edge = Make<BoxCollider>("Edge", new(0, 0, 2.4f));
        // On either axis alone this box is within 2, but its nearest corner is farther than that
        // from the origin, so a mere comparison of bounds would wrongly include it.
        Make<BoxCollider>("Corner", new(2, 0, 2));
        Make<GroundCollider>("Ground", default);
        Assert.Equal(2, Physics.Overlap(default, 2, found));
        Assert.Equal([near, edge], found);
        Assert.Equal(0, Physics.Overlap(default, 2, found, layers: 1 << 3));
    }

    sealed class Listener : Component, ITouching
    {
        public readonly List<string> Heard = [];
        public Action<Collider>? Then;
        /// <summary>
        /// The entry is written before Then runs, so it is kept even if Then destroys this
        /// listener.
        /// </summary>
        public void OnTouchBegin(Collider other) { Heard.Add($"{other.Node.Name} begins"); Then?.Invoke(other); }
        public void OnTouchStay(Collider other)
        {
            // Stays are told again and again, so a run of them is kept as one entry, which makes
            // the list independent of the number of steps.
            if (Heard.Count == 0 || !Heard[^1].EndsWith("stays")) Heard.Add($"{other.Node.Name} stays");
        }
        public void OnTouchEnd(Collider other) => Heard.Add($"{other.Node.Name} ends");
        /// <summary>
        /// Written only straight after a beginning, which shows that touches are told before the
        /// component's own fixed step, and that a stay comes later.
        /// </summary>
        protected override void OnFixedStep() { if (Heard is [.., var last] && last.EndsWith("begins")) Heard.Add("own step"); }
    }

    [Fact]
    public void TriggerVolumesTellOfEveryBeginningStayAndEnd()
    {
        var gate = Make<BoxCollider>("Gate", default, b => { b.IsTrigger = true; b.Size = new(4, 4, 4); });
        var listener = gate.Node.Add<Listener>();
        var hero = Make<CapsuleCollider>("Hero", new(-5, 0, 0));
        void Pass() => world.Run(0.1f);

        Pass();
        hero.Node.Position = default;
        Pass();
        hero.Node.Position = new(0, 0, 9);
        Pass();
        Assert.Equal(["Hero begins", "own step", "Hero stays", "Hero ends"], listener.Heard);

        (string Name, Action End, Action? Back)[] ends =
        [
            ("the other switched off", () => hero.Node.Active = false, () => hero.Node.Active = true),
            ("the volume switched off", () => gate.Enabled = false, () => gate.Enabled = true),
            ("the volume no longer one", () => { gate.IsTrigger = false; Pass(); }, () => gate.IsTrigger = true),
            ("the other destroyed", hero.Node.Destroy, null),
        ];
        // The hero stays in the gate from here on, so each round starts with a new beginning.
        // Destroying can't be taken back, so that case has to be the last.
        hero.Node.Position = default;
        foreach (var (name, end, back) in ends)
        {
            Pass();
            listener.Heard.Clear();
            // No step follows here, so the end must be told during the change itself. Only the
            // case of IsTrigger runs steps of its own.
            end();
            Assert.True(listener.Heard is ["Hero ends", ..], $"{name}: {string.Join(", ", listener.Heard)}");
            listener.Heard.Clear();
            back?.Invoke();
        }
        Pass();
        Assert.Empty(listener.Heard);
    }

    [Fact]
    public void WhoIsToldMayDestroyAnything()
    {
        var mine = Make<SphereCollider>("Mine", default, b => b.IsTrigger = true);
        var listener = mine.Node.Add<Listener>();
        var victims = Enumerable.Range(0, 3).Select(i => Make<SphereCollider>($"Victim{i}", default)).ToList();
        // Victim0 has Victim1 destroyed before its turn, so Victim1 is never heard of. Victim2
        // then destroys Victim1 a second time, which must do no harm, and after that the
        // listener's own node.
        listener.Then = other => { victims[1].Node.Destroy(); if (other == victims[2]) mine.Node.Destroy(); };
        world.Run(0.1f);
        Assert.Equal(["Victim0 begins", "Victim2 begins"], listener.Heard); // a destroyed listener hears no more
        Assert.Equal(2, Physics.Overlap(default, 1, found));
    }

    [Fact]
    public void PartsOfOneBodyDontTouchEachOther()
    {
        var body = new Node("Hero");
        body.Add<PhysicsBody>();
        // Sense and Own overlap but share the body of their parent, so only Wall, which stands
        // apart from it, may be reported.
        var sense = new Node("Sense", body).Add<SphereCollider>(s => s.IsTrigger = true);
        var listener = sense.Node.Add<Listener>();
        var own = new Node("Own", body).Add<SphereCollider>();
        Make<SphereCollider>("Wall", default);
        world.Run(0.05f);
        Assert.Equal("Wall begins", listener.Heard[0]);
        Assert.DoesNotContain("Own begins", listener.Heard);
        Assert.True(own.Body == body.Get<PhysicsBody>());
    }

    [Fact]
    public void ASteadyStepOfHundredsOfMovingCollidersAllocatesNothing()
    {
        var random = new Random(Luck.Of());
        var nodes = new List<Node>();
        for (int i = 0; i < 400; i++)
        {
            var ball = Make<SphereCollider>("Ball", new(random.NextSingle() * 60, 0, random.NextSingle() * 60), s => s.IsTrigger = true);
            if (i % 4 == 0) ball.Node.Add<Counter>();
            nodes.Add(ball.Node);
        }
        var hits = new List<RayHit>(100);
        void Move(int steps)
        {
            for (int step = 0; step < steps; step++)
            {
                // The direction turns full circle in 100 steps, so each ball comes back to about
                // where it began, and every call of Move with 400 steps repeats the same four
                // rounds.
                for (int i = 0; i < nodes.Count; i++)
                    nodes[i].Position +=
                        new Vector3(MathF.Sin(step * MathF.Tau / 100 + i), 0, MathF.Cos(step * MathF.Tau / 100 + i)) * 0.1f;
                world.Step(Time.FixedDelta);
                Physics.RayCastAll(new(0, 0, 30), Vector3.UnitX, hits);
                Physics.Overlap(new(30, 0, 30), 5, found);
            }
        }
        // The first run lets lists and other buffers grow to the size they need. The second makes
        // the same movements and so must get by with what is there.
        Move(400);
        Assert.Equal(0, Allocations.Of(() => Move(400)));
        Assert.True(hits.Count > 0 && found.Count > 0);
    }

    /// <summary>
    /// Hears touches and does nothing, so telling listeners is part of the measured work while no
    /// strings of the test are counted.
    /// </summary>
    sealed class Counter : Component, ITouching;
}
