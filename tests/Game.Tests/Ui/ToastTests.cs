/*
 * Checks which toast each happening among friends, guild and chat leads to. The constructor puts a
 * recorder in place of TextTip.Show and registers the UI's listeners; the test sends the
 * happenings through Client.EventMgr and compares what was recorded.
 */
using System.Text.RegularExpressions;

namespace Game.Tests.Ui;

/// <summary>What friends, the guild and the chat have to say shows itself, from the login to the logout.</summary>
public sealed class ToastTests : IDisposable
{
    readonly Stage stage = new(withGame: true);
    readonly Replaced replaced = new();
    readonly List<string> toasts = [];

    public ToastTests()
    {
        // Only colour tags are removed, so an escaped name such as <b> stays as the toast has it.
        replaced.Method(typeof(TextTip), nameof(TextTip.Show), args => toasts.Add(Regex.Replace((string)args[0], "</?color[^>]*>", "")));
        UI.EventMgr.RegisterListener();
    }

    public void Dispose()
    {
        UI.EventMgr.Reset();
        replaced.Dispose();
        stage.Dispose();
    }

    /// <summary>
    /// Chat is cut after 20 chars, but never within a character: 🏮 takes two, so after 19 others
    /// the cut falls before it.
    /// </summary>
    [Fact]
    public void EachSaysWhoDidWhat()
    {
        var other = new FriendInfo(new() { ["ID"] = "7", ["Nickname"] = "阿蛮", ["Level"] = 1 });
        (Happening Happening, string? Toast)[] cases =
        [
            (new FriendRequested(new() { Player = other }), "“阿蛮”向你发送了好友请求"),
            (new StaminaReceived(other, 5), "好友“阿蛮”向你赠送5点体力"),
            (new GuildJoined("3", "添油会", "归伯"), "您已被归伯同意加入帮会添油会"),
            (new DutyChanged("7", "阿蛮", GuildDuty.Member, GuildDuty.Elder, "归伯"), "阿蛮的职位被归伯由帮众变更为长老"),
            (new GuildRequested("<b>"), $"{Label.Escape("<b>")}申请加入您的帮会"),
            (new PrivateChatHeard(new() { Player = other, Msg = new('灯', 25) }), $"阿蛮对您说：{new string('灯', 20)}..."),
            (new PrivateChatHeard(new() { Player = other, Msg = $"{new string('灯', 19)}🏮🏮" }),
                $"阿蛮对您说：{new string('灯', 19)}..."),
            (new PrivateChatHeard(new() { Player = Client.Me, Msg = "在" }), null),
            (new ChannelHeard { What = EventEnum.Chat_OnGuildMsg }, null), // the whole list was fetched anew
        ];
        foreach (var (happening, _) in cases) Client.EventMgr.Send(happening);
        // After the logout the second round must add nothing, so each toast is expected once.
        UI.EventMgr.Reset();
        foreach (var (happening, _) in cases) Client.EventMgr.Send(happening);
        Assert.Equal(cases.Select(static one => one.Toast).OfType<string>(), toasts);
    }
}
