/*
 * Encodes a link as a QR picture when the dialog opens, except that an address OwnServices claims
 * goes to ServicePage instead and opens no dialog.
 */
using OrvPlugin.Http;
using OrvPlugin.QR;

namespace GameUI;

/// <summary>Shows a link as a picture that phones can read.</summary>
[OrvPlugin.ScriptHost.NotForScripts]
public sealed class QRCodeDialog : TipUI
{
    static readonly BaseUIInfo info = new(UIType.dialog_QRCode, ["UI/Tip/HasClickBGTip", "UI/Dialog/Misc/QRCodeDialog"]);

    public Picture imgQRCode { get; set; } = null!;

    public static void Show(string url)
    {
        if (OwnServices.Has(url)) ServicePage.Read(url);
        else UI.Tip.ShowUI<QRCodeDialog>(info, dialog => dialog.SetData(url));
    }

    public void SetData(string url) => imgQRCode.Image = QRGenerator.EncodeString(url);
}
