namespace GameUI;

/// <summary>Wins a level once or several times without a battle: for tickets, or for gems when those are short.</summary>
public sealed class SweepButton : Component
{
    LevelOffer level = null!;
    int count;

    public Label labButtonText = null!;
    public bool isMultiSweep;

    public void UpdateInfo(LevelOffer offer)
    {
        (level, count) = (offer, isMultiSweep ? offer.MultiSweepCount : 1);
        labButtonText.Text = !isMultiSweep ? "通关" : count < 1 ? "无法通关" : $"通关{count}次";
        this.SetGrey(offer.Stars < CampaignInfo.AllStars);
    }

    public void Press()
    {
        var forGems = Client.FuncMgr.GetFunc("Campaign.GemSweep");
        int tickets = Client.Me.SweepTicket?.Amount ?? 0;
        if (isMultiSweep && Client.FuncMgr.GetFunc("Campaign.MultiSweep") is { Unlocked: false } locked) UIInfo.ShowFuncTip(locked);
        else if (tickets >= count) UseSweep(isUseGem: false);
        else if (forGems is not { Unlocked: false }) UseSweep(isUseGem: true);
        else if (tickets > 0 || level.Stars < CampaignInfo.AllStars) UseSweep(isUseGem: false); // which says what is missing
        else UIInfo.ShowFuncTip(forGems);
    }

    void UseSweep(bool isUseGem)
    {
        if (!CampaignEnterMsg.Allows(level.GetSweepState(count, isUseGem))) return;
        if (isUseGem) NoticeTip.Show(NoticeTipData.Price($"是否支付{count * level.SweepGemCost}元宝通关关卡{count}次？", Sweep));
        else Sweep();

        void Sweep() => level.Sweep(count, isUseGem, static (isDone, result) =>
        {
            if (!isDone) return;
            GameLevelInfoDialog.instance?.OnSwept();
            SweepDialog.Show(result!);
        });
    }
}
