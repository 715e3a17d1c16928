using System.Numerics;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// The eyes and the hand of the guide's scripts: what could be pressed right now, and a finger on it. It never takes a press itself, so
/// the player may always do something else.
/// </summary>
public static class Signpost
{
    const string Caption = "caption"; // the tag of a label that says what a control does; a player's name may say the same
    const float FingerSize = 100;
    const float SpeakerGap = 36, SpeakerMargin = 0.02f, Outwards = 1.3f;
    const float BelowPlates = 110; // from the upper edge, where battles have their plates

    /// <summary>What the finger is on, or null.</summary>
    public static Node? Target => Step is { traTarget: { IsDestroyed: false } target } ? target : null;

    /// <summary>Whether the player has pressed anything since it was put there.</summary>
    public static bool IsAnswered => Step is not null && StoryGuideDialog.Ins!.IsHushed;

    /// <summary>Whether that was what the finger is on.</summary>
    public static bool IsFollowed => Step is not null && StoryGuideDialog.Ins!.IsFollowed;

    /// <summary>
    /// Whether something else has the player's eye: a story, a loading screen, a question, a feature that flies in, the name of a level,
    /// the end of a fight, a line that they are writing, what has opened by itself just now.
    /// </summary>
    public static bool HasToWait => UI.Help.CurrentHelp != UIType.None && Step is null || UI.Load.CurrentLoad != UIType.None
        || UI.Tip.ShowList.Any(static tip => tip is UIType.Tip_Notice or UIType.Tip_FightNotice) || !MainUICamera.instance.IsTouchEnabled
        || UI.Dialog.CurrentScreen is LevelPlayBoard { IsNamed: true } || IsOverBattle && Game.GameManager.ins is { gameIsOver: true }
        || UI.Help.World.Get<UiSystem>().Editing != null || UI.Unasked.IsYielding;

    /// <summary>Whether they are at something that goes on as long as they hold a key, such as feeding a hero.</summary>
    public static bool IsKeyHeld => FocusManager.Ins.Enable && RemoteKey.Confirm.IsDown(UI.Help.World.Get<Input>());

    public static bool IsOverBattle => UI.Dialog.CurrentScreen is PlayBoard;

    /// <summary>Whether the board of a defeat shows ways to grow stronger.</summary>
    public static bool IsAdviceGiven => UI.Dialog.CurrentScreen is DefeatBoard board && board.gotoButtons.Any(static way => way.IsWorking);

    /// <summary>Whether they want to fight, and are asked whether to try again or whom to take along.</summary>
    public static bool IsFightWanted => UI.Dialog.CurrentScreen is BackToLevelTipDialog or FightPrepareBoard;

    static HelpParams? Step =>
        UI.Help.CurrentHelp == UIType.Help_StoryGuide && StoryGuideDialog.Ins?.param is { PassesThrough: true } step ? step : null;

    /// <summary>
    /// The control within the pointer's reach that has this caption, or whose path ends like this: "开始战斗", "Heroes/8001". What is grey
    /// only tells why it can't be done, so it isn't found.
    /// An entry of the main screen that is folded away comes out, and is within reach a moment later.
    /// </summary>
    public static Node? Find(string name)
    {
        MainEntry.BringOut(name);
        return Find(UI.Tip.Node, name) ?? Find(UI.Dialog.Node, name);
    }

    /// <summary>The button that the back key would press, or null. A whole screen that cuts a show short is none.</summary>
    public static Node? WayBack() => FocusManager.Ins.CancelItems
        .FindLast(static item => item.Node.Rect!.Size.X < UI.Help.Node.Rect!.Size.X / 2 && IsWithinReach(item.Node))?.Node;

    /// <summary>Puts the finger on something; with words, the rest of the screen darkens and somebody says them.</summary>
    public static void Point(Node target, string? words = null, int speaker = ModMainTask.Guide)
    {
        var screen = UI.Help.Node.Rect!;
        var box = screen.BoundsOf(target.Rect!);
        List<Bounds> texts = [.. TextsOn(screen, UI.Dialog.Node), .. TextsOn(screen, UI.Tip.Node)];
        var step = new HelpParams
        {
            PassesThrough = true, traTarget = target, OnlyFinger = words is null, Content = words ?? "", HeroID = speaker,
        };
        PlaceFinger(step, target, box, screen, texts);
        PlaceSpeaker(step, box, screen.Bounds, texts);
        StoryGuideDialog.Show(step);
        Expect(target);
        bool isFightRunning = IsOverBattle && !Client.Game.IsOpening; // the opening's stands still until the press
        if (!isFightRunning) FocusManager.Ins.GoAlong(isLit: words is not null);
    }

