/*
 * Tests friendship between two signed-in players, the client's own and Bajie, with residents as
 * further company: requests, blocking, stamina, gifts, the search, the log and the screens that
 * show them. Bajie's side is driven by plain requests to the realm, the own side by the client's
 * modules and dialogs. What one side does reaches the other only once Company.Settle, SyncAgain or
 * LetPass has let messages through, so one of them stands between a deed and its check. Befriend,
 * Refuses and BajiesAmount serve most of the tests.
 */
using Game.Tests.Items;
using Game.Tests.Tables;
using Game.Tests.Ui;
using OrvPlugin.Focus;

namespace Game.Tests.Features;

public sealed class FriendTests : TwoPlayers
{
    const int SoulStone = 48005, Gold = 10100;

    static ItemData Stones => Client.Item[SoulStone]!;

    /// <summary>
    /// A request can be made only once while it waits, and a refusal takes it off the list. In the
    /// second half both ask each other, and the second request makes them friends without anybody
    /// accepting.
    /// </summary>
    [Fact]
    public void ARequestWaitsForItsAnswerAndTwoThatCrossMakeFriends()
    {
        Bajie.Do("Friend", "Request", MyID);
        Assert.Equal("对方已在申请列表之中", Bajie.Ask("Friend", "Request", MyID).Info);
        SyncAgain();
        Assert.True(Client.Friend.NotifyMark);
        Client.Friend.RequestList.Single().Refuse(Assert.True);
        SyncAgain();
        Assert.Equal((0, false), (Client.Friend.RequestList.Count, Client.Friend.NotifyMark.IsNotify));

        Bajie.Do("Friend", "Request", MyID);
        Client.Friend.RequestFriend(BajiesProfile, Assert.True);
        Company.Settle();
        Assert.Equal((true, false), (BajiesProfile.IsMyFriend, Client.Friend.NotifyMark.IsNotify));
        Assert.Equal(MyID, Bajie.Hear("Friend.OnNewFriend")[0]["ID"].AsString());
    }

    /// <summary>
    /// The request held here is the one a screen would still be showing. Blocking its sender must
    /// change that very object and put out the mark.
    /// </summary>
    [Fact]
    public void ARequestThatIsStillShownTellsWhatHasBecomeOfIt()
    {
        Bajie.Do("Friend", "Request", MyID);
        SyncAgain();
        var shown = Client.Friend.RequestList.Single();
        Client.Friend.AddBlackList(BajiesProfile, Assert.True);
        Company.Settle();
        Assert.Equal((FriendRequestState.Refuced, false), (shown.State, Client.Friend.NotifyMark.IsNotify));
    }

    /// <summary>
    /// Bajie's request is refused right after Bajing's arrives, so the list loses its first entry
    /// while others are still to come. The two that are left must keep the order in which they
    /// asked.
    /// </summary>
    [Fact]
    public void RequestsStandAsTheyCameAlsoWhenOneBeforeThemIsAnswered()
    {
        using OtherPlayer bajing = new("Bajing"), wujing = new("Wujing");
        OtherPlayer[] askers = [Bajie, bajing, wujing];
        foreach (var asker in askers)
        {
            // A minute between the requests gives them different times to be sorted by.
            Clock.Time += TimeSpan.FromMinutes(1);
            asker.Do("Friend", "Request", MyID);
            if (asker == bajing) Client.DataPack.Ask("Friend", "Refuse", [Bajie.ID], Assert.True);
            Company.Settle();
        }
        SyncAgain();
        Assert.Equal([bajing.ID, wujing.ID], Client.Friend.RequestList.Select(static request => request.Player.PlayerID));
    }

    /// <summary>
    /// The second sync builds the list anew, while the request from before it is still in hand.
    /// Accepting that older one must work and must show in its own state.
    /// </summary>
    [Fact]
    public void ARequestOfAnEarlierListIsAnsweredAsWell()
    {
        Bajie.Do("Friend", "Request", MyID);
        SyncAgain();
        var shown = Client.Friend.RequestList.Single();
        SyncAgain();
        shown.Accept(Assert.True);
        Company.Settle();
        Assert.Equal((FriendRequestState.Accepted, true), (shown.State, BajiesProfile.IsMyFriend));
    }

