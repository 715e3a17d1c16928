namespace ShootMerge;

/// <summary>Tells which number leaves play and which one is dealt from now on, before the former is cleared away.</summary>
public sealed class UnlockBlockDialog : BoardDialog
{
    public BlockItem MinItem = null!, MaxItem = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/UnlockBlockDialog");

    public override void OnUIShow()
    {
        int lowest = Board.game.Rules.MinNumber;
        MinItem.Init(lowest - 1);
        MaxItem.Init(lowest + BoardRules.Dealt - 1);
    }

    public override void OnBackKey() => OnClickOk();

    public void OnClickOk()
    {
        Close();
        Board.ClearMinItems();
        AfterInter("UnlockBlock", null);
    }
}
