/*
 * Pins down how nodes and components live in a World: the order of their steps, destruction (even
 * from within a step of the end), copies, faults that must stay confined, places below parents,
 * and timed calls. Recorder is the common probe, a component that lists its steps, and it also
 * serves as owner of routines. The world is made before a test's first node, since nodes are made
 * without naming it. Tests move time on themselves with Step and Run, then compare the lists.
 */
using System.Numerics;

namespace Engine.Tests.Core;

public sealed class NodeTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    sealed class Recorder : Component
    {
        public readonly List<string> Steps = [];
        protected override void OnCreate() => Steps.Add("create");
        protected override void OnEnable() => Steps.Add("enable");
        protected override void OnStart() => Steps.Add("start");
        /// <summary>
        /// Frames in a row make one entry, so the expected lists don't depend on how many were run.
        /// The look at the last entry relies on "create" having come before.
        /// </summary>
        protected override void OnFrame() { if (Steps[^1] != "frame") Steps.Add("frame"); }
        protected override void OnDisable() => Steps.Add("disable");
        protected override void OnDestroy() => Steps.Add("destroy");
    }

    [Fact]
    public void ComponentsTakeTheirStepsInOrder()
    {
        // On a node that is off from the beginning a component takes no step at all; create and
        // enable follow as soon as the node is switched on, without waiting for a frame.
        var node = new Node("Lamp", active: false);
        var recorder = node.Add<Recorder>();
        world.Step(0.1f);
        Assert.Empty(recorder.Steps);

        node.Active = true;
        Assert.Equal(["create", "enable"], recorder.Steps);
        world.Step(0.1f);
        // Off and on again adds disable and enable, but no second start.
        node.Active = false;
        node.Active = true;
        world.Step(0.1f);
        node.Destroy();
        Assert.Equal(["create", "enable", "start", "frame", "disable", "enable", "frame", "disable", "destroy"], recorder.Steps);
    }

    [Fact]
    public void DestroyedThingsEqualNull()
    {
        Node? node = new Node("Parent");
        var child = new Node("Child", node);
        var recorder = child.Add<Recorder>();
        node.Destroy();
        // The variables still hold their objects; it is the comparison with null that tells that
        // they are destroyed, for the child and its component as well as for the node itself.
        Assert.True(node == null && child == null && recorder == null);
        Assert.Empty(world.Scene.Children);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void ACopyIsOnOrOffAsItsOriginalWas(bool isOn)
    {
        var original = new Node("Sign", active: isOn);
        // The child is the opposite of its parent, so a copy that gave both the same state would
        // be caught. For isOn = true the expected values are true, false, false.
        _ = new Node("Board", original, !isOn);
        var copy = original.Copy();
        Assert.Equal((isOn, !isOn, !isOn), (copy.Active, copy.Children[0].Active, original.Copy(active: !isOn).Active));
    }

    [Fact]
    public void WhatWasDestroyedWithItsParentCanBeClearedAnyMore()
    {
        var parent = new Node("Parent");
        var list = new Node("List", parent);
        _ = new Node("Row", list);
        parent.Destroy();
        // The list went with its parent, so this call reaches a node that is already destroyed and
        // must not throw.
        list.DestroyChildren();
        Assert.True(list == null);
    }

    sealed class Faulty : Component { protected override void OnFrame() => throw new InvalidOperationException("broken"); }

    [Fact]
    [Logs("A step of Faulty")]
    public void AFaultInOneComponentLeavesTheOthersRunning()
    {
        var node = new Node("Mixed");
        node.Add<Faulty>();
        var recorder = node.Add<Recorder>();
        world.Run(0.1f);
        Assert.Equal("frame", recorder.Steps[^1]);
    }

    [Fact]
    [Logs("A routine of Recorder")]
    public void AFaultyConditionEndsItsRoutineAndNothingElse()
    {
        var owner = new Node("Owner").Add<Recorder>();
        static IEnumerator<Wait> WaitForNobody()
        {
            yield return Wait.Until(static () => throw new InvalidOperationException("nobody comes"));
        }
        var heard = new List<string>();
        IEnumerator<Wait> Steps()
        {
            yield return Wait.Frames(2);
            heard.Add("later");
        }
        var faulty = owner.Run(WaitForNobody());
        owner.Run(Steps());
        world.Run(0.1f);
        // A condition that throws ends its routine for good, while the owner's other routine still
        // gets past its two frames.
        Assert.True(faulty.IsDone);
        Assert.Equal(["later"], heard);
    }

    sealed class Widow : Component
    {
        public readonly List<Recorder> Left = [];

        /// <summary>
        /// Hangs one Recorder on a new child and one on the ending node itself.
        /// </summary>
        protected override void OnDestroy() => Left.AddRange([new Node("Wreath", Node).Add<Recorder>(), Node.Add<Recorder>()]);
    }

    [Fact]
    public void WhatIsHungOnANodeInItsLastStepNeverBeginsToWork()
    {
        var left = new Node("Grave").Add<Widow>();
        left.Node.Destroy();
        world.Run(0.1f);
        // Without this count the next check would also pass on an empty list.
        Assert.Equal(2, left.Left.Count);
        Assert.All(left.Left, static recorder => Assert.Empty(recorder.Steps));
    }

    sealed class FaultyService : WorldService
    {
        protected override void Frame() => throw new InvalidOperationException("broken");
        /// <summary>
        /// Throws at the end too, so that disposing of the world meets the fault as well as its
        /// frames do.
        /// </summary>
        protected override void End() => Frame();
    }

    [Fact]
    [Logs("A step of FaultyService")]
    public void AFaultInAServiceLeavesTheOthersRunningAndSaving()
    {
        bool hasSaved = false;
        world.Get<AppEvents>().Quitting += () => hasSaved = true;
        world.Get<FaultyService>();
        var lamp = new Node("Lamp");
        // The way takes 0.05 seconds and the run 0.1, so the lamp has arrived if its movement went
        // on beside the fault.
        lamp.MoveTo(new(1, 0, 0), 0.05f);
        world.Run(0.1f);
        Assert.Equal(new(1, 0, 0), lamp.Position);
        world.Dispose();
        Assert.True(hasSaved);
    }

    /// <summary>Takes its node along, or itself, as soon as it hears of the end.</summary>
    sealed class Hasty : Component
    {
        public readonly List<string> Steps = [];
        /// <summary>
        /// GoesAlone chooses whether the component or its whole node is destroyed. WaitsForTheEnd
        /// only silences OnDisable; OnDestroy calls Go either way.
        /// </summary>
        public bool GoesAlone, WaitsForTheEnd;

        protected override void OnDisable()
        {
            Steps.Add("disable");
            if (!WaitsForTheEnd) Go();
        }

        protected override void OnDestroy()
        {
            Steps.Add("destroy");
            if (Steps.Count < 5) Go(); // or a mistake would overflow the stack
        }

        void Go()
        {
            if (GoesAlone) Destroy();
            else Node.Destroy();
        }
    }

    [Theory]
    [InlineData(false, false, false), InlineData(false, true, false), InlineData(true, false, false), InlineData(true, true, false)]
    [InlineData(false, false, true), InlineData(false, true, true), InlineData(true, false, true), InlineData(true, true, true)]
    public void WhatIsDestroyedInTheMiddleOfItsEndEndsOnce(bool goesAlone, bool waitsForTheEnd, bool isSwitchedOffFirst)
    {
        var node = new Node("Lamp");
        var recorder = node.Add<Recorder>();
        var hasty = node.Add<Hasty>(made => (made.GoesAlone, made.WaitsForTheEnd) = (goesAlone, waitsForTheEnd));
        // If Hasty doesn't wait, switching off already destroys it or the node from within
        // OnDisable, and the Destroy below comes on top of that.
        if (isSwitchedOffFirst) node.Active = false;
        node.Destroy();
        Assert.Equal(["disable", "destroy"], hasty.Steps);
        // The neighbour's steps must come once each too, whether Hasty ended alone or took the
        // node along.
        Assert.Equal(["create", "enable", "disable", "destroy"], recorder.Steps);
        Assert.True(node == null && hasty == null);
        Assert.Empty(world.Scene.Children);
    }

    /// <summary>Clears the whole list in which it stands.</summary>
    sealed class Sweeper : Component { protected override void OnDestroy() => Node.Parent!.DestroyChildren(); }

    [Theory, InlineData(false), InlineData(true)]
    public void WhoSweepsAListWhileItEndsTakesTheOthersAlong(bool isWholeListDestroyed)
    {
        var list = new Node("List");
        var nodes = new List<Node> { new("First", list), new("Second", list), new("Third", list) };
        // The sweeper stands in the middle, so there is a sibling on either side of it when the
        // list is cleared during its end.
        nodes[1].Add<Sweeper>();
        (isWholeListDestroyed ? list : nodes[1]).Destroy();
        Assert.All(nodes, static node => Assert.True(node == null));
    }

    /// <summary>
    /// The comparison is exact. A plain half-angle formula gives cos 180° = -1 for a turn of 360
    /// degrees, and tiny remains in the other parts, where Identity has 1 and zeros.
    /// </summary>
    [Theory, InlineData(-720), InlineData(360)]
    public void AWholeTurnLeavesNoTraceOfATilt(float degrees) =>
        Assert.Equal(Quaternion.Identity, new Node("Wheel") { Angles = new(degrees, degrees, degrees) }.Rotation);

    [Fact]
    public void PlacesFollowTheirParents()
    {
        var cart = new Node("Cart") { Position = new(10, 0, 0), Angles = new(0, 90, 0), Scale = new(2) };
        // One ahead in the cart becomes two by its scale, points along x after the turn of 90
        // degrees, and with the cart's 10 gives 12.
        var crate = new Node("Crate", cart) { Position = new(0, 0, 1) };
        AssertNear(new(12, 0, 0), crate.WorldPosition); // forward of a node turned by 90 degrees is to the right
        // Below the scene the crate's own position and angles must take over what the cart gave
        // it: 12 along x and a turn of 90 degrees.
        crate.SetParent(world.Scene, keepWorldPlace: true);
        AssertNear(new(12, 0, 0), crate.Position);
        AssertNear(new(0, 90, 0), crate.Angles);
        cart.LookAt(new(10, 0, -5));
        AssertNear(new(0, 180, 0), cart.Angles);
    }

    [Fact]
    public void RoutinesAndCallsKeepTheirClockAndEndWithTheirOwner()
    {
        var owner = new Node("Owner").Add<Recorder>();
        var heard = new List<string>();
        IEnumerator<Wait> Steps()
        {
            heard.Add("begun");
            yield return Wait.Seconds(1);
            heard.Add("one second");
            yield return Wait.RealSeconds(1);
            heard.Add("one real second");
            // Never comes true, so the routine can only be done later because its owner was
            // destroyed.
            yield return Wait.Until(() => false);
        }
        var routine = owner.Run(Steps());
        owner.After(1.5f, () => heard.Add("call"));
        world.Time.Scale = 0.5f;
        // At half speed 1.9 real seconds are 0.95 in the game, so neither the wait of 1 nor the
        // call at 1.5 is due.
        world.Run(1.9f);
        Assert.Equal(["begun"], heard);
        // Now 3.2 real seconds and 1.6 in the game have passed. The first wait ended at about 2
        // real seconds, and the real second counted from there ends at about 3.
        world.Run(1.3f);
        Assert.Equal(["begun", "one second", "call", "one real second"], heard);
        var lost = owner.After(1, () => heard.Add("never"));
        owner.Node.Destroy();
        world.Run(3);
        Assert.True(routine.IsDone && lost.IsDone);
        Assert.Equal(4, heard.Count);
    }

    [Fact]
    public void RealTimeGoesOnWhileTheGameStands()
    {
        var owner = new Node("Owner").Add<Recorder>();
        var heard = new List<string>();
        world.Time.Scale = 0;
        owner.After(0.5f, () => heard.Add("game"));
        owner.AfterReal(0.5f, () => heard.Add("real"));
        // A second of real time passes, but at scale 0 none in the game, so only the call from
        // AfterReal comes due.
        world.Run(1);
        Assert.Equal(["real"], heard);
    }

    [Fact]
    public void WhatWasBegunForLaterDoesNotReachIntoANodesNextUse()
    {
        var owner = new Node("Pooled").Add<Recorder>();
        var heard = new List<string>();
        IEnumerator<Wait> Steps()
        {
            yield return Wait.Seconds(1);
            heard.Add("routine");
        }
        owner.Run(Steps());
        owner.After(1, () => heard.Add("call"));
        owner.Every(0.4f, () => heard.Add("again"));
        owner.Node.Active = false;
        world.Run(0.5f);
        Assert.Empty(heard);
        owner.After(0.9f, () => owner.Node.Active = true); // asked for while it is off
        world.Run(1);
        Assert.True(owner.IsWorking);
        // The node comes on at about 1.4 seconds and the run ends at 1.5. Of what was begun before
        // it went off, only Every is heard, and once, though more than one span of 0.4 has passed;
        // the routine and the call stay away.
        Assert.Equal(["again"], heard);
    }

    static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");
}
