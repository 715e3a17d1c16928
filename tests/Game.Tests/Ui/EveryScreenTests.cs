using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Engine.Tests;
using Game.Tests.State;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>
/// What holds for every screen of the game, found by itself as soon as its class exists. The test account opens it, signed in to a realm.
/// Signing in costs more than all else here, so the checks of a screen share one test.
/// </summary>
public sealed partial class EveryScreenTests : IDisposable
{
    const int Openings = 12;
    const float Patience = 6; // seconds until a screen has asked again for what was refused

    readonly SignedInStage stage = new();
    readonly LoggedMistakes logged = new(); // here also a request that is refused by a rule
    readonly List<string> problems = [];
    int asked; // while the screen was there
    bool refuses;

    static EveryScreenTests() => Screens.Add(typeof(MiniGame.LittleGameBoard).Assembly);

    public static TheoryData<string> Names => [.. Screens.All.Select(static screen => screen.Class.Name).Order(StringComparer.Ordinal)];

    public void Dispose()
    {
        logged.Dispose();
        stage.Dispose();
    }

    [Theory, MemberData(nameof(Names))]
    public void FitsAnyWindowLeavesNothingBehindAndIsReachedByArrows(string name)
    {
        var screen = Screens.All.First(screen => screen.Class.Name == name);
        _ = new Refusals(_ => IsRefused(screen));
        foreach (var (width, height) in new[] { (2400, 1080), (1024, 768), (720, 1280), (1280, 720) }) CheckRoom(screen, width, height);
        CheckWhatIsLeft(screen);
        CheckArrows(screen);
        CheckRefusals(screen);
        problems.AddRange(logged.All.Where(static line => !line.Contains(RandomPlayActions.No)).Distinct());
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void DialogsComeBackAfterAMenuThatWasOpenedOverThem()
    {
        foreach (var screen in Screens.All.Where(static screen => screen is { Layer: ModDialog, Info.SortIndex: < 0 }))
            try
            {
                Open(screen, 0.02f);
                PackageBoard.Show();
                stage.Run(0.02f);
                UI.Dialog.CloseUI();
                stage.Run(0.02f);
                if (UI.Dialog.GetBaseUI(screen.Info.Type) is null) problems.Add($"{screen.Class.Name} is gone");
                problems.AddRange(logged.All.Distinct().Select(problem => $"{screen.Class.Name}: {problem}"));
                UI.Dialog.BackToMainMenu(new UIStack(UIType.Dialog_MainMenu_Main));
            }
            catch (Exception fault) { problems.Add($"{screen.Class.Name}: {fault}"); }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    void CheckRoom(Screen screen, int width, int height)
    {
        stage.Resize(width, height);
        var opened = Open(screen, 1);
        SystemBroadcastTip.Show(); // some samples close all tips
        stage.Run(0.02f);
        var shown = screen.Info.ItemNames.Select(screen.Layer.GetBaseItem).OfType<BaseItem>().Select(static item => item.Node).ToArray();
        Assert.Equal(screen.Info.ItemNames.Count, shown.Length);
        foreach (var node in shown) Template.CheckOperations(node);
        var found = Look();
        if (found.Count > 0)
        {
            stage.Run(1); // what flies in may still be on its way
            found = Look();
        }
        problems.AddRange(found.Select(problem => $"{width} x {height}: {problem}"));
        ScreenSamples.Close(opened);

        // No broadcasts run in a fight.
        List<string> Look() =>
            [.. LayoutCheck.Run(shown), .. EndlessNumbers(shown), .. opened is PlayBoard ? [] : HiddenByBroadcasts(shown)];
    }

    /// <summary>The test account is so rich that nobody could read its purse without separators.</summary>
    static IEnumerable<string> EndlessNumbers(Node[] shown) =>
        shown.SelectMany(static part => Studio.Find<Label>(part)).Where(static label => NineDigits().IsMatch(label.Text))
            .Select(static label => $"{label.Node.Path} needs separators: {label.Text}");

    /// <summary>Frames may reach into the strip across which broadcasts run, and so may the air round words.</summary>
    static IEnumerable<string> HiddenByBroadcasts(Node[] shown)
    {
        if (MainUI.IsBare) return []; // there the strip lies elsewhere
        var strip = UI.Tip.Node.GetBelow<SystemBroadcastTip>()!.Node.Find("Strip")!.Rect!.OnScreen;
        return shown.SelectMany(static part => Studio.Find<Label>(part)).Select(static label => label.Node)
            .Where(words => words.Rect!.OnScreen.Cut(strip) is { IsEmpty: false } common && common.Size.Y > strip.Size.Y / 2)
            .Select(static words => $"{words.Path} is hidden while a broadcast runs");
    }

    void CheckWhatIsLeft(Screen screen)
    {
        OpenAndClose(screen, 3);
        var before = (Nodes: CountNodes(), Listeners: CountListeners());
        var opened = OpenAndClose(screen, Openings);
        var after = (Nodes: CountNodes(), Listeners: CountListeners());
        if (after.Nodes != before.Nodes || after.Listeners > before.Listeners) // a task that is done meanwhile stops listening
            problems.Add($"{Openings} openings turn {before} nodes and listeners into {after}");

        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        int alive = opened.Select(static reference => reference.Target).OfType<object>().Distinct().Count();
        if (alive > 2) problems.Add($"{alive} closed screens are still held by a timer, a tween or a listener");
    }

    void CheckArrows(Screen screen)
    {
        FocusManager.Ins.Enable = true;
        var opened = Open(screen, 1);
        string? begun = FocusManager.Ins.CurrentFocusItem?.Node.Path;
        CheckEnter(opened);
        ScreenSamples.Close(opened);
        stage.Run(1);
        Open(screen, 1);
        var start = FocusManager.Ins.CurrentFocusItem;
        if (start?.Node.Path != begun) problems.Add($"the mark starts on {begun}, and the second time on {start?.Node.Path}");
        if (start is null) // a screen to look at
        {
            stage.Run(2); // a result turns its first page by itself
            CheckWays(screen, "");
            return;
        }
        if (start.Node.AllBelow<Label>().Any(static label => label.Text == "跳过"))
            problems.Add($"who reads on with Enter skips it, as the mark starts on {start.Node.Path}");
        if ($"{start.Node.Get<Picture>()?.Path}".Contains("cinnabar", StringComparison.Ordinal))
            problems.Add($"who presses once too often pays or loses something, as the mark starts on {start.Node.Path}");
        if (IsGrey(start) && FocusManager.Ins.CurrentFocusItems.FirstOrDefault(CanBeDone) is { } waiting)
            problems.Add($"the mark starts on {start.Node.Path}, which is grey, while {waiting.Node.Path} waits");
        var named = FocusManager.Ins.CurrentFocusItems.FirstOrDefault(static item => item is { FirstFocus: true, IsActive: true });
        if (named is not null && !start.FirstFocus)
            problems.Add($"the mark starts on {start.Node.Path} and not on {named.Node.Path}");
        CheckMark();
        foreach (string tab in Choices.Tabs(screen))
        {
            stage.Run(1);
            CheckWays(screen, tab);
        }
    }

    static bool IsGrey(FocusItem item) => item.Node.Get<Fade>() is { Grey: true };

    static bool CanBeDone(FocusItem item) => item is { IsActive: true, IsAside: false }
        && item.Node.Tag is FocusManager.MainAction or FocusManager.OtherAction && !IsGrey(item);

    /// <summary>Without a key the mark stays where it is, and where the player has moved it also if a guide points elsewhere.</summary>
    void CheckMark()
    {
        const float longEnough = 2;
        var start = FocusManager.Ins.CurrentFocusItem!;
        stage.Run(2 * longEnough);
        if (FocusManager.Ins.CurrentFocusItem is { Node.Tag: FocusManager.MainAction } late) start = late; // the way on from a result
        NoteMove(start);
        foreach (var arrow in (Key[])[Key.Down, Key.Right, Key.Up, Key.Left])
            if (FocusManager.Ins.CurrentFocusItem == start) Remote.Press(arrow);
        var chosen = FocusManager.Ins.CurrentFocusItem;
        Signpost.Point(start.Node, "先看这里。");
        stage.Run(longEnough);
        NoteMove(chosen);
        Signpost.Clear();
        if (start.IsActive) FocusManager.Ins.Focus(start);
    }

    void NoteMove(FocusItem? from)
    {
        if (from is { IsActive: true } && FocusManager.Ins.CurrentFocusItem is { } now && now != from)
            problems.Add($"the mark moves by itself from {from.Node.Path} to {now.Node.Path}");
    }

    void CheckWays(Screen screen, string when)
    {
        if (FocusManager.Ins.CurrentFocusItem is not null)
        {
            problems.AddRange(new ArrowWays(() => stage.Run(0.4f)).Problems().Select(problem => when + problem));
            problems.AddRange(ListWalk.All(screen).ToList().SelectMany(static list => list.Problems()).Select(problem => when + problem));
        }
        problems.AddRange(PageWalk.All(screen).ToList().SelectMany(static pages => pages.Problems()).Select(problem => when + problem));
        problems.AddRange(OutOfReach(screen).Select(problem => when + problem));
    }

    /// <summary>What a click opens, and keys don't. Widgets take part by themselves; grounds, figures to turn and maps needn't.</summary>
    static IEnumerable<string> OutOfReach(Screen screen) =>
        from item in screen.Info.ItemNames.Select(screen.Layer.GetBaseItem).OfType<BaseItem>()
        from part in Studio.Find<Component>(item.Node)
        where part is IClickable and not (Widget or CloseButton or EmptyButton or CharacterRotate or LocalMap) && part.Node.Rect is not null
        where part.Node.GetBelow<FocusItem>() == null
        where World.Current.Get<UiSystem>().VisualAt(part.Node.Rect!.OnScreen.Center)?.Node.GetAbove<IClickable>() is Component heard
            && heard.Node == part.Node
        select $"no arrow leads to {part.Node.Path}, which can be clicked";

    /// <summary>Who has written the last word goes on with Enter.</summary>
    void CheckEnter(BaseUI screen)
    {
        if (!screen.Node.AllBelow<Button>(withInactive: false).Exists(static button => button.Node.Tag == FocusManager.MainAction)) return;
        foreach (var field in screen.Node.AllBelow<TextField>(withInactive: false))
            if (field is { ManyLines: false, OnlyText: false, Next: null, Submitted.IsHeard: false })
                problems.Add($"Enter does nothing in {field.Node.Path}");
    }

    /// <summary>What is refused while the screen opens comes a little later, without a press.</summary>
    void CheckRefusals(Screen screen)
    {
        if (asked == 0) return;
        var first = Open(screen, 1);
        var usual = Texts(screen);
        ScreenSamples.Close(first);
        stage.Return(); // or it would be known already
        refuses = true;
        var opened = Open(screen, 1);
        refuses = false;
        World.Current.Time.Scale = 0; // as over a fight that stands still
        stage.Run(Patience);
        World.Current.Time.Scale = 1;
        stage.Run(2); // what has come is shown
        var late = Texts(screen);
        ScreenSamples.Close(opened);
        Open(screen, 1);
        var missing = Texts(screen).Intersect(usual).Except(late); // the rest is news, as of a blow that somebody has just dealt a boss
        problems.AddRange(missing.Select(static text => $"after a refusal it doesn't show \"{text}\""));
    }

    bool IsRefused(Screen screen)
    {
        // Before it is there, it waits for the answer, or its sample has asked.
        if (screen.Layer != UI.Dialog || UI.Dialog.GetBaseUI(screen.Info.Type) is null) return false;
        asked++;
        return refuses;
    }

    static HashSet<string> Texts(Screen screen) =>
        [.. screen.Info.ItemNames.Select(screen.Layer.GetBaseItem).OfType<BaseItem>()
            .SelectMany(static part => Studio.Find<Label>(part.Node)).Select(static label => StaleScreens.WithoutTimes(label.Text))];

    BaseUI Open(Screen screen, float seconds)
    {
        ScreenSamples.Open(screen);
        stage.Run(seconds);
        var opened = screen.Layer.GetBaseUI(screen.Info.Type);
        Assert.True(opened is not null, $"{screen.Class.Name} doesn't open\n{string.Join('\n', logged.All)}");
        return opened;
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // else this method's own variables would hold the last screen
    List<WeakReference> OpenAndClose(Screen screen, int times)
    {
        var opened = new List<WeakReference>();
        while (times-- > 0)
        {
            var shown = Open(screen, 0.05f);
            opened.Add(new(shown));
            ScreenSamples.Close(shown);
            stage.Run(0.05f);
        }
        stage.Run(2); // what was under way ends
        return opened;
    }

    static int CountNodes()
    {
        return Count(World.Current.Scene) + Count(World.Current.Kept);

        static int Count(Node node) => 1 + node.Children.Sum(Count);
    }

    static int CountListeners() =>
        Client.EventMgr.ListenerCount
        + new Delegate?[] { UI.Input.OnBack, UI.Dialog.OnShow, UI.Dialog.OnBack }.Sum(static d => d?.GetInvocationList().Length ?? 0);

    [GeneratedRegex(@"\d{9}")]
    private static partial Regex NineDigits();
}