    /// <summary>
    /// The usual notice of a new friend is swallowed, as if the connection had failed, so the open
    /// card can learn of it only from the next sync.
    /// </summary>
    [Fact]
    public void ACardShowsWhoHasAcceptedWhileTheLineWasLost()
    {
        // The card follows events, so they have to be listened to before it opens.
        UI.EventMgr.RegisterListener();
        Client.Friend.RequestFriend(BajiesProfile, Assert.True);
        ChatPlayerInfoDialog.Show(BajiesProfile);
        LetPass(1);
        Client.DataPack.RegisterRPC("Friend.OnNewFriend", static _ => { }); // nobody hears of it
        Bajie.Do("Friend", "Accept", MyID);
        SyncAgain();
        LetPass(1);
        Assert.Equal("删除好友", ((PlayerCardDialog)UI.Dialog.CurrentScreen!).labButton.Text);
    }

    /// <summary>
    /// Bajie asks one resident after another until the realm refuses for want of room. The own
    /// player's consent to his earlier request must then fail as well.
    /// </summary>
    [Fact]
    public void WhoHasAllFriendsThatTheirLevelAllowsIsNobodysFriendAnyMore()
    {
        const int FirstResident = 5001;
        Bajie.Do("Friend", "Request", MyID);
        // The sequence is lazy: First stops it at the first refusal, so no further residents are
        // asked after that one. Should 200 not be enough, First throws.
        string? refused = Enumerable.Range(FirstResident, 200)
            .Select(resident => Bajie.Ask("Friend", "Request", $"{resident}").Info).First(static info => info is { Length: > 0 });
        Assert.Equal("您的好友数量已达上限", refused);
        SyncAgain();
        Client.Friend.RequestList.Single().Accept(Assert.False);
        Company.Settle();
        Assert.False(BajiesProfile.IsMyFriend);
    }

    /// <summary>
    /// Goes through three states, as strangers, as friends and blocked, and checks the reason given
    /// for each refusal. The five stones that Bajie holds at the start must all be his at the end.
    /// </summary>
    [Fact]
    public void StrangersAndTheBlockedGetNothingThrough()
    {
        // Five stones, so that the 6 asked for further down are just one too many.
        Bajie.Do("RandomPlay", "Give", SoulStone, 5);
        // A number with a zero before it isn't taken for the player's own, though it would be
        // equal as a number.
        Refuses(("Accept", [MyID], "该申请已失效"), ("SendSta", [MyID], "对方不是您的好友"), ("GiveItem", [MyID, SoulStone, 1], "对方不是您的好友"),
            ("Request", [Bajie.ID], "不能对自己这样做"), ("Request", ["0" + MyID], "玩家不存在"), ("AddBlackList", ["99999"], "玩家不存在"));
        Befriend();
        Refuses(("GiveItem", [MyID, SoulStone, 6], "物品不足"), ("GiveItem", [MyID, SoulStone, -1], "数量有误"),
            ("GiveItem", [MyID, Gold, 1], "该物品无法赠送"), ("GetSta", [MyID], "没有可领取体力"), ("GetItem", [MyID, 1], "该礼物已不存在"));
        Client.Friend.AddBlackList(BajiesProfile, Assert.True);
        Company.Settle();
        Refuses(("SendSta", [MyID], "您已被对方加入黑名单"), ("GiveItem", [MyID, SoulStone, 1], "您已被对方加入黑名单"));
        Bajie.Do("Friend", "Delete", MyID);
        // The block outlives the friendship, so a new request is refused too.
        Refuses(("Request", [MyID], "您已被对方加入黑名单"));
        Assert.Equal(5, BajiesAmount(SoulStone));
    }

