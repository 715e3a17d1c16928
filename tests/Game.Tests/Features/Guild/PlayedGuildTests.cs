/*
 * Plays the guild's screens as a player would, with clicks, keys and typed text, and waits for
 * words to appear on the screen. Other accounts act beside the player through direct requests
 * where a second person is needed. Each test runs inside PlayedGame.Play and relies on the order
 * of its steps, because every click needs the page that the one before has opened. Assertions on
 * Client check that the game's state agrees with what was read.
 */
namespace Game.Tests.Features;

public sealed class PlayedGuildTests
{
    /// <summary>
    /// Looked up anew at each use, so it follows a change of guild. Use it only while the player is
    /// in one.
    /// </summary>
    static GuildInfo Guild => Client.Me.Guild!;

    [Fact]
    public void AGuildIsJoinedPrayedInAndLeft() => PlayedGame.Play(Account.Tester, game =>
    {
        game.ClickOn("GuildName");
        game.Read("雪线茶棚");
        game.Click("查找帮会");
        game.Write("帮会ID或名字", "闲人");
        game.Click("查找");
        game.Click("申请加入");
        game.Read("已申请");
        // Empties the field of the first search, so the guild's ID is not mixed with the old text.
        Studio.Find<TextField>(UI.Dialog.CurrentScreen!.Node)[0].Text = "";
        game.Write("帮会ID或名字", GuildShortcuts.Open);
        game.Click("查找");
        game.Click("立即加入");
        game.Read("5级帮会");

        int coins = Client.Me.GuildCoin.Amount;
        game.Click("俸禄");
        game.Read("帮会俸禄");
        game.Press(Key.Escape);
        game.Click("祈福");
        game.ClickOn("Gem/Pray");
        game.Read("帮会祈福奖励");
        game.Press(Key.Escape);
        game.ReadBeginning("祈福次数：1/");
        game.Press(Key.Escape);
        // Counted from after joining: the salary and one prayer together must bring 140 + 190 =
        // 330 coins.
        Assert.Equal(coins + 140 + 190, Client.Me.GuildCoin.Amount);
        game.Click("日志");
        game.Read("帮会日志");
        game.Press(Key.Escape);

        // A plain member can open this page, but managing members is refused for want of a higher
        // post.
        game.Click("管理");
        game.Click("成员管理");
        game.Read("需要更高权限");
        game.Click("退出帮会");
        game.Click("确定");
        game.Read("退出帮会成功");
        game.Until(() => UI.Dialog.CurrentStack.Top == UIType.Dialog_MainMenu_Main);
        Assert.Null(Client.Me.Guild);
    });

    [Fact]
    public void WhoIsTakenInWhileBusyFinishesThatFirst() => PlayedGame.Play(Account.Tester, game =>
    {
        using var officer = new OtherPlayer("Bajie", "八戒");
        officer.Do("GuildShortcut", "Join", GuildShortcuts.OnRequest, (int)GuildDuty.Elder);
        game.ClickOn("GuildName");
        game.Read("雪线茶棚");
        game.Click("查找帮会");
        game.Write("帮会ID或名字", GuildShortcuts.OnRequest);
        game.Click("查找");
        game.Click("申请加入");
        game.Read("已申请");
        // Covers the gate with another page, so the acceptance arrives while the player is busy.
        DiamondDialog.Show();
        game.Read("充  值");
        officer.Do("Guild", "AcceptJoin", Client.Me.PlayerID);
        game.Until(static () => Client.Me.Guild is not null);
        // Gives the game a second in which it could wrongly switch screens. The page must still be
        // on top, and only closing it may lead to the hall.
        game.Run(1);
        Assert.Equal(UIType.Dialog_Diamond, UI.Dialog.CurrentStack.Top);
        game.Press(Key.Escape);
        game.Until(static () => UI.Dialog.CurrentStack.Top == UIType.Dialog_GuildBoard);
    });

    [Fact]
    public void DoorsOfTheHallAreGreyWhileTheyAreLocked() => PlayedGame.Play(Account.New, game =>
    {
        // Level 31 lies between the doors: the raid is open, while the boss needs 44.
        StoryShortcuts.RiseTo(31);
        GuildShortcuts.Join();
        GuildBoard.Show();
        game.Click("首领");
        game.Read("达到44级后开启");
        game.DrawOnce("guild-locked");
        // Grey means locked, so the order here is raid open, boss and fight closed.
        Assert.Equal([false, true, true], new[] { "Raid", "Boss", "Fight" }.Select(static door =>
            Studio.Find<GreyWhileLocked>(UI.Dialog.Node).Single(part => part.Node.Name == door).Get<Fade>()!.Grey));
    });

