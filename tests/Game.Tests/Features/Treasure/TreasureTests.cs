/*
 * Plays the hunt for chests and for the treasures of maps through a signed-in stage, from the walk
 * to the reward. The test framework makes a new instance for each case, so clock, stage and player
 * start afresh and Dispose ends the stage. ComeNear asks for the chest places and enters a region
 * with a fitting chest; BeginRound builds on it, brings up the city's own screens and starts the
 * hunt. UseMap takes a treasure map out of the bag by hand, and Pass moves the clock. Tests that
 * look for news register the UI's listeners first and sync the activities afterwards, because a
 * reply that comes earlier isn't heard.
 */
using System.Numerics;
using Game.Tests.Scene;

namespace Game.Tests.Features;

public sealed class TreasureTests : IDisposable
{
    /// <summary>
    /// Noon lies within the chest hours, 6:00 to 23:00. The stage is given this same object, so a
    /// change of Time here is seen by the client.
    /// </summary>
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    readonly SignedInStage stage;

    public TreasureTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    static ModTreasure Treasure => Client.Treasure;
    /// <summary>
    /// Searched anew at each use, so that a count taken after a change of hour or scene is the
    /// present one.
    /// </summary>
    static List<TreasureBoxObj> Chests => Studio.Find<TreasureBoxObj>(World.Current.Scene);
    /// <summary>
    /// Looked up at each use, so Amount is the present one. The bag has to hold a treasure map,
    /// since the result is used without a check for null.
    /// </summary>
    static BagItemInfo Maps => Client.Bag.FindItemByType(ItemType.TreasureMap)!;

    [Theory]
    [InlineData(true), InlineData(false)]
    public void AChestOnTheMapIsWalkedToAndItsReelStopsAtWhatItHeld(bool isWatchedToTheEnd)
    {
        var chest = ComeNear(isFull: true);
        // The amounts stand in the order of rewardBoxItems; the index pairs them with the rewards
        // again below.
        var before = Treasure.rewardBoxItems.ConvertAll(static reward => reward.Item.Data.NowAmount);
        stage.Press("寻宝");
        stage.Run(1);
        stage.Press("查看地图");
        stage.Run(1);
        stage.Press(Studio.Find<TreasureBoxMapItem>(UI.Ins.Node).Single(mark => mark.RewardPos == chest).Node);
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_MapGetReward, "the reel");
        // The prize is in the player's possession as soon as the reel appears. It is the one
        // reward whose amount has grown by just what the chest gives: with 10 before and a reward
        // of 5 it now reads 15. Single fails if none or several have grown.
        var won = Treasure.rewardBoxItems.Where((reward, i) => reward.Item.Data.NowAmount == before[i] + reward.Item.Amount).Single().Item;
        // After 6.8 seconds the reel has stopped and the enlarged cell has to be the prize. In the
        // other case Escape cuts the reel short after a second, and the reward has to follow all
        // the same.
        stage.Run(isWatchedToTheEnd ? 6.8f : 1);
        if (isWatchedToTheEnd) Assert.Same(won, Studio.Find<BoxRewardItem>(UI.Ins.Node).Single(cell => cell.icon.Node.Scale.X > 1).Info);
        else stage.Escape();

