namespace Realm.Modules;

/// <summary>
/// The register of all guilds: their names, who belongs to which and who asks to. As it is kept in one place, nobody can be in two,
/// and a profile can name its guild without that being opened.
/// </summary>
sealed class Guilds(Request request)
{
    const int FirstFounded = 1101, DaysLivedAtFirst = 2, MembersForAnElder = 6, MembersForADeputy = 12;

    public IEnumerable<Guild> All => [.. Names.Select(name => Open(int.Parse(name.Name!)))];

    GameTables Tables => request.Realm.Tables;
    JObject Register => request.Open(0)["Guilds"];
    JObject Belonging => Register.OpenObject("Of");
    JObject Requests => Register.OpenObject("Requests");

    // The residents' guilds are there as soon as anybody looks.
    JObject Names
    {
        get
        {
            if (Register["Names"] is JObject known) return known;
            var names = Register.OpenObject("Names");
            foreach (var row in Tables.All<GuildRows.ResidentGuild>()) Settle(row);
            return names;
        }
    }

    public Guild? Find(string guildID) => Names[guildID].IsValid ? Open(int.Parse(guildID)) : null;
    public Guild? Of(int playerID) => NumberOf(playerID) is { } id ? Open(id) : null;
    public bool HasGuild(int playerID) => NumberOf(playerID) is not null;
    public string NameOf(Guild guild) => Names[guild.ID].AsString();

    /// <summary>Adds the "Guild" to a copy of a profile.</summary>
    public JObject Sign(JObject profile, int playerID)
    {
        if (NumberOf(playerID) is { } id) profile["Guild"] = new JObject { ["ID"] = $"{id}", ["Name"] = Names[id].AsString() };
        return profile;
    }

    /// <summary>When each of those who wait has asked, by their numbers.</summary>
    public JObject RequestsTo(Guild guild) => Requests.OpenObject(guild.ID);

    public Guild[] AskedBy(int playerID) => Register["Requests"] is JObject all
        ? [.. all.Where(requests => requests[$"{playerID}"].IsValid).Select(requests => Open(int.Parse(requests.Name!)))] : [];

    public Guild Found(string name, int masterID)
    {
        int id = Register["Next"].OptInt(FirstFounded);
        Register["Next"] = id + 1;
        return Found(id, name, masterID, request.Now);
    }

    /// <summary>A guild may change the case of its own name. The very same name is refused, or a second try would be paid twice.</summary>
    public void Rename(Guild guild, string name)
    {
        string? own = Names[guild.ID].GetString();
        var taken = Names.Select(static known => known.AsString()).Where(known => known != own || known == name);
        Refusal.Unless(!taken.Contains(name, StringComparer.OrdinalIgnoreCase), "该名称已被使用");
        Names[guild.ID] = name;
    }

    /// <summary>Their requests to other guilds lapse.</summary>
    public Guild.Member Admit(Guild guild, int playerID, long time)
    {
        Refusal.Unless(!HasGuild(playerID), "该玩家已有帮会");
        Refusal.Unless(guild.FreePlaces > 0, "帮会人数已满");
        foreach (var requests in Requests) requests.AsObject().Remove($"{playerID}");
        Belonging[playerID] = guild.ID;
        guild.Roll[playerID] = new Guild.Member(new()) { ID = playerID, Duty = GuildDuty.Member, JoinTime = time }.Json;
        return guild[playerID]!;
    }

    /// <summary>The last to go takes the guild along.</summary>
    public void Release(Guild guild, int playerID)
    {
        Belonging.Remove($"{playerID}");
        guild.Roll.Remove($"{playerID}");
        if (guild.Size > 0) return;
        Names.Remove($"{guild.ID}");
        Requests.Remove($"{guild.ID}");
        guild.Json.Clear();
    }

    /// <summary>The residents who could join a guild, the weakest first.</summary>
    public IEnumerable<Resident> Unattached() =>
        new Residents(request).All.Where(resident => resident.HasOpened("Guild") && !HasGuild(resident.ID));

    Guild Open(int id) => new(request.Open(0)[$"Guild_{id}"], Tables);

    int? NumberOf(int playerID)
    {
        if (request.Realm.IsResident(playerID)) _ = Names;
        return Register["Of"] is JObject all && all[playerID] is JInt id ? id.AsInt() : null;
    }

    Guild Found(int id, string name, int masterID, long time)
    {
        var guild = Open(id);
        guild.ID = id;
        guild.LivedUntil = time;
        Rename(guild, name);
        Admit(guild, masterID, time).Duty = GuildDuty.Master;
        return guild;
    }

    // Chance leaves gaps among those of the guild's level, so that there are some without a guild at every level.
    void Settle(GuildRows.ResidentGuild row)
    {
        var people = Unattached().Where(resident => resident.Level >= row.RequireLevel)
            .OrderBy(resident => Math.Abs(resident.Level - row.MemberLevel) + 40 * resident.Luck("Guild"))
            .Take(row.Size).OrderByDescending(static resident => resident.Level + resident.AdvancedLevel).ToArray();
        long since = request.Now - DaysLivedAtFirst * GameCalendar.Day;
        var guild = Found(row.ID, row.Name, people[0].ID, since);
        guild.Notice = row.Notice;
        guild.IconID = row.Icon;
        guild.JoinPolicy = row.JoinPolicy;
        guild.RequireLevel = row.RequireLevel;
        guild.Prestige = Tables.Find<GuildRows.GuildLevel>(row.Level - 1)?.Exp ?? 0;
        guild.ActivityExp = Tables.Find<GuildRows.GuildActivityLevel>(row.ActivityLevel - 1)?.Exp ?? 0;
        foreach (var (place, resident) in people.Index())
        {
            var member = guild[resident.ID] ?? Admit(guild, resident.ID, since);
            member.TotalDevote = (int)(guild.Prestige * (0.5 + resident.Luck("Devote")) / people.Length);
            if (place == 1 && people.Length >= MembersForADeputy) member.Duty = GuildDuty.TempMaster;
            else if (place > 0 && place <= people.Length / MembersForAnElder + 1) member.Duty = GuildDuty.Elder;
        }
    }
}
