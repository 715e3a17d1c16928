namespace Realm.Players;

/// <summary>
/// Where what lasts for a day, a month or a season begins anew. The round before stays aside, since it may have been the computer's clock
/// that was wrong: when the same round is on again, the player goes on where they were.
/// </summary>
sealed class Rounds(Player player)
{
    /// <summary>
    /// Brings what was held for another round to the one that is on. What was begun while the clock ran ahead goes on as this one's.
    /// </summary>
    public void Turn(string name, long held, long round, JObject state)
    {
        if (!TakeUp(name, held, round, state) && held < round) state.Clear();
    }

    /// <summary>Lets the next round begin with nothing, whatever is left of it.</summary>
    public void Forget(string name) => player["_Aside"].Remove(name);

    /// <summary>Puts aside what was held for another round and takes up what was left of this one; false if there is nothing.</summary>
    public bool TakeUp(string name, long held, long round, params JObject[] states)
    {
        var aside = player["_Aside"];
        var left = aside[name].GetObject();
        if (states.Any(static state => state.Count > 0))
            aside[name] = new JObject { ["Round"] = held, ["States"] = JArray.From(states, static state => state.Copy()) };
        if (left is null || left["Round"].AsLong() != round) return false;
        foreach (var (place, state) in states.Index())
        {
            state.Clear();
            state.Merge(left["States"][place].AsObject());
        }
        return true;
    }
}
