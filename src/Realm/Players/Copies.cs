namespace Realm.Players;

/// <summary>Things of which a player can have several of a kind: {kind: {index: thing}}, with indexes from 1.</summary>
static class Copies
{
    /// <summary>The smallest index that no other has.</summary>
    public static int FreeIndex(this JObject things)
    {
        int index = 1;
        while (things[index] is JObject) index++;
        return index;
    }
}
