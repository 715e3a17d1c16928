/*
 * Plays the player's screens as a user would: a test enters with an account, presses buttons by
 * name or node, and compares the texts on screen and the values in Client.Me. Enter builds the
 * stage that all other helpers use, so it comes first in each test. Screen also asserts which
 * dialog is open, so a press that led elsewhere fails there. Values are mostly compared with what
 * they were at the start, as the accounts bring their own.
 */
using Game.Tests.Features;

namespace Game.Tests.Player;

/// <summary>The screens behind the player's picture and the stamina on the main screen, by pressing, at a realm.</summary>
public sealed class PlayerScreensTests : IDisposable
{
    const int Potion = 30500, VipLevel = 20701;
    /// <summary>
    /// Set by Enter, not by a constructor, because the account differs from test to test. Dispose
    /// relies on it too.
    /// </summary>
    SignedInStage stage = null!;

    static MeInfo Me => Client.Me;
    static UIType Open => UI.Dialog.CurrentDialog;

    public void Dispose()
    {
        UI.EventMgr.Reset();
        stage.Dispose();
    }

    static T Screen<T>() where T : DialogUI => Assert.IsType<T>(UI.Dialog.CurrentScreen);

    static Node Entry(LoopListContent list, int index) => list.GetItem(index)!.Node;

    void Enter(Account account, params string[] presses)
    {
        stage = new(account);
        // Listeners are registered before the main screen is shown, and Dispose resets them, as
        // UI.EventMgr outlives the stage's own variable.
        UI.EventMgr.RegisterListener();
        MainUI.Show();
        stage.Run(0.5f);
        foreach (string press in presses) stage.Press(press);
    }

    void GiveExp(int amount)
    {
        // The realm grants the items, and the reply's amounts are then applied to the bag here, so
        // that client and realm agree.
        Client.DataPack.Ask("RandomPlay", "Give", [20101, amount], null, reply => Client.Bag.ApplyItemAmount(reply[0].GetArray(), null));
        stage.Run(0.5f);
    }

    void Reads(string text) => Assert.Contains(text, stage.Texts());

    void Name(string name)
    {
        Screen<ChangeNameDialog>().InputField.Text = name;
        stage.Press("确定");
    }

    [Fact]
    public void AtTheHighestLevelTheMainScreenShowsHowTheAdvancedOneGoesOn()
    {
        Enter(Account.Tester);
        var (have, need) = (Me.Level.NowAdvancedExp, Me.Level.NowAdvancedMaxExp);
        Reads($"飞升 {have}/{need}");
        // Only the value changes; the main screen is not shown anew and has to follow by itself.
        Me.Level.setAdvancedValue(Me.Level.advancedLevel, Me.Level.advancedExp + 70);
        stage.Run();
        Reads($"飞升 {have + 70}/{need}");
    }

    [Fact]
    public void TheFirstNameIsFreeAndUnavoidableAndTheNextOneCosts()
    {
        Enter(Account.New, "Player", "Rename");
        int gems = Me.Gem.Amount;
        Assert.NotEqual("", Screen<ChangeNameDialog>().InputField.Text);
        // A player without a name cannot leave the dialog: escaping gives a notice and the dialog
        // stays for the inputs below.
        stage.Escape();
        Reads("请先设置昵称");
        Name(" ");
        Reads("请输入昵称");
        // Spaces and line breaks are taken out, which leaves 提灯, and the gems stay as they were.
        Name("提 灯\n");
        Assert.Equal(("提灯", gems, UIType.Dialog_Player_Info), (Me.Nickname, Me.Gem.Amount, Open));

        stage.Press("Rename");
        Name("提灯");
        Reads("昵称未更改!");
        Name("添油");
        // The first press only asks about the price; this second one confirms it and takes the 100
        // gems.
        stage.Press("确定");
        Assert.Equal(("添油", gems - 100), (Me.Nickname, Me.Gem.Amount));
        Reads("添油");

        // One gem short of the price. The name is empty as well, yet the notice is about gems, so
        // the price is checked before the name.
        Me.Gem.SetAmount(99);
        stage.Press("Rename");
        Name("");
        Reads("更换昵称需花费100元宝，您的元宝不足!\n是否充值？");
    }

