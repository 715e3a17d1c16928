/*
 * Shows one package's contents and buys it. Show hands the package over before SetData draws it,
 * and a purchase ends in ShowGoods, which closes the dialog and lists the rewards last received.
 */
namespace GameUI;

/// <summary>What is in a package, and the button that buys it.</summary>
public sealed class MallPackageInfoDialog : DialogUI
{
    const int MostInARow = 4;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MallPackageInfo, [BackGround, "UI/Dialog/Mall/MallPackageInfoDialog"]);

    public Label txtName = null!, txtDesc = null!;
    public Picture imgIcon = null!;
    public PackagePrice price = null!;
    public LoopListContent loopListGo = null!;
    public Node goFree = null!;

    MallPackageItemInfo? info;

    public static void Show(MallPackageItemInfo info) => UI.Dialog.ShowUI<MallPackageInfoDialog>(ThisInfo, dialog => dialog.info = info);

    public override void SetData()
    {
        if (info is null)
        {
            // Without a package there is nothing to draw, and BuyPackage relies on one, so the
            // dialog closes itself.
            UI.Dialog.AfterChange(CloseScreen);
            return;
        }
        info.Read();
        txtName.Text = info.Name;
        txtDesc.Text = $"（{(info.Desc == "" ? "购买后即可获得全部道具" : info.Desc)}）";
        imgIcon.Show(info.Icon);
        price.SetData(info);
        goFree.Active = info is { IsFree: true, CanBuy: true };
        loopListGo.ShowCentered(info.Items, MostInARow);
    }

    public void BuyPackage()
    {
        if (!info!.CanBuy) info.GetBuyStateDesc();
        else info.Buy(PayStateMsg.Ending(Client.Mall.MallPackage.Road, ShowGoods, "购买商城礼包失败"));
    }

    void ShowGoods()
    {
        // A payment may end after the dialog was closed; the goods are shown all the same.
        if (!IsDestroyed) CloseScreen();
        GetItemDialog.Show(info!.Name, Client.Mall.MallPackage.LastRewards);
    }
}
