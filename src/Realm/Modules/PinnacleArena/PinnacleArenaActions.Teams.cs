namespace Realm.Modules;

// The teams of a match: up to three heroes and a pet each, and nobody in two of them.
sealed partial class PinnacleArenaActions
{
    const int TeamSize = PinnacleArenaRules.HeroLimit - 1, FewestTeams = 3, MostTeams = 7;

    /// <summary>Gives the heroes and the pets that defend the player's place, both by "Team1", "Team2" and so on.</summary>
    [Feature(Pinnacle)]
    public JArray GetDefenceTeam()
    {
        Settle();
        return Tell(Defenders(TeamsOf(Me.ID)), ModPinnacleArena.TeamKey);
    }

    /// <summary>Gives those of the last challenge, by "0", "1" and so on.</summary>
    [Feature(Pinnacle)]
    public JArray GetDefaultTeam() => Tell(Kept("Attack"), static index => $"{index}");

    [Feature(Pinnacle)]
    public void SetDefenceTeam(JObject defence)
    {
        var teams = ReadTeams(defence, MostTeams);
        Check(teams.Take(FewestTeams).All(static team => team.Heroes.Length > 0), "每个队伍至少出战一名英雄");
        Keep("Defence", teams);
        SyncBattle(defence["BattlePoint"].OptInt(0));
    }

    [Feature(Pinnacle)]
    public void SetDefaultTeam(JObject heroes, JObject pets) => Keep("Attack", ReadTeams(MostTeams, index => (heroes[index], pets[index])));

    /// <summary>What the game reckons for the defenders. Others read it while the place asks for as many; no match goes by it.</summary>
    [Feature(Pinnacle)]
    public void SyncBattle(int power)
    {
        Mine["Power"] = Math.Max(power, 0);
        Mine["PowerTeams"] = TeamsOf(Me.ID);
    }

    protected override int DefencePower => Defenders(TeamsOf(Me.ID)).Sum(PowerOf);

    /// <summary>0 leaves it to the game.</summary>
    int ToldPower => Mine["PowerTeams"].GetInt() == TeamsOf(Me.ID) ? Mine["Power"].OptInt(0) : 0;

    protected override int PowerOf(Resident resident) => resident.Power;

    int PowerOf(Squad team) => My<TeamActions>().PowerOf(team.HeroList);

    int TeamsOf(int playerID) =>
        PinnacleArenaRules.TeamsOn(PinnacleArenaRules.StageOf(Ladder.PlaceOf(playerID), Misc("Stage1"), Misc("Stage2")));

    /// <summary>The teams that the player has set; where the place asks for more, the strongest who are free step in.</summary>
    List<Squad> Defenders(int count)
    {
        var teams = Kept("Defence").Where(static team => team.Heroes.Length > 0).Take(count).ToList();
        int missing = count - teams.Count;
        int[] free = [.. My<TeamActions>().Strongest.Except(teams.SelectMany(static team => team.Heroes)).Take(missing * TeamSize)];
        var pet = teams.Count == 0 ? Me["Campaign"]["Pet"] : new JNull();

        // Dealt to and fro, so that they come out about even.
        int TeamFor(int turn) => turn / missing % 2 == 0 ? turn % missing : missing - 1 - turn % missing;
        teams.AddRange(Enumerable.Range(0, missing).Select(index =>
            new Squad([.. free.Where((_, turn) => TeamFor(turn) == index)], index == 0 ? pet : new JNull())));
        return teams;
    }

    /// <summary>The defenders as rivals see them, by their keys: whole heroes, the pet and the combo skills.</summary>
    JObject ShowDefenders()
    {
        var shown = new JObject();
        foreach (var (index, team) in Defenders(TeamsOf(Me.ID)).Index())
        {
            var whole = My<TeamActions>().Show(team.HeroList, team.Pet);
            var part = shown.OpenObject(ModPinnacleArena.TeamKey(index));
            foreach (string key in (string[])["Team", "ComboSkill", "Pet"])
                if (whole[key].IsValid) part[key] = whole[key].Copy();
        }
        return shown;
    }

    /// <summary>As much of the teams as a log shows.</summary>
    JObject Remember(List<Squad> teams)
    {
        var kept = new JObject();
        foreach (var (index, team) in teams.Index())
            kept.OpenObject(ModPinnacleArena.TeamKey(index))["Team"] = JArray.From(team.Heroes.Select(Heroes.Find), static hero =>
                new JObject { ["ID"] = hero.ID, ["Level"] = hero.Level, ["Rank"] = hero.Rank, ["Rating"] = hero.Rating });
        return kept;
    }

    /// <summary>Reads "Team1", "Team2" and so on, each with its "Team" and "Pet".</summary>
    List<Squad> ReadTeams(JObject teams, int count) => ReadTeams(count, index =>
    {
        var team = teams[ModPinnacleArena.TeamKey(index)].OptObject();
        return (team["Team"], team["Pet"]);
    });

    /// <summary>Refuses what isn't the player's, stands there twice, or is too much for a team.</summary>
    List<Squad> ReadTeams(int count, Func<int, (JToken Heroes, JToken Pet)> named)
    {
        var teams = Enumerable.Range(0, count).Select(named).Select(team =>
        {
            var heroes = team.Heroes.OptArray();
            Check(heroes.Count <= TeamSize, "每队最多上阵三名英雄");
            if (heroes.Any(static hero => hero is not JNull)) My<TeamActions>().CheckHeroes(heroes);
            bool hasPet = team.Pet is not JObject { Count: 0 } && My<TeamActions>().FindPet(team.Pet) is not null;
            return new Squad([.. heroes.OfType<JInt>().Select(static id => id.AsInt())],
                hasPet ? new JObject { ["ID"] = team.Pet["ID"].AsInt(), ["Index"] = team.Pet["Index"].OptInt(0) } : new JNull());
        }).ToList();
        Check(IsUnique(teams.SelectMany(static team => team.Heroes)), "英雄重复");
        Check(IsUnique(teams.Where(static team => team.Pet is JObject).Select(static team => $"{team.Pet}")), "宠物重复");
        return teams;

        static bool IsUnique<T>(IEnumerable<T> all) => all.Distinct().Count() == all.Count();
    }

    List<Squad> Kept(string purpose) =>
        Mine[purpose].OptArray().ToList(static team => new Squad(team["Team"].AsArray().ToArray(static id => id.AsInt()), team["Pet"]));

    void Keep(string purpose, List<Squad> teams) =>
        Mine[purpose] = JArray.From(teams, static team => new JObject { ["Team"] = team.HeroList, ["Pet"] = team.PetCopy });

    static JArray Tell(List<Squad> teams, Func<int, string> keyOf)
    {
        JObject heroes = [], pets = [];
        foreach (var (index, team) in teams.Index())
        {
            heroes[keyOf(index)] = team.HeroList;
            pets[keyOf(index)] = team.PetCopy;
        }
        return [heroes, pets];
    }

    /// <param name="Pet">{"ID", "Index"}, or anything else for none.</param>
    sealed record Squad(int[] Heroes, JToken Pet)
    {
        public JArray HeroList => JArray.From(Heroes, static id => id);
        public JToken? PetCopy => Pet is JObject ? Pet.Copy() : null;
    }
}
