using System.Globalization;

namespace GameUI;

/// <summary>A fighter's primary attributes, a line each: the lines right below its node, in the attributes' order.</summary>
public sealed class AttributeList : Component
{
    /// <summary>Attributes that it has nothing of are left out. With run, the numbers run up from what they were.</summary>
    public void Show(PrimaryAttr own, PrimaryAttr plus, bool run)
    {
        for (int i = 0; i < Node.Children.Count; i++)
        {
            var line = Node.Children[i].Get<AttributeLine>()!;
            int place = PrimaryAttr.Names.IndexOf(line.Node.Name);
            line.Show(own.Values[place], plus.Values[place], run);
        }
    }
}

/// <summary>An attribute with what comes on top of it. Its node is named like the attribute.</summary>
public sealed class AttributeLine : Component
{
    const float Least = 0.01f, WholeFrom = 10;

    public RunningNumber number = null!;
    public Label labPlus = null!;

    public void Show(float own, float plus, bool run)
    {
        Node.Active = own > 0 || plus > 0;
        number.Show(Legible(own, own), run);
        labPlus.Text = plus < Least ? "" : string.Create(CultureInfo.InvariantCulture, $"+{Legible(plus, own):#,0.##}");
    }

    /// <summary>Of ninety, nobody reads the hundredths, nor of three that come on top of it; of a speed they matter.</summary>
    static float Legible(float value, float own) => value < 1 || MathF.Max(value, own) < WholeFrom ? value : MathF.Floor(value);
}

/// <summary>All attributes in words, as they stand on paper: a line for each, with what comes on top in green.</summary>
public static class AttributeText
{
    const string Line = "<Color=#6F3819FF>{0}</Color><Color=#6F3819FF>{1}</Color><Color=green>{2}</Color>";

    public static string Of(PrimaryAttr attr, ExtraBuff buff, PrimaryAttr plusAttr, ExtraBuff plusBuff) =>
        (PrimaryAttr.ToString(Line, attr, plusAttr) + ExtraBuff.ToString(Line, buff, plusBuff)).TrimEnd();
}
