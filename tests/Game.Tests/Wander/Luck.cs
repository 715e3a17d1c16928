using System.Reflection;

namespace Game.Tests.Wander;

/// <summary>
/// Makes the chance of the game repeatable, which draws from <see cref="Random.Shared"/>: that has a state for each thread, but no seed.
/// </summary>
static class Luck
{
    const BindingFlags Hidden = BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    /// <summary>Sets it for this thread.</summary>
    public static void Begin(int seed)
    {
        Random.Shared.Next(); // makes the state
        var state = Random.Shared.GetType().GetField("t_random", Hidden)!.GetValue(null)!;
        var random = new Random(seed);
        foreach (string part in new[] { "_s0", "_s1", "_s2", "_s3" })
            state.GetType().GetField(part, Hidden)!.SetValue(state, (ulong)random.NextInt64());
    }
}
