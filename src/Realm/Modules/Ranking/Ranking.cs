namespace Realm.Modules;

/// <summary>
/// Players by a score, the highest first; among equals the earlier, and real players before residents. A score of 0 has no place.
/// </summary>
/// <param name="name">Its section of the world's document.</param>
/// <param name="ofResident">What a resident has that was never entered; without it residents stand here only once they are entered.</param>
sealed class Ranking(Request request, string name, Func<Resident, long>? ofResident)
{
    /// <summary>How many places most boards show.</summary>
    public const int Shown = 50;

    /// <summary>The world's section with the names of all rankings in which somebody has been entered.</summary>
    const string Names = "RankingNames";

    (int ID, long Score)[]? places;

    /// <summary>Everybody who has a place, from the first.</summary>
    public IReadOnlyList<(int ID, long Score)> Places => places ??=
    [
        .. Scores.Select(static entry => (ID: int.Parse(entry.Name!), Score: entry.AsLong())).Concat(ResidentsNotEntered)
            .Where(static entry => entry.Score > 0).OrderByDescending(static entry => entry.Score),
    ];

    /// <summary>From 1; 0 for none.</summary>
    public int PlaceOf(int playerID) => Places.Index().FirstOrDefault(entry => entry.Item.ID == playerID, (-1, default)).Index + 1;

    public long ScoreOf(int playerID) =>
        Scores[playerID].GetLong() ?? (ofResident is not null && new Residents(request).Find(playerID) is { } one ? ofResident(one) : 0);

    /// <summary>Replaces the player's score.</summary>
    public void Enter(int playerID, long score)
    {
        if (Scores[playerID].GetLong() == score) return;
        TakeOut(playerID);
        Scores[playerID] = score;
        var names = request.Open(0)[Names];
        if (!names[name].IsValid) names[name] = true;
        places = null;
    }

    /// <summary>Takes a player out of every ranking.</summary>
    public static void Forget(Request request, int playerID)
    {
        var world = request.Open(0);
        foreach (var ranking in world[Names]) world[ranking.Name!].Remove($"{playerID}");
    }

    /// <summary>Enters a score if it is the player's best.</summary>
    public void KeepBest(int playerID, long score) => Enter(playerID, Math.Max(score, ScoreOf(playerID)));

    public void Add(int playerID, long score) => Enter(playerID, ScoreOf(playerID) + score);

    /// <summary>Begins anew, as for a new season.</summary>
    public void Clear()
    {
        Scores.Clear();
        places = null;
    }

    /// <summary>The first players as boards show them: their profiles with "Ranking" and, under the key, their scores.</summary>
    public JArray Leaders(string? scoreKey = null, int count = Shown) => JArray.From(Places.Take(count).Index(), entry =>
    {
        var row = request.ProfileOf(entry.Item.ID);
        row["Ranking"] = entry.Index + 1;
        if (scoreKey is not null) row[scoreKey] = entry.Item.Score;
        return row;
    });

    // Not by Remove: an object gives the place that this frees to its next new member, who would then stand before earlier equals.
    void TakeOut(int playerID)
    {
        var others = Scores.Where(entry => entry.Name != $"{playerID}").Select(static entry => (entry.Name!, entry.AsLong())).ToArray();
        Scores.Clear();
        foreach (var (id, score) in others) Scores[id] = score;
    }

    JObject Scores => request.Open(0)[name];

    IEnumerable<(int ID, long Score)> ResidentsNotEntered => ofResident is null ? []
        : new Residents(request).All.Where(resident => !Scores[resident.ID].IsValid)
            .Select(resident => (resident.ID, ofResident(resident)));
}
