namespace Realm.Modules;

/// <summary>Where players stand in the city.</summary>
sealed partial class FriendActions : ModuleActions
{
    /// <summary>Keeps x, y and z in thousandths, and the region.</summary>
    public void UploadPosition(int[] place)
    {
        Check(place is [_, _, _, var region] && Tables.Find<Region>(region) is not null, "位置无效");
        Me["_Town"]["Position"] = new JArray { place[0], place[1], place[2], place[3] };
    }

    sealed record Region(int ID);
}
