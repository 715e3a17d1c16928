/*
 * Tests the loading bar and the loading clouds, which hide the scene while another one comes, and
 * what happens behind them. Both work with static state: LoadingBar.IsLoaded tells that the scene
 * is there, and LoadingCloud.IsTweenEnd has a part in opening the clouds. Time passes only when a
 * test runs the stage or steps the world, so the waits between checks mark off when something may
 * happen. Later classes add a signed-in game, a replaced method and a really drawn picture.
 */
using System.Numerics;
using Engine.Tests;
using Game.Tests.Scene;
using OrvPlugin.UI;

namespace Game.Tests.Ui;

public sealed class LoadingTests : IDisposable
{
    readonly Stage stage = new();

    /// <summary>
    /// IsLoaded is static and outlives a test; left true by an earlier one, it would let a bar
    /// close before its scene has come.
    /// </summary>
    public LoadingTests() => LoadingBar.IsLoaded = false;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ABarWaitsForTheSceneAndThenClosesItself()
    {
        var steps = new List<string>();
        // Kept in a variable so that the very same delegate can be taken off the static event
        // again below.
        Action note = () => steps.Add("finished");
        LoadingBar.Finished += note;
        // The bar has to fill although game time stands still, and the scale must be back at 1
        // while the bar is still waiting.
        World.Current.Time.Scale = 0;
        LoadingBar.Show("行路中", () => steps.Add("next"));
        var bar = UI.Load.GetBaseUI<LoadingBar>(UIType.Load_LoadingBar)!;
        float last = bar.iProgress;
        for (int i = 0; i < 40; i++)
        {
            stage.Run();
            Assert.True(bar.iProgress >= last && bar.iProgress <= 1.5f);
            last = bar.iProgress;
        }
        Assert.Equal((1.5f, 1f, true), (last, World.Current.Time.Scale, LoadingBar.IsShowing));

        // Nothing here sets IsLoaded by hand; adding EndLoading is what lets the bar go. The
        // callback given to Show runs before Finished.
        new Node("Marker").Add<EndLoading>();
        stage.Run(0.2f);
        LoadingBar.Finished -= note;
        Assert.Equal(["next", "finished"], steps);
        Assert.True(bar == null && !LoadingBar.IsShowing && UI.Load.BaseItemList.Count == 0);
    }

    /// <summary>Painted in another size first, they would take 35 MB for a moment and hold it up.</summary>
    [Fact]
    public void ItsHillsHaveTheirSizeBeforeTheyAreFirstSeen()
    {
        LoadingBar.Show("行路中", null);
        var atFirst = Hills();
        stage.Run();
        // Without this, two empty arrays would pass as equal sizes.
        Assert.NotEmpty(atFirst);
        Assert.Equal(Hills(), atFirst);

        static Vector2[] Hills() =>
        [
            .. Studio.Find<DriftingPicture>(UI.Load.Node)
                .SelectMany(static hills => hills.Node.Children, static (_, copy) => copy.Rect!.Size),
        ];
    }

    [Fact]
    public void WhatCanNeverBeFilmedHoldsABarUpForAMomentOnly()
    {
        World.Current.Get<PortraitGallery>().Find(Portrait.Of("models/hero/HongLing"), PortraitView.Face, new(100)); // there is no window
        LoadingBar.Show("行路中", null);
        LoadingBar.IsLoaded = true;
        // The scene counts as loaded, so only the portrait that can't be filmed still holds the
        // bar. It does so at 0.8 seconds and no longer at 1.8.
        stage.Run(0.8f);
        Assert.True(LoadingBar.IsShowing);
        stage.Run(1);
        Assert.False(LoadingBar.IsShowing);
    }

    [Fact]
    public void WhatABarCoversIsDrawnInItsLastMomentsAndNotAfterThemHoweverItEnds()
    {
        var ui = World.Current.Get<UiSystem>();
        // Four ways for a bar to end: closing the layer, clearing it, resetting the whole
        // interface, and being followed by a bar with a value. DrawsCovered has to be off again
        // after each.
        foreach (var end in new Action[]
        {
            UI.Load.CloseUI, UI.Load.ClearUI, UI.Ins.ResetUI, static () => LoadingBar.Show("05%", 0.05f, false, null),
        })
        {
            LoadingBar.Show("行路中", null);
            stage.Run();
            // From the second round on, IsLoaded was set true in the round before, so this also
            // shows that a new bar starts by waiting again.
            Assert.False(ui.DrawsCovered);
            LoadingBar.IsLoaded = true;
            stage.Run();
            Assert.True(ui.DrawsCovered);
            end();
            stage.Run();
            Assert.False(ui.DrawsCovered);
        }
    }

