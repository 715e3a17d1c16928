namespace GameUI;

/// <summary>What players are asked and told about the tickets and the wait of any arena.</summary>
public static class TicketOffers
{
    /// <summary>Whether a fight may begin; if not, the player hears why, or is offered a ticket.</summary>
    public static bool Allows(TicketModule arena, Action onBought)
    {
        switch (arena.GetEnterState())
        {
            case ArenaEnterState.BuyTicketLimited: TextTip.Show("挑战次数已达上限"); break;
            case ArenaEnterState.InCD: TextTip.Show("战斗CD未结束，您当前不能参加挑战"); break;
            case ArenaEnterState.Limited:
                NoticeTip.Show(new($"挑战次数已经用完,是否购买{arena.GetFunc().DisplayName}门票?", () => BuyTicket(arena, onBought)));
                break;
        }
        return arena.CanEnter;
    }

    /// <summary>Greys the button of a challenge while the arena is closed, the player has to wait, or has no fight left today.</summary>
    public static void ShowChallenge(TicketModule arena, Button button) =>
        button.SetGrey(arena.IsClosed || arena.GetEnterState() is ArenaEnterState.InCD or ArenaEnterState.BuyTicketLimited);

    /// <param name="name">What the tickets are called after, if not the feature.</param>
    public static void BuyTicket(TicketModule arena, Action onBought, string? name = null)
    {
        if (!FeatureDoor.IsOpen(arena.GetBuyTicketFunc()) || !IsOnSale(arena)) return;
        string offer = $"是否要支付 {arena.BuyTicketGemCost} 元宝购买门票，增加{arena.PlayLimit}次挑战机会？";
        NoticeTip.Show(NoticeTipData.Price($"这是您今天第{arena.TodayBuyTicket + 1}次购买门票\n{offer}", () => Buy(arena, onBought, name)));
    }

    public static void ResetCD(LadderModule arena, Action onReset)
    {
        if (!FeatureDoor.IsOpen(arena.GetResetCDFunc())) return;
        if (arena.ResetCDGemCost < 1) Reset(arena, onReset);
        else NoticeTip.Show(NoticeTipData.Price($"是否支付 {arena.ResetCDGemCost} 元宝重置战斗CD，让你的队伍可以立即进入战斗？", () => Reset(arena, onReset)));
    }

    // The day may turn while the question is open.
    static void Buy(TicketModule arena, Action onBought, string? name)
    {
        if (!IsOnSale(arena)) return;
        if (arena.GetBuyTicketState() == BuyArenaTicketState.NoGem) GameUIInterface.ShowNoGemTip();
        else arena.BuyTicket(Telling($"{name ?? arena.GetFunc().DisplayName}门票购买成功", onBought));
    }

    static bool IsOnSale(TicketModule arena)
    {
        string? why = arena.GetBuyTicketState() switch
        {
            BuyArenaTicketState.HasRemainPlayTimes => "挑战次数有剩余，无需购买门票",
            BuyArenaTicketState.Limited => "达到购买次数上限",
            _ => null,
        };
        if (why is not null) TextTip.Show(why);
        return why is null;
    }

    static void Reset(LadderModule arena, Action onReset)
    {
        switch (arena.GetResetCDState())
        {
            case ResetArenaCDState.NotInCD: TextTip.Show("战斗CD已结束，无需重置"); break;
            case ResetArenaCDState.NoGem: GameUIInterface.ShowNoGemTip(); break;
            default: arena.ResetCD(Telling("战斗CD重置成功", onReset)); break;
        }
    }

    static Action<bool> Telling(string success, Action then) => isDone =>
    {
        if (!isDone) return;
        TextTip.ShowBought(success);
        then();
    };
}
