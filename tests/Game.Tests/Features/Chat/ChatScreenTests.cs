/*
 * Plays the chat screens through as a player would, from the small bar on the main screen to the
 * board that opens from it. The first two tests run a whole game through PlayedGame, where
 * residents from Company speak and clicks and typed words drive the screens. The others open one
 * board or card on a SignedInStage and step it themselves, so they can act between a request and
 * its answer.
 */
namespace Game.Tests.Features;

public sealed class ChatScreenTests
{
    [Fact]
    public void TheBarFollowsTheNewestLineGrowsAndLeavesOutWhatIsSwitchedOff() => PlayedGame.Play(Account.Tester, game =>
    {
        var people = Company.Some(9);
        // The first of the nine stays silent for now; the eight others fill the bar, hence the
        // count of 8.
        foreach (var resident in people[1..]) Company.Let(resident, "Say", "灯亮了，上路吧。");
        var bar = UI.Dialog.Node.GetBelow<ChatButtonBoard>()!;
        var view = bar.lines.Get<ScrollView>()!;
        // A range above zero means that the lines overflow the view, and progress near 1 that it
        // has scrolled to the newest.
        game.Until(() => bar.MsgList.Count == 8 && view.Range.Y > 0 && view.Progress.Y > 0.99f);
        game.Draw("chat-bar");
        Assert.True(ShowsWholeLines());
        game.ClickOn("Content/Resize");
        game.Until(() => view.Node.Rect!.Size.Y > 280 && ShowsWholeLines());

        game.ClickOn("ChatBar/Setting");
        game.ClickOn("World/Shown");
        game.Press(Key.Escape);
        // The world channel is hidden from the bar by now, so this line must turn up on the board
        // while the bar stays at eight.
        Company.Let(people[0], "Say", "只在里面看得见");
        game.ClickOn("Content/Lines");
        game.Read("只在里面看得见");
        Assert.Equal(8, bar.MsgList.Count);
        game.Draw("chat-board");

        bool ShowsWholeLines()
        {
            var words = bar.Node.GetBelow<ChatButtonItem>()!.MsgText;
            // The remainder is the signed distance to the nearest multiple, so a height a hair
            // below whole lines passes too: 99.95 with rows of 25 gives -0.05.
            return Math.Abs(MathF.IEEERemainder(view.Node.Rect!.Size.Y, words.Size * words.LineSpacing)) < 0.1f;
        }
    });

    [Fact]
    public void WhatCannotBeSentStaysInTheLineAndALogoutLeavesNoTrace() => PlayedGame.Play(Account.Tester, game =>
    {
        var resident = Company.Some(1)[0];
        Company.Let(resident, "Whisper", "悄悄话");
        game.ClickOn("ChatBar/Chat");
        UI.Dialog.Node.GetBelow<WorldChat>()!.timer = 600; // however slow the machine is
        game.Write("对全服的人说", "一");
        game.Press(Key.Enter);
        Assert.True(UI.Dialog.Node.GetBelow<WorldChat>()!.inputChat.IsEditing);
        game.Write("对全服的人说", "二");
        game.Press(Key.Enter);
        game.Read("您的发言过于频繁，请稍后再试");
        game.Read("二");

        // With the free calls spent and no horn left, the button counts 0 and sending leads to the
        // shop's question.
        Client.System.DailyValue["AcrossChatTimes"] = 99;
        Client.Item[CrossServerChat.HornID]!.SetAmount(0);
        game.Click("跨服");
        game.Write("免费次数用完后，每句一支跨服喇叭", "三");
        game.Click("发送(0)");
        game.Read("跨服喇叭不足，前去商城购买？");
        game.Click("取消");
        game.Read("三");

        game.ClickOn("Tabs/PrivateTab");
        game.ClickOn("chatplayeritem/Delete");
        game.Click("确定");
        game.Read("点开别人的头像，就能私聊");
        Assert.False(Client.Chat.NotifyMark);

        game.Click("世界");
        Client.Login.Logout();
        game.Read("注册账号");
        Assert.Empty(game.Mistakes);
    });

    [Fact]
    public void WhatIsWrittenWhileAMessageTravelsStaysInTheLine()
    {
        using var stage = new SignedInStage();
        ChatBoard.Show();
        stage.Run(1);
        var page = UI.Dialog.Node.GetBelow<WorldChat>()!;
        page.inputChat.Text = "一";
        page.Node.GetBelow<ChatSendButton>()!.Send();
        // Typed before the answer comes. The answer may take away only what was sent, so "一二"
        // shrinks to "二".
        page.inputChat.Text += "二";
        stage.Run(1);
        Assert.Equal(("一", "二"), (Assert.Single(Client.Chat.PublicChat.MsgList).Msg, page.inputChat.Text));
    }

    [Fact]
    public void ALineShowsTheTitleThatItsSenderWears()
    {
        using var stage = new SignedInStage();
        // One line with a real title and one with 0, which stands for none and must hide the
        // picture.
        foreach (int title in new[] { Client.Player.GetHeadTitleList()[0].ID, 0 })
            Client.Chat.CrossServerChat.MsgList.AddLast(new CrossChatMsg { Player = new() { PlayerID = "7", TitleID = title }, Msg = "早" });
        ChatBoard.Show(2);
        stage.Run(1);
        Assert.Equal([true, false], Studio.Find<ChatItem>(UI.Dialog.Node).Select(static line => line.icon.sprTitle!.Node.Active));
    }

    /// <summary>
    /// The television package loses only the whisper button, while an ID with a prefix loses both.
    /// </summary>
    [Theory]
    [InlineData("7", false, true, true)]
    [InlineData("east_7", false, false, false)]
    [InlineData("7", true, false, true)]
    public void TheCardOffersOnlyWhatCanBeDone(string playerID, bool isTelevision, bool canWhisper, bool canBefriend)
    {
        using var stage = new SignedInStage();
        Client.Config.IsTVPackage = isTelevision;
        ChatPlayerInfoDialog.Show(new() { PlayerID = playerID });
        var card = Assert.IsType<ChatPlayerInfoDialog>(UI.Dialog.CurrentScreen);
        Assert.Equal((canWhisper, canBefriend), (card.PrivateMsgButton.Node.Active, card.AddFriendButton.Node.Active));
    }
}
