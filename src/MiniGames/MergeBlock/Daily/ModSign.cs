using OrvPlugin.Data.SQLite;

namespace MergeBlock;

/// <summary>The daily sign-in, and the count of the day's visits.</summary>
public sealed class ModSign : ClientModule
{
    bool isLogin = true;

    /// <summary>The rewards of the table MergeBlockSign, day by day.</summary>
    public List<ItemAmount> Signs { get; } = [];

    public SignCard Card
    {
        get => new(Host.Save["SignDayNum"].OptInt(0) % Signs.Count, Host.Save["LastSignTime"].OptLong(0));
        private set
        {
            Host.Save["SignDayNum"] = value.Count;
            Host.Save["LastSignTime"] = value.Stamp;
        }
    }

    public override void Init(DbAccess db)
    {
        for (var row = db.ReadFullTable("MergeBlockSign"); row.Read();)
            Signs.Add(new(row.GetValue<int>("ItemID"), row.GetValue<int>("ItemAmount")));
    }

    public bool CheckSigned() => Card.IsSigned;

    /// <summary>Signs today in and gives its reward so many times; null when today is signed.</summary>
    public ItemAmount? SignDay(int times = 1)
    {
        if (CheckSigned()) return null;
        var reward = Signs[Card.Days].Times(times);
        Card = Card.Signed(Signs.Count);
        Host.Save["LoginCount"] = 0;
        ClientData.GameData.AcquireReward(reward);
        return reward;
    }

    /// <summary>Which visit since the signing this is; only the first call of a visit is told, the others get 0.</summary>
    public int LoginGame()
    {
        if (!isLogin) return 0;
        isLogin = false;
        int count = Host.Save["LoginCount"].OptInt(0) + 1;
        Host.Save["LoginCount"] = count;
        return count;
    }
}
