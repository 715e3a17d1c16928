using System.Numerics;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// The eyes and the hand of the guide's scripts: what could be pressed right now, and a finger on it. It never takes a press itself, so
/// the player may always do something else.
/// </summary>
public static class Signpost
{
    const int Guide = 8030;
    const float FingerSize = 100, SpeakerGap = 36;
    const float Aside = 0.32f, WideFrom = 1.8f; // on a wide control the hand stands behind the words, as a share of the width
    const float Outwards = 1.3f, EdgeShare = 0.02f;

    /// <summary>What the finger is on, or null.</summary>
    public static Node? Target => Step is { traTarget: { IsDestroyed: false } target } ? target : null;

    /// <summary>Whether the player has pressed anything since it was put there.</summary>
    public static bool IsAnswered => Step is not null && StoryGuideDialog.Ins!.IsHushed;

    /// <summary>Whether something else has the player's eye: a story, a loading screen, a question, a feature that flies in.</summary>
    public static bool HasToWait => UI.Help.CurrentHelp != UIType.None && Step is null || UI.Load.CurrentLoad != UIType.None
        || UI.Tip.ShowList.Any(static tip => tip is UIType.Tip_Notice or UIType.Tip_FightNotice) || !MainUICamera.instance.IsTouchEnabled;

    public static bool IsOverBattle => UI.Dialog.CurrentScreen is PlayBoard;

    static HelpParams? Step =>
        UI.Help.CurrentHelp == UIType.Help_StoryGuide && StoryGuideDialog.Ins?.param is { PassesThrough: true } step ? step : null;

    /// <summary>
    /// The control within the pointer's reach that has this text, or whose path ends like this: "开始战斗", "Heroes/8001".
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
    public static void Point(Node target, string? words = null, int speaker = Guide)
    {
        var screen = UI.Help.Node.Rect!;
        var box = screen.BoundsOf(target.Rect!);
        var share = (box.Center - screen.Bounds.Min) / screen.Size;

        // The speaker stands above or below, where there is more room, towards the edge that is nearer, and never outside the window: what
        // the words are about is mostly in the middle.
        bool isAbove = share.Y < 0.5f;
        float height = isAbove ? box.Max.Y - screen.Bounds.Min.Y + SpeakerGap : box.Min.Y - screen.Bounds.Max.Y - SpeakerGap;
        float aside = box.Size.X > WideFrom * box.Size.Y ? Aside : 0;
        var spot = target.Rect!.Bounds.Center + new Vector2(aside * target.Rect.Size.X, 0);
        StoryGuideDialog.Show(new()
        {
            PassesThrough = true, isAutoLocation = true, traTarget = target, FingerSize = FingerSize,
            IsReverseFinger = share.X + aside * box.Size.X / screen.Size.X > 0.93f,
            vecTargetPlus = target.ToWorld(new(spot, 0)) - target.WorldPosition,
            OnlyFinger = words is null, Content = words ?? "", HeroID = speaker, isLeft = share.X < 0.5f,
            ShowAnchor = new(Math.Clamp(0.5f + (share.X - 0.5f) * Outwards, EdgeShare, 1 - EdgeShare), isAbove ? 0 : 1),
            ShowPosition = new(0, height, 0),
        });
        FocusManager.Ins.FocusDelayed(target.GetAbove<FocusItem>());
    }

    /// <summary>Takes the finger away, and leaves any other help alone.</summary>
    public static void Clear()
    {
        if (Step is not null) UI.Help.CloseUI();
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
        node.Get<Label>()?.Text == name ? node.GetAbove<Widget>()?.Node : HasPath(node, name) ? node : null;

    static bool HasPath(Node? node, ReadOnlySpan<char> path)
    {
        int slash = path.LastIndexOf('/');
        return node is not null && path[(slash + 1)..].SequenceEqual(node.Name) && (slash < 0 || HasPath(node.Parent, path[..slash]));
    }

    static bool IsWithinReach(Node control)
    {
        if (control.Rect is not { } rect || control.Get<Widget>() is { Usable: false }) return false;
        for (var hit = control.World.Get<UiSystem>().VisualAt(rect.OnScreen.Center)?.Node; hit is not null; hit = hit.Parent)
            if (hit == control) return true;
        return false;
    }
}
