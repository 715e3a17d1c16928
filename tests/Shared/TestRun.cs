using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Tests;

/// <summary>
/// Runs a project's tests in this very process. The log goes to the standard error, the results to the standard output: texts to be read,
/// and with TEST_NOTES, which ./test sets, also notes that begin with a #. Processes that are given the same folder in TEST_CLAIMS share
/// the work: each takes the next test that nobody has claimed.
/// </summary>
sealed class TestRun : LongLivedMarshalByRefObject, IMessageSink
{
    const int LinesOfTrace = 12, MistakesShown = 8;
    const int NoneFound = 8; // test.cmd knows it, too
    const int LongestText = 1 << 16; // written as a whole, since several processes write into one file

    readonly StreamWriter results = new(Console.OpenStandardOutput(), bufferSize: LongestText) { AutoFlush = true };
    readonly bool tellsAll = Environment.GetEnvironmentVariable("TEST_VERBOSE") is { Length: > 0 };
    readonly bool takesNotes = Environment.GetEnvironmentVariable("TEST_NOTES") is { Length: > 0 };
    readonly bool isShuffled = Environment.GetEnvironmentVariable("TEST_SHUFFLED") is { Length: > 0 };
    readonly XunitTestFramework framework = new(new NullMessageSink());
    readonly SemaphoreSlim finished = new(0);
    readonly List<ITestCase> found = [];
    int passed, failed;

    /// <summary>The name of the test that is running.</summary>
    public static string Current { get; private set; } = "";

    /// <summary>Clears away what a test has left whose fixture broke half made, or all that follow would fail as well.</summary>
    public static Action? AfterFailure { get; set; }

    /// <summary>Runs the tests that have one of the words in their name or their row of data; without words, all.</summary>
    /// <returns>1 if any failed, and a number of its own if there were none.</returns>
    public static int Run(string[] words)
    {
        var run = new TestRun();
        Console.SetOut(Console.Error);
        Mistakes.Listen();
        var tests = run.Find(words);
        foreach (string word in words.Where(word => tests.Any(test => test.DisplayName.Contains(word)))) run.Note($"found {word}");
        string? claims = Environment.GetEnvironmentVariable("TEST_CLAIMS");
        if (claims is null || TryClaim(claims, "all")) run.Note($"tests {tests.Length}");
        if (claims is not null) run.ExecuteShare(tests, claims);
        else if (tests.Length > 0) run.Execute(tests);
        run.Note($"ended {Environment.ProcessId}");
        if (tests.Length == 0) return NoneFound;
        if (!run.takesNotes) run.Tell($"{Project.GetName().Name}: {run.passed} passed, {run.failed} failed");
        return run.failed > 0 ? 1 : 0;
    }

    public bool OnMessage(IMessageSinkMessage message)
    {
        switch (message)
        {
            case ITestCaseDiscoveryMessage discovery:
                found.Add(discovery.TestCase);
                break;
            case ITestStarting start:
                Current = start.Test.DisplayName;
                Console.Error.WriteLine($"=== {Current}");
                Luck.BeginTest();
                Clocks.BeginTest();
                break;
            case ITestPassed pass:
                Judge(pass);
                break;
            case IFailureInformation failure:
                Fail((failure as ITestFailed)?.Test, Describe(failure, Mistakes.TakeUnexpected()));
                AfterFailure?.Invoke();
                Mistakes.TakeUnexpected(); // those of clearing away
                break;
            case ITestCaseFinished:
                Note("done"); // with all its rows, where these are only known now
                break;
            case IDiscoveryCompleteMessage or ITestAssemblyFinished:
                finished.Release();
                break;
        }
        return true;
    }

    static bool IsLong(ITestCase test) => test.TestMethod.Method.GetCustomAttributes(typeof(LongAttribute)).Any()
        || test.TestMethod.TestClass.Class.GetCustomAttributes(typeof(LongAttribute)).Any();

    /// <summary>What repeats a failure.</summary>
    static string Circumstances => $"with SEED={Luck.Seed} --at='{Clocks.Beginning.LocalDateTime:yyyy-MM-dd HH:mm:ss}'";

