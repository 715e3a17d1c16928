namespace MergeBlock;

/// <summary>The picture of a block, on the board or anywhere else: the part BlockTile.</summary>
public sealed class BlockItem : Component
{
    public Picture face = null!, side = null!, ImgNum = null!;
    public Label TxtNum = null!;

    /// <summary>As the number looks in the present game.</summary>
    public void Init(int number) => Init(ClientData.Game.TextOf(number), ClientData.Game.SkinOf(number));

    public void Init(string text, BlockInfo info)
    {
        (face.Path, face.Color, side.Path, side.Color, ImgNum.Path) = (info.FaceShape, info.Face, info.SideShape, info.Side, info.Icon);
        (TxtNum.Text, TxtNum.Color, TxtNum.OutlineColor) = (text, info.Color, info.Edge);
    }
}
