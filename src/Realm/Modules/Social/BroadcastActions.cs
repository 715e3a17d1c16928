namespace Realm.Modules;

/// <summary>
/// What runs across everybody's screen. Texts may hold tags, so what players wrote goes through <see cref="Engine.Label.Escape"/>.
/// </summary>
sealed class BroadcastActions : ModuleActions
{
    const int MostKept = 20;

    /// <summary>
    /// Gives the latest news, the announcements that haven't ended, and those whose time comes soon, of which games tell by themselves.
    /// </summary>
    public JArray GetMsg() => [JArray.From(
        [.. News.DistinctBy(WordsOf), .. Announcements.Where(IsRunning), .. My<WorldBossActions>().Openings()],
        static message => message.Copy())];

    /// <summary>Tells everybody once.</summary>
    internal void Send(string text, BroadCastMsgType type = BroadCastMsgType.Player)
    {
        var message = new JObject { ["Type"] = (int)type, ["Msg"] = text, ["Time"] = Now };
        PushToAll("Broadcast.OnMsg", [message.Copy()]);
        if (type == BroadCastMsgType.AcrossChat) return; // the chat keeps those
        foreach (var same in News.Where(earlier => WordsOf(earlier) == text).ToArray()) News.Remove(same); // somebody does it every day
        News.Add(message);
        News.KeepLatest(MostKept);
    }

    /// <summary>Tells everybody what this module's player has done, behind their name: <c>Praise("登上了擂台榜首")</c>.</summary>
    internal void Praise(string deed) => Send(Name + deed);

    /// <summary>Calls out what this module's player says to all servers.</summary>
    internal void Quote(string words) => Send($"{Name}：{Engine.Label.Escape(words)}", BroadCastMsgType.AcrossChat);

    /// <summary>
    /// Tells everybody now, and again every so many seconds until the end. It replaces an announcement of the same number.
    /// </summary>
    internal void Announce(int id, string text, int interval, long end)
    {
        foreach (var ended in Announcements.Where(announcement => !IsRunning(announcement)).ToArray()) Announcements.Remove(ended.Name!);
        Announcements[id] = Announcement(id, text, interval, Now, end);
        PushToAll("Broadcast.OnMsg", [Announcements[id].Copy()]);
    }

    /// <summary>What is told every so many seconds from its start to its end.</summary>
    internal static JObject Announcement(int id, string text, int interval, long start, long end) => new()
    {
        ["Type"] = (int)BroadCastMsgType.System, ["ID"] = id, ["Msg"] = text, ["Interval"] = interval, ["StartTime"] = start,
        ["EndTime"] = end,
    };

    /// <summary>Takes back what has come to its end early.</summary>
    internal void Repeal(int id)
    {
        Announcements.Remove($"{id}");
        PushToAll("Broadcast.RepealMsg", [id]);
    }

    string Name => $"<color=#FFD76A>{Me.Profile.ShownName}</color>";
    JArray News => World.List("Broadcasts");
    JObject Announcements => World["Announcements"];

    static string WordsOf(JToken news) => news["Msg"].AsString();

    bool IsRunning(JToken announcement) => Now < announcement["EndTime"].AsLong();
}
