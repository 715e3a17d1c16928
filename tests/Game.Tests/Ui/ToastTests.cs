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
        replaced.Method(typeof(TextTip), nameof(TextTip.Show), args => toasts.Add(Regex.Replace((string)args[0], "</?color[^>]*>", "")));
        UI.EventMgr.RegisterListener();
    }

    public void Dispose()
    {
        UI.EventMgr.Reset();
        replaced.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void EachSaysWhoDidWhat()
    {
        var other = new PlayerInfo { PlayerID = "7", Nickname = "阿蛮" };
        (EventEnum What, object[] Args, string? Toast)[] cases =
        [
            (EventEnum.Friend_OnRequest, [new FriendRequest { Player = other }], "“阿蛮”向你发送了好友请求"),
            (EventEnum.Friend_OnReceiveSta, [other, 5], "好友“阿蛮”向你赠送5点体力"),
            (EventEnum.Guild_OnAccept, ["3", "添油会", "归伯"], "您已被归伯同意加入帮会添油会"),
            (EventEnum.Guild_OnDutyChange, ["7", "阿蛮", GuildDuty.Member, GuildDuty.Elder, "归伯"], "阿蛮的职位被归伯由帮众变更为长老"),
            (EventEnum.Guild_OnRequest, ["<b>"], $"{Label.Escape("<b>")}申请加入您的帮会"),
            (EventEnum.Chat_OnPrivateMsg, [new ChatMsg { Player = other, Msg = new('灯', 25) }], $"阿蛮对您说：{new string('灯', 20)}..."),
            (EventEnum.Chat_OnPrivateMsg, [new ChatMsg { Player = other, Msg = $"{new string('灯', 19)}🏮🏮" }],
                $"阿蛮对您说：{new string('灯', 19)}..."),
            (EventEnum.Chat_OnPrivateMsg, [new ChatMsg { Player = Client.Me, Msg = "在" }], null),
            (EventEnum.Chat_OnGuildMsg, [], null), // the whole list was fetched anew
        ];
        foreach (var (what, args, _) in cases) Client.EventMgr.SendEvent(what, args);
        UI.EventMgr.Reset();
        foreach (var (what, args, _) in cases) Client.EventMgr.SendEvent(what, args);
        Assert.Equal(cases.Select(static one => one.Toast).OfType<string>(), toasts);
    }
}
