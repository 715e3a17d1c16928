namespace MergeBlock;

/// <summary>Tells of the goal, and of the endless game that it opens.</summary>
public sealed class ModeTipDialog : UIBehaviour
{
    public Node tip = null!, tip2 = null!;
    public BlockItem block = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/ModeTipDialog");

    public override void OnUIShow()
    {
        tip.Active = !ClientData.GameData.EndlessOpen;
        tip2.Active = ClientData.GameData.EndlessOpen;
        block.Init("25", ClientData.Game.SkinOf(25));
    }
}
