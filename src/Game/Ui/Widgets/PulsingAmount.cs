using System.Globalization;

namespace GameUI;

/// <summary>A number that pulses when it changes. It may be told in every frame.</summary>
public class PulsingAmount : Component
{
    const int NotShown = -1;

    public Label label = null!;
    public Motion pulse = null!;
    (int Value, int Max) shown = (NotShown, NotShown);

    public void Show(int value)
    {
        if (Take(value, NotShown)) label.Text = value.ToString("#,0", CultureInfo.InvariantCulture);
    }

    /// <summary>Shows it with its maximum, and in green while it is above that.</summary>
    public void Show(int value, int max)
    {
        if (Take(value, max)) label.Text = value > max ? $"{UIData.StrColorGreen}{value}{UIData.StrColorEnd}/{max}" : $"{value}/{max}";
    }

    /// <summary>Lets the next number appear without a pulse.</summary>
    public void Forget()
    {
        shown = (NotShown, NotShown);
        pulse.ResetToStart();
    }

    bool Take(int value, int max)
    {
        if (shown == (value, max)) return false;
        if (shown.Value != value && shown.Value != NotShown) pulse.Restart();
        shown = (value, max);
        return true;
    }
}

/// <summary>Shows by itself how much the player has of a currency.</summary>
public sealed class OwnedAmount : Component
{
    public ItemType type;
    ItemData item = null!;
    PulsingAmount amount = null!;

    protected override void OnStart()
    {
        item = Client.Item.FindItemByType(type)!;
        amount = Get<PulsingAmount>()!;
    }

    protected override void OnFrame() => amount.Show(item.NowAmount);
}
