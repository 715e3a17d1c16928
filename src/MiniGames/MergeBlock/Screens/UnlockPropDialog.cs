namespace MergeBlock;

/// <summary>Presents the saw or the clock for the first time.</summary>
public sealed class UnlockPropDialog : UIBehaviour
{
    Action<Vector3> onDone = null!;

    public Picture ImgIcon = null!;
    public Label TxtName = null!, TxtDes = null!;

    /// <summary>The callback hears where in the window the prop was when it was taken.</summary>
    public static void Show(ItemData data, Action<Vector3> onDone) =>
        Host.Menu.Overlay<UnlockPropDialog>(["UI/AlphaBGBlock", "UI/UnlockPropDialog"], page =>
        {
            page.ImgIcon.Path = data.Icon;
            page.TxtName.Text = data.Name;
            page.TxtDes.Text = data.Des;
            page.onDone = onDone;
        });

    public override void OnUIShow() => Sound.Play(MusicEnum.Unlock);

    public override void OnBackKey() => OnGet();

    public void OnGet()
    {
        var place = ImgIcon.Node.WorldPosition;
        Close();
        onDone(place);
    }
}
