/*
 * Tests the world boss from its timetable to its prizes: the open field, levels and ranking bands,
 * what damage the realm accepts, the mail that pays, and the boards. Each test gets its own
 * signed-in stage at 12:20, twenty minutes into the field that Lair.Field names. Time moves only
 * as a test sets the shared clock or runs the stage, and answers to requests are read after a run.
 * OtherPlayer speaks to the realm directly, where refusals can be compared word for word.
 */
using Game.Tests.Items;
using Game.Tests.Scene;
using Game.Tests.Tables;

namespace Game.Tests.Features;

/// <summary>The fields with their times and rewards, and what the realm believes and pays.</summary>
public sealed class WorldBossTests : IDisposable
{
    const int Gold = 10100, Gem = 10200;

    /// <summary>
    /// The stage is built on this same clock, so setting Time here changes the hour for all that
    /// the stage runs.
    /// </summary>
    readonly TestClock clock = Lair.ClockAt(20);
    readonly SignedInStage stage;

    public WorldBossTests() => stage = new(clock: clock);

    static WorldBossInfo Field => Lair.Field;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheCurrentFieldIsOpenOrOpensNext()
    {
        (string Time, int Field, bool IsOpen, int BeforeOpen, int SinceOpen, long Countdown)[] moments =
        [
            ("2024-01-03 11:59:59", 34, false, 1, 0, 1), ("2024-01-03 12:00:00", 34, true, 0, 0, 5400),
            ("2024-01-03 13:29:59", 34, true, 0, 5399, 1), ("2024-01-03 13:30:00", 35, false, 9000, 0, 9000),
            ("2024-01-07 23:00:00", 11, false, -601_200, 5400, 3600), // the next is that of the next week
        ];
        // Countdown runs to the closing while a field is open, 5400 seconds at 12:00, and
        // otherwise to the next opening, 9000 at 13:30 for 16:00. In the last row that opening is
        // an hour off but belongs to next week: 3600 less the week's 604,800 gives -601,200.
        foreach (var moment in moments)
        {
            clock.Time = DateTime.Parse(moment.Time);
            var field = Client.WorldBoss.GetCurrentField()!;
            Assert.Equal(moment, (moment.Time, field.ID, field.IsOpening, field.TimeBeforeOpen, field.TimeSinceOpen, field.Countdown));
        }
    }

    [Fact]
    public void DamageMakesLevelsAndPlacesMakeRewards()
    {
        // With 1000 life a level, 3000 damage is level 4 with 1000 left to the next. The boss
        // gains a level for every two of these, 50 + 3 / 2 = 51, and stops at 120. Gold is 100 + 3
        // * 12.5 = 137.5, cut to 137.
        var field = new WorldBossInfo(new() { Life = 1000, LevelMin = 50, LevelMax = 120, UpgradeInterval = 2 });
        var growing = new BossRewardItem(Gold, 100, 12.5f);
        (long Damage, int Level, long Left, int Boss, int Gold)[] steps =
            [(0, 1, 1000, 50, 100), (3000, 4, 1000, 51, 137), (4999, 5, 1, 52, 150), (5_000_000_000, 5_000_001, 1000, 120, 62_500_100)];
        foreach (var step in steps)
        {
            field.TotalDamage = step.Damage;
            Assert.Equal(step,
                (step.Damage, field.CurrentDamageLevel, field.DamageToNextLevel, field.CurrentBossLevel, growing.GetAmount(field)));
        }
        // A band is named by its last place, so place 4 falls into the band of 10. Place 0, which
        // is no ranking, and a place beyond the last band both give null.
        foreach (var (place, band) in new (int, int?)[] { (0, null), (1, 1), (3, 3), (4, 10), (1000, null) })
        {
            Field.Ranking = place;
            Assert.Equal(band, Field.GetNowReward()?.Ranking);
        }
    }

    [Fact]
    public void HeroesAreSortedOnlyWithinTheirGroup()
    {
        var team = (WorldBossTeamInfo)Lair.TeamOf(8009, 8004, 8001, 8010, null, 8002); // careers 4, 2, 1 and 2, none, 1
        team.SortHeros();
        // Groups are three places each. 8002 has a lower career than 8004 yet stays in the second
        // group, and the empty place goes behind the heroes.
        Assert.Equal([[8001, 8004, 8009], [8002, 8010, null]], team.HeroGroups.Select(group => group.Select(hero => hero?.Data.ID)));
    }

