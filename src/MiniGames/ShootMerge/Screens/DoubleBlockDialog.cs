/*
 * Opens over the resting board while Map.DoubleItem is set. Both ways out clear it, through Double
 * after the video or through DeclineDouble, or the board would open the dialog again.
 */
namespace ShootMerge;

/// <summary>Offers to double a block that has reached the highest number once more, for a video.</summary>
public sealed class DoubleBlockDialog : BoardDialog
{
    const float DeclineAfter = 1;

    static readonly VideoOffer video = new("Stage", "Game", "GetNumberDouble", "StageDialog");

    public BlockItem block2 = null!, dBlock = null!;
    public Label tip = null!;
    public Node btnNo = null!;

    /// <summary>
    /// OnUIShow reads the number back from block2.
    /// </summary>
    public static void Show(int secondNum) =>
        Host.Menu.Overlay<DoubleBlockDialog>(["UI/AlphaBGBlock", "UI/DoubleBlockDialog"], page => page.block2.Init(secondNum));

    public override void OnUIShow()
    {
        // One number up is twice the value: 11 shows 2048, 12 shows 4096.
        dBlock.Init(block2.Number + 1);
        tip.Text = "BLOCK_X_DOUBLE".ToLocalized(Tool.PowToString(block2.Number));
        After(DeclineAfter, () => btnNo.Active = true);
    }

    public override void OnBackKey() => OnClickClose();

    public void OnClickDoubleBlock() => video.Watch(() =>
    {
        Close();
        // This makes a new highest number, so a stage reward may fall due next.
        Board.game.Play(Board.game.Rules.Double());
    });

    public void OnClickClose()
    {
        Board.game.Rules.DeclineDouble();
        Close();
        AfterInter("ClickDouble", null);
    }
}
