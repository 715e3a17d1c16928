namespace Realm.Players;

/// <summary>Things of which a player can have several of a kind: {kind: {index: thing}}, with indexes from 1.</summary>
static class Copies
{
    /// <summary>The player's things of a kind.</summary>
    public static JObject Open(this JObject all, int kind)
    {
        if (all[kind] is not JObject) all[kind] = new JObject();
        return all[kind].AsObject();
    }

    /// <summary>The smallest index that no other has.</summary>
    public static int FreeIndex(this JObject things)
    {
        int index = 1;
        while (things[index] is JObject) index++;
        return index;
    }
}
