/*
 * Shows a price in gems and runs one of the two callbacks given to Show; it neither checks nor
 * takes the gems itself, which is left to gemAct.
 */
namespace GameUI;

/// <summary>Asks whether a journey is to be paid with gems or walked.</summary>
public sealed class CoinOrGemDialog : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Map/CoinOrGemDialog";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_CoinOrGem, [BackGround, ITEM_NAME]);

    Action? gemAct, cancelAct;

    public Label TxtGem = null!;

    public static void Show(int gem, Action gemAct, Action cancelAct) => UI.Dialog.ShowUI<CoinOrGemDialog>(ThisInfo,
        screen =>
        {
            screen.TxtGem.Text = $"x {gem}";
            screen.gemAct = gemAct;
            screen.cancelAct = cancelAct;
        });

    public void OnBuyByGemClick() => Choose(gemAct);
    public void OnCancelClick() => Choose(cancelAct);

    void Choose(Action? action)
    {
        // Closes itself before the action runs, since that may close the dialog beneath or begin a
        // journey.
        CloseScreen();
        action?.Invoke();
    }
}
