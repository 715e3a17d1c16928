/*
 * Plays the activities as a player would: a Fairgoer is set down at a chosen date, presses names
 * and texts on the stage, and compares what was gained and what can be read. The date decides
 * which activities are on, and Wait moves the clock by days or parts of them. Where the board
 * would not offer a button, Asks sends the request itself, to see that the server refuses it too.
 * Item counts come from Held and carry on through a test, so the order of its steps matters. The
 * last test goes through a whole PlayedGame instead.
 */
using System.Text;
using System.Text.RegularExpressions;
using static Game.Tests.Features.Fairgoer;

namespace Game.Tests.Features;

/// <summary>Every kind of activity, by pressing.</summary>
public sealed class ActivityPlayTests
{
    /// <summary>
    /// Item IDs. ActivityTablesTests counts the same sparks under a number of its own, so the two
    /// have to change together.
    /// </summary>
    const int Voucher = 31100, Spark = 9022001;
    const string NewbieTab = "NewbieTab", LimitedTab = "LimitedTab";

    static readonly DateTime wednesday = new(2024, 1, 31, 12, 0, 0); // in the week of the altar

    /// <summary>
    /// Goes from Wednesday to Friday with three wins and one voucher a day, then over the weekend
    /// to Monday. Progress starts again at 0/3 each day, while the exchange stays sold out until
    /// the week turns.
    /// </summary>
    [Fact]
    public void DailyTasksComeAgainEachDayAndTheirVouchersAreExchangedEachWeek()
    {
        using var me = new Fairgoer(wednesday);
        me.Press("ActivityListName");
        me.PressOn("走几步", "Name");
        me.Read("任务尚未完成");
        for (int day = 0; day < 2; day++)
        {
            me.Stage.Escape();
            me.Win(3);
            Assert.True(Client.Activity.DailyNotifyMark);
            me.Press("ActivityListName");
            Assert.Equal(1, me.Claim("走几步", Voucher));
            me.Read("已 领 取");
            // The reward has just been taken, so a second request for the same day has to fail.
            Assert.False(me.Asks("Activity", "GetTaskReward", 11, 1));
            me.Wait(1);
            me.Read("0/3");
        }

        me.Press("以券易物");
        me.PressOn("一把元宝", "Claim");
        me.Read("所需物品不足");
        // With the two vouchers earned there are now 12, and the exchange takes 6. The next
        // request is therefore refused for its limit and not for want of vouchers, and the last 6
        // go on Monday.
        me.Give(Voucher, 10);
        Assert.Equal((30, 6), (me.Exchange("一把元宝", Gem), Held(Voucher)));
        me.Read("已兑完");
        Assert.False(me.Asks("Activity", "Exchange", 12, 1));
        me.Wait(3); // over Sunday night, with the board open
        Assert.Equal((30, 0), (me.Exchange("一把元宝", Gem), Held(Voucher)));
        me.Stage.Escape();
        Assert.True(MainUI.IsBare);
    }

    /// <summary>
    /// Sixty wins complete several tasks, and one press brings their gold together: 15000, of which
    /// the first task's share is 5000, as the next test shows. With nothing left to take, the
    /// button has to go.
    /// </summary>
    [Fact]
    public void SeveralRewardsOfAnActivityAreTakenAtOnePress()
    {
        using var me = new Fairgoer(new(2024, 1, 22, 12, 0, 0)); // the week of the road
        me.Win(60);
        me.Press("ActivityListName", LimitedTab);
        Assert.Equal(15000, me.Gain(Gold, "任务完成", () => me.Press("一键领取")));
        Assert.DoesNotContain("一键领取", me.Stage.Texts());
    }

    /// <summary>
    /// Neither the 50 wins of the day before nor the 500 that the client reports may count: the
    /// reward is still refused, and after 20 wins the next task reads 20/60. A week later the
    /// activity is gone, and four weeks after its start it is back at 0/20.
    /// </summary>
    [Fact]
    public void ALimitedActivityCountsOnlyWhatIsDoneInItsRun()
    {
        using var me = new Fairgoer(new(2024, 1, 21, 12, 0, 0)); // the day before the week of the road
        me.Win(50);
        me.Wait(1);
        Assert.True(me.Asks("Activity", "SetTaskStat", 21, "PlayCampaign", 500));
        Assert.False(me.Asks("Activity", "GetTaskReward", 21, 1));
        me.Win(20);
        me.Press("ActivityListName", LimitedTab);
        Assert.Equal(5000, me.Claim("十里长亭", Gold));
        me.Read("20/60");

        me.Wait(7);
        Assert.Null(Client.Activity[21]);
        me.Wait(21);
        me.Read("0/20");
        me.Press("去副本");
        me.Stage.Run(2); // the clouds close first
        me.Read("西行图");
    }

