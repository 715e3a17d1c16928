using System.Numerics;

namespace GameUI;

/// <summary>Something between two lines of a list, such as a caption. What lies at its place or after it makes room.</summary>
public sealed class SplitLine
{
    /// <summary>Where it stands in the list, with the separators before it in place.</summary>
    public Vector3 pos;

    /// <summary>The entry below content/ui/Item that is shown there, and what it is told.</summary>
    public string obj = "", data = "";

    public float height, width;
    public bool isShow = true;

    bool isFromLayout;

    /// <summary>A caption across the whole list.</summary>
    public static SplitLine Parse(string caption) =>
        new() { obj = nameof(ListItemName.SplitLine), data = caption, height = 40, isFromLayout = true };

    /// <summary>One that a list may move: all lists that are made from a layout are given the same ones.</summary>
    internal SplitLine Own() => isFromLayout ? (SplitLine)MemberwiseClone() : this;
}