    [Fact]
    public void AGuildIsFoundedRunAndDissolved() => PlayedGame.Play(Account.Tester, game =>
    {
        game.ClickOn("GuildName");
        game.Click("创建帮会");
        // Pressed before anything is written, to get the complaint about the missing name.
        game.Click("立旗创建");
        game.Read("请输入帮会名称");
        game.Click("更换图标");
        game.ClickOn("GuildCrest");
        // The space is dropped on the way: the guild is checked below as 花果山. The notice loses its
        // space in the same manner.
        game.Write("帮会名称，最多7个字", "花果 山");
        // Tab must move on from the name to the field that takes several lines.
        game.Press(Key.Tab);
        Assert.True(World.Current.Get<UiSystem>().Editing?.ManyLines);
        game.Click("立旗创建");
        game.Click("创建");
        game.Read("1级帮会");
        Assert.Equal(("花果山", GuildDuty.Master), (Guild.Name, Guild.MyDuty));
        Assert.NotEqual(Client.Guild.DefaultIconID, Guild.IconID);
        Assert.Equal(ChatMsgType.GuildInvite, Client.Chat.PublicChat.MsgList.Last!.Value.Type);
        game.Press(Key.Escape); // not back to the gate
        game.ClickOn("GuildName");

        game.Click("管理");
        game.Click("入会申请");
        Confirm(game, "同意", "已同意");
        Confirm(game, "拒绝", "已拒绝");
        game.Press(Key.Escape);
        game.Click("修改公告");
        game.Write("写几句给来的人看，最多60个字", "桃子 管够");
        game.Click("保存");
        game.Click("帮会设置");
        // One press on each is enough to reach the policy RefuceAll and the required level 2
        // checked below.
        game.ClickOn("Policy/More");
        game.ClickOn("Level/More");
        game.Click("保存");
        game.Read("保存设置成功");
        Assert.Equal(("桃子管够", GuildJoinPolicy.RefuceAll, 2), (Guild.Notice, Guild.JoinPolicy, Guild.RequireLevel));

        // Refused while the accepted applicant is still a member. That one has to be sent away
        // before the same button works.
        game.Click("解散帮会");
        game.Read("帮会还有其他成员，不能解散哦");
        game.Click("成员管理");
        game.Click("帮众");
        // The awaited words are not always a message: after a promotion the page offers to hand
        // over the mastership, and after the demotion it says that no lower post is left.
        Confirm(game, "升为长老", "转让帮主");
        Confirm(game, "降为帮众", "不可降职");
        Confirm(game, "请离帮会", "请离玩家成功");
        game.Press(Key.Escape);
        game.Click("解散帮会");
        game.Click("解散");
        game.Read("帮会解散成功！");
        game.Until(() => UI.Dialog.CurrentStack.Top == UIType.Dialog_MainMenu_Main);
    });

    [Fact]
    public void AnInvitationLeadsIntoAGuildAndWhoIsSentAwayLeavesItsScreens() => PlayedGame.Play(Account.Tester, game =>
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Elder);
        bajie.Do("PublicChat", "Send", "来添油", (int)ChatMsgType.GuildInvite);
        ChatBoard.Show();
        game.ClickOn("GuildTab");
        game.Read("请先加入帮会");
        game.Click("加入");
        game.Read("5级帮会");
        game.Press(Key.Escape);

        game.Until(() => UI.Dialog.CurrentStack.Top == UIType.Dialog_MainMenu_Main);
        ChatBoard.Show();
        game.ClickOn("GuildTab");
        game.Read("欢迎。油在左边那口缸里，右边那口是醋。");
        game.Write("对自家人说", "我来了");
        game.Click("发送");
        game.Read("我来了");
        // The first call takes an earlier message off, so the second returns the one just written.
        bajie.Hear("GuildChat.OnMsg");
        Assert.Equal("我来了", bajie.Hear("GuildChat.OnMsg")[1].AsString());

        GuildBoard.Show();
        game.Click("管理");
        game.Read("我的职位：帮众");
        // Raises Bajie from Elder first, so that he has the authority to hand out an Elder's post.
        // The open page must then show the new post without being reopened.
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.TempMaster);
        bajie.Do("Guild", "ChangeDuty", Client.Me.PlayerID, (int)GuildDuty.Elder);
        game.Read("我的职位：长老");
        game.Press(Key.Escape);
        game.Click("祈福");
        game.Read("帮会祈福");
        // Comes while the prayer page lies over the hall, and both have to close by themselves.
        bajie.Do("Guild", "KickoutMember", Client.Me.PlayerID);
        game.Until(() => UI.Dialog.CurrentStack.Top == UIType.Dialog_MainMenu_Main);
    });

    /// <summary>
    /// For buttons that ask back: presses, agrees and waits until the result can be read, so the
    /// next step starts from a finished change.
    /// </summary>
    static void Confirm(PlayedGame game, string button, string result)
    {
        game.Click(button);
        game.Click("确定");
        game.Read(result);
    }
}
