/*
 * Runs the rings of a new account on a signed-in stage, by pressing buttons, tapping places or
 * using keys. The constructor raises the player, gives gold and enters the city. Most tests then
 * call Take, which deals a certain ring and accepts it, and start the round with a press on the
 * way there. From then on the ring plays itself while the stage runs, and the tests look at
 * Rings.AutoPlay, the ring count, the open dialog and the goods. StoryShortcuts supplies what a
 * case needs beforehand.
 */
using Game.Tests.Scene;
using Game.Tests.Ui;
using OrvPlugin.Focus;

namespace Game.Tests.Features;

/// <summary>Rings in the city, by pressing.</summary>
public sealed class RingPlayTests : IDisposable
{
    const int Lock = 31500, Whetstone = 30300, Shoes = 90300;

    readonly SignedInStage stage = new(Account.New);

    public RingPlayTests()
    {
        StoryShortcuts.RiseTo(30); // far from the next level, whose dialog would end the round
        StoryShortcuts.Give(10100, 20_000);
        stage.Run();
        MainLockFuncController.ShowNewFuncList.Clear();
        UI.EventMgr.RegisterListener();
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
    }

    static ModRingTask Rings => Client.RingTask;
    static RingTaskInfo Ring => Rings.CurTaskInfo!;

    [Fact]
    public void OnePressRunsTheDaysRingsByThemselves()
    {
        stage.Press("RingTaskName");
        Assert.Contains("街坊的小事", stage.Texts());
        stage.Press("领取任务");
        stage.Press("前往");
        // Waits for the rings one by one, so that a round that stops says at which number it did
        // and which ring was current when the wait began.
        for (int done = 1; done <= Rings.MaxDailyCount; done++)
            stage.Until(() => Rings.RingTodayCount == done, $"ring {done}, {Ring.Data.ID}");

        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_RingTask, "the end of the round");
        stage.Run(1);
        stage.Press("领取任务");
        Assert.Contains("今日环任务次数已达上限", stage.Texts());
        // The whole day's round has earned one ring lock, and it has switched itself off.
        Assert.Equal((1, false), (Rings.RingTaskLock.Amount, Rings.AutoPlay));
        Assert.Equal(TaskState.Completed, Client.DailyTask[800001]!.State);

