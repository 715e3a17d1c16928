using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Tests;

/// <summary>
/// Runs a project's tests in this very process, for ./test. The log goes to the standard error, the results to the standard output.
/// Processes that are given the same folder in TEST_CLAIMS share the work: each takes the next few tests that nobody has claimed.
/// </summary>
sealed class TestRun : LongLivedMarshalByRefObject, IMessageSink
{
    const int TestsPerClaim = 3, LinesOfTrace = 12, MistakesShown = 8;

    readonly TextWriter results = Console.Out;
    readonly bool tellsAll = Environment.GetEnvironmentVariable("TEST_VERBOSE") is { Length: > 0 };
    readonly bool isShuffled = Environment.GetEnvironmentVariable("TEST_SHUFFLED") is { Length: > 0 };
    readonly XunitTestFramework framework = new(new NullMessageSink());
    readonly SemaphoreSlim finished = new(0);
    readonly List<ITestCase> found = [];
    int passed, failed;

    /// <summary>Clears away what a test has left whose fixture broke half made, or all that follow would fail as well.</summary>
    public static Action? AfterFailure { get; set; }

    /// <summary>Runs the tests that have one of the words in their name or their row of data; without words, all.</summary>
    public static int Run(string[] words)
    {
        var run = new TestRun();
        Console.SetOut(Console.Error);
        Mistakes.Listen();
        var tests = run.Find(words);
        if (words.Length > 0 && tests.Length > 0) Announce($"{Project.GetName().Name}: {tests.Length} tests");
        if (Environment.GetEnvironmentVariable("TEST_CLAIMS") is { Length: > 0 } claims) run.ExecuteShare(tests, claims);
        else if (tests.Length > 0) run.Execute(tests);
        foreach (string word in words.Where(word => tests.Any(test => test.DisplayName.Contains(word)))) run.Tell($"#found {word}");
        run.Tell($"#done {run.passed} {run.failed}");
        return run.failed == 0 ? 0 : 1;
    }

    public bool OnMessage(IMessageSinkMessage message)
    {
        switch (message)
        {
            case ITestCaseDiscoveryMessage discovery:
                found.Add(discovery.TestCase);
                break;
            case ITestStarting start:
                Console.Error.WriteLine($"=== {start.Test.DisplayName}");
                Luck.BeginTest();
                Clocks.BeginTest();
                break;
            case ITestPassed pass:
                Judge(pass);
                break;
            case IFailureInformation failure:
                failed++;
                Tell(Describe(failure, Mistakes.TakeUnexpected()));
                AfterFailure?.Invoke();
                Mistakes.TakeUnexpected(); // those of clearing away
                break;
            case IDiscoveryCompleteMessage or ITestAssemblyFinished:
                finished.Release();
                break;
        }
        return true;
    }

    // The terminal, as ./test opens it, since what this process writes otherwise is read at the end.
    static void Announce(string line)
    {
        const string terminal = "/dev/fd/3";
        if (!File.Exists(terminal)) return;
        using var writer = new StreamWriter(new FileStream(terminal, FileMode.Append, FileAccess.Write, FileShare.ReadWrite));
        writer.WriteLine(line);
    }

    static Assembly Project => typeof(TestRun).Assembly;

    ITestCase[] Find(string[] words)
    {
        framework.GetDiscoverer(Reflector.Wrap(Project)).Find(includeSourceInformation: false, this, new Options());
        finished.Wait();
        var wanted = found.Where(test => words.Length == 0 || words.Any(test.DisplayName.Contains));
        ITestCase[] tests = [.. wanted.OrderBy(static test => test.DisplayName, StringComparer.Ordinal)];
        found.Clear(); // thousands, which would count as memory of a played game
        if (isShuffled) new Random(Luck.Seed).Shuffle(tests);
        return tests;
    }

    void ExecuteShare(ITestCase[] tests, string claims)
    {
        foreach (var (number, some) in tests.Chunk(TestsPerClaim).Index())
            if (TryClaim(Path.Combine(claims, $"{number}"))) Execute(some);
    }

    static bool TryClaim(string file)
    {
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
            failed++;
            Tell($"FAILED {test.Test.DisplayName} with SEED={Luck.Seed}\n{Describe(mistakes)}");
            return;
        }
        passed++;
        if (tellsAll) Tell($"{test.ExecutionTime,6:0.00} s  {test.Test.DisplayName}\n{test.Output}".TrimEnd());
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
            $"FAILED {result?.Test.DisplayName ?? failure.GetType().Name} with SEED={Luck.Seed}",
            .. failure.ExceptionTypes.Zip(failure.Messages, static (type, text) => type.StartsWith("Xunit.") ? text : $"{type}: {text}"),
            Describe(untold).TrimEnd(), .. trace.Take(LinesOfTrace), result?.Output ?? "",
        ];
        return string.Join('\n', lines.Where(static line => line.Length > 0)) + '\n';
    }

    void Tell(string text) => results.WriteLine(text);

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