    static Assembly Project => typeof(TestRun).Assembly;

    ITestCase[] Find(string[] words)
    {
        framework.GetDiscoverer(Reflector.Wrap(Project)).Find(includeSourceInformation: false, this, new Options());
        finished.Wait();
        var wanted = found.Where(test => words.Length == 0 || words.Any(test.DisplayName.Contains));
        ITestCase[] tests = [.. wanted.OrderByDescending(IsLong).ThenBy(static test => test.DisplayName, StringComparer.Ordinal)];
        found.Clear(); // thousands, which would count as memory of a played game
        if (isShuffled) new Random(Luck.Seed).Shuffle(tests);
        return tests;
    }

    void ExecuteShare(ITestCase[] tests, string claims)
    {
        foreach (var (number, test) in tests.Index())
            if (TryClaim(claims, $"{number}")) Execute([test]);
    }

    static bool TryClaim(string claims, string what)
    {
        string file = Path.Combine(claims, what);
        try { File.Open(file, FileMode.CreateNew).Dispose(); }
        catch (IOException) when (File.Exists(file)) { return false; }
        return true;
    }

    void Execute(ITestCase[] tests)
    {
        framework.GetExecutor(Project.GetName()).RunTests(tests, this, new Options());
        finished.Wait();
    }

    void Judge(ITestPassed test)
    {
        Console.Error.WriteLine($"--- {test.ExecutionTime:0.00} s {test.Test.DisplayName}");
        if (Mistakes.TakeUnexpected() is { Length: > 0 } mistakes)
        {
            Fail(test.Test, $"FAILED {test.Test.DisplayName} {Circumstances}\n{Describe(mistakes)}");
            return;
        }
        ++passed;
        Note($"passed {test.ExecutionTime * 1000:0} {test.Test.DisplayName.ReplaceLineEndings(" ")}");
        if (tellsAll) Tell($"{test.ExecutionTime,6:0.00} s  {test.Test.DisplayName}\n{test.Output}".TrimEnd());
    }

    void Fail(ITest? test, string why)
    {
        ++failed;
        Note($"failed 0 {test?.DisplayName.ReplaceLineEndings(" ")}");
        Tell(why);
    }

    static string Describe(IEnumerable<string> mistakes) => string.Concat(mistakes.Take(MistakesShown).Select(static mistake =>
        $"Logged, and no [Logs(\"...\")] expects it: {string.Join('\n', mistake.Split('\n').Take(LinesOfTrace / 2))}\n"));

    /// <summary>What was logged before the end is mostly why, so it stands above the trace.</summary>
    static string Describe(IFailureInformation failure, string[] mistakes)
    {
        var result = failure as ITestFailed;
        var untold = mistakes.Where(mistake => !failure.Messages.Any(message => message.Contains(mistake)));
        var trace = string.Join('\n', failure.StackTraces).Split('\n').Where(static line => line.Contains(":line "))
            .Where(static line => !line.Contains("at Xunit."));
        string[] lines =
        [
            $"FAILED {result?.Test.DisplayName ?? failure.GetType().Name} {Circumstances}",
            .. failure.ExceptionTypes.Zip(failure.Messages, static (type, text) => type.StartsWith("Xunit.") ? text : $"{type}: {text}"),
            Describe(untold).TrimEnd(), .. trace.Take(LinesOfTrace), result?.Output ?? "",
        ];
        return string.Join('\n', lines.Where(static line => line.Length > 0)) + '\n';
    }

    void Tell(string text) => results.WriteLine(text);

    void Note(string what) { if (takesNotes) Tell('#' + what); }

    sealed class Options : ITestFrameworkDiscoveryOptions, ITestFrameworkExecutionOptions
    {
        // One test after the other, each heard of at once: so it is known whose a line of the log is.
        readonly Dictionary<string, object?> values = new()
        {
            ["xunit.execution.DisableParallelization"] = true,
            ["xunit.execution.SynchronousMessageReporting"] = true,
        };

        public T GetValue<T>(string name) => values.GetValueOrDefault(name) is T value ? value : default!;
        public void SetValue<T>(string name, T value) => values[name] = value;
    }
}
