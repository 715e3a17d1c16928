/*
 * Plays through the ways in which a player gets about: presses on the ground, people, names and
 * maps, held keys, and orders that find their own path, even into other regions. Tests place the
 * avatar with Warp, give one order, and then either run a fixed time, where the duration itself
 * matters, or wait through the Until methods of Town. Each test has a new stage that has entered
 * the main city and run for a second. Positions are often compared exactly, since an avatar that
 * should stand still must not move at all.
 */
using System.Numerics;
using Game.Tests.Ui;
using OrvPlugin.Focus;

namespace Game.Tests.Scene;

public sealed class WalkTests : IDisposable
{
    const int Guide = 100003, Crier = 100013, Shrimp = 100105, FireBoy = 100110;

    readonly SignedInStage stage = new();

    public WalkTests()
    {
        TopMidButton.StaysOut = false; // unfolded entries lie over those who stand in the town
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void APressOnTheGroundWalksThereAndOneOnTheInterfaceDoesNot()
    {
        // The goal is about 6.4 units away, so the avatar must cover at least 5.8 of them in two
        // seconds to come within the tolerance.
        var goal = Town.Avatar.Position + new Vector3(-5, 0, -4);
        stage.Tap(goal);
        stage.Run(2);
        Assert.InRange(Vector3.Distance(Town.Avatar.Position, goal), 0, 0.6f);

        // The buttons are held for half a second each, long enough for a press that leaks through
        // to the ground to move the avatar.
        var place = Town.Avatar.Position;
        stage.Press("MiniMap", hold: 0.5f);
        Assert.Equal(UIType.Dialog_MapBoard, UI.Dialog.CurrentDialog);
        stage.Press("CloseButton", hold: 0.5f);
        Assert.True(MainUI.IsBare);
        Assert.Equal(place, Town.Avatar.Position);
    }

    [Fact]
    public void AQuickPressThatClosesAScreenDoesNotReachTheGroundBehindIt()
    {
        stage.Press("MiniMap", hold: 0.5f);
        var (input, place) = (World.Current.Get<Input>(), Town.Avatar.Position);
        // The input is fed by hand because Town's Tap runs the stage between pressing and
        // releasing, which would spread the click over several steps.
        input.FeedPointer(Signpost.Find("CloseButton")!.Rect!.OnScreen.Center);
        input.Feed(PointerButton.Left, true); // both within one frame
        input.Feed(PointerButton.Left, false);
        stage.Run(1);
        Assert.True(MainUI.IsBare);
        Assert.Equal(place, Town.Avatar.Position);
    }

    [Fact]
    public void AHeldPressSteersUntilTouchIsTakenAway()
    {
        var (input, start) = (World.Current.Get<Input>(), Town.Avatar.Position);
        // The pointer is set once, on a place 3 units away, yet the avatar must get further than
        // 10: a held press gives a direction and not a goal.
        input.FeedPointer(Town.OnScreen(start + new Vector3(3, 0, 0)));
        input.Feed(PointerButton.Left, true);
        stage.Run(2);
        Assert.True(Town.Avatar.Position.X > start.X + 10);

        // The button is never released here. When touch comes back the old press is still down,
        // and it must not steer again.
        UIInterface.DisableTouch();
        stage.Run(1);
        UIInterface.EnableTouch();
        var place = Town.Avatar.Position;
        stage.Run(1);
        Assert.Equal(place, Town.Avatar.Position);
    }

    [Fact]
    public void HeldArrowsSteerUnlessAScreenLiesOverTheTown()
    {
        FocusManager.Ins.Enable = true;
        var start = Town.Avatar.Position;
        Hold(Key.Right);
        // The way is measured along the camera's right, as the arrow means right on the screen and
        // not an axis of the world.
        Assert.True(Vector3.Dot(Town.Avatar.Position - start, MainMenuGameCamera.Ins!.Node.Right) > 5);

        PackageBoard.Show();
        stage.Run(1);
        var place = Town.Avatar.Position;
        Hold(Key.Right);
        Assert.Equal(place, Town.Avatar.Position);

        // The second after the release lets the avatar come to rest, so that a position read
        // afterwards is final.
        void Hold(Key key)
        {
            World.Current.Get<Input>().Feed(key, true);
            stage.Run(2);
            World.Current.Get<Input>().Feed(key, false);
            stage.Run(1);
        }
    }

    [Fact]
    public void ASlowClickOnSomebodyLeadsToTheirTalkOnce()
    {
        const int LanternKeeper = 100003; // the task panel doesn't cover him
        stage.Tap(Client.Scene.Npcs[LanternKeeper].Position + Vector3.UnitY * 2, hold: 0.3f);
        stage.UntilTalkWith(LanternKeeper);
        // Had the slow click counted twice, the talk would open again within this second.
        stage.Escape();
        stage.Run(1);
        Assert.True(MainUI.IsBare);
    }

    [Fact]
    public void APressOnANameLeadsToWhoeverBearsIt()
    {
        const int Foreman = 100028;
        var foreman = Client.Scene.Npcs[Foreman];
        Town.Avatar.characterControl.agent.Warp(foreman.Position + new Vector3(0, 0, 16));
        stage.Run(1);
        stage.Tap(NameOf(foreman.Name));
        stage.Until(static () => UI.Dialog.CurrentScreen is MineBoard, "the mines");
        stage.Escape();

        // Any portal will do, since the expected region is read from the same one.
        var portal = PortalItem.PortalItems.Values.First();
        Town.Avatar.characterControl.agent.Warp(portal.Node.WorldPosition + new Vector3(0, 0, 16));
        stage.Run(1);
        stage.Tap(NameOf(portal.getName()));
        stage.UntilStandingIn(portal.SceneID);

        // A corner of it, which stands beside the head.
        static Vector2 NameOf(string name)
        {
            // Single fails when no plate or more than one ends with the name, so the name must be
            // unique among those shown. Only the end is compared, which allows for words before
            // it.
            var place = Studio.Find<HUDText>(UI.HUD.Node).Single(plate => plate.txtHUD.Text.EndsWith(name)).txtHUD.Node.Rect!.OnScreen;
            // A tenth of the width and nine tenths of the height from the lowest corner: a plate
            // of 200 by 50 at (300, 100) is pressed at (320, 145).
            return place.Min + place.Size * new Vector2(0.1f, 0.9f);
        }
    }

    [Fact]
    public void NoNameOnAMapAnswersForItsNeighbour()
    {
        stage.Press("MiniMap");
        var map = UI.Dialog.Node.GetBelow<LocalMap>()!;
        // The same map is filled anew for each region, and the run after it lets the marks be laid
        // out before their places are read.
        foreach (var region in Client.Scene.Regions.Keys)
        {
            map.SetData(region);
            stage.Run();
            Assert.All(Studio.Find<NPCButton>(map.Marks), static mark =>
            {
                // Asks what a press in the middle of each name would hit. It must belong to that
                // name's own button, unless a chest covers it.
                var hit = World.Current.Get<UiSystem>().VisualAt(mark.txtName.Node.Rect!.OnScreen.Center)!.Node;
                if (hit.GetAbove<TreasureBoxMapItem>() == null) Assert.Same(mark, hit.GetAbove<NPCButton>()); // chests come and go
            });
        }
    }

    [Fact]
    public void TheBackKeyEndsAWalkAndNothingOpensBeneathAQuestion()
    {
        UIInterface.GotoTaskNpc(Crier, false, false);
        stage.Run(0.5f);
        // The first Escape is used up by the walk: it stops the avatar and must not raise the
        // question. Only the next one, with nothing left to end, asks whether to quit.
        stage.Escape();
        var place = Town.Avatar.Position;
        stage.Run(1);
        Assert.Equal((false, false, place), (NoticeTip.IsAsking, Client.Scene.AutoPathing, Town.Avatar.Position));

        stage.Escape();
        Assert.True(NoticeTip.IsAsking); // whether to quit
        UIInterface.GotoTaskNpc(Guide, false, false);
        // Twelve seconds are given for the walk, but the talk has to wait until the question is
        // answered. It opens only after the press on cancel.
        stage.Run(12);
        Assert.True(MainUI.IsBare);
        stage.Press("取消");
        stage.UntilTalkWith(Guide);
    }

    [Fact]
    public void LongFramesStillLeadToATalk()
    {
        Town.Avatar.characterControl.agent.Warp(Client.Scene.Npcs[Guide].Position + new Vector3(1.3f, 0, 12));
        Client.Scene.MoveToNpc(PortalEnum.ZhuCheng, Guide, false, false);
        // Sixty frames of a fifteenth of a second make four seconds. The world is stepped directly
        // to fix the length of the frames, with which an avatar could step past its goal.
        for (int frame = 0; frame < 60; frame++) World.Current.Step(1 / 15f);
        Assert.Equal(UIType.Dialog_NpcChart, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void WhoComesStraightTowardsThePlaceForVisitorsIsNearEnoughToTalk()
    {
        var guide = Client.Scene.Npcs[Guide].Position;
        var place = MainMenuGameCamera.Ins!.TryGetSelectedByNpcId(Guide)!.GetDisplayEntrace()!.Node.WorldPosition;
        // The start lies 5 units beyond the visitors' place, on the line from the guide through
        // it. With the guide at (0, 0, 0) and the place at (0, 0, 2) it is (0, 0, 7). The two must
        // differ, or there is no direction to normalize.
        Town.Avatar.characterControl.agent.Warp(place + 5 * Vector3.Normalize(place - guide));
        Client.Scene.MoveToNpc(PortalEnum.ZhuCheng, Guide, false, false);
        stage.UntilTalkWith(Guide);
    }

    /// <summary>
    /// StaysOut holds the player's choice and drawer.value what is shown. A walk must fold the
    /// entries in both cases, and its end must bring back just what was chosen before.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void UnfoldedEntriesAreAwayWhileTheAvatarFindsItsOwnWay(bool isUnfolded)
    {
        var drawer = UI.Dialog.Node.GetBelow<TopMidButton>()!;
        if (isUnfolded) stage.Press("Fold");
        Client.Scene.MoveToNpc(PortalEnum.ZhuCheng, Guide, false, false);
        stage.Run(0.5f);
        Assert.Equal((true, false), (Client.Scene.AutoPathing, drawer.value));
        Client.Scene.StopMoving();
        stage.Run(0.5f);
        Assert.Equal((isUnfolded, isUnfolded), (TopMidButton.StaysOut, drawer.value));
    }

    [Fact]
    public void WithKeysAPressTooManyOnTheWayFromAnUnfoldedEntryBeginsNothingElse()
    {
        FocusManager.Ins.Enable = true;
        stage.Press("Fold");
        stage.Run(0.5f);
        FocusManager.Ins.Focus(Signpost.Find("ImmortalTaskName")!.Get<FocusItem>());
        Remote.Press(Key.Enter);
        // The entries fold as the walk begins, so the focus can't stay on the one that was pressed
        // and must have moved to the Fold button. Once the screen is closed it has to be back on
        // the entry.
        Assert.Equal((true, "Fold"), (Client.Scene.AutoPathing, FocusManager.Ins.CurrentFocusItem?.Node.Name));
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_ImmortalTask, "the journeys");
        stage.Run(0.5f);
        Remote.Press(Key.Escape);
        Assert.Equal("ImmortalTaskName", FocusManager.Ins.CurrentFocusItem?.Node.Name);
    }

    [Fact]
    public void UnfoldedEntriesHideNoRider()
    {
        var drawer = UI.Dialog.Node.GetBelow<TopMidButton>()!;
        // A title stands on the plate too, so it is put on first: its rectangle is what is
        // compared with the entries.
        Client.Me.ChangeTitle(Client.Player.GetHeadTitleList()[0].ID, Assert.True);
        stage.Press("Fold");
        // The keys are copied, so that no enumeration of the dictionary is open while mounts are
        // changed.
        foreach (int mount in Client.Mount.MountInfos.Keys.ToArray())
        {
            Client.Mount.Follow(mount, Assert.True);
            stage.Run(3);
            var name = Studio.Find<HUDText>(UI.HUD.Node).Single(static plate => plate.txtHUD.Text.EndsWith(Client.Me.GetNickName()));
            // The title's greatest Y may not exceed the least Y of the entries' ground, so the two
            // can't overlap, whatever the height of the mount.
            Assert.InRange(name.Title!.Node.Rect!.OnScreen.Max.Y, 300, drawer.ground.Rect!.OnScreen.Min.Y);
            Client.Mount.CancelFollow(mount, Assert.True);
            stage.Run();
        }
    }

    [Fact]
    public void ATitleThatSomebodyElseTakesGoesFromAboveTheHead()
    {
        int title = Client.Player.GetHeadTitleList()[0].ID;
        Client.Me.ChangeTitle(title, Assert.True);
        stage.Run(1);
        // The same plate is kept for both checks, so the title must vanish from the plate that is
        // already there and not just from a new one.
        var name = Studio.Find<HUDText>(UI.HUD.Node).Single(static plate => plate.txtHUD.Text.EndsWith(Client.Me.GetNickName()));
        Assert.NotEqual("", name.TitleWords!.Text);
        Client.DataPack.Ask("RandomPlay", "Rob", [title], Assert.True);
        stage.Run(1);
        Assert.Equal("", name.TitleWords.Text);
    }

    [Fact]
    public void WhoComesFromTheFrontStepsAsideAndHidesNobody()
    {
        var guide = Client.Scene.Npcs[Guide].Position;
        // The avatar starts only 0.5 to the side. Coming straight on it would stay there, so more
        // than 0.7 at the end shows that it stepped aside.
        Town.Avatar.characterControl.agent.Warp(guide + new Vector3(-0.5f, 0, 8));
        Client.Scene.MoveToNpc(PortalEnum.ZhuCheng, Guide, false, false);
        stage.UntilTalkWith(Guide);
        Assert.True(MathF.Abs(Town.Avatar.Position.X - guide.X) > 0.7f);
    }

    [Fact]
    public void AMountStandsBesideWhoIsVisitedAndHidesNobody()
    {
        Town.Avatar.c.OnApplyInfo(new() { FollowMount = new(Client.Mount.MountDatas.Keys.First()) });
        Client.Scene.MoveToNpc(PortalEnum.ZhuCheng, Guide, false, false);
        stage.UntilTalkWith(Guide);
        // A point 1.2 units ahead of the rider stands for the mount's head, which reaches further
        // than the avatar's own position tells.
        var head = Town.Avatar.Position + 1.2f * Town.Avatar.Node.Forward;
        Assert.True(MathF.Abs(head.X - Client.Scene.Npcs[Guide].Position.X) > 1);
    }

    [Fact]
    public void AThingWithAnEntranceOpensItUnlessThePlayerTurnsAway()
    {
        // Door is both the entrance and the mount point, and it names the crier as the one to talk
        // with. The box is 2 wide and so reaches 1 unit from the middle, which leaves the press
        // 1.7 units away to fall on the ground.
        var board = new Template("board", "board.tree", $"""
            MainMenuSelectable at=8,2.15,38 displayEntrance=Door mountPoint=Door func=Mailbox
              + BoxCollider size=2 center=0,1,0
              DisplayEntrance Door type=Announcement npcId={Crier}
            """).Build();
        // The second press turns the avatar away from the board, so three seconds later nothing
        // may have opened. The same press without a change of mind then leads to the talk.
        stage.Tap(board.WorldPosition);
        stage.Tap(board.WorldPosition + new Vector3(0, 0, 1.7f));
        stage.Run(3);
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);

        stage.Tap(board.WorldPosition);
        stage.UntilTalkWith(Crier);
    }

    [Fact]
    public void APressOnTheNoticeBoardLeadsToTheCrier()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        var board = World.Current.Scene.AllBelow<MainMenuSelectable>().First(static thing => thing.displayEntrance.NpcId == Crier);
        // The board is selected directly, without a pointer, so what is tested is the way from the
        // selection to the talk.
        board.BeSelected();
        stage.UntilTalkWith(Crier);
    }

