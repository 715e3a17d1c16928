namespace Shell;

/// <summary>The stars with which a player rates a game: the buttons right below its node, each with a picture named "Lit".</summary>
public sealed class StarGroup : Component
{
    /// <summary>Hears the new value: <c>valueChange=Judge</c>.</summary>
    public Signal<int> valueChange { get; } = new();

    /// <summary>How many are lit.</summary>
    [NotASetting]
    public int Value
    {
        get;
        set
        {
            field = value;
            for (int i = 0; i < Node.Children.Count; i++) Node.Children[i].Find("Lit")!.Active = i < value;
            valueChange.Send(value);
        }
    }

    protected override void OnCreate()
    {
        foreach (var (index, star) in Node.Children.Index()) star.Get<Button>()!.Clicked.Add(() => Value = index + 1);
    }
}
