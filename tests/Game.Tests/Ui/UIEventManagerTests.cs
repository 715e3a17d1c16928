/*
 * Checks how the UI answers game events: level-ups, rewards, new features, popups over the main
 * screen, VIP levels and locked features. The tests bring about a change through the client's own
 * objects or a dialog's Show method, then read the dialog stack, the labels or a list of recorded
 * calls. Where listeners are needed, Enter registers them first. They hang on the static
 * UI.EventMgr, so Dispose resets it before the stage goes, and one test cannot hear the events of
 * the next.
 */
using OrvPlugin.Pack;

namespace Game.Tests.Ui;

public sealed class UIEventManagerTests : IDisposable
{
    readonly Stage stage = new(withGame: true);

    public void Dispose()
    {
        UI.EventMgr.Reset();
        stage.Dispose();
    }

    static void Enter()
    {
        UIInfo.RegisterPlayerUpgrade();
        UI.EventMgr.RegisterListener();
    }

    static void ReachLevel(int level)
    {
        // The level is set directly between the two calls that frame a gain of experience, so that
        // no amount of experience has to be worked out for it.
        Client.Me.BeforeAddExp();
        Client.Me.Level.SetLevel(level);
        Client.Me.AfterAddExp();
    }

    [Fact]
    public void ALevelUpIsShownOnceInEachLoginAndNeverAfterIt()
    {
        Enter();
        // Set to true only so that the check after Reset proves that Reset turns it off.
        UIInfo.IsFirstStart = true;
        UI.EventMgr.Reset();
        Assert.False(UIInfo.IsFirstStart);
        // Nobody listens after Reset, so this level opens nothing. It does become the "2" that the
        // next level-up starts from.
        ReachLevel(2);
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);

