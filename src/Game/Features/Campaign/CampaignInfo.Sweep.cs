/*
 * Decides whether a level may be swept and keeps its daily counters in step with the runs.
 * GetSweepState is the gate; RollRun books one run at once, ForgetRuns takes a number of them
 * back, and TakeSweep enters the reply's figures and announces each win.
 */
namespace GameClient;

// Winning it several times at once, without a battle.
public partial class CampaignInfo
{
    protected override List<ItemAmount> SweepReward => Data.SweepReward;

    public override CampaignEnterState GetSweepState(int count, bool useGem)
    {
        if (!Unlocked) return CampaignEnterState.Locked;
        // Without a chapter the right side is null and the comparison false, so no player level is
        // asked for.
        if (Client.Me.Level < Data.Chapter?.EnterLevel) return CampaignEnterState.RequireLevel;
        // A PlayLimit of 0 sets no limit; otherwise, with 2 plays remaining, a count of 3 is
        // Limited.
        return count < 1 || Data.PlayLimit > 0 && RemainPlayTimes < count ? CampaignEnterState.Limited : GetPayState(count, useGem);
    }

    // Each run sees the counters that those before it have left.
    protected override GameReward RollRun()
    {
        Client.EventMgr.Send(new LevelStarted(Data.MapID, true) { What = EventEnum.Game_Campaign_Start });
        var reward = base.RollRun();
        TodayPlayedTimes++;
        SaveTodayDropCount(reward.DroppedItems);
        return reward;
    }

    protected override void TakeSweep(SweepReply reply, GameReward total, int count, bool useGem)
    {
        SaveTodayDropCount(total.DroppedItems);
        if (Data.PlayLimit > 0) TodayPlayedTimes = reply.Played;
        for (int run = 0; run < count; run++)
            Client.EventMgr.Send(new LevelWon(Data.MapID, ClearRank, ClearRank, true, useGem) { What = EventEnum.Game_Campaign_Win });
    }

    protected override void ForgetRuns(int count, GameReward total)
    {
        UnSaveTodayDropCount(total.DroppedItems);
        TodayPlayedTimes = Math.Max(0, TodayPlayedTimes - count);
    }
}
