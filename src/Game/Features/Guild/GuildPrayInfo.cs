namespace GameClient;

public enum PrayState { CanPray, NoCurrency, Limit }

/// <summary>One of the three prayers at a guild's level: what it costs and what it brings.</summary>
public sealed class GuildPrayInfo(ItemAmount currency, ItemAmount[] rewardInfos)
{
    const int GoldKind = 1, GemKind = 2, BestKind = 3;

    public ItemAmount currency { get; } = currency;
    public ItemAmount[] RewardInfos => rewardInfos;

    /// <summary>The prayers for gold and for gems count together.</summary>
    public int TodayPrayedTime
    {
        get => Client.System.DailyValue["GuildPrayed"].OptInt(0);
        set => Client.System.DailyValue["GuildPrayed"] = value;
    }

    public int PrayTimeLimit => Client.Me.VIPLevel.Data.Guild_PrayLimit;

    public PrayState GetPrayState =>
        TodayPrayedTime >= PrayTimeLimit && currency.Data.ItemType != ItemType.PrayCoin ? PrayState.Limit
        : currency.Data.NowAmount < currency.Amount ? PrayState.NoCurrency : PrayState.CanPray;

    int Kind => currency.Data.ItemType switch { ItemType.Gold => GoldKind, ItemType.Gem => GemKind, _ => BestKind };

    /// <summary>Answers with the rewards, or with null.</summary>
    public void Pray(Action<List<RewardItemInfo>?>? onDone)
    {
        List<RewardItemInfo>? rewards = null;
        Client.DataPack.Ask("Guild", "Pray", [Kind], _ => onDone?.Invoke(rewards), (PrayReply reply) =>
        {
            TodayPrayedTime = reply.PrayedToday;
            if (Kind != BestKind) (Kind == GoldKind ? Client.Me.Gold : Client.Me.Gem).SetAmount(reply.Currency);
            rewards = Client.Bag.Receive(reply.Rewards, reply.Rows);
            Client.EventMgr.Send(new GuildPrayed(Kind));
        });
    }
}