    /// <summary>
    /// Follows one festival from its notice to its end. It starts on the 15th at midnight, 36 hours
    /// after the first look, which reads as one day. Tasks can be seen before that but not done.
    /// </summary>
    [Fact]
    public void AFestivalIsAnnouncedOpensByTheClockAndGoes()
    {
        using var me = new Fairgoer(new(2024, 9, 13, 12, 0, 0)); // four days before the full moon
        me.Press("FestivalListName");
        me.Read("1天后开始");
        me.PressOn("过节也赶路", "Name");
        me.Read("任务尚未开启");
        me.Stage.Escape();
        Assert.Single(LoadingImage.Pictures);

        for (int day = 0; day < 3; day++)
        {
            // The first wait leads to noon of the opening day, the later ones to noon of the next,
            // so three days in a row are played. The task for coming daily needs all three.
            me.Wait(day == 0 ? 2 : 1);
            me.Win(5);
            me.Do("FinishDailyTask", 3, new TaskRewarded(700001) { What = EventEnum.Task_GetDailyTaskReward });
            me.Press("FestivalListName");
            Assert.Equal(8, me.Claim("过节也赶路", Spark) + me.Claim("过节也记账", Spark));
            me.Stage.Escape();
        }
        me.Press("FestivalListName");
        Assert.Equal(10, me.Claim("天天都来", Spark));
        Assert.Equal(10, me.Exchange("节礼", 40200));
        // It is now a little past noon on the 19th, and the end comes at midnight: about 11 hours
        // and 45 minutes are left, shown as 11. Another 0.05 of a day is 72 minutes and leaves 10.
        me.Wait(2.01);
        me.Read("11小时后结束");
        me.Wait(0.05);
        me.Read("10小时后结束");
        // One second after the end, with the board still open: its rows must change by themselves,
        // without being opened again.
        me.Clock.Time = new(2024, 9, 20, 0, 0, 1);
        me.Stage.Run(2);
        Assert.Contains(Studio.Find<TaskSlip>(UI.Dialog.Node), static row => row.labProgress.Text == "已结束");
        me.Stage.Escape();
        me.Wait(3);
        Assert.DoesNotContain("节日活动", me.Stage.Texts());
        Assert.False(Client.Activity.FestivalNotifyMark);
        Assert.Empty(LoadingImage.Pictures);
    }

    /// <summary>
    /// The five wins leave a reward waiting near the top of the page, which could draw the view up
    /// to it when the rows are filled again after the exchange.
    /// </summary>
    [Fact]
    public void AnExchangeLeavesThePageWhereItIsWhileARewardWaitsHigherUp()
    {
        using var me = new Fairgoer(new(2024, 9, 16, 12, 0, 0));
        me.Win(5);
        me.Give(Spark, 50);
        me.Press("FestivalListName");
        var page = Studio.Find<ActivityRows>(UI.Dialog.Node).Single(static rows => rows.IsWorking).Node.GetAbove<ScrollView>()!;
        Assert.Equal(0, page.Offset.Y, 1f);
        me.PressOn("节礼", "Claim");
        float place = page.Offset.Y;
        // Makes sure that the page has really moved down. At an offset of 0 the last comparison
        // would hold even if the page had jumped to the top.
        Assert.InRange(place, 20, page.Range.Y);
        me.Press("兑换", "确定");
        me.Stage.Run(1);
        Assert.Equal(place, page.Offset.Y, 1f);
    }

    /// <summary>
    /// The frame costs 25 of the 60 sparks. 354 days on, the lantern festival of the next year is
    /// open, and the offer is refused because the frame is already held; the 35 sparks left show
    /// that nothing was taken.
    /// </summary>
    [Fact]
    public void NobodyPaysAgainForTheFrameThatTheyHaveFromLastYear()
    {
        using var me = new Fairgoer(new(2024, 2, 24, 12, 0, 0));
        me.Give(Spark, 60);
        me.Press("FestivalListName");
        Assert.Equal(1, me.Exchange("流火", 32102));
        me.Stage.Escape();
        me.Wait(354);
        me.Press("FestivalListName");
        me.PressOn("流火", "Claim");
        me.Read("您已拥有流火头像框");
        Assert.Equal(35, Held(Spark));
    }

