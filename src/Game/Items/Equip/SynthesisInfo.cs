namespace GameClient;

/// <summary>The equipment that the player is about to make.</summary>
public sealed partial class SynthesisInfo
{
    public static SynthesisInfo Ins { get; } = new();

    public EquipData data { get; set; } = null!;

    /// <summary>The stone that decides its quality, or null.</summary>
    public ItemData? RatingStone { get; private set; }

    /// <summary>Takes a stone that decides its quality, or none.</summary>
    public void SetRatingStone(ItemData? stone) => RatingStone = stone;
}
