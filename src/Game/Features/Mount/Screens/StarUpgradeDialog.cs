/*
 * Compares the selected mount's values before and after its next star, shows the price and asks
 * for the upgrade. Show opens the dialog only if there is a next price, which SetData relies on
 * when it fixes mount and price for the other methods. ShowStock runs again whenever item amounts
 * change, so the confirm button follows what the player gathers meanwhile.
 */
namespace GameUI;

/// <summary>What the selected mount's next star brings and takes.</summary>
public sealed class StarUpgradeDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_StarUpgrade, [BackGroundNoClick, "UI/Dialog/Mounts/StarUpgradeDialog"]);

    /// <summary>
    /// Set in SetData, which must run before the handlers and ShowStock.
    /// </summary>
    MountInfo mount = null!;
    ItemAmount price = null!;
    bool isAsking;

    public Label TxtNeedSoul = null!;
    public Node goReady = null!;
    public CommonItemIcon ImgSoulBig = null!;
    public MountSoulStock stock = null!;
    public Button confirm = null!;
    public MountStars starsBefore = null!, starsAfter = null!;
    public CharacterRotate figure = null!;
    public ValueRise speed = null!, cooldown = null!, journeys = null!;

    public static void Show()
    {
        if (MountsDialog.CurrentSelectItemInfo?.NextStarPrice is not null) UI.Dialog.ShowUI<StarUpgradeDialog>(ThisInfo);
    }

    public override void SetData()
    {
        mount = MountsDialog.CurrentSelectItemInfo!;
        price = mount.NextStarPrice!;
        int next = mount.Star + 1;
        figure.ShowMount(mount.Data);
        starsBefore.StarLayout(mount.Star);
        starsAfter.StarLayout(next);
        // The tables are indexed by star count: for a mount with 2 stars, the new value is entry
        // 3.
        Show(speed, mount.SpeedUp, mount.Data.SpeedUp[next], "%");
        Show(cooldown, mount.RestoreTime, mount.Data.RecoverTime[next], "秒");
        Show(journeys, mount.MaxValue, mount.Data.ShoesStoreLimit[next], "次");
        ImgSoulBig.SetItemIconData(price.Data);
        TxtNeedSoul.Text = $"X {price.Amount}";
        ShowStock();
    }

    public void ShowSources() => ItemSources.Show(price.Data);

    public void OnClickOK()
    {
        if (isAsking) return;
        if (!mount.CanGainStar)
        {
            TextTip.Show("材料不足");
            return;
        }
        isAsking = true;
        Client.Mount.UpgradeStar(mount.Data.ID, isDone =>
        {
            // Cleared on failure as well, so that the player can try again.
            isAsking = false;
            if (!isDone || !IsWorking) return;
            // Left before closing, so that the stable's next RefreshInfo finds it and plays the
            // new star.
            MountsDialog.RecentlyUpgraded = mount.Data.ID;
            AudioController.Instance?.SetAudio(AudioName.Audio_Rating_Up);
            CloseScreen();
        });
    }

    // The player may go and get some.
    protected override void OnCreate() => this.Hear(ShowStock, EventEnum.Item_AmountChange);

    void ShowStock()
    {
        stock.SetData(price.Data);
        goReady.Active = mount.CanGainStar;
        confirm.SetGrey(!mount.CanGainStar);
    }

    static void Show(ValueRise line, int before, int after, string unit) =>
        line.SetData(before + unit, after + unit);
}

/// <summary>How many the player has of what mounts turn into and grow by.</summary>
public sealed class MountSoulStock : Component
{
    public Label TxtItemName = null!, TxtSoul = null!;
    public Picture ImgCurrentItem = null!;

    public void SetData(ItemData item)
    {
        TxtItemName.Text = $"当前{item.Name}";
        TxtSoul.Text = $":{item.NowAmount}";
        ImgCurrentItem.Show(item.Icon.Content);
    }
}