    /// <summary>
    /// Follows stamina through a day: sent, returned by a resident, collected, and lost with the
    /// friendship.
    /// </summary>
    [Fact]
    public void StaminaGoesOnceADayAndResidentsSendItBack()
    {
        var friend = Befriend();
        var residents = Company.Some(2);
        foreach (var resident in residents) Client.Friend.RequestFriend(resident, Assert.True);
        friend.SendSta(Assert.True);
        Company.Settle();
        Client.Friend[residents[1].PlayerID]!.SendSta(Assert.True);
        // Brings back the resident's answer along with the list's new order.
        SyncAgain();
        // Resident 1 was sent stamina and has answered, resident 0 was sent none yet, and Bajie
        // has had his for today without sending any.
        string[] order = [residents[1].PlayerID, residents[0].PlayerID, Bajie.ID]; // has sent some, can be sent some, neither
        Assert.Equal(order, Client.Friend.GetFriendList().Select(one => one.PlayerID));
        Assert.Equal(2, Bajie.Hear("Friend.OnReceiveSta")[1].AsInt());

        int before = Client.Me.Stamina.NowValue;
        Client.Friend[order[0]]!.GetSta(Assert.True);
        Company.Settle();
        Assert.Equal((before + 2, false), (Client.Me.Stamina.NowValue, Client.Friend.NotifyMark.IsNotify));

        Bajie.Do("Friend", "SendSta", MyID);
        Company.Settle();
        Assert.True(Client.Friend.NotifyMark);
        Bajie.Do("Friend", "Delete", MyID);
        Company.Settle();
        Assert.False(Client.Friend.NotifyMark);
        // A new friendship on the same day doesn't bring a new chance to send.
        Befriend();
        Refuses(("SendSta", [MyID], "今日体力已经送过啦"));
    }

    /// <summary>
    /// Looks twelve times, ten minutes apart, at who strolls in each region. As many different
    /// residents as there are places must be found, so a resident seen in two regions makes the
    /// distinct count fall short.
    /// </summary>
    [Fact]
    public void NobodyStrollsInTwoRegionsAtOnce()
    {
        // The table tells how many residents each region holds; their sum is what all regions
        // together must show.
        int places = ShippedTables.All["Region"].Sum(static region => Convert.ToInt32(region["Residents"]));
        foreach (var resident in Company.Some(20)) Client.Friend.RequestFriend(resident, Assert.True);
        for (int look = 0; look < 12; look++, Clock.Time += TimeSpan.FromMinutes(10))
        {
            List<string> strollers = [];
            foreach (var region in Client.Scene.Regions.Keys)
                Client.DataPack.Ask("Friend", "GetPlayers", [60, new JArray(), new JArray(), new JArray(), new JArray(), (int)region],
                    Assert.True, reply => strollers.AddRange(reply[1].AsArray().Select(static one => one["ID"].AsString())));
            Company.Settle();
            Assert.Equal((places, places), (strollers.Count, strollers.Distinct().Count()));
        }
    }

    /// <summary>
    /// The row is fetched before the stamina is sent and not again after, so it has to change in
    /// place.
    /// </summary>
    [Fact]
    public void AFriendsRowFollowsWhatComesWhileItIsSeen()
    {
        Befriend();
        FriendBoard.Show();
        LetPass(1);
        var row = UI.Dialog.Node.GetBelow<FriendListItem>()!;
        Assert.False(row.goGetSta.Active);
        Bajie.Do("Friend", "SendSta", MyID);
        Company.Settle();
        Assert.Equal((true, "x2"), (row.goGetSta.Active, row.labStaminaCount.Text));
    }

    /// <summary>
    /// Blocking a friend doesn't end the friendship: the table's words turn to an empty seat and,
    /// once the block is lifted, back to Bajie, without a new request.
    /// </summary>
    [Fact]
    public void WhoIsBlockedLeavesTheTableUntilTheyAreForgiven()
    {
        var friend = Befriend();
        FriendBoard.Show();
        LetPass(1);
        // The label is kept from before, because the card is opened over the board in between.
        var words = UI.Dialog.Node.GetBelow<FriendTable>()!.labGuest;
        ChatPlayerInfoDialog.Show(friend);
        LetPass(1);
        Client.Friend.AddBlackList(friend, Assert.True);
        Company.Settle();
        UI.Dialog.CloseUI();
        LetPass(1);
        Assert.Equal("茶已沏好，还差一位朋友", words.Text);
        Client.Friend.DeleteBlackList(friend, Assert.True);
        Company.Settle();
        Assert.Equal("与八戒共饮一壶", words.Text);
    }

