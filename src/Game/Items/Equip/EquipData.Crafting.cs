namespace GameClient;

// Making a piece.
public sealed partial class EquipData
{
    public bool CanBeSynthesis => GetFuseState(null) == EquipFuseState.CanBeFused;

    /// <summary>Whether it keeps a red dot, lit while one can be made.</summary>
    public bool NotifyEnable { get => NotifyMark is not null; set => throw new NotImplementedException(); }

    public EquipFuseState GetFuseState(ItemData? ratingStone) => throw new NotImplementedException();

    /// <summary>Makes one, of better quality with a stone.</summary>
    public void Fuse(ItemData? ratingStone, Action<bool, EquipInfo?>? onDone) => throw new NotImplementedException();

    public void CheckNotify() => throw new NotImplementedException();
}
