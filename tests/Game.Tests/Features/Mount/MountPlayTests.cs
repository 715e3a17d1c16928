/*
 * Plays the mount screens with real presses: riding, raising stars, calling, renaming and letting
 * go. Tests that begin in the stable get their stage from OpenStable, while others build one and
 * open what they need. Souls and gold are set through Purse beforehand, and results are read from
 * the shown texts, from the client's state and from Top, which tells the dialog in front. Selected
 * and Top are read anew at each use, so their values follow the presses.
 */
using Game.Tests.Items;
using Game.Tests.Scene;

namespace Game.Tests.Features;

/// <summary>Mounts by pressing, with a realm behind them.</summary>
public sealed class MountPlayTests
{
    const int Tiger = 60001, Deer = 60002, SilverBell = 23103, Gold = 10100;

    static MountInfo Selected => MountsDialog.CurrentSelectItemInfo!;
    static UIType Top => UI.Dialog.CurrentStack.Top;

    [Fact]
    public void TheMainScreenLeadsToTheStableAndAMountCarriesThePlayerOutOfIt() => PlayedGame.Play(Account.Tester, game =>
    {
        game.ClickOn("MountName");
        game.Click("骑 乘");
        game.Read("召 回");
        game.Press(Key.Escape);
        game.Until(() => Top == UIType.Dialog_MainMenu_Main && Town.Avatar.c.Mount is not null);
        var mount = Town.Avatar.c.Mount!;
        game.Until(() => mount.Position.Y < -0.02f);
        game.ClickOn("MountName");
        game.Click("图鉴");
        game.Click("麒麟");
        game.Click("祭坛");
        game.Until(static () => UI.Dialog.CurrentScreen is AltarBoard { ShowAltarType: AltarType.ShanHai });
    });

    [Fact]
    public void WithANewStarAMountSavesJourneysFasterFromThenOn()
    {
        var clock = new TestClock();
        using var stage = new SignedInStage(clock: clock);
        Purse.Set(SilverBell, 100);
        var saved = Client.Mount.MountInfos[Deer].FreeShoesInfo;
        while (saved.NowValue > 0)
        {
            Client.Mount.UseShoes(Deer, Assert.True);
            stage.Run();
        }
        // 2.8 restore times at the old pace give two charges. If the shorter time of the new star
        // were applied to the time already passed, there would be three, so finding 2 after the
        // upgrade shows that the past was settled at the old pace.
        clock.Time += TimeSpan.FromSeconds(2.8 * saved.RestoreTime); // with the new star it would be three times
        stage.Run(4);
        Client.Mount.UpgradeStar(Deer, Assert.True);
        stage.Run();
        Assert.Equal(2, Client.Mount.MountInfos[Deer].FreeShoesInfo.NowValue);
    }

    [Fact]
    public void AMountGainsEveryStarForItsBells()
    {
        using var stage = OpenStable();
        Purse.Set(SilverBell, 9);
        stage.Press("升 星");
        stage.Press("确定");
        Assert.Contains("材料不足", stage.Texts());
        stage.Press("获取");
        Assert.Contains("祭坛", stage.Texts());
        stage.Escape();

        Purse.Set(SilverBell, 100);
        // The bells are gone again before the press, and the upgrade must then leave the star at 1
        // and its dialog open.
        Purse.TakeUnseen(SilverBell);
        stage.Press("确定");
        Assert.Equal((1, UIType.Dialog_StarUpgrade), (Selected.Star, Top));
        stage.Escape();

        Purse.Set(SilverBell, 100);
        // 100 bells are exactly the price of the four steps from star 1 to star 5, as the purse
        // has to end at 0. The map hint is expected at star 2 and no longer from star 3 on.
        for (int star = 2; star <= 5; star++)
        {
            stage.Press("升 星");
            stage.Press("确定");
            Assert.Equal((star, star < 3), (MountsDialog.Ins!.Stars.Node.Children.Count(static shown => shown.Active),
                MountsDialog.Ins.mapHint.Node.Active));
        }
        Assert.Equal(0, Purse.Of(SilverBell));
        Assert.Contains("移动速度加成:  50%\n神行技能冷却:  1740秒\n神行次数上限:  9次", stage.Texts());
        stage.Press("升 星");
        Assert.Contains("已升到最高星级", stage.Texts());
        stage.Press("神 行");
        Assert.Single(Studio.Find<MapBoard>(UI.Dialog.Node));
    }