    /// <summary>
    /// Stamina sent to 14 residents comes back, so there are rows to collect from. Neither
    /// collecting in the middle of the list nor the loss of its last row may move the scroll bar.
    /// </summary>
    [Fact]
    public void ALongListStaysWhereItIsWhileFriendsAreSeenToOneByOne()
    {
        foreach (var resident in Company.Some(14)) Client.Friend.RequestFriend(resident, Assert.True);
        Company.Settle();
        foreach (var friend in Client.Friend.FriendList.Values) friend.SendSta(Assert.True);
        Company.Settle();
        FriendBoard.Show();
        LetPass(2);
        var list = UI.Dialog.Node.GetBelow<MyFriendWindow>()!.list;
        // Scrolls away from the top, where a list that jumps back couldn't be told from one that
        // stays.
        list.Index = 6;
        LetPass(0.5f);
        float place = list.BarValue;
        var row = (FriendListItem)list.GetItem(7)!;
        row.GetStaminaButton();
        Company.Settle();
        Assert.Equal((place, false), (list.BarValue, row.goGetSta.Active));
        // The last friend in the list goes, which leaves 13 rows below the same place.
        Client.Friend.DeleteFriend(Client.Friend.GetFriendList()[^1], Assert.True);
        Company.Settle();
        Assert.Equal((place, 13), (list.BarValue, list.GetDataLength()));
    }

    /// <summary>
    /// Six days of 2 would make 12, but a friend's pile stops at 10. Six piles then fill the day's
    /// 60, so the seventh has to wait until the next day.
    /// </summary>
    [Fact]
    public void StaminaPilesUpOnlySoFarAndOnlySoMuchIsTakenADay()
    {
        var residents = Company.Some(7).Select(resident => resident.PlayerID).ToArray();
        foreach (string resident in residents) Bajie.Do("Friend", "Request", resident);
        for (int day = 0; day < 6; day++, Clock.Time += TimeSpan.FromDays(1))
            foreach (string resident in residents) Bajie.Do("Friend", "SendSta", resident);
        Assert.Equal(Enumerable.Repeat(10, 7), Bajie.Do("Friend", "GetMyFriends")[0].AsArray().Select(one => one["ReceivedSta"].AsInt()));

        foreach (string resident in residents[..6]) Bajie.Do("Friend", "GetSta", resident);
        Refuses(("GetSta", [residents[6]], "今日领取的好友体力已达上限"));
        Clock.Time += TimeSpan.FromDays(1);
        Bajie.Do("Friend", "GetSta", residents[6]);
    }

    /// <summary>
    /// The day's share is 60 and two friends have sent 2 each. From 57 there is room for 3, so both
    /// are asked and 1 is left over; from 58 there is room for 2, so one is enough and 2 are left.
    /// </summary>
    [Theory, InlineData(57, 2, 1), InlineData(58, 1, 2)]
    public void WhatIsBeyondTheDaysShareOfStaminaWaitsInTheDarkUntilTomorrow(int takenBefore, int giving, int left)
    {
        var residents = Company.Some(2);
        foreach (var resident in residents) Client.Friend.RequestFriend(resident, Assert.True);
        Company.Settle();
        foreach (var resident in residents) Client.Friend[resident.PlayerID]!.SendSta(Assert.True);
        SyncAgain();
        // The realm's count and the client's are set together, since the client works out from its
        // own whom to ask.
        Client.DataPack.Ask("Company", "TakeToday", [takenBefore], Assert.True, _ => Client.Friend.TakenToday = takenBefore);
        Company.Settle();
        var givers = Client.Friend.GetStaminaGivers();
        Assert.Equal((giving, true), (givers.Count, Client.Friend.NotifyMark.IsNotify));
        foreach (var giver in givers) giver.GetSta(Assert.True);
        Company.Settle();
        int waiting = Client.Friend.GetFriendList().Sum(static friend => friend.ReceivedSta);
        // Stamina still waits here, yet the mark is out, because nothing more can be taken today.
        Assert.Equal((60, left, false), (Client.Friend.TakenToday, waiting, Client.Friend.NotifyMark.IsNotify));
        Assert.Empty(Client.Friend.GetStaminaGivers());

        Clock.Time += TimeSpan.FromDays(1);
        // Time for the client to notice the new day, with which the mark comes back for what was
        // left.
        LetPass(4);
        Assert.True(Client.Friend.NotifyMark);
        Assert.Single(Client.Friend.GetStaminaGivers());
    }

