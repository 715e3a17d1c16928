/*
 * Turns the states that bar a level into messages for the player. Allows is for callers that need
 * a yes or no, and ShowEnterState only speaks. Most states become a line of text, but lacking
 * stamina leads through OfferStamina to a potion dialog or a priced notice, which is handed
 * BuyStamina as its action.
 */
namespace GameUI;

/// <summary>Tells why a level can't be entered or swept, and offers what is missing.</summary>
public static class CampaignEnterMsg
{
    /// <summary>False after saying why not.</summary>
    public static bool Allows(CampaignEnterState state)
    {
        // Shows nothing for CanEnter, so this can be called before the state is tested.
        ShowEnterState(state);
        return state == CampaignEnterState.CanEnter;
    }

    public static void ShowEnterState(CampaignEnterState state)
    {
        if (state == CampaignEnterState.NeedStamina) OfferStamina();
        else if (state == CampaignEnterState.NoGem) GameUIInterface.ShowNoGemTip();
        else if (state != CampaignEnterState.CanEnter) TextTip.Show(TextOf(state));
    }

    /// <summary>Tells why a level of the guild's isn't the player's, if it isn't.</summary>
    public static void ShowPrepareState(CampaignPrepareState state)
    {
        if (state != CampaignPrepareState.OK) TextTip.Show(state switch
        {
            CampaignPrepareState.NotOpen => "当前副本未开启",
            CampaignPrepareState.InPrepare => "其他玩家正在准备，请稍后...",
            CampaignPrepareState.InPlay => "其他玩家正在挑战，请稍后...",
            _ => "未知错误",
        });
    }

    /// <summary>
    /// NeedStamina, NoGem and CanEnter are dealt with in ShowEnterState and don't get here. A new
    /// state without an arm of its own reads as an unknown error.
    /// </summary>
    static string TextOf(CampaignEnterState state) => state switch
    {
        CampaignEnterState.Locked => "请先通关上个关卡",
        CampaignEnterState.RequireLevel => "玩家等级不足",
        CampaignEnterState.RequireThreeStar => "请先三星通关该关卡",
        CampaignEnterState.Limited => "今日挑战次数达到上限",
        CampaignEnterState.NoSweepTicket => "通关券数量不足",
        CampaignEnterState.Finish => "当前副本已完成",
        CampaignEnterState.NotToday => "章节今日不开启",
        _ => "未知错误",
    };

    static void OfferStamina()
    {
        // A single potion is enough to skip the purchase.
        if (Client.Item.GetItems(ItemType.StaminaPotion).Exists(static potion => potion.NowAmount >= 1))
        {
            StaminaUpDialog.Show();
            return;
        }
        var stamina = Client.Me.Stamina;
        string offer = $"当前体力不足，是否花费{stamina.BuyGemCost}元宝购买{stamina.BuyStaAmount}体力？\n（今日购买{stamina.TodayBuyTimes}/{stamina.BuyLimit}次）";
        // The notice appears even when today's purchases are used up; the added text then says so,
        // and asks about VIP only if a higher level would allow more.
        if (stamina.GetBuyState() == StaminaBuyState.NoRemainTimes)
            offer += "今日购买次数不足" + (stamina.VipWithMorePurchases is null ? "。" : "，是否查看VIP特权?");
        NoticeTip.Show(NoticeTipData.Price(offer, BuyStamina));
    }

    static void BuyStamina()
    {
        var stamina = Client.Me.Stamina;
        // Asks for the state afresh, since the notice is shown whatever it was.
        switch (stamina.GetBuyState())
        {
            // Has to stand before the plain NoRemainTimes case, which takes what this guard turns
            // down.
            case StaminaBuyState.NoRemainTimes when stamina.VipWithMorePurchases is { } level: DiamondDialog.ShowVIP(level); break;
            case StaminaBuyState.NoRemainTimes: TextTip.Show("当日购买体力次数已达上限"); break;
            case StaminaBuyState.NoGem: GameUIInterface.ShowNoGemTip(); break;
            case StaminaBuyState.CanBuy:
                stamina.BuyStamina(static isDone =>
                {
                    if (isDone) TextTip.ShowBought("购买体力成功");
                });
                break;
        }
    }
}
