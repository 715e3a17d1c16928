namespace GameUI;

/// <summary>A page on which digits roll.</summary>
public interface ISpinClock
{
    /// <summary>Seconds since they began.</summary>
    float time { get; }
}

/// <summary>A digit that rolls until the clock of the page above it says stop; what it shows then is up to the page.</summary>
public sealed class CatDialogNumber : Component
{
    const float FlashBefore = 0.1f, FlashAfter = 0.3f;
    static readonly string[] digits = ["1", "2", "3", "4", "5", "6", "7", "8"];

    public Label txtNum = null!;
    public float stoptime;

    /// <summary>Flashes up as it stops.</summary>
    public Node EffPos = null!;

    ISpinClock clock = null!;

    protected override void OnStart() =>
        clock = Node.GetAbove<ISpinClock>() ?? throw new InvalidOperationException("There is no clock above");

    protected override void OnFrame()
    {
        float left = stoptime - clock.time;
        if (left > 0) txtNum.Text = digits[Random.Shared.Next(digits.Length)];
        EffPos.Active = left is <= FlashBefore and >= -FlashAfter;
    }
}
