namespace Game.Tests.Ui;

/// <summary>Somebody who presses an arrow beside pages until there are no more, and comes back by the other arrow.</summary>
sealed class PageWalk(Screen screen, Button onward, Button back)
{
    const int Most = 12; // presses; longer ways go on in the same way, and some lead round
    const float Turns = 1; // seconds

    /// <summary>Each arrow to the right with the one to the left beside it. On the first and the last page one of them is hidden.</summary>
    public static IEnumerable<PageWalk> All(Screen screen) =>
        from row in Choices.All<Button>(screen).Select(static button => button.Node.Parent!).Distinct()
        let onward = ArrowIn(row, "right")
        let back = ArrowIn(row, "left")
        where onward is not null && back is not null && (CanBePressed(onward) || CanBePressed(back))
        select new PageWalk(screen, onward, back);

    public IEnumerable<string> Problems()
    {
        if (Count(back, Most) is null) yield return $"{back.Node.Path} leads nowhere";
        var (first, chosen) = (Seen(), Choices.On(screen));
        if (Count(onward, Most) is not { } pages) yield return $"{onward.Node.Path} leads nowhere";
        else if (Count(back, pages) != pages) yield return $"{back.Node.Path} doesn't lead as far as {onward.Node.Path}";
        else if (!Choices.On(screen).SequenceEqual(chosen)) yield break; // each page begins with its first tab
        else if (!Seen().SetEquals(first)) yield return $"{back.Node.Path} doesn't lead back: {string.Join(" | ", Seen().Except(first))}";
    }

    /// <summary>How often an arrow can be pressed, or null when a press changes nothing.</summary>
    int? Count(Button arrow, int most)
    {
        int presses = 0;
        for (; presses < most && CanBePressed(arrow); presses++)
        {
            var before = Seen();
            arrow.Click();
            SignedInStage.AwaitReplies();
            World.Current.Run(Turns);
            SignedInStage.AwaitReplies();
            if (Seen().SetEquals(before)) return null;
        }
        return presses;
    }

    static Button? ArrowIn(Node row, string side) => row.Children.Select(static child => child.Get<Button>()).OfType<Button>()
        .FirstOrDefault(button => button.Node.AllBelow<Picture>().Exists(sign => $"{sign.Path}" == $"ui/glyph/arrow-{side}"));

    HashSet<string> Seen() =>
    [
        .. Choices.All<Label>(screen).Select(static label => StaleScreens.WithoutTimes(label.Text)),
        .. Choices.All<Picture>(screen).Select(static picture => $"{picture.Path}"),
    ];

    static bool CanBePressed(Button arrow) =>
        arrow is { IsDestroyed: false, IsWorking: true, Usable: true } && !PressTests.IsGrey(arrow.Node);
}