    [Fact]
    public void AFaceAFrameAndATitleArePutOnAndTheTitleOffAgain()
    {
        Enter(Account.Tester, "Player", "头像饰品");
        // A face is put on by the press itself, which also closes the dialog. Frames and titles
        // below need 确定 as well.
        stage.Press(Entry(Screen<HeadIconDialog>().loopListIcon, 3));
        Assert.Equal((Client.Player.GetAvailableAvatars()[3].ID, UIType.Dialog_Player_Info), (Me.AvatarID, Open));

        stage.Press("头像饰品");
        stage.Press("FrameTab");
        stage.Press(Entry(Screen<HeadIconDialog>().loopListFrame, 2));
        stage.Press("确定");
        Assert.Equal(Client.Player.GetHeadFrameList()[2].Icon.ID, Me.FrameID);

        // Taking a title off is a choice in the same list and leaves the number 0.
        foreach (var (choice, worn) in new[] { ("守夜人", 32302), ("不佩戴称号", 0) })
        {
            stage.Press("头像饰品");
            stage.Press("TitleTab");
            stage.Press(choice);
            stage.Press("确定");
            Assert.Equal((worn, UIType.Dialog_Player_Info), (Me.TitleID, Open));
        }
    }

    [Fact]
    public void WhatIsNotOwnedSaysSoAndWhatArrivesHasADotUntilItIsSeen()
    {
        Enter(Account.New);
        // The first one of a title lights the dot on the main screen; opening the title tab and
        // pressing the title puts it out.
        Client.Item[32301]!.SetAmount(1);
        Assert.True(MainUI.instance!.redPoint.sprRedPoint!.Node.Active);
        stage.Press("Player");
        stage.Press("头像饰品");
        var dialog = Screen<HeadIconDialog>();
        stage.Press(Entry(dialog.loopListIcon, 5));
        Reads("未获得此英雄");
        stage.Press("FrameTab");
        stage.Press(Entry(dialog.loopListFrame, 5));
        stage.Press("确定");
        Assert.Equal(2, stage.Texts().Count("成就声望达到300点获得")); // beside the frame, and as a toast
        stage.Press("TitleTab");
        stage.Press("提灯人");
        Assert.False(MainUI.instance.redPoint.sprRedPoint.Node.Active);
        Client.Item[32301]!.SetAmount(2); // each fair gives it again
        Assert.False(MainUI.instance.redPoint.sprRedPoint.Node.Active);
        stage.Press("守夜人");
        stage.Press("确定");
        Reads("称号未获得");
        // After the refusal the dialog is still open and no title is worn.
        Assert.Equal((UIType.Dialog_HeadIcon, 0), (Open, Me.TitleID));
    }

    [Fact]
    public void TheProfileTellsTheBonusOfThoseBehindTheWorld()
    {
        Enter(Account.New, "Player");
        var profile = Screen<PlayerInfoDialog>();
        // Level 25 gets nothing even 35 levels behind, as the bonus begins at level 26. Level 30
        // in a world of 36 is 6 behind and gets 25%. A level equal to the world's gets nothing,
        // and a world level of 0 is shown as 无.
        foreach (var (level, world, bonus) in new[] { (25, 60, ""), (30, 36, "经验+ 25%"), (30, 30, ""), (30, 0, "") })
        {
            (Me.Level.Level, Client.Player.WorldLevel) = (level, world);
            // The levels were written directly, so the open profile is told to read them again.
            profile.SetData();
            Assert.Equal((bonus, world == 0 ? "无" : $"{world}"), (profile.expAdd.Text, profile.worldLevel.Text));
        }
        Assert.Equal(("无", "0/15000", false), (profile.labGuildName.Text, profile.txtAdvancedLevelExp.Text, profile.rank.Node.Active));
        stage.Press("Rules");
        Assert.EndsWith("100%经验加成。\n5.当玩家等级低于26级时不会获得世界等级加成。", Screen<PlayerInfoHelpDialog>().Txt.Text);
        stage.Escape();
        stage.Press("退出游戏");
        Reads("是否确认退出游戏？");
    }