    /// <summary>Finds new places for the finger and the words, as the screen has another shape now.</summary>
    public static void PointAnew()
    {
        if (Target is { } target && Step is { } step) Point(target, step.OnlyFinger ? null : step.Content, step.HeroID);
    }

    /// <summary>
    /// Tells what leads on, before the finger is there. Whoever presses it with keys goes along with the finger from then on.
    /// </summary>
    public static void Expect(Node? target) => FocusManager.Ins.NextOfGuide = target == null ? null : ControlOf(target);

    /// <summary>What a remote control has to stand on to press something: a row's button may lie on it or below it.</summary>
    public static FocusItem? ControlOf(Node target) =>
        target.Get<FocusItem>() ?? target.GetBelow<FocusItem>() ?? target.GetAbove<FocusItem>();

    /// <summary>Takes the finger away, and leaves any other help alone.</summary>
    public static void Clear()
    {
        Expect(null);
        if (Step is not null) UI.Help.CloseUI();
    }

    static void PlaceFinger(HelpParams step, Node target, Bounds box, UiRect screen, List<Bounds> texts)
    {
        var place = HandPlace.On(box, screen.Bounds, texts);
        step.isAutoLocation = true;
        step.FingerSize = FingerSize;
        step.IsReverseFinger = place.IsFromLeft;
        step.IsFingerFromAbove = place.IsFromAbove;
        step.vecTargetPlus = screen.Node.ToWorld(new(place.Spot, 0)) - target.WorldPosition;
    }

    static IEnumerable<Bounds> TextsOn(UiRect screen, Node layer) => screen.World.Get<UiSystem>().TextsBelow(layer)
        .Select(text => new Bounds(screen.FromScreen(text.Min), screen.FromScreen(text.Max)));

    // Above or below the control, where there is more room, and towards the nearer edge: what the words are about is mostly in the middle.
    // From there they move on until they hide as little as possible of what is written.
    static void PlaceSpeaker(HelpParams step, Bounds box, Bounds screen, List<Bounds> texts)
    {
        var share = (box.Center - screen.Min) / screen.Size;
        bool isAbove = share.Y < 0.5f;
        float across = Math.Clamp(0.5f + (share.X - 0.5f) * Outwards, SpeakerMargin, 1 - SpeakerMargin);
        step.isLeft = share.X < 0.5f;
        if (IsOverBattle)
        {
            // The fight fills the middle, so the words go to the edge above it.
            step.ShowAnchor = new(step.isLeft ? SpeakerMargin : 1 - SpeakerMargin, 1);
            step.ShowPosition = new(0, -BelowPlates, 0);
            return;
        }
        step.ShowAnchor = new(across, isAbove ? 0 : 1);
        step.ShowPosition = new(0, isAbove ? box.Max.Y - screen.Min.Y + SpeakerGap : box.Min.Y - screen.Max.Y - SpeakerGap, 0);
        step.ShowPosition += new Vector3(SpeechPlace.Move(step, screen, texts), 0);
    }

    static Node? Find(Node node, string name)
    {
        if (!node.Active) return null;
        if (Answers(node, name) is { } control && IsWithinReach(control)) return control;
        for (int i = node.Children.Count - 1; i >= 0; i--)
            if (Find(node.Children[i], name) is { } found) return found;
        return null;
    }

    static Node? Answers(Node node, string name) =>
        node.Tag == Caption && node.Get<Label>()?.Text == name ? node.GetAbove<Widget>()?.Node
        : HasPath(node, name) && !IsNamesake(node) ? node : null;

    // In the guild's hall stands the guild's name, which is no entry.
    static bool IsNamesake(Node node) => MainEntry.Kinds.ContainsKey(node.Name) && node.Get<MainEntry>() == null;

    static bool HasPath(Node? node, ReadOnlySpan<char> path)
    {
        int slash = path.LastIndexOf('/');
        return node != null && path[(slash + 1)..].SequenceEqual(node.Name) && (slash < 0 || HasPath(node.Parent, path[..slash]));
    }

    static bool IsWithinReach(Node control)
    {
        if (control.Rect is not { } rect) return false;
        if (control.Get<Widget>() is { Usable: false } || control.Get<Fade>() is { Grey: true }) return false;
        for (var hit = control.World.Get<UiSystem>().VisualAt(rect.OnScreen.Center)?.Node; hit != null; hit = hit.Parent)
            if (hit == control) return true;
        return false;
    }
}
