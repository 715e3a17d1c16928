/*
 * Checks the dialog of a level: whether its texts, enemies and goods fit, what it says about foes
 * and records, and how challenging and sweeping spend stamina, tickets, gems and attempts. The
 * layout tests keep one dialog open, set the static battleLevel and call SetData for level after
 * level, which spares opening each anew. The sweep tests set the purse and the stamina first, then
 * press the buttons and compare the amounts with those noted before. Button labels carry the
 * number of runs, so a press also proves how many were offered.
 */
namespace Game.Tests.Features;

/// <summary>What the dialog of a level says and offers.</summary>
public sealed class CampaignLevelTests : CampaignPlay
{
    [Fact]
    public void EveryLevelsWordsEnemiesAndGoodsHaveRoomInItsDialog()
    {
        SignIn(Account.Tester);
        OpenLevel(1001);
        var dialog = GameLevelInfoDialog.instance!;
        var chapters = Enum.GetValues<CampaignType>().SelectMany(Client.Campaign.GetAllChapters);
        foreach (var level in chapters.SelectMany(static chapter => chapter.Campaigns.Values))
        {
            GameLevelInfoDialog.battleLevel = level;
            dialog.SetData();
            // A short run lets the layout follow the new data; the rectangles read next would
            // otherwise be those of the level before.
            stage.Run(0.05f);
            var room = dialog.dropItemPos.Rect!.OnScreen;
            // The last child stands farthest along the row, so it speaks for those before it.
            Assert.True(room.Contains(dialog.dropItemPos.Children[^1].Rect!.OnScreen.Center), $"The goods of {level.Data.MapID}");
            Assert.True(dialog.enemyPos.Children[^1].Rect!.OnScreen.Max.X <= room.Max.X, $"The enemies of {level.Data.MapID}");
            AssertFits(dialog.labTrick, lines: 3);
            AssertFits(dialog.labRule, lines: 2);
            AssertFits(dialog.labIntroduction, lines: 2);
        }

        // The loop has left its last level in the dialog, and the last of its enemies is taken as
        // the chief.
        var chief = dialog.enemyPos.Children[^1];
        World.Current.Get<Input>().FeedPointer(chief.Rect!.OnScreen.Center);
        // The button is pressed and not released, because the tip comes from holding it on the
        // icon.
        World.Current.Get<Input>().Feed(PointerButton.Left, true);
        stage.Run(0.5f);
        var tip = Assert.IsType<HeroInfoTipDialog>(UI.Dialog.CurrentScreen);
        Assert.Equal(chief.GetBelow<EnemyItemIcon>()!.Tag.Text, tip.txtTag.Text);
    }

    [Fact]
    public void LevelsWithoutAChiefShowTheirChaptersFoesByTurns()
    {
        SignIn(Account.Tester);
        OpenLevel(1001);
        var dialog = GameLevelInfoDialog.instance!;
        foreach (var chapter in Client.Campaign.GetAllChapters(CampaignType.Normal))
        {
            // Reading a foe changes the dialog as a side effect, so ToList runs through the levels
            // once and in order before anything is compared.
            var shown = chapter.Campaigns.Values.Where(static level => !level.Data.HasBoss).Select(level =>
            {
                GameLevelInfoDialog.battleLevel = level;
                dialog.SetData();
                return dialog.labFoe.Text;
            }).ToList();
            // Three neighbours must differ, while the fourth may repeat the first. Seven levels
            // make groups of 3, 3 and 1.
            Assert.All(shown.Chunk(3), static three => Assert.Distinct(three));
        }
    }

    /// <summary>The boss's ribbon comes below two lines.</summary>
    [Fact]
    public void WhatAChiefOrALevelIsKnownForTakesTwoLinesOverTheFight()
    {
        SignIn(Account.Tester);
        var board = Template.Build("parts/ui/play/LevelBoard", UI.HUD.Node)!;
        var strip = board.AllBelow<Label>().First(static label => label.Node.Name == "BossTrick");
        var ribbon = board.Find("Banner")!;
        // Both are switched on together, since the question is whether they collide when shown at
        // the same time.
        strip.Node.Parent!.Active = ribbon.Active = true;
        var campaigns = Enum.GetValues<CampaignType>().SelectMany(Client.Campaign.GetAllChapters)
            .SelectMany(static chapter => chapter.Campaigns.Values);
        var trials = Enum.GetValues<TrialType>().SelectMany(Client.Trial.GetAllChapters)
            .SelectMany(static chapter => chapter.Trials.Values);
        // Trials share the strip with campaign levels, so the words of both are tried.
        var advice = campaigns.Concat<MapInfo>(trials).SelectMany(static level => new[] { level.Data.ChiefsTrick, level.Data.Rule });
        foreach (string words in advice.Where(static words => words != "").Distinct())
        {
            strip.Text = LevelPlayBoard.InLines(words);
            // Lays the text out without letting time pass.
            stage.Run(0);
            var written = strip.Node.Rect!.OnScreen;
            Assert.True(written.Size.X < 950 && !written.Touches(ribbon.Rect!.OnScreen), words);
        }
    }

