namespace GameUI;

/// <summary>A dialog about the ring that ran when it was opened. It closes once that is over, however that came.</summary>
public abstract class RunningRingDialog : DialogUI
{
    RingTaskInfo? ring;

    protected RingTaskInfo Ring => ring!;

    public sealed override void SetData()
    {
        if ((ring ??= Client.RingTask.CurTaskInfo) is { IsTaken: true }) UpdateInfo();
    }

    protected abstract void UpdateInfo();

    /// <summary>Pays for the ring to be done, or says what is lacking and gives false.</summary>
    protected bool PayOff(RingCurrency currency)
    {
        if (currency == RingCurrency.Gold && Client.Me.Gold.Amount < Ring.Data.Coin) GameUIInterface.ShowNoGoldTip();
        else if (currency == RingCurrency.Gem && Client.Me.Gem.Amount < Ring.Data.Gem) GameUIInterface.ShowNoGemTip();
        else
        {
            Ring.FinishNow(currency, null);
            return true;
        }
        return false;
    }

    protected override void OnFrame()
    {
        if (ring is { IsTaken: true } && ring == Client.RingTask.CurTaskInfo) return;
        Enabled = false;
        if (ring is { State: RingTaskState.Completed } && !Client.RingTask.AutoPlay) CloseScreen();
        else ModDataPack.Unasked(CloseScreen); // it has run out, or the round goes on by itself
    }
}

/// <summary>Has the ring done at once, for gems or for gold.</summary>
public sealed class RingTaskFinishNowDialog : RunningRingDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_RingTaskFinishNow, [BackGround, "UI/Dialog/RingTask/RingTaskFinishNowDialog"]);

    public Label txtFinishNowGemCost = null!, txtFinishNowCoinCost = null!;

    public static void Show() => UI.Dialog.ShowUI<RingTaskFinishNowDialog>(ThisInfo);

    public void PayGems() => PayOff(RingCurrency.Gem);
    public void PayGold() => PayOff(RingCurrency.Gold);

    protected override void UpdateInfo()
    {
        txtFinishNowGemCost.Text = $"{Ring.Data.Gem}";
        txtFinishNowCoinCost.Text = $"{Ring.Data.Coin}";
    }
}

/// <summary>Hands a ring's goods over. While the round plays by itself it does so unasked, or pays gold after a countdown.</summary>
public sealed class DevoteItemDialog : RunningRingDialog
{
    const float Patience = 10;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_DevoteItem, [BackGround, "UI/Dialog/Misc/DevoteItemDialog"]);

    public CommonItemIcon item = null!;
    public Label txtAmount = null!, txtName = null!, txtWords = null!, FinishNowTimeText = null!;
    public CharacterRotate figure = null!;

    float account;

    ItemAmount Goods => Ring.Data.DevoteItem!;

    public static void Show() => UI.Dialog.ShowUI<DevoteItemDialog>(ThisInfo);

    public override void Renew() => SetData();

    public void Devote()
    {
        if (Ring.HasDevoteItem) Ring.Devote(null);
        else TextTip.Show("物品数量不足");
    }

    public void FinishNow() => RingTaskFinishNowDialog.Show();
    public void ShowGetPlace() => GetPlaceDialog.Show(Goods.Data);

    protected override void UpdateInfo()
    {
        string color = Ring.HasDevoteItem ? UIData.StrColorDarkGreen : UIData.StrColorRed;
        item.SetItemIconData(Goods.Data);
        txtName.Text = Goods.Data.Name;
        txtWords.Text = Ring.Data.Description;
        txtAmount.Text = $"{color}{Goods.Data.MyInfo?.Amount ?? 0}{UIData.StrColorEnd}/{Goods.Amount}";
        if (figure.Figure == null) figure.ShowSingleHero(Client.Hero[Ring.Data.TaskNPC]!);
    }

    protected override void OnStart() => Client.RingTask.DelayAct(() => { if (!IsDestroyed) Ring.Devote(null); });

    protected override void OnFrame()
    {
        base.OnFrame();
        FinishNowTimeText.SetShown(Client.RingTask.AutoPlay && !Ring.HasDevoteItem && UI.Dialog.CurrentDialog == UIType.Dialog_DevoteItem);
        if (!Enabled || !FinishNowTimeText.Node.Active) return;
        account += Time.Delta;
        FinishNowTimeText.Text = $"{(int)(Patience - account)}秒后花{Ring.Data.Coin}金币了结";
        if (account < Patience) return;
        account = 0;
        if (!PayOff(RingCurrency.Gold)) Client.RingTask.AutoPlay = false;
    }
}
