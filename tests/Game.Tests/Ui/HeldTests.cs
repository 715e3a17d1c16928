/*
 * Opens dialog screens and tries the parts on them that react to being held: holding mustn't
 * click, and focus by keys must bring up the same dialog as a pointer. Two tests hand an attempt
 * to TryEach, which opens screen after screen, picks the parts that are meant and goes home again.
 * Attempts and AwaitStart only collect problems, and TryEach asserts at the end, so one run names
 * them all. The other tests open particular screens and assert at once.
 */
using System.Numerics;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>What is held down to be read, one of each kind on all screens.</summary>
public sealed class HeldTests : IDisposable
{
    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });
    readonly HashSet<string> known = [];
    readonly List<string> problems = [];

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhoHoldsSomethingToReadItClicksNothing() => TryEach(IsHeld, node =>
    {
        // Nodes are gathered before the first attempt, so an earlier one may have destroyed this
        // node. Where nothing clickable lies above, there is no click to fear.
        if (node.IsDestroyed || node.GetAbove<IClickable>() is not Component below) return;
        var ear = below.Node.Add<ClickEar>();
        stage.Press(node, hold: 0.5f);
        if (ear.HasHeard) problems.Add($"holding {node.Path} clicks {below}");
        // The press may have destroyed the clickable part, and its ear then needs no removal.
        if (!below.IsDestroyed) ear.Destroy();
    });

    [Fact]
    public void WhatOnePaysForAndWhomOneFightsCanBeRead() => Assert.All(
        new[]
        {
            (typeof(ArtifactInheritDialog), "A"), (typeof(PinnacleArenaTeamInfoDialog), "Face"), (typeof(GodOrderDialog), "Prize"),
            (typeof(GodOrderPayDialog), "Prize"), (typeof(NewServerActivityDialog), "Jackpot"),
        },
        shown =>
        {
            var (kind, name) = shown;
            ScreenSamples.Open(Screens.All.Single(screen => screen.Class == kind));
            stage.Run(1);
            var held = Studio.Find<HeldDown>(UI.Dialog.Node).Find(part => part.Node.Name == name && CanBeTouched(part))!;
            // No frame runs before the assertion, so the tip has to open within OnPress itself.
            held.OnPress(new());
            Assert.IsAssignableFrom<HeldTipDialog>(UI.Dialog.CurrentScreen);
            held.OnRelease(new());
            stage.GoHome();
        });

    [Fact]
    public void WhoOnlyTapsWhatLeadsNowhereIsToldToHoldIt()
    {
        ScreenSamples.Open(Screens.All.Single(static screen => screen.Info.Type == UIType.Menu_WorldBossInfo));
        stage.Run(1);
        // Without a hold this is a mere tap. Press runs another 0.8 seconds after the release, and
        // the hint must still be there then.
        stage.Press(Studio.Find<WorldBossBuffIcon>(UI.Dialog.Node)[0].Node);
        Assert.Contains("按住不放，才看得清", stage.Texts());
    }

    [Fact]
    public void WhoScrollsAListByWhatCanBeHeldIsToldNothing()
    {
        ScreenSamples.Open(Screens.All.Single(static screen => screen.Class == typeof(AltarItemListDialog)));
        stage.Run(1);
        var icon = Studio.Find<HeldDown>(UI.Dialog.CurrentScreen!.Node)[0].Node;
        var input = World.Current.Get<Input>();
        input.FeedPointer(icon.Rect!.OnScreen.Center);
        input.Feed(PointerButton.Left, true);
        stage.Run(0);
        // Moving by 60 while the button is down makes a drag of the press.
        input.FeedPointer(icon.Rect.OnScreen.Center + new Vector2(0, 60));
        stage.Run(0);
        input.Feed(PointerButton.Left, false);
        stage.Run(0);
        // Unless the list has really scrolled, the missing hint would prove nothing.
        Assert.True(icon.GetAbove<ScrollView>()!.Offset.Y > 0);
        Assert.DoesNotContain("按住不放，才看得清", stage.Texts());
    }

    [Fact]
    public void WhoHasOnlyKeysReadsItToo()
    {
        FocusManager.Ins.Enable = true;
        TryEach(CanBeTouched, node =>
        {
            var held = node.Get<HeldDown>()!;
            var pointer = new Pointer();
            held.OnPress(pointer);
            stage.Run(0.4f);
            // Read while the pointer is still down, as the release may close it.
            var tip = UI.Dialog.CurrentDialog;
            held.OnRelease(pointer);
            stage.Run(0.1f);
            FocusManager.Ins.Focus(null); // it may have been there from the first
            // Without an active FocusItem nothing gets the focus, so a tip that only the pointer
            // opened shows up as a difference below.
            if (node.Get<FocusItem>() is { IsActive: true } item) FocusManager.Ins.Focus(item);
            stage.Run(0.4f);
            if (UI.Dialog.CurrentDialog != tip) problems.Add($"{node.Path} shows {tip} only to who has a pointer");
            FocusManager.Ins.Focus(null);
            stage.Run(0.1f);
        });
    }

    /// <summary>Nothing is shown for a moment on which the mark of a screen that comes up doesn't stay.</summary>
    void AwaitStart(Screen screen)
    {
        HashSet<UIType> seen = [];
        for (float seconds = 0; seconds < 1; seconds += 0.05f)
        {
            stage.Run(0.05f);
            seen.Add(UI.Dialog.CurrentDialog);
        }
        // What remains came and went within the second. If None, the screen itself and X were
        // seen, and the screen is current at the end, only X is reported.
        seen.ExceptWith([UIType.None, screen.Info.Type, UI.Dialog.CurrentDialog]);
        if (seen.Count > 0) problems.Add($"{screen.Class.Name} comes up with {string.Join(", ", seen)} for a moment");
    }

    void TryEach(Predicate<Component> isMeant, Action<Node> attempt)
    {
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog))
        {
            ScreenSamples.Open(screen);
            AwaitStart(screen);
            var held = screen.Info.ItemNames.Select(screen.Layer.GetBaseItem).OfType<BaseItem>()
                .SelectMany(static item => Studio.Find<Component>(item.Node)).Where(part => isMeant(part)).Select(static part => part.Node);
            // A kind is the grandparent's name and the node's own: Shelf/Cell/Icon gives
            // "Shelf/Icon", so the icons of further cells are skipped, on later screens too.
            // ToList ends the search before attempts change the tree it walks.
            foreach (var node in held.Where(node => known.Add($"{node.Parent!.Parent!.Name}/{node.Name}")).ToList()) attempt(node);
            stage.GoHome();
        }
        // A filter that matched hardly anything would otherwise pass without a problem.
        Assert.True(known.Count > 50, $"only {known.Count} things were found that can be held");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    // Buttons and scrolling lists hear presses as well, but show nothing meanwhile; a skill aims.
    static bool IsHeld(Component part) => part is IPressable and not (Widget or ScrollView or ScrollBar or PointerTween or SkillButton);

    /// <summary>
    /// The topmost visual at the part's centre must have this part as its nearest HeldDown. One
    /// that is covered there, or has another HeldDown nested at that spot, doesn't count.
    /// </summary>
    static bool CanBeTouched(Component part) =>
        part is HeldDown && World.Current.Get<UiSystem>().VisualAt(part.Node.Rect!.OnScreen.Center)?.Node.GetAbove<HeldDown>() == part;

    /// <summary>
    /// Stays true once it has heard a click, so each attempt adds a new one.
    /// </summary>
    sealed class ClickEar : Component, IClickable
    {
        public bool HasHeard { get; private set; }

        public void OnClick(Pointer pointer) => HasHeard = true;
    }
}
