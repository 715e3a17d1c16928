namespace Game.Tests.State;

/// <summary>
/// Others see what a player rides, walks and wears by copies in the profile. Each has to be of something that the player still has, as it
/// is now: whatever was freed, fed or given away is gone from there, too.
/// </summary>
static class Portraits
{
    /// <summary>The copy's name in the profile, the section of the thing itself, and what only one of the two says.</summary>
    static readonly (string Name, string Section, string[] Apart)[] all =
    [
        ("FollowMount", "Mount", []),
        ("FollowPet", "Pet", ["WashData", "WashingCount"]),
        ("Artifact", "Artifact", ["BattlePower"]),
    ];

    /// <summary>What is wrong with one of them, or null.</summary>
    public static string? FindFault(Func<string, JToken> read)
    {
        var profile = read("Player");
        foreach (var (name, section, apart) in all)
        {
            if (profile[name] is not JObject shown) continue;
            var owned = read(section)[shown["ID"].AsInt()];
            if (shown["Index"].IsValid) owned = owned[shown["Index"].AsInt()];
            if (owned is not JObject thing) return $"the profile shows a {name} that the player no longer has: {shown}";
            foreach (var member in thing.Where(member => !apart.Contains(member.Name)))
                if ($"{shown[member.Name!]}" is var old && old != $"{member}")
                    return $"the profile's {name} has an old {member.Name}: {old} in place of {member}";
        }
        return null;
    }
}
