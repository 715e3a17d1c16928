/*
 * Checks the chat's rules between two signed-in players, the client under test and Bajie, who
 * speaks to the realm directly. Words go through the realm, come back as pushes and land in the
 * client's channels, sessions and bar, which the tests then read. Company.Settle lets pushes and
 * answers arrive before anything is asserted, and SyncAgain fetches the state anew, which shows
 * whether pushed and fetched messages agree. Waiting times and days pass only by moving Clock.
 */
namespace Game.Tests.Features;

public sealed class ChatMsgTests
{
    [Fact]
    public void MessagesStandInTheOrderOfTheirTimesAndThenOfTheirComing()
    {
        var list = new LinkedList<ChatMsg>();
        // Inserted out of order: "a" has time 1, "b" and "c" share 5 and keep the order in which
        // they came, "d" has 9. The blanks and the line break around the words must be gone as
        // well.
        foreach (var (text, time) in new[] { ("b", 5), ("d", 9), ("c \n", 5), (" a", 1) })
            new ChatMsg { Msg = text, Time = time }.InsertInto(list);
        Assert.Equal("abcd", string.Concat(list.Select(msg => msg.Msg)));
    }
}

public sealed class ChatTests : TwoPlayers
{
    /// <summary>
    /// Reads the text as it is shown, so masking and escaping count in the assertions that use it.
    /// </summary>
    static string[] World => [.. Client.Chat.PublicChat.MsgList.Select(msg => msg.RichText)];
    static ChatButtonBoard Bar => UI.Dialog.Node.GetBelow<ChatButtonBoard>()!;

    [Fact]
    public void TheWorldHearsWhatIsSaidAndKeepsTheLatestForThoseWhoComeLater()
    {
        var residents = Company.Some(29);
        Bajie.Do("PublicChat", "Send", "师兄 在吗", 0);
        Company.Settle();
        int dropped = 0;
        var first = Client.Chat.PublicChat.MsgList.Single();
        // Counts how often the oldest message is told that it has left the list.
        first.OnDelete = () => dropped++;
        Assert.Equal(("八戒", "师兄在吗"), (first.Player.Nickname, first.Msg));

        foreach (var resident in residents) Company.Let(resident, "Say", "路过");
        Client.Chat.PublicChat.SendMsg("在", Assert.True);
        Company.Settle();
        // Bajie's line, 29 from residents and the player's own make 31. The channel holds 30, so
        // just the first is dropped and the newest stands last.
        Assert.Equal((30, 1, "在"), (World.Length, dropped, World[^1]));
        // The realm keeps the same 30 for latecomers, with Bajie's line gone from there too.
        var kept = Bajie.Do("PublicChat", "GetMsg")[0].AsArray();
        Assert.Equal([.. residents.Select(resident => resident.PlayerID), MyID], kept.Select(said => said["Player"]["ID"].AsString()));

        Client.Chat.PublicChat.OnDeleteByID([MyID]);
        Assert.Equal(Enumerable.Repeat("路过", 29), World);
    }

    [Fact]
    public void AConversationShowsTheNameThatThePartnerHasToday()
    {
        using var wujing = new OtherPlayer("Wujing");
        wujing.Do("PrivateChat", "Send", MyID, "师兄");
        Company.Settle();
        // The rename comes after the message, so a name stored with the message would be out of
        // date. Both the page's heading and the message itself must show the new one.
        wujing.Do("Player", "ChangeName", "沙僧");
        ChatBoard.Show(Client.Chat.PrivateChat.SessionList[wujing.ID]);
        LetPass(1);
        var page = UI.Dialog.Node.GetBelow<PersonalChat>()!;
        Assert.Equal(("沙僧", "沙僧"), (page.chatPlayerName.Text, page.nowSession!.MsgList.Single().Player.GetNickName()));
    }

