using System.Globalization;
using System.Numerics;

namespace GameUI;

/// <summary>Lets the number in the label beside it run to its new value, with a jump when it rises.</summary>
public sealed class RunningNumber : Component
{
    Tween? running;
    float shown;

    /// <summary>How it is written: "战力 {0:N0}".</summary>
    public string format = "{0:N0}";

    public float seconds = 0.5f;

    /// <summary>The size that it jumps to.</summary>
    public float jump = 1.25f;

    /// <summary>The value that it shows, or is on its way to.</summary>
    [NotASetting] public float Value { get; private set; }

    /// <summary>Shows a value: by running there when the same thing has grown, else at once.</summary>
    public void Show(float value, bool run = false)
    {
        if (run && value == Value) return;
        running?.Kill();
        if (run && value > Value)
        {
            Node.Scale = new Vector3(jump);
            Node.ScaleTo(1, seconds).Ease(Easing.OutBack);
        }
        Value = value;
        if (run) running = Tween.Number(this, shown, value, seconds, WriteOnTheWay).Then(() => Write(value));
        else Write(value);
    }

    /// <summary>What will be whole passes no fractions, which would only flicker.</summary>
    void WriteOnTheWay(float value) => Write(float.IsInteger(Value) ? MathF.Round(value) : value);

    void Write(float value)
    {
        shown = value;
        Get<Label>()!.Text = string.Format(CultureInfo.InvariantCulture, format, value);
    }
}