    /// <summary>
    /// Reads the tip after each try: nothing sent, the day's share used up, the own stamina full,
    /// and at last 2 points taken. The reason in the way is removed before the next one is set.
    /// </summary>
    [Fact]
    public void WhoTakesAllStaminaReadsWhyNoneComes()
    {
        var stamina = Client.Me.Stamina;
        Befriend();
        FriendBoard.Show();
        LetPass(1);
        Assert.Equal("没有可领取体力", TakeAll());
        Bajie.Do("Friend", "SendSta", MyID);
        Company.Settle();
        // Set on the client alone, without telling the realm, so this refusal has to come from the
        // client's own count.
        Client.Friend.TakenToday = 60;
        Assert.Equal("今日领取的好友体力已达上限", TakeAll());
        Client.Friend.TakenToday = 0;
        stamina.SetValue(stamina.LimitValue, 0);
        Assert.Equal(StaminaDialog.AtLimit, TakeAll());
        stamina.SetValue(0, 0);
        Assert.Equal("成功领取2点体力", TakeAll());

        string TakeAll()
        {
            UI.Dialog.Node.GetBelow<MyFriendWindow>()!.AllGetButton();
            LetPass(0.5f);
            return UI.Tip.GetBaseUI<TextTip>(UIType.Tip_Text)!.labTipText.Text;
        }
    }

    /// <summary>
    /// Tab 1 holds the button that asks a player found, tab 2 the one that accepts a request. Both
    /// must be grey while the list is full and come alive when a friend leaves.
    /// </summary>
    [Theory, InlineData(1), InlineData(2)]
    public void WhoeverHadNoRoomForAnotherFriendSeesWhenThereIsSome(int tab)
    {
        using var wujing = new OtherPlayer("Wujing");
        var friend = Befriend();
        // Asks only after Befriend, which expects a single request in the list. This one stays
        // open and gives tab 2 its row.
        wujing.Do("Friend", "Request", MyID);
        Company.Settle();
        FriendBoard.Show();
        LetPass(1);
        // Fills the list with the same friend under made-up keys until the client itself says that
        // there is no more room.
        for (int i = 0; Client.Friend.WhyNoMore is null; i++) Client.Friend.FriendList[$"{i}"] = friend;
        ((FriendBoard)UI.Dialog.CurrentScreen!).ShowChat(tab);
        LetPass(1);
        Assert.True(IsGrey());
        Bajie.Do("Friend", "Delete", MyID);
        Company.Settle();
        Assert.False(IsGrey());

        bool IsGrey()
        {
            var button = tab == 1 ? UI.Dialog.Node.GetBelow<FriendFindListItem>()!.butRequest
                : UI.Dialog.Node.GetBelow<FriendRequestListItem>()!.butAgree;
            return button.Get<Fade>() is { Grey: true };
        }
    }

    /// <summary>
    /// A gift of 30 stones is held back first for want of gold, then for want of room, and is taken
    /// when both are there. It costs 30,000 gold, and a second try finds it gone.
    /// </summary>
    [Fact]
    public void AGiftWaitsWhileItCannotBePaidOrHeldAndIsTakenOnce()
    {
        int most = Stones.MaxAmount;
        Befriend().GiveItem(Stones, 30, Assert.True);
        Company.Settle();
        // One stone too many: most - 29 and the 30 given would make most + 1.
        Bajie.Do("RandomPlay", "Give", SoulStone, most - 29);
        Refuses(("GetItem", [MyID, 1], "金币不足"));
        Bajie.Do("RandomPlay", "Give", Gold, 100_000);
        int gold = BajiesAmount(Gold);
        Refuses(("GetItem", [MyID, 1], "背包中的该物品已达上限"), ("Delete", [MyID], "请先领取或删除该好友赠送的礼物"));

        // Giving one stone away leaves most - 30, so that the gift now fills the stack exactly.
        Bajie.Do("Friend", "GiveItem", MyID, SoulStone, 1);
        Bajie.Do("Friend", "GetItem", MyID, 1);
        Refuses(("GetItem", [MyID, 1], "该礼物已不存在"));
        Assert.Equal((most, gold - 30_000), (BajiesAmount(SoulStone), BajiesAmount(Gold)));
    }