        StoryShortcuts.ComeTo("19-1"); // the story asks for a ring when there is none left today
        stage.Run(0.5f);
        Assert.Equal("19-2", Client.MainTask.CurTaskInfo.mTaskData!.ID);
    }

    [Fact]
    public void TheLastRingOfEachDayOfTheWeekBringsMoreThanTheOthers()
    {
        // Steps through the last ring of each day: with 10 a day these would be 10, 20, 30 and so
        // on. NotSame compares the reward objects and not their amounts.
        for (int ring = Rings.MaxDailyCount; ring <= Rings.MaxWeekCount; ring += Rings.MaxDailyCount)
            Assert.NotSame(Rings.CheckRingReward(0), Rings.CheckRingReward(ring));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void WhomARingNamesIsSomeStepsAwayUnlessShoesLeadThere(bool useShoes)
    {
        StoryShortcuts.Give(Shoes, 1);
        Take("talk1");
        // Puts the avatar at a fixed place, so that the way has the same length in both cases and
        // the 3.6 seconds mean something.
        Town.Avatar.characterControl.agent.Warp(new(-42, 2.15f, 38));
        Client.Scene.UseShoes = useShoes;
        stage.Press("前往");
        stage.Run(3.6f);
        Assert.False(Town.Avatar.characterControl.move);
        stage.Until(static () => Rings.RingCount == 1, "the reward");
        // The pair of shoes given above is used up only where shoes are switched on.
        Assert.Equal(useShoes ? 0 : 1, Client.Item[Shoes]!.NowAmount);
    }

    [Theory, InlineData(UIType.Dialog_DevoteItem, "上交"), InlineData(UIType.Dialog_GetItem, "确定")]
    public void AClickThatComesJustAfterAWindowHasGoneByItselfDoesNotEndTheRound(UIType window, string button)
    {
        StoryShortcuts.Give(Whetstone, 2);
        Take("give1");
        stage.Press("前往");
        stage.Until(() => UI.Dialog.CurrentDialog == window, "the window");
        stage.Run(0.5f);
        // The place must be measured while the window is open, since the button can't be found
        // afterwards. The stage then steps frame by frame until the window is gone, and the tap
        // falls right behind it.
        var place = UI.Dialog.CurrentScreen!.Node.AllBelow<Label>().Last(label => label.Text == button).Node.Rect!.OnScreen.Center;
        while (UI.Dialog.CurrentDialog == window) stage.Step(1 / 60f);
        // Touch is still locked at this moment, which is why the tap hits nothing and the round
        // goes on.
        Assert.False(MainUICamera.instance.IsTouchEnabled);
        stage.Tap(place);
        stage.Run(3);
        Assert.True(Rings.AutoPlay);
    }

    [Fact]
    public void WithKeysAPressTooManyOnTheWayLeadsToNothingElse()
    {
        FocusManager.Ins.Enable = true;
        stage.Run(0.5f);
        FocusManager.Ins.Focus(FocusManager.Ins.CurrentFocusItems.First(static item => item.Node.Name == "RingTaskName"));
        // Each Enter must leave the focus on the button that comes next: first the one that
        // accepts the ring, then the one that leads there.
        foreach (string next in (string[])["领取任务", "前往"])
        {
            Remote.Press(Key.Enter);
            SignedInStage.AwaitReplies();
            stage.Run(0.5f);
            Assert.Contains(FocusManager.Ins.CurrentFocusItem!.Node.AllBelow<Label>(), label => label.Text == next);
        }
        // The first press starts the way. The other two are the ones too many, and the focus must
        // end on RingGo with the round still running.
        for (int presses = 0; presses < 3; presses++) Remote.Press(Key.Enter);
        Assert.Equal((true, "RingGo"), (Rings.AutoPlay, FocusManager.Ins.CurrentFocusItem?.Node.Name));
    }

    /// <summary>
    /// The round is ended in two ways: with Enter on the window of the reward, or with Escape on
    /// the way, when no dialog is open.
    /// </summary>
    [Theory, InlineData(UIType.Dialog_GetItem, Key.Enter), InlineData(UIType.None, Key.Escape)]
    public void WithKeysTheNextPressAfterOneThatHasEndedTheRoundGoesOnWithIt(UIType window, Key end)
    {
        Take("talk1");
        FocusManager.Ins.Enable = true;
        stage.Press("前往");
        stage.Until(() => UI.Dialog.CurrentDialog == window, "the window");
        stage.Run(0.8f);
        Remote.Press(end, rest: 3);
        Assert.Equal((false, UIType.None), (Rings.AutoPlay, UI.Dialog.CurrentDialog));
        // A single Enter is enough to take the round up again, so the focus must have come back to
        // the ring by itself.
        Remote.Press(Key.Enter);
        Assert.True(Rings.AutoPlay);
    }

    [Fact]
    public void ARingIsFrozenThawedGivenUpAndPaidOff()
    {
        Take("talk1");
        stage.Press("冻结");
        Assert.Contains("环锁不足", stage.Texts());
        StoryShortcuts.Give(Lock, 1);
        stage.Press("冻结");
        stage.Press("确定");
        stage.Press("前往");
        Assert.Contains("请先解冻任务", stage.Texts());
        stage.Press("解冻");
        stage.Press("放弃");
        stage.Press("暂时放弃");
        // The one lock was spent on freezing, and thawing has not given it back.
        Assert.Equal((RingTaskState.Fail, 0), (Ring.State, Rings.RingTaskLock.Amount));

        var (gold, gems) = (Client.Me.Gold.Amount, Client.Me.Gem.Amount);
        stage.Press("领取任务");
        stage.Press("立即完成");
        stage.Press("用元宝");
        Assert.Contains("问更点奖励", stage.Texts());
        // Counted from the moment after giving up: 1000 gold is paid and 1000 comes as the reward,
        // so only the gem for finishing at once is missing.
        Assert.Equal((gold - 1000 + 1000, gems - 1), (Client.Me.Gold.Amount, Client.Me.Gem.Amount));
        stage.Escape();
        Assert.Contains("第 2 环", stage.Texts());
        stage.Escape();
        Assert.True(MainUI.IsBare);
    }

    [Theory]
    [InlineData("立即完成", "用元宝"), InlineData("放弃", "暂时放弃")]
    public void TheMapsPointAtARingsLevelUntilItIsOver(string end, string answer)
    {
        CampaignShortcuts.WinUpTo(1010);
        StoryShortcuts.Give(10200, 100);
        Take("win2");
        stage.Press("前往");
        stage.Until(static () => !MainUI.IsBare, "the way there");
        // The mark on the map lasts as long as the ring does. It must be gone after both ends, the
        // paid one and the giving up.
        Assert.NotNull(AdventureWorldBoard.TaskChapter);
        stage.Escape();
        stage.Press("RingTaskName");
        stage.Press(end);
        stage.Press(answer);
        Assert.Null(AdventureWorldBoard.TaskChapter);
    }

    [Theory]
    [InlineData("talk1"), InlineData("dig1")]
    public void WhoeverIsFarAwayIsThereAtOnce(string ring)
    {
        Take(ring);
        stage.Escape();
        Town.Enter(PortalEnum.HuoYanShan);
        stage.Run(1);
        stage.Press("RingGo");
        stage.Run(1);
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        // FromScene shows that the way led straight from the other place into the city.
        Assert.Equal(PortalEnum.HuoYanShan, Client.Scene.FromScene);
        stage.Until(static () => Rings.RingCount == 1, "the reward");
    }

    [Fact]
    public void WhoeverLooksAtTheMapOnTheWayIsMetByNoOtherDoorAndGoesOnAtAPress()
    {
        Take("talk6"); // with the smith
        stage.Press("前往");
        stage.Run(0.5f);
        Assert.True(Town.Avatar.characterControl.move);
        stage.Press("MiniMap");
        // Long enough for the walk to have arrived if the map had not stopped it.
        stage.Run(15);
        Assert.Equal((UIType.Dialog_MapBoard, false), (UI.Dialog.CurrentDialog, Town.Avatar.characterControl.move));
        stage.Escape();
        stage.Press("RingGo");
        UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Altar); // but a walk to another door goes on
        stage.Run(0.5f);
        stage.Press("MiniMap");
        stage.Until(static () => UI.Dialog.CurrentScreen is AltarBoard, "the altar");
        stage.Escape();
        stage.Press("RingGo");
        stage.Until(static () => Rings.RingCount == 1, "the reward");
    }

    [Theory]
    [InlineData(0, 600), InlineData(2, 0)]
    public void GoodsAreHandedOverOrPaidForAfterTheCountdown(int held, int price)
    {
        if (held > 0) StoryShortcuts.Give(Whetstone, held);
        Take("give1");
        int gold = Client.Me.Gold.Amount;
        stage.Press("前往");
        stage.Until(static () => Rings.RingCount == 1, "the reward");
        // The reward is 1000 gold. Without goods 600 are paid, which leaves 400 more than before;
        // with two whetstones nothing is paid and both are gone. MyInfo may be null once none is
        // held, which counts as 0.
        Assert.Equal((gold - price + 1000, 0), (Client.Me.Gold.Amount, Client.Item[Whetstone]!.MyInfo?.Amount ?? 0));
    }

    [Fact]
    public void LeavingTheHandOverEndsTheRoundAndCostsNothing()
    {
        Take("give1");
        stage.Press("前往");
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_DevoteItem, "the hand-over");
        stage.Run(1);
        stage.Press("上交");
        Assert.Contains("物品数量不足", stage.Texts());
        stage.Escape();
        Assert.Contains("自动跑环中断", stage.Texts());
        // Outlasts the countdown that would have handed the goods over, to show that leaving has
        // stopped it too.
        stage.Run(12);
        Assert.Equal((RingTaskState.Doing, 0), (Ring.State, Rings.RingCount));
        stage.Press("RingGo");
        Assert.Equal(UIType.Dialog_DevoteItem, UI.Dialog.CurrentDialog);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Leaves the ring accepted and its dialog open, so that the caller can press the next button
    /// there or must close it first.
    /// </summary>
    void Take(string id)
    {
        StoryShortcuts.DealRing(id);
        stage.Run();
        stage.Press("RingTaskName");
        stage.Press("领取任务");
    }
}
