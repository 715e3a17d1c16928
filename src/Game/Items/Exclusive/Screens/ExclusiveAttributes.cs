namespace GameUI;

/// <summary>What an exclusive piece adds.</summary>
public sealed class ExclusiveAttributes : AttributeTable
{
    /// <summary>Shows a piece at a level, and in green what so many more levels would bring.</summary>
    public void Show(ExclusiveEquipData piece, int level, int moreLevels) =>
        Show(piece.Attr + piece.SubAttr * level, piece.Buff + piece.SubBuff * level,
            piece.SubAttr * moreLevels, piece.SubBuff * moreLevels);
}