    /// <summary>
    /// An artifact goes to Bajie and back and must still have the same skills. Then gifts that
    /// nobody has collected return to their giver when the friendship is ended.
    /// </summary>
    [Fact]
    public void AnArtifactChangesHandsAsItIsAndGiftsComeBackWhenAFriendshipEnds()
    {
        var friend = Befriend();
        var artifact = Client.Artifact.GetUsable().Last();
        (int id, int owned, int stones) = (artifact.Data.ID, Client.Artifact.GetArtifactAmount(artifact.Data.ID), Stones.NowAmount);
        Bajie.Do("RandomPlay", "Give", Gold, 100_000);
        friend.GiveArtifact(artifact, Assert.True);
        Company.Settle();
        // The inner call collects the artifact, and its reply holds the index by which Bajie has
        // it; only with that can he give it back.
        Bajie.Do("Friend", "GiveArtifact", MyID, id, Bajie.Do("Friend", "GetArtifact", MyID, 1)[1].AsInt());
        Company.Settle();
        // One less for now: what has been given back counts only once it is collected.
        Assert.Equal(owned - 1, Client.Artifact.GetArtifactAmount(id));

        var gift = friend.GetGiftList().Single();
        gift.Get(Assert.True);
        Company.Settle();
        Assert.Equal(artifact.Skills, gift.ArtifactInfo!.Skills);
        Assert.Equal((owned, FriendGiftGetStatus.AlreadyGot), (Client.Artifact.GetArtifactAmount(id), gift.GetStatus()));

        friend.GiveArtifact(gift.ArtifactInfo, Assert.True);
        friend.GiveItem(Stones, 7, Assert.True);
        friend.Delete(Assert.True);
        Company.Settle();
        // Artifact and stones are both back, since Bajie hadn't taken either; his own bag shows
        // none of the stones.
        Assert.Equal((owned, stones), (Client.Artifact.GetArtifactAmount(id), Stones.NowAmount));
        Assert.Equal(0, BajiesAmount(SoulStone));
    }

    /// <summary>
    /// Opens each dialog on a friend, lets Bajie send a gift and then end the friendship. The gift
    /// dialog must show the gift as it comes. In the end the two gift dialogs must close
    /// themselves, while the card stays open and offers friendship anew.
    /// </summary>
    [Fact]
    public void OpenDialogsOfAFriendFollowWhatTheOtherDoes()
    {
        Bajie.Do("RandomPlay", "Give", SoulStone, 5);
        Action<FriendInfo>[] dialogs = [GetGiftDialog.Show, SendGiftDialog.Show, static friend => ChatPlayerInfoDialog.Show(friend)];
        foreach (var open in dialogs)
        {
            // Needed in each round, because the round before ended the friendship.
            Befriend();
            open(Client.Friend[Bajie.ID]!);
            LetPass(0.5f);
            var dialog = UI.Dialog.CurrentScreen!;
            Bajie.Do("Friend", "GiveItem", MyID, SoulStone, 1);
            Company.Settle();
            if (dialog is GetGiftDialog gifts) Assert.Equal((1, false), (gifts.scrollContent.GetDataLength(), gifts.goEmpty.Active));
            Bajie.Do("Friend", "Delete", MyID);
            Company.Settle();
            LetPass(0.5f);
            if (dialog is PlayerCardDialog card) Assert.Equal("添加好友", card.labButton.Text);
            else Assert.True(dialog.IsDestroyed);
        }
    }

    /// <summary>
    /// Searches by name, by number and with nothing at all, which recommends somebody instead.
    /// </summary>
    [Fact]
    public void TheSearchFindsByNameAndNumberAndRecommendsStrangers()
    {
        var resident = Company.Some(1)[0];
        Assert.Equal([Bajie.ID], Find("八戒"));
        // A tab, a blank and an invisible character around the name must not keep it from being
        // found.
        Assert.Equal([Bajie.ID], Find("\t八戒\uFE0F "));
        Assert.Equal([resident.PlayerID], Find($"{resident.PlayerID} "));
        Assert.Empty(Find("%' OR 1=1"));
        Assert.Equal(Bajie.ID, Find("")[0]); // who plays right now
        Befriend();
        // Once Bajie is a friend, ten others are still recommended, not counting him or the
        // player.
        Assert.Equal(10, Find("").Except([Bajie.ID, MyID]).Count());

        static string[] Find(string text)
        {
            // Filled by the reply, which is in once Settle returns.
            string[] found = [];
            Client.Friend.FindFriend(text, (_, players) => found = [.. players!.Select(player => player.PlayerID)]);
            Company.Settle();
            return found;
        }
    }

