namespace GameClient;

/// <summary>Goods that are chosen to raise a level with. It tells what they would bring; nothing leaves the bag meanwhile.</summary>
public abstract class ExpChoice
{
    readonly OrderedDictionary<int, int> usedMat = []; // how many of each item, by its number
    int totalExp;

    /// <summary>How many kinds are chosen.</summary>
    public int UsedMatCount => usedMat.Count;

    /// <summary>The level as it would be.</summary>
    protected abstract LevelModel Outcome { get; }

    /// <summary>As requests carry them: [[item, amount], ...].</summary>
    protected JArray Chosen => new(usedMat.Select(static used => new JArray { used.Key, used.Value }));

    /// <summary>Begins with nothing chosen.</summary>
    protected void Begin(LevelModel present)
    {
        usedMat.Clear();
        Outcome.SetValue(present);
        totalExp = present.Exp;
    }

    /// <summary>Chooses one more; false when none is left.</summary>
    protected bool Take(ExpMaterial mat) => mat.Amount > 0 && Choose(mat, 1);

    /// <summary>Takes one back; false when none is chosen.</summary>
    protected bool PutBack(ExpMaterial mat) => mat.UsedAmount > 0 && Choose(mat, -1);

    bool Choose(ExpMaterial mat, int count)
    {
        mat.Amount -= count;
        if (mat.UsedAmount == 0) usedMat.Remove(mat.Data.ID);
        else usedMat[mat.Data.ID] = mat.UsedAmount;
        totalExp += count * mat.AddExp;
        Outcome.SetExp(totalExp);
        return true;
    }
}

/// <summary>A kind of goods to choose from; its amount is what is left.</summary>
public abstract class ExpMaterial(ItemAmount held) : ItemAmount(held)
{
    /// <summary>The experience that one gives.</summary>
    public int AddExp { get; protected init; }

    public int TotalAmount { get; } = held.Amount;
    public int UsedAmount => TotalAmount - Amount;
}
