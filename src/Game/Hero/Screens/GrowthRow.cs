using OrvPlugin.UI;

namespace GameUI;

/// <summary>Things of one kind that a hero has grown; the row is gone while there are none.</summary>
public sealed class GrowthRow : Component
{
    /// <summary>The places lie right below this.</summary>
    public Node Places { get; set; } = null!;

    public void SetData<T>(IReadOnlyList<T> grown, Action<GrowthPlace, T> show)
    {
        Node.Active = grown.Count > 0;
        for (int i = 0; i < Places.Children.Count; i++)
        {
            var place = Places.Children[i];
            place.Active = i < grown.Count;
            if (i < grown.Count) show(place.Get<GrowthPlace>()!, grown[i]);
        }
    }
}

/// <summary>Something that a hero has grown, or the place for it.</summary>
public sealed class GrowthPlace : Component
{
    public Picture sprIcon { get; set; } = null!;
    public Picture sprFrame { get; set; } = null!;
    public Label labName { get; set; } = null!;
    public Label labAmount { get; set; } = null!;

    /// <summary>What isn't in use yet is grey.</summary>
    public void SetData(ISpriteName? icon, int rating, string name, string amount, bool isGrey = false)
    {
        sprIcon.Show(icon);
        sprFrame.Show(AtlasManager.UIAtlasName, UIData.RuneStoneFrameName + rating);
        labName.Write(name);
        labAmount.Write(amount);
        sprIcon.Grey = isGrey;
        sprFrame.Grey = isGrey;
    }

    public void SetEmpty() => SetData(null, 0, "", "");
}
