using Engine;

namespace OrvPlugin.UI;

/// <summary>Takes the color out of pictures that can't be used now.</summary>
public static class UIGrey
{
    public static void SetGreyMaterail(this Visual graphic, bool grey) => graphic.Grey = grey;

    /// <summary>The same for everything on its node and below it.</summary>
    public static void SetGreyMaterailAll(this Visual graphic, bool grey)
    {
        var all = new List<Visual>();
        graphic.Node.GetAllBelow(all, withInactive: false);
        foreach (var visual in all) visual.Grey = grey;
    }

    public static bool IsGrey(this Visual graphic) => graphic.Grey;
}