    [Fact]
    public void StaminaIsBoughtUntilTheDaysPurchasesAreUsedUp()
    {
        Enter(Account.New);
        int gems = Me.Gem.Amount, stamina = Me.Stamina.NowValue;
        // Stamina is full from the start, yet buying goes on above the maximum: three times 60
        // make the 180 checked below, for 200 gems altogether.
        for (int time = 0; time < 3; time++)
        {
            stage.Press("Stamina");
            Reads("体力已满");
            stage.Press("购 买");
            Reads("成功购买60体力");
        }
        Assert.Equal((gems - 200, stamina + 180), (Me.Gem.Amount, Me.Stamina.NowValue));
        // Emptied as of now, so that both countdowns begin whole. The pattern below allows for the
        // time that passes until they are read.
        Me.Stamina.SetValue(0, Client.System.NowTimeStamp);
        stage.Press("Stamina");
        Reads("查看VIP");
        Assert.Matches(@"^0[45]:\d\d 05:0[45]:\d\d$",
            $"{Screen<StaminaDialog>().labNextTime.Text} {Screen<StaminaDialog>().labAllTime.Text}");
    }

    [Fact]
    public void AVipLevelShortensTheIntervalOfStaminaToTheSecond()
    {
        Enter(Account.New);
        StoryShortcuts.Give(VipLevel, 1);
        stage.Run(1);
        StaminaDialog.Show();
        stage.Run(0.5f);
        // This is 297 seconds, so the shortened interval must not be rounded to whole minutes.
        Assert.Equal("04:57", Screen<StaminaDialog>().labGapTime.Text);
    }

    [Theory]
    [InlineData(Account.New, 3, "回力丸已用完"), InlineData(Account.Tester, 2, StaminaDialog.AtLimit)]
    public void AHeldPotionIsDrunkUntilItIsGoneOrNoMoreFits(Account account, int drunk, string why)
    {
        Enter(account);
        int stamina = Me.Stamina.NowValue, potions = Client.Item[Potion]!.NowAmount;
        StaminaUpDialog.Show();
        stage.Run(0.5f);
        // One long press drinks again and again until something stops it; each potion adds 60.
        stage.Press("+60", hold: 4);
        Assert.Equal((stamina + 60 * drunk, potions - drunk), (Me.Stamina.NowValue, Client.Item[Potion]!.NowAmount));
        Assert.DoesNotContain(why, stage.Texts()); // it was told once, long before the button was let go
        stage.Press("+60");
        Reads(why);
    }

    [Fact]
    public void WhatTheWorldsLevelHoldsBackGoesToTheAdvancedLevel()
    {
        Enter(Account.New);
        GiveExp(40_000);
        // The player's level stops at the world's, and the two experiences together still make up
        // the 40,000 given, so none is lost.
        Assert.Equal((Client.Player.WorldLevel, 40_000), (Me.Level.Level, Me.Level.Exp + Me.Level.advancedExp));
        Assert.True(Me.Level.advancedLevel > 0);
    }

    [Fact]
    public void ANewRankWaitsForTheBareScreenAndIsShownOnceWithItsRewards()
    {
        Enter(Account.Tester, "Player");
        GiveExp(200_000);
        // The new rank is reached already, but nothing may cover the open profile. Escaping it
        // brings the dialog up.
        Assert.Equal(UIType.Dialog_Player_Info, Open);
        stage.Escape();
        Reads($"{Me.Level.advancedLevel}级");
        stage.Press("确定");
        Assert.Equal(UIType.Dialog_AdvancedLevelUpGetRewardDialog, Open);
        stage.Escape();
        // Closing the rewards leaves the bare screen again, where a rank shown twice would
        // reappear.
        Assert.Equal(UIType.None, Open);
    }
}