    /// <summary>
    /// A heading is two entries, the time of the day's newest log and a null, followed by that
    /// day's logs. Three logs over two days thus make seven entries. The log at midnight itself
    /// belongs to the new day, the one a second earlier to the day before.
    /// </summary>
    [Fact]
    public void TheLogHasAHeadingForEachDayOnTheServersWall()
    {
        // In universal time this is four in the afternoon, so the days are cut by a clock eight
        // hours ahead of it, whatever zone the test runs in.
        const long midnight = 1704211200;
        List<FriendLog> logs = [Log(midnight + 5), Log(midnight), Log(midnight - 1)];
        Assert.Equal([midnight + 5, null, logs[0], logs[1], midnight - 1, null, logs[2]], FriendLogDialog.WithDays(logs));
        Assert.StartsWith("<color=#FFFFFF><<b>贼</color> 向我赠送了 <color=#FFFFFF>2</color>", logs[0].GetDescription("FFFFFF"));

        static FriendLog Log(long time) => new(new() { ["Time"] = time, ["Player"] = "<b>贼", ["Count"] = 2, ["Type"] = SoulStone });
    }

    /// <summary>
    /// The purse is set to a single stone, so one gift empties the stack and the open dialog must
    /// list one item less.
    /// </summary>
    [Fact]
    public void AStackThatIsGivenWholeIsNoLongerOffered()
    {
        var friend = Befriend();
        Purse.Set(SoulStone, 1);
        SendGiftDialog.Show(friend);
        LetPass(1);
        var dialog = (SendGiftDialog)UI.Dialog.CurrentScreen!;
        int offered = dialog.scrollItems.GetDataLength();
        dialog.Choose(Client.Bag[SoulStone]);
        dialog.SendButton();
        LetPass(1);
        Assert.Equal((0, offered - 1), (Purse.Of(SoulStone), dialog.scrollItems.GetDataLength()));
    }

    /// <summary>
    /// One press of Enter chooses the item in focus and must move the focus to the buttons for the
    /// amount. Two stones are set so that there is an amount to choose.
    /// </summary>
    [Fact]
    public void WithKeysTheChoiceOfAGiftLeadsOnToHowMany()
    {
        var friend = Befriend();
        Purse.Set(SoulStone, 2);
        FocusManager.Ins.Enable = true;
        SendGiftDialog.Show(friend);
        LetPass(1);
        Remote.Press(Key.Enter);
        var dialog = (SendGiftDialog)UI.Dialog.CurrentScreen!;
        Assert.NotNull(dialog.Chosen);
        Assert.Equal(dialog.amount.less.Node, FocusManager.Ins.CurrentFocusItem?.Node);
    }

    /// <summary>
    /// Has Bajie ask and the own player accept. No other request may be waiting, or Single throws.
    /// The friend returned belongs to this friendship; after a deletion it has to be fetched again.
    /// </summary>
    FriendInfo Befriend()
    {
        Bajie.Do("Friend", "Request", MyID);
        Company.Settle();
        Client.Friend.RequestList.Single().Accept(Assert.True);
        Company.Settle();
        return Client.Friend[Bajie.ID]!;
    }

    /// <summary>
    /// Sends each case as a request of Bajie's and compares the reason in the answer. Assert.All
    /// tries all the cases before it fails, so one run shows each reason that differs.
    /// </summary>
    void Refuses(params (string Action, JToken[] Parameters, string Why)[] cases) =>
        Assert.All(cases, told => Assert.Equal(told.Why, Bajie.Ask("Friend", told.Action, told.Parameters).Info));

    /// <summary>
    /// Reads the amount from Bajie's stored document; an item that has no entry there counts as 0.
    /// </summary>
    int BajiesAmount(int item)
    {
        Bajie.Return();
        return Bajie.Document.Get($"Bag.{item}.Amount").OptInt(0);
    }
}
