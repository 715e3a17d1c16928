/*
 * Writes small .tree files into a temporary folder, builds them as templates and checks the nodes,
 * settings, signals and messages that come of it. Build writes and loads the files, while Note
 * collects the log lines that name the folder, so a test can demand no mistake or a single one.
 * Gate, Bell, Clockwork and Watch are components for the templates to use; their fields and
 * counters show what the builder set or called. The test framework makes a new instance per test,
 * so world, folder and mistakes aren't shared.
 */
using System.Numerics;

namespace Engine.Tests.Content;

public sealed class TemplateTests : IDisposable
{
    readonly World world = new();
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;
    readonly List<string> mistakes = [];

    public TemplateTests()
    {
        // Has to come before the first Build, as the templates name the component classes of this
        // assembly.
        ComponentKinds.Add(typeof(TemplateTests).Assembly);
        Log.Written += Note;
    }

    public void Dispose()
    {
        // Log.Written outlives the test. Left in place, the handler would keep this instance alive
        // and go on noting.
        Log.Written -= Note;
        world.Dispose();
        Directory.Delete(folder, true);
        // Comes after the folder is deleted, so that refreshing can't find its files again.
        Resources.Refresh();
    }

    /// <summary>
    /// Other lines may reach the log, so only those that name this test's folder count. Cutting the
    /// folder out leaves a text such as "/Bad.tree(1): ..." that can be compared.
    /// </summary>
    void Note(LogLevel level, string line) { if (level != LogLevel.Info && line.Contains(folder)) mistakes.Add(line.Replace(folder, "")); }

