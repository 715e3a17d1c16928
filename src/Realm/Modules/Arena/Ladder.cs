namespace Realm.Modules;

/// <summary>
/// Players in an order that fights change, and each day's end among residents. It is one list of their numbers, so no place can be
/// empty or taken twice.
/// </summary>
sealed class Ladder(JObject json) : Record(json)
{
    /// <summary>Up to when its days and the residents' challenges have been played; 0 before anybody looked at it.</summary>
    public long SettledAt { get => Get(0L); set => Set(value); }

    /// <summary>The fights that each has won, and the days that each has ended first.</summary>
    public JObject Wins => Group();
    public JObject Holds => Group();

    public int Count => Order.Count;

    /// <summary>Everybody, from the first.</summary>
    public int[] Players => Order.ToArray(static id => id.AsInt());

    JArray Order => List();

    /// <summary>Who stands in a place, counted from 1.</summary>
    public int this[int place] => Order[place - 1].AsInt();

    /// <summary>0 for none.</summary>
    public int PlaceOf(int playerID) => Array.IndexOf(Players, playerID) + 1;

    /// <summary>Puts those at the end who have no place yet.</summary>
    public void Join(params IEnumerable<int> players) => Order.AddRange(players.Except(Players).ToArray());

    /// <summary>A challenger who has won changes places with one who stood ahead.</summary>
    public void Overtake(int winner, int loser)
    {
        int from = PlaceOf(winner);
        int to = PlaceOf(loser);
        if (to < from)
        {
            Order[to - 1] = winner;
            Order[from - 1] = loser;
        }
    }

    /// <summary>Puts these, who all have places, in this order among themselves. All others stay where they are.</summary>
    public void Rearrange(IReadOnlyList<int> players)
    {
        var moving = players.ToHashSet();
        int next = 0;
        foreach (var (index, id) in Players.Index())
            if (moving.Contains(id)) Order[index] = players[next++];
    }

    /// <summary>Forgets places and counts, as for a new season.</summary>
    public void Clear() => Json.Clear();
}
