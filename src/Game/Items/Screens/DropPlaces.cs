/*
 * Lists the repeatable levels that drop an item, or a notice if there are none. Show filters the
 * item's campaigns and hands them to the rows, and each DropPlaceInfo describes its level.
 */
namespace GameUI;

/// <summary>The first few levels in which an item is found.</summary>
public sealed class DropPlaces : Component
{
    public DropPlaceInfo[] dropPlaces = [];
    public Node getNoPlace = null!;

    public void Show(ItemData item)
    {
        var places = item.DroppedCampaigns.OfType<CampaignData>().Where(static level => level.IsRepeat).ToList();
        dropPlaces.ShowEach(places, static (row, level) => row.SetData(level));
        // Counts what the filter left, so an item found only in unrepeatable levels gets the
        // notice too.
        getNoPlace.Active = places.Count == 0;
    }
}

/// <summary>A level in which an item is found.</summary>
public sealed class DropPlaceInfo : Component
{
    public Picture mapIcon = null!;
    public Label sectionInfo = null!, levelName = null!;

    public void SetData(CampaignData level)
    {
        mapIcon.Show(level.GetBossInfo()?.Icon.Content);
        (sectionInfo.Text, levelName.Text) = (level.Chapter?.Name ?? "", level.MapName);
        // Appended, so the name must be set first.
        if (Client.Campaign[level.MapID] is { Unlocked: false }) levelName.Text += $"{UIData.StrColorLightRed}（未开启）{UIData.StrColorEnd}";
    }
}
