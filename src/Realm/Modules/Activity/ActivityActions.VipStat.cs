namespace Realm.Modules;

// How many players have reached each VIP level.
sealed partial class ActivityActions
{
    /// <summary>Gives {"AllVIP_3": players at level 3 or above, ...}.</summary>
    public JArray GetAllVipStatInfo()
    {
        var stat = new JObject();
        foreach (var row in Tables.All<PlayerRows.VIP>()) stat[$"AllVIP_{row.VipLevel}"] = CountVips(row.VipLevel);
        return [stat];
    }

    internal int CountVips(int level) =>
        Residents.All.Count(resident => resident.VipLevel >= level) + World["VipLevels"].Count(reached => reached.AsInt() >= level);

    /// <summary>Notes the player's new level and tells everybody.</summary>
    internal void NoteVipLevel()
    {
        World["VipLevels"][Me.ID] = Me.Profile.VipLevel;
        PushToAll("Activity.RefreshAllVipStatInfo", GetAllVipStatInfo());
    }
}
