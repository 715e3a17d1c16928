/*
 * Tests how Lua classes live on nodes: the calls they get, the fields that are stored for them,
 * and the delegates made of their functions. The constructor sets up the Lua environment and a
 * class Fair.Lamp that writes each call into the global table heard; Build makes nodes from a
 * layout, Run executes a script, and Heard reads the table back. LuaApp.Ins is shared by the whole
 * process, so every test sets it up and destroys it again.
 */
using Engine.Tests;
using NLua;
using OrvPlugin.ScriptHost;

namespace Game.Tests.Net;

/// <summary>Scripts' classes on nodes, their stored fields, and callbacks made of their functions.</summary>
public sealed class ScriptComponentTests : IDisposable
{
    /// <summary>
    /// Has the parameters of Action&lt;string, string&gt; but is a type of its own, so a delegate
    /// must be converted to fit it.
    /// </summary>
    public delegate void Meeting(string host, string guest);

    readonly World world = new();

    public ScriptComponentTests()
    {
        Stage.OpenContent();
        HostTypes.Open(typeof(GameClient.Client).Assembly);
        LuaApp.Ins.Init();
        // Lua makes a new step for each turn of the loop, so every function keeps its own name.
        // The tables are global because later scripts in other calls have to reach them.
        Run("""
            heard = {}
            Fair = { Lamp = Class("Fair.Lamp") }
            for step in ("Awake OnEnable Start Update LateUpdate OnDisable OnDestroy OnClick"):gmatch("%a+") do
              Fair.Lamp[step] = function() heard[#heard + 1] = step end
            end
            Prize = Class("Prize", { LField("Count", "System.Int32"), LField("Shown", "Engine.Node") })
            """);
    }

    /// <summary>
    /// Reading empties the table, so each call gives what has come since the last one.
    /// </summary>
    static string Heard => (string)Run("local all = table.concat(heard, ' ') heard = {} return all")!;

    public void Dispose()
    {
        // The world goes first, while the environment that its components may still call exists.
        world.Dispose();
        LuaApp.Ins.Destroy();
    }

    [Fact]
    public void AClassInALayoutLivesThroughTheStepsOfItsNode()
    {
        var node = Build("LuaUIEvent class=Fair.Lamp");
        var script = node.Get<LuaUIEvent>()!.Script!;
        // One short step is enough for Start, Update and LateUpdate to come once each.
        world.Step(0.001f);
        node.Get<LuaUIEvent>()!.OnClick();
        Assert.Same(node.Get<LuaUIEvent>(), script["Com"]);
        node.Destroy();
        Assert.Equal("Awake OnEnable Start Update LateUpdate OnClick OnDisable OnDestroy", Heard);
        // The script's table outlives its node here and must not keep hold of the destroyed
        // component.
        Assert.Null(script["Com"]);
    }

    [Fact]
    public void AnObjectGoesToItsOwnNodeAlsoWhileThatIsOffAndEndsWithTheEnvironment()
    {
        Node off = new("Off", active: false), on = new("On");
        LuaTable first = (LuaTable)Run("return Fair.Lamp:new()")!, second = (LuaTable)Run("return Fair.Lamp:new()")!;
        var (waiting, working) = (LuaComponent.AddToTarget(first, off)!, LuaComponent.AddToTarget(second, on)!);
        // Just one pair of calls was heard, that of the active node. The object on the inactive
        // node is attached but hasn't been woken.
        Assert.Equal((first, second, "Fair.Lamp", "Awake OnEnable"), (waiting.Script, working.Script, working.Class, Heard));
        // Both components must go, also the one that never woke. Dispose calls Destroy again
        // afterwards, so a second call has to be harmless.
        LuaApp.Ins.Destroy();
        Assert.True(waiting.IsDestroyed && working.IsDestroyed);
    }

    [Theory]
    [InlineData("Trigger", "isTrigger")]
    [InlineData("Collision", "")]
    public void ItHearsWhatTouchesIt(string kind, string setting)
    {
        Run($$"""
            Bell = Class("Bell")
            for _, when in ipairs { "Enter", "Stay", "Exit" } do
              Bell["On{{kind}}" .. when] = function(_, other) heard[#heard + 1] = when .. other.Node.Name end
            end
            """);
        Build($"LuaComponent class=Bell\n  + SphereCollider {setting}");
        // Both nodes stand at the same place, so they touch from the start; moving the guest 5
        // away ends it. How many Stay calls fall in between depends on the steps of the physics,
        // so the pattern wants at least one.
        var guest = new Node("Guest").Add<SphereCollider>().Node;
        world.Run(0.1f);
        guest.Position = new(5, 0, 0);
        world.Run(0.1f);
        Assert.Matches("^EnterGuest( StayGuest)+ ExitGuest$", Heard);
    }

