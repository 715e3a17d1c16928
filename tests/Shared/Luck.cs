using System.Reflection;

namespace Tests;

/// <summary>
/// All chance in tests. Each test begins with the same, whatever ran before it, so that what fails once fails again;
/// with <c>SEED=2 ./test</c> all is drawn anew.
/// </summary>
public static class Luck
{
    const int BetweenRuns = 1_000_003;
    const BindingFlags Hidden = BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    static readonly FieldInfo ofThread = Random.Shared.GetType().GetField("t_random", Hidden)!;
    static readonly FieldInfo[] parts =
        Array.ConvertAll(["_s0", "_s1", "_s2", "_s3"], static part => ofThread.FieldType.GetField(part, Hidden)!);

    static int test;
    [ThreadStatic] static int joined;

    /// <summary>What repeats a run; it is told with each failure.</summary>
    public static int Seed { get; } = int.Parse(Environment.GetEnvironmentVariable("SEED") ?? "1");

    /// <summary>Tells when a test begins, after <see cref="Random.Shared"/> has its luck.</summary>
    public static event Action? Begun;

    /// <summary>A seed for some chance of a test's own; in a run with another seed it is another.</summary>
    public static int Of(int number = 1) => number + (Seed - 1) * BetweenRuns;

    /// <summary>Gives this thread the luck of the test that is running, unless it has it already.</summary>
    public static void Join()
    {
        if (joined == test) return;
        joined = test;
        Begin(Of());
    }

    /// <summary>Makes repeatable what this thread draws from <see cref="Random.Shared"/>: each has a state there, but no seed.</summary>
    public static void Begin(int seed)
    {
        Random.Shared.Next(); // makes the state
        var (state, random) = (ofThread.GetValue(null)!, new Random(seed));
        foreach (var part in parts) part.SetValue(state, (ulong)random.NextInt64());
    }

    internal static void BeginTest()
    {
        test++;
        Join();
        Begun?.Invoke();
    }
}
