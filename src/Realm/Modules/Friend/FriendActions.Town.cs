namespace Realm.Modules;

/// <summary>Who is where in the city.</summary>
sealed partial class FriendActions : ModuleActions
{
    const int MostInTown = 100, FarthestPlace = 1_000_000; // thousandths
    const int Stay = 900; // seconds for which a resident keeps to one region

    /// <summary>Keeps x, y and z in thousandths and the region, and tells those who are there.</summary>
    public void UploadPosition(int[] place)
    {
        Check(place is [_, _, _, var region] && Tables.Find<Region>(region) is not null
            && place.All(static number => number is > -FarthestPlace and < FarthestPlace), "位置无效");
        Me["_Town"]["Position"] = new JArray { place[0], place[1], place[2], place[3] };
        foreach (int id in OnlineIn(place[3]))
            Of<FriendActions>(id).Push("Friend.OnUpdatePosition", [new JObject { [MyID] = new JArray { place[0], place[1], place[2] } }]);
    }

    /// <summary>Friends come first.</summary>
    public TownReply GetPlayers(int count, JArray onlineFriends, JArray onlineStrangers, JArray offline, JArray friends, int region)
    {
        Check(Tables.Find<Region>(region) is not null, "位置无效");
        int room = Math.Clamp(count, 0, MostInTown);
        int[] online = [.. OnlineIn(region).OrderByDescending(id => Friends[id].IsValid).Take(room)];
        var known = offline.Select(static id => id.GetString()).ToHashSet();
        var residents = ResidentsIn(region).Take(room - online.Length).ToLookup(id => known.Contains($"{id}"));
        return new(JArray.From(online, Walker),
            JArray.From(residents[false], ProfileOf), JArray.From(residents[true], static id => $"{id}"));

        JObject Walker(int id)
        {
            var profile = ProfileOf(id);
            profile["Position"] = PlaceOf(id).Copy();
            return profile;
        }
    }

    JToken PlaceOf(int playerID) => base.Request.LookAt(playerID)["_Town"]["Position"];

    IEnumerable<int> OnlineIn(int region) =>
        base.Request.Realm.Sessions.Online.Where(id => id != Me.ID && PlaceOf(id) is JArray place && place[3].AsInt() == region);

    // Each draws lots anew at times of its own, so the crowd changes by one or two. The first says to which region it may go, the second
    // whether it does. Friends are met more often.
    IEnumerable<int> ResidentsIn(int region)
    {
        var regions = Tables.All<Region>();
        int places = regions.Sum(static one => one.Residents);
        return Residents.All.Where(resident => RegionOf(resident) == region)
            .OrderBy(resident => resident.Luck("Town", TurnOf(resident)) / (Friends[resident.ID].IsValid ? 4 : 1))
            .Take(Tables.Find<Region>(region)!.Residents).Select(static resident => resident.ID);

        int RegionOf(Resident resident) =>
            Lots.At(regions, static one => one.Residents, (int)(resident.Luck("Region", TurnOf(resident)) * places))!.ID;

        int TurnOf(Resident resident) => (int)(Now / (double)Stay + resident.Luck("Stay"));
    }

    sealed record Region(int ID, int Residents);
}
