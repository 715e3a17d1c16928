namespace GameClient;

// The teams that defend the player's place, and those with which the last challenge was made. They change once the server has agreed.
public sealed partial class ModPinnacleArena
{
    /// <summary>Null until they are fetched.</summary>
    List<TeamInfo>? defaultTeam;

    /// <summary>One for each bout that the player's place asks for; null until they are fetched.</summary>
    [NotASetting] public List<TeamInfo>? DefenceTeam { get; private set; }

    public int BattlePoint => DefenceTeam?.Sum(static team => team.TotalBattlePoint) ?? 0;

    public static TeamInfo NewTeam() => new() { HerosLimit = PinnacleArenaRules.HeroLimit };

    /// <summary>So many teams to edit: copies of these, and empty ones behind them.</summary>
    public static List<TeamInfo> CopyTeams(IReadOnlyList<TeamInfo>? teams, int count) => [.. Enumerable.Range(0, count).Select(index =>
    {
        var copy = NewTeam();
        teams?.ElementAtOrDefault(index)?.ApplyTo(copy);
        return copy;
    })];

    /// <summary>Copies of the last challenge's teams, one for each of this rival's; before the first one the defenders.</summary>
    public List<TeamInfo> DefaultTeam(PinnacleArenaEnemy enemy) => CopyTeams(LastTeams, GetTeamNumber(enemy.Ranking));

    public void GetDefaultTeam(Action<bool>? onDone)
    {
        if (defaultTeam is not null) onDone?.Invoke(true);
        else Ask("GetDefaultTeam", null, onDone, reply =>
            defaultTeam = ReadTeams(reply, PinnacleArenaRules.TeamsOn(stage: 1), static index => $"{index}"));
    }

    public void GetDefenceTeam(Action<bool>? onDone)
    {
        if (DefenceTeam?.Count == NowTeamNumber) onDone?.Invoke(true);
        else Ask("GetDefenceTeam", null, onDone, reply =>
        {
            DefenceTeam = ReadTeams(reply, NowTeamNumber, TeamKey);
            if (BattlePoint > 0) Client.DataPack.Report(new() { M = Keys.Feature, A = "SyncBattle", P = [BattlePoint] });
        });
    }

    /// <summary>Teams behind these stay for longer matches, without those who have moved up.</summary>
    public void SetDefaultTeam(IReadOnlyList<TeamInfo> teams, Action<bool>? onDone)
    {
        var kept = OnceAllAreBack(teams);
        var all = CopyTeams([.. kept, .. defaultTeam?.Skip(teams.Count) ?? []], PinnacleArenaRules.TeamsOn(stage: 1));
        foreach (var later in all.Skip(teams.Count))
            Dismiss(later, member => !IsOwned(member) || kept.Exists(team => team.Heros.Contains(member)));
        JObject heroes = [], pets = [];
        foreach (var (index, team) in all.Index())
        {
            heroes[index] = new JArray(team.GetIDList());
            pets[index] = team.PetToJson();
        }
        Ask("SetDefaultTeam", [heroes, pets], onDone, _ => defaultTeam = all);
    }

    public void SetDefenceTeam(IReadOnlyList<TeamInfo> teams, Action<bool>? onDone)
    {
        var kept = OnceAllAreBack(teams);
        var defence = new JObject();
        foreach (var (index, team) in kept.Index())
            defence[TeamKey(index)] = Write(team).Merge(new() { ["Pet"] = team.PetToJson() ?? [] });
        defence["BattlePoint"] = kept.Sum(static team => team.TotalBattlePoint);
        Ask("SetDefenceTeam", [defence], onDone, _ => DefenceTeam = kept);
    }

    /// <summary>Under which key requests and replies carry the team at an index: "Team1" for the first.</summary>
    public static string TeamKey(int index) => $"Team{index + 1}";

    /// <summary>A team's heroes with the player's combo skills, as requests carry them.</summary>
    public static JObject Write(TeamInfo team)
    {
        var json = new JObject { ["Team"] = new JArray(team.GetIDList()) };
        if (Client.Me.GetComboSkills() is { Count: > 0 } skills) json["ComboSkill"] = JArray.From(skills, static skill => skill.Data.ID);
        return json;
    }

    List<TeamInfo>? LastTeams => defaultTeam?.Exists(static team => team.ActualCount > 0) == true ? defaultTeam : DefenceTeam;

    protected override IEnumerable<TeamInfo?> Challengers => LastTeams?.Take(NowTeamNumber) ?? [];

    protected override void FetchChallengers()
    {
        GetDefaultTeam(null);
        GetDefenceTeam(null);
    }

    static bool IsOwned(HeroInfo member) => member is not PetInfo pet || Client.Pet.GetPetInfo(pet.Data.ID, pet.Index) == pet;

    static List<TeamInfo> OnceAllAreBack(IReadOnlyList<TeamInfo> teams) => [.. teams.Select(team => team.OnceAllAreBack(teams))];

    static void Dismiss(TeamInfo team, Func<HeroInfo, bool> hasToGo)
    {
        foreach (var member in team.Heros.OfType<HeroInfo>().Where(hasToGo).ToList()) team.RemoveHero(team.Heros.IndexOf(member));
    }

    // The reply has the heroes and then the pets, both by the teams' keys.
    static List<TeamInfo> ReadTeams(JArray reply, int count, Func<int, string> keyOf) => [.. Enumerable.Range(0, count).Select(index =>
    {
        var team = NewTeam();
        team.LoadHero(reply[0].OptObject()[keyOf(index)].OptArray(), true);
        team.LoadPet(reply[1].OptObject()[keyOf(index)].OptObject());
        return team;
    })];
}