    [Fact]
    public void ALevelNamesItsFastestWinner()
    {
        SignIn(Account.New);
        OpenLevel(1001);
        Assert.DoesNotContain(stage.Texts(), static text => text.StartsWith("最快纪录"));
        Fight();
        // Lets some seconds go by, so that the record has a time worth showing.
        stage.Run(3);
        Win();
        Leave("返回");
        OpenLevel(1001);
        // The record is kept in milliseconds, and the formatting takes seconds.
        string time = CommonUtil.GetFormatTime(Client.Campaign[1001]!.CampaignRecordInfo!.Time / 1000f);
        Assert.Contains($"最快纪录：{Client.Me.GetNickName()}　{time}", stage.Texts());
    }

    [Fact]
    public void WithoutStaminaTheChallengeOffersSome()
    {
        SignIn(Account.New);
        OpenLevel(1001);
        Client.Me.Stamina.SetValue(0, Client.System.NowTimeStamp);
        // With potions left, the challenge would offer them, as it does further down; both
        // supplies must be gone for the plain refusal.
        foreach (var potion in Client.Item.GetItems(ItemType.StaminaPotion)) potion.SetAmount(0);
        stage.Press("挑战");
        Assert.Contains(stage.Texts(), static text => text.StartsWith("当前体力不足"));
        stage.Press("取消");

        Client.Item.GetItems(ItemType.StaminaPotion)[0].SetAmount(1);
        stage.Press("挑战");
        Assert.Equal(UIType.Dialog_StaminaUp, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void ALevelWithThreeStarsIsSweptForTickets()
    {
        SignIn(Account.Tester, wonUpTo: 1003);
        var (me, level) = (Client.Me, Client.Campaign[1003]!);
        // Noted before the first sweep; the later comparisons count from here, hence 10 and then
        // 13 tickets.
        var (tickets, stamina) = (me.SweepTicket!.Amount, me.Stamina.NowValue);
        OpenLevel(1003);

        stage.Press("通关10次");
        Assert.Equal((tickets - 10, stamina - 10 * level.Data.EnterStamina), (me.SweepTicket!.Amount, me.Stamina.NowValue));
        // The battles are listed one after another, so the tenth is missing until the player asks
        // to see them faster.
        Assert.DoesNotContain("第十战", stage.Texts());
        stage.Press("快些看");
        Assert.Contains("第十战", stage.Texts());
        Assert.Equal(level.Data.SweepReward.Count, Studio.Find<SweepDialog>(UI.Ins.Node)[0].moreItemPos.Children.Count);
        stage.Press("确定");
        Assert.Contains($"{tickets - 10}", stage.Texts());

        // Enough for three runs with one point left over, so the button offers 3 instead of 10.
        me.Stamina.SetValue(3 * level.Data.EnterStamina + 1, Client.System.NowTimeStamp);
        stage.Press("通关3次"); // as often as the stamina lasts
        Assert.Equal(tickets - 13, me.SweepTicket!.Amount);
        stage.Press("快些看");
        stage.Press("确定");

        // Two stars are one too few for a sweep, and the refusal must not take a ticket.
        level.SetClearRank(2);
        stage.Press("通关");
        Assert.Contains("请先三星通关该关卡", stage.Texts());
        Assert.Equal(tickets - 13, me.SweepTicket!.Amount);
    }

    [Fact]
    public void AnEliteLevelIsSweptForGemsAndItsAttemptsAreBoughtBack()
    {
        SignIn(Account.Tester, wonUpTo: 1009);
        CampaignShortcuts.WinUpTo(101003);
        stage.Run();
        var (me, level) = (Client.Me, Client.Campaign[101003]!);
        // Two tickets don't cover three runs, so the three are paid wholly in gems, and buying
        // back the attempts comes on top.
        int gems = me.Gem.Amount, price = 3 * level.SweepGemCost + level.ResetEliteGemCost;
        me.SweepTicket!.Data.SetAmount(2);
        AdventureLevelBoard.Show(Client.Campaign.GetChapter(1)!, false, false);
        stage.Run(1);
        stage.Press("精英");
        // On the elite map six of the stops carry no level.
        Assert.Equal(6, Stops().Count(static stop => stop.info is null));
        PressLevel(101003);

        // Uses up the day's three attempts, after which both the sweep and the challenge are
        // refused until more are bought.
        stage.Press("通关3次");
        stage.Press("确定");
        stage.Escape();
        Assert.Contains("无法通关", stage.Texts());
        stage.Press("挑战");
        Assert.Contains("今日挑战次数达到上限", stage.Texts());
        stage.Press("Buy");
        stage.Press("确定");
        Assert.Contains("3/3", stage.Texts());
        Assert.Equal(gems - price, me.Gem.Amount);
    }

    [Fact]
    public void TicketsForAllRunsThatTheStaminaLastsForSaveTheGems()
    {
        SignIn(Account.Tester, wonUpTo: 1009);
        CampaignShortcuts.WinUpTo(101003);
        stage.Run();
        var (me, level) = (Client.Me, Client.Campaign[101003]!);
        int gems = me.Gem.Amount;
        me.SweepTicket!.Data.SetAmount(2);
        // One point short of three runs: at a cost of 6 this is 17, which lasts for two. The two
        // tickets then suffice, no gems are spent, and one of the three attempts remains.
        me.Stamina.SetValue(3 * level.Data.EnterStamina - 1, Client.System.NowTimeStamp);
        AdventureLevelBoard.Show(Client.Campaign.GetChapter(1)!, false, false);
        stage.Run(1);
        stage.Press("精英");
        PressLevel(101003);

        stage.Press("通关2次");
        Assert.Equal((gems, 1), (me.Gem.Amount, level.RemainPlayTimes));
    }

    [Fact]
    public void ALevelThatASweepBringsIsCelebratedToo()
    {
        SignIn(Account.New, wonUpTo: 1003);
        UIInfo.RegisterPlayerUpgrade();
        Items.Purse.Set(Client.Item.FindItemByType(ItemType.SweepTicket)!.ID, 20);
        int before = Client.Me.Level;
        GameLevelInfoDialog.Show(Client.Campaign[1003]!, true, -1);
        stage.Run(1);
        // The bound matches the twenty tickets. If the level hasn't risen by then, the loop ends
        // and the dialog expected below is missing.
        for (int sweeps = 0; sweeps < 20 && Client.Me.Level == before; sweeps++)
        {
            UI.Dialog.Node.GetBelow<SweepButton>()!.Press();
            stage.Run(1);
        }
        Assert.Equal(UIType.Dialog_TeamUp, UI.Dialog.CurrentDialog);
        Assert.DoesNotContain("通关完成", stage.Texts()); // which the player couldn't see behind it
        // Closes the celebration; the sweep's own dialog is still there behind it and can be
        // hurried along.
        stage.Escape();
        stage.Press("快些看");
        Assert.Contains("通关完成", stage.Texts());
    }

    /// <summary>No more lines than these, and no last one of a letter or two.</summary>
    static void AssertFits(Label label, int lines)
    {
        if (label.Text == "") return;
        float width = label.Node.Rect!.Size.X;
        // Finds the first character of the last line by asking for the far left at the height of
        // the text's end. It is 0 when there is a single line.
        int lastLine = label.IndexAt(new(float.MinValue, label.PlaceOf(int.MaxValue).Y));
        // Half a line of tolerance absorbs rounding: with lines of 20 and a limit of 2, a height
        // of 40 passes under 50, and 60 fails.
        Assert.True(label.Measure(width).Y < (lines + 0.5f) * label.Measure(float.MaxValue).Y, $"Too long: {label.Text}");
        // Of 30 characters, a last line beginning at 27 holds three and passes, while one
        // beginning at 28 holds two and fails.
        Assert.True(lastLine == 0 || label.Text.Length - lastLine > 2, $"Its end stands alone: {label.Text}");
    }
}