    [Fact]
    public void NoMoreIsBelievedThanTheTeamCouldDealAndAFallenTeamWaitsOrPays()
    {
        using var bajie = new OtherPlayer("Bajie");
        Assert.Equal("战斗尚未开始", bajie.Ask("WorldBoss", "ReportDamage", Lair.Noon, 500).Info);
        Assert.Equal("太古邪神已被封印", bajie.Ask("WorldBoss", "Start", Lair.Noon + 1, new JArray()).Info);
        bajie.JoinRoom();
        Assert.Equal("伤害有误", bajie.Ask("WorldBoss", "ReportDamage", Lair.Noon, -1).Info);
        // An absurd report is not refused but cut to what the realm grants, which the next call
        // reads back as the total.
        bajie.Do("WorldBoss", "ReportDamage", Lair.Noon, long.MaxValue);
        long atOnce = bajie.Do("WorldBoss", "Enter", Lair.Noon)[2]["TotalDamage"].AsLong();
        Assert.InRange(atOnce, 1000, 20_000);

        clock.Time = clock.Time.AddSeconds(20); // as long again as is granted at once
        foreach (int _ in new[] { 1, 2 }) // the second is a repeat, whose first answer was lost
        {
            var end = bajie.Do("WorldBoss", "BattleOver", Lair.Noon, long.MaxValue);
            // The allowance has doubled with the 20 seconds. Equal answers both times show that
            // the repeat adds no further damage.
            Assert.Equal((2 * atOnce, 1), (end[1].AsLong(), end[3].AsInt()));
        }
        Assert.Equal("队伍尚未复活", bajie.Ask("WorldBoss", "Start", Lair.Noon, new JArray()).Info);

        // Gems come first, as reviving costs them. The first revival only sets the balance that
        // the second is measured against, and a revived team cannot be revived again.
        bajie.Do("RandomPlay", "Give", Gem, 100);
        int gems = bajie.Do("WorldBoss", "GemRevive", Lair.Noon)[0].AsInt();
        Assert.Equal("队伍无需复活", bajie.Ask("WorldBoss", "GemRevive", Lair.Noon).Info);
        // The buff 30801 is not in the bag, so this start fails and the next one, without buffs,
        // has to begin the round.
        Assert.Equal("物品不足", bajie.Ask("WorldBoss", "Start", Lair.Noon, new JArray { 30801 }).Info);
        bajie.Do("WorldBoss", "Start", Lair.Noon, new JArray());
        // Ending the round at once, even with no damage, makes the team fall again, and this
        // revival takes 15 gems.
        bajie.Do("WorldBoss", "BattleOver", Lair.Noon, 0);
        Assert.Equal(gems - 15, bajie.Do("WorldBoss", "GemRevive", Lair.Noon)[0].AsInt());
    }