    [Fact]
    public void ABarWithAValueShowsItAndMovesOnlyWhenTold()
    {
        LoadingBar.Show("30%", 0.3f, false, null);
        // Even a loaded scene and a whole second don't move a bar that was given its value.
        LoadingBar.IsLoaded = true;
        stage.Run(1);
        var bar = UI.Load.GetBaseUI<LoadingBar>(UIType.Load_LoadingBar)!;
        Assert.Equal("30%", bar.txtLoading.Text);
        Assert.Equal(0.3f, bar.sliLoading.Part, 0.001f);
    }

    [Fact]
    public void OneBarFillsOnceForTheDataAndTheSceneAfterThem()
    {
        Action[] steps =
        [
            static () => LoadingBar.Show("05%", 0.05f, false, null), static () => LoadingBar.Show("90%", 0.9f, false, null),
            static () => LoadingBar.Show("行路中", null), static () => LoadingBar.Show("到战场", null),
        ];
        float last = 0;
        foreach (var step in steps)
        {
            step();
            stage.Run(0.5f);
            float part = UI.Load.GetBaseUI<LoadingBar>(UIType.Load_LoadingBar)!.sliLoading.Part;
            // Bars with a value stand still at it, so after the second step last is about 0.9. The
            // two scene bars then have only the space up to 0.901: they may neither start again
            // from zero nor fill up, as IsLoaded stays false.
            Assert.InRange(part, last, 0.901f);
            last = part;
        }
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        LoadingBar.Show("赶路中", null);
        TextTip.Show("好");
        WaitingTip.Show("连接中...");
        // Opening the three screens may allocate; a second passes first so that only steady frames
        // are measured. The static lambda captures nothing and adds no closure of its own.
        stage.Run(1);
        Assert.Equal(0, Allocations.Of(static () => { for (int i = 0; i < 60; i++) World.Current.Step(1 / 60f); }));
    }

    [Fact]
    public void BlackBarsReachOverTheEdgesOfAFilm()
    {
        stage.Resize(1280, 720);
        var film = new Node("Film").Add<Camera>(c => c.Area = new(0, 0.1f, 1, 0.8f));
        Bounds Bar(int side)
        {
            var bar = new Node("Bar", UI.Help.Node);
            var line = bar.Add<UiRect>(r => r.SizeDelta = new(1280, 200));
            bar.Add<ScreenBlackLine>(l => (l.camera, l.line, l.pos) = (film, line, side));
            stage.Run();
            return line.OnScreen;
        }
        // The film takes 0.1 to 0.9 of 720, which is 72 to 648. Each bar reaches 5 over its edge:
        // 648 - 5 = 643 and 72 + 5 = 77.
        Assert.Equal((643f, 77f), (Bar(1).Min.Y, Bar(-1).Max.Y));
    }

    [Fact]
    public void CloudsCloseBeforeTheWorkAndPartAfterIt()
    {
        bool works = false;
        LoadingCloud.Show("载入中...", () => works = true);
        stage.Run(0.5f);
        Assert.False(works);
        stage.Run(0.5f);
        Assert.True(works);

        var clouds = UI.Load.GetBaseUI<LoadingCloud>(UIType.Load_LoadingCloud)!;
        // The closing counts as done, but the clouds also need IsLoaded; until then they stay and
        // a waiting tip shows.
        LoadingCloud.IsTweenEnd = true;
        stage.Run(1);
        Assert.True(clouds.Node.IsActive); // the scene isn't there yet
        Assert.Contains(UIType.Tip_Waiting, UI.Tip.ShowList);
        LoadingBar.IsLoaded = true;
        stage.Run();
        Assert.DoesNotContain(UIType.Tip_Waiting, UI.Tip.ShowList); // the scene shows already
        stage.Run(1);
        // IsTweenEnd is static, so it has to be false again for the next clouds.
        Assert.False(clouds.Node.IsActive || LoadingCloud.IsTweenEnd);
        Assert.Equal(UIType.None, UI.Load.CurrentLoad);
    }
}

