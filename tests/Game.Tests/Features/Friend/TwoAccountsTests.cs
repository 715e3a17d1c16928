/*
 * Plays the chat and the friend windows through presses on the screen, while a second account acts
 * on the realm through direct calls. The first test is one long story told by four helpers, whose
 * order matters: meeting makes the friendship, giving relies on the private chat that meeting
 * leaves open, coming back counts the stones anew, and blocking needs the bare main screen left
 * before it. The other two tests use residents to fill the friend list, once up to its limit and
 * once with a handful.
 */
namespace Game.Tests.Features;

/// <summary>Somebody presses their way through the chat and the friends, while a second real account plays in another window.</summary>
public sealed class TwoAccountsTests
{
    const int SoulStone = 48001, Gold = 10100;
    const string Secret = "rake-in-the-shed"; // in plain letters, since the log writes others as numbers

    /// <summary>
    /// Read anew from the signed-in client on each use, so a step that runs while the player is
    /// logged out needs a copy taken beforehand.
    /// </summary>
    static string MyID => Client.Me.PlayerID;

    [Fact]
    public void TheyChatBefriendGiveMailAndBlockWhileEachIsAwayForAWhile() => PlayedGame.Play(Account.Tester, game =>
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        MeetInTheWorld(game, bajie);
        GiveWhileTheOtherIsAway(game, bajie);
        ComeBackToWhatHasWaited(game, bajie);
        Block(game, bajie);
        Assert.Contains(game.Logged, line => line.Contains("<b>")); // what the world has heard stands there
        // Secret went out in two private messages and as the text of a mail. The check above
        // proves that chat does reach the log, so its absence here means something.
        Assert.DoesNotContain(game.Logged, line => line.Contains(Secret));
    });

    [Fact]
    public void EachButtonThatWouldMakeAFriendIsGreyWithoutRoomAndSaysWhy() => PlayedGame.Play(Account.Tester, game =>
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        // Fills the list exactly to the limit of the player's level: a limit of 20 would ask the
        // residents 5001 to 5020. Each request has to be granted, or the buttons below would still
        // have room.
        foreach (int resident in Enumerable.Range(5001, Client.Me.Level.Data.FriendLimit))
            Client.DataPack.Ask("Friend", "Request", [$"{resident}"], Assert.True);
        Company.Settle();
        // Gives the request page an entry, so that Agree and AgreeAll have somebody to act on when
        // the full list stops them.
        bajie.Do("Friend", "Request", MyID);
        game.Click("好友");
        foreach (var (page, button) in new[] { ("添加好友", "Actions/Ask"), ("好友申请", "Agree"), ("好友申请", "AgreeAll") })
        {
            game.Click(page);
            game.ClickOn(button);
            game.Read("您的好友数量已达上限");
            Assert.Null(Signpost.Find(button)); // it is grey
        }
    });

    [Fact]
    public void ResidentsBecomeFriendsAndOnePressServesThemAll() => PlayedGame.Play(Account.Tester, game =>
    {
        game.Click("好友");
        game.Read("当前无好友");
        game.Click("添加好友");
        for (int friends = 1; friends <= 3; friends++)
        {
            game.ClickOn("Actions/Ask");
            game.Read("已添加");
            // A new batch takes the answered resident off the page, so the next round's 已添加 comes
            // from its own press.
            game.Click("换一批");
            game.Run(1);
        }
        game.Click("我的好友");
        game.Click("一键赠送");
        // Waits for the residents' gifts in return, 2 from each of the three, since the sums below
        // build on them.
        game.Until(static () => Client.Friend.FriendList.Values.Count(static friend => friend.ReceivedSta == 2) == 3);
        game.Read("体力赠送成功");
        Assert.Equal(TaskState.Completed, Client.DailyTask.GetTask(default).Single(static task => task.Data.ID == 700023).State);

        Client.Friend.GetFriendList()[^1].GetSta(Assert.True); // so that the last request of the three is refused
        // Called directly with no frame run in between, so the client still asks for all three
        // gifts although one has just been taken. The message must add up what was granted, 2 + 2
        // = 4, and not 6.
        UI.Dialog.Node.GetBelow<MyFriendWindow>()!.AllGetButton();
        game.Read("成功领取4点体力");
        game.Click("一键领取");
        game.Read("没有可领取体力");

        // These two askers and the three friends from above make the five awaited at the end.
        foreach (var asker in Company.Some(20)[^2..]) Company.Let(asker, "Knock");
        game.Click("好友申请");
        game.Until(static () => Client.Friend.RequestList.Count == 2);
        game.Click("全部同意");
        game.Read("当前无好友申请");
        Assert.True(UI.Dialog.Node.GetBelow<FriendRequestWindow>()!.agreeAll.Get<Fade>()!.Grey);
        game.Until(static () => Client.Friend.FriendList.Count == 5);
    });

    static void MeetInTheWorld(PlayedGame game, OtherPlayer bajie)
    {
        bajie.Do("PublicChat", "Send", "师兄<b>好", 0);
        game.ClickOn("ChatBar/Chat");
        // The label holds the sent <b> with its first sign doubled, while the other player hears
        // the message back unchanged.
        game.Read("师兄<<b>好");
        game.Click("发送");
        game.Read("发送的内容为空，请先输入");
        // Typed with a space, which is gone from what both players get to read.
        game.Write("对全服的人说", "呆子 你来了");
        game.Click("发送");
        game.Read("呆子你来了");
        game.Until(static () => UI.Dialog.Node.GetBelow<WorldChat>()!.Pause > 0);
        // Each call to Hear takes the next message, and the elements are evaluated from left to
        // right, so this also checks the order: first his own greeting, then the answer.
        Assert.Equal(["师兄<b>好", "呆子你来了"], [bajie.Hear("PublicChat.OnMsg")[1].AsString(), bajie.Hear("PublicChat.OnMsg")[1].AsString()]);

        game.ClickOn("ChatItem/Head");
        game.Click("添加好友");
        game.Click("确定");
        game.Until(() => Client.Friend.AskAddFriendList.Contains(bajie.ID));
        bajie.Do("Friend", "Accept", bajie.Hear("Friend.OnRequest")[0]["ID"].AsString());
        game.Read("成功添加好友“八戒”");
        game.Read("删除好友");
        // Leaves the private chat with him open, where GiveWhileTheOtherIsAway begins to write.
        game.Click("私聊");
    }

    static void GiveWhileTheOtherIsAway(PlayedGame game, OtherPlayer bajie)
    {
        // From here on he is offline, so the message, the stamina and the stones have to wait on
        // the realm until he returns.
        bajie.Leave();
        game.Write("悄悄地说", Secret);
        game.Click("发送");
        game.Read(Secret);
        game.Press(Key.Escape);
        game.Until(static () => MainUI.IsBare);

        int stones = Client.Item[SoulStone]!.NowAmount;
        game.Click("好友");
        game.Click("送体力");
        game.Read("已赠送");
        game.Click("送礼");
        game.ClickOn("sendgiftitem");
        game.ClickOn("Chooser/More");
        game.Click("赠送");
        // One press on Chooser/More makes the gift two stones, hence the 2 here and in what he
        // takes out below.
        game.Until(() => Client.Item[SoulStone]!.NowAmount == stones - 2);
        game.Press(Key.Escape);
        game.Press(Key.Escape);

        bajie.Return();
        Assert.Equal(Secret, bajie.Do("PrivateChat", "GetMsg")[0][0]["List"][0]["Msg"].AsString());
        Assert.Equal(2, bajie.Do("Friend", "GetMyFriends")[0][0]["ReceivedSta"].AsInt());
        // An item missing from the bag counts as 0. GetItem answers with the new total and not
        // with the gain, so somebody who had 3 gets [[48001,5]].
        int had = bajie.Document.Get($"Bag.{SoulStone}.Amount").OptInt(0);
        bajie.Do("RandomPlay", "Give", Gold, 2000);
        Assert.Equal($"[[{SoulStone},{had + 2}]]", bajie.Do("Friend", "GetItem", MyID, 1)[1].ToString());
        game.Read("好友“八戒”领取了你赠送的礼物");
    }

    static void ComeBackToWhatHasWaited(PlayedGame game, OtherPlayer bajie)
    {
        (string me, int stones, var friends) = (MyID, Client.Item[SoulStone]!.NowAmount, Client.Friend);
        NewComputer.LogOut(game);
        game.Read("注册账号");
        Assert.Empty(friends.FriendList);
        bajie.Do("Friend", "SendSta", me);
        bajie.Do("Friend", "GiveItem", me, SoulStone, 1);
        bajie.Do("PrivateChat", "Send", me, $"{Secret}？多谢");
        bajie.Do("Company", "Mail", me, "回礼", Secret, SoulStone, 10);

        game.Write("请输入密码", "sesame1");
        game.Click("《用户协议》");
        game.Click("同意");
        game.Click("登录");
        game.Click("进入游戏");
        // Both marks must come from what was sent during the absence, as nothing arrives for the
        // player after it.
        game.Until(static () => Client.IsInited && !LoadingBar.IsShowing && Client.Friend.NotifyMark && Client.Chat.NotifyMark);
        game.Click("好友");
        game.Click("领取");
        game.Read("成功领取2点体力");
        game.Click("收礼");
        game.Click("领取");
        game.Read("获得礼物");
        game.Until(() => Client.Item[SoulStone]!.NowAmount == stones + 1);
        Leave(game);

        game.ClickOn("MailListName");
        game.Click("回礼");
        game.Read(Secret);
        game.Click("领取附件");
        // One stone from the friend's gift and ten from the mail, on top of the count before the
        // logout.
        game.Until(() => Client.Item[SoulStone]!.NowAmount == stones + 11);
        Leave(game);
    }

    static void Block(PlayedGame game, OtherPlayer bajie)
    {
        game.ClickOn("ChatBar/Chat");
        game.ClickOn("Tabs/PrivateTab");
        game.ClickOn("chatplayeritem");
        // Opening the conversation clears the mark left by the message that waited.
        game.Until(static () => !Client.Chat.NotifyMark);
        bajie.Do("Friend", "AddBlackList", MyID);
        game.Write("悄悄地说", "还在吗");
        game.Click("发送");
        game.Read("消息已发出但被拒收，您已被对方加入黑名单");
        game.Read("还在吗"); // it stays in the line

        game.Click("世界");
        game.ClickOn("ChatItem/Head");
        game.Click("拉黑");
        game.Click("确定");
        game.Read("已屏蔽");
        Leave(game);
        game.Click("好友");
        game.Click("黑名单");
        game.Click("解 除");
        game.Read("当前无黑名单信息");
    }

    static void Leave(PlayedGame game)
    {
        // Stops as soon as the main screen is bare, so no press lands on it, and gives up after
        // six, where the assertion below fails instead of looping on.
        for (int presses = 0; presses < 6 && !MainUI.IsBare; presses++) game.Press(Key.Escape);
        Assert.True(MainUI.IsBare);
    }
}
