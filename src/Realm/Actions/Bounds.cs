namespace Realm.Actions;

/// <summary>How much a game may tell in one request, and how much of that is kept for it unread.</summary>
static class Bounds
{
    const int LongestText = 1000, MostValues = 10000, Deepest = 8;
    const int LongestKey = 100, LongestKept = 2000, MostKept = 1000;

    /// <summary>Refuses parameters that no game of ours sends; stored, they could make a document unreadable.</summary>
    public static void Check(JArray parameters)
    {
        int values = 0;
        Visit(parameters, 0);

        void Visit(JToken token, int depth)
        {
            if (++values > MostValues) throw Refusal.WrongRequest($"More than {MostValues} values");
            if (depth > Deepest) throw Refusal.WrongRequest($"Nested deeper than {Deepest} levels");
            if (token.GetString()?.Length > LongestText || token.Name?.Length > LongestKey)
                throw Refusal.WrongRequest("A text is too long");
            if (token is not JCollection members) return;
            foreach (var member in members) Visit(member, depth + 1);
        }
    }

    /// <summary>Keeps a value whose key and meaning the game chooses, such as a task's counter.</summary>
    public static void Keep(this JObject kept, string key, JToken value)
    {
        if (key.Length > LongestKey || value.ToString()!.Length > LongestKept) throw Refusal.WrongRequest("The value is too long to keep");
        if (kept[key].IsNone && kept.Count >= MostKept) throw Refusal.WrongRequest($"More than {MostKept} values to keep");
        kept[key] = value;
    }
}
