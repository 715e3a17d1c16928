using Realm.Actions;
using Realm.Modules;
using Realm.Players;

namespace Game.Tests.Features;

/// <summary>Puts a signed-in player somewhere in the story or the rings, in the realm and, once it has answered, in the game.</summary>
static class StoryShortcuts
{
    public static void ComeTo(string task) => Client.DataPack.Ask("StoryShortcut", "ComeTo", [task], Assert.True, _ =>
        Client.MainTask.CurTaskInfo.FinishTask(task, null));

    /// <summary>The same with the level and the victories that the story asks for before that task, and the rewards.</summary>
    public static void LeapTo(string task, int stars = CampaignInfo.AllStars)
    {
        var before = Client.MainTask.GetAllTaskData().TakeWhile(earlier => earlier.ID != task).ToList();
        int level = before.FindLast(static earlier => earlier.GoalType == "PlayerLevel")?.GoalNum ?? 1;
        if (Client.Me.Level < level) RiseTo(level);
        foreach (var reward in before.SkipWhile(static earlier => earlier != Client.MainTask.CurTaskInfo.mTaskData)
            .SelectMany(static earlier => earlier.RewardList).GroupBy(static reward => reward.Data.ID, static reward => reward.Amount))
            Give(reward.Key, reward.Sum());
        CampaignShortcuts.WinUpTo(int.Parse(before.Last(static earlier => earlier.IsCampaignTask).GoalParam), stars);
        ComeTo(task);
    }

    /// <summary>Gives the experience that is lacking for a level.</summary>
    public static void RiseTo(int level) => Ask("RiseTo", level);

    public static void Give(int item, int amount) => Ask("Give", item, amount);
    public static void Take(int item, int amount) => Ask("Take", item, amount);

    /// <summary>All stamina is spent, or all but so much.</summary>
    public static void Tire(int left = 0) => Client.DataPack.Ask("RandomPlay", "Tire", [Client.Me.Stamina.NowValue - left], Assert.True,
        static reply => Client.Me.Stamina.SetValue(reply[0].AsInt(), reply[1].AsLong()));

    /// <summary>No money is left, nothing to sell but the tickets for sweeps, and no equipment but what is worn.</summary>
    public static void SellEverything()
    {
        Ask("SellEverything");
        foreach (var piece in Client.Equip.GetInfo()) Client.Equip.RemoveInfo(piece);
    }

    /// <summary>Makes this the ring that waits to be taken.</summary>
    public static void DealRing(string id)
    {
        Client.DataPack.Ask("StoryShortcut", "DealRing", [id], Assert.True);
        Client.RingTask.RefreshInfo(Assert.True);
    }

    static void Ask(string action, params JToken[] parameters) =>
        Client.DataPack.Ask("StoryShortcut", action, new(parameters), Assert.True, reply =>
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), []));
}

sealed class StoryShortcutActions : ModuleActions
{
    public void ComeTo(string task) => (Me["MainTask"]["TaskId"], Me["MainTask"]["Stat"]) = (task, new JObject());
    public void DealRing(string id) => Me["RingTask"]["Info"] = new JObject { ["ID"] = id, ["State"] = 0 };
    public JArray RiseTo(int level) => Give(20101, Tables.Find<PlayerRows.Player>(level - 1)!.Exp - Me.Profile.Exp);

    public JArray SellEverything()
    {
        Me["Equip"].Clear();
        foreach (var item in Tables.All<Item>())
            if (item.CanSell && item.ItemType != ItemType.SweepTicket || item.ItemType is ItemType.Gold or ItemType.Gem)
                Bag.Take(item.ID, Bag.AmountOf(item.ID));
        return [Bag.Rows];
    }

    public JArray Give(int item, int amount)
    {
        Bag.Give(item, amount);
        return [Bag.Rows];
    }

    public JArray Take(int item, int amount)
    {
        Bag.Take(item, amount);
        return [Bag.Rows];
    }
}
