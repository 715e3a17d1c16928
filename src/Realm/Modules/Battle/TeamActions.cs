namespace Realm.Modules;

/// <summary>The teams that games name: a hero's number or null for each place, and a pet as {"ID", "Index"} or null.</summary>
sealed class TeamActions : ModuleActions
{
    internal const int Places = 5;

    /// <summary>Refuses heroes that aren't the player's, stand in it twice, or are none or too many.</summary>
    internal void CheckHeroes(JArray heroes)
    {
        if (heroes.Count > Places || !heroes.All(static hero => hero is JInt or JNull)) throw Refusal.WrongRequest("This is no team");
        int[] ids = [.. heroes.OfType<JInt>().Select(id => Heroes.Find(id.AsInt()).ID)];
        Check(ids.Length > 0, "请先设置出战队伍哦！");
        Check(ids.Distinct().Count() == ids.Length, "英雄重复");
        Check(ids.Length < Places || Me.Profile.Level >= Tables.Number("Game.LastTeamPosUnlockLevel"), "第五个位置尚未开启");
    }

    /// <summary>The player's pet that is named, null when none is, or a refusal.</summary>
    internal JObject? FindPet(JToken pet) => !pet.IsValid ? null
        : pet is JObject && Me["Pet"].Get($"{pet["ID"].OptInt(0)}.{pet["Index"].OptInt(0)}") is JObject own ? own
        : throw Refusal.Because("宠物不存在");

    /// <summary>The heroes that stand for the player where no other team was named: those of the campaign, or else the strongest.</summary>
    internal JArray UsualHeroes => Me["Campaign"]["Team"] is JArray team && team.Any(static hero => hero is JInt)
        ? team.Copy().AsArray()
        : JArray.From(Strongest.Take(Places), static id => id);

    /// <summary>The numbers of all the player's heroes, the strongest first.</summary>
    internal IEnumerable<int> Strongest => Heroes.Known.Select(static hero => hero.ID).OrderByDescending(PowerOf);

    /// <summary>Those whose heroes are all there; only raised ones are kept.</summary>
    IEnumerable<int> SharedSkills => Tables.All<HeroRows.ComboSkill>()
        .Where(skill => skill.Hero_ID.OfType<int>().All(hero => Heroes[hero] is not null)).Select(static skill => skill.ID);

    /// <summary>The player as a rival, with the usual team.</summary>
    internal JObject Show() => Show(UsualHeroes, Me["Campaign"]["Pet"]);

    /// <summary>
    /// The player as a rival: the profile with "Team" (whole heroes), "Pet" (if it is still there), "ComboSkill", "Buff" and "BattlePoint".
    /// </summary>
    internal JObject Show(JArray heroes, JToken pet)
    {
        var rival = ProfileOf(Me.ID);
        var team = heroes.OfType<JInt>().Select(id => Heroes.Find(id.AsInt())).ToArray();
        rival["Team"] = JArray.From(team, static hero => hero.Json.Copy());
        rival["BattlePoint"] = PowerOf(heroes);
        rival["Buff"] = Me.List("Buff").Copy();
        rival["ComboSkill"] = JArray.From(SharedSkills, id =>
            new JObject { ["ID"] = id, ["Level"] = Me["ComboSkill"].Get($"{id}.Level").OptInt(1) });
        if (pet is JObject && Me["Pet"].Get($"{pet["ID"].OptInt(0)}.{pet["Index"].OptInt(0)}") is JObject own) rival["Pet"] = own.Copy();
        return rival;
    }

    /// <summary>
    /// Gives each hero experience, and the pet if it has energy left. The answer has [level, experience] for each place, the pet's last.
    /// </summary>
    internal JArray GiveExp(JArray heroes, JObject? pet, int exp)
    {
        JArray levels = [];
        for (int place = 0; place < Places; place++)
        {
            var hero = place < heroes.Count && heroes[place].GetInt() is { } id ? Heroes[id] : null;
            if (hero is not null) Heroes.AddExp(hero, exp);
            levels.Add(hero is null ? null : new JArray { hero.Level, hero.Exp });
        }
        if (pet is not null && My<PetActions>().EnergyOf(new(pet)).Has(1)) My<PetActions>().AddExp(new(pet), exp);
        levels.Add(pet is null ? null : new JArray { pet["Level"].OptInt(1), pet["Exp"].OptInt(0) });
        return levels;
    }

    /// <summary>Of the heroes alone, as that of residents is reckoned.</summary>
    internal int PowerOf(JArray heroes) => heroes.OfType<JInt>().Sum(id => PowerOf(id.AsInt()));

    /// <summary>That of the strongest team that the player could field.</summary>
    internal int BestPower => Strongest.Take(Places).Sum(PowerOf);

    int PowerOf(int heroID) => HeroGrowth.Of(Heroes.Find(heroID), Tables).Power;
}