        Enter();
        Enter(); // as when the start failed halfway and was tried again
        ReachLevel(3);
        // The whole stack is compared, so a second dialog caused by registering twice would fail
        // here.
        Assert.Equal([UIType.Dialog_TeamUp], UI.Dialog.CurrentStack.DialogList);
        var shown = UI.Dialog.GetBaseUI<TeamUpDialog>(UIType.Dialog_TeamUp)!.TeamLevel!;
        Assert.Equal(("2", "3"), (shown.labBefore!.Text, shown.labAfter!.Text));
    }

    [Fact]
    public void ANewLevelIsCelebratedWhenTheRewardOverItHasBeenSeen()
    {
        var heard = new List<object>();
        using var replaced = new Replaced();
        // Every sound that would be played is noted by its first argument instead, which lets the
        // test count the fanfares.
        replaced.Method(typeof(AudioController), nameof(AudioController.SetAudio), args => heard.Add(args[0]));
        Enter();
        ReachLevel(2);
        var level = UI.Dialog.GetBaseUI<TeamUpDialog>(UIType.Dialog_TeamUp)!;
        // In the first round the reward covers a level that has not been celebrated yet, so no
        // fanfare has sounded (0) until the reward is closed. In the second round it covers one
        // that has (1), and coming back to it must not sound the fanfare again.
        for (int rewards = 0; rewards < 2; rewards++)
        {
            GetItemDialog.Show("任务完成", [new(Client.Item.FindItemByType(ItemType.QuickShoe)!, 1)]);
            Assert.False(level.Node.Active);
            stage.Run();
            Assert.Equal(rewards, heard.Count(static sound => sound is AudioName.Audio_Team_Up));
            GetItemDialog.instance!.GetItemDialogButtonOK();
            Assert.Same(level, UI.Dialog.CurrentScreen);
            Assert.True(level.IsWorking);
            stage.Run();
            Assert.Single(heard, static sound => sound is AudioName.Audio_Team_Up);
        }
    }

    [Fact]
    public void LevelsThatSeveralRewardsBringAreCelebratedOnceBehindThem()
    {
        Enter();
        ReachLevel(2);
        // Takes the dialog of level 2 away, since NextLevel demands that no dialog is open when a
        // reward is taken.
        UI.Dialog.BackToMainMenu();
        List<IReward> rewards = [new NextLevel(), new NextLevel()];
        var button = new Node("TakeAll").Add<TakeAllButton>();
        button.Show(() => rewards, static () => { });
        // Both rewards are taken in one go, each raising the level by one from 2. A single level
        // dialog therefore has to span 2 to 4, and it lies below the items because the list of
        // dialogs runs from the bottom to the top.
        button.TakeAll();
        Assert.Equal([UIType.Dialog_TeamUp, UIType.Dialog_GetItem], UI.Dialog.CurrentStack.DialogList);
        var shown = UI.Dialog.GetBaseUI<TeamUpDialog>(UIType.Dialog_TeamUp)!.TeamLevel!;
        Assert.Equal(("2", "4"), (shown.labBefore!.Text, shown.labAfter!.Text));
    }

    [Fact]
    public void RewardsThatComeWhileANewHeroArrivesWaitForThoseThatBroughtIt()
    {
        Enter();
        var hero = Client.Item.GetItems(ItemType.RewardHero)[0];
        GetItemDialog.Show("首充礼包", [new(hero, 1)]);
        // Long enough for the hero's board to open over the reward that brought the hero.
        stage.Run(0.2f);
        Assert.Equal(UIType.Dialog_GetHeroBoard, UI.Dialog.CurrentMenu);
        GetItemDialog.Show("商城礼包", [new(Client.Item.FindItemByType(ItemType.QuickShoe)!, 1)]);
        GetHeroBoard.instance!.GetHeroButtonOK();
        // Closing the board must lead back to the first gift; the second, which arrived while the
        // board was open, gets its turn only after that one is confirmed.
        foreach (string title in new[] { "首充礼包", "商城礼包" })
        {
            stage.Run(0.2f);
            Assert.Equal(title, GetItemDialog.instance!.labTitle.Text);
            GetItemDialog.instance.GetItemDialogButtonOK();
        }
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void TheDialogOfNewFeaturesShowsOneAfterTheOther()
    {
        var news = new[] { "Altar", "Arena" }.Select(static name => Client.FuncMgr.GetFunc(name)!).ToArray();
        // The list is static, so entries left from elsewhere would otherwise come before these
        // two.
        NewFuncTipDialog.ShowNewFuncList.Clear();
        NewFuncTipDialog.ShowNewFuncList.AddRange(news);
        NewFuncTipDialog.Show();
        var dialog = UI.Dialog.GetBaseUI<NewFuncTipDialog>(UIType.Dialog_NewFuncTip)!;
        // The dialog is fetched once and stays the same object: CloseButton moves it on to the
        // next feature, and only after the last one does it close.
        foreach (var func in news)
        {
            Assert.Equal($"{func.DisplayName}已解锁！", dialog.labName!.Text);
            dialog.CloseButton();
        }
        stage.Run();
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void PopupsFollowOneAnotherOnceTheActivitiesAreThereTheMainScreenIsBareAndThePlayerHasATeam()
    {
        var shown = new List<string>();
        bool isLateDue = false;
        stage.Run(1.1f); // the pointer rests
        Enter();
        UI.EventMgr.Popups.Clear();
        // The order in this list counts. The one called "late" is not due yet, "silent" opens no
        // dialog and so lets the next one follow at once, while "first" and "second" open real
        // dialogs and have to wait for each other.
        UI.EventMgr.Popups.AddRange(
            new Popup(UIType.Dialog_NightPackage, () => isLateDue, () => shown.Add("late")),
            new Popup(UIType.Dialog_Notice, static () => true, () => shown.Add("silent")),
            new Popup(UIType.Dialog_ConquestRule, static () => true, () => { shown.Add("first"); ConquestRuleDialog.Show(); }),
            new Popup(UIType.Dialog_GodOrderRule, static () => true, () => { shown.Add("second"); GodOrderRuleDialog.Show(); }));
        MainUI.Show();
        Assert.Empty(shown);
        Client.EventMgr.SendEvent(EventEnum.System_ActivityInited, []);
        Assert.Empty(shown); // a new player is being led through the first tasks
        // Ends the guidance through the first tasks, which leaves the missing team as the one
        // thing that still holds the popups back.
        Client.MainTask.CurTaskInfo.mTaskData = null;
        UI.EventMgr.ShowAnnouncement();
        Assert.Empty(shown);
        Greetings.FormTeam();
        UI.EventMgr.ShowAnnouncement();
        Assert.Equal(["silent", "first"], shown);
        // An event that arrives while the first dialog is open must not bring up the second over
        // it.
        Client.EventMgr.SendEvent(EventEnum.System_RefreshSignIn, []);
        Assert.Equal(["silent", "first"], shown);
        UI.Dialog.CloseUI();
        Assert.Equal(["silent", "first", "second"], shown);
        // Although it stands first in the list, it comes last: IsDue is asked again whenever a
        // dialog closes, not just once at the start.
        isLateDue = true;
        UI.Dialog.CloseUI();
        Assert.Equal(["silent", "first", "second", "late"], shown);
        UI.EventMgr.ShowAnnouncement();
        Assert.Equal(4, shown.Count);
    }

    [Fact]
    public void ANewVipLevelBringsItsPresentIfItHasOne()
    {
        var asked = new List<string>();
        using var replaced = new Replaced();
        // Requests to the server end up in this list as text such as GetVipPackage[1].
        replaced.Method(typeof(ModDataPack), "AddPack", args => asked.Add($"{((PackItem)args[0]).A}{((PackItem)args[0]).P}"));
        Enter();
        // Leaves a gap at level 2, so passing through levels 1, 2 and 3 may ask for presents at 1
        // and 3 only.
        Client.VIP.VIPPackage.Remove(2);
        foreach (int level in new[] { 1, 2, 3 }) Client.Me.VIPLevel.SetLevel(level);
        Assert.Equal(["GetVipPackage[1]", "GetVipPackage[3]"], asked.Where(static request => request.StartsWith("GetVip")));
    }

    /// <summary>
    /// In the expected text {0} is the feature's display name and {1} its description. The first
    /// feature is explained by its description alone, the second also by its name and a question.
    /// </summary>
    [Theory]
    [InlineData("Arena", "{1}")]
    [InlineData("Hero.BuySkillPoint", "{0}：{1}\n是否查看VIP特权？")]
    public void ALockedFeatureSaysWhatItNeeds(string name, string expected)
    {
        var func = Client.FuncMgr.GetFunc(name)!;
        UIInfo.ShowFuncTip(func);
        stage.Run();
        var texts = new List<Label>();
        UI.Tip.Node.GetAllBelow(texts);
        Assert.Contains(texts, text => text.Text == string.Format(expected, func.DisplayName, func.Description));
    }

    /// <summary>
    /// A popup whose condition and effect come from the test. Dialog only names a type; a dialog
    /// opens only if the given action opens one.
    /// </summary>
    sealed class Popup(UIType dialog, Func<bool> isDue, Action show) : MainPopup
    {
        public override PopupTurn Turn => PopupTurn.Notice;
        public override UIType Dialog => dialog;
        public override bool IsDue => isDue();
        public override bool IsUrgent => true; // they share their memory of the day
        public override void Show() => show();
    }

    /// <summary>
    /// A reward that raises the level by one and hands over an item, all within the call, so that
    /// the level has already changed when onDone runs.
    /// </summary>
    sealed class NextLevel : IReward
    {
        public bool CanGetReward { get; private set; } = true;

        public void GetReward(Action<bool, List<RewardItemInfo>?>? onDone)
        {
            // With several rewards this fails at the second if the level-up of the first has
            // already opened its dialog.
            Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
            CanGetReward = false;
            ReachLevel(Client.Me.Level + 1);
            onDone!(true, [new(Client.Item.FindItemByType(ItemType.QuickShoe)!, 1)]);
        }
    }
}