    /// <summary>
    /// Paths are given without their ending and may hold folders, such as "parts/ui/Box". The files
    /// are all written before the folder is added. Tests of wrong templates look at mistakes rather
    /// than at the result.
    /// </summary>
    Node Build(string path, params (string Path, string Text)[] files)
    {
        foreach (var (name, text) in files)
        {
            string file = Path.Combine(folder, name + ".tree");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        Resources.AddFolder(folder);
        return Template.Build(path)!;
    }

    /// <summary>
    /// Offers one setting of each sort: number, text, color, reference, and lists of values and of
    /// references. Templates write the names in small letters, so width=2 sets Width.
    /// </summary>
    public sealed class Gate : Component
    {
        public float Width = 1;
        public string Text = "";
        public Color Color;
        public Gate? Twin;
        public List<Vector2> Path = [];
        public List<Gate> Neighbors = [];
        public Signal Opened { get; } = new();
        [NotASetting] public int Closed;
        /// <summary>
        /// Adds up instead of just noting the call, so a signal that arrives twice, or at the wrong
        /// gate, shows in the number.
        /// </summary>
        public void Close(int times) => Closed += times;
        public string? CreatedWith;
        /// <summary>
        /// Keeps what the twin's text was at this moment, which tells whether references and
        /// settings stood before creation began. It stays null without a twin.
        /// </summary>
        protected override void OnCreate() => CreatedWith = Twin?.Text;
    }

    public sealed class Bell : Component
    {
        public Signal Rung { get; } = new();
    }

    public sealed class Clockwork : Component
    {
        [NotASetting] public int Restarts;
        /// <summary>
        /// Shares its name with an operation of Motion, so the count tells which of the two a call
        /// reached.
        /// </summary>
        public void Restart() => Restarts++;
    }

    [Fact]
    public void ACallPassesOverMotionsUnlessItNamesTheirNode()
    {
        var tower = Build("tower", ("tower", """
            Clockwork
              Node Door
                + Motion what=scale from=0,0,0 to=1,1,1 start=manual
                Bell Screen rung=Restart
                Bell Hand rung=Door.Restart
            """));
        // Plain Restart passes over the Motion on Door and climbs to the Clockwork. With
        // start=manual the Motion stays still until it is called.
        tower.Find("Door/Screen")!.Get<Bell>()!.Rung.Send();
        Assert.Equal((1, false), (tower.Get<Clockwork>()!.Restarts, tower.Find("Door")!.Get<Engine.Motion>()!.IsPlaying));
        tower.Find("Door/Hand")!.Get<Bell>()!.Rung.Send();
        // Door.Restart names the node, so now the Motion plays and the Clockwork's count stays at
        // 1.
        Assert.Equal((1, true), (tower.Get<Clockwork>()!.Restarts, tower.Find("Door")!.Get<Engine.Motion>()!.IsPlaying));
    }

    [Logs("door.tree(3): ")]
    [Theory, InlineData("OnClick", "would call itself for ever"), InlineData("Vanish", "no operation \"Vanish\"")]
    [InlineData("OnFrame", "isn't public")]
    public void ASignalThatCallsItsSenderOrNobodyIsReportedWithItsLine(string operation, string problem)
    {
        var door = Build("door", ("door", $"Node\n  Button\n    clicked={operation}")).GetBelow<Button>()!;
        door.OnClick(new());
        // The second click must not report the mistake again; a single line is expected below.
        door.OnClick(new());
        string mistake = Assert.Single(mistakes);
        Assert.Contains("door.tree(3): ", mistake);
        Assert.Contains(problem, mistake);
    }

    [Fact]
    public void AParameterMayChooseTheKind()
    {
        // The part's own default for opening is Node. The town gives TestArch instead, whose width
        // of 4 stays while the wall adds the text.
        var wall = Build("town", ("town", "TestWall opening=TestArch"), ("parts/TestArch", "Gate width=4"),
            ("parts/TestWall", "params opening=Node\nNode\n  $opening text=west"));
        Assert.True(wall.GetBelow<Gate>() is { Width: 4, Text: "west" });
        Assert.Empty(mistakes);
    }

    [Fact]
    public void APartMayHaveTheNameOfItsClass() =>
        Assert.Equal(7, Build("ui/Yard", ("parts/Gate", "Gate width=7"), ("ui/Yard", "Node\n  Gate")).Find("Gate")!.Get<Gate>()!.Width);

    [TemplateRecord]
    public struct Guard
    {
        public Node Post;
        public int Rank;
        public Template? Weapon;
        /// <summary>
        /// A record may hold records of its own kind, written one level deeper in the template.
        /// </summary>
        public Guard[] Helpers;
    }

    public sealed class Watch : Component
    {
        public List<Guard> Guards = [];
        public Template[] Alarms = [];
    }

    [Fact]
    public void RecordsJoinThoseOfThePartAndPointIntoACopy()
    {
        // The part brings a guard for Roof with rank 1, and the tower adds one for Door with rank
        // 2. The entry with if=no adds nothing, so two remain, the part's first.
        var tower = Build("ui/Tower", ("parts/Post", "Watch\n  - guards post=Roof rank=1\n  Node Roof"), ("ui/Tower", """
            params rank=2
            Post
              - guards post=Door rank=$rank
                - helpers post=Roof
              - guards if=no
              Node Door
            """));
        var copy = tower.Copy();
        var guards = copy.Get<Watch>()!.Guards;
        Assert.Empty(mistakes);
        // Comparing with nodes found in the copy proves that the records were turned to it and
        // don't still point into the tower.
        Assert.Equal([(copy.Find("Roof")!, 1), (copy.Find("Door")!, 2)], guards.Select(static g => (g.Post, g.Rank)));
        Assert.Same(copy.Find("Roof"), guards[1].Helpers[0].Post);
    }

    [Fact]
    public void ASettingHoldsATemplateByNameOrWrittenInPlace()
    {
        // The part Bell, a Gate of width 3, goes before the class Bell. The first alarm names it
        // and keeps 3, while the second is written in place and gets 9 from $loud.
        var watch = Build("ui/Camp", ("parts/Bell", "Gate width=3"), ("ui/Camp", """
            params loud=9
            Node
              + Watch alarms=Bell
                - alarms
                  Bell width=$loud
                - guards weapon=parts/Bell
            """)).Get<Watch>()!;
        Assert.Empty(mistakes);
        Assert.Equal([3, 9], watch.Alarms.Select(static alarm => alarm.Build().Get<Gate>()!.Width));
        Assert.Equal(3, watch.Guards[0].Weapon!.Peek<Gate>()!.Width);
        // Building the camp again gives the same template object, so one written in place is
        // shared between builds.
        Assert.Same(watch.Alarms[1], Template.Build("ui/Camp")!.Get<Watch>()!.Alarms[1]);
    }

    [Fact]
    public void PlacesThatAreBuiltAheadHaveTheirOwnRecordsAndReferences()
    {
        // Both places have a Roof of their own. A reference kept from the wrong place would point
        // to the neighbor's node of the same name.
        const string place = "ahead\n    - guards post=Roof\n    + Gate twin=Roof\n    Gate Roof";
        var city = new Template("ui/City", "City.tree", $"Node\n  Watch East {place}\n  Watch West {place}");
        city.BuildAhead();
        foreach (var watch in city.Build().Children)
        {
            var roof = watch.Find("Roof")!;
            Assert.Equal((roof, roof), (Assert.Single(watch.Get<Watch>()!.Guards).Post, watch.Get<Gate>()!.Twin!.Node));
        }
    }

    [Theory]
    [InlineData("- guard rank=1", "has a setting \"guard\"")]
    [InlineData("- guards height=1", "Guard has no setting \"height\"")]
    [InlineData("- guards post=Moat", "no Node named \"Moat\"")]
    [InlineData("- alarms", "one element")]
    [Logs("Wrong.tree")]
    public void AWrongRecordIsToldWithItsLine(string record, string told)
    {
        Build("ui/Wrong", ("ui/Wrong", $"Watch\n  {record}"));
        Assert.Contains("Wrong.tree(2)", Assert.Single(mistakes));
        Assert.Contains(told, mistakes[0]);
    }

    [Fact]
    [Logs("Post.tree(2)")]
    public void WhatAPartWasGivenWronglyIsToldWithWhoGaveIt()
    {
        Build("ui/Camp", ("parts/Post", "params high=2\nGate width=$high"), ("parts/Fort", "params high=3\nPost high=$high"),
            ("ui/Camp", "Node\n  Fort high=wide"));
        Assert.EndsWith("Camp.tree(2)", Assert.Single(mistakes));
    }

    [Theory, InlineData("ui/Yard", "Yard"), InlineData("Post", "Fence")]
    [Logs(" would hold itself for ever")]
    public void WhatWouldHoldItselfIsReportedWhereItDoes(string held, string where)
    {
        Build("ui/Yard", ("parts/Post", "Node\n  Fence"), ("parts/Fence", "Node\n  Post"), ("ui/Yard", $"Node\n  {held}"));
        Assert.Contains($"/{where}.tree(2): {held} would hold itself for ever", Assert.Single(mistakes));
    }

    [Fact]
    public void AListNamesOtherElements()
    {
        // Blanks part the names inside the quotes, and the list keeps their order.
        var gate = Build("ui/Wall", ("ui/Wall", "Gate neighbors=\"Left Right\"\n  Gate Left\n  Gate Right")).Get<Gate>()!;
        Assert.Equal(["Left", "Right"], gate.Neighbors.Select(static g => g.Node.Name));
        Assert.Same(gate.Neighbors[0], gate.Node.Find("Left")!.Get<Gate>());
    }

    [Fact]
    public void APartInARowKeepsItsHeightWhenOnlyItsWidthIsChanged()
    {
        var row = Build("ui/Line", ("parts/ui/Box", "UiRect Box size=40,56"), ("ui/Line", "UiRect\n  + Row\n  Box width=20"));
        // Sizes are worked out by the layout, and no frame runs here to do it.
        world.Get<UiSystem>().Layout();
        Assert.Equal(new Vector2(20, 56), row.Children[0].Rect!.Size);
    }

    [Fact]
    public void AScreenIsBuiltFromItsPartsAndItsOwnSettings()
    {
        var screen = Build("ui/Screen",
            ("parts/ui/Frame", """
                params text="untitled" color=#ff0000
                Gate color=$color "$text"
                  Node Body fill=10
                """),
            ("ui/Screen", """
                # a comment
                Gate Screen width=2.5 path="0,0 1,2"
                  size=800,600
                  + UiRect
                  Frame First "大门" opened=Close(3) twin=Second left=20 top=10 size=200,100
                    @Body
                      Gate Knob copies=3 step=10,0,0
                  Frame Second off color=#00f
                """));
        Assert.Empty(mistakes);
        var (first, second) = (screen.Find("First")!.Get<Gate>()!, screen.Find("Second")!.Get<Gate>()!);
        Assert.Equal(("大门", "untitled", new Color(0, 0, 1)), (first.Text, second.Text, second.Color));
        Assert.Equal(2.5f, screen.Get<Gate>()!.Width);
        Assert.Equal(new Vector2(1, 2), screen.Get<Gate>()!.Path[1]);
        Assert.Same(second, first.Twin);
        Assert.Equal("untitled", first.CreatedWith); // everything stood before the first component began
        Assert.True(first.Node.IsActive && !second.Node.IsActive);
        Assert.Equal(3, screen.Find("First/Body")!.Children.Count);
        // fill=10 leaves 10 free on each side: 200 by 100 becomes 180 by 80.
        Assert.Equal(new Vector2(180, 80), screen.Find("First/Body")!.Rect!.Size);
        first.Opened.Send();
        Assert.Equal(3, first.Closed);

        var copy = screen.Copy();
        var copied = copy.Find("First")!.Get<Gate>()!;
        Assert.Same(copy.Find("Second")!.Get<Gate>(), copied.Twin);
        copied.Opened.Send();
        // The original had counted 3 before it was copied. A signal still bound to it would now
        // give 6 and 0, and a count that was copied along would give 6 in the copy.
        Assert.Equal((3, 3), (first.Closed, copied.Closed));
        Assert.Equal(first.Node.Position, copied.Node.Position);
    }

    [Fact]
    public void OneSideIsMirroredToTheOther()
    {
        // Only the left arm is written. Mirroring makes ArmR with x turned from 1 to -1, along
        // with the hand below it.
        var body = Build("Body", ("Body", """
            Node Body
              Node ArmL at=1,2,3 turn=0,20,0 mirror
                Node HandL at=0.5,0,0
            """));
        Assert.Equal(new Vector3(-1, 2, 3), body.Find("ArmR")!.Position);
        AssertMirrored(body, "Hand");
    }

    /// <summary>
    /// Turns the right side's x round and compares world positions, so turns of the nodes above
    /// count too. This holds only while the body stands at the origin, unturned.
    /// </summary>
    static void AssertMirrored(Node body, string name) =>
        Assert.True(Vector3.Distance(body.Find($"{name}R")!.WorldPosition * new Vector3(-1, 1, 1),
            body.Find($"{name}L")!.WorldPosition) < 1e-4f, name);

    [Fact]
    public void BothSidesOfAPartAreExtendedAtOnce()
    {
        // The part mirrors its arm already, and the figure then turns that arm and hangs a glove
        // on it. ArmR must get both, though the figure names ArmL alone.
        var figure = Build("Figure",
            ("parts/ui/Body", "Node Body\n  Node ArmL at=1,2,3 mirror"),
            ("parts/ui/Glove", "Node\n  Node ThumbL at=0.1,0.2,0.3 copies=2 step=0.1,0,0"),
            ("Figure", """
                Body Figure
                  @ArmL turn=0,20,10 mirror
                    Glove GloveL at=0.5,0,0
                """));
        Assert.Empty(mistakes);
        Assert.Equal(new Vector3(-1, 2, 3), figure.Find("ArmR")!.Position);
        AssertMirrored(figure, "Thumb");
        AssertMirrored(figure, "Glove");
        // The mirrored glove has to carry both copies of the thumb.
        Assert.Equal(2, figure.Find("ArmR")!.Children[0].Children.Count);
    }

    /// <summary>
    /// Each text holds a single mistake, and what follows from it must not be logged as another. A
    /// name that is nearly right gets a suggestion; one that fits two places gets both paths.
    /// U+3000 is a wide blank that looks like an indent.
    /// </summary>
    [Theory]
    [InlineData("Gate widht=2", "/Bad.tree(1): nothing on Gate has a setting \"widht\"; did you mean \"width\"?")]
    [InlineData("Gate\n  Gate width=wide", "/Bad.tree(2): width: \"wide\" isn't a number")]
    [InlineData("Node\n  Gate copies=many", "/Bad.tree(2): copies: \"many\" isn't a whole number")]
    [InlineData("Gate\n  Gait width=2", "/Bad.tree(2): there is no class or part named \"Gait\"")]
    [InlineData("Gate\n  Gatte", "named \"Gatte\"; did you mean \"Gate\"?")]
    [InlineData("Gate twin=Yrd\n  Node Yard", "there is no Gate named \"Yrd\"; did you mean \"Yard\"?")]
    [InlineData("Gate twin=Nobody", "/Bad.tree(1): Twin: there is no Gate named \"Nobody\"")]
    [InlineData("Gate twin=Back\n  Node\n    Gate Back\n  Node Yard\n    Gate Back",
        "/Bad.tree(1): \"Back\" could be Node/Back or Yard/Back; write more of the path")]
    [InlineData("Gate \"$nothing\"", "/Bad.tree(1): there is no value \"$nothing\"")]
    [InlineData("params words=open\nGate \"$wrds\"", "there is no value \"$wrds\"; did you mean \"words\"?")]
    [InlineData("Gate \"open", "/Bad.tree(1): a quoted text doesn't end")]
    [InlineData("Gate\nGate", "/Bad.tree(2): a file holds one element with all others below it")]
    [InlineData("Gate\n  \"\"", "/Bad.tree(2): a text stands behind its element, or behind text=")]
    [InlineData("Gate\n\u3000Gate", "/Bad.tree(2): indent with plain spaces")]
    [Logs("Bad.tree")]
    public void MistakesAreToldWithFileAndLine(string text, string expected)
    {
        Build("Bad", ("Bad", text));
        Assert.Contains(expected, Assert.Single(mistakes));
    }
}
