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
        face.Path = info.FaceShape;
        face.Color = info.Face;
        side.Path = info.SideShape;
        side.Color = info.Side;
        ImgNum.Path = info.Icon;
        TxtNum.Text = text;
        TxtNum.Color = info.Color;
        TxtNum.OutlineColor = info.Edge;
    }
}
