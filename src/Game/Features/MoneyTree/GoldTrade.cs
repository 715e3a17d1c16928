namespace GameClient;

/// <summary>
/// How gems turn into gold, at the money tree and in alchemy: with each trade of a day the gold grows a little, and the price by steps.
/// The realm reckons with it too.
/// </summary>
/// <param name="Gems">The first price of a day.</param>
/// <param name="A">The gold of the first trade is A + B times the level; each earlier one adds C + D times the level.</param>
public readonly record struct GoldTrade(int Gems, int A, int B, int C, int D)
{
    /// <summary>Reads a feature's numbers from the table "Misc".</summary>
    public static GoldTrade Read(string feature, string gemKey, Func<string, int> misc) => new(misc($"{feature}.{gemKey}"),
        misc($"{feature}.Gold_a"), misc($"{feature}.Gold_b"), misc($"{feature}.Gold_c"), misc($"{feature}.Gold_d"));

    /// <summary>How many trades are left until the price steps up, which it does at the squares.</summary>
    public static int LeftAtThisPrice(int done) => (Step(done) + 1) * (Step(done) + 1) - done;

    /// <summary>The price of the next trades after so many today.</summary>
    public int Price(int done, int count = 1)
    {
        int gems = Gems;
        return Enumerable.Range(done, Math.Max(0, count)).Select(Step).Sum(step => gems * (step * (step + 1) / 2 + 1));
    }

    /// <summary>Their gold, without luck.</summary>
    public int Gold(int level, int done, int count = 1) =>
        count * (A + B * level) + (count * done + count * (count - 1) / 2) * (C + D * level);

    /// <summary>The same trade with more gold.</summary>
    public GoldTrade Times(float bonus)
    {
        return new(Gems, More(A), More(B), More(C), More(D));

        int More(int gold) => (int)MathF.Round(bonus * gold);
    }

    static int Step(int done) => (int)Math.Sqrt(done);
}
