namespace GameUI;

/// <summary>
/// The tabs right below its node. A click only asks; the screen sets <see cref="Current"/> if it agrees, so a locked tab stays dark.
/// </summary>
public sealed class TabBar : Component
{
    /// <summary>Hears the place of the tab that was clicked: <c>chosen=ShowPage</c>.</summary>
    public Signal<int> Chosen { get; } = new();

    /// <summary>The place of the tab that is lit.</summary>
    [NotASetting] public int Current { get; set { field = value; Light(); } }

    public Toggle this[int place] => Node.Children[place].Get<Toggle>()!;

    protected override void OnCreate()
    {
        for (int i = 0; i < Node.Children.Count; i++)
        {
            int place = i;
            this[i].Clicked.Add(() => Choose(place));
        }
        Light();
    }

    void Choose(int place)
    {
        if (Node.GetAbove<DialogUI>() is { } screen) screen.AwaitData(() => Chosen.Send(place));
        else Chosen.Send(place);
        if (!IsDestroyed) Light();
    }

    void Light()
    {
        for (int i = 0; i < Node.Children.Count; i++) this[i].On = i == Current;
    }
}
