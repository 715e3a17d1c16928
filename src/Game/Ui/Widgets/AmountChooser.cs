namespace GameUI;

/// <summary>An amount between a minus and a plus, which repeat while they are held, and a button for the most.</summary>
public sealed class AmountChooser : Component
{
    int least, most, payable;

    public Label labAmount = null!;
    public Button less = null!, more = null!;

    public Signal<int> Changed { get; } = new();

    /// <summary>The player asked for more than the most.</summary>
    public Signal Overstepped { get; } = new();

    [NotASetting] public int Amount { get; private set; }

    /// <summary>Begins at the least; a choice that was made before stays as far as it can.</summary>
    /// <param name="payable">How many the player has the money for: the button for the most goes no further.</param>
    public void SetRange(int least, int most, int payable = int.MaxValue)
    {
        this.least = least;
        this.most = most;
        this.payable = payable;
        Set(Amount);
    }

    /// <summary>Goes back to the least, as for other goods.</summary>
    public void Restart() => Set(least);

    public void Step(int by)
    {
        long wanted = (long)Amount + by;
        if (wanted > most) Overstepped.Send();
        if (wanted < least || wanted > most) (by < 0 ? less : more).StopRepeating();
        Set(wanted);
    }

    public void ChooseMost() => Set(Math.Min(most, payable));

    void Set(long amount)
    {
        Amount = (int)Math.Clamp(amount, least, most);
        labAmount.Write(Amount);
        less.SetGrey(Amount <= least);
        more.SetGrey(Amount >= most);
        Changed.Send(Amount);
    }
}
