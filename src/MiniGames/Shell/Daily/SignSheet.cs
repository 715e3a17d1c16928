namespace Shell;

/// <summary>A week of signing in: its days, a light for each that is signed, and the buttons for today.</summary>
public sealed class SignSheet : Component
{
    const float Unlit = 0.28f;

    /// <summary>Their children are the days and the lights, in order.</summary>
    public Node days = null!, lights = null!;

    public Node buttons = null!, comeAgain = null!;

    public SignDayItem this[int index] => days.Children[index].Get<SignDayItem>()!;

    public void Show(SignCard card, IReadOnlyList<IEnumerable<Prize>> prizes)
    {
        int signed = card is { IsSigned: true, Days: 0 } ? prizes.Count : card.Days;
        foreach (var (i, ofTheDay) in prizes.Index())
        {
            this[i].Show(i + 1, [.. ofTheDay], i == signed && !card.IsSigned, i < signed);
            lights.Children[i].Get<Picture>()!.Color = Color.White.WithAlpha(i < signed ? 1 : Unlit);
        }
        buttons.Active = !card.IsSigned;
        comeAgain.Active = card.IsSigned;
    }
}

/// <summary>One day of a <see cref="SignSheet"/>: the part SignDay.</summary>
public sealed class SignDayItem : Component
{
    public Node today = null!, signed = null!;
    public Label day = null!;

    /// <summary>Its children are <see cref="PrizeItem"/>s, as many as a day may need.</summary>
    public Node rewards = null!;

    public void Show(int dayNum, Prize[] prizes, bool isToday, bool isSigned)
    {
        day.Text = "DayX".ToLocalized(dayNum);
        today.Active = isToday;
        signed.Active = isSigned;
        foreach (var (i, cell) in rewards.Children.Index()) cell.Active = i < prizes.Length;
        foreach (var (i, prize) in prizes.Index()) rewards.Children[i].Get<PrizeItem>()!.Show(prize);
    }
}