    [Fact]
    public void TheListOfTalksStaysWhereItWasScrolledToWhenSomebodyWrites()
    {
        const float place = 200;
        var partners = Company.Some(20);
        foreach (var partner in partners) Company.Let(partner, "Whisper", "喂");
        Company.Settle();
        ChatBoard.Show(3);
        LetPass(2);
        var talks = UI.Dialog.Node.GetBelow<PersonalChat>()!.content;
        talks.BarValue = place;
        // A new message from a partner already in the list renews the talks without adding one:
        // the count stays 20 and the scroll place must survive.
        Company.Let(partners[0], "Whisper", "在吗");
        Company.Settle();
        LetPass(1);
        Assert.Equal((20, place), (talks.GetDataLength(), talks.BarValue));
    }

    [Fact]
    public void TheRealmLetsOnlyFitWordsThroughAndNotTooFast()
    {
        (string Text, int Type, string Answer)[] cases =
        [
            ("   ", 0, "发送的内容为空，请先输入"), ("　　", 0, "发送的内容为空，请先输入"), ("\u200B\u3164", 0, "发送的内容为空，请先输入"),
            (new('灯', 61), 0, "内容不能超过60个字"),
            ("上\n下", 0, "内容中含有无法显示的字符"), ("\u202E倒着", 0, "内容中含有无法显示的字符"), ("快来入会", 1, "您还没有加入帮会"),
            ("我是官方客服", 0, ""), ("再说一句", 0, "您的发言过于频繁，请稍后再试"),
        ];
        Assert.All(cases, told => Assert.Equal(told.Answer, Bajie.Ask("PublicChat", "Send", told.Text, told.Type).Info));
        // The accepted line reaches even its speaker only with the forbidden words turned into
        // asterisks.
        Assert.Matches(@"^我是\*+", Bajie.Hear("PublicChat.OnMsg")[1].AsString());

        // Nineteen whispers pass at one moment, and the twentieth is refused.
        for (int said = 1; said < 20; said++) Bajie.Do("PrivateChat", "Send", MyID, "喂");
        Assert.Equal("您的发言过于频繁，请稍后再试", Bajie.Ask("PrivateChat", "Send", MyID, "喂").Info);
        // A minute frees both channels. After that the clock runs backwards, and a last time of
        // speaking that now lies in the future must not silence anybody.
        Clock.Time += TimeSpan.FromMinutes(1);
        Bajie.Do("PublicChat", "Send", "歇好了", 0);
        Clock.Time -= TimeSpan.FromMinutes(5); // as somebody puts the computer's clock right
        Bajie.Do("PublicChat", "Send", "又回来了", 0);
        Bajie.Do("PrivateChat", "Send", MyID, "喂");
    }

    /// <summary>
    /// A doubled "&lt;" shows as a plain sign instead of opening a tag. Normal messages have each
    /// one doubled; a guild invitation keeps its colour tags, yet the size tag within it is doubled
    /// all the same.
    /// </summary>
    [Theory]
    [InlineData(ChatMsgType.Normal, "<color=#FF0000>假</color>", "<<color=#FF0000>假<</color>")]
    [InlineData(ChatMsgType.GuildInvite, "<color=#FF0000>来</color><size=99>", "<color=#FF0000>来</color><<size=99>")]
    public void WhatPlayersTypeIsNoMarkup(ChatMsgType type, string text, string shown) =>
        Assert.Equal(shown, new ChatMsg { Player = BajiesProfile, Type = type, Msg = text }.RichText);

    [Fact]
    public void PrivateTalkWaitsUnreadReachesNobodyElseAndIsThrownAwayOnOneSideOnly()
    {
        using var third = new OtherPlayer("Shaseng");
        Bajie.Do("PrivateChat", "Send", MyID, "一");
        SyncAgain();
        // Reading has to reach the realm, because the sync that follows brings the talk back and
        // would otherwise raise the mark again.
        Client.Chat.PrivateChat.GetSessionList().Single().ReadSession(Assert.True);
        SyncAgain();
        Assert.False(Client.Chat.NotifyMark);

        Bajie.Do("PrivateChat", "Send", MyID, "二"); // in the second in which the first was read
        SyncAgain();
        var talk = Client.Chat.PrivateChat.GetSessionList().Single();
        Assert.Equal(("一二", true), (string.Concat(talk.MsgList.Select(msg => msg.Msg)), Client.Chat.NotifyMark.IsNotify));
        third.Do("PublicChat", "Send", "有人吗");
        // The whispers were sent earlier, so if the third player had been pushed one, it would be
        // the next thing heard here instead of the public line.
        Assert.Equal("PublicChat.OnMsg", third.HearNext().Name);
        Assert.Empty(third.Do("PrivateChat", "GetMsg")[0].AsArray());

        talk.CloseSession(Assert.True);
        SyncAgain();
        Assert.Equal((0, false), (Client.Chat.PrivateChat.SessionList.Count, Client.Chat.NotifyMark.IsNotify));
        // Closing the talk empties only the player's own side; Bajie still fetches both messages.
        Assert.Equal(2, Bajie.Do("PrivateChat", "GetMsg")[0][0]["List"].AsArray().Count);
    }

