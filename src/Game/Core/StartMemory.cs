namespace GameClient;

/// <summary>
/// Collects garbage in small portions while the host starts. Nearly all that the tables become then stays, and once more of it has
/// gathered the runtime stops for longer than a frame may take.
/// </summary>
static class StartMemory
{
    const long Portion = 2 << 20; // bytes

    /// <summary>Settles what was there before, in frames that have nothing else to do, so that it needn't be moved later.</summary>
    public static IEnumerable<Wait> Settle()
    {
        const int survivals = 2; // after which a thing is taken to stay
        for (int i = 0; i < survivals; i++)
        {
            yield return Wait.Frame;
            Tidying.Settle();
        }
    }

    /// <summary>Collects once enough has been made since the last time.</summary>
    public static void CollectWhenDue() => Tidying.CollectYoung(Portion);
}
