/*
 * Drives one signed-in game against other accounts, which send their requests straight to the
 * realm and act as guild mates, officers or masters. The constructor gives the stage and the test
 * one shared clock, and Dispose ends the stage. Requests made through Client or a GuildInfo bring
 * their results in callbacks, so a test lets Settle or stage.Run pass before it asserts. Pages
 * that are already open are given time to ask again by running the stage, while Pass moves only
 * the clock.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;
using static Game.Tests.Features.GuildShortcuts;

namespace Game.Tests.Features;

public sealed class GuildTests : IDisposable
{
    /// <summary>
    /// Starts at midday, twelve hours from midnight on either side, so a test crosses into another
    /// day only when it moves the clock far.
    /// </summary>
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    readonly SignedInStage stage;

    /// <summary>
    /// Field initialisers run before this body, so the stage receives the very clock that Pass
    /// moves later.
    /// </summary>
    public GuildTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TwoAccountsShareAGuildWithAllItsNews()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        var guild = Found();
        // Clears what could light the mark beforehand: requests already waiting, unread tasks and
        // the fight's sign-up. After that only Bajie's request can turn it on, and Single below
        // finds just that one.
        guild.GetRequestJoinList((_, requests) => Array.ForEach([.. requests!], request => request.Refuce(null)));
        Settle();
        Client.GuildTask.Read();
        GuildFights.SignUp();
        Assert.False(Client.Guild.NotifyMark);

        // The first value tells whether the asker got in at once. A new guild leaves the request
        // to an officer, so it is false here, whereas the open guild answers true.
        Assert.False(bajie.Do("Guild", "RequestJoinGuild", guild.ID)[0].AsBool());
        Settle();
        Assert.True(Client.Guild.NotifyMark);
        PlayerInfo? asker = null;
        // Accept is sent from inside the list's callback, so the Settle that follows has to carry
        // two answers in turn before asker and its guild can be checked.
        guild.GetRequestJoinList((_, requests) =>
        {
            var request = requests!.Single();
            request.Accept(null);
            asker = request;
        });
        Settle();
        Assert.Equal(guild, asker!.Guild);
        Assert.Equal("花果山", bajie.Hear("Guild.OnAccept")[1].AsString());
        // The founder and Bajie make two, and the mark goes out again once no request is left.
        Assert.Equal((2, false), (guild.CurrentMembers, Client.Guild.NotifyMark.IsNotify));

        bajie.Do("GuildChat", "Send", "有饭吗");
        guild.GetMember(bajie.ID)!.SetAsMaster(null);
        guild.ChangeName("高老庄", null);
        Settle();
        Assert.Equal(bajie.ID, bajie.Hear("Guild.OnMasterChange")[0].AsString());
        Assert.Equal(("有饭吗", true), (Client.Chat.GuildChat.MsgList.Single().Msg, Client.Chat.GuildChat.NotifyMark.IsNotify));
        // Leaving and returning gives Bajie a new document, so the name read next is the one kept
        // for the guild, not one told to him while he was there.
        bajie.Leave();
        bajie.Return();
        Assert.Equal("高老庄", bajie.Document["Player"]["Guild"]["Name"].AsString());

        bajie.Do("Guild", "ChangeDuty", Client.Me.PlayerID, (int)GuildDuty.Member);
        Settle();
        Assert.Contains("帮众", Client.Me.GetHeadName());
        bajie.Do("Guild", "KickoutMember", Client.Me.PlayerID);
        // Sent after the removal, so it must not arrive. A count of 0 shows both that this line
        // stayed away and that the earlier one was cleared with the guild.
        bajie.Do("GuildChat", "Send", "他走了");
        Settle();
        Assert.Equal((null, 0, false), (Client.Me.Guild, Client.Chat.GuildChat.MsgList.Count, Client.Chat.GuildChat.NotifyMark.IsNotify));

        // The search text has a space and an invisible variation selector inside the name, and
        // still has to find the guild.
        Assert.Single(bajie.Do("Guild", "FindGuild", "高老 庄\uFE0F")[0].AsArray());
        bajie.Do("Guild", "DismissGuild");
        Assert.Empty(bajie.Do("Guild", "FindGuild", guild.ID)[0].AsArray());
    }

    [Fact]
    public void OpenPagesTellWhatOthersDoInTheGuild()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        var guild = Join(GuildDuty.Master);
        bajie.Do("GuildShortcut", "Join", guild.ID, (int)GuildDuty.Elder);
        GuildBoard.Show();
        stage.Run(1);
        bajie.Do("Guild", "ChangeNotice", "今晚巡山");
        // Nobody touches the page in these eleven seconds, so the new notice can appear only if
        // the open board asks again by itself.
        stage.Run(11);
        Assert.Contains("今晚巡山", stage.Texts());

        GuildMemberManageDialog.Show();
        stage.Run(1);
        bajie.Do("RandomPlay", "Give", Post.Gold, 1_000_000);
        bajie.Do("Guild", "Pray", 1);
        stage.Run(11);
        int brought = guild.GetMember(bajie.ID)!.TodayDevote;
        // Guards the text check below: with a contribution of 0 the page could match without
        // having heard of the prayer.
        Assert.NotEqual(0, brought);
        Assert.Contains($"今日贡献：{brought}", stage.Texts());
    }

    /// <summary>
    /// Both answers must have the same effect on the open list, because either way the request no
    /// longer waits.
    /// </summary>
    [Theory, InlineData("RefuceJoin"), InlineData("AcceptJoin")]
    public void WhomAnotherOfficerHasAnsweredLeavesTheOpenList(string answer)
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        using var sanzang = new OtherPlayer("Sanzang", "三藏");
        var guild = Join(GuildDuty.Master, OnRequest);
        bajie.Do("GuildShortcut", "Join", guild.ID, (int)GuildDuty.Elder);
        sanzang.Do("Guild", "RequestJoinGuild", guild.ID);
        GuildBoard.Show();
        stage.Run(1);
        GuildApplyRecordDialog.Show();
        stage.Run(1);
        Assert.True(IsAsking());
        bajie.Do("Guild", answer, sanzang.ID);
        stage.Run(11);
        Assert.False(IsAsking());

        // IsWorking is tested first, so Info is read only from rows in use.
        bool IsAsking() =>
            Studio.Find<GuildApplyRecordItem>(UI.Dialog.Node).Any(row => row.IsWorking && row.Info.PlayerID == sanzang.ID);
    }

    [Fact]
    public void WhoHasLostTheirPostIsNotToldSoAgainAndAgainByTheOpenList()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        var guild = Join(GuildDuty.Elder, OnRequest);
        bajie.Do("GuildShortcut", "Join", guild.ID, (int)GuildDuty.Master);
        GuildBoard.Show();
        stage.Run(1);
        GuildApplyRecordDialog.Show();
        stage.Run(1);
        bajie.Do("Guild", "ChangeDuty", Client.Me.PlayerID, (int)GuildDuty.Member);
        // Looks after each second and not just at the end, since a message that comes and goes in
        // between would be missed.
        for (int second = 0; second < 11; second++)
        {
            stage.Run(1);
            Assert.DoesNotContain("此操作需要更高权限", stage.Texts());
        }
        // Shows that the game did learn of the lost post. Without this, the missing message would
        // prove nothing.
        Assert.Equal(GuildDuty.Member, guild.MyDuty);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void WhoIsSentAwayWhileAShopCoversTheHallComesBackToTheGate(bool hearsOfIt)
    {
        Join();
        GuildBoard.Show();
        stage.Run(1);
        stage.Press("商店");
        // Leaves through a bare request and not through the guild's own Leave, so the game is not
        // told by its own guild code. Refresh, in one of the two cases, brings the news before the
        // shop closes.
        Client.DataPack.Ask("GuildShortcut", "Leave", null, Assert.True);
        if (hearsOfIt) Refresh();
        stage.Run();
        stage.Escape();
        stage.Run(2);
        Assert.Equal($"{UIType.Dialog_GuildEnterBoard}", $"{UI.Dialog.CurrentStack}");
        // A single Escape from the gate has to reach the bare main screen, so no hall may be left
        // underneath.
        stage.Escape();
        PlayedLevel.Until(static () => MainUI.IsBare);
    }

    /// <summary>
    /// Tells two failures apart. Accepting without the needed post leaves the request open in the
    /// list, so it can be tried again. Accepting someone who has joined another guild marks it as
    /// gone, but not as refused.
    /// </summary>
    [Fact, Logs("该申请已失效")]
    public void ARequestStaysOpenAfterAFailureUnlessItsSenderHasGoneElsewhere()
    {
        using var bajie = new OtherPlayer("Bajie");
        using var master = new OtherPlayer("Sanzang");
        master.Do("GuildShortcut", "Join", OnRequest, (int)GuildDuty.Master);
        var guild = Join(GuildDuty.Elder, OnRequest);
        bajie.Do("Guild", "RequestJoinGuild", OnRequest);
        guild.GetRequestJoinList(null);
        Settle();
        var request = guild.RequsetList.Single(request => request.PlayerID == bajie.ID);

        master.Do("Guild", "ChangeDuty", Client.Me.PlayerID, (int)GuildDuty.Member); // the game hasn't heard of it yet
        request.Accept(state => Assert.Equal(GuildOperationState.NetError, state));
        Settle();
        Assert.Equal((false, true, null), (request.IsDealt, guild.RequsetList.Contains(request), request.Guild));

        // Joining once more gives back the Elder's post, so the next failure comes from the asker
        // and not from missing authority.
        Join(GuildDuty.Elder, OnRequest);
        Assert.True(bajie.Do("Guild", "RequestJoinGuild", Open)[0].AsBool());
        request.Accept(null);
        Settle();
        Assert.Equal((true, false, null), (request.IsGone, request.IsRefuced, guild.GetMember(bajie.ID)));
    }

    [Fact]
    public void ChangingGuildsBringsNothingTwiceADay()
    {
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("RandomPlay", "Give", 10200, 5000);
        bajie.Do("RandomPlay", "Give", 10390, 1);
        bajie.Do("Guild", "RequestJoinGuild", Open);
        bajie.Do("Guild", "GetDailyReward");
        // The limit depends on the VIP level in the realm's member entry, and a missing entry
        // counts as level 0. The loop then uses up exactly that many prayers before the change of
        // guild.
        int limit = Client.VIP.VIPList[bajie.Do("Guild", "GetMyGuildInfo")[0]["Members"][bajie.ID]["VipLevel"].OptInt(0)].Guild_PrayLimit;
        for (int i = 0; i < limit; i++) bajie.Do("Guild", "Pray", 2);
        bajie.Do("Guild", "LeaveGuild");
        bajie.Do("Guild", "RequestJoinGuild", "1008");
        Assert.Equal("今天的俸禄已经领过了哦", bajie.Ask("Guild", "GetDailyReward").Info);
        Assert.Equal("今日祈福次数已用完", bajie.Ask("Guild", "Pray", 2).Info);
        Assert.Equal(limit, bajie.Do("Guild", "Pray", 3)[0].AsInt()); // prayer coins don't count
        // On the next day the salary must be given again. Do fails when a request is refused, so
        // the last call needs no assertion.
        Pass(days: 1);
        bajie.Do("Guild", "GetDailyReward");
    }

    [Fact]
    public void APrayerShowsWhatItBringsThoughTheGuildHasRisenUnseen()
    {
        var guild = Join(guildID: "1008");
        int coins = Client.Me.GuildCoin.Amount;
        // Taken before the twenty days pass, so it keeps the rewards of the level the game last
        // saw, while the residents raise the guild.
        var prayer = guild.BestPrayInfo;
        Pass(days: 20);
        List<RewardItemInfo>? shown = null;
        prayer.Pray(rewards => shown = rewards);
        Settle();
        int gained = Client.Me.GuildCoin.Amount - coins;
        // Proves that the guild really rose: the balance grew by more than the old prayer
        // promised. The next line then requires the shown reward to equal the real gain.
        Assert.True(gained > prayer.RewardInfos.Single(static reward => reward.Data.ItemType == ItemType.GuildCoin).Amount);
        Assert.Equal(gained, shown!.Single(static reward => reward.Data.ItemType == ItemType.GuildCoin).Amount);
    }

    [Fact]
    public void AGuildThatHasRefusedCanBeAskedAgainAtOnce()
    {
        using var master = new OtherPlayer("Sanzang");
        master.Do("GuildShortcut", "Join", OnRequest, (int)GuildDuty.Master);
        GuildDialogs.Show();
        stage.Run(1);
        stage.Press("查找帮会");
        var page = UI.Dialog.Node.GetBelow<GuildSearchBoard>()!;
        page.labInput.Text = OnRequest;
        page.SearchGuild();
        stage.Run(1);
        // The second round is the point: after a refusal the button must come back and the realm
        // must take a new request, with no waiting time between.
        for (int requests = 0; requests < 2; requests++)
        {
            stage.Press("申请加入");
            Assert.Contains("已申请", stage.Texts());
            master.Do("Guild", "RefuceJoin", Client.Me.PlayerID); // fails unless the realm has the request
            stage.Until(() => stage.Texts().Contains("申请加入"), "the way to ask again");
        }
    }

    [Fact]
    public void WhoWaitsAtTheGateIsLetIntoTheHall()
    {
        GuildDialogs.Show();
        Settle();
        Client.Guild.FindGuild(OnRequest, static (_, guilds) => guilds!.Single().RequestJoin(null));
        Settle();
        Assert.IsType<GuildDialogs>(UI.Dialog.CurrentScreen);
        // 0.02 hours are 72 seconds. No officer in this test answers, so the request is taken by
        // the guild's residents, and the open gate has to turn into the hall.
        stage.Skip(clock, 0.02);
        Settle();
        Assert.Equal((OnRequest, typeof(GuildBoard)), (Client.Me.Guild?.ID, UI.Dialog.CurrentScreen?.GetType()));
    }

    [Fact]
    public void AMasterWhoStaysAwayForAWeekCanBeReplaced()
    {
        using var master = new OtherPlayer("Sanzang");
        master.Do("GuildShortcut", "Join", Open, (int)GuildDuty.Master);
        var guild = Join();
        master.Leave();
        GuildManageDialog.Show();
        stage.Run(1);
        stage.Press("申请帮主");
        Assert.Equal((true, false), (stage.Texts().Contains("帮主连续7天未上线才能申请"), NoticeTip.IsAsking));
        int gems = Client.Me.Gem.Amount;
        // Six days and one more make seven. After six the request changes nothing, and after the
        // seventh the post changes hands.
        foreach (var (days, duty) in new[] { (6, GuildDuty.Member), (1, GuildDuty.Master) })
        {
            Pass(days);
            guild.ApplytoMaster(null);
            Settle();
            Assert.Equal(duty, guild.MyDuty);
        }
        // The old master stays on as an Elder, and the price is paid once, so the attempt on the
        // sixth day cost nothing.
        Assert.Equal((GuildDuty.Elder, gems - Client.Guild.ApplyMasterCost), (guild.GetMember(master.ID)!.Duty, Client.Me.Gem.Amount));
    }

    [Fact]
    public void AnEmblemIsSavedWithoutTakingBackWhatAnotherOfficerHasChangedMeanwhile()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        var guild = Join(GuildDuty.Master);
        bajie.Do("GuildShortcut", "Join", Open, (int)GuildDuty.Elder);
        bajie.Do("RandomPlay", "Give", Post.Gem, 9999);
        GuildOptionDialog.Show();
        stage.Run(1);
        // These changes come after the dialog was filled, so it still shows the old name, policy
        // and level. Saving must send only what was altered in it, or it would undo them.
        bajie.Do("Guild", "ChangeName", "高老庄");
        bajie.Do("Guild", "ChangeSetting", guild.IconID, (int)GuildJoinPolicy.RefuceAll, 40);
        int emblem = Client.Guild.GetAvailableIcons().Select(static icon => icon.ID).First(id => id != guild.IconID);
        Studio.Find<GuildOptionDialog>(UI.Dialog.Node).Single().SetGuildIcon(emblem);
        stage.Press("保存");
        Assert.Contains("保存设置成功", stage.Texts());
        // Fetches the guild again, so the comparison is with what the realm holds and not with
        // what the dialog left in memory.
        Refresh();
        Assert.Equal(("高老庄", emblem, GuildJoinPolicy.RefuceAll, 40), (guild.Name, guild.IconID, guild.JoinPolicy, guild.RequireLevel));
    }

    /// <summary>
    /// One press of the save button sends emblem and name separately, so the first can succeed
    /// while the second is refused. The dialog must then compare with the guild's present emblem.
    /// Compared with the one it opened with, putting it back would look like no change.
    /// </summary>
    [Fact]
    public void AnEmblemThatWasSavedBeforeATakenNameWasRefusedCanBeTakenBack()
    {
        var guild = Join(GuildDuty.Master);
        var (name, emblem) = (guild.Name, guild.IconID);
        GuildOptionDialog.Show();
        stage.Run(1);
        var dialog = Studio.Find<GuildOptionDialog>(UI.Dialog.Node).Single();
        dialog.SetGuildIcon(Client.Guild.GetAvailableIcons().Select(static icon => icon.ID).First(id => id != emblem));
        dialog.inputName.Text = "天门守灯人";
        stage.Press("保存");
        stage.Press("确定");
        Assert.Contains("该名称已被使用", stage.Texts());
        Assert.NotEqual(emblem, guild.IconID);
        dialog.SetGuildIcon(emblem);
        dialog.inputName.Text = name;
        stage.Press("保存");
        Assert.Contains("保存设置成功", stage.Texts());
        Assert.Equal(emblem, guild.IconID);
    }

    [Fact]
    public void AGuildChangesTheCaseOfItsNameOnce()
    {
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("GuildShortcut", "Join", Open, (int)GuildDuty.Master);
        bajie.Do("RandomPlay", "Give", Post.Gem, 9999);
        // A guild may change just the case of its own name, from Lamps to LAMPS. Asking for LAMPS
        // again is refused, and so is lamps for another guild, so between guilds case makes no
        // difference.
        foreach (string name in new[] { "Lamps", "LAMPS" }) bajie.Do("Guild", "ChangeName", name);
        Assert.Equal("该名称已被使用", bajie.Ask("Guild", "ChangeName", "LAMPS").Info);
        Join(GuildDuty.Master, OnRequest);
        Client.DataPack.Ask("Guild", "ChangeName", ["lamps"], Assert.False);
        stage.Run();
    }

    [Theory]
    [InlineData("本帮规矩\n一、每天祈福\n二、首领必打\n三、有事找长老", true)]
    [InlineData("本帮规矩\n一、每天祈福\n二、首领必打\n三、晚八点帮会战\n四、七天不来请走\n五、有事找长老", false)]
    public void ANoticeKeepsItsLinesWhereThereIsRoomForThemAndIsReadableAnyway(string notice, bool hasRoom)
    {
        Join(GuildDuty.Master).ChangeNotice(notice, static state => Assert.Equal(GuildOperationState.OK, state));
        GuildBoard.Show();
        stage.Run(1);
        // Four lines fit and appear unchanged, breaks included. Six do not, so the exact text is
        // missing, yet the layout check must pass in both cases.
        Assert.Equal(hasRoom, stage.Texts().Contains(notice));
        Assert.Empty(LayoutCheck.Run([UI.Dialog.CurrentScreen!.Node]));
    }

    [Fact]
    public void TheFormForANewGuildHasRoomForManyLines()
    {
        GuildDialogs.Show();
        stage.Run(1);
        stage.Press("创建帮会");
        var form = UI.Dialog.CurrentScreen!.Node;
        // Puts a line break between eight characters, which makes eight lines.
        Studio.Find<TextField>(form).Single(static field => field.ManyLines).Text = string.Join('\n', "一二三四五六七八".AsEnumerable());
        stage.Run();
        Assert.Empty(LayoutCheck.Run([form]));
    }

    [Fact]
    public void WhoHasJustSpokenStillInvitesToTheirNewGuild()
    {
        Client.Chat.PublicChat.SendMsg("早", null);
        Found();
        Assert.Equal("早", Client.Chat.PublicChat.MsgList.Last!.Value.Msg);
        // 1e-4 days are 8.64 seconds. The invitation does not follow the greeting at once, but
        // must go out by itself after this pause.
        Pass(days: 1e-4);
        stage.Until(static () => Client.Chat.PublicChat.MsgList.Last!.Value.Type == ChatMsgType.GuildInvite, "the invitation");
    }

    [Fact]
    public void WhoIsTooYoungToFoundAGuildReadsItBeforeWriting()
    {
        Client.Me.Level.SetLevel(Client.Guild.CreateGuildRequireLevel - 1);
        GuildDialogs.Show();
        stage.Run(1);
        stage.Press("创建帮会");
        // Pressed with the form still empty: the complaint must be about the level, one below the
        // required one, and not about the missing name.
        stage.Press("立旗创建");
        Assert.Contains("玩家等级不足", stage.Texts());
    }

    [Fact]
    public void TheLogNamesItsDaysAndLetsNoMarkupThrough()
    {
        GuildLog Entry(long time) =>
            new(new JObject { ["Type"] = 6, ["Time"] = time, ["Executor"] = "<b>", ["Player"] = "阿蛮", ["Duty"] = 5 });
        // The executor's name <b> comes out as <<b>, its bracket doubled so that it is shown as
        // text and not taken as a tag.
        Assert.Equal("<color=#123456>阿蛮</color> 的职位被 <color=#123456><<b></color> 调整为：<color=#123456>长老</color>。",
            Entry(0).GetDescription("123456"));
        // A day has 86,400 seconds, so the first two entries share a day and the third, at 60,
        // falls on the one before. Each day gives its heading, a null row and then its lines.
        var rows = DayLogDialog.WithDays([Entry(90_000), Entry(86_400), Entry(60)]);
        Assert.Equal("day - line line day - line",
            string.Join(' ', rows.Select(row => row switch { null => "-", long => "day", _ => "line" })));
    }

    [Fact]
    public void ActivityShowsAsStagesWithStars()
    {
        (int Level, int Levels)[] cases = [(0, 10), (4, 10), (5, 10), (6, 10), (10, 10), (1, 1)];
        // The second value runs from 1 to 5 and starts again: of ten levels, 5 gives 5, 6 gives 1
        // and 10 gives 5. The first value is already 2 at level 5, and also at level 1 of 1.
        Assert.Equal([(1, 0), (1, 4), (2, 5), (2, 1), (2, 5), (2, 1)], cases.Select(at => GuildBoard.StageOf(at.Level, at.Levels)));
    }

    /// <summary>
    /// Runs no frames, unlike stage.Skip, so the game notices the new time only with the next
    /// request or run. Fractions of a day are allowed.
    /// </summary>
    void Pass(double days) => clock.Time = clock.Time.AddDays(days);
}
