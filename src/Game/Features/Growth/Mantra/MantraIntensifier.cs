namespace GameClient;

public enum MantraIntensifyState { Locked, AlreadyMaxLevel, MatUsedOut, MatNotUsed, MatNotEnough, ExpFull, NoGem, OK }

/// <summary>A choice of potions to raise a mantra with.</summary>
public sealed class MantraIntensifier(MantraInfo target)
{
    /// <summary>The mantra as it would be.</summary>
    public MantraInfo NowInfo { get; } = new(target.Hero, target.Data, target.Level.Level, target.Level.Exp);

    /// <summary>The gems that the chosen ones cost.</summary>
    public int TotalGem { get; private set; }

    /// <summary>Whether the chosen ones bring no level.</summary>
    public bool IsMatNotEnough => NowInfo.Level <= target.Level;

    /// <summary>Whether it can be raised at all, and whether with what is chosen.</summary>
    public MantraIntensifyState GetInitState() => throw new NotImplementedException();
    public MantraIntensifyState GetIntensifyState() => throw new NotImplementedException();

    /// <summary>Chooses one, or takes it back.</summary>
    public MantraIntensifyState AddMat(MantraIntensifierMat mat) => throw new NotImplementedException();
    public MantraIntensifyState RemoveMat(MantraIntensifierMat mat) => throw new NotImplementedException();

    public int GetGemCost() => throw new NotImplementedException();

    /// <summary>Raises the mantra; hears whether that succeeded, and whether it brought a level.</summary>
    public void Intensify(Action<bool, bool>? onDone) => throw new NotImplementedException();
}

/// <summary>A kind of potion to choose from; its amount is what is left.</summary>
public sealed class MantraIntensifierMat(MantraIntensifier intensifier, ItemAmount held) : ItemAmount(held)
{
    /// <summary>The experience that one gives.</summary>
    public int AddExp { get; } = held.Data.ItemParam;
    public int TotalAmount { get; } = held.Amount;
    public int UsedAmount => TotalAmount - Amount;

    public MantraIntensifyState Add() => intensifier.AddMat(this);
    public MantraIntensifyState Remove() => intensifier.RemoveMat(this);
}
