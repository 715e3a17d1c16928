/*
 * Checks the life of Client and its modules: start, reading ahead, logout, a new day and faults on
 * the way. The constructor packs a small table into a temporary folder that Resources can read,
 * and MakeHost builds a Client with recording modules. These write each call into the static list
 * of steps, which the tests compare with the expected order. The list is shared by all tests of
 * the class and therefore emptied before each.
 */
using OrvPlugin.Data.SQLite;
using OrvPlugin.Tests;

namespace Game.Tests.Core;

public sealed class ClientTests : IDisposable
{
    static readonly List<string> steps = [];
    readonly string folder = Directory.CreateTempSubdirectory("client").FullName;
    readonly World world = new();
    readonly List<string> progress = [];

    public ClientTests()
    {
        steps.Clear();
        Directory.CreateDirectory(folder + "/tables");
        // One column and one row, so a module that reads the whole table counts one sword.
        File.WriteAllText(folder + "/tables/Sword.table", "ID:int key\n7\n");
        TablePacker.Pack(folder + "/tables", folder + "/Swords.bytes", "sesame");
        // The same word the table was packed with; Client needs it to open the packed file.
        File.WriteAllText(folder + "/SQLitePassword.txt", "sesame");
        Resources.AddFolder(folder);
    }

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, true);
        Resources.Refresh();
    }

    /// <summary>
    /// Writes down what is called on it and can fail at a chosen step. The subclasses add nothing
    /// but their names, by which the steps are told apart.
    /// </summary>
    public abstract class Recorder : ClientModule
    {
        /// <summary>
        /// Compared with the bare step, such as "Data". Empty means no fault, since no step has an
        /// empty name. "Info" matches only while the player has no name, as with name A the step is
        /// "InfoA".
        /// </summary>
        public string FailsIn = "";
        public int Swords;

        public override void InitData(DbAccess db)
        {
            // Reading comes before the note, so a database that can't be opened leaves no step
            // behind.
            for (var row = db.ReadFullTable("Sword"); row.Read();) Swords++;
            Note("Data");
        }

        public override void InitInfo(JObject json) => Note("Info" + json["Name"].OptString());
        public override void InitEnd() => Note("End");
        public override void OnNewDay() => Note("NewDay");
        public override void ResetData() => Note("ResetData");
        public override void ResetInfo() => Note("ResetInfo");

        void Note(string step)
        {
            // Noted before it throws, so the failing step counts among those taken.
            steps.Add($"{GetType().Name}.{step}");
            if (step == FailsIn) throw new InvalidOperationException(step);
        }
    }

    public sealed class First : Recorder;
    public sealed class Second : Recorder;
    public sealed class Other : Recorder;

    /// <summary>
    /// Builds a host whose modules are added in another order than ModuleClasses names them, one of
    /// them on a child node, and one, Other, that isn't named at all. Only the second module gets
    /// the fault.
    /// </summary>
    Client MakeHost(string failsIn = "", string database = "Swords")
    {
        // Inactive until everything is in place, so that Client wakes up with its modules present
        // and its settings made.
        var node = new Node("Host", active: false);
        new Node("Below", node).Add<Second>(m => m.FailsIn = failsIn);
        node.Add<Other>();
        node.Add<First>();
        var host = node.Add<Client>(c =>
        {
            c.ModuleClasses = [typeof(First), typeof(Second)];
            c.DbFileName = database;
            // Only the last three characters are kept, such as "50%", so the wording before them
            // may change.
            c.ShowProgress = (text, value) => progress.Add(text[^3..]);
        });
        node.Active = true;
        return host;
    }

    [Fact]
    public void ModulesStartInTheirOrderAndEndBackwards()
    {
        var host = MakeHost();
        Assert.Equal(["First", "Second"], host.Modules.Select(m => m.GetType().Name));

        // Before the start the info is merely kept: no module hears of it until StartUp.
        host.SetInfoJson(new() { ["Name"] = "A" });
        Assert.False(Client.IsInited);
        Assert.Null(host.StartUp(world));
        Assert.True(Client.IsInited);
        Assert.Equal(1, Client.Find<First>().Swords);
        // Each phase runs through all modules before the next begins, so in InitEnd a module can
        // rely on the data and info of the others.
        Assert.Equal(["First.Data", "Second.Data", "First.InfoA", "Second.InfoA", "First.End", "Second.End"], steps);
        Assert.Equal(["05%", "10%", "50%", "50%", "80%", "80%", "90%", "90%"], progress);

        steps.Clear();
        // After the start new info takes effect at once: the old is reset backwards, then the new
        // is given out forwards. Tables are not read again.
        host.SetInfoJson(new() { ["Name"] = "B" });
        Assert.Equal(["Second.ResetInfo", "First.ResetInfo", "First.InfoB", "Second.InfoB"], steps);

        steps.Clear();
        host.Reset();
        Assert.False(Client.IsInited);
        Assert.Equal(["Second.ResetInfo", "First.ResetInfo", "Second.ResetData", "First.ResetData"], steps);
    }

    /// <summary>
    /// ReadAhead does its work while the world steps, without showing progress. ForgetTables undoes
    /// it as long as the start hasn't happened.
    /// </summary>
    [Fact]
    public void TablesAreReadWhileTheTitleIsShown()
    {
        var host = MakeHost();
        host.ReadAhead();
        host.OpenTables(); // as when the server is asked for the player meanwhile
        world.StepUntil(static () => steps.Count == 2, static () => "nothing is read");
        Assert.Equal(["First.Data", "Second.Data"], steps);
        Assert.Empty(progress);

        host.ForgetTables(); // they have changed
        Assert.Equal(["Second.ResetInfo", "First.ResetInfo", "Second.ResetData", "First.ResetData"], steps[2..]);
        steps.Clear();
        host.ReadAhead();
        // StartUp comes before any step of the world, so it has to read the tables itself. Each
        // module still gets its data only once.
        Assert.Null(host.StartUp(world)); // before they are read
        host.ForgetTables(); // comes too late
        Assert.Equal(["First.Data", "Second.Data", "First.Info", "Second.Info", "First.End", "Second.End"], steps);
    }

    [Fact]
    public void AFaultInTablesThatWereReadAheadIsToldByTheStart()
    {
        var host = MakeHost("Data");
        host.ReadAhead();
        world.StepUntil(static () => steps.Count == 2, static () => "nothing is read");
        // The exception from reading ahead is kept and returned by StartUp. The steps stay at two,
        // so the tables aren't read a second time.
        Assert.IsType<InvalidOperationException>(host.StartUp(world));
        Assert.Equal(["First.Data", "Second.Data"], steps);
    }

    /// <summary>
    /// StartUp returns the fault instead of throwing it. A fault in Info comes after both Data
    /// steps and First's Info, which makes 4; one in Data makes 2; a missing database stops before
    /// any module, hence 0.
    /// </summary>
    [Theory]
    [InlineData("Info", "Swords", typeof(InvalidOperationException), 4)]
    [InlineData("Data", "Swords", typeof(InvalidOperationException), 2)]
    [InlineData("", "NoSuchData", typeof(FileNotFoundException), 0)]
    [Logs("nosuchdata")]
    public void TheFirstFaultEndsTheStartAndAnotherTryMaySucceed(string failsIn, string database, Type expected, int stepsTaken)
    {
        var host = MakeHost(failsIn, database);
        Assert.IsType(expected, host.StartUp(world));
        Assert.False(Client.IsInited);
        Assert.Equal(stepsTaken, steps.Count);

        // Reset clears away what the failed start had done, then the cause is removed and the same
        // host must start.
        host.Reset();
        Client.Find<Second>().FailsIn = "";
        host.DbFileName = "Swords";
        Assert.Null(host.StartUp(world));
        Assert.True(Client.IsInited);
    }

    /// <summary>
    /// Second is reset first and throws at once, yet the three remaining calls must follow. The
    /// fault goes to the log.
    /// </summary>
    [Fact]
    [Logs("ResetInfo of Second")]
    public void ALogoutGoesAllTheWayWhateverAModuleDoes()
    {
        var host = MakeHost("ResetInfo");
        host.Reset();
        Assert.Equal(["Second.ResetInfo", "First.ResetInfo", "Second.ResetData", "First.ResetData"], steps);
    }

    [Fact]
    [Logs("OnNewDay of First")]
    public void ADayBeginsForAllWhateverAModuleDoes()
    {
        var host = MakeHost();
        // The first in line fails, so the second is reached only if the loop survives the
        // exception.
        Client.Find<First>().FailsIn = "NewDay";
        host.BeginDay();
        Assert.Equal(["First.NewDay", "Second.NewDay"], steps);
    }

    [Fact]
    [Logs("Client has been created")]
    public void ASecondHostIsRefused()
    {
        var first = MakeHost();
        var second = MakeHost();
        Assert.Same(first, Client.Ins);
        // Compared with ==, which a type may define for itself, while Assert.Null would look at
        // the reference alone.
        Assert.True(second == null);
        Assert.Equal(2, first.Modules.Count);
    }

    [Fact]
    public void ContentCanNameEveryComponent()
    {
        var faults = new List<string>();
        // Collects whatever is logged above mere information while the two assemblies are
        // registered; a single such line fails the test.
        void Hear(LogLevel level, string line) { if (level != LogLevel.Info) faults.Add(line); }
        Log.Written += Hear;
        ComponentKinds.Add(typeof(OrvPlugin.Http.HttpManager).Assembly);
        ComponentKinds.Add(typeof(Client).Assembly);
        Log.Written -= Hear;
        Assert.Empty(faults);
    }
}
