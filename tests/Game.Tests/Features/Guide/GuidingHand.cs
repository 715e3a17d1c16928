using System.Numerics;

namespace Game.Tests.Features.Guide;

/// <summary>Looks whether the guide's hand, or words over a battle's result, lie over something that players would like to read.</summary>
static class GuidingHand
{
    // From the fingertip to the wrist, as shares of the picture from its lower left corner.
    static readonly Vector2[] alongIt = [new(0.27f, 0.81f), new(0.38f, 0.65f), new(0.5f, 0.45f), new(0.6f, 0.3f), new(0.7f, 0.15f)];

    public static void HidesNothing(string step)
    {
        if (Signpost.Target is null) return;
        var picture = StoryGuideDialog.Ins!.traFinger.Node.Find("PointingFinger")!.GetBelow<Picture>()!.Node.Rect!;
        var hand = Array.ConvertAll(alongIt, share => picture.ToScreen(picture.Bounds.Min + share * picture.Size));
        var hidden = UI.Dialog.Node.AllBelow<Label>().Concat(UI.Tip.Node.AllBelow<Label>())
            .Where(label => label.IsWorking && Array.Exists(hand, point => label.Written.Contains(label.Node.Rect!.FromScreen(point))))
            .Select(static label => label.Text).ToList();
        Assert.True(hidden.Count == 0, $"At {step} the hand hides {string.Join(", ", hidden)}");
        if (UI.Dialog.CurrentScreen is ExpResultBoard) WordsHideNothing(step);
    }

    static void WordsHideNothing(string step)
    {
        if (StoryGuideDialog.Ins!.Speech.FirstOrDefault(static part => part.IsActive) is not { Rect: { } slip }) return;
        var hidden = UI.Dialog.Node.AllBelow<Label>(withInactive: false)
            .Where(label => label.Text != "" && !label.Node.Rect!.OnScreen.Cut(slip.OnScreen).IsEmpty)
            .Select(static label => label.Text).ToList();
        Assert.True(hidden.Count == 0, $"At {step} the guide's words hide {string.Join(", ", hidden)}");
    }
}
