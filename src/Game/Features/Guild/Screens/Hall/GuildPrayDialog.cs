/*
 * Lets the player pray for the guild in three ways, each with its own price and rewards, and
 * collect the daily salary. The dialog hands each GuildPrayItem its prayer's info; the item shows
 * the price, sends the prayer and then has the whole dialog filled again, since a prayer can
 * change more than its own item. News of the guild and a return to the dialog run the same
 * SetData. The salary button stands apart and depends only on the player's guild.
 */
namespace GameUI;

/// <summary>The three prayers of the player's guild.</summary>
public sealed class GuildPrayDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildPray, [BackGround, "UI/Dialog/Guild/GuildPrayDialog"]);

    public GuildSign sign = null!;
    public Label todayPrayedTime = null!;
    public GuildPrayItem goldPrayItem = null!, diamondPrayItem = null!, extremePrayItem = null!;

    public static void Show()
    {
        // Without a guild the check's state doesn't pass, and the dialog isn't opened.
        if (GuildCallBackMsg.Passes(GuildCheck.NotInGuild())) UI.Dialog.ShowUI<GuildPrayDialog>(ThisInfo);
    }

    public override void SetData()
    {
        if (Client.Me.Guild is not { } guild)
        {
            // News can run this after the guild is lost, so nothing below may go on without one.
            // Closing is handed to AfterChange instead of being done in the middle of filling.
            UI.Dialog.AfterChange(CloseScreen);
            return;
        }
        sign.Show(guild);
        todayPrayedTime.Text = $"祈福次数：{guild.GoldPrayInfo.TodayPrayedTime}/{guild.GoldPrayInfo.PrayTimeLimit}";
        goldPrayItem.SetData(guild.GoldPrayInfo);
        diamondPrayItem.SetData(guild.GemPrayInfo);
        extremePrayItem.SetData(guild.BestPrayInfo);
    }

    // Meanwhile the player may have bought what was missing.
    public override void Renew() => SetData();

    public void BtnShowRule() => GuildPrayRuleDialog.Show();

    protected override void OnCreate() => this.Hear(SetData, GuildBoard.News);
}

public sealed class GuildPrayItem : Component
{
    /// <summary>
    /// Set by SetData, which has to run before PrayButton can be pressed.
    /// </summary>
    GuildPrayInfo prayInfo = null!;

    public List<RewardListItem> itemIcon = [];
    public Picture imgCurrency = null!;
    public Label txtCurrency = null!;
    public Button btnPray = null!;

    public void SetData(GuildPrayInfo info)
    {
        // Keeps the info for PrayButton and reads its price in one step.
        var price = (prayInfo = info).currency;
        int held = price.Data.NowAmount;
        itemIcon.ShowEach(info.RewardInfos, static (slot, reward) => slot.OnSetItemData(0, reward));
        imgCurrency.Show(price.Data.Icon.Content);
        // Red means too little is held; exactly enough is green. Only prayer coins show the amount
        // held: with 3 held and a price of 5 they read "3/5" in red, where gold would read just
        // "5".
        txtCurrency.Text = (held < price.Amount ? UIData.StrColorRed : UIData.StrColorDarkGreen)
            + (price.Data.ItemType == ItemType.PrayCoin ? $"{held}/{price.Amount}" : $"{price.Amount}") + UIData.StrColorEnd;
        // Grey marks a used-up limit only. Too little currency leaves the button as it is, and
        // pressing it leads to the matching tip.
        btnPray.SetGrey(info.GetPrayState == PrayState.Limit);
    }

    public void PrayButton()
    {
        // The cases are tried in order: the currency matters only when the state is neither
        // CanPray nor Limit. A currency without a case does nothing.
        switch (prayInfo.GetPrayState, prayInfo.currency.Data.ItemType)
        {
            case (PrayState.CanPray, _): prayInfo.Pray(OnPrayed); break;
            case (PrayState.Limit, _):
                GameUIInterface.ShowLimit("今日祈福次数已用完", "\n是否查看VIP特权？", static row => row.Guild_PrayLimit);
                break;
            case (_, ItemType.Gold): GameUIInterface.ShowNoGoldTip(); break;
            case (_, ItemType.Gem): GameUIInterface.ShowNoGemTip(); break;
            case (_, ItemType.PrayCoin): GetPlaceDialog.Show(prayInfo.currency.Data); break;
        }
    }

    void OnPrayed(List<RewardItemInfo>? rewards)
    {
        // The dialog may have been closed before the answer came. The rewards are shown even then,
        // while null rewards open nothing.
        if (!IsDestroyed) Node.GetAbove<GuildPrayDialog>()!.SetData();
        if (rewards is not null) GetItemDialog.ShowBought("帮会祈福奖励", rewards);
    }
}

public sealed class GuildPrayRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildPrayRule, [BackGround, "UI/Dialog/Guild/GuildPrayRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<GuildPrayRuleDialog>(ThisInfo);
}

/// <summary>Takes the day's salary, and has a dot until then.</summary>
public sealed class GuildRewardButton : GuildButton
{
    public Node redPoint = null!;

    /// <summary>
    /// Checked each frame, so the dot goes out once the salary is taken, without an event. No guild
    /// fails the pattern and hides it as well.
    /// </summary>
    protected override void OnFrame() => redPoint.Active = Client.Me.Guild is { TodayGetGuildReward: false };

    protected override void Press(GuildInfo guild)
    {
        if (guild.TodayGetGuildReward) TextTip.Show("今日俸禄已领取");
        else guild.GetDailyReward(static (state, salary) =>
        {
            if (GuildCallBackMsg.Passes(state)) GetItemDialog.Show("帮会俸禄", salary!);
        });
    }
}
