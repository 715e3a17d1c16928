namespace Realm.Modules;

/// <summary>The channel of all servers, of which this realm has one.</summary>
sealed class AcrossChatActions : ChatActions
{
    const int Zone = 1;

    JArray History => World.List("AcrossChat");

    /// <summary>Gives what has been said since then, and the time to ask from next.</summary>
    public JArray GetMsg(long since) => [new JArray(History.Where(said => said["Time"].AsLong() >= since).Select(Shown)), Now];

    /// <summary>Takes a horn once the day's free messages are used up. Gives the messages sent today and the horns left.</summary>
    public JArray Send(string text)
    {
        var said = Write(History, Admit(text), TimeAfter(History));
        int sent = CountToday("AcrossChatTimes", int.MaxValue);
        if (sent > Tables.Reached<VIP>(Me.Profile.VipLevel).CrossChatTime)
        {
            Check(Bag.AmountOf(CrossServerChat.HornID) > 0, "跨服喇叭不足");
            Bag.Take(CrossServerChat.HornID, 1);
        }
        PushToAll("AcrossChat.OnMsg", [Shown(said.Json)]);
        My<BroadcastActions>().Quote(said.Msg);
        return [sent, Bag.AmountOf(CrossServerChat.HornID)];
    }

    JObject Shown(JToken said)
    {
        var shown = WithSender(said);
        shown["ZoneID"] = Zone;
        return shown;
    }

    sealed record VIP(int VipLevel, int CrossChatTime);
}
