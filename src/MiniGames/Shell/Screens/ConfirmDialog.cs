namespace Shell;

/// <summary>A question with two answers. Closing it gives neither.</summary>
public sealed class ConfirmDialog : UIBehaviour
{
    public Label text = null!, confirm = null!, cancel = null!;

    Action? onConfirm, onCancel;

    public static void Show(string confirmStr, string cancelStr, string str, Action? confirm, Action? cancel) =>
        Host.Tip.Overlay<ConfirmDialog>(["UI/AlphaBGBlock", "UI/ConfirmDialog"], page =>
        {
            page.confirm.Text = confirmStr;
            page.cancel.Text = cancelStr;
            page.text.Text = str;
            page.onConfirm = confirm;
            page.onCancel = cancel;
        });

    /// <summary>For whatever ends the game that is under way: does it at once when there is none.</summary>
    public static void BeforeGameEnds(bool isUnderWay, Action next)
    {
        if (isUnderWay) Show("END_GAME".ToLocalized(), "KEEP_GAME".ToLocalized(), "CONFIRM_END_GAME".ToLocalized(), next, null);
        else next();
    }

    public void OnClickConfirm(bool isConfirm)
    {
        Close();
        (isConfirm ? onConfirm : onCancel)?.Invoke();
    }
}
