namespace GameClient;

/// <summary>Something that a piece can be intensified with.</summary>
public interface IIntensifierMat
{
    /// <summary>The ID of the item, or of the kind of piece.</summary>
    int KindID { get; }

    int TotalAmount { get; }
    EquipIntensifyState Add();
    EquipIntensifyState Remove();
}

/// <summary>Items to intensify with; the amount is what is left.</summary>
public sealed class IntensifierMat(EquipIntensifier intensifier, BagItemInfo held) : ItemAmount(held), IIntensifierMat
{
    public int KindID => Data.ID;
    public int TotalAmount { get; } = held.Amount;
    public int UsedAmount => TotalAmount - Amount;
    public EquipIntensifyState Add() => intensifier.AddMat(this);
    public EquipIntensifyState Remove() => intensifier.RemoveMat(this);
}

/// <summary>A piece of equipment to be used up for another.</summary>
public sealed class IntensifierEquipMat(EquipIntensifier intensifier, EquipInfo info) : IIntensifierMat
{
    public EquipInfo info { get; } = info;
    public int KindID => info.Data.ID;

    /// <summary>0 once it is chosen.</summary>
    public int TotalAmount { get; set; } = 1;

    /// <summary>The experience that it gives.</summary>
    public int AddExp() => ExpOf(info.Data.Type.Defuse, info.ratingData()?.defuse ?? 0, info.Data.HeroLevel, info.Level.Exp,
        Client.Equip.getIntensifyDefuse(), Client.Equip.getEquipIntensifyRatio());

    /// <summary>The experience that a piece gives by its kind, its quality, the level it needs, and the experience it has.</summary>
    public static int ExpOf(float kind, float quality, int heroLevel, int exp, float expShare, float ratio) =>
        (int)MathF.Round(((kind + quality) * heroLevel + expShare * exp) * ratio);

    public EquipIntensifyState Add() => intensifier.AddMat(this);
    public EquipIntensifyState Remove() => intensifier.RemoveMat(this);
}
