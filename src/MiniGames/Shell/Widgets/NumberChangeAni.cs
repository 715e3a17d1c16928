using System.Globalization;

namespace Shell;

/// <summary>Rolls the whole number in its label to a new one, however large.</summary>
[Needs(typeof(Label))]
public sealed class NumberChangeAni : Component
{
    public float changeTime = 0.5f;

    /// <summary>How large the label is while it rolls.</summary>
    public float swell = 1.2f;

    Tween? roll;

    [NotASetting] public Func<double, string> Format { get; set; } = static number => number.ToString(CultureInfo.InvariantCulture);

    [NotASetting] public double Shown { get; private set; }

    public void SetStartNumber(double num)
    {
        roll?.Kill();
        Node.Scale = Vector3.One;
        ShowText(num);
    }

    /// <summary>Rolls on from what is shown. A roll that is under way ends without its callback.</summary>
    public void SetEndNumber(double num, Action? cb = null)
    {
        roll?.Kill();
        double way = num - Shown;
        if (way == 0)
        {
            Arrive();
            return;
        }
        Node.Scale = new(swell, swell, 1);
        roll = Tween.Number(this, 1, 0, changeTime, left => ShowText(num - Math.Truncate(way * left))).Ease(Easing.Linear).Then(Arrive);

        void Arrive()
        {
            SetStartNumber(num);
            cb?.Invoke();
        }
    }

    void ShowText(double num)
    {
        Shown = num;
        Get<Label>()!.Text = Format(num);
    }
}
