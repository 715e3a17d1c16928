namespace Realm.Players;

/// <summary>
/// Where what lasts for a day, a month or a season begins anew. The round before stays aside, since it may have been the computer's clock
/// that was wrong: when the same round is on again, the player goes on where they were.
/// </summary>
sealed class Rounds(Player player)
{
    public const string Section = "_Aside";
    const int MostKept = 3; // somebody may try one date after the other

    /// <summary>
    /// Brings what was held for another round to the one that is on. What was begun while the clock ran ahead goes on as this one's.
    /// </summary>
    public void Turn(string name, long held, long round, JObject state)
    {
        if (!TakeUp(name, held, round, state) && held < round) state.Clear();
    }

    /// <summary>Lets the next round begin with nothing, whatever is left of it.</summary>
    public void Forget(string name) => player[Section].Remove(name);

    /// <summary>Puts aside what was held for another round and takes up what was left of this one; false if there is nothing.</summary>
    public bool TakeUp(string name, long held, long round, params JObject[] states)
    {
        var all = player[Section];
        var aside = all[name].OptArray().Select(static json => new Left(json.AsObject())).ToList();
        var found = aside.Find(left => left.Round == round);
        aside.RemoveAll(left => left.Round == round || left.Round == held);
        if (states.Any(static state => state.Count > 0))
            aside.Add(new(new()) { Round = held, States = JArray.From(states, static state => state.Copy()) });
        all[name] = JArray.From(aside.TakeLast(MostKept), static left => left.Json.Copy());
        if (found is null) return false;
        foreach (var (place, state) in states.Index())
        {
            state.Clear();
            state.Merge(found.States[place].OptObject());
        }
        return true;
    }

    sealed class Left(JObject json) : Record(json)
    {
        public long Round { get => Get(0L); set => Set(value); }
        public JArray States { get => List(); set => Set(value); }
    }
}
