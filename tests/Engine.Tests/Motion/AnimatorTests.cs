/*
 * Plays small clips written as text on a figure with an arm and an arrow, and checks states,
 * calls, blending and clocks of the Animator. Figure builds that figure, with either one clip or a
 * set of moves, and its Fighter notes which operations the clips call. Time passes only through
 * the world, so every expected state follows from the seconds run so far. The last tests load the
 * shipped content instead and check its skeletons, moves and clips against each other.
 */
namespace Engine.Tests.Motion;

public sealed class AnimatorTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Takes the calls that clips make by name, with no argument, a word or a number, and keeps
    /// them in order. Leave changes the state from within such a call.
    /// </summary>
    public sealed class Fighter : Component
    {
        public readonly List<string> Heard = [];
        public void OnAttack() => Heard.Add("attack");
        public void Shout(string word) => Heard.Add(word);
        public void Count(int number) => Heard.Add($"{number}");
        public void Leave() => Get<Animator>()!.Play("rest");
    }

    static Moves ReadMoves(string text) => Moves.Read("none", "test.moves", text);

    /// <summary>A figure with an arm, whose states without a clip of their own get these.</summary>
    Animator Figure(string moves, params (string Name, Clip Clip)[] clips)
    {
        // The node stays inactive until its Animator has a clip or moves, so that it doesn't begin
        // without them. Empty moves mean a single clip, which is then played as a state of its own
        // name.
        var node = new Node("Figure", active: false);
        _ = new Node("Arm", node) { Position = new(1, 2, 0) };
        _ = new Node("Arrow", node);
        node.Add<Fighter>();
        var animator = node.Add<Animator>();
        if (moves == "") animator.Clip = clips[0].Clip; else animator.Moves = ReadMoves(moves);
        node.Active = true;
        foreach (var (name, clip) in clips) animator.Replace(name, clip);
        return animator;
    }

    static readonly Clip rest = ClipTests.Read("clip seconds=1 loop\n0 Arm=0");
    /// <summary>
    /// Its last call lies exactly on its end at 0.5 seconds, so it shows that the end of a clip
    /// which doesn't loop isn't missed.
    /// </summary>
    static readonly Clip strike =
        ClipTests.Read("clip seconds=0.5\n0 Arm.move=0,1,0\n0.3 call=OnAttack call=Shout(ha) hide=Arrow\n0.5 call=Count(3)");

    [Fact]
    public void ValuesTriggersAndEndsLeadFromStateToState()
    {
        // Conditions parted by a comma must all hold, "!" turns one round, "end" waits for the end
        // of the clip, and what stands under "any" can lead out of the other states. The clips
        // named "none" are replaced by those given after the text.
        var animator = Figure("""
            any
              dead when=die fade=0
            rest clip=none
              run when=run,!tired
              turn when=way=2
            run clip=none
              rest when=!run
            turn clip=none
              rest when=end
            dead clip=none final
            """, ("rest", rest), ("run", rest), ("turn", strike), ("dead", strike));
        void After(float seconds, string state) { world.Run(seconds); Assert.Equal(state, animator.State); }

        After(0.1f, "rest");
        animator.SetBool("tired", true);
        animator.SetBool("run", true);
        After(0.1f, "rest");
        animator.SetBool("tired", false);
        After(0.1f, "run");
        animator.SetBool("run", false);
        animator.SetInt("way", 2);
        After(0.1f, "turn");
        // Set back while the turn still plays; otherwise rest would lead straight into turn again.
        // The strike lasts 0.5 seconds: after 0.1 and 0.3 it still plays, after another 0.2 it has
        // ended.
        animator.SetInt("way", 0);
        After(0.3f, "turn");
        After(0.2f, "rest");
        animator.SetTrigger("die");
        // A trigger taken back before the next frame leads nowhere.
        animator.ResetTrigger("die");
        After(0.1f, "rest");
        animator.SetTrigger("die");
        After(0.1f, "dead");
        // Following a trigger uses it up, unlike a bool, which stays as it was set.
        Assert.False(animator.GetBool("die"));
        // A final state isn't left or begun again by the same trigger: the clip stays at its end,
        // with a normalized time of 1.
        animator.SetTrigger("die");
        After(2, "dead");
        Assert.Equal(1, animator.NormalizedTime);
        // The trigger set above was never used, so it has to go before Play, or "any" would lead
        // back to dead at once.
        animator.ResetTrigger("die");
        animator.Play("rest");
        After(0.05f, "rest");
    }

    [Fact]
    public void ClipsCallAndSwitchOnceAtTheirTime()
    {
        var animator = Figure("", ("clip", strike));
        var heard = animator.Get<Fighter>()!.Heard;
        var arrow = animator.Node.Find("Arrow")!;
        world.Run(0.25f);
        Assert.Empty(heard);
        // Passes 0.3 seconds, where both calls and the hiding of the arrow are due, in the order
        // in which they are written.
        world.Run(0.1f);
        Assert.Equal(["attack", "ha"], heard);
        Assert.False(arrow.Active);
        // Runs far past the end: the call at 0.5 comes once, and the earlier ones don't come
        // again.
        world.Run(1);
        Assert.Equal(["attack", "ha", "3"], heard);
        animator.Play("clip");
        Assert.True(arrow.Active); // what a clip hides comes back when the clip is left
    }

    [Fact]
    public void ACalledOperationMayLeaveTheState()
    {
        // Both calls are due at the same moment. The first plays another state, so the second,
        // which belongs to the state just left, must not be heard.
        var animator = Figure("act clip=none\nrest clip=none",
            ("act", ClipTests.Read("clip seconds=0.2\n0.1 call=Leave\n0.1 call=OnAttack")), ("rest", rest));
        world.Run(0.5f);
        Assert.Equal("rest", animator.State);
        Assert.Empty(animator.Get<Fighter>()!.Heard);
    }

    [Fact]
    public void PartsMoveFromTheirRestAndCrossFadesAreSmooth()
    {
        // What a clip moves counts from where the part rests: 1 up from (1, 2, 0) gives a height
        // of 3. Halfway through the fade of 0.2 seconds the height is 2.5 and the turn 45 of 90
        // degrees.
        var animator = Figure("rest clip=none\nlift clip=none", ("rest", rest),
            ("lift", ClipTests.Read("clip seconds=1 loop\n0 Arm=90 Arm.move=0,1,0")));
        var arm = animator.Node.Find("Arm")!;
        world.Run(0.1f);
        Assert.Equal(new(1, 2, 0), arm.Position);
        animator.CrossFade("lift", 0.2f);
        world.Run(0.1f);
        Assert.Equal(2.5f, arm.Position.Y, 2);
        Assert.Equal(45, arm.Angles.X, 0);
        world.Run(0.2f);
        Assert.Equal(3, arm.Position.Y, 3);
    }

    [Fact]
    public void ACopyMadeInMidMovementKnowsItsRest()
    {
        // The arm is already at 3 when the copy is made. If the copy took that for its rest, the
        // clip would lift it on to 4.
        var animator = Figure("", ("clip", ClipTests.Read("clip seconds=1 loop\n0 Arm.move=0,1,0")));
        world.Run(0.1f);
        var copy = animator.Node.Copy();
        world.Run(0.1f);
        Assert.Equal(3, copy.Find("Arm")!.Position.Y, 3);
    }

    [Fact]
    public void SpeedClockAndReplacedClipsCount()
    {
        var animator = Figure("rest clip=none", ("rest", rest));
        // Normalized time counts the rounds of a loop and goes on past 1: 0.25 seconds at double
        // speed are 0.5 of a clip of one second, and another 0.5 seconds make it 1.5.
        animator.Speed = 2;
        world.Run(0.25f);
        Assert.Equal(0.5f, animator.NormalizedTime, 2);
        world.Run(0.5f);
        Assert.Equal(1.5f, animator.NormalizedTime, 2);
        world.Time.Scale = 0;
        world.Run(0.5f);
        Assert.Equal(1.5f, animator.NormalizedTime, 2);
        animator.RealTime = true;
        world.Run(0.25f);
        Assert.Equal(2, animator.NormalizedTime, 2);
        // Replacing works on the state that is playing, and the lengths told are those of the clip
        // itself, not shortened by the speed of 2. A name that no state has is accepted without an
        // exception.
        animator.Replace("rest", strike);
        Assert.Equal((0.5f, 0.5f, strike), (animator.Length, animator.ClipLength("rest"), animator.PlayingClip));
        animator.Replace("unknown", strike);
    }

    /// <summary>
    /// In turn: a way to a state that doesn't exist, a way without a condition, and a speed that is
    /// no number. The line is that of the mistake, counted from 1.
    /// </summary>
    [Theory]
    [InlineData("rest clip=none\n  run when=run", 2)]
    [InlineData("rest clip=none\n  rest", 2)]
    [InlineData("rest clip=none speed=fast", 1)]
    public void MistakesInMovesAreToldWithTheirLine(string text, int line) =>
        Assert.Equal(line, Assert.Throws<ContentException>(() => ReadMoves(text)).Line);

    static string ContentFolder
    {
        // Climbs from the folder of the built tests until it finds the one with ARCHITECTURE.md,
        // so the tests have to run from somewhere below it.
        get
        {
            string folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "ARCHITECTURE.md"))) folder = Path.GetDirectoryName(folder)!;
            return Path.Combine(folder, "content");
        }
    }

    [Fact]
    public void SixtyFiguresOfFifteenPartsAllocateNothing()
    {
        Resources.AddFolder(ContentFolder);
        for (int i = 0; i < 60; i++)
        {
            var animator = Template.Build("parts/HumanSkeleton")!.Get<Animator>()!;
            animator.SetBool("run", i % 2 == 0);
        }
        // Lets the figures play first, so that what is allocated only once is there before the
        // measured run. Half of them run and half stand, so more than one state is covered.
        world.Run(20);
        Assert.Equal(0, Allocations.Of(() => world.Run(20)));
    }

    [Theory]
    [InlineData("HumanSkeleton")]
    [InlineData("BeastSkeleton")]
    [InlineData("BirdSkeleton")]
    public void ShippedFiguresGoThroughABattle(string skeleton)
    {
        Resources.AddFolder(ContentFolder);
        var animator = Template.Build($"parts/{skeleton}")!.Get<Animator>()!;
        void After(float seconds, string state) { world.Run(seconds); Assert.Equal(state, animator.State); }

        After(0.1f, "stand");
        animator.SetBool("run", true);
        After(1, "run");
        animator.SetBool("run", false);
        animator.SetBool("attack", true);
        // Attacks are begun by CrossFade, while the bool stays true for as long as the fighting
        // lasts.
        animator.CrossFade("attack0", 0.08f);
        After(0.6f, "attack0");
        animator.CrossFade("attack1", 0.08f);
        After(0.6f, "attack1");
        animator.SetBool("attack", false);
        animator.SetBool("skill1", true);
        After(0.5f, "skill1");
        animator.SetTrigger("stun");
        animator.SetBool("skill1", false);
        After(2, "stun");
        animator.CrossFade("stand", 0.08f);
        animator.SetBool("show", true);
        After(1, "show");
        // Nobody asks for "shown": "show" leads there by itself once it has played.
        After(3, "shown");
        animator.SetBool("show", false);
        After(0.1f, "stand");
        animator.SetTrigger("death");
        // Wishing to run must not bring the dead back, so death has to hold for two seconds
        // although "run" is true.
        animator.SetBool("run", true);
        After(2, "death");
    }

    [Fact]
    public void EveryShippedClipMovesOnlyPartsOfItsSkeletonAndEveryMoveHasItsClip()
    {
        var faults = new List<string>();
        // Keeps only warnings and errors that mention the content. The lock is needed because
        // lines may be logged from other threads.
        void Hear(LogLevel level, string line) { if (level != LogLevel.Info && line.Contains("content")) lock (faults) faults.Add(line); }
        Log.Written += Hear;
        Resources.AddFolder(ContentFolder);
        foreach (var (kind, skeleton) in new[] { ("human", "HumanSkeleton"), ("beast", "BeastSkeleton"), ("bird", "BirdSkeleton") })
        {
            var figure = Template.Build($"parts/{skeleton}")!;
            if (kind == "human") Template.Build("parts/figures/weapons/Bow", figure); // archers draw its string
            Assert.NotNull(Resources.Load<Moves>($"clips/{kind}"));
            foreach (string path in Resources.All<Clip>().Where(path => path.StartsWith($"clips/{kind}/")))
            {
                // A clip that can't be loaded is passed over here, so that the loop reaches the
                // others; what was logged about it counts at the end.
                if (Resources.Load<Clip>(path) is not { } clip) continue;
                foreach (string part in clip.Parts)
                    Assert.True(figure.Find(part) is not null, $"{path} moves {part}, which {skeleton} hasn't");
                // The blow or the skill takes effect through these calls, so a clip so named has
                // to contain its own.
                if (clip.Name.StartsWith("attack")) Assert.Contains(clip.Events, e => e.Call == "OnAttack");
                if (clip.Name.StartsWith("skill")) Assert.Contains(clip.Events, e => e.Call == "OnUseSkill");
            }
        }
        Log.Written -= Hear;
        Assert.Empty(faults);
    }
}
