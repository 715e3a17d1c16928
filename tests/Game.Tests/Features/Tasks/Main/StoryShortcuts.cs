using GameClient;
using OrvPlugin.Data.Json;
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>Puts a signed-in player somewhere in the story or the rings, in the realm and, once it has answered, in the game.</summary>
static class StoryShortcuts
{
    public static void ComeTo(string task) => Client.DataPack.Ask("StoryShortcut", "ComeTo", [task], Assert.True, _ =>
        Client.MainTask.CurTaskInfo.FinishTask(task, null));

    /// <summary>Gives the experience that is lacking for a level.</summary>
    public static void RiseTo(int level) => Ask("RiseTo", level);

    public static void Give(int item, int amount) => Ask("Give", item, amount);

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

    public JArray Give(int item, int amount)
    {
        Bag.Give(item, amount);
        return [Bag.Rows];
    }
}
