namespace ShootMerge;

/// <summary>The daily sign-in.</summary>
public sealed class SignModule() : SavedModule("SignMod")
{
    /// <summary>The rewards of the table ShootMergeSign, day by day.</summary>
    public List<List<int>> SignDatas { get; } = [];

    public SignCard Card
    {
        get => new(this["Day"].OptInt(0) % SignDatas.Count, this["Stamp"].OptLong(0));
        private set
        {
            this["Day"] = value.Count;
            this["Stamp"] = value.Stamp;
        }
    }

    /// <summary>Whether today's reward waits.</summary>
    public bool CheckSign() => !Card.IsSigned;

    /// <summary>Signs today in, gives its rewards so many times and tells what they came to; null when today is signed.</summary>
    public Dictionary<ItemType, int>? Sign(int times)
    {
        if (!CheckSign()) return null;
        var rewards = SignDatas[Card.Days];
        Card = Card.Signed(SignDatas.Count);
        return ModMenu.Bag.GetRewards(rewards, times);
    }

    public override void Init(Action cb)
    {
        for (var row = Client.Tables.ReadFullTable("ShootMergeSign"); row.Read();) SignDatas.Add(ItemModule.ReadRewardIds(row));
        cb();
    }
}
