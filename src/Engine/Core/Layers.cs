namespace Engine;

/// <summary>Names for the 32 layers by which cameras and physics choose what concerns them.</summary>
public static class Layers
{
    static readonly string?[] names = new string?[32];

    /// <summary>Every layer at once.</summary>
    public const int All = -1;

    /// <summary>The layers up to 23. Those above are for what is filmed aside, with a light of its own, for the interface.</summary>
    public const int Scene = (1 << 24) - 1;

    /// <summary>Gives layer numbers their names; done once, at the program's start.</summary>
    public static void Define(params (int Number, string Name)[] layers)
    {
        foreach (var (number, name) in layers) names[number] = name;
    }

    /// <summary>The number of a named layer; a name nobody defined is a mistake.</summary>
    public static int Number(string name)
    {
        int number = Array.IndexOf(names, name);
        return number >= 0 ? number : throw new ArgumentException($"There is no layer named \"{name}\"");
    }

    /// <summary>The mask that holds the named layers.</summary>
    public static int Mask(params ReadOnlySpan<string> layers)
    {
        int mask = 0;
        foreach (string name in layers) mask |= 1 << Number(name);
        return mask;
    }
}