    /// <summary>
    /// Plays eight festivals in the order of the year, as the clock only goes forward. In each the
    /// tasks, the box and the exchanges have to be open again, while the sparks left over are
    /// carried into the next. The 240 tickets are enough for one box of 30 in each.
    /// </summary>
    [Fact]
    public void EachFestivalOfAYearBeginsAnewAndLeavesTheSparksToTheNext()
    {
        using var me = new Fairgoer(new(2024, 2, 1, 12, 0, 0));
        me.Give(CashTicket, 8 * 30);
        foreach (var (title, month, day, days) in new[]
        {
            ("新春守岁", 2, 9, 8), ("元宵灯会", 2, 22, 5), ("清明踏青", 4, 3, 5), ("端午竞渡", 6, 8, 5), ("七夕鹊桥", 8, 8, 5), ("中秋望月", 9, 15, 5),
            ("重阳登高", 10, 9, 5), ("冬至长夜", 12, 21, 12),
        })
        {
            var start = new DateTime(2024, month, day);
            int sparks = Held(Spark);
            // Noon of the day before. Only the coming festival may be listed, so the last one has
            // to be gone by then.
            WaitUntil(start.AddHours(-12));
            Assert.Equal([title], Client.Activity.GetActivityList(ActivityType.Festival).Select(static festival => festival.Title));
            for (int played = 0; played < 3; played++)
            {
                WaitUntil(start.AddDays(played).AddHours(12));
                me.Win(5);
                me.Do("FinishDailyTask", 3, new TaskRewarded(700001) { What = EventEnum.Task_GetDailyTaskReward });
                me.Press("FestivalListName");
                Assert.Equal(8, me.Claim("过节也赶路", Spark) + me.Claim("过节也记账", Spark));
                // The board stays open on the third day, because the presses that follow need it.
                if (played < 2) me.Stage.Escape();
            }
            Assert.Equal(10, me.Claim("天天都来", Spark));
            Assert.Equal(300, me.Buy(Gem, () => me.PressOn("节日礼盒", "Buy")));
            Assert.Equal((10, 25), (me.Exchange("节礼", 40200), me.Exchange("红包", Gem)));
            // Three days of 8, then 10 for coming daily and 25 with the box, less 28 for the two
            // exchanges: each festival leaves 31 sparks more than it found.
            Assert.Equal(sparks + 3 * 8 + 10 + 25 - 20 - 8, Held(Spark));
            WaitUntil(start.AddDays(days).AddMinutes(1)); // with the board open
            me.Stage.Escape();
            Assert.False(Client.Activity.FestivalNotifyMark);
        }

        void WaitUntil(DateTime time) => me.Wait((time - me.Clock.Time).TotalDays);
    }

    /// <summary>
    /// Two days pass after each gift, yet only one more gift opens: when the second is taken, the
    /// third is still refused. After the last one the pages that are done or over have left the
    /// tab, and two remain.
    /// </summary>
    [Fact]
    public void ANewcomerIsGivenSevenDaysAndPagesGoWhenTheyAreDoneOrOver()
    {
        using var me = new Fairgoer(wednesday);
        me.Press("ActivityListName", NewbieTab, "西行头一程");
        Assert.Equal(10_000, me.Claim("过了竹里", Gold));
        me.Press("新客小铺");
        // Exchange returns the change in the item named. Here that is the gems paid and not the
        // goods, hence the minus.
        Assert.Equal(-30, me.Exchange("精魄", Gem));
        me.Press("初来七日");
        foreach (var gift in Client.Activity.GetLocalActivityInfo(1)!.GetTaskList())
        {
            Assert.False(me.Asks("LocalActivity", "GetTaskReward", 1, gift.Data.ID + 1));
            Assert.Equal(gift.Data.RewardList[0].Amount, me.Claim(gift.Data.Name, gift.Data.RewardList[0].Data.ID));
            me.Wait(2);
        }
        Assert.Equal(["成长基金", "等级礼包"], Studio.Find<AnnouncementItem>(UI.Dialog.Node).Select(static row => row.labTitle.Text).Order());
        Assert.False(me.Asks("LocalActivity", "GetTaskReward", 2, 1));
    }

