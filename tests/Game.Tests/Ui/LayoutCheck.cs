using System.Numerics;

namespace Game.Tests.Ui;

/// <summary>
/// Finds what players would stumble over on an open screen: texts without enough room, things that reach out of the window,
/// buttons that overlap or that something covers, notes that lie over half a word, pictures that swing where they should spin. Each
/// problem names the node and, where it can, tells by how much, in pixels.
/// </summary>
public sealed class LayoutCheck
{
    const float Slack = 2, SmallestShrink = 0.7f;
    static readonly ImagePath noteGround = "ui/parchment";
    readonly UiSystem ui = World.Current.Get<UiSystem>();
    readonly List<(Node Node, Bounds Seen)> buttons = [];
    readonly List<Label> texts = [];
    readonly List<string> problems = [];
    Bounds window;

    /// <summary>Looks at everything that is switched on in these trees; they have the whole window unless a part of it is given.</summary>
    public static List<string> Run(IEnumerable<Node> tops, Bounds? area = null)
    {
        var check = new LayoutCheck();
        check.window = area ?? new(default, check.ui.WindowSize);
        foreach (var top in tops) check.Look(top, check.window, check.window);
        check.LookForOverlaps();
        return check.problems;
    }

    /// <param name="room">Where things may stand: the window, or inside a scroll view, which is endless along its way.</param>
    /// <param name="seen">What can be seen of it now.</param>
    void Look(Node node, Bounds room, Bounds seen)
    {
        if (!node.Active || node.Rect is not { } rect) return;
        var place = rect.OnScreen;
        var visible = seen.Cut(place);
        if (node.Get<Motion>() is { What: MotionOf.Angles } turning && MathF.Abs(turning.To.Z - turning.From.Z) >= 360
            && rect.Pivot != new Vector2(0.5f)) Report(node, "it turns about its edge instead of its middle");
        if (node.Get<Label>() is { IsWorking: true, Text: not "" } label) Look(label, place, room);
        if (node.Get<Picture>() is { IsWorking: true } note && note.Path == noteGround) LookBelow(note, visible);
        if (node.Get<Picture>() is { IsWorking: true, Touchable: true, Color.A: > 0 } && !Covers(place))
            LookInside("picture", node, place, room);
        if (node.Get<IClickable>() is not null && !Covers(place) && !visible.IsEmpty)
        {
            LookInside("button", node, place, room);
            buttons.Add((node, visible));
        }
        if (node.Get<Mask>() is { } mask)
        {
            seen = visible;
            room = mask is ScrollView view ? Endless(place, view) : place;
        }
        for (int i = 0; i < node.Children.Count; i++) Look(node.Children[i], room, seen);
    }

    /// <summary>A note may lie over all of a text, which it then stands for.</summary>
    void LookBelow(Picture note, Bounds seen)
    {
        foreach (var text in texts)
            foreach (var written in ui.TextsBelow(text.Node))
            {
                var hidden = written.Cut(seen).Size;
                bool isTouched = hidden.X > Slack && hidden.Y > Slack;
                if (isTouched && hidden.X < written.Size.X - Slack)
                    Report(text.Node, $"\"{text.Text}\" is cut off by {note.Node.Path}");
            }
    }

    void Look(Label label, Bounds place, Bounds room)
    {
        texts.Add(label);
        LookInside("text", label.Node, place, room);
        if (label.Text[0] is '，' or '。' or '、' or '；' or '：') LookBefore(label, place);
        var size = label.Node.Rect!.Size;
        // The air above and below may go.
        var needed = label.Measure(label.Wrap ? size.X : float.MaxValue) - new Vector2(0, label.Size * (label.LineSpacing - 1));
        var missing = needed - size;
        if (label.Overflow == TextOverflow.Ellipsis || missing.X <= Slack && missing.Y <= Slack) return;
        if (label.Overflow != TextOverflow.Shrink)
            Report(label.Node, $"the text \"{label.Text}\" needs {needed.X:0} x {needed.Y:0} and has {size.X:0} x {size.Y:0}");
        else if (MathF.Min(size.X / needed.X, size.Y / needed.Y) < SmallestShrink)
            Report(label.Node, $"the text \"{label.Text}\" shrinks until it can't be read");
    }

    /// <summary>A row sets its texts apart, but one sentence goes on without a gap.</summary>
    void LookBefore(Label label, Bounds place)
    {
        var before = label.Node.Parent!.Children.TakeWhile(other => other != label.Node).LastOrDefault(static other => other.Active);
        if (before?.Rect is not { } last) return;
        float gap = place.Min.X - last.OnScreen.Max.X;
        if (gap > Slack) Report(label.Node, $"\"{label.Text}\" goes on with a sentence, {gap:0} behind it");
    }

    void LookInside(string what, Node node, Bounds place, Bounds room)
    {
        float over = MathF.Max(MathF.Max(room.Min.X - place.Min.X, place.Max.X - room.Max.X),
            MathF.Max(room.Min.Y - place.Min.Y, place.Max.Y - room.Max.Y));
        if (over > Slack)
            Report(node, $"the {what} reaches {over:0} out of the {(room.Size == window.Size ? "window" : "view around it")}");
    }

    void LookForOverlaps()
    {
        for (int i = 0; i < buttons.Count; i++)
        {
            var (node, seen) = buttons[i];
            if (ui.VisualAt(seen.Center)?.Node is not { } hit) Report(node, "nothing on the button can be touched");
            else if (!IsIn(hit, node)) Report(node, $"the button is covered by {hit.Path}");
            for (int k = i + 1; k < buttons.Count; k++)
            {
                var common = seen.Cut(buttons[k].Seen).Size;
                if (common.X > Slack && common.Y > Slack && !IsIn(node, buttons[k].Node) && !IsIn(buttons[k].Node, node))
                    Report(node, $"the button shares {common.X:0} x {common.Y:0} with {buttons[k].Node.Path}");
            }
        }
    }

    bool Covers(Bounds place) => place.Size.X >= window.Size.X - Slack && place.Size.Y >= window.Size.Y - Slack;

    static Bounds Endless(Bounds place, ScrollView view)
    {
        const float far = 1e6f;
        var more = new Vector2(view.Horizontal ? far : 0, view.Vertical ? far : 0);
        return new(place.Min - more, place.Max + more);
    }

    static bool IsIn(Node node, Node above)
    {
        for (Node? at = node; at is not null; at = at.Parent) if (ReferenceEquals(at, above)) return true;
        return false;
    }

    void Report(Node node, string problem) => problems.Add($"{node.Path}: {problem}");
}