    [Fact]
    public void ATalkGoesOnWhenAllTalksComeAnewMeanwhile()
    {
        var talk = Client.Chat.PrivateChat.StartSession(BajiesProfile);
        // The fetch is still under way when the first line is sent, and its answer may replace the
        // sessions. The talk held here must stay the one that receives messages and can be marked
        // as read.
        Client.Chat.PrivateChat.GetMsg(Assert.True);
        talk.SendMsg("一", static (isSent, _) => Assert.True(isSent));
        Company.Settle();
        Bajie.Do("PrivateChat", "Send", MyID, "二");
        Company.Settle();
        Client.Chat.PrivateChat.GetMsg(Assert.True);
        talk.ReadSession(Assert.True);
        Company.Settle();
        Assert.Equal(("一二", false), (string.Concat(talk.MsgList.Select(msg => msg.Msg)), Client.Chat.NotifyMark.IsNotify));
    }

    [Fact]
    public void WhatABlockedPartnerHasSaidCanStillBeRead()
    {
        Bajie.Do("PrivateChat", "Send", MyID, "欠条");
        Client.Friend.AddBlackList(BajiesProfile, Assert.True);
        Company.Settle();
        // Twice, because closing the board on a blocked partner must not throw away what the
        // second opening needs.
        for (int times = 0; times < 2; times++)
        {
            ChatBoard.Show(Client.Chat.PrivateChat.StartSession(BajiesProfile));
            LetPass(1);
            Assert.Equal("欠条", UI.Dialog.Node.GetBelow<PersonalChat>()!.nowSession!.MsgList.Single().Msg);
            UI.Dialog.CloseUI();
            LetPass(1);
        }
        Client.Friend.DeleteBlackList(BajiesProfile, Assert.True);
        Company.Settle();
        Assert.Equal("欠条", Client.Chat.PrivateChat.GetSessionList().Single().MsgList.Single().Msg);
    }

    [Fact]
    public void WhoIsBlockedIsMaskedThenUnheardAndHeardAgainAfterwards()
    {
        Bajie.Do("PublicChat", "Send", "借点钱", 0);
        Client.Friend.AddBlackList(BajiesProfile, Assert.True);
        Company.Settle();
        // Hands the client a push as if it had crossed with the blocking. It must add nothing, so
        // the list still holds just the older line, now masked.
        Client.Chat.PublicChat.OnMsg([Bajie.Document["Player"].Copy(), "就一点", 1]);
        Assert.Equal(["已屏蔽"], World);
        // The realm answers a blocked sender with the mark IsBlack, and the words never become a
        // session, not even after the blocking ends.
        Assert.True(Bajie.Do("PrivateChat", "Send", MyID, "求你了")[0]["IsBlack"].AsBool());
        SyncAgain();
        // Once fetched anew, the blocked player's line is left out altogether instead of being
        // masked.
        Assert.Empty(World);

        Client.Friend.DeleteBlackList(BajiesProfile, Assert.True);
        Company.Settle();
        Assert.Equal(["借点钱"], World);
        Assert.Empty(Client.Chat.PrivateChat.SessionList);
    }

