namespace GameUI;

/// <summary>Wins a level once or several times without a battle: for tickets, or for gems when those are short.</summary>
public sealed class SweepButton : Component
{
    LevelOffer level = null!;
    int count;

    public Label labButtonText = null!;
    public bool isMultiSweep;

    static SystemFunc? ForSeveral => Client.FuncMgr.GetFunc("Campaign.MultiSweep");

    public void UpdateInfo(LevelOffer offer)
    {
        level = offer;
        count = isMultiSweep ? Math.Min(offer.MultiSweepCount, LastingRuns(offer)) : 1;
        labButtonText.Text = !isMultiSweep ? "通关" : count < 1 ? "无法通关" : $"通关{count}次";
        this.SetGrey(offer.Stars < CampaignInfo.AllStars || offer.IsSpent || isMultiSweep && ForSeveral is { Unlocked: false });
    }

    public void Press()
    {
        var forGems = Client.FuncMgr.GetFunc("Campaign.GemSweep");
        int tickets = Client.Me.SweepTicket?.Amount ?? 0;
        if (isMultiSweep && ForSeveral is { Unlocked: false } locked) UIInfo.ShowFuncTip(locked);
        else if (tickets >= count) UseSweep(count, isUseGem: false);
        else if (forGems is not { Unlocked: false }) UseSweep(count, isUseGem: true);
        else if (tickets > 0 || level.Stars < CampaignInfo.AllStars) UseSweep(count, isUseGem: false); // which says what is missing
        else UIInfo.ShowFuncTip(forGems);
    }

    /// <summary>As many as the stamina lasts for; when it doesn't for a single one, a press offers more of it.</summary>
    static int LastingRuns(LevelOffer level) => Math.Max(1, Client.Me.Stamina.NowValue / Math.Max(1, level.Stamina.Whole));

    void UseSweep(int runs, bool isUseGem)
    {
        if (!CampaignEnterMsg.Allows(level.GetSweepState(runs, isUseGem))) return;
        if (isUseGem) NoticeTip.Show(NoticeTipData.Price($"是否支付{runs * level.SweepGemCost}元宝通关关卡{runs}次？", Sweep));
        else Sweep();

        void Sweep() => level.Sweep(runs, isUseGem, static (isDone, result) =>
        {
            if (!isDone) return;
            GameLevelInfoDialog.instance?.OnSwept();
            SweepDialog.Show(result!);
        });
    }
}