    [Fact]
    public void TheMapTravelsQuicklyAgainWhenTheMountHasItsBreathBack()
    {
        using var stage = OpenStable();
        stage.Press("骑 乘");
        var charges = Client.Me.FollowMount!.FreeShoesInfo;
        charges.SetValue(0, Client.System.NowTimeStamp);
        MapBoard.Show(false);
        stage.Run(1);
        Assert.False(MapBoard.instance!.useShoe.On);
        // Nothing is pressed after this, so the open map has to notice the returned charge and
        // switch quick travel on by itself.
        charges.SetValue(1, Client.System.NowTimeStamp);
        stage.Run(1);
        Assert.Equal((true, true), (MapBoard.instance.useShoe.On, Client.Scene.UseShoes));
    }

    [Fact]
    public void AMountThatOneLacksComesForItsSouls()
    {
        using var stage = OpenStable();
        int kinds = Client.Mount.MountDatas.Count;
        // With the tiger let go, one kind is missing and its card asks for 37 souls. Holding 36,
        // the press leads to the altar; holding 38, it leads to the question whether to call.
        Client.Mount.Free(Tiger, Assert.True);
        stage.Run();
        Assert.All(Client.Mount.MountDatas.Values, static kind => Assert.Equal(kind.RewardItem.Rating, kind.CallPrice!.Data.Rating));
        Purse.Set(SilverBell, 36);
        stage.Press("图鉴");
        Assert.Contains("36/37", stage.Texts());
        stage.Press("踏雪");
        Assert.Contains("祭坛", stage.Texts());
        Purse.Set(SilverBell, 38);
        UI.Dialog.CloseUI();
        Assert.True(((MountsHandbookDialog)UI.Dialog.CurrentScreen!).Content.IsReady); // the cards don't pop up anew

        Assert.Contains("38/37", stage.Texts());
        stage.Press("踏雪");
        stage.Press("取消");
        // Cancelling must cost nothing. After the second press and the consent, 38 - 37 leaves 1.
        Assert.Equal((38, kinds - 1), (Purse.Of(SilverBell), Client.Mount.MountInfos.Count));
        stage.Press("踏雪");
        Assert.Contains("用灵魂·银铃x37召来踏雪？", stage.Texts());
        stage.Press("召来");
        stage.Run(2);
        Assert.Contains("恭喜召唤出坐骑“踏雪”", stage.Texts());
        stage.Press("确定");
        Assert.Equal((1, UIType.Dialog_MountsHandbook), (Purse.Of(SilverBell), Top));
        Assert.Contains(stage.Texts(), text => text.StartsWith($"已结识 {kinds}/{kinds}"));
        stage.Press("踏雪");
        Assert.Contains("祭坛", stage.Texts());
        stage.Escape();
        stage.Escape();
        Assert.Contains(Stalls(), static stall => stall.ItemMountInfo?.Data.ID == Tiger);
    }

    [Fact]
    public void OnlyTheFirstNewNameIsFree()
    {
        using var stage = OpenStable();
        Purse.Set(Gold, 0);
        stage.Press("改名");
        // The three refused names are empty, five characters long and forbidden. The fourth uses
        // the full four characters and is accepted with no gold in the purse, whereas the next
        // change costs 5,000, so 5,001 leave 1.
        Call("", "名字不能为空");
        Call("踏雪无痕虎", "名字不能超过4个字");
        Call("管理员", "您输入的名字中包含敏感字符，请检查");
        Call("踏雪无痕", "踏雪无痕");
        stage.Press("改名");
        Call("大白", "金币不足！");
        Purse.Set(Gold, 5001);
        Call("大白", "大白");
        Assert.Equal((1, UIType.Dialog_Mounts), (Purse.Of(Gold), Top));
        stage.Press("图鉴");
        // The card with the lowest index shows the given name, while Data.Name still holds the
        // name of the kind.
        Assert.Equal(("大白", "踏雪"), (Studio.Find<MountsHandbookItem>(UI.Dialog.Node).MinBy(static card => card.itemIndex)!.TxtName.Text,
            Selected.Data.Name));

        // Needs the name dialog to be open. The answer is either a refusal or, when the name is
        // accepted, the new name itself.
        void Call(string name, string answer)
        {
            Studio.Find<ChangeMountNameDialog>(UI.Dialog.Node).Single().Input.Text = name;
            stage.Press("确定");
            Assert.Contains(answer, stage.Texts());
        }
    }