        stage.Until(() => stage.Texts().Contains("恭喜"), "the reward");
        stage.Run(2);
        stage.Escape();
        stage.Run(1.5f);
        Assert.True(MainUI.IsBare);
        Assert.Contains("1/8", stage.Texts());
        Assert.DoesNotContain(Chests, standing => standing.Pos == chest);
    }

    /// <summary>
    /// The cases differ in one point each from the first: the chest is opened without having been
    /// sought, or the player steers away by hand once it is open. Either is enough to end the
    /// automatic way.
    /// </summary>
    [Theory]
    [InlineData(true, false, true), InlineData(false, false, false), InlineData(true, true, false)]
    public void OnlyAChestThatWasSoughtLeadsToTheNext(bool isSought, bool walksOff, bool goesOn)
    {
        var chest = ComeNear(isFull: false);
        UI.EventMgr.RegisterListener();
        Client.Activity.Sync(); // the listeners weren't there for the first reply
        MainUI.Show();
        stage.Run(3);
        // Seek starts a hunt that walks by itself, whereas ResetTargetPos brings the player to the
        // same chest without one.
        if (isSought) Treasure.Seek(chest, false);
        else MainMenuGameCamera.Ins!.ResetTargetPos(chest.Position);
        stage.Until(() => Treasure.GetBoxes.Contains(chest.PosID), "the chest");
        // Stands for a player who takes the steering while the chest is open, without a real press
        // on the ground.
        if (walksOff) Client.EventMgr.Send(new AvatarSteered(true));
        stage.Run(2);
        Assert.Equal(goesOn, Client.Scene.AutoPathing);
        if (goesOn) stage.Until(static () => Treasure.GetBoxes.Count == 2, "the next chest");
    }

    [Fact]
    public void OnlyTheFirstChestOfARoundIsFarAway()
    {
        var first = BeginRound();
        // The count is taken anew as long as the player is in the first region. The loop therefore
        // ends with the first chest that is opened in another region, after its walk has been
        // measured too.
        for (int opened = 0; Client.Scene.CurrentScene == first.Scene || Treasure.GetBoxes.Count == opened;)
        {
            if (Client.Scene.CurrentScene == first.Scene) opened = Treasure.GetBoxes.Count;
            float walked = 0;
            stage.Until(() =>
            {
                // Each poll that finds the player walking by itself adds 0.1, so the limit of 3.6
                // below stands for 36 polls. It means seconds only while Until polls ten times a
                // second.
                if (Client.Scene.AutoPathing) walked += 0.1f;
                // A later chest may hold something, and the hunt would stand still behind its
                // reel. It is closed inside the condition because nobody knows beforehand which
                // chest that will be.
                if (UI.Dialog.CurrentDialog == UIType.Dialog_MapGetReward) stage.Escape();
                return Treasure.GetBoxes.Count > opened;
            }, "the next chest");
            // With opened at 0 the way led to the first chest, which may be far away.
            if (opened > 0) Assert.InRange(walked, 0, 3.6f);
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void WhoeverChoosesSomebodyOnTheMapWhileAChestOpensIsLedNowhereElse(bool watchesTheWay)
    {
        var chest = BeginRound();
        // Somebody of the chest's own region, so that the way to them needs no change of scene.
        var chosen = Client.Scene.Npcs.Values.First(npc => npc.SceneID == chest.Scene);
        stage.Until(() => Treasure.GetBoxes.Contains(chest.PosID), "the chest");
        stage.Press("MiniMap");
        stage.Run(1);
        stage.Press(chosen.Name);
        if (!watchesTheWay && MapBoard.instance != null) stage.Escape(); // it closes by itself when they meet
        // The chest is opening while the player chooses somebody else. If the hunt went on
        // afterwards, the player would be led to the next chest and this talk would never open.
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_NpcChart, "the talk");
        Assert.True(ModScene.IsBeside(chosen.NPCID));
    }

    [Fact]
    public void WhoeverReadsWhatAChestHeldIsStillLedToTheNext()
    {
        BeginRound(isFull: true);
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_MapGetReward, "the reel");
        stage.Escape();
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_GetItem, "the reward");
        stage.Run(0.5f);
        // Holding the press for 0.6 seconds is how the player reads about the item while the
        // reward is still shown. No Escape follows, so the hunt has to go on by itself.
        stage.Press(Studio.Find<HeldDown>(UI.Dialog.Node).Single().Node, hold: 0.6f);
        stage.Until(static () => Treasure.GetBoxes.Count == 2, "the next chest");
    }

    [Fact]
    public void AChestWaitsUntilTheCloudsHaveOpened()
    {
        var chest = ComeNear(isFull: false);
        // The clouds are up before the player gets near, so the chest is within reach for a whole
        // second and still must not open.
        LoadingCloud.Show("", null);
        MainMenuGameCamera.Ins!.ResetTargetPos(chest.Position);
        stage.Run(1);
        Assert.Empty(Treasure.GetBoxes);
        // Nothing is really being loaded, so the test sets both signs itself: that the loading is
        // done and that the clouds have finished moving.
        LoadingBar.IsLoaded = LoadingCloud.IsTweenEnd = true;
        stage.Until(() => Treasure.GetBoxes.Contains(chest.PosID), "the chest");
    }

    [Fact]
    public void AChestWaitsForWhoeverHasOpenedAScreenOnTheWay()
    {
        var chest = ComeNear(isFull: true);
        // An ordinary dialog that has nothing to do with the hunt. The chest has to wait for it
        // and then open without another step of the player.
        GoldDialog.Show();
        MainMenuGameCamera.Ins!.ResetTargetPos(chest.Position);
        stage.Run(1);
        Assert.Empty(Treasure.GetBoxes);
        stage.Escape();
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_MapGetReward, "the reel");
    }

    [Fact]
    public void OnlyTheLatestNewsWaitsUntilNoDialogIsOpen()
    {
        UI.EventMgr.RegisterListener();
        Client.Activity.Sync(); // the listeners weren't there for the first reply
        MainUI.Show();
        stage.Run(3); // the module has its own news at first
        TreasureRuleDialog.Show();
        // Both pieces of news arrive while the rules are open. The second replaces the first, so
        // after Escape the end is told and the start is not.
        Client.EventMgr.SendEvent(EventEnum.BoxEventStart, []);
        Client.EventMgr.SendEvent(EventEnum.BoxEventEnd, []);
        stage.Run(1);
        Assert.DoesNotContain(stage.Texts(), static text => text.Contains("宝箱活动"));
        stage.Escape();
        stage.Run(1);
        Assert.Contains("本次宝箱活动已结束！", stage.Texts());
        Assert.DoesNotContain(stage.Texts(), static text => text.StartsWith("寻宝活动现在开始"));
        // A dialog that opens later takes the news away again.
        TreasureRuleDialog.Show();
        stage.Run(1);
        Assert.DoesNotContain("本次宝箱活动已结束！", stage.Texts());
    }

    [Fact]
    public void AnEmptyChestIsGoneUntilTheNextDay()
    {
        var chest = ComeNear(isFull: false);
        MainMenuGameCamera.Ins!.ResetTargetPos(chest.Position);
        stage.Run(1);
        Assert.Contains("可恶啊！又没找到", stage.Texts());
        // Three chests stand in the region, so two are left, and a chest that held nothing doesn't
        // raise the number of those won.
        Assert.Equal((2, 0), (Chests.Count, Treasure.CurrentGetBox));
        // Asking for the same chest again on the same day is refused.
        Treasure.GetBoxReward(chest.PosID, static (isDone, _, _) => Assert.False(isDone));
        stage.Run();
        // The player goes back to the start of the region first. Next to the chest, it would be
        // opened again as soon as it returned, and the count of three would fail.
        MainMenuGameCamera.Ins.ResetTargetPos(Client.Scene.Regions[chest.Scene].Start);
        Pass(TimeSpan.FromDays(1));
        Assert.Equal(3, Chests.Count);
    }

    [Fact]
    public void ChestsComeAndGoWithTheirHoursAndAreAnnounced()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        // Lets the stage run for 4.5 seconds without moving the clock, so that the city has
        // settled before the listeners are there.
        Pass(TimeSpan.Zero);
        UI.EventMgr.RegisterListener();
        Client.Activity.Sync(); // the listeners weren't there for the first reply
        stage.Run();
        (int Day, int Hour, int Minute, int Chests, bool HasEntry, string News)[] times =
        [
            (3, 12, 1, 3, true, "每天6：00-23：00的宝箱活动正在进行中欢迎玩家参加"),
            (3, 23, 0, 0, false, "本次宝箱活动已结束！"),
            (4, 5, 40, 0, true, "距离寻宝活动开启还有20分钟，请参与活动的玩家提前做好准备"),
            (4, 6, 0, 3, true, "寻宝活动现在开始，祝各位玩家获得心仪的宝物！！！"),
        ];
        // The rows build on each other and have to stay in order of time. They hold absolute
        // times, and Pass is given the difference: from 23:00 on the 3rd to 5:40 on the 4th it is
        // 6 hours and 40 minutes. At 5:40 the entry is already shown although no chest stands yet.
        foreach (var time in times)
        {
            Pass(new DateTime(2024, 1, time.Day, time.Hour, time.Minute, 0) - clock.Time);
            Assert.Equal((time.Chests, time.HasEntry), (Chests.Count, stage.Texts().Contains("寻宝")));
            Assert.Contains(time.News, stage.Texts());
            // Outside the hours a request that goes past the screens is refused as well.
            if (time.Chests == 0) Treasure.GetBoxReward(160001, static (isDone, _, _) => Assert.False(isDone));
            stage.Run();
        }
    }

    /// <summary>
    /// With the shoes or without them, the same map has to lead to the same end.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AMapFromTheBagLeadsToItsTreasure(bool useShoes)
    {
        Town.Enter(PortalEnum.ZhuCheng);
        (int maps, Client.Scene.UseShoes) = (Maps.Amount, useShoes);
        UseMap();
        stage.Until(() => stage.Texts().Contains("挖宝中"), "the digging");
        // Arriving costs nothing yet: while the player digs, the bag still holds as many maps as
        // before. The map is spent, and the place forgotten, when the treasure is found.
        Assert.Equal((Client.Me.TreasurePos!.Scene, maps), (Client.Scene.CurrentScene, Maps.Amount));
        stage.Until(() => stage.Texts().Contains("恭喜"), "the treasure");
        stage.Run(4);
        Assert.Equal((maps - 1, null), (Maps.Amount, Client.Me.TreasurePos));
        Assert.DoesNotContain(UIType.Tip_TreatureMapAnim, UI.Tip.ShowList);
    }

    [Fact]
    public void WhoeverRidesGetsOffToDigAndOnAgain()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        Client.Mount.Follow(Client.Mount.MountInfos.Keys.First(), Assert.True);
        UseMap();
        stage.Until(() => stage.Texts().Contains("挖宝中"), "the digging");
        stage.Run(0.5f);
        // The avatar's animation tells whether it is on foot: it digs standing on the ground, and
        // "sit" below shows that it is back on the mount.
        Assert.Equal("dig", Move());
        stage.Until(() => stage.Texts().Contains("恭喜"), "the treasure");
        stage.Run(1);
        Assert.Equal("sit", Move());

        static string Move() => Town.Avatar.characterState.animator.State;
    }

    [Fact]
    public void SpadeAndHoleAreSeenOnFootAndBesideEachMount()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        MainMenuGameCamera.Ins!.ResetTargetPos(Treasure.RewardPos[160004].Position);
        // The null in front is the digger on foot; the others are the mounts the player may have.
        foreach (var mount in Client.Mount.MountInfos.Values.Prepend(null))
        {
            Client.Me.FollowMount = mount;
            TreasureMapAnimTip.Show(Treasure.RewardPos[160004], Maps);
            stage.Run(0.5f);
            // Fetched within the loop, after half a second has passed, so that it is the avatar as
            // it looks with the present mount.
            var digger = Town.Avatar.Node;
            Assert.Equal(mount is null, Town.Avatar.c.Mount is null);
            // The point 0.6 ahead of the digger is where spade and hole are. Neither the digger
            // nor the mount may cover it from the camera; the name tells which mount did.
            Assert.False(CameraView.Hides(digger, digger.WorldPosition + digger.Forward * 0.6f), mount?.Name);
            // Ends this digging, so that the next mount begins with one of its own.
            Treasure.StartDiscovering = false;
            stage.Run(0.1f);
        }
    }

    [Fact]
    public void EachMapLeadsToAPlaceOfItsOwn()
    {
        HashSet<int> sites = [];
        for (int maps = 0; maps < 12; maps++)
        {
            Treasure.UseTreasureMap(Assert.True);
            stage.Run();
            sites.Add(Client.Me.TreasurePos!.PosID);
            // The treasure has to be fetched before the next map is used, because a place that is
            // still open is kept and the set would never grow.
            Treasure.GetTreasureReward(Maps, static (isDone, _) => Assert.True(isDone));
            stage.Run();
        }
        // The places are drawn by chance and may repeat, so twelve maps need not give twelve
        // places. Fewer than three would mean that the choice hardly varies.
        Assert.InRange(sites.Count, 3, 12);
    }

    [Fact]
    public void WalkingByHandGivesUpTheHuntButNotThePlace()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        UseMap();
        stage.Run(1);
        var site = Client.Me.TreasurePos;
        // A tap on the ground two units away is a step by hand, which ends the digging and its
        // tip.
        stage.Tap(Town.Avatar.Position + Vector3.UnitZ * 2);
        stage.Run(1);
        Assert.False(Treasure.StartDiscovering);
        Assert.DoesNotContain(UIType.Tip_TreatureMapAnim, UI.Tip.ShowList);
        UseMap();
        stage.Run(1);
        // The second map continues at the place of the first, so walking off doesn't let the
        // player draw a better one.
        Assert.Equal((true, site), (Treasure.StartDiscovering, Client.Me.TreasurePos));
    }

    [Fact]
    public void EveryPlaceCanBeReachedAndNoChestStandsOnTheWayToSomebody()
    {
        foreach (var region in Client.Scene.Regions.Values)
        {
            Town.Enter(region.ID);
            stage.Run(1.2f);
            // A way that ends within 0.3 of the place counts as reaching it. The message names the
            // place that fails.
            foreach (var place in Treasure.RewardPos.Values.Where(place => place.Scene == region.ID))
                Assert.True(Vector3.Distance(Way(region.Start, place.Position)[^1], place.Position) < 0.3f,
                    $"{place.PosID} is out of reach");
            // The spots between which a player walks in a region: its start, both points of each
            // portal and the spots where people are met.
            Vector3[] stops =
            [
                region.Start, .. region.Portals.SelectMany(static portal => new[] { portal.SpawnPos, portal.Position }),
                .. MainMenuGameCamera.Ins!.MainMenuSelecteds.Select(static npc => npc.GetDisplayEntrace()!.Node.WorldPosition),
            ];
            // Ways in both directions between each two stops, cut into points. A stop paired with
            // itself does no harm.
            var steps = stops.SelectMany(from => stops.SelectMany(to => Steps(Way(from, to)))).ToList();
            // A chest opens within its reach. One more unit is kept free, so that a player who
            // walks to somebody doesn't set it off in passing.
            var inTheWay = Chests.Where(chest => steps.Exists(step => Vector3.Distance(step, chest.Pos.Position) < chest.reach + 1));
            Assert.Empty(inTheWay.Select(static chest => chest.Pos.PosID));
        }

        static List<Vector3> Way(Vector3 from, Vector3 to)
        {
            List<Vector3> corners = [];
            World.Current.Get<Navigation>().FindPath(from, to, corners);
            // The start comes first, so the list is never empty. If FindPath adds no corner, the
            // last point is the start itself, and a distant place fails the check for reach.
            return [from, .. corners];
        }

        // Sixty points on each leg, whatever its length: on a leg of 30 units they lie half a unit
        // apart. The end of a leg is left out, as it is the start of the next.
        static IEnumerable<Vector3> Steps(List<Vector3> way) => way.Zip(way.Skip(1))
            .SelectMany(static leg => Enumerable.Range(0, 60).Select(step => Vector3.Lerp(leg.First, leg.Second, step / 60f)));
    }

    /// <summary>Goes to the beginning of a region that has such a chest.</summary>
    RewardBoxPos ComeNear(bool isFull)
    {
        // The places and the contents of the chests come with this reply, so it has to be there
        // before a chest is chosen.
        Treasure.GetBoxPos(Assert.True);
        stage.Run();
        // A chest is full when EventBoxes knows its place. First throws if no chest of the wanted
        // kind exists.
        var chest = Treasure.RewardPos.Values.First(place =>
            place.Use == PlaceUse.Chest && Treasure.EventBoxes.ContainsKey(place.PosID) == isFull);
        Town.Enter(chest.Scene);
        stage.Run(1.5f);
        return chest;
    }

    /// <summary>Sends the player to an empty chest, with all that goes on by itself in the city.</summary>
    RewardBoxPos BeginRound(bool isFull = false)
    {
        var first = ComeNear(isFull);
        // The listeners come before Sync and the main screen, otherwise the news of the activity
        // would be missed.
        UI.EventMgr.RegisterListener();
        Client.Activity.Sync(); // the listeners weren't there for the first reply
        MainUI.Show();
        stage.Run(3);
        Treasure.Seek(first, false);
        return first;
    }

    void UseMap()
    {
        // Opens the bag at the page of the maps with the map chosen, so that the button to use it
        // is there.
        PackageBoard.Show(Maps.Data.ItemClass, Maps);
        stage.Run(1);
        // The label has a space between its two characters.
        stage.Press("使 用");
    }

    void Pass(TimeSpan time)
    {
        clock.Time += time;
        // Gives the client time to notice the new hour, to set up or remove the chests and to show
        // the news.
        stage.Run(4.5f);
    }
}
