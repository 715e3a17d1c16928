namespace GameClient;

/// <summary>A level that costs stamina and gives stars, and with all of them can be won several times at once, without a battle.</summary>
public abstract class SweepableInfo(MapData data) : MapInfo(data)
{
    public const int AllStars = 3;

    /// <summary>The stars of the best win; 0 before the first.</summary>
    public int ClearRank { get; protected set; }

    public bool CanEnter => GetEnterState() == CampaignEnterState.CanEnter;
    public float StaminaDeductPer => Client.System.GetMiscValue<float>("Campaign.StaminaDeductPer");

    /// <summary>The gems for one run, in place of a ticket.</summary>
    public int SweepGemCost => Client.System.GetMiscValue<int>("Campaign.GemSweepCost");

    /// <summary>Whether runs of yesterday are being rolled, on whose chances today's wins have no say.</summary>
    protected bool IsOfYesterday { get; private set; }

    /// <summary>The module word of its requests.</summary>
    protected abstract string Module { get; }

    /// <summary>The whole price of one win, and what each swept run brings besides its drops.</summary>
    protected abstract int EnterStamina { get; }
    protected abstract List<ItemAmount> SweepReward { get; }

    /// <summary>What the start takes; the win takes the rest, so that losing costs little. Realm reckons with it as well.</summary>
    public static int StaminaAtStart(int whole, float share) => Math.Max(1, (int)MathF.Ceiling(whole * share));

    public int GetEnterStamina() => StaminaAtStart(EnterStamina, StaminaDeductPer);

    public SystemFunc? GetGemSweepFunc() => Client.FuncMgr.GetFunc("Campaign.GemSweep");
    public SystemFunc? GetMultiSweepFunc() => Client.FuncMgr.GetFunc("Campaign.MultiSweep");

    public abstract CampaignEnterState GetEnterState();
    public abstract CampaignEnterState GetSweepState(int count, bool useGem);

    public bool CanSweep(int count, bool useGem) => GetSweepState(count, useGem) == CampaignEnterState.CanEnter;

    /// <summary>Rolls the runs and tells the server their sum. When it refuses, all is as it was.</summary>
    public void Sweep(int count, bool useGem, Action<bool, SweepResult?>? onDone)
    {
        if (!CanSweep(count, useGem))
        {
            onDone?.Invoke(false, null);
            return;
        }
        var result = new SweepResult { Extra = SweepReward.ConvertAll(each => new RewardItemInfo(each.Data, each.Amount * count)) };
        InitEnemy();
        for (int run = 0; run < count; run++) result.Rewards.Add(RollRun());
        LevelData.Release();

        var total = result.GetTotalReward();
        ForgetRuns(count, total);
        JArray request = [Data.MapID, count, total.GoldReward, RewardItemInfo.EncodeListParam(total.GetDroppedItemsList())];
        Client.DataPack.AskForExp(Module, useGem ? "GemSweep" : "Sweep", request, count * EnterStamina, Finish, values =>
        {
            var reply = ReadSweep(values);
            TakeStanding(reply);
            Client.Me.Gold.SetAmount(reply.Gold);
            var paidWith = Client.Item.FindItemByType(useGem ? ItemType.Gem : ItemType.SweepTicket)!;
            Client.Bag.ApplyItemAmount(reply.Rows, [.. total.GetDroppedItemsList(), .. result.Extra]);
            paidWith.SetAmount(reply.PaidWith);
            TakeSweep(reply, total, count, useGem);
            if (!useGem) Client.EventMgr.Send(new SweepTicketsUsed(paidWith.ID, count, Data.MapID));
        });

        void Finish(bool isDone) => onDone?.Invoke(isDone, isDone ? result : null);
    }

    /// <summary>Rolls so many runs that weren't made yesterday, for whoever finds them back.</summary>
    public GameReward RollYesterday(int runs)
    {
        var total = new GameReward();
        IsOfYesterday = true;
        try
        {
            InitEnemy();
            for (int run = 0; run < runs; run++)
            {
                InitDrop();
                foreach (var enemy in LevelData.Enemies) total.Add(OnKillEnemy(enemy));
            }
            LevelData.Release();
        }
        finally { IsOfYesterday = false; }
        return total;
    }

    /// <summary>Whether the player has the stars for a sweep, and can pay for it.</summary>
    protected CampaignEnterState GetPayState(int count, bool useGem)
    {
        var me = Client.Me;
        if (ClearRank < AllStars) return CampaignEnterState.RequireThreeStar;
        if (me.Stamina.NowValue < (long)count * EnterStamina) return CampaignEnterState.NeedStamina;
        if (useGem) return me.Gem.Amount < (long)count * SweepGemCost ? CampaignEnterState.NoGem : CampaignEnterState.CanEnter;
        return me.SweepTicket?.Amount >= count ? CampaignEnterState.CanEnter : CampaignEnterState.NoSweepTicket;
    }

    protected virtual GameReward RollRun()
    {
        InitDrop();
        var reward = new GameReward { PlayerExp = Client.Player.CalculateExpByWorldLevel(Data.RewardPlayerExp) };
        foreach (var enemy in LevelData.Enemies) reward.Add(OnKillEnemy(enemy));
        return reward;
    }

    /// <summary>Takes the day's counters from the reply and tells of the wins: only now, or tasks would count a refused sweep.</summary>
    protected abstract void TakeSweep(SweepReply reply, GameReward total, int count, bool useGem);

    /// <summary>The mode's own kind of reply.</summary>
    protected virtual SweepReply ReadSweep(JArray values) => ServerReply.Read<SweepReply>(values);

    /// <summary>Takes back what <see cref="RollRun"/> has counted: only the reply says what counts, and for which day.</summary>
    protected virtual void ForgetRuns(int count, GameReward total) { }

    /// <summary>What the replies to all wins of battles have in common.</summary>
    protected static void TakeWinnings(WinReply reply, GameInfo battle)
    {
        TakeStanding(reply);
        battle.TakeHeroLevels(reply.Team);
        Client.Me.Gold.SetAmount(reply.Gold);
        Client.Bag.ApplyItemAmount(reply.Rows, battle.Reward.GetDroppedItemsList());
    }

    static void TakeStanding(StandingReply reply)
    {
        Client.Me.Level.SetValue(reply.Level, reply.Exp);
        Client.Me.Stamina.SetValue(reply.Stamina, reply.RestoreStart);
        if (reply.Advanced is { } advanced) Client.Me.Level.setAdvancedValue(advanced[0].AsInt(), advanced[1].AsInt());
    }
}
