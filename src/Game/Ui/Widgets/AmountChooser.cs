namespace GameUI;

/// <summary>An amount between a minus and a plus, which repeat while they are held, and a button for the most.</summary>
public sealed class AmountChooser : Component
{
    int least, most;

    public Label labAmount = null!;

    public Signal<int> Changed { get; } = new();

    /// <summary>The player asked for more than the most.</summary>
    public Signal Overstepped { get; } = new();

    [NotASetting] public int Amount { get; private set; }

    /// <summary>Begins at the least.</summary>
    public void SetRange(int least, int most)
    {
        (this.least, this.most) = (least, most);
        Set(least);
    }

    public void Step(int by)
    {
        if ((long)Amount + by > most) Overstepped.Send();
        Set((long)Amount + by);
    }

    public void ChooseMost() => Set(most);

    void Set(long amount)
    {
        Amount = (int)Math.Clamp(amount, least, most);
        labAmount.Write(Amount);
        Changed.Send(Amount);
    }
}