    /// <summary>
    /// Saturday and Sunday each allow one daily package of 6 tickets, then the weekend market sells
    /// one of 12, which leaves 76 of 100. A second order on the same day is refused by the board
    /// and by the server.
    /// </summary>
    [Fact]
    public void PackagesAreSoldUpToTheirLimitAndTheDailyOnesAgainTomorrow()
    {
        using var me = new Fairgoer(new(2024, 1, 6, 12, 0, 0)); // a Saturday
        me.Give(CashTicket, 100);
        me.Press("ActivityListName", "每日礼包");
        for (int day = 0; day < 2; day++)
        {
            if (day > 0) me.Wait(1);
            Assert.Equal(60, me.Buy(Gem, () => me.PressOn("干粮包", "Buy")));
            me.Read("限购 1/1");
            me.PressOn("干粮包", "Buy");
            me.Read("已到达购买次数上限");
            Assert.False(me.Asks("Activity", "RequestGiftPackageOrder", 14, 1));
        }
        me.Press(LimitedTab, "周末集市");
        me.PressOn("赶集包", "Box");
        Assert.Equal(40_000, me.Buy(Gold, () => me.Press("Buy")));
        me.Read("限购 1/2");
        Assert.Equal(100 - 6 - 6 - 12, Held(CashTicket));
        Assert.False(me.Asks("Activity", "GetTaskReward", 25, 2));
    }

    /// <summary>
    /// With orders switched off only cash tickets can pay, so the tickets spent show the price
    /// asked. The 6 are just enough for the cheaper package; after two days another costs its full
    /// 30, and the remaining 68 buy the fund.
    /// </summary>
    [Fact]
    public void ALevelsPackageIsCheaperForTwoDaysAndAFundOpensItsSteps()
    {
        using var me = new Fairgoer(wednesday);
        me.Give(CashTicket, 6);
        Client.Config.IsOrderEnable = false; // so the tickets have to do, and they do for the cheaper price
        me.Press("ActivityListName", NewbieTab, "等级礼包");
        me.Read("折上折：6元");
        Assert.Equal((120, 0), (me.Buy(Gem, () => me.PressOn("10级行囊", "Buy")), Held(CashTicket)));
        me.Read("已购买");
        me.PressOn("40级宝匣", "Buy");
        // The player is at level 30, as the 30/40 at the end shows, so the package for level 40 is
        // closed on the board and for a direct request.
        me.Read("活动礼包未开启，暂不可购买");
        Assert.False(me.Asks("LocalActivity", "RequestGiftPackageOrder", 4, 3));

        me.Wait(2.1);
        me.Asks("LocalActivity", "SetTaskStat", 4, "At_Level_25", Client.System.NowTimeStamp); // which doesn't bring the hours back
        me.PressOn("25级药箱", "Buy");
        me.Read("支付功能未开启");
        me.Give(CashTicket, 30 + 68);
        Assert.Equal(-30, me.Buy(CashTicket, () => me.PressOn("25级药箱", "Buy")));

        me.Press("成长基金");
        // The fund's steps pay nothing before it is bought, even those whose level has been
        // reached. After the purchase those for levels 10 and 30 can be taken.
        Assert.False(me.Asks("LocalActivity", "GetTaskReward", 3, 2));
        me.Press("68元", "用券支付");
        me.Read("购买成功");
        Assert.DoesNotContain("68元", me.Stage.Texts());
        Assert.Equal((250, 450), (me.Claim("10级的那一份", Gem), me.Claim("30级的那一份", Gem)));
        me.Read("30/40");
    }

    /// <summary>
    /// The first reward is free to take, but the second is refused although the count for it may be
    /// full, since the player's own VIP level is too low. Pressing that row leads on to the VIP
    /// page.
    /// </summary>
    [Fact]
    public void TheCountOfVipsPaysOnlyThoseWhoAreFarEnoughThemselves()
    {
        using var me = new Fairgoer(wednesday);
        me.Press("ActivityListName", "众人拾柴");
        Assert.Equal(10_000, me.Claim("VIP1满座", Gold));
        Assert.False(me.Asks("Activity", "GetTaskReward", 16, 2));
        me.PressOn("VIP3满座", "Name");
        me.Press("查看VIP");
        me.Read("充  值");
    }

    /// <summary>
    /// Reads the answers from the script itself: the last two words of each riddle's line, put into
    /// one flat list. A line written in another form is not matched and so would go unchecked.
    /// </summary>
    static string[] Answers =>
        [.. Regex.Matches(File.ReadAllText(Path.Combine(DataFolder.Content, "lua/Activities/Riddles.lua")), """, "(\w+)", "(\w+)" },""")
            .SelectMany(static answer => new[] { answer.Groups[1].Value, answer.Groups[2].Value })];

