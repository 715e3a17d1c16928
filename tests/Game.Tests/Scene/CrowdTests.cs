/*
 * Checks who walks about in the town and what can be seen, heard and tapped of them: residents,
 * other accounts, pets, name plates and statues. Each test goes in through Enter, which fixes how
 * many players may be shown, then lets the stage run and reads the crowd from the manager of the
 * current scene. Another account acts through OtherPlayer, whose uploaded positions move its
 * figure here. Names are judged by the opacity of their group after the stage has run long enough
 * for it to settle.
 */
using System.Numerics;

namespace Game.Tests.Scene;

public sealed class CrowdTests : IDisposable
{
    /// <summary>
    /// A clock of the test's own, so that an hour can pass for the residents without running the
    /// stage that long.
    /// </summary>
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    readonly SignedInStage stage;

    public CrowdTests() => stage = new(clock: clock);

    static MainMenuPlayerManager Manager => MainMenuPlayerManager.Ins!;
    static MainboardPlayers Crowd => Manager.Get<MainboardPlayers>()!;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(PortalEnum.ZhuCheng, 20)]
    [InlineData(PortalEnum.HuoYanShan, 6)]
    public void ResidentsComeStrollAndMakeWayForOthers(PortalEnum region, int count)
    {
        // The limit is 20 in both regions, so the 6 of the second case come from the region and
        // not from the limit.
        Enter(region, shown: 20);
        stage.Until(() => Crowd.Players.Count == count, "the residents");
        var first = Crowd.Players.Values.ToDictionary(static player => player, static player => player.Position);
        stage.Run(25);
        // The same figures must still be there after 25 seconds, which also makes the distances
        // below comparable.
        Assert.Equal(first.Keys, Crowd.Players.Values);
        // Some may be resting, so half is enough: 10 of 20, or 3 of 6, must be more than 2 away
        // from where they were.
        Assert.InRange(first.Count(static was => Vector3.Distance(was.Key.Position, was.Value) > 2), count / 2, count);
        // Written as 4.0 this is a tolerance; an int would be taken as a number of decimal places.
        Assert.All(first.Keys, static player => Assert.Equal(Town.Avatar.Position.Y, player.Position.Y, 4.0));

        clock.Time += TimeSpan.FromHours(1);
        stage.Run(20);
        // Counts the figures in the scene rather than the crowd's own list, so one who left but
        // still stood there would show up as one too many.
        Assert.Equal(count, Studio.Find<MainMenuPlayer>(World.Current.Scene).Count);
        Assert.Contains(first.Keys, static player => player.IsDestroyed);
    }

    /// <summary>Those of a whole street would be as loud as its music.</summary>
    [Fact]
    public void OnlyOnesOwnStepsAndThoseOfOnesPetAreHeard()
    {
        // The pet is set before the town is entered, since followPetObj is read from the avatar
        // made there.
        Client.Me.FollowPet = new(new JObject { ["ID"] = Client.Pet.PetDatas.Keys.First() });
        Enter(PortalEnum.ZhuCheng, shown: 20);
        stage.Until(static () => Crowd.Players.Count == 20, "the residents");
        stage.Run(12); // by then many have set out
        Assert.True(IsHeard(Town.Avatar) && IsHeard(Town.Avatar.followPetObj!));
        Assert.DoesNotContain(Crowd.Players.Values, IsHeard);
        Assert.DoesNotContain(Crowd.Players.Values.Select(static player => player.followPetObj).OfType<PetFollow>(), IsHeard);

        static bool IsHeard(Component figure)
        {
            // Each figure is given the same sound and told to play it, so the answer depends on
            // its source and not on whether it is taking a step just now.
            var source = figure.Get<SoundSource>()!;
            source.Sound = AudioController.Find("battle/step");
            source.Play();
            return source.IsPlaying;
        }
    }

    [Fact]
    public void WhoeverStrollsStopsInNobodyAndInNoPortal()
    {
        Enter(PortalEnum.ZhuCheng, shown: 20);
        // The nodes are kept, not their positions, so whoever among them moves is measured where
        // they stand at each check.
        var taken = Studio.Find<MainMenuNPC>(World.Current.Scene).Select(static npc => npc.Node)
            .Concat(Studio.Find<MainTeam>(World.Current.Scene).SelectMany(static team => team.CharacterPos))
            .Concat(PortalItem.PortalItems.Values.Select(static portal => portal.Node)).ToList();
        for (int seconds = 0; seconds < 200; seconds++)
        {
            stage.Run(1);
            var pets = Crowd.Players.Values.Select(static player => player.followPetObj).OfType<PetFollow>();
            var walkers = Crowd.Players.Values.Concat<Component>(pets).Select(static walker => walker.Get<Agent>()!)
                .Concat(Studio.Find<MainMenuZhuangshiNPC>(World.Current.Scene).Select(static passer => passer.Get<Agent>()!));
            // Only those at rest are checked, with a Velocity of exactly zero; walking past within
            // 1 of somebody is allowed.
            Assert.DoesNotContain(walkers.Where(static walker => walker.Velocity == default),
                walker => taken.Exists(one => Vector3.Distance(one.WorldPosition, walker.Node.WorldPosition) < 1));
        }
    }

    [Fact]
    public void TwoAccountsSeeEachOtherWalk()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        // Positions travel as whole thousandths, so this is (6, 2.15, 41); the fourth number is
        // the region.
        bajie.Do("Friend", "UploadPosition", new JArray { 6000, 2150, 41000, 6 });
        Enter(PortalEnum.ZhuCheng, shown: 20);
        stage.Until(() => Crowd.Players.ContainsKey(bajie.ID), "the other player");
        var figure = Crowd.Players[bajie.ID];
        stage.Run(5);
        Assert.Equal(0, Vector3.Distance(new(6, 2.15f, 41), figure.Position), 0.5);
        // The other direction: the avatar's own Z arrives in thousandths as well, and rounding may
        // cost up to 2 of them.
        Assert.Equal(Town.Avatar.Position.Z * 1000, bajie.Hear("Friend.OnUpdatePosition")[0][Client.Me.PlayerID][2].AsInt(), 2.0);

        var place = Town.Avatar.Position;
        bajie.Do("Friend", "UploadPosition", new JArray { (int)(place.X * 1000), (int)(place.Y * 1000), (int)(place.Z * 1000), 6 });
        stage.Until(() => Vector3.Distance(place, figure.Position) < 3, "his coming");
        stage.Run(2);
        // Sent to the very spot where the avatar stands, he must stop beside it: no nearer than
        // 1.5, no farther than 3.
        Assert.InRange(Vector3.Distance(place, figure.Position), 1.5, 3);

        bajie.Do("Friend", "UploadPosition", new JArray { -5000, 2150, 38000, 6 });
        stage.Until(() => Vector3.Distance(new(-5, 2.15f, 38), figure.Position) < 0.5f, "his walk");
        // With the crowd halted and everybody else hidden, his name has no rival for its place and
        // the taps below can meet no other figure.
        Crowd.Enabled = false;
        foreach (var other in Crowd.Players.Values.Where(other => other != figure)) other.IsHide = true;
        stage.Run(0.5f);
        var name = Studio.Find<HUDText>(UI.HUD.Node).Single(static plate => plate.txtHUD.Text.Contains("八戒"));
        Assert.Equal(1, name.groText.Opacity);
        stage.Tap(name.txtHUD.Node.Rect!.OnScreen.Center); // through which one walks
        stage.Run(4);
        // A tap on the name alone must open nothing.
        Assert.True(MainUI.IsBare);
        // The tap on the name may have sent the avatar off, so it is put back near him before his
        // body is tapped.
        Town.Avatar.characterControl.agent.Warp(place);
        stage.Run(1);
        stage.Tap(figure.Position + Vector3.UnitY);
        stage.Until(static () => Studio.Find<ChatPlayerInfoDialog>(UI.Dialog.Node).Count > 0, "his card");
        stage.Run(1);
        Assert.Contains("八戒", Studio.Find<Label>(UI.Dialog.Node).Select(static label => label.Text));

        bajie.Do("Friend", "UploadPosition", new JArray { 0, 0, 0, (int)PortalEnum.Xiyu });
        // The crowd has to run again before it can take note that he is now in another region and
        // remove him.
        Crowd.Enabled = true;
        stage.Until(() => figure.IsDestroyed, "his leaving");
    }

    [Fact]
    public void APlayerWhoWalksIsReachedUnlessAnotherWayBegins()
    {
        Enter(PortalEnum.ZhuCheng, shown: 20);
        stage.Until(static () => Crowd.Players.Count == 20, "the residents");
        Crowd.Enabled = false;
        // Each card is closed before the next walker is chosen, or the wait would end at once on
        // the old one.
        foreach (var walker in Crowd.Players.Values.Take(3))
        {
            Choose(walker);
            stage.Until(static () => Studio.Find<ChatPlayerInfoDialog>(UI.Dialog.Node).Count > 0, "the card");
            stage.Escape();
        }

        // The counterpart: a new way begins after the choice, so even when the chosen one is set
        // down right beside the avatar no card may open, and the new way must go on.
        var other = Choose(Crowd.Players.Values.Last());
        Client.Scene.MoveToPos(PortalEnum.ZhuCheng, new(5, 2.15f, -5), false, false, null);
        stage.Run(1);
        other.characterControl.agent.Warp(Town.Avatar.Position);
        stage.Run(1);
        Assert.True(MainUI.IsBare && Client.Scene.AutoPathing);

        // Away from the avatar, who is no faster.
        MainMenuPlayer Choose(MainMenuPlayer walker)
        {
            var place = Town.Avatar.Position;
            // Starts 4 away and heads for 14 away on the same side; the short run lets the walk
            // begin before the choice is made.
            walker.characterControl.agent.Warp(place + 4 * Vector3.UnitX);
            walker.MoveToPosition(place + 14 * Vector3.UnitX);
            stage.Run(0.3f);
            walker.BeSelected();
            return walker;
        }
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(2400, 1080)]
    public void NoNameLiesBehindAButton(int width, int height)
    {
        // Resized before entering, so that the town's buttons are laid out for this size from the
        // start.
        stage.Resize(width, height);
        Enter(PortalEnum.ZhuCheng, shown: 0);
        var camera = World.Current.Get<Drawing>().MainCamera!;
        var passer = new Node("Passer");
        var name = HUDText.SpawnName(passer, "看灯的人", Color.White, NameRank.Character);
        var buttons = Studio.Find<Button>(UI.Dialog.Node).Where(static button => button.Node.IsActive).ToList();
        // Without a lower bound the check below would pass on an empty list.
        Assert.InRange(buttons.Count, 15, 60);
        Assert.All(buttons, button =>
        {
            var place = button.Node.Rect!.OnScreen;
            // Buttons whose middle is left or right of the screen can't cover a name that is seen.
            if (place.Center.X < 0 || place.Center.X > width) return;
            var (from, way) = camera.RayThrough(new(place.Center.X, place.Min.Y + 1)); // above a name's foot is its text
            // Any point on the ray falls on the same pixel, so the passer's name starts just
            // inside the button's lower edge.
            passer.Position = from + 20 * way;
            stage.Run(0.5f);
            Assert.Equal(0, name.groText.Opacity);
        });
    }

    [Fact]
    public void WhoeverWalksIntoThePictureBringsNoNameAlongThatWouldFlashUpDuringATalk()
    {
        Enter(PortalEnum.ZhuCheng, shown: 0);
        // An X of -300 is left of the picture. The name must be at 0 already while out of sight,
        // not begin to fade once it comes in.
        var (from, way) = World.Current.Get<Drawing>().MainCamera!.RayThrough(new(-300, 300));
        var name = HUDText.SpawnName(new Node("Passer") { Position = from + 20 * way }, "看灯的人", Color.White);
        stage.Run(1);
        Assert.Equal(0, name.groText.Opacity);
    }

    [Fact]
    public void NobodysNameLiesAcrossTheAvatar()
    {
        TopMidButton.StaysOut = false; // or the drawer lies over them
        Enter(PortalEnum.ZhuCheng, shown: 0);
        var passer = new Node("Passer") { Position = Town.Avatar.Position + Vector3.UnitY };
        var name = HUDText.SpawnName(passer, "看灯的人", Color.White, NameRank.Player);
        stage.Run(1);
        Assert.Equal(0, name.groText.Opacity);

        // The same name must come back 4 to the side, which proves that the avatar was what hid
        // it.
        passer.Position += 4 * Vector3.UnitX;
        stage.Run(1);
        Assert.Equal(1, name.groText.Opacity);
    }

    [Fact]
    public void WhereNamesOverlapTheCharactersCanBeRead()
    {
        TopMidButton.StaysOut = false; // or the drawer lies over them
        Enter(PortalEnum.ZhuCheng, shown: 0);
        var keeper = MainMenuGameCamera.Ins!.TryGetSelectedByNpcId(100003)!.GetTransform();
        MainMenuGameCamera.Ins.ResetTargetPos(keeper.WorldPosition + 6 * Vector3.UnitZ);
        // A child of the keeper, so the position is relative to him: half a unit aside and 3 up,
        // where his own name is.
        var passer = new Node("Passer", keeper) { Position = new(0.5f, 3, 0) };
        var (name, keepers) = (HUDText.SpawnName(passer, "看灯的人", Color.White, NameRank.Player), NameOf("引灯翁"));
        stage.Run(1);
        // The passer has the rank of a player and gives way to the keeper, whose name stays.
        Assert.Equal((0, 1), (name.groText.Opacity, keepers.groText.Opacity));

        passer.Position += 6 * Vector3.UnitX;
        stage.Run(1);
        Assert.Equal((1, 1), (name.groText.Opacity, keepers.groText.Opacity));

        static HUDText NameOf(string somebody) => Studio.Find<HUDText>(UI.HUD.Node).Single(plate => plate.txtHUD.Text.EndsWith(somebody));
    }

    [Fact]
    public void ASlowCityOffersOnceToDrawFewer()
    {
        Enter(PortalEnum.ZhuCheng, shown: 20);
        stage.Until(static () => Crowd.Players.Count == 20, "the residents");
        // Beside the avatar all 20 are in view, so CurrentShowCount can be compared with the full
        // number.
        Gather();
        Assert.Equal((20, UIType.None), (Manager.CurrentShowCount, UI.Dialog.CurrentDialog));

        // Enter has set 0, at which no offer comes; 100 makes the city count as slow. The offer
        // must still hold back while the avatar is on a way and while the window is minimized, and
        // come only after both have ended.
        Manager.TargetFPS = 100;
        Client.Scene.MoveToNpc(PortalEnum.ZhuCheng, 100003, false, false);
        MainMenuGameCamera.Ins!.Halt(); // somewhere on the way
        stage.Run(10);
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
        Client.Scene.StopMoving();
        World.Current.Get<AppEvents>().Feed(minimized: true, focused: false);
        stage.Run(10);
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
        World.Current.Get<AppEvents>().Feed(minimized: false, focused: true);
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_SameScreen, "the offer");
        stage.Run(0.5f);
        Gather(); // or one of those who stay shown might stroll out of view just then
        var choice = UI.Dialog.Node.GetBelow<SameScreenTip>()!.slider;
        Assert.Equal(Crowd.Players.Count, choice.Max); // nobody can have more people than there are
        choice.MoveTo(2);
        stage.Press("确定");
        // The choice takes effect at once: two bodies stay active, though the others are still in
        // the crowd.
        Assert.Equal(2, Crowd.Players.Values.Count(static player => player.characterRenderer.BodyScale.Active));
        stage.Run(12);
        // Later the crowd itself shrinks to 6, more than the 2 that are drawn.
        Assert.Equal((6, UIType.None), (Crowd.Players.Count, UI.Dialog.CurrentDialog));
        // A range, since the two may stroll out of view.
        Assert.InRange(Manager.CurrentShowCount, 0, 2);
        Assert.True(MainMenuPlayerManager.HasAnswered); // nor at the next login
        Assert.True(UI.EventMgr.HasGreeted); // and no other window comes unasked in this one

        void Gather()
        {
            foreach (var player in Crowd.Players.Values) player.characterControl.agent.Warp(Town.Avatar.Position + Vector3.UnitX);
            stage.Run();
        }
    }

    [Fact]
    public void ChampionsStandAsStatuesAndTheGildedOneCanBeVisited()
    {
        using var bajie = new OtherPlayer("Bajie", "八戒");
        // Crowned before the town is entered, so that the statues are set up with the champion
        // already known.
        bajie.Do("Neighbor", "Crown", "ArenaFirst");
        Enter(PortalEnum.ZhuCheng, shown: 0);
        MainMenuGameCamera.Ins!.ResetTargetPos(new(16, 2.15f, 62));
        stage.Run(1);
        Assert.All(Studio.Find<StaueController>(World.Current.Scene), static place => Assert.True(place.staueObj!.Active));
        // Subset takes the larger set first: the four texts must be among those on the stage,
        // which may hold others.
        Assert.Subset(stage.Texts().ToHashSet(),
            new HashSet<string> { Label.Escape("<封神台榜首>"), "八戒", "一夫当关", "擂主：<color=yellow>八戒</color>" });

        stage.Tap(World.Current.Scene.GetBelow<MainMenuArenaChampion>()!.Node.WorldPosition + Vector3.UnitY);
        stage.Until(static () => !MainUI.IsBare, "the champion's dialog");
    }

    void Enter(PortalEnum region, int shown)
    {
        // The limit is static and has to be in place before the region fills; TargetFPS belongs to
        // the manager, which is looked up only once the region has been entered.
        MainMenuPlayerManager.MaxShowCount = shown;
        Town.Enter(region);
        stage.Run();
        Manager.TargetFPS = 0; // or --slow would bring the offer to draw fewer
    }
}