    [Fact]
    public void AllServersHearSomeMessagesADayAndThenOneForEachHorn()
    {
        var channel = Client.Chat.CrossServerChat;
        Bajie.Do("AcrossChat", "Send", "远方好");
        Company.Settle();
        var calledOut = Assert.Single(Client.Chat.Broadcast.MsgList, static message => message.Type == BroadCastMsgType.AcrossChat);
        Assert.Equal("<color=#FFD76A>八戒</color>：远方好", calledOut.Msg);
        SyncAgain();
        Assert.Equal("远方好", Assert.Single(channel.MsgList).Msg); // pushed and fetched, held once

        using var poor = new OtherPlayer("Shaseng", isGrown: false);
        poor.Do("RandomPlay", "Give", CrossServerChat.HornID, 1);
        // Success leaves Info empty and gives the number of calls today and the horns left; a
        // refusal gives its words and an empty result. Five calls are free, the sixth takes the
        // only horn, so [5,1] becomes [6,0], and the seventh is refused.
        string[] answers = [.. Enumerable.Range(0, 7).Select(_ => poor.Ask("AcrossChat", "Send", "喂")).Select(r => r.Info + r.Result)];
        Assert.Equal(["[1,1]", "[2,1]", "[3,1]", "[4,1]", "[5,1]", "[6,0]", "跨服喇叭不足[]"], answers);

        int before = Client.Me.CrossServerAvailableTime;
        channel.SendMsg("听见了", Assert.True);
        Company.Settle();
        SyncAgain();
        // One from Bajie, six from the poor player and one from here make 8, with none doubled by
        // the sync.
        Assert.Equal((before - 1, 8), (Client.Me.CrossServerAvailableTime, channel.MsgList.Count));
    }

    [Fact]
    public void TheBarTellsNothingOfAnEarlierDayAsNewButTheChannelsKeepIt()
    {
        MainUI.Show();
        GuildShortcuts.Join();
        Client.Chat.GuildChat.SendMsg("帮", Assert.True);
        Bajie.Do("PublicChat", "Send", "世", 0);
        Bajie.Do("AcrossChat", "Send", "跨");
        Bajie.Do("Neighbor", "Praise", "闻");
        Company.Settle();
        // Sorted by character code, so that the check does not hang on the order of lines that
        // share a time.
        Assert.Equal(["<color=#FFD76A>八戒</color>闻", "世", "帮", "跨"], Bar.MsgList.Select(line => line.Msg).Order(StringComparer.Ordinal));
        Clock.Time += TimeSpan.FromDays(2);
        SyncAgain();
        // Two days later the fetch brings the old lines back into their channels, but the bar must
        // not pass them off as news.
        Assert.Empty(Bar.MsgList);
        Assert.Equal(["世"], World);
        Assert.Contains(Client.Chat.Broadcast.GetLatestMsg(20), static news => news.Msg.EndsWith('闻'));
    }

    [Fact]
    public void TheBarShowsEachLineOnceAndOnlyOfTheChannelsThatAreWanted()
    {
        MainUI.Show();
        Client.Chat.CrossServerChat.IsShow = false;
        Bajie.Do("PublicChat", "Send", "世", 0);
        Bajie.Do("AcrossChat", "Send", "跨");
        Bajie.Do("PrivateChat", "Send", MyID, "私");
        Company.Settle();
        // The sync fetches what was already pushed, so a line that is not recognised would stand
        // in the bar twice.
        SyncAgain();
        Assert.Equal(["世", "私"], Bar.MsgList.Select(line => line.Msg).Order(StringComparer.Ordinal));
        // Taking a speaker out of the world channel also takes the line out of the bar, and leaves
        // the same speaker's whisper alone.
        Client.Chat.PublicChat.OnDeleteByID([BajiesProfile.PlayerID]);
        Assert.Equal("私", Assert.Single(Bar.MsgList).Msg);

        var tryer = Bar.Node.Add<MsgSenderMoni>(made => made.sysMesage = "告");
        for (int i = 0; i < 25; i++) tryer.SendSystem();
        Assert.Equal(Enumerable.Repeat("告", 20), Bar.MsgList.Select(line => line.Msg).Where(text => text == "告"));
    }
}