    /// <summary>
    /// The page shows another riddle the next day. Once its answer has been used as a code, the
    /// page tells the solution and drops the way to the code box until the day after. When all
    /// riddles are solved, the activity leaves the posters but stays on the normal list.
    /// </summary>
    [Fact]
    public void TheRiddlesScriptWritesOneEachDayWhoseAnswerIsACode()
    {
        using var me = new Fairgoer(new(2024, 1, 7, 12, 0, 0));
        Assert.True(IsOnPosters());
        me.Press("ActivityListName", "今日灯谜");
        Assert.Contains(me.Stage.Texts(), static text => text.Contains("竹做骨头纸做衣"));
        me.Wait(1);
        Assert.Contains(me.Stage.Texts(), static text => text.Contains("灯灭它先溜"));
        me.Press("去对谜底");
        Assert.Equal(10, me.Gain(Gem, "成功兑换", () => Tell("影子")));
        // Four refusals with a text of their own: the same code again, another code of the same
        // type, an unknown one, and a blank.
        foreach (var (code, answer) in new[]
            { ("影子", "已使用过该兑换码"), ("Ying Zi", "您已使用过此类型兑换码，不能再次使用"), ("镜子", "兑换码不存在或已过期"), (" ", "请输入兑换码") })
        {
            Tell(code);
            me.Read(answer);
        }
        me.Stage.Escape();
        Assert.Contains(me.Stage.Texts(), static text => text.Contains("谜底是“影子”"));
        Assert.DoesNotContain("去对谜底", me.Stage.Texts());
        me.Wait(1);
        Assert.Contains("去对谜底", me.Stage.Texts());

        // Sends the ASCII spellings straight to the server, in capitals, so that the riddles need
        // not be played one day each. The script notices only when it writes the next day's page,
        // hence the wait below.
        foreach (string spelled in Answers.Where(static answer => Ascii.IsValid(answer)))
            Client.System.UseRewardCode(spelled.ToUpperInvariant(), static (isDone, _, _) => Assert.True(isDone));
        me.Stage.Run();
        me.Wait(1);
        Assert.Contains(me.Stage.Texts(), static text => text.Contains("灯谜都让你猜完了"));
        Assert.False(IsOnPosters());
        me.Stage.Return();
        Assert.False(IsOnPosters());
        Assert.Contains("灯谜都让你猜完了", Client.Activity.GetActivityList(ActivityType.Normal)
            .Single(static activity => activity.Title == "今日灯谜").Detail);

        static bool IsOnPosters() =>
            Client.Activity.GetActivityList(ActivityType.Notice).Exists(static poster => poster.Title == "今日灯谜");

        // Needs a dialog with exactly one text field; Single throws otherwise.
        void Tell(string code)
        {
            Studio.Find<TextField>(UI.Dialog.Node).Single().Text = code;
            me.Press("JadeButton");
        }
    }

    /// <summary>
    /// A riddle whose answer is missing from the RewardCode table could not be solved. The first
    /// check is needed because an expression that matches nothing would let the second one pass.
    /// </summary>
    [Fact]
    public void EachRiddlesAnswerIsACode()
    {
        Assert.NotEmpty(Answers);
        Assert.Empty(Answers.Except(Tables.ShippedTables.All["RewardCode"].Select(static row => row["Code"]!.ToString())));
    }

    /// <summary>
    /// Goes from the first payment to its two rewards: the hero, and the gold for the month's
    /// total. It waits for each effect before going on, as the answers take their time.
    /// </summary>
    [Fact]
    public void TheFirstRechargeBringsAHeroAndCountsForTheMonth() => PlayedGame.Play(Account.New, game =>
    {
        game.ClickOn("FirstRechargeName");
        game.Read("充值6元及以上送");
        game.Click("前往");
        game.Click("一匣元宝");
        game.Click("测试支付");
        game.Read("VIP升级");
        game.Click("确定");
        game.Until(static () => MainLockFuncController.ShowNewFuncList.Count == 0);
        game.Press(Key.Escape);
        game.Until(static () => Client.IAP.FirstRechargeNotifyMark);
        game.Click("领取奖励");
        game.Until(static () => Client.Me.GetMyHero(8017) is not null);
        game.Run(1);
        // Several screens may lie on top of each other, so Escape is pressed again and again until
        // only the main screen is left.
        game.Until(() =>
        {
            game.Press(Key.Escape);
            return MainUI.IsBare;
        });
        game.Until(static () => Studio.Find<FirstRechargeName>(UI.Dialog.Node).Count == 0);

        int gold = Held(Gold);
        game.ClickOn("ActivityListName");
        game.Click("本月累充");
        game.Click("领取奖励");
        game.Until(() => Held(Gold) == gold + 30_000);
    });
}