    /// <summary>
    /// A value that is absent or of the wrong kind gives way to the default: "text" for an Int64
    /// becomes 7, and two numbers for a Vector3 become the declared vector. Surplus parts are
    /// dropped, such as the fifth number of a colour or the 5 among a curve's keys. Nodes are saved
    /// as positions in a list that is built anew in order of first use, so [2,0,1,2] becomes
    /// [1,0,2,1], with 0 for none.
    /// </summary>
    [Theory]
    [InlineData("LField('A', 'System.Int32')", null, "0")]
    [InlineData("LField('A', 'System.Int64', 7)", "\"text\"", "7")]
    [InlineData("LField('A', 'System.Single')", "0.5", "0.5")]
    [InlineData("LField('A', 'System.String', 'null')", null, "\"\"")]
    [InlineData("LField('A', 'System.Boolean')", "true", "true")]
    [InlineData("LField('A', 'System.DayOfWeek')", "5", "5")]
    [InlineData("LField('A', 'System.Numerics.Vector3', Vector3(0.5, 1.5, 2.5))", "[4,5]", "[0.5,1.5,2.5]")]
    [InlineData("LField('A', 'System.Numerics.Vector2')", "[4.5,5.5]", "[4.5,5.5]")]
    [InlineData("LField('A', 'Engine.Bounds')", "[0.5,1.5,2.5,3.5]", "[0.5,1.5,2.5,3.5]")]
    [InlineData("LField('A', 'Engine.Color')", "[0.75,0.5,0.25,0.5,9]", "[0.75,0.5,0.25,0.5]")]
    [InlineData("LField('A', 'Engine.Curve')", "[1,2,[0.5,0.5,0.5,1.5],5,[1.5,2.5,0.5,0.25]]",
        "[1,2,[0.5,0.5,0.5,1.5],[1.5,2.5,0.5,0.25]]")]
    [InlineData("LField('A', 'Engine.Node')", "3", "0")]
    [InlineData("LList('A', LField(nil, 'Engine.Node'))", "[2,0,1,2]", "[1,0,2,1]")]
    [InlineData("LList('A', LObject(nil, Prize))", """[{"Count":3},{"Shown":2}]""", """[{"Count":3,"Shown":0},{"Count":0,"Shown":1}]""")]
    public void AFieldIsLoadedAndSavedAsItsKind(string field, string? stored, string saved)
    {
        Run($"Stall = Class('Stall', {{ {field} }})");
        // Class and stored text are set in the callback of Add, so that the component has them
        // when it loads.
        var stall = new Node().Add<LuaComponent>(made =>
        {
            (made.Class, made._json) = ("Stall", stored is null ? "" : $$"""{"A":{{stored}}}""");
            // There are entries for 1 and 2 only, which is why a stored 3 finds no node and is
            // saved as 0.
            made._objects = [new() { index = 1, obj = new Node() }, new() { index = 2, obj = new Node() }];
        });
        stall.Save();
        Assert.Equal($$"""{"A":{{saved}}}""", stall._json);
    }

    [Fact]
    public void ALayoutStoresValuesAndNamesElements()
    {
        Run("""
            Lantern = Class("Lantern", { LField("Words", "System.String"), LField("Slip", "Engine.Label") })
            function Lantern:Awake() self.Slip.Text = self.Words end
            """);
        // The text is stored in the JSON itself, while the label is stored as number 1, which
        // _objects ties to the element Slip. Awake copies one into the other, so both fields must
        // be filled before it runs.
        var lantern = Build("""
            LuaComponent class=Lantern _json="{'Words':'平安','Slip':1}"
              - _objects index=1 obj=Slip
              Label Slip
            """);
        Assert.Equal("平安", lantern.GetBelow<Label>()!.Text);
    }

    /// <summary>
    /// The first name leads nowhere. The second leads to a plain table that wasn't made by Class,
    /// so it is found but gives no instance. Either way the component stays on its node without a
    /// script.
    /// </summary>
    [Theory]
    [InlineData("Fair.Missing.Lamp", "Lua Class Fair.Missing.Lamp can not be loaded!")]
    [InlineData("Fair", "Lua Class Fair create instance failed!")]
    [Logs("Lua Class")]
    public void AClassThatCantBeMadeIsTold(string name, string line)
    {
        using var logged = new LoggedMistakes();
        Assert.Null(Build($"LuaComponent class={name}").Get<LuaComponent>()!.Script);
        Assert.Contains(line, Assert.Single(logged.All));
    }

    [Fact]
    public void AFunctionBecomesACallbackOfTheKindThatIsAskedFor()
    {
        var greet = (LuaFunction)Run("return function(a, b) heard[1] = a .. (b or '') return '见过' .. a end")!;
        Assert.Equal("见过归伯", ((Func<string, string>)LuaDelegate.Create(typeof(Func<string, string>), greet)!)("归伯"));
        var general = LuaDelegate.Create(typeof(Action<string, string>), greet)!;
        ((Meeting)LuaDelegate.ChangeType(typeof(Meeting), general))("凌霄", "红绫");
        // Both calls write to heard[1], so the second replaces what the first left. The function's
        // result is dropped for the Action and handed back for the Func.
        Assert.Equal("凌霄红绫", Heard);
    }

    /// <summary>
    /// The first kind has five parameters and also a value type among them. It is reported for the
    /// value type, so that check comes before the one for the number.
    /// </summary>
    [Theory]
    [InlineData(typeof(Action<string, string, string, string, int>), "参数包含值类型:")]
    [InlineData(typeof(Func<bool>), "返回值是值类型:")]
    [InlineData(typeof(Action<string, string, string, string, string>), "还没有支持这么多参数的委托:")]
    [Logs(":System.")]
    public void OtherKindsAreRefused(Type kind, string line)
    {
        using var logged = new LoggedMistakes();
        Assert.Null(LuaDelegate.Create(kind, (LuaFunction)Run("return print")!));
        Assert.Contains(line + kind.FullName, Assert.Single(logged.All));
    }

    static Node Build(string layout) => new Template("test", "test.tree", layout).Build();

    static object? Run(string script)
    {
        // A script that fails stops the test here, not at some later assert on its result.
        Assert.True(LuaApp.Ins.DoString(script, "test", out object? result));
        return result;
    }
}
