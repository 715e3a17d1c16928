namespace GameUI;

/// <summary>Shows a tip while its node is held down.</summary>
public sealed class HeldTip : HeldDown
{
    const float LongestGlance = 10; // seconds

    DialogUI? tip;
    double openedAt;
    DelayedCall? opening;

    /// <summary>Opens the tip; null when there is nothing to tell.</summary>
    [NotASetting] public Func<DialogUI?>? Show { get; set; }

    /// <summary>How long it has to be held, for what does something else when it is clicked.</summary>
    public float delay;

    protected override bool IsShown => tip != null;

    protected override void Begin()
    {
        if (delay > 0) opening = AfterReal(delay, Open);
        else Open();
    }

    /// <summary>Closes the tip that it opened and nothing else.</summary>
    protected override void End()
    {
        opening?.Cancel();
        var opened = tip;
        tip = null;
        if (opened == null) return;
        opened.IsGlance = Time.RealNow - openedAt < LongestGlance;
        opened.CloseScreen();
    }

    void Open()
    {
        End();
        tip = Show?.Invoke();
        openedAt = Time.RealNow;
    }
}
