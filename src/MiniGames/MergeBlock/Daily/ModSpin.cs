using OrvPlugin.Data.SQLite;

namespace MergeBlock;

/// <summary>A row of MergeBlockSpin: a slot of the wheel, or a box of its track.</summary>
public sealed class SpinData(SqlReader row)
{
    public int Id { get; } = row.GetValue<int>("ID");
    public bool IsBox { get; } = row.GetValue<int>("Type") == 0;

    /// <summary>Its place on the wheel or on the track, from 1.</summary>
    public int Gird { get; } = row.GetValue<int>("Gird");

    /// <summary>The stops that a box asks for.</summary>
    public int OpenCon { get; } = row.GetValue<int>("OpenCon");

    public int Weight { get; } = row.GetValue<int>("Weight");
    public ItemAmount Reward { get; } = new(row.GetValue<int>("ItemID"), row.GetValue<int>("ItemAmount"));

    public int Bit => 1 << (Gird - 1);
}

/// <summary>The lucky wheel and the track of boxes that its stops lead along. What is drawn or opened is given at once.</summary>
public sealed class ModSpin : ClientModule
{
    public List<SpinData> Spins { get; } = [];
    public List<SpinData> BoxSpins { get; } = [];

    /// <summary>The length of the track.</summary>
    public int MaxBoxNum => BoxSpins.Max(static box => box.OpenCon);

    public int UseSpinNum { get => Host.Save["SpinNum"].OptInt(0); set => Host.Save["SpinNum"] = value; }

    /// <summary>A bit for each box of this track that is open.</summary>
    int OpenSpinBox { get => Host.Save["SpinBoxNum"].OptInt(0); set => Host.Save["SpinBoxNum"] = value; }

    public override void Init(DbAccess db)
    {
        for (var row = db.ReadFullTable("MergeBlockSpin"); row.Read();)
        {
            var data = new SpinData(row);
            (data.IsBox ? BoxSpins : Spins).Add(data);
        }
    }

    /// <summary>Draws a slot and only then asks for the payment; null when there is no slot or no payment.</summary>
    public SpinData? StopSpin(Func<bool> pay)
    {
        if (Spins.Count == 0) return null;
        var won = Random.Shared.Draw(Spins, static slot => slot.Weight);
        if (!pay()) return null;
        UseSpinNum++;
        ClientData.GameData.AcquireReward(won.Reward);
        ClientData.Task.CompletedTask(TaskType.StopSpin);
        return won;
    }

    public BoxStatus GetBoxStatus(SpinData box) =>
        UseSpinNum < box.OpenCon ? BoxStatus.Locked : (OpenSpinBox & box.Bit) != 0 ? BoxStatus.Opened : BoxStatus.UnLocked;

    /// <summary>With the last box the track begins anew; stops beyond its end count on.</summary>
    public bool OpenBox(SpinData box)
    {
        if (GetBoxStatus(box) != BoxStatus.UnLocked) return false;
        OpenSpinBox |= box.Bit;
        ClientData.GameData.AcquireReward(box.Reward);
        if (BoxSpins.TrueForAll(each => GetBoxStatus(each) == BoxStatus.Opened))
        {
            UseSpinNum -= MaxBoxNum;
            OpenSpinBox = 0;
        }
        return true;
    }
}
