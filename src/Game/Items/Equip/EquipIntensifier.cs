namespace GameClient;

public enum EquipIntensifyState { CanNotIntensify, AlreadyMaxLevel, AlreadyNextLevel, MatUsedOut, MatNotUsed, ExpFull, NoGold, OK }

/// <summary>A choice of materials to intensify a piece with; also breaks it through and raises its quality.</summary>
public sealed class EquipIntensifier(EquipInfo target)
{
    readonly EquipInfo target = target;

    /// <summary>The piece as it would be.</summary>
    public EquipInfo NowInfo { get; } = new(target.Data, target.Rating, target.Level.Exp, target.EnhantLevel);

    /// <summary>What can be chosen: <see cref="IntensifierMat"/> and <see cref="IntensifierEquipMat"/>.</summary>
    public List<IIntensifierMat> MatList => throw new NotImplementedException();

    /// <summary>What the chosen ones cost.</summary>
    public int TotalGold { get; private set; }

    public int UsedMatCount => throw new NotImplementedException();
    public int UsedEquipCount => throw new NotImplementedException();

    public void FindAvailableMat() => throw new NotImplementedException();

    /// <summary>Chooses one, or takes it back.</summary>
    public EquipIntensifyState AddMat(IIntensifierMat? mat) => throw new NotImplementedException();
    public EquipIntensifyState RemoveMat(IIntensifierMat? mat) => throw new NotImplementedException();

    /// <summary>Whether the piece can be intensified at all, with what is chosen, and with the gold there is.</summary>
    public EquipIntensifyState GetInitState() => throw new NotImplementedException();
    public EquipIntensifyState GetIntensifyState() => throw new NotImplementedException();
    public EquipIntensifyState GetCanIntensifyState() => throw new NotImplementedException();

    public void Intensify(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Lets the piece grow to the level that its experience has reached.</summary>
    public void Break(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Raises the quality of a piece that has reached its highest level.</summary>
    public void Upgrade(Action<bool>? onDone) => throw new NotImplementedException();
}

/// <summary>Something that a piece can be intensified with.</summary>
public interface IIntensifierMat
{
    int TotalAmount { get; }
    EquipIntensifyState Add();
    EquipIntensifyState Remove();
}

/// <summary>Items to intensify with; the amount is what is left.</summary>
public sealed class IntensifierMat(EquipIntensifier intensifier, BagItemInfo held) : ItemAmount(held), IIntensifierMat
{
    public int TotalAmount { get; } = held.Amount;
    public int UsedAmount => TotalAmount - Amount;
    public EquipIntensifyState Add() => intensifier.AddMat(this);
    public EquipIntensifyState Remove() => intensifier.RemoveMat(this);
}

/// <summary>A piece of equipment to be used up for another.</summary>
public sealed class IntensifierEquipMat(EquipIntensifier intensifier, EquipInfo info) : IIntensifierMat
{
    public EquipInfo info { get; } = info;

    /// <summary>0 once it is chosen.</summary>
    public int TotalAmount { get; set; } = 1;

    /// <summary>The experience that it gives.</summary>
    public int AddExp() => throw new NotImplementedException();
    public EquipIntensifyState Add() => intensifier.AddMat(this);
    public EquipIntensifyState Remove() => intensifier.RemoveMat(this);
}
