namespace Engine;

/// <summary>A button that is on or off. In a <see cref="ToggleGroup"/>, one at most is on.</summary>
public sealed class Toggle : Button
{
    bool on;

    /// <summary>Whether it is on; a change is told to those who listen.</summary>
    public bool On { get => on; set => Turn(value); }

    /// <summary>Shown while it is on.</summary>
    public Node? OnMark { get; set { field = value; ShowMarks(); } }

    /// <summary>Shown while it is off.</summary>
    public Node? OffMark { get; set { field = value; ShowMarks(); } }

    /// <summary>Sent with its new state when it was turned on or off.</summary>
    public Signal<bool> Changed { get; } = new();

    /// <summary>The group above it, if it is in one.</summary>
    public ToggleGroup? Group => Node.GetAbove<ToggleGroup>();

    protected internal override void OnCreate() => ShowMarks();

    private protected override void OnClicked()
    {
        if (on && Group is { AllowNone: false }) return;
        Turn(!on);
        World.Get<UiSystem>().ForgetPress(); // the second press of two would turn it back
    }

    void Turn(bool value)
    {
        if (on == value) return;
        on = value;
        if (Node is null) return;
        ShowMarks();
        if (on) Group?.TurnOffOthers(this);
        if (Created) Changed.Send(on); // a state it begins with is no change
    }

    void ShowMarks()
    {
        if (OnMark != null) OnMark.Active = on;
        if (OffMark != null) OffMark.Active = !on;
    }
}

/// <summary>Sees to it that of the toggles below it only one is on, like the tabs of a screen.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Whether a click may turn the last one off.</summary>
    public bool AllowNone { get; set; }

    internal void TurnOffOthers(Toggle chosen)
    {
        foreach (var toggle in Toggles) if (!ReferenceEquals(toggle, chosen)) toggle.On = false;
    }

    List<Toggle> Toggles
    {
        get
        {
            var all = new List<Toggle>();
            Node.GetAllBelow(all);
            return all;
        }
    }
}