public sealed class FirstRepliesTests
{
    [Fact]
    public void WhatTheGameAsksAfterALoginIsWaitedForBehindTheLoadingBar()
    {
        using var stage = new SignedInStage();
        Client.System.SyncAll();
        LoadingBar.Show("行路中", null);
        LoadingBar.IsLoaded = true;
        for (int frame = 0; frame < 8; frame++)
        {
            World.Current.Step(0.1f);
            // The bar may go early, but not while a request is still being sent.
            Assert.True(LoadingBar.IsShowing || !Client.DataPack.IsSending);
        }
        stage.Run(0.5f);
        Assert.False(LoadingBar.IsShowing);
    }
}

public sealed class HiddenScreensTests
{
    /// <summary>Behind a loading screen the next screens are already there, and nobody who presses on it sees what lies where.</summary>
    [Theory]
    [InlineData(false, "click"), InlineData(true, "click"), InlineData(false, "back"), InlineData(true, "back")]
    public void WhatALoadingScreenCoversHearsNothing(bool isCloud, string deed)
    {
        using var stage = new SignedInStage();
        GetItemDialog.Show("获得物品", []);
        stage.Run(1);
        // Looked up before the cover comes, so that the tap below lands exactly where a button of
        // the hidden dialog lies.
        var close = Studio.Find<Button>(UI.Dialog.CurrentScreen!.Node).Last();
        if (isCloud) LoadingCloud.Show("载入中...", null);
        else LoadingBar.Show("行路中", null);
        stage.Run(0.5f);
        if (deed == "click") stage.Tap(close.Node.Rect!.OnScreen.Center);
        else stage.Escape(isAtOnce: true);
        stage.Run(0.5f);
        Assert.Equal(UIType.Dialog_GetItem, UI.Dialog.CurrentDialog);
    }
}

public sealed class ReturnToCityTests
{
    [Fact]
    public void ReturningToTheCityClosesTheScreenThatWasLeftAndNoOther()
    {
        using var stage = new SignedInStage();
        var scenes = new List<object>();
        using var replaced = new Replaced();
        // No scene is loaded here; the call only notes which one was asked for.
        replaced.Method(typeof(GameUIInterface), nameof(GameUIInterface.LoadSceneAsync), args => scenes.Add(args[0]));
        GetItemPreviewDialog.Show("提示", []);
        LoadingCloud.CloseWithCloud(null);
        GetItemDialog.Show("获得物品", []); // comes while the clouds close
        stage.Run(1);
        // The screen to close is the one that was open at the call to CloseWithCloud, not
        // whichever is on top once the clouds have closed.
        Assert.Equal([UIType.Dialog_GetItem], UI.Dialog.CurrentStack.DialogList);
        Assert.Equal([GameClient.Client.Scene.StayScene], scenes);
    }
}

/// <summary>Looks at what is really drawn; the interface that is drawn must be the only one.</summary>
public sealed class DrawnCloudTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2400, 900)]
    [InlineData(720, 1280)]
    public void ClosedCloudsLeaveNoGapInAnyWindow(int width, int height)
    {
        var shot = Shot.Read(Studio.Draw($"clouds-{width}x{height}", new(), studio =>
        {
            studio.Resize(width, height);
            _ = new Stage(studio.World, withGame: true);
            // Red stands for the scene: wherever the clouds leave a gap, this backdrop shows
            // through.
            new Node("Eye").Add<Camera>(static eye => (eye.Backdrop, eye.Background) = (Backdrop.Color, new(1, 0, 0)));
            LoadingCloud.Show("", null);
            studio.Run(1);
        }));
        // Confirms that the picture has the size the loops below walk over; at 1280 x 720 they
        // look at 427 x 240 points.
        Assert.Equal((width, height), (shot.Width, shot.Height));
        for (int x = 0; x < width; x += 3)
            for (int y = 0; y < height; y += 3)
                Assert.False(shot[x, y] is { R: > 0.8f, G: < 0.3f }, $"the scene is seen at {x},{y}");
    }
}
