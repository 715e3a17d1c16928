namespace GameClient;

// Winning it several times at once, without a battle.
public partial class CampaignInfo
{
    /// <summary>The gems for one run, in place of a ticket.</summary>
    public int SweepGemCost => Client.System.GetMiscValue<int>("Campaign.GemSweepCost");

    public SystemFunc? GetGemSweepFunc() => Client.FuncMgr.GetFunc("Campaign.GemSweep");
    public SystemFunc? GetMultiSweepFunc() => Client.FuncMgr.GetFunc("Campaign.MultiSweep");

    public bool CanSweep(int count, bool useGem) => GetSweepState(count, useGem) == CampaignEnterState.CanEnter;

    public CampaignEnterState GetSweepState(int count, bool useGem)
    {
        var me = Client.Me;
        if (!Unlocked) return CampaignEnterState.Locked;
        if (me.Level < Data.Chapter?.EnterLevel) return CampaignEnterState.RequireLevel;
        if (count < 1 || Data.PlayLimit > 0 && RemainPlayTimes < count) return CampaignEnterState.Limited;
        if (ClearRank < AllStars) return CampaignEnterState.RequireThreeStar;
        if (me.Stamina.NowValue < (long)count * Data.EnterStamina) return CampaignEnterState.NeedStamina;
        if (useGem) return me.Gem.Amount < (long)count * SweepGemCost ? CampaignEnterState.NoGem : CampaignEnterState.CanEnter;
        return me.SweepTicket?.Amount >= count ? CampaignEnterState.CanEnter : CampaignEnterState.NoSweepTicket;
    }

    /// <summary>Rolls the runs and tells the server their sum. When it refuses, all is as it was.</summary>
    public void Sweep(int count, bool useGem, Action<bool, SweepResult?>? onDone)
    {
        if (!CanSweep(count, useGem))
        {
            onDone?.Invoke(false, null);
            return;
        }
        var result = new SweepResult { Extra = Data.SweepReward.ConvertAll(each => new RewardItemInfo(each.Data, each.Amount * count)) };
        InitEnemy();
        for (int run = 0; run < count; run++) result.Rewards.Add(RollRun());
        LevelData.Release();

        var total = result.GetTotalReward();
        JArray request = [Data.MapID, count, total.GoldReward, RewardItemInfo.EncodeListParam(total.GetDroppedItemsList())];
        Client.DataPack.AskForExp("Campaign", useGem ? "GemSweep" : "Sweep", request, count * Data.EnterStamina, Finish, reply =>
        {
            TakeStaminaAndLevel(reply);
            Client.Me.Gold.SetAmount(reply[4].AsInt());
            var paidWith = Client.Item.FindItemByType(useGem ? ItemType.Gem : ItemType.SweepTicket)!;
            Client.Bag.ApplyItemAmount(reply[5].AsArray(), [.. total.GetDroppedItemsList(), .. result.Extra]);
            paidWith.SetAmount(reply[6].AsInt());
            if (Data.PlayLimit > 0) TodayPlayedTimes = reply[7].AsInt();
            for (int run = 0; run < count; run++) // only now, or tasks would count the runs of a sweep that is refused
                Client.EventMgr.SendEvent(EventEnum.Game_Campaign_Win, [Data.MapID, ClearRank, ClearRank, true, useGem]);
            if (!useGem) Client.EventMgr.SendEvent(EventEnum.Item_SweepTicket_Use, [paidWith.ID, count, Data.MapID]);
        });

        void Finish(bool isDone)
        {
            if (!isDone)
            {
                UnSaveTodayDropCount(total.DroppedItems);
                TodayPlayedTimes = Math.Max(0, TodayPlayedTimes - count);
            }
            onDone?.Invoke(isDone, isDone ? result : null);
        }
    }

    // Each run sees the counters that those before it have left.
    GameReward RollRun()
    {
        Client.EventMgr.SendEvent(EventEnum.Game_Campaign_Start, [Data.MapID, true]);
        InitDrop();
        var reward = new GameReward { PlayerExp = Data.RewardPlayerExp };
        foreach (var enemy in LevelData.Enemies) reward.Add(OnKillEnemy(enemy));
        TodayPlayedTimes++;
        SaveTodayDropCount(reward.DroppedItems);
        return reward;
    }
}
