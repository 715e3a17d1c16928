namespace GameClient;

public sealed partial class ModExpTower
{
    const string Module = "ExpTower";

    public void EnterTower(ExpTowerLevelInfo floor, bool useCard, Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "EnterExpTower", [floor.Data.Level, useCard], onDone, static reply =>
        {
            SetAmounts(reply, 0, ItemType.ExpTowerTicket, ItemType.DoubleExpCard);
            Client.EventMgr.SendEvent(EventEnum.Play_ExpTower, []);
        });

    public void FightBoss(ExpTowerLevelInfo floor, Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "FightBoss", [floor.Data.Level], onDone);

    public void BossWin(ExpTowerLevelInfo floor, Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "BossWin", [floor.Data.Level], onDone, _ =>
        {
            CurrentTower = floor.Data.Level;
            Client.EventMgr.SendEvent(EventEnum.ExpTower_Unlock, [CurrentTower]);
        });

    /// <summary>Settles a run. `onEarned` hears first what experience it has brought, with the world level's bonus.</summary>
    /// <param name="items">[[number of the reward's row, amount], ...]</param>
    public void GetTowerRewards(
        ExpTowerLevelInfo floor, int kills, bool useCard, JArray items, Action<bool>? onDone, Action<int> onEarned) =>
        Client.DataPack.AskForExp(Module, "GetExpTowerReward", [floor.Data.Level, kills, items, useCard], 0, onDone, reply =>
        {
            onEarned(Client.Player.CalculateExpByWorldLevel(reply[3].AsInt() - GainedExp));
            TakeGains(reply);
            TowerLastExp[floor.Data.Level] = Math.Max(TowerLastExp.GetValueOrDefault(floor.Data.Level), reply[6].AsInt());
        });

    /// <summary>Repeats the floor's best run once, without a battle. The callback hears the items, and last the experience.</summary>
    public void Sweep(ExpTowerLevelInfo floor, bool useCard, Action<bool, List<ItemAmount>> onDone)
    {
        if (!RecordGreaterZero(floor.Data.Level))
        {
            onDone(false, []);
            return;
        }
        int record = TowerLastExp[floor.Data.Level];
        int exp = Client.Player.CalculateExpByWorldLevel(floor.Data.SweepExp(record, Client.Me.Level, GainedExp, useCard));
        var items = floor.getSweepReward(record);
        List<ItemAmount> gains = [.. items, new(Client.Item.FindItemByType(ItemType.RewardPlayerExp)!, exp)];
        Client.DataPack.AskForExp(Module, "Sweep", [floor.Data.Level, 1, useCard, exp, Pairs(items)], 0,
            isDone => onDone(isDone, isDone ? gains : []), reply =>
            {
                TakeGains(reply);
                SetAmounts(reply, 6, ItemType.ExpTowerTicket, ItemType.DoubleExpCard, ItemType.ExpTowerSweepTicket);
            });
    }

    /// <summary>Buys several things at their own prices, all or none.</summary>
    public void BuyItems(List<ItemAmount> items, Action<bool>? onDone) =>
        Client.DataPack.Ask("Bag", "BuyItems", [Pairs(items)], onDone, static reply =>
        {
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null);
            SetAmounts(reply, 1, ItemType.Gold, ItemType.Gem, ItemType.Jade);
        });

    static JArray Pairs(List<ItemAmount> items) =>
        RewardItemInfo.EncodeListParam(items.ConvertAll(static item => new RewardItemInfo(item)));

    static void SetAmounts(JArray reply, int first, params ItemType[] kinds)
    {
        foreach (var (place, kind) in kinds.Index()) Client.Item.FindItemByType(kind)!.SetAmount(reply[first + place].AsInt());
    }

    // Runs and sweeps begin their replies alike. Realm ends them with the stamina, which new levels bring.
    static void TakeGains(JArray reply)
    {
        var me = Client.Me;
        Client.Bag.ApplyItemAmount(reply[0].AsArray(), null);
        me.Level.SetValue(reply[1].AsInt(), reply[2].AsInt());
        Client.System.DailyValue[GainedKey] = reply[3].AsInt();
        me.Level.setAdvancedValue(reply[4].AsInt(), reply[5].AsInt());
        if (reply.Last is JArray { Count: 2 } stamina) me.Stamina.SetValue(stamina[0].AsInt(), stamina[1].AsLong());
        me.PrintAdvancedLevel();
    }
}