    [Fact]
    public void WhoIsStuckIsPutBackToWhereAdventuresBegin()
    {
        Town.Enter(PortalEnum.HuoYanShan);
        SettingsDialog.Show();
        stage.Run(1);
        stage.Press("脱离卡死");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        Assert.True(MainUI.IsBare);
    }

    [Fact]
    public void ThePlayerWalksToTheFarthestRegionAndBack()
    {
        // Each press opens or shows what the next one needs: the map, the world, the region, and
        // there the person.
        stage.Press("MiniMap");
        stage.Press("世界地图");
        stage.Press("火焰山");
        stage.Press("守火童子");
        Assert.Contains("自动寻路中...", stage.Texts());
        stage.UntilTalkWith(FireBoy);
        Assert.Equal(PortalEnum.HuoYanShan, Client.Scene.CurrentScene);
        stage.Escape();

        // The way back starts in the other region and is ordered without the map, so this call
        // must find the path across regions too.
        UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Adventure);
        stage.UntilTalkWith(Guide);
        Assert.DoesNotContain("自动寻路中...", stage.Texts());
    }

    [Theory]
    [InlineData(Crier, true), InlineData(FireBoy, false)]
    public void WhomATaskNamesIsWalkedToUnlessTheyLiveFarAway(int npc, bool isWalk)
    {
        Client.Scene.Visit(npc);
        // This is read before any time passes. The crier lives in the region where the test starts
        // and is walked to; the fire boy's is another, and no walk may begin. Both must end in the
        // talk.
        Assert.Equal(isWalk, Client.Scene.AutoPathing);
        stage.UntilTalkWith(npc);
    }

    [Theory]
    [InlineData(EntranceType.Altar, UIType.Dialog_AltarBoard, 37.6f, 38), InlineData(EntranceType.Altar, UIType.Dialog_AltarBoard, -15, 55)]
    [InlineData(EntranceType.Enchant, UIType.Menu_Equip, 37.6f, 38), InlineData(EntranceType.Enchant, UIType.Menu_Equip, 0, -6)]
    public void AKeepersScreenOpensAfterSomeSecondsWhereverThePlayerComesFrom(EntranceType keeper, UIType screen, float x, float z)
    {
        Town.Avatar.characterControl.agent.Warp(new(x, 2.15f, z));
        stage.Run(0.1f);
        UIInterface.GoToThePositionAndDisplayEntrance(keeper);
        // Still bare after 2 seconds and open after 3.6, the screen must come between the two from
        // each start, near or far. A keeper who opens at once fails as much as one who is reached
        // late.
        stage.Run(2);
        Assert.True(MainUI.IsBare);
        stage.Run(1.6f);
        Assert.Equal(screen, UI.Dialog.CurrentMenu);
    }

    [Fact]
    public void WhoeverSendsThePlayerToAKeeperDoesNotLetThemWalkForLong()
    {
        // First the people whom lessons send the player to must all be keepers with a door, apart
        // from the default one. Then each keeper is visited, so the time limit holds for the
        // lessons as well.
        var keepers = Client.Scene.Npcs.Values.Where(static npc => EntranceDoors.Has(npc.EnType)).ToList();
        Assert.All(Client.MainTask.GetAllTaskData().Where(static task => task is { IsLesson: true, NpcID: not ModScene.DefaultNpcId }),
            task => Assert.Contains(Client.Scene.Npcs[task.NpcID], keepers));
        Assert.All(keepers, keeper =>
        {
            // The start is on the other side of the town: a keeper at X 20 is approached from -42,
            // 62 units away, and one at 0 or below from 47.
            float farEnd = keeper.Position.X > 0 ? -42 : 47;
            Town.Avatar.characterControl.agent.Warp(new(farEnd, 2.15f, 38));
            stage.Run(0.1f);
            Client.Scene.Visit(keeper.NPCID);
            stage.Run(3.6f);
            Assert.False(MainUI.IsBare);
            // Closing one screen may leave another open, so up to three are closed before the next
            // keeper's turn.
            for (int screens = 0; !MainUI.IsBare && screens < 3; screens++) stage.Escape();
        });
    }

    [Fact]
    public void AClickOnTheMapWalksThereWhileTheBoardShowsTheWay()
    {
        var goal = new Vector3(5, 2.15f, -5);
        stage.Press("MiniMap");
        var map = MapBoard.instance!.Local;
        // The goal goes from the world to a place on the map and from there to a pixel, so the
        // press also tests that both conversions agree with the way the map reads a click.
        stage.Tap(map.Marks.Rect!.ToScreen(map.ImgMap.MarkPos(goal)));
        Assert.True(map.RevealPath.ImgDesMark.IsActive);
        stage.Run(9);
        Assert.InRange(Vector3.Distance(Town.Avatar.Position, goal), 0, 0.6f);
        Assert.Equal((false, false), (map.RevealPath.ImgDesMark.Active, Client.Scene.AutoPathing));
    }

    [Fact]
    public void LeavingABattleLeadsBackToWhereThePlayerStood()
    {
        UIInterface.GotoTaskNpc(Shrimp, true, false);
        stage.UntilTalkWith(Shrimp);
        // Read once the talk is open, when the avatar has arrived. After the battle it must stand
        // at exactly this place, in the shrimp's region and not in the main city.
        var place = Town.Avatar.Position;
        UI.Interface.EnterGameScene();
        GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY);
        stage.Run(1);

        UI.Interface.ExitGame(UIBackType.Main);
        stage.UntilStandingIn(PortalEnum.LongGong);
        Assert.Equal(place, Town.Avatar.Position);
    }

    [Fact]
    public void ThePetKeepsUpAndAnotherHeroTakesTheAvatarsPlace()
    {
        Client.Me.FollowPet = new(new JObject { ["ID"] = Client.Pet.PetDatas.Keys.First() });
        Client.Scene.MoveToPos(PortalEnum.None, new(30, 2.15f, 38), false, false, Assert.True);
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        stage.Run(1);
        var (before, place) = (Town.Avatar, Town.Avatar.Position);
        Assert.InRange(Vector3.Distance(before.followPetObj!.Node.WorldPosition, place), 1, 5);
        before.followPetObj.Get<Agent>()!.Warp(place + 50 * Vector3.UnitX); // as far behind as after a quick travel
        stage.Run(1);
        Assert.InRange(Vector3.Distance(before.followPetObj.Node.WorldPosition, place), 1, 5);

        Client.Me.ChangeAvatar(8004, Assert.True);
        stage.Run();
        // The new hero must replace the old avatar where it stood. A pet left over from the old
        // one would make two and fail the last check.
        Assert.True(before.IsDestroyed);
        Assert.Equal(place, Town.Avatar.Position);
        Assert.Single(Studio.Find<PetFollow>(World.Current.Scene));
    }

    [Fact]
    public void WhoeverWalksBehindTheGreatHallIsSeenThroughIt()
    {
        Town.Avatar.characterControl.agent.Warp(new(-1, 2.15f, -28));
        stage.Run(3);
        // The hall is found as the obstacle nearest to a point 7 units from the avatar along Z.
        // After three seconds it may be at most half opaque.
        var hidden = World.Current.Scene.AllBelow<WalkObstacle>().Select(static foot => foot.Node).MinBy(static hall =>
            Vector3.Distance(hall.WorldPosition, new(-1, 2.15f, -21)))!;
        Assert.InRange(Skin.Of(hidden).Opacity, 0, 0.5f);
    }
}