    [Fact]
    public void MountsAreChangedAndTheRiddenOneIsLetGo()
    {
        using var stage = OpenStable();
        foreach (var mount in Client.Mount.MountInfos.Values) mount.FreeShoesInfo.ChangeValue(1);
        Client.Scene.UseShoes = false;
        stage.Press("骑 乘");
        stage.Press("确定");
        Assert.Equal((Tiger, true), (Client.Me.FollowMount!.Data.ID, Client.Scene.UseShoes));

        stage.Press(Stalls().Single(static stall => stall.ItemMountInfo?.Data.ID == Deer).Node);
        stage.Press("骑 乘");
        Assert.Equal((Deer, UIType.Dialog_Mounts), (Stalls().Single(static stall => stall.RidingImage.Active).ItemMountInfo!.Data.ID, Top));

        // These two souls and the five gained by the parting make the 7 in the expected text.
        Purse.Set(23101, 2);
        stage.Press("分解");
        stage.Press("确定");
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { "恭喜获得5个", "当前灵魂·竹铃", ":7" });
        stage.Escape();
        // The deer's stall is now the empty one, and the selection has gone to the tiger. Pressing
        // the empty stall leads to the handbook.
        stage.Press(Stalls().Single(static stall => stall.ItemMountInfo is null).Node);
        Assert.Equal((null, Tiger, UIType.Dialog_MountsHandbook), (Client.Me.FollowMount, Selected.Data.ID, Top));
    }

    [Fact]
    public void ANewMountAndItsDoubleArePresentedInTurn()
    {
        using var stage = new SignedInStage(Account.New);
        UI.EventMgr.RegisterListener();
        // Both rewards are the same item, so the first is presented as a mount and the second,
        // owned by then, as 5 souls.
        List<RewardItemInfo> rewards = [new(23001, 1), new(23001, 1)];
        Client.DataPack.Ask("RandomPlay", "Give", [23001, 2], Assert.True,
            reply => Client.Bag.ApplyItemAmount(reply[0].AsArray(), rewards));
        stage.Run(1);
        foreach (var reward in rewards) reward.OnUIGet();
        stage.Run(2);
        Assert.Contains("恭喜召唤出坐骑“踏雪”", stage.Texts());
        stage.Press("确定");
        stage.Escape(); // ends the wait
        Assert.Contains("已拥有此坐骑踏雪，将转化为灵魂5个（灵魂可以用于升星）", stage.Texts());
        stage.Escape();
        Assert.NotEqual(UIType.Dialog_GetMount, Top);
    }

    [Fact]
    public void TenCallsAtTheThirdAltarBringAMountAndGoOnAfterIt()
    {
        using var stage = new SignedInStage();
        UI.EventMgr.RegisterListener();
        AltarBoard.Show();
        stage.Run(1);
        stage.Press("ShanHai");
        stage.Press("开光十次");
        stage.Until(static () => Top == UIType.Dialog_GetMount, "a mount is presented");
        // Ten calls may bring more than one mount. A presented one is closed, otherwise the stage
        // runs on, until the offer of ten more appears. The limit of 100 looks keeps the loop
        // finite.
        for (int looks = 0; looks < 100 && !stage.Texts().Contains("再开十次"); looks++)
            if (Top == UIType.Dialog_GetMount) stage.Escape();
            else stage.Run(0.3f);
        Assert.Contains("再开十次", stage.Texts());
    }

    static List<MountItem> Stalls() => Studio.Find<MountItem>(UI.Dialog.Node);

    /// <summary>
    /// The caller owns the stage and has to dispose of it, as the tests do with using. The second
    /// that runs here lets the dialog open before the first press.
    /// </summary>
    static SignedInStage OpenStable()
    {
        var stage = new SignedInStage();
        MountsDialog.Show();
        stage.Run(1);
        return stage;
    }
}
