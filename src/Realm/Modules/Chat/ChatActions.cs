using OrvPlugin.Security;

namespace Realm.Modules;

/// <summary>What all chats share: what may be said, how often, and how much of it is kept.</summary>
abstract class ChatActions : ModuleActions
{
    const int Minute = 60;

    /// <summary>Counts a message of the player and gives its text as others get it; refuses what may not be said.</summary>
    protected string Admit(string text, int longest = ChatRules.LongestText)
    {
        CheckFeature("Chat");
        text = text.Replace(" ", "");
        Check(!Letters.ShowNothing(text), "发送的内容为空，请先输入");
        Check(text.Length <= longest, $"内容不能超过{longest}个字");
        Check(!text.Any(Letters.IsDisturbing), "内容中含有无法显示的字符");
        var times = Me.List("_Said");
        while (times.Count > 0 && times[0].AsLong() <= Now - Minute) times.RemoveAt(0);
        CheckPace(times.Count < Tables.Number("Chat.MostPerMinute"));
        times.Add(Now);
        return DFAUtil.FilterWords(text, out _);
    }

    protected static void CheckPace(bool isSlowEnough) => Check(isSlowEnough, "您的发言过于频繁，请稍后再试");

    /// <summary>Adds a message of the player to a list that keeps the latest.</summary>
    protected Said Write(JArray list, string text, long time)
    {
        var said = new Said(new()) { PlayerID = Me.Profile.ID, Msg = text, Time = time };
        list.Add(said.Json);
        list.KeepLatest(ChatRules.MostKept);
        Residents.Notice(Me.ID, Now);
        return said;
    }

    /// <summary>Now, or just after a list's last message: games tell messages apart by their times.</summary>
    protected long TimeAfter(JArray list) => list.Count == 0 ? Now : Math.Max(Now, list[list.Count - 1]["Time"].AsLong() + 1);

    /// <summary>A message as games get it, with its sender's present profile as "Player".</summary>
    protected JObject WithSender(JToken said)
    {
        var shown = said.Copy().AsObject();
        shown["Player"] = ProfileOf(said["PlayerID"].AsString());
        return shown;
    }

    protected sealed class Said(JObject json) : Record(json)
    {
        public string PlayerID { get => Get(""); set => Set(value); }
        public string Msg { get => Get(""); set => Set(value); }
        public long Time { get => Get(0L); set => Set(value); }
        public int Type { get => Get(0); set => Set(value); }
    }
}
