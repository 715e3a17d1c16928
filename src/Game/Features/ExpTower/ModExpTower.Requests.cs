/*
 * Sends the tower's requests through Client.DataPack and writes the replies into the client's
 * state. Money, tickets, level and the day's experience arrive as new totals, so they are set and
 * not added. GetTowerRewards and Sweep both end in TakeGains, which overwrites GainedExp; whatever
 * depends on the old value has to be worked out before that call.
 */
namespace GameClient;

public sealed partial class ModExpTower
{
    const string Module = "ExpTower";

    public void EnterTower(ExpTowerLevelInfo floor, bool useCard, Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "EnterExpTower", [floor.Data.Level, useCard], onDone, static reply =>
        {
            // Both amounts are set before the event goes out, so that its listeners read what is
            // left after the entry.
            SetAmount(ItemType.ExpTowerTicket, reply[0].AsInt());
            SetAmount(ItemType.DoubleExpCard, reply[1].AsInt());
            Client.EventMgr.SendEvent(EventEnum.Play_ExpTower, []);
        });

    /// <summary>
    /// Changes nothing on the client. The floor counts as beaten once BossWin has been answered.
    /// </summary>
    public void FightBoss(ExpTowerLevelInfo floor, Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "FightBoss", [floor.Data.Level], onDone);

    public void BossWin(ExpTowerLevelInfo floor, Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "BossWin", [floor.Data.Level], onDone, _ =>
        {
            // Set before the event, so that a listener that reads CurrentTower finds the new
            // floor.
            CurrentTower = floor.Data.Level;
            Client.EventMgr.Send(new TowerFloorOpened(CurrentTower));
        });

    /// <summary>Settles a run. `onEarned` hears first what experience it has brought, without the world level's bonus.</summary>
    /// <param name="items">[[number of the reward's row, amount], ...]</param>
    public void GetTowerRewards(
        ExpTowerLevelInfo floor, int kills, bool useCard, JArray items, Action<bool>? onDone, Action<int> onEarned) =>
        Client.DataPack.AskForExp(Module, "GetExpTowerReward", [floor.Data.Level, kills, items, useCard], 0, onDone,
            (TowerRunReply reply) =>
            {
                // Must come before TakeGains, which replaces GainedExp with reply.Gained. With 300
                // before the run and 450 in the reply, onEarned hears 150; after TakeGains it
                // would hear 0.
                onEarned(reply.Gained - GainedExp);
                TakeGains(reply);
                // A worse run doesn't lower the record: 500 stays when the reply says 420. A first
                // run that earned nothing still writes 0, which makes HasRecord true while
                // RecordGreaterZero stays false.
                TowerLastExp[floor.Data.Level] = Math.Max(TowerLastExp.GetValueOrDefault(floor.Data.Level), reply.Record);
            });

    /// <summary>Repeats the floor's best run once, without a battle. The callback hears the items, and last the experience.</summary>
    public void Sweep(ExpTowerLevelInfo floor, bool useCard, Action<bool, List<ItemAmount>> onDone)
    {
        // Without a record above 0 no request is sent. The lookup of TowerLastExp below relies on
        // this test.
        if (!RecordGreaterZero(floor.Data.Level))
        {
            onDone(false, []);
            return;
        }
        int record = TowerLastExp[floor.Data.Level];
        // Reckoned before the request, since the reply changes both the level and GainedExp that
        // go into it. The world level's bonus is put on top of the sweep's own experience.
        int exp = Client.Player.CalculateExpByWorldLevel(floor.Data.SweepExp(record, Client.Me.Level, GainedExp, useCard));
        var items = floor.getSweepReward(record);
        List<ItemAmount> gains = [.. items, new(Client.Item.FindItemByType(ItemType.RewardPlayerExp)!, exp)];
        Client.DataPack.AskForExp(Module, "Sweep", [floor.Data.Level, 1, useCard, exp, Pairs(items)], 0,
            isDone => onDone(isDone, isDone ? gains : []), (TowerSweepReply reply) =>
            {
                TakeGains(reply);
                SetAmount(ItemType.ExpTowerTicket, reply.Tickets);
                SetAmount(ItemType.DoubleExpCard, reply.DoubleCards);
                SetAmount(ItemType.ExpTowerSweepTicket, reply.SweepTickets);
            });
    }

    /// <summary>Buys several things at their own prices, all or none.</summary>
    public void BuyItems(List<ItemAmount> items, Action<bool>? onDone) =>
        Client.DataPack.Ask("Bag", "BuyItems", [Pairs(items)], onDone, static (PurchasesReply reply) =>
        {
            Client.Bag.ApplyItemAmount(reply.Rows, null);
            SetAmount(ItemType.Gold, reply.Gold);
            SetAmount(ItemType.Gem, reply.Gem);
            SetAmount(ItemType.Jade, reply.Jade);
        });

    /// <summary>
    /// The form in which Sweep and BuyItems send their lists.
    /// </summary>
    static JArray Pairs(List<ItemAmount> items) =>
        RewardItemInfo.EncodeListParam(items.ConvertAll(static item => new RewardItemInfo(item)));

    static void SetAmount(ItemType kind, int amount) => Client.Item.FindItemByType(kind)!.SetAmount(amount);

    static void TakeGains(TowerReply reply)
    {
        var me = Client.Me;
        Client.Bag.ApplyItemAmount(reply.Rows, null);
        me.Level.SetValue(reply.Level, reply.Exp);
        // From here on GainedExp gives the new total of the day.
        Client.System.DailyValue[GainedKey] = reply.Gained;
        me.Level.setAdvancedValue(reply.AdvancedLevel, reply.AdvancedExp);
        // Stamina is touched only when the reply brings it: first the amount, then the time value
        // that goes with it.
        if (reply.Stamina is { } stamina) me.Stamina.SetValue(stamina[0].AsInt(), stamina[1].AsLong());
        me.PrintAdvancedLevel();
    }
}