    [Fact]
    public void ARoundIsPaidOnceAfterWeeksAwayAndNotAgainWhenTheClockIsSetBack()
    {
        var during = clock.Time;
        Deal(5000);
        // The field is still open at 12:20, so nothing may have been paid yet.
        Assert.Empty(Rewards());

        clock.Time = during.AddDays(23);
        var mail = Assert.Single(Rewards());
        mail.GetContent(null);
        // The content is asked for by a request, so the stage must run before it can be read.
        stage.Run();
        var told = System.Text.RegularExpressions.Regex.Match(mail.Content!, @"1月3日12:00.*第(\d+)层.*5000点伤害，排第(\d+)名");
        (Field.TotalDamage, Field.Ranking) = ((int.Parse(told.Groups[1].Value) - 1) * Field.Data.Life, int.Parse(told.Groups[2].Value));
        int gold = Purse.Of(Gold);
        // The prize is the ranking band's gold, grown by level, plus the share for taking part.
        int promised = Field.GetNowReward()!.Rewards[0].GetAmount(Field) + Field.Data.ShareRewardList[0].Rewards[0].Amount;
        mail.GetAttachment(null);
        stage.Run();
        Assert.Equal(gold + promised, Purse.Of(Gold));
        Assert.InRange(Field.CurrentDamageLevel, 20, 45); // what the table says of the residents

        // Back in a round already paid, a new start must be refused; otherwise the same field
        // could pay twice.
        clock.Time = during;
        stage.Return();
        Field.Start(Assert.False);
        stage.Run();
        Assert.Contains("本场奖励已经发放", stage.Texts());
        clock.Time = during.AddDays(30);
        // A second payment would arrive as an unread mail, while the first has been read above.
        Assert.All(Rewards(), static old => Assert.True(old.IsRead));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void TheMainScreenTellsOfThePrizeAlsoAfterANewLogin(bool isNew)
    {
        Deal(5000);
        if (isNew) stage.Return();
        UI.EventMgr.RegisterListener();
        // 13:32, two minutes after the field has closed.
        clock.Time = Lair.ClockAt(92).Time;
        stage.Until(() => stage.Texts().Contains("收到新的邮件，请注意查收"), "the news of the prize");
    }

    [Fact]
    public void TwoRoundsADayKeepToTheirShareOfTheIncome()
    {
        // Thirty lives of damage make level 31, at which the growing rewards are reckoned for each
        // band.
        Field.TotalDamage = 30 * Field.Data.Life;
        var bands = Field.Data.RewardList;
        // Pairs a player's level with the band he is taken to reach: the last at 25, the first at
        // 100. Ranking and share rewards of one item are summed before they are compared, and two
        // rounds must bring 3 to 18 percent of a day's income.
        foreach (var (level, band) in new[] { (25, bands[^1]), (60, bands[3]), (100, bands[0]) })
        foreach (var same in band.Rewards.Select(goods => new ItemAmount(goods.Data, goods.GetAmount(Field)))
            .Concat(Field.Data.ShareRewardList.SelectMany(static share => share.Rewards)).GroupBy(static goods => goods.Data.ID))
        {
            double income = ShippedTables.All.Number("DailyIncome", "ADay", ("Level", level), ("ItemID", same.Key));
            Assert.InRange(2 * same.Sum(static goods => goods.Amount) / income, 0.03, 0.18);
        }
    }

    [Fact]
    public void BuffsAreBoughtUpToTheirLimit()
    {
        var drum = ModBoss.GetBuff(30801)!;
        // With 18 of at most 20 held, only two can be bought. They cost 20 gems together, so 19
        // must fail and 20 leave nothing.
        Purse.Set(drum.ID, 18);
        Purse.Set(Gem, 19);
        WorldBossBuffDialog.Show();
        stage.Run(1);
        var card = Studio.Find<WorldBossBuffItem>(UI.Dialog.Node).Single(static row => row.Node.Name == "30801").Node;
        foreach (string button in new[] { "More", "More" }) stage.Press(card.Find(button)!);
        Assert.Contains("已达购买数量上限", stage.Texts());
        stage.Press(card.Find("Buy")!);
        Assert.Contains("元宝不足，是否充值？", stage.Texts());
        stage.Escape();
        Purse.Set(Gem, 20);
        stage.Press(card.Find("Buy")!);
        Assert.Equal((20, 0), (drum.NowAmount, Purse.Of(Gem)));
        Assert.Contains("持有 20/20", stage.Texts());
    }

    [Fact]
    public void WhoWaitsOnTheBoardUntilTheSealHasClosedHearsWhenItOpensAgain()
    {
        WorldBossDoors.Enter(WorldBossInfoBoard.Show);
        stage.Run(1);
        // 13:35, five minutes after the closing, with the board still up from before.
        clock.Time = clock.Time.AddMinutes(75);
        stage.Run(1);
        stage.Press("开始挑战");
        Assert.Contains("太古邪神已被封印，其封印将于周三16:00失效，等待侠客们来挑战！", stage.Texts());
        stage.Press("确定");
        clock.Time = clock.Time.Date.AddHours(16.5);
        // At 16:30 the next field is open, but each request waiting is refused until none is left.
        // The longer run then shows that the board recovers by itself, with an hour left until
        // 17:30.
        using (var sent = new Core.SentRequests())
            for (stage.Run(2); sent.Count > 0;) sent.Refuse();
        stage.Run(12); // it tries again
        Assert.True(WorldBossBoard.ShowWorldBossInfo!.IsEnter);
        Assert.Contains("01:00:00", stage.Texts());
    }

    [Fact]
    public void TheKeptTeamChangesOnlyWhenItIsSaved()
    {
        WorldBossInfoBoard.Show();
        WorldBossTeamBoard.Show(new KeptWorldBossTeam());
        stage.Run(1.5f);
        stage.Press("清空"); // the strongest have filled it
        stage.Press("保存队伍");
        Assert.Contains("请先设置上阵英雄", stage.Texts());
        var cards = Studio.Find<WorldHeroListItem>(WorldBossTeamBoard.instance!.leftPanel.Node)
            .OrderBy(static card => card.itemIndex).ToList();
        // Five heroes fill the team, so the sixth press brings the warning.
        foreach (var card in cards.Take(6)) stage.Press(card.Node);
        Assert.Contains("当前队伍已满!", stage.Texts());
        // A second press takes the hero out again. The client's team still counts none, since the
        // board works on its own copy until saved.
        stage.Press(cards[1].Node);
        Assert.Equal(0, Client.WorldBoss.Team!.ActualCount);
        stage.Press("保存队伍");
        // The first five heroes without the second, in order and with no gap where he stood.
        Assert.Equal(Client.Me.GetMyHeros().Take(5).Where(static (_, place) => place != 1), Client.WorldBoss.Team.Heros);
        Assert.Equal(UIType.Menu_WorldBossInfo, UI.Dialog.CurrentStack.Top);
    }

    [Theory]
    [InlineData(0, false, "我的排名：暂无", "我的伤害：0")]
    [InlineData(99_999, false, "我的排名：大于2名", "我的伤害：99999")]
    [InlineData(123_456, true, "我的排名：", "我的伤害：12万")]
    public void TheRankingPanelSaysWhereThePlayerStands(long damage, bool isListed, string place, string dealt)
    {
        var panel = Engine.Template.Build("parts/ui/boss/BossRankingPanel", UI.Dialog.Node)!.Get<WorldBossRankingTable>()!;
        Field.MyDamage = damage;
        // The list holds two leaders. A player missing from it has no place without damage, and
        // otherwise stands below the two listed. Damage of 99,999 is written out, while 123,456 is
        // shortened to 12 times ten thousand.
        panel.SetData(Client.System.NowTimeStamp, Field, [Leader("7", 1), Leader(isListed ? Client.Me.PlayerID : "8", 2)]);
        Assert.Equal((place, dealt, isListed ? "2" : ""), (panel.labRankingText.Text, panel.labMyDamage.Text, panel.labRanking.Text));
        Assert.Equal("2024年1月3日 12:00-13:30", panel.labTime.Text);

        static IPlayerLeader Leader(string id, int ranking) => BossLeaderPlayer.ReadAll<WorldBossLeaderInfo>(
            JArray.OptParse($$"""[{"ID":"{{id}}","Nickname":"侠","Level":1,"Exp":0,"Ranking":{{ranking}},"TotalDamage":5000000000}]"""))[0];
    }

    [Fact]
    public void ARoomMatesHeroesShowWhileTheFaceIsHeld()
    {
        var mate = Engine.Template.Build("parts/ui/boss/BossRoomMate", UI.Dialog.Node)!.Get<WorldBossOtherPlayerItem>()!;
        var team = (WorldBossTeamInfo)Lair.TeamOf(8001, null, 8004, 8009);
        mate.SetInfo(new(Client.Me, team.HeroGroups));
        mate.OnPress(new());
        // Four places with one empty give three icons.
        Assert.Equal(3, Studio.Find<CommonHeroIcon>(mate.Node).Count);
        Assert.Contains($"{team.TotalBattlePoint:#,0}", stage.Texts());
        mate.OnRelease(new());
        Assert.Empty(Studio.Find<CommonHeroIcon>(mate.Node));
    }

    /// <summary>
    /// Plays a round without a fight: the team must be set before the start, and the start must
    /// precede the report of damage. The closing run lets the answers arrive.
    /// </summary>
    void Deal(long damage)
    {
        Client.WorldBoss.SetTeam(Lair.TeamOf(8001), Assert.True);
        Field.Start(Assert.True);
        Field.BattleOver(damage, Assert.True);
        stage.Run();
    }

    /// <summary>
    /// Checks for new mail before fetching the list, and runs the stage so that the list is filled
    /// when it is read. Read mails stay in the result.
    /// </summary>
    List<Mail> Rewards()
    {
        Client.Mailbox.CheckNewMail(null);
        Client.Mailbox.FetchMailList(Assert.True);
        stage.Run();
        return Client.Mailbox.GetMailList().FindAll(static mail => mail.Title == "密境猎魔奖励");
    }
}
